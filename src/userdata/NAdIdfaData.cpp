/*
 * Lists the saved reward flag and the two counts of ads.
 */
#include "userdata/NAdIdfaData.h"

DESCRIBE(NAdIdfaData) {
    SAVED(_isReceivedInterstitialReward);
    SAVED(_interstitialTotalNum);
    SAVED(_interstitialCurPlayNum);
}
