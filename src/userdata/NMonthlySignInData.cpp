/*
 * Lists the saved members of the sign-in calendar, its closing included.
 */
#include "userdata/NMonthlySignInData.h"

DESCRIBE(NMonthlySignInData) {
    SAVED(_currentMonth);
    SAVED(_claimedFlags);
    SAVED(_monthlyBonusClaimed);
    SAVED(_firstActiveTime);
    SAVED(_isClose);
}
