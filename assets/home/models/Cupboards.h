// Cupboards, chests of drawers, and shelves with china.
#pragma once

#include "home/models/Kitchen.h"
#include "home/models/Plants.h"

namespace rooms {

// A low cupboard with doors of cane, and a record that plays on it.
inline Piece Sideboard(const Material& wood, float half) {
    // The wall is at z 0 and the front faces negative z; the floor is at y 0. The other standing
    // pieces here keep to this too.
    Piece p;
    p.Add(S::Box, {0, .42f, -.24f}, {half, .24f, .22f}, wood, .03f);
    for (int d = -1; d <= 1; d += 2) {
        // Each door covers .05 to .93 of the half width, so doors grow with the cupboard, while
        // knobs and feet keep fixed distances from the middle and the ends.
        p.Add(S::Box, {d * half * .49f, .42f, -.465f}, {half * .44f, .19f, .012f}, Patterned(0xF3D7A6, 0xD2A466, Cane),
              .008f);
        // The ring is made lying flat and then stood up, so its third size, .19, becomes the
        // height and matches the door. Discs and rings below that are turned by Quarter about x
        // work alike.
        p.Add(S::Ring, {d * half * .49f, .42f, -.470f}, {half * .44f, .015f, .19f}, wood, .018f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .045f, .42f, -.495f}, All(.02f), Brass);
        for (float z : {-.08f, -.40f})
            p.Add(S::Disc, {d * (half - .10f), .09f, z}, {.018f, .10f, .018f}, wood, .008f).Tip(.030f);
    }
    return p;
}
// The origin is the middle of the board at the wall, and things on it stand at .02, its upper
// face. Shelf counts on that.
inline Piece WallShelf(const Material& wood, float half) {
    Piece p;
    p.Add(S::Box, {0, 0, -.13f}, {half, .020f, .13f}, wood, .014f);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * half * .7f, -.02f, -.20f}, {d * half * .7f, -.10f, -.12f}, {d * half * .7f, -.18f, -.02f}}, .014f,
             Brass);
    return p;
}
inline Piece Drawers(const Material& wood, const Material& paint, float half) {
    Piece p;
    p.Add(S::Box, {0, .50f, -.25f}, {half, .38f, .23f}, paint, .035f);
    p.Add(S::Box, {0, .90f, -.25f}, {half + .03f, .024f, .26f}, wood, .018f);
    // The fronts are .21 high at steps of .25, which leaves .04 of the body visible between them.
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
    // A flat disc blended into the front edge gives the top its outward curve; it has the same
    // height and thickness as the board, so the surface stays level.
    p.Add(S::Disc, {0, top, -.43f}, {.34f, .024f, .13f}, paint, .016f).Blend(.03f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .355f, .675f, -.25f}, {.140f, .105f, .215f}, paint, .022f);
        p.Add(S::Box, {d * .355f, .675f, -.468f}, {.115f, .078f, .014f}, paint, .012f).Puff(.010f);
        p.Add(S::Ring, {d * .355f, .675f, -.486f}, {.085f, .02f, .050f}, Brass, .006f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .355f, .675f, -.500f}, All(.022f), Brass);
        // The legs swing out and back in, and thin from .040 to .024. They end at .025, so the
        // round foot just reaches the floor.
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
    // The two front legs of the seat start at .28 and go down by .26, spreading by .05; with a tip
    // of .017 they end a hair above the floor.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {d * .14f, .28f, -.58f}, {d * .05f, -.26f, -.03f}, paint, .026f).Tip(.017f);
    p.Add(S::Egg, {0, .472f, -.50f}, {.020f, .010f, .020f}, Brass);
    // What one needs: scent, a brush, a box with beads
    constexpr float y = top + .024f;
    const Material glass = Plain(0xF9A9B8, .10f, .08f);
    // What stands on the table has its centre at y plus half its own height, here .065, so that it
    // rests on the surface. Keep to that when sizes change.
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
    // The string of beads starts in the box and moves forward from t = .4, but sinks only from
    // .55. So it clears the front edge at z -.315 before it drops to the table, ending at y + .020
    // for beads of .017.
    for (int i = 0; i < 12; ++i) {
        const float t = i / 11.f;
        p.Add(S::Egg, {.23f + .15f * t, y + .095f - .075f * Smooth(.55f, 1, t), -.25f - .11f * Smooth(.4f, .8f, t)},
              All(.017f), Plain(0xFFF8EE, .12f, .12f));
    }
    return p;
}
// It has a belly, three drawers and moons to open them by.
inline Piece MoonChest(const Material& lacquer) {
    Piece p;
    const Material marble = Plain(0xFFF6EA, .06f, .2f);
    // A copy of the lacquer, so the drawer fronts keep its ground colour and differ just in the
    // stars.
    Material night = lacquer;
    night.second = Colour(0xFCDE88), night.scale = .75f;
    // Stars appear only within .08 of the middle of a front; elsewhere 0 leaves the ground colour.
    // The pattern reads its second argument and ignores the first.
    night.pattern = [](V, V g) { return std::fabs(g.y) < .08f ? Stars({g.x, .15f + g.y}, g) : 0; };
    // The pad is far deeper than the chest, which gives the sides their belly; the cuts that
    // follow make it flat.
    p.Add(S::Pad, {0, .49f, -.25f}, {.515f, .47f, .62f}, lacquer);
    // The near faces of these boxes are at z -.47 and -.02, which become the front and the back of
    // the chest. The drawers at -.475 sit on that front.
    for (float z : {-.97f, .48f}) p.Add(S::Box, {0, .49f, z}, {.6f, .6f, .5f}, lacquer, .03f).Carve(.02f);
    // This levels the top at .87. The marble below spans .835 to .895 and so hides the cut.
    p.Add(S::Box, {0, 1.07f, -.25f}, {.6f, .20f, .5f}, lacquer, .01f).Carve();
    // The half widths of the body at the three drawers, widest in the middle. Fronts and moons are
    // both derived from them and follow the belly.
    const float halves[] = {.445f, .485f, .445f};
    for (int i = 0; i < 3; ++i) {
        const V at{0, .235f + .235f * i, -.475f};
        p.Add(S::Box, at, {halves[i] - .055f, .098f, .022f}, night, .020f).Puff(.022f);
        for (int d = -1; d <= 1; d += 2) {
            const V moon = at + V{d * halves[i] * .50f, 0, -.042f};
            p.Add(S::Disc, moon, {.045f, .011f, .045f}, Brass, .008f).Turn({Quarter, 0, 0});
            // The cutter is smaller and sits .022 nearer the middle and .014 higher, so that a
            // crescent remains, mirrored on the other side. It is thicker than the moon and goes
            // right through.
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
struct Ware {
    // Colours are filled in by position: plates, then mugs, then the pot. Users take plate indices
    // modulo 4, so a different number of plates means changes there too.
    uint32_t plates[4], mugs[2], pot;
};
constexpr Ware Colourful{{0x6FB5A8, 0xF4EBDD, 0xE9705A, 0x5C93D6}, {0xE9705A, 0xF6C35C}, 0xF08A6E},
    Blue{{0x5C93D6, 0xFFFAF0, 0x3F6CB8, 0xA9CCF0}, {0x3F6CB8, 0xFFFAF0}, 0x5C93D6};
inline Piece Shelf(const Material& wood, const Ware& ware = Colourful) {
    Piece p;
    for (int row = 0; row < 2; ++row) {
        const float y = row * .42f;
        Put(p, WallShelf(wood, .58f), {0, y});
        // The lower plates stand at x -.42 to -.02 and the upper ones at 0 to .40. This leaves the
        // upper left for the ivy and the lower right for the mugs. The colours move on by one from
        // row to row.
        for (int i = 0; i < 3; ++i)
            Put(p, Plate(ware.plates[(i + row) % 4], .105f + .012f * (i & 1)),
                {-.42f + i * .20f + (row ? .42f : 0), y + .02f, -.08f});
    }
    // .44 is the upper board at .42 plus .02 to its upper face.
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
inline Piece PlateRack(const Material& paint, const Ware& ware) {
    Piece p;
    constexpr float half = .57f, top = .60f;
    p.Add(S::Box, {0, .30f, -.012f}, {half, .29f, .012f}, paint, .005f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * half, .31f, -.12f}, {.022f, .32f, .115f}, paint, .016f);
        // Turned about z, the disc stands upright and rounds off the lower end of the side; the
        // blend melts the two together.
        p.Add(S::Disc, {d * half, -.02f, -.075f}, {.085f, .022f, .085f}, paint, .012f)
            .Turn({0, 0, Quarter})
            .Blend(.03f);
    }
    for (float y : {0.f, .31f}) p.Add(S::Box, {0, y, -.12f}, {half, .018f, .115f}, paint, .012f);
    p.Add(S::Box, {0, top + .03f, -.13f}, {half + .055f, .026f, .150f}, paint, .020f);
    // The centres lie at the lower edge of the top board, so its thickness hides the upper halves
    // and the lower ones hang out as scallops. Ten at steps of .114 run from -.513 to .513.
    for (int i = 0; i < 10; ++i)
        p.Add(S::Disc, {-.513f + .114f * i, top, -.245f}, {.056f, .012f, .056f}, paint, .008f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 4; ++i) Put(p, Plate(ware.plates[i], .128f), {-.41f + .273f * i, .018f, -.05f});
    // The upper row begins two colours later, as 2, 3, 0, 1, 2, so it does not repeat the row
    // below.
    for (int i = 0; i < 5; ++i) Put(p, Plate(ware.plates[(i + 2) % 4], .105f), {-.44f + .22f * i, .328f, -.05f});
    for (int row = 0; row < 2; ++row) {  // the bars
        p.Add(S::Rod, {-half, row ? .42f : .12f, -.205f}, {2 * half, 0, 0}, paint, .010f);
        for (int i = -2; i <= 2; ++i)
            p.Add(S::Rod, {i * .19f + (row ? .015f : 0), .015f + row * .31f, -.205f}, {0, row ? .27f : .29f, 0}, paint,
                  .008f);
    }
    for (int i = 0; i < 5; ++i) {
        // From left to right the cups take mugs[0], mugs[1], pot, mugs[1], mugs[0], the same from
        // both ends.
        const Material glaze = Ceramic(i & 1 ? ware.mugs[1] : i % 4 ? ware.pot : ware.mugs[0]);
        const V at{-.40f + .20f * i, -.125f, -.125f};
        p.Add(S::Ring, at + V{0, .085f}, All(.022f), Brass, .006f).Turn({Quarter, 0, 0});
        // The cup is tilted by .55, as it would hang from its handle.
        p.Add(S::Disc, at - V{.012f}, {.038f, .048f, .038f}, glaze, .012f).Tip(.056f).Turn({0, 0, .55f});
        p.Add(S::Ring, at + V{.030f, .040f}, All(.027f), glaze, .009f).Turn({Quarter, 0, 0});
    }
    return p;
}
// The good china, behind glass and in a good light, over drawers with spices.
inline Piece ChinaCabinet(const Material& paint) {
    Piece p;
    constexpr float half = .57f;
    // The lining shines by itself, so the insides of the niches are bright without a lamp.
    const Material lining = Glowing(0xF9DDB0, 0xFFF4D8, .80f);
    p.Add(S::Box, {0, .245f, -.13f}, {half, .375f, .125f}, paint, .02f);
    for (int d = -1; d <= 1; d += 2) {  // two doors with round heads
        // The cut runs in z from -.365 to -.035. The body spans -.255 to -.005, so the niche is
        // open in front and keeps a back .03 thick.
        p.Add(S::Box, {d * .278f, .235f, -.20f}, {.222f, .175f, .165f}, lining, .01f).Carve();
        // The disc is centred on the upper edge of the box at .410 and adds a low arch up to .515.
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
        // The middle plate is larger and coloured, with white ones beside it. They stand at .280,
        // the upper face of the little board.
        for (int i = -1; i <= 1; ++i)
            Put(p, Plate(i ? 0xFFFDF8 : china[d < 0 ? 0 : 1], i ? .066f : .088f),
                {x + i * .125f + .020f, .280f, -.05f});
        for (int i = 0; i < 2; ++i) {  // cups, and a pot
            const V at{x + d * (.02f + .120f * i) + .010f, .062f, -.13f};
            // d + 2 + i keeps the index from going negative: the left door gets colours 1 and 2,
            // the right one 3 and 0.
            const Material glaze = Ceramic(china[(d + 2 + i) % 4]);
            p.Add(S::Disc, at + V{0, .008f}, {.060f, .007f, .060f}, glaze, .006f);
            p.Add(S::Disc, at + V{0, .052f}, {.032f, .040f, .032f}, Ceramic(0xFFFDF8), .010f).Tip(.050f);
            p.Add(S::Ring, at + V{0, .062f}, All(.044f), glaze, .007f);
        }
        // The pot is built around its own origin so that it can be turned as a whole. On the left
        // it is turned by half a circle, and on both sides the spout then points outwards, to the
        // cups.
        Piece pot;
        pot.Add(S::Egg, {0, .070f, 0}, {.072f, .068f, .062f}, Ceramic(china[d < 0 ? 2 : 0]));
        pot.Add(S::Rod, {.05f, .06f, 0}, {.065f, .060f, 0}, Ceramic(china[d < 0 ? 2 : 0]), .018f)
            .Tip(.010f)
            .Blend(.015f);
        pot.Add(S::Egg, {0, .145f, 0}, All(.015f), Brass);
        Put(p, pot, {x - d * .125f + .010f, .062f, -.13f}, {0, d < 0 ? 3.1416f : 0, 0});
        // The panes repeat the outline of the niche, box and arch alike, and lie just inside the
        // front face at -.255. Change the cut and the glass together.
        p.Add(S::Box, {x, .235f, -.252f}, {.222f, .175f, .004f}, Glass(0xF2FAFF, .94f), .003f);
        p.Add(S::Disc, {x, .410f, -.252f}, {.222f, .004f, .105f}, Glass(0xF2FAFF, .94f), .003f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {x, .062f, -.258f}, {0, .45f, 0}, paint, .010f);
        p.Add(S::Egg, {d * .032f, .26f, -.272f}, All(.018f), Brass);
    }
    return p;
}

}  // namespace rooms
