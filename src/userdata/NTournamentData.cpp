/*
 * Lists the saved members of the tournament. The closed run has its own rank id, close time and
 * tournament id beside those of the current one, so a new run can start before the old one is
 * settled.
 */
#include "userdata/NTournamentData.h"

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
