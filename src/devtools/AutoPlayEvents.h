#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"

struct ToggleAutoRun : NGameEventBase<ToggleAutoRun> {};
struct IsAutoRunning : NGameEventBase<IsAutoRunning> {  // nobody answers unless he was ever wanted
    std::function<void(bool)> callback;
};

// What the automatic player presses.
struct BeginPlayM3 : NGameEventBase<BeginPlayM3> {};  // play, in the dialog before a level
struct FinishM3 : NGameEventBase<FinishM3> {};        // on, in the dialog that shows what a won level has brought
