#pragma once

#include "match3/rules/Forecast.h"

// What the hit of a plane on a cell is worth when planeKind is 0. What advances a goal scores in the hundreds of
// thousands, the more the closer the element is to its end; everything else 0 to 5.
//
// `checkPass`: specials are worth what their chain reaction does for the goals. That needs a forecast, and what a good
// chain erases counts as erased for all cells that are asked about later.
class NRocketTargetScore {
public:
    using Elements = std::span<NEraseElement* const>;

    // `collections`: the items on the board that chains may set free.
    NRocketTargetScore(NEraseFlow& flow, bool hasJam, bool checkPass = false, Elements collections = {});

    int GetRocketScore(NCoordinate co);  // 0: not worth a plane

private:
    int ScoreForGoal(const NEraseCell& cell, NLvTarget target) const;
    int GetSimpleRocketScore(const NEraseCell& cell, NLvTarget target) const;
    int GetRocketScoreForSpecialElement(NCoordinate booster);
    int GetRocketScoreForDecorationArea(const NEraseCell& cell) const;
    int GetFillerScore(const NEraseCell& cell);
    int CountPassedCollections(const NEraseElement& erased) const;

    NEraseFlow& flow;
    NEraseMap& map;
    const NEraseGoal& goal;
    const bool hasJam, checkPass;
    const Elements collections;
    Elements energyBombList;  // on boards with decoration areas
    ErasedMarks marks;
};
