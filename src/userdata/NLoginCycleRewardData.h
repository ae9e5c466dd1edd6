#pragma once

#include "userdata/UserRecord.h"

// The reward for each day with a log-in, eight to a round, and the chests for a number of such days.
class NLoginCycleRewardData : public UserRecord {
    DESCRIBED(NLoginCycleRewardData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _rewardRound = 0;    // rounds completed
    int _rewardIndex = 0;    // the next reward, 0 to 7
    int _lastRewardDay = 0;  // yyyymmdd of the game day
    int _cumulativeLoginDayCount = 0;
    std::vector<int> _cumulativeRewardId;  // the chests taken
};
