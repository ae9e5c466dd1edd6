#pragma once

#include <vector>

#include "tables/NTableManager.h"

// The juice station.
class NJuiceStationHelper {
public:
    static std::vector<TableRow<NTableJuice>> GetCurrentEventJuiceEntries();  // the orders of the run, in their order
};
