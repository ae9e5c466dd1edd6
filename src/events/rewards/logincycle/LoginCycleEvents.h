#pragma once

#include "core/bus/NGameEvent.h"

struct CycleRewardShowDialog : NGameEventBase<CycleRewardShowDialog> {};  // the player wants to see his presents
struct CycleRewardClaimed : NGameEventBase<CycleRewardClaimed> {};        // he has taken that of today
