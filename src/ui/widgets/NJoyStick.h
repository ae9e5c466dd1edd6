#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/base/Listeners.h"
#include "engine/ui/Pointers.h"

// A knob that the player drags away from where it rests. Its listeners get the way as a part of the radius.
class NJoyStick : public NComponentBase, public PointerDragHandler {
    DESCRIBED(NJoyStick, NComponentBase)

public:
    Listeners<Vector2> OnJoyStickTouchBegin, OnJoyStickTouchMove, OnJoyStickTouchEnd;
    Vector2 TouchedAxis() const { return touchedAxis / JoyStickRadius; }

private:
    float JoyStickRadius = 50;
    Ref<RectTransform> selfTransform;
    Vector2 originPosition, touchedAxis;

    void OnStart() override;
    Vector2 GetJoyStickAxis(const PointerEvent& event);  // moves the knob under the finger
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};
