#include "match3/rules/NRocketTargetUtil3.h"

Cells NRocketTargetUtil3::GetRocketTarget(NEraseFlow&, int) { return {}; }
