/*
 * Turns the touches of a frame into handler calls on the interface. Dispatch keeps one Finger
 * record per touch and looks up what lies under it, then runs Press for a new one, and after that
 * Move or, when the touch ends or is cancelled, Release. Press picks the handlers and stores them
 * in the record, where Move and Release find them wherever the finger has gone. A drag or a long
 * press takes the click out of the record. Call skips handlers that are switched off, except when
 * something ends.
 */
#include "engine/ui/Pointers.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Overlay.h"
#include "engine/ui/ScrollView.h"
#include "engine/window/Screen.h"

// State of one touch from press to release. An empty handler means that the press found none, or
// that a drag, a long press or the stopping of a list ruled it out.
struct Pointers::Finger {
    PointerEvent event;
    Ref<PointerUpHandler> released;
    Ref<PointerClickHandler> clicked;
    Ref<PointerDragHandler> dragged;
    Ref<LongPressHandler> held;
    double pressTime = 0;
    bool isOverlays = false;  // it came down there
    bool isCovered = false;
};
std::vector<Pointers::Finger> Pointers::fingers;

// Shared by all fingers. A press that finds nothing to click empties it; one that stops a gliding
// list leaves it alone.
static Ref<SceneObject> selected;

Vector3 PointerEvent::World() const { return PixelsToWorld(Camera::MainView(), position); }

Ref<SceneObject> Pointers::Selected() { return selected; }
void Pointers::Select(Ref<SceneObject> object) { selected = object; }

// Goes by the records that Dispatch keeps; an unknown number gives false. A covered finger has no
// hit, so its flag is asked as well.
bool Pointers::IsOverInterface(int number) {
    const auto finger =
        std::find_if(fingers.begin(), fingers.end(), [&](const Finger& one) { return one.event.finger == number; });
    return finger != fingers.end() && (finger->event.hit || finger->isCovered);
}

// Those that are switched on, on the graphic's own object and above it, the nearest first.
template <class Handler>
static std::vector<Ref<Handler>> FindHandlers(const Ref<Graphic>& graphic, bool onlyFirst = false) {
    std::vector<Ref<Handler>> found;
    if (!graphic) return found;
    // The handler classes do not derive from Component, so each component is cast across to the
    // wanted type. With onlyFirst the walk ends at the first match.
    for (Ref<SceneObject> at = &graphic->sceneObject(); at; at = at->Parent())
        for (const auto& component : at->Components())
            if (auto* handler = dynamic_cast<Handler*>(component.get()); handler && component->IsActiveAndEnabled()) {
                found.push_back(handler);
                if (onlyFirst) return found;
            }
    return found;
}
template <class Handler>
static Ref<Handler> FindHandler(const Ref<Graphic>& graphic) {
    const auto found = FindHandlers<Handler>(graphic, true);
    return found.empty() ? nullptr : found.front();
}

// Walls, pages and covers answer wherever they are touched. Nobody misses them, and buttons on them come first.
static bool IsWide(const Graphic& graphic) {
    Vector3 corners[4];
    graphic.rect().WorldCorners(corners);
    const View view = Camera::MainView();
    const Vector2 size = WorldToPixels(view, corners[2]) - WorldToPixels(view, corners[0]);
    // The smaller side decides: at a density of 160 the limit is 96 pixels, so a bar of 400 by 80
    // is not wide, but a panel of 400 by 120 is.
    return std::min(size.x, size.y) > Screen::density * 0.6f;  // 15 mm
}

// What a tap is meant for. Fingertips are broad: one that comes down just beside a button means the button, unless
// another one is as near.
static Ref<Graphic> Meant(const PointerEvent& event) {
    const bool answers = FindHandler<PointerClickHandler>(event.hit) || FindHandler<PointerDownHandler>(event.hit);
    if (!event.hit || (answers && !IsWide(*event.hit))) return event.hit;
    // Two rings of eight points, 45 degrees apart: at a density of 160 their radii are 4 and 8
    // pixels. The outer ring is tried only when the inner one met no button.
    for (const float reach : {Screen::density / 40, Screen::density / 20}) {  // up to some 1.3 mm
        Ref<Graphic> found;
        Ref<PointerClickHandler> target;
        for (int i = 0; i < 8; ++i) {
            const float angle = static_cast<float>(i) * pi / 4;
            const auto near = Canvas::HitAny(event.position + Vector2{std::cos(angle), std::sin(angle)} * reach);
            const auto clicked = FindHandler<PointerClickHandler>(near);
            // An empty hit has no click handler either, so the first test keeps IsWide from
            // getting an empty reference.
            if (!clicked || IsWide(*near)) continue;
            // Two different buttons on one ring count as equally near, so neither is preferred and
            // the original hit stands.
            if (target && clicked != target) return event.hit;
            found = near;
            target = clicked;
        }
        if (found) return found;
    }
    return event.hit;
}

