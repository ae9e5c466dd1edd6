#pragma once

#include "userdata/UserRecord.h"

// The rewards of a player's first seven days.
class NSevenDaysRewardData : public UserRecord {
    DESCRIBED(NSevenDaysRewardData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _lastGotDays = 0;  // days whose reward was taken
    int _lastUnlockDays = 0;
    bool _expanded = false;  // the panel was opened since the last new day
};
