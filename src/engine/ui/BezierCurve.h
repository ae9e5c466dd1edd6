#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Graphic.h"

// A line along a curve that leaves its first point towards the second and reaches the fourth from the third.
class BezierCurve : public Graphic {
    DESCRIBED(BezierCurve, Graphic)

public:
    BezierCurve() { takesTouches = false; }

    Vector2 point1{-50, 0}, point2{-20, 40}, point3{20, 40}, point4{50, 0};  // in its own space
    float width = 4;
    Ref<Sprite> sprite;  // stretched along the whole line

    Vector2 At(float part) const;  // 0 to 1
    void Draw(DrawList& list, const Matrix& toWorld, Paint paint) override;
};
