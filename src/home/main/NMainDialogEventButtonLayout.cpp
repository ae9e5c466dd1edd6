/*
 * Lets a layout group arrange the event buttons, or glides them towards the places it would give
 * them. SetAutoLayout switches between the two, and in the second case RefreshLayout has to be
 * called every frame. Both keep the buttons seen last in placed, so that newcomers can be told
 * from those that must glide.
 */
#include "home/main/NMainDialogEventButtonLayout.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Layout.h"

DESCRIBE(NMainDialogEventButtonLayout) {}

LayoutGroup& NMainDialogEventButtonLayout::Group() const { return *GetComponent<LayoutGroup>(); }

std::vector<Ref<SceneObject>> NMainDialogEventButtonLayout::ActiveButtons() const {
    std::vector<Ref<SceneObject>> active;
    for (int i = 0; i < sceneObject().ChildCount(); ++i)
        if (sceneObject().Child(i).IsActiveSelf()) active.push_back(&sceneObject().Child(i));
    return active;
}

void NMainDialogEventButtonLayout::SetAutoLayout(bool enable) {
    LogInfo("<ButtonAnim> Set HorizontalLayoutGroup Enable? = {0}!", enable);
    _enableAutoLayout = enable;
    Group().SetEnabled(enable);
    placed = ActiveButtons();
}

void NMainDialogEventButtonLayout::RefreshLayout() {
    if (_enableAutoLayout) return;
    constexpr float speed = 9;  // of the way that is left, in a second
    // At 60 frames a second this is about 0.15 of the way. The limit matters after a long frame:
    // 0.2 seconds would give 1.8 and throw the button past its target.
    const float share = std::min(Time::delta * speed, 1.0f);
    const auto active = ActiveButtons();
    std::vector<Vector3> before;
    // Has to be read before the group lays out, which overwrites these positions.
    for (const auto& button : active) before.push_back(button->transform().LocalPosition());
    // The group is switched on just long enough to compute the targets; left on, it would keep
    // setting the places itself and there would be no glide.
    Group().SetEnabled(true);
    Group().LayOutNow();
    Group().SetEnabled(false);
    for (size_t i = 0; i < active.size(); ++i) {
        Transform& button = active[i]->transform();
        const Vector3 target = button.LocalPosition();
        // A button that has just appeared has no old place worth gliding from and stays at its
        // target.
        if (Contains(placed, active[i])) button.SetLocalPosition(before[i] + (target - before[i]) * share);
    }
    placed = active;
}
