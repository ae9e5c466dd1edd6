#pragma once

#include <optional>
#include <string>

#include "core/time/NTimeUtils.h"

// An entry of the server's calendar: when which event runs. Its dates are those of the game day, in seconds since 1970.
struct NCalenderEvent {
    int eventId = 0;
    int type = 0;  // its timeline, on which only one event runs at a time; 0: none
    int start = 0;
    int end = 0;
    std::optional<std::string> period;  // of the server's rank list
    bool triggered = false;             // it was to begin once, and gets no second chance

    DateTime DateStart() const { return NTimeUtils::TimeStampToUtcDateTime(start); }
    DateTime DateEnd() const { return NTimeUtils::TimeStampToUtcDateTime(end); }
};
