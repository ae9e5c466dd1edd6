#pragma once

#include "core/bus/NGameEvent.h"

// The player has collected all the currency that the festival that came back can take.
struct UpdateHouseReturnCurrencyEnoughData : NGameEventBase<UpdateHouseReturnCurrencyEnoughData> {};
