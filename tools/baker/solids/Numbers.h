// Numbers, alone and eight at a time: the renderer sends its rays in eights.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

#pragma clang diagnostic ignored "-Wpsabi"  // eights stay within the renderer, whose files are all compiled alike

namespace solids {

// Any spells out its four halves for this number and has to change with it.
constexpr int lanes = 8;
using F = float __attribute__((ext_vector_type(lanes)));
using Mask = int __attribute__((ext_vector_type(lanes)));  // -1: yes, 0: no

inline float Min(float a, float b) { return a < b ? a : b; }
inline float Max(float a, float b) { return a > b ? a : b; }
inline float Root(float v) { return std::sqrt(v); }
inline float Clamp(float v, float low = 0, float high = 1) { return v < low ? low : v > high ? high : v; }
inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
// Goes from 0 at a to 1 at b with level ends: for a = 2, b = 4 and x = 2.5, t is 0.25 and the
// result about 0.156. With a above b it falls instead; the two must differ.
inline float Smooth(float a, float b, float x) {
    const float t = Clamp((x - a) / (b - a));
    return t * t * (3 - 2 * t);
}
inline float Fraction(float v) { return v - std::floor(v); }
inline float Length(float a, float b, float c = 0) { return std::sqrt(a * a + b * b + c * c); }

// Cuts toward zero, so -1.7 gives -1 where floor gives -2. The values must fit an int.
inline F Whole(F v) { return __builtin_convertvector(__builtin_convertvector(v, Mask), F); }
// Works on bits, so a lane of the mask must be all ones or all zeros, as comparisons make it.
inline Mask Pick(Mask m, Mask a, Mask b) { return (m & a) | (~m & b); }
// These casts keep the bits and convert nothing.
inline F Pick(Mask m, F a, F b) { return (F)Pick(m, (Mask)a, (Mask)b); }
inline bool Any(Mask m) {
    const auto half = (long long __attribute__((ext_vector_type(lanes / 2)))) m;
    return (half[0] | half[1] | half[2] | half[3]) != 0;
}
inline F Min(F a, F b) { return Pick(a < b, a, b); }
inline F Max(F a, F b) { return Pick(a > b, a, b); }
inline F Abs(F v) { return Max(v, -v); }
inline F Clamp(F v) { return Min(Max(v, 0.f), 1.f); }
inline F Mix(F a, F b, F t) { return a + (b - a) * t; }
inline F Smooth(float a, float b, F x) {
    const F t = Clamp((x - a) * (1 / (b - a)));
    return t * t * (3.f - t * 2.f);
}
inline F Root(F v) {
    for (int i = 0; i < lanes; ++i) v[i] = std::sqrt(v[i]);  // one instruction, given -ffast-math
    return v;
}
inline F Sine(F x) {  // to a thousandth, from two parabolas
    // Counts in turns, then drops whole ones: 0.75 of a turn becomes 0.75 - 1 = -0.25, within half
    // a turn of 0.
    x = x * .15915494f, x = x - Whole(x), x = x - Whole(x * 2.f);
    // One parabola for each half turn: 0.25 gives 0.25 * (8 - 4) = 1. The next line bends it
    // closer to the sine: at a twelfth of a turn, 0.556 becomes 0.5.
    const F y = x * (8.f - Abs(x) * 16.f);
    return y * (Abs(y) * .225f + .775f);
}
inline F Length(F a, F b) { return Root(a * a + b * b); }

// The same code serves one place or eight: Min, Max and Root of the parts pick the version for T.
// Floats and eights bring no namespace along for the lookup, so those versions have to stand
// above.
template <class T>
struct Vec {
    T x{}, y{}, z{};
    friend Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vec operator*(Vec a, Vec b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend Vec operator/(Vec a, Vec b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }
    friend Vec operator*(Vec a, T s) { return {a.x * s, a.y * s, a.z * s}; }
    friend Vec& operator+=(Vec& a, Vec b) { return a = a + b; }
    friend Vec Min(Vec a, Vec b) { return {Min(a.x, b.x), Min(a.y, b.y), Min(a.z, b.z)}; }
    friend Vec Max(Vec a, Vec b) { return {Max(a.x, b.x), Max(a.y, b.y), Max(a.z, b.z)}; }
    friend Vec Abs(Vec a) { return Max(a, Vec{} - a); }
    friend T Dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    friend Vec Cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
    friend T Length(Vec a) { return Root(Dot(a, a)); }
    // The floor lets a zero vector stay zero instead of dividing by zero.
    friend Vec Unit(Vec a) { return a * (T(1) / Max(Length(a), T(1e-9f))); }
    friend T Least(Vec a) { return Min(a.x, Min(a.y, a.z)); }
    friend T Most(Vec a) { return Max(a.x, Max(a.y, a.z)); }
    // What remains of the sum: of 3, 1 and 2 it is 6 - 1 - 3 = 2.
    friend T Middle(Vec a) { return a.x + a.y + a.z - Least(a) - Most(a); }
    friend Vec Mix(Vec a, Vec b, T t) { return a + (b - a) * t; }
};
using V = Vec<float>;  // a place, a way, three sizes or a colour
using W = Vec<F>;      // eight of them
V Unit(V);             // so that it takes {x, y, z}, too

inline V All(float v) { return {v, v, v}; }
inline W Eights(V v) { return {F(v.x), F(v.y), F(v.z)}; }
inline V One(const W& w, int i) { return {w.x[i], w.y[i], w.z[i]}; }
inline void Set(W& w, int i, V v) { w.x[i] = v.x, w.y[i] = v.y, w.z[i] = v.z; }

inline V Spin(V p, V by) {  // radians: about z, then x, then y
    // The order matters: quarter turns about all three take (1, 0, 0) to (0, 1, 0), then (0, 0,
    // 1), then back to (1, 0, 0).
    p = {p.x * std::cos(by.z) - p.y * std::sin(by.z), p.x * std::sin(by.z) + p.y * std::cos(by.z), p.z};
    p = {p.x, p.y * std::cos(by.x) - p.z * std::sin(by.x), p.y * std::sin(by.x) + p.z * std::cos(by.x)};
    return {p.x * std::cos(by.y) + p.z * std::sin(by.y), p.y, p.z * std::cos(by.y) - p.x * std::sin(by.y)};
}

// Smooth, and different everywhere: 0 to 1.
inline float Noise(V p) {
    const auto hash = [](int x, int y, int z) {
        // Unsigned products may wrap, so negative and large corners work too.
        unsigned n = x * 73856093u ^ y * 19349663u ^ z * 83492791u;
        n = (n ^ (n >> 13)) * 1274126177u;
        return static_cast<float>((n ^ (n >> 16)) & 0xffff) / 65535.f;
    };
    // Level at 0 and 1, so that no crease shows where two cells meet.
    const auto ease = [](float t) { return t * t * (3 - 2 * t); };
    // Rounded down, not cut: -0.5 belongs to cell -1, half way in.
    const int x = static_cast<int>(std::floor(p.x)), y = static_cast<int>(std::floor(p.y)),
              z = static_cast<int>(std::floor(p.z));
    const float a = ease(p.x - x), b = ease(p.y - y), c = ease(p.z - z);
    const auto layer = [&](int k) {
        return Mix(Mix(hash(x, y, k), hash(x + 1, y, k), a), Mix(hash(x, y + 1, k), hash(x + 1, y + 1, k), a), b);
    };
    // Blends the eight corners of the cell; at a corner itself, its own hash comes out.
    return Mix(layer(z), layer(z + 1), c);
}

}  // namespace solids
