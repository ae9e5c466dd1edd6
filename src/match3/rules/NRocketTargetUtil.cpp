#include "match3/rules/NRocketTargetUtil.h"

Cells NRocketTargetUtil::GetRocketTarget(NEraseFlow&, const PlaneLaunch&) { return {}; }
Cells NRocketTargetUtil::GetRocketTarget(NEraseFlow&, int, std::span<const NElementGroup>) { return {}; }
