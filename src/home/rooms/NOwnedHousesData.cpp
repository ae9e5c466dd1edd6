/*
 * Holds the opened houses of one home in the order of opening, an index for the house shown last,
 * and the ids of furniture that was given rather than bought. Opening runs from tryUnlockRoom
 * through forceUnlockRoom and addHouse to the house's addRoom, which comes back here when the room
 * lies in another house. Two orders live side by side: the lists follow the time of opening, the
 * sorted rows follow the Order column of the tables. Changes reach the save through the notify
 * methods, which do nothing when the home has none.
 */
#include "home/rooms/NOwnedHousesData.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "engine/base/Contains.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/rooms/HomeJson.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

using namespace NGameTableTools;

DESCRIBE(NOwnedHousesData) {}

JsonNode NOwnedHousesData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(8);
    json.Add("houses", HomeJson::Write(m_houses));
    json.Add("houseIndex", m_houseIndex);
    json.Add("ownedFurnitureGroupIds", HomeJson::WriteNumbers(m_ownedFurnitureGroupIds));
    json.Add("ownedFurnitureIds", HomeJson::WriteNumbers(m_ownedFurnitureIds));
    // The four values from here on are derived and FromJson does not read them back. House and
    // room can differ in whether they exist: a house whose only social rooms are event rooms gives
    // its id, yet -1 for the room while the challenge feature is off.
    const auto house = SocialNewestHouse();
    const auto room = SocialNewestRoom();
    json.Add("newestRoomBeautyValue", room ? room->beautyValue() : -1);
    json.Add("newestRoomFurnitureOwnedCount", room ? room->ConditionalFurnitureOwnedCount() : -1);
    json.Add("newestHouseId", house ? house->id() : -1);
    json.Add("newestRoomId", room ? room->id() : -1);
    return json;
}

bool NOwnedHousesData::FromJson(const JsonNode& json) {
    bool isComplete = HomeJson::Read(m_houses, *this, json["houses"]);
    m_houseIndex = static_cast<int>(json["houseIndex"].Integer(m_houseIndex));
    // GetCurHouse and not currentHouse, which could open a first house in the middle of reading.
    const auto current = GetCurHouse();
    if (!current || !current->entry()) m_houseIndex = 0;
    // In a house without rooms nobody could live.
    HomeJson::Sift(m_houses, m_houseIndex, [](const auto& house) { return !house.RoomDatas().empty(); });
    // Last: a group that was given as a whole keeps its own state in its room.
    isComplete &= HomeJson::ReadNumbers(m_ownedFurnitureGroupIds, json["ownedFurnitureGroupIds"]);
    // The &= form runs the read even after an earlier one has failed; a short-circuiting && would
    // skip it and leave the list unread.
    isComplete &= HomeJson::ReadNumbers(m_ownedFurnitureIds, json["ownedFurnitureIds"]);
    return isComplete;
}

void NOwnedHousesData::FixFestivalHousesForOldUser() {
    const auto old = std::find_if(m_houses.begin(), m_houses.end(),
                                  [](const auto& house) { return house->id() == OLD_FESTIVAL_HOUSE; });
    if (old == m_houses.end()) return;
    // The current room is remembered by its table row, since house and room indexes lose their
    // meaning once the rooms are spread out.
    const auto room = GetCurRoom();
    const auto current = room ? room->entry() : nullptr;
    // The old house is taken out of the list before its rooms are handed on. Otherwise HouseOf
    // could return that same house for a room without a table house, and the room would go down
    // with it. Now such a room gets a new house under the old id, at the end of the list.
    const std::unique_ptr<NHouseData> shared = std::move(*old);
    m_houses.erase(old);
    for (auto& each : shared->TakeRooms()) {
        const auto row = FindHouseForRoom(each->id());
        HouseOf(row ? row->Id : OLD_FESTIVAL_HOUSE).AddRoomFromData(std::move(each));  // none may be lost
    }
    // setCurrentRoom writes the index only when it finds the room. Without this 0, a failed search
    // would leave an index that was meant for the list before the erase.
    m_houseIndex = 0;
    setCurrentRoom(current);
}

// --- Houses ---------------------------------------------------------------------------------------------------------

Found<NHouseData> NOwnedHousesData::GetCurHouse() const {
    // Besides -1, this catches an index that points past the end, such as 0 while there are no
    // houses.
    const bool isThere = m_houseIndex >= 0 && m_houseIndex < static_cast<int>(m_houses.size());
    return isThere ? m_houses[m_houseIndex].get() : nullptr;
}

