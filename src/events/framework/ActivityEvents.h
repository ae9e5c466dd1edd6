#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NBaseEventData.h"

// What happens to timed events. `activityTag` is TYPE in the event table.

// --- The scheduler ---------------------------------------------------------------------------------------------------

// A run begins, ends, or is announced. ActivityStateUpdated goes before it and says which row it is; that also comes
// alone, when the player logs in or reaches the level or the room of an event that runs.
struct ActivityStart : NGameEventBaseNoDefaultCreate<ActivityStart> {
    std::string activityTag;
};
struct ActivityEnd : NGameEventBaseNoDefaultCreate<ActivityEnd> {
    std::string activityTag;
};
struct ActivityPreNoticing : NGameEventBaseNoDefaultCreate<ActivityPreNoticing> {
    std::string activityTag;
};
struct ActivityStateUpdated : NGameEventBaseNoDefaultCreate<ActivityStateUpdated> {
    TableRow<NTableEvent> cfg;
    NActivityState state{};
};

// Asks for the event of that tag that runs or is announced at this moment, else for its last one.
struct RefreshActivityState : NGameEventBaseNoDefaultCreate<RefreshActivityState> {
    std::string activityTag;
    std::function<void(NActivityState, TableRow<NTableEvent>)> callback;
};
struct ForceUpdateActivityState : NGameEventBase<ForceUpdateActivityState> {};  // don't wait for the next second

// --- The art of events -----------------------------------------------------------------------------------------------

struct ActivityBundleLoaded : NGameEventBase<ActivityBundleLoaded> {
    std::string bundleName, activityTag;
};
// A feature wants this bundle whatever runs.
struct ActivityLoadBundleManually : NGameEventBaseNoDefaultCreate<ActivityLoadBundleManually> {
    std::string bundleName;
};
struct RefreshActivityBundleManually : NGameEventBase<RefreshActivityBundleManually> {};  // there is a new one

// --- The events' own modules -----------------------------------------------------------------------------------------

// A timed event has begun, or is about to.
struct EventOpen : NGameEventBase<EventOpen> {
    std::string evtTag;
};

namespace EventBase {
struct UpdateState : NGameEventBase<UpdateState> {  // after each look at the record of that event
    EventState State = EventState::Close;
    std::string activityTag;
};
struct RefreshEventState : NGameEventBaseNoDefaultCreate<RefreshEventState> {  // look at it once more
    std::string activityTag;
};
}  // namespace EventBase

// --- Their stories ---------------------------------------------------------------------------------------------------

// The story of an event asks whether the dialog behind it may open, and has ended.
struct HookCheckStoryPushEventDialog : NGameEventBaseNoDefaultCreate<HookCheckStoryPushEventDialog> {
    std::string storyId;
    std::function<void(bool)> callBack;
};
struct ActivityStoryTriggerEventEnd : NGameEventBase<ActivityStoryTriggerEventEnd> {
    std::string storyId;
};
