// Tables.
#pragma once

#include "home/models/Lamps.h"
#include "home/models/Trinkets.h"

namespace rooms {

// Builds tables, desks and a chair from simple solids, in metres, and returns each as a finished
// Piece. Apart from the round table and the chair, they have their back near z = 0 and come
// forward towards negative z, where drawers and knobs are. Boxes and discs are given by centre and
// half size, rods by a start and a way to go. The order of calls counts: Carve cuts from what was
// added before it, so hollows come first and their contents later. What has to lean or be cut by
// itself is built as its own Piece and joined with Put.
inline Piece RoundTable(const Material& wood, float radius = .5f, float height = .40f) {
    Piece p;
    p.Add(S::Disc, {0, height, 0}, {radius, .03f, radius}, wood, .024f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.094f + .5f;
        const V out{std::cos(a) * radius, 0, std::sin(a) * radius};
        // The second vector is a way, not an end point. At a height of .40 a leg starts at .37,
        // goes down .35 and ends at .02, while it moves from .55 to .80 of the radius and so
        // stands wider than it begins.
        p.Add(S::Rod, V{0, height - .03f, 0} + out * .55f, V{0, -height + .05f, 0} + out * .25f, wood, .035f)
            .Tip(.020f);
    }
    return p;
}
// The top ends at .59 + .020 = .61, and the study puts its radio at just that height, so a new
// height here leaves the radio in the air or in the wood.
inline Piece Nightstand(const Material& wood, const Material& paint) {
    Piece p;
    p.Add(S::Box, {0, .38f, -.22f}, {.25f, .20f, .20f}, paint, .03f);
    p.Add(S::Box, {0, .59f, -.22f}, {.28f, .020f, .23f}, wood, .015f);
    for (float y : {.47f, .29f})
        p.Add(S::Box, {0, y, -.425f}, {.21f, .075f, .014f}, paint, .012f),
            p.Add(S::Egg, {0, y, -.455f}, All(.022f), Brass);
    // Tip gives the radius at the upper end, so these legs grow from .016 at the floor to .030.
    // They reach up to .19, a little into the body that begins at .18, which leaves no gap.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .19f, .09f, -.36f}, {.016f, .10f, .016f}, wood, .008f).Tip(.030f);
    return p;
}
// The surface lies at .735 + .030 = .765. Desk and SewingTable build on this table and carry that
// number as their own constant top, and the workbench uses it scaled by 1.12, so all of them must
// change together.
inline Piece Table(const Material& wood, const Material& knob = Brass) {
    Piece p;
    p.Add(S::Box, {0, .735f, -.42f}, {.82f, .030f, .41f}, wood, .024f);
    p.Add(S::Box, {0, .635f, -.42f}, {.73f, .075f, .34f}, wood, .012f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .36f, .638f, -.765f}, {.31f, .050f, .012f}, wood, .010f);
        p.Add(S::Egg, {d * .36f, .638f, -.795f}, All(.024f), knob);
        for (float z : {-.11f, -.73f})
            p.Add(S::Disc, {d * .70f, .36f, z}, {.032f, .36f, .032f}, wood, .015f).Tip(.058f);
    }
    return p;
}
// Crossed legs and a beam between them.
inline Piece TrestleTable(const Material& wood, const Material& top) {
    Piece p;
    p.Add(S::Box, {0, .735f, -.42f}, {.86f, .032f, .42f}, top, .026f);
    p.Add(S::Box, {0, .680f, -.42f}, {.74f, .026f, .30f}, wood, .012f);
    for (int d = -1; d <= 1; d += 2) {
        // The two boards of a cross turn by .50 in opposite directions about the same middle. The
        // .012 by which each is moved along z keeps their faces from lying in one plane where they
        // cross.
        for (float z : {-.13f, -.71f})
            for (int e = -1; e <= 1; e += 2)
                p.Add(S::Box, {d * .555f, .345f, z - .012f * e}, {.036f, .385f, .022f}, wood, .014f)
                    .Turn({0, 0, e * .50f});
        p.Add(S::Egg, {d * .555f, .345f, -.755f}, All(.022f), Brass);
    }
    // The beam runs at .345, the height at which the legs cross, and its ends at .57 go just past
    // the crossings at .555.
    p.Add(S::Rod, {-.57f, .345f, -.42f}, {1.14f, 0, 0}, wood, .030f);
    return p;
}
// Two discs make the round upper halves and a box on its corner the point. A size of .078 gives a
// heart about .14 wide. As it is carved, p must already hold what is to be cut, and deep, which is
// half a depth, must be more than half the thickness there: the chair passes .05 for a back of
// .018.
inline void Heart(Piece& p, V at, float size, const Material& m, float deep) {  // cut out of what came before
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, at + V{d * size * .42f, size * .25f}, {size * .5f, deep, size * .5f}, m, .004f)
            .Turn({Quarter, 0, 0})
            .Carve();
    p.Add(S::Box, at - V{0, size * .08f}, {size * .54f, size * .54f, deep}, m, size * .08f)
        .Turn({0, 0, .7854f})
        .Carve();
}
inline Piece HeartChair(const Material& paint, const Material& cloth) {
    Piece p;
    p.Add(S::Disc, {0, .45f, 0}, {.225f, .022f, .205f}, paint, .016f);
    p.Add(S::Disc, {0, .485f, 0}, {.195f, .026f, .180f}, cloth, .024f).Puff(.014f);
    for (int i = 0; i < 4; ++i) {
        // The two lowest bits of i choose the corner: 0 is left front, 1 right front, 2 left back,
        // 3 right back. The rod goes on outwards by .65 of that, so a foot stands at .12 * 1.65 =
        // .198 from the middle.
        const V out{i & 1 ? .12f : -.12f, 0, i & 2 ? .11f : -.11f};
        p.Add(S::Rod, out + V{0, .44f}, out * .65f - V{0, .42f}, paint, .026f).Tip(.018f);
    }
    // The back is a Piece of its own, built upright from y = 0. So the heart cuts nothing but the
    // back, and one turn in Put leans the wood and the hole together.
    Piece back;
    back.Add(S::Box, {0, .25f, 0}, {.155f, .25f, .018f}, paint, .016f);
    back.Add(S::Disc, {0, .46f, 0}, {.205f, .018f, .150f}, paint, .014f).Turn({Quarter, 0, 0}).Blend(.06f);
    Heart(back, {0, .44f, 0}, .078f, paint, .05f);
    return Put(p, back, {0, .46f, .165f}, {.16f, 0, 0}), p;
}
// Where one bakes: marble on top, drawers for small things, and below them whatever is large.
inline Piece BakersTable(const Material& paint) {
    Piece p;
    const Material marble = Patterned(
        0xFFFAF4, 0xDCD3CC,
        [](V s, V) {
            // Stripes run slantwise along a sine of x and y, and the noise added inside the sine
            // bends them, so that they look like veins and not like a ruled pattern.
            return .8f * Smooth(.16f, 0, std::fabs(std::sin(s.x * 4 + s.y * 5 + 7 * Noise({s.x * 3, s.y * 3, 3}))));
        },
        1, .06f);
    p.Add(S::Box, {0, .732f, -.42f}, {.86f, .034f, .43f}, marble, .028f);
    p.Add(S::Box, {0, .595f, -.42f}, {.78f, .105f, .37f}, paint, .018f);
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Box, {i * .515f, .595f, -.800f}, {.235f, .078f, .016f}, paint, .014f).Puff(.006f);
        p.Add(S::Rod, {i * .515f - .055f, .600f, -.845f}, {.11f, 0, 0}, Brass, .013f);
    }
    for (int d = -1; d <= 1; d += 2)
        for (float z : {-.09f, -.75f}) {
            p.Add(S::Box, {d * .74f, .28f, z}, {.045f, .255f, .045f}, paint, .016f);
            p.Add(S::Egg, {d * .74f, .030f, z}, {.048f, .032f, .048f}, Brass);
        }
    // Five slats .16 apart and .136 deep leave gaps of .024. Their upper side is at .151, and the
    // sack, the bowls and the basket below are set to that height.
    for (int i = 0; i < 5; ++i) p.Add(S::Box, {0, .135f, -.10f - .16f * i}, {.73f, .016f, .068f}, Oak, .010f);
    // A sack of flour, bowls and loaves in a basket
    const Material linen = Plain(0xF9EAD0, 0);
    p.Add(S::Box, {-.47f, .290f, -.46f}, {.165f, .145f, .125f}, linen, .075f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {-.47f + d * .135f, .425f, -.46f}, {.045f, .034f, .040f}, linen).Blend(.03f);
    p.Add(S::Disc, {-.47f, .290f, -.586f}, {.078f, .008f, .078f}, Plain(0xE9705A, 0), .006f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 5; ++i)  // an ear of wheat on it
        p.Add(S::Egg, {-.47f + (i ? (i & 1 ? .022f : -.022f) : 0), .330f - .026f * ((i + 1) / 2), -.595f},
              {.012f, .021f, .006f}, Cream)
            .Turn({0, 0, i ? (i & 1 ? -.5f : .5f) : 0});
    const uint32_t bowls[] = {0x5C93D6, 0xFFF8EC, 0xF6C35C};
    for (int i = 0; i < 3; ++i)
        p.Add(S::Disc, {.01f, .205f + .055f * i, -.46f}, V{.085f, .050f, .085f} * (1 - .08f * i), Ceramic(bowls[i]),
              .014f)
            .Tip(.165f * (1 - .08f * i));
    const Material wicker = Wood(0xDDAA6A, 0xB07B42);
    p.Add(S::Box, {.46f, .225f, -.46f}, {.20f, .075f, .17f}, Patterned(0xE9BE82, 0xB98248, Cane, 1.1f, .02f), .03f);
    p.Add(S::Ring, {.46f, .300f, -.46f}, {.195f, .05f, .165f}, wicker, .018f);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, {.36f + .10f * i, .335f + .02f * (i == 1), -.48f}, {.060f, .058f, .125f},
              Plain(i == 1 ? 0xE9A455 : 0xD98E45, 0))
            .Turn({0, .25f * (i - 1), 0});
    return p;
}
// Being inline, these are one set of objects for all files that include the header.
inline const Material TableOak = Oak, TableWhite = Plain(0xFFF9EE, .04f, .35f),
                      TableGreen = Plain(0x8CC7A4, .04f, .35f), TableDark = Walnut;