Found<NHouseData> NOwnedHousesData::currentHouse() {
    // Both conditions count: with no houses but an index of 0, nothing is opened and the result is
    // none.
    if (m_houses.empty() && m_houseIndex == INVALID_HOUSE_INDEX) addFirstHouse();
    return GetCurHouse();
}

Found<NHouseData> NOwnedHousesData::newestHouse() const { return m_houses.empty() ? nullptr : m_houses.back().get(); }

Found<NHouseData> NOwnedHousesData::newestMainHouse() const {
    Found<NHouseData> newest;
    // Newest here means the highest Order in the table, not the latest opening: main houses opened
    // with Order 3, 5, 4 give the one with 5. As the search starts at 0 and wants more than that,
    // a row with Order 0 is not picked, and of equal ones the first opened stays.
    int order = 0;
    for (const auto& house : m_houses) {
        const auto row = house->entry();
        if (!row || row->HouseType != HOUSE_TYPE_MAIN || row->IsForeshow != 0 || row->Order <= order) continue;
        newest = house.get();
        order = row->Order;
    }
    return newest;
}

Found<NHouseData> NOwnedHousesData::getUnlockedHouse(TableRow<NTableHouse> house) const {
    for (const auto& each : m_houses)
        if (house && each->id() == house->Id) return each.get();
    return {};
}

bool NOwnedHousesData::isHouseForFestival(TableRow<NTableHouse> house) {
    // One festival room is enough to make it a festival house. A null row gives an empty list and
    // so false.
    const auto rooms = house ? RoomsOf(house) : std::vector<TableRow<NTableRoom>>();
    return std::any_of(rooms.begin(), rooms.end(), [](const auto& room) { return room->Type == ROOM_TYPE_FESTIVAL; });
}

// Of several the last one counts.
TableRow<NTableHouse> NOwnedHousesData::getHouseContainingRoom(TableRow<NTableRoom> room) {
    TableRow<NTableHouse> found;
    // No early exit: the walk goes up by Order, so a later house replaces an earlier find and the
    // one with the highest Order remains.
    for (const auto& house : sortedEntries())
        if (room && GetRoomIndexOfHouse(house->Id, room->Id) >= 0) found = house;
    return found;
}

// --- Rooms ----------------------------------------------------------------------------------------------------------

Found<NRoomData> NOwnedHousesData::getUnlockedRoom(TableRow<NTableRoom> room) const {
    for (const auto& house : m_houses)
        if (const auto found = house->getUnlockedRoom(room)) return found;
    return {};
}

// Through currentHouse this may open the first house and send its events. GetCurRoom only looks.
Found<NRoomData> NOwnedHousesData::currentRoom() {
    const auto house = currentHouse();
    return house ? house->currentRoom() : nullptr;
}
Found<NRoomData> NOwnedHousesData::GetCurRoom() const {
    const auto house = GetCurHouse();
    return house ? house->currentRoom() : nullptr;
}

int NOwnedHousesData::GetCurrentRoomId() {
    const auto room = currentRoom();
    // The fallback 1 is the id of the room that addFirstHouse opens.
    return room ? room->id() : 1;
}

// The last room of the last opened house. If house B was opened after A and then another room in
// A, the answer is still the last one of B.
Found<NRoomData> NOwnedHousesData::newestRoom() const {
    const auto house = newestHouse();
    return house ? house->newestRoom() : nullptr;
}

// Only the house is chosen by type; its last opened room is returned whatever type that has.
Found<NRoomData> NOwnedHousesData::newestMainRoom() const {
    const auto house = newestMainHouse();
    return house ? house->newestRoom() : nullptr;
}

std::vector<Found<NRoomData>> NOwnedHousesData::GetAllUnlockRoomDatas() const {
    std::vector<Found<NRoomData>> rooms;
    // Backwards through the houses, and backwards through the rooms of each: A with rooms 1 and 2,
    // then B with room 3, gives 3, 2, 1. MainNewRoomData relies on this order when it takes the
    // first match.
    for (auto house = m_houses.rbegin(); house != m_houses.rend(); ++house)
        for (auto room = (*house)->RoomDatas().rbegin(); room != (*house)->RoomDatas().rend(); ++room)
            rooms.push_back(room->get());
    return rooms;
}

