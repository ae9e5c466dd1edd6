// The battle pass: its season in the save, its tasks, and what its levels ask.
#include "PlayerTest.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/framework/NActivityHelper.h"
#include "match3/model/NM3UserData.h"
#include "tables/BattlePassTables.h"
#include "tables/ItemTables.h"
#include "userdata/EnergyData.h"
#include "userdata/battlepass/NBattlePassData.h"

namespace {

// Opens a season of battle pass 1 for event 6, after the rows it depends on are set. Tests add the
// tables they need themselves, and numbers from these two rows come back in their expected values.
struct BattlePass : PlayerTest {
    BattlePass() {
        SetRows("game_config", {{{"ID", "1"},
                                 {"MAX_ENERGY", "5"},
                                 {"BATTLE_PASS_LEVEL_CREDIT_1", "5"},
                                 {"BATTLE_PASS_LEVEL_CREDIT_2", "3"},
                                 {"BATTLE_PASS_LEVEL_CREDIT_3", "1"},
                                 {"BATTLE_PASS_TIME_QUEST_CD", "1000"},
                                 {"BATTLE_PASS_NORMAL_QUEST_CD", "100"}}});
        SetRows("battle_pass", {{{"ID", "1"},
                                 {"MODE", "quest"},
                                 {"CREDIT_MULT_HARD", "2"},
                                 {"CREDIT_MULT_SUPERHARD", "3"},
                                 {"ENERGY_ADD_NUM", "3"},
                                 {"IAP_POINT_PCK", "8"},
                                 {"IAP_BATTLEPASS_PCK", "9"},
                                 {"BATTLEPASS_PACK_SALE_TIME", "5"},
                                 {"EXTRA_CHEST_PAID_ID", "7"}}});
        pass.Open(20231114, 1, 6, true);
    }
    // Each quest asks for 3 and has the same weight, so tests differ by type, target, parameter
    // and score. Further columns such as FIRST_ROUND are added at the end.
    static Row Quest(const char* id, const char* type, const char* target, const char* parameter, const char* score,
                     const Row& more = {}) {
        Row row{{"ID", id},       {"BATTLE_PASS_ID", "1"},     {"TYPE", type},      {"TARGET", target},
                {"SCORE", score}, {"TARGET_PARAM", parameter}, {"TARGET_NUM", "3"}, {"WEIGHT", "10"}};
        row.insert(row.end(), more.begin(), more.end());
        return row;
    }
    // Three normal tasks and a timed one for the beginning, and some for later.
    void DealTasks() {
        const Row first{{"FIRST_ROUND", "1"}};
        SetRows(
            "battle_pass_quest",
            {Quest("1", "normal", "level_pass", "level", "20", first),
             Quest("2", "normal", "booster_use", "bomb;line_erase", "30", first),
             Quest("3", "normal", "booster_combo", "bomb;line_erase", "40", first),
             Quest("4", "time", "element_remove", "red", "50", {{"FIRST_ROUND", "1"}, {"CONDITION_LEVEL_PASS", "1"}}),
             Quest("11", "normal", "level_pass", "level_once", "20"),
             Quest("12", "normal", "booster_use", "bomb", "25"), Quest("13", "normal", "element_remove", "blue", "35"),
             Quest("14", "normal", "element_remove", "green", "45"),
             Quest("15", "time", "booster_use", "color_erase", "60"),
             Quest("21", "normal", "element_remove", "white", "70", {{"BATTLE_PASS_PAID", "1"}})});
        pass.TryRefreshTasks();
    }
    // Writes id and progress of each task, the normal ones before the bar and the timed ones after
    // it, as in "1:0 2:0 3:0 | 4:0 ".
    std::string Tasks() const {
        std::string text;
        for (const int id : pass.NormalTaskIds()) text += Format("{0}:{1} ", id, pass.TaskProgress(id));
        text += "| ";
        for (const int id : pass.TimedTaskIds()) text += Format("{0}:{1} ", id, pass.TaskProgress(id));
        return text;
    }

