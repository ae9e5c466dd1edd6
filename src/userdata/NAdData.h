#pragma once

#include "userdata/UserRecord.h"

// Whether ads interrupt this player, and when he was last offered to end that.
class NAdData : public UserRecord {
    DESCRIBED(NAdData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool IsAdFree() const { return _isAdFree; }
    void OnAdFree();

private:
    bool _isShowRemoveAdGuide = false;
    bool _isAdFree = false;
    int _showAdGuildPackageTimestamp = 0;  // local stable time
};