template <class Handler>
static bool IsOn(const Ref<Handler>& handler) {
    return handler && dynamic_cast<const Component*>(handler.Get())->IsActiveAndEnabled();
}
template <class Handler>
static void Call(const Ref<Handler>& handler, void (Handler::*method)(const PointerEvent&), const PointerEvent& event,
                 bool isEnd = false) {
    // One that was hidden under the finger still learns that the finger is gone.
    if (isEnd ? !handler : !IsOn(handler)) return;
    // The event goes to the handler, the name comes from the component behind it. Whatever is
    // passed in must therefore be a Component too.
    Guarded(dynamic_cast<const Component*>(handler.Get())->ClassName(), [&] { (handler.Get()->*method)(event); });
}

// An empty reference, or a drag handler that is no scroll view, gives false.
static bool Glides(const Ref<PointerDragHandler>& dragged) {
    constexpr float fast = 200;  // units a second
    const auto* view = dynamic_cast<const ScrollView*>(dragged.Get());
    return view && !view->IsDragged() && view->velocity.Length() > fast;
}

void Pointers::Press(Finger& finger) {
    PointerEvent& event = finger.event;
    event.pressed = event.hit;
    event.pressPosition = event.position;
    finger.pressTime = Time::real;
    const auto draggable = FindHandlers<PointerDragHandler>(event.hit);
    // Provisional: Move chooses again once the finger has gone far enough to show its direction.
    if (!draggable.empty()) finger.dragged = draggable.front();
    // Asked before OnTouched runs, because that call may change the speed that Glides reads.
    const bool stops = std::ranges::any_of(draggable, Glides);
    for (const auto& dragged : draggable) Call(dragged, &PointerDragHandler::OnTouched, event);
    // The finger can still drag, as its drag handler is already set.
    if (stops) return;  // whoever stops a list presses nothing in it
    const auto meant = Meant(event);
    finger.released = FindHandler<PointerUpHandler>(meant);
    finger.clicked = FindHandler<PointerClickHandler>(meant);
    finger.held = FindHandler<LongPressHandler>(meant);
    const auto* target = dynamic_cast<const Component*>(finger.clicked.Get());
    selected = target ? &target->sceneObject() : nullptr;
    Call(FindHandler<PointerDownHandler>(meant), &PointerDownHandler::OnPointerDown, event);
}

// Fingertips roll a little where they rest.
static bool HasMoved(const PointerEvent& event) {
    // At a density of 160 the limit is 10 pixels. It is the straight distance from the press, so a
    // finger that wanders off and comes back counts as resting again.
    return (event.position - event.pressPosition).Length() > Screen::density / 16;  // some 1.5 mm
}

void Pointers::Move(Finger& finger) {
    PointerEvent& event = finger.event;
    // Needs a drag handler from the press, and happens once per press, since isDragging stays set.
    if (!event.isDragging && finger.dragged && HasMoved(event)) {
        event.isDragging = true;
        // The nearest handler that accepts the direction wins, so an outer list can take what an
        // inner one refuses. If none accepts, the one from the press stays.
        for (const auto& dragged : FindHandlers<PointerDragHandler>(event.pressed))
            if (dragged->TakesDrag(event.position - event.pressPosition)) {
                finger.dragged = dragged;
                break;
            }
        if (!IsOn(finger.dragged)) finger.dragged = nullptr;
        // Dragging a list by a button in it is no click on the button.
        if (dynamic_cast<Object*>(finger.dragged.Get()) != dynamic_cast<Object*>(finger.clicked.Get())) {
            // Reported now and then emptied, so that Release does not report it a second time. A
            // component that takes both click and drag keeps its release until the finger leaves.
            Call(finger.released, &PointerUpHandler::OnPointerUp, event, true);
            finger.released = nullptr;
        }
        finger.clicked = nullptr;
        finger.held = nullptr;
        Call(finger.dragged, &PointerDragHandler::OnBeginDrag, event);
    }
    if (event.isDragging && event.delta != Vector2{}) Call(finger.dragged, &PointerDragHandler::OnDrag, event);
    const float holdTime = finger.held ? finger.held->LongPressTime() : 0;
    // A press at 10.0 seconds with a hold time of 0.5 fires in the first frame at or after 10.5.
    // Both references are emptied before the call, so it fires once and no click follows;
    // OnPointerUp still comes.
    if (holdTime > 0 && Time::real - finger.pressTime >= holdTime) {
        const auto held = finger.held;
        finger.held = nullptr;
        finger.clicked = nullptr;
        Call(held, &LongPressHandler::OnLongPress, event);
    }
}

