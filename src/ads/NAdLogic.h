#pragma once

#include "ads/AdEvents.h"
#include "core/bus/NLogicBase.h"

// When ads come, and for whom they don't.
class NAdLogic : public NLogicBase {
    DESCRIBED(NAdLogic, NLogicBase)

public:
    // Which purchases end the interstitials: none, any, or a total of them.
    NESTED_ENUM(PurchaseAdFreeType, None, AnyPay, AccumulatePay)
    static PurchaseAdFreeType CurPurchaseAdFreeType();

    // Why the game is about to be left: not every return is a moment for an ad.
    NESTED_ENUM(LEAVING_APPLICATION_REASON, PAUSE_FOR_RATING, PAUSE_FOR_FBLOGIN, PAUSE_FOR_AD, PAUSE_FOR_IAP,
                PAUSE_FOR_CONTACTUS, PAUSE_FOR_UNKNOWN, SETTING_NOTIFICATION)
    static inline LEAVING_APPLICATION_REASON ms_PauseReason = LEAVING_APPLICATION_REASON::PAUSE_FOR_UNKNOWN;

private:
    void registerEvents() override;
    void OnTryShowRv(const NGA_TryShowRv& event);
};
