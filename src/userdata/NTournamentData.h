#pragma once

#include "userdata/UserRecord.h"

// The tournament that runs, and the one before while its result is not settled.
class NTournamentData : public UserRecord {
    DESCRIBED(NTournamentData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _eventId = 0;
    int _score = 0;
    int _isFirstScore = 0;  // this and its siblings: 1 reached, its pop-up is due; 2 shown
    int _isFirstRewardRank = 0;
    bool _isReceiveJoinRankReward = false;
    int _isFirstNumOne = 0;
    std::optional<std::string> _currentRankId;
    int _eventUniqueId = 0;
    int _tournamentId = 0;
    long long _rankCloseTime = 0;  // 0: not known yet
    int _beginnerRankOpenTime = 0;
    bool _isFirstRequest = true;  // no rank list has come yet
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
