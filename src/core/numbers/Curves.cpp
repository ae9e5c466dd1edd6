/*
 * Keeps a tangent for each point and blends neighbouring points and their tangents with cubic
 * Hermite weights. With automatic calculation off, RecalcTangents must run after the points change
 * and before a stretch between them is interpolated.
 */
#include "core/numbers/Curves.h"

#include "engine/template/TemplateType.h"

DESCRIBE(AimParam) {
    FIELD(viewDistance);
    FIELD(viewTime);
    FIELD(objDistance);
    FIELD(objTime);
}

void SimpleSpline::AddPoint(const Vector3& p) {
    points.push_back(p);
    if (autoCalc) RecalcTangents();
}

void SimpleSpline::UpdatePoint(int index, const Vector3& p) {
    points.at(index) = p;
    if (autoCalc) RecalcTangents();
}

void SimpleSpline::Clear() {
    points.clear();
    tangents.clear();
}

void SimpleSpline::RecalcTangents() {
    const int last = GetNumPoints() - 1;
    if (last < 1) return;
    const Vector3 gap = points[0] - points[last];
    // On a closed curve the first and last points coincide, so the neighbour before the first is
    // the last but one, and both ends share a tangent.
    const bool isClosed = gap.x * gap.x + gap.y * gap.y + gap.z * gap.z < 1e-10f;
    if (GetNumPoints() > static_cast<int>(tangents.size())) tangents.resize(points.size());
    tangents[0] = (points[1] - points[isClosed ? last - 1 : 0]) * 0.5f;
    // Half the way between the two neighbours: for x at 0, 2 and 6 the tangents are 1, 3 and 2.
    for (int i = 1; i < last; ++i) tangents[i] = (points[i + 1] - points[i - 1]) * 0.5f;
    tangents[last] = isClosed ? tangents[0] : (points[last] - points[last - 1]) * 0.5f;
}

Vector3 SimpleSpline::Interpolate(float t) const {
    // With five points, 0.3 gives 1.2: stretch 1, a fifth of the way along. At 1 the index is the
    // last point and the rest is 0.
    const float place = static_cast<float>(GetNumPoints() - 1) * t;
    const int index = static_cast<int>(place);
    return Interpolate(index, place - static_cast<float>(index));
}

Vector3 SimpleSpline::Interpolate(int fromIndex, float t) const {
    const Vector3& from = points.at(fromIndex);
    if (fromIndex == GetNumPoints() - 1 || t == 0) return from;
    const Vector3& to = points[fromIndex + 1];
    if (t == 1) return to;
    const float t2 = t * t, t3 = t2 * t;
    // Halfway, the points weigh 0.5 each and the tangents 0.125 and -0.125.
    return from * (2 * t3 - 3 * t2 + 1) + to * (3 * t2 - 2 * t3) + tangents.at(fromIndex) * (t3 - 2 * t2 + t) +
           tangents.at(fromIndex + 1) * (t3 - t2);
}
