#pragma once

#include <optional>
#include <string>

#include "userdata/tournaments/NEliteTourData.h"

// The levels of the elite tournament, by their number in the run, from 1. First come those of its line; behind them
// main levels that are as hard as the rows of the loop ask for, in turn and without end.
class NEliteLevelHelper {
public:
    static const NEliteLevelData& ChooseLevel(int level);  // once somebody wants to play it; then it stays the same
    static std::optional<int> GetHardLevel(int level, int eliteLineId);

    // Draws it: those of the loop are others each time, and none of the levels that were played lately.
    static std::optional<NEliteLevelData> GetLevelFile(int level, int eliteLineId);
    static std::string DumLoopLevels(int count);  // for developers: what they would be. Forgets which were played
};