Found<NRoomData> NOwnedHousesData::MainNewRoomData() const {
    for (const auto room : GetAllUnlockRoomDatas())
        if (room->IsOfType(ROOM_TYPE_MAIN)) return room;
    return {};
}

bool NOwnedHousesData::setCurrentRoom(TableRow<NTableRoom> room) {
    for (int i = 0; i < static_cast<int>(m_houses.size()); ++i) {
        // The house that has the room moves its own index and reports that itself; houses asked
        // before it stay as they were. A switch to another house is then reported separately, so
        // one call can report twice.
        if (!m_houses[i]->setCurrentRoom(room)) continue;
        if (std::exchange(m_houseIndex, i) != i) notifyDataChange();
        return true;
    }
    return false;
}

void NOwnedHousesData::setFirstRoomAsCurrentOne() {
    // This is the first room by the tables. When it is not open, the current room stays.
    if (const auto rooms = sortedRoomEntries(); !rooms.empty()) setCurrentRoom(rooms.front());
}

// Stable, so rows with the same Order keep the sequence in which they came from the table and the
// result does not vary between calls.
template <class Row>
static std::vector<Row> InOrder(std::vector<Row> rows) {
    std::stable_sort(rows.begin(), rows.end(), [](const Row& a, const Row& b) { return a->Order < b->Order; });
    return rows;
}

std::vector<TableRow<NTableHouse>> NOwnedHousesData::sortedEntries() {
    std::vector<TableRow<NTableHouse>> houses;
    for (const auto& house : NTableManager::GetHouse().entries()) houses.push_back(house);
    return InOrder(std::move(houses));
}

// House order comes first, room order counts within a house. If the first house has rooms of Order
// 1 and 2, a room of Order 1 in the second house stands third. The list is built anew at each
// call.
std::vector<TableRow<NTableRoom>> NOwnedHousesData::sortedRoomEntries() {
    std::vector<TableRow<NTableRoom>> all;
    for (const auto& house : sortedEntries())
        for (const auto& room : InOrder(RoomsOf(house))) all.push_back(room);
    return all;
}

int NOwnedHousesData::getRoomIndex(TableRow<NTableRoom> room) {
    const auto rooms = sortedRoomEntries();
    for (int i = 0; i < static_cast<int>(rooms.size()); ++i)
        if (room && rooms[i]->Id == room->Id) return i;
    return -1;
}

Found<NRoomData> NOwnedHousesData::getPreviousRoomData(TableRow<NTableRoom> room) const {
    const int index = getRoomIndex(room);
    // Above 0 rules out two cases: the first room, which has none before it, and -1 for a room in
    // no house. The room before may lie in the preceding house.
    return index > 0 ? getUnlockedRoom(sortedRoomEntries()[index - 1]) : nullptr;
}

// NextRoom links the rooms into a chain, and 0 marks its end.
bool NOwnedHousesData::isRoomTheLastOne(TableRow<NTableRoom> room) { return room && room->NextRoom == 0; }

// --- New ones -------------------------------------------------------------------------------------------------------

bool NOwnedHousesData::CheckRoomCanUnlock(TableRow<NTableRoom> room) const {
    // Foreshow rooms stay shut whatever else is met, and an open room cannot be opened again.
    if (!room || room->IsForeshow == 1 || isRoomUnlocked(room)) return false;
    const std::string festivalId = room->Type == ROOM_TYPE_FESTIVAL ? GetFestivalIdForRoomId(room->Id) : "";
    if (!festivalId.empty()) {
        // The first room of a festival opens with the player's level.
        if (NFestivalHelper::GetFestivalFirstRoomId(festivalId) == room->Id) {
            const auto festival = NTableManager::GetFestivalByID(festivalId);
            // The first room has no other condition than the level, not even that the festival is
            // still running, since this comes before the check for expiry. A home without a save
            // gets false.
            return festival && m_userData && m_userData->GetLevel() >= festival->Level;
        }
        // For a later room of an expired festival the return event decides alone, and the
        // conditions of the room before are not asked. While the festival runs, the room goes on
        // to the ordinary check below.
        if (NFestivalHelper::IsFestivalExpired(festivalId))
            return NHouseReturnHelper::IsEventOpenOrPlay() && NHouseReturnHelper::GetCurFestivalId() == festivalId;
    }
    // The conditions are asked of the room that comes before, not of the one to be opened. If that
    // one is locked or there is none, the answer is false, which is why the very first room has to
    // come through addFirstHouse or by force.
    const auto before = getUnlockedRoom(GetUnlockSelfRoomEntry(room->Id));
    return before && before->IsBeautyEnough() && before->IsLevelEnough() && before->IsPreRoomConditionEnough();
}

