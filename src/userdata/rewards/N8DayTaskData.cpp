/*
 * Runs a set of tasks that is open for a limited time. StartCountdown fixes the start from which
 * LeftSecs counts, and CheckTaskRefresh moves on by one day at most once a day, which adds newly
 * reached tasks to _progress. SetProgress fills them, and completion, chests and the final state
 * are derived from that progress and the quest table.
 */
#include "userdata/rewards/N8DayTaskData.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/RewardTables.h"
#include "userdata/queries/Tasks.h"

// newOpenedTasks is not listed, as it only tells what the latest refresh has added.
DESCRIBE(N8DayTaskData) {
    SAVED(_startTime);
    SAVED(_curDayIdx);
    SAVED(_lastTimeRefresh8DayTask);
    SAVED(_progress);
    SAVED(_claimedTasks);
    SAVED(_openedChests);
    SAVED(_ended);
}

// Start, time left and daily refresh all use this clock, so they agree on when a day begins.
static int Now() { return NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetNormalRefreshTime()); }

void N8DayTaskData::StartCountdown() {
    // Further calls change nothing, so the start cannot be moved.
    if (!IsCountdownStarted()) Store(_startTime, Now());
}

int N8DayTaskData::LeftSecs() const {
    if (_ended) return 0;
    // Goes below zero once the time is over; only _ended makes it exactly 0.
    return _startTime + NGameRuntime::GameConfig()->New8daysOpenTime * GameUtils::ONE_DAY - Now();
}

bool N8DayTaskData::End8DaysTask() {
    // True comes back only from the call that ends the tasks, so a caller can react to it once.
    if (_ended || LeftSecs() > 0) return false;
    Store(_ended, true);
    return true;
}

bool N8DayTaskData::CheckTaskRefresh() {
    const DateTime last = NTimeUtils::TimeStampToUtcDateTime(_lastTimeRefresh8DayTask);
    if (GameUtils::IsSameDay(NTimeUtils::GetNormalRefreshTime(), last)) return false;
    // Assigned without a notice of its own, because Refresh8DayTask sends one for both changes.
    _lastTimeRefresh8DayTask = Now();
    Refresh8DayTask();
    return true;
}

bool N8DayTaskData::Refresh8DayTask() {
    // Counts refreshes, not calendar days: whoever returns after three days moves on by one.
    ++_curDayIdx;
    newOpenedTasks.clear();
    const auto tasks = NGameTableTools::Get8TasksForDay(_curDayIdx);
    // The list also holds the tasks of earlier days, so only those that Add accepts count as newly
    // opened.
    for (const auto& task : tasks)
        if (_progress.Add(task->Id, 0)) newOpenedTasks.push_back(task->Id);
    NotifyDataChange();
    return !tasks.empty();
}

// --- Tasks ---------------------------------------------------------------------------------------------------------

static int TargetOf(int taskId) {
    const int target = NTableManager::GetQuestNew8daysByID(taskId)->Param;
    // A target of 0 becomes 1; otherwise a task would be done with no progress at all.
    return target == 0 ? 1 : target;
}

// Capped at the target: a stored 7 of 5 is given as 5.
int N8DayTaskData::GetProgress(int taskId) const { return std::min(_progress.Get(taskId), TargetOf(taskId)); }

bool N8DayTaskData::IsTaskAcommplished(int taskId) const { return GetProgress(taskId) >= TargetOf(taskId); }

bool N8DayTaskData::SetProgress(int taskId, int progress) {
    // The old state has to be read before Set overwrites it.
    const bool wasDone = IsTaskAcommplished(taskId), isDone = progress >= TargetOf(taskId);
    _progress.Set(taskId, progress);
    // Progress beyond the target sends no notice: with target 5, going from 5 to 7 is silent, from
    // 4 to 5 is not.
    if (!wasDone || !isDone) NotifyDataChange();
    return !wasDone && isDone;
}

int N8DayTaskData::TaskCompletionCount() const {
    const auto tasks = NTableManager::GetQuestNew8days().entries();
    return static_cast<int>(
        std::count_if(tasks.begin(), tasks.end(), [&](const auto& task) { return IsTaskAcommplished(task.Id); }));
}

std::vector<std::pair<int, int>> N8DayTaskData::GetUnFinishedTasks() const {
    std::vector<std::pair<int, int>> tasks;
    // What counts is whether a task is claimed, so one that is done but not claimed is listed,
    // too. Ids without a row are skipped before GetProgress needs their target.
    for (const auto& [id, progress] : _progress)
        if (!IsTaskClaimed(id) && NTableManager::GetQuestNew8daysByID(id)) tasks.emplace_back(id, GetProgress(id));
    return tasks;
}

bool N8DayTaskData::IsChestOpenable(int index) const {
    // A negative number means the chest cannot be opened; with 0 it can be from the start.
    const int needed = NGameRuntime::GameConfig()->GetNew8daysChestParamByIndex(index);
    return needed >= 0 && TaskCompletionCount() >= needed;
}

bool N8DayTaskData::IsAllDone() const {
    const auto tasks = NTableManager::GetQuestNew8days().entries();
    // The list of unfinished tasks knows only those in _progress, so the whole table is checked as
    // well for tasks not opened yet.
    return GetUnFinishedTasks().empty() && IsChestOpened(0) && IsChestOpened(1) && IsChestOpened(2) &&
           std::all_of(tasks.begin(), tasks.end(), [&](const auto& task) { return IsTaskClaimed(task.Id); });
}
