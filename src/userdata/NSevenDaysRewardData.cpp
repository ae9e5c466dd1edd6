/*
 * Lists the saved progress through the first seven days of rewards.
 */
#include "userdata/NSevenDaysRewardData.h"

DESCRIBE(NSevenDaysRewardData) {
    SAVED(_lastGotDays);
    SAVED(_lastUnlockDays);
    SAVED(_expanded);
}
