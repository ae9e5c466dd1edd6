#pragma once

#include "userdata/UserRecord.h"

// On how many days in a row the game was started: now, and right after the first start. Days and times are in UTC. The
// caller, once for each start of the game, compares the days.
class NUserAnalysisData : public UserRecord {
    DESCRIBED(NUserAnalysisData, UserRecord)

public:
    using UserRecord::UserRecord;

    void ConstLaunch();       // on the first day, or the one after the last
    void ResetConstLaunch();  // after a gap

    int firstLaunchTime() const { return _firstLaunchTime; }
    int firstConstLaunchDay() const { return _firstConstLaunchDay; }
    bool firstConstLaunchEnded() const { return _firstConstLaunchEnded; }
    int lastLaunchTime() const { return _lastLaunchTime; }
    int constLaunchDay() const { return _constLaunchDay; }
    bool IsNewUser() const;  // older saves know nothing of their first days

private:
    int _firstLaunchTime = 0;
    int _firstConstLaunchDay = 0;  // the length of the first streak
    bool _firstConstLaunchEnded = false;
    int _lastLaunchTime = 0;
    int _constLaunchDay = 0;
};
