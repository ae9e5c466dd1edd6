#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

namespace BeatLevelRaceEvents {

// The player wants to see a dialog of the race.
struct TryPopRaceDialog : NGameEventBase<TryPopRaceDialog> {
    std::string templateName;
};

}  // namespace BeatLevelRaceEvents
