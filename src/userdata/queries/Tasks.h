#pragma once

#include "events/rewards/tasks/TaskTypes.h"
#include "tables/NTableManager.h"

// Tasks, achievements, the chests for both, and the sign-in.
namespace NGameTableTools {

using RewardList = std::vector<TableRow<NTableCumulativeReward>>;

std::vector<TableRow<NTableDailyQuest>> GetInGameTasks();
TableRow<NTableDailyQuest> GetDailyTaskCfg(NDailyTaskType type);
std::vector<TableRow<NTableQuestNew8days>> Get8TasksForDay(int day);  // those of the days before, too
TableRow<NTableCumulativeReward> GetRewardItem(int id);
RewardList GetCumulativeRewardItems(std::string_view type);
RewardList GetDailyActivityRewardItems();
RewardList GetWeeklyActivityRewardItems();
RewardList Get8DayCycleActivityRewardItems();
RewardList GetAchievementChestItems();
int GetCumulativeEntryIndexByType(TableRow<NTableCumulativeReward> entry);  // -1: not among its type
TableRow<NTableCumulativeReward> GetSmallestDailyRewardChest();
TableRow<NTableMonthlySignIn> GetMonthlySignInCfg(int year, int month);
int SignInRequireDays();  // for the month's bonus

// Player levels.
int MonthlySignInOpenLevel();
int New8DaysSignInOpenLevel();
int New8DaysTaskOpenLevel();
int DailyTaskOpenLevel();
int AchievementOpenLevel();
int AchievementNeedUnlockRoomId();  // the room that must be open for them

}  // namespace NGameTableTools
