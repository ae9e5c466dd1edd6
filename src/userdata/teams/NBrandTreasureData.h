#pragma once

#include "events/framework/NBaseEventData.h"

// The treasure chest that a team fills together.
class NBrandTreasureData : public NBaseEventData {
    DESCRIBED(NBrandTreasureData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;
    void ClearData();
    void ResetJoinData();  // for a new team
    void SaveEventStatus(std::string_view period, long long closeTime);
    std::string Period() const { return _period.value_or(""); }
    long long EventCloseTime() const { return _eventCloseTime; }

    // --- Points, up to those that fill the chest ----------------------------------------------------------------
    int Score() const { return _score; }
    long long GuildScore() const { return _guildScore; }
    void AddScore(int delta);
    void SyncScore(int guildScore, int newScore);  // the server's; points that it does not know yet stay

    // --- The reward ---------------------------------------------------------------------------------------------
    void SaveSettlementData(const std::optional<std::string>& guildId, int rank);
    void CompletedSettlement();
    void ExpireClear();
    int SettlementId() const { return _settlementId; }                     // the run that waits for it; -1: none
    int ReceiveUniqueId() const { return _receivedUniqueId; }              // the run that is done
    std::string RewardGuild() const { return _rewardGuild.value_or(""); }  // "": no reward
    int RewardRank() const { return _rewardRank; }                         // -1: none

    bool IsJoinFirstRequest() const { return _isJoinFirstRequest; }
    void SetIsJoinFirstRequest(bool isDone) { Store(_isJoinFirstRequest, isDone); }
    bool IsNotJoinGuildEvent() const { return _isNotJoinGuildEvent; }
    void SetIsNotJoinGuildEvent(bool isNotIn) { StoreNew(_isNotJoinGuildEvent, isNotIn); }
    int LastShowScore() const { return _lastShowScore; }
    void SetLastShowScore(int score) { Store(_lastShowScore, score); }
    int LastRank() const { return _lastRank; }
    void SetLastRank(int rank) { Store(_lastRank, rank); }

private:
    int _settlementId = 0;                    // the run that waits to be settled
    std::optional<std::string> _rewardGuild;  // the team whose result counts
    int _receivedUniqueId = 0;                // the run settled last
    int _score = 0;
    int _rewardRank = 0;
    bool _isJoinFirstRequest = false;
    long long _eventCloseTime = 0;
    long long _guildScore = 0;
    int _lastRank = -1;  // shown last
    std::optional<std::string> _period;
    bool _isNotJoinGuildEvent = false;
    int _lastShowScore = 0;
};
