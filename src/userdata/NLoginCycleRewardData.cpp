/*
 * Lists the saved progress of the log-in rewards, both round and day count.
 */
#include "userdata/NLoginCycleRewardData.h"

DESCRIBE(NLoginCycleRewardData) {
    SAVED(_rewardRound);
    SAVED(_rewardIndex);
    SAVED(_lastRewardDay);
    SAVED(_cumulativeLoginDayCount);
    SAVED(_cumulativeRewardId);
}
