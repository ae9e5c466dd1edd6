// Rewards for coming back and for playing on are given once, and only when they are due.
#include "events/framework/NActivityHelper.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/rewards/logincycle/NLoginCycleRewardLogic.h"
#include "events/rewards/tasks/NDailyTaskLogic.h"
#include "runtime/GameEvents.h"
#include "tables/RewardTables.h"
#include "userdata/PlayerTest.h"
#include "userdata/rewards/NAchievementData.h"
#include "userdata/rewards/NDailyTaskData.h"
#include "userdata/rewards/NLoginCycleRewardData.h"

namespace {

// Prepares what the tests share: coins and gems as items 1 and 2, and chest 5 with 50 coins and 3
// gems. The tests add their own tables and logic.
struct Presents : PlayerTest {
    Presents() {
        SetRows("feature", {{{"ID", "1"}, {"IS_ACHIEVEMENT_OPEN", "1"}}});
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}}, {{"ID", "2"}, {"TYPE", "gem"}}});
        SetRows("chest", {{{"ID", "5"}, {"ITEM_ID_1", "1"}, {"NUM_1", "50"}, {"ITEM_ID_2", "2"}, {"NUM_2", "3"}}});
        StartLogic();
    }
};

}  // namespace

TEST_F(Presents, AChestOfTasksIsPaidOnceAndDoubledByAVideo) {
    SetRows("cumulative_reward", {{{"ID", "1"}, {"TYPE", "daily"}, {"ACTIVITY_NUM", "20"}, {"CHEST_ID", "5"}},
                                  {{"ID", "11"}, {"TYPE", "weekly"}, {"ACTIVITY_NUM", "50"}, {"CHEST_ID", "5"}}});
    SetRows("daily_quest", {{{"ID", "1"},
                             {"TYPE", "2"},
                             {"PARAM", "1"},
                             {"REWARD_ACTIVITY", "20"},
                             {"REWARD_ITEM_1", "2"},
                             {"REWARD_ITEM_NUM_1", "4"}}});
    NGameRuntime::Instance()->AddLogicInactive(NDailyTaskLogic::StaticClass());
    NDailyTaskLogic& logic = *NGameRuntime::GetLogic<NDailyTaskLogic>();
    EXPECT_FALSE(logic.ClaimDailyTask(1));
    EXPECT_TRUE(logic.ClaimChest(1, false).empty());
    user->dailyTaskData().SetProgress(1, 1);
    // Pays 4 gems and adds 20 activity, which is just enough for the daily chest 1 and too little
    // for the weekly chest 11 with its 50.
    EXPECT_EQ(logic.ClaimDailyTask(1).Count(), 4);
    EXPECT_FALSE(logic.ClaimDailyTask(1));
    EXPECT_TRUE(logic.ClaimChest(11, false).empty());
    // True stands for the watched video: 50 coins become 100, and 3 gems become 6, which with the
    // 4 of the task make 10.
    EXPECT_EQ(logic.ClaimChest(1, true).size(), 2u);
    EXPECT_TRUE(logic.ClaimChest(1, true).empty());
    EXPECT_EQ(user->GetCoins(), 100);
    EXPECT_EQ(user->GetGems(), 10);
}

TEST_F(Presents, TasksBeginAnewWithTheGameDay) {
    StartLogic<NDailyTaskLogic>();
    auto& tasks = user->dailyTaskData();
    // Settles today's date first, so that the refresh on the same day finds nothing to clear.
    tasks.CheckTaskRefresh();
    tasks.AddActivity(20);
    Send(NormalDayRefresh::Create());  // a log-in on the same day
    EXPECT_EQ(tasks.DailyActivity(), 20);
    Clock::Advance(86400);
    Send(NormalDayRefresh::Create());
    EXPECT_EQ(tasks.DailyActivity(), 0);
}

