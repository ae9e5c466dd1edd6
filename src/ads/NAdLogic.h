#pragma once

#include "engine/base/Enum.h"

// When ads come, and for whom they don't.
class NAdLogic {
public:
    // Which purchases end the interstitials: none, any, or a total of them.
    NESTED_ENUM(PurchaseAdFreeType, None, AnyPay, AccumulatePay)
    static PurchaseAdFreeType CurPurchaseAdFreeType();
};
