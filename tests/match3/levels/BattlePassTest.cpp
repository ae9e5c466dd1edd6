// What levels bring for a battle pass that is open.
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/shop/inlevel/NPackageExtendShowLogic.h"
#include "match3/levels/LevelOrigin.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NGameContinueHelper.h"
#include "match3/levels/dialogs/NM3ContinueShowPackageRegion.h"
#include "match3/levels/dialogs/NM3GameContinueDialog.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "tables/BattlePassTables.h"
#include "tables/LevelTables.h"
#include "tables/ShopTables.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/shop/NUserIAPData.h"

// Checks what levels do for an open battle pass: the points of a win, the progress of tasks, and
// the offers made to a player who is about to give up. The constructor switches on the two logics
// and opens a pass, and a level then reaches them through the EraseGameFinish event. The last two
// tests finish no level and ask the helpers about a sample play. Everything goes through `pass`,
// which refers into the save, so each test sets the score or closes the pass as it needs.
struct BattlePassInLevels : LevelTest {
    NBattlePassData& pass = user->battlePassData();
    BattlePassInLevels() {
        for (const auto* logic : {&NBattlePassLogic::StaticClass(), &NPackageExtendShowLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        pass.Open(20231114, 1, 6, true);
    }
    // Makes no move: the result is only told by the event, which must carry the runtime of a level
    // that was really begun.
    void Finish(int level, bool isWon) {
        user->SetLevel(level);
        Send(EraseGameFinish::Create(Play(level).eraseRuntime(), isWon));
        Leave();
        Wait(1);
    }
};

TEST_F(BattlePassInLevels, WinsBringPointsAndTheFirstTryTheMost) {
    // Ten points below the first level of the pass: the 7 of the first win leave it 3 short, and
    // the 10 of the next carry it 7 beyond.
    pass.SetScore(NBattlePassHelper::GetScoreByLevel(1) - 10);
    const int before = pass.score();
    Finish(5, false);
    EXPECT_EQ(pass.score(), before);
    EXPECT_FALSE(NBattlePassHelper::HaveNewScore());
    Finish(5, true);
    // Level 5 was lost once before, so its win brings 7; level 6 is won at the first try and
    // brings 10.
    EXPECT_EQ(pass.score(), before + 7);
    Finish(6, true);
    EXPECT_EQ(pass.score(), before + 17);
    EXPECT_TRUE(pass.isReachNewLevel());
    // Only the points of the latest win, not the 17 of both.
    EXPECT_EQ(NBattlePassHelper::GetAndClearLastScore(), 10);
    pass.Close();
    Finish(7, true);
    EXPECT_EQ(pass.score(), before + 17);
}

TEST_F(BattlePassInLevels, TasksAreDoneInLevelsAndCallThePlayerHome) {
    const char* const anything = "red;blue;green;yellow;white;purple";
    SetRows("battle_pass", {{{"ID", "1"}, {"MODE", "Quest"}}});
    // All quests ask for 3 and differ in what they count and in whether it counts only in a won
    // level. The id serves as the score too.
    const auto quest = [](const char* id, const char* target, const char* parameter, const char* onlyWon) {
        return Row{{"ID", id},          {"BATTLE_PASS_ID", "1"},     {"TYPE", "normal"},
                   {"TARGET", target},  {"TARGET_PARAM", parameter}, {"CONDITION_LEVEL_PASS", onlyWon},
                   {"TARGET_NUM", "3"}, {"FIRST_ROUND", "1"},        {"SCORE", id}};
    };
    SetRows("battle_pass_quest",
            {quest("1", "element_remove", anything, "0"), quest("2", "element_remove", anything, "1"),
             quest("3", "level_pass", "level_once", "0")});
    // Has to follow SetRows, as the tasks are drawn from the rows just written.
    pass.TryRefreshTasks();
    LevelOrigin origin;
    origin.SaveLastScene();
    const LevelPlay play = Play(5).eraseRuntime();
    EXPECT_FALSE(origin.IsHomeFirst());
    ASSERT_TRUE(Move());
    Wait(2);
    const int erased = pass.TaskProgress(1);
    EXPECT_GE(erased, 3);
    EXPECT_EQ(pass.TaskProgress(2), 0);
    // The first task has reached its 3 in the middle of the level, and that alone turns the way
    // out towards home.
    EXPECT_TRUE(origin.IsHomeFirst());
    Send(EraseGameFinish::Create(play, true));
    // What was erased is held back for the second task until the level is won, and then counts in
    // full.
    EXPECT_EQ(pass.TaskProgress(2), erased);
    EXPECT_EQ(pass.TaskProgress(3), 1);
    EXPECT_EQ(pass.score(), 0);
}

TEST_F(BattlePassInLevels, WhoGivesUpHearsOfPointsThatTheNextTryLacks) {
    const auto play = SamplePlayWithPass(5);
    auto& record = user->m3UserData();
    record.StartLevel(5);
    // The record of the level can only be raised here, so the last call, with 1 after 3, takes
    // back only the count that the pass itself keeps.
    const auto isNamed = [&](int tries, int score) {
        while (record.GetPlayCount(5) < tries) record.IncreaseLevelFail(5);
        pass.SetCurrentLevelPlayCount(tries);
        pass.SetScore(score);
        const auto row = NGameContinueHelper::GetPromptActivity(*play);
        return row && row->Name == "battle pass";
    };
    EXPECT_TRUE(isNamed(1, 0));
    EXPECT_FALSE(isNamed(3, 0));
    // On the third try points alone are no longer a reason to name the pass, but being one point
    // short of its next level is.
    EXPECT_TRUE(isNamed(3, NBattlePassHelper::GetScoreByLevel(1) - 1));  // a level of the pass
    EXPECT_FALSE(isNamed(1, 9999));
}

TEST_F(BattlePassInLevels, ThePassIsOfferedWithTheMovesThatItBrings) {
    const auto play = SamplePlayWithPass(30);
    const auto offered = [&] {
        const auto offer = NPackageExtendShowLogic::GetShowIapEx(*play);
        // Zero stands for no offer, so a missing one fails the comparison and is not dereferenced.
        return offer ? offer->IapEntry->Id : 0;
    };
    user->iapData().BuyProduct(2, 1);  // for as much as the pass costs
    const int id = NBattlePassHelper::GetBattlePassEntry()->IapId;
    ASSERT_EQ(offered(), id);
    EXPECT_TRUE(NPackageExtendShowLogic::GetShowIapEx(*play)->OnTryShowPackageDialog());
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Battle_Pass_Buy_Dialog");

    ui->PushDialog<NM3GameContinueDialog>("Game_Continue_Dialog")->Init(play, [] {});
    const auto view = ui->GetTop()->sceneObject().GetComponentInChildren<NM3ContinueShowPackageRegionBattlePass>();
    ASSERT_TRUE(view);
    pass.Close();
    NEventManager::Instance()->NotifyProperty<BattlePassProp::State>();
    Wait(0.1);
    // The reference was taken while the pass was open and turns empty when the region is
    // destroyed, which takes a few frames after the notice.
    EXPECT_FALSE(view);
    EXPECT_NE(offered(), id);
}
