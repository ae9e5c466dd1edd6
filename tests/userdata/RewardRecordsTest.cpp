// What the save keeps of tasks, achievements, and rewards for coming back.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/rewards/signin/SignInEvents.h"
#include "tables/RewardTables.h"
#include "userdata/rewards/N8DayTaskData.h"
#include "userdata/rewards/NAchievementData.h"
#include "userdata/rewards/NDailyTaskData.h"
#include "userdata/rewards/NLoginCycleRewardData.h"
#include "userdata/rewards/NMonthlySignInData.h"
#include "userdata/rewards/NSevenDaysRewardData.h"
#include "userdata/rewards/NWeekendRewardData.h"

namespace {

// Lays down the reward thresholds before the body of each test runs, so a chest number in a test
// stands for a row here: 1 and 2 open at 20 and 60 daily points, 11 at 50 weekly points, 22 at two
// days of login and 31 at an achievement score of 10.
struct Rewards : PlayerTest {
    Rewards() {
        SetRows("feature", {{{"ID", "1"}, {"IS_ACHIEVEMENT_OPEN", "1"}}});
        SetRows("cumulative_reward", {{{"ID", "1"}, {"TYPE", "daily"}, {"ACTIVITY_NUM", "20"}},
                                      {{"ID", "2"}, {"TYPE", "daily"}, {"ACTIVITY_NUM", "60"}},
                                      {{"ID", "11"}, {"TYPE", "weekly"}, {"ACTIVITY_NUM", "50"}},
                                      {{"ID", "21"}, {"TYPE", "8days_login"}, {"ACTIVITY_NUM", "1"}},
                                      {{"ID", "22"}, {"TYPE", "8days_login"}, {"ACTIVITY_NUM", "2"}},
                                      {{"ID", "31"}, {"TYPE", "achievement"}, {"ACTIVITY_NUM", "10"}}});
    }
};

}  // namespace

TEST_F(Rewards, DaysAndWeeksOfTasksBeginAtFive) {
    // A task day runs from 05:00 to 04:59:59, and a week begins on Monday at 05:00. 2024-03-04 is
    // a Monday, so at 04:00 it still belongs to the week begun on 02-26: a refresh on 02-26 at
    // 06:00 leaves the weekly points alone, while one on Sunday 02-25 is a week too old. An hour
    // later the new week has begun, and even a refresh of the day before is out of date.
    struct {
        const char *now, *last;
        bool isNewDay, isNewWeek;
    } const cases[] = {
        {"2024-03-06 04:59:00", "2024-03-05 05:00:00", false, false},
        {"2024-03-06 04:59:00", "2024-03-05 04:59:59", true, false},
        {"2024-03-06 05:00:00", "2024-03-06 04:59:59", true, false},
        {"2024-03-06 05:00:00", "2024-03-06 05:00:00", false, false},
        {"2024-03-10 06:00:00", "2024-02-10 06:00:00", true, true},
        {"2024-03-04 04:00:00", "2024-02-26 06:00:00", true, false},  // two Mondays
        {"2024-03-04 04:00:00", "2024-02-25 06:00:00", true, true},
        {"2024-03-04 05:00:00", "2024-03-03 06:00:00", true, true},
        {"2024-03-04 05:00:00", "1970-01-01 00:00:00", true, true},
    };
    NDailyTaskData& tasks = user->dailyTaskData();
    for (const auto& each : cases) {
        SetClock(each.now);
        // Both sums start from values other than 0, so that points kept can be told from points
        // cleared. They are read after CheckTaskRefresh, because that call does the clearing.
        Read(Format(R"({{"_dailyTaskData":{{"_lastTimeRefreshDailyTask":"{0}","_dailyActivity":"5",
                       "_weeklyActivity":"7"}}}})",
                    Seconds(each.last)));
        EXPECT_EQ(tasks.CheckTaskRefresh(), each.isNewDay) << each.now << " after " << each.last;
        EXPECT_EQ(tasks.DailyActivity(), each.isNewDay ? 0 : 5) << each.now << " after " << each.last;
        EXPECT_EQ(tasks.WeeklyActivity(), each.isNewWeek ? 0 : 7) << each.now << " after " << each.last;
        // The first call has brought the record to the current day, so asking again at the same
        // time finds nothing to refresh.
        EXPECT_FALSE(tasks.CheckTaskRefresh());
    }

    Clock::Stop(Seconds("2024-03-06 05:00:00") * 1000LL, 1'000'000, 3600);
    Settings::Set("normalTimeOffsetSec", -3600);  // until a server tells its time, the clock is the local one
    // With the clock and offset set above, the refresh falls at 06:00 instead of 05:00. 2024-03-06
    // is a Wednesday, so the next day begins on the 7th and the next week on Monday the 11th.
    EXPECT_EQ(NDailyTaskData::NextLocalDailyRefreshDate().ToText(), "2024-03-07 06:00:00");
    EXPECT_EQ(NDailyTaskData::NextLocalWeeklyRefreshDate().ToText(), "2024-03-11 06:00:00");
}

