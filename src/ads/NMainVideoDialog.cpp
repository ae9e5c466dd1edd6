/*
 * Tells what a rewarded video brings and starts it once the dialog has closed. init fills the
 * texts from RV_TYPE_UI and builds m_extra, which carries the reward, the check box and the
 * caller's callback on to ShowVideo. For gems, a countdown puts a message in place of the watch
 * button until it has run out. Leaving without watching answers the callback with false, while
 * watching passes the callback on inside m_extra.
 */
#include "ads/NMainVideoDialog.h"

#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainVideoDialog) {
    FIELD(uiTitle);
    FIELD(uiDesc);
    FIELD(uiPriceIcon);
    FIELD(uiPriceNumber);
    FIELD(uiRemainingTimes);
    FIELD(watchButton);
    FIELD(cdMessage);
    FIELD(uiCheckBoxRoot);
    FIELD(uiCheck);
    FIELD(time);
    HANDLER(onWatch);
    HANDLER(onCheck);
}

static void Open(const char* name, RvType type, const char* icon, bool showCheckBox) {
    NUIManager::Instance()->PushDialog<NMainVideoDialog>(name)->init(type, icon, 3, 4, showCheckBox, {});
}
SAMPLE(Main_Video_Dailog) { Open(name, RvType::gem, "Icon/item/gem", true); }
SAMPLE(Main_Video_Dailog, waiting) {
    // Counting a video writes its time on this device, and that is what the countdown runs from.
    NAdLogic::GetRvType(RvType::gem).IncreaseCount();
    Open(name, RvType::gem, "Icon/item/gem", false);
}
SAMPLE(Main_Video_Dailog, energy) { Open(name, RvType::energy, "Icon/item/energy", false); }
SAMPLE(Main_Video_Dailog, time) { Open(name, RvType::addTime, "Icon/button/timer", false); }

struct RvTypeUi {
    RvType type;
    const char *title, *desc;
    bool showPriceNumber;
};
// A type without a row here gets no dialog, as init closes it at once. Only gems show their
// number, so 3 of them read "x3".
static constexpr RvTypeUi RV_TYPE_UI[]{{RvType::gem, "TID_UI_VIDEO_GEM_TITLE", "TID_UI_VIDEO_GEM_DESC", true},
                                       {RvType::energy, "TID_UI_VIDEO_ENERGY_TITLE", "TID_UI_VIDEO_ENERGY_DESC", false},
                                       {RvType::addSteps, "TID_UI_VIDEO_STEPS_TITLE", "TID_UI_VIDEO_STEPS_DESC", false},
                                       {RvType::addTime, "TID_UI_VIDEO_TIME_TITLE", "TID_UI_VIDEO_TIME_DESC", false}};

void NMainVideoDialog::init(RvType rvType, const std::string& priceIcon, int priceNumber, int remainingTimes,
                            bool showCheckBox, const RvExtra& extra) {
    m_rvType = rvType;
    m_extra = extra;
    // The number on show replaces whatever rewardNumber the caller had put in extra.
    m_extra.rewardNumber = priceNumber;
    if (showCheckBox) m_extra.autoShowTime = m_checked;
    const auto ui = std::find_if(std::begin(RV_TYPE_UI), std::end(RV_TYPE_UI),
                                 [&](const RvTypeUi& each) { return each.type == rvType; });
    // OnClose rather than CloseDialog, so that a waiting callback still hears false.
    if (ui == std::end(RV_TYPE_UI)) return OnClose();  // such a video needs no words
    NLocalizeLabel::SetText(uiTitle, ui->title);
    NLocalizeLabel::SetText(uiDesc, ui->desc);
    uiPriceIcon->SetSprite(priceIcon);
    uiPriceNumber->sceneObject().SetActive(ui->showPriceNumber);
    uiPriceNumber->SetText("x" + NumberText(priceNumber));
    NLocalizeLabel::SetText(uiRemainingTimes, "TID_CODE_REMAINING_VIDEO_TIME", remainingTimes);
    // Energy shows how many remain only when EnergyRvShowTimes is 1; the other types in the table
    // show it regardless.
    uiRemainingTimes->sceneObject().SetActive(rvType != RvType::energy ||
                                              NGameRuntime::GameConfig()->EnergyRvShowTimes == 1);
    uiCheck->SetActive(m_checked);
    ShowWaiting(false);
    if (rvType != RvType::gem) return;
    StartCountdown();
    Listen<NGA_WriteModifyTime>([this](const auto&) { StartCountdown(); });
}

void NMainVideoDialog::StartCountdown() {
    // Waiting is shown first, since the countdown may already stand at 0 and its end must have the
    // last word.
    ShowWaiting(true);
    time->Init([] { return NAdLogic::GetRvType(RvType::gem).GetCdCountDown(); }, [this] { ShowWaiting(false); });
}

void NMainVideoDialog::ShowWaiting(bool isWaiting) {
    cdMessage->SetActive(isWaiting);
    watchButton->SetActive(!isWaiting);
    // An empty autoShowTime keeps the check box away. Any value, true or false, lets it appear
    // together with the watch button.
    uiCheckBoxRoot->SetActive(!isWaiting && m_extra.autoShowTime.has_value());
}

void NMainVideoDialog::onCheck() {
    m_checked = !m_checked;
    m_extra.autoShowTime = m_checked;
    uiCheck->SetActive(m_checked);
}

void NMainVideoDialog::onWatch() {
    if (m_rvType == RvType::gem) Send(NGB_SendRewardVideoBi::Create(m_checked ? "contrast" : ""));
    // Type and extra are copied, so that the handler needs nothing from the dialog after it has
    // closed.
    ClosedEvent.Add([type = m_rvType, extra = m_extra] { GameUtils::ShowVideo(type, extra); });
    CloseDialog();
}

void NMainVideoDialog::OnClose() {
    if (m_extra.callback) ClosedEvent.Add([callback = m_extra.callback] { callback(false); });
    CloseDialog();
}
