#include "home/rooms/NHouseData.h"

#include <algorithm>

#include "home/rooms/HomeJson.h"

JsonNode NHouseData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(3);
    json.Add("houseId", houseId);
    json.Add("rooms", HomeJson::Write(rooms));
    json.Add("roomIndex", roomIndex);
    return json;
}

Found<NRoomData> NHouseData::currentRoom() const {
    const bool isThere = roomIndex >= 0 && roomIndex < static_cast<int>(rooms.size());
    return isThere ? rooms[roomIndex].get() : nullptr;
}

void NHouseData::setCurrentRoom(int roomId) {
    for (int i = 0; i < static_cast<int>(rooms.size()); ++i)
        if (rooms[i]->id() == roomId) roomIndex = i;
}

NRoomData& NHouseData::AddOrRenewRoom(int roomId) {
    auto place = std::find_if(rooms.begin(), rooms.end(), [&](const auto& room) { return room->id() == roomId; });
    if (place == rooms.end()) place = rooms.emplace(place);
    *place = std::make_unique<NRoomData>(*this, roomId);
    return **place;
}

bool NHouseData::FromJson(const JsonNode& json) {
    houseId = static_cast<int>(json["houseId"].Integer(houseId));
    roomIndex = static_cast<int>(json["roomIndex"].Integer(roomIndex));
    return HomeJson::Read(rooms, *this, json["rooms"]);
}

void NHouseData::AddRoomFromData(const NRoomData& room) {
    const auto isSame = [&](const auto& own) { return own->id() == room.id(); };
    if (std::any_of(rooms.begin(), rooms.end(), isSame)) return;
    rooms.push_back(std::make_unique<NRoomData>(*this));
    rooms.back()->FromJson(room.ToJson());
}

int NHouseData::beautyValue() const {
    int beauty = 0;
    for (const auto& room : rooms) beauty += room->beautyValue();
    return beauty;
}
