/*
 * Finds the sale of the running festival, tells whether anything of it is left and which of its
 * two forms applies. Each answer starts from the festival's table row, looked up again on every
 * call, so nothing here can go stale. The form depends on a band index kept in the player's
 * festival data: TryGetFestivalRankPackIndexByMaxMoney works one out from the table, while the
 * other methods read the stored one.
 */
#include "events/shop/sale/NSalePackageHelper.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Packs.h"

static TableRow<NTableFestival> Running() {
    return NTableManager::GetFestivalByID(NFestivalHelper::CurrentRunningFestival());
}

bool NSalePackageHelper::HaveSalePackage() {
    const auto festival = Running();
    return festival && festival->SalePackageId != 0;
}

TableRow<NTableSalePackage> NSalePackageHelper::GetCurrentSalePackage() {
    const auto festival = Running();
    return festival ? NTableManager::GetSalePackageByID(festival->SalePackageId) : nullptr;
}

bool NSalePackageHelper::IsSalePackageSoldOut() {
    const auto sale = GetCurrentSalePackage();
    if (!sale) return true;
    // With stages the currency half doesn't count. An empty list of stages passes all_of and so
    // reads as sold out.
    if (IsActiveSaleRankPack())
        return std::ranges::all_of(GetSaleRankPckIapList(Running()),
                                   [](const auto& pack) { return NGameTableTools::IsSoldOut(pack); });
    const auto pack = NTableManager::GetIapStoreByID(sale->IapPckId);
    // Both halves must be gone, but a missing row for the money pack ends the sale by itself.
    return !pack || (NGameTableTools::GetPurchaseCout(sale) > 0 && NGameTableTools::IsSoldOut(pack));
}

// --- Its stages -----------------------------------------------------------------------------------------------------

// "5;15"
static bool ParsePair(std::string_view cell, int& first, int& second) {
    const auto parts = Split(cell, ';');
    return parts.size() == 2 && ParseLooseNumber(parts[0], first) && ParseLooseNumber(parts[1], second);
}

static int BandOf(std::string_view festivalId) {
    const auto user = NGameRuntime::UserData();
    return user ? user->festivalData().GetSalePackConfigIndex(festivalId) : -1;
}

TableRow<NTableFestivalRankPack> NSalePackageHelper::GetRankPackEntry(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    return festival ? NTableManager::GetFestivalRankPackByID(festival->OpenRankPack) : nullptr;
}

bool NSalePackageHelper::IsActiveSaleRankPack() {
    const auto festival = Running();
    // A current sale implies a running festival, so asking for it first makes it possible to read
    // festival->Id afterwards.
    return GetCurrentSalePackage() && GetRankPackEntry(festival->Id) && BandOf(festival->Id) != -1;
}

std::vector<TableRow<NTableIapStore>> NSalePackageHelper::GetSaleRankPckIapList(Festival festival) {
    const auto packs = festival ? GetRankPackEntry(festival->Id) : nullptr;
    const int band = packs ? BandOf(festival->Id) : -1;
    int first, second;
    // The numbers are set only when ParsePair succeeds, and packs is there whenever band isn't -1.
    if (band == -1 || !ParsePair(packs->GetRankPackByIndex(band), first, second)) return {};
    std::vector<TableRow<NTableIapStore>> stages;
    for (const int id : {first, second})
        if (const auto pack = NTableManager::GetIapStoreByID(id)) stages.push_back(pack);
    return stages;
}

float NSalePackageHelper::GetSelectSinglePurchaseMaxMoney() {
    const auto user = NGameRuntime::UserData();
    return user ? user->GetSinglePurchaseMaxMoney() : 0;
}

int NSalePackageHelper::TryGetFestivalRankPackIndexByMaxMoney(std::string_view festivalId, float paid) {
    const auto packs = GetRankPackEntry(festivalId);
    int otherwise = -1;
    for (int i = 0; packs && i < packs->RankPaymentCount; ++i) {
        int from, to;
        if (!ParsePair(packs->GetRankPaymentByIndex(i), from, to)) continue;
        // The lower bound belongs to the band, the upper one doesn't, and -1 as upper bound means
        // no limit. With "0;5", "5;15" and "15;-1", a payment of 5 fails the first test and gives
        // 1, and 20 gives 2.
        if (static_cast<float>(from) <= paid && (to == -1 || paid < static_cast<float>(to))) return i;
        // Whoever fits no band gets the first one, if its cell can be read: with "5;15" in front,
        // a payment of 2 gives 0.
        if (i == 0) otherwise = 0;
    }
    return otherwise;
}
