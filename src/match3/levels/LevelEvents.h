#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

// How a level is played, from its start to the way home.

ENUM(NEraseEndReason, SUCCESS, FAILED, CANCEL)

// The level that is being played is over, and its board goes away.
struct EraseEndGame : NGameEventBase<EraseEndGame> {
    NEraseEndReason reason{};
};
