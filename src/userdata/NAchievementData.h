#pragma once

#include "userdata/UserRecord.h"

// The achievements: counters, what was reached when, and the score that opens chests.
class NAchievementData : public UserRecord {
    DESCRIBED(NAchievementData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    OrderedMap<int, int> _acommplishedDates;  // by achievement, on the game day's clock
    OrderedMap<std::string, int> _progress;   // by type and parameters, joined with "_"
    std::vector<int> _claimeds;
    std::vector<int> _openedChests;
    std::vector<int> _noticeds;  // already shown to the player
    int _achievementScore = 0;
    int _achievementVersion = 0;  // 1: the counters were made up for what the player had before
};
