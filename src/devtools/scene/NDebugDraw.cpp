/*
 * Turns rectangles and points into lines for FrameLines. The late update draws all that is kept in
 * the two lists again, while the static methods can be called without a component and keep
 * nothing.
 */
#include "devtools/scene/NDebugDraw.h"

#include "engine/draw/FrameLines.h"

DESCRIBE(NDebugDraw) {}

void NDebugDraw::ClearAll() {
    ClearRectColors();
    ClearPointColors();
}

void NDebugDraw::OnLateUpdate() {
    for (const auto& [rect, color] : _rectColors) DrawRectangle(rect, color);
    for (const auto& [point, color, size] : _pointColors) DrawPoint(point, color, size);
}

void NDebugDraw::DrawRectangle(const Rect& rectangle, const Color& color) {
    const Vector2 middle = rectangle.Center();
    DrawRectangle(Vector3{middle.x, middle.y, 0}, color, Vector3{rectangle.width, rectangle.height, 0});
}

void NDebugDraw::DrawRectangle(const Vector3& position, const Color& color, const Vector3& size) {
    const Vector3 half = size * 0.5f;
    // All four corners lie at the position's z plus half the depth, so a depth of 0 keeps the
    // rectangle at its position.
    const auto corner = [&](float x, float y) { return position + Vector3{x * half.x, y * half.y, half.z}; };
    const Vector3 corners[] = {corner(1, 1), corner(-1, 1), corner(-1, -1), corner(1, -1)};
    for (size_t i = 0; i < 4; ++i) FrameLines::Add(corners[i], corners[(i + 1) % 4], color);
}

// An octahedron with its axes.
void NDebugDraw::DrawPoint(const Vector3& position, const Color& color, float size) {
    const Vector3 tips[] = {position + Vector3{0, size, 0}, position - Vector3{0, size, 0},
                            position + Vector3{size, 0, 0}, position - Vector3{size, 0, 0},
                            position + Vector3{0, 0, size}, position - Vector3{0, 0, size}};
    // Each pair of tips is joined once: 6 tips give 15 lines, 12 edges and 3 axes.
    for (size_t a = 0; a < 6; ++a)
        for (size_t b = a + 1; b < 6; ++b) FrameLines::Add(tips[a], tips[b], color);
}
