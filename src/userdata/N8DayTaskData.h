#pragma once

#include "userdata/UserRecord.h"

// The tasks of a player's first eight days. All times are on the game day's clock.
class N8DayTaskData : public UserRecord {
    DESCRIBED(N8DayTaskData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _startTime = 0;  // 0: not started
    int _curDayIdx = 0;  // days opened so far
    int _lastTimeRefresh8DayTask = 0;
    OrderedMap<int, int> _progress;  // of the tasks opened so far, in that order
    std::vector<int> _claimedTasks;
    std::vector<int> _openedChests;  // 0 to 2
    bool _ended = false;
};
