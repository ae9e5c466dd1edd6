/*
 * Names the fields of the group invitation that are saved.
 */
#include "userdata/rewards/NRecruitData.h"

DESCRIBE(NRecruitData) {
    SAVED(_isClaimedReward);
    SAVED(_fbGroupGiveUpCount);
    SAVED(_isFbGroupConfirmed);
    SAVED(_isFbGroupNeedPop);
    SAVED(_needRecruit);
}
