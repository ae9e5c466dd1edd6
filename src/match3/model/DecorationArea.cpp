/*
 * Tracks how far a covered rectangle of the board is from being opened. IncreaseTarget counts hits
 * towards the targets, and IsFinished reports when all of them are met.
 */
#include "match3/model/DecorationArea.h"

#include <algorithm>

#include "engine/base/Text.h"

bool DecorationArea::IsInDecorateArea(NCoordinate co) const {
    return NMapArea(leftBottom.x, leftBottom.y, width, height).Contains(co);
}

bool DecorationArea::IsFinished() const {
    // A target that needs 0 counts as met from the start, so an unused one doesn't hold the area
    // back.
    return std::all_of(targets.begin(), targets.end(), [](const auto& target) { return target.IsFinished(); });
}

bool DecorationArea::IncreaseTarget(NDecorationAreaTarget name) {
    for (auto& target : targets) {
        // A full target is passed over, so a second one of the same name gets the next hit.
        if (target.name != name || target.IsFinished()) continue;
        ++target.count;
        return true;
    }
    return false;
}

bool DecorationArea::CanIncreaseTarget(NDecorationAreaTarget name) const {
    return std::any_of(targets.begin(), targets.end(),
                       [name](const auto& target) { return target.name == name && !target.IsFinished(); });
}

DecorationArea DecorationArea::Clone() const {
    auto copy = *this;
    copy.isInDelaySegment = false;
    return copy;
}

std::string DecorationArea::ToString() const {
    return Format("isFinishedByLogic:{0}, isFinished:{1}", isFinishedByLogic, IsFinished());
}
