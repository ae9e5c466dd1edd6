/*
 * Lets touches through in two ways: by refusing hits inside a rectangle, or by making a graphic
 * take none.
 */
#include "ui/widgets/TouchHoles.h"

#include "engine/draw/Camera.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NMaskArea) { OPTIONAL_FIELD(maskArea); }
DESCRIBE(NEventPass) {}

bool NMaskArea::LetsHit(Vector2 screenPoint) const {
    if (!maskArea) return true;
    const Vector3 world = PixelsToWorld(Camera::MainView(), screenPoint);
    // Tested in the area's own space, so its position and rotation are taken into account.
    return !maskArea->LocalRect().Contains(maskArea->WorldToLocal(world));
}

void NEventPass::OnWake() { GetComponent<Graphic>()->takesTouches = false; }
