#pragma once

#include "userdata/UserRecord.h"

// The points that nodes of the map give, and the rounds in which they are spent.
class NMapExploreScoreData : public UserRecord {
    DESCRIBED(NMapExploreScoreData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(EventState, NONE, RUNNING, CLOSE)

private:
    std::vector<int> _stableStartTime;  // by round, local stable time
    std::vector<int> _stableEndTime;
    std::vector<int> _triggerNodeId;  // nodes that have given their points
    int _startUniqueId = 0;
    int _endUniqueId = 0;
    int _round = 0;  // from 1
    int _mapExploreId = 0;
    int _score = 0;  // not spent yet
    bool _poped = false;
    int _claimStage = 0;
};
