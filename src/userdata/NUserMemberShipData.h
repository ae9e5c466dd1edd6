#pragma once

#include "userdata/UserRecord.h"

// The memberships that the player holds.
class NUserMemberShipData : public UserRecord {
    DESCRIBED(NUserMemberShipData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    std::vector<int> _memberIds;
    bool _isFirstRewardCollected = false;
    int _dailyRewardId = 0;  // yyyymmdd of the game day
};