bool NOwnedHousesData::isPreRoomUnlockState(TableRow<NTableRoom> room) const {
    // Two cases in one: a null row gives false, a row that names no other room gives true.
    if (!room || room->NextPreRoomId == 0) return static_cast<bool>(room);
    const auto before = getUnlockedRoom(NTableManager::GetRoomByID(room->NextPreRoomId));
    // The minimum itself is enough: with NextPreRoomMinBeauty at 50, a beauty of 50 passes and 49
    // does not.
    return before && before->beautyValue() >= room->NextPreRoomMinBeauty;
}

bool NOwnedHousesData::isNextRoomUnlocked() {
    const auto room = currentRoom();
    const auto row = room ? room->entry() : nullptr;
    // At the end of the chain no open room matches NextRoom, so the answer is false.
    return row && isRoomUnlocked(NTableManager::GetRoomByID(row->NextRoom));
}

void NOwnedHousesData::tryUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked) {
    if (CheckRoomCanUnlock(unlockRoomId)) forceUnlockRoom(unlockRoomId, needNotifyDataChange, isNotifyNewRoomUnlocked);
}

void NOwnedHousesData::forceUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked) {
    const auto room = NTableManager::GetRoomByID(unlockRoomId);
    // Even force does not open a foreshow room. An id without a room row passes here, but addHouse
    // or addRoom then turns it away.
    if (room && room->IsForeshow == 1) return;
    addHouse(FindHouseForRoom(unlockRoomId), unlockRoomId, needNotifyDataChange, isNotifyNewRoomUnlocked);
}

void NOwnedHousesData::tryUnlockHouse(int houseId, int unlockRoomId) {
    // The room does not report a data change here, because addHouse does so at its end.
    addHouse(NTableManager::GetHouseByID(houseId), unlockRoomId, false, true);
}

// A new house goes to the end of the list, which the newest-house lookups and
// notifyNewHouseUnlocked count on. It has no rooms yet: the caller must fill it or take it out
// again. The reference stays good when the list grows, as the houses lie on the heap.
NHouseData& NOwnedHousesData::HouseOf(int houseId) {
    for (const auto& house : m_houses)
        if (house->id() == houseId) return *house;
    return *m_houses.emplace_back(std::make_unique<NHouseData>(*this, houseId));
}

void NOwnedHousesData::addHouse(TableRow<NTableHouse> entry, int unlockRoomId, bool needNotifyDataChange,
                                bool isNotifyNewRoomUnlocked) {
    if (!entry) return;
    // Must be asked before HouseOf, which creates the house and would make the answer false.
    const bool isNew = !isHouseUnlocked(entry);
    if (!HouseOf(entry->Id).addRoom(needNotifyDataChange, unlockRoomId, isNotifyNewRoomUnlocked)) {
        // The house just made is the last one, so pop_back removes exactly that. A house that was
        // there before is kept.
        if (isNew) m_houses.pop_back();  // nobody could live there
        return;
    }
    // The first house becomes the current one; later ones leave the index where it is.
    if (m_houses.size() == 1) m_houseIndex = 0;
    // By now addRoom has announced the room, so listeners hear of the room first, then of the
    // house, then of the data change. The last comes even if the room was open before.
    if (isNew) notifyNewHouseUnlocked();
    notifyDataChange();
}

// This comes by itself: it must not outweigh what the player has on another device.
void NOwnedHousesData::addFirstHouse() {
    const auto room = NTableManager::GetRoomByID(1);
    const auto house = room ? FindHouseForRoom(room->Id) : nullptr;
    if (!house || !m_houses.empty()) return;
    // Set before addRoom sends its event, so that a listener asking for the current house finds
    // this one.
    m_houseIndex = 0;
    NHouseData& first = HouseOf(house->Id);
    first.addRoom(false, room->Id, true);
    // No change is reported, here or in addRoom; RecoveredEvent at the end takes the place of
    // notifyDataChange.
    first.setCurrentRoom(room, false);
    notifyNewHouseUnlocked();
    if (m_userData) m_userData->RecoveredEvent();
}

