/*
 * Moves a group off its edge of the screen and back, by a clip, a slide or a jump, and switches it
 * on or off if it sits in the center. Places are always worked out from origin, so repeated calls
 * do not add up. m_moved changes as soon as a move is asked for, before the group has arrived.
 */
#include "home/main/NMainDialogUiElement.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NMainDialogUiElement) {
    FIELD(uiPosition);
    FIELD(visibleAnimationName);
    FIELD(invisibleAnimationName);
}

static constexpr float away = 640;  // from home: the open menu is long

void NMainDialogUiElement::AssignHelper() {
    // While it is sent away its place is not its home, and taking it over would lose the way back.
    if (!m_moved) origin = rectTransfrom()->AnchoredPosition();
}

Vector2 NMainDialogUiElement::PlaceFor(bool visible) const {
    if (visible) return origin;
    switch (uiPosition) {
        case Position::top:
            return origin + Vector2{0, away};
        case Position::bottom:
            return origin - Vector2{0, away};
        case Position::left:
            return origin - Vector2{away, 0};
        case Position::right:
            return origin + Vector2{away, 0};
        case Position::center:
            break;
    }
    return origin;
}

void NMainDialogUiElement::actImmediately(bool visible) {
    m_moved = !visible;
    EndSlide();
    if (uiPosition == Position::center)
        sceneObject().SetActive(visible);
    else
        rectTransfrom()->SetAnchoredPosition(PlaceFor(visible));
}

void NMainDialogUiElement::actVisually(bool visible) {
    m_moved = !visible;
    const std::string& clip = visible ? visibleAnimationName : invisibleAnimationName;
    if (!clip.empty() && BehaviourExt::PlayObjectAnimation(this, &sceneObject(), clip)) return;
    // A slide needs an active component to run on, so otherwise the group is placed at once.
    if (uiPosition == Position::center || !IsActiveAndEnabled()) return actImmediately(visible);
    // Stopped without EndSlide, which would jump to the old goal; this way a group turned round
    // halfway starts from where it is.
    sliding.Stop();
    goal = PlaceFor(visible);
    sliding = StartRoutine(Slide(*goal, visible ? Easing::OutCubic : Easing::InCubic));
}

// No tween, since those end with every level and with every way home.
Routine NMainDialogUiElement::Slide(Vector2 to, Easing easing) {
    const Vector2 from = rectTransfrom()->AnchoredPosition();
    const double start = Time::now;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        // Capped at 1, so a late frame ends exactly on the goal.
        part = std::min(static_cast<float>(Time::now - start) / duration, 1.0f);
        rectTransfrom()->SetAnchoredPosition(Lerp(from, to, Eased(easing, part)));
    }
    goal.reset();
}

void NMainDialogUiElement::EndSlide() {
    sliding.Stop();
    // A slide cut short, as when the object is disabled, still arrives.
    if (goal) rectTransfrom()->SetAnchoredPosition(*goal);
    goal.reset();
}
