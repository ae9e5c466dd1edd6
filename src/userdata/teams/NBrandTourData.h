#pragma once

#include "events/framework/NBaseEventData.h"

// The contest of teams. The player's points count for the team he is in; his own rewards count them all.
class NBrandTourData : public NBaseEventData {
    DESCRIBED(NBrandTourData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;
    void ResetData();  // the caller marks the save

    // --- Points -------------------------------------------------------------------------------------------------
    int Score() const { return _score; }
    int TotalScore() const { return _totalScore; }
    void AddScore(int score);
    void ClearScore();  // for a new team
    int LastCheckedScore() const { return _lastCheckedScore; }
    void CheckScore() { Store(_lastCheckedScore, _totalScore); }  // the player has seen them
    bool IsProcRewardClaimed(int id) const { return Contains(_procRewards, id); }
    void ReceiveProcReward(int id) { AddOnce(_procRewards, id); }

    // --- The team's rank ----------------------------------------------------------------------------------------
    int SelfBrandRank() const { return _selfBrandRank; }  // -1: none yet
    void SetSelfBrandRank(int rank) { StoreNew(_selfBrandRank, rank); }
    int LastSelfBrandRank() const { return _lastSelfBrandRank; }
    void SetLastSelfBrandRank(int rank) { _lastSelfBrandRank = rank; }
    // Takes what is not known yet; whether there was something.
    bool UpdateLastRankData(std::string_view rankId, std::string_view period, long long stopTime,
                            std::string_view rankSubId);
    void ClearLastRankData();
    long long RankCloseTime() const { return _rankCloseTime; }
    std::string RankPeriod() const { return _rankPeriod.value_or(""); }
    std::string RankId() const { return _rankId.value_or(""); }
    std::string RankSubId() const { return _rankSubId.value_or(""); }

    // --- Settlement and dialogs ---------------------------------------------------------------------------------
    int SettlementId() const { return _settlementId; }  // the run that waits for it; -1: none
    void StartSettlement(int target) { Store(_settlementId, target); }
    void CompleteSettlement();
    bool HasPopupBeginDialog() const { return !_isFirstGame; }
    void PopupBeginDialog() { Store(_isFirstGame, false); }
    bool IsSendBeginBi() const { return _isSendBeginBi; }
    void SetIsSendBeginBi(bool isSent) { Store(_isSendBeginBi, isSent); }
    bool IsSendEndBi() const { return _isSendEndBi; }
    void SetIsSendEndBi(bool isSent) { Store(_isSendEndBi, isSent); }

private:
    int _score = 0;             // for the current team
    int _totalScore = 0;        // for all teams of this run
    int _lastCheckedScore = 0;  // shown last
    int _selfBrandRank = 0;
    int _lastSelfBrandRank = -1;  // for the animation between them; not saved
    bool _isFirstGame = false;    // the first dialog is still due
    std::vector<int> _procRewards;
    int _settlementId = 0;  // the run that waits to be settled
    long long _rankCloseTime = 0;
    std::optional<std::string> _rankPeriod;
    std::optional<std::string> _rankId;
    std::optional<std::string> _rankSubId;
    bool _isSendBeginBi = false;
    bool _isSendEndBi = false;
};
