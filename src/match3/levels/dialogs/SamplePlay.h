#pragma once

#include "match3/levels/LevelEvents.h"
#include "userdata/mini/WinType.h"

// A play for the samples of dialogs: of that level, with its goals as they are at its start. Nobody plays it.
LevelPlay SamplePlay(int levelId, NGameMode mode = NGameMode::NORMAL);
// Of a player whose winning streak has reached its third step.
LevelPlay SamplePlayOnStreak(WinType type);
// Of a player whose battle pass reaches its next level with a win.
LevelPlay SamplePlayWithPass(int levelId);
// Of a stage of the weekly challenge, and of a row of extra levels, whose events are open.
LevelPlay SampleStage(int stageId);
LevelPlay SampleExtraLevel(int levelId);
LevelPlay SamplePlayWithCake(int forks);  // the baking event runs
