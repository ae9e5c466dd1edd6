/*
 * Keeps the opened rooms of one house in the order in which they were added, with an index that
 * marks the room shown last. Table rows say which rooms exist, while a room's own record holds
 * what was reached in it, and the totals at the end are taken from those records. Opening and
 * resetting a room involve the owning home, because the room may lie in another house and gifts
 * are listed there. Adding a room leaves the index alone, so a new house has no current room until
 * setCurrentRoom picks one.
 */
#include "home/rooms/NHouseData.h"

#include <algorithm>

#include "home/rooms/HomeJson.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/HomeTables.h"
#include "userdata/queries/Home.h"

JsonNode NHouseData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(3);
    json.Add("houseId", m_houseId);
    json.Add("rooms", HomeJson::Write(m_rooms));
    json.Add("roomIndex", m_roomIndex);
    return json;
}

bool NHouseData::FromJson(const JsonNode& json) {
    m_houseId = static_cast<int>(json["houseId"].Integer(m_houseId));
    const bool isComplete = HomeJson::Read(m_rooms, *this, json["rooms"]);
    m_roomIndex = static_cast<int>(json["roomIndex"].Integer(m_roomIndex));
    // This can be checked once both rooms and index are read. An index outside the list, or a room
    // without a table row, falls back to 0 before Sift is handed the index.
    const auto current = currentRoom();
    if (!current || !current->entry()) m_roomIndex = FIRST_ROOM_INDEX;
    HomeJson::Sift(m_rooms, m_roomIndex, [](const auto&) { return true; });
    return isComplete;
}

// --- Its rooms ------------------------------------------------------------------------------------------------------

int NHouseData::totalRoomCount() const {
    // Positions are tried from 0 upward until one yields no id above 0: 11, 12, 13, 0 gives 3. A
    // house without a table row counts 0.
    const auto house = entry();
    int count = 0;
    while (house && house->GetRoomByIndex(count) > 0) ++count;
    return count;
}

std::string NHouseData::roomDesc() const {
    // The highest Order among the opened main rooms sets the limit, and table rows up to it count
    // whether opened or not. In house 5 with rows of Order 1 to 4 and main rooms 1 and 2 open, the
    // text is "(5-2)".
    int newest = 0;
    for (const auto& room : m_rooms)
        if (room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN)) newest = std::max(newest, room->entry()->Order);
    const auto house = entry();
    const auto rooms = house ? NGameTableTools::RoomsOf(house) : std::vector<TableRow<NTableRoom>>();
    const auto known =
        std::count_if(rooms.begin(), rooms.end(), [&](const auto& room) { return room->Order <= newest; });
    return Format("({0}-{1})", m_houseId, known);
}

Found<NRoomData> NHouseData::currentRoom() const {
    const bool isThere = m_roomIndex >= 0 && m_roomIndex < ownedRoomCount();
    return isThere ? m_rooms[m_roomIndex].get() : nullptr;
}

Found<NRoomData> NHouseData::newestRoom() const { return m_rooms.empty() ? nullptr : m_rooms.back().get(); }

Found<NRoomData> NHouseData::getUnlockedRoom(TableRow<NTableRoom> room) const {
    for (const auto& each : m_rooms)
        if (room && each->id() == room->Id) return each.get();
    return {};
}

Found<NFurnitureGroupData> NHouseData::GetFurGroupDataById(int groupId) const {
    for (const auto& room : m_rooms)
        if (const auto group = room->GetFurGroupDataById(groupId)) return group;
    return {};
}

// --- Changes --------------------------------------------------------------------------------------------------------

