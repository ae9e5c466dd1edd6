#pragma once

#include "match3/levels/LevelEvents.h"

// A play for the samples of dialogs: of that level, with its goals as they are at its start. Nobody plays it.
LevelPlay SamplePlay(int levelId, NGameMode mode = NGameMode::NORMAL);
