/*
 * Draws the progress of the booster videos twice: as a small battery on a button, and as a dialog
 * with a reward in each cell and a chest at the end. Both take level and waiting time from
 * AdsBattery and decide nothing about them. In the dialog, a watched video and a timer each lead
 * to Refresh, which picks the one group of buttons that fits and leaves the cells to ShowLevel and
 * ShowCell. Watching and claiming go back to AdsBattery with the places on screen where the
 * rewards lie.
 */
#include "ads/NAdsRewardDialog.h"

#include "ads/AdsBattery.h"
#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "tables/ItemTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NSimpleRewardItem.h"

DESCRIBE(NAdsRewardIcon) {
    FIELD(batteryLevel);
    FIELD(redDot);
    HANDLER(OnClick);
}
DESCRIBE(NAdsRewardDialog) {
    FIELD(rewardItems);
    FIELD(batteryBackgroundActive);
    FIELD(batteryOutlineNormal);
    FIELD(batteryOutlineFull);
    FIELD(batteryDisplayGroup);
    FIELD(finaleDisplayGroup);
    FIELD(watchButton);
    FIELD(claimButton);
    FIELD(waitButton);
    FIELD(time);
    HANDLER(onWatch);
    HANDLER(OnClaim);
}

// Raises the real count of booster videos until the level is reached, and never lowers it: the
// waiting sample opens at level 3 if three have already been watched. It ends only because
// IncreaseCount moves AdsBattery::Level.
static void Open(const char* name, int videos) {
    while (AdsBattery::Level() < videos) NAdLogic::GetRvType(RvType::booster).IncreaseCount();
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Ads_Booster_Dialog) { Open(name, 0); }
SAMPLE(Main_Ads_Booster_Dialog, waiting) { Open(name, 2); }
SAMPLE(Main_Ads_Booster_Dialog, full) { Open(name, AdsBattery::cells); }
SAMPLE(Main_Ads_Booster_Dialog, finale) { Open(name, AdsBattery::finale); }

// --- Its button -----------------------------------------------------------------------------------------------------

void NAdsRewardIcon::Refresh() {
    const bool isOpen = AdsBattery::IsOpen();
    sceneObject().SetActive(isOpen);
    if (!isOpen) return;
    const int level = AdsBattery::Level(), left = AdsBattery::CountDown();
    // Level 2 lights the parts 0 and 1; a level beyond the last part simply lights them all.
    for (int i = 0; i < static_cast<int>(batteryLevel.size()); ++i) batteryLevel[i]->SetActive(i < level);
    label->sceneObject().Parent()->SetActive(left > 0);
    redDot->SetActive(left < 1);
    if (left > 0) ShowTime(left);
}

void NAdsRewardIcon::OnClick() { NUIManager::Instance()->PushDialogIfNotExist("Main_Ads_Booster_Dialog"); }

// --- The dialog -----------------------------------------------------------------------------------------------------

void NAdsRewardDialog::OnStart() {
    for (int i = 0; i < static_cast<int>(rewardItems.size()); ++i) {
        // The index runs through the cells and on into the chest, so the order of rewardItems must
        // match that of AdsBattery::Reward. A place without an item is hidden and not filled.
        const auto reward = AdsBattery::Reward(i);
        rewardItems[i]->sceneObject().SetActive(static_cast<bool>(reward.item));
        if (reward.item) rewardItems[i]->Init(reward.item->Id, reward.count);
    }
    Listen<AdsRewardWatched>([this](const auto&) {
        // Has to come before the test below, which reads the currentBatteryLevel renewed here.
        Refresh();
        // A full one is looked at, and goes, unless he has watched the next one meanwhile.
        const auto leave = [this] {
            if (currentBatteryLevel == AdsBattery::cells) OnClose();
        };
        if (currentBatteryLevel == AdsBattery::cells) BehaviourExt::Delay(*this, 2, leave);
    });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, [this] {
        Refresh();  // a new day begins with an empty one
        return false;
    });
    Refresh();
}

void NAdsRewardDialog::Refresh() {
    if (std::exchange(currentBatteryLevel, AdsBattery::Level()) != currentBatteryLevel) ShowLevel();
    const bool isFinale = currentBatteryLevel == AdsBattery::finale, waits = AdsBattery::CountDown() > 0;
    claimButton->SetActive(isFinale);
    watchButton->SetActive(!isFinale && !waits);
    waitButton->SetActive(waits);
    // The label is started only when a wait begins, not each second. As isWaiting starts out
    // false, a dialog opened in the middle of a wait starts it too.
    if (std::exchange(isWaiting, waits) != waits && waits) time->Init(AdsBattery::CountDown, {});
}

void NAdsRewardDialog::ShowLevel() {
    const bool isFull = currentBatteryLevel == AdsBattery::cells, isFinale = currentBatteryLevel == AdsBattery::finale;
    batteryDisplayGroup->SetActive(!isFinale);
    finaleDisplayGroup->SetActive(isFinale);
    batteryOutlineFull->SetActive(isFull);
    batteryOutlineNormal->SetActive(!isFull);
    // At level cells the battery is full but still shown, with no cell next or later; only the
    // finale swaps it for the chest, and then the cells are left as they are.
    for (int i = 0; i < AdsBattery::cells && !isFinale; ++i) ShowCell(i);
}

// What he has, what comes next, what is still to come.
void NAdsRewardDialog::ShowCell(int cell) {
    static constexpr float pale = 178 / 255.f;
    // At level 2, cells 0 and 1 are pale and play "full", cell 2 is opaque and plays the green
    // clip, and cell 3 is pale with a blue number and no light.
    const bool isNext = cell == currentBatteryLevel, isLater = cell > currentBatteryLevel;
    const SceneObject& reward = rewardItems[cell]->sceneObject();
    Text& number = *reward.GetComponentInChildren<Text>();
    number.color = isLater ? Color{30 / 255.f, 108 / 255.f, 196 / 255.f} : Color{1, 1, 1, isNext ? 1 : pale};
    number.outlineColor = number.shadowColor = isLater ? Color{} : Color{0, 0, 0, 0.5f};
    reward.GetComponentInChildren<Image>()->color.a = isNext ? 1 : pale;
    batteryBackgroundActive[cell]->sceneObject().SetActive(!isLater);
    if (!isLater) batteryBackgroundActive[cell]->Play(isNext ? "Main_Abs_Booster_image_green" : "full");
}

void NAdsRewardDialog::onWatch() {
    if (Network::Reachability() == NetworkReachability::None) return Send(PromptShowTip::Create("TID_UI_NET_ERROR"));
    // With a full battery the index is cells, which is the first reward of the chest, so the list
    // must reach beyond the cells.
    AdsBattery::Watch(rewardItems[currentBatteryLevel]->transform().Position());
}

void NAdsRewardDialog::OnClaim() {
    // The places are read before the dialog closes, while its items are still there.
    AdsBattery::TakeFinale({rewardItems[AdsBattery::cells]->transform().Position(),
                            rewardItems[AdsBattery::cells + 1]->transform().Position()});
    CloseDialog();
}
