#pragma once

#include <optional>
#include <string>
#include <vector>

#include "events/framework/StoryTiming.h"

// Which story of which event can play now.
struct StoryTimingData {
    StoryTiming Timing = StoryTiming::Invalid;
    int EventId = 0;
    bool CheckResState = false;      // only once the event's art is there
    bool IsForceResetStory = false;  // it is told once more, whatever became of it
};

// A timed event as the others see it: its logic module.
class IEventHandle {
public:
    virtual ~IEventHandle() = default;
    virtual std::string ActivityTag() const = 0;  // TYPE in the event table
    virtual bool IsEventRunning() const = 0;
    virtual int CurrentEventId() const = 0;
    // False while only a part of the event is there: then none begins, but one that the save brings along goes on.
    virtual bool BeginsRuns() const { return true; }
    virtual std::optional<StoryTimingData> GetTriggerStoryTiming(bool /*isEnterHome*/) const { return {}; }
    // Whether the dialog behind one of its stories may open.
    virtual bool CheckStoryTriggerEventPushDialog(const std::string& /*storyId*/) const { return true; }
    // The stories that are told once more if the dialog behind them was never seen.
    virtual std::vector<StoryTimingData> GetCorrectStoryTimings() const {
        std::vector<StoryTimingData> timings;
        for (const bool isEnterHome : {true, false})
            if (const auto timing = GetTriggerStoryTiming(isEnterHome)) timings.push_back(*timing);
        return timings;
    }
};
