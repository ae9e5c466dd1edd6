#pragma once

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The points that nodes of the map give, and the rounds in which they are spent on a row of targets. Each target has a
// chest, and the last one is the best.
class NMapExploreScoreData : public UserRecord {
    DESCRIBED(NMapExploreScoreData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(EventState, NONE, RUNNING, CLOSE)

    // --- The round ----------------------------------------------------------------------------------------------
    // A new one does not open when the rest of the map cannot give enough points.
    void Open(int uniqueId, int mapExploreId, int round, bool isNew);
    static bool CheckMapNodeRemainingScoreDontEnough(int mapExploreId, int round);
    void Close(bool rela);  // true: with the whole event
    EventState GetEventState() const { return _eventState; }
    bool IsOpen() const { return _eventState == EventState::RUNNING && !IsRoundTargetFinish(); }
    bool IsClosed() const { return _endUniqueId == _startUniqueId; }
    int StartUniqueId() const { return _startUniqueId; }
    int MapExploreId() const { return _mapExploreId; }
    int Round() const { return _round; }
    bool Poped() const { return _poped; }  // its first dialog was shown
    void SetPoped(bool isShown) { Store(_poped, isShown); }

    // When the rounds run, for players without a connection. By round, local stable time.
    const std::vector<int>& StableStartTime() const { return _stableStartTime; }
    const std::vector<int>& StableEndTime() const { return _stableEndTime; }
    void UpdateStableOpenTime(const std::vector<int>& stableStartTime, const std::vector<int>& stableEndTime);

    // --- Points and targets -------------------------------------------------------------------------------------
    std::vector<int> SyncScore(int score, int nodeId);  // the chests of the targets that the new points have reached
    bool IsTriggerNode(int nodeId) const { return Contains(_triggerNodeId, nodeId); }  // it has given its points
    void AddTriggerNode(int nodeId) { AddOnce(_triggerNodeId, nodeId); }
    void ForgetTriggerNodes() { StoreNew(_triggerNodeId, std::vector<int>()); }  // for a new run
    int Score() const { return _score; }
    int ClaimStage() const { return _claimStage; }
    bool IsRoundTargetFinish() const;
    int TargetPoint() const;  // of the next target; -1: there is none
    int TargetScore() const { return TargetPoint(); }
    int TargetReward() const;
    int MaxTargetReward() const;

    void DebugClear();

private:
    using Targets = std::vector<TableRow<NTableMapPointTask>>;
    static Targets TargetsOf(int mapExploreId, int round);
    Targets RoundTargets() const { return TargetsOf(_mapExploreId, _round); }
    void ReportEnd(const char* slot) const;

    std::vector<int> _stableStartTime;
    std::vector<int> _stableEndTime;
    std::vector<int> _triggerNodeId;
    int _startUniqueId = 0;
    int _endUniqueId = 0;
    int _round = 0;  // from 1
    int _mapExploreId = 0;
    int _score = 0;  // not spent yet
    bool _poped = false;
    int _claimStage = 0;                        // targets done
    EventState _eventState = EventState::NONE;  // not saved: found out anew at each start
};
