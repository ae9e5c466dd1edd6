#pragma once

#include "core/bus/NGameEvent.h"
#include "userdata/explore/NMonopolyData.h"

struct OpenMonopolyDialog : NGameEventBase<OpenMonopolyDialog> {};  // rolls all that the player has, and shows it

// A level was won that began while the dice board was open: another roll.
struct AddAutoDiceTimes : NGameEventBase<AddAutoDiceTimes> {};

namespace MonopolyProp {
struct State : NGameEventBase<State> {
    NMonopolyData::State state = NMonopolyData::State::CLOSE;
};
}  // namespace MonopolyProp

// --- For developers -------------------------------------------------------------------------------------------------

struct MonoPolyDebugOpen : NGameEventBase<MonoPolyDebugOpen> {};  // a new run begins
struct DebugDiceNum : NGameEventBase<DebugDiceNum> {              // the next roll shows that
    int diceNum = 0;
};
