#pragma once

#include "engine/base/Enum.h"

// The screens that cover a change of scenes.
ENUM(ScreenFadeType, M3_BACK_TO_ROOM, M3_BACK_TO_ROOM_WAITING, EXPLORE, COUNT)
