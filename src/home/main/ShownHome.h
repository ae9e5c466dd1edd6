#pragma once

#include "engine/base/Found.h"

class NOwnedHousesData;

// The home on the screen: the player's own, unless he visits a friend.
struct ShownHome {
    bool isOwn = true;
    Found<NOwnedHousesData> houses;

    static ShownHome Get();
};
