#pragma once

#include "engine/base/Math.h"

// What the game asks about the phone's form.
class NPlatformUtils {
public:
    // What nothing of the device covers, in pixels from the lower left corner. A notch on one end counts on both, so
    // that the middle stays in the middle.
    static Rect GetSafeArea();
    static bool IsIPhoneX() { return false; }
};
