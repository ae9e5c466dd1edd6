#pragma once

#include <optional>

#include "match3/levels/LevelEvents.h"

// In what the modes of levels differ where they do the same. It looks accidental, but each difference is meant.
struct LevelMode {
    NGameMode mode;
    const char* type;                // in analytics
    std::optional<bool> newLessons;  // a new attempt shows the lessons again: of extra levels, or of others
    NEraseEndReason replaced;        // how a play ends that the next attempt takes the place of
    bool countsForTasks;             // those of the first days
    bool endsInSilence;              // no music until the player leaves it or plays on
    float musicWait, musicFade;      // seconds until the music is back after a win

    static const LevelMode& Of(NGameMode mode);
    static const char* PlayType(const NEraseRuntimeData& play);  // also tells whether the level was replaced
};
