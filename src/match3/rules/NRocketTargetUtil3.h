#pragma once

#include "match3/rules/PlaneTargets.h"

class NEraseRuntimeData;

// Plane targets by the classes and weights of the element table, for the planes of a win streak when planeKind is
// not 0.
namespace NRocketTargetUtil3 {

Cells GetRocketTarget(NEraseFlow& flow, int count);
// The same choice for planes from the board. No scheme sends them here at the moment.
Cells GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch);

bool IsNearlyOutMove(const NEraseRuntimeData& runtime);  // 30 percent of the moves or seconds are left, or less

}  // namespace NRocketTargetUtil3
