#pragma once

#include "events/framework/NBaseEventData.h"

// The treasure chest that a team fills together.
class NBrandTreasureData : public NBaseEventData {
    DESCRIBED(NBrandTreasureData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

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
