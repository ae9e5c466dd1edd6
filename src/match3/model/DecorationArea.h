#pragma once

#include <array>
#include <string>

#include "match3/model/NCoordinate.h"

struct DecorationAreaTarget {
    NDecorationAreaTarget name = NDecorationAreaTarget::NULL_;
    int needCount = 0, count = 0;

    bool IsFinished() const { return count >= needCount; }
};

// A rectangle of cells that is hidden from play until its two targets are met.
struct DecorationArea {
    int index = 0, width = 2, height = 2;
    NCoordinate leftBottom;
    bool isFinishedByLogic = false;  // open: its cells are ordinary cells from now on
    bool isInDelaySegment = false;   // its targets are met and it is about to open
    std::array<DecorationAreaTarget, 2> targets;

    bool IsInDecorateArea(NCoordinate co) const;
    bool IsFinished() const;
    // Counts for the first target of that name which still needs some; false when there is none.
    bool IncreaseTarget(NDecorationAreaTarget target);
    bool CanIncreaseTarget(NDecorationAreaTarget target) const;
    DecorationArea Clone() const;  // without the pending opening
    std::string ToString() const;
};
