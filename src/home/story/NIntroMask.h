#pragma once

#include "engine/ui/Graphic.h"

// The darkened screen around what a lesson or a tool is about. It takes all touches but those on that.
class NIntroMask : public Component, public TouchFilter {
    DESCRIBED(NIntroMask, Component)

public:
    Ref<RectTransform> TouchableArea;  // none: it takes them all
    bool IsBlockTouch = false;         // off: it takes none

    bool LetsHit(Vector2 screenPoint) const override;
};
