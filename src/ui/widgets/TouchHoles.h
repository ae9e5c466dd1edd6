#pragma once

#include "engine/ui/Graphic.h"

// Cuts a hole into what its object and those below catch: touches within the area reach what lies behind.
class NMaskArea : public Component, public TouchFilter {
    DESCRIBED(NMaskArea, Component)

public:
    Ref<RectTransform> maskArea;  // none: there is no hole

    bool LetsHit(Vector2 screenPoint) const override;
};

// Lets all touches through the graphic beside it.
class NEventPass : public Component {
    DESCRIBED(NEventPass, Component)

private:
    void OnWake() override;
};
