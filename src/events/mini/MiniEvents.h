#pragma once

#include "core/NGameEvent.h"

// The player stands at another one of the extra levels, or a new run has begun.
struct ExtraLevelUpdated : NGameEventBase<ExtraLevelUpdated> {};

// The player has collected all the currency that the festival that came back can take.
struct UpdateHouseReturnCurrencyEnoughData : NGameEventBase<UpdateHouseReturnCurrencyEnoughData> {};
