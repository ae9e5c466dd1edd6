/*
 * Replaces the list of held memberships when it differs, and offers members one daily reward per
 * game day.
 */
#include "userdata/shop/NUserMemberShipData.h"

#include <algorithm>

#include "core/time/GameDay.h"

DESCRIBE(NUserMemberShipData) {
    SAVED(_memberIds);
    SAVED(_isFirstRewardCollected);
    SAVED(_dailyRewardId);
}

bool NUserMemberShipData::RefreshMemberShip(const std::vector<int>& ids) {
    // Order does not matter: {2, 1} equals {1, 2}, while a different length or repeated id counts
    // as a change.
    if (std::is_permutation(ids.begin(), ids.end(), _memberIds.begin(), _memberIds.end())) return false;
    Store(_memberIds, ids);
    return true;
}

bool NUserMemberShipData::HaveDailyReward() const { return isMember() && _dailyRewardId != GameDay(); }

void NUserMemberShipData::GetDailyReward() { _dailyRewardId = GameDay(); }
