#pragma once

#include "userdata/UserRecord.h"

// The energy that levels cost, how it comes back, and the time during which it is unlimited.
class EnergyData : public UserRecord {
public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

private:
    // Times are local stable seconds.
    int _curValue = 0;
    long long _cdStart = -1;            // the next point is counted from here; -1: all come back at once
    long long _unlimitedTimeStamp = 0;  // the end; 0: none
};
