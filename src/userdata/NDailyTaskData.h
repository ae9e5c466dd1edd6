#pragma once

#include "userdata/UserRecord.h"

// The daily tasks: their progress since the last 05:00 UTC, and the activity points that open daily and weekly
// chests.
class NDailyTaskData : public UserRecord {
    DESCRIBED(NDailyTaskData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _lastTimeRefreshDailyTask = 0;  // stable server time
    OrderedMap<int, int> _progress;     // by task, may go beyond its target
    int _dailyActivity = 0;
    int _weeklyActivity = 0;
    std::vector<int> _openedDailyChests;
    std::vector<int> _openedWeeklyChests;
    std::vector<int> _claimedDailyTasks;
};
