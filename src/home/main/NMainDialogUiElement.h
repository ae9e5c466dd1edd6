#pragma once

#include <optional>
#include <string>

#include "core/bus/NComponentBase.h"
#include "engine/animation/Easing.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// On every group of buttons and counters at the edges of the main screen: it slides past its edge when something covers
// the screen, and back. Its home is where it stands when it wakes.
class NMainDialogUiElement : public NComponentBase {
    DESCRIBED(NMainDialogUiElement, NComponentBase)

public:
    NESTED_ENUM(Position, top, bottom, left, right, center)  // the edge by which it leaves; in the center it vanishes

    static constexpr float duration = 0.505f;  // of a slide

    void actImmediately(bool visible);
    void actVisually(bool visible);
    bool moved() const { return m_moved; }  // it was sent away

    void AssignHelper();  // its home is where it stands now, unless it was sent away
    // Its home, counted from its anchors, so that it is right on a screen of any size.
    Vector2 originLocalPosition() const { return origin; }
    void updateOriginLocalPosition(Vector2 position) { origin = position; }

private:
    Position uiPosition{};
    std::string visibleAnimationName,
        invisibleAnimationName;  // clips that it plays in place of sliding, if it has them
    bool m_moved = false;
    Vector2 origin;
    std::optional<Vector2> goal;  // of its slide
    RoutineHandle sliding;

    void OnWake() override { AssignHelper(); }
    void OnDisabled() override { EndSlide(); }
    Vector2 PlaceFor(bool visible) const;
    Routine Slide(Vector2 to, Easing easing);
    void EndSlide();
};