    // A reference into the save of the player. It is bound after the base class has made the user
    // and before the constructor's body calls Open.
    NBattlePassData& pass = user->battlePassData();
};

}  // namespace

TEST_F(BattlePass, IsSavedWithItsSeason) {
    DealTasks();
    // Two of the three needed, so the task stays unfinished and its progress can be found in the
    // save.
    pass.TriggerTaskProgress("level_pass", "level", "", 2, -1);
    pass.SetScore(120);
    pass.ClaimReward(5, true);
    pass.AddClaimedUserId(6, "anna");
    // Adding the same user twice must leave one entry, which the count below checks.
    pass.AddClaimedUserId(6, "anna");
    const JsonNode save = user->Document();
    EXPECT_EQ(save["_battlePassData"]["_state"].Text(), "OPEN");
    EXPECT_EQ(save["_battlePassData"]["_normalTasks"]["1"].Text(), "2");
    EXPECT_EQ(save["_battlePassData"]["_claimedUserIds"]["6"].Count(), 1);

    NUserData copy;
    ASSERT_TRUE(copy.FromJson(save));
    EXPECT_EQ(copy.battlePassData().score(), 120);
    EXPECT_TRUE(copy.battlePassData().IsRewardClaimed(5, true) && !copy.battlePassData().IsRewardClaimed(5, false));
    // The state is matched by case, so "open" is unknown and gives CLOSE. The score of 120 from
    // the first load must not survive a save that has none.
    ASSERT_TRUE(copy.FromJson(JsonNode::Parse(R"({"_battlePassData": {"_state": "open"}})")));
    EXPECT_EQ(copy.battlePassData().state(), NBattlePassData::State::CLOSE);
    EXPECT_EQ(copy.battlePassData().score(), 0);
}

TEST_F(BattlePass, KeepsASeasonUntilTheNextOne) {
    pass.SetScore(120);
    pass.BuyPack(BattlePassPackType::Point);
    pass.AddClaimedUserId(6, "anna");
    pass.AddClaimedUserId(7, "ben");
    pass.Close();
    // Opening the same season again after Close keeps the score.
    pass.Open(20231114, 1, 6, false);
    EXPECT_EQ(pass.score(), 120);
    // A new season drops score, pack and the users of event 6. Ben was entered for event 7 before
    // it opened and has to stay.
    pass.Open(20231201, 1, 7, true);
    EXPECT_EQ(pass.score(), 0);
    EXPECT_TRUE(pass.boughtPack().empty());
    EXPECT_TRUE(pass.CheckClaimed(7, "ben") && !pass.CheckClaimed(6, "anna"));
}

TEST_F(BattlePass, TasksCountWhatHappensInLevels) {
    DealTasks();
    ASSERT_EQ(Tasks(), "1:0 2:0 3:0 | 4:0 ");
    // The last argument must agree with the quest's CONDITION_LEVEL_PASS. With 0, quest 2 counts
    // the two lines at once, while quest 4 ignores the red element because it waits for a won
    // level.
    NBattlePassHelper::TriggerBoosterUse("line_erase", 2, 0);
    NBattlePassHelper::TriggerBoosterCombo(NElementGroup::LINE_V, NElementGroup::BOMB, 0);
    // Two bombs don't count for quest 3, which asks for a bomb together with a line.
    NBattlePassHelper::TriggerBoosterCombo(NElementGroup::BOMB, NElementGroup::BOMB, 0);
    NBattlePassHelper::TriggerEraseM3Ele("red", 1, 0);
    EXPECT_EQ(Tasks(), "1:0 2:2 3:1 | 4:0 ");
    // Quest 2 has already counted these during the level, so it stays at 2 and nothing is counted
    // twice. Quest 4 takes its 40 from the sums, beyond its target of 3, and an element without a
    // name adds nothing to it.
    NBattlePassHelper::TriggerBoosterUse("line_erase", 2, 1);  // the sums of a won level
    NBattlePassHelper::TriggerEraseM3Ele("red", 40, 1);
    NBattlePassHelper::TriggerEraseM3Ele("", 40, 1);
    NBattlePassHelper::TriggerM3FinishTask(1);
    EXPECT_EQ(Tasks(), "1:1 2:2 3:1 | 4:40 ");
    pass.Close();
    EXPECT_FALSE(Changes([] { NBattlePassHelper::TriggerM3FinishTask(1); }));
}

