#pragma once

#include <functional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Json.h"
#include "events/framework/NCalenderEvent.h"

// The server's calendar of timed events.

// The servers' own tables have arrived: "calendar_client" says when which event runs.
struct DyncTableGot : NGameEventBase<DyncTableGot> {
    JsonNode tables;
};
struct CalenderInitialized : NGameEventBase<CalenderInitialized> {};  // it is known, and the player is logged in
struct CalenderTriggerEvent : NGameEventBaseNoDefaultCreate<CalenderTriggerEvent> {  // a run begins
    int eventId = 0, type = 0;
};

// --- What other features ask of it ----------------------------------------------------------------------------------

// Silent events run on unseen. What is silenced while it runs stays so.
struct CalenderSilentEvent : NGameEventBaseNoDefaultCreate<CalenderSilentEvent> {
    int eventId = 0;
    bool isHide = false;
};
struct CalenderSilentType : NGameEventBaseNoDefaultCreate<CalenderSilentType> {  // a whole timeline
    int type = 0;
    int endTime = 0;  // stable server time; 0: it is heard again
};
struct CalenderEndBeginnerEvent : NGameEventBase<CalenderEndBeginnerEvent> {};  // all of them end now

// `callback` gets the entries, or none while there is no calendar.
struct CalenderQueryEvent : NGameEventBaseNoDefaultCreate<CalenderQueryEvent> {
    int eventId = 0;
    std::function<void(const std::optional<std::vector<NCalenderEvent>>&)> callback;
};
struct CalenderQueryEventType : NGameEventBaseNoDefaultCreate<CalenderQueryEventType> {
    int eventType = 0;
    std::function<void(const std::optional<std::vector<NCalenderEvent>>&)> callback;
};
