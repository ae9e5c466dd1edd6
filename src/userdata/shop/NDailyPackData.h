#pragma once

#include "userdata/UserRecord.h"

// The daily pack and the monthly card. Times are in server seconds.
class NDailyPackData : public UserRecord {
    DESCRIBED(NDailyPackData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(RewardType, None, Normal, Downgrade)
    static constexpr int MonthlyCardDurationDays = 30;

    bool OpenConditionMatched() const;
    bool IsCanShowInShop() const;

    // The reward of the day: bought, or free for those with a card.
    bool IsDailyRewardClaimed() const;
    void ClaimDailyReward();
    void FixClaimTime();  // one that a wrong clock has dated in the future counts as made today
    bool IsBoughtLastDailyPack() const { return _isBoughtLastDailyPack; }
    void SetIsBoughtLastDailyPack(bool isBought) { Store(_isBoughtLastDailyPack, isBought); }
    int GetShowButtonState() const;  // 1: today's reward is claimed; plus 2 with a card

    // The card counts for the game day of its purchase and the 29 after it.
    void AcceptMonthlyPack(RewardType type);
    RewardType GetMonthlyType() const;
    int GetMonthlyPackLeftDays() const;  // 0: today is the last one, or there is none

    // What the reward holds goes on to the next row when the dialog opens on a new game day, unless the pack of the
    // last one was bought.
    void RecordRewardMapRefresh();
    int DailyRewardMapId() const { return _dailyRewardMapId + 1; }
    long long DailyRewardMapRefreshTime() const { return _dailyRewardMapRefreshTime; }
    OrderedMap<int, int> GetTotalMapReward() const;  // count by item

    // For the pop-up at home.
    bool FirstPopAfterOpen() const { return _firstPopAfterOpen; }
    void RefreshPopData() { Store(_firstPopAfterOpen, true); }
    int EnterLevelTimesForPop() const { return _enterLevelTimesForPop; }
    void SetEnterLevelTimesForPop(int times) { Store(_enterLevelTimesForPop, times); }

private:
    int _monthlyType = 0;  // the last card; 0: there was none
    long long _monthlyBoughtTime = 0;
    long long _dailyClaimTime = 0;
    int _dailyRewardMapId = 0;  // today's rewards, from 0
    long long _dailyRewardMapRefreshTime = 0;
    bool _isBoughtLastDailyPack = false;
    bool _firstPopAfterOpen = false;
    int _enterLevelTimesForPop = 0;
};
