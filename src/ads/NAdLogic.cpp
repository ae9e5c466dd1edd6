#include "ads/NAdLogic.h"

#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

NAdLogic::PurchaseAdFreeType NAdLogic::CurPurchaseAdFreeType() {
    switch (NGameRuntime::GameConfig()->PurchaseRemoveAds) {
        case 1:
            return PurchaseAdFreeType::AnyPay;
        case 2:
            return PurchaseAdFreeType::AccumulatePay;
        default:
            return PurchaseAdFreeType::None;
    }
}
