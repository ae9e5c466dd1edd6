#pragma once

#include "userdata/UserRecord.h"

// The sign-in calendar of a month. It is closed for good: old saves keep what they had.
class NMonthlySignInData : public UserRecord {
    DESCRIBED(NMonthlySignInData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool isClose() const { return _isClose; }
    int firstActiveTime() const { return _firstActiveTime; }

private:
    int _currentMonth = 0;                                    // 1 to 12; 0: none yet
    std::vector<bool> _claimedFlags = std::vector<bool>(31);  // by day of the month
    bool _monthlyBonusClaimed = false;
    int _firstActiveTime = 0;  // stable server time
    bool _isClose = false;
};
