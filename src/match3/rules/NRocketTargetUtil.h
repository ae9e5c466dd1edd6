#pragma once

#include "match3/rules/PlaneTargets.h"

// Plane targets by weighing what a hit does for the goals (NRocketTargetScore), on a forecast of the launch. For plays
// whose planeKind is 0.
namespace NRocketTargetUtil {

// The chosen cells leave the level's preset plane targets.
Cells GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch);
Cells GetRocketTarget(NEraseFlow& flow, int count, std::span<const NElementGroup> ignoreGroup);

}  // namespace NRocketTargetUtil
