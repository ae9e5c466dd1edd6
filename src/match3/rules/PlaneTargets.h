#pragma once

#include "match3/rules/PlayList.h"

class NEraseElement;
class NEraseFlow;

// Planes choose the cells to which they fly. The play's `planeKind` says in which way: 0 weighs goals and forecasts
// the launch (NRocketTargetUtil), anything else goes by priorities (NRocketTargetUtilV2, NRocketComboUtilV2, and
// NRocketTargetUtil3 for the planes of a win streak).

struct PlaneTarget {
    NCoordinate co;
    NEraseElement* element = nullptr;  // that it has chosen; its RocketCount is up by one until the plane lands
};

struct PlaneLaunch {
    std::span<NEraseElement* const> squares;   // the specials from which they take off; none for an energy plane
    NCoordinate start = NCoordinate::invalid;  // where
    bool hasJam = false;
    int count = 1;
    std::span<const NEraseMsg> patterns;  // messages that go off together with the launch
    MsgName msg = MsgName::DEFAULT;       // the blast that a combined plane carries; DEFAULT: none
};

namespace NMapPickeUtil {

// Fewer than asked for when there are no more cells worth a plane.
std::span<const PlaneTarget> GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch);
// For a win streak, before the first move.
Cells GetRocketTarget(NEraseFlow& flow, int count, std::span<const NElementGroup> ignoreGroup);

}  // namespace NMapPickeUtil
