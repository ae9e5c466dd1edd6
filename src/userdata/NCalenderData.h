#pragma once

#include "userdata/UserRecord.h"

// One event of the calendar while it runs. Dates count from 05:00 UTC.
struct CalenderEvent {
    int eventId = 0;
    int type = 0;  // its timeline; 0: none, -1: beginner events
    int startTime = 0;
    int endTime = 0;
    int stableEndTime = 0;  // the same end in local stable time
    bool silent = false;    // kept, but it does not show
    bool bisent = false;    // its start was reported to analytics
    std::optional<std::string> period;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);
};

// The events of the server's calendar that run for this player.
class NCalenderData : public UserRecord {
    DESCRIBED(NCalenderData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    std::vector<CalenderEvent> _runningCalenderEvents;  // in the order in which they began
    std::vector<int> _silentEvents;
    OrderedMap<int, int> _silentTypes;  // by kind: stable server time until which they stay silent
};
