#pragma once

#include "userdata/UserRecord.h"

// The memberships that the player holds.
class NUserMemberShipData : public UserRecord {
    DESCRIBED(NUserMemberShipData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool isMember() const { return !_memberIds.empty(); }
    const std::vector<int>& memberIds() const { return _memberIds; }
    bool RefreshMemberShip(const std::vector<int>& ids);  // false: he holds these already

    bool HaveDailyReward() const;
    void GetDailyReward();  // takes it; what is granted with it marks the save
    bool isFirstRewardCollected() const { return _isFirstRewardCollected; }
    void CollectFirstReward() { StoreNew(_isFirstRewardCollected, true); }
    void DebugClearFirstRewardFlag() { Store(_isFirstRewardCollected, false); }

private:
    std::vector<int> _memberIds;
    bool _isFirstRewardCollected = false;
    int _dailyRewardId = 0;  // yyyymmdd of the game day
};
