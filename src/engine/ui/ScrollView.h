#pragma once

#include <functional>

#include "engine/base/Listeners.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/Widget.h"

ENUM(ScrollMovement, Elastic, Clamped, Unrestricted)

// Moves its content under the player's finger. What is derived from it may change each step.
class ScrollView : public Widget, public PointerDragHandler {
    DESCRIBED(ScrollView, Widget)

public:
    Ref<RectTransform> content;
    Ref<RectTransform> viewport;  // the part that shows the content; none: the view itself
    bool isHorizontal = true, isVertical = true;
    bool followsFingers = true;  // else only the game moves it
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;  // seconds that the content takes to come back
    bool hasInertia = true;
    float deceleration = 0.135f;  // the part of the speed that is left after a second
    Vector2 velocity;             // of the content, in units a second

    // Where the view lies over the content: 0 is the left or bottom end, 1 the right or top end.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 part);
    void SetHorizontalPosition(float part) { SetNormalizedPosition({part, NormalizedPosition().y}); }
    void SetVerticalPosition(float part) { SetNormalizedPosition({NormalizedPosition().x, part}); }
    void GlideTo(Vector2 part, float seconds);  // unless a finger stops it
    bool IsGliding() const { return static_cast<bool>(glideGoal); }
    void StopMovement() { velocity = {}, glideGoal = {}; }
    bool IsDragged() const { return finger >= 0; }

    // Once a frame after the content moved or the view changed its size, by whatever; with the normalized position.
    Listeners<Vector2> onMoved;

    Listeners<> onDragEnded;

    void OnTouched(const PointerEvent& event) override;
    bool TakesDrag(Vector2 way) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    void OnLateUpdate() override;
    void OnDisabled() override;
    virtual void SetContentPosition(Vector2 anchored);  // every move by the view goes through here
    void ShiftContent(Vector2 by);                      // what the player sees stays: rows changed their size

    void Glide(float seconds, std::function<Vector2()> goal);  // the place of the content, which may still change

    const RectTransform& View() const { return viewport ? *viewport : rect(); }
    Rect ContentArea() const;               // in the view's own space
    Vector2 Overshoot(Vector2 move) const;  // what brings the content back to the view's edges after that move

private:
    int finger = -1;
    Vector2 dragStart, contentStart;  // in the view's space; anchored
    Vector2 lastPosition, lastSize;   // of the content, of the view
    bool hasLastPosition = false;
    std::function<Vector2()> glideGoal;
    float glideSeconds = 0, glided = 0;

    Vector2 PositionAt(Vector2 part) const;
    void GoOnGliding(float seconds);
    Vector2 ToView(const PointerEvent& event) const;
};