Found<NRoomData> NOwnedHousesData::ResetRoomData(Found<NRoomData> room, bool isNotifyChange) {
    if (!room) return {};
    // Copied, because RenewRoom destroys the record that room points to. Callers must go on with
    // the returned one.
    const int roomId = room->id();
    // Gifts are listed in the home and not in the room's record, so a fresh record alone would
    // leave them owned. The ids are gathered first, since the erasing below changes the very lists
    // they are read from.
    const auto given = GetRoomOwnedFurnitureGroupIds(roomId), givenFurniture = GetRoomOwnedFurnitureIds(roomId);
    std::erase_if(m_ownedFurnitureGroupIds, [&](int id) { return Contains(given, id); });
    std::erase_if(m_ownedFurnitureIds, [&](int id) { return Contains(givenFurniture, id); });
    if (isNotifyChange) notifyDataChange();
    for (const auto& house : m_houses)
        if (const auto fresh = house->RenewRoom(roomId)) return fresh;
    return {};
}

// --- Furniture ------------------------------------------------------------------------------------------------------

Found<NFurnitureGroupData> NOwnedHousesData::GetFurGroupDataById(int groupId) const {
    for (const auto& house : m_houses)
        if (const auto group = house->GetFurGroupDataById(groupId)) return group;
    return {};
}

bool NOwnedHousesData::ownedFurnitureGroup(int groupId) const { return Contains(m_ownedFurnitureGroupIds, groupId); }
bool NOwnedHousesData::ownedFurniture(int furnitureId) const { return Contains(m_ownedFurnitureIds, furnitureId); }

void NOwnedHousesData::obtainFurnitureGroup(TableRow<NTableFurnitureGroup> group, const std::string& slot) {
    // A second gift of the same group is ignored without an event. Whether its room is open is not
    // asked.
    if (!group || ownedFurnitureGroup(group->Id)) return;
    // Recorded before the event, so a listener that checks ownedFurnitureGroup already gets true.
    m_ownedFurnitureGroupIds.push_back(group->Id);
    notifyObtainFurnitureGroup(group->Id, true, slot);
    notifyDataChange();
}

void NOwnedHousesData::obtainFurniture(TableRow<NTableFurniture> furniture, bool isWatchingVideo,
                                       const std::string& slot) {
    if (!furniture || ownedFurniture(furniture->Id)) return;
    m_ownedFurnitureIds.push_back(furniture->Id);
    notifyObtainFurniture(furniture->Id, true, isWatchingVideo, slot);
    notifyDataChange();
}

std::vector<int> NOwnedHousesData::GetRoomOwnedFurnitureGroupIds(int roomId) const {
    std::vector<int> ids;
    for (const int id : m_ownedFurnitureGroupIds)
        if (const auto group = NTableManager::GetFurnitureGroupByID(id); group && group->RoomId == roomId)
            ids.push_back(id);
    return ids;
}

std::vector<int> NOwnedHousesData::GetRoomOwnedFurnitureIds(int roomId) const {
    std::vector<int> ids;
    for (const int id : m_ownedFurnitureIds)
        if (const auto group = FindGroupForFurniture(id); group && group->RoomId == roomId) ids.push_back(id);
    return ids;
}

// --- How far he is --------------------------------------------------------------------------------------------------

int NOwnedHousesData::beautyValue() const {
    int beauty = 0;
    for (const auto& house : m_houses) beauty += house->beautyValue();
    return beauty;
}
int NOwnedHousesData::beautyValueOfNewestRoom() const {
    const auto room = newestRoom();
    return room ? room->beautyValue() : 0;
}
int NOwnedHousesData::highestRoomBeauty() const {
    int highest = 0;
    for (const auto& house : m_houses) highest = std::max(highest, house->highestRoomBeauty());
    return highest;
}
int NOwnedHousesData::highestRoomOwnedFurGroupCount() const {
    int highest = 0;
    for (const auto& house : m_houses) highest = std::max(highest, house->highestRoomOwnedFurGroupCount());
    return highest;
}
int NOwnedHousesData::GetWealthValue() const {
    int wealth = 0;
    for (const auto& house : m_houses) wealth += house->GetWealthValue();
    return wealth;
}

