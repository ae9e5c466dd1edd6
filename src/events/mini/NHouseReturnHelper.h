#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

// The festival that comes back for a time, and the packs that are sold for it.
class NHouseReturnHelper {
public:
    static bool IsEventPlay();  // the player has chosen a festival
    static TableRow<NTableHouseReturn> GetCurHouseReturnEntry();
    static std::string GetCurFestivalId();  // "": none is chosen
    static TableRow<NTableFestival> GetCurFestivalEntry();
    static std::vector<int> GetHouseReturnFurniturePackages();
    static std::vector<int> GetCurCoinPackageIapEntry();  // packs with the festival's currency
};
