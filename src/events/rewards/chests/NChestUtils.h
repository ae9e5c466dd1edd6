#pragma once

#include <vector>

#include "tables/NTableManager.h"

// What is in a chest.
class NChestUtils {
public:
    struct NChestRewardItem {
        TableRow<NTableItem> ItemEntry;
        int Count = 0;
        int fromChestId = 0;
    };
    static std::vector<NChestRewardItem> GenerateChestItems(int chestId);  // drawn anew each time
};
