/*
 * Moves a content rectangle behind a view, by a finger, by a glide or by its own momentum. A drag
 * notes where the finger and the content began, and OnDrag works out the content's place from
 * these two, held back at the edges with the help of Overshoot. OnLateUpdate then measures the
 * speed during a drag, else goes on with a glide, else lets spring and inertia work, and at last
 * tells the listeners. A touch, a set position and a new glide each end what moved the content
 * before.
 */
#include "engine/ui/ScrollView.h"

#include "engine/animation/Easing.h"
#include "engine/scene/Rest.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"

DESCRIBE(ScrollView) {
    FIELD(content);
    OPTIONAL_FIELD(viewport);
    FIELD(isHorizontal);
    FIELD(isVertical);
    FIELD(movement);
    FIELD(elasticity);
    FIELD(hasInertia);
    FIELD(deceleration);
}

static constexpr float Vector2::*axes[] = {&Vector2::x, &Vector2::y};

// Places ------------------------------------------------------------------------------------------------------

Rect ScrollView::ContentArea() const { return content->BoundsIn(View()); }

Vector2 ScrollView::Overshoot(Vector2 move) const {
    if (movement == ScrollMovement::Unrestricted) return {};
    const Rect view = View().LocalRect(), area = ContentArea();
    // How far the content's low edges, and below its high edges, lie from those of the view after
    // the move. With a view 100 wide and content 300 wide whose left edge lies 20 inside, low.x is
    // 20 and back.x becomes -20.
    const Vector2 low{area.x + move.x - view.x, area.y + move.y - view.y};
    const Vector2 high = low + area.Size() - view.Size();
    Vector2 back;
    // Content smaller than the view stays at the left and at the top.
    if (isHorizontal) back.x = low.x > 0 || area.width <= view.width ? -low.x : high.x < 0 ? -high.x : 0;
    if (isVertical) back.y = high.y < 0 || area.height <= view.height ? -high.y : low.y > 0 ? -low.y : 0;
    return back;
}

Vector2 ScrollView::NormalizedPosition() const {
    if (!content) return {0, 1};
    const Rect view = View().LocalRect(), area = ContentArea();
    const Vector2 hidden = area.Size() - view.Size();
    // With 200 hidden and the content's left edge 50 left of the view's, x is 0.25. An axis that
    // hides nothing counts as left or top.
    return {hidden.x > 0.01f ? (view.x - area.x) / hidden.x : 0, hidden.y > 0.01f ? (view.y - area.y) / hidden.y : 1};
}

// The inverse of NormalizedPosition: the current anchored position plus the move that is still
// needed. An axis that does not scroll or hides nothing keeps its place.
Vector2 ScrollView::PositionAt(Vector2 part) const {
    const Rect view = View().LocalRect(), area = ContentArea();
    const Vector2 hidden = area.Size() - view.Size();
    Vector2 move;
    if (isHorizontal && hidden.x > 0) move.x = view.x - part.x * hidden.x - area.x;
    if (isVertical && hidden.y > 0) move.y = view.y - part.y * hidden.y - area.y;
    return content->AnchoredPosition() + move;
}

void ScrollView::SetNormalizedPosition(Vector2 part) {
    if (!content) return;
    StopMovement();
    if (const Vector2 position = PositionAt(part); position != content->AnchoredPosition())
        SetContentPosition(position);
}

void ScrollView::GlideTo(Vector2 part, float seconds) {
    if (content) Glide(seconds, [this, part] { return PositionAt(part); });
}

void ScrollView::Glide(float seconds, std::function<Vector2()> goal) {
    StopMovement();
    // A function, asked anew in each step, so that the glide still ends at the right place when
    // the content grows on the way.
    glideGoal = std::move(goal);
    // Above 0, since GoOnGliding divides by it.
    glideSeconds = std::max(seconds, 0.001f);
    glided = 0;
}

void ScrollView::GoOnGliding(float seconds) {
    const auto way = [this] { return Eased(Easing::InOutSine, std::min(glided / glideSeconds, 1.0f)); };
    const float before = way();
    glided += seconds;
    // The part of the way that is left, not of the whole, since the goal may move. From half to
    // two thirds of the time InOutSine goes from 0.5 to 0.75, so the content covers 0.25 / 0.5,
    // half of what remains. The last step takes all of it.
    const float share = glided >= glideSeconds ? 1 : (way() - before) / (1 - before);
    SetContentPosition(Lerp(content->AnchoredPosition(), glideGoal(), share));
    if (share == 1) glideGoal = {};
}

void ScrollView::SetContentPosition(Vector2 anchored) {
    const Vector2 now = content->AnchoredPosition();
    content->SetAnchoredPosition({isHorizontal ? anchored.x : now.x, isVertical ? anchored.y : now.y});
}

