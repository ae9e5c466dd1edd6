// What stands in gardens.
#pragma once

#include "home/models/Plants.h"

namespace rooms {

// The sine shifts the stripes by at most .3 of a step, which is .0135 in x, so the streaks waver
// on their way down.
inline const Material Falls = Patterned(  // water that comes down
    0xA4E0F2, 0xF6FEFF, [](V s, V) { return .55f * Band(s.x / .045f + .3f * std::sin(s.y * 9), .34f); }, 1, .08f);
// 1.27324 is 4 / pi, so a full turn runs from -4 to 4. That is a whole number of steps, and the
// pattern meets itself where atan2 jumps from pi to -pi.
inline float Wedges(V s, V) { return Band(std::atan2(s.y, s.x) * 1.27324f); }  // eight, seen from above
inline Piece DeckChair(const Material& wood, const Material& cloth) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .31f, .03f, -.62f}, {0, .92f, .74f}, wood, .022f);
        p.Add(S::Rod, {d * .27f, .03f, .10f}, {0, .50f, -.66f}, wood, .022f);
        p.Add(S::Rod, {d * .345f, .47f, -.56f}, {0, 0, .50f}, wood, .020f);
    }
    for (V at : {V{0, .94f, .11f}, V{0, .53f, -.56f}}) p.Add(S::Rod, at - V{.32f}, {.64f, 0, 0}, wood, .022f);
    // The cloth sags along x first, then the quarter turn lays its length along z, and last it
    // tilts. The order matters. The two cross bars lie .41 apart in height and .67 in depth, a
    // slope of about .55 radians, which the -.56 follows.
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
        // .3927 is pi / 8, so sixteen flaps close the circle, two to each step of Wedges, one red
        // and one white. Turning by -a points the thin side outwards.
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
    // With its centre at .15 and a radius of .125 the ball reaches down to .025, a little into the
    // sand.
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
        // Seven cords start .09 apart on the bar, but their z shrinks from i * .09 to i * .005, so
        // they run together near the tip of the bow.
        for (int i = -3; i <= 3; ++i)
            p.Add(S::Rod, {d * .78f, .80f, i * .09f}, {d * .33f, .31f, i * -.085f}, cord, .007f);
    }
    p.Add(S::Box, {-.44f, .765f, -.04f}, {.19f, .055f, .16f}, Cloth(0xF28468, 0xE06A50), .050f)
        .Puff(.03f)
        .Turn({0, 0, -.35f});
    return p;
}
inline Piece HayBale(V half = {.44f, .20f, .25f}) {
    Piece p;
    const Material hay = Patterned(0xF2CF7A, 0xC79A45, Thatch, 1, 0);
    p.Add(S::Box, {0, half.y, 0}, half, hay, .045f).Puff(.012f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * half.x * .5f, half.y, 0}, {half.y + .008f, .05f, half.z + .008f}, Plain(0xD96A4A, 0), .010f)
            .Turn({0, 0, Quarter});
    for (int i = 0; i < 14; ++i) {  // straws stick out
        // Multiples of .618 scatter the straws without a random source, and 1.9 keeps their starts
        // within .95 of half.x. Odd ones stand on top, even ones poke out of the front.
        const float x = (Fraction(i * .618f) - .5f) * 1.9f * half.x;
        p.Add(S::Rod, {x, half.y * (i & 1 ? 1.96f : .3f + .09f * i), i & 1 ? -half.z * Fraction(i * .37f) : -half.z},
              {.05f * std::sin(i * 3.f), i & 1 ? .045f : -.02f, i & 1 ? -.02f : -.045f}, hay, .007f)
            .Tip(.004f);
    }
    return p;
}

}  // namespace rooms
