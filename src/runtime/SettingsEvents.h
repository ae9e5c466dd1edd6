#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The player's settings, as properties: a new listener gets the current value at once.

struct SoundEnabled : NGameEventBase<SoundEnabled> {
    bool enabled = false;
};
struct MusicEnabled : NGameEventBase<MusicEnabled> {
    bool enabled = false;
};
struct NotificationEnabled : NGameEventBase<NotificationEnabled> {
    bool enabled = false;
};
struct HighQualityEnabled : NGameEventBase<HighQualityEnabled> {
    bool enabled = false;
};
struct CurrentLanguage : NGameEventBase<CurrentLanguage> {
    std::string lang;
};