void ScrollView::ShiftContent(Vector2 by) {
    content->SetAnchoredPosition(content->AnchoredPosition() + by);
    // A running drag and the next frame's comparison shift along; else the content would jump back
    // at the finger's next move, and the shift would count as speed.
    contentStart += by;
    lastPosition += by;
}

// The finger --------------------------------------------------------------------------------------------------

Vector2 ScrollView::ToView(const PointerEvent& event) const { return View().WorldToLocal(event.World()); }

void ScrollView::OnTouched(const PointerEvent&) { StopMovement(); }

bool ScrollView::TakesDrag(Vector2 way) const { return std::abs(way.x) > std::abs(way.y) ? isHorizontal : isVertical; }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (IsDragged() || !content || !followsFingers) return;
    finger = event.finger;
    PointerEvent before = event;  // the move that began the drag counts
    before.position = event.position - event.delta;
    dragStart = ToView(before);
    contentStart = content->AnchoredPosition();
}

// How far the content follows beyond an edge: less and less, never farther than the view is long.
static float Resisted(float beyond, float length) {
    // At 100 beyond the edge of a view 100 long this gives (1 - 1 / 1.55) * 100, about 35.
    return length > 0 ? (1 - 1 / (std::abs(beyond) * 0.55f / length + 1)) * length * (beyond < 0 ? -1 : 1) : 0;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (event.finger != finger || !content) return;
    Vector2 position = contentStart + ToView(event) - dragStart;
    const Vector2 back = Overshoot(position - content->AnchoredPosition());
    // First right onto the edge, where Clamped stays; Elastic then goes beyond it again by the
    // resisted part.
    position += back;
    if (movement == ScrollMovement::Elastic) {
        const Vector2 view = View().Size();
        position = position - Vector2{Resisted(back.x, view.x), Resisted(back.y, view.y)};
    }
    SetContentPosition(position);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (event.finger != finger) return;
    finger = -1;
    onDragEnded.Call(ClassName());
}

void ScrollView::OnDisabled() {
    finger = -1;
    if (!IsResting(sceneObject())) StopMovement();
}

// Each frame ----------------------------------------------------------------------------------------------------

// Moves towards 0 as a critically damped spring does.
static float Spring(float distance, float& speed, float time, float seconds) {
    // The exact solution for the time passed, not an approximate step, so that the frame rate does
    // not change the path.
    const float strength = 2 / std::max(time, 1e-4f), fall = std::exp(-strength * seconds);
    const float push = speed + strength * distance;
    speed = (speed - strength * push * seconds) * fall;
    return (distance + push * seconds) * fall;
}

void ScrollView::OnLateUpdate() {
    if (!content) return;
    const float seconds = Time::steadyDelta;
    Vector2 position = content->AnchoredPosition();
    // The first frame has nothing to compare with, so the place where the content starts is not
    // reported as a move.
    if (!hasLastPosition) lastPosition = position, lastSize = View().Size();
    hasLastPosition = true;
    if (IsDragged()) {
        // The finger went on while a slow frame took its time.
        if (hasInertia && Time::realDelta > 0)
            velocity =
                Lerp(velocity, (position - lastPosition) / Time::realDelta, std::min(Time::realDelta * 10, 1.0f));
    } else if (IsGliding()) {
        GoOnGliding(seconds);
        position = content->AnchoredPosition();
    } else {
        const Vector2 back = Overshoot({});
        Vector2 moved = position;
        for (const auto axis : axes) {
            if (std::abs(back.*axis) > 0.01f && movement == ScrollMovement::Elastic) {
                // The spring takes over the speed with which the content left the edge.
                float speed = -(velocity.*axis);
                const float left = Spring(back.*axis, speed, elasticity, seconds);
                moved.*axis += back.*axis - (std::abs(left) < 0.1f ? 0 : left);
                velocity.*axis = std::abs(left) < 0.1f ? 0 : -speed;
            } else if (hasInertia && std::abs(velocity.*axis) > 1) {
                // As a power of the time, the loss does not depend on the frame rate: with 0.135,
                // about 0.37 of the speed is left after half a second.
                velocity.*axis *= std::pow(deceleration, seconds);
                moved.*axis += velocity.*axis * seconds;
            } else {
                velocity.*axis = 0;
                moved.*axis += back.*axis;
            }
        }
        if (movement == ScrollMovement::Clamped) {
            // Inertia may have carried the content over an edge in this very step.
            const Vector2 beyond = Overshoot(moved - position);
            moved += beyond;
            for (const auto axis : axes)
                if (beyond.*axis != 0) velocity.*axis = 0;
        }
        if (moved != position) SetContentPosition(moved);
        position = content->AnchoredPosition();
    }
    const Vector2 size = View().Size();
    if (position == lastPosition && size == lastSize) return;
    // Kept before the call, so that a position set by a listener is reported in the next frame.
    lastPosition = position;
    lastSize = size;
    onMoved.Call(ClassName(), NormalizedPosition());
}
