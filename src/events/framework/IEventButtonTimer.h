#pragma once

#include <string>

// A button of the main screen that belongs to a timed event. Those that end first stand first.
class IEventButtonTimer {
public:
    virtual ~IEventButtonTimer() = default;
    virtual int TimerCountdown() const = 0;            // seconds
    virtual std::string TimerActivityTag() const = 0;  // TYPE in the event table
};
