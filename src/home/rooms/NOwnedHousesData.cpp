#include "home/rooms/NOwnedHousesData.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/rooms/HomeJson.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

DESCRIBE(NOwnedHousesData) {}

JsonNode NOwnedHousesData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(8);
    json.Add("houses", HomeJson::Write(list));
    json.Add("houseIndex", houseIndex);
    json.Add("ownedFurnitureGroupIds", HomeJson::WriteNumbers(ownedGroupIds));
    json.Add("ownedFurnitureIds", HomeJson::WriteNumbers(ownedFurnitureIds));
    const auto house = SocialNewestHouse();
    const auto room = SocialNewestRoom();
    json.Add("newestRoomBeautyValue", room ? room->beautyValue() : -1);
    json.Add("newestRoomFurnitureOwnedCount", room ? room->ConditionalFurnitureOwnedCount() : -1);
    json.Add("newestHouseId", house ? house->id() : -1);
    json.Add("newestRoomId", room ? room->id() : -1);
    return json;
}

bool NOwnedHousesData::FromJson(const JsonNode& json) {
    houseIndex = static_cast<int>(json["houseIndex"].Integer(houseIndex));
    bool isComplete = HomeJson::Read(list, *this, json["houses"]);
    isComplete &= HomeJson::ReadNumbers(ownedGroupIds, json["ownedFurnitureGroupIds"]);
    isComplete &= HomeJson::ReadNumbers(ownedFurnitureIds, json["ownedFurnitureIds"]);
    return isComplete;
}

Found<NRoomData> NOwnedHousesData::getUnlockedRoom(TableRow<NTableRoom> room) const {
    if (!room) return {};
    for (const auto& house : list)
        for (const auto& each : house->RoomDatas())
            if (each->id() == room->Id) return each.get();
    return {};
}

bool NOwnedHousesData::isHouseUnlocked(TableRow<NTableHouse> house) const {
    return house && std::any_of(list.begin(), list.end(), [&](const auto& each) { return each->id() == house->Id; });
}

std::vector<Found<NRoomData>> NOwnedHousesData::GetAllUnlockRoomDatas() const {
    std::vector<Found<NRoomData>> rooms;
    for (auto house = list.rbegin(); house != list.rend(); ++house)
        for (auto room = (*house)->RoomDatas().rbegin(); room != (*house)->RoomDatas().rend(); ++room)
            rooms.push_back(room->get());
    return rooms;
}

Found<NHouseData> NOwnedHousesData::currentHouse() const {
    return houseIndex >= 0 && houseIndex < static_cast<int>(list.size()) ? list[houseIndex].get() : nullptr;
}

// The first room of a festival opens with the player's level, the others once the festival comes back to him.
static bool CheckRoomCanUnlock(TableRow<NTableRoom> room, int level) {
    const auto festival = NTableManager::GetFestivalByID(NGameTableTools::GetFestivalIdForRoomId(room->Id));
    if (!festival || room->IsForeshow == 1) return false;
    if (NGameTableTools::GetFestivalRooms(festival->Id).front()->Id == room->Id) return level >= festival->Level;
    return NHouseReturnHelper::IsEventOpenOrPlay() && NHouseReturnHelper::GetCurFestivalId() == festival->Id;
}

bool NOwnedHousesData::tryUnlockRoom(int roomId, bool notifyChange, bool announceNewRoom) {
    const auto row = NTableManager::GetRoomByID(roomId);
    const auto houseRow = NGameTableTools::FindHouseForRoom(roomId);
    if (!row || !houseRow || isRoomUnlocked(row) || !CheckRoomCanUnlock(row, _userData.GetLevel())) return false;
    auto house = std::find_if(list.begin(), list.end(), [&](const auto& each) { return each->id() == houseRow->Id; });
    const bool isNewHouse = house == list.end();
    const Found<NHouseData> houseBefore = isNewHouse && !list.empty() ? list.back().get() : nullptr;
    if (isNewHouse) house = list.insert(house, std::make_unique<NHouseData>(*this, houseRow->Id));
    if (list.size() == 1) houseIndex = 0;
    NHouseData& opened = **house;
    NRoomData& room = opened.AddOrRenewRoom(roomId);
    if (notifyChange || isNewHouse) NotifyDataChange();
    if (announceNewRoom) _userData.NewRoomUnlockedEvent(room, getPreviousRoomData(row));
    if (isNewHouse) _userData.NewHouseUnlockedEvent(opened, houseBefore);
    return true;
}

void NOwnedHousesData::addFirstHouse() {
    const auto rooms = sortedRoomEntries();
    if (!list.empty() || houseIndex != -1 || rooms.empty()) return;
    const int roomId = rooms.front()->Id;
    NHouseData& house = *list.emplace_back(
        std::make_unique<NHouseData>(*this, NGameTableTools::FindHouseForRoom(roomId)->Id));
    houseIndex = 0;
    house.AddOrRenewRoom(roomId);
    house.setCurrentRoom(roomId);
    NotifyDataChange();
}

