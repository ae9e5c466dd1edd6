/*
 * Shows how far the player is in the current step of the event, within the dialogs of a level.
 * Init reads the saved progress and picks the step, Show turns a win count into pictures, bar and
 * texts, and GoOn moves a won node on to the new count. Rewards are taken from the logic in Init
 * and kept here until GoOn hands them on.
 */
#include "events/mini/beatlevel/NBeatLevelChestNode.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "runtime/NGameRuntime.h"
#include "ui/NCountdownLabel.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NBeatLevelChestNode) {
    FIELD(icon);
    OPTIONAL_FIELD(chest);
    FIELD(bar);
    FIELD(progress);
    OPTIONAL_FIELD(words);
    OPTIONAL_FIELD(timeRoot);
    HANDLER(OnClick);
}

static NBeatLevelData& Data() { return NBeatLevelHelper::BeatLevelData(); }

void NBeatLevelChestNode::Init(NGameDialogBase&, const NEraseStepData& stepData) {
    const int wins = Data().passNum();
    step = NBeatLevelHelper::GetBeatLevelIndex(wins);
    // GetBeatLevelIndex stays on the step that this win completed: with steps at 3 and 8 wins, 3
    // wins still show step 0, while CurrentStep gives step 1.
    if (stepData.play) {
        rewards = NGameRuntime::GetLogic<NBeatLevelLogic>()->TakeRewards();
        return Show(wins - Data().lastAddNum());  // as it was before that win
    }
    step = NBeatLevelHelper::CurrentStep();
    Show(wins);
    if (timeRoot) timeRoot->Init(&NBeatLevelHelper::ActivityCountDown, {});
}

void NBeatLevelChestNode::Show(int wins) {
    const int size = NBeatLevelHelper::WinsFor(step), done = wins - NBeatLevelHelper::WinsBefore(step);
    const std::string flower = NBeatLevelHelper::FlowerPicture(step, wins),
                      box = NBeatLevelHelper::ChestPicture(step, done >= size);
    // With a chest image of its own, the node needs icon for flowers alone; without one, icon
    // stands in for the chest.
    icon->sceneObject().SetActive(!flower.empty() || !chest);
    icon->SetOverrideSprite(flower.empty() ? box : flower);
    if (chest) chest->SetOverrideSprite(box);
    // A step that needs no wins would divide by zero without the max.
    bar->SetValue(static_cast<float>(done) / static_cast<float>(std::max(size, 1)));
    progress->SetText(Format("{0} / {1}", done, size));
    if (!words) return;
    const int left = size - done;
    NLocalizeLabel::SetText(words,
                            left > 1    ? "TID_CODE_BEAT_LEVEL_WINS_LEFT"
                            : left == 1 ? "TID_CODE_BEAT_LEVEL_LAST_WIN"
                                        : "TID_CODE_BEAT_LEVEL_CHEST_WON",
                            left);
}

void NBeatLevelChestNode::PlayAppearAnimation() { PlayAnimation("Beat_level_node_appear"); }

// The player goes on: the win is counted, and what it has brought comes once the dialog is closed.
IEraseStepComponent::Present NBeatLevelChestNode::GoOn() {
    Data().ResetLastAdd();
    PlayAnimation("Beat_level_node_add");
    BehaviourExt::Delay(*this, 0.16f, [this] { Show(Data().passNum()); });
    if (rewards.empty() && !NBeatLevelHelper::IsFlower()) return {};
    // Holds copies, since it runs after the dialog has closed and must not reach back into the
    // node.
    return [rewards = rewards, from = transform().Position()](std::function<void()> then) {
        NBeatLevelHelper::ShowBeatLevelReward(rewards, from, std::move(then));
    };
}

void NBeatLevelChestNode::OnClick() {
    Data().SetPoped();
    NBeatLevelHelper::ShowBeatLevelOpenDialog(Data().beatLevelId(), false);
}
