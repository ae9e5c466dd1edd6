#pragma once

#include "home/rooms/NHouseData.h"
#include "userdata/UserRecord.h"

// The player's home: houses, their rooms, and the furniture in them.
class NOwnedHousesData : public UserRecord {
    DESCRIBED(NOwnedHousesData, UserRecord)

public:
    using UserRecord::UserRecord;
    NUserData& UserData() const { return _userData; }

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    const std::vector<std::unique_ptr<NHouseData>>& houses() const { return list; }  // as they were opened
    Found<NRoomData> getUnlockedRoom(TableRow<NTableRoom> room) const;               // none while it is locked
    bool isHouseUnlocked(TableRow<NTableHouse> house) const;
    Found<NHouseData> currentHouse() const;                       // the one shown last
    std::vector<Found<NRoomData>> GetAllUnlockRoomDatas() const;  // the newest first
    bool isRoomUnlocked(TableRow<NTableRoom> room) const { return static_cast<bool>(getUnlockedRoom(room)); }
    static std::vector<TableRow<NTableRoom>> sortedRoomEntries();           // all there are, in the game's order
    Found<NRoomData> getPreviousRoomData(TableRow<NTableRoom> room) const;  // in that order; none while locked
    int beautyValue() const;
    void addFirstHouse();  // with its first room, for who has none yet
    void FixFestivalHousesForOldUser();  // old saves have the rooms of all festivals in one house

    // Whether the room was opened now. So far only rooms of festivals are.
    bool tryUnlockRoom(int roomId, bool notifyChange, bool announceNewRoom);
    // Takes away all that the player has in that room; `room` is gone then.
    NRoomData& ResetRoomData(const NRoomData& room, bool notify);

    // Furniture that was given to the player, not bought in its room.
    bool ownedFurnitureGroup(int groupId) const;
    bool ownedFurniture(int furnitureId) const;
    void obtainFurnitureGroup(TableRow<NTableFurnitureGroup> group, const std::string& slot);
    void obtainFurniture(TableRow<NTableFurniture> furniture, bool isWatchingVideo, const std::string& slot);

    // What friends see: the house and room opened last, without those of festivals and pets.
    Found<NHouseData> SocialNewestHouse() const;
    Found<NRoomData> SocialNewestRoom() const;

private:
    std::vector<std::unique_ptr<NHouseData>> list;
    int houseIndex = -1;  // the house shown last
    std::vector<int> ownedGroupIds, ownedFurnitureIds;
};
