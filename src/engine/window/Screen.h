#pragma once

#include "engine/base/Math.h"

// The screen's measures. The window keeps them up to date, tests set them.
struct Screen {
    static inline int width = 1364, height = 768;  // in pixels
    static inline float density = 160;             // pixels to the inch
    // What notches and rounded corners take, in pixels: x left, y bottom, width right, height top.
    static inline Rect unsafe;

    static Vector2 Size() { return {static_cast<float>(width), static_cast<float>(height)}; }
    // What nothing of the device covers, in pixels from the lower left corner.
    static Rect SafeArea() {
        return {unsafe.x, unsafe.y, width - unsafe.x - unsafe.width, height - unsafe.y - unsafe.height};
    }

    // The canvas covers the screen and measures at least 1364 x 768 units, which are world units too.
    static constexpr Vector2 smallestCanvas{1364, 768};
    static float PixelsPerUnit() {
        return std::max(std::min(width / smallestCanvas.x, height / smallestCanvas.y), 1e-3f);
    }
    static Vector2 CanvasSize() { return width > 0 && height > 0 ? Size() / PixelsPerUnit() : smallestCanvas; }
};
