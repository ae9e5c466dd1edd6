#pragma once

#include "core/bus/NGameEvent.h"

// The winning streak.

namespace ConstantWinProp {
struct Avaiable : NGameEventBase<Avaiable> {
    bool avaible = false;
};
struct ConstantWinCount : NGameEventBase<ConstantWinCount> {  // a new listener gets the current value at once
    int winCount = 0;
};
}  // namespace ConstantWinProp

// The flags on the play button tell that a step was reached, or lost.
struct PlayConstantWinTip : NGameEventBase<PlayConstantWinTip> {
    int index = 0;
};
struct HideConstantWinTip : NGameEventBase<HideConstantWinTip> {
    int index = 0;
};
