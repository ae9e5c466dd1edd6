#pragma once

#include "userdata/UserRecord.h"

// The tournament or race that runs, and the one before while its result is not settled.
class NTournamentData : public UserRecord {
    DESCRIBED(NTournamentData, UserRecord)

public:
    using UserRecord::UserRecord;

    // --- Its run ------------------------------------------------------------------------------------------------
    void Open(int eventUniqueId, int tournamentId, int templateEventId, bool isNotify);
    bool Close();  // whether it was open; its result then waits to be settled
    bool IsOpen() const { return _eventUniqueId >= 1 && _eventUniqueId != _closeEventUniqueId; }
    void CompletedSettlement(int rank);  // -1: without one

    int EventId() const { return _eventId; }
    int EventUniqueId() const { return _eventUniqueId; }
    int TournamentId() const { return _tournamentId; }
    int CloseEventUniqueId() const { return _closeEventUniqueId; }
    int LastTournamentId() const { return _lastTournamentId; }  // of the one before, -1 once settled
    std::string lastRankId() const { return _lastRankId.value_or(""); }
    void SetLastRankId(std::string_view id) { Store(_lastRankId, id); }
    long long lastrankCloseTime() const { return _lastrankCloseTime; }

    // --- Points and rank ----------------------------------------------------------------------------------------
    int score() const { return _score; }
    void AddScore(int delta);
    int CurSelfRank() const { return _curSelfRank; }  // from 1; -1: none yet
    void SetCurSelfRank(int rank) { StoreNew(_curSelfRank, rank); }
    int lastSelfRank() const { return _lastSelfRank; }  // before the last news
    void SetLastSelfRank(int rank) { StoreNew(_lastSelfRank, rank); }
    std::string currentRankId() const { return _currentRankId.value_or(""); }  // the part of the list he is in
    void SetCurrentRankId(std::string_view id) { Store(_currentRankId, id); }
    bool isFirstRequest() const { return _isFirstRequest; }
    void RequestDone() { StoreNew(_isFirstRequest, false); }
    long long rankCloseTime() const { return _rankCloseTime; }
    void SetRankCloseTime(long long closeTime);  // only the first one counts
    int normalOffestWhenRankOpen() const { return _normalOffestWhenRankOpen; }
    long long beginnerRankOpenTime() const { return _beginnerRankOpenTime; }
    const std::vector<std::string>& partners() const { return _partners; }
    void SetPartners(const std::vector<std::string>& pats) { Store(_partners, pats); }

    // The player's division, 0 the lowest. A good rank leads up, a bad one down.
    int DivisionIndex() const { return _divisionIndex; }
    void SetDivisionIndex(int index) { StoreNew(_divisionIndex, index); }
    void ChangeDivisionIndex(int rank, bool isNotify);

    // --- What was shown and taken -------------------------------------------------------------------------------
    // Each is true from its first time until its pop-up was shown, which sets it to false.
    bool isFirstScore() const { return _isFirstScore == reached; }
    void SetIsFirstScore(bool isDue) { Store(_isFirstScore, isDue ? reached : shown); }
    bool isFirstRewardRank() const { return _isFirstRewardRank == reached; }
    void SetIsFirstRewardRank(bool isDue) { Store(_isFirstRewardRank, isDue ? reached : shown); }
    void ReachRewardRank() { Reach(_isFirstRewardRank); }
    bool isFirstNumOne() const { return _isFirstNumOne == reached; }
    void SetIsFirstNumOne(bool isDue) { Store(_isFirstNumOne, isDue ? reached : shown); }
    void ReachNumOne() { Reach(_isFirstNumOne); }

    bool IsReceiveJoinRankReward() const { return _isReceiveJoinRankReward; }
    void SetIsReceiveJoinRankReward(bool isReceived) { Store(_isReceiveJoinRankReward, isReceived); }
    bool IsProcRewardClaimed(int idx) const { return Contains(_procRewards, idx); }
    void ReceiveProcReward(int idx) { AddOnce(_procRewards, idx); }
    bool showDetailDialog() const { return _showDetailDialog; }
    void SetShowDetailDialog(bool isDue) { Store(_showDetailDialog, isDue); }
    bool CheckOpenTournament(int eventUniqueId) const { return _tournamentOpenIds.Has(eventUniqueId); }
    void SaveOpenTournamentId(int eventUniqueId) { _tournamentOpenIds.Add(eventUniqueId, true); }  // not worth a save
    bool isSendBeginBi() const { return _isSendBeginBi; }
    void SetIsSendBeginBi(bool isSent) { Store(_isSendBeginBi, isSent); }

private:
    static constexpr int reached = 1, shown = 2;
    void Reach(int& first) {
        if (first == 0) Store(first, reached);
    }

    int _eventId = 0;
    int _score = 0;
    int _isFirstScore = 0;  // this and its siblings: 0 not yet, 1 reached, its pop-up is due; 2 shown
    int _isFirstRewardRank = 0;
    bool _isReceiveJoinRankReward = false;
    int _isFirstNumOne = 0;
    std::optional<std::string> _currentRankId;
    int _eventUniqueId = 0;
    int _tournamentId = 0;
    long long _rankCloseTime = 0;   // 0: not known yet
    int _beginnerRankOpenTime = 0;  // of one against robots only
    bool _isFirstRequest = true;    // no rank list has come yet
    int _lastSelfRank = -1;
    bool _showDetailDialog = false;          // still to be shown by itself
    std::optional<std::string> _lastRankId;  // of the closed one; "" once settled
    long long _lastrankCloseTime = 0;
    int _lastTournamentId = 0;
    OrderedMap<int, bool> _tournamentOpenIds;  // whose details were shown
    int _closeEventUniqueId = 0;
    int _normalOffestWhenRankOpen = 0;  // the debug shift of the clock when the close time was stored
    bool _isSendBeginBi = false;
    int _curSelfRank = 0;                // -1: none yet
    std::optional<std::string> _rankId;  // of old saves
    std::vector<int> _procRewards;       // progress chests taken
    std::vector<std::string> _partners;  // user ids, in a race
    int _divisionIndex = 0;              // 0 is the lowest
};
