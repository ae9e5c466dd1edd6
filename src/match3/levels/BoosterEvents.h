#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The player has more or fewer of a booster.
struct BoosterChange : NGameEventBase<BoosterChange> {
    std::string boosterId;
    int changeCount = 0;
};
