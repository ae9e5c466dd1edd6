// Kitchens, and what is cooked in them.
#pragma once

#include "home/models/Plants.h"

namespace rooms {

inline Piece Cookies() {
    Piece p;
    p.Add(S::Disc, {0, .012f, 0}, {.13f, .010f, .13f}, Ceramic(0xF7F0E4), .008f);
    for (int i = 0; i < 5; ++i) {
        const V at{.07f * std::cos(i * 1.57f) * (i < 4), .034f + (i == 4) * .022f,
                   .07f * std::sin(i * 1.57f) * (i < 4)};
        p.Add(S::Disc, at, {.048f, .012f, .048f}, Plain(0xD9964F, 0), .010f).Puff(.004f);
        for (int k = 0; k < 4; ++k)
            p.Add(S::Egg, at + V{.024f * std::cos(k * 1.7f + i), .014f, .024f * std::sin(k * 1.7f + i)}, All(.007f),
                  Dark);
    }
    return p;
}
inline Piece Jar(const Material& inside, const Material& lid, float radius, float height) {
    Piece p;
    p.Add(S::Disc, {0, height * .42f, 0}, {radius * .88f, height * .38f, radius * .88f}, inside, .02f);
    p.Add(S::Disc, {0, height * .5f, 0}, {radius, height * .5f, radius}, Glass(), .025f);
    p.Add(S::Disc, {0, height + .012f, 0}, {radius * .9f, .018f, radius * .9f}, lid, .010f);
    return p;
}
// Lower cupboards with doors, under a wooden top.
inline Piece Cupboards(const Material& paint, const Material& top, float half, int doors) {
    Piece p;
    p.Add(S::Box, {0, .48f, -.28f}, {half, .38f, .26f}, paint, .012f);
    p.Add(S::Box, {0, .06f, -.25f}, {half, .06f, .22f}, paint, .005f);
    p.Add(S::Box, {0, .89f, -.29f}, {half + .01f, .032f, .31f}, top, .018f);
    for (int i = 0; i < doors; ++i) {
        const float w = half / doors, x = -half + w * (2 * i + 1);
        p.Add(S::Box, {x, .72f, -.555f}, {w - .014f, .085f, .016f}, paint, .010f);
        p.Add(S::Box, {x, .36f, -.555f}, {w - .014f, .25f, .016f}, paint, .010f);
        p.Add(S::Ring, {x, .36f, -.572f}, {w - .075f, .02f, .185f}, paint, .011f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {x - .05f, .72f, -.590f}, {.10f, 0, 0}, Brass, .011f);
        p.Add(S::Egg, {x + (i & 1 ? -1 : 1) * (w - .05f), .50f, -.590f}, All(.020f), Brass);
    }
    return p;
}
inline Piece Sink() {  // a deep one with a front of its own
    Piece p;
    const Material white = Ceramic(0xFFFDF8);
    p.Add(S::Box, {0, .80f, -.33f}, {.36f, .135f, .28f}, white, .035f);
    p.Add(S::Box, {0, .90f, -.33f}, {.31f, .12f, .22f}, white, .03f).Carve(.02f);
    return p;
}
inline Piece Tap() {
    Piece p;
    Pipe(p,
         {{0, .90f, -.08f},
          {0, 1.16f, -.08f},
          {0, 1.235f, -.11f},
          {0, 1.26f, -.17f},
          {0, 1.235f, -.23f},
          {0, 1.17f, -.25f}},
         .018f, Brass);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .11f, .92f, -.08f}, {d * .11f, .99f, -.08f}, {d * .15f, 1.0f, -.10f}}, .014f, Brass);
    return p;
}
inline Piece Stove(const Material& enamel) {
    Piece p;
    p.Add(S::Box, {0, .49f, -.31f}, {.40f, .41f, .29f}, enamel, .05f);
    p.Add(S::Box, {0, .905f, -.31f}, {.41f, .025f, .30f}, Steel, .02f);
    p.Add(S::Box, {0, 1.02f, -.05f}, {.40f, .12f, .03f}, enamel, .025f);
    p.Add(S::Box, {0, .40f, -.605f}, {.33f, .22f, .02f}, enamel, .018f);
    p.Add(S::Box, {0, .42f, -.622f}, {.22f, .12f, .012f}, Glowing(0xFF8A2C, 0xFFC35A, 1.1f), .010f);
    p.Add(S::Ring, {0, .42f, -.630f}, {.225f, .04f, .125f}, Steel, .014f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {-.26f, .625f, -.66f}, {.52f, 0, 0}, Steel, .016f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .26f, .625f, -.66f}, {0, 0, .05f}, Steel, .012f);
        p.Add(S::Disc, {d * .33f, .05f, -.5f}, {.028f, .055f, .028f}, Steel, .01f).Tip(.040f);
        p.Add(S::Disc, {d * .20f, .94f, -.33f}, {.12f, .012f, .12f}, Dark, .006f);
    }
    for (int i = 0; i < 5; ++i) {
        p.Add(S::Disc, {(i - 2) * .135f, .79f, -.615f}, {.034f, .022f, .034f}, Cream, .012f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {(i - 2) * .135f, .79f, -.640f}, {0, .024f, 0}, Dark, .005f);
    }
    return p;
}
inline Piece PotOnStove(const Material& enamel) {
    Piece p;
    p.Add(S::Disc, {0, .10f, 0}, {.14f, .10f, .14f}, enamel, .035f);
    p.Add(S::Disc, {0, .205f, 0}, {.145f, .012f, .145f}, enamel, .010f).Puff(.03f);
    p.Add(S::Egg, {0, .262f, 0}, All(.024f), Brass);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * .150f, .14f, 0}, All(.034f), enamel, .012f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 8; ++i)
        p.Add(S::Egg, {.10f + .03f * std::sin(i * .9f), .26f + i * .055f, 0}, {.026f + .004f * i, .055f, .026f}, Steam)
            .Blend(i > 0 ? .04f : 0);
    return p;
}
inline Piece Kettle(const Material& enamel) {
    Piece p;
    p.Add(S::Egg, {0, .10f, 0}, {.13f, .11f, .13f}, enamel);
    p.Add(S::Disc, {0, .015f, 0}, {.115f, .015f, .115f}, enamel, .012f).Blend(.03f);
    p.Add(S::Rod, {.09f, .09f, 0}, {.11f, .09f, 0}, enamel, .034f).Tip(.017f).Blend(.03f);
    p.Add(S::Egg, {0, .22f, 0}, All(.024f), Dark);
    Pipe(p, {{-.09f, .17f, 0}, {-.08f, .27f, 0}, {0, .31f, 0}, {.08f, .27f, 0}, {.09f, .17f, 0}}, .013f, Dark);
    return p;
}
inline Piece Hood(const Material& paint) {
    Piece p;
    p.Add(S::Box, {0, .30f, -.16f}, {.20f, .45f, .16f}, paint, .03f);
    for (int i = 0; i < 14; ++i)  // it slopes
        p.Add(S::Box, {0, -.04f - i * .0135f, -.20f - i * .0046f}, {.22f + i * .0146f, .03f, .18f + i * .0062f}, paint,
              .02f)
            .Blend(.05f);
    p.Add(S::Box, {0, -.26f, -.29f}, {.45f, .035f, .29f}, Oak, .015f);
    return p;
}
inline Piece Fridge(const Material& enamel) {
    Piece p;
    p.Add(S::Box, {0, .88f, -.36f}, {.40f, .80f, .31f}, enamel, .10f);
    p.Add(S::Box, {0, 1.36f, -.675f}, {.385f, .29f, .035f}, enamel, .034f).Puff(.012f);
    p.Add(S::Box, {0, .60f, -.675f}, {.385f, .44f, .035f}, enamel, .034f).Puff(.012f);
    for (float y : {1.20f, .84f}) {
        p.Add(S::Rod, {.29f, y, -.765f}, {0, .16f, 0}, Steel, .017f);
        for (float h : {.01f, .15f}) p.Add(S::Rod, {.29f, y + h, -.765f}, {0, 0, .06f}, Steel, .012f);
    }
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .30f, .05f, -.5f}, {.028f, .055f, .028f}, Steel, .01f).Tip(.045f);
    p.Add(S::Box, {-.12f, 1.42f, -.722f}, {.085f, .065f, .003f}, Cream, .002f).Turn({0, 0, .08f});
    p.Add(S::Egg, {-.14f, 1.41f, -.727f}, {.035f, .030f, .004f}, Plain(0xF0A050, 0));
    p.Add(S::Egg, {-.12f, 1.487f, -.728f}, All(.013f), Plain(0xE9503F));
    p.Add(S::Egg, {-.20f, .92f, -.722f}, {.022f, .022f, .012f}, Plain(0xF6C35C));
    p.Add(S::Egg, {-.10f, .86f, -.722f}, {.022f, .022f, .012f}, Plain(0x5C93D6));
    return p;
}
inline Piece Cake() {  // on a stand, under glass
    Piece p;
    const Material icing = Plain(0xFFE3E0, .04f, .3f), cream = Plain(0xFFFBF2, .04f, .3f);
    p.Add(S::Disc, {0, .055f, 0}, {.10f, .055f, .10f}, Ceramic(0xF7F3EA), .012f).Tip(.03f);
    p.Add(S::Disc, {0, .115f, 0}, {.26f, .014f, .26f}, Ceramic(0xF7F3EA), .010f);
    p.Add(S::Disc, {0, .205f, 0}, {.185f, .075f, .185f},
          Patterned(0xF6CF8E, 0xFFFBF2, [](V s, V) { return Band(s.z * 2 + .25f, .22f); }), .015f);
    p.Add(S::Disc, {0, .285f, 0}, {.192f, .022f, .192f}, icing, .020f);
    for (int i = 0; i < 14; ++i)
        p.Add(S::Rod, {std::cos(i * .4488f) * .186f, .28f, std::sin(i * .4488f) * .186f},
              {0, -.03f - .05f * Fraction(i * .618f), 0}, icing, .017f)
            .Blend(.015f);
    for (int i = 0; i < 8; ++i) {
        const V at{std::cos(i * .785f) * .13f, .315f, std::sin(i * .785f) * .13f};
        p.Add(S::Egg, at, {.036f, .024f, .036f}, cream);
        p.Add(S::Egg, at + V{0, .036f, 0}, {.024f, .028f, .024f}, Plain(0xE5373C, .06f, .2f));
    }
    p.Add(S::Egg, {0, .17f, 0}, {.245f, .30f, .245f}, Glass(0xE8F6FA, .90f));
    p.Add(S::Box, {0, -.20f, 0}, {.4f, .33f, .4f}, Glass(0xE8F6FA, .90f), .01f).Carve();
    p.Add(S::Egg, {0, .485f, 0}, All(.026f), Brass);
    return p;
}
inline Piece Pie() {
    Piece p;
    const Material crust = Plain(0xE3A04E, 0);
    p.Add(S::Disc, {0, .035f, 0}, {.12f, .035f, .12f}, Ceramic(0x5C93D6), .012f).Tip(.165f);
    p.Add(S::Egg, {0, .06f, 0}, {.150f, .050f, .150f}, Plain(0xC23B3B, .06f, .2f));
    for (int i = -2; i <= 2; ++i)
        for (int d = 0; d < 2; ++d) {
            const float half = .146f - .022f * std::abs(i), off = i * .054f;
            p.Add(S::Box, {d ? 0 : off, .112f - .006f * i * i, d ? off : 0}, {half, .007f, .015f}, crust, .006f)
                .Bend(-2.2f)
                .Turn({0, d ? 0 : Quarter, 0});
        }
    p.Add(S::Ring, {0, .070f, 0}, All(.152f), crust, .019f);
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {.03f * std::sin(i * .9f), .19f + i * .05f, 0}, {.022f + .004f * i, .05f, .022f}, Steam)
            .Blend(i > 0 ? .03f : 0);
    return p;
}
inline Piece Plate(uint32_t colour, float radius) {  // leans against the wall
    Piece p;
    p.Add(S::Disc, {0, radius, 0}, {radius, .010f, radius}, Ceramic(colour), .009f).Turn({Quarter - .18f, 0, 0});
    p.Add(S::Ring, {0, radius, -.008f}, All(radius * .66f), Ceramic(0xFFFFFF), .006f).Turn({Quarter - .18f, 0, 0});
    return p;
}
inline const Material EnamelWhite = Plain(0xFFFAF0, .05f, .2f), EnamelRed = Plain(0xE0503F, .05f, .15f),
                      EnamelBlue = Plain(0x5B97D8, .05f, .15f), EnamelMint = Plain(0x9BD6C4, .05f, .2f),
                      EnamelRose = Plain(0xF4AFB4, .05f, .2f);
