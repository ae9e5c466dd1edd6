#pragma once

#include "core/bus/NGameEvent.h"

// What the automatic player presses.
struct BeginPlayM3 : NGameEventBase<BeginPlayM3> {};  // play, in the dialog before a level
