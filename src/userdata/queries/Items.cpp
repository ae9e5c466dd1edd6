/*
 * Finds items by kind and parameter, and turns an item into the row or reward it stands for. An
 * item's TypeParam holds either a name, as for boosters, or the number of a row in another table,
 * which ParamNumber reads. The ownership checks combine these table lookups with the player's
 * profile and houses. Nothing here changes the player's data.
 */
#include "userdata/queries/Items.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/Log.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/rewards/NProfileData.h"

// The first item with that TYPE and TYPE_PARAM.
static TableRow<NTableItem> FindItem(ItemType type, std::string_view param) {
    // The keys are views of the rows' own TypeParam text, so that text must live as long as the
    // map. Kinds can share a parameter, such as furniture "5" and avatar "5", so the list under a
    // key is filtered by type afterwards.
    static TableCache<std::unordered_map<std::string_view, std::vector<TableRow<NTableItem>>>> itemsByParam;
    if (itemsByParam->empty())
        for (const auto& item : NTableManager::GetItem().entries()) (*itemsByParam)[item.TypeParam].push_back(item);
    const auto found = itemsByParam->find(param);
    if (found == itemsByParam->end()) return {};
    const auto& items = found->second;
    const auto item = std::find_if(items.begin(), items.end(), [&](const auto& item) { return item->Type == type; });
    return item == items.end() ? nullptr : *item;
}

// TYPE_PARAM where it names a row by its number.
static int ParamNumber(TableRow<NTableItem> item) {
    int number;
    if (!ParseLooseNumber(item->TypeParam, number))
        throw std::invalid_argument(Format("item {0}: TYPE_PARAM is no number: {1}", item->Id, item->TypeParam));
    return number;
}

int NGameTableTools::GetItemIdOfType(ItemType type) {
    // These kinds have a fixed representative item, which is returned without looking at the
    // table. That also gives kinds with several items, such as BOOSTER, a definite answer.
    switch (type) {
        case ItemType::INVALID:
            return 0;
        case ItemType::COIN:
            return 1;
        case ItemType::GEM:
            return 2;
        case ItemType::ENERGY:
            return 3;
        case ItemType::BEAUTY:
            return 4;
        case ItemType::UNLIMITED_ENERGY:
            return 5;
        case ItemType::BOOSTER:
            return 11;
        case ItemType::FURNITURE:
            return 101;
        case ItemType::FURNITURE_GROUP:
            return 10101;
        case ItemType::TICKET:
            return 6;
        case ItemType::BATTLE_PASS_CREDIT:
            return 19;
        case ItemType::PET_COIN:
            return 20;
        case ItemType::EXTRA_LEVEL_ENERGY:
            return 39;
        case ItemType::NO_ADS:
            return 40;
        case ItemType::MAP_EXPLORE_ENERGY:
            return 47;
        default:
            break;
    }
    int id = 0;
    for (const auto& item : NTableManager::GetItem().entries()) {
        if (item.Type != type) continue;
        // A second item of the kind makes the answer ambiguous. With items 70 and 71 of one type,
        // 70 is noted first and 71 then ends the search with 0.
        if (id) return 0;
        id = item.Id;
    }
    return id;
}

int NGameTableTools::GetItemId(ItemType type, std::string_view param) {
    const auto item = FindItem(type, param);
    return item ? item->Id : 0;
}

int NGameTableTools::GetBoosterItemId(std::string_view booster) {
    const auto item = FindItem(ItemType::BOOSTER, booster);
    // A missing booster gives -1 here, while GetItemId gives 0, so callers must not test both
    // results the same way.
    return item ? item->Id : -1;
}

bool NGameTableTools::IsBoosterItem(int itemId, std::string_view booster) {
    const auto item = NTableManager::GetItemByID(itemId);
    return item && item->Type == ItemType::BOOSTER && (booster.empty() || item->TypeParam == booster);
}

std::string NGameTableTools::GetItemIcon(int itemId) {
    const auto item = NTableManager::GetItemByID(itemId);
    if (item) return item->Icon;
    LogError("Item {0} is not existing", itemId);
    return {};
}

