#pragma once

#include "core/bus/NGameEvent.h"

// The player stands at another one of the extra levels, or a new run has begun.
struct ExtraLevelUpdated : NGameEventBase<ExtraLevelUpdated> {};