TEST_F(Presents, AchievementsCountWhatSuitsThem) {
    SetRows(
        "achievement",
        {{{"ID", "1"}, {"TYPE", "trigger_booster"}, {"TYPE_PARAM1", "bomb"}, {"COUNT", "9"}},
         {{"ID", "2"},
          {"TYPE", "create_booster_in_one_level"},
          {"TYPE_PARAM1", "bomb"},
          {"TYPE_PARAM2", "3"},
          {"COUNT", "9"}},
         {{"ID", "3"}, {"TYPE", "daily_activity_days"}, {"TYPE_PARAM1", "60"}, {"COUNT", "9"}},
         {{"ID", "4"}, {"TYPE", "tournament_rank_number"}, {"TYPE_PARAM1", "7"}, {"TYPE_PARAM2", "10"}, {"COUNT", "9"}},
         {{"ID", "5"}, {"TYPE", "level_success"}, {"COUNT", "9"}},
         {{"ID", "6"}, {"TYPE", "praise"}, {"COUNT", "9"}, {"UNLOCK_TYPE", "level"}, {"UNLOCK_TYPE_PARAM", "30"}}});
    using enum EAchievementType;
    // The cases run in this order on the same user data, so progress carries over: the rocket
    // doesn't suit the bomb achievement and leaves it at 2. Achievement 2 asks for 3 bombs in a
    // level, so 5 of them count as one success. Achievement 3 counts the step from below 60
    // (second) to 60 or more (first), so going from 80 to 99 adds nothing.
    struct {
        EAchievementType type;
        const char *first, *second;
        int count, achievement, progress;
    } const cases[] = {
        {Triger_Booster, "bomb", "", 2, 1, 2},
        {Triger_Booster, "rocket", "", 2, 1, 2},
        {Create_Booster_In_One_Level, "bomb", "2", 1, 2, 0},
        {Create_Booster_In_One_Level, "bomb", "5", 1, 2, 1},
        {Daily_Activity_Days, "55", "20", 1, 3, 0},
        {Daily_Activity_Days, "80", "55", 1, 3, 1},
        {Daily_Activity_Days, "99", "80", 1, 3, 1},  // passed before
        {Tournament_Rank_Number, "7", "11", 11, 4, 0},
        {Tournament_Rank_Number, "7", "4", 4, 4, 1},
        {Level_Sucess, "", "", 1, 5, 1},
        {Praise, "", "", 1, 6, 0},  // not open at this level
    };
    // A COUNT of 9 is beyond every progress here, so no achievement is finished on the way. A
    // tournament rank goes in as count, yet rank 4 adds 1, not 4.
    for (const auto& each : cases) {
        NAchievementHelper::Count(
            {.type = each.type, .prama1 = each.first, .prama2 = each.second, .count = each.count, .notify = true});
        EXPECT_EQ(NAchievementHelper::GetProgress(each.achievement), each.progress)
            << each.achievement << ": " << each.first << ", " << each.second;
    }
}

TEST_F(Presents, AnAchievementOpensAtTheLevelThatTheConfigurationHasForIt) {
    SetRows("game_config", {{{"ID", "1"}, {"PRAISE_OPEN_LEVEL", "9"}}});
    // The parameter names a field of the configuration instead of a level: _PraiseOpenLevel leads
    // to PRAISE_OPEN_LEVEL, here 9, so level 8 is too low and 9 suffices.
    SetRows("achievement", {{{"ID", "1"},
                             {"TYPE", "praise"},
                             {"COUNT", "1"},
                             {"UNLOCK_TYPE", "game_config"},
                             {"UNLOCK_TYPE_PARAM", "_PraiseOpenLevel"}}});
    const auto isOpenAt = [this](int level) {
        user->SetLevel(level);
        return NAchievementHelper::IsOpen(NTableManager::GetAchievementByID(1));
    };
    EXPECT_FALSE(isOpenAt(8));
    EXPECT_TRUE(isOpenAt(9));
}
