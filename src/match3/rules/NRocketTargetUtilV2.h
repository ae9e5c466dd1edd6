#pragma once

#include "match3/rules/PlaneTargets.h"

// The target of one plain plane by the priorities of NRocketTargetConfig, when planeKind is not 0.
namespace NRocketTargetUtilV2 {

// `element` is null when no cell is worth a plane.
PlaneTarget GetRocketTarget(NEraseFlow& flow, NCoordinate start, bool hasJam);

}  // namespace NRocketTargetUtilV2
