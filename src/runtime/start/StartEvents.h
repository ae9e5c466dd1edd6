#pragma once

#include "core/bus/NGameEvent.h"

// The game starts, in this order.

struct LoadingFinish : NGameEventBase<LoadingFinish> {};  // all logic modules are awake
struct GameStart : NGameEventBase<GameStart> {};          // the loading screen has ended, and the log-in begins
struct LoginUIClosed : NGameEventBase<LoginUIClosed> {};  // the loading screen is gone: the player sees his home
