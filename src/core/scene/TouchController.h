#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/base/Listeners.h"
#include "engine/base/Math.h"
#include "engine/input/Gestures.h"

class Canvas;
struct Touch;

// Two fingers that move the world: tells how they spread or turn. Switching one of these off stops the gestures of all
// until one is switched on again.
class NGestureRecognizer : public NComponentBase {
    DESCRIBED(NGestureRecognizer, NComponentBase)

public:
    Listeners<float, float, float> OnScaleGesture;  // the factor since the last frame, and its focus in pixels: x, y
    Listeners<const RotateGesture&, const std::vector<Touch>&> OnRotateGesture;

protected:
    void OnWake() override;
    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::shared_ptr<RotateGesture> rotateGesture;
    std::shared_ptr<ScaleGesture> scaleGesture;
};

// Tells what one finger or two do, in pixels from the lower left corner of the screen.
class TouchController : public NGestureRecognizer {
    DESCRIBED(TouchController, NGestureRecognizer)

public:
    // COMMON_MODE: a finger that comes down on the interface does not begin anything.
    NESTED_ENUM(MODE, COMMON_MODE, UI_MODE)
    void SetMode(MODE mode) { m_mode = mode; }

    Listeners<Vector2> OnSingleTouchBegan;
    Listeners<Vector2, float, float> OnSingleTouchMoved;  // and how far since the last frame: x, y
    Listeners<Vector2> OnSingleTouchEnd;
    // The first two fingers, when there are more.
    Listeners<Vector2, Vector2> OnMultiTouchBegan, OnMultiTouchMoved, OnMultiTouchEnd;

protected:
    void OnUpdate() override;

private:
    MODE m_mode = MODE::COMMON_MODE;
    Ref<Canvas> uiRaycaster;
    void CheckOne(Touch touch);
    void CheckTwo(Touch first, Touch second);
};
