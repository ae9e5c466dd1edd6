#pragma once

#include "userdata/UserRecord.h"

// The invitation to the players' group, for those who have paid a certain amount.
class NRecruitData : public UserRecord {
    DESCRIBED(NRecruitData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool needRecruit() const { return _needRecruit; }
    void SetNeedRecruit(bool isNeeded) { StoreNew(_needRecruit, isNeeded); }
    bool isFbGroupNeedPop() const { return _isFbGroupNeedPop; }
    void SetIsFbGroupNeedPop(bool isNeeded) { Store(_isFbGroupNeedPop, isNeeded); }
    int fbGroupGiveUpCount() const { return _fbGroupGiveUpCount; }
    void SetFbGroupGiveUpCount(int count) { Store(_fbGroupGiveUpCount, count); }
    bool isFbGroupConfirmed() const { return _isFbGroupConfirmed; }
    void SetIsFbGroupConfirmed(bool isConfirmed) { Store(_isFbGroupConfirmed, isConfirmed); }
    bool isClaimedReward() const { return _isClaimedReward; }
    void SetIsClaimedReward(bool isClaimed) { Store(_isClaimedReward, isClaimed); }

private:
    bool _isClaimedReward = false;
    int _fbGroupGiveUpCount = 0;       // closed without joining
    bool _isFbGroupConfirmed = false;  // joined
    bool _isFbGroupNeedPop = false;    // waits to be shown
    bool _needRecruit = false;         // the player has paid enough
};
