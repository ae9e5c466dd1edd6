#pragma once

#include "home/rooms/NRoomData.h"

class NOwnedHousesData;

// A house of which the player has opened rooms.
class NHouseData {
public:
    explicit NHouseData(NOwnedHousesData& houses, int houseId = -1) : houses(houses), houseId(houseId) {}
    NHouseData(const NHouseData&) = delete;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);

    NOwnedHousesData& ownedHousesData() const { return houses; }
    int id() const { return houseId; }
    const std::vector<std::unique_ptr<NRoomData>>& RoomDatas() const { return rooms; }  // as they were opened
    Found<NRoomData> currentRoom() const;                                               // the one shown last
    void setCurrentRoom(int roomId);  // one that is not open changes nothing
    NRoomData& AddOrRenewRoom(int roomId);                                              // nothing in it is decorated
    void AddRoomFromData(const NRoomData& room);  // of another house; a room that is here already stays as it is
    int beautyValue() const;

private:
    NOwnedHousesData& houses;
    int houseId;
    std::vector<std::unique_ptr<NRoomData>> rooms;
    int roomIndex = -1;  // the room shown last
};
