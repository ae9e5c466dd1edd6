// Fires, fireplaces, and what stands on the mantelpiece.
#pragma once

#include "home/models/Trinkets.h"

namespace rooms {

// Builds fires, hearths, stoves and pots as Pieces made of simple solids, in metres, with y up and
// the front towards negative z. A builder fills a Piece of its own and returns it, while the void
// helpers add to one that the caller passes in. The four fireplaces begin with Hearth, which
// brings the Fire, then add their surround, and end with what stands on the shelf at Mantel. Order
// counts where solids carve or blend: a cut comes right after the body it opens, and the first
// flame of a group blends with nothing.
inline float Bricks(V s, V) {  // each a bit different, with light mortar
    const V f = Field(s.x, s.y * 2, .2f);
    // It reaches 1 in the mortar. The limits differ since a brick is half as high as wide: .045 of
    // .2 and .08 of .1 both leave 8 or 9 mm at an edge.
    const float seam = std::max(Smooth(.455f, .48f, std::fabs(f.x)), Smooth(.42f, .46f, std::fabs(f.y)));
    // Odd rows are shifted by half a brick, and the .5 follows them, so that the tone changes at a
    // joint and not within a brick.
    const float tone = Noise({std::floor(s.x / .2f + .5f * (static_cast<int>(f.z) & 1)) * 3.3f, f.z * 7.7f, 0});
    return Mix(.38f * tone, 1, seam);
}
// Logs that burn, .5 m across.
inline Piece Fire() {
    Piece p;
    const Material bark = Wood(0x8A5A3A, 0x5C3B28);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {-.22f + .02f * i, .06f + .055f * (i == 2), -.09f * i + .08f + .09f * (i == 2)},
              {.42f, .01f * i, (i - 1) * .05f}, bark, .052f);
    // These are not points: x is the place, y the height, z how far the flame bends sideways. The
    // small fire takes only the first three, so the tall ones in the middle must come first.
    const V flames[] = {
        {0, .40f, .03f}, {-.12f, .27f, -.03f}, {.12f, .30f, .04f}, {-.20f, .15f, .03f}, {.20f, .17f, -.03f}};
    for (int layer = 0; layer < 2; ++layer) {  // a small bright fire in front of a large red one
        const uint32_t top = layer ? 0xFFD75A : 0xF0582A;
        const float glow = layer ? 2.0f : 1.7f;
        const Material hot = Burning(layer ? 0xFFF9D0 : 0xFFBE42, top, glow), tongue = Burning(top, top, glow);
        for (int i = 0; i < (layer ? 3 : 5); ++i) {  // each bends over to a side
            // The first flame is .40 tall with a radius of .085 in the large fire, and .22 with
            // .052 in the small one.
            const float tall = flames[i].y * (layer ? .55f : 1), wide = (layer ? .052f : .085f) - .008f * i;
            // The lower part bends out fully over 45 % of the height. The upper one comes back by
            // .6 of that, so the tip ends .4 of the bend away from its foot.
            const V foot{flames[i].x * (layer ? .75f : 1), .09f + wide * .7f, -.075f * layer},
                bow{flames[i].z, tall * .45f, 0}, tip{-flames[i].z * .6f, tall * .55f, 0};
            p.Add(S::Rod, foot, bow, hot, wide).Tip(wide * .62f).Blend(i ? .03f : 0);
            // It starts where the lower part ends, with the same radius and colour, so that no
            // step shows.
            p.Add(S::Rod, foot + bow, tip, tongue, wide * .62f).Tip(.007f).Blend(wide * .5f);
        }
    }
    p.Add(S::Egg, {0, .24f, -.05f}, {.55f, .46f, .40f}, Halo(0xFF9A4A, .34f));
    p.lights.push_back({{0, .26f, -.42f}, V{1, .50f, .20f} * 3.4f, .12f, .75f});
    return p;
}
// A shelf is centred at this height less half its thickness, as 1.15 - .03 for one of .06, so what
// is placed at Mantel stands on it. A new shelf must keep to that.
constexpr float Mantel = 1.15f;  // top of all fireplaces
// What all have: a dark hole with a fire in it, and a slab that keeps sparks from the floor.
inline Piece Hearth(const Material& slab) {
    Piece p;
    const Material soot = Patterned(0x6E4A3C, 0x4C332B, Bricks, 1);
    // Back and sides enclose a hole from -.40 to .40 and up to .80. The surrounds begin at its
    // edge or just outside.
    p.Add(S::Box, {0, .40f, -.04f}, {.42f, .40f, .03f}, soot, .01f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .43f, .40f, -.18f}, {.03f, .40f, .17f}, soot, .01f);
    p.Add(S::Box, {0, .03f, -.36f}, {.86f, .03f, .36f}, slab, .02f);
    Put(p, Fire(), {0, .06f, -.20f});
    return p;
}
// What stands on the mantelpiece: candles on all of them,
inline void MantelCandles(Piece& p) {
    for (int d = -1; d <= 1; d += 2) {
        const V at{d * .62f, Mantel, -.20f};
        // The parts overlap, so no gap opens: the holder ends at .10, the wax goes from .085 to
        // .255, the flame begins at .253.
        p.Add(S::Disc, at + V{0, .05f}, {.050f, .05f, .050f}, Brass, .012f).Tip(.022f);
        p.Add(S::Disc, at + V{0, .17f}, {.026f, .085f, .026f}, Cream, .008f);
        p.Add(S::Egg, at + V{0, .285f}, {.015f, .032f, .015f}, Glowing(0xFFB347, 0xFFF1B8, 2.5f));
        p.Add(S::Egg, at + V{0, .285f}, All(.14f), Halo(0xFFB866, .4f));
    }
}
inline void MantelThings(Piece& p, uint32_t one, uint32_t other) {  // and a vase and books,
    MantelCandles(p);
    p.Add(S::Egg, {.33f, Mantel + .10f, -.19f}, {.085f, .10f, .085f}, Ceramic(one));
    p.Add(S::Disc, {.33f, Mantel + .21f, -.19f}, {.030f, .045f, .030f}, Ceramic(one), .01f).Tip(.050f).Blend(.03f);
    Put(p, BookPile({other, 0xF3E3C6, one}, .105f), {-.34f, Mantel, -.19f});
}
inline void CarvedShip(Piece& p) {  // a ship that somebody has carved in long winters,
    MantelCandles(p);
    // It is built with its keel at 0 and enlarged 1.3 times when put on the shelf, so the taller
    // mast ends at .35 here but at .455 there.
    Piece ship;
    const Material hull = Wood(0xB5683A, 0x83482A), sail = Plain(0xFFF6E2, 0);
    ship.Add(S::Box, {0, .015f}, {.17f, .015f, .055f}, Oak, .010f);
    ship.Add(S::Disc, {0, .075f}, {.125f, .038f, .045f}, hull, .012f).Tip(.185f);
    ship.Add(S::Rod, {.17f, .105f}, {.10f, .040f, 0}, hull, .009f).Tip(.005f);
    for (int i = 0; i < 2; ++i) {
        const float x = -.075f + .125f * i, high = i ? .25f : .21f;
        ship.Add(S::Rod, {x, .10f}, {0, high, 0}, hull, .008f);
        for (int k = 0; k < 2; ++k)
            ship.Add(S::Box, {x, .165f + .105f * k, -.012f}, {.060f - .014f * k, .046f, .006f}, sail, .005f)
                .Puff(.012f);
        ship.Add(S::Box, {x - .020f, .10f + high, 0}, {.020f, .011f, .004f}, Plain(0xE9705A, 0), .003f);
    }
    Put(p, ship, {-.05f, Mantel, -.20f}, {0, -.1f, 0}, 1.3f);
}
inline void Coppers(Piece& p) {  // or what one cooks in
    MantelCandles(p);
    const Material copper = Metal(0xF0A06A, .28f);
    for (int i = 0; i < 3; ++i) {
        // The radii are .090, .074 and .058. Height and lid are multiples of r, so each pot keeps
        // its proportions and its bottom stays on the shelf.
        const float r = .090f - .016f * i;
        const V at{-.36f + .215f * i, Mantel, -.20f};
        p.Add(S::Disc, at + V{0, r * .85f}, {r, r * .85f, r}, copper, .014f);
        p.Add(S::Disc, at + V{0, r * 1.75f}, {r * 1.04f, .010f, r * 1.04f}, copper, .008f).Puff(.016f);
        p.Add(S::Egg, at + V{0, r * 1.75f + .035f}, All(.014f), Brass);
        p.Add(S::Rod, at + V{r * .9f, r * 1.3f, -.01f}, {.070f, .012f, -.02f}, copper, .011f);
    }
    const Material glaze = Ceramic(0xF4EBDD);
    p.Add(S::Egg, {.34f, Mantel + .085f, -.20f}, {.080f, .088f, .080f}, glaze);
    p.Add(S::Disc, {.34f, Mantel + .185f, -.20f}, {.040f, .045f, .040f}, glaze, .008f).Tip(.052f).Blend(.03f);
    p.Add(S::Ring, {.34f, Mantel + .095f, -.20f}, All(.080f), Plain(0x5C93D6), .009f);
    Pipe(p,
         {{.39f, Mantel + .195f, -.20f},
          {.455f, Mantel + .185f, -.20f},
          {.460f, Mantel + .115f, -.20f},
          {.415f, Mantel + .07f, -.20f}},
         .011f, glaze);
}
inline Piece WhiteFireplace() {
    Piece p = Hearth(Ceramic(0xE6DCCB));
    const Material marble = Plain(0xFFFAF0, .05f, .25f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .58f, .52f, -.22f}, {.17f, .50f, .19f}, marble, .02f);
        p.Add(S::Box, {d * .60f, .14f, -.24f}, {.17f, .08f, .21f}, marble, .02f);
        p.Add(S::Box, {d * .60f, .90f, -.24f}, {.17f, .04f, .21f}, marble, .02f);
        // Flutes run from .28 to .80, between the foot, which ends at .22, and the capital, which
        // begins at .86. Their middles lie just before the front at -.41, so about half of each
        // stands out.
        for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {d * .60f + i * .075f, .28f, -.415f}, {0, .52f, 0}, marble, .022f);
    }
    p.Add(S::Box, {0, .90f, -.22f}, {.72f, .17f, .19f}, marble, .02f);
    p.Add(S::Box, {0, .90f, -.42f}, {.30f, .07f, .012f}, marble, .010f);
    p.Add(S::Leaf, {0, .90f, -.435f}, {.20f, .02f, .045f}, marble, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, Mantel - .03f, -.25f}, {.84f, .03f, .25f}, marble, .022f);
    p.Add(S::Box, {0, Mantel - .08f, -.24f}, {.79f, .03f, .22f}, marble, .022f);
    MantelThings(p, 0x4F86D9, 0xE9705A);
    return p;
}
inline Piece StoneFireplace() {
    Piece p = Hearth(Plain(0xA9A59C, 0));
    const Material mortar = Plain(0xD8CDBB, 0);
    const uint32_t greys[] = {0xB9B4AA, 0xA39E98, 0xCBBFAB, 0x9AA3A6};
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .59f, .54f, -.20f}, {.17f, .50f, .17f}, mortar, .03f);
    p.Add(S::Box, {0, .90f, -.20f}, {.74f, .17f, .17f}, mortar, .03f);
    // The front of a stone is at -.41 and that of the mortar at -.37, so the joints lie .04 deep.
    // `k` picks both the grey and a slight tilt, the same at each build.
    const auto stone = [&](float x, float y, float half, float high, int k) {
        p.Add(S::Box, {x, y, -.35f}, {half, high, .06f}, Plain(greys[k & 3], 0), .038f)
            .Puff(.012f)
            .Turn({0, 0, .07f * std::sin(k * 2.3f)});
    };
    for (int d = -1; d <= 1; d += 2)
        for (int row = 0; row < 5; ++row) {
            // Moves the joint between the two stones from row to row, so that no seam runs
            // straight up. With .05 they cover .425 to .635 and .645 to .755; with -.05, .425 to
            // .535 and .545 to .755.
            const float split = row & 1 ? -.05f : .05f, y = .13f + row * .155f;
            stone(d * (.505f + split * .5f), y, .080f + split * .5f, .073f, row * 3 + d + 1);
            stone(d * (.675f + split * .5f), y, .080f - split * .5f, .073f, row * 5 + d + 4);
        }
    // The outer stones sit .063 lower than the middle one, whose top at 1.065 goes up into the
    // wooden shelf, which begins at 1.04.
    for (int i = -3; i <= 3; ++i)  // the arch
        stone(i * .205f, .96f - .007f * i * i, .097f, .105f, i * 3 + 12);
    p.Add(S::Box, {0, Mantel - .055f, -.25f}, {.86f, .055f, .25f}, Walnut, .03f);
    CarvedShip(p);
    return p;
}
// Somebody still cooks here: a kettle hangs over the fire, and wood for a week lies on both sides.
inline Piece BrickFireplace() {
    Piece p = Hearth(Patterned(0xB85A40, 0xE8CDB4, Bricks, 1));
    const Material brick = Patterned(0xC8654A, 0xF0D9C0, Bricks, .9f), soot = Plain(0x5C3B30, 0),
                   copper = Metal(0xEE9A62, .28f), bark = Wood(0x9A6A48, 0x6B4530), iron = Plain(0x4A3A38, .06f, .3f);
    p.Add(S::Box, {0, .56f, -.21f}, {.74f, .53f, .18f}, brick, .02f);
    // The cuts must stay between the wall and the logs: the logs lie in the niches cut here. This
    // one goes right through the wall, from -.60 to 0 in depth.
    p.Add(S::Box, {0, .30f, -.30f}, {.40f, .32f, .30f}, brick, .01f).Carve();
    // Turned by a quarter, the disc's height becomes depth and its .17 the rise of the arch, so
    // the hole ends at .77 in the middle.
    p.Add(S::Disc, {0, .60f, -.30f}, {.40f, .30f, .17f}, brick, .01f).Turn({Quarter, 0, 0}).Carve();
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .585f, .31f, -.33f}, {.105f, .20f, .12f}, soot, .01f).Carve();
        p.Add(S::Disc, {d * .585f, .51f, -.33f}, {.105f, .12f, .100f}, soot, .01f).Turn({Quarter, 0, 0}).Carve();
    }
    const Material cut =
        Patterned(0xF6D29C, 0xC98F58, [](V s, V) { return .8f * Band(Length(s.x, s.y) / .022f, .3f); });
    for (int i = 0; i < 16; ++i) {
        // Four logs to a row, two in each niche: for i = 6 the row is 1, the side the right one,
        // and the log the left of its pair.
        const int row = i / 4, d = i & 2 ? 1 : -1;
        const float r = .048f + .003f * (i & 1);
        // The logs just fill the niche: side by side they are .102 apart with radii of .048 and
        // .051, and the lowest reach down to .111, where the floor is at .11. The last term lets
        // some stick out by up to .024.
        const V at{d * .585f + (i & 1 ? .051f : -.051f), .162f + .099f * row, -.32f - .012f * (i * 5 % 3)};
        p.Add(S::Disc, at, {r, .08f, r}, bark, .008f).Turn({Quarter, 0, 0});
        p.Add(S::Disc, at - V{0, 0, .08f}, {r * .84f, .005f, r * .84f}, cut, .004f).Turn({Quarter, 0, 0});
    }
    // The bricks follow an ellipse, .465 wide and .245 high. They turn by only .20 a step, not
    // .30, because the arch is flatter than a circle.
    for (int i = -4; i <= 4; ++i)  // bricks stand around the arch
        p.Add(S::Box, {std::sin(i * .30f) * .465f, .585f + std::cos(i * .30f) * .245f, -.395f}, {.050f, .060f, .022f},
              Plain(i & 1 ? 0xB4553C : 0xD8775A, .02f), .014f)
            .Turn({0, 0, i * -.20f});
    Piece kettle;
    // The kettle's middle is the origin. Once it is put in place, this rod ends at .875, on the
    // middle brick of the arch, which reaches up to .89.
    kettle.Add(S::Rod, {0, .34f, 0}, {0, -.18f, 0}, iron, .010f);
    kettle.Add(S::Egg, {}, {.125f, .098f, .110f}, copper);
    kettle.Add(S::Disc, {0, .085f, 0}, {.075f, .016f, .075f}, copper, .010f).Blend(.02f);
    kettle.Add(S::Rod, {.09f, -.02f, 0}, {.105f, .085f, 0}, copper, .030f).Tip(.016f).Blend(.03f);
    kettle.Add(S::Egg, {0, .112f, 0}, All(.020f), iron);
    Pipe(kettle, {{-.105f, .05f, 0}, {-.07f, .155f, 0}, {.07f, .155f, 0}, {.105f, .05f, 0}}, .011f, iron);
    Put(p, kettle, {0, .535f, -.42f});
    p.Add(S::Box, {0, Mantel - .045f, -.25f}, {.84f, .045f, .25f}, Oak, .025f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .62f, Mantel - .14f, -.41f}, {.06f, .05f, .06f}, Oak, .02f);
    Coppers(p);
    return p;
}
// A tongue of fire that bends over to a side, brighter at its foot.
inline void Flame(Piece& p, V foot, float high, float lean, uint32_t low, uint32_t top, float glow, float blend = 0) {
    // The parts add up to `high` whatever its value: .21 to the middle of the round foot, .42 for
    // the lower part, and .37 for the upper. `lean` is a share of the height, and the upper part
    // takes half of it back.
    const float wide = high * .21f, bow = .42f * high;
    const Material hot = Burning(low, top, glow);
    p.Add(S::Rod, foot + V{0, wide}, {lean * high, bow, 0}, hot, wide).Tip(wide * .66f).Blend(blend);
    p.Add(S::Rod, foot + V{lean * high, wide + bow}, {-lean * high * .5f, high - wide - bow, 0},
          Burning(top, top, glow), wide * .66f)
        .Tip(.006f)
        .Blend(wide * .5f);
}
inline Piece Campfire() {
    Piece p;
    const Material stone = Patterned(0xC9C0B6, 0xA79C92, Grit, 1, .02f), log = Wood(0xB07A4A, 0x7A4E2E),
                   cut = Plain(0xF0CE98);
    for (int i = 0; i < 11; ++i) {
        const float a = i * .5712f, r = .075f + .012f * std::sin(i * 4.f);
        p.Add(S::Egg, {std::cos(a) * .36f, .050f, std::sin(a) * .36f}, {r * 1.2f, r * .85f, r}, stone).Turn({0, -a, 0});
    }
    for (int i = 0; i < 5; ++i) {
        const float a = i * 1.2566f + .3f;
        // The logs lean inwards and end .039 from the middle, at a height of about .31, so that
        // they nearly meet.
        const V foot{std::cos(a) * .26f, .05f, std::sin(a) * .26f}, way = V{0, .30f} - foot * .85f;
        p.Add(S::Rod, foot, way, log, .046f).Tip(.038f);
        // The pale ball reaches .076 beyond the foot and the log's round end only .046, so .030 of
        // it shows as cut wood.
        p.Add(S::Egg, foot - Unit(way) * .040f, All(.036f), cut);
    }
    const V flames[] = {{.01f, .72f, .10f},  {-.11f, .55f, -.10f}, {.13f, .52f, .12f},
                        {-.21f, .37f, .10f}, {.22f, .34f, -.10f},  {-.28f, .20f, -.12f}};  // place, height, lean
    // Each layer takes `count` flames from the start of the list, so the tall ones must stay
    // first. `size` scales heights, but places less: at .46 the first flame is .33 high, while
    // places shrink only to .62. The smallest layer bends the other way. Within this function the
    // name hides Fire().
    struct Fire {
        size_t count;
        float size, near;
        uint32_t low, top;
        float glow;
    };
    // The brighter, the smaller, and in front
    for (const Fire& f : {Fire{6, 1, -.02f, 0xFF9A30, 0xE8502A, 1.5f}, Fire{5, .74f, .11f, 0xFFC848, 0xFF9230, 1.6f},
                          Fire{3, .46f, .18f, 0xFFF8D0, 0xFFE070, 1.8f}})
        for (size_t i = 0; i < f.count; ++i)
            Flame(p, {flames[i].x * (.3f + .7f * f.size), .06f, -f.near}, flames[i].y * f.size,
                  flames[i].z * (f.size > .5f ? 1 : -1), f.low, f.top, f.glow, i ? .02f : 0);
    p.Add(S::Egg, {0, .32f, 0}, All(.62f), Halo(0xFFA85A, .28f));
    p.lights.push_back({{0, .42f, -.16f}, V{1, .52f, .20f} * 6.5f, .14f, .6f});
    return p;
}
inline Piece Fondue() {
    Piece p;
    const Material iron = Plain(0x4A3A38, .06f, .3f), enamel = Ceramic(0xE0503F), cheese = Plain(0xFFD564, .06f, .2f),
                   bread = Plain(0xE9B066, 0);
    p.Add(S::Disc, {0, .025f, 0}, {.30f, .025f, .30f}, Oak, .018f);
    for (int i = 0; i < 3; ++i) {
        // Angles of 30, 150 and 270 degrees, so one leg is in front. The legs lean in from .25 to
        // .20, the radius of the ring they carry.
        const float a = i * 2.0944f + .5236f;
        p.Add(S::Rod, {std::cos(a) * .25f, .05f, std::sin(a) * .25f}, {std::cos(a) * -.05f, .24f, std::sin(a) * -.05f},
              iron, .016f);
    }
    p.Add(S::Ring, {0, .29f, 0}, All(.20f), iron, .016f);
    p.Add(S::Disc, {0, .085f, 0}, {.075f, .04f, .075f}, Brass, .012f).Tip(.05f);
    Flame(p, {0, .11f, -.01f}, .19f, .08f, 0xFFE27A, 0xFF8A2C, 1.8f);
    p.Add(S::Disc, {0, .39f, 0}, {.21f, .10f, .21f}, enamel, .05f).Tip(.25f);
    // Hollows the pot down to .44 and must come before the cheese. That is .005 wider than the
    // hollow, so its edge is hidden in the wall.
    p.Add(S::Disc, {0, .49f, 0}, {.22f, .05f, .22f}, enamel, .01f).Carve(.008f);
    p.Add(S::Disc, {0, .455f, 0}, {.225f, .012f, .225f}, cheese, .006f).Puff(.010f);
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {.12f * std::cos(i * 2.2f), .470f, .12f * std::sin(i * 2.2f)}, {.028f, .012f, .028f}, cheese);
    p.Add(S::Rod, {.22f, .42f, -.02f}, {.22f, .05f, -.03f}, Walnut, .028f).Tip(.022f);
    for (int i = 0; i < 3; ++i) {
        const V at{-.10f + .09f * i, .48f, -.03f + .04f * i}, way{-.20f + .13f * i, .34f, .03f};
        p.Add(S::Rod, at, way, Steel, .007f);
        p.Add(S::Rod, at + way * .62f, way * .40f, i == 1 ? Plain(0xF6C35C) : i ? Plain(0x5C93D6) : Walnut, .014f);
        p.Add(S::Box, at + V{0, .005f}, All(.036f), bread, .012f).Turn({.2f, i * .7f, .3f});
    }
    // Puffs are .055 apart and as much in half height, so they overlap and blend into one plume,
    // wider towards the top. The first must not blend with the pot.
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {.03f * std::sin(i * .9f), .60f + i * .055f, .04f}, {.026f + .005f * i, .055f, .026f}, Steam)
            .Blend(i > 0 ? .04f : 0);
    return p;
}
inline Piece Log(float half, float radius, uint32_t bark = 0x9A6A48) {  // lies along x
    Piece p;
    p.Add(S::Disc, {}, {radius, half, radius}, Wood(bark, 0x6B4530), radius * .2f).Turn({0, 0, Quarter});
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * half, 0, 0}, {radius * .84f, .006f, radius * .84f},
              Patterned(0xF2CE96, 0xC98F58, [](V s, V) { return Band(Length(s.x, s.y) / .022f, .3f); }), .004f)
            .Turn({0, 0, Quarter});
    return p;
}
inline Piece LogBasket() {
    Piece p;
    const Material wicker = Wood(0xC99558, 0x9A6A38);
    p.Add(S::Disc, {0, .13f, 0}, {.20f, .13f, .18f}, wicker, .03f).Tip(.24f);
    p.Add(S::Disc, {0, .24f, 0}, {.21f, .10f, .19f}, wicker, .02f).Carve();
    for (int i = 0; i < 5; ++i) p.Add(S::Ring, {0, .03f + i * .054f, 0}, All(.205f + i * .009f), wicker, .017f);
    // Two rows of three. A Log lies along x, so a turn of 1.35 to 1.59 about z stands it nearly
    // upright, its foot close to the basket's floor at .14.
    for (int i = 0; i < 6; ++i)
        Put(p, Log(.20f, .052f + .008f * (i & 1)),
            {-.12f + .12f * (i % 3), .33f + .03f * (i % 2), i < 3 ? .07f : -.06f},
            {0, .4f * i, 1.35f + .12f * (i % 3)});
    return p;
}
// Stones in rows between two corners, but for a hole. They stand in front of mortar.
inline void Stones(Piece& p, V low, V high, int rows, float wide, const Box& hole,
                   const std::vector<uint32_t>& colours) {
    const float h = (high.y - low.y) / rows / 2;
    // Counts on through the rows, so that they do not repeat each other's widths and colours.
    int n = 0;
    for (int r = 0; r < rows; ++r) {
        const float y = low.y + h * (2 * r + 1);
        // Only the middle of a row decides. A row that is split by the hole may therefore reach
        // above it, and one that is not may hang into it.
        const bool split = y > hole.low.y && y < hole.high.y;
        for (int side = 0; side <= split; ++side) {
            const float end = split && !side ? hole.low.x : high.x;
            for (float x = side ? hole.high.x : low.x; x < end - .01f;) {
                // Multiples of .618 spread evenly between 0 and 1, so widths vary from .75 to 1.35
                // of `wide` without a visible pattern.
                float w = wide * (.75f + .6f * Fraction(++n * .618f));
                // Takes the rest of the row if too little would be left for another stone. It also
                // trims a stone that is too long, so none passes `end`.
                if (end - x - w < wide * .6f) w = end - x;
                // `colours` must not be empty. Its size should not be a multiple of 7 either, or
                // fewer colours than given are used: with seven, only the first.
                p.Add(S::Box, {x + w / 2, y, low.z}, {w / 2 - .007f, h - .007f, .05f},
                      Plain(colours[n * 7 % colours.size()], .02f), .038f)
                    .Puff(.014f);
                x += w;
            }
        }
    }
}
// It goes through the ceiling. The hole at its foot is as large as that of a fireplace, which stands before it.
inline Piece Chimney(float half, float top) {
    Piece p;
    const Material soot = Plain(0x463630, 0);
    p.Add(S::Box, {0, top / 2, -.06f}, {half, top / 2, .06f}, Plain(0x9A8C7E, 0), .02f);
    // Cuts .035 into the mortar, not through it. It comes before the stones, which leave the gap
    // free by themselves.
    p.Add(S::Box, {0, .38f, -.14f}, {.40f, .38f, .055f}, soot, .01f).Carve();
    Stones(p, {-half, .01f, -.12f}, {half, top, 0}, static_cast<int>(top / .215f), .36f,
           {{-.40f, 0, 0}, {.40f, .80f, 0}}, {0xCDBFAE, 0xB8AA9C, 0xDCCDB8, 0xA89C94, 0xC9B49C, 0xBFB6AE});
    return p;
}
inline Piece TiledStove() {
    Piece p = Hearth(Plain(0xD8CDBB, .03f));
    const Material tile = Patterned(
        0x3F9A8C, 0x2A7468,
        [](V s, V) {
            const float u = Fraction(s.x / .155f + .5f) - .5f, v = Fraction(s.y / .155f) - .5f, r = Length(u, v);
            const float seam = Smooth(.455f, .475f, std::max(std::fabs(u), std::fabs(v)));
            // A ring at .55 between about .17 and .30 of a tile from its middle, under the full
            // strength of the seam. At r = .25 the result is .55, at r = .10 it is 0.
            return std::max(seam, .55f * Smooth(.30f, .27f, r) * Smooth(.17f, .20f, r));
        },
        1, .08f);
    const Material glaze = Plain(0x3F9A8C, .07f, .14f), edge = Ceramic(0xF6EFE0);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .585f, .50f, -.22f}, {.155f, .465f, .20f}, tile, .03f);
        p.Add(S::Box, {d * .60f, .09f, -.24f}, {.18f, .05f, .22f}, glaze, .03f);
    }
    p.Add(S::Box, {0, .91f, -.22f}, {.74f, .135f, .20f}, tile, .03f);
    p.Add(S::Ring, {0, .44f, -.425f}, {.40f, .04f, .37f}, edge, .030f).Turn({Quarter, 0, 0});
    // Trims the foot of the frame just above: its tube would reach down to .04, while the top of
    // the slab is at .06.
    p.Add(S::Box, {0, -.04f, -.425f}, {.5f, .10f, .1f}, edge, .001f).Carve(.01f);
    p.Add(S::Box, {0, Mantel - .075f, -.24f}, {.80f, .030f, .235f}, glaze, .028f);
    p.Add(S::Box, {0, Mantel - .030f, -.25f}, {.84f, .030f, .25f}, edge, .024f);
    MantelThings(p, 0xF6C35C, 0xE9705A);
    return p;
}
// Between stones, to cook on.
inline void SmallFire(Piece& p) {
    const Material log = Wood(0xA87648, 0x76502F), stone = Patterned(0xC9C0B6, 0xA79C92, Grit, 1, .02f);
    for (int i = 0; i < 9; ++i)
        p.Add(S::Egg, {.27f * std::cos(i * .698f), .040f, .27f * std::sin(i * .698f)}, {.075f, .050f, .060f}, stone)
            .Turn({0, i * -.698f, 0});
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {-.15f + .02f * i, .06f + .03f * (i == 2), .06f - .07f * i}, {.30f, .01f, (i - 1) * .05f}, log,
              .034f);
    Flame(p, {0, .06f, .02f}, .30f, .10f, 0xFFA836, 0xF4652C, 1.6f);
    Flame(p, {-.10f, .06f, .02f}, .22f, -.08f, 0xFFA836, 0xF4652C, 1.6f, .03f);
    Flame(p, {.10f, .06f, .02f}, .23f, .10f, 0xFFA836, 0xF4652C, 1.6f, .03f);
    // The bright flame stands in front and does not blend, unlike the two before it.
    Flame(p, {0, .06f, -.08f}, .17f, -.10f, 0xFFF6C0, 0xFFDA62, 1.8f);
    p.lights.push_back({{0, .25f, -.16f}, V{1, .52f, .20f} * 4.5f, .12f, .6f});
}
// It hangs from three poles over a small fire.
inline Piece SoupPot() {
    Piece p;
    const Material pole = Wood(0xA87648, 0x76502F), iron = Plain(0x4E4A50, .10f, .3f),
                   soup = Plain(0xF0A03C, .06f, .2f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.0944f - .5236f;  // one is behind
        // The poles start .44 from the middle but go .47 inwards, so they cross near 1.07, where
        // the rings tie them, and stick out above.
        p.Add(S::Rod, {std::cos(a) * .44f, .02f, std::sin(a) * .44f}, {std::cos(a) * -.47f, 1.12f, std::sin(a) * -.47f},
              pole, .024f);
    }
    for (float y : {1.03f, 1.07f}) p.Add(S::Ring, {0, y, 0}, All(.046f), Plain(0xD9B27A, 0), .014f);
    p.Add(S::Rod, {0, 1.0f, 0}, {0, -.20f, 0}, iron, .008f);
    Pipe(p, {{-.22f, .57f, 0}, {-.15f, .75f, 0}, {0, .80f, 0}, {.15f, .75f, 0}, {.22f, .57f, 0}}, .011f, iron);
    p.Add(S::Egg, {0, .50f, 0}, {.235f, .19f, .235f}, iron);
    // Takes the egg's top off at .59. The box is also as high as the handle and the rod, so it
    // must follow the egg directly. The pot stays solid below, and the soup is a thin disc on the
    // cut.
    p.Add(S::Box, {0, .78f, 0}, {.4f, .19f, .4f}, iron, .01f).Carve(.01f);
    p.Add(S::Ring, {0, .585f, 0}, All(.218f), iron, .020f);
    p.Add(S::Disc, {0, .585f, 0}, {.20f, .010f, .20f}, soup, .006f).Puff(.008f);
    const uint32_t roots[] = {0xF58A32, 0x7CBF5A, 0xFFF0C8};
    for (int i = 0; i < 6; ++i)
        p.Add(S::Egg, {.13f * std::cos(i * 2.2f), .598f, .11f * std::sin(i * 2.2f)}, {.030f, .018f, .026f},
              Plain(roots[i % 3], .03f));
    p.Add(S::Rod, {.09f, .58f, -.04f}, {.17f, .30f, -.03f}, Oak, .014f);
    SmallFire(p);
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {-.04f + .03f * std::sin(i * .9f), .68f + i * .055f, .04f}, {.028f + .005f * i, .055f, .028f},
              Steam)
            .Blend(i > 0 ? .04f : 0);
    return p;
}
// On an iron ring with three legs, over a small fire.
inline Piece OnFire(const Piece& pot) {
    Piece p;
    const Material iron = Plain(0x4E4A50, .10f, .3f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.0944f - .5236f;  // one is behind
        p.Add(S::Rod, {std::cos(a) * .36f, .01f, std::sin(a) * .36f}, {std::cos(a) * -.12f, .40f, std::sin(a) * -.12f},
              iron, .020f);
    }
    p.Add(S::Ring, {0, .41f, 0}, All(.24f), iron, .020f);
    // At .09 from the middle the ring is .2225 wide to each side, so bars of .22 just meet it.
    for (float z : {-.09f, .09f}) p.Add(S::Rod, {-.22f, .41f, z}, {.44f, 0, 0}, iron, .014f);
    SmallFire(p);
    // The bars end at .424, so a pot whose foot is at its origin stands on them.
    return Put(p, pot, {0, .425f, 0}), p;
}

}  // namespace rooms
