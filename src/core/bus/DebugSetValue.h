#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// A value for the developer's panels.
struct DebugSetValue : NGameEventBase<DebugSetValue> {
    std::string key;
    std::string value;
};
