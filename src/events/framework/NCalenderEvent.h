#pragma once

#include <optional>
#include <string>

// An entry of the server's calendar: when which event runs. Its dates are those of the game day, in seconds since 1970.
struct NCalenderEvent {
    int eventId = 0;
    int type = 0;  // its timeline, on which only one event runs at a time; 0: none
    int start = 0;
    int end = 0;
    std::optional<std::string> period;  // of the server's rank list
};
