#pragma once

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"

struct TryPopDialog;

// Hands out the daily presents, and brings their dialog when there is one to take.
class NLoginCycleRewardLogic : public NLogicBase {
    DESCRIBED(NLoginCycleRewardLogic, NLogicBase)

public:
    Payout ClaimReward();                                // today's; nothing when it was taken
    static NChestUtils::Rewards ClaimChest(int reward);  // of a number of days; nothing when it isn't due

private:
    void registerEvents() override;
    static void RefreshEntrance();
    void OnTryPopDialog(const TryPopDialog& event);
};
