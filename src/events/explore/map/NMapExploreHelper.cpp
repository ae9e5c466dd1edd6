#include "events/explore/map/NMapExploreHelper.h"

#include "events/explore/map/NMapExploreEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreScoreData.h"

bool NMapExploreHelper::PassedPercent(float& percent) {
    percent = 0;
    return false;
}

int NMapExploreHelper::ObtainableScore() {
    const auto map = NMapExploreEventHelper::Config();
    const auto& passed = NGameRuntime::UserData()->MapExploreScoreData();
    int score = 0;
    for (const auto& node : NTableManager::GetMapNode().entries())
        if (map && node.MapExploreId == map->Id && !passed.IsTriggerNode(node.Id)) score += node.PointTaskPoints;
    return score;
}
