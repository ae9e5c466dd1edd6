#pragma once

#include "events/framework/NBaseEventData.h"

// What the save keeps of an event with a rank list of the server: the player's points and place in it.
class NBaseTourData : public NBaseEventData {
    DESCRIBED(NBaseTourData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    bool Close() override;
    void NewOpen(const EventDataArgs& args) override;
    void ClearData();
    void CompletedSettlement() { ClearData(); }

    void EnterRank(std::string_view rankId, std::string_view subRankId, int rank, long long rankCloseTime);
    void UpdateRank(int rank);   // the one so far becomes the last one, for the animation between them
    void SyncRank(int curRank);  // both
    void AddScore(int score);

    int Score() const { return _score; }
    std::string RankId() const { return _rankId.value_or(""); }
    std::string RankSubId() const { return _rankSubId.value_or(""); }
    long long RankCloseTime() const { return _rankCloseTime; }
    int CurSelfRank() const { return _curSelfRank; }
    int LastSelfRank() const { return _lastSelfRank; }
    int NormalOffsetWhenRankOpen() const { return _normalOffsetWhenRankOpen; }
    int SettlementId() const { return _settlementId; }
    bool NotInRank() const { return RankId().empty() || _curSelfRank < 0; }

private:
    int _score = 0;
    std::optional<std::string> _rankId;
    std::optional<std::string> _rankSubId;
    long long _rankCloseTime = 0;
    int _curSelfRank = 0;  // -1: none
    int _lastSelfRank = 0;
    int _normalOffsetWhenRankOpen = 0;  // the debug shift of the clock when the close time was stored
    int _settlementId = 0;              // the run that waits to be settled; -1: none
};
