/*
 * Hands a launch to the picker that fits the play's planeKind. Kind 0 picks all cells in one call
 * and leaves the element of each target null; other kinds pick one plane at a time and mark each
 * chosen element before the next pick. The lists lie in the play's memory, so they outlast the
 * calls.
 */
#include "match3/rules/PlaneTargets.h"

#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NRocketComboUtilV2.h"
#include "match3/rules/NRocketTargetUtil.h"
#include "match3/rules/NRocketTargetUtil3.h"
#include "match3/rules/NRocketTargetUtilV2.h"

std::span<const PlaneTarget> NMapPickeUtil::GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch) {
    // This also keeps a negative count from becoming a huge size_t when room is reserved below.
    if (launch.count < 1) return {};
    PlayList<PlaneTarget> targets(flow.eraseMap().play, launch.count);
    if (flow.extraMapData().planeKind == 0) {
        for (NCoordinate co : NRocketTargetUtil::GetRocketTarget(flow, launch)) targets.push_back({co});
        return targets;
    }
    while (static_cast<int>(targets.size()) < launch.count) {
        const auto target = launch.msg == MsgName::DEFAULT
                                ? NRocketTargetUtilV2::GetRocketTarget(flow, launch.start, launch.hasJam)
                                : NRocketComboUtilV2::GetRocketTarget(flow, launch.start, launch.msg, launch.hasJam);
        if (!target.element) break;            // the next plane would find none either
        target.element->OnRocketSelect(true);  // so that the next plane sees it
        targets.push_back(target);
    }
    return targets;
}

Cells NMapPickeUtil::GetRocketTarget(NEraseFlow& flow, int count, std::span<const NElementGroup> ignoreGroup) {
    return flow.extraMapData().planeKind == 0 ? NRocketTargetUtil::GetRocketTarget(flow, count, ignoreGroup)
                                              : NRocketTargetUtil3::GetRocketTarget(flow, count);
}