TEST_F(BattlePass, DoneTasksPayAndMakeRoomForOthers) {
    DealTasks();
    EXPECT_FALSE(pass.HasTaskCompletedOrNewTask());
    Clock::Advance(500);
    EXPECT_EQ(pass.CountDownForNormalTask(), 0);  // there is no room
    pass.DebugFinishTask(1);
    pass.DebugFinishTask(2);
    EXPECT_TRUE(pass.HasTaskCompletedOrNewTask());
    // Pays 20 and 30 for the two finished tasks and takes them away. The wait for a new one starts
    // here with the full 100, as the 500 that passed without room don't count.
    pass.TryRefreshTasks();
    EXPECT_EQ(pass.score(), 50);
    EXPECT_EQ(Tasks(), "3:0 | 4:0 ");
    EXPECT_EQ(pass.CountDownForNormalTask(), 100);

    Clock::Advance(150);
    EXPECT_TRUE(pass.HasTaskCompletedOrNewTask());
    EXPECT_EQ(pass.TryRefreshTasks().newNormalTasks.size(), 1u);
    // The first new task was due after 100 and the second is due after 200. At 150 that leaves 50,
    // so the wait runs on from the due time and not from the refresh.
    EXPECT_EQ(pass.CountDownForNormalTask(), 50);
    EXPECT_FALSE(Changes([&] { pass.TryRefreshTasks(); }));  // it is asked for every second

    pass.SetIsBoughtCredit(true);  // no waiting, and other tasks
    // Quest 21 is the only one marked BATTLE_PASS_PAID, and it comes at once although 50 of the
    // wait were left.
    EXPECT_EQ(pass.TryRefreshTasks().newNormalTasks, std::vector{21});

    // With the 500 and 150 from above this makes 999 of the 1000 that a timed task lasts.
    Clock::Advance(349);
    EXPECT_EQ(pass.CountDownForTimedTask(), 1);
    Clock::Advance(1);
    const auto change = pass.TryRefreshTasks();
    // Quest 4 ran out without being finished, so it is taken away but not reported as completed.
    EXPECT_TRUE(change.completedTimedTasks.empty());
    EXPECT_TRUE(change.newTimedTasks.empty());  // there are none for holders of the pass
    EXPECT_EQ(pass.TimedTaskIds().size(), 0u);
}

TEST_F(BattlePass, NoTwoTasksAreAlike) {
    const Row first{{"FIRST_ROUND", "1"}};
    // Quests 1 and 2 ask for the same pair in another order, 1 and 3 have the same score, and so
    // have 2 and 4. None of these pairs may be dealt together, so the third place stays empty.
    SetRows("battle_pass_quest", {Quest("1", "normal", "booster_combo", "bomb;line_erase", "20", first),
                                  Quest("2", "normal", "booster_combo", "line_erase;bomb", "30", first),
                                  Quest("3", "normal", "element_remove", "red", "20", first),
                                  Quest("4", "normal", "element_remove", "blue", "30", first)});
    // Each round opens another season and deals anew; one deal alone could miss a forbidden pair
    // by luck.
    for (int round = 0; round < 20; ++round) {
        pass.Open(round, 1, 6, true);
        pass.TryRefreshTasks();
        const auto ids = pass.NormalTaskIds();
        ASSERT_EQ(ids.size(), 2u);
        EXPECT_FALSE(Contains(ids, 1) && (Contains(ids, 2) || Contains(ids, 3))) << Tasks();
        EXPECT_FALSE(Contains(ids, 2) && Contains(ids, 4)) << Tasks();
    }
}

