#pragma once

#include "userdata/UserRecord.h"

// The reward for allowing the advertising id.
class NAdIdfaData : public UserRecord {
    DESCRIBED(NAdIdfaData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    bool _isReceivedInterstitialReward = false;
    int _interstitialTotalNum = 0;  // ads needed; 0: not set yet
    int _interstitialCurPlayNum = 0;
};
