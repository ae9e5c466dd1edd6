#pragma once

#include "engine/base/Math.h"

class DrawList;

// What lies above all that the game shows, and is operated before it.
class Overlay {
public:
    virtual ~Overlay() = default;
    virtual void Operate() = 0;  // once a frame, before the interface gets its touches
    virtual bool Covers(Vector2 screenPoint) const = 0;
    virtual void Draw(DrawList& list) = 0;  // in canvas units around the middle of the screen

    static inline Overlay* current = nullptr;
};
