/*
 * Measures progress in furnishing rooms by setting table rows against the player's record of his
 * houses. One part counts the furniture groups that matter for a room and turns its configured
 * milestones into a sorted list, from which the current step is read. Another follows the links
 * between rooms to find the next, the previous or the newest one. The last adds up open prices,
 * from a single group through a room to all main rooms, taking the player's record where a room is
 * unlocked and the plain table where it is not.
 */
#include "userdata/queries/RoomProgress.h"

#include <algorithm>
#include <stdexcept>

#include "core/text/StringUtils.h"
#include "engine/base/Log.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

static const NOwnedHousesData& Houses() { return NGameRuntime::UserData()->ownedHouses(); }

// A missing row throws instead of counting as false, so callers must look up both rows first, as
// GetFurnitureNextRoom does for the room.
bool NGameTableTools::CheckConditionRoomFurGroup(TableRow<NTableFurnitureGroup> group, TableRow<NTableRoom> room) {
    if (!group) throw std::invalid_argument("CheckConditionRoomFurGroup furGroup entry is null");
    if (!room) throw std::invalid_argument("CheckConditionRoomFurGroup room entry is null");
    return group->ShowType == 0 && (room->Type != ROOM_TYPE_MAIN || group->PriceType == coinFurniturePriceType);
}

int NGameTableTools::GetTotalFurGroups(int roomId, const std::function<bool(TableRow<NTableFurnitureGroup>)>& filter) {
    const auto& groups = GetFurGroupsByRoomId(roomId);
    // Without a filter the answer is 0, not the number of all groups.
    return filter ? static_cast<int>(std::count_if(groups.begin(), groups.end(), filter)) : 0;
}

// Counts all groups that matter for the room's progress, whether the player owns them or not. An
// unknown room gives 0.
int NGameTableTools::GetFurnitureNextRoom(int roomId) {
    const auto room = NTableManager::GetRoomByID(roomId);
    if (!room) return 0;
    return GetTotalFurGroups(roomId, [&](const auto& group) { return CheckConditionRoomFurGroup(group, room); });
}

int NGameTableTools::GetMaxBeautyValueForRoom(int roomId) {
    int beauty = 0;
    for (const auto& group : GetFurGroupsByRoomId(roomId)) {
        // Only one choice of a group can count, so the best is taken from each: choices worth 10,
        // 30 and 20 in one group and a single 5 in another add up to 35.
        int best = 0;
        for (int i = 0; i < group->SelectShowCount; ++i)
            if (const auto furniture = NTableManager::GetFurnitureByID(group->GetSelectShowByIndex(i)))
                best = std::max(best, furniture->Beauty);
        beauty += best;
    }
    return beauty;
}

// The groups that a milestone needs; -1: there is no such milestone.
static int GroupsFor(const std::string& milestone, int all) {
    // With 8 groups in all, "_comp" gives 8 and "3" gives 3, but "8" gives -1: a plain number must
    // stay below the total, since the full room has its own word.
    if (milestone == "_comp") return all;
    int count;
    return ParseLooseNumber(milestone, count) && count >= 1 && count < all ? count : -1;
}

std::vector<NGameTableTools::RoomProgress> NGameTableTools::GetRoomProgressList(Found<const NRoomData> room) {
    std::vector<RoomProgress> list;
    const auto entry = room ? room->entry() : nullptr;
    if (!entry) return list;
    const int all = room->ConditionalFurnitureNextRoom();
    // The step is the milestone's position in the table and survives the sort. With 8 groups, the
    // texts "_comp", "3" and "5" end up as counts 3, 5, 8 with steps 1, 2, 0. Invalid milestones
    // sort to the front with -1.
    for (int step = 0; step < entry->ProgressNumCount; ++step)
        list.push_back({GroupsFor(entry->GetProgressNumByIndex(step), all), step});
    std::stable_sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return a.count < b.count; });
    return list;
}

int NGameTableTools::GetRoomProgressIndex(Found<const NRoomData> room) {
    // Only an exact match counts: with milestones at 3 and 5, owning 4 groups gives -1. Without a
    // room the list is empty, so the room is not touched in the loop.
    for (const auto& [count, step] : GetRoomProgressList(room))
        if (count == room->ConditionalFurnitureOwnedCount()) return step;
    return -1;
}

TableRow<NTableRoom> NGameTableTools::GetRoomUnlockNextRoomEntry(int roomId) {
    const auto room = NTableManager::GetRoomByID(roomId);
    return room ? NTableManager::GetRoomByID(room->NextRoom) : nullptr;
}

// Searches backwards for the first other room whose NextPreRoomId names this one. If this room
// also names itself there, the link is circular; it is logged and no room is returned.
TableRow<NTableRoom> NGameTableTools::GetUnlockPreRoomEntry(int roomId) {
    const auto self = NTableManager::GetRoomByID(roomId);
    for (const auto& room : NTableManager::GetRoom().entries()) {
        if (room.NextPreRoomId != roomId || room.Id == roomId) continue;
        if (!self || self->NextPreRoomId != roomId) return room;
        LogError("findRoom Id:{0} RoomId:{1} NextPreRoomId circular reference", room.Id, roomId);
        return {};
    }
    return {};
}