TEST_F(Rewards, TasksBringPointsAndPointsOpenChests) {
    // Quest 3 has the target 0, yet must not count as accomplished before any step was made. Quest
    // 2 has no target at all, and one step completes it; its 99 points would upset the sums below
    // if they were ever added.
    SetRows("daily_quest", {{{"ID", "1"}, {"TYPE", "2"}, {"PARAM", "3"}, {"REWARD_ACTIVITY", "20"}},
                            {{"ID", "2"}, {"TYPE", "6"}, {"REWARD_ACTIVITY", "99"}},
                            {{"ID", "3"}, {"TYPE", "7"}, {"PARAM", "0"}, {"REWARD_ACTIVITY", "35"}}});
    Note<AchievementAction>([](const auto& e) { return e.prama2 + "to" + e.prama1; });
    NDailyTaskData& tasks = user->dailyTaskData();
    // The answer tells whether the call accomplished the task: 2 of 3 steps do not. Setting 5 is
    // cut to the target of 3, and a later 7 on the finished task returns false and leaves the save
    // as it was.
    EXPECT_FALSE(tasks.AddProgress(1, 2));
    EXPECT_FALSE(tasks.ClaimDailyActivity(1));
    EXPECT_TRUE(tasks.SetProgress(1, 5));
    EXPECT_EQ(tasks.GetProgress(1), 3);
    EXPECT_FALSE(Changes([&] { EXPECT_FALSE(tasks.SetProgress(1, 7)); }));
    EXPECT_FALSE(tasks.IsDailyTaskAcommplished(3));
    EXPECT_TRUE(tasks.AddProgress(3, 1));
    EXPECT_TRUE(tasks.AddProgress(2, 1));
    EXPECT_EQ(tasks.GetAllNotifyActivityUnclaimed().size(), 2u);  // there is no sign-in to be done

    EXPECT_FALSE(tasks.HasChestUnclaimed());
    // Claiming adds a quest's points to the day and the week alike, and announces the daily sum
    // before and after. Quest 1 brings 20, enough for daily chest 1 but not for the weekly 50.
    // Quest 3 brings 35 more, so the 55 points open weekly chest 11 and stay short of the 60 for
    // chest 2.
    EXPECT_TRUE(tasks.ClaimDailyActivity(1));
    EXPECT_FALSE(tasks.ClaimDailyActivity(1));
    EXPECT_TRUE(tasks.HasDailylChestUnclaimed());
    EXPECT_FALSE(tasks.HasWeeklyChestUnclaimed());
    EXPECT_TRUE(tasks.ClaimDailyActivity(3));
    EXPECT_FALSE(tasks.HasLeftActivitiesUnclaimed());
    EXPECT_EQ(Seen(), "0to20 20to55 ");
    EXPECT_TRUE(tasks.ClaimWeeklyChest(11));
    EXPECT_FALSE(tasks.ClaimWeeklyChest(11));
    EXPECT_FALSE(tasks.ClaimDailyChest(2));

    SetClock("2024-03-06 23:00:00");
    // Daily chest 1 is still waiting, but its points last until 05:00, which is six hours after
    // 23:00. One second less than that still finds the chest; at exactly six hours the new day has
    // begun and nothing is left to claim.
    EXPECT_TRUE(tasks.HasUnclaimedRewardIncludingChestAndActivityInFuture(6 * 3600 - 1));
    EXPECT_FALSE(tasks.HasUnclaimedRewardIncludingChestAndActivityInFuture(6 * 3600));
    EXPECT_TRUE(tasks.ClaimDailyChest(1));
    EXPECT_FALSE(tasks.HasUnclaimedRewardIncludingChestAndActivity());
}

