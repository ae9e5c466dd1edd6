#pragma once

#include "core/bus/NGameEvent.h"

// The monthly sign-in is closed. Comes with each question that somebody asks it.
struct NofifyMonthSignInClose : NGameEventBase<NofifyMonthSignInClose> {};
