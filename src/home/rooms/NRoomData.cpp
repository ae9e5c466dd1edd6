#include "home/rooms/NRoomData.h"

#include <algorithm>

#include "home/rooms/HomeJson.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"
#include "userdata/shop/NUserIAPData.h"

NRoomData::NRoomData(NHouseData& house, int roomId) : house(house), roomId(roomId) {
    auto rows = NGameTableTools::GetFurGroupsByRoomId(roomId);
    std::stable_sort(rows.begin(), rows.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    int open = entry() ? entry()->InDesignFurGroup : 0;
    for (const auto& row : rows) {
        using enum NFurnitureGroupData::State;
        const bool isOpen = open > 0 && !NGameTableTools::HasPreFurGroups(row);
        groups.push_back(std::make_unique<NFurnitureGroupData>(*this, row->Id, isOpen ? unlocked : locked));
        open -= isOpen;
    }
}

void NRoomData::ChangeRoomReturn(bool isReturn) {
    isRoomReturn = isReturn;
    house.ownedHousesData().UserData().NotifyDataChange();
}

JsonNode NRoomData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(7);
    json.Add("roomId", roomId);
    json.Add("decorated", isDecorated);
    json.Add("blueprintDisplayed", isBlueprintDisplayed);
    json.Add("furnitureGroups", HomeJson::Write(groups));
    json.Add("RoomDecorationProgress", progressChest);
    json.Add("isRoomReturn", isRoomReturn);
    json.Add("isBuyRoomReturnIap", isBuyRoomReturnIap);
    return json;
}

bool NRoomData::FromJson(const JsonNode& json) {
    roomId = static_cast<int>(json["roomId"].Integer(roomId));
    isDecorated = json["decorated"].Bool(isDecorated);
    isBlueprintDisplayed = json["blueprintDisplayed"].Bool(isBlueprintDisplayed);
    progressChest = static_cast<int>(json["RoomDecorationProgress"].Integer(progressChest));
    isRoomReturn = json["isRoomReturn"].Bool();
    isBuyRoomReturnIap = json["isBuyRoomReturnIap"].Bool();
    return HomeJson::Read(groups, *this, json["furnitureGroups"]);
}

Found<NFurnitureGroupData> NRoomData::getFurnitureGroup(int groupId) const {
    for (const auto& group : groups)
        if (group->id() == groupId) return group.get();
    return {};
}

int NRoomData::beautyValue() const {
    int beauty = 0;
    for (const auto& group : groups)
        if (group->decorated() && !group->selectShowIdInvalid()) beauty += group->beautyValue();
    return beauty;
}

int NRoomData::GetOwnedFurGroupCount(bool isSelectFurniture, const GroupFilter& filter) const {
    return static_cast<int>(std::count_if(groups.begin(), groups.end(), [&](const auto& group) {
        if (!group->decorated() || !isSelectFurniture) return group->decorated();
        return !group->selectShowIdInvalid() && (!filter || filter(group->entry()));
    }));
}

// Also asked while a save is written, when a missing row must not get in the way.
static bool IsBeautyOn() {
    const auto feature = NGameRuntime::Feature();
    return feature && feature->IsBeautyOn == 1;
}

static bool IsUnlockCondition(TableRow<NTableFurnitureGroup> group) { return group && group->IsUnlockCondition == 1; }

int NRoomData::ConditionalFurnitureOwnedCount() const {
    return GetOwnedFurGroupCount(true, IsBeautyOn() ? GroupFilter() : IsUnlockCondition);
}

int NRoomData::ConditionalFurnitureNextRoom() const {
    if (IsBeautyOn()) return NGameTableTools::GetFurGroupCount(roomId);
    return NGameTableTools::GetTotalFurGroups(roomId, IsUnlockCondition);
}

bool NRoomData::NeedDisplayBlueprint() const {
    if (isBlueprintDisplayed) return false;
    return (IsBeautyOn() ? beautyValue() : ConditionalFurnitureOwnedCount()) == 0;
}

int NRoomData::FurnitureOwnedCount() const {
    const auto room = entry();
    return GetOwnedFurGroupCount(
        true, [&](const auto& group) { return group && NGameTableTools::CheckConditionRoomFurGroup(group, room); });
}

bool NRoomData::allDecorated() const {
    return std::all_of(groups.begin(), groups.end(), [](const auto& group) { return group->decorated(); });
}

bool NRoomData::AllDecoratedAndSelectId() const {
    if (!IsBeautyOn()) return ConditionalFurnitureNextRoom() == ConditionalFurnitureOwnedCount();
    return GetOwnedFurGroupCount(true) == static_cast<int>(groups.size());
}

bool NRoomData::IsFestivalRoomReserve() const {
    const auto room = entry();
    if (!room || room->Type != NGameTableTools::ROOM_TYPE_FESTIVAL) return false;
    if (AllDecoratedAndSelectId() || (isRoomReturn && (isDecorated || isBuyRoomReturnIap))) return true;
    return house.ownedHousesData().UserData().iapData().HasBoughtFestivalRoomReservePack(roomId);
}
