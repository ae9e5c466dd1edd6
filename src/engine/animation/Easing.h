#pragma once

#include "engine/base/Enum.h"

// How a change is spread over its time.
ENUM(Easing, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InBack,
     OutBack, InOutBack, OutElastic, OutBounce, OutFlash)

// The changed part at `time` (0 to 1). `amount` is the overshoot of the Back kinds, and the number of
// flashes of OutFlash, which ends where it began when that is even.
float Eased(Easing kind, float time, float amount = 1.70158f);
