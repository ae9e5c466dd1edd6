/*
 * Builds a graph for an explored map from its table rows on the first request and keeps it for
 * later ones. A place is found in two steps: its row names the map, and that map's graph holds the
 * place.
 */
#include "userdata/queries/MapNodes.h"

#include <unordered_map>

#include "engine/base/Log.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "tables/ExploreTables.h"
#include "tables/TableCache.h"

static const MapNodeEntryEx::Graph& GraphOf(int mapExploreId) {
    static TableCache<std::unordered_map<int, MapNodeEntryEx::Graph>> graphs;
    const auto found = graphs->find(mapExploreId);
    if (found != graphs->end()) return found->second;
    // Adding another map does not move the graphs already held, since an unordered_map keeps its
    // elements in place.
    return graphs->emplace(mapExploreId, MapNodeEntryEx::OrganizeCfg(mapExploreId)).first->second;
}

static void ReportMissing(int id) { LogError("can not found NTableMapNode.Entry by:{0}", id); }

Found<const MapNodeEntryEx> NGameTableTools::GetMapNode(int mapNodeId) {
    const auto row = NTableManager::GetMapNodeByID(mapNodeId);
    if (row) return GraphOf(row->MapExploreId).nodes.Find(mapNodeId);
    ReportMissing(mapNodeId);
    return {};
}

const std::vector<const MapNodeEntryEx*>& NGameTableTools::GetMapNodeLines(int mapExploreId) {
    const auto& lines = GraphOf(mapExploreId).lines;
    if (lines.empty()) ReportMissing(mapExploreId);
    return lines;
}
