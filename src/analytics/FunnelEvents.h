#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// A step of the tutorial is done.
struct FteStepFinishBi : NGameEventBase<FteStepFinishBi> {
    std::string fteStepId;
};

// The player has reached something that no other event tells: "story_mail_open".
struct LogFunnelManually : NGameEventBase<LogFunnelManually> {
    std::string log;
};
