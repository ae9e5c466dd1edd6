#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The player has won a level whose pot was full.
struct CollectCake : NGameEventBase<CollectCake> {
    int CakeId = 0;
    std::string UUID;  // of the play
};
