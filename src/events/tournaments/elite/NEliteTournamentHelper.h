#pragma once

#include <optional>

#include "tables/NTableManager.h"
#include "userdata/tournaments/NEliteTourData.h"

// The tournament of those who have won all levels.
class NEliteTournamentHelper {
public:
    static const NEliteTourData& EventData();
    static bool IsEventRunning() { return EventData().State() == EventState::Open; }
    static bool IsEventPause();                                 // the player has points, and the levels have run out
    static bool IsEventOpenButNeverShowStartDialog();           // it is new to him
    static TableRow<NTableAllPassTournament> EliteTourEntry();  // of the run opened last
};

// Its levels, by their number in the run, from 1.
class NEliteLevelHelper {
public:
    static std::optional<NEliteLevelData> GetLevelFile(int level, int eliteLineId);
    static const NEliteLevelData& ChooseLevel(int level);  // once somebody wants to play it; then it stays the same
};
