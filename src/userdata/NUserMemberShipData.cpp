/*
 * Lists the fields of the membership record that are saved.
 */
#include "userdata/NUserMemberShipData.h"

DESCRIBE(NUserMemberShipData) {
    SAVED(_memberIds);
    SAVED(_isFirstRewardCollected);
    SAVED(_dailyRewardId);
}