TEST_F(BattlePass, PointsReachLevels) {
    const auto level = [](const char* id, const char* credit, const char* show) {
        return Row{
            {"ID", id}, {"BATTLE_PASS_ID", "1"}, {"LEVEL", id}, {"CREDIT", credit}, {"IS_PAID_CHEST_SHOW", show}};
    };
    SetRows("battle_pass_level", {level("1", "10", "1"), level("2", "10", "0"), level("3", "10", "1")});
    // CREDIT is what a single level costs, so the levels begin at 10, 20 and 30. 29 is still level
    // 2, a negative score is level 0, and 99 stays at the last level.
    const int scores[] = {-5, 0, 9, 10, 29, 30, 99}, levels[] = {0, 0, 0, 1, 2, 3, 3};
    for (int i = 0; i < 7; ++i) EXPECT_EQ(NBattlePassHelper::GetLevelByScore(scores[i]), levels[i]) << scores[i];
    EXPECT_EQ(NBattlePassHelper::GetScoreByLevel(2), 20);
    // The search starts after the given level: 1 is marked itself but not returned, and 2 isn't
    // marked.
    EXPECT_EQ(NBattlePassHelper::GetNextLevelWithSpecialReward(1), 3);

    pass.SetScore(10);
    // The flag true stands for the rewards that need no purchase. Once these are claimed nothing
    // is open, until buying the pass adds the paid reward of level 1.
    pass.ClaimReward(0, true);
    pass.ClaimReward(1, true);
    EXPECT_FALSE(NBattlePassHelper::HasRewardNotClaimed());
    pass.SetIsBoughtCredit(true);
    EXPECT_EQ(NBattlePassHelper::GetRewardsNotClaimed(), std::vector{1});
    // The 5 of the game config and the 3 of ENERGY_ADD_NUM, as long as the pass is bought and
    // open.
    EXPECT_EQ(user->energyData().MaxEnergy(), 8);
    pass.Close();
    EXPECT_EQ(user->energyData().MaxEnergy(), 5);
}

TEST_F(BattlePass, FirstTriesAndHardLevelsBringMorePoints) {
    SetRows("m3_level", {{{"ID", "7"}, {"HARD_LEVEL", "1"}}, {{"ID", "8"}, {"HARD_LEVEL", "2"}}, {{"ID", "9"}}});
    user->m3UserData().StartLevel(7);
    // The credits for the first, second and third try are 5, 3 and 1, doubled because level 7 is
    // hard. From the third try on it stays at 2.
    for (const int points : {10, 6, 2, 2}) {
        user->m3UserData().IncreaseLevelFail(7);
        pass.SetCurrentLevelPlayCount(pass.GetPlayCountByLevel(7) + 1);
        EXPECT_EQ(NBattlePassHelper::GetCurrentLevelCount(7, NGameMode::NORMAL), points);
    }
    // MASTER gives a single point and leaves out the factor of the hard level.
    EXPECT_EQ(NBattlePassHelper::GetCurrentLevelCount(7, NGameMode::MASTER), 1);
    // The tries at level 7 don't count for level 8, which gets 5 times 3. Level 9 has no factor
    // and gives the plain 5.
    EXPECT_EQ(NBattlePassHelper::GetCurrentLevelCount(8, NGameMode::NORMAL), 15);
    EXPECT_EQ(NBattlePassHelper::CalcAddScore(9, NGameMode::NORMAL, true), 5);
}

