/*
 * Shows the gems of a watched video and lets the player take them, alone or with a further video.
 * Both buttons and OnClose meet in Close, which lets the gems fly and, after closing, sends
 * NGA_ClaimRvGemRewards with the player's choice.
 */
#include "ads/NMainVideoRewardDialog.h"

#include "ads/AdEvents.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/PopEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainVideoRewardDialog) {
    FIELD(uiPriceIcon);
    FIELD(uiPriceNumber);
    FIELD(uiRemainingTimes);
    FIELD(uiReceiveAndWatchGo);
    HANDLER(onReceive);
    HANDLER(onReceiveAndWatch);
}

static void Open(const char* name, int remaining) {
    NUIManager::Instance()->PushDialog<NMainVideoRewardDialog>(name)->init("Icon/item/gem", 3, remaining, {});
}
SAMPLE(Main_Video_Reward_Dailog) { Open(name, 4); }
SAMPLE(Main_Video_Reward_Dailog, last) { Open(name, 0); }

void NMainVideoRewardDialog::init(const std::string& priceIcon, int priceNumber, int remainingTimes,
                                  const Payout& gems) {
    payout = gems;
    uiPriceIcon->SetSprite(priceIcon);
    uiPriceNumber->SetText("x" + NumberText(priceNumber));
    NLocalizeLabel::SetText(uiRemainingTimes, "TID_CODE_REMAINING_VIDEO_TIME", remainingTimes);
    // With 0 left there is no further video to offer, so only taking the gems remains.
    uiReceiveAndWatchGo->SetActive(remainingTimes > 0);
}

void NMainVideoRewardDialog::Close(bool watchAgain) {
    // A second tap during the closing would add the handler again and send the claim twice.
    if (isClosing()) return;
    // The gems fly before the closing, while the icon is still there to give its position.
    payout.FlyFrom(uiPriceIcon->transform().Position());
    payout = {};
    ClosedEvent.Add([watchAgain] { NEventManager::Instance()->Send(NGA_ClaimRvGemRewards::Create(watchAgain)); });
    CloseDialog();
}

void NMainVideoRewardDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    NEventManager::Instance()->Send<CheckPopTipsCondition>();
}
