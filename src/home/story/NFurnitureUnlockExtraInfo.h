#pragma once

#include <vector>

#include "core/records/Serializer.h"

// What the player has furnished since the story began to wait for it. The save keeps one with each such story.
struct NFurnitureUnlockExtraInfo {
    RECORD(NFurnitureUnlockExtraInfo)
    std::vector<int> _furnitureGroupIds;  // groups bought
    std::vector<int> _furnitureIds;       // the first styles chosen for groups

    // So many styles belong to groups that were bought meanwhile, or with which their room began.
    bool MatchCondition(int unlockCount) const;
};
