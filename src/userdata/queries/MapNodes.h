#pragma once

#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class MapNodeEntryEx;

// The places of the explored maps and the lines that they form. A map is put together when it is asked for first.
namespace NGameTableTools {

Found<const MapNodeEntryEx> GetMapNode(int mapNodeId);
const std::vector<const MapNodeEntryEx*>& GetMapNodeLines(int mapExploreId);  // the first place of each

}  // namespace NGameTableTools