TEST_F(Rewards, AchievementsAreReachedOnce) {
    // Achievement 2 counts level 5 and level 7 towards the same 2. Achievement 3 needs 1 and 2,
    // and 4 needs 3, so one last step can set off the whole chain.
    SetRows("achievement", {{{"ID", "1"}, {"TYPE", "level_success"}, {"COUNT", "3"}, {"REWARD_ACHIEVEMENT", "10"}},
                            {{"ID", "2"}, {"TYPE", "beat_level"}, {"TYPE_PARAM1", "5;7"}, {"COUNT", "2"}},
                            {{"ID", "3"}, {"TYPE", "achievement_chain"}, {"TYPE_PARAM1", "1;2"}, {"COUNT", "1"}},
                            {{"ID", "4"}, {"TYPE", "achievement_chain"}, {"TYPE_PARAM1", "3"}, {"COUNT", "1"}}});
    Note<AchievementComplete>([](const auto& e) { return std::to_string(e.entry->Id); });
    NAchievementData& record = user->achievementData();
    LogCapture log;
    // Progress is reported under a key made of the type and its parameters, each after an
    // underscore; a type without parameters therefore ends in two underscores.
    record.AddProgress("level_success__", 2, true);
    EXPECT_FALSE(record.ClaimAchievement(1));
    // A negative amount must not pull the count below zero: 2 - 5 = -3 would reach just 1 after
    // the two additions that follow, short of the 3 needed. Until an achievement is reached, its
    // date is -1.
    record.AddProgress("level_success__", -5, true);
    EXPECT_EQ(record.GetAcommplishedDate(1), -1);
    SetClock("2024-03-06 04:00:00");
    record.AddProgress("level_success__", 2, true);
    record.AddProgress("level_success__", 2, true);
    EXPECT_EQ(Seen(), "1 ");
    // Read back, the date lies five hours before the clock, so 04:00 on the 6th still counts as
    // the 5th, in line with days that begin at five.
    EXPECT_EQ(NTimeUtils::TimeStampToLocalTime(record.GetAcommplishedDate(1)).ToText(), "2024-03-05 23:00:00");
    record.AddProgress("beat_level_5_", 1, true);
    // Level 6 is in no row, so the step is logged and dropped without touching the save.
    EXPECT_FALSE(Changes([&] { record.AddProgress("beat_level_6_", 1, false); }));
    EXPECT_TRUE(log.Has("dont contain key: beat_level_6_"));
    EXPECT_EQ(Seen(), "");
    record.AddProgress("beat_level_7_", 1, false);
    EXPECT_EQ(Seen(), "2 3 4 ");  // the chains follow at once

    EXPECT_FALSE(record.HasLeftAchievementsUnclaimed());  // not introduced yet
    user->AddPopedFeature("achievement");
    EXPECT_TRUE(record.HasLeftAchievementsUnclaimed());
    // The score is still 0 and the chest asks for 10. Claiming achievement 1 brings exactly 10,
    // and the attempt to add -1 has no effect, so the chest then opens once.
    EXPECT_FALSE(record.ClaimChest(31));
    EXPECT_TRUE(record.ClaimAchievement(1));
    EXPECT_FALSE(record.ClaimAchievement(1));
    EXPECT_FALSE(record.ClaimAchievement(99));
    record.AddAchievementScore(-1);
    EXPECT_EQ(record.AchievementScore(), 10);
    EXPECT_TRUE(record.HasChestUnclaimed());
    EXPECT_TRUE(record.ClaimChest(31));
    EXPECT_FALSE(record.ClaimChest(31));

    // Four achievements were reached, and one noticed leaves three. Being noticed is kept apart
    // from being claimed: achievement 1 is claimed and still among the three.
    record.MarkNoticed(2);
    EXPECT_EQ(record.GetAllAcommplishedUnNoticed().size(), 3u);
    record.MarkAllAcommplishedUnNoticed();
    EXPECT_TRUE(record.GetAllAcommplishedUnNoticed().empty());
    record.Reset();
    // After a reset the record must be written just as that of a new player, so a field the reset
    // forgets would show up here.
    EXPECT_EQ(user->Document()["_achievementData"], NUserData().Document()["_achievementData"]);
}

TEST_F(Rewards, AllAchievementsOfTheGameCountSomething) {
    // Uses the game's own table in place of rows made up here, so a new row with a type the helper
    // does not know fails this test with its id. A new player must start each at 0.
    LoadGameRows("achievement");
    for (const auto& row : NTableManager::GetAchievement().entries()) {
        EXPECT_NE(NAchievementHelper::GetTypeByStr(row.Type), EAchievementType::None) << row.Id;
        EXPECT_EQ(NAchievementHelper::GetProgress(row.Id), 0) << row.Id;
    }
}

