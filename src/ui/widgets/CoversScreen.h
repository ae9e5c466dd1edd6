#pragma once

#include "engine/ui/Widget.h"

// Enlarges its object, a page with all that stands on it, until it covers the screen. On a 4:3 screen the middle 1024
// units of a page of 1664 x 768 are seen.
class CoversScreen : public Widget {
    DESCRIBED(CoversScreen, Widget)

private:
    void OnLateUpdate() override;
};
