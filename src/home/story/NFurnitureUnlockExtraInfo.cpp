/*
 * Decides whether enough chosen furniture styles count as unlocked for a waiting story.
 */
#include "home/story/NFurnitureUnlockExtraInfo.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "tables/HomeTables.h"
#include "userdata/queries/Home.h"

DESCRIBE(NFurnitureUnlockExtraInfo) {
    SAVED(_furnitureGroupIds);
    SAVED(_furnitureIds);
}

// Counts styles, not groups: two styles of one bought group make 2. Styles without a group are
// left out, and an unlockCount of 0 is met by empty lists.
bool NFurnitureUnlockExtraInfo::MatchCondition(int unlockCount) const {
    const auto count = std::count_if(_furnitureIds.begin(), _furnitureIds.end(), [&](int furnitureId) {
        const auto group = NGameTableTools::FindGroupForFurniture(furnitureId);
        if (!group) return false;
        const bool isBought = Contains(_furnitureGroupIds, group->Id);
        return isBought || NGameTableTools::IsFurnitureGroupDefault(group->Id);
    });
    return count >= unlockCount;
}
