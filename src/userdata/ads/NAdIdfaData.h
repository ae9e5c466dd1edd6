#pragma once

#include "userdata/UserRecord.h"

// The reward for allowing the advertising id.
class NAdIdfaData : public UserRecord {
    DESCRIBED(NAdIdfaData, UserRecord)

public:
    using UserRecord::UserRecord;

    // The player is asked when he has seen enough interstitials. The first one only sets how many that are.
    void UpdateInterstitialPlayNum();
    bool IsInterstitialPlayNumEnough() const;
    void ResetInterstitialNum();
    int InterstitialTotalNum() const { return _interstitialTotalNum; }
    int InterstitialCurPlayNum() const { return _interstitialCurPlayNum; }

    bool IsReceivedInterstitialReward() const { return _isReceivedInterstitialReward; }
    void SetIsReceivedInterstitialReward(bool isReceived) { Store(_isReceivedInterstitialReward, isReceived); }

private:
    bool _isReceivedInterstitialReward = false;
    int _interstitialTotalNum = 0;  // ads needed; 0: not set yet
    int _interstitialCurPlayNum = 0;
};
