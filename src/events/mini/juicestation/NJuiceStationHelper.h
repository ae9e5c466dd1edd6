#pragma once

#include <vector>

#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

// The juice station.
class NJuiceStationHelper {
public:
    static bool IsEventPlayable();                            // it is open, and orders are left
    static std::vector<NElementName> GetCollectibleElements();  // of which there is still room for more
    static std::vector<TableRow<NTableJuice>> GetCurrentEventJuiceEntries();  // the orders of the run, in their order
};
