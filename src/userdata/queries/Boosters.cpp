/*
 * Finds the item row of a booster, null for other item types, and the price row for a number of
 * continues.
 */
#include "userdata/queries/Boosters.h"

#include "tables/LevelTables.h"
#include "userdata/queries/Items.h"

TableRow<NTableItem> NGameTableTools::GetBoosterItemCfg(ItemType type, std::string_view booster) {
    const bool isBooster = type == ItemType::BOOSTER || type == ItemType::UNLIMITED_BOOSTER;
    return isBooster ? NTableManager::GetItemByID(GetItemId(type, booster)) : nullptr;
}

// After the last row the price stays.
TableRow<NTableM3TimesPrice> NGameTableTools::FindM3TimesPriceCfg(int continueTimes) {
    if (const auto price = NTableManager::GetM3TimesPriceByID(continueTimes)) return price;
    TableRow<NTableM3TimesPrice> last;
    // With rows 1 to 5, a seventh continue gets row 5; an empty table gives null.
    for (const auto& price : NTableManager::GetM3TimesPrice().entries())
        if (!last || price.Id > last->Id) last = price;
    return last;
}
