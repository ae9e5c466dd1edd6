#pragma once

#include <functional>
#include <memory>

#include "engine/base/Found.h"
#include "home/rooms/NFurnitureGroupData.h"

class NHouseData;

// A room that the player has opened, with its furniture groups.
//
// What opens the next room depends on the switch IS_BEAUTY_ON: the beauty of the room, or the number of its decorated
// groups that are marked with IS_UNLOCK_CONDITION.
class NRoomData {
public:
    static constexpr int INVALID_ROOM_ID = -1;
    static constexpr int ProgressPartComplete = -1, ProgressAllComplete = -2;
    NESTED_ENUM(ERoomReserved, None, Reserved, Expired)  // whether a festival's room stays when the festival is over

    using GroupFilter = std::function<bool(TableRow<NTableFurnitureGroup>)>;
    using Groups = std::vector<std::unique_ptr<NFurnitureGroupData>>;

    explicit NRoomData(NHouseData& house) : m_houseData(&house) {}
    NRoomData(NHouseData& house, int roomId);  // a new one, with its first groups open for decoration
    NRoomData(const NRoomData&) = delete;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);

    NHouseData& houseData() const { return *m_houseData; }
    void SetOwnedHouse(NHouseData& house) { m_houseData = &house; }
    int id() const { return m_roomId; }
    TableRow<NTableRoom> entry() const { return NTableManager::GetRoomByID(m_roomId); }
    bool IsOfType(std::string_view roomType) const;

    // --- Its places -----------------------------------------------------------------------------------------------
    const Groups& furnitureGroups() const { return m_furnitureGroups; }
    Found<NFurnitureGroupData> getFurnitureGroup(int groupId) const;
    Found<NFurnitureGroupData> GetFurGroupDataById(int groupId) const;  // with a row in the table
    std::vector<Found<NFurnitureGroupData>> lockedFurnitureGroups() const;
    std::vector<Found<NFurnitureGroupData>> unlockedFurnitureGroups() const;
    std::vector<Found<NFurnitureGroupData>> decoratedFurnitureGroups() const;
    std::vector<Found<NFurnitureGroupData>> decoratedAndSelectedFurnitureGroups() const;  // all with a style
    std::vector<Found<NFurnitureGroupData>> iconShowingFurnitureGroups() const;  // those that the player could do now
    void iterateFurnitureGroups(const std::function<void(NFurnitureGroupData&)>& visitor) const;
    bool canFurnitureGroupBeUnlocked(const NFurnitureGroupData& group) const;
    void tryUnlockFurnitureGroup(bool needNotifyDataChange);  // a few are open at a time
    void RefreshFurnitureGroup();                             // marks styles that the player was given

    // --- How far it is ----------------------------------------------------------------------------------------------
    // Decorated groups; `isSelectFurniture`: only those with a style chosen that pass the filter, if there is one.
    int GetOwnedFurGroupCount(bool isSelectFurniture, const GroupFilter& filter = {}) const;
    int GetTotalFurGroupCount(const GroupFilter& filter = {}) const;
    int FurnitureOwnedCount() const;  // groups that count for its progress
    int FurnitureNextRoom() const;
    int ConditionalFurnitureOwnedCount() const;  // groups that count for the next room
    int ConditionalFurnitureNextRoom() const;    // how many of them there are
    bool IsFurnitureOwnedCountEnough() const;
    bool IsBeautyMax() const;
    bool IsNewRoom() const;                // nothing is decorated
    bool allDecorated() const;             // all groups, with a style or without
    bool AllDecoratedAndSelectId() const;  // all that count, with a style
    int GetFurGroupAllUnlockStillPriceNum() const;

    int beautyValue() const;
    int GetWealthValue() const;  // the beauty of all furniture that the player owns here
    Found<NFurnitureGroupData> operatedFurnitureGroupData() const;  // whose change has last moved the beauty
    void ClearOperatedFurnitureGroupData() { m_operatedGroupId = NFurnitureGroupData::INVALID_FURNITURE_GROUP_ID; }

    bool decorated() const { return m_decorated; }  // a mark that stays, whatever groups are added later
    void tryMarkDecorated(bool isNotifyDataChange);

    // --- The next room ----------------------------------------------------------------------------------------------
    bool IsBeautyEnough() const;
    bool IsLevelEnough() const;
    bool IsPreRoomConditionEnough() const;
    bool IsBeautyEnoughAndNotLevelEnough() const { return IsBeautyEnough() && !IsLevelEnough(); }
    bool CheckNextRoomIsForeShow() const;
    void tryUnlockNextRoom();

    // --- Festivals --------------------------------------------------------------------------------------------------
    bool IsFestivalRoomReserve();  // it stays when its festival is over
    void TryModifyReserved();
    ERoomReserved reserved() const { return m_reserved; }
    bool IsRoomReturn() const { return _isRoomReturn; }  // brought back by the house-return event
    void ChangeRoomReturn(bool isRoomReturn);
    bool IsBuyRoomReturnIap() const { return _isBuyRoomReturnIap; }  // with its pack bought
    void SetIsBuyRoomReturnIap(bool isBought);

    // --- What was shown and handed out ------------------------------------------------------------------------------
    bool NeedDisplayBlueprint() const;
    bool BlueprintDisplayed() const { return blueprintDisplayed; }
    void MarkBlueprintDisplayed();
    // The progress chest that is being handed out, from 0, or one of the two constants.
    int RoomDecorationProgress() const { return m_RoomDecorationProgress; }
    void OpenRoomDecorationProgress(int status);
    void CloseRoomDecorationProgress();  // the caller marks the save

    // A style of this group was chosen.
    void OnStyleChosen(NFurnitureGroupData& group, bool isFirst);

private:
    NHouseData* m_houseData;
    int m_roomId = INVALID_ROOM_ID;
    Groups m_furnitureGroups;  // in the order of their rows
    bool m_decorated = false;
    ERoomReserved m_reserved = ERoomReserved::None;  // not saved
    bool blueprintDisplayed = false;
    int m_RoomDecorationProgress = ProgressPartComplete;
    bool _isRoomReturn = false, _isBuyRoomReturnIap = false;
    int m_operatedGroupId = NFurnitureGroupData::INVALID_FURNITURE_GROUP_ID;

    void initialize();
    void addNewConfiguredFurnitureGroups();
    void OweChest(const NFurnitureGroupData& group);
    void tryFirstDecorationNotify();
    void tryUnlockDependentSelfRoom();
    bool IsComplete() const;
    bool ShouldBeReserved() const;
    std::vector<Found<NFurnitureGroupData>> GroupsWhere(bool (*condition)(const NFurnitureGroupData&)) const;
};
