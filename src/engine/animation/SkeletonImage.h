#pragma once

#include "engine/animation/SkeletonPlayer.h"
#include "engine/ui/Graphic.h"

// A skeleton of the interface, with its origin at the pivot of the rectangle, which changes nothing of its size.
class SkeletonImage : public Graphic, public SkeletonPlayer {
    DESCRIBED(SkeletonImage, Graphic)

public:
    void Draw(DrawList& list, const Matrix& toWorld, Paint paint) override;
    void OnFieldsSet() override;

private:
    void OnUpdate() override;
};
