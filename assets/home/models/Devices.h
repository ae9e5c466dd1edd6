// What plays, rings and shows pictures.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

inline Piece Radio(const Material& wood) {
    Piece p;
    p.Add(S::Box, {0, .20f, 0}, {.27f, .18f, .12f}, wood, .07f);
    p.Add(S::Box, {-.07f, .215f, -.115f}, {.155f, .115f, .012f}, Patterned(0xF6DFB0, 0xC98F5E, Cane, .8f), .010f);
    p.Add(S::Ring, {-.07f, .215f, -.124f}, {.155f, .04f, .115f}, Brass, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {.17f, .26f, -.115f}, {.062f, .012f, .062f}, Glowing(0xFFC35A, 0xFFF0B4, 1.1f), .008f)
        .Turn({Quarter, 0, 0});
    p.Add(S::Ring, {.17f, .26f, -.124f}, All(.062f), Brass, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {.17f, .25f, -.134f}, {.022f, .035f, 0}, Dark, .005f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Disc, {.17f + d * .038f, .13f, -.125f}, {.026f, .020f, .026f}, Cream, .010f).Turn({Quarter, 0, 0});
        p.Add(S::Disc, {d * .18f, .012f, 0}, {.028f, .014f, .028f}, Dark, .006f);
    }
    Pipe(p, {{-.10f, .37f, 0}, {-.09f, .425f, 0}, {.09f, .425f, 0}, {.10f, .37f, 0}}, .013f, Brass);
    return p;
}
inline Piece Television(const Material& body) {
    Piece p;
    p.Add(S::Box, {0, .25f, 0}, {.28f, .20f, .15f}, body, .07f);
    p.Add(S::Box, {-.05f, .26f, -.145f}, {.185f, .145f, .012f}, Cream, .011f);
    p.Add(S::Box, {-.05f, .26f, -.158f}, {.155f, .118f, .012f}, Glowing(0xF9C27C, 0x7FC4F0, 1.0f), .011f).Puff(.008f);
    p.Add(S::Egg, {-.01f, .275f, -.174f}, {.036f, .036f, .006f}, Glowing(0xFFF6C8, 0xFFF6C8, 1.3f));
    for (int i = 0; i < 2; ++i)
        p.Add(S::Egg, {-.12f + i * .12f, .175f, -.170f}, {.10f, .045f - .01f * i, .008f},
              Glowing(0x3F9B6A, i ? 0x6FC07A : 0x55AE72, .9f));
    for (int i = 0; i < 2; ++i)
        p.Add(S::Disc, {.205f, .33f - i * .085f, -.155f}, {.028f, .018f, .028f}, Brass, .010f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 3; ++i) p.Add(S::Rod, {.180f, .175f - i * .022f, -.150f}, {.05f, 0, 0}, Dark, .006f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .02f, .45f, 0}, {d * .15f, .22f, 0}, Brass, .008f);
        p.Add(S::Egg, {d * .17f, .67f, 0}, All(.018f), Plain(0xE9503F, .05f, .2f));
        p.Add(S::Rod, {d * .20f, .07f, -.08f}, {d * .03f, -.06f, -.02f}, Brass, .016f);
    }
    p.Add(S::Egg, {0, .45f, 0}, {.05f, .030f, .05f}, Dark);
    return p;
}
inline Piece Telephone(const Material& enamel) {
    Piece p;
    p.Add(S::Disc, {0, .10f, 0}, {.20f, .10f, .155f}, enamel, .03f).Tip(.105f);
    p.Add(S::Box, {0, .02f, 0}, {.205f, .02f, .165f}, enamel, .018f);
    const V slope{Quarter + .35f, 0, 0};
    p.Add(S::Disc, {0, .105f, -.122f}, {.088f, .010f, .088f}, Cream, .006f).Turn(slope);
    p.Add(S::Disc, {0, .105f, -.128f}, {.034f, .012f, .034f}, Brass, .006f).Turn(slope);
    for (int i = 0; i < 10; ++i) {
        const V hole{std::cos(i * .6283f) * .062f, -.011f, std::sin(i * .6283f) * .062f};
        p.Add(S::Egg, V{0, .105f, -.122f} + Spin(hole, slope), {.0125f, .0125f, .006f}, Dark);
    }
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .08f, .19f, 0}, {0, .06f, 0}, Brass, .016f);
        p.Add(S::Egg, {d * .20f, .275f, 0}, {.062f, .045f, .062f}, enamel);
        p.Add(S::Disc, {d * .215f, .235f, 0}, {.060f, .018f, .060f}, Brass, .012f);
    }
    Pipe(p, {{-.20f, .30f, 0}, {-.10f, .335f, 0}, {.10f, .335f, 0}, {.20f, .30f, 0}}, .030f, enamel);
    return p;
}

}  // namespace rooms
