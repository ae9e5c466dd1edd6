/*
 * Builds the graph of one map from the rows of the node table. OrganizeCfg first makes a node for
 * each row of the map, then links the nodes in the order of the table, and at last picks the
 * starting place of each line. LinkNext passes index, depth and line on from a place to those
 * behind it, so a place must have its own values before it is linked. The two TryGetValid methods
 * then walk along the finished links past places where nothing happens.
 */
#include "events/explore/map/MapNodeEntryEx.h"

#include <stdexcept>

#include "core/text/StringUtils.h"
#include "events/explore/ExploreTypes.h"
#include "tables/ExploreTables.h"

int MapNodeEntryEx::MapNodeId() const { return entry->Id; }
int MapNodeEntryEx::MapExploreId() const { return entry->MapExploreId; }

static bool HasNothing(const NTableMapNode::Entry& row) {
    for (int i = 0; i < row.ResultTypeCount; ++i) {
        // The first job that isn't null settles the matter, so the ones after it are not parsed
        // here.
        const std::string& job = row.GetResultTypeByIndex(i);
        if (GameUtils::IsConfigStringNull(job)) continue;
        GameUtils::ParseEnum<ENodeInteract>(job);  // throws for an unknown one
        return false;
    }
    if (row.EnergyCost != 0 || row.PointTaskPoints != 0) return false;
    if (!row.Model.empty())
        throw std::invalid_argument(Format("map_node {0}: nothing happens there, so it can have no model", row.Id));
    return true;
}

// "12;13" and "12 13" are 12 and 13.
static std::vector<int> NumbersIn(std::string_view text) {
    std::vector<int> numbers;
    bool isInside = false;
    for (const char character : text) {
        // For "12;13" the 1 opens a number and the 2 makes it 12, the semicolon ends it, and the
        // next 1 opens the second.
        const bool isDigit = character >= '0' && character <= '9';
        if (isDigit && !isInside) numbers.push_back(0);
        if (isDigit) numbers.back() = numbers.back() * 10 + character - '0';
        isInside = isDigit;
    }
    return numbers;
}

void MapNodeEntryEx::LinkNext(OrderedMap<int, MapNodeEntryEx>& nodes) {
    for (const int id : NumbersIn(entry->NextNode)) {
        const auto node = id >= 1 ? nodes.Find(id) : nullptr;
        if (id >= 1 && !node) throw std::invalid_argument(Format("map_node {0}: {1} is not on its map", entry->Id, id));
        // A 0 is kept as a gap, since the position counts: "0;12" ends the line here, and 12
        // begins a branch because it is the second entry.
        next.push_back(node ? &*node : nullptr);
        if (!node) continue;
        node->previous = this;
        node->depth = depth + 1;
        if (next.size() == 1) {
            node->index = index + 1;
            node->type = type;
            node->lineTag = lineTag;
            node->lineFirstId = lineFirstId;
        } else {
            // The index stays at its initial 1, so the branch counts its places anew, while the
            // depth runs on from this place.
            node->type = NodeType::node_extra;
            node->lineTag = Format("{0}-{1}", entry->Id, id);
            node->lineFirstId = entry->Id;
        }
    }
}

Found<const MapNodeEntryEx> MapNodeEntryEx::TryGetValidNextOnTheSameLine() const {
    const MapNodeEntryEx* node = this;
    for (int empty = 0; !node->IsLineEnd(); ++empty) {
        // The bound also ends the walk if empty places should lead round in a ring.
        if (empty > 10)
            throw std::invalid_argument(Format("map_node {0}: nothing happens at the next ten", MapNodeId()));
        node = &*node->next.front();
        if (!node->isEmpty) return node;
    }
    return {};
}

Found<const MapNodeEntryEx> MapNodeEntryEx::TryGetValidOnTheSameLine() const {
    if (IsLineEnd()) return {};
    return isEmpty ? TryGetValidNextOnTheSameLine() : this;
}

MapNodeEntryEx::Graph MapNodeEntryEx::OrganizeCfg(int mapExploreId) {
    Graph graph;
    int first = 0;
    for (const auto& row : NTableManager::GetMapNode().entries()) {
        if (row.MapExploreId != mapExploreId) continue;
        // The first row of the map names the main line. Nodes start out on it, and LinkNext moves
        // the branches to lines of their own.
        if (graph.nodes.IsEmpty()) first = row.Id;
        MapNodeEntryEx& node = graph.nodes[row.Id];
        node.entry = row;
        node.isEmpty = HasNothing(row);
        node.lineTag = NumberText(first);
        node.lineFirstId = first;
    }
    // In the order of the table, where every place stands behind the one that leads to it.
    for (auto& [id, node] : graph.nodes) node.LinkNext(graph.nodes);

    OrderedMap<std::string, const MapNodeEntryEx*> lines;
    for (const auto& [id, node] : graph.nodes) {
        const MapNodeEntryEx*& start = lines[node.lineTag];
        // A tag seen for the first time has no start yet; after that a place with a lower index
        // takes over.
        if (!start || node.index < start->index) start = &node;
    }
    for (const auto& [tag, start] : lines) graph.lines.push_back(start);
    return graph;
}
