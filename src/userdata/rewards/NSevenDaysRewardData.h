#pragma once

#include "userdata/UserRecord.h"

// The rewards of a player's first seven days. Each game day unlocks one; he takes all that he has not got.
class NSevenDaysRewardData : public UserRecord {
    DESCRIBED(NSevenDaysRewardData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr int MAX_DAYS = 7;

    int lastGotDays() const { return _lastGotDays; }
    void SetLastGotDays(int days) { Store(_lastGotDays, days); }
    int lastUnlockDays() const { return _lastUnlockDays; }
    void SetLastUnlockDays(int days) { Store(_lastUnlockDays, days); }
    bool expanded() const { return _expanded; }

    bool HasNewReward() const { return _lastGotDays < _lastUnlockDays; }
    bool HasNewRewardInFuture(int timeDeltaInSeconds) const;
    bool UpdateReward();  // a new day; false when all are unlocked
    bool ExpandReward();  // false when it is already
    void ClaimReward() { Store(_lastGotDays, std::max(_lastGotDays, _lastUnlockDays)); }
    void Reset();

private:
    int _lastGotDays = 0;  // days whose reward was taken
    int _lastUnlockDays = 0;
    bool _expanded = false;  // the panel was opened since the last new day
};
