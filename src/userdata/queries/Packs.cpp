/*
 * Answers the shop's questions by joining the store table, the player's purchase history and the
 * game config. List queries filter the table by type and then sort by one column, and
 * GetMemberEntries also drops what IsProductActive refuses. That check brings together the
 * purchase limit, the time left and, for two types, whether the offer was triggered. The price
 * part works back from the discounted price to the one before it and rounds the result. Only the
 * member cards are kept between calls; the other answers are worked out afresh.
 */
#include "userdata/queries/Packs.h"

#include <algorithm>
#include <cmath>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/ProcessState.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/sale/NSalePackageData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/shop/NUserIAPData.h"

using Pack = TableRow<NTableIapStore>;
using PackList = std::vector<Pack>;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NUserIAPData& History() { return User().iapData(); }

// --- Which packs there are ------------------------------------------------------------------------------------------

PackList NGameTableTools::FindShowIapEntryByType(std::string_view type) {
    PackList packs;
    for (const auto& pack : NTableManager::GetIapStore().entries())
        if (pack.Type == type && pack.IsShow == 1) packs.push_back(pack);
    return packs;
}

// The caller picks the sort column through the member pointer. The sort is stable, so packs with
// the same number stay in table order.
static PackList PacksOnShow(std::string_view type, int NTableIapStore::Entry::*order) {
    PackList packs = NGameTableTools::FindShowIapEntryByType(type);
    std::stable_sort(packs.begin(), packs.end(), [&](Pack a, Pack b) { return (*a).*order < (*b).*order; });
    return packs;
}

PackList NGameTableTools::GetBeginnerPackEntries() {
    return PacksOnShow(IAP_TYPE_BEGINNER, &NTableIapStore::Entry::Order);
}

// A player who is being offered a card keeps that offer, also when his tables change.
PackList NGameTableTools::GetMemberCardEntries() {
    static PackList cards;
    // An empty result is not kept, so the next call searches again. The reset hook is registered
    // when the list is filled, and clearing it there makes the following call read the table anew.
    if (cards.empty()) {
        cards = PacksOnShow(IAP_TYPE_MEMBER_CARD, &NTableIapStore::Entry::Order);
        if (!cards.empty()) ProcessState::OnReset([] { cards.clear(); });
    }
    return cards;
}

PackList NGameTableTools::GetMemberEntries() {
    PackList packs = PacksOnShow(IAP_TYPE_MEMBER_PACK, &NTableIapStore::Entry::Order);
    // Packs that are sold out or out of time are removed after the sort, which leaves the order of
    // the rest unchanged.
    std::erase_if(packs, [](Pack pack) { return !IsProductActive(pack); });
    return packs;
}

PackList NGameTableTools::GetLimitRepaypackEntries() {
    return PacksOnShow(IAP_TYPE_LIMIT_REPAYPACK, &NTableIapStore::Entry::PurchaseOrder);
}

TableRow<NTableMembership> NGameTableTools::GetMemberShioEntryByIapId(int packId) {
    for (const auto& membership : NTableManager::GetMembership().entries())
        if (membership.IapId == packId) return membership;
    return {};
}

// The boosters written in the pack itself are looked at first, and a count of 0 does not make it a
// pack with items. Only if there are none is the chest's content generated and searched for
// boosters or unlimited energy.
bool NGameTableTools::IsPackWithItems(Pack pack) {
    bool hasItems = false;
    IapTableEntryExtension::ForAllBoosters(pack, [&](const char*, int count) { hasItems |= count > 0; });
    if (hasItems) return true;
    const auto rewards = NChestUtils::GenerateChestItems(pack->ChestId);
    return std::any_of(rewards.begin(), rewards.end(), [](const auto& reward) {
        const ItemType type = reward.ItemEntry->Type;
        return type == ItemType::UNLIMITED_ENERGY || type == ItemType::BOOSTER || type == ItemType::UNLIMITED_BOOSTER;
    });
}

// --- Whether they can be bought -------------------------------------------------------------------------------------

int NGameTableTools::GetPackLeftTime(Pack pack) {
    // A pack without a time limit reports 1, so that the test for time left in IsProductActive
    // lets it through. Otherwise an offer started at 1000 with a length of 3600 has 600 seconds
    // left at 4000, and 0 from 4600 on.
    if (pack->LimitdTime < 1) return 1;
    return std::max(History().GetProductActiveTime(pack->Id) + pack->LimitdTime - NTimeUtils::GetLocalNowTime(), 0);
}

int NGameTableTools::GetNextRefreshTimeCountdownByDay(Pack) {
    const DateTime now = NTimeUtils::GetLocalNow();
    const int midnight = NTimeUtils::LocalTimeToTimeStamp(now.Date().AddDays(1));
    // Counts to the last second of the local day, not to midnight itself: at 23:00:00 it gives
    // 3599, and at 23:59:59 it gives 0.
    return std::max(midnight - NTimeUtils::LocalTimeToTimeStamp(now) - 1, 0);
}

// Both limits must hold: the whole offer has to be long enough to deserve a reminder, and what is
// left of it short enough. An offer below PackageNoticeLeastTime never gets one, however little
// time remains.
bool NGameTableTools::IsPackageNeedToShowExpireReminder(int leftTime, int offerLength) {
    const auto config = NGameRuntime::GameConfig();
    return offerLength >= config->PackageNoticeLeastTime && leftTime <= config->PackageNoticeTime;
}

