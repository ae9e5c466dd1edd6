#pragma once

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

class Graphic;

// What one finger does on the interface.
struct PointerEvent {
    int finger = 0;
    Vector2 position;       // in pixels from the lower left corner of the screen
    Vector2 delta;          // since the last frame
    Vector2 pressPosition;  // where it came down
    Ref<Graphic> hit;       // what lies under it now
    Ref<Graphic> pressed;   // what lay under it when it came down
    bool isDragging = false;

    Vector3 World() const;  // on the plane of the interface
};

// Components that want to hear of fingers derive from these. Each event goes to the first one found on the
// graphic that was hit or on the objects above it.
class PointerDownHandler {
public:
    virtual ~PointerDownHandler() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
class PointerUpHandler {  // whoever got the press, wherever the finger leaves
public:
    virtual ~PointerUpHandler() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
class PointerClickHandler {  // pressed and released, with no drag or long press between
public:
    virtual ~PointerClickHandler() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};
class PointerDragHandler {
public:
    virtual ~PointerDragHandler() = default;
    virtual void OnTouched(const PointerEvent&) {}  // a finger came down, which may begin to drag
    // False for a way that means nothing to it: then the finger drags what lies around it, if that takes it.
    virtual bool TakesDrag(Vector2 way) const { return (void)way, true; }
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent&) {}
};
class LongPressHandler {
public:
    virtual ~LongPressHandler() = default;
    virtual float LongPressTime() const { return 0.5f; }  // real seconds; 0: never
    virtual void OnLongPress(const PointerEvent& event) = 0;
};

// Brings what fingers do to the interface.
class Pointers {
public:
    // What was pressed or clicked last. It is set before handlers run, also when code clicks.
    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object);

    // Whether a finger is on something of the interface or of an overlay, so that what lies behind it leaves the touch
    // alone.
    static bool IsOverInterface(int finger = 0);

    static void Dispatch();  // the frame loop calls it once the touches of the frame are known

private:
    struct Finger;
    static std::vector<Finger> fingers;
    static void Press(Finger& finger);
    static void Move(Finger& finger);
    static void Release(Finger& finger, bool isClick);
};
