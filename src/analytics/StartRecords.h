#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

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