TableRow<NTableFurniture> NGameTableTools::GetFurnitureEntryFromItemId(int itemId) {
    const auto item = NTableManager::GetItemByID(itemId);
    // The kind is not tested, so the caller must know that the item is furniture. A parameter that
    // is no number makes ParamNumber throw.
    return item ? NTableManager::GetFurnitureByID(ParamNumber(item)) : nullptr;
}

TableRow<NTableFurnitureGroup> NGameTableTools::GetFurnitureGroupByItemId(int itemId) {
    const auto item = NTableManager::GetItemByID(itemId);
    // The kind is tested before ParamNumber runs, because items of other kinds may hold text there
    // and would make it throw.
    const bool isGroup = item && item->Type == ItemType::FURNITURE_GROUP;
    return isGroup ? NTableManager::GetFurnitureGroupByID(ParamNumber(item)) : nullptr;
}

TableRow<NTablePlayerAvatar> NGameTableTools::GetPlayerAvatarByItemId(int itemId) {
    const auto item = NTableManager::GetItemByID(itemId);
    const bool isAvatar = item && item->Type == ItemType::AVATAR;
    return isAvatar ? NProfileHelper::GetPlayerAvatarByID(ParamNumber(item)) : nullptr;
}

static bool IsPortraitOwned(TableRow<NTableItem> item) {
    const bool isPortrait = item->Type == ItemType::AVATAR, isFrame = item->Type == ItemType::AVATAR_FRAME;
    int id;
    // The number is parsed directly and not through ParamNumber, so a portrait with an unreadable
    // parameter counts as not owned instead of throwing.
    if (!(isPortrait || isFrame) || !ParseLooseNumber(item->TypeParam, id)) return false;
    const auto& profile = NGameRuntime::UserData()->profileData();
    return isPortrait ? profile.IsCollectedAvatar(id) : profile.IsCollectedFrame(id);
}

std::pair<int, int> NGameTableTools::GiftOf(int itemId, int count) {
    constexpr int ownedPortrait = 42;
    const auto item = NTableManager::GetItemByID(itemId);
    const auto worth = NTableManager::GetChestByID(ownedPortrait);
    if (!item || !worth || !IsPortraitOwned(item)) return {itemId, count};
    // Only the first entry of the chest is used. If it holds 50 of an item, a count of 2 for an
    // owned portrait becomes 100 of that item. Without the chest row the gift stays as it was.
    return {worth->GetItemIdByIndex(0), count * worth->GetNumByIndex(0)};
}

static bool IsStyleOwned(int groupId, int furnitureId) {
    const auto& houses = NGameRuntime::UserData()->ownedHouses();
    // The style counts as owned only if its room is unlocked and holds the group; either one
    // missing gives false. The group must exist in the table, or FindRoomForFurnitureGroup throws.
    const auto room = houses.getUnlockedRoom(NGameTableTools::FindRoomForFurnitureGroup(groupId));
    const auto group = room ? room->getFurnitureGroup(groupId) : nullptr;
    return group && group->hasOwnedSelectShowId(group->GetSelectShowIdByFurId(furnitureId));
}

bool NGameTableTools::IsItemFurnitureOrGroup(int itemId, bool& isOwned) {
    // This is set before any return, so the caller never reads an old value. The return value
    // tells only whether the item is furniture or a group.
    isOwned = false;
    const auto item = NTableManager::GetItemByID(itemId);
    const ItemType type = item ? item->Type : ItemType::INVALID;
    if (type != ItemType::FURNITURE && type != ItemType::FURNITURE_GROUP) return false;
    const auto& houses = NGameRuntime::UserData()->ownedHouses();
    const int id = ParamNumber(item);
    if (type == ItemType::FURNITURE_GROUP) {
        isOwned = houses.ownedFurnitureGroup(id);
    } else {  // what belongs to no group could not be placed: it counts as owned
        const auto group = FindGroupForFurniture(id);
        // The test for a missing group must stay before IsStyleOwned, which needs the group's ID.
        isOwned = houses.ownedFurniture(id) || !group || IsStyleOwned(group->Id, id);
    }
    return true;
}
