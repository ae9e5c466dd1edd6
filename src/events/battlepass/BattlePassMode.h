#pragma once

#include "engine/base/Enum.h"

// What moves a battle pass forward.
ENUM(BattlePassMode, Level, Quest, None)
