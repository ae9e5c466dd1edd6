#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "userdata/shop/NDailyPackData.h"

struct AcceptDailyPackPurchase;
struct TryPopDialog;

// Today's reward was bought or claimed; or the player has got a card.
struct DailyPackOnRewardGranted : NGameEventBase<DailyPackOnRewardGranted> {};
struct DailyPackOnMonthlyIapBought : NGameEventBase<DailyPackOnMonthlyIapBought> {};

// The pack of the day. It can be bought once a game day; who has a card for a month gets it for nothing.
class NDailyPackLogic : public NLogicBase {
    DESCRIBED(NDailyPackLogic, NLogicBase)

public:
    using Kind = NDailyPackData::RewardType;
    static constexpr int DailyPackIapId = 2001, DailyPackNormalMonthlyIapId = 2002,
                         DailyPackDowngradeMonthlyIapId = 2003;

    static int Countdown();                                     // seconds until the next one
    static NChestUtils::Rewards GetExtraRewards(Kind kind);     // what comes with each day's pack, drawn anew
    static NChestUtils::Rewards GetMapRewards();                // what only today's holds
    static NChestUtils::Rewards GetCurTotalRewards(Kind kind);  // both

    // They need the player to be online, and tell him so.
    void BuyDailyPack();
    void BuyMonthlyCard(Kind kind);
    void ClaimByMonthlyCard();

    void ShowReward(std::function<void()> onClosed);  // what was granted last
    void Report(const std::string& reason, const std::string& slot) const;

private:
    NChestUtils::Rewards granted;  // until the player has seen them

    void registerEvents() override;
    void OnPurchase(const AcceptDailyPackPurchase& event);
    void GrantReward(Kind kind, const std::string& slot);
    void OnTryPopDialog(const TryPopDialog& event);
    static bool ShouldPop();
};
