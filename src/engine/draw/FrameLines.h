#pragma once

#include "engine/base/Math.h"

class DrawList;

// Lines in the world, above all that is there, which live until the next frame begins. For looking into the game.
class FrameLines {
public:
    static void Add(const Vector3& from, const Vector3& to, const Color& color);
    static void Draw(DrawList& list);  // for the main camera
};