bool NHouseData::addRoom(bool needNotifyDataChange, int unlockRoomId, bool isNotifyNewRoomUnlocked) {
    if (unlockRoomId == NRoomData::INVALID_ROOM_ID) {
        const auto current = currentRoom();
        const auto row = current ? current->entry() : nullptr;
        if (row) unlockRoomId = row->NextRoom;
    }
    const auto room = NTableManager::GetRoomByID(unlockRoomId);
    const auto house = NGameTableTools::FindHouseForRoom(unlockRoomId);
    if (!room || !house) return false;
    // tryUnlockHouse comes back to addRoom, but of the house that has this room, so the ids match
    // there and the detour ends. True is returned whatever came of it, and the two notify flags of
    // this call are not passed on.
    if (house->Id != m_houseId) {
        m_ownedHousesData.tryUnlockHouse(house->Id, unlockRoomId);
        return true;
    }
    // A room that is open already counts as success, without a second record or an event.
    if (m_ownedHousesData.isRoomUnlocked(room)) return true;
    NRoomData& opened = *m_rooms.emplace_back(std::make_unique<NRoomData>(*this, unlockRoomId));
    if (needNotifyDataChange) m_ownedHousesData.notifyDataChange();
    if (isNotifyNewRoomUnlocked) m_ownedHousesData.notifyNewRoomUnlocked(opened);
    return true;
}

bool NHouseData::setCurrentRoom(TableRow<NTableRoom> room, bool isNotifyDataChange) {
    for (int i = 0; i < ownedRoomCount(); ++i) {
        if (!room || m_rooms[i]->id() != room->Id) continue;
        // The index moves even when no report is wanted; a report also needs a real change of
        // room.
        if (std::exchange(m_roomIndex, i) != i && isNotifyDataChange) m_ownedHousesData.notifyDataChange();
        return true;
    }
    return false;
}

void NHouseData::resetCurrentRoom() {
    const auto room = currentRoom();
    // Read before the reset, which destroys this record and the flag with it.
    const bool isReturn = room && room->IsRoomReturn();
    if (const auto fresh = m_ownedHousesData.ResetRoomData(room, false)) fresh->ChangeRoomReturn(isReturn);
}

void NHouseData::AddRoomFromData(std::unique_ptr<NRoomData> room) {
    const auto isSame = [&](const auto& own) { return own->id() == room->id(); };
    // A duplicate is dropped: the record that came in is destroyed together with the parameter.
    if (std::any_of(m_rooms.begin(), m_rooms.end(), isSame)) return;
    room->SetOwnedHouse(*this);
    m_rooms.push_back(std::move(room));
}

Found<NRoomData> NHouseData::RenewRoom(int roomId) {
    for (auto& room : m_rooms) {
        if (room->id() != roomId) continue;
        // The new record takes the same slot, so the order of rooms and m_roomIndex stay valid.
        // Pointers to the old record do not.
        room = std::make_unique<NRoomData>(*this, roomId);
        return room.get();
    }
    return {};
}

// --- How far it is --------------------------------------------------------------------------------------------------

template <class Value>
static int Sum(const NHouseData::Rooms& rooms, Value value) {
    int sum = 0;
    for (const auto& room : rooms) sum += (*room.*value)();
    return sum;
}
// Starting at 0 makes 0 the result for a house without rooms. Values of 40, 75 and 60 give 75,
// where Sum gives 175.
template <class Value>
static int Highest(const NHouseData::Rooms& rooms, Value value) {
    int highest = 0;
    for (const auto& room : rooms) highest = std::max(highest, (*room.*value)());
    return highest;
}

int NHouseData::beautyValue() const { return Sum(m_rooms, &NRoomData::beautyValue); }
int NHouseData::highestRoomBeauty() const { return Highest(m_rooms, &NRoomData::beautyValue); }
int NHouseData::HighestRoomFurnitureOwnedCount() const {
    return Highest(m_rooms, &NRoomData::ConditionalFurnitureOwnedCount);
}
int NHouseData::highestRoomOwnedFurGroupCount() const {
    // A loop of its own, since Highest calls its member without arguments and this one takes a
    // flag.
    int highest = 0;
    for (const auto& room : m_rooms) highest = std::max(highest, room->GetOwnedFurGroupCount(true));
    return highest;
}
int NHouseData::FurnitureOwnedCount() const { return Sum(m_rooms, &NRoomData::ConditionalFurnitureOwnedCount); }
int NHouseData::GetWealthValue() const { return Sum(m_rooms, &NRoomData::GetWealthValue); }
