#pragma once

#include <string_view>
#include <vector>

#include "tables/NTableManager.h"

// The sale of the running festival: a pack for its currency beside one for money, or two packs in stages, chosen by
// what the player has ever paid at once.
class NSalePackageHelper {
public:
    using Festival = TableRow<NTableFestival>;

    static bool HaveSalePackage();
    static TableRow<NTableSalePackage> GetCurrentSalePackage();
    static bool IsSalePackageSoldOut();  // all of it; also when there is none

    // Whether it has stages, which is settled for each festival once; and their packs.
    static bool IsActiveSaleRankPack();
    static TableRow<NTableFestivalRankPack> GetRankPackEntry(std::string_view festivalId);
    static std::vector<TableRow<NTableIapStore>> GetSaleRankPckIapList(Festival festival);

    static float GetSelectSinglePurchaseMaxMoney();  // the highest price that the player has ever paid at once
    // The price band of the festival's packs, from 0, for somebody who has paid that much at once; -1: there is none.
    static int TryGetFestivalRankPackIndexByMaxMoney(std::string_view festivalId, float paid);
};
