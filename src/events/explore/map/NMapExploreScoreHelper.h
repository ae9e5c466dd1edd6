#pragma once

#include <vector>

#include "tables/NTableManager.h"

// The rounds in which the points of the explored map are spent.
class NMapExploreScoreHelper {
public:
    static std::vector<TableRow<NTableMapPointTask>> GetMapPointTaskEntry(int mapExploreId, int round);  // its targets
};
