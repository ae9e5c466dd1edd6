#include "ui/widgets/CoversScreen.h"

#include <algorithm>

DESCRIBE(CoversScreen) {}

void CoversScreen::OnLateUpdate() {
    const Vector2 screen = static_cast<const RectTransform&>(*transform().Parent()).Size(), page = rect().Size();
    const float scale = std::max({1.0f, screen.x / page.x, screen.y / page.y});
    if (transform().LocalScale().x != scale) transform().SetLocalScale(scale);
}
