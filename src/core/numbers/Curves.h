#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// A curve from start to end (k from 0 to 1) that bends towards its control point.
class QuadraticBezierCurve {
public:
    QuadraticBezierCurve(const Vector3& start, const Vector3& control, const Vector3& end)
        : a(start - control * 2 + end), b(control * 2 - start * 2), c(start) {}

    Vector3 GetPosition(float k) const { return (a * k + b) * k + c; }
    Vector3 GetTangent(float k) const { return a * (2 * k) + b; }

private:
    Vector3 a, b, c;
};

class CubicBezierCurve {
public:
    CubicBezierCurve(const Vector3& start, const Vector3& control1, const Vector3& control2, const Vector3& end)
        : a(control1 * 3 - start - control2 * 3 + end),
          b(start * 3 - control1 * 6 + control2 * 3),
          c(control1 * 3 - start * 3),
          d(start) {}

    Vector3 GetPosition(float k) const { return ((a * k + b) * k + c) * k + d; }
    Vector3 GetTangent(float k) const { return (a * (3 * k) + b * 2) * k + c; }

private:
    Vector3 a, b, c, d;
};

// A smooth curve through all its points. It is closed when the last one is where the first is.
class SimpleSpline {
public:
    void AddPoint(const Vector3& p);
    void UpdatePoint(int index, const Vector3& p);
    const Vector3& getPoint(int index) const { return points.at(index); }
    int GetNumPoints() const { return static_cast<int>(points.size()); }
    void Clear();

    void SetAutoCalculate(bool b) { autoCalc = b; }  // after each change of the points; on at first
    void RecalcTangents();

    Vector3 Interpolate(float t) const;                 // 0 to 1, each stretch between two points taking the same part
    Vector3 Interpolate(int fromIndex, float t) const;  // from that point to the next

private:
    bool autoCalc = true;
    std::vector<Vector3> points, tangents;
};

// Carries four numbers to tune.
class AimParam : public Component {
    DESCRIBED(AimParam, Component)

public:
    float viewDistance = 3, viewTime = 1, objDistance = 0.8f, objTime = 0.5f;
};
