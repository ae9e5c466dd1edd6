#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/time/DateTime.h"

// How long the start takes.
struct NGB_SendLoginProgress : NGameEventBase<NGB_SendLoginProgress> {
    int progress = 0;  // seconds
    std::string stage;
};

// The question whether the player may be tracked.
struct NGB_Ads_Privacy : NGameEventBase<NGB_Ads_Privacy> {
    std::string step;
    bool result = false;  // he has agreed
};

// How long the player has played on that day since the last report.
struct SaveOnlineTime : NGameEventBase<SaveOnlineTime> {
    DateTime time;                    // since when
    float m3Time = 0, otherTime = 0;  // seconds in levels and elsewhere
    std::string reason;
};
