/*
 * Builds and applies rotations and placements. Quaternions are made from Euler angles and turn
 * vectors, Matrix::Place turns the scaled axes with them, and matrix products and inverses then
 * work on those columns alone. In every product the right factor acts first.
 */
#include "engine/base/Math.h"

Quaternion Quaternion::Euler(const Vector3& degrees) {
    // A quaternion holds the sine and cosine of half the angle, so degrees become radians and are
    // halved at once: 90 gives pi / 4.
    const auto half = [](float angle) { return angle * pi / 360; };
    const Quaternion aboutX{std::sin(half(degrees.x)), 0, 0, std::cos(half(degrees.x))};
    const Quaternion aboutY{0, std::sin(half(degrees.y)), 0, std::cos(half(degrees.y))};
    return aboutY * aboutX * AboutZ(degrees.z);
}

Vector3 Quaternion::ToEuler() const {
    const auto toDegrees = [](float angle) { return angle * 180 / pi; };
    // Rounding may carry the sine slightly past 1, where asin would give NaN.
    const float sine = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
    // Here y and z turn about the same line and only their difference can be told: Euler angles of
    // 90, 30, 10 come back as about 90, 20, 0.
    if (std::abs(sine) > 0.99999f)  // looking straight up or down: all turning counts as about y
        return {toDegrees(std::asin(sine)), toDegrees(2 * std::atan2(y, w)), 0};
    return {toDegrees(std::asin(sine)), toDegrees(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
            toDegrees(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

Quaternion Quaternion::operator*(const Quaternion& o) const {
    return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y + y * o.w + z * o.x - x * o.z,
            w * o.z + z * o.w + x * o.y - y * o.x, w * o.w - x * o.x - y * o.y - z * o.z};
}

static Vector3 Cross(const Vector3& a, const Vector3& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
static float Dot(const Vector3& a, const Vector3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

Vector3 Quaternion::operator*(const Vector3& v) const {
    // Holds for a quaternion of length 1; another length would also distort the vector.
    const Vector3 axis{x, y, z};
    const Vector3 turn = Cross(axis, v) * 2;
    return v + turn * w + Cross(axis, turn);
}

Matrix Matrix::Place(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    if (rotation == Quaternion{}) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    return {rotation * Vector3(scale.x, 0, 0), rotation * Vector3(0, scale.y, 0), rotation * Vector3(0, 0, scale.z),
            position};
}

Matrix Matrix::operator*(const Matrix& o) const {
    // The axes are directions and take no origin; only the other's origin is placed as a point.
    return {Direction(o.right), Direction(o.up), Direction(o.forward), Point(o.origin)};
}

Matrix Matrix::Inverse() const {
    // Rows of the inverse are the cross products of the columns, divided by the volume they span.
    const float volume = Dot(right, Cross(up, forward));
    if (volume == 0) {  // each axis by itself, which is exact for axes that stand square to each other
        const auto row = [](const Vector3& axis) { return Dot(axis, axis) == 0 ? Vector3{} : axis / Dot(axis, axis); };
        const Vector3 a = row(right), b = row(up), c = row(forward);
        // The vectors a, b and c are rows of the inverse, while Matrix stores columns, hence the
        // transposing. With scale 2, 4, 0 and origin 6, 8, 5 the axes become 0.5, 0.25 and 0, and
        // the new origin is -3, -2, 0.
        const Matrix turned{{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}, {}};
        return {turned.right, turned.up, turned.forward, -turned.Direction(origin)};
    }
    const Vector3 a = Cross(up, forward) / volume, b = Cross(forward, right) / volume, c = Cross(right, up) / volume;
    const Matrix turned{{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}, {}};
    return {turned.right, turned.up, turned.forward, -turned.Direction(origin)};
}
