/*
 * Runs the rounds in which points from map nodes are spent on targets. Open starts a new round or
 * resumes a saved one, SyncScore adds points and pays for targets in their order, and Close ends
 * the round. _claimStage is the index of the next target in a list that is read from the tables
 * again on each use. The running state is not saved, so a saved round has to go through Open again
 * after a start.
 */
#include "userdata/explore/NMapExploreScoreData.h"

#include "analytics/EventRecords.h"
#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/explore/map/NMapExploreScoreHelper.h"
#include "tables/ExploreTables.h"
#include "userdata/explore/NMapExploreEventData.h"

DESCRIBE(NMapExploreScoreData) {
    SAVED(_stableStartTime);
    SAVED(_stableEndTime);
    SAVED(_triggerNodeId);
    SAVED(_startUniqueId);
    SAVED(_endUniqueId);
    SAVED(_round);
    SAVED(_mapExploreId);
    SAVED(_score);
    SAVED(_poped);
    SAVED(_claimStage);
}

// --- The round -----------------------------------------------------------------------------------------------------

// Analytics know a round by the event, its run, and the number of the round.
template <class Record>
static void Report(int round, Record record) {
    // The ids shared by the records are filled in here, so callers set only the fields of their
    // own kind.
    const auto& event = NMapExploreEventHelper::EventData();
    record.eventId = NumberText(event.EventId());
    record.activityId = NumberText(event.UniqueId());
    record.taskId = NumberText(round);
    NEventManager::Instance()->Send(record);
}

void NMapExploreScoreData::ReportEnd(const char* slot) const {
    const auto targets = RoundTargets();
    if (_round < 1 || targets.empty()) return;
    // The id is that of the target before _claimStage: stage 3 gives index 2, and stage 0 falls
    // back to the first target.
    Report(_round, NGB_MapPointEnd{.questId = targets.at(std::max(_claimStage - 1, 0))->Id, .slot = slot});
}

NMapExploreScoreData::Targets NMapExploreScoreData::TargetsOf(int mapExploreId, int round) {
    auto targets = NMapExploreScoreHelper::GetMapPointTaskEntry(mapExploreId, round);
    // The claim stage is an index into this order, and back() has to be the last target. Rows with
    // an equal Order keep the sequence in which they came.
    std::stable_sort(targets.begin(), targets.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return targets;
}

// Enough is what the first three targets and the last one cost; with fewer than four the last counts twice.
bool NMapExploreScoreData::CheckMapNodeRemainingScoreDontEnough(int mapExploreId, int round) {
    const auto targets = TargetsOf(mapExploreId, round);
    if (targets.empty()) return false;
    int needed = targets.back()->TargetPoint;
    // Costs of 10, 20, 30, 40, 50 need 50 + 10 + 20 + 30 = 110 points. Costs of 10 and 20 need 20
    // + 10 + 20 = 50.
    for (size_t i = 0; i < std::min<size_t>(targets.size(), 3); ++i) needed += targets[i]->TargetPoint;
    const int remaining = NMapExploreHelper::ObtainableScore();
    LogInfo("CheckMapNodeRemainingScoreDontEnough remainingScore:{0} minOpenNeedScore:{1}", remaining, needed);
    return remaining < needed;
}

void NMapExploreScoreData::Open(int uniqueId, int mapExploreId, int round, bool isNew) {
    if (isNew) {
        // Nothing has been changed at this point: the previous round stays in the save, and no
        // state event is sent.
        if (CheckMapNodeRemainingScoreDontEnough(mapExploreId, round)) return;
        _poped = false;
        _mapExploreId = mapExploreId;
        // Points left from the last round are dropped. The trigger nodes stay, so a node that has
        // given its points is still known as used in the next round.
        _score = _claimStage = 0;
        _startUniqueId = uniqueId;
        _round = round;
        NotifyDataChange();
        LogInfo("Score event open uniqueId:{0} mapExploreId:{1} round:{2}", uniqueId, mapExploreId, round);
        Report(round, NGB_MapPointStart());
    }
    // A saved round comes straight here, with its score and stage as they were.
    _eventState = EventState::RUNNING;
    NEventManager::Instance()->Send(RefreshScoreEventState());
}

void NMapExploreScoreData::Close(bool rela) {
    // SyncScore has already reported the end of a round whose targets are all done, so a second
    // report is avoided.
    if (!IsRoundTargetFinish()) ReportEnd(rela ? "map_explore_end" : "map_point_end");
    _eventState = EventState::CLOSE;
    // Equal ids are what IsClosed looks at, and unlike _eventState they are saved.
    StoreNew(_endUniqueId, _startUniqueId);
    LogInfo("Score event close uniqueId:{0} mapExploreId:{1} round:{2}", _startUniqueId, _mapExploreId, _round);
}

void NMapExploreScoreData::UpdateStableOpenTime(const std::vector<int>& stableStartTime,
                                                const std::vector<int>& stableEndTime) {
    _stableStartTime = stableStartTime;
    _stableEndTime = stableEndTime;
    NotifyDataChange();
}

// --- Points and targets --------------------------------------------------------------------------------------------

std::vector<int> NMapExploreScoreData::SyncScore(int score, int nodeId) {
    _score += score;
    Report(_round, NGB_MapPointGain{.pointGain = score, .afterAdd = _score, .nodeId = nodeId});
    std::vector<int> chests;
    const auto targets = RoundTargets();
    const int count = static_cast<int>(targets.size());
    if (count == 0) return chests;
    // One gain can pay for several targets: 35 points against costs of 10 and 20 claim both and
    // leave 5, if no target is skipped. The skip below works like this: with 5 points left, 60
    // still obtainable, a next cost of 20 and a last cost of 50, 65 is less than 70, so the stage
    // jumps to the last target.
    while (_claimStage < count && _score >= targets[_claimStage]->TargetPoint) {
        const auto target = targets[_claimStage++];
        _score -= target->TargetPoint;
        chests.push_back(target->TargetReward);
        Report(_round, NGB_MapPointCost{.costNum = target->TargetPoint, .afterNum = _score, .questId = target->Id});
        // The last reward stays within reach: targets that would use up the rest of the points are left out.
        if (_claimStage == count)
            ReportEnd("map_point_finish");
        else if (NMapExploreHelper::ObtainableScore() + _score <
                 targets.back()->TargetPoint + targets[_claimStage]->TargetPoint)
            _claimStage = count - 1;
    }
    NotifyDataChange();
    return chests;
}

bool NMapExploreScoreData::IsRoundTargetFinish() const {
    // A round without targets counts as finished, too. The getters below rely on this to return -1
    // before they index the list.
    return _claimStage >= static_cast<int>(RoundTargets().size());
}

int NMapExploreScoreData::TargetPoint() const {
    return IsRoundTargetFinish() ? -1 : RoundTargets()[_claimStage]->TargetPoint;
}
int NMapExploreScoreData::TargetReward() const {
    return IsRoundTargetFinish() ? -1 : RoundTargets()[_claimStage]->TargetReward;
}
int NMapExploreScoreData::MaxTargetReward() const {
    const auto targets = RoundTargets();
    return targets.empty() ? -1 : targets.back()->TargetReward;
}

void NMapExploreScoreData::DebugClear() {
    _score = _claimStage = 0;
    _poped = false;
    _triggerNodeId.clear();
    NotifyDataChange();
}
