#include "events/explore/map/NodeImplement.h"

#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"

bool NodeImplement::IsPassed(int mapNodeId) {
    const auto node = NGameRuntime::UserData()->MapExploreData().QueryNodeStatus(mapNodeId);
    return node && node->IsAllDone();
}
