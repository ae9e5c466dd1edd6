#pragma once

#include <optional>
#include <string>

#include "events/framework/StoryTiming.h"

// Which story of which event can play now.
struct StoryTimingData {
    StoryTiming Timing = StoryTiming::Invalid;
    int EventId = 0;
    bool CheckResState = false;  // only once the event's art is there
};

// A timed event as the others see it: its logic module.
class IEventHandle {
public:
    virtual ~IEventHandle() = default;
    virtual std::string ActivityTag() const = 0;  // TYPE in the event table
    virtual bool IsEventRunning() const = 0;
    virtual int CurrentEventId() const = 0;
    virtual std::optional<StoryTimingData> GetTriggerStoryTiming(bool /*isEnterHome*/) const { return {}; }
};
