#pragma once

#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

// Items by what they are, and what an item stands for.
namespace NGameTableTools {

// The item that stands for the whole kind. For BOOSTER it is always the same one: ask GetItemId for a particular one.
int GetItemIdOfType(ItemType type);                             // 0: no item, or several
int GetItemId(ItemType type, std::string_view param);           // 0: there is none
int GetBoosterItemId(std::string_view booster);                 // -1: there is none
bool IsBoosterItem(int itemId, std::string_view booster = {});  // any booster, or that one
std::string GetItemIcon(int itemId);

TableRow<NTableFurniture> GetFurnitureEntryFromItemId(int itemId);
TableRow<NTableFurnitureGroup> GetFurnitureGroupByItemId(int itemId);
TableRow<NTablePlayerAvatar> GetPlayerAvatarByItemId(int itemId);
// What the player gets for it, and how much: for a portrait or frame that he has what the chest "owned_portrait" holds.
std::pair<int, int> GiftOf(int itemId, int count);
// `isOwned`: the player has that piece of furniture or that group already.
bool IsItemFurnitureOrGroup(int itemId, bool& isOwned);

}  // namespace NGameTableTools
