/*
 * Stands between clips and a curve. Clips set single coordinates of the four points kept here, and
 * each late update copies all of them to the curve. What is written to the curve directly is
 * therefore overwritten.
 */
#include "ui/widgets/NCUIBezierCurveModifier.h"

#include "engine/animation/Clip.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/BezierCurve.h"

DESCRIBE(NCUIBezierCurveModifier) {}

using Modifier = NCUIBezierCurveModifier;

// Point and axis are template arguments, so one function serves all eight names in the table
// below. An object without the modifier gets an empty setter.
template <Vector2 Modifier::*point, float Vector2::*axis>
static ClipProperty::Setter Find(SceneObject& object) {
    const auto modifier = object.GetComponent<Modifier>();
    if (!modifier) return {};
    return [modifier](float value) { (*modifier).*point.*axis = value; };
}
static const ClipProperty properties[] = {
    {"bezierPoint1X", Find<&Modifier::bezierPoint1, &Vector2::x>},
    {"bezierPoint1Y", Find<&Modifier::bezierPoint1, &Vector2::y>},
    {"bezierPoint2X", Find<&Modifier::bezierPoint2, &Vector2::x>},
    {"bezierPoint2Y", Find<&Modifier::bezierPoint2, &Vector2::y>},
    {"bezierPoint3X", Find<&Modifier::bezierPoint3, &Vector2::x>},
    {"bezierPoint3Y", Find<&Modifier::bezierPoint3, &Vector2::y>},
    {"bezierPoint4X", Find<&Modifier::bezierPoint4, &Vector2::x>},
    {"bezierPoint4Y", Find<&Modifier::bezierPoint4, &Vector2::y>},
};

// Starts from the curve's own points: those that no clip moves keep their place instead of falling
// to the values of this component. The curve must be on the same object.
void Modifier::OnWake() {
    _curve = GetComponent<BezierCurve>();
    bezierPoint1 = _curve->point1, bezierPoint2 = _curve->point2;
    bezierPoint3 = _curve->point3, bezierPoint4 = _curve->point4;
}

void Modifier::OnLateUpdate() {
    _curve->point1 = bezierPoint1, _curve->point2 = bezierPoint2;
    _curve->point3 = bezierPoint3, _curve->point4 = bezierPoint4;
}
