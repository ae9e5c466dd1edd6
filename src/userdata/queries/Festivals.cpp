/*
 * Looks up festivals by ID, by house and by room. A festival row names only its house, so room
 * lookups go through that house's list of rooms with GetRoomIndexOfHouse. GetFestivals gathers the
 * rows once into a cached list, which the searches by house and room walk in table order.
 */
#include "userdata/queries/Festivals.h"

#include <unordered_map>

#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/TableCache.h"
#include "userdata/queries/Home.h"

const std::vector<TableRow<NTableFestival>>& NGameTableTools::GetFestivals() {
    static TableCache<std::vector<TableRow<NTableFestival>>> festivals;
    if (festivals->empty())
        for (const auto& festival : NTableManager::GetFestival().entries()) festivals->push_back(festival);
    return *festivals;
}

TableRow<NTableFestival> NGameTableTools::GetFestivalByFestivalId(std::string_view festivalId) {
    return NTableManager::GetFestivalByID(festivalId);
}

TableRow<NTableHouse> NGameTableTools::GetFestivalHouse(std::string_view festivalId) {
    const auto festival = GetFestivalByFestivalId(festivalId);
    return festival ? NTableManager::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

TableRow<NTableFestival> NGameTableTools::GetFestivalForFestivalHouse(TableRow<NTableHouse> house) {
    return house ? GetFestivalForFestivalHouse(house->Id) : nullptr;
}

TableRow<NTableFestival> NGameTableTools::GetFestivalForFestivalHouse(int houseId) {
    for (const auto& festival : GetFestivals())
        if (festival->FestivalHouseId == houseId) return festival;
    return {};
}

static bool HasRoom(TableRow<NTableFestival> festival, int roomId) {
    return NGameTableTools::GetRoomIndexOfHouse(festival->FestivalHouseId, roomId) >= 0;
}

TableRow<NTableFestival> NGameTableTools::GetFestivalForRoom(TableRow<NTableRoom> room) {
    // The type is tested first, so a room of another type gives no festival even if a festival's
    // house lists it. If festivals A and B share the house, in that order, this returns A while
    // GetFestivalIdForRoomId returns B's ID.
    if (room && room->Type == ROOM_TYPE_FESTIVAL)
        for (const auto& festival : GetFestivals())
            if (HasRoom(festival, room->Id)) return festival;
    return {};
}

// When festivals share a house, the last one counts here.
std::string NGameTableTools::GetFestivalIdForRoomId(int roomId) {
    static TableCache<std::unordered_map<int, std::string>> festivalIds;
    // The new entry starts as "" before the search, so a room without a festival is remembered too
    // and is not searched for again.
    const auto [found, isNew] = festivalIds->try_emplace(roomId);
    const auto room = isNew ? NTableManager::GetRoomByID(roomId) : nullptr;
    if (room && room->Type == ROOM_TYPE_FESTIVAL)
        for (const auto& festival : GetFestivals())
            if (HasRoom(festival, roomId)) found->second = festival->Id;
    return found->second;
}
