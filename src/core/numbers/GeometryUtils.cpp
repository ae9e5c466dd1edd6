/*
 * Compares numbers and vectors within tolerances, estimates distances, turns and scatters
 * directions, eases values along curves and locates the mesh of an object. The equality tests
 * share one template and differ in their epsilon, with vectors tested coordinate by coordinate.
 * The two mesh queries share a helper that also covers objects without a mesh.
 */
#include "core/numbers/GeometryUtils.h"

#include <cmath>
#include <cstdlib>

#include "engine/base/Random.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace GameUtils {

template <class N>
static bool IsWithin(N left, N right, N epsilon) {
    // NaN is never within reach of anything, and neither are two equal infinities, since their
    // difference is NaN.
    return std::abs(left - right) <= epsilon;
}
static bool AreWithin(const Vector3& left, const Vector3& right, float epsilon) {
    return IsWithin(left.x, right.x, epsilon) && IsWithin(left.y, right.y, epsilon) &&
           IsWithin(left.z, right.z, epsilon);
}
bool FloatEqual(float left, float right) { return IsWithin(left, right, kFloatEpsilon); }
bool FloatApproximateEqual(float left, float right) { return IsWithin(left, right, kFloatApproximateEpsilon); }
bool DoubleEqual(double left, double right) { return IsWithin(left, right, kDoubleEpsilon); }
bool VectorEqual(const Vector3& left, const Vector3& right) { return AreWithin(left, right, kFloatEpsilon); }
bool VectorApproximateEqual(const Vector3& left, const Vector3& right) {
    return AreWithin(left, right, kFloatApproximateEpsilon);
}
bool NearlyVectorZero(const Vector3& vec) { return vec.x < 0.01f && vec.y < 0.01f && vec.z < 0.01f; }

float DistSqVector2(const Vector3& a, const Vector3& b) {
    // Storing the difference in a Vector2 drops z.
    const Vector2 way = a - b;
    return way.x * way.x + way.y * way.y;
}

int FastDistance(float dx, float dz) {
    const int x = std::abs(static_cast<int>(dx)), z = std::abs(static_cast<int>(dz)), shorter = std::min(x, z);
    // Takes the sum less about 11/16 of the shorter side, using shifts alone. For 30 and 40 that
    // is 70 - 15 - 7 + 1 = 49, where the true distance is 50. Fractions of the inputs are already
    // cut off.
    return x + z - (shorter >> 1) - (shorter >> 2) + (shorter >> 4);
}
int FastDistance(const Vector3& src, const Vector3& dst) { return FastDistance(dst.x - src.x, dst.z - src.z); }

Vector3 RotationVecZ(float angle) { return {std::cos(angle), std::sin(angle)}; }
Vector2 Rotate(Vector2 v, float angle) {
    const float c = std::cos(angle), s = std::sin(angle);
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}
Quaternion DirToQuat(float x, float y, float addAngle) {
    // atan2 gives radians, so they are converted before the degrees are added: (0, 1) gives 90
    // plus addAngle.
    return Quaternion::AboutZ(std::atan2(y, x) * 180 / pi + addAngle);
}

Vector2 JitterDir(Vector2 dir, float range) {
    // Area grows with the square of the radius, so without the root the points would crowd at the
    // centre. A draw of 0.25 lands at half the radius, which encloses a quarter of the disc.
    const float distance = std::sqrt(Random::Value());  // evenly over the disc
    const Vector2 bent = dir + RotationVecZ(Random::Range(0.0f, 2 * pi)) * (distance * range);
    const float length = bent.Length();
    // The offset can cancel dir almost entirely, and dividing by such a length would give a
    // meaningless direction or NaN.
    return length > 0.00001f ? bent / length : Vector2{};
}

Vector3 CalculateCubicBezierPoint(float t, const Vector3& startPos, const Vector3& controlPos, const Vector3& endPos) {
    const float left = 1 - t;
    // A single control point makes the curve quadratic. The weights add up to 1; halfway they are
    // 0.25, 0.5 and 0.25.
    return startPos * (left * left) + controlPos * (2 * left * t) + endPos * (t * t);
}

float CircBoth(float a, float b, float t, float factor) {
    // Far outside 0 to 1 the base of the power would turn negative, and a fractional factor would
    // then give NaN.
    t = std::clamp(t, 0.0f, 1.0f);
    // The part runs from 0 to 2, and with a positive factor both halves meet at 1 when t is 0.5.
    // With factor 0.5 and t = 0.25 it is 1 - sqrt(0.75), about 0.134, so the result is about 6.7
    // percent of the way to b.
    const float part =
        t < 0.5f ? 1 - std::pow(1 - 4 * t * t, factor) : std::pow(1 - (2 * t - 2) * (2 * t - 2), factor) + 1;
    return a + (b - a) * 0.5f * part;
}

static Rect MeshArea(const SceneObject& self) {
    const auto mesh = self.GetComponent<MeshRenderer>();
    const Vector3 place = self.transform().Position();
    // A rectangle without size makes its centre and its top both fall on the object's position.
    return mesh ? mesh->Bounds() : Rect{place.x, place.y, 0, 0};
}
Vector3 GetMeshCenter(const SceneObject& self) {
    const Vector2 center = MeshArea(self).Center();
    // The area is flat, so depth comes from the object itself.
    return {center.x, center.y, self.transform().Position().z};
}
Vector3 GetMeshTop(const SceneObject& self) {
    const Rect area = MeshArea(self);
    return {area.Center().x, area.Top(), self.transform().Position().z};
}

}  // namespace GameUtils
