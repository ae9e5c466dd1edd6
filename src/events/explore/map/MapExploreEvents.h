#pragma once

#include "core/bus/NGameEvent.h"

// The energy for the map does not suffice: offers more.
struct ShowMapBuyEnergyDialog : NGameEventBase<ShowMapBuyEnergyDialog> {};

// A round began in which points are spent.
struct RefreshScoreEventState : NGameEventBase<RefreshScoreEventState> {};
