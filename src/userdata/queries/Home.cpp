/*
 * Answers questions about houses, rooms and furniture groups from their tables. Searches that run
 * often keep an index in a static cache, filled on first use: styles to groups, rooms to groups,
 * and festivals to rooms. Other lookups walk the table on each call, and which row wins when
 * several match differs between them.
 */
#include "userdata/queries/Home.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "core/text/StringUtils.h"
#include "engine/base/Log.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/TableCache.h"

using RoomList = std::vector<TableRow<NTableRoom>>;
using GroupList = std::vector<TableRow<NTableFurnitureGroup>>;

// The first group that offers it counts.
TableRow<NTableFurnitureGroup> NGameTableTools::FindGroupForFurniture(int furnitureId) {
    static TableCache<std::unordered_map<int, TableRow<NTableFurnitureGroup>>> groups;
    if (groups->empty())
        for (const auto& group : NTableManager::GetFurnitureGroup().entries())
            for (int i = 0; group.GetSelectShowByIndex(i) >= 1; ++i)
                groups->try_emplace(group.GetSelectShowByIndex(i), group);
    const auto found = groups->find(furnitureId);
    return found == groups->end() ? nullptr : found->second;
}

TableRow<NTableRoom> NGameTableTools::FindRoomForFurnitureGroup(int groupId) {
    const auto group = NTableManager::GetFurnitureGroupByID(groupId);
    if (!group) throw std::invalid_argument(Format("缺乏家具组{0}的配置", groupId));
    return NTableManager::GetRoomByID(group->RoomId);
}

TableRow<NTableHouse> NGameTableTools::FindHouseForRoom(int roomId) {
    for (const auto& house : NTableManager::GetHouse().entries())
        for (int i = 0; house.GetRoomByIndex(i) >= 1; ++i)
            if (house.GetRoomByIndex(i) == roomId) return house;
    return {};
}

int NGameTableTools::GetRoomIndexOfHouse(int houseId, int roomId) {
    const auto house = NTableManager::GetHouseByID(houseId);
    // The search runs over RoomCount slots, unlike FindHouseForRoom, which stops at the first
    // value below 1. An unknown house skips the loop and gives -1.
    for (int i = 0; house && i < house->RoomCount; ++i)
        if (house->GetRoomByIndex(i) == roomId) return i;
    return -1;
}

const GroupList& NGameTableTools::GetFurGroupsByRoomId(int roomId) {
    static TableCache<std::unordered_map<int, GroupList>> groups;
    if (groups->empty())
        for (const auto& group : NTableManager::GetFurnitureGroup().entries()) (*groups)[group.RoomId].push_back(group);
    // A room without groups gets an empty list of its own here, so there is always a list to refer
    // to.
    return (*groups)[roomId];
}

int NGameTableTools::GetFurGroupCount(int roomId) { return static_cast<int>(GetFurGroupsByRoomId(roomId).size()); }

bool NGameTableTools::HasPreFurGroups(TableRow<NTableFurnitureGroup> group) {
    // Slots holding 0 name no group, so a count above zero alone does not mean that something must
    // come first.
    for (int i = 0; i < group->PreFurnGroupCount; ++i)
        if (group->GetPreFurnGroupByIndex(i) != 0) return true;
    return false;
}

bool NGameTableTools::IsFurnitureGroupDefault(int groupId) {
    const auto wanted = NTableManager::GetFurnitureGroupByID(groupId);
    if (!wanted || HasPreFurGroups(wanted)) return false;
    int before = 0;  // groups with a lower number that are open from the start
    // With open groups 10, 11, 12, 13 and 14 in a room, group 13 has three before it and is a
    // default; group 14 has four and is not. Groups that need others first are not counted, so
    // they take no place among the four.
    for (const auto& group : GetFurGroupsByRoomId(wanted->RoomId))
        before += group->Id < groupId && !HasPreFurGroups(group);
    return before < 4;
}

bool NGameTableTools::IsSpecialPriceType(TableRow<NTableFurnitureGroup> group) { return group->PriceType == 2; }

