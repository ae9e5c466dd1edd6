// What plays, rings and shows pictures.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Builds household machines out of simple solids. Every function starts with an empty Piece, adds
// shapes at fixed coordinates and returns it, and nothing is kept between calls. Details lie a
// little further along -z than the body, since that is the front, while the projector throws its
// light along -x. Box sizes are half extents, and a rod takes its start and then the offset to its
// end, not the end point. The film picture is centred on the origin and the others rise from about
// y = 0.
inline Piece Radio(const Material& wood) {
    Piece p;
    p.Add(S::Box, {0, .20f, 0}, {.27f, .18f, .12f}, wood, .07f);
    p.Add(S::Box, {-.07f, .215f, -.115f}, {.155f, .115f, .012f}, Patterned(0xF6DFB0, 0xC98F5E, Cane, .8f), .010f);
    // Turned a quarter about x, the third size becomes the height, so .155 by .115 fits the cloth
    // behind it.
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
    // Depth keeps the layers apart: the cream frame ends at -.145 - .012 = -.157, the screen at
    // -.158 - .012 = -.170, and the picture's shapes reach beyond that.
    p.Add(S::Box, {-.05f, .26f, -.158f}, {.155f, .118f, .012f}, Glowing(0xF9C27C, 0x7FC4F0, 1.0f), .011f).Puff(.008f);
    p.Add(S::Egg, {-.01f, .275f, -.174f}, {.036f, .036f, .006f}, Glowing(0xFFF6C8, 0xFFF6C8, 1.3f));
    for (int i = 0; i < 2; ++i)
        p.Add(S::Egg, {-.12f + i * .12f, .175f, -.170f}, {.10f, .045f - .01f * i, .008f},
              Glowing(0x3F9B6A, i ? 0x6FC07A : 0x55AE72, .9f));
    for (int i = 0; i < 2; ++i)
        p.Add(S::Disc, {.205f, .33f - i * .085f, -.155f}, {.028f, .018f, .028f}, Brass, .010f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 3; ++i) p.Add(S::Rod, {.180f, .175f - i * .022f, -.150f}, {.05f, 0, 0}, Dark, .006f);
    for (int d = -1; d <= 1; d += 2) {
        // Start plus offset gives the tip: .02 + .15 = .17 and .45 + .22 = .67, where the next
        // line puts the knob. Change them together.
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
        // Each hole is laid out as if the dial lay flat, a tenth of a turn (.6283) after the last,
        // then spun by the dial's own slope and moved to its centre. So it stays on the slanted
        // face whatever the slope. The y of -.011 is just outside the disc's half thickness of
        // .010, on the side that ends up in front.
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
// It shows a film to whoever sits to its left.
inline Piece Projector() {
    Piece p;
    const Material body = Plain(0x5E8C86, .05f, .3f), reel = Metal(0xC9CDD4, .35f);
    p.Add(S::Box, {.02f, .17f, 0}, {.20f, .15f, .11f}, body, .04f);
    p.Add(S::Box, {.02f, .025f, 0}, {.23f, .025f, .13f}, Dark, .015f);
    p.Add(S::Rod, {-.18f, .20f, 0}, {-.12f, 0, 0}, Steel, .052f).Tip(.060f);
    p.Add(S::Disc, {-.36f, .20f, 0}, {.050f, .012f, .050f}, Glowing(0xFFF3C0, 0xFFF3C0, 2.4f), .008f)
        .Turn({0, 0, Quarter});
    for (int i = 0; i < 4; ++i) p.Add(S::Box, {.10f + .028f * i, .20f, -.112f}, {.008f, .060f, .006f}, Dark, .004f);
    p.Add(S::Egg, {-.07f, .20f, -.118f}, All(.030f), Brass);
    for (int d = -1; d <= 1; d += 2) {
        // The hubs come out at (-.145, .44) and (.185, .50), about .335 apart. Two reels of radius
        // .145 need .29, so they do not touch.
        const V hub{d * .165f + .02f, .47f + .03f * d, 0};
        p.Add(S::Disc, hub, {.145f, .030f, .145f}, reel, .010f).Turn({Quarter, 0, 0});
        for (int i = 0; i < 5; ++i)
            p.Add(S::Disc, hub + V{std::cos(i * 1.257f + d) * .085f, std::sin(i * 1.257f + d) * .085f, 0},
                  {.036f, .05f, .036f}, reel, .004f)
                .Turn({Quarter, 0, 0})
                .Carve(.004f);
        // The film is thinner than the reel, .020 against .030, and its radius of .125 covers the
        // holes, which reach .085 + .036 = .121. It shows through them without standing out.
        p.Add(S::Disc, hub, {.125f, .020f, .125f}, Plain(0x4A3038, .08f, .2f), .004f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, hub - V{0, 0, .034f}, All(.020f), Brass);
        // The arm ends at a fixed point inside the body, so the hub is subtracted to get the
        // offset. For d = 1 that is (.08, .30) - (.185, .50) = (-.105, -.20).
        p.Add(S::Rod, hub, V{.02f + d * .06f, .30f, 0} - hub, body, .022f);
    }
    return p;
}
// What it shows: the film has just begun. The middle is at the origin.
inline Piece Film() {
    Piece p;
    const Material ink = Glowing(0x8A6A4E, 0x8A6A4E, .85f);
    p.Add(S::Box, {0, 0, -.012f}, {.40f, .30f, .004f}, Glowing(0xFFE7B0, 0xFFF6DA, 1.2f), .003f);
    for (float r : {.235f, .195f}) p.Add(S::Ring, {0, 0, -.018f}, All(r), ink, .007f).Turn({Quarter, 0, 0});
    // The cross lies on the sheet's front at -.012 - .004 = -.016, the rings at -.018 and the
    // figure at -.024, so each later mark covers the earlier ones.
    p.Add(S::Rod, {-.36f, 0, -.016f}, {.72f, 0, 0}, ink, .004f),
        p.Add(S::Rod, {0, -.27f, -.016f}, {0, .54f, 0}, ink, .004f);
    // The points draw a 3, with both bows towards +x and the notch at (0, .010).
    Pipe(p,
         {{-.065f, .095f, -.024f},
          {0, .130f, -.024f},
          {.060f, .075f, -.024f},
          {0, .010f, -.024f},
          {.072f, -.060f, -.024f},
          {0, -.125f, -.024f},
          {-.075f, -.085f, -.024f}},
         .024f, ink);
    return p;
}
// Wood, brass, and bellows between them.
inline Piece OldCamera() {
    Piece p;
    const Material bellows = Patterned(
        0x7A3B34, 0x4E2420, [](V s, V) { return Band(s.z * 9, .5f); }, 1, .03f);
    p.Add(S::Box, {0, .03f, -.02f}, {.13f, .022f, .25f}, Walnut, .012f);
    p.Add(S::Box, {0, .23f, .16f}, {.20f, .18f, .055f}, Oak, .025f);
    // The minus sign points the narrow end at the lens. Lying along z, the bellows run from -.14
    // to .12, so both ends are hidden inside the oak boxes, which begin at -.13 and .105.
    p.Add(S::Disc, {0, .22f, -.01f}, {.155f, .13f, .135f}, bellows, .01f).Tip(.105f).Turn({-Quarter, 0, 0});
    p.Add(S::Box, {0, .21f, -.16f}, {.14f, .15f, .030f}, Oak, .020f);
    p.Add(S::Disc, {0, .22f, -.22f}, {.072f, .045f, .072f}, Brass, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, .22f, -.265f}, All(.064f), Brass, .014f).Turn({Quarter, 0, 0});
    p.Add(S::Egg, {0, .22f, -.245f}, {.056f, .056f, .022f}, Plain(0x3F5A8A, .25f, .08f));
    p.Add(S::Rod, {.17f, .30f, .14f}, {.05f, .26f, 0}, Brass, .012f);
    p.Add(S::Disc, {.23f, .64f, .10f}, {.035f, .045f, .035f}, Steel, .008f).Tip(.150f).Turn({-1.25f, 0, 0});
    // Slightly smaller than the cone before it and moved forward, this one is carved out and
    // leaves a thin shell open to the front. The bulb is added after the carving.
    p.Add(S::Disc, {.23f, .655f, .06f}, {.025f, .040f, .025f}, Steel, .008f)
        .Tip(.138f)
        .Turn({-1.25f, 0, 0})
        .Carve(.006f);
    p.Add(S::Egg, {.23f, .645f, .045f}, All(.038f), Glowing(0xFFF6DC, 0xFFFFFF, 1.5f));
    Pipe(p, {{-.20f, .30f, .14f}, {-.28f, .18f, .05f}, {-.25f, .05f, -.10f}, {-.32f, .015f, -.18f}}, .009f,
         Plain(0xE5544A, 0));
    p.Add(S::Egg, {-.34f, .03f, -.20f}, {.036f, .028f, .028f}, Plain(0xE5544A, .04f));
    return p;
}

}  // namespace rooms
