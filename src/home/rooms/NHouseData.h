#pragma once

#include "home/rooms/NRoomData.h"

class NOwnedHousesData;

// A house of which the player has opened rooms.
class NHouseData {
public:
    static constexpr int INVALID_HOUSE_ID = -1, INVALID_ROOM_INDEX = -1, FIRST_ROOM_INDEX = 0, MAX_ROOM_NUMBER = 10;
    using Rooms = std::vector<std::unique_ptr<NRoomData>>;

    explicit NHouseData(NOwnedHousesData& houses, int houseId = INVALID_HOUSE_ID)
        : m_ownedHousesData(houses), m_houseId(houseId) {}
    NHouseData(const NHouseData&) = delete;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);

    NOwnedHousesData& ownedHousesData() const { return m_ownedHousesData; }
    int id() const { return m_houseId; }
    TableRow<NTableHouse> entry() const { return NTableManager::GetHouseByID(m_houseId); }

    const Rooms& RoomDatas() const { return m_rooms; }  // as they were opened
    int ownedRoomCount() const { return static_cast<int>(m_rooms.size()); }
    int totalRoomCount() const;
    std::string roomDesc() const;          // "(2-3)": the house and how many of its rooms the player knows
    Found<NRoomData> currentRoom() const;  // the one shown last
    Found<NRoomData> newestRoom() const;
    Found<NRoomData> getUnlockedRoom(TableRow<NTableRoom> room) const;
    bool isRoomUnlocked(TableRow<NTableRoom> room) const { return static_cast<bool>(getUnlockedRoom(room)); }
    Found<NFurnitureGroupData> GetFurGroupDataById(int groupId) const;

    // -1: the room that follows the current one. False when there is none.
    bool addRoom(bool needNotifyDataChange, int unlockRoomId, bool isNotifyNewRoomUnlocked);
    bool tryUnlockRoom() { return addRoom(true, -1, true); }
    bool setCurrentRoom(TableRow<NTableRoom> room, bool isNotifyDataChange = true);  // false when it is not open
    void resetCurrentRoom();                                // the player furnishes it from the start
    void AddRoomFromData(std::unique_ptr<NRoomData> room);  // of another house; one that is here already stays
    Rooms TakeRooms() { return std::move(m_rooms); }
    Found<NRoomData> RenewRoom(int roomId);  // nothing in it is decorated then; none, when it is not open

    int beautyValue() const;
    int highestRoomBeauty() const;
    int HighestRoomFurnitureOwnedCount() const;
    int highestRoomOwnedFurGroupCount() const;
    int FurnitureOwnedCount() const;
    int GetWealthValue() const;

private:
    NOwnedHousesData& m_ownedHousesData;
    int m_houseId;
    Rooms m_rooms;
    int m_roomIndex = INVALID_ROOM_INDEX;
};
