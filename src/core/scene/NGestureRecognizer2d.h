#pragma once

#include <functional>
#include <memory>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// One finger, on any picture: taps, drags and slides. Its owner feeds it with the finger's places on the screen, in
// pixels.
class NGestureRecognizer2d {
public:
    //     TAP          its start, once the finger has left near it
    //     DOUBLE_TAP   the start of the second of two quick taps
    //     DRAG         once in a touch: its start, and the first place that was far enough away
    //     SLIDE        every place while the finger is down
    NESTED_ENUM(GestureType, TAP, DOUBLE_TAP, DRAG, SLIDE)
    using GestureRecognized = std::function<void(GestureType type, Vector2 param1, Vector2 param2)>;

    static inline int MoveThreshold = 20;           // pixels: a tap moves no further, a drag at least so far
    static inline float DoubleTapThreshold = 0.5f;  // seconds between the ends of two taps

    // Empty for a type that does not exist.
    static std::unique_ptr<NGestureRecognizer2d> CreateGesture(GestureType type, GestureRecognized onRecognized);

    NGestureRecognizer2d(GestureType type, GestureRecognized onRecognized)
        : type(type), onRecognized(std::move(onRecognized)) {}
    virtual ~NGestureRecognizer2d() = default;

    virtual void OnTouchBegin(Vector2 position) = 0;
    virtual void OnTouchMoved(Vector2 position) = 0;
    virtual void OnTouchEnd(Vector2 position) = 0;

protected:
    void DoRecognized(Vector2 param1, Vector2 param2 = {}) const {
        if (onRecognized) onRecognized(type, param1, param2);
    }

private:
    GestureType type;
    GestureRecognized onRecognized;
};
