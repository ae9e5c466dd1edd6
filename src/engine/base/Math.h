/*
 * Small value types for geometry and color, with the arithmetic that they share. Vectors are the
 * base: Rect and Extent describe flat areas with them, and Matrix keeps its axes and origin in
 * them. Quaternion describes a turn alone, and Matrix::Place joins it with a position and a scale.
 * Comparisons are exact for each component, without a tolerance for rounding.
 */
#pragma once

#include <algorithm>
#include <cmath>

constexpr float pi = 3.14159265358979f;

// Multiplying or dividing two vectors works on each component by itself; it is not a dot product.
struct Vector2 {
    float x = 0, y = 0;
    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vector2 operator/(Vector2 o) const { return {x / o.x, y / o.y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector2&) const = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

// Converts to and from Vector2 without a cast: z is dropped one way and becomes 0 the other.
struct Vector3 {
    float x = 0, y = 0, z = 0;
    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 v) : x(v.x), y(v.y) {}
    constexpr operator Vector2() const { return {x, y}; }
    constexpr Vector3 operator+(const Vector3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(const Vector3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator*(const Vector3& o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3& operator+=(const Vector3& o) { return *this = *this + o; }
    constexpr bool operator==(const Vector3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr Vector4 operator+(const Vector4& o) const { return {x + o.x, y + o.y, z + o.z, w + o.w}; }
    constexpr Vector4 operator-(const Vector4& o) const { return {x - o.x, y - o.y, z - o.z, w - o.w}; }
    constexpr Vector4 operator*(float f) const { return {x * f, y * f, z * f, w * f}; }
    constexpr bool operator==(const Vector4&) const = default;
};

// The default is opaque white, which leaves the other color unchanged in a product. Nothing keeps
// the channels between 0 and 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // x and y: the lower left corner
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    // The left and lower edges belong to the area, the right and upper ones do not, so a point on
    // the edge between two neighbors lies in one of them only. An area without width or height
    // contains nothing.
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    constexpr bool operator==(const Rect&) const = default;
};

// Grows around the points that it gets.
struct Extent {
    // Starts inside out, so that the first point replaces both corners. Until then Area gives a
    // negative size, so add a point before asking for it.
    Vector2 low{1e30f, 1e30f}, high{-1e30f, -1e30f};
    constexpr void Add(Vector2 p) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    // The points 3, 1 and -2, 4 give the corner -2, 1 with width 5 and height 3. A single point
    // gives a size of 0.
    constexpr Rect Area() const { return {low.x, low.y, high.x - low.x, high.y - low.y}; }
};

template <class T>
constexpr T Lerp(const T& from, const T& to, float part) {
    // The part is not limited to 0 to 1: from 2 to 6, a part of 0.25 gives 3 and a part of 1.5
    // gives 8.
    return from + (to - from) * part;
}
// Color has no sum or difference, which the template needs, so it is blended channel by channel,
// alpha included.
constexpr Color Lerp(const Color& from, const Color& to, float part) {
    return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
            from.a + (to.a - from.a) * part};
}

// A rotation in space. Degrees, as the Euler angles of the tools: first about z, then x, then y.
struct Quaternion {
    // The default turns nothing. A quaternion and its negative are the same rotation but compare
    // as different.
    float x = 0, y = 0, z = 0, w = 1;
    static Quaternion Euler(const Vector3& degrees);
    static Quaternion AboutZ(float degrees) {
        return {0, 0, std::sin(degrees * pi / 360), std::cos(degrees * pi / 360)};
    }
    Vector3 ToEuler() const;
    Quaternion operator*(const Quaternion& o) const;
    Vector3 operator*(const Vector3& v) const;
    // Flipping the axis undoes the turn, but this is the inverse only at length 1, which Euler and
    // AboutZ give up to rounding.
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    constexpr bool operator==(const Quaternion&) const = default;
};

// Places points: three columns for the axes and one for the origin.
struct Matrix {
    Vector3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;

    static Matrix Place(const Vector3& position, const Quaternion& rotation, const Vector3& scale);
    Matrix operator*(const Matrix& o) const;
    // The origin moves points but not directions: with scale 2 and origin 10, 0, 0, the point 1,
    // 0, 0 lands at 12, 0, 0, while the same direction becomes 2, 0, 0.
    Vector3 Point(const Vector3& p) const { return Direction(p) + origin; }
    Vector3 Direction(const Vector3& d) const { return right * d.x + up * d.y + forward * d.z; }
    Matrix Inverse() const;  // of a flat matrix (an axis of length 0): that axis stays 0
};
