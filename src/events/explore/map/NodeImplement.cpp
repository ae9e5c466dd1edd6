/*
 * Tells from the player's progress how a place stands: next in line, passed or not reached.
 * StatusOf asks for the next place first, so that answer wins over the others.
 */
#include "events/explore/map/NodeImplement.h"

#include "events/explore/map/MapNodeEntryEx.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/queries/MapNodes.h"

static const NMapExploreData& Way() { return NGameRuntime::UserData()->MapExploreData(); }

NodeImplement::ENodeAvailable NodeImplement::StatusOf(int mapNodeId) {
    if (IsNextWillActive(mapNodeId)) return ENodeAvailable::NextActive;
    return IsPassed(mapNodeId) ? ENodeAvailable::Passed : ENodeAvailable::Unreached;
}

bool NodeImplement::IsPassed(int mapNodeId) {
    const auto node = Way().QueryNodeStatus(mapNodeId);
    return node && node->IsAllDone();
}

bool NodeImplement::IsNextWillActive(int mapNodeId) {
    const auto place = NGameTableTools::GetMapNode(mapNodeId);
    if (!place) return false;
    const auto line = Way().QueryNodeLineByTag(place->LineTag(), false);
    // A line already begun goes on right after the place where it stands: from index 4, only index
    // 5 is next. Without such a line the place must begin a branch that the player has come to.
    return line ? place->Index() == line->GetCfg()->Index() + 1 : NMapExploreHelper::IsNewActiveExtraLine(*place);
}
