#pragma once

#include "engine/ui/Widget.h"

// Enlarges its object, a page with all that stands on it, until it covers the screen. On a 6:5 screen the middle 1037
// units of a page of 1792 x 864 are seen. What scrolls or glides has no size of its own, but a height that its pictures
// reach: it is as large as the screen, and enlarged on a taller one.
class CoversScreen : public Widget {
    DESCRIBED(CoversScreen, Widget)

private:
    float tallest = 0;

    void OnEnabled() override;
    void OnLateUpdate() override;
};
