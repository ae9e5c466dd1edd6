/*
 * Moves alpha towards 1 or 0 in each late update and switches the object off only once it has
 * faded out. Show, Veil and enabling set the flags that decide the direction.
 */
#include "ui/widgets/FadingGroup.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"

DESCRIBE(FadingGroup) {}

void FadingGroup::Show(bool isNowShown) {
    isShown = blocksTouches = isNowShown;
    isVeiled = false;
    // Going waits for the fade only if the group has been seen and is still updated; otherwise
    // nothing would finish it.
    if (isShown || !isSeen || !IsActiveAndEnabled()) sceneObject().SetActive(isShown);
}

void FadingGroup::Veil() {
    isShown = false;
    isVeiled = true;
}

void FadingGroup::OnEnabled() {
    isShown = blocksTouches = true;
    isVeiled = false;
    // Switched off and on within one frame, it keeps its alpha and doesn't flicker.
    if (Time::frame != wentIn) alpha = 0;
}

void FadingGroup::OnLateUpdate() {
    constexpr float seconds = 0.15f, longest = 0.05f;  // of a frame: a slow one would end it
    isSeen = true;
    // At most a third of the way in one frame.
    const float step = std::min(Time::realDelta, longest) / seconds;
    alpha = std::clamp(isShown ? alpha + step : alpha - step, 0.0f, 1.0f);
    if (!isShown && !isVeiled && alpha == 0) sceneObject().SetActive(false);
}

void FadingGroup::OnDisabled() {
    wentIn = Time::frame;
    if (!isShown) sceneObject().SetActive(false);  // it doesn't come back with what lies around it
}
