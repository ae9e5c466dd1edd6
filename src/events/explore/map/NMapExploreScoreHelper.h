#pragma once

#include <vector>

#include "core/time/DateTime.h"
#include "tables/NTableManager.h"

class NMapExploreScoreData;

// The rounds in which the points of the explored map are spent.
class NMapExploreScoreHelper {
public:
    static NMapExploreScoreData& MapExploreScoreData();
    static std::vector<TableRow<NTableMapPointTask>> GetMapPointTaskEntry(int mapExploreId, int round);  // its targets

    // Those of the run that goes on, by their days.
    struct Round {
        int number = 0;    // from 1
        int uniqueId = 0;  // its first day: 20240229
        DateTime start, end;
    };
    static std::vector<Round> Rounds();
    static int SecondsLeft(size_t round);  // of that one of Rounds(); 0: it doesn't run now
    static int GetCountDownTime();         // of the round that the player is in; 0: there is none
    static void UpdateOpenStartTime();     // for players who will have no connection
};
