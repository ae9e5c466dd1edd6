#pragma once

#include "devtools/bot/LevelFiles.h"
#include "tables/LevelTables.h"

// What a level pays on average of some plays.
struct LevelIncome {
    double coins = 0;
    double festivalCurrency = 0;  // while the festival runs that comes next in the tables
    bool isMultiplied = false;    // for gems, if the player likes
};
LevelIncome Play(const LevelFiles& files, const NTableM3Level::Entry& level, int runs);