int NGameTableTools::GetNewestEventRoom() {
    OrderedSet<int> visited;
    int newest = 0;
    auto room = NTableManager::GetRoomByID(102);  // the first one
    // Follows NextRoom as long as the rooms are unlocked. Add refuses a room seen before, which
    // ends the walk if the table's links form a ring. If the first room is still locked, the
    // answer is 0.
    while (room && Houses().isRoomUnlocked(room) && visited.Add(room->Id)) {
        newest = room->Id;
        room = NTableManager::GetRoomByID(room->NextRoom);
    }
    return newest;
}

std::vector<TableRow<NTableRoom>> NGameTableTools::GetRoomsForHouseId(int houseId, std::string_view roomType) {
    auto rooms = RoomsOf(NTableManager::GetHouseByID(houseId));
    std::erase_if(rooms, [&](const auto& room) { return room->Type != roomType; });
    return rooms;
}

// Counts unlocked rooms of every type, unlike GetAllRoomCount, which takes one type and leaves out
// rooms that are only foreshown.
int NGameTableTools::GetOwnedRoomCount() {
    const auto rooms = NTableManager::GetRoom().entries();
    return static_cast<int>(
        std::count_if(rooms.begin(), rooms.end(), [](const auto& room) { return Houses().isRoomUnlocked(room); }));
}

int NGameTableTools::GetAllRoomCount(std::string_view roomType) {
    const auto rooms = NTableManager::GetRoom().entries();
    return static_cast<int>(std::count_if(
        rooms.begin(), rooms.end(), [&](const auto& room) { return room.Type == roomType && room.IsForeshow == 0; }));
}

// Groups of other prices need not be decorated.
static bool IsLastRoomFinished(std::string_view roomType, int priceType) {
    // A last room that is not unlocked yet counts as unfinished, whatever its groups look like.
    const auto room = Houses().getUnlockedRoom(NGameTableTools::GetLastRoom(roomType));
    if (!room) return false;
    const auto& groups = room->furnitureGroups();
    return std::all_of(groups.begin(), groups.end(), [&](const auto& group) {
        const auto entry = group->entry();
        // A group of the given price type must be decorated and its selected look must be valid.
        // Groups without a table row do not hold the room back.
        return !entry || entry->PriceType != priceType || (group->decorated() && !group->selectShowIdInvalid());
    });
}

bool NGameTableTools::IfLastRoomFinish() { return IsLastRoomFinished(ROOM_TYPE_MAIN, coinFurniturePriceType); }
bool NGameTableTools::IfLastEventRoomFinish() {
    return IsLastRoomFinished(ROOM_TYPE_EVENT, eventCoinFurniturePriceType);
}

// What is still to be paid of one group; `owned`: the player's record of it, if he has one.
static int OpenPriceOf(TableRow<NTableFurnitureGroup> group, Found<const NFurnitureGroupData> owned, int priceType) {
    // The base price falls away once the group is decorated, and each extra look falls away once
    // it is owned. Looks are numbered from 1 in the player's record but from 0 in the table, hence
    // i + 1. A base of 100 with looks at 20 and 30, of which only the second is owned, leaves 120,
    // or 20 after decorating. Amounts in other currencies are skipped.
    int price = group->PriceType == priceType && !(owned && owned->decorated()) ? group->PriceNum : 0;
    for (int i = 0; i < group->ShowPriceTypeCount; ++i)
        if (group->GetShowPriceTypeByIndex(i) == priceType && !(owned && owned->hasOwnedSelectShowId(i + 1)))
            price += group->GetShowPriceNumByIndex(i);
    return price;
}

int NGameTableTools::GetRoomLockFurConsumeCurrencyNum(TableRow<NTableRoom> room, std::string_view roomType,
                                                      int priceType) {
    // The user data must be tested before Houses() is called, since that dereferences it. Rooms of
    // another type or only foreshown cost nothing here.
    if (!room || !NGameRuntime::UserData() || room->Type != roomType || room->IsForeshow != 0) return 0;
    int price = 0;
    if (const auto owned = Houses().getUnlockedRoom(room)) {
        for (const auto& group : owned->furnitureGroups())
            if (const auto entry = group->entry()) price += OpenPriceOf(entry, group.get(), priceType);
    } else {
        // A room not yet unlocked has no record, so its groups are charged in full.
        for (const auto& group : GetFurGroupsByRoomId(room->Id)) price += OpenPriceOf(group, {}, priceType);
    }
    return price;
}

OrderedMap<int, int> NGameTableTools::GetAllRoomLockFurConsumeCurrency(std::string_view roomType, int priceType) {
    OrderedMap<int, int> prices;
    if (!NGameRuntime::UserData()) return prices;
    // Each room gets an entry, also those of other types, whose price is 0.
    for (const auto& room : NTableManager::GetRoom().entries())
        prices.Set(room.Id, GetRoomLockFurConsumeCurrencyNum(room, roomType, priceType));
    return prices;
}

int NGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum() {
    int total = 0;
    // Only positive prices are added, so a negative entry cannot lower the total.
    for (const auto& [room, price] : GetAllRoomLockFurConsumeCurrency(ROOM_TYPE_MAIN, coinFurniturePriceType))
        total += std::max(price, 0);
    return total;
}
