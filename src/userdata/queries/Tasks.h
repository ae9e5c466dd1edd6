#pragma once

#include "events/rewards/TaskTypes.h"
#include "tables/NTableManager.h"

// Daily tasks, the chests for activity, and the sign-in.
namespace NGameTableTools {

using RewardList = std::vector<TableRow<NTableCumulativeReward>>;

std::vector<TableRow<NTableDailyQuest>> GetInGameTasks();
TableRow<NTableDailyQuest> GetDailyTaskCfg(NDailyTaskType type);
TableRow<NTableCumulativeReward> GetRewardItem(int id);
RewardList GetCumulativeRewardItems(std::string_view type);
RewardList GetDailyActivityRewardItems();
RewardList GetWeeklyActivityRewardItems();
RewardList Get8DayCycleActivityRewardItems();
int GetCumulativeEntryIndexByType(TableRow<NTableCumulativeReward> entry);  // -1: not among its type
TableRow<NTableCumulativeReward> GetSmallestDailyRewardChest();
TableRow<NTableMonthlySignIn> GetMonthlySignInCfg(int year, int month);

// Player levels.
int MonthlySignInOpenLevel();
int New8DaysSignInOpenLevel();
int New8DaysTaskOpenLevel();
int DailyTaskOpenLevel();

}  // namespace NGameTableTools
