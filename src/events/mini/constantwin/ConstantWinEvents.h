#pragma once

#include "core/bus/NGameEvent.h"
#include "userdata/mini/NUserConstantWinData.h"

// The winning streak.

// A new listener gets the current value at once.
namespace ConstantWinProp {
struct State : NGameEventBase<State> {
    NUserConstantWinData::State state = NUserConstantWinData::State::CLOSE;
    int remainTime = 0;  // seconds until the run ends, or until the next one begins
};
struct ConstantWinCount : NGameEventBase<ConstantWinCount> {
    int winCount = 0;
};
struct Avaiable : NGameEventBase<Avaiable> {
    bool avaible = false;
};
}  // namespace ConstantWinProp

// The flags on the play button tell that a step was reached, or lost.
struct PlayConstantWinTip : NGameEventBase<PlayConstantWinTip> {
    int index = 0;
};
struct HideConstantWinTip : NGameEventBase<HideConstantWinTip> {
    int index = 0;
};
