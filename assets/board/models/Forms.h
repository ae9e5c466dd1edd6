// Forms that many things on the board and in the interface share.
#pragma once

#include <stdexcept>

#include "board/models/Stuffs.h"

namespace toys {

inline Things operator+(Things a, const Things& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

// Recipes count from 1.
template <class T, size_t count>
const T& Nth(const T (&list)[count], int number) {
    if (number < 1 || number > static_cast<int>(count))
        throw std::runtime_error("there is no number " + std::to_string(number) + " of it, only 1 to " +
                                 std::to_string(count));
    return list[number - 1];
}

// A leaf of a fruit or a flower.
inline void Leaf(Body& p, V at, float length, float angle) {
    const V tip = at + Way(angle) * length * .95f, middle = at + Way(angle) * length * .45f;
    p.Limb(leaf, middle, tip, length * .27f, length * .02f).Deep(.6f);
    p.Limb(leaf, middle, at + Way(angle) * length * .03f, length * .27f, length * .04f).Deep(.6f).Melt(.01f);
    const V front{0, 0, -length * .20f};
    p.Limb(leaf, at + front, middle + (tip - middle) * .7f + front, length * .028f, length * .028f).Carve(.02f);
}
inline void Path(Body& p, Stuff stuff, const std::vector<V>& points, float thick) {
    for (size_t i = 1; i < points.size(); ++i) p.Limb(stuff, points[i - 1], points[i], thick, thick);
}
inline void Crack(Body& p, Stuff stuff, V at, float size, float turn) {
    const auto spot = [&](float x, float y) { return at + (Way(turn) * x + Way(turn + pi / 2) * y) * size; };
    const V path[][2] = {{spot(-1, .9f), spot(-.4f, .3f)},    {spot(-.4f, .3f), spot(-.5f, -.1f)},
                         {spot(-.5f, -.1f), spot(.2f, -.3f)}, {spot(.2f, -.3f), spot(.1f, -1)},
                         {spot(-.4f, .3f), spot(.3f, .6f)},   {spot(.2f, -.3f), spot(.8f, -.2f)}};
    for (const auto& [from, to] : path) p.Limb(stuff, from, to, size * .10f, size * .05f);
}
// Cuts off all that lies further out than a plane. What is cut all around has facets.
inline void Cut(Body& p, V outwards, float distance) {
    Solid& s = p.Box(nullptr, {}, All(2), .001f).Carve();
    s.back = Unit(outwards), s.place = s.back * (distance + 2);
    s.right = Unit(Cross(std::fabs(s.back.y) < .9f ? V{0, 1, 0} : V{1, 0, 0}, s.back));
    s.up = Cross(s.back, s.right);
}
inline void StarShape(Body& p, Stuff stuff, V at, float radius, float thick, float thin, float turn = 0) {
    for (int i = 0; i < 5; ++i)
        p.Limb(stuff, at, at + Way(pi / 2 + turn + i * pi * .4f) * radius, thick, thin).Melt(.01f);
}
// A thing as a small part of another one.
inline Thing Small(Thing t, V at, float size, float shadow = .45f) {
    t.place = at, t.size *= size, t.shadow = shadow;
    return t;
}

}  // namespace toys
