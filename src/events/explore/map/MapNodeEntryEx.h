#pragma once

#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "tables/NTableManager.h"

// A place of an explored map with its ways on. The first way continues the line on which the place lies, every other
// one begins a branch.
class MapNodeEntryEx {
public:
    NESTED_ENUM(NodeType, node_invalid, node_main, node_extra)

    // All places of a map, and the first one of each line; the main line comes first.
    struct Graph {
        OrderedMap<int, MapNodeEntryEx> nodes;
        std::vector<const MapNodeEntryEx*> lines;
    };
    // Throws for rows that make no map.
    static Graph OrganizeCfg(int mapExploreId);

    int MapNodeId() const;
    int MapExploreId() const;
    TableRow<NTableMapNode> Entry() const { return entry; }
    int Index() const { return index; }  // on its line, from 1
    int Depth() const { return depth; }  // from the start of the map, from 1
    NodeType Type() const { return type; }
    bool IsEmpty() const { return isEmpty; }  // nothing happens here
    // "1" for the main line, after its first place; "5-12" for the branch from 5 to 12.
    const std::string& LineTag() const { return lineTag; }
    int LineFirstId() const { return lineFirstId; }  // the start of the map, or the place from which the branch leaves
    Found<const MapNodeEntryEx> Previous() const { return previous; }
    const std::vector<Found<const MapNodeEntryEx>>& Next() const { return next; }  // with gaps where the table has a 0
    bool IsLineEnd() const { return next.empty() || !next.front(); }
    // The next place of its line where something happens, and the same counted from this one.
    Found<const MapNodeEntryEx> TryGetValidNextOnTheSameLine() const;
    Found<const MapNodeEntryEx> TryGetValidOnTheSameLine() const;

private:
    void LinkNext(OrderedMap<int, MapNodeEntryEx>& nodes);

    TableRow<NTableMapNode> entry;
    int index = 1, depth = 1;
    NodeType type = NodeType::node_main;
    bool isEmpty = false;
    std::string lineTag;
    int lineFirstId = 0;
    Found<const MapNodeEntryEx> previous;
    std::vector<Found<const MapNodeEntryEx>> next;
};