bool NOwnedHousesData::IsPhotoOpen() const {
    const auto feature = NGameRuntime::Feature();
    const auto config = NGameRuntime::GameConfig();
    if (!feature || !config) return false;
    // The feature switch picks the measure: beauty or the number of owned groups. Either way a
    // single room must reach the limit: at 100, two rooms with a beauty of 60 each are not enough.
    return feature->IsBeautyOn == 1 ? highestRoomBeauty() >= config->HideUiUnlockFurGroup
                                    : highestRoomOwnedFurGroupCount() >= config->HideUiUnlockFurGroupAmount;
}

// The last room for which the condition holds.
template <class Condition>
static Found<NRoomData> LastRoom(const NHouseData& house, Condition condition) {
    // The search runs backwards, so the first hit is the room opened last. Rooms without a table
    // row are passed over.
    const auto& rooms = house.RoomDatas();
    const auto room = std::find_if(rooms.rbegin(), rooms.rend(), [&](const auto& room) {
        const auto entry = room->entry();
        return entry && condition(entry->Type);
    });
    return room == rooms.rend() ? nullptr : room->get();
}

// Event rooms pass here; SocialNewestRoom is stricter about them.
static bool IsSocial(std::string_view roomType) { return roomType != ROOM_TYPE_FESTIVAL && roomType != ROOM_TYPE_PET; }

Found<NHouseData> NOwnedHousesData::SocialNewestHouse() const {
    for (auto house = m_houses.rbegin(); house != m_houses.rend(); ++house)
        if (LastRoom(**house, IsSocial)) return house->get();
    return {};
}

Found<NRoomData> NOwnedHousesData::SocialNewestRoom() const {
    const auto house = SocialNewestHouse();
    if (!house) return {};
    const auto feature = NGameRuntime::Feature();
    const bool withEventRooms = feature && feature->IsChallenge == 1;
    // The search stays in the house found above. If that has only event rooms and the feature is
    // off, the result is none, even when an earlier house has a main room.
    return LastRoom(
        *house, [&](std::string_view type) { return IsSocial(type) && (withEventRooms || type != ROOM_TYPE_EVENT); });
}

// --- What the records report ----------------------------------------------------------------------------------------

void NOwnedHousesData::notifyDataChange() const {
    if (m_userData) m_userData->NotifyDataChange();
}
void NOwnedHousesData::notifyUnlockAFurnitureGroup(NFurnitureGroupData& group) const {
    if (m_userData) m_userData->UnlockAFurnitureGroupEvent(group);
}
void NOwnedHousesData::notifyCurRoomBeautyChanged() const {
    if (m_userData) m_userData->CurRoomBeautyChangedEvent();
}
void NOwnedHousesData::notifyNewRoomUnlocked(NRoomData& room) const {
    // The second argument is the room before it in the game's order, not the one opened before,
    // and none while that is locked.
    if (m_userData) m_userData->NewRoomUnlockedEvent(room, getPreviousRoomData(room.entry()));
}
void NOwnedHousesData::notifyNewHouseUnlocked() const {
    // Here the order of opening decides: the house before is the last but one, and none for the
    // first. The new house must already be at the end of the list when this is called.
    const auto before = m_houses.size() > 1 ? m_houses[m_houses.size() - 2].get() : nullptr;
    if (m_userData) m_userData->NewHouseUnlockedEvent(*m_houses.back(), before);
}
void NOwnedHousesData::notifyObtainFurnitureGroup(int groupId, bool isSpecial, const std::string& slot) const {
    if (m_userData) m_userData->ObtainFurnitureGroupEvent(groupId, isSpecial, slot);
}
void NOwnedHousesData::notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo,
                                             const std::string& slot) const {
    if (m_userData) m_userData->ObtainFurnitureEvent(furnitureId, isSpecial, isWatchingVideo, slot);
}
void NOwnedHousesData::notifyRoomDecoratedMark(NRoomData& room) const {
    if (m_userData) m_userData->RoomDecoratedMarkEvent(room);
}

// Only what the player himself does counts, not what is found in a copy of his save.
void NOwnedHousesData::CountForAchievement(EAchievementType type, const std::string& parameter) const {
    // The save is tested first because a friend's home has none. Each call counts for one.
    if (m_userData && m_userData->IsPlayers())
        NEventManager::Instance()->Send(
            AchievementAction{.type = type, .prama1 = parameter, .count = 1, .notify = true});
}
