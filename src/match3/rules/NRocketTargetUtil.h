#pragma once

#include "match3/rules/PlaneTargets.h"

// Plane targets by weighing what a hit does for the goals, on a forecast of the launch. For plays whose planeKind is 0.
namespace NRocketTargetUtil {

Cells GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch);
Cells GetRocketTarget(NEraseFlow& flow, int count, std::span<const NElementGroup> ignoreGroup);

}  // namespace NRocketTargetUtil
