#pragma once

#include "match3/rules/NRocketTargetUtilV2.h"

struct NRocketComboInfo : NRocketTargetInfo {
    int Score = 0;            // of what the blast would cover
    int Debuff = 0;           // specials that it would cover
    bool Selectable = false;  // the plane may fly there; the others only count as covered
    bool Jamable = false;     // jam would spread from there over the blast
};

// The target of one plane that carries a line or a bomb, by the cells that its blast would cover and the priorities of
// NRocketComboConfig, when planeKind is not 0.
namespace NRocketComboUtilV2 {

// `element` is null when no cell is worth a plane.
PlaneTarget GetRocketTarget(NEraseFlow& flow, NCoordinate start, MsgName msg, bool hasJam);
// For the debug display of the ground: every cell, as a plane without jam would see it.
void GetAllRocketTargets(NEraseFlow& flow, MsgName msg, NMapUtil<NRocketComboInfo>& collector);

}  // namespace NRocketComboUtilV2
