#pragma once

#include "tables/NTableManager.h"

// What can still be had of a piece of furniture.
namespace NGameTableTools {

bool IsFurnitureExpire(int furnitureId);  // its special source is over
bool IsFurnitureShareUnlocked(int id);
bool IsDeafultFurniture(int groupId, std::string_view artPath);  // the path belongs to the group's default
TableRow<NTableToy> FindFurnitureToy(int furnitureId);

}  // namespace NGameTableTools
