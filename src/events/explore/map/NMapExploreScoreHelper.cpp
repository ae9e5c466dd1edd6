#include "events/explore/map/NMapExploreScoreHelper.h"

#include "tables/ExploreTables.h"

std::vector<TableRow<NTableMapPointTask>> NMapExploreScoreHelper::GetMapPointTaskEntry(int mapExploreId, int round) {
    std::vector<TableRow<NTableMapPointTask>> targets;
    for (const auto& target : NTableManager::GetMapPointTask().entries())
        if (target.MapExploreId == mapExploreId && target.Round == round) targets.push_back(target);
    return targets;
}
