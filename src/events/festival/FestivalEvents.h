#pragma once

#include "core/NGameEvent.h"

// A festival's currency does not suffice: shows where there is more.
struct FestivalCurrency : NGameEventBase<FestivalCurrency> {};
