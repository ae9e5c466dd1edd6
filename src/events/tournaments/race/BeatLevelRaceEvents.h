#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

namespace BeatLevelRaceEvents {

// The player wants to see a dialog of the race.
struct TryPopRaceDialog : NGameEventBase<TryPopRaceDialog> {
    std::string templateName;
};

struct RaceDataChange : NGameEventBase<RaceDataChange> {};              // a place or a racer's level
struct FinishRaceSettlement : NGameEventBase<FinishRaceSettlement> {};  // the player has seen how it ended
struct MainDetailDialogEnd : NGameEventBase<MainDetailDialogEnd> {};    // he has seen his place on the track

struct DebugSetLevel : NGameEventBase<DebugSetLevel> {  // developers move him on
    int level = 0;
};

}  // namespace BeatLevelRaceEvents
