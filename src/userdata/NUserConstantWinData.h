#pragma once

#include "userdata/UserRecord.h"
#include "userdata/WinType.h"

// The win streak and the boosters that it gives.
class NUserConstantWinData : public UserRecord {
    DESCRIBED(NUserConstantWinData, UserRecord)

public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    static constexpr int DefaultCount = 10;  // steps of the streak
    NESTED_ENUM(State, OPEN, CLOSE)

    State state() const { return _state; }
    WinType winType() const { return _winType; }
    int constantWinCount() const { return _constantWinCount; }

private:
    int _id = 0;
    bool _isNew = false;  // not presented yet
    bool _neverOpend = true;
    bool _isNewUser = false;
    int _openTimeForNewUser = 0;  // local stable time
    bool _isForNewUser = false;
    std::optional<std::vector<bool>> _animationsPlayed;  // by step of the streak
    int _constantWinCount = 0;
    int _eventId = -1;
    State _state = State::CLOSE;
    WinType _winType = WinType::INVALID;
};
