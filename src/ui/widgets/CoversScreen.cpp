/*
 * Scales the page by the larger of the two ratios of screen to page, but never below 1. It does so
 * on enabling and then in each late update.
 */
#include "ui/widgets/CoversScreen.h"

#include <algorithm>

#include "engine/template/TemplateType.h"

DESCRIBE(CoversScreen) { OPTIONAL_FIELD(tallest); }

void CoversScreen::OnEnabled() { OnLateUpdate(); }

void CoversScreen::OnLateUpdate() {
    const Vector2 screen = static_cast<const RectTransform&>(*transform().Parent()).Size();
    const Vector2 page = tallest > 0 ? Vector2{screen.x, tallest} : rect().Size();
    const float scale = std::max({1.0f, screen.x / page.x, screen.y / page.y});
    // On a screen 1200 high, tallest = 1000 gives a scale of at least 1.2; dividing by it keeps
    // the scaled object exactly as large as the screen.
    if (tallest > 0) rect().SetSize(screen / scale);
    if (transform().LocalScale().x != scale) transform().SetLocalScale(scale);
}
