#pragma once

#include <array>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"

// How a sprite fills an area that is larger or smaller than itself.
//     Simple   stretched         Sliced   the borders keep their width, the rest is stretched
//     Tiled    repeated; with borders, these keep their width and the rest is repeated between them
ENUM(SpriteMode, Simple, Sliced, Tiled)

// The one quad of a stretched sprite: lower left, upper left, upper right, lower right.
std::array<Vertex, 4> SpriteQuad(const Sprite& sprite, const Rect& area, PackedColor color = {});

// Adds the quads of any mode.
void AddSpriteQuads(std::vector<Vertex>& quads, const Sprite& sprite, const Rect& area, SpriteMode mode,
                    PackedColor color = {}, bool isCenterFilled = true);
