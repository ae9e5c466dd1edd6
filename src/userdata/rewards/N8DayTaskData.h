#pragma once

#include "userdata/UserRecord.h"

// The tasks of a player's first eight days: each new game day opens more of them. All times are on the game day's
// clock. Who claims something here also hands it out.
class N8DayTaskData : public UserRecord {
    DESCRIBED(N8DayTaskData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool IsCountdownStarted() const { return _startTime != 0; }
    void StartCountdown();
    int LeftSecs() const;  // below 0 when the time is over and nobody has ended the tasks
    bool End8DaysTask();   // true when this call has ended them

    // Opens the tasks of a new game day, and then answers true.
    bool CheckTaskRefresh();
    bool Refresh8DayTask();
    const std::vector<int>& GetNewOpenedTasks() const { return newOpenedTasks; }  // by the last refresh

    // Tasks. Set... and AddProgress answer whether the task was done just now.
    bool IsTaskStarted(int taskId) const { return _progress.Has(taskId); }
    int GetProgress(int taskId) const;  // not beyond its target
    bool SetProgress(int taskId, int progress);
    bool AddProgress(int taskId, int delta) { return SetProgress(taskId, GetProgress(taskId) + delta); }
    bool IsTaskAcommplished(int taskId) const;
    bool ClaimTask(int taskId) { return IsTaskAcommplished(taskId) && AddOnce(_claimedTasks, taskId); }
    bool IsTaskClaimed(int taskId) const { return Contains(_claimedTasks, taskId); }
    int TaskCompletionCount() const;
    std::vector<std::pair<int, int>> GetUnFinishedTasks() const;  // those not claimed, with their progress

    // The three chests for a number of tasks
    bool IsChestOpenable(int index) const;
    bool IsChestOpened(int index) const { return Contains(_openedChests, index); }
    bool ClaimChest(int index) { return IsChestOpenable(index) && AddOnce(_openedChests, index); }

    bool IsAllDone() const;  // and taken

private:
    int _startTime = 0;  // 0: not started
    int _curDayIdx = 0;  // days opened so far
    int _lastTimeRefresh8DayTask = 0;
    OrderedMap<int, int> _progress;  // of the tasks opened so far, in that order
    std::vector<int> _claimedTasks;
    std::vector<int> _openedChests;  // 0 to 2
    bool _ended = false;

    std::vector<int> newOpenedTasks;
};
