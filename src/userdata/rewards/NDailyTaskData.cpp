/*
 * Runs the daily tasks and the activity points they earn, on days that begin at REFRESH_HOUR_UTC.
 * CheckTaskRefresh compares the last refresh with the current day and week and clears what has run
 * out, so it should be called before progress or chests are read. From there progress makes a task
 * done, claiming the task adds its points to the daily and the weekly total, and the totals open
 * the chests.
 */
#include "userdata/rewards/NDailyTaskData.h"

#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Clock.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "userdata/queries/Tasks.h"

DESCRIBE(NDailyTaskData) {
    SAVED(_lastTimeRefreshDailyTask);
    SAVED(_progress);
    SAVED(_dailyActivity);
    SAVED(_weeklyActivity);
    SAVED(_openedDailyChests);
    SAVED(_openedWeeklyChests);
    SAVED(_claimedDailyTasks);
}

// --- Days and weeks, in UTC ----------------------------------------------------------------------------------------

static DateTime BeginningOn(const DateTime& date) { return date.Date().AddHours(NDailyTaskData::REFRESH_HOUR_UTC); }
static bool IsBeforeBeginning(const DateTime& now) { return now.Hour() < NDailyTaskData::REFRESH_HOUR_UTC; }

// The next Monday at 05:00. Wednesday has dayOfWeek 2 and adds 5 days; Monday at 03:00 adds none,
// as the old week still runs for two hours; Monday from 05:00 on adds 7.
static DateTime NextWeek(const DateTime& now) {
    const int dayOfWeek = NTimeUtils::GetDayFromMonday(now.DayOfWeek());
    return BeginningOn(now).AddDays(dayOfWeek == 0 && IsBeforeBeginning(now) ? 0 : 7 - dayOfWeek);
}

static DateTime ToLocal(const DateTime& utc) {
    // The offset is asked for the moment that is converted, not for now, as the two can differ
    // around a change to summer time.
    const int offset = Clock::ZoneOffset(NTimeUtils::TotalSeconds(utc));
    return DateTime(utc.AddSeconds(offset).Ticks(), DateTime::Kind::Local);
}

bool NDailyTaskData::CheckTaskRefresh() {
    const DateTime now = NTimeUtils::GetServerUTCTime();
    const DateTime last = NTimeUtils::TimeStampToUtcDateTime(_lastTimeRefreshDailyTask);
    // At 03:00 on the 10th the day of tasks began on the 9th at 05:00, so a refresh since then is
    // enough. At 06:00 on the 10th the last one must be from the 10th, at 05:00 or later.
    const bool isFresh = IsBeforeBeginning(now) ? last >= BeginningOn(now).AddDays(-1)
                                                : last.Date() == now.Date() && !IsBeforeBeginning(last);
    // Seven days before the next week is the start of this one. A last refresh on Sunday, seen on
    // Wednesday, lies before it and clears the weekly part too. So does the initial 0, which
    // stands for 1970.
    if (!isFresh) RefreshDailyTask(last < NextWeek(now).AddDays(-7));
    return !isFresh;
}

void NDailyTaskData::RefreshDailyTask(bool firstTimeOfWeek) {
    _lastTimeRefreshDailyTask = NTimeUtils::StableServerTime();
    _progress.Clear();
    _dailyActivity = 0;
    _openedDailyChests.clear();
    _claimedDailyTasks.clear();
    // Weekly points and opened weekly chests go together; points alone would leave last week's
    // chests marked as opened.
    if (firstTimeOfWeek) {
        _weeklyActivity = 0;
        _openedWeeklyChests.clear();
    }
    NotifyDataChange();
}

DateTime NDailyTaskData::NextLocalDailyRefreshDate() {
    const DateTime now = NTimeUtils::GetServerUTCTime();
    // At 03:00 this is today's 05:00, and at 05:00 sharp it is already tomorrow's.
    return ToLocal(BeginningOn(now).AddDays(IsBeforeBeginning(now) ? 0 : 1));
}

DateTime NDailyTaskData::NextLocalWeeklyRefreshDate() { return ToLocal(NextWeek(NTimeUtils::GetServerUTCTime())); }

// --- Tasks ---------------------------------------------------------------------------------------------------------

static int TargetOf(int taskId) {
    const int target = NTableManager::GetDailyQuestByID(taskId)->Param;
    // With a target of 0 a task would be done before it was begun, so it needs at least 1.
    return target == 0 ? 1 : target;
}

