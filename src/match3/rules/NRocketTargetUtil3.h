#pragma once

#include "match3/rules/PlaneTargets.h"

// Plane targets by classes of elements and weights, for the planes of a win streak when planeKind is not 0.
namespace NRocketTargetUtil3 {

Cells GetRocketTarget(NEraseFlow& flow, int count);

}  // namespace NRocketTargetUtil3
