#include "home/rooms/NHouseData.h"

#include "home/rooms/HomeJson.h"

JsonNode NHouseData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(3);
    json.Add("houseId", houseId);
    json.Add("rooms", HomeJson::Write(rooms));
    json.Add("roomIndex", roomIndex);
    return json;
}

bool NHouseData::FromJson(const JsonNode& json) {
    houseId = static_cast<int>(json["houseId"].Integer(houseId));
    roomIndex = static_cast<int>(json["roomIndex"].Integer(roomIndex));
    return HomeJson::Read(rooms, *this, json["rooms"]);
}
