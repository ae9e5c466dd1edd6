#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

// The festival that comes back for a time, and the packs that are sold for it.
class NHouseReturnHelper {
public:
    static bool IsEventOpenOrPlay();  // the player may choose a festival, or has chosen one
    static bool IsEventPlay();
    static TableRow<NTableHouseReturn> GetCurHouseReturnEntry();
    static std::string GetCurFestivalId();  // "": none is chosen
    static TableRow<NTableFestival> GetCurFestivalEntry();
    static std::vector<TableRow<NTableStory>> GetFesRoomStorys(int roomId);  // none for other rooms
    static std::vector<int> GetHouseReturnFurniturePackages();
    static std::vector<int> GetCurCoinPackageIapEntry();  // packs with the festival's currency
};
