#pragma once

#include "engine/draw/Pixels.h"

class DrawList;

// Makes pictures of the scene.
class Drawing {
public:
    // The last step of each frame: draws it on the screen. Without a window there is nobody to see it, and
    // nothing is done.
    static void Frame();
    static inline bool hasWindow = false;

    // The commands for everything that all cameras see.
    static void Build(DrawList& list);

    // What the screen shows, at this size or the screen's own. Another shape leaves bars at two sides. Empty,
    // with a line in the log, without a graphics device.
    static Pixels Screenshot(int width = 0, int height = 0);
};
