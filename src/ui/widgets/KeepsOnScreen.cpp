/*
 * Measures the first child with its margins in each late update, then scales and shifts its own
 * object to fit the height of the parent.
 */
#include "ui/widgets/KeepsOnScreen.h"

#include <algorithm>

#include "engine/template/TemplateType.h"

DESCRIBE(KeepsOnScreen) {
    OPTIONAL_FIELD(above);
    OPTIONAL_FIELD(below);
}

void KeepsOnScreen::OnLateUpdate() {
    const RectTransform& child = *sceneObject().Child(0).FindRect();
    const Rect panel = child.LocalRect();  // its own scale belongs to its motion
    const float top = child.LocalPosition().y + panel.Top() + above;
    const float bottom = child.LocalPosition().y + panel.y - below;
    const float half = static_cast<const RectTransform&>(*transform().Parent()).Size().y / 2;
    // A child 1250 high on a screen of 1000 gives 0.8; a smaller one is not enlarged.
    const float scale = std::min(1.0f, 2 * half / (top - bottom));
    // Stays at 0 if that fits. With half = 500, top = 600, bottom = -200 and scale 1, y may lie
    // between -300 and -100, so it becomes -100. The inner max keeps the limits in order when
    // rounding would swap them.
    const float y = std::clamp(0.0f, -half - bottom * scale, std::max(half - top * scale, -half - bottom * scale));
    if (transform().LocalScale().x == scale && rect().AnchoredPosition().y == y) return;
    transform().SetLocalScale(scale);
    rect().SetAnchoredPosition({0, y});
}
