/*
 * Keeps a calendar of 31 day flags, whose count alone decides whether the monthly bonus is due.
 * Asking about a single day goes through Close, so even the yes-or-no checks built on IsDayClaimed
 * change state. The first closing may also move the player on in the login cycle rewards.
 */
#include "userdata/rewards/NMonthlySignInData.h"

#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "events/rewards/signin/SignInEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NLoginCycleRewardData.h"

DESCRIBE(NMonthlySignInData) {
    SAVED(_currentMonth);
    SAVED(_claimedFlags);
    SAVED(_monthlyBonusClaimed);
    SAVED(_firstActiveTime);
    SAVED(_isClose);
}

bool NMonthlySignInData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    // Whatever length the save held, days 1 to 31 have a flag from here on.
    _claimedFlags.resize(maxDays);
    return isComplete;
}

// Who has the chair that months of signing in have brought goes on with the rewards of the second round.
void NMonthlySignInData::Close() {
    static constexpr int chairItem = 10704;
    const auto chair = NGameTableTools::GetFurnitureEntryFromItemId(chairItem);
    // Tested before the flag is set below: a later call must not put a player who has gone on to
    // further rounds back to round 1.
    if (!_isClose && chair && _userData.ownedHouses().ownedFurniture(chair->Id)) {
        _userData.loginCycleRewardData().SetRewardRound(1);
        // SetRewardRound leaves marking the save to its caller.
        NotifyDataChange();
    }
    _isClose = true;  // as each start of the game does, so that alone is no reason to save
    // Sent on each call, also when the calendar was closed before.
    NEventManager::Instance()->Send<NofifyMonthSignInClose>();
}

void NMonthlySignInData::ForceRefreshMonth() {
    _currentMonth = NTimeUtils::GetNormalRefreshTime().Month();
    _claimedFlags.assign(maxDays, false);
    Store(_monthlyBonusClaimed, false);
}

void NMonthlySignInData::SetClaimedFlag(int day) {
    if (NTimeUtils::GetNormalRefreshTime().Month() != _currentMonth) Close();
    // Day 1 is index 0 and day 31 is index 30; `at` throws for a day outside that range.
    _claimedFlags.at(day - 1) = true;
    NotifyDataChange();
}

bool NMonthlySignInData::IsDayClaimed(int day) {
    Close();
    return _claimedFlags.at(day - 1);
}

int NMonthlySignInData::ClaimedCount() const {
    return static_cast<int>(std::count(_claimedFlags.begin(), _claimedFlags.end(), true));
}

// Goes below zero when more days are claimed than required: 25 required and 27 claimed give -2,
// which still counts as claimable.
int NMonthlySignInData::BonusClaimLeftDays() const { return NGameTableTools::SignInRequireDays() - ClaimedCount(); }

bool NMonthlySignInData::HasMonthlyDailyRewardClaimed() {
    return !IsDayClaimed(NTimeUtils::GetNormalRefreshTime().Day());
}

bool NMonthlySignInData::HasUnclaimedInFuture(int timeDeltaInSeconds) {
    return HasUnclaimed() || !IsDayClaimed(NTimeUtils::GetNormalRefreshTime().AddSeconds(timeDeltaInSeconds).Day());
}

void NMonthlySignInData::SignFirstActive() {
    // The first time stays; later calls change nothing.
    if (_firstActiveTime < 1) Store(_firstActiveTime, NTimeUtils::StableServerTime());
}
