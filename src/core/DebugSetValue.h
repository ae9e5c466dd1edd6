#pragma once

#include <string>

#include "core/NGameEvent.h"

// A value for the developer's panels.
struct DebugSetValue : NGameEventBase<DebugSetValue> {
    std::string key;
    std::string value;
};
