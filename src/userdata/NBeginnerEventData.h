#pragma once

#include "userdata/UserRecord.h"

// The series of events for new players.
class NBeginnerEventData : public UserRecord {
    DESCRIBED(NBeginnerEventData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    std::vector<int> _passedEvents;
    int _currentEventId = -1;
    bool _finished = false;
    int _allPassedTime = 0;  // local stable time
    int _gotRewardId = 0;    // the chest; 1: ended without one
};
