#include "match3/rules/NRocketComboUtilV2.h"

PlaneTarget NRocketComboUtilV2::GetRocketTarget(NEraseFlow&, NCoordinate, MsgName, bool) { return {}; }