bool NGameTableTools::GetFurnitureShowPriceInfo(int furnitureId, int& priceType, int& price) {
    bool isFound = false;
    for (const auto& group : NTableManager::GetFurnitureGroup().entries()) {  // the last group that offers it counts
        for (int i = 0; i < group.SelectShowCount; ++i) {
            if (group.GetSelectShowByIndex(i) != furnitureId) continue;
            priceType = group.GetShowPriceTypeByIndex(i);
            price = group.GetShowPriceNumByIndex(i);
            isFound = true;
            // This leaves only the inner loop. Later groups are still read and may overwrite both
            // values, so the price can come from another group than the one FindGroupForFurniture
            // returns.
            break;
        }
    }
    return isFound;
}

TableRow<NTableRoom> NGameTableTools::GetUnlockSelfRoomEntry(int roomId) {
    for (const auto& room : NTableManager::GetRoom().entries())
        if (room.NextRoom == roomId) return room;
    return {};
}

TableRow<NTableRoom> NGameTableTools::GetLatestRoom() {
    TableRow<NTableRoom> latest;
    // Rooms are ranked by Order and not by ID; on equal Order the earlier row stays, because only
    // a greater one replaces it.
    for (const auto& room : NTableManager::GetRoom().entries())
        if (room.IsForeshow != 1 && room.Type == ROOM_TYPE_MAIN && (!latest || room.Order > latest->Order))
            latest = room;
    return latest;
}

RoomList NGameTableTools::RoomsOf(TableRow<NTableHouse> house) {
    RoomList rooms;
    // Room numbers without a row are left out, so a position in the result need not equal the
    // index from GetRoomIndexOfHouse.
    for (int i = 0; house && i < house->RoomCount; ++i)
        if (const auto room = NTableManager::GetRoomByID(house->GetRoomByIndex(i))) rooms.push_back(room);
    return rooms;
}

static TableRow<NTableRoom> LastMainRoom() {
    TableRow<NTableHouse> last;
    for (const auto& house : NTableManager::GetHouse().entries())
        if (house.HouseType == NGameTableTools::HOUSE_TYPE_MAIN && house.IsForeshow != 1 &&
            (!last || house.Id > last->Id))
            last = house;
    // Only the main house with the highest ID is searched, from its last room backwards. If none
    // of its rooms has IsForeshow 0, the result is null, with no step back to an earlier house.
    const RoomList rooms = NGameTableTools::RoomsOf(last);
    const auto room =
        std::find_if(rooms.rbegin(), rooms.rend(), [](const auto& room) { return room->IsForeshow == 0; });
    return room == rooms.rend() ? nullptr : *room;
}

TableRow<NTableRoom> NGameTableTools::GetLastRoom(std::string_view roomType) {
    if (roomType == ROOM_TYPE_MAIN) return LastMainRoom();
    // Festival rooms have no last one, which is an expected answer and is not logged. An event
    // search without a match, or an unknown type, goes on to the log line.
    if (roomType == ROOM_TYPE_FESTIVAL) return {};
    if (roomType == ROOM_TYPE_EVENT)
        for (const auto& room : NTableManager::GetRoom().entries())
            if (room.Type == ROOM_TYPE_EVENT && room.NextRoom == 0) return room;
    LogInfo("获取最后一个房间对象失败！");
    return {};
}

std::string NGameTableTools::GetRoomTemplateName(TableRow<NTableRoom> room) {
    const bool hasOwn = room && !GameUtils::IsConfigStringNull(room->RoomdialogName);
    return hasOwn ? room->RoomdialogName : "RoomDialog";
}

const RoomList& NGameTableTools::GetFestivalRooms(std::string_view festivalId) {
    static TableCache<std::unordered_map<std::string, RoomList>> rooms;
    // An unknown festival leaves its new entry empty, and later calls return that same empty list
    // without another lookup.
    const auto [found, isNew] = rooms->try_emplace(std::string(festivalId));
    if (!isNew) return found->second;
    if (const auto festival = NTableManager::GetFestivalByID(festivalId))
        found->second = RoomsOf(NTableManager::GetHouseByID(festival->FestivalHouseId));
    return found->second;
}
