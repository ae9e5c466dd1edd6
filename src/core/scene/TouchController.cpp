/*
 * Turns the fingers on the screen into calls to listeners, in two ways. NGestureRecognizer
 * registers a scale and a rotate gesture with the GestureHost and passes their updates on while
 * they are executing. TouchController reads the touch list itself in each update and reports one
 * finger, or the first two, by phase. OnWake makes the host early, because OnEnabled and
 * OnDisabled only look it up and do nothing without one.
 */
#include "core/scene/TouchController.h"

#include "core/scene/LayoutUtils.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

DESCRIBE(NGestureRecognizer) {}
DESCRIBE(TouchController) {}

void NGestureRecognizer::OnWake() { GestureHost::Make(); }

void NGestureRecognizer::OnStart() {
    GestureHost& host = GestureHost::Make();
    scaleGesture = std::make_shared<ScaleGesture>();
    scaleGesture->onUpdated.Add(Bind(this, [this](const Gesture& gesture) {
        if (gesture.state == GestureState::Executing)
            OnScaleGesture(scaleGesture->multiplier, gesture.focus.x, gesture.focus.y);
    }));
    host.Add(scaleGesture);
    rotateGesture = std::make_shared<RotateGesture>();
    rotateGesture->onUpdated.Add(Bind(this, [this](const Gesture& gesture) {
        if (gesture.state == GestureState::Executing) OnRotateGesture(*rotateGesture, Input::touches);
    }));
    host.Add(rotateGesture);
}

void NGestureRecognizer::OnEnabled() {
    if (const auto host = GestureHost::Instance()) host->SetEnabled(true);
}
void NGestureRecognizer::OnDisabled() {
    // Instance rather than Make, so that switching off does not create a host.
    if (const auto host = GestureHost::Instance()) host->SetEnabled(false);
}

void TouchController::OnUpdate() {
    // Looked up until it is found, and again whenever the reference has become empty.
    if (!uiRaycaster)
        if (const auto canvas = SceneObject::FindRoot("Canvas")) uiRaycaster = canvas->GetComponent<Canvas>();
    if (Input::touches.size() == 1)
        CheckOne(Input::touches[0]);
    else if (Input::touches.size() > 1)
        CheckTwo(Input::touches[0], Input::touches[1]);
}

// Both take copies: who hears of a touch may change the list.
void TouchController::CheckOne(Touch touch) {
    // The interface is asked only when a finger comes down. In COMMON_MODE a touch that began on
    // the interface still reports its moves and its end, so listeners must expect these without a
    // beginning. A finger that rests causes no call.
    if (touch.phase == TouchPhase::Ended)
        OnSingleTouchEnd(touch.position);
    else if (touch.phase == TouchPhase::Moved)
        OnSingleTouchMoved(touch.position, touch.delta.x, touch.delta.y);
    else if (touch.phase == TouchPhase::Began)
        if (m_mode == MODE::UI_MODE || !GameUtils::IsPointerOverUIObject(uiRaycaster))
            OnSingleTouchBegan(touch.position);
}

// At most one call in a frame, and the order of the checks decides which: when one finger moves
// while the other comes down, only OnMultiTouchBegan is called.
void TouchController::CheckTwo(Touch first, Touch second) {
    const auto either = [&](TouchPhase phase) { return first.phase == phase || second.phase == phase; };
    if (either(TouchPhase::Began))
        OnMultiTouchBegan(first.position, second.position);
    else if (either(TouchPhase::Moved))
        OnMultiTouchMoved(first.position, second.position);
    else if (either(TouchPhase::Ended))
        OnMultiTouchEnd(first.position, second.position);
}
