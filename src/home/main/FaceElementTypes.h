#pragma once

#include "engine/base/Enum.h"

// The counters in the main screen's top bar.
ENUM(FaceElementTypes, None = 0, Currency_Coin = 1, Currency_Gem = 2, Currency_Festival = 4, Currency_Ticket = 8,
     Currency_Energy = 16, Currency_Beauty = 32, Challenge_Step = 64, Match_Booster = 128, Extra_Level_Energy = 256,
     Map_Energy = 512)
ENUM_FLAGS(FaceElementTypes)
