/*
 * Keeps the outcome of one run of the map event and remembers which run still has an end to show.
 * NewOpen wipes the old outcome and prepares the score and map records; progress updates and Close
 * then store the UniqueId of the run as pending, and CompletedSettlement sets it back to -1.
 */
#include "userdata/explore/NMapExploreEventData.h"

#include "events/explore/map/NMapExploreEventHelper.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreScoreData.h"

DESCRIBE(NMapExploreEventData) {
    SAVED(_exploreFinished);
    SAVED(_exploreProgress);
    SAVED(_settlementId);
}

void NMapExploreEventData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    DebugReset();
    _userData.MapExploreScoreData().ForgetTriggerNodes();  // the same map may come again
    _userData.MapExploreData().ResetData(args.EventId);
}

bool NMapExploreEventData::Close() {
    if (!NBaseEventData::Close()) return false;
    // Only an unfinished run is marked here. Marking a finished one again could bring back an end
    // that CompletedSettlement has already cleared.
    if (!NMapExploreEventHelper::IsExploreFinish()) StoreNew(_settlementId, UniqueId());
    return true;
}

void NMapExploreEventData::UpdateExploreProgress(bool result, float exploreProgress) {
    StoreNew(_exploreFinished, result);
    StoreNew(_exploreProgress, exploreProgress);
    if (result) StoreNew(_settlementId, UniqueId());
}

void NMapExploreEventData::CompletedSettlement() { StoreNew(_settlementId, -1); }

void NMapExploreEventData::DebugReset() {
    _exploreFinished = false;
    _exploreProgress = -1;
    _settlementId = -1;
}
