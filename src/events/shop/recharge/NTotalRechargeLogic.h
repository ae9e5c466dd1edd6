#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/rewards/chests/NChestUtils.h"

struct IAP_PurchaseSuccessFinal;
struct OpenTotalRechargeDialog;
struct TryPopDialog;

// What the player has paid in this run, or a present was taken, or the run has ended.
struct TotalRechargeChanged : NGameEventBase<TotalRechargeChanged> {};

// Counts what the player pays while the event runs, and gives him the presents for it.
class NTotalRechargeLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NTotalRechargeLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    bool IsEventSettling() const override;
    int CurrentEventId() const override;
    std::vector<StoryTimingData> GetCorrectStoryTimings() const override { return {}; }

    NChestUtils::Rewards ClaimReward(int gear);  // nothing when it is not reached, or was claimed

private:
    void registerEvents() override;
    void RefreshTotalRechargeState();
    void OnPurchase(const IAP_PurchaseSuccessFinal& event);
    void OnTryPopDialog(const TryPopDialog& event);
    static void AddPhoto();
};
