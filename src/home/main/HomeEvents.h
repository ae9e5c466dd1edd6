#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"

class NOwnedHousesData;

// The player comes home, be it from the loading screen, a level, or another room.
struct CurrentlyEnterHome : NGameEventBase<CurrentlyEnterHome> {};

// Whose home is shown: the player's own, or that of a friend.
struct IsInOwnHome : NGameEventBase<IsInOwnHome> {
    std::function<void(bool isOwn, Found<NOwnedHousesData> houses)> callback;
};

struct ShowSettingDialog : NGameEventBase<ShowSettingDialog> {};
