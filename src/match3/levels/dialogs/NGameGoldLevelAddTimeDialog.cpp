/*
 * Offers more seconds for gems when the time of a level has run out. The base dialog fills in
 * price, goals and boosters and handles the purchase; Init then adds the words. These depend on
 * whether the level is about coins, where giving up means taking what was collected, or about
 * goals that are still missing.
 */
#include "match3/levels/dialogs/NGameGoldLevelAddTimeDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/queries/Levels.h"

DESCRIBE(NGameGoldLevelAddTimeDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(amount);
    FIELD(goldMul);
    FIELD(giveUp);
}

SAMPLE(Game_Gold_Level_Add_Time_Dialog) {
    const auto play = SamplePlay(31);
    play->glodMultiply = 2;
    // With two continues behind him, the sample asks for the price of the third.
    play->ContinueTimes = 2;
    play->goal.IncreaseTarget(NLvTarget::COIN, 34);
    NUIManager::Instance()->PushDialog<NGameGoldLevelAddTimeDialog>(name)->Init(play, [] {});
}
SAMPLE(Game_Gold_Level_Add_Time_Dialog, goals) {
    NUIManager::Instance()->PushDialog<NGameGoldLevelAddTimeDialog>(name)->Init(SamplePlay(16), [] {});
}

void NGameGoldLevelAddTimeDialog::Init(LevelPlay runtime, std::function<void()> exit) {
    NM3ContinueBaseDialog::Init(std::move(runtime), std::move(exit));
    // The argument has been moved into the base by now, so the play must be read from runtimeData.
    const auto& play = *runtimeData;
    const bool isCoinLevel = play.goal.IsCoinGoal();  // which can't be lost
    title->Show(NGameTableTools::GetLevelDifficulty(play.gameMode, play.levelId), "TID_CODE_NO_MORE_TIME");
    NLocalizeLabel::SetText(desc, isCoinLevel ? "TID_UI_COINS_SO_FAR" : "So close! Only this is missing:");
    NLocalizeLabel::SetText(amount, "TID_CODE_MORE_SECONDS", NGameRuntime::GameConfig()->M3BuyTimeNum);
    NLocalizeLabel::SetText(giveUp, isCoinLevel ? "TID_UI_TAKE_COINS" : "Give Up");
    // A factor of 1 changes nothing and stays hidden; the first sample shows "x2".
    goldMul->sceneObject().SetActive(isCoinLevel && play.glodMultiply > 1);
    goldMul->SetText("x" + std::to_string(play.glodMultiply));
}
