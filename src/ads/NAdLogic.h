#pragma once

#include "ads/AdEvents.h"
#include "core/bus/NLogicBase.h"

class RvTypeBase;

// When ads come, and for whom they don't. Videos go from NGA_TryShowRv over their kind, which may tell the player first
// what they bring, to NGA_ShowRv, and back to their kind, which pays.
class NAdLogic : public NLogicBase {
    DESCRIBED(NAdLogic, NLogicBase)

public:
    static const RvTypeBase& GetRvType(RvType rvType);

    // Which purchases end the interstitials: none, any, or a total of them.
    NESTED_ENUM(PurchaseAdFreeType, None, AnyPay, AccumulatePay)
    static PurchaseAdFreeType CurPurchaseAdFreeType();

    // Why the game is about to be left: not every return is a moment for an ad.
    NESTED_ENUM(LEAVING_APPLICATION_REASON, PAUSE_FOR_RATING, PAUSE_FOR_FBLOGIN, PAUSE_FOR_AD, PAUSE_FOR_IAP,
                PAUSE_FOR_CONTACTUS, PAUSE_FOR_UNKNOWN, SETTING_NOTIFICATION)
    static inline LEAVING_APPLICATION_REASON ms_PauseReason = LEAVING_APPLICATION_REASON::PAUSE_FOR_UNKNOWN;

private:
    static constexpr float CHECK_NETWORK_REACHABILITY_INTERVAL = 1;
    float _leftTimeToCheckNetworkReachability = 0;
    bool _networkReachable = true;

    void registerEvents() override;
    void OnUpdate() override;
    void CheckNetworkReachability();
    void ShowRv(const NGA_ShowRv& event);
    void ClaimRvReward(bool watchAgain);
    void InformRvAvailability();
};
