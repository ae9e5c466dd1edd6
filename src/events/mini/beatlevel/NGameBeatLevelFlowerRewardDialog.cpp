/*
 * Plays the scene after a won level in stages: water, growth and, if the win brought rewards, the
 * opened chest. Init first shows the flower as it was one win earlier, then Play walks through the
 * stages with pauses. A tap reaches the same stages through OnClose, which jumps ahead. Both paths
 * share `_animationDone`, which decides whether closing really closes.
 */
#include "events/mini/beatlevel/NGameBeatLevelFlowerRewardDialog.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "events/mini/beatlevel/NFlowerItem.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/mini/NBeatLevelData.h"

DESCRIBE(NGameBeatLevelFlowerRewardDialog) {
    FIELD(garden);
    FIELD(flower);
    FIELD(can);
    FIELD(waterGrid);
    FIELD(drop);
    FIELD(chestRoot);
    FIELD(chest);
    FIELD(rewardRow);
}

static void OpenSample(int eventId, int wins, bool hasChest) {
    NBeatLevelLogic::BeginSample(eventId, wins);
    const int chest = NBeatLevelHelper::GetBeatLevelChestId(NBeatLevelHelper::GetBeatLevelIndex(wins));
    // An empty list stands for a win that earns no chest.
    NBeatLevelHelper::ShowBeatLevelReward(hasChest ? NChestUtils::GenerateChestItems(chest) : NChestUtils::Rewards(),
                                          {}, [] {});
}
SAMPLE(M3_Beat_Level_Flower_Reward_Dialog) { OpenSample(31, 8, true); }
SAMPLE(M3_Beat_Level_Flower_Reward_Dialog, snowman) { OpenSample(35, 14, true); }
SAMPLE(M3_Beat_Level_Flower_Reward_Dialog, grows) { OpenSample(NBeatLevelHelper::NewerEventId, 3, false); }

void NGameBeatLevelFlowerRewardDialog::Init(const NChestUtils::Rewards& won, std::function<void()> callback) {
    rewards = won;
    ClosedEvent.Add(std::move(callback));
    const int wins = NBeatLevelHelper::BeatLevelData().passNum();
    step = NBeatLevelHelper::GetBeatLevelIndex(wins);
    const int size = NBeatLevelHelper::WinsFor(step);
    waterGrid->GetComponent<GridLayout>()->SetConstraint(GridConstraint::Columns,
                                                         std::min(size, NFlowerItem::MOST_DROPS_IN_A_ROW));
    for (int i = 0; i < size; ++i)
        drops.push_back(Template::Copy(drop->sceneObject(), &*waterGrid).GetComponent<Image>());
    drop->sceneObject().SetActive(false);
    chestRoot->SetActive(false);
    // Starts one win back, so that Grow has a drop to fill. The step and the drops must be set by
    // now, as ShowWater reads both.
    ShowWater(std::max(wins - 1, 0));
    StartRoutine(Play());
}

void NGameBeatLevelFlowerRewardDialog::ShowWater(int wins) {
    flower->SetOverrideSprite(NBeatLevelHelper::FlowerPicture(step, wins));
    const int done = wins - NBeatLevelHelper::WinsBefore(step);
    // Compared as int: against an unsigned index a negative count would turn huge and fill all the
    // drops.
    for (size_t i = 0; i < drops.size(); ++i) drops[i]->color.a = static_cast<int>(i) < done ? 1 : 0.3f;
}

// A win that earns a chest sounds richer.
static std::string SoundOfWin(bool hasChest) {
    // Two types have sounds of their own, with "_chest" added for a chest; the others share one
    // sound for both cases.
    const std::string type = NBeatLevelHelper::GetBeatLevelType();
    if (type != "flower" && type != "flower_reskin") return "ui_new_flower_water";
    return std::string(type == "flower" ? "ui_beat_level_flower" : "ui_beat_level_snowman") +
           (hasChest ? "_chest" : "");
}

Routine NGameBeatLevelFlowerRewardDialog::Play() {
    garden->Play("M3_Beat_Level_Reward_water");
    PlaySound(SoundOfWin(!rewards.empty()));
    co_await Seconds(3);
    Grow();
    co_await Seconds(rewards.empty() ? 3 : 1.5f);
    // Without rewards Grow has already set `_animationDone`, so OnClose really closes here. With
    // them the dialog stays open after the chest until the player closes it.
    rewards.empty() ? OnClose() : OpenChest();
}

void NGameBeatLevelFlowerRewardDialog::Grow() {
    can->SetActive(false);
    ShowWater(NBeatLevelHelper::BeatLevelData().passNum());
    garden->Play("M3_Beat_Level_Reward_grow");
    // The sounds are numbered from 1 and the third serves all later steps: step 0 takes 1, step 4
    // takes 3.
    PlaySound("ui_new_flower_water_grow_" + std::to_string(std::min(step + 1, 3)));
    // Without a chest nothing follows the growth, so a tap may close from now on. With one,
    // OpenChest sets this.
    _animationDone = rewards.empty();
}

void NGameBeatLevelFlowerRewardDialog::OpenChest() {
    chestRoot->SetActive(true);
    chest->SetOverrideSprite(NBeatLevelHelper::ChestPicture(step, true));
    rewardRow->Show(rewards);
    garden->Play("M3_Beat_Level_Reward_appear_flower_box");
    PlaySound("ui_new_flower_package_open");
    _animationDone = true;
}

// Who taps before the end doesn't wait for it, but sees what he gets.
void NGameBeatLevelFlowerRewardDialog::OnClose() {
    if (!_animationDone) {
        // Play must stop first, or it would go on to grow the flower or open the chest a second
        // time.
        StopAllRoutines();
        // Grow switches the can off, so a can that is still there tells that the growth hasn't
        // been shown.
        if (can->IsActiveSelf()) Grow();
        // This tap only opens the chest, and the next one closes. Without rewards the dialog
        // closes right away.
        if (!rewards.empty()) return OpenChest();
    }
    NGameDialogBase::OnClose();
}
