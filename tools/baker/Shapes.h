#pragma once

#include <string>
#include <vector>

#include "Image.h"
#include "engine/base/Math.h"

// A font of the game, by the name that it has there.
struct FontFile {
    std::string name, path;
};

// Distance functions of the shapes that recipes draw. Texels, y downwards, `center` within the picture.
namespace shapes {

Distance Box(Vector2 center, Vector2 size, float radius);
Distance Oval(Vector2 center, Vector2 size);
Distance Polygon(std::vector<Vector2> corners, float rounding);  // the corners are rounded outwards
Distance Line(std::vector<Vector2> points, float width);         // with round ends and joints
Distance Rays(Vector2 center, int count, float radius);
std::vector<Vector2> StarCorners(Vector2 center, int count, float outer, float inner);
std::vector<Vector2> HeartCorners(Vector2 center, Vector2 size);

// A line of text, its visible part centred in `size`, which it sets. The first font that has a letter draws it.
Distance Text(const std::string& text, const std::vector<FontFile>& fonts, float height, Vector2& size);

}  // namespace shapes
