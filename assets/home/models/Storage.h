// Cupboards, shelves and books.
#pragma once

#include "home/models/Kitchen.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Trinkets.h"

namespace rooms {

// Builds furniture for storing things, and small things to lie in it, from boxes, discs, rods and
// other simple shapes. The functions fill a Piece of their own, or one handed in, and larger ones
// Put smaller ones into theirs: Book goes into RowOfBooks, and that into ArchedBookcase and
// ReadingNook. Fronts are towards negative z, and what stands against a wall has its back near z
// 0. Order counts within a Piece, as a Carve follows the solid that it hollows. Sizes that look
// random come from an index, so that each build gives the same result.
inline Piece Book(uint32_t colour, V half) {
    Piece p;
    // The middle of the book is at the origin, so whoever puts it on a shelf lifts it by its half
    // height and moves it by its half thickness, as the callers do with `floor + tall` and `x +
    // thick`.
    p.Add(S::Box, {}, half, Patterned(colour, 0xFFE3A8, Spine, 1, .03f), .008f);
    return p;
}
inline Piece LittleGlobe() {
    Piece p;
    const Pattern lands = [](V, V p) { return Smooth(.5f, .55f, Noise(p * 22)); };
    p.Add(S::Egg, {0, .105f}, All(.068f), Patterned(0x5FB0DD, 0x8CCB78, lands, 1, .05f));
    // Add hands back the new shape and not the Piece, so the comma adds the foot first and then
    // returns `p`.
    return p.Add(S::Disc, {0, .02f}, {.045f, .02f, .045f}, Brass, .006f).Tip(.015f), p;
}
// A low cupboard with doors of cane, and a record that plays on it.
inline Piece Sideboard(const Material& wood, float half) {
    Piece p;
    p.Add(S::Box, {0, .42f, -.24f}, {half, .24f, .22f}, wood, .03f);
    for (int d = -1; d <= 1; d += 2) {
        // Doors grow with `half`: each spans from .05 to .93 of it, so with half = .8 from .040 to
        // .744. The knobs stay .045 from the middle whatever the width.
        p.Add(S::Box, {d * half * .49f, .42f, -.465f}, {half * .44f, .19f, .012f}, Patterned(0xF3D7A6, 0xD2A466, Cane),
              .008f);
        p.Add(S::Ring, {d * half * .49f, .42f, -.470f}, {half * .44f, .015f, .19f}, wood, .018f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .045f, .42f, -.495f}, All(.02f), Brass);
        for (float z : {-.08f, -.40f})
            p.Add(S::Disc, {d * (half - .10f), .09f, z}, {.018f, .10f, .018f}, wood, .008f).Tip(.030f);
    }
    return p;
}
// A board with two bent brackets. Its origin is at the wall, halfway through the thickness of the
// board, so things on it stand .020 above the origin; Shelf adds that when it places plates and
// ivy.
inline Piece WallShelf(const Material& wood, float half) {
    Piece p;
    p.Add(S::Box, {0, 0, -.13f}, {half, .020f, .13f}, wood, .014f);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * half * .7f, -.02f, -.20f}, {d * half * .7f, -.10f, -.12f}, {d * half * .7f, -.18f, -.02f}}, .014f,
             Brass);
    return p;
}
// Three drawers in a painted chest under a wooden top. Their middles are .25 apart and their
// fronts .21 high, which leaves .04 between them: the lowest ends at .345 and the next begins at
// .385. A fourth would need a taller body, as the third already ends at .845 and the body at .88.
inline Piece Drawers(const Material& wood, const Material& paint, float half) {
    Piece p;
    p.Add(S::Box, {0, .50f, -.25f}, {half, .38f, .23f}, paint, .035f);
    p.Add(S::Box, {0, .90f, -.25f}, {half + .03f, .024f, .26f}, wood, .018f);
    for (int i = 0; i < 3; ++i) {
        p.Add(S::Box, {0, .24f + i * .25f, -.485f}, {half - .05f, .105f, .016f}, paint, .014f);
        for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * half * .45f, .24f + i * .25f, -.520f}, All(.024f), Brass);
    }
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * (half - .07f), .06f, -.42f}, {.020f, .07f, .020f}, wood, .008f).Tip(.034f);
    return p;
}
// To sit at in the morning: bent legs, a frill, and a seat with a cushion.
inline Piece DressingTable(const Material& paint, const Material& cloth) {
    Piece p;
    constexpr float half = .50f, top = .80f;
    p.Add(S::Box, {0, top, -.25f}, {half + .03f, .024f, .26f}, paint, .020f);
    p.Add(S::Disc, {0, top, -.43f}, {.34f, .024f, .13f}, paint, .016f).Blend(.03f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .355f, .675f, -.25f}, {.140f, .105f, .215f}, paint, .022f);
        p.Add(S::Box, {d * .355f, .675f, -.468f}, {.115f, .078f, .014f}, paint, .012f).Puff(.010f);
        p.Add(S::Ring, {d * .355f, .675f, -.486f}, {.085f, .02f, .050f}, Brass, .006f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .355f, .675f, -.500f}, All(.022f), Brass);
        for (float z : {-.08f, -.43f})
            Pipe(p,
                 {{d * .44f, .60f, z}, {d * .495f, .42f, z - .02f}, {d * .440f, .16f, z}, {d * .475f, .025f, z - .02f}},
                 .040f, paint, .024f);
    }
    p.Add(S::Box, {0, .705f, -.26f}, {.23f, .070f, .20f}, paint, .02f);
    p.Add(S::Rod, {-.05f, .705f, -.475f}, {.10f, 0, 0}, Brass, .011f);
    // The seat
    p.Add(S::Disc, {0, .40f, -.50f}, {.215f, .060f, .185f}, cloth, .055f).Puff(.025f);
    p.Add(S::Disc, {0, .32f, -.50f}, {.225f, .055f, .195f}, Cloth(0xFFF6E6, 0xF0DCC8), .02f).Tip(.205f).Wave(.012f, 9);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {d * .14f, .28f, -.58f}, {d * .05f, -.26f, -.03f}, paint, .026f).Tip(.017f);
    p.Add(S::Egg, {0, .472f, -.50f}, {.020f, .010f, .020f}, Brass);
    // What one needs: scent, a brush, a box with beads
    constexpr float y = top + .024f;
    const Material glass = Plain(0xF9A9B8, .10f, .08f);
    // `y` is the upper face of the table, .80 + .024. What stands on it adds its own half height
    // to that, as this bottle does with .065.
    p.Add(S::Egg, {-.34f, y + .065f, -.25f}, {.070f, .065f, .055f}, glass);
    p.Add(S::Disc, {-.34f, y + .145f, -.25f}, {.022f, .030f, .022f}, Brass, .008f);
    p.Add(S::Rod, {-.34f, y + .155f, -.25f}, {.09f, .012f, -.02f}, Brass, .009f);
    p.Add(S::Egg, {-.215f, y + .165f, -.28f}, All(.036f), Cloth(0xE98E9A, 0xD9788A));
    p.Add(S::Disc, {-.17f, y + .075f, -.18f}, {.040f, .075f, .040f}, Plain(0x8FB4EC, .10f, .08f), .016f).Tip(.026f);
    p.Add(S::Egg, {-.17f, y + .180f, -.18f}, All(.030f), Brass);
    p.Add(S::Egg, {.04f, y + .022f, -.36f}, {.075f, .020f, .042f}, Brass).Turn({0, .4f, 0});
    p.Add(S::Rod, {.09f, y + .020f, -.38f}, {.11f, 0, -.045f}, Brass, .013f);
    p.Add(S::Box, {.30f, y + .045f, -.24f}, {.105f, .045f, .075f}, Plain(0x8A6CC0, .05f, .2f), .016f);
    p.Add(S::Box, {.30f, y + .140f, -.170f}, {.105f, .055f, .014f}, Plain(0x8A6CC0, .05f, .2f), .012f)
        .Turn({-.25f, 0, 0});
    for (int i = 0; i < 12; ++i) {
        // A string of beads that spills out of the box. It moves forward between t .4 and .8 and
        // drops from .55 on, so that it passes over the edge. Its height goes from y + .095, just
        // above the upper face of the box at y + .090, down to y + .020. Dividing by 11 lets the
        // last of the twelve beads reach t = 1.
        const float t = i / 11.f;
        p.Add(S::Egg, {.23f + .15f * t, y + .095f - .075f * Smooth(.55f, 1, t), -.25f - .11f * Smooth(.4f, .8f, t)},
              All(.017f), Plain(0xFFF8EE, .12f, .12f));
    }
    return p;
}
// Everything is stacked along the middle with fixed heights: the rim ends at .110, there the leg
// starts and rises to .185, into the skirt at .190, and body and head follow. If the box gets
// higher, all that stands on it has to be lifted too.
inline Piece MusicBox() {  // a dancer turns on it
    Piece p;
    const Material box = Plain(0xE98EA4, .06f, .2f), skin = Plain(0xFFDCC0, 0), tulle = Plain(0xFFF0F4, .02f);
    p.Add(S::Box, {0, .050f, 0}, {.135f, .050f, .100f}, box, .018f);
    p.Add(S::Box, {0, .100f, 0}, {.140f, .010f, .105f}, Brass, .008f);
    p.Add(S::Box, {0, .205f, .105f}, {.135f, .100f, .014f}, box, .012f).Turn({.12f, 0, 0});
    p.Add(S::Box, {0, .205f, .082f}, {.105f, .075f, .008f}, Plain(0xBFE0F4, .10f, .08f), .005f).Turn({.12f, 0, 0});
    p.Add(S::Rod, {0, .11f, 0}, {0, .075f, 0}, skin, .009f);
    p.Add(S::Disc, {0, .190f, 0}, {.072f, .012f, .072f}, tulle, .010f).Tip(.030f);
    p.Add(S::Rod, {0, .20f, 0}, {0, .040f, 0}, tulle, .020f).Tip(.016f);
    p.Add(S::Egg, {0, .282f, 0}, All(.028f), skin);
    p.Add(S::Egg, {0, .300f, .006f}, {.027f, .018f, .026f}, Plain(0x8A5636, 0)),
        p.Add(S::Egg, {0, .322f, .006f}, All(.012f), Plain(0x8A5636, 0));
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .016f, .245f, 0}, {d * .055f, .290f, 0}, {d * .020f, .350f, 0}}, .008f, skin);
    return p;
}
// It has a belly, three drawers and moons to open them by.
inline Piece MoonChest(const Material& lacquer) {
    Piece p;
    const Material marble = Plain(0xFFF6EA, .06f, .2f);
    Material night = lacquer;
    // `night` is a copy of the lacquer with stars added: it keeps what else the lacquer has for
    // the drawers, while `lacquer` itself stays as it is for the body. Stars appear only where g.y
    // is within .08 of 0; beyond that the pattern gives 0.
    night.second = Colour(0xFCDE88), night.scale = .75f;
    night.pattern = [](V, V g) { return std::fabs(g.y) < .08f ? Stars({g.x, .15f + g.y}, g) : 0; };
    // The Pad is 1.24 deep, and the carving below keeps only a slice of it, from z -.47 to -.02.
    // So the sides bulge while front and back are flat. The last cut takes off what lies above
    // .87, and the marble slab covers that face.
    p.Add(S::Pad, {0, .49f, -.25f}, {.515f, .47f, .62f}, lacquer);
    for (float z : {-.97f, .48f}) p.Add(S::Box, {0, .49f, z}, {.6f, .6f, .5f}, lacquer, .03f).Carve(.02f);
    p.Add(S::Box, {0, 1.07f, -.25f}, {.6f, .20f, .5f}, lacquer, .01f).Carve();
    const float halves[] = {.445f, .485f, .445f};
    for (int i = 0; i < 3; ++i) {
        const V at{0, .235f + .235f * i, -.475f};
        p.Add(S::Box, at, {halves[i] - .055f, .098f, .022f}, night, .020f).Puff(.022f);
        for (int d = -1; d <= 1; d += 2) {
            const V moon = at + V{d * halves[i] * .50f, 0, -.042f};
            p.Add(S::Disc, moon, {.045f, .011f, .045f}, Brass, .008f).Turn({Quarter, 0, 0});
            // A smaller disc, moved by .022 and .014, is carved out of the first to leave a
            // crescent. It is moved .026 in all, and .036 + .026 is more than .045, so it breaks
            // through the rim on the side towards the middle of the drawer. It needs the same turn
            // as the first.
            p.Add(S::Disc, moon + V{d * -.022f, .014f}, {.036f, .03f, .036f}, Brass, .004f)
                .Turn({Quarter, 0, 0})
                .Carve(.003f);
        }
    }
    p.Add(S::Box, {0, .865f, -.26f}, {.485f, .030f, .265f}, marble, .026f);
    for (int d = -1; d <= 1; d += 2)
        for (float z : {-.10f, -.42f})
            Pipe(p, {{d * .36f, .13f, z}, {d * .42f, .08f, z - .03f}, {d * .40f, .030f, z - .05f}}, .042f, Brass,
                 .030f);
    return p;
}
// Two boards on a wall, with plates, mugs and some green. The lower board is at the origin.
struct Crockery {
    // Shelf takes plates by an index modulo 4, and PlateRack uses all four in its lower row, so
    // the number of plates must stay 4 unless both are changed. Both also read the two mugs by
    // index.
    uint32_t plates[4], mugs[2], pot;
};
constexpr Crockery Colourful{{0x6FB5A8, 0xF4EBDD, 0xE9705A, 0x5C93D6}, {0xE9705A, 0xF6C35C}, 0xF08A6E},
    Blue{{0x5C93D6, 0xFFFAF0, 0x3F6CB8, 0xA9CCF0}, {0x3F6CB8, 0xFFFAF0}, 0x5C93D6};
