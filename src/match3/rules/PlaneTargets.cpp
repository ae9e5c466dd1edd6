#include "match3/rules/PlaneTargets.h"

std::span<const PlaneTarget> NMapPickeUtil::GetRocketTarget(NEraseFlow&, const PlaneLaunch&) { return {}; }
Cells NMapPickeUtil::GetRocketTarget(NEraseFlow&, int, std::span<const NElementGroup>) { return {}; }
