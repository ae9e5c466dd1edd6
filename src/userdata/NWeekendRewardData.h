#pragma once

#include "userdata/UserRecord.h"

// The rewards of Saturday, Sunday and Monday.
class NWeekendRewardData : public UserRecord {
    DESCRIBED(NWeekendRewardData, UserRecord)

public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    NESTED_ENUM(State, OPEN, CLOSE)

private:
    std::vector<bool> _ifCollectedArr = std::vector<bool>(3);
    bool _isNew = false;
    int _id = 0;  // the weekend's activity
    State _state = State::OPEN;
};
