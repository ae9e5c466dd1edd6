#include "ads/NAdLogic.h"

#include "ads/RvCounter.h"
#include "core/time/BehaviourExt.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

DESCRIBE(NAdLogic) {}

// Videos that levels ask for. All others are offered by dialogs of their own.
static bool IsForLevels(RvType type) {
    return type == RvType::levelBooster || type == RvType::addSteps || type == RvType::addTime;
}

void NAdLogic::registerEvents() {
    Listen<NGA_CheckRvAvailability>([](const auto& event) {
        event.handleAvailability(IsForLevels(event.rvType) && RvCounter(event.rvType).IsRvEnabled());
    });
    Listen(&NAdLogic::OnTryShowRv);
}

// No partner shows videos on this device: the player is rewarded as if he had watched one.
void NAdLogic::OnTryShowRv(const NGA_TryShowRv& event) {
    RvCounter counter(event.rvType);
    const bool isAllowed = IsForLevels(event.rvType) && counter.IsRvEnabled();
    if (isAllowed) counter.IncreaseCount();
    BehaviourExt::Delay(*this, 0.5f, [isAllowed, callback = event.callback] { callback(isAllowed); });
}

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
