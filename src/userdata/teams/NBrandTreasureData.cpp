/*
 * Keeps the points of a player and his team for a shared chest, and the reward of a run until it
 * is settled. A new run clears it all; a change of team needs just ResetJoinData.
 * SaveSettlementData notes the run and its team, and CompletedSettlement or ExpireClear ends that
 * wait.
 */
#include "userdata/teams/NBrandTreasureData.h"

#include "events/teams/treasure/NBrandTreasureHelper.h"

DESCRIBE(NBrandTreasureData) {
    SAVED(_settlementId);
    SAVED(_rewardGuild);
    SAVED(_receivedUniqueId);
    SAVED(_score);
    SAVED(_rewardRank);
    SAVED(_isJoinFirstRequest);
    SAVED(_eventCloseTime);
    SAVED(_guildScore);
    SAVED(_lastRank);
    SAVED(_period);
    SAVED(_isNotJoinGuildEvent);
    SAVED(_lastShowScore);
}

void NBrandTreasureData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    ClearData();
}

void NBrandTreasureData::ClearData() {
    _receivedUniqueId = 0;
    _eventCloseTime = 0;
    _settlementId = _rewardRank = -1;
    _rewardGuild.reset();
    _period.reset();
    // Comes last because its notification also covers the fields set above.
    ResetJoinData();
}

void NBrandTreasureData::ResetJoinData() {
    _score = 0;
    _guildScore = 0;
    _lastRank = -1;
    _lastShowScore = 0;
    _isJoinFirstRequest = _isNotJoinGuildEvent = false;
    NotifyDataChange();
}

void NBrandTreasureData::SaveEventStatus(std::string_view period, long long closeTime) {
    _period = period;
    Store(_eventCloseTime, closeTime);
}

static int WithinTarget(int score) { return std::clamp(score, 0, NBrandTreasureHelper::TargetScore()); }

// With a target of 100, 95 points and 10 more make 100; a negative delta stops at 0.
void NBrandTreasureData::AddScore(int delta) { Store(_score, WithinTarget(_score + delta)); }

void NBrandTreasureData::SyncScore(int guildScore, int newScore) {
    // With 30 points here and 20 from the server the 30 stay, but the team's points are replaced
    // even by a lower number.
    if (_score < newScore) StoreNew(_score, WithinTarget(newScore));
    StoreNew(_guildScore, WithinTarget(guildScore));
}

void NBrandTreasureData::SaveSettlementData(const std::optional<std::string>& guildId, int rank) {
    _rewardGuild = guildId;
    _settlementId = UniqueId();
    Store(_rewardRank, rank);
}

void NBrandTreasureData::CompletedSettlement() {
    _rewardRank = _settlementId = -1;
    Store(_receivedUniqueId, UniqueId());
}

void NBrandTreasureData::ExpireClear() {
    _rewardGuild.reset();
    _settlementId = _rewardRank = -1;
    NotifyDataChange();
}