// A stove that is in use; the pots go with its colour.
inline Piece CookingStove(const Material& enamel, uint32_t pot = 0x3F86A8, uint32_t kettle = 0xF6C35C) {
    Piece p = Stove(enamel);
    Put(p, PotOnStove(Ceramic(pot)), {-.19f, .955f, -.31f});
    Put(p, Kettle(Ceramic(kettle)), {.21f, .955f, -.29f}, {0, .3f, 0}, .95f);
    return p;
}
inline Piece Pineapple(float lean = 0) {
    Piece p;
    const Pattern scales = [](V s, V) {
        const float u = s.x * .8f + s.y, v = s.x * .8f - s.y;
        return 1.2f * std::max(Line(u / .045f, .16f), Line(v / .045f, .16f));
    };
    p.Add(S::Egg, {0, .125f, 0}, {.092f, .130f, .092f}, Patterned(0xF7BE3A, 0xC77F26, scales, 1, .04f));
    const Material leaf = Leafy(0x8FCB5A, 0x3F8F4A);
    for (int i = 0; i < 14; ++i) Leaf(p, {0, .235f + .004f * i, 0}, i * 2.4f, .45f + .07f * i, .062f, leaf, .26f, .12f);
    return Placed(p, {}, {0, 0, lean});
}
inline Piece BowlOfPineapples() {
    Piece p;
    const Material glaze = Ceramic(0x5FB3B0);
    p.Add(S::Disc, {0, .025f, 0}, {.11f, .025f, .11f}, glaze, .015f);
    p.Add(S::Disc, {0, .095f, 0}, {.13f, .065f, .13f}, glaze, .025f).Tip(.25f).Blend(.02f);
    p.Add(S::Disc, {0, .125f, 0}, {.11f, .065f, .11f}, glaze, .02f).Tip(.225f).Carve(.01f);
    Put(p, Pineapple(.26f), {-.105f, .085f, .04f}), Put(p, Pineapple(-.24f), {.11f, .085f, .05f});
    Put(p, Pineapple(.04f), {0, .075f, -.08f}, {-.12f, 1, 0}, 1.08f);
    p.Add(S::Egg, {-.16f, .165f, -.11f}, All(.052f), Plain(0xE5483C, .05f, .25f));
    p.Add(S::Egg, {.155f, .165f, -.11f}, All(.050f), Plain(0xF39A34, .04f, .4f));
    return p;
}
inline Piece Teapot(const Material& enamel) {
    Piece p;
    p.Add(S::Egg, {0, .135f, 0}, {.165f, .130f, .165f}, enamel);
    p.Add(S::Disc, {0, .018f, 0}, {.095f, .018f, .095f}, enamel, .012f).Blend(.03f);
    Pipe(p, {{.13f, .09f, 0}, {.22f, .13f, 0}, {.245f, .22f, 0}, {.285f, .26f, 0}}, .042f, enamel, .020f);
    Pipe(p, {{-.13f, .21f, 0}, {-.235f, .225f, 0}, {-.265f, .14f, 0}, {-.21f, .07f, 0}, {-.14f, .08f, 0}}, .018f,
         enamel);
    p.Add(S::Disc, {0, .255f, 0}, {.088f, .010f, .088f}, enamel, .008f).Puff(.022f);
    p.Add(S::Egg, {0, .302f, 0}, All(.024f), Cream);
    for (int i = 0; i < 16; ++i) {  // dots that follow its belly
        const float a = i * 2.39996f, y = .75f - i * .085f, r = std::sqrt(1 - y * y);
        const V out{r * std::cos(a), y, r * std::sin(a)};
        p.Add(S::Egg, V{0, .135f} + out * V{.163f, .128f, .163f}, All(.017f), Cream);
    }
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {.30f + .02f * std::sin(i * 1.1f), .31f + i * .038f, 0}, {.016f + .004f * i, .038f, .016f}, Steam)
            .Blend(i > 0 ? .03f : 0);
    return p;
}
// Grandma's: cast iron and brass, with a fire in it, and nothing on it yet.
inline Piece IronRange() {
    Piece p;
    const Material iron = Plain(0x4F6068, .08f, .28f), dark = Plain(0x3F4C54, .06f, .3f);
    p.Add(S::Box, {0, .50f, -.31f}, {.41f, .33f, .28f}, iron, .04f);
    p.Add(S::Box, {0, .865f, -.31f}, {.46f, .030f, .32f}, dark, .020f);
    p.Add(S::Box, {0, 1.00f, -.05f}, {.43f, .11f, .030f}, iron, .030f);
    p.Add(S::Box, {0, 1.12f, -.10f}, {.46f, .020f, .09f}, dark, .015f);
    for (int d = -1; d <= 1; d += 2) {
        for (float z : {-.10f, -.52f})
            Pipe(p, {{d * .33f, .20f, z}, {d * .41f, .12f, z - .02f}, {d * .37f, .03f, z - .05f}}, .034f, dark, .022f);
        p.Add(S::Rod, {d * .40f, .79f, -.60f}, {0, 0, -.08f}, Brass, .013f);
    }
    p.Add(S::Rod, {-.46f, .79f, -.685f}, {.92f, 0, 0}, Brass, .015f);
    p.Add(S::Box, {.13f, .47f, -.600f}, {.23f, .21f, .018f}, iron, .018f);  // the oven
    p.Add(S::Ring, {.13f, .47f, -.618f}, {.185f, .02f, .165f}, Brass, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {.13f, .50f, -.620f}, {.060f, .012f, .060f}, Cream, .006f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {.13f, .50f, -.634f}, {.026f, .026f, 0}, Dark, .005f);
    p.Add(S::Egg, {.33f, .47f, -.635f}, All(.024f), Brass);
    p.Add(S::Box, {-.265f, .55f, -.600f}, {.115f, .115f, .018f}, iron, .018f);  // the fire
    p.Add(S::Box, {-.265f, .55f, -.616f}, {.080f, .075f, .010f}, Glowing(0xFF7A22, 0xFFC860, 1.5f), .010f);
    for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {-.265f + i * .040f, .475f, -.628f}, {0, .15f, 0}, dark, .008f);
    p.Add(S::Box, {-.265f, .33f, -.600f}, {.115f, .060f, .018f}, iron, .016f);
    p.Add(S::Egg, {-.265f, .33f, -.628f}, All(.020f), Brass);
    return p;
}
inline Piece IronStove() {
    Piece p = IronRange();
    Put(p, PotOnStove(Metal(0xE9955F, .3f)), {-.19f, .895f, -.31f});
    return Put(p, Kettle(Ceramic(0xF4EBDD)), {.21f, .895f, -.29f}, {0, .3f, 0}, .95f), p;
}
// Before there were fridges: oak, brass, and a block of ice behind the upper door.
inline Piece Icebox() {
    Piece p;
    p.Add(S::Box, {0, .86f, -.35f}, {.41f, .76f, .31f}, Oak, .03f);
    p.Add(S::Box, {0, 1.63f, -.36f}, {.46f, .030f, .36f}, Walnut, .022f);
    p.Add(S::Box, {0, .09f, -.35f}, {.43f, .045f, .33f}, Walnut, .020f);
    const float doors[][2] = {{1.335f, .225f}, {.62f, .425f}};
    for (const auto& [y, high] : doors) {
        p.Add(S::Box, {0, y, -.675f}, {.36f, high, .022f}, Oak, .020f);
        p.Add(S::Box, {0, y, -.698f}, {.27f, high - .085f, .008f}, Wood(0xF0C58A, 0xCB9355), .008f);
        p.Add(S::Ring, {0, y, -.700f}, {.275f, .02f, high - .08f}, Walnut, .012f).Turn({Quarter, 0, 0});
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Box, {-.31f, y + d * (high - .07f), -.705f}, {.065f, .020f, .008f}, Brass, .008f);
        p.Add(S::Box, {.315f, y, -.708f}, {.040f, .060f, .012f}, Brass, .012f);
        p.Add(S::Rod, {.32f, y + .015f, -.735f}, {-.10f, 0, 0}, Brass, .015f).Tip(.011f);
    }
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .34f, .03f, -.60f}, {.030f, .035f, .030f}, Walnut, .012f).Tip(.042f);
    p.Add(S::Disc, {-.14f, 1.73f, -.36f}, {.10f, .075f, .10f}, Ceramic(0x5C93D6), .03f).Tip(.14f);  // eggs in a bowl
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, {-.19f + .05f * i, 1.82f + .012f * (i & 1), -.38f + .03f * (i & 1)}, {.036f, .048f, .036f},
              Plain(i & 1 ? 0xFFF6E8 : 0xEBC39A, .03f));
    return Put(p, Jar(Plain(0xE9705A), Oak, .075f, .17f), {.18f, 1.66f, -.34f}), p;
}
// Copper below a board with jars. The rail is at the origin's height.
inline Piece CopperPans() {
    Piece p;
    const Material copper = Metal(0xEE9A62, .28f), tin = Metal(0xE6E2E0, .3f);
    p.Add(S::Box, {0, .46f, -.13f}, {.58f, .020f, .13f}, Oak, .014f);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .50f, .44f, -.20f}, {d * .50f, .35f, -.12f}, {d * .50f, .27f, -.02f}}, .014f, Brass);
    p.Add(S::Rod, {-.56f, .36f, -.15f}, {1.12f, 0, 0}, Brass, .012f);
    const float pans[][2] = {{-.42f, .135f}, {-.13f, .115f}, {.12f, .095f}};  // where, and how large
    for (const auto& [x, radius] : pans) {
        p.Add(S::Rod, {x, .35f, -.155f}, {0, -.15f, 0}, Walnut, .014f).Tip(.017f);
        p.Add(S::Disc, {x, .19f - radius, -.135f}, {radius, .040f, radius}, copper, .020f).Turn({Quarter, 0, 0});
        p.Add(S::Ring, {x, .19f - radius, -.176f}, All(radius * .72f), copper, .008f).Turn({Quarter, 0, 0});
    }
    p.Add(S::Rod, {.32f, .36f, -.16f}, {0, -.30f, 0}, tin, .009f);  // a ladle and a whisk
    p.Add(S::Egg, {.32f, .03f, -.165f}, {.050f, .036f, .042f}, tin);
    p.Add(S::Rod, {.47f, .36f, -.16f}, {0, -.13f, 0}, Walnut, .013f);
    for (int i = -1; i <= 1; ++i)
        p.Add(S::Ring, {.47f, .12f, -.16f}, {.022f + .020f * std::abs(i), .1f, .105f}, tin, .005f)
            .Turn({Quarter, 0, 0})
            .Turn({0, i * .9f, 0});
    Put(p, Jar(Plain(0xF3C56B), Oak, .070f, .17f), {-.40f, .48f, -.14f});
    Put(p, Jar(Plain(0xE9705A), Oak, .070f, .13f), {-.22f, .48f, -.14f});
    Put(p, Jar(Plain(0x8FBF7A), Oak, .070f, .20f), {-.04f, .48f, -.14f});
    return Put(p, LeafyPlant(Ceramic(0xF08A6E), Leafy(0xA8DC78, 0x4C9F55), .42f, 9, .06f), {.34f, .48f, -.14f}), p;
}
inline Piece GingerbreadHouse() {
    Piece p;
    const Material cake = Plain(0xC9803F, 0), icing = Plain(0xFFFBF4, .03f);
    p.Add(S::Disc, {0, .012f, 0}, {.26f, .012f, .20f}, Ceramic(0xF7F3EA), .010f);
    p.Add(S::Box, {0, .11f, 0}, {.135f, .095f, .105f}, cake, .008f);
    p.Add(S::Box, {0, .22f, 0}, {.080f, .060f, .100f}, cake, .008f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .092f, .255f, 0}, {.140f, .014f, .135f}, icing, .012f).Turn({0, 0, d * -.78f});
        for (int i = 0; i < 4; ++i)  // what runs down from the roof
            p.Add(S::Rod, {d * (.045f + .042f * i), .290f - .042f * i, -.132f}, {0, -.030f - .014f * (i & 1), 0}, icing,
                  .013f);
        p.Add(S::Rod, {d * .135f, .03f, -.107f}, {0, .13f, 0}, icing, .010f);
        p.Add(S::Egg, {d * .088f, .115f, -.108f}, {.026f, .030f, .010f}, Plain(0xFFD45C, .05f, .2f));
        p.Add(S::Egg, {d * .19f, .045f, -.09f}, {.034f, .038f, .034f}, Plain(d < 0 ? 0x6FC07A : 0xF58FB0, .04f));
    }
    p.Add(S::Box, {0, .070f, -.108f}, {.032f, .055f, .010f}, Plain(0x8A4A28, 0), .010f);
    const uint32_t sweets[] = {0xE5443C, 0x5C9FE0, 0x6FC07A, 0xF8C24A, 0xC88AE0};
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {(i - 2) * .040f, .325f - .040f * std::abs(i - 2), -.140f}, All(.017f),
              Plain(sweets[i], .06f, .2f));
    p.Add(S::Box, {.075f, .345f, .03f}, {.022f, .050f, .022f}, cake, .004f);
    p.Add(S::Box, {.075f, .395f, .03f}, {.028f, .012f, .028f}, icing, .010f);
    return p;
}

}  // namespace rooms
