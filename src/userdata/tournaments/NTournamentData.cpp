/*
 * Follows one tournament from Open to Close and keeps the result of the closed one until
 * CompletedSettlement. Close copies the rank id, close time and tournament id into the fields for
 * the last one, because Open overwrites the current ones. A run counts as closed while its unique
 * id equals _closeEventUniqueId. Points, pop-up flags and claimed rewards start anew with each
 * Open, but the division carries over.
 */
#include "userdata/tournaments/NTournamentData.h"

#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "tables/TournamentTables.h"

DESCRIBE(NTournamentData) {
    SAVED(_eventId);
    SAVED(_score);
    SAVED(_isFirstScore);
    SAVED(_isFirstRewardRank);
    SAVED(_isReceiveJoinRankReward);
    SAVED(_isFirstNumOne);
    SAVED(_currentRankId);
    SAVED(_eventUniqueId);
    SAVED(_tournamentId);
    SAVED(_rankCloseTime);
    SAVED(_beginnerRankOpenTime);
    SAVED(_isFirstRequest);
    SAVED(_lastSelfRank);
    SAVED(_showDetailDialog);
    SAVED(_lastRankId);
    SAVED(_lastrankCloseTime);
    SAVED(_lastTournamentId);
    SAVED(_tournamentOpenIds);
    SAVED(_closeEventUniqueId);
    SAVED(_normalOffestWhenRankOpen);
    SAVED(_isSendBeginBi);
    SAVED(_curSelfRank);
    SAVED(_rankId);
    SAVED(_procRewards);
    SAVED(_partners);
    SAVED(_divisionIndex);
}

void NTournamentData::Open(int eventUniqueId, int tournamentId, int templateEventId, bool isNotify) {
    _currentRankId.reset();
    _score = 0;
    _isFirstScore = _isFirstRewardRank = _isFirstNumOne = 0;
    _eventUniqueId = eventUniqueId;
    // A run that opens again must lose its closed mark, else IsOpen would stay false for it.
    if (_closeEventUniqueId == eventUniqueId) {  // another one had begun on the same day
        _closeEventUniqueId = 0;
        _tournamentOpenIds.Remove(eventUniqueId);
    }
    _tournamentId = tournamentId;
    _isFirstRequest = true;
    _rankCloseTime = 0;
    _curSelfRank = _lastSelfRank = -1;
    _procRewards.clear();
    _partners.clear();
    _isReceiveJoinRankReward = false;
    _eventId = templateEventId;
    _showDetailDialog = true;
    _isSendBeginBi = false;
    if (NTournamentHelper::IsBeginnerTournament(tournamentId)) {
        _beginnerRankOpenTime = static_cast<int>(NTournamentHelper::GetTournamentOpenTimeForBeginner());
        // With this end already set, a later SetRankCloseTime changes nothing.
        _rankCloseTime = NTournamentHelper::GetTournamentEndTimeForBeginner();
    }
    if (isNotify) NotifyDataChange();
}

bool NTournamentData::Close() {
    // A second Close of the same run must not write the saved result again.
    if (_closeEventUniqueId == _eventUniqueId) return false;
    _lastRankId = _currentRankId;
    _lastrankCloseTime = _rankCloseTime;
    _lastTournamentId = _tournamentId;
    _closeEventUniqueId = _eventUniqueId;
    NotifyDataChange();
    return true;
}

void NTournamentData::SetRankCloseTime(long long closeTime) {
    // A close time of 0 still counts as unknown, so a later call can set it.
    if (_rankCloseTime > 0) return;
    _normalOffestWhenRankOpen = NTimeUtils::GetNormalOffsetTime();
    Store(_rankCloseTime, closeTime);
}

void NTournamentData::AddScore(int delta) {
    _score += delta;
    // Only the step from 0 makes the pop-up due; once it is shown the value is 2 and more points
    // don't bring it back.
    if (_isFirstScore == 0) _isFirstScore = reached;
    NEventManager::Instance()->Send(DebugSetValue::Create("tournamentScore", NumberText(_score)));
    NotifyDataChange();
}

void NTournamentData::CompletedSettlement(int rank) {
    // A rank of -1 must not get through, as it would pass for a very good one and lead up. The
    // division needs no notification of its own because one follows below.
    if (rank != -1 && NTournamentHelper::IsTournamentDivision()) ChangeDivisionIndex(rank, false);
    _lastTournamentId = -1;
    _lastRankId = "";
    NotifyDataChange();
    // Sent last, so that listeners find the result already settled.
    NEventManager::Instance()->Send(TournamentSettlementCompleted());
}

void NTournamentData::ChangeDivisionIndex(int rank, bool isNotify) {
    const auto tournament = NTableManager::GetTournamentByID(_tournamentId);
    const int count = static_cast<int>(NTournamentHelper::GetDivisionTourEntries(_eventId).size());
    if (!tournament || count == 0) return;
    const int before = _divisionIndex;
    // With DivisionUp 3 and DivisionDown 8, rank 2 leads up, 5 stays and 9 leads down. The lowest
    // division can't go down, and with five divisions index 4 can't go up.
    if (_divisionIndex >= 1 && rank >= tournament->DivisionDown)
        --_divisionIndex;
    else if (rank <= tournament->DivisionUp)
        _divisionIndex = std::min(_divisionIndex + 1, count - 1);
    if (isNotify && _divisionIndex != before) NotifyDataChange();
}
