#include "match3/rules/NRocketTargetUtilV2.h"

PlaneTarget NRocketTargetUtilV2::GetRocketTarget(NEraseFlow&, NCoordinate, bool) { return {}; }
