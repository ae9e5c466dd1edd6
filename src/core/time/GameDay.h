#pragma once

#include "core/time/NTimeUtils.h"

// The day of the game as a number, like 20240229. It ends when the daily things are renewed.
inline int GameDay() { return NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTime()); }
