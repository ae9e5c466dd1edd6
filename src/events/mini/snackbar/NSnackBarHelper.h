#pragma once

#include "tables/NTableManager.h"

// The snack bar.
class NSnackBarHelper {
public:
    static TableRow<NTableSnackBar> SnackBarCfg();  // of the run opened last
};
