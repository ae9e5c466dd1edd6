#pragma once

#include <string>
#include <vector>

#include "core/time/DateTime.h"

// How long the player has played, in levels and elsewhere, by periods that end with the day, the log-in and each
// report. What cannot be reported without a network is kept on the device.
class OnlineTime {
public:
    void Load();
    void Begin();  // a period, now
    void Add(float seconds, bool isInLevel);
    void CheckDateChange();
    bool IsDue() const { return sinceReport > 120; }
    void Report(const std::string& reason);
    void Save() const;

private:
    static constexpr const char* key = "UseronlineTimeStr";
    struct Period {
        DateTime begin;
        float m3Time = 0, otherTime = 0;
    };
    std::vector<Period> periods;  // the last one is the current
    float sinceReport = 0;
};
