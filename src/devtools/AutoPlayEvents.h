#pragma once

#include "core/bus/NGameEvent.h"

// What the automatic player presses.
struct BeginPlayM3 : NGameEventBase<BeginPlayM3> {};  // play, in the dialog before a level
struct FinishM3 : NGameEventBase<FinishM3> {};        // on, in the dialog that shows what a won level has brought
