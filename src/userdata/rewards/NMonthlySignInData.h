#pragma once

#include "userdata/UserRecord.h"

// The sign-in calendar of a month. It is closed for good: old saves keep what they had, and whatever asks about a day
// closes it and sends an event.
class NMonthlySignInData : public UserRecord {
    DESCRIBED(NMonthlySignInData, UserRecord)

public:
    using UserRecord::UserRecord;
    bool FromJson(const JsonNode& json) override;

    bool isClose() const { return _isClose; }
    void Close();
    void RefreshMonth() { Close(); }
    void ForceRefreshMonth();  // begins the present month anew

    // Days of the month, from 1
    void SetClaimedFlag(int day);
    bool IsDayClaimed(int day);
    int ClaimedCount() const;

    void ClaimMonthlyBonus() { Store(_monthlyBonusClaimed, true); }
    bool MonthlyBonusClaimed() const { return _monthlyBonusClaimed; }
    bool MonthlyBonusClaimable() const { return BonusClaimLeftDays() <= 0; }
    int BonusClaimLeftDays() const;

    // The names say "claimed", but these are true while there is something to take.
    bool HasMonthlyDailyRewardClaimed();
    bool HasMonthlyMonthRewardClaimed() const { return MonthlyBonusClaimable() && !_monthlyBonusClaimed; }
    bool HasUnclaimed() { return HasMonthlyDailyRewardClaimed() || HasMonthlyMonthRewardClaimed(); }
    bool HasUnclaimedInFuture(int timeDeltaInSeconds);

    int firstActiveTime() const { return _firstActiveTime; }
    void SignFirstActive();

private:
    static constexpr int maxDays = 31;

    int _currentMonth = 0;                                         // 1 to 12; 0: none yet
    std::vector<bool> _claimedFlags = std::vector<bool>(maxDays);  // by day of the month
    bool _monthlyBonusClaimed = false;
    int _firstActiveTime = 0;  // stable server time
    bool _isClose = false;
};
