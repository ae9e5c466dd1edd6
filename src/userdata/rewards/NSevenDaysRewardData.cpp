/*
 * Compares two counters: a reward waits while more days are unlocked than taken. UpdateReward
 * unlocks one day per call, up to seven.
 */
#include "userdata/rewards/NSevenDaysRewardData.h"

#include "core/time/NTimeUtils.h"

DESCRIBE(NSevenDaysRewardData) {
    SAVED(_lastGotDays);
    SAVED(_lastUnlockDays);
    SAVED(_expanded);
}

bool NSevenDaysRewardData::HasNewRewardInFuture(int timeDeltaInSeconds) const {
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    const bool isAnotherDay = now.AddSeconds(timeDeltaInSeconds).Date() != now.Date();
    // A coming day brings something only while days remain: with 7 unlocked, just an untaken
    // reward counts.
    return HasNewReward() || (isAnotherDay && _lastUnlockDays < MAX_DAYS);
}

bool NSevenDaysRewardData::UpdateReward() {
    if (_lastUnlockDays >= MAX_DAYS) return false;
    _expanded = false;
    Store(_lastUnlockDays, _lastUnlockDays + 1);
    return true;
}

bool NSevenDaysRewardData::ExpandReward() {
    if (_expanded) return false;
    Store(_expanded, true);
    return true;
}

void NSevenDaysRewardData::Reset() {
    _expanded = false;
    _lastGotDays = 0;
    // Day 1 is open at once, so HasNewReward is true right after a reset.
    Store(_lastUnlockDays, 1);
}
