#pragma once

#include <functional>

#include "core/records/OrderedMap.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class NRoomData;

// How far the player has come in furnishing rooms, and which room comes next.
namespace NGameTableTools {

// Whether a group counts for a room's progress: it is always shown, and in a main room it is sold for coins.
bool CheckConditionRoomFurGroup(TableRow<NTableFurnitureGroup> group, TableRow<NTableRoom> room);
int GetTotalFurGroups(int roomId, const std::function<bool(TableRow<NTableFurnitureGroup>)>& filter);
int GetFurnitureNextRoom(int roomId);
int GetMaxBeautyValueForRoom(int roomId);

// The milestones of a room: how many groups they need, and their number.
struct RoomProgress {
    int count = 0, step = 0;
};
std::vector<RoomProgress> GetRoomProgressList(Found<const NRoomData> room);
int GetRoomProgressIndex(Found<const NRoomData> room);  // the one just reached; -1: none

TableRow<NTableRoom> GetRoomUnlockNextRoomEntry(int roomId);
TableRow<NTableRoom> GetUnlockPreRoomEntry(int roomId);
int GetNewestEventRoom();
std::vector<TableRow<NTableRoom>> GetRoomsForHouseId(int houseId, std::string_view roomType);
int GetOwnedRoomCount();
int GetAllRoomCount(std::string_view roomType);
bool IfLastRoomFinish();
bool IfLastEventRoomFinish();

// What is still to be paid for the rest of the furniture.
int GetRoomLockFurConsumeCurrencyNum(TableRow<NTableRoom> room, std::string_view roomType, int priceType);
OrderedMap<int, int> GetAllRoomLockFurConsumeCurrency(std::string_view roomType, int priceType);  // by room
int GetAllMainRoomLockFurConsumeCoinTotalNum();

}  // namespace NGameTableTools
