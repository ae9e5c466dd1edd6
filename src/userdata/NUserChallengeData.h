#pragma once

#include "userdata/UserRecord.h"

// The weekly challenge: steps along a path of levels.
class NUserChallengeData : public UserRecord {
    DESCRIBED(NUserChallengeData, UserRecord)

public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    NESTED_ENUM(State, OPEN, CLOSE)

    State state() const { return _state; }
    long long ticketsInChallenge() const { return _ticketsInChallenge; }
    void ModifyTicketsInChallenge(long long delta);  // only gains count

private:
    int _id = 0;
    int _stepLeft = 0;
    int _stepUsed = 0;
    int _rewardedStep = 0;  // from chests, ever
    int _position = 0;
    int _resetTimes = 0;
    bool _isNew = false;  // its first dialog was not passed yet
    long long _ticketsInChallenge = 0;
    int _recoveryStartTime = 0;  // stable server time; 0: steps don't come back now
    State _state = State::OPEN;
};
