#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"

// How the game moves between its home and the levels.

// The home takes the place of a level.
struct GameToHome : NGameEventBase<GameToHome> {
    bool showFade = false, showWaiting = false;
    std::function<void()> onCovered, onFinished;
};

// Whether a level is being played. Nobody answers while there is no home yet, which means no.
struct IsInGame : NGameEventBase<IsInGame> {
    std::function<void(bool)> callback;
};
