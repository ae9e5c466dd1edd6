/*
 * Answers CheckShowPackageRegion with one pack or none, and opens an offer's dialog when
 * ShowPackageDialog asks for it. Offers are collected through the functions in _factory, stripped
 * of those that may not be shown, narrowed to those that would let the player go on, and ranked.
 * While ContinueTimes is 0, packs with the booster for more moves are preferred; otherwise a pack
 * has to hold enough gems for the next price.
 */
#include "events/shop/inlevel/NPackageExtendShowLogic.h"

#include <cmath>
#include <tuple>

#include "analytics/EconomyRecords.h"
#include "core/bus/DebugSetValue.h"
#include "core/text/StringUtils.h"
#include "engine/base/Log.h"
#include "engine/web/Network.h"
#include "events/battlepass/IapExBattlePass.h"
#include "events/shop/sale/IapExFesSalePack.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/LevelTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Boosters.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NPackageExtendShowLogic) {}

using Offers = std::vector<std::shared_ptr<IapExNormal>>;

static NUserData& User() { return *NGameRuntime::UserData(); }

void NPackageExtendShowLogic::registerEvents() {
    Listen<CheckShowPackageRegion>([](const auto& event) {
        if (!event.callBack) return;
        // Without play data there is nothing to choose by, yet the callback still runs, with null.
        const auto offer = event.runtimeData ? GetShowIapEx(*event.runtimeData) : nullptr;
        if (offer)
            NEventManager::Instance()->Send(DebugSetValue::Create(
                "continue_iap_package", Format("type:{0} iapId:{1}", offer->IapEntry->Type, offer->IapEntry->Id)));
        event.callBack(offer);
    });
    Listen(&NPackageExtendShowLogic::OnShowPackageDialog);
}

// The kinds of offers there are.
static constexpr void (*_factory[])(const NEraseRuntimeData&, Offers&){
    &IapExShop::GetShowPackageEntries, &IapExBattlePass::GetShowPackageEntries,
    &IapExFesSalePack::GetShowPackageEntries, &IapExPackageLine::GetShowPackageEntries};

static Offers GenPackages(const NEraseRuntimeData& play) {
    Offers offers;
    for (const auto& addOffers : _factory) addOffers(play, offers);
    // A pack with a ContinueShowLevel of 30 is dropped at level 29 and kept at 30. One without a
    // ContinuePackageRes goes too, as that is the path of its view.
    std::erase_if(offers, [](const auto& offer) {
        return offer->IapEntry->ContinueShowLevel > User().GetLevel() ||
               GameUtils::IsConfigStringNull(offer->IapEntry->ContinuePackageRes);
    });
    return offers;
}

// Of those that let him go on at once, the one whose price is nearest to the most that he has ever paid.
std::shared_ptr<IapExNormal> NPackageExtendShowLogic::GetShowIapEx(const NEraseRuntimeData& play) {
    const bool isFirst = play.ContinueTimes == 0;
    if (isFirst && User().m3UserData().GetBoosterCount(NEraseDefine::BOOSTER_MORE_STEP) > 0) return {};
    Offers offers = GenPackages(play);
    const auto hasMoves = [](const auto& offer) { return offer->HasMoreStepBooster(); };
    // When no offer has the booster, even the first time falls through to the gem test.
    if (isFirst && std::ranges::any_of(offers, hasMoves)) {
        std::erase_if(offers, std::not_fn(hasMoves));
    } else {
        const auto next = NGameTableTools::FindM3TimesPriceCfg(play.ContinueTimes + 1);
        // With a next price of 900 and 500 gems in hand, 400 are lacking: a pack with 300 gems is
        // dropped, one with 400 stays. A missing price row counts as a cost of 0, so nothing is
        // lacking and nothing is offered.
        const long long lacking = (next ? next->CostGem : 0) - User().GetGems();
        if (lacking <= 0) return {};
        std::erase_if(offers, [&](const auto& offer) { return offer->GemCount() < lacking; });
    }
    const float highest = User().iapData().GetMaxMoneyOfProducts();
    LogInfo("NPackageExtendShowLogic GetShowIapEx highestPrice:{0}", highest);
    // The lowest ContinueOrder wins, and the price counts only among equals. If the highest
    // payment is 5, a pack at 3 is 2 away and beats one at 10, which is 5 away. The id settles
    // what is still tied.
    const auto rank = [&](const auto& offer) {
        const auto& pack = *offer->IapEntry;
        return std::tuple(pack.ContinueOrder, std::abs(pack.PurchaseDollar - highest), pack.Id);
    };
    const auto best = std::ranges::min_element(offers, {}, rank);
    return best == offers.end() ? nullptr : *best;
}

void NPackageExtendShowLogic::OnShowPackageDialog(const ShowPackageDialog& event) {
    if (Network::Reachability() == NetworkReachability::None) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    const auto offer = event.offer;
    if (!offer) return;
    if (!offer->OnTryShowPackageDialog()) return GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
    // Recorded only once a dialog has opened; the earlier exits leave no record.
    Send(NGB_LostPop{.reason = event.placeDialogName, .step = "pop", .productId = std::to_string(offer->IapEntry->Id)});
}
