#pragma once

#include "engine/base/Listeners.h"
#include "events/framework/NBaseEventData.h"

struct BeatLevelRaceRobotData {
    RECORD(BeatLevelRaceRobotData)
    int _robotId = 0;
    int _track = 0;  // from 1; the player has the second
    int _rank = 0;
    int _curLevel = 0;
    std::optional<std::string> _name;
    int _avatarId = 0;
    bool _isClaimedReward = false;  // its finish was shown
};

// The race against robots to a certain level.
class NBeatLevelRaceData : public NBaseEventData {
    DESCRIBED(NBeatLevelRaceData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    Listeners<> RaceDataChanged;  // a rank or a robot's level

private:
    std::vector<BeatLevelRaceRobotData> _robots;
    int _curLevelTime = 0;  // stable server time when the player reached his level
    int _raceStartSeverTime = 0;
    int _eventEndTime = 0;
    int _rank = 0;  // 0: not racing
    int _track = 0;
    bool _isClaimReward = false;  // the finish was shown
    int _levelStart = 0;
    int _levelEnd = 0;
    bool _alreadyShowNoticeDialog = false;  // in this event
    bool _alreadyShowOpenDialog = false;    // in this round
    bool _alreadyShowMainDialog = false;    // in this round
    bool _alreadyShowEndDialog = false;     // in this event
    int _rounds = 0;
};
