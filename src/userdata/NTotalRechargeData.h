#pragma once

#include "userdata/UserRecord.h"

// The rewards for a total of purchases.
class NTotalRechargeData : public UserRecord {
    DESCRIBED(NTotalRechargeData, UserRecord)

public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    NESTED_ENUM(EventState, OPEN, CLOSE)

private:
    int _id = 0;
    bool _isNew = false;
    float _chargeNum = 0;        // in this run
    float _chargeDollarNum = 0;  // ever
    std::vector<int> _passGear;  // the rewards taken
    EventState _state = EventState::CLOSE;
};
