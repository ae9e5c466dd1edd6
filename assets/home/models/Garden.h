// What stands in gardens.
#pragma once

#include "home/models/Plants.h"

namespace rooms {

inline float Wedges(V s, V) { return Band(std::atan2(s.y, s.x) * 1.27324f); }  // eight, seen from above
inline float Marble(V s, V p) {
    const float bent = Noise(p * 4) * .30f + Noise(p * 14) * .10f;
    return .45f * Line(s.x * .8f + s.y * 1.7f + bent, .035f) * Smooth(.2f, .6f, Noise(p * 3 + All(3)));
}
inline Piece Fountain(const Material& stone, const Material& trim) {
    Piece p;
    const Material water = Plain(0x6FD0E6, .10f, .06f), falls = Plain(0xC8F1F8, .06f, .1f);
    const auto bowl = [&](float y, float radius, float high) {
        p.Add(S::Disc, {0, y, 0}, {radius * .38f, high, radius * .38f}, stone, .02f).Tip(radius);
        p.Add(S::Disc, {0, y + high, 0}, {radius * .88f, .03f, radius * .88f}, stone, .01f).Carve(.006f);
        p.Add(S::Ring, {0, y + high, 0}, All(radius * .965f), trim, .020f);
        p.Add(S::Disc, {0, y + high - .020f, 0}, {radius * .90f, .012f, radius * .90f}, water, .004f);
    };
    p.Add(S::Disc, {0, .05f, 0}, {.82f, .05f, .82f}, stone, .03f);
    p.Add(S::Disc, {0, .23f, 0}, {.74f, .17f, .74f}, stone, .03f);
    p.Add(S::Disc, {0, .40f, 0}, {.64f, .20f, .64f}, stone, .02f).Carve(.01f);
    p.Add(S::Ring, {0, .40f, 0}, All(.71f), trim, .045f);
    p.Add(S::Disc, {0, .30f, 0}, {.66f, .03f, .66f}, water, .004f);
    p.Add(S::Disc, {0, .46f, 0}, {.15f, .20f, .15f}, stone, .02f).Tip(.075f);
    p.Add(S::Egg, {0, .68f, 0}, {.105f, .055f, .105f}, trim);
    bowl(.80f, .46f, .085f);
    p.Add(S::Disc, {0, 1.0f, 0}, {.085f, .14f, .085f}, stone, .02f).Tip(.050f);
    bowl(1.17f, .27f, .060f);
    p.Add(S::Disc, {0, 1.27f, 0}, {.050f, .06f, .050f}, stone, .01f).Tip(.030f);
    p.Add(S::Egg, {0, 1.38f, 0}, {.070f, .080f, .070f}, trim);
    const auto stream = [&](V out, float from, float top, float to, float end, float round) {
        V last = out * from + V{0, top};
        for (float t : {.38f, .68f, 1.f}) {
            const V next = out * Mix(from, to, t) + V{0, Mix(top, end, t * t)};
            p.Add(S::Rod, last, next - last, falls, round), last = next;
        }
        p.Add(S::Egg, last, {round * 2.6f, round * 1.1f, round * 2.6f}, falls);
    };
    for (int i = 0; i < 6; ++i) {
        const float a = i * 1.0472f + .45f;
        const V out{std::cos(a), 0, std::sin(a)};
        stream(out, .43f, .895f, .57f, .34f, .017f);
        if (i & 1) stream(out, .25f, 1.24f, .35f, .885f, .013f);
    }
    const V pads[] = {{-.40f, .335f, -.22f}, {-.27f, .335f, -.38f}, {.36f, .335f, -.30f}};
    for (const V& at : pads)
        p.Add(S::Disc, at, {at.x < -.3f ? .10f : .075f, .006f, .085f}, Plain(0x57AE5C, .04f), .005f);
    Put(p, Petals(Patterned(0xFFF0F2, 0xFF9CB4, Fade), 9, .040f, .022f, Plain(0xFFD04A), .022f, .7f),
        pads[0] + V{0, .012f}, {}, 1.3f);
    for (int i = 0; i < 5; ++i) {  // a spring: bows from the top down into the upper bowl
        const float a = i * 1.2566f + .9f;
        p.Add(S::Box, V{.095f * std::cos(a), 1.555f, -.095f * std::sin(a)}, {.095f, .010f, .010f}, falls, .009f)
            .Bend(-19)
            .Turn({0, a, 0});
    }
    return p;
}
inline Piece DeckChair(const Material& wood, const Material& cloth) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .31f, .03f, -.62f}, {0, .92f, .74f}, wood, .022f);
        p.Add(S::Rod, {d * .27f, .03f, .10f}, {0, .50f, -.66f}, wood, .022f);
        p.Add(S::Rod, {d * .345f, .47f, -.56f}, {0, 0, .50f}, wood, .020f);
    }
    for (V at : {V{0, .94f, .11f}, V{0, .53f, -.56f}}) p.Add(S::Rod, at - V{.32f}, {.64f, 0, 0}, wood, .022f);
    p.Add(S::Box, {0, .64f, -.20f}, {.50f, .012f, .245f}, cloth, .010f)
        .Bend(.55f)
        .Turn({0, Quarter, 0})
        .Turn({-.56f, 0, 0});
    return p;
}
inline Piece BeachCorner() {
    Piece p;
    const Material red = Plain(0xEF6A55), white = Plain(0xFFF8EA);
    p.Add(S::Disc, {0, .018f, 0}, {1.00f, .022f, .66f}, Patterned(0xF6DDA6, 0xE2BE80, Grit), .018f).Puff(.03f);
    p.Add(S::Rod, {.10f, .03f, .22f}, {.06f, 1.72f, 0}, Oak, .026f);
    Piece roof;
    roof.Add(S::Disc, {0, 0, 0}, {.90f, .16f, .90f}, Patterned(0xFFF8EA, 0xEF6A55, Wedges), .012f).Tip(.03f);
    for (int i = 0; i < 16; ++i) {  // a flap for each wedge
        const float a = i * .3927f;
        roof.Add(S::Egg, {std::cos(a) * .872f, -.180f, std::sin(a) * .872f}, {.022f, .062f, .172f}, i & 1 ? red : white)
            .Turn({0, -a, 0});
    }
    roof.Add(S::Ring, {0, -.150f, 0}, All(.885f), white, .017f);
    roof.Add(S::Egg, {0, .19f, 0}, All(.045f), Oak);
    Put(p, roof, {.15f, 1.70f, .20f}, {-.16f, 0, .05f});
    Put(p, DeckChair(Oak, Cloth(0xFFF8EA, 0x4FA6C8, Stripes, .32f)), {-.10f, .03f, .0f}, {0, .35f, 0}, .92f);
    Piece ball;
    ball.Add(S::Egg, {}, All(.125f), Patterned(0xFFF8EA, 0xF6B93E, Wedges, 1, .05f));
    Put(p, ball, {.66f, .15f, -.26f}, {-.7f, 0, .4f});
    return p;
}
inline Piece WateringCan(const Material& tin) {
    Piece p;
    p.Add(S::Disc, {0, .13f, 0}, {.13f, .13f, .11f}, tin, .02f).Tip(.105f);
    p.Add(S::Disc, {0, .27f, 0}, {.09f, .03f, .08f}, Dark, .01f).Carve(.01f);
    p.Add(S::Rod, {.10f, .07f, 0}, {.21f, .20f, 0}, tin, .026f).Tip(.017f);
    p.Add(S::Disc, {.335f, .295f, 0}, {.020f, .026f, .020f}, tin, .006f).Tip(.055f).Turn({0, 0, -.85f});
    Pipe(p, {{-.12f, .08f, 0}, {-.215f, .17f, 0}, {-.16f, .32f, 0}, {.02f, .355f, 0}, {.07f, .26f, 0}}, .015f, tin);
    p.Add(S::Ring, {0, .04f, 0}, {.131f, .12f, .111f}, tin, .010f);
    return p;
}
// Water that comes out of the rocks, as in a valley.
inline Piece RockSpring() {
    Piece p;
    const Material falls = Patterned(
        0xA4E0F2, 0xF6FEFF, [](V s, V) { return .55f * Band(s.x / .045f + .3f * std::sin(s.y * 9), .34f); }, 1, .08f);
    const Material water = Plain(0x6FD0E6, .10f, .06f), moss = Plain(0x7FB25A, 0);
    const uint32_t greys[] = {0xB9B2AC, 0xA19C9C, 0xCFC5B8, 0x94989E};
    const auto rock = [&](V at, V half, int k) {
        p.Add(S::Box, at, half, Plain(greys[k & 3], .02f), Least(half) * .7f)
            .Puff(.02f)
            .Turn({.2f * std::sin(k * 2.f), k * 1.1f, .2f * std::sin(k * 3.f)});
    };
    for (int i = 0; i < 15; ++i) {
        const float a = i * .4189f, r = .70f + .03f * std::sin(i * 4.f);
        rock({std::cos(a) * r, .11f, std::sin(a) * r * .9f}, {.15f, .12f + .03f * (i & 1), .12f}, i);
    }
    p.Add(S::Disc, {0, .13f, 0}, {.66f, .03f, .60f}, water, .004f);
    const V tower[] = {{-.30f, .24f, .26f}, {.28f, .26f, .28f}, {0, .22f, .34f},     {-.16f, .52f, .30f},
                       {.18f, .54f, .32f},  {0, .80f, .34f},    {-.22f, .80f, .38f}, {.05f, 1.08f, .38f}};
    const V sizes[] = {{.24f, .20f, .20f}, {.25f, .22f, .20f}, {.20f, .20f, .16f}, {.22f, .18f, .18f},
                       {.20f, .19f, .17f}, {.20f, .17f, .17f}, {.14f, .12f, .14f}, {.16f, .15f, .14f}};
    for (int i = 0; i < 8; ++i) rock(tower[i], sizes[i], i * 3 + 1);
    const V steps[] = {
        {.04f, 1.20f, .24f}, {.03f, .96f, .12f}, {-.03f, .66f, .08f}, {.02f, .38f, .02f}, {0, .14f, -.10f}};
    for (int i = 1; i < 5; ++i) {  // from ledge to ledge
        p.Add(S::Rod, steps[i - 1], steps[i] - steps[i - 1], falls, .050f + .012f * i).Blend(i > 1 ? .03f : 0);
        p.Add(S::Egg, steps[i], {.10f + .03f * i, .022f, .08f + .02f * i}, falls).Blend(.02f);
    }
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {-.36f + .12f * i, .42f + .11f * (i * 3 % 5), .17f - .02f * (i & 1)}, {.075f, .030f, .050f},
              moss);
    const V pads[] = {{-.34f, .170f, -.28f}, {.32f, .170f, -.34f}, {.44f, .170f, -.18f}};
    for (const V& at : pads) p.Add(S::Disc, at, {.085f, .006f, .075f}, Plain(0x57AE5C, .04f), .005f);
    Put(p, Petals(Patterned(0xFFF6E0, 0xFFC24A, Fade), 9, .040f, .022f, Plain(0xFF9A4A), .022f, .7f),
        pads[0] + V{0, .012f}, {}, 1.3f);
    const Material leaf = Leafy(0xA8DC78, 0x3F8F4A);
    for (int i = 0; i < 12; ++i)
        Leaf(p, {i < 6 ? -.44f : .46f, .30f, .16f}, i * 2.4f, .5f + .09f * (i % 6), .10f, leaf, .28f);
    return p;
}
// Between two ends of a bow of wood.
inline Piece Hammock() {
    Piece p;
    const Material cloth = Cloth(0xFFF3DC, 0x4FA6A8, Stripes, .42f), cord = Plain(0xF0DFC0, 0);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p,
             {{0, .09f, d * .02f},
              {d * .55f, .12f, 0},
              {d * .92f, .36f, 0},
              {d * 1.10f, .80f, 0},
              {d * 1.14f, 1.16f, 0}},
             .045f, Oak, .034f);
    for (float x : {-.55f, .55f}) {
        p.Add(S::Rod, {x, .045f, -.42f}, {0, 0, .84f}, Oak, .042f);
        for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {x, .045f, d * .42f}, All(.046f), Brass);
    }
    p.Add(S::Box, {0, .58f, 0}, {.80f, .020f, .30f}, cloth, .018f).Bend(.72f).Puff(.01f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .78f, .80f, -.30f}, {0, 0, .60f}, Oak, .020f);
        for (int i = -3; i <= 3; ++i)
            p.Add(S::Rod, {d * .78f, .80f, i * .09f}, {d * .33f, .31f, i * -.085f}, cord, .007f);
    }
    p.Add(S::Box, {-.44f, .765f, -.04f}, {.19f, .055f, .16f}, Cloth(0xF28468, 0xE06A50), .050f)
        .Puff(.03f)
        .Turn({0, 0, -.35f});
    return p;
}

}  // namespace rooms
