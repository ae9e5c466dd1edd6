#pragma once

#include "core/bus/NGameEvent.h"

// A level was won that began while the dice board was open: another roll.
struct AddAutoDiceTimes : NGameEventBase<AddAutoDiceTimes> {};
