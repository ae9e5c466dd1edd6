#pragma once

#include "events/framework/NBaseEventData.h"

// The contest of teams.
class NBrandTourData : public NBaseEventData {
    DESCRIBED(NBrandTourData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

private:
    int _score = 0;             // for the current team
    int _totalScore = 0;        // for all teams of this run
    int _lastCheckedScore = 0;  // shown last
    int _selfBrandRank = 0;
    bool _isFirstGame = false;  // the first dialog is still due
    std::vector<int> _procRewards;
    int _settlementId = 0;  // the run that waits to be settled
    long long _rankCloseTime = 0;
    std::optional<std::string> _rankPeriod;
    std::optional<std::string> _rankId;
    std::optional<std::string> _rankSubId;
    bool _isSendBeginBi = false;
    bool _isSendEndBi = false;
};
