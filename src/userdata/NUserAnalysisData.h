#pragma once

#include "userdata/UserRecord.h"

// On how many days in a row the game was started. Times are in UTC.
class NUserAnalysisData : public UserRecord {
    DESCRIBED(NUserAnalysisData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _firstLaunchTime = 0;
    int _firstConstLaunchDay = 0;  // the length of the first streak
    bool _firstConstLaunchEnded = false;
    int _lastLaunchTime = 0;
    int _constLaunchDay = 0;
};
