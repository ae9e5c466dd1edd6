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
    using GroupFilter = std::function<bool(TableRow<NTableFurnitureGroup>)>;

    explicit NRoomData(NHouseData& house) : house(house) {}
    NRoomData(NHouseData& house, int roomId);  // a new one, with its first groups open for decoration
    NRoomData(const NRoomData&) = delete;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);

    NHouseData& houseData() const { return house; }
    int id() const { return roomId; }
    TableRow<NTableRoom> entry() const { return NTableManager::GetRoomByID(roomId); }
    bool decorated() const { return isDecorated; }  // a mark that stays, whatever groups are added later
    bool IsRoomReturn() const { return isRoomReturn; }
    void ChangeRoomReturn(bool isReturn);

    const std::vector<std::unique_ptr<NFurnitureGroupData>>& furnitureGroups() const { return groups; }
    Found<NFurnitureGroupData> getFurnitureGroup(int groupId) const;

    int beautyValue() const;
    // Decorated groups; `isSelectFurniture`: only those with a style chosen that pass the filter, if there is one.
    int GetOwnedFurGroupCount(bool isSelectFurniture, const GroupFilter& filter = {}) const;
    int ConditionalFurnitureOwnedCount() const;  // groups that count for the next room
    int ConditionalFurnitureNextRoom() const;    // how many of them there are
    bool NeedDisplayBlueprint() const;
    int FurnitureOwnedCount() const;  // groups that count for its progress
    bool allDecorated() const;
    bool AllDecoratedAndSelectId() const;  // and each has a style
    bool IsFestivalRoomReserve() const;    // it stays when its festival is over

private:
    NHouseData& house;
    int roomId = -1;
    std::vector<std::unique_ptr<NFurnitureGroupData>> groups;
    bool isDecorated = false;
    bool isBlueprintDisplayed = false;
    int progressChest = -1;           // being handed out, from 0; -1 none, -2 none will follow
    bool isRoomReturn = false;        // brought back by the house-return event
    bool isBuyRoomReturnIap = false;  // with its pack bought
};
