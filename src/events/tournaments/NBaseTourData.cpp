/*
 * Keeps the points and places of a run and marks it for settlement. Close leaves score and ranks
 * readable for that; ClearData wipes them, once it is settled or when a new run opens.
 */
#include "events/tournaments/NBaseTourData.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"

DESCRIBE(NBaseTourData) {
    SAVED(_score);
    SAVED(_rankId);
    SAVED(_rankSubId);
    SAVED(_rankCloseTime);
    SAVED(_curSelfRank);
    SAVED(_lastSelfRank);
    SAVED(_normalOffsetWhenRankOpen);
    SAVED(_settlementId);
}

bool NBaseTourData::Close() {
    if (!NBaseEventData::Close()) return false;
    _settlementId = UniqueId();
    return true;
}

void NBaseTourData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    ClearData();
}

void NBaseTourData::ClearData() {
    _rankId = _rankSubId = "";
    _score = 0;
    _curSelfRank = _lastSelfRank = -1;
    _rankCloseTime = 0;
    _settlementId = -1;
    NotifyDataChange();
}

void NBaseTourData::EnterRank(std::string_view rankId, std::string_view subRankId, int rank, long long rankCloseTime) {
    _rankId = rankId;
    _rankSubId = subRankId;
    _lastSelfRank = _curSelfRank;  // none, or where he stood without points
    _curSelfRank = rank;
    _rankCloseTime = rankCloseTime;
    _normalOffsetWhenRankOpen = NTimeUtils::GetNormalOffsetTime();
    NotifyDataChange();
}

void NBaseTourData::UpdateRank(int rank) {
    // Has to come first, or the old place is lost: going from 6 to 4 leaves 6 as the last and 4 as
    // the current one.
    StoreNew(_lastSelfRank, _curSelfRank);
    StoreNew(_curSelfRank, rank);
}

void NBaseTourData::SyncRank(int curRank) {
    StoreNew(_curSelfRank, curRank);
    StoreNew(_lastSelfRank, curRank);
}

void NBaseTourData::AddScore(int score) {
    LogInfo("[NBaseTourData] AddScore {0}", score);
    // A negative score takes points away, but never below 0: 5 and -8 give 0.
    _score = std::max(_score + score, 0);
    NotifyDataChange();
}
