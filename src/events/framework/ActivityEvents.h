#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// A timed event has begun, or is about to.
struct EventOpen : NGameEventBase<EventOpen> {
    std::string evtTag;  // TYPE in the event table
};

// NActivityHelper::ManuallyLoadBundle has grown.
struct RefreshActivityBundleManually : NGameEventBase<RefreshActivityBundleManually> {};
