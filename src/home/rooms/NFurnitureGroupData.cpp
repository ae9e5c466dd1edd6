#include "home/rooms/NFurnitureGroupData.h"

#include <algorithm>

#include "home/rooms/HomeJson.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/HomeTables.h"

JsonNode NFurnitureGroupData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(5);
    json.Add("furnitureGroupId", groupId);
    json.Add("state", ToText(state));
    json.Add("selectShowId", style);
    json.Add("ownedSelectShowIds", HomeJson::WriteNumbers(ownedStyles));
    json.Add("newFurnitureIndex", newStyle);
    return json;
}

bool NFurnitureGroupData::FromJson(const JsonNode& json) {
    groupId = static_cast<int>(json["furnitureGroupId"].Integer(groupId));
    if (!ParseExact(json["state"].Text(), state))
        LogError("Furniture group {0} has the unknown state {1}", groupId, json["state"].RawText());
    style = static_cast<int>(json["selectShowId"].Integer(style));
    newStyle = static_cast<int>(json["newFurnitureIndex"].Integer(newStyle));
    return HomeJson::ReadNumbers(ownedStyles, json["ownedSelectShowIds"]);
}

static const NOwnedHousesData& HousesOf(const NFurnitureGroupData& group) {
    return group.roomData().houseData().ownedHousesData();
}

bool NFurnitureGroupData::owned() const { return HousesOf(*this).ownedFurnitureGroup(groupId); }

bool NFurnitureGroupData::PreFurDecorated() const {
    const auto group = entry();
    for (int i = 0; group && i < group->PreFurnGroupCount; ++i) {
        const int id = group->GetPreFurnGroupByIndex(i);
        if (id == 0) continue;
        const auto before = room.getFurnitureGroup(id);
        if (!before || !before->decorated() || before->selectShowIdInvalid()) return false;
    }
    return true;
}

bool NFurnitureGroupData::hasOwnedSelectShowId(int style) const {
    if (ownedStyles.Has(style)) return true;
    const auto group = entry();
    return group && HousesOf(*this).ownedFurniture(group->GetSelectShowByIndex(style - 1));
}

int NFurnitureGroupData::GetSelectShowIdByFurId(int furnitureId) const {
    const auto group = entry();
    for (int i = 0; group && i < group->SelectShowCount; ++i)
        if (group->GetSelectShowByIndex(i) == furnitureId) return i + 1;
    return INVALID_SELECT_SHOW_ID;
}

int NFurnitureGroupData::beautyValue() const {
    const auto group = entry();
    int beauty = 0;
    for (int i = 0; group && i < group->SelectShowCount; ++i) {
        const auto furniture = NTableManager::GetFurnitureByID(group->GetSelectShowByIndex(i));
        if (furniture && hasOwnedSelectShowId(i + 1)) beauty = std::max(beauty, furniture->Beauty);
    }
    return beauty;
}
