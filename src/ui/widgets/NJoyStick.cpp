/*
 * Lets a knob follow the pointer within a circle around its resting place. The way is kept in
 * layout units and divided by the radius for listeners, so its length is at most about 1.
 */
#include "ui/widgets/NJoyStick.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NJoyStick) { FIELD(JoyStickRadius); }

void NJoyStick::OnStart() {
    selfTransform = rectTransfrom();
    originPosition = selfTransform->AnchoredPosition();
}

Vector2 NJoyStick::GetJoyStickAxis(const PointerEvent& event) {
    // Placed in the world first, then read back as an anchored position, the unit of the resting
    // place and the radius.
    selfTransform->SetPosition(event.World());
    Vector2 way = selfTransform->AnchoredPosition() - originPosition;
    if (const float length = way.Length(); length >= JoyStickRadius) {
        // With a radius of 50, (60, 80) has the length 100 and becomes (30, 40). The check avoids
        // a division by 0.
        way = length > 1e-5f ? way * (JoyStickRadius / length) : Vector2{};
        selfTransform->SetAnchoredPosition(originPosition + way);
    }
    return way;
}

void NJoyStick::OnBeginDrag(const PointerEvent& event) {
    touchedAxis = GetJoyStickAxis(event);
    OnJoyStickTouchBegin(TouchedAxis());
}

void NJoyStick::OnDrag(const PointerEvent& event) {
    touchedAxis = GetJoyStickAxis(event);
    OnJoyStickTouchMove(TouchedAxis());
}

void NJoyStick::OnEndDrag(const PointerEvent&) {
    // Told before the reset, so listeners still get the last way.
    OnJoyStickTouchEnd(TouchedAxis());
    selfTransform->SetAnchoredPosition(originPosition);
    touchedAxis = {};
}