// A table on which there is what a letter needs.
inline Piece Desk(const Material& wood) {
    Piece p = Table(wood);
    constexpr float top = .765f;
    p.Add(S::Box, {0, top, -.46f}, {.56f, .005f, .29f}, Plain(0x4F8F6E, 0), .004f);
    Put(p, DeskLamp(), {-.58f, top, -.28f}, {0, .12f, 0}, 1.15f);
    Put(p, OpenBook(0xE9705A), {-.06f, top + .006f, -.50f}, {0, .10f, 0}, 1.25f);
    Put(p, BookPile({0x4F86D9, 0xF6C35C, 0x5FA06E, 0xF3E3C6}, .12f), {.62f, top, -.34f});
    p.Add(S::Disc, {.33f, top + .05f, -.30f}, {.045f, .045f, .045f}, Ceramic(0x2F6E8E), .02f).Tip(.032f);  // ink
    p.Add(S::Rod, {.33f, top + .065f, -.30f}, {.07f, .13f, 0}, Cream, .006f);
    // The leaf is first set upright and then turned to the slope of the quill: a way of .07 across
    // and .13 up is an angle of about 1.08. The turns do not commute, so their order has to stay.
    p.Add(S::Leaf, {.425f, top + .25f, -.30f}, {.10f, .004f, .028f}, Plain(0xFFF7EA, 0), .003f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, 1.08f});
    return p;
}
// White and light, with a place for every letter.
inline Piece LetterDesk(const Material& paint) {
    Piece p;
    constexpr float top = .765f;
    const Material inside = Plain(0x8FB4DC, 0);
    p.Add(S::Box, {0, .737f, -.42f}, {.80f, .028f, .41f}, paint, .024f);
    p.Add(S::Box, {0, .645f, -.42f}, {.72f, .070f, .34f}, paint, .018f);
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Box, {i * .465f, .645f, -.768f}, {.205f, .046f, .012f}, paint, .010f).Puff(.006f);
        p.Add(S::Egg, {i * .465f, .645f, -.795f}, All(.022f), Brass);
    }
    for (int d = -1; d <= 1; d += 2)
        for (float z : {-.12f, -.72f}) {
            // Each leg bends out at the knee, in at the shin and out again at the foot. The brass
            // foot repeats the last point in x and z, so the two must be moved together.
            Pipe(p,
                 {{d * .66f, .60f, z}, {d * .715f, .42f, z - .02f}, {d * .650f, .17f, z}, {d * .695f, .04f, z - .02f}},
                 .046f, paint, .026f);
            p.Add(S::Egg, {d * .695f, .026f, z - .02f}, {.036f, .028f, .036f}, Brass);
        }
    // Pigeonholes with round heads, under a scalloped edge
    p.Add(S::Box, {0, .930f, -.145f}, {.74f, .168f, .125f}, paint, .022f);
    for (int i = -2; i <= 2; ++i) {
        // Box and disc together make one hole with a round head. They reach from z -.36 to -.10,
        // through the front at -.27 but not through the back at -.02. Their lower edge at .795
        // stays clear of the writing surface at .765. The letters are added later, so they are not
        // cut away.
        p.Add(S::Box, {i * .282f, .890f, -.23f}, {.112f, .095f, .13f}, inside, .006f).Carve();
        p.Add(S::Disc, {i * .282f, .965f, -.23f}, {.112f, .13f, .090f}, inside, .006f).Turn({Quarter, 0, 0}).Carve();
    }
    p.Add(S::Box, {0, 1.112f, -.155f}, {.785f, .022f, .155f}, paint, .018f);
    p.Add(S::Disc, {0, 1.125f, -.17f}, {.24f, .10f, .085f}, paint, .02f).Turn({Quarter, 0, 0});
    p.Add(S::Egg, {0, 1.150f, -.275f}, {.038f, .032f, .016f}, Brass);
    const uint32_t papers[] = {0xFFF6E2, 0xF9B4B0, 0xFFE3A0, 0xA9D9C4, 0xFFFDF6};
    for (int i = 0; i < 5; ++i) {
        const float x = (i - 2) * .282f;
        // This hole gets books instead of letters. They stand at .797, just above its floor at
        // .795.
        if (i == 1) {
            Put(p, BookPile({0xE9705A, 0x5FA06E, 0xF4B94E}, .075f), {x, .797f, -.17f});
            continue;
        }
        // The steps through papers are two at a time modulo five, so the three letters of a hole
        // never share an entry: hole 0 takes 0, 2 and 4. The factor 1 - k leans the first one way,
        // leaves the second straight, and leans the third the other way.
        for (int k = 0; k < 3; ++k)
            p.Add(S::Box, {x - .055f + .050f * k, .880f + .016f * ((i + k) % 3), -.19f + .02f * k},
                  {.060f, .080f, .005f}, Plain(papers[(i + k * 2) % 5], 0), .004f)
                .Turn({0, 0, .16f * (1 - k) + .05f * (i & 1)});
    }
    p.Add(S::Box, {0, top, -.56f}, {.34f, .005f, .20f}, Plain(0xF2A898, 0), .004f);  // a letter that begins well
    p.Add(S::Box, {-.05f, top + .008f, -.56f}, {.13f, .004f, .165f},
          Patterned(0xFFFDF6, 0x7F8FB8,
                    [](V s, V) { return std::fabs(s.x) < .095f && s.y < .10f ? .8f * Band(s.y / .042f, .22f) : 0; }),
          .003f)
        .Turn({0, .12f, 0});
    p.Add(S::Disc, {.22f, top + .045f, -.46f}, {.045f, .045f, .045f}, Ceramic(0x3F6CB8), .02f).Tip(.032f);
    p.Add(S::Rod, {.22f, top + .06f, -.46f}, {.065f, .12f, 0}, Cream, .006f);
    p.Add(S::Leaf, {.31f, top + .235f, -.46f}, {.10f, .004f, .030f}, Plain(0xFFF7EA, 0), .003f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, 1.08f});
    // The comma makes the function return p, whatever Put itself gives back.
    return Put(p, TableLamp(Ceramic(0xE98E9A), 0xFFC0A8, .8f), {-.60f, top, -.46f}, {}, .92f), p;
}
// It can be closed over everything that isn't finished, and never is.
inline Piece RollTopDesk(const Material& wood, const Material& dark) {
    Piece p;
    constexpr float top = .765f, bow = .365f, z = -.17f;
    p.Add(S::Box, {0, .735f, -.42f}, {.83f, .030f, .42f}, wood, .024f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .545f, .375f, -.42f}, {.250f, .335f, .36f}, wood, .022f);
        p.Add(S::Box, {d * .545f, .045f, -.42f}, {.275f, .045f, .385f}, dark, .020f);
        for (int i = 0; i < 3; ++i) {
            p.Add(S::Box, {d * .545f, .175f + .195f * i, -.785f}, {.205f, .080f, .016f}, wood, .014f).Puff(.006f);
            p.Add(S::Rod, {d * .545f - .05f, .180f + .195f * i, -.825f}, {.10f, 0, 0}, Brass, .013f);
        }
        // A cheek with a round front
        p.Add(S::Box, {d * .785f, .96f, -.09f}, {.026f, .195f, .085f}, wood, .010f);
        // The disc stands on its edge and gives the cheek its round front. Of this disc, the two
        // carvings below take what is under .76 and what is behind z = .01. The slats use the same
        // bow, z and height .790, and so they follow its curve.
        p.Add(S::Disc, {d * .785f, .790f, z}, {bow, .026f, bow}, wood, .012f).Turn({0, 0, Quarter}).Blend(.003f);
        p.Add(S::Box, {d * .785f, .46f, -.17f}, {.10f, .30f, .60f}, wood, .001f).Carve(.001f);
        p.Add(S::Box, {d * .785f, .80f, .35f}, {.10f, .60f, .34f}, wood, .001f).Carve(.001f);
    }
    p.Add(S::Box, {0, 1.165f, -.10f}, {.835f, .024f, .115f}, wood, .018f);
    for (int i = 0; i < 5; ++i) {  // slats that roll
        // Angles around the middle of the disc, beginning almost straight above it. Slat 0 lies at
        // a height of about 1.15, and slat 4, the dark edge, at about 1.06 and z -.41, so the desk
        // stays open. A step of .155 on a radius of .365 is .057, less than the .062 that a slat
        // is thick, so no gaps show.
        const float a = Quarter - .10f - i * .155f;
        p.Add(S::Rod, {-.76f, .790f + bow * std::sin(a), z - bow * std::cos(a)}, {1.52f, 0, 0}, i == 4 ? dark : wood,
              .031f);
    }
    // Inside: little drawers, and letters above them
    p.Add(S::Box, {0, .95f, -.035f}, {.76f, .19f, .015f}, dark, .004f);
    p.Add(S::Box, {0, .880f, -.14f}, {.76f, .012f, .10f}, wood, .008f);
    for (int i = 0; i < 6; ++i) {
        const float x = -.635f + .254f * i;
        p.Add(S::Box, {x, .820f, -.225f}, {.115f, .044f, .014f}, i & 1 ? wood : Plain(0x6FA08C, .03f), .010f);
        p.Add(S::Egg, {x, .820f, -.248f}, All(.015f), Brass);
        // .127 is half of the spacing of .254, which puts the partition in the middle between two
        // drawers.
        p.Add(S::Box, {x + .127f, .97f, -.13f}, {.010f, .085f, .09f}, wood, .006f);
        const uint32_t papers[] = {0xFFF6E2, 0xF9B4B0, 0xFFE3A0, 0xA9CCF0};
        for (int k = 0; k < 3; ++k)
            p.Add(S::Box, {x - .045f + .042f * k, .960f + .014f * ((i + k) % 3), -.20f + .03f * k},
                  {.060f, .070f, .005f}, Plain(papers[(i * 3 + k) % 4], 0), .004f)
                .Turn({0, 0, .16f * (1 - k)});
    }
    p.Add(S::Box, {0, top, -.58f}, {.42f, .005f, .21f}, Plain(0x4F8F6E, 0), .004f);
    Put(p, OpenBook(0x4F86D9), {.02f, top + .006f, -.58f}, {0, .10f, 0}, 1.15f);
    Put(p, DeskLamp(), {-.58f, top, -.56f}, {0, .12f, 0}, 1.05f);
    Put(p, Mug(Ceramic(0xE9705A), Plain(0x6B3F26, .05f, .1f)), {.56f, top, -.62f}, {0, .4f, 0}, 1.05f);
    return Put(p, BookPile({0x2F6E8E, 0xE9705A, 0xF3E3C6}, .115f), {.42f, 1.19f, -.12f}), p;
}
// It leans towards whoever draws at it.
inline Piece DrawingTable(const Material& wood) {
    // The board is laid out flat around its own middle, and everything on it rises in thin layers:
    // wood to .024, plan to .033, lines to .039. Only then does Put tilt it, so nothing on it
    // needs an angle of its own for that.
    Piece p, board;
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .58f, .03f, -.10f}, {0, .86f, -.24f}, wood, .030f);
        p.Add(S::Rod, {d * .58f, .03f, -.78f}, {0, .76f, .40f}, wood, .030f);
        p.Add(S::Egg, {d * .62f, .66f, -.34f}, {.022f, .045f, .045f}, Brass);
    }
    p.Add(S::Rod, {-.58f, .22f, -.16f}, {1.16f, 0, 0}, wood, .024f);
    p.Add(S::Rod, {-.58f, .30f, -.64f}, {1.16f, 0, 0}, wood, .022f);
    const auto ink = [](uint32_t colour) { return Plain(colour, 0); };
    board.Add(S::Box, {}, {.80f, .024f, .42f}, wood, .018f);
    board.Add(S::Box, {-.06f, .028f, .01f}, {.58f, .005f, .32f}, ink(0x3F78B8), .003f).Turn({0, .05f, 0});  // a plan
    // Each row is the middle in x and z and then the half lengths. One of those is 0, and the .007
    // added below gives the line its width.
    const float walls[][4] = {{-.06f, .24f, .40f, 0}, {-.06f, -.22f, .40f, 0}, {-.46f, .01f, 0, .23f},
                              {.34f, .01f, 0, .23f},  {-.10f, .12f, 0, .12f},  {-.28f, -.02f, .18f, 0}};
    for (const auto& [x, z, half, deep] : walls)
        board.Add(S::Box, {x, .036f, z}, {half + .007f, .003f, deep + .007f}, ink(0xEAF4FF), .002f).Turn({0, .05f, 0});
    board.Add(S::Box, {.40f, .040f, .02f}, {.026f, .006f, .36f}, Oak, .004f).Turn({0, .3f, 0});  // a ruler
    board.Add(S::Box, {0, .045f, -.40f}, {.78f, .026f, .018f}, wood, .012f);                     // keeps it all there
    for (int i = 0; i < 4; ++i)
        board
            .Add(S::Rod, {-.62f + .17f * i, .05f, -.365f}, {.12f, 0, .008f * (i & 1)},
                 Plain(i == 0   ? 0xE5544A
                       : i == 1 ? 0xF8C24A
                       : i == 2 ? 0x5FAE62
                                : 0x4F86D9),
                 .012f)
            .Tip(.009f);
    Put(p, board, {0, .90f, -.42f}, {-.50f, 0, 0});
    Pipe(p, {{.66f, 1.02f, -.16f}, {.70f, 1.40f, -.12f}, {.52f, 1.54f, -.30f}, {.40f, 1.46f, -.40f}}, .014f, Steel);
    p.Add(S::Disc, {.37f, 1.43f, -.42f}, {.115f, .060f, .115f}, Plain(0xE5544A, .06f, .2f), .015f)
        .Tip(.045f)
        .Turn({.35f, 0, .35f});
    p.Add(S::Egg, {.35f, 1.38f, -.44f}, All(.048f), Glowing(0xFFE9A8, 0xFFF6D6, 2.0f));
    p.Add(S::Egg, {.33f, 1.34f, -.44f}, All(.30f), Halo(0xFFD890, .22f));
    // Solids and lights are separate lists. Whoever moves the lamp must move the shade, the bulb,
    // the halo and this entry alike.
    p.lights.push_back({{.33f, 1.32f, -.46f}, V{1, .70f, .36f} * 2.6f, .08f, .5f});
    return p;
}
// A table with a machine that sews, and what it is at.
inline Piece SewingTable() {
    Piece p = Table(Walnut);
    constexpr float top = .765f;
    const Material black = Plain(0x3A3E4C, .10f, .15f), iron = Plain(0x4F5560, .08f, .3f),
                   cloth = Cloth(0xEF7A66, 0xFFF0DC, Checks, .9f);
    p.Add(S::Box, {-.12f, top + .020f, -.42f}, {.25f, .020f, .10f}, Oak, .012f);
    Pipe(p,
         {{.05f, top + .04f, -.42f},
          {.06f, top + .24f, -.42f},
          {0, top + .31f, -.42f},
          {-.20f, top + .31f, -.42f},
          {-.27f, top + .26f, -.42f},
          {-.27f, top + .14f, -.42f}},
         .048f, black, .040f);
    // The needle hangs from where the arm ends at x = -.27. It comes down to top + .035, just into
    // the plate, whose surface is at top + .040.
    p.Add(S::Rod, {-.27f, top + .12f, -.42f}, {0, -.085f, 0}, Steel, .010f);
    p.Add(S::Disc, {.135f, top + .27f, -.42f}, {.075f, .018f, .075f}, Steel, .012f).Turn({0, 0, Quarter});
    for (float x : {-.16f, -.04f})
        p.Add(S::Ring, {x, top + .31f, -.42f}, All(.046f), Brass, .007f).Turn({0, 0, Quarter});
    p.Add(S::Disc, {-.10f, top + .40f, -.42f}, {.030f, .040f, .030f}, Plain(0xF8C24A), .010f);
    p.Add(S::Box, {-.38f, top + .010f, -.46f}, {.28f, .010f, .26f}, cloth, .008f).Wave(.014f, 6);
    // The front edge of the table is at z -.83. At -.845 with half a thickness of .014 the cloth
    // hangs just before it, not in the wood.
    p.Add(S::Box, {-.38f, top - .20f, -.845f}, {.28f, .23f, .014f}, cloth, .012f).Wave(.022f, 6);
    Put(p, YarnBasket(), {.56f, top, -.34f}, {}, .85f);
    p.Add(S::Box, {-.10f, .12f, -.44f}, {.24f, .016f, .13f}, iron, .012f).Turn({-.15f, 0, 0});  // for the feet
    p.Add(S::Ring, {.34f, .34f, -.42f}, All(.20f), iron, .016f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 4; ++i) {
        // Each rod is a whole diameter, from one side of the wheel to the other, so four of them,
        // an eighth of a turn apart, look like eight spokes.
        const V way = V{std::cos(i * .7854f), std::sin(i * .7854f)} * .19f;
        p.Add(S::Rod, V{.34f, .34f, -.42f} - way, way * 2, iron, .009f);
    }
    return p;
}

}  // namespace rooms
