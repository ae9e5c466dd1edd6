#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"

// The monthly sign-in is closed. Comes with each question that somebody asks it.
struct NofifyMonthSignInClose : NGameEventBase<NofifyMonthSignInClose> {};

struct SevenShowDialog : NGameEventBase<SevenShowDialog> {  // opens the presents of the first seven days
    std::function<void()> closeCallback;
};
