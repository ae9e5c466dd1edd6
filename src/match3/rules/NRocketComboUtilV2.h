#pragma once

#include "match3/rules/PlaneTargets.h"

// The target of one plane that carries a line or a bomb, by the cells that its blast would cover and the priorities of
// NRocketComboConfig, when planeKind is not 0.
namespace NRocketComboUtilV2 {

// `element` is null when no cell is worth a plane.
PlaneTarget GetRocketTarget(NEraseFlow& flow, NCoordinate start, MsgName msg, bool hasJam);

}  // namespace NRocketComboUtilV2
