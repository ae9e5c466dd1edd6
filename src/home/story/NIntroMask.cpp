#include "home/story/NIntroMask.h"

#include "engine/draw/Camera.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NIntroMask) {
    OPTIONAL_FIELD(TouchableArea);
    OPTIONAL_FIELD(IsBlockTouch);
}

bool NIntroMask::LetsHit(Vector2 screenPoint) const {
    if (!IsBlockTouch || !TouchableArea) return IsBlockTouch;
    const Vector3 world = PixelsToWorld(Camera::MainView(), screenPoint);
    return !TouchableArea->LocalRect().Contains(TouchableArea->WorldToLocal(world));
}
