#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "userdata/mini/NBeatLevelData.h"

// The event for won levels.

namespace BeatLevelProp {
struct State : NGameEventBase<State> {  // a new listener gets the current value at once
    NBeatLevelData::State state = NBeatLevelData::State::CLOSE;
};
}  // namespace BeatLevelProp

// A level was won that began in this run.
struct BeatLevel : NGameEventBaseNoDefaultCreate<BeatLevel> {
    int uniqueId = 0;
};

// Somebody is back after a long time. `callback` hears at once whether a run was opened for him.
struct TryOpenRegressEvent : NGameEventBaseNoDefaultCreate<TryOpenRegressEvent> {
    int eventId = 0;
    std::function<void(bool)> callback;
};