inline Piece Shelf(const Material& wood, const Crockery& ware = Colourful) {
    Piece p;
    for (int row = 0; row < 2; ++row) {
        const float y = row * .42f;
        Put(p, WallShelf(wood, .58f), {0, y});
        // In the lower row the plates stand at x -.42, -.22 and -.02 and leave the right to the
        // mugs; the upper row is moved by .42, which frees the left for the ivy. Colours move on
        // by one from row to row: 0, 1, 2 and then 1, 2, 3.
        for (int i = 0; i < 3; ++i)
            Put(p, Plate(ware.plates[(i + row) % 4], .105f + .012f * (i & 1)),
                {-.42f + i * .20f + (row ? .42f : 0), y + .02f, -.08f});
    }
    Put(p, Ivy(Ceramic(ware.pot), Leafy(0xA8DC78, 0x4C9F55), .40f), {-.36f, .44f, -.14f}, {}, .85f);
    for (int i = 0; i < 2; ++i) {
        const Material glaze = Ceramic(ware.mugs[i]);
        const float x = .28f + i * .18f - .02f;
        p.Add(S::Disc, {x, .075f, -.15f}, {.055f, .057f, .055f}, glaze, .016f);
        p.Add(S::Ring, {x + .065f, .075f, -.15f}, All(.029f), glaze, .010f).Turn({Quarter, 0, 0});
    }
    return p;
}
// Plates in a row behind bars, under a scalloped edge, and cups on hooks.
inline Piece PlateRack(const Material& paint, const Crockery& ware) {
    Piece p;
    constexpr float half = .57f, top = .60f;
    p.Add(S::Box, {0, .30f, -.012f}, {half, .29f, .012f}, paint, .005f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * half, .31f, -.12f}, {.022f, .32f, .115f}, paint, .016f);
        p.Add(S::Disc, {d * half, -.02f, -.075f}, {.085f, .022f, .085f}, paint, .012f)
            .Turn({0, 0, Quarter})
            .Blend(.03f);
    }
    // The boards have their upper faces at .018 and .328, and these are the heights at which the
    // two rows of plates are put below.
    for (float y : {0.f, .31f}) p.Add(S::Box, {0, y, -.12f}, {half, .018f, .115f}, paint, .012f);
    p.Add(S::Box, {0, top + .03f, -.13f}, {half + .055f, .026f, .150f}, paint, .020f);
    for (int i = 0; i < 10; ++i)
        p.Add(S::Disc, {-.513f + .114f * i, top, -.245f}, {.056f, .012f, .056f}, paint, .008f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 4; ++i) Put(p, Plate(ware.plates[i], .128f), {-.41f + .273f * i, .018f, -.05f});
    for (int i = 0; i < 5; ++i) Put(p, Plate(ware.plates[(i + 2) % 4], .105f), {-.44f + .22f * i, .328f, -.05f});
    for (int row = 0; row < 2; ++row) {  // the bars
        // A Rod takes its start and the way from there, not its end; hence 2 * half for a bar that
        // begins at -half.
        p.Add(S::Rod, {-half, row ? .42f : .12f, -.205f}, {2 * half, 0, 0}, paint, .010f);
        for (int i = -2; i <= 2; ++i)
            p.Add(S::Rod, {i * .19f + (row ? .015f : 0), .015f + row * .31f, -.205f}, {0, row ? .27f : .29f, 0}, paint,
                  .008f);
    }
    for (int i = 0; i < 5; ++i) {
        // Read from the left: cups 1 and 3 get the second mug colour, cup 2 that of the pot, and
        // cups 0 and 4 the first mug colour, so the row is symmetrical.
        const Material glaze = Ceramic(i & 1 ? ware.mugs[1] : i % 4 ? ware.pot : ware.mugs[0]);
        const V at{-.40f + .20f * i, -.125f, -.125f};
        p.Add(S::Ring, at + V{0, .085f}, All(.022f), Brass, .006f).Turn({Quarter, 0, 0});
        p.Add(S::Disc, at - V{.012f}, {.038f, .048f, .038f}, glaze, .012f).Tip(.056f).Turn({0, 0, .55f});
        p.Add(S::Ring, at + V{.030f, .040f}, All(.027f), glaze, .009f).Turn({Quarter, 0, 0});
    }
    return p;
}
// The good china, behind glass and in a good light, over drawers with spices.
inline Piece ChinaCabinet(const Material& paint) {
    Piece p;
    constexpr float half = .57f;
    const Material lining = Glowing(0xF9DDB0, 0xFFF4D8, .80f);
    // The origin isn't at the foot here: the body reaches from -.13 to .62 and the board under it
    // down to -.155, so whoever places the cabinet needs that much room below.
    p.Add(S::Box, {0, .245f, -.13f}, {half, .375f, .125f}, paint, .02f);
    for (int d = -1; d <= 1; d += 2) {  // two doors with round heads
        p.Add(S::Box, {d * .278f, .235f, -.20f}, {.222f, .175f, .165f}, lining, .01f).Carve();
        // The round head of a door: once the Disc is turned upright, its third number, .105, is
        // its half height. Its middle is at .410, where the Box before it ends (.235 + .175), and
        // the panes at the end of the function repeat both shapes.
        p.Add(S::Disc, {d * .278f, .410f, -.20f}, {.222f, .165f, .105f}, lining, .01f).Turn({Quarter, 0, 0}).Carve();
    }
    p.Add(S::Box, {0, .635f, -.145f}, {half + .05f, .026f, .165f}, paint, .020f);
    p.Add(S::Disc, {0, .665f, -.16f}, {.30f, .13f, .095f}, paint, .02f).Turn({Quarter, 0, 0});  // a crown
    p.Add(S::Egg, {0, .695f, -.30f}, {.045f, .034f, .018f}, Brass);
    p.Add(S::Box, {0, -.135f, -.14f}, {half + .03f, .020f, .150f}, paint, .016f);
    for (int i = 0; i < 4; ++i) {
        p.Add(S::Box, {-.408f + .272f * i, -.030f, -.258f}, {.120f, .058f, .014f}, Oak, .012f);
        p.Add(S::Egg, {-.408f + .272f * i, -.030f, -.283f}, All(.018f), Brass);
    }
    const uint32_t china[] = {0xF08AA0, 0x5C93D6, 0xF6C35C, 0x6FB5A8};
    for (int d = -1; d <= 1; d += 2) {
        const float x = d * .278f;
        p.Add(S::Box, {x, .270f, -.12f}, {.222f, .010f, .085f}, Oak, .006f);
        for (int i = -1; i <= 1; ++i)
            Put(p, Plate(i ? 0xFFFDF8 : china[d < 0 ? 0 : 1], i ? .066f : .088f),
                {x + i * .125f + .020f, .280f, -.05f});
        for (int i = 0; i < 2; ++i) {  // cups, and a pot
            const V at{x + d * (.02f + .120f * i) + .010f, .062f, -.13f};
            // Without the 2, d = -1 and i = 0 would give a negative index. As it stands, the left
            // side takes colours 1 and 2, the right side 3 and 0.
            const Material glaze = Ceramic(china[(d + 2 + i) % 4]);
            p.Add(S::Disc, at + V{0, .008f}, {.060f, .007f, .060f}, glaze, .006f);
            p.Add(S::Disc, at + V{0, .052f}, {.032f, .040f, .032f}, Ceramic(0xFFFDF8), .010f).Tip(.050f);
            p.Add(S::Ring, at + V{0, .062f}, All(.044f), glaze, .007f);
        }
        // The pot is a Piece of its own, so that Put can turn it as a whole. On the left it gets
        // half a turn, and thus both spouts point outwards, to the cups.
        Piece pot;
        pot.Add(S::Egg, {0, .070f, 0}, {.072f, .068f, .062f}, Ceramic(china[d < 0 ? 2 : 0]));
        pot.Add(S::Rod, {.05f, .06f, 0}, {.065f, .060f, 0}, Ceramic(china[d < 0 ? 2 : 0]), .018f)
            .Tip(.010f)
            .Blend(.015f);
        pot.Add(S::Egg, {0, .145f, 0}, All(.015f), Brass);
        Put(p, pot, {x - d * .125f + .010f, .062f, -.13f}, {0, d < 0 ? 3.1416f : 0, 0});
        p.Add(S::Box, {x, .235f, -.252f}, {.222f, .175f, .004f}, Glass(0xF2FAFF, .94f), .003f);
        p.Add(S::Disc, {x, .410f, -.252f}, {.222f, .004f, .105f}, Glass(0xF2FAFF, .94f), .003f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {x, .062f, -.258f}, {0, .45f, 0}, paint, .010f);
        p.Add(S::Egg, {d * .032f, .26f, -.272f}, All(.018f), Brass);
    }
    return p;
}
inline const Material Wicker = Wood(0xDDAA6A, 0xB07B42), Linen = Cloth(0xFFF4E0, 0xF0DFC4);
// Woven, with a cloth lining that is folded over its edge.
inline Piece Basket(const Material& wicker, const Material& lining, float radius = .30f, float height = .40f) {
    Piece p;
    // One row for each full .05 of height, so eight for the default of .40. A height below .05
    // gives no rows, and then the division by `rows` in the loop is never reached. The number of
    // posts has to be even, or strands would crowd together where a row closes.
    const int rows = static_cast<int>(height / .05f), posts = 22;
    const float foot = radius * .82f;
    p.Add(S::Disc, {0, height / 2, 0}, {foot, height / 2, foot}, wicker, .03f).Tip(radius);
    p.Add(S::Disc, {0, height, 0}, {radius * .8f, height * .7f, radius * .8f}, lining, .02f).Tip(radius * .93f).Carve();
    for (int row = 0; row < rows; ++row) {
        const float y = (row + .5f) * height / rows, r = Mix(foot, radius, y / height) + .004f;
        for (int i = row & 1; i < posts; i += 2) {  // each strand shows before every other post
            // A strand is .6 r long and the strands of a row follow each other every .571 r, so
            // they just overlap. Turned by Quarter - a, its long side follows the circle.
            const float a = i * 6.2832f / posts;
            if (std::sin(a) < .3f)  // the back is never seen
                p.Add(S::Egg, {std::cos(a) * r, y, std::sin(a) * r}, {6.6f * r / posts, .031f, .024f}, wicker)
                    .Turn({0, Quarter - a, 0});
        }
    }
    p.Add(S::Ring, {0, height - .005f, 0}, All(radius + .005f), lining, .030f);
    p.Add(S::Disc, {0, height - .05f, 0}, {radius + .008f, .045f, radius + .008f}, lining, .012f).Tip(radius + .026f);
    // The folded edge above is a full disc, added after the basket was hollowed, so it has to be
    // opened in its turn.
    p.Add(S::Disc, {0, height, 0}, {radius * .88f, .15f, radius * .88f}, lining, .01f).Carve(.01f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * (radius + .03f), height - .02f, 0}, {.055f, .05f, .065f}, wicker, .016f)
            .Turn({Quarter, 0, 0});
    return p;
}
// An owl that looks to the front and sits almost at the origin, with its lowest point at -.005.
// Library and ReadingNook put it among books, and OwlClock builds on it 1.9 times as large, so a
// change to its shape can leave the clock's dial out of place.
inline Piece OwlBookend(uint32_t feathers) {
    Piece p;
    const Material brown = Plain(feathers, .04f, .3f);
    p.Add(S::Egg, {0, .085f, 0}, {.075f, .09f, .065f}, brown);
    p.Add(S::Egg, {0, .165f, 0}, {.070f, .055f, .058f}, brown).Blend(.02f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .040f, .19f, 0}, {d * .022f, .045f, 0}, brown, .020f).Tip(.007f).Blend(.01f);
        p.Add(S::Egg, {d * .030f, .172f, -.048f}, {.029f, .029f, .014f}, Cream);
        p.Add(S::Egg, {d * .027f, .172f, -.062f}, {.014f, .015f, .006f}, Dark);
    }
    p.Add(S::Egg, {0, .150f, -.060f}, {.010f, .014f, .012f}, Plain(0xF6B93E));
    p.Add(S::Egg, {0, .075f, -.030f}, {.050f, .060f, .042f}, Cream);
    return p;
}
// Shelves over a cupboard, and a ladder for whoever can't wait.
inline Piece Library(const Material& wood, const Material& rungs) {
    Piece p;
    constexpr float half = .74f, top = 2.16f, deep = .16f;
    p.Add(S::Box, {0, 1.10f, -.02f}, {half, 1.08f, .012f}, wood, .004f);
    p.Add(S::Box, {0, .30f, -.20f}, {half + .03f, .26f, .20f}, wood, .02f);
    p.Add(S::Box, {0, .04f, -.19f}, {half + .01f, .04f, .18f}, wood, .01f);
    p.Add(S::Box, {0, .575f, -.22f}, {half + .06f, .022f, .23f}, wood, .016f);
    // Uprights and cupboard doors share this loop as both come in threes, but with their own
    // steps: .74 for the uprights, .495 for the doors. The knob is on the right of the left and
    // middle doors and on the left of the right one.
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Box, {i * half, 1.36f, -deep}, {.028f, .79f, deep}, wood, .014f);
        p.Add(S::Box, {i * .495f, .31f, -.405f}, {.228f, .20f, .014f}, wood, .012f);
        p.Add(S::Ring, {i * .495f, .31f, -.420f}, {.165f, .02f, .14f}, wood, .012f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {i * .495f + (i < 1 ? .19f : -.19f), .31f, -.435f}, All(.022f), Brass);
    }
    for (int i = 1; i < 4; ++i) p.Add(S::Box, {0, .59f + i * .51f, -deep}, {half, .020f, deep - .005f}, wood, .01f);
    p.Add(S::Box, {0, top, -deep}, {half + .07f, .035f, deep + .04f}, wood, .022f);
    p.Add(S::Box, {0, top + .05f, -deep}, {half + .03f, .03f, deep + .01f}, wood, .015f);
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A, 0x8A5FA8};
    for (int row = 0; row < 3; ++row)
        for (int side = 0; side < 2; ++side) {
            // The lowest row stands on the cupboard, whose upper face is at .575 + .022 = .597.
            // The others stand on boards that are .020 thick either way: for row 1 that is .59 +
            // .51 + .020 = 1.12, the same as .61 + .51.
            const float floor = (row ? .61f : .597f) + row * .51f, end = side ? half - .03f : -.03f;
            float x = side ? .032f : -half + .032f;
            for (int j = 0; x < end - .035f; ++j) {
                const int k = row * 11 + side * 17 + j;
                // These are halves: a book is .048 to .076 thick and .29 to .40 high, which fits
                // the .47 between two boards. Fraction scatters the sizes, but the same k always
                // gives the same book.
                const float thick = .024f + .014f * Fraction(k * .619f), tall = .145f + .055f * Fraction(k * .383f);
                // `%` and `*` go from left to right, so the special place is j = 5, 3 or 1 when
                // (row + side) % 3 is 0, 1 or 2. It is passed over unless more than .2 is left. On
                // the lowest shelf at the right the owl gets it, on the topmost at the right a
                // plant, elsewhere a pile of books.
                if (j == 5 - (row + side) % 3 * 2 && x < end - .2f) {  // a pile that lies, or something nice
                    const V at{x + .10f, floor, -.19f};
                    if (row == 0 && side == 1)
                        Put(p, OwlBookend(0xC98A55), at, {0, .15f, 0}, 1.15f);
                    else if (row == 2 && side == 1) {
                        Put(p, Pot(Ceramic(0xF4EBDD), .075f, .11f), at);
                        for (int i = 0; i < 11; ++i)
                            Leaf(p, at + V{0, .10f}, i * 2.4f, .35f + .10f * i, .065f, Leafy(0x9AD65A, 0x2F8B4A), .4f,
                                 .25f);
                    } else
                        Put(p, BookPile({colours[k % 8], colours[(k + 3) % 8], colours[(k + 5) % 8]}, .085f), at);
                    x += .21f;
                    continue;
                }
                // The book that ends within .06 of the end of the row leans by .10 towards the
                // ones before it.
                const bool last = x + 2 * thick > end - .06f;
                Put(p, Book(colours[(k * 5 + row * 3) % 8], {thick, tall, .11f}), {x + thick, floor + tall, -.19f},
                    {0, 0, last ? .10f : 0});
                x += 2 * thick + .003f;
            }
        }
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {-.42f + d * .15f, .02f, -.80f}, {0, 2.0f, .42f}, rungs, .022f);
    // The rungs follow the rails: these come .42 nearer to the shelves over a height of 2.0, and
    // the rungs .063 for each .30, which is the same slope of .21.
    for (int i = 0; i < 6; ++i) p.Add(S::Rod, {-.57f, .26f + i * .30f, -.75f + i * .063f}, {.30f, 0, 0}, rungs, .017f);
    return p;
}
// Books from one end to the other, with something nice in between where `j` says so.
inline void RowOfBooks(Piece& p, V from, float length, int seed, float high = .145f, float deep = .11f) {
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A, 0x8A5FA8};
    float x = 0;
    for (int j = 0; x < length - .035f; ++j) {
        // `seed` must not be negative, since it goes into the index of a colour. It also picks the
        // sizes, so the same seed with the same measures repeats a row.
        const int k = seed + j;
        const float thick = .024f + .014f * Fraction(k * .619f), tall = high + .055f * Fraction(k * .383f);
        // `from` is the lower left end, and a book that would pass `length` isn't placed: the loop
        // ends when no more than .035 is left, and this test stops a thicker book that no longer
        // fits.
        if (x + 2 * thick > length) break;
        const bool last = x + 2 * thick > length - .06f;
        Put(p, Book(colours[(k * 5 + seed) % 8], {thick, tall, deep}), from + V{x + thick, tall},
            {0, 0, last ? .10f : 0});
        x += 2 * thick + .003f;
    }
}
// A round head, panes of colour behind the books, and two doors below.
inline Piece ArchedBookcase(const Material& paint, const Material& inside) {
    Piece p;
    constexpr float half = .71f, in = .635f, spring = 1.50f;
    p.Add(S::Box, {0, .78f, -.17f}, {half, .74f, .17f}, paint, .02f);
    // Body and round head are blended into one before the two carvings, which repeat the pair of
    // Box and Disc at a smaller size, with `in` for `half`. The cuts reach back to z -.03, so a
    // back of .03 remains.
    p.Add(S::Disc, {0, spring, -.17f}, {half, .17f, half}, paint, .02f).Turn({Quarter, 0, 0}).Blend(.004f);
    p.Add(S::Box, {0, 1.06f, -.22f}, {in, .45f, .19f}, inside, .01f).Carve();
    p.Add(S::Disc, {0, spring, -.22f}, {in, .19f, in}, inside, .01f).Turn({Quarter, 0, 0}).Carve();
    p.Add(S::Box, {0, .30f, -.21f}, {half + .03f, .27f, .21f}, paint, .02f);
    p.Add(S::Box, {0, .05f, -.20f}, {half + .05f, .05f, .21f}, paint, .02f);
    p.Add(S::Box, {0, .590f, -.22f}, {half + .065f, .026f, .24f}, Oak, .018f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .345f, .335f, -.425f}, {.315f, .195f, .016f}, paint, .012f);
        p.Add(S::Ring, {d * .345f, .335f, -.442f}, {.245f, .09f, .130f}, paint, .013f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .060f, .335f, -.462f}, All(.024f), Brass);
        p.Add(S::Disc, {d * .675f, spring - .02f, -.345f}, {.055f, .020f, .055f}, paint, .014f).Turn({Quarter, 0, 0});
    }
    // These are the upper faces on which things stand. The first belongs to the cupboard top, .590
    // + .026, so the loop below starts at 1.
    const float floors[] = {.616f, 1.06f, 1.50f, 1.86f};
    for (int i = 1; i < 4; ++i) {
        // Boards under the arch have to be shorter: half their width is one leg of a right
        // triangle with `in` as its long side. At 1.86, `up` is .36 and `wide` is .523; for the
        // boards at or below 1.50, max gives 0 and `wide` is the full .635.
        const float up = std::max(0.f, floors[i] - spring), wide = std::sqrt(in * in - up * up);
        p.Add(S::Box, {0, floors[i] - .018f, -.19f}, {wide, .018f, .14f}, paint, .010f);
    }
    for (int i = -2; i <= 2; ++i)  // a shell at the top
        p.Add(S::Rod, {i * .014f, spring + half - .05f, -.345f}, {i * .032f, .088f - .009f * i * i, 0}, Brass, .017f)
            .Blend(i > -2 ? .004f : 0);
    RowOfBooks(p, {-.60f, floors[0], -.19f}, .52f, 3);
    RowOfBooks(p, {.18f, floors[0], -.19f}, .42f, 19);
    Put(p, LittleGlobe(), {.045f, floors[0], -.20f});
    RowOfBooks(p, {-.24f, floors[1], -.19f}, .80f, 7);
    Put(p, Ivy(Ceramic(0xF08A6E), Leafy(0xA8DC78, 0x4C9F55), .38f), {-.44f, floors[1], -.22f}, {}, .85f);
    // `high` is lower here: with the usual .145 a book could be .40 tall, and there is only .324
    // up to the board above.
    RowOfBooks(p, {-.56f, floors[2], -.19f}, .50f, 23, .115f);
    Put(p, BookPile({0xE9705A, 0xF3E3C6, 0x4F86D9}, .10f), {.10f, floors[2], -.20f});
    RowOfBooks(p, {.26f, floors[2], -.19f}, .28f, 31, .110f);
    p.Add(S::Egg, {-.16f, floors[3] + .085f, -.19f}, {.085f, .085f, .075f}, Ceramic(0x5C93D6));
    p.Add(S::Disc, {-.16f, floors[3] + .175f, -.19f}, {.032f, .030f, .032f}, Ceramic(0x5C93D6), .01f)
        .Tip(.045f)
        .Blend(.02f);
    RowOfBooks(p, {.00f, floors[3], -.19f}, .24f, 41, .080f, .09f);
    return p;
}
// Somebody has left a place among the books, with a lamp and a cushion. It has been found at once.
inline Piece ReadingNook(const Material& wood, const Material& velvet) {
    Piece p;
    constexpr float half = .75f, top = 2.14f, seat = .42f, nook = .40f;
    p.Add(S::Box, {0, 1.07f, -.18f}, {half, 1.05f, .18f}, wood, .02f);
    const Material inside = Plain(0x5C3B2A, .02f), glow = Patterned(0x4E7C68, 0x6E9C84, Stripes, .35f);
    for (int d = -1; d <= 1; d += 2)  // room for books on both sides, and above
        p.Add(S::Box, {d * .575f, 1.02f, -.24f}, {.135f, .50f, .20f}, inside, .008f).Carve();
    p.Add(S::Box, {0, 1.82f, -.24f}, {.71f, .235f, .20f}, inside, .008f).Carve();
    p.Add(S::Box, {0, .82f, -.26f}, {nook, .36f, .23f}, glow, .01f).Carve();
    p.Add(S::Disc, {0, 1.12f, -.26f}, {nook, .23f, nook}, glow, .01f).Turn({Quarter, 0, 0}).Carve();
    p.Add(S::Box, {0, .05f, -.25f}, {half + .01f, .05f, .25f}, wood, .016f);
    p.Add(S::Box, {0, .22f, -.26f}, {half + .02f, .19f, .26f}, wood, .022f);
    p.Add(S::Box, {0, seat, -.27f}, {half + .05f, .024f, .29f}, wood, .018f);
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Box, {i * .495f, .225f, -.525f}, {.225f, .125f, .014f}, wood, .012f);
        p.Add(S::Rod, {i * .495f - .05f, .225f, -.560f}, {.10f, 0, 0}, Brass, .012f);
    }
    p.Add(S::Box, {0, top, -.20f}, {half + .06f, .036f, .23f}, wood, .024f);
    p.Add(S::Box, {0, top + .055f, -.19f}, {half + .02f, .030f, .20f}, wood, .016f);
    // Seven blocks at steps of .44 along a circle of .425, which is .187 from one to the next;
    // they are .196 long, so that they overlap. Each is turned back by its own angle to follow the
    // curve.
    for (int i = -3; i <= 3; ++i)  // an arch over the seat
        p.Add(S::Box, {std::sin(i * .44f) * .425f, 1.12f + std::cos(i * .44f) * .425f, -.365f}, {.098f, .028f, .020f},
              wood, .014f)
            .Turn({0, 0, i * -.44f});
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .425f, .80f, -.365f}, {.026f, .36f, .020f}, wood, .014f);
        for (int i = 0; i < 3; ++i) {
            // The lowest row stands on the floor of the opening, 1.02 - .50 = .52, so only rows 1
            // and 2 need a board. Lowering it by .014, half its thickness, brings its upper face
            // to where the books stand.
            if (i) p.Add(S::Box, {d * .575f, .52f + .335f * i - .014f, -.20f}, {.135f, .014f, .155f}, wood, .008f);
            RowOfBooks(p, {d * .575f - .130f, .52f + .335f * i, -.21f}, .262f, 5 + 11 * i + 3 * d, .105f);
        }
    }
    RowOfBooks(p, {-.70f, 1.585f, -.21f}, .44f, 13), RowOfBooks(p, {.30f, 1.585f, -.21f}, .40f, 29);
    Put(p, OwlBookend(0xC98A55), {-.13f, 1.585f, -.23f}, {0, .15f, 0}, 1.35f);
    Put(p, BookPile({0x4F86D9, 0xF3E3C6, 0xE9705A, 0xF4B94E}, .105f), {.13f, 1.585f, -.22f});
    p.Add(S::Box, {0, seat + .080f, -.27f}, {nook - .01f, .060f, .25f}, velvet, .050f).Puff(.020f);
    p.Add(S::Rod, {0, 1.50f, -.27f}, {0, -.14f, 0}, Brass, .008f);  // and a light
    p.Add(S::Disc, {0, 1.315f, -.27f}, {.105f, .050f, .105f}, Glowing(0xFFE2A0, 0xF9A648, 1.25f), .012f).Tip(.040f);
    p.Add(S::Egg, {0, 1.30f, -.27f}, All(.30f), Halo(0xFFD08A, .26f));
    p.lights.push_back({{0, 1.20f, -.36f}, V{1, .68f, .34f} * 2.4f, .10f, .5f});
    return p;
}
// A cardboard box, open if it holds something; its front says which side is up.
inline Piece MovingBox(V half, bool open) {
    Piece p;
    const Material card = Plain(0xD9AC74, 0), inside = Plain(0xB98A55, 0), tape = Plain(0xF0D7A8, .04f),
                   ink = Plain(0x8A5A3A, 0);
    p.Add(S::Box, {0, half.y, 0}, half, card, .010f);
    if (open) {
        // The cut begins at half the height, as its Box is centred on the upper edge and reaches
        // half.y either way: an open box is hollow from half.y up and has walls of .014.
        p.Add(S::Box, {0, 2 * half.y, 0}, {half.x - .014f, half.y, half.z - .014f}, inside, .004f).Carve();
        for (int d = -1; d <= 1; d += 2) {
            const V at{d * (half.x + .055f), 2 * half.y - .045f, 0};
            p.Add(S::Box, at, {.075f, .006f, half.z - .01f}, card, .005f).Turn({0, 0, d * -.75f});
            p.Add(S::Box, {0, 2 * half.y + (d < 0 ? -.05f : .055f), d * (half.z + .045f)},
                  {half.x - .01f, .006f, .075f}, card, .005f)
                .Turn({d * (d < 0 ? .85f : .9f), 0, 0});
        }
    } else {
        p.Add(S::Box, {0, 2 * half.y, 0}, {half.x + .001f, .003f, .030f}, tape, .002f);
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Box, {d * half.x, 2 * half.y - .05f, 0}, {.003f, .05f, .030f}, tape, .002f);
    }
    for (int d = 0; d < 2; ++d) {
        const V at{half.x * .45f + d * .075f, half.y * .85f, -half.z - .001f};
        p.Add(S::Rod, at - V{0, .04f}, {0, .075f, 0}, ink, .007f);
        for (int side = -1; side <= 1; side += 2)
            p.Add(S::Rod, at + V{0, .045f}, {side * .024f, -.030f, 0}, ink, .007f);
    }
    return p;
}
inline Piece Corner(const Material& brass, float radius) {
    Piece p;
    p.Add(S::Box, {}, All(radius), brass, radius * .45f);
    return p;
}
// A trunk that somebody has opened, after many years.
inline Piece Trunk(const Material& paint) {
    Piece p;
    constexpr float w = .66f, h = .25f, d = .34f, wall = .035f, y = .06f + h;
    const Material strap = Plain(0x9A6240, .04f), lining = Patterned(0xF6E3C2, 0xE0A98C, Stripes, .35f);
    p.Add(S::Box, {0, y, -d}, {w, h, d}, paint, .03f);
    // Raised by .08, this cut leaves a floor of that thickness and opens the top, while the sides
    // keep `wall`.
    p.Add(S::Box, {0, y + .08f, -d}, {w - wall, h, d - wall}, lining, .02f).Carve();
    Piece lid;  // its hinge is at the origin
    // The lid is modelled shut: a Disc is laid along x, the Box cuts off all below .03, and a
    // smaller Disc hollows it. The corners are put into the lid too, so that all of it swings
    // together when Put turns it by 1.82, a little more than a quarter turn.
    lid.Add(S::Disc, {0, .03f, -d}, {d, w, d * .86f}, paint, .02f).Turn({0, 0, Quarter});
    lid.Add(S::Box, {0, -.30f, -d}, {w * 2, .33f, d * 2}, paint, .001f).Carve();
    lid.Add(S::Disc, {0, .01f, -d}, {d - wall, w - wall, (d - wall) * .86f}, lining, .02f)
        .Turn({0, 0, Quarter})
        .Carve();
    for (int k = -1; k <= 1; k += 2)
        for (float z : {-.05f, -2 * d + .05f}) Put(lid, Corner(Brass, .048f), {k * (w - .035f), .055f, z});
    Put(p, lid, {0, y + h - .045f, .02f}, {1.82f, 0, 0});
    for (int k = -1; k <= 1; k += 2) {
        p.Add(S::Box, {k * w * .55f, y, -2 * d - .004f}, {.040f, h + .004f, .010f}, strap, .008f);
        p.Add(S::Box, {k * w * .55f, y + .10f, -2 * d - .014f}, {.052f, .040f, .010f}, Brass, .008f);
        Pipe(p,
             {{k * (w + .01f), y + .05f, -d - .12f},
              {k * (w + .05f), y - .01f, -d - .08f},
              {k * (w + .05f), y - .01f, -d + .08f},
              {k * (w + .01f), y + .05f, -d + .12f}},
             .016f, strap);
        for (int up = -1; up <= 1; up += 2)
            Put(p, Corner(Brass, .050f), {k * (w - .035f), y + up * (h - .035f), -2 * d + .035f});
    }
    p.Add(S::Box, {0, y, -2 * d - .004f}, {w - .05f, .020f, .010f}, Oak, .008f);
    p.Add(S::Box, {0, y + h - .06f, -2 * d - .010f}, {.060f, .055f, .014f}, Brass, .012f);
    p.Add(S::Egg, {0, y + h - .07f, -2 * d - .024f}, {.012f, .018f, .006f}, Dark);
    return p;
}
// Round boxes with ribbons, the lid of the topmost beside them. One can fill it: its edge lies at `HatBoxTop`.
constexpr float HatBoxTop = .62f;
inline Piece HatBoxes(uint32_t paper, uint32_t stripe) {
    Piece p;
    const Material silk = Cloth(0xFFE3B0, 0xF3C98A);
    // An open box is cut from .2 of its height upwards and takes Cream for the cut; a closed one
    // gets a lid .018 wider than itself. Both carry the silk band at .42 of their height.
    const auto box = [&](V foot, float r, float high, const Material& m, bool open) {
        p.Add(S::Disc, foot + V{0, high / 2}, {r, high / 2, r}, m, .016f);
        if (open)
            p.Add(S::Disc, foot + V{0, high}, {r - .025f, high * .8f, r - .025f}, Cream, .01f).Carve();
        else
            p.Add(S::Disc, foot + V{0, high - .040f}, {r + .018f, .040f, r + .018f}, m, .014f);
        p.Add(S::Disc, foot + V{0, high * .42f}, {r + .006f, .024f, r + .006f}, silk, .006f);
    };
    const Material striped = Patterned(paper, stripe, Stripes, .42f, .04f), plain = Plain(paper, .04f, .4f),
                   pale = Patterned(0xFFF3DC, stripe, Dots, 1.1f, .03f);
    box({-.06f, 0, -.40f}, .43f, .32f, striped, false);
    // It stands on the first box, whose height is .32, and its own height is the rest up to
    // HatBoxTop. If the first one changes, both .32 here have to follow.
    box({.02f, .32f, -.38f}, .34f, HatBoxTop - .32f, plain, true);
    box({.52f, 0, -.56f}, .20f, .22f, pale, false);
    p.Add(S::Disc, {-.50f, .37f, .0f}, {.365f, .042f, .365f}, plain, .014f).Turn({Quarter - .12f, 0, 0});
    p.Add(S::Ring, {-.50f, .37f, -.040f}, All(.345f), silk, .014f).Turn({Quarter - .12f, 0, 0});
    for (int d = -1; d <= 1; d += 2)  // a bow
        p.Add(S::Egg, {-.06f + d * .075f, .135f, -.845f}, {.080f, .048f, .030f}, silk).Turn({0, 0, d * .35f});
    p.Add(S::Egg, {-.06f, .135f, -.860f}, All(.032f), silk);
    return p;
}
// A trunk that stands up and opens like a book: clothes on one side, drawers on the other.
inline Piece WardrobeTrunk(const Material& paint) {
    Piece p;
    constexpr float w = .36f, high = 1.18f, deep = .22f;
    const Material lining = Patterned(0xF8E8CC, 0xE6BE96, Stripes, .30f), strap = Plain(0x9A6240, .04f);
    for (int d = -1; d <= 1; d += 2) {
        Piece half;  // its hinge is at the origin
        // Each half is built from x 0 outwards, to 2 * w on its own side, so that the turn in Put
        // at the end swings it round the hinge.
        half.Add(S::Box, {d * w, high / 2 + .03f, -deep}, {w, high / 2, deep}, paint, .035f);
        half.Add(S::Box, {d * w, high / 2 + .03f, -deep - .06f}, {w - .035f, high / 2 - .035f, deep}, lining, .02f)
            .Carve();
        for (int k = -1; k <= 1; k += 2)
            for (int e = 0; e < 2; ++e)
                Put(half, Corner(Brass, .042f),
                    {d * (e ? 2 * w - .03f : .03f), high / 2 + .03f + k * (high / 2 - .03f), -2 * deep + .03f});
        for (float y : {.34f, .92f})
            half.Add(S::Box, {d * (2 * w + .002f), y, -deep}, {.010f, .030f, deep}, strap, .006f);
        if (d > 0) {
            half.Add(S::Box, {w, high / 2 + .03f, -deep}, {w - .040f, high / 2 - .040f, deep - .035f}, Walnut, .010f);
            for (int i = 0; i < 4; ++i) {
                // Drawer 2 is pulled out. Its Box grows by `out / 2` and its middle moves by as
                // much, so the back stays at -.39 while the front is at -.53 instead of -.45; the
                // handle follows with `out`.
                const float out = i == 2 ? .10f : .020f, y = .175f + .278f * i;
                half.Add(S::Box, {w, y, -2 * deep + .03f - out / 2}, {w - .060f, .122f, .02f + out / 2}, Oak, .014f);
                half.Add(S::Egg, {w, y, -2 * deep - out - .005f}, {.055f, .022f, .022f}, Brass);
            }
        } else
            half.Add(S::Rod, {-2 * w + .04f, 1.10f, -deep}, {2 * w - .08f, 0, 0}, Brass, .014f);
        Put(p, half, {0, 0, -.10f}, {0, d * .30f, 0});
    }
    return p;
}
inline Piece Suitcase(V half, uint32_t colour, uint32_t trim) {  // lies on the origin
    Piece p;
    const Material leather = Plain(colour, .04f, .4f), edge = Plain(trim, .04f, .4f);
    p.Add(S::Box, {0, half.y, 0}, half, leather, .035f);
    p.Add(S::Box, {0, half.y, 0}, {half.x + .004f, .010f, half.z + .004f}, edge, .006f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * half.x * .62f, half.y, -half.z - .002f}, {.030f, half.y - .01f, .008f}, edge, .006f);
        p.Add(S::Box, {d * half.x * .62f, half.y + .01f, -half.z - .012f}, {.022f, .026f, .008f}, Brass, .006f);
    }
    Pipe(p,
         {{-.085f, half.y, -half.z - .01f},
          {-.070f, half.y - .02f, -half.z - .055f},
          {.070f, half.y - .02f, -half.z - .055f},
          {.085f, half.y, -half.z - .01f}},
         .014f, edge);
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
        const float x = (Fraction(i * .618f) - .5f) * 1.9f * half.x;
        // Odd straws stick up from the top and are scattered in depth; even ones stick out in
        // front, at .30 of half.y for the first and 1.38 for i = 12. The steps of .618 keep one
        // straw well away from the next along x.
        p.Add(S::Rod, {x, half.y * (i & 1 ? 1.96f : .3f + .09f * i), i & 1 ? -half.z * Fraction(i * .37f) : -half.z},
              {.05f * std::sin(i * 3.f), i & 1 ? .045f : -.02f, i & 1 ? -.02f : -.045f}, hay, .007f)
            .Tip(.004f);
    }
    return p;
}
inline Piece Crate(const Material& wood, V half = {.40f, .15f, .27f}) {  // of boards, to be filled
    Piece p;
    p.Add(S::Box, {0, .03f, 0}, {half.x - .02f, .015f, half.z - .02f}, wood, .006f);
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 2; ++i) {
            // Two slats to a side, at .52 and 1.50 of half.y and .42 of it either way. For the
            // default of .15 they span .015 to .141 and .162 to .288, with a gap between.
            const float y = half.y * (.52f + .98f * i);
            p.Add(S::Box, {0, y, d * half.z}, {half.x, half.y * .42f, .014f}, wood, .008f);
            p.Add(S::Box, {d * half.x, y, 0}, {.014f, half.y * .42f, half.z}, wood, .008f);
            p.Add(S::Box, {d * (half.x - .035f), half.y, (i ? 1 : -1) * (half.z - .03f)}, {.025f, half.y, .022f}, wood,
                  .008f);
        }
    return p;
}
inline Piece AppleCrate(const Material& wood, uint32_t one, uint32_t other) {
    Piece p = Crate(wood);
    // Three rows of five, the middle one .03 higher. The places fit the default size of Crate and
    // don't follow another one. Sines of i stand in for chance, and apples 1, 5, 9 and 13 take the
    // other colour.
    for (int i = 0; i < 15; ++i)
        Put(p, Apple(i % 4 == 1 ? other : one, .082f),
            {-.30f + .15f * (i % 5), .20f + .035f * std::sin(i * 2.6f) + .03f * (i / 5 == 1), -.16f + .16f * (i / 5)},
            {.3f * std::sin(i * 4.f), 0, .3f * std::sin(i * 3.f)});
    return p;
}
// To be filled. Its wheel is on the left, whoever pushes it on the right.
inline Piece HandBarrow(const Material& paint, const Material& wood) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        Pipe(p, {{-.46f, .15f, d * .07f}, {-.10f, .22f, d * .17f}, {.34f, .27f, d * .21f}, {.62f, .36f, d * .22f}},
             .024f, wood);
        p.Add(S::Rod, {.56f, .342f, d * .218f}, {.085f, .026f, .002f}, paint, .032f);
        p.Add(S::Rod, {.20f, .25f, d * .19f}, {.06f, -.23f, 0}, wood, .024f);
        p.Add(S::Box, {-.05f, .37f, d * .235f}, {.30f, .105f, .014f}, paint, .012f).Turn({d * .22f, 0, 0});
    }
    p.Add(S::Box, {-.03f, .265f, 0}, {.25f, .016f, .20f}, paint, .010f);
    p.Add(S::Box, {-.34f, .37f, 0}, {.014f, .105f, .235f}, paint, .012f).Turn({0, 0, .30f});
    p.Add(S::Box, {.27f, .37f, 0}, {.014f, .105f, .235f}, paint, .012f).Turn({0, 0, -.22f});
    // The wheel reaches .125 + .026 = .151 from its axle, which is .15 above the floor, so that it
    // just touches it.
    p.Add(S::Ring, {-.46f, .15f, 0}, All(.125f), Dark, .026f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 3; ++i) {
        const V way = V{std::cos(i * 1.0472f + .3f), std::sin(i * 1.0472f + .3f)} * .12f;
        p.Add(S::Rod, V{-.46f, .15f, 0} - way, way * 2, wood, .015f);
    }
    return p;
}
inline float Staves(V s, V) {  // of a barrel
    // `row` is the number of the stave. It goes into Grain so that the grain doesn't run on from
    // one stave to the next, and Line marks the joints between them, every .095.
    const float row = std::floor(s.x / .095f);
    return Grain({}, {s.y * .6f + row * 3, s.x * .5f, row}) * .7f + 1.2f * Line(s.x / .095f, .07f);
}
inline Piece Barrel(float radius = .32f, float height = .84f) {
    Piece p;
    const Material wood = Patterned(0xCF9560, 0x9A6238, Staves, 1, .04f);
    const Material iron = Plain(0x6A5A58, .3f, .4f);
    // A parabola with its top at half height: there it gives `radius`, and at both ends .82 of it,
    // which is .262 for the default of .32. Body and hoops both use it, so that the hoops stay on
    // the body.
    const auto wide = [&](float t) { return radius * (1 - .18f * (2 * t - 1) * (2 * t - 1)); };
    for (int i = 0; i < 6; ++i)  // staves bend, here in six steps
        p.Add(S::Disc, {0, height * (i + .5f) / 6, 0}, {wide(i / 6.f), height / 12 + .004f, wide(i / 6.f)}, wood, .003f)
            .Tip(wide((i + 1) / 6.f))
            .Blend(i ? .01f : 0);
    // The top is sunk by .03, and the rim left standing is .82 - .76 = .06 of the radius.
    p.Add(S::Disc, {0, height, 0}, {radius * .76f, .03f, radius * .76f}, wood, .004f).Carve(.004f);
    for (float t : {.10f, .30f, .70f, .90f}) {
        const float r = wide(t) + .008f;
        p.Add(S::Disc, {0, height * t, 0}, {r, .022f, r}, iron, .004f);
    }
    return p;
}
inline Piece OwlClock(uint32_t feathers) {
    Piece p = Placed(OwlBookend(feathers), {}, {}, 1.9f);
    const V dial{0, .145f, -.140f};
    p.Add(S::Disc, dial, {.080f, .010f, .080f}, Plain(0xFFF8E6, .03f), .006f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, dial - V{0, 0, .006f}, All(.080f), Brass, .009f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, dial + V{std::sin(i * .5236f) * .063f, std::cos(i * .5236f) * .063f, -.011f},
              All(i % 3 ? .004f : .007f), Dark);
    p.Add(S::Rod, dial - V{0, 0, .014f}, {.022f, .026f, 0}, Dark, .005f);
    p.Add(S::Rod, dial - V{0, 0, .014f}, {-.022f, .044f, 0}, Dark, .004f);
    p.Add(S::Rod, dial - V{0, 0, .016f}, {0, .058f, 0}, SecondHand, .002f);
    return p;
}
// Branches that hold books.
inline Piece BookTree() {
    Piece p;
    const Material bark = Wood(0xB57A48, 0x83522E);
    Pipe(p, {{-.04f, 0, -.12f}, {.03f, .55f, -.12f}, {-.03f, 1.15f, -.11f}, {.02f, 1.75f, -.10f}, {0, 2.12f, -.10f}},
         .085f, bark, .035f);
    for (int i = 0; i < 5; ++i) {
        const float a = i * 1.2566f + .4f;
        // The absolute value sends all five roots towards the front, by .14 at most, so that none
        // grows into the wall.
        p.Add(S::Rod, {-.03f, .10f, -.12f}, {std::cos(a) * .20f, -.08f, -std::fabs(std::sin(a)) * .14f}, bark, .050f)
            .Tip(.020f);
    }
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A};
    const Material leaf = Leafy(0xA8DC78, 0x4C9F55);
    for (int i = 0; i < 6; ++i) {
        const int d = i & 1 ? 1 : -1;
        // Boards get shorter towards the top, from .33 to .205 either way, and change sides with
        // each step. Each begins .06 from the middle of the tree.
        const float y = .36f + .30f * i, half = .33f - .025f * i, middle = d * (half + .06f);
        Pipe(p, {{0, y - .20f, -.12f}, {d * half * .6f, y - .12f, -.14f}, {middle + d * half * .5f, y - .02f, -.16f}},
             .034f, bark, .020f);
        p.Add(S::Box, {middle, y, -.16f}, {half, .020f, .13f}, bark, .014f);
        float x = middle - half + .03f;
        for (int j = 0; x < middle + half - .07f; ++j) {
            const int k = i * 7 + j;
            const float thick = .024f + .012f * Fraction(k * .619f), tall = .105f + .030f * Fraction(k * .383f);
            // At j = 4 - i % 3 a gap of .05 is left instead of a book, and the next one leans by
            // .16 into it.
            if (j == 4 - i % 3) {
                x += .05f;
                continue;
            }
            Put(p, Book(colours[(k * 5 + i) % 7], {thick, tall, .095f}), {x + thick, y + .02f + tall, -.16f},
                {0, 0, j == 5 - i % 3 ? .16f : 0});
            x += 2 * thick + .003f;
        }
        for (int k = 0; k < 3; ++k)
            Leaf(p, {middle + d * half, y, -.16f}, (d > 0 ? 0 : 3.1416f) + .7f * (k - 1), .2f + .25f * k, .065f, leaf);
    }
    for (int k = 0; k < 9; ++k) Leaf(p, {0, 2.12f, -.10f}, k * 2.4f, .3f + .12f * k, .085f, leaf);
    return p;
}
// A large basket with a lid, to be filled like the trunk.
inline Piece Hamper() {
    Piece p;
    // Width and depth are those of Trunk, and the middle is at .31 in both, .05 + .26 here and .06
    // + .25 there. The floors inside are at .13 and .14, so a filling made for one has nearly the
    // same room in the other.
    constexpr float w = .66f, h = .26f, d = .34f, y = .05f + h;
    const Material weave = Patterned(0xE9BE82, 0xB98248, Cane, 1.3f, .02f);
    p.Add(S::Box, {0, y, -d}, {w, h, d}, weave, .05f);
    p.Add(S::Box, {0, y + .08f, -d}, {w - .04f, h, d - .04f}, Linen, .03f).Carve();
    p.Add(S::Box, {0, y + h + .26f, .02f}, {w, .30f, .030f}, weave, .028f).Turn({-.16f, 0, 0});
    for (int k = -1; k <= 1; k += 2) {
        p.Add(S::Box, {k * w * .5f, y + .02f, -2 * d - .006f}, {.034f, h - .02f, .010f}, Plain(0x9A6240, .04f), .008f);
        p.Add(S::Box, {k * w * .5f, y + .10f, -2 * d - .016f}, {.046f, .036f, .010f}, Brass, .008f);
        p.Add(S::Rod, {-w, y + k * (h - .02f), -2 * d}, {2 * w, 0, 0}, Wicker, .022f);
        p.Add(S::Ring, {k * (w + .02f), y + .06f, -d}, {.05f, .04f, .11f}, Wicker, .018f).Turn({0, 0, Quarter});
    }
    p.Add(S::Box, {-.16f, y + h - .05f, -2 * d - .012f}, {.26f, .075f, .012f}, Cloth(0xFFF7EA, 0xE9705A, Checks, .5f),
          .010f);
    return p;
}

}  // namespace rooms
