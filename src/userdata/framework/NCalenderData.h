#pragma once

#include "core/time/DateTime.h"
#include "engine/base/Found.h"
#include "events/framework/NCalenderEvent.h"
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

    DateTime DateStartTime() const;
    DateTime DateEndTime() const;

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);
};

// The events of the server's calendar that run for this player. They go on to their end, whatever becomes of the
// calendar or the connection meanwhile.
class NCalenderData : public UserRecord {
    DESCRIBED(NCalenderData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr int BEGINNER_EVT_TYPE = -1;

    const std::vector<CalenderEvent>& runningEvents() const { return _runningCalenderEvents; }
    // The first one that fits, silent or not.
    Found<const CalenderEvent> GetRunningEvent(int eventId) const;
    Found<const CalenderEvent> GetRunningEventByEventParam(std::string_view activityType,
                                                           std::string_view eventParam) const;  // "": whatever it is
    bool IsEventRunning(std::string_view activityType) const;
    bool IsEventRunning(int eventId, bool includeSilent) const;
    bool IsTimelineRunning(int type) const;

    // False when it runs already.
    bool RunEvent(const NCalenderEvent& event);
    bool RunBeginnerEvent(int eventId, int duration);  // seconds, from now on

    std::vector<CalenderEvent> EndExpiredEvents();  // those that have ended since the last call, the newest first
    // The caller of these marks the save.
    bool EndEvent(int eventId);
    void RemoveUnSupportedEvent();  // those that the event table no longer has

    // Silent events run on unseen. What runs already stays silent when the silence is lifted.
    bool IsEventSilent(const NCalenderEvent& event) const;
    void AddSilentEvent(int eventId);
    void RemoveSilentEvent(int eventId);
    void BeginSilentType(int type, int endTime);  // stable server time
    void EndSilentType(int type);

    // The event of that kind whose start is to be reported now, and never again.
    Found<const CalenderEvent> TrySendBiOfTag(std::string_view activityType);

    std::string ToString() const;

private:
    template <class Condition>
    void Silence(Condition condition);

    std::vector<CalenderEvent> _runningCalenderEvents;  // in the order in which they began
    std::vector<int> _silentEvents;
    OrderedMap<int, int> _silentTypes;  // by kind: stable server time until which they stay silent
};
