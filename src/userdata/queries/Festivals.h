#pragma once

#include "tables/NTableManager.h"

// Festivals with their houses and rooms.
namespace NGameTableTools {

const std::vector<TableRow<NTableFestival>>& GetFestivals();
TableRow<NTableFestival> GetFestivalByFestivalId(std::string_view festivalId);
TableRow<NTableHouse> GetFestivalHouse(std::string_view festivalId);
TableRow<NTableFestival> GetFestivalForFestivalHouse(TableRow<NTableHouse> house);
TableRow<NTableFestival> GetFestivalForFestivalHouse(int houseId);
TableRow<NTableFestival> GetFestivalForRoom(TableRow<NTableRoom> room);
std::string GetFestivalIdForRoomId(int roomId);  // "": it belongs to none

}  // namespace NGameTableTools
