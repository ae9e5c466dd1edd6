#pragma once

#include "events/teams/contest/BrandContestSample.h"

// Opens a dialog of the great chest, into which the player's team has brought so many points.
void OpenBrandChestSample(const char* dialog, int points);
