#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"

// A sound by the name that the audio table gives it.
struct PlaySound : NGameEventBase<PlaySound> {
    std::string audioName;
    float volum = 1;
    std::function<void()> callback;  // when it is over
    bool loop = false;
};