int NDailyTaskData::GetProgress(int taskId) const { return std::min(_progress.Get(taskId), TargetOf(taskId)); }

bool NDailyTaskData::IsDailyTaskAcommplished(int taskId) const { return GetProgress(taskId) >= TargetOf(taskId); }

bool NDailyTaskData::SetProgress(int taskId, int progress) {
    // Has to be read before the new value is stored, or the step to done could not be seen. With a
    // target of 5, going from 3 to 5 answers true and from 5 to 6 false.
    const bool wasDone = IsDailyTaskAcommplished(taskId);
    _progress.Set(taskId, progress);
    if (!wasDone) NotifyDataChange();
    return !wasDone && progress >= TargetOf(taskId);
}

bool NDailyTaskData::ClaimDailyActivity(int taskId) {
    // The task is entered as claimed before its points are added, so a second call gives none.
    if (!IsDailyTaskAcommplished(taskId) || !AddOnce(_claimedDailyTasks, taskId)) return false;
    AddActivity(NTableManager::GetDailyQuestByID(taskId)->RewardActivity);
    return true;
}

std::vector<TableRow<NTableDailyQuest>> NDailyTaskData::GetAllNotifyActivityUnclaimed() const {
    auto tasks = NGameTableTools::GetInGameTasks();
    std::erase_if(tasks,
                  [&](const auto& task) { return !IsDailyTaskAcommplished(task->Id) || IsDailyTaskClaimed(task->Id); });
    return tasks;
}

// --- Points and their chests ---------------------------------------------------------------------------------------

void NDailyTaskData::AddActivity(int delta) {
    const int before = _dailyActivity;
    _dailyActivity += delta;
    _weeklyActivity += delta;
    NotifyDataChange();
    // Carries the total after and before the change: 20 points and 10 more send "30" and "20".
    NEventManager::Instance()->Send(AchievementAction{.type = EAchievementType::Daily_Activity_Days,
                                                      .prama1 = std::to_string(_dailyActivity),
                                                      .prama2 = std::to_string(before),
                                                      .count = 1,
                                                      .notify = true});
}

bool NDailyTaskData::IsDailyChestOpenable(int id) const {
    return _dailyActivity >= NGameTableTools::GetRewardItem(id)->ActivityNum;
}

bool NDailyTaskData::IsWeeklyChestOpenable(int id) const {
    return _weeklyActivity >= NGameTableTools::GetRewardItem(id)->ActivityNum;
}

bool NDailyTaskData::IsSmallestDailyChestOpenable() const {
    const auto chest = NGameTableTools::GetSmallestDailyRewardChest();
    // Without such a chest the answer is false. Whether it has been opened already is not asked.
    return chest && IsDailyChestOpenable(chest->Id);
}

bool NDailyTaskData::HasDailylChestUnclaimed() const {
    const auto chests = NGameTableTools::GetDailyActivityRewardItems();
    return std::any_of(chests.begin(), chests.end(), [&](const auto& chest) {
        return IsDailyChestOpenable(chest->Id) && !IsDailyChestOpened(chest->Id);
    });
}

bool NDailyTaskData::HasWeeklyChestUnclaimed() const {
    const auto chests = NGameTableTools::GetWeeklyActivityRewardItems();
    return std::any_of(chests.begin(), chests.end(), [&](const auto& chest) {
        return IsWeeklyChestOpenable(chest->Id) && !IsWeeklyChestOpened(chest->Id);
    });
}

bool NDailyTaskData::HasUnclaimedRewardIncludingChestAndActivity() const {
    return HasLeftActivitiesUnclaimed() || HasChestUnclaimed();
}

static bool IsStillToday(int seconds) {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    // At 20:00 on this clock, three hours ahead is still the same date, but five hours ahead is
    // not.
    return now.AddSeconds(seconds).Date() == now.Date();
}

bool NDailyTaskData::IsSmallestDailyChestOpenableInFuture(int timeDeltaInSeconds) const {
    return IsStillToday(timeDeltaInSeconds) && IsSmallestDailyChestOpenable();
}

bool NDailyTaskData::HasUnclaimedRewardIncludingChestAndActivityInFuture(int timeDeltaInSeconds) const {
    return IsStillToday(timeDeltaInSeconds) && HasUnclaimedRewardIncludingChestAndActivity();
}
