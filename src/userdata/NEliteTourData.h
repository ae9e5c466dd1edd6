#pragma once

#include "events/tournaments/NBaseTourData.h"

// The level of the tournament that is played or was played last.
struct NEliteLevelData {
    RECORD(NEliteLevelData)
    int _levelId = -1;          // its number in the run, from 1; -1: no level yet
    bool _isLoopLevel = false;  // drawn from the levels that repeat after the last one
    std::optional<std::string> _levelFile;
    int _hardLevel = 0;  // 0 to 2
    int _rewardBasicCoin = 0;
    int _rewardBasicGem = 0;
};

// The tournament of those who have won all levels: special levels, one after the other.
class NEliteTourData : public NBaseTourData {
    DESCRIBED(NEliteTourData, NBaseTourData)

public:
    using NBaseTourData::NBaseTourData;

    const NEliteLevelData& CurrentLevelData() const { return _levelData; }

private:
    int _level = 0;  // won so far
    NEliteLevelData _levelData;
};
