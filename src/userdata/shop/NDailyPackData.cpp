/*
 * Works out from a few saved times whether today's reward is claimed, whether a monthly card is
 * running, and which row of rewards is up. Nothing runs on a timer: each question compares the
 * saved time with the server's present one. Buying a card, claiming and opening the dialog write
 * those times.
 */
#include "userdata/shop/NDailyPackData.h"

#include "core/time/NTimeUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NDailyPackData) {
    SAVED(_monthlyType);
    SAVED(_monthlyBoughtTime);
    SAVED(_dailyClaimTime);
    SAVED(_dailyRewardMapId);
    SAVED(_dailyRewardMapRefreshTime);
    SAVED(_isBoughtLastDailyPack);
    SAVED(_firstPopAfterOpen);
    SAVED(_enterLevelTimesForPop);
}

static long long Now() { return NTimeUtils::StableServerTimeEx(); }

// Game days that have begun since that time.
static int DaysSince(long long time) {
    const auto day = [](long long seconds) {
        return NTimeUtils::ConvertRefreshKind(NTimeUtils::TimeStampToUtcDateTime(static_cast<int>(seconds))).Date();
    };
    // Both times become dates first, so this counts day changes and not spans of 24 hours: a
    // minute before the refresh and a minute after it are 1 day apart.
    return (day(Now()) - day(time)).Days();
}

bool NDailyPackData::OpenConditionMatched() const {
    return _userData.GetLevel() >= NGameRuntime::GameConfig()->DailyIapPckLevel;
}

bool NDailyPackData::IsCanShowInShop() const {
    return OpenConditionMatched() && !IsDailyRewardClaimed() && GetMonthlyType() == RewardType::None;
}

bool NDailyPackData::IsDailyRewardClaimed() const {
    // 0 means not claimed. Otherwise the claim holds until the first refresh after it.
    return _dailyClaimTime >= 1 && Now() < NTimeUtils::GetNextRefreshTime(_dailyClaimTime);
}

void NDailyPackData::ClaimDailyReward() {
    if (!IsDailyRewardClaimed()) Store(_dailyClaimTime, Now());
}

void NDailyPackData::FixClaimTime() {
    // A future time would keep the reward claimed until the refresh after that time.
    if (_dailyClaimTime > Now()) Store(_dailyClaimTime, Now());
}

int NDailyPackData::GetShowButtonState() const {
    return (IsDailyRewardClaimed() ? 1 : 0) + (GetMonthlyType() != RewardType::None ? 2 : 0);
}

void NDailyPackData::AcceptMonthlyPack(RewardType type) {
    _monthlyType = static_cast<int>(type);
    _monthlyBoughtTime = Now();
    // Whoever has claimed today can claim once more after buying a card.
    Store(_dailyClaimTime, 0);
}

NDailyPackData::RewardType NDailyPackData::GetMonthlyType() const {
    // The day of purchase is 0, so day 29 still has the card and day 30 does not.
    const bool isRunning = _monthlyBoughtTime != 0 && DaysSince(_monthlyBoughtTime) < MonthlyCardDurationDays;
    return isRunning ? static_cast<RewardType>(_monthlyType) : RewardType::None;
}

int NDailyPackData::GetMonthlyPackLeftDays() const {
    const bool hasCard = GetMonthlyType() != RewardType::None;
    // 29 on the day of purchase, 0 on the last day.
    return hasCard ? MonthlyCardDurationDays - 1 - DaysSince(_monthlyBoughtTime) : 0;
}

void NDailyPackData::RecordRewardMapRefresh() {
    _enterLevelTimesForPop = 0;
    // The first call only starts the clock and keeps the row.
    if (_dailyRewardMapRefreshTime == 0) {
        _dailyRewardMapRefreshTime = Now();
    } else if (NTimeUtils::GetNextRefreshTime(_dailyRewardMapRefreshTime) < Now()) {
        _dailyRewardMapRefreshTime = Now();
        const int count = static_cast<int>(NTableManager::GetDailyIapPckMap().entries().size());
        // Reads the purchase mark and clears it in one step, so a purchase holds the row for one
        // change only. Otherwise the row moves on and wraps: with 7 rows, 6 is followed by 0.
        if (!std::exchange(_isBoughtLastDailyPack, false))
            _dailyRewardMapId = count > 0 ? (_dailyRewardMapId + 1) % count : _dailyRewardMapId + 1;
    }
    NotifyDataChange();
}

OrderedMap<int, int> NDailyPackData::GetTotalMapReward() const {
    OrderedMap<int, int> rewards;
    const auto row = NTableManager::GetDailyIapPckMapByID(DailyRewardMapId());
    // A missing row gives an empty map. Ids of 0 or less are skipped, and an item listed twice has
    // its numbers added up.
    for (int i = 0; row && i < row->ItemCount; ++i)
        if (const int item = row->GetItemByIndex(i); item > 0) rewards[item] += row->GetNumByIndex(i);
    return rewards;
}
