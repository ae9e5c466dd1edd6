#pragma once

#include "economy/Presents.h"
#include "tables/EventTables.h"

// What one run of an event brings who wins so many levels in it.
Gains EventGains(const NTableEvent::Entry& event, const Player& player, double wins);
