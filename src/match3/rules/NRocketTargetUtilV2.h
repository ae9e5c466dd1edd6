#pragma once

#include "match3/model/NMapUtil.h"
#include "match3/rules/PlaneTargets.h"

// A cell that a plane may choose.
struct NRocketTargetInfo {
    NCoordinate Coordinate;
    NEraseElement* Element = nullptr;  // that the plane would hit
    NEraseElement* Reason = nullptr;   // that makes the hit worthwhile
    int Priority = 65535;              // the lowest wins
    int Weight = 0;                    // of the draw among equals
    int Index = -1;                    // in the level's preset plane targets
};

// The target of one plain plane by the priorities of NRocketTargetConfig, when planeKind is not 0.
namespace NRocketTargetUtilV2 {

// `element` is null when no cell is worth a plane.
PlaneTarget GetRocketTarget(NEraseFlow& flow, NCoordinate start, bool hasJam);
// For the debug display of the ground: every cell that a plane without jam would consider.
void GetAllRocketTargets(NEraseFlow& flow, NMapUtil<NRocketTargetInfo>& collector);

}  // namespace NRocketTargetUtilV2
