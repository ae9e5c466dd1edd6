#pragma once

#include "engine/ui/Widget.h"

// Keeps its rectangle, a child of the canvas, within what no notch or rounded corner covers.
class SafeArea : public Widget {
    DESCRIBED(SafeArea, Widget)

protected:
    void OnWake() override { Fit(); }
    void OnUpdate() override { Fit(); }

private:
    void Fit() const;
};
