#pragma once

#include "engine/scene/Component.h"

class RectTransform;

// The stall behind the offers at the left edge: as high as they are, and there only with them.
class OfferStall : public Component {
    DESCRIBED(OfferStall, Component)

private:
    Ref<RectTransform> offers;
    Ref<SceneObject> stall;

    void OnLateUpdate() override;
};