TEST_F(Rewards, EightDaysOpenTheirTasksDayByDay) {
    SetRows("game_config", {{{"ID", "1"},
                             {"NEW_8DAYS_OPEN_TIME", "8"},
                             {"NEW_8DAYS_CHEST_PARAM_1", "1"},
                             {"NEW_8DAYS_CHEST_PARAM_2", "2"},
                             {"NEW_8DAYS_CHEST_PARAM_3", "2"}}});
    SetRows("quest_new_8days", {{{"ID", "20"}, {"TYPE", "main_level"}, {"DAY_NUM", "2"}, {"PARAM", "3"}},
                                {{"ID", "10"}, {"TYPE", "login_sum"}, {"DAY_NUM", "1"}}});
    N8DayTaskData& event = user->new8DayTaskData();
    SetClock("2024-03-06 12:00:00");
    event.StartCountdown();
    EXPECT_TRUE(event.CheckTaskRefresh());
    EXPECT_FALSE(event.CheckTaskRefresh());
    SetClock("2024-03-07 04:59:59");
    EXPECT_FALSE(event.CheckTaskRefresh());
    EXPECT_FALSE(event.IsTaskStarted(20));
    SetClock("2024-03-07 05:00:00");
    // Starting the countdown again must not restart it. From 12:00 to 05:00 the next day 17 hours
    // have passed, and these are taken from the eight days. The second day of tasks, however,
    // opens at 05:00 and not after a full 24 hours.
    event.StartCountdown();
    EXPECT_TRUE(event.CheckTaskRefresh());
    EXPECT_EQ(event.GetNewOpenedTasks(), std::vector{20});
    EXPECT_EQ(event.LeftSecs(), 8 * 86400 - 17 * 3600);

    EXPECT_FALSE(event.ClaimTask(10));
    EXPECT_TRUE(event.AddProgress(10, 1));
    EXPECT_FALSE(event.SetProgress(20, 1));
    EXPECT_TRUE(event.SetProgress(20, 3));
    EXPECT_FALSE(Changes([&] { EXPECT_FALSE(event.SetProgress(20, 4)); }));
    EXPECT_TRUE(event.ClaimTask(10));
    EXPECT_FALSE(event.ClaimTask(10));
    // A task stays in this list until it is claimed, even though task 20 has reached its target of
    // 3.
    EXPECT_EQ(event.GetUnFinishedTasks(), (std::vector<std::pair<int, int>>{{20, 3}}));
    EXPECT_TRUE(event.ClaimTask(20));
    // Chests are asked for by index from 0 to 2, so -1 and 3 are refused. With both tasks claimed
    // the event is still not done until the three chests are taken too.
    for (const int chest : {-1, 3}) EXPECT_FALSE(event.ClaimChest(chest));
    EXPECT_FALSE(event.IsAllDone());
    for (const int chest : {0, 1, 2}) EXPECT_TRUE(event.ClaimChest(chest));
    EXPECT_TRUE(event.IsAllDone());

    EXPECT_FALSE(event.End8DaysTask());
    // Exactly eight days after the start at 12:00 the time is up. Ending succeeds once, and the
    // time left stays at 0.
    SetClock("2024-03-14 12:00:00");
    EXPECT_TRUE(event.End8DaysTask());
    EXPECT_FALSE(event.End8DaysTask());
    EXPECT_EQ(event.LeftSecs(), 0);
}

TEST_F(Rewards, EachDayWithALogInBringsTheNextReward) {
    NLoginCycleRewardData& cycle = user->loginCycleRewardData();
    // Each reward can be taken from 05:00 on and blocks the next until 05:00 of the following day.
    // After the eighth the index returns to 0 and the round goes up by one.
    for (int day = 1; day <= 8; ++day) {
        SetClock(Format("2024-03-{0:D2} 05:00:00", day));
        EXPECT_TRUE(cycle.HasNewReward());
        EXPECT_EQ(cycle.rewardId(), day);
        cycle.ClaimReward();
        SetClock(Format("2024-03-{0:D2} 04:59:59", day + 1));
        EXPECT_FALSE(cycle.HasNewReward());
    }
    EXPECT_EQ(cycle.rewardIndex(), 0);
    EXPECT_EQ(cycle.rewardRound(), 1);

    cycle.FixCumulativeLoginDayCount();  // today's reward is taken
    EXPECT_EQ(cycle.CumulativeLoginDayCount(), 0);
    SetClock("2024-03-09 05:00:00");
    // On the new day, with its reward not yet taken, the fix counts the day once; repeating it
    // adds nothing. One day is too few for reward 22, which asks for two.
    for (int i = 0; i < 2; ++i) cycle.FixCumulativeLoginDayCount();
    EXPECT_EQ(cycle.CumulativeLoginDayCount(), 1);
    EXPECT_FALSE(cycle.ClaimCumulativeReward(22));
    cycle.AddLoginDayCount();
    cycle.SetFinishedCumulativeRewardProgressAdd(1);
    EXPECT_FALSE(Changes([&] { cycle.AddLoginDayCount(); }));
    EXPECT_EQ(cycle.FinishedCumulativeRewardProgressAdd(), 1);
    EXPECT_TRUE(cycle.ClaimCumulativeReward(22));
    EXPECT_FALSE(cycle.ClaimCumulativeReward(22));
}

