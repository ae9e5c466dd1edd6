#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "events/framework/NBaseEventData.h"

// A timed event has begun, or is about to.
struct EventOpen : NGameEventBase<EventOpen> {
    std::string evtTag;  // TYPE in the event table
};

// NActivityHelper::ManuallyLoadBundle has grown.
struct RefreshActivityBundleManually : NGameEventBase<RefreshActivityBundleManually> {};

struct ActivityBundleLoaded : NGameEventBase<ActivityBundleLoaded> {
    std::string bundleName, activityTag;
};

namespace EventBase {
struct UpdateState : NGameEventBase<UpdateState> {  // after each look at the record of that event
    EventState State = EventState::Close;
    std::string activityTag;
};
}  // namespace EventBase

// The story of an event asks whether the dialog behind it may open, and has ended.
struct HookCheckStoryPushEventDialog : NGameEventBaseNoDefaultCreate<HookCheckStoryPushEventDialog> {
    std::string storyId;
    std::function<void(bool)> callBack;
};
struct ActivityStoryTriggerEventEnd : NGameEventBase<ActivityStoryTriggerEventEnd> {
    std::string storyId;
};
