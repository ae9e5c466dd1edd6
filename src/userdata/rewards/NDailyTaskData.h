#pragma once

#include "core/time/DateTime.h"
#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The daily tasks: their progress since the last 05:00 UTC, and the activity points that open daily and weekly
// chests. Weeks begin on Monday. It only answers whether something may be taken: the caller hands it out.
class NDailyTaskData : public UserRecord {
    DESCRIBED(NDailyTaskData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr int REFRESH_HOUR_UTC = 5;

    // Begins the next day of tasks when its time has come, and then answers true.
    bool CheckTaskRefresh();
    void RefreshDailyTask(bool firstTimeOfWeek);
    static DateTime NextLocalDailyRefreshDate();
    static DateTime NextLocalWeeklyRefreshDate();

    // Tasks. Set... and AddProgress answer whether the task was done just now.
    int GetProgress(int taskId) const;  // not beyond its target
    bool SetProgress(int taskId, int progress);
    bool AddProgress(int taskId, int delta) { return SetProgress(taskId, GetProgress(taskId) + delta); }
    bool IsDailyTaskAcommplished(int taskId) const;
    bool IsDailyTaskClaimed(int taskId) const { return Contains(_claimedDailyTasks, taskId); }
    bool ClaimDailyActivity(int taskId);
    std::vector<TableRow<NTableDailyQuest>> GetAllNotifyActivityUnclaimed() const;
    bool HasLeftActivitiesUnclaimed() const { return !GetAllNotifyActivityUnclaimed().empty(); }

    // Points and their chests
    void AddActivity(int delta);
    int DailyActivity() const { return _dailyActivity; }
    int WeeklyActivity() const { return _weeklyActivity; }
    bool IsDailyChestOpenable(int id) const;
    bool IsWeeklyChestOpenable(int id) const;
    bool IsDailyChestOpened(int id) const { return Contains(_openedDailyChests, id); }
    bool IsWeeklyChestOpened(int id) const { return Contains(_openedWeeklyChests, id); }
    bool ClaimDailyChest(int id) { return IsDailyChestOpenable(id) && AddOnce(_openedDailyChests, id); }
    bool ClaimWeeklyChest(int id) { return IsWeeklyChestOpenable(id) && AddOnce(_openedWeeklyChests, id); }
    bool IsSmallestDailyChestOpenable() const;
    bool HasDailylChestUnclaimed() const;
    bool HasWeeklyChestUnclaimed() const;
    bool HasChestUnclaimed() const { return HasDailylChestUnclaimed() || HasWeeklyChestUnclaimed(); }
    bool HasUnclaimedRewardIncludingChestAndActivity() const;

    // For reminders: whether it holds now, and that moment still belongs to the same day of tasks.
    bool IsSmallestDailyChestOpenableInFuture(int timeDeltaInSeconds) const;
    bool HasUnclaimedRewardIncludingChestAndActivityInFuture(int timeDeltaInSeconds) const;

private:
    int _lastTimeRefreshDailyTask = 0;  // stable server time
    OrderedMap<int, int> _progress;     // by task, may go beyond its target
    int _dailyActivity = 0;
    int _weeklyActivity = 0;
    std::vector<int> _openedDailyChests;
    std::vector<int> _openedWeeklyChests;
    std::vector<int> _claimedDailyTasks;
};
