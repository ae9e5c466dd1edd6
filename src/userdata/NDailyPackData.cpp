/*
 * Lists the saved state of the monthly card, the daily rewards and the pack's pop-up.
 */
#include "userdata/NDailyPackData.h"

DESCRIBE(NDailyPackData) {
    SAVED(_monthlyType);
    SAVED(_monthlyBoughtTime);
    SAVED(_dailyClaimTime);
    SAVED(_dailyRewardMapId);
    SAVED(_dailyRewardMapRefreshTime);
    SAVED(_isBoughtLastDailyPack);
    SAVED(_firstPopAfterOpen);
    SAVED(_enterLevelTimesForPop);
}
