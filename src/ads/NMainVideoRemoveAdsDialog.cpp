/*
 * Offers a gem video that also brings a time without ads, beside a way to buy a pack instead. init
 * writes the texts and starts the countdown of the video's type. When that ends, the dialog shows
 * the watch message, or closes and asks for a plain video if isLastOver was given. Both ways to a
 * video go through ClosedEvent, so it is asked for after the dialog has closed.
 */
#include "ads/NMainVideoRemoveAdsDialog.h"

#include "ads/NAdLogic.h"
#include "ads/RemoveAdDialogs.h"
#include "ads/RvTypeBase.h"
#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainVideoRemoveAdsDialog) {
    FIELD(uiDesc);
    FIELD(uiPriceIcon);
    FIELD(uiPriceNumber);
    FIELD(uiNoAdNumber);
    FIELD(time);
    FIELD(watchMessage);
    FIELD(cdMessage);
    HANDLER(OnWatch);
    HANDLER(OnShowRemoveAdDialog);
}

static void Open(const char* name) {
    NUIManager::Instance()->PushDialog<NMainVideoRemoveAdsDialog>(name)->init(RvType::gem, "Icon/item/gem", 3, false);
}
SAMPLE(Main_Video_Remove_Ads_Dialog) { Open(name); }
SAMPLE(Main_Video_Remove_Ads_Dialog, waiting) {
    // Writes the time of a last video, so that the countdown has something to count.
    NAdLogic::GetRvType(RvType::gem).IncreaseCount();
    Open(name);
}

void NMainVideoRemoveAdsDialog::init(RvType rvType, const std::string& priceIcon, int priceNumber, bool isLastOver) {
    m_rvType = rvType;
    m_rewardNumber = priceNumber;
    isReachedMaxViewCountAndHasRemainTime = isLastOver;
    const std::string peace = GameUtils::DurationToHourOrMinute(NGameRuntime::GameConfig()->GemRvRemoveIvTime);
    NLocalizeLabel::SetText(uiDesc, "TID_UI_VIDEO_REMOVE_ADS_DEC_1", peace);
    uiPriceIcon->SetSprite(priceIcon);
    uiPriceNumber->SetText("x" + NumberText(priceNumber));
    uiNoAdNumber->SetText(peace);
    // Hidden before the countdown starts, so that one which is already over can show it again.
    watchMessage->SetActive(false);
    time->Init([rvType] { return NAdLogic::GetRvType(rvType).GetCdCountDown(); }, [this] { OnCountdownFinished(); });
}

// Who has bought peace for ever needs no hour of it.
void NMainVideoRemoveAdsDialog::OnStart() {
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { CloseDialog(); });
}

void NMainVideoRemoveAdsDialog::OnCountdownFinished() {
    watchMessage->SetActive(true);
    cdMessage->SetActive(false);
    if (!isReachedMaxViewCountAndHasRemainTime) return;
    // This RvExtra does not set bringsPeace, unlike the one in OnWatch.
    ClosedEvent.Add([type = m_rvType] { NEventManager::Instance()->Send(NGA_TryShowRv::Create(type, RvExtra())); });
    CloseDialog();
}

void NMainVideoRemoveAdsDialog::OnWatch() {
    ClosedEvent.Add([type = m_rvType, gems = m_rewardNumber] {
        GameUtils::ShowVideo(type, {.bringsPeace = true, .rewardNumber = gems});
    });
    CloseDialog();
}

// This dialog stays open beneath the pack. A purchase there closes both, as each listens for it.
void NMainVideoRemoveAdsDialog::OnShowRemoveAdDialog() {
    const auto pack = NUIManager::Instance()->PushDialog<NMainRemoveAdPackDialog>("Main_Remove_Ad_Pack_Dialog");
    if (pack) pack->Init(false);
}
