/*
 * Builds a mesh that repeats the level's background around a rectangular hole. SetHole replaces
 * all vertices, so it has to be called again when the hole or the camera's view changes.
 */
#include "match3/view/board/BoardWindow.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "match3/model/NEraseManager.h"

DESCRIBE(BoardWindow) {}

void BoardWindow::SetHole(const Rect& world) {
    hole = world;
    vertices.clear();
    const auto background = Sprite::Find(NEraseManager::Instance().CurrentMatchBackground);
    if (!background) return;
    texture = background->texture;

    // It lies exactly on the background, which covers the screen.
    const Rect seen = Camera::MainView().Seen();
    // The larger ratio covers the view: for a view of 10 x 20 and a picture of 8 x 10 the scale is
    // 2, giving 16 x 20.
    const float scale = std::max(seen.width / background->size.x, seen.height / background->size.y);
    const Vector2 size = background->size * scale, low = seen.Center() - size / 2;
    const auto add = [&](Vector2 at, float alpha) {
        const Vector2 part = (at - low) / size;
        vertices.push_back({at, background->uvLowerLeft + (background->uvUpperRight - background->uvLowerLeft) * part,
                            Color{1, 1, 1, alpha}});
    };
    const auto corners = [](const Rect& area) {
        return std::array{Vector2{area.x, area.y}, Vector2{area.x, area.Top()}, Vector2{area.Right(), area.Top()},
                          Vector2{area.Right(), area.y}};
    };
    constexpr float softness = 14;
    // The soft edge lies inside the hole, which must therefore be more than 28 wide and high.
    const Rect inner{hole.x + softness, hole.y + softness, hole.width - 2 * softness, hole.height - 2 * softness};
    const auto outside = corners(seen), edge = corners(hole), clear = corners(inner);
    for (size_t i = 0; i < 4; ++i) {
        const size_t next = (i + 1) % 4;
        // Each side gets two quads: an opaque one out to the screen's edge, and one fading to
        // nothing inwards.
        add(outside[i], 1), add(outside[next], 1), add(edge[next], 1), add(edge[i], 1);
        add(edge[i], 1), add(edge[next], 1), add(clear[next], 0), add(clear[i], 0);
    }
}