TEST_F(Rewards, TheMonthlySignInClosesAtTheFirstQuestion) {
    SetRows("monthly_sign_in", {{{"YEAR", "2024"}, {"MONTH", "3"}, {"MIN_SIGN_IN_TIMES", "1"}}});
    SetRows("item", {{{"ID", "10704"}, {"TYPE", "furniture"}, {"TYPE_PARAM", "70101"}}});
    SetRows("furniture", {{{"ID", "70101"}}});
    SetClock("2024-03-31 05:00:00");
    Read(R"({"_ownedHouses":{"houses":[],"ownedFurnitureGroupIds":[],"ownedFurnitureIds":[70101]},
            "_monthlySignInData":{"_claimedFlags":["True"]}})");
    Note<NofifyMonthSignInClose>([](const auto&) { return "closed"; });
    NMonthlySignInData& signIn = user->monthlySignInData();
    EXPECT_FALSE(signIn.isClose());
    // The question itself closes the sign-in, so isClose has to be checked before and after it.
    // Closing sets the reward round to 1.
    EXPECT_TRUE(signIn.HasMonthlyDailyRewardClaimed());  // the 31st of a save with one flag
    EXPECT_TRUE(signIn.isClose());
    EXPECT_EQ(user->loginCycleRewardData().rewardRound(), 1);
    user->loginCycleRewardData().SetRewardRound(4);
    // Closing a second time leaves the round at 4, though the event is sent again.
    signIn.Close();
    EXPECT_EQ(user->loginCycleRewardData().rewardRound(), 4);
    EXPECT_EQ(Seen(), "closed closed ");

    signIn.SetClaimedFlag(31);
    EXPECT_FALSE(signIn.HasMonthlyDailyRewardClaimed());
    EXPECT_TRUE(signIn.HasUnclaimed());
    signIn.ClaimMonthlyBonus();
    EXPECT_FALSE(signIn.HasUnclaimed());
    // Two days after March 31st a new month has begun, with rewards of its own, although nothing
    // is left to claim now.
    EXPECT_TRUE(signIn.HasUnclaimedInFuture(86400 * 2));
    signIn.ForceRefreshMonth();
    EXPECT_EQ(signIn.ClaimedCount(), 0);
}

TEST_F(Rewards, SevenDaysAndWeekendsAreUnlockedAndTaken) {
    NSevenDaysRewardData& days = user->sevenDaysData();
    // Seven rewards can be unlocked and an eighth cannot. With the last one taken, the next day
    // brings nothing more; after a reset the first is there at once and the second follows a day
    // later.
    for (int i = 0; i < 7; ++i) EXPECT_TRUE(days.UpdateReward());
    EXPECT_FALSE(days.UpdateReward());
    EXPECT_TRUE(days.HasNewReward());
    days.ClaimReward();
    EXPECT_FALSE(days.HasNewRewardInFuture(86400));
    days.Reset();
    EXPECT_TRUE(days.HasNewReward());
    days.ClaimReward();
    EXPECT_FALSE(days.HasNewRewardInFuture(0));
    EXPECT_TRUE(days.HasNewRewardInFuture(86400));

    NWeekendRewardData& weekend = user->weekenrRewardData();
    weekend.OpenWeekendReward(3, true);
    weekend.SetIfCollectedArr({true, false, false});
    weekend.CloseWeekendReward();
    // Opening again with the same 3 keeps what was collected, even after a close. Opening with 4
    // and true starts from an empty list.
    weekend.OpenWeekendReward(3, false);
    EXPECT_TRUE(weekend.ifCollectedArr()[0]);
    weekend.OpenWeekendReward(4, true);
    EXPECT_FALSE(weekend.ifCollectedArr()[0]);
    EXPECT_EQ(weekend.state(), NWeekendRewardData::State::OPEN);
}
