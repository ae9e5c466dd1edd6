/*
 * Darkens the screen behind the top dialog with two images that change roles: one darkens below
 * the new dialog while the other leaves. Use has to come first, as it makes the second image.
 * LieBelow sets goals and speeds, and Fade then moves both by one frame's step.
 */
#include "ui/dialogs/DimMask.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"

void DimMask::Use(Image& image, float newOpacity) {
    opacity = newOpacity;
    // Cleared and hidden before it is copied, so that the copy starts the same way.
    image.color.a = 0;
    image.sceneObject().SetActive(false);
    shown.image = &image;
    SceneObject& copy = Template::Copy(image.sceneObject(), image.sceneObject().Parent().Get());
    copy.name = image.sceneObject().name;
    leaving.image = copy.GetComponent<Image>();
}

void DimMask::Cover(Vector2 lowerLeft, Vector2 upperRight) const {
    // The loop runs over copies of the shades, but these point to the real images.
    for (const Shade& shade : {shown, leaving}) {
        shade.image->rect().Stretch();
        shade.image->rect().SetOffsets(lowerLeft, upperRight);
    }
}

void DimMask::LieBelow(Ref<SceneObject> dialog, float seconds) {
    if (dialog != shown.dialog) {
        // This has to be read before the swap, while `shown` is still the shade of the old dialog.
        isExchanged = dialog && shown.goal > 0;
        std::swap(shown, leaving);
        if (isExchanged && shown.dialog != dialog) shown.image->color.a = 0;  // else it is as dark as it still was
        shown.dialog = dialog;
        leaving.FadeTo(0, seconds);
        shown.FadeTo(dialog ? opacity : 0, seconds);
        if (!dialog) leaving.Linger(seconds);
    }
    shown.Place();
}

// During an exchange the leaving shade is computed from the other, so that both together let
// through 1 - opacity. With opacity 0.8 and the new shade at 0.5, it gets 1 - 0.2 / 0.5 = 0.6, and
// 0.5 * 0.4 is again 0.2.
void DimMask::Fade() {
    shown.Fade();
    leaving.Fade();
    // What lies below both stays as dark as it is.
    if (isExchanged) leaving.image->color.a = std::max(1 - (1 - opacity) / (1 - shown.image->color.a), 0.0f);
}

void DimMask::Shade::FadeTo(float newGoal, float seconds) {
    goal = newGoal;
    wait = 0;
    speed = seconds > 0 ? std::abs(goal - image->color.a) / seconds : 0;
    if (seconds <= 0) image->color.a = goal;
    // Touches depend on the goal, not on the darkness: a leaving shade lets them through at once.
    // It stays active until it is clear, because Fade skips inactive images.
    image->takesTouches = goal > 0;
    image->sceneObject().SetActive(goal > 0 || image->color.a > 0);
}

// Often the next dialog follows at once, and the screen must not flash between the two.
void DimMask::Shade::Linger(float seconds) {
    // For 0.3 seconds it waits 0.24 and then clears in 0.16. A dialog that comes before that takes
    // over this shade as dark as it is, since LieBelow swaps it back and FadeTo ends the wait.
    if (seconds <= 0) return;
    wait = seconds * 0.8f;
    speed = image->color.a / (seconds - wait + 0.1f);
}

void DimMask::Shade::Fade() {
    if (!image->sceneObject().IsActiveSelf() || (wait -= Time::steadyDelta) > 0) return;
    const float step = speed * Time::steadyDelta;
    // Moves towards the goal by at most one step, in either direction, and never past it.
    image->color.a = std::clamp(goal, image->color.a - step, image->color.a + step);
    if (image->color.a == 0) image->sceneObject().SetActive(false);
}

// Dialogs of the higher layers lie above all that is here.
void DimMask::Shade::Place() const {
    if (!dialog) return;
    SceneObject& mask = image->sceneObject();
    const int place = dialog->Parent() == mask.Parent() ? dialog->SiblingIndex() : mask.Parent()->ChildCount();
    // Taking the mask out from below the dialog moves the dialog down by one. With the mask at 2
    // and the dialog at 5 it goes to 4; from 7 it goes to 5 and pushes the dialog up to 6.
    mask.SetSiblingIndex(mask.SiblingIndex() < place ? place - 1 : place);
}
