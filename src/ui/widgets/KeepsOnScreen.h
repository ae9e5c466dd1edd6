#pragma once

#include "engine/ui/Widget.h"

// Makes its object smaller, and moves it up or down, until its first child is on the screen, whatever has come into it.
class KeepsOnScreen : public Widget {
    DESCRIBED(KeepsOnScreen, Widget)

private:
    float above = 0, below = 0;  // what belongs to the child beyond its upper and lower edge

    void OnLateUpdate() override;
};
