#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class BezierCurve;

// Lets clips bend the curve beside it: they move "bezierPoint1X", "bezierPoint1Y" and so on.
class NCUIBezierCurveModifier : public Component {
    DESCRIBED(NCUIBezierCurveModifier, Component)

public:
    Vector2 bezierPoint1, bezierPoint2, bezierPoint3, bezierPoint4;

private:
    Ref<BezierCurve> _curve;

    void OnWake() override;
    void OnLateUpdate() override;
};
