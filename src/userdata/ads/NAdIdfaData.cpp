/*
 * Counts interstitials up to a number from the configuration, which is fetched by the first update
 * and dropped by a reset.
 */
#include "userdata/ads/NAdIdfaData.h"

#include <algorithm>

#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

DESCRIBE(NAdIdfaData) {
    SAVED(_isReceivedInterstitialReward);
    SAVED(_interstitialTotalNum);
    SAVED(_interstitialCurPlayNum);
}

// With 3 configured, the first call sets the total, the next three count 1, 2, 3, and later ones
// stay at 3.
void NAdIdfaData::UpdateInterstitialPlayNum() {
    if (_interstitialTotalNum < 1)
        Store(_interstitialTotalNum, NGameRuntime::GameConfig()->IdfaRequestIvNum);
    else
        Store(_interstitialCurPlayNum, std::clamp(_interstitialCurPlayNum + 1, 0, _interstitialTotalNum));
}

bool NAdIdfaData::IsInterstitialPlayNumEnough() const {
    // A total of 0 is excluded, since otherwise 0 of 0 would be enough.
    return _interstitialTotalNum >= 1 && _interstitialCurPlayNum == _interstitialTotalNum;
}

void NAdIdfaData::ResetInterstitialNum() {
    _interstitialTotalNum = 0;
    Store(_interstitialCurPlayNum, 0);
}
