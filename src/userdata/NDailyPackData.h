#pragma once

#include "userdata/UserRecord.h"

// The daily pack and the monthly card. Times are in server seconds.
class NDailyPackData : public UserRecord {
    DESCRIBED(NDailyPackData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _monthlyType = 0;  // the card that runs; 0: none
    long long _monthlyBoughtTime = 0;
    long long _dailyClaimTime = 0;
    int _dailyRewardMapId = 0;  // today's rewards, from 0
    long long _dailyRewardMapRefreshTime = 0;
    bool _isBoughtLastDailyPack = false;
    bool _firstPopAfterOpen = false;
    int _enterLevelTimesForPop = 0;
};
