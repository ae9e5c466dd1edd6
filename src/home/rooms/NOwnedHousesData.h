#pragma once

#include "core/records/Serializer.h"
#include "engine/base/Object.h"
#include "home/rooms/NHouseData.h"

class NUserData;
enum class EAchievementType;

// A player's home: houses, their rooms, and the furniture in them. It keeps what he has reached; what a room or a style
// is stands in the tables.
//
// The player's own belongs to his save. That of a friend is read from his, belongs to none, and neither saves nor
// announces anything. Reading makes all houses, rooms and groups anew: keep a Ref to this and their ids.
class NOwnedHousesData : public IJsonUserData, public Object {
    DESCRIBED(NOwnedHousesData, IJsonUserData)

public:
    static constexpr int INVALID_HOUSE_INDEX = -1, OLD_FESTIVAL_HOUSE = 101;
    using Houses = std::vector<std::unique_ptr<NHouseData>>;

    NOwnedHousesData() = default;  // a friend's
    explicit NOwnedHousesData(NUserData& userData) : m_userData(&userData) {}
    Found<NUserData> UserData() const { return m_userData; }
    std::string friendsName;  // whose they are; "": the player's

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;
    void FixFestivalHousesForOldUser();  // old saves have the rooms of all festivals in one house

    // --- Houses -------------------------------------------------------------------------------------------------
    const Houses& houses() const { return m_houses; }  // as they were opened
    Found<NHouseData> currentHouse();                  // the one shown last; a new player gets his first one
    Found<NHouseData> GetCurHouse() const;             // the same, but a new player has none
    Found<NHouseData> newestHouse() const;
    Found<NHouseData> newestMainHouse() const;
    Found<NHouseData> getUnlockedHouse(TableRow<NTableHouse> house) const;
    bool isHouseUnlocked(TableRow<NTableHouse> house) const { return static_cast<bool>(getUnlockedHouse(house)); }
    static bool isHouseForFestival(TableRow<NTableHouse> house);
    static TableRow<NTableHouse> getHouseContainingRoom(TableRow<NTableRoom> room);

    // --- Rooms --------------------------------------------------------------------------------------------------
    Found<NRoomData> getUnlockedRoom(TableRow<NTableRoom> room) const;  // none while it is locked
    bool isRoomUnlocked(TableRow<NTableRoom> room) const { return static_cast<bool>(getUnlockedRoom(room)); }
    Found<NRoomData> currentRoom();       // the room shown last, in that house
    Found<NRoomData> GetCurRoom() const;  // the same, but a new player has none
    int GetCurrentRoomId();
    Found<NRoomData> newestRoom() const;
    Found<NRoomData> newestMainRoom() const;
    Found<NRoomData> MainNewRoomData() const;                     // the newest one of type "main", in whatever house
    std::vector<Found<NRoomData>> GetAllUnlockRoomDatas() const;  // the newest first
    bool setCurrentRoom(TableRow<NTableRoom> room);               // false when it is not open
    void setFirstRoomAsCurrentOne();

    // All there are, in the game's order.
    static std::vector<TableRow<NTableHouse>> sortedEntries();
    static std::vector<TableRow<NTableRoom>> sortedRoomEntries();
    static int getRoomIndex(TableRow<NTableRoom> room);                     // -1: it is in no house
    Found<NRoomData> getPreviousRoomData(TableRow<NTableRoom> room) const;  // none while that is locked
    static bool isRoomTheLastOne(TableRow<NTableRoom> room);

    // --- New ones -------------------------------------------------------------------------------------------------
    bool CheckRoomCanUnlock(TableRow<NTableRoom> room) const;
    bool CheckRoomCanUnlock(int roomId) const { return CheckRoomCanUnlock(NTableManager::GetRoomByID(roomId)); }
    bool isPreRoomUnlockState(TableRow<NTableRoom> room) const;  // another room that must be open is, and far enough
    bool isNextRoomUnlocked();
    // Forcing it asks for no condition.
    void tryUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked);
    void forceUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked);
    void tryUnlockHouse(int houseId, int unlockRoomId);
    void addFirstHouse();
    // Takes away all that the player has in that room. The record that was given is gone then.
    Found<NRoomData> ResetRoomData(Found<NRoomData> room, bool isNotifyChange);

    // --- Furniture ------------------------------------------------------------------------------------------------
    Found<NFurnitureGroupData> GetFurGroupDataById(int groupId) const;
    // What was given to the player, not bought in its room.
    bool ownedFurnitureGroup(int groupId) const;
    bool ownedFurniture(int furnitureId) const;
    void obtainFurnitureGroup(TableRow<NTableFurnitureGroup> group, const std::string& slot);
    void obtainFurniture(TableRow<NTableFurniture> furniture, bool isWatchingVideo, const std::string& slot);
    std::vector<int> GetRoomOwnedFurnitureGroupIds(int roomId) const;
    std::vector<int> GetRoomOwnedFurnitureIds(int roomId) const;

    int beautyValue() const;
    int beautyValueOfNewestRoom() const;
    int highestRoomBeauty() const;
    int highestRoomOwnedFurGroupCount() const;
    int GetWealthValue() const;
    bool IsPhotoOpen() const;

    // What friends see: the house and room opened last, without those of festivals and pets.
    Found<NHouseData> SocialNewestHouse() const;
    Found<NRoomData> SocialNewestRoom() const;

    // --- What the records report to the save ------------------------------------------------------------------------
    void notifyDataChange() const;
    void notifyUnlockAFurnitureGroup(NFurnitureGroupData& group) const;
    void notifyCurRoomBeautyChanged() const;
    void notifyNewRoomUnlocked(NRoomData& room) const;
    void notifyNewHouseUnlocked() const;
    void notifyObtainFurnitureGroup(int groupId, bool isSpecial, const std::string& slot) const;
    void notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo, const std::string& slot) const;
    void notifyRoomDecoratedMark(NRoomData& room) const;
    void CountForAchievement(EAchievementType type, const std::string& parameter = {}) const;

private:
    Houses m_houses;
    int m_houseIndex = INVALID_HOUSE_INDEX;
    std::vector<int> m_ownedFurnitureGroupIds, m_ownedFurnitureIds;
    NUserData* m_userData = nullptr;

    void addHouse(TableRow<NTableHouse> entry, int unlockRoomId, bool needNotifyDataChange,
                  bool isNotifyNewRoomUnlocked);
    NHouseData& HouseOf(int houseId);  // made when there is none
};
