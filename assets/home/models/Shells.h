// Floors, walls and the panelling that all rooms of a house share.
#pragma once

#include "home/models/Covers.h"

namespace rooms {

// Floor and walls, `half` being half the room's width. The back wall is high and wide, so that the sun comes through
// its openings only.
inline Piece Shell(const Material& floor, const Material& wall, float half, const std::vector<Box>& openings) {
    Piece p;
    p.Add(S::Box, {0, -.05f, -4.5f}, {half + .1f, .05f, 4.6f}, floor, .001f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * (half + .05f), 1.85f, -4.5f}, {.05f, 1.9f, 4.6f}, wall, .001f);
    p.Add(S::Box, {0, 9.9f, .05f}, {12, 10, .05f}, wall, .001f);
    for (const Box& o : openings)
        p.Add(S::Box, (o.low + o.high) * .5f, (o.high - o.low) * .5f + V{0, 0, .2f}, wall, .001f).Carve(.001f);
    return p;
}
// Panelling, skirting and rails: a piece for each wall, so that most rays miss them.
inline std::vector<Piece> Mouldings(float half, const Material& paint) {
    const auto wall = [&](float half) {
        Piece p;
        p.Add(S::Box, {0, .46f, -.01f}, {half, .46f, .012f}, paint, .004f);
        p.Add(S::Box, {0, .08f, -.03f}, {half, .08f, .03f}, paint, .014f);
        p.Add(S::Box, {0, .93f, -.035f}, {half, .025f, .045f}, paint, .018f);
        p.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, paint, .03f);
        for (float x = -half + .46f; x < half; x += .70f)
            p.Add(S::Ring, {x, .50f, -.022f}, {.29f, .02f, .27f}, paint, .014f).Turn({Quarter, 0, 0});
        return p;
    };
    return {wall(half), Placed(wall(4), {-half, 0, -4}, {0, -Quarter, 0}),
            Placed(wall(4), {half, 0, -4}, {0, Quarter, 0})};
}
// Half a circle of moulding.
inline void Arch(Piece& p, V middle, float radius, float round, const Material& paint) {
    constexpr int parts = 17;
    for (int i = 0; i < parts; ++i) {
        const float a = i * 3.14159f / parts, b = (i + 1) * 3.14159f / parts;
        const V from{std::cos(a), std::sin(a)}, to{std::cos(b), std::sin(b)};
        p.Add(S::Rod, middle + from * radius, (to - from) * radius, paint, round);
    }
}
// Panelling for a part of the back wall, from one x to another.
inline Piece Panelling(float from, float to, const Material& paint) {
    Piece p;
    const float half = (to - from) / 2, x = from + half;
    const int fields = std::max(1, static_cast<int>(std::lround(2 * half / .70f)));
    p.Add(S::Box, {x, .46f, -.01f}, {half, .46f, .012f}, paint, .004f);
    p.Add(S::Box, {x, .08f, -.03f}, {half, .08f, .03f}, paint, .014f);
    p.Add(S::Box, {x, .93f, -.035f}, {half, .025f, .045f}, paint, .018f);
    for (int i = 0; i < fields; ++i)
        p.Add(S::Ring, {from + (2 * i + 1) * half / fields, .50f, -.022f}, {half / fields - .06f, .02f, .27f}, paint,
              .014f)
            .Turn({Quarter, 0, 0});
    return p;
}
// The roof comes down on both sides, from `top` in the middle to `low` at the walls: boards on rafters.
inline std::vector<Piece> Roof(float half, float low, float top, const Material& boards, const Material& beam) {
    std::vector<Piece> all;
    const float steep = std::atan2(top - low, half), length = Length(half, top - low) / 2;
    for (int d = -1; d <= 1; d += 2) {
        Piece p;
        const V middle{d * half / 2, (low + top) / 2, 0}, turn{0, 0, d * -steep},
            in{d * -std::sin(steep), -std::cos(steep), 0};
        p.Add(S::Box, middle - in * .05f + V{0, 0, -2.6f}, {length, .05f, 2.7f}, boards, .001f).Turn(turn);
        for (int i = 0; i < 5; ++i)
            p.Add(S::Box, middle + in * .06f + V{0, 0, -.07f - 1.25f * i}, {length, .075f, .060f}, beam, .016f)
                .Turn(turn);
        all.push_back(p);
    }
    return all;
}

}  // namespace rooms
