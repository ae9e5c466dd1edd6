#pragma once

#include "engine/animation/SkeletonPlayer.h"
#include "engine/draw/Renderer.h"

// A skeleton in the world, with its origin at the object's place.
class SkeletonRenderer : public Renderer, public SkeletonPlayer {
    DESCRIBED(SkeletonRenderer, Renderer)

public:
    Color color;

    void Draw(DrawList& list) override;
    void OnFieldsSet() override { Restart(); }

private:
    void OnUpdate() override;
};
