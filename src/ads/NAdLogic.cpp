#include "ads/NAdLogic.h"

#include "ads/RvTypeBase.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Time.h"
#include "engine/web/Network.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

DESCRIBE(NAdLogic) {}

const RvTypeBase& NAdLogic::GetRvType(RvType rvType) {
    static const RvTypeGem gem;
    static const RvTypeEnergy energy;
    static const RvTypeBase others[]{RvTypeBase(RvType::levelChest),     RvTypeBase(RvType::gem),
                                     RvTypeBase(RvType::energy),         RvTypeBase(RvType::addSteps),
                                     RvTypeBase(RvType::addTime),        RvTypeBase(RvType::challengeChest),
                                     RvTypeBase(RvType::addDailyReward), RvTypeBase(RvType::booster),
                                     RvTypeBase(RvType::getFurniture),   RvTypeBase(RvType::levelBooster)};
    if (rvType == RvType::gem) return gem;
    if (rvType == RvType::energy) return energy;
    return others[static_cast<int>(rvType)];
}

void NAdLogic::registerEvents() {
    Listen<NGA_CheckRvAvailability>(
        [](const auto& event) { event.handleAvailability(GetRvType(event.rvType).IsRvEnabled()); });
    Listen<NGA_TryInformRvAvailability>([this](const auto&) { InformRvAvailability(); });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { InformRvAvailability(); });
    Listen<NGA_ReadModifyTime>([](const auto& event) {
        const RvTypeBase& type = GetRvType(event.rvType);
        event.handleTime(type.GetRemainingCount(), type.lastModifyTime());
    });
    Listen<NGA_TryShowRv>([](const auto& event) { GetRvType(event.rvType).HandlePreShowRv(event.extra); });
    Listen(&NAdLogic::ShowRv);
    Listen<NGA_ClaimRvGemRewards>([this](const auto& event) { ClaimRvReward(event.watchAgain); });
}

void NAdLogic::OnUpdate() {
    _leftTimeToCheckNetworkReachability -= Time::delta;
    if (_leftTimeToCheckNetworkReachability >= 0) return;
    _leftTimeToCheckNetworkReachability = CHECK_NETWORK_REACHABILITY_INTERVAL;
    CheckNetworkReachability();
}

void NAdLogic::CheckNetworkReachability() {
    const bool isReachable = Network::Reachability() != NetworkReachability::None;
    if (std::exchange(_networkReachable, isReachable) != isReachable)
        Send(NGA_NetworkReachabilityChanged::Create(isReachable));
}

void NAdLogic::InformRvAvailability() {
    OrderedMap<RvType, bool> availability;
    for (const auto& member : TextsOf<RvType>().members) {
        const auto type = static_cast<RvType>(member.value);
        availability.Set(type, GetRvType(type).IsRvEnabled());
    }
    Send(NGA_InformRvAvailability::Create(availability));
}

// No partner shows videos on this device: the player is rewarded as if he had watched one.
void NAdLogic::ShowRv(const NGA_ShowRv& event) {
    BehaviourExt::Delay(*this, 0.5f, [this, type = event.rvType, extra = event.extra] {
        const RvTypeBase& kind = GetRvType(type);
        if (!kind.IsRvEnabled()) return kind.OnShowFailed(extra);
        Send(AchievementAction{.type = EAchievementType::Watch_Ads_Video_Success, .count = 1, .notify = true});
        kind.HandlePreReward(extra);
    });
}

void NAdLogic::ClaimRvReward(bool watchAgain) {
    if (!watchAgain) return;
    BehaviourExt::Delay(*this, 1, [this] {
        Send(NGA_ShowRv::Create(RvType::gem, RvExtra{.rewardNumber = GetRvType(RvType::gem).GetRewardNumber()}));
    });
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