TEST_F(BattlePass, PacksAreSoldWhileTheyAreOfUse) {
    SetRows("event", {{{"ID", "6"},
                       {"TYPE", "battle_pass"},
                       {"IS_WORK", "1"},
                       {"EVENT_TYPE", "2"},
                       {"START_DAY", "1"},
                       {"END_DAY", "1"}}});
    SetRows("battle_pass_level", {{{"ID", "1"}, {"BATTLE_PASS_ID", "1"}, {"LEVEL", "1"}, {"CREDIT", "10"}}});
    NActivityHelper::Instance().StateDict.Set(6, NActivityState::Running);
    EXPECT_TRUE(NBattlePassHelper::IsShowPack());
    // Ten points reach the only level, but the pass itself can still be bought. With the pass
    // bought as well there is nothing left to sell.
    pass.SetScore(10);
    EXPECT_TRUE(NBattlePassHelper::IsShowPack());
    pass.SetIsBoughtCredit(true);
    EXPECT_FALSE(NBattlePassHelper::IsShowPack());
    // Below the last level points are of use again, so the pack with id 8 is offered until it is
    // bought too.
    pass.SetScore(0);
    EXPECT_TRUE(NBattlePassHelper::IsShowPack());
    pass.BuyPack(NBattlePassHelper::GetPackTypeByIapId(8));
    EXPECT_FALSE(NBattlePassHelper::IsShowPack());
}

TEST_F(BattlePass, ListsThePaidRewardsOfTheLevelsReached) {
    SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}},
                     {{"ID", "2"}, {"TYPE", "avatar"}, {"TYPE_PARAM", "x"}},
                     {{"ID", "3"}, {"TYPE", "booster"}, {"TYPE_PARAM", "more_step"}},
                     {{"ID", "4"}, {"TYPE", "avatar_frame"}, {"ICON", "frame"}}});
    // A chest holds two of the first item and one of the other, where "0" stands for no second
    // item.
    const auto chest = [](const char* id, const char* item, const char* other) {
        return Row{{"ID", id}, {"ITEM_ID_1", item}, {"NUM_1", "2"}, {"ITEM_ID_2", other}, {"NUM_2", "1"}};
    };
    SetRows("chest", {chest("1", "1", "0"), chest("2", "2", "0"), chest("3", "1", "3"), chest("4", "4", "0")});
    const auto level = [](const char* id, const char* big) {
        return Row{
            {"ID", id}, {"BATTLE_PASS_ID", "1"}, {"LEVEL", id}, {"CHEST_PAID_ID", id}, {"IS_PAID_CHEST_BIG", big}};
    };
    SetRows("battle_pass_level", {level("1", "0"), level("2", "1"), level("3", "0"), level("4", "1")});
    // Level 4 isn't reached, so its chest is left out of the two lists below.
    pass.SetUnlockRewardLevel(3);
    // The big chest of level 2 comes first, then the others by level.
    EXPECT_EQ(NBattlePassHelper::GetPaidChestId(1), (std::vector{2, 1, 3}));
    std::string rewards;
    for (const auto& reward : NBattlePassHelper::GetPaidChestRewardItems(1))
        rewards += Format("{0}x{1} ", reward.ItemEntry->Id, reward.Count);
    // Equal items are added up, so the coins of chests 1 and 3 make 4. They come last although
    // chest 1 is listed before chest 3.
    EXPECT_EQ(rewards, "2x2 3x1 1x4 ");
    // The frame belongs to level 4, so its icon is found before that level is reached. The
    // avatar's row has no icon, which gives an empty text.
    EXPECT_EQ(NBattlePassHelper::GetAvatarFrameIcon(), "frame");
    EXPECT_EQ(NBattlePassHelper::GetAvatarIcon(), "");
    EXPECT_EQ(NBattlePassHelper::GetBattlePassTotalItemNum(1, true).Get(ItemType::COIN), 4);
    // Chest 3 is the one chest with two kinds of items.
    EXPECT_EQ(NBattlePassHelper::GetMultipleRewardChestTotalNum(1, true), 1);
    EXPECT_EQ(NBattlePassHelper::GetItemNumInChests(1, true).Get(ItemType::COIN), 2);
}
