/*
 * Chooses what the shop offers this player. AllPacks and AllGems gather the full lists;
 * RecommendedPacks and RecommendedGems cut them down by the most the player has paid so far. The
 * steps build on each other: the gems must come sorted by price, as AllGems returns them, and the
 * packs must be chosen first, since they decide how much room the gems have. Choosing a membership
 * card also writes the setting that later ends its recommendation.
 */
#include "events/shop/store/ShopSelection.h"

#include <algorithm>
#include <ranges>

#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/shop/NShopShowItems.h"
#include "events/shop/daily/NDailyPackLogic.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

using namespace NGameTableTools;
using ShopSelection::Pack;
using Packs = std::vector<Pack>;

static NUserData& User() { return *NGameRuntime::UserData(); }
static float HighestPrice() { return User().iapData().GetMaxMoneyOfProducts(); }

static void SortBy(Packs& packs, int NTableIapStore::Entry::*order) {
    std::ranges::stable_sort(packs, {}, [&](Pack pack) { return (*pack).*order; });
}
static void SortByPrice(Packs& packs) {
    // Sorting by the lesser key first leaves packs of one price in their recommended order after
    // the stable sort by price.
    SortBy(packs, &NTableIapStore::Entry::RecommendOrderAndroid);
    std::ranges::stable_sort(packs, {}, [](Pack pack) { return pack->PurchaseDollar; });
}

Packs ShopSelection::AllPacks() {
    Packs packs;
    const auto add = [&](const Packs& more) { packs.insert(packs.end(), more.begin(), more.end()); };
    const auto pass = NBattlePassHelper::GetBattlePassIapEntry();
    if (pass && NBattlePassHelper::IsActivityOpen() && !NBattlePassHelper::EventData().isBoughtCredit())
        packs.push_back(pass);
    add(User().isMemberShip() ? GetMemberEntries() : GetMemberCardEntries());
    const bool hasLine = NGameRuntime::Feature()->IsBeginnerPackLineOpen == 1;
    add(NShopShowItems(hasLine ? IAP_TYPE_BEGINNER_PACK_LINE : IAP_TYPE_BEGINNER).GetFullList());
    add(NShopShowItems(IAP_TYPE_LIMITED).GetFullList());
    if (NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenAllLimitRepayPack))
        add(GetLimitRepaypackEntries());
    else if (const auto repay = User().iapData().GetCurrentActiveLimitRepaypack();
             repay && User().iapData().IsPaidUser())
        packs.push_back(repay);
    if (const auto daily = NTableManager::GetIapStoreByID(NDailyPackLogic::DailyPackIapId);
        daily && User().dailyPackData().IsCanShowInShop())
        packs.push_back(daily);
    add(NShopShowItems(IAP_TYPE_PACKAGE).GetFullList());
    SortBy(packs, &NTableIapStore::Entry::Order);
    // unique compares neighbours only, so the sort by Order has to come first to bring equal rows
    // together.
    const auto repeated = std::ranges::unique(packs);
    if (!repeated.empty()) LogError("a pack is twice in the shop");
    packs.erase(repeated.begin(), repeated.end());
    return packs;
}

Packs ShopSelection::AllGems() {
    Packs gems = NShopShowItems(IAP_TYPE_GEM).GetFullList();
    SortByPrice(gems);
    return gems;
}

// The membership is recommended for some days after the player has first seen it there.
static constexpr const char* cardUntil = "membership_card_recommend";

static bool IsRecommended(Pack pack) {
    const auto config = NGameRuntime::GameConfig();
    if (pack->IsShow != 1) return false;
    if (pack->Type == IAP_TYPE_BATTLE_PASS)
        return NBattlePassHelper::ActivityCountDown() > config->BattlePassNotRecommendMinTime;
    if (pack->Type != IAP_TYPE_MEMBER_CARD) return true;
    const int now = NTimeUtils::GetLocalNowTime();
    // While the setting is missing the default is now + 1, so the comparison holds and the card
    // counts as not yet expired.
    return User().GetLevel() >= config->MemberCardRecommendLv && now < Settings::GetInt(cardUntil, now + 1);
}

// In place of a usual pack stands the cheapest one that costs at least as much as the player has ever paid, else the
// dearest below that.
static Packs SuitPayments(const Packs& recommended, Packs usual) {
    const float highest = HighestPrice();
    // Without any payment there is nothing to match, so the choice stays as recommended.
    if (highest <= 0) return recommended;
    SortByPrice(usual);
    Packs suited;
    // Adds the first candidate not taken yet and tells whether there was one, so two slots do not
    // get the same usual pack.
    const auto addOf = [&](auto&& candidates) {
        for (const auto& pack : candidates)
            if (!Contains(suited, pack)) return suited.push_back(pack), true;
        return false;
    };
    // Usual prices of 2, 5, 10 and 20 with a highest payment of 10 split before the 10: the first
    // slot gets 10, the second 20, and the third, with none left above, 5.
    const auto split = std::ranges::find_if(usual, [&](Pack pack) { return pack->PurchaseDollar >= highest; });
    for (const auto& pack : recommended) {
        if (pack->Type != IAP_TYPE_PACKAGE)
            suited.push_back(pack);
        else if (!addOf(std::ranges::subrange(split, usual.end())))
            addOf(std::ranges::reverse_view(std::ranges::subrange(usual.begin(), split)));
    }
    return suited;
}

static bool HasOffer(const Packs& packs) {
    return std::ranges::any_of(packs, [](Pack pack) { return pack->Type != IAP_TYPE_PACKAGE; });
}

Packs ShopSelection::RecommendedPacks(const Packs& packs) {
    Packs byRecommendation = packs, usual, recommended;
    SortBy(byRecommendation, &NTableIapStore::Entry::RecommendOrderAndroid);
    for (const auto& pack : byRecommendation) {
        // Collects the usual packs beyond the three chosen as well, since SuitPayments picks its
        // replacements from them.
        if (pack->Type == IAP_TYPE_PACKAGE) usual.push_back(pack);
        if (recommended.size() < 3 && IsRecommended(pack)) recommended.push_back(pack);
    }
    // Three usual packs without an offer become two. HasOffer is then false for the gems too,
    // which makes their room 4 instead of 2.
    if (!HasOffer(recommended) && !recommended.empty()) recommended.pop_back();  // more gems take its place
    recommended = SuitPayments(recommended, usual);
    SortBy(recommended, &NTableIapStore::Entry::Order);
    // The end is written once, when the card is first chosen; writing it again would push it back
    // each time the card is recommended.
    for (const auto& pack : recommended)
        if (pack->Type == IAP_TYPE_MEMBER_CARD && !Settings::Has(cardUntil))
            Settings::Set(cardUntil,
                          NTimeUtils::GetLocalNowTime() + NGameRuntime::GameConfig()->MemberCardRecommendMaxTime);
    return recommended;
}

Packs ShopSelection::RecommendedGems(const Packs& gems, const Packs& shownPacks) {
    const size_t room = HasOffer(shownPacks) ? 2 : 4;
    const float highest = HighestPrice();
    Packs shown;
    // Gems of 1, 5, 10, 20 and 50 with a highest payment of 20 and room for four give 20, 50, 10,
    // 5: first upwards from the payment, then downwards below it.
    for (const auto& pack : gems)
        if (pack->PurchaseDollar >= highest && shown.size() < room) shown.push_back(pack);
    for (const auto& pack : std::ranges::reverse_view(gems))
        if (pack->PurchaseDollar < highest && shown.size() < room) shown.push_back(pack);
    return shown;
}
