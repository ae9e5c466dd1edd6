#pragma once

#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class MapNodeEntryEx;

// The nodes of the explored map and the lines between them.
namespace NGameTableTools {

void SortOutMapNodeCfg(int mapExploreId);
Found<const MapNodeEntryEx> GetMapNode(int mapNodeId);
const std::vector<const MapNodeEntryEx*>& GetMapNodeLines(int mapExploreId);

}  // namespace NGameTableTools
