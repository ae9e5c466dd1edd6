#pragma once

#include <span>
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"

struct LinePoint {
    Vector2 place;
    float width = 0;
    PackedColor color;
    float along = 0;  // 0 to 1: where in a picture, from its left
};

// Adds the quads of a line through the points. Without a picture its sides are soft, so that they look smooth
// at any angle.
void AddLine(std::vector<Vertex>& quads, std::span<const LinePoint> points, bool isClosed, const Sprite* picture);
