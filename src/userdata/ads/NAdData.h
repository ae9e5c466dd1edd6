#pragma once

#include "userdata/ItemType.h"
#include "userdata/UserRecord.h"

// Whether ads interrupt this player, and when he was last offered to end that.
class NAdData : public UserRecord {
    DESCRIBED(NAdData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool IsAdFree() const { return _isAdFree; }  // for good
    void OnAdFree() { StoreNew(_isAdFree, true); }

    // What a purchase earns when the total of all purchases ends the ads: that, or some time without them.
    struct Reward {
        ItemType type = ItemType::INVALID;
        int count = 0;
        float totalMoney = 0;
    };
    Reward OnTryAccumulatePayAdFree();

    bool IsShowRemoveAdGuide() const { return _isShowRemoveAdGuide; }
    void OnShowRemoveAdGuide();
    int ShowAdGuildPackageTimestamp() const { return _showAdGuildPackageTimestamp; }
    void OnShowAdGuildPackageTimestamp();
    int ShowGuildPackageCountDown() const;  // seconds until the offer may come again

    void Init();
    void OnDebugClear();
    std::string GetDebugString() const;

private:
    bool _isShowRemoveAdGuide = false;
    bool _isAdFree = false;
    int _showAdGuildPackageTimestamp = 0;  // local stable time
};
