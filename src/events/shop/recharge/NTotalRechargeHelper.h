#pragma once

#include "tables/NTableManager.h"

// The event that rewards what players pay while it runs.
class NTotalRechargeHelper {
public:
    static TableRow<NTableEvent> CurrentEventEntry();  // none while it does not run
};
