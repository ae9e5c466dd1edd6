#include "events/explore/map/NMapExploreHelper.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/queries/MapNodes.h"

static const NMapExploreData& Way() { return NGameRuntime::UserData()->MapExploreData(); }

Found<const MapNodeEntryEx> NMapExploreHelper::FirstNode() {
    const auto map = NMapExploreEventHelper::Config();
    if (!map) return {};
    const auto& lines = NGameTableTools::GetMapNodeLines(map->Id);
    return lines.empty() ? nullptr : lines.front();
}

int NMapExploreHelper::PassedNodeCount() {
    int count = 0;
    for (const auto& line : Way().AllNodeLines())
        if (const auto place = line.GetCfg()) count += place->Index();
    return count;
}

bool NMapExploreHelper::PassedPercent(float& percent) {
    percent = 0;
    const auto first = FirstNode();
    if (!first) return false;
    const auto places = NTableManager::GetMapNode().entries();
    const int passed = PassedNodeCount();
    const auto total = static_cast<int>(std::count_if(
        places.begin(), places.end(), [&](const auto& place) { return place.MapExploreId == first->MapExploreId(); }));
    // He stands on the first one from the start.
    percent = total > 1 ? std::clamp((passed - 1.0f) / (total - 1.0f), 0.0f, 1.0f) : passed >= total;
    return passed >= total;
}

static int CalcUnpassed(int NTableMapNode::Entry::*value) {
    const auto first = NMapExploreHelper::FirstNode();
    if (!first) return 0;
    int sum = 0;
    for (const auto* start : NGameTableTools::GetMapNodeLines(first->MapExploreId())) {
        Found<const MapNodeEntryEx> place = start;
        if (const auto line = Way().QueryNodeLineByTag(start->LineTag(), false)) {
            place = line->GetCfg();
            if (line->IsAllDone()) place = place->TryGetValidNextOnTheSameLine();
        }
        for (; place; place = place->TryGetValidNextOnTheSameLine()) sum += (*place->Entry()).*value;
    }
    return sum;
}

int NMapExploreHelper::UnspentEnergy() { return CalcUnpassed(&NTableMapNode::Entry::EnergyCost); }
int NMapExploreHelper::ObtainableScore() { return CalcUnpassed(&NTableMapNode::Entry::PointTaskPoints); }

void NMapExploreHelper::LogError(std::string_view content) { ::LogError("<MapExplore>:{0}", content); }
