#pragma once

#include "tables/NTableManager.h"

// Houses, their rooms, the furniture groups in them, and their styles.
namespace NGameTableTools {

inline constexpr const char *HOUSE_TYPE_MAIN = "main", *HOUSE_TYPE_FESTIVASL = "festival", *HOUSE_TYPE_PET = "pet";
inline constexpr const char *ROOM_TYPE_MAIN = "main", *ROOM_TYPE_EVENT = "event", *ROOM_TYPE_FESTIVAL = "festival",
                            *ROOM_TYPE_PET = "pet";
inline constexpr int coinFurniturePriceType = 0, eventCoinFurniturePriceType = 3;

TableRow<NTableFurnitureGroup> FindGroupForFurniture(int furnitureId);
TableRow<NTableRoom> FindRoomForFurnitureGroup(int groupId);  // throws for an unknown group
TableRow<NTableHouse> FindHouseForRoom(int roomId);
std::vector<TableRow<NTableRoom>> RoomsOf(TableRow<NTableHouse> house);
int GetRoomIndexOfHouse(int houseId, int roomId);  // -1: it is in another house

const std::vector<TableRow<NTableFurnitureGroup>>& GetFurGroupsByRoomId(int roomId);
int GetFurGroupCount(int roomId);
bool HasPreFurGroups(TableRow<NTableFurnitureGroup> group);  // others must be decorated before
bool IsFurnitureGroupDefault(int groupId);                   // one of the four that a room begins with
bool IsSpecialPriceType(TableRow<NTableFurnitureGroup> group);
// False, and both values unchanged, when no group offers it.
bool GetFurnitureShowPriceInfo(int furnitureId, int& priceType, int& price);

TableRow<NTableRoom> GetUnlockSelfRoomEntry(int roomId);  // the room before it
TableRow<NTableRoom> GetLatestRoom();
TableRow<NTableRoom> GetLastRoom(std::string_view roomType);
std::string GetRoomTemplateName(TableRow<NTableRoom> room);
const std::vector<TableRow<NTableRoom>>& GetFestivalRooms(std::string_view festivalId);

}  // namespace NGameTableTools
