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
    for (int i = 0; i < 6; ++i)
        p.Add(S::Box, {0, -.04f - i * .035f, -.20f - i * .012f}, {.22f + i * .038f, .03f, .18f + i * .016f}, paint,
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

}  // namespace rooms
