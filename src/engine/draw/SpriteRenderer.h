#pragma once

#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteShape.h"

// A picture in the world, with its pivot at the object's place.
class SpriteRenderer : public Renderer {
    DESCRIBED(SpriteRenderer, Renderer)

public:
    Ref<Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;
    SpriteMode mode = SpriteMode::Simple;
    Vector2 size;  // in units; 0: the sprite's own

    Rect LocalArea() const;  // around its pivot
    void Draw(DrawList& list) override;
};
