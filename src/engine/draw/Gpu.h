#pragma once

#include "engine/draw/Pixels.h"

class DrawList;
class Texture;

// The graphics device, the only part of the engine that speaks to it. Without a window it makes a context of
// its own when something must really be drawn.
class Gpu {
public:
    // Draws the commands. False, with one line in the log, where no device can be had.
    static bool Submit(const DrawList& list);

    // Reads back a part of what was drawn into a texture, from its top left.
    static Pixels Read(const Texture& target, int x, int y, int width, int height);

    static void Forget(const Texture& texture);
};
