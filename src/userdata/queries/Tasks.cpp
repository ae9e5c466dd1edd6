/*
 * Selects rows for daily quests, the eight-day tasks, reward chests and the monthly sign-in. Chest
 * lists go through GetCumulativeRewardItems and nearly all opening conditions through
 * UnlockLevelOf, so a change there reaches all their callers. The save matters only for the
 * sign-in; lists are built anew on each call and keep the order of the table.
 */
#include "userdata/queries/Tasks.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "tables/RewardTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Switches.h"
#include "userdata/rewards/NMonthlySignInData.h"

using RewardList = NGameTableTools::RewardList;

std::vector<TableRow<NTableDailyQuest>> NGameTableTools::GetInGameTasks() {
    // Without the monthly sign-in its task is hidden here, and GetDailyTaskCfg then returns an
    // empty row for it.
    const bool hasSignIn = HasMonthlySignIn();
    std::vector<TableRow<NTableDailyQuest>> tasks;
    for (const auto& task : NTableManager::GetDailyQuest().entries())
        if (hasSignIn || task.Type != static_cast<int>(NDailyTaskType::MonthlySignIn)) tasks.push_back(task);
    return tasks;
}

TableRow<NTableDailyQuest> NGameTableTools::GetDailyTaskCfg(NDailyTaskType type) {
    // Goes through the filtered list and not the table, so that a hidden task cannot be found by
    // its type.
    for (const auto& task : GetInGameTasks())
        if (task->Type == static_cast<int>(type)) return task;
    return {};
}

std::vector<TableRow<NTableQuestNew8days>> NGameTableTools::Get8TasksForDay(int day) {
    std::vector<TableRow<NTableQuestNew8days>> tasks;
    for (const auto& task : NTableManager::GetQuestNew8days().entries())
        if (task.DayNum <= day) tasks.push_back(task);
    return tasks;
}

TableRow<NTableCumulativeReward> NGameTableTools::GetRewardItem(int id) {
    return NTableManager::GetCumulativeRewardByID(id);
}

// The type must match exactly; an unknown one gives an empty list.
RewardList NGameTableTools::GetCumulativeRewardItems(std::string_view type) {
    RewardList rewards;
    for (const auto& reward : NTableManager::GetCumulativeReward().entries())
        if (reward.Type == type) rewards.push_back(reward);
    return rewards;
}

// The words here and below must equal the Type column letter for letter, or the list stays empty.
RewardList NGameTableTools::GetDailyActivityRewardItems() { return GetCumulativeRewardItems("daily"); }
RewardList NGameTableTools::GetWeeklyActivityRewardItems() { return GetCumulativeRewardItems("weekly"); }
RewardList NGameTableTools::Get8DayCycleActivityRewardItems() { return GetCumulativeRewardItems("8days_login"); }
RewardList NGameTableTools::GetAchievementChestItems() { return GetCumulativeRewardItems("achievement"); }

// The position counts within the entry's own type: if the table holds daily, weekly, daily, the
// third row has index 1. The entry must not be empty, since its Type is read.
int NGameTableTools::GetCumulativeEntryIndexByType(TableRow<NTableCumulativeReward> entry) {
    const RewardList rewards = GetCumulativeRewardItems(entry->Type);
    const auto found =
        std::find_if(rewards.begin(), rewards.end(), [&](const auto& reward) { return reward->Id == entry->Id; });
    return found == rewards.end() ? -1 : static_cast<int>(found - rewards.begin());
}

// The smallest of all chests, whatever their type; of equal ones the first.
TableRow<NTableCumulativeReward> NGameTableTools::GetSmallestDailyRewardChest() {
    // Chests that need 99999 points or more are passed over; if there are no others, the result is
    // an empty row.
    int points = 99999;
    TableRow<NTableCumulativeReward> smallest;
    for (const auto& reward : NTableManager::GetCumulativeReward().entries()) {
        // Equal points are skipped as well, which keeps the first: with 20, 10, 10 the second row
        // wins.
        if (reward.ActivityNum >= points) continue;
        points = reward.ActivityNum;
        smallest = reward;
    }
    return smallest;
}

TableRow<NTableMonthlySignIn> NGameTableTools::GetMonthlySignInCfg(int year, int month) {
    const auto months = NTableManager::GetMonthlySignIn().entries();
    for (const auto& each : months)
        if (each.Year == year && each.Month == month) return each;
    LogError("Cannot find any monthly sign in config matches year {0} and month {1}", year, month);
    // Falls back to the first row, whatever its month, so that callers still have numbers to work
    // with. Only an empty table gives an empty row.
    return months.empty() ? TableRow<NTableMonthlySignIn>() : months.front();
}

int NGameTableTools::SignInRequireDays() {
    const DateTime today = NTimeUtils::GetNormalRefreshTime();
    const int days = GetMonthlySignInCfg(today.Year(), today.Month())->MinSignInTimes;
    const auto user = NGameRuntime::UserData();
    // Saves created with a lower data version get the number from the table without the reduction
    // below.
    if (user->dataCreateVersion() < 53) return days;
    // Whoever began late in the month needs no more days than were left of it.
    const DateTime first = NTimeUtils::TimeStampToUtcDateTime(user->monthlySignInData().firstActiveTime());
    if (first.Month() != today.Month()) return days;
    // The first day counts, hence the + 1: beginning on the 25th of a month with 30 days leaves 6,
    // so 20 required days become 6. Beginning on the 5th leaves 26, and 20 stays.
    return std::min(days, NTimeUtils::GetMonthDaysCount(today) - first.Day() + 1);
}

// A feature without a row gives 0, so there is no level to wait for. A misspelt id therefore shows
// up as a feature that is open early, not as an error.
static int UnlockLevelOf(std::string_view feature) {
    const auto row = NTableManager::GetNewFeatureByID(feature);
    return row ? row->UnlockLevel : 0;
}

int NGameTableTools::MonthlySignInOpenLevel() { return UnlockLevelOf("monthly_sign_in"); }
int NGameTableTools::New8DaysSignInOpenLevel() { return UnlockLevelOf("eight_days_login"); }
int NGameTableTools::New8DaysTaskOpenLevel() { return UnlockLevelOf("eight_days_task"); }
int NGameTableTools::DailyTaskOpenLevel() { return UnlockLevelOf("daily_quest"); }
int NGameTableTools::AchievementOpenLevel() { return UnlockLevelOf("achievement"); }

int NGameTableTools::AchievementNeedUnlockRoomId() {
    // The same row that gives AchievementOpenLevel; 0 if there is none.
    const auto feature = NTableManager::GetNewFeatureByID("achievement");
    return feature ? feature->RequestRoomId : 0;
}
