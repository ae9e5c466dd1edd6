#pragma once

#include "core/NGameEvent.h"

struct BattlePassAddScore : NGameEventBase<BattlePassAddScore> {
    int addScore = 0;
};
