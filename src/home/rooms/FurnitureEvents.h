#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The player owns a whole furniture group.
struct ObtainFurnitureGroup : NGameEventBase<ObtainFurnitureGroup> {
    int furnitureGroupId = 0;
    bool isSpecial = false;
    std::string slot;  // how he got it
};

// The player owns one style of a group.
struct ObtainFurniture : NGameEventBase<ObtainFurniture> {
    int furnitureId = 0;
    bool isSpecial = false;
    bool isWatchingVideo = false;
    std::string slot;
};

// The group was given to the player: the room shows it anew.
struct RefreshFurnitureGroupUI : NGameEventBase<RefreshFurnitureGroupUI> {
    int furnitureGroupId = 0;
};
