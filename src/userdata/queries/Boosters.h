#pragma once

#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

// The items that stand for boosters, and the price of going on with a lost level.
namespace NGameTableTools {

TableRow<NTableItem> GetBoosterItemCfg(ItemType type, std::string_view booster);  // BOOSTER or UNLIMITED_BOOSTER
TableRow<NTableM3TimesPrice> FindM3TimesPriceCfg(int continueTimes);

}  // namespace NGameTableTools
