#pragma once

#include "userdata/UserRecord.h"

// The invitation to the players' group, for those who have paid a certain amount.
class NRecruitData : public UserRecord {
    DESCRIBED(NRecruitData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    bool _isClaimedReward = false;
    int _fbGroupGiveUpCount = 0;
    bool _isFbGroupConfirmed = false;
    bool _isFbGroupNeedPop = false;  // waits to be shown
    bool _needRecruit = false;
};
