/*
 * Draws a cubic curve as a strip of 32 straight pieces, with the sprite, if there is one, laid
 * along it. At gives the points, AddLine turns them into quads, and the draw list receives these.
 */
#include "engine/ui/BezierCurve.h"

#include "engine/draw/DrawTemplates.h"
#include "engine/draw/LineShape.h"

DESCRIBE(BezierCurve) {
    FIELD(point1);
    FIELD(point2);
    FIELD(point3);
    FIELD(point4);
    FIELD(width);
    OPTIONAL_FIELD(sprite);
}

Vector2 BezierCurve::At(float part) const {
    // The four weights add up to 1. Halfway they are 1/8, 3/8, 3/8 and 1/8, which puts the default
    // curve at (0, 30).
    const float left = 1 - part;
    return point1 * (left * left * left) + point2 * (3 * left * left * part) + point3 * (3 * left * part * part) +
           point4 * (part * part * part);
}

void BezierCurve::Draw(DrawList& list, const Matrix& toWorld, Paint paint) {
    constexpr int steps = 32;
    LinePoint points[steps + 1];
    for (int i = 0; i <= steps; ++i) {
        const float part = static_cast<float>(i) / steps;
        points[i] = {At(part), width, color, part};
    }
    static std::vector<Vertex> quads;  // kept for its memory
    // The buffer is shared by all curves, so what the last one left must go.
    quads.clear();
    AddLine(quads, points, false, sprite.Get());
    paint.texture = sprite ? sprite->texture.Get() : nullptr;
    list.AddQuads(quads, toWorld, paint);
}