void Pointers::Release(Finger& finger, bool isClick) {
    const PointerEvent& event = finger.event;
    Call(finger.released, &PointerUpHandler::OnPointerUp, event, true);
    PointerEvent tap = event;
    // At a density of 160, a finger that rolled from (100, 100) to (104, 100) is looked up at
    // (100, 100) again. The lookup is fresh, because the interface may have changed since the
    // press.
    if (!finger.isCovered && !HasMoved(event)) {  // where it came down counts
        tap.position = event.pressPosition;
        tap.hit = Canvas::HitAny(tap.position);
    }
    // The same search as at the press must lead to the same handler again. A cancelled touch does
    // not click.
    if (isClick && finger.clicked && FindHandler<PointerClickHandler>(Meant(tap)) == finger.clicked)
        Call(finger.clicked, &PointerClickHandler::OnPointerClick, event);
    if (event.isDragging) Call(finger.dragged, &PointerDragHandler::OnEndDrag, event, true);
}

void Pointers::Dispatch() {
    // Comes before the touches are looked at, so an overlay that opens or closes here already
    // counts for them.
    if (Overlay::current) Guarded("the overlay", [] { Overlay::current->Operate(); });
    // The back key closes the keyboard before it closes anything else.
    if (Input::backPressed && InputField::EndFocused()) Input::backPressed = false;
    // A copy, so that the loop and the clean-up below see the same touches even if a handler
    // changes the input.
    const auto touches = Input::touches;
    for (const Touch& touch : touches) {
        auto known = std::find_if(fingers.begin(), fingers.end(),
                                  [&](const Finger& one) { return one.event.finger == touch.finger; });
        const bool isNew = known == fingers.end() || touch.phase == TouchPhase::Began;
        if (isNew) {
            // A number that begins again while its old record is still there starts afresh, with
            // no handlers or flags carried over.
            if (known != fingers.end()) fingers.erase(known);
            fingers.emplace_back().event.finger = touch.finger;
        }
        Finger& finger = isNew ? fingers.back() : *known;
        // Under a resting finger the hit stays as it was, even if the interface moves there.
        const bool hasMoved = isNew || touch.position != finger.event.position;
        finger.event.position = touch.position;
        finger.event.delta = touch.delta;
        const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
        if (hasMoved || isOver) {
            const bool isOverlay = Overlay::current && Overlay::current->Covers(touch.position);
            if (isNew) finger.isOverlays = isOverlay;
            // A finger that came down on an overlay stays covered after sliding off it; one that
            // came down elsewhere is covered only while it is over an overlay.
            finger.isCovered = isOverlay || finger.isOverlays;
            finger.event.hit = finger.isCovered ? nullptr : Canvas::HitAny(touch.position);
        }
        // A touch that is first seen as it ends gets Press and then Release in the same frame.
        if (isNew) Press(finger);
        if (isOver)
            Release(finger, touch.phase == TouchPhase::Ended);
        else
            Move(finger);
    }
    // Fingers stay known through the frame in which they leave, for those who look at its touches.
    std::erase_if(fingers, [&](const Finger& finger) {
        // An ended touch is still listed in its last frame, so its record goes in a later
        // Dispatch.
        return std::none_of(touches.begin(), touches.end(),
                            [&](const Touch& touch) { return touch.finger == finger.event.finger; });
    });
}