NRoomData& NOwnedHousesData::ResetRoomData(const NRoomData& room, bool notify) {
    const int roomId = room.id();
    const auto isInRoom = [&](TableRow<NTableFurnitureGroup> group) { return group && group->RoomId == roomId; };
    std::erase_if(ownedGroupIds, [&](int id) { return isInRoom(NTableManager::GetFurnitureGroupByID(id)); });
    std::erase_if(ownedFurnitureIds, [&](int id) { return isInRoom(NGameTableTools::FindGroupForFurniture(id)); });
    if (notify) NotifyDataChange();
    return room.houseData().AddOrRenewRoom(roomId);
}

std::vector<TableRow<NTableRoom>> NOwnedHousesData::sortedRoomEntries() {
    const auto sort = [](auto& rows) {
        std::stable_sort(rows.begin(), rows.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    };
    std::vector<TableRow<NTableHouse>> houses;
    for (const auto& house : NTableManager::GetHouse().entries()) houses.push_back(house);
    sort(houses);

    std::vector<TableRow<NTableRoom>> all;
    for (const auto& house : houses) {
        auto rooms = NGameTableTools::RoomsOf(house);
        sort(rooms);
        all.insert(all.end(), rooms.begin(), rooms.end());
    }
    return all;
}

Found<NRoomData> NOwnedHousesData::getPreviousRoomData(TableRow<NTableRoom> room) const {
    TableRow<NTableRoom> previous;
    for (const auto& each : sortedRoomEntries()) {
        if (room && each->Id == room->Id) return getUnlockedRoom(previous);
        previous = each;
    }
    return {};
}

int NOwnedHousesData::beautyValue() const {
    int beauty = 0;
    for (const auto& house : list) beauty += house->beautyValue();
    return beauty;
}

void NOwnedHousesData::FixFestivalHousesForOldUser() {
    static constexpr int OLD_FESTIVAL_HOUSE = 101;
    const auto find = [&](int id) {
        return std::find_if(list.begin(), list.end(), [&](const auto& house) { return house->id() == id; });
    };
    const auto old = find(OLD_FESTIVAL_HOUSE);
    if (old == list.end()) return;
    const std::unique_ptr<NHouseData> shared = std::move(*old);
    list.erase(old);
    for (const auto& room : shared->RoomDatas()) {
        const auto house = NGameTableTools::FindHouseForRoom(room->id());
        const int id = house ? house->Id : OLD_FESTIVAL_HOUSE;  // a room that no table knows must not be lost
        if (find(id) == list.end()) list.push_back(std::make_unique<NHouseData>(*this, id));
        (*find(id))->AddRoomFromData(*room);
    }
}

bool NOwnedHousesData::ownedFurnitureGroup(int groupId) const { return Contains(ownedGroupIds, groupId); }
bool NOwnedHousesData::ownedFurniture(int furnitureId) const { return Contains(ownedFurnitureIds, furnitureId); }

void NOwnedHousesData::obtainFurnitureGroup(TableRow<NTableFurnitureGroup> group, const std::string& slot) {
    if (AddOnce(ownedGroupIds, group->Id)) _userData.ObtainFurnitureGroupEvent(group->Id, true, slot);
}

void NOwnedHousesData::obtainFurniture(TableRow<NTableFurniture> furniture, bool isWatchingVideo,
                                       const std::string& slot) {
    if (AddOnce(ownedFurnitureIds, furniture->Id))
        _userData.ObtainFurnitureEvent(furniture->Id, true, isWatchingVideo, slot);
}

// The last room for which the condition holds.
template <class Condition>
static Found<NRoomData> LastRoom(const NHouseData& house, Condition condition) {
    const auto& rooms = house.RoomDatas();
    const auto room = std::find_if(rooms.rbegin(), rooms.rend(), [&](const auto& room) {
        const auto entry = room->entry();
        return entry && condition(entry->Type);
    });
    return room == rooms.rend() ? nullptr : room->get();
}

static bool IsSocial(std::string_view roomType) {
    return roomType != NGameTableTools::ROOM_TYPE_FESTIVAL && roomType != NGameTableTools::ROOM_TYPE_PET;
}

Found<NHouseData> NOwnedHousesData::SocialNewestHouse() const {
    for (auto house = list.rbegin(); house != list.rend(); ++house)
        if (LastRoom(**house, IsSocial)) return house->get();
    return {};
}

Found<NRoomData> NOwnedHousesData::SocialNewestRoom() const {
    const auto house = SocialNewestHouse();
    if (!house) return {};
    const auto feature = NGameRuntime::Feature();
    const bool withEventRooms = feature && feature->IsChallenge == 1;
    return LastRoom(*house, [&](std::string_view type) {
        return IsSocial(type) && (withEventRooms || type != NGameTableTools::ROOM_TYPE_EVENT);
    });
}
