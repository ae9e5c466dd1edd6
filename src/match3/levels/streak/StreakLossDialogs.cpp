/*
 * Shows players what they stand to lose when a level with a winning streak fails or is given up.
 * StreakAtStake reads the streak from the user data when it starts and shows the matching step and
 * its boosters, independently of the two dialogs. Both dialogs share ShowTitle for the level's
 * title.
 */
#include "match3/levels/streak/StreakLossDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/constantwin/NBoosterUIItem.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"

DESCRIBE(StreakAtStake) {
    FIELD(constantWinFlags);
    FIELD(constantWinbooster);
}
DESCRIBE(NGameConstantWinFailDialog) {
    FIELD(title);
    FIELD(power);
}
DESCRIBE(NGameConstantWinQuitDialog) {
    FIELD(title);
    HANDLER(OnGiveUp);
    HANDLER(OnPlay);
}

SAMPLE(Game_Constant_Win_Fail_Dialog) {
    const auto play = SamplePlayOnStreak(WinType::COMMON);
    NUIManager::Instance()->PushDialog<NGameConstantWinFailDialog>(name)->Init(play, [] {});
}
SAMPLE(Game_Constant_Win_Quit_Dialog) {
    SamplePlayOnStreak(WinType::COMMON);
    NUIManager::Instance()->PushDialog(name);
}

void StreakAtStake::OnStart() {
    const auto steps = NConstantWinHelper::GetConstantWinEntries();
    const int wins = NGameRuntime::UserData()->constantWinData().constantWinCount(),
              step = NConstantWinHelper::GetConstantWinLevel(wins),
              last = static_cast<int>(constantWinFlags.size()) - 1;
    // Steps past the last flag share it: with three flags, step 5 gives min(5, 2) and lights the
    // third. A negative step matches no flag.
    for (int i = 0; i <= last; ++i) constantWinFlags[static_cast<size_t>(i)]->SetActive(i == std::min(step, last));
    sceneObject().SetActive(step >= 0);
    // The boosters use the real step, not the capped one. The check keeps a negative step from
    // becoming a huge index.
    if (step >= 0) NBoosterUIItem::ShowAll(constantWinbooster, *steps[static_cast<size_t>(step)]);
}

static void ShowTitle(LevelTitle& title) {
    const auto level = NTableManager::GetM3LevelByID(NGameRuntime::UserData()->GetLevel());
    // A level that has no row in the table is shown with difficulty 0.
    title.Show(level ? level->HardLevel : 0, "TID_UI_CONSTANT_WIN_CONTINUE_TITLE");
}

void NGameConstantWinFailDialog::Init(LevelPlay runtime, std::function<void()> exit) {
    NM3ContinueBaseDialog::Init(std::move(runtime), std::move(exit));
    // The price is shown as a loss: an EnterLife of 1 reads "-1".
    power->SetText(std::to_string(-NGameRuntime::GameConfig()->EnterLife));
    ShowTitle(*title);
}

void NGameConstantWinQuitDialog::OnStart() { ShowTitle(*title); }

void NGameConstantWinQuitDialog::OnGiveUp() {
    // The exit event is sent from the callback handed to PopDialog, not directly from here.
    NUIManager::Instance()->PopDialog(
        this, [] { NEventManager::Instance()->Send(EraseExitManually::Create(NEraseExitOption::MANUALLY_EXIT)); });
}
