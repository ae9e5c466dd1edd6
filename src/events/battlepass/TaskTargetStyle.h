#pragma once

#include "engine/base/Enum.h"

// How the target of a battle pass task is drawn: one picture, two that are combined, or two side by side.
ENUM(TaskTargetStyle, Single, Combe, Double)