// Limit type 2 counts today's purchases only, so the pack can be bought again the next day; for
// the other types the purchases are not restricted to today.
int NGameTableTools::GetPurchaseCount(Pack pack) {
    return pack->BuyLimitType == 2 ? History().GetProductTodayBuyCount(pack->Id)
                                   : History().GetProductBuyCount(pack->Id);
}

bool NGameTableTools::IsSoldOut(Pack pack) {
    // The privilege comes before the limit, so for its holder no pack is sold out, whatever he has
    // bought.
    if (NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenAllBeginnerAndBoosterPack)) return false;
    return pack->BuyLimitType != 0 && GetPurchaseCount(pack) >= pack->BuyMaxNum;
}

bool NGameTableTools::IsProductTriggered(Pack pack) { return History().IsProductTriggered(pack->Id); }

int NGameTableTools::GetPurchaseBoughtTime(Pack pack) { return History().GetProductBoughtTime(pack->Id); }

// The order goes from limit to time to trigger. Packs of the limited and limit_repaypack types
// also need a recorded trigger; other types are active as soon as the first two tests pass.
bool NGameTableTools::IsProductActive(Pack pack) {
    if (pack->BuyLimitType > 0 && IsSoldOut(pack)) return false;
    if (GetPackLeftTime(pack) <= 0) return false;
    const bool isTriggeredFirst = pack->Type == IAP_TYPE_LIMITED || pack->Type == IAP_TYPE_LIMIT_REPAYPACK;
    return !isTriggeredFirst || IsProductTriggered(pack);
}

bool NGameTableTools::IsProductExpired(Pack pack) {
    const int start = History().GetProductActiveTime(pack->Id);
    return start >= 1 && start + pack->LimitdTime < NTimeUtils::GetLocalNowTime();
}

int NGameTableTools::GetPurchaseCout(TableRow<NTableSalePackage> salePack) {
    return User().salePackageData().GetPackageBuyCount(salePack->Id);
}

int NGameTableTools::GetFestivalGiftGiveCount(Pack pack, std::string_view festivalId) {
    return User().festivalData().GetFestivalGiftGiveCount(festivalId, pack->Id);
}

bool NGameTableTools::IsFestivalGiftGone(Pack pack, TableRow<NTableFestival> festival) {
    return GetFestivalGiftGiveCount(pack, festival->Id) >= festival->IapGemGiveawayTimes;
}

bool NGameTableTools::IsBeginnerPackUnlocked() {
    const auto config = NGameRuntime::GameConfig();
    // The lower of the two configured levels decides: with 8 and 12, the packs open at level 8.
    return User().GetLevel() >= std::min(config->BeginnerPackPopLevel, config->BeginnerPackRequireLevel);
}

bool NGameTableTools::IsBeginnerPackCanRecommend() {
    return User().GetLevel() >= NGameRuntime::GameConfig()->BeginnerPackRecommendLevel;
}

// --- Prices ---------------------------------------------------------------------------------------------------------

static float BeforeDiscount(float price, int percent) { return price / (1 - static_cast<float>(percent) / 100); }

// Up to the next step of two within a unit. What is less than `tolerance` beyond a step still belongs to it.
static float RoundUp(float value, float unit, float tolerance, float half, float whole) {
    // Splits the value into whole units and the part beyond them. With a unit of 100, 820 becomes
    // 800 and 20, which gives 850, while 860 gives 900 and 800 stays as it is. The tolerance
    // absorbs float error and stray cents that would otherwise push a price up a step.
    const float part = std::fmod(value, unit), rest = value - part;
    if (std::abs(part) <= tolerance) return rest;
    return rest + (part > 0 && part <= unit / 2 + tolerance ? half : whole);
}

// 6.3 becomes 6.49 and 6.7 becomes 6.99, while 10.005 lies within the tolerance and becomes 10.
float NGameTableTools::GetRoundBaseOnPointFive(float price) { return RoundUp(price, 1, 0.009f, 0.49f, 0.99f); }

int NGameTableTools::GetRoundBaseOnFifty(float price) { return static_cast<int>(RoundUp(price, 100, 0.009f, 50, 100)); }

std::string NGameTableTools::GetPackPrice(Pack pack) {
    return "$" + GameUtils::ToLocalizedString(pack->PurchaseDollar, "");
}

void NGameTableTools::GetSalePackPrice(Pack pack, std::string& price, std::string& crossedOutPrice) {
    price = GetPackPrice(pack);
    crossedOutPrice.clear();
    // A discount of 100 % would divide by zero in BeforeDiscount, so the crossed-out price,
    // cleared above, stays empty.
    if (pack->ExtraPercent >= 100) return;
    // A pack sold for 4.99 at 50 % off cost 9.98 before, which rounds to 9.99. A whole number is
    // written without decimals, as 10 rather than 10.00.
    const float before = GetRoundBaseOnPointFive(BeforeDiscount(pack->PurchaseDollar, pack->ExtraPercent));
    crossedOutPrice = "$" + GameUtils::ToLocalizedString(before, before == std::floor(before) ? "F0" : "F2");
}

std::string NGameTableTools::GetSalePackPrice(TableRow<NTableSalePackage> salePack) {
    if (salePack->ExtraPct >= 100) return {};
    // 410 at 50 % off gives 820 before the discount, shown as 850. The text carries no currency
    // sign.
    const auto price = static_cast<float>(salePack->CurrencyNum);
    return std::to_string(GetRoundBaseOnFifty(BeforeDiscount(price, salePack->ExtraPct)));
}
