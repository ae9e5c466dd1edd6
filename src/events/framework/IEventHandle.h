#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "events/framework/StoryTiming.h"
#include "tables/NTableManager.h"

class NEraseRuntimeData;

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
    virtual int CurrentEventId() const = 0;  // row in the event table
    virtual int CurrentRun() const;          // the number of its run
    // The run is over, but something in it still waits for the player. The next one begins when he has taken it.
    virtual bool IsEventSettling() const { return false; }

    // --- What follows from the row of its run -----------------------------------------------------------------
    TableRow<NTableEvent> EventRow() const;
    std::string BundlePath() const;  // the folder of its own files: "Event/lemonade"; "": all is built in
    bool IsBundleReady() const;      // its files can be used
    int CountDown() const;           // seconds until it ends; 0: it is over
    bool TakesPoints() const;        // it runs; right after a log-in it may be over, and nobody has noted it yet
    bool WasPresented() const;       // the player has seen the dialog with which this run begins

    virtual void BeginSample() {}  // a run begins now, whatever the calendar says: for samples and the test player
    // A level that began in the run that still goes on was won. Of all modes: ask `play` for its own.
    virtual void WinLevel(const NEraseRuntimeData& /*play*/) {}

    // --- Stories ----------------------------------------------------------------------------------------------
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
