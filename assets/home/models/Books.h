// Books, and what holds them.
#pragma once

#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Trinkets.h"

namespace rooms {

// Builds books and the furniture that holds them, with the back near z = 0 and the front towards
// -z. A book is one box centred on its origin, sized by half extents, so whoever places it must
// raise it by its half height. RowOfBooks fills a length of shelf for the arched bookcase and the
// reading nook; Library and BookTree run loops of their own because they leave slots for other
// things or gaps. Sizes and colours come from a running number instead of chance, so a shelf is
// filled the same way each time. Finished pieces are copied into the furniture with Put, at the
// height of the shelf they stand on.
inline Piece Book(uint32_t colour, V half) {
    Piece p;
    p.Add(S::Box, {}, half, Patterned(colour, 0xFFE3A8, Spine, 1, .03f), .008f);
    return p;
}
inline Piece LittleGlobe() {
    Piece p;
    // The inner `p` is the point being coloured and hides the Piece outside. The narrow step from
    // .5 to .55 gives the lands a crisp coast.
    const Pattern lands = [](V, V p) { return Smooth(.5f, .55f, Noise(p * 22)); };
    p.Add(S::Egg, {0, .105f}, All(.068f), Patterned(0x5FB0DD, 0x8CCB78, lands, 1, .05f));
    // The comma throws away the result of the Add chain and returns the piece itself.
    return p.Add(S::Disc, {0, .02f}, {.045f, .02f, .045f}, Brass, .006f).Tip(.015f), p;
}
inline Piece OwlBookend(uint32_t feathers) {
    Piece p;
    const Material brown = Plain(feathers, .04f, .3f);
    p.Add(S::Egg, {0, .085f, 0}, {.075f, .09f, .065f}, brown);
    p.Add(S::Egg, {0, .165f, 0}, {.070f, .055f, .058f}, brown).Blend(.02f);
    // The cream disc and the dark pupil are stepped forward in z, so the pupil shows in front.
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
    // `half` and `deep` are half sizes. Centring a part at -deep puts its back at z = 0 and its
    // front at -.32.
    constexpr float half = .74f, top = 2.16f, deep = .16f;
    p.Add(S::Box, {0, 1.10f, -.02f}, {half, 1.08f, .012f}, wood, .004f);
    p.Add(S::Box, {0, .30f, -.20f}, {half + .03f, .26f, .20f}, wood, .02f);
    p.Add(S::Box, {0, .04f, -.19f}, {half + .01f, .04f, .18f}, wood, .01f);
    p.Add(S::Box, {0, .575f, -.22f}, {half + .06f, .022f, .23f}, wood, .016f);
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Box, {i * half, 1.36f, -deep}, {.028f, .79f, deep}, wood, .014f);
        p.Add(S::Box, {i * .495f, .31f, -.405f}, {.228f, .20f, .014f}, wood, .012f);
        p.Add(S::Ring, {i * .495f, .31f, -.420f}, {.165f, .02f, .14f}, wood, .012f).Turn({Quarter, 0, 0});
        // The left and middle doors have their knob on the right, the right-hand door on the left.
        p.Add(S::Egg, {i * .495f + (i < 1 ? .19f : -.19f), .31f, -.435f}, All(.022f), Brass);
    }
    for (int i = 1; i < 4; ++i) p.Add(S::Box, {0, .59f + i * .51f, -deep}, {half, .020f, deep - .005f}, wood, .01f);
    p.Add(S::Box, {0, top, -deep}, {half + .07f, .035f, deep + .04f}, wood, .022f);
    p.Add(S::Box, {0, top + .05f, -deep}, {half + .03f, .03f, deep + .01f}, wood, .015f);
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A, 0x8A5FA8};
    for (int row = 0; row < 3; ++row)
        for (int side = 0; side < 2; ++side) {
            // The lowest row stands on the cupboard's top, .575 + .022 = .597. The others stand on
            // boards: row 1 is at .61 + .51 = 1.12, the same as the board's centre at 1.10 plus
            // its half thickness of .020. Change the boards and this must change too.
            const float floor = (row ? .61f : .597f) + row * .51f, end = side ? half - .03f : -.03f;
            float x = side ? .032f : -half + .032f;
            for (int j = 0; x < end - .035f; ++j) {
                // A number for each place, which picks thickness, height and colour, so
                // neighbouring shelves don't repeat the same run.
                const int k = row * 11 + side * 17 + j;
                const float thick = .024f + .014f * Fraction(k * .619f), tall = .145f + .055f * Fraction(k * .383f);
                // % and * go first, from left to right, so the special slot is 5, 3 or 1: row 0,
                // side 1 gives 5 - 1 * 2 = 3. With less than .2 left, an ordinary book takes the
                // slot instead.
                if (j == 5 - (row + side) % 3 * 2 && x < end - .2f) {  // a pile that lies, or something nice
                    const V at{x + .10f, floor, -.19f};
                    if (row == 0 && side == 1)
                        Put(p, OwlBookend(0xC98A55), at, {0, .15f, 0}, 1.15f);
                    else if (row == 2 && side == 1) {
                        Put(p, Pot(Ceramic(0xF4EBDD), .075f, .11f), at);
                        // Steps of 2.4 radians, close to the golden angle, keep the leaves from
                        // lining up above each other.
                        for (int i = 0; i < 11; ++i)
                            Leaf(p, at + V{0, .10f}, i * 2.4f, .35f + .10f * i, .065f, Leafy(0x9AD65A, 0x2F8B4A), .4f,
                                 .25f);
                    } else
                        Put(p, BookPile({colours[k % 8], colours[(k + 3) % 8], colours[(k + 5) % 8]}, .085f), at);
                    // The slot is .21 wide and its contents are centred at .10. `continue` still
                    // advances j, so the slot comes up only once in a row.
                    x += .21f;
                    continue;
                }
                // When less than .06 would remain after this book, it leans by .10.
                const bool last = x + 2 * thick > end - .06f;
                Put(p, Book(colours[(k * 5 + row * 3) % 8], {thick, tall, .11f}), {x + thick, floor + tall, -.19f},
                    {0, 0, last ? .10f : 0});
                x += 2 * thick + .003f;
            }
        }
    // The rails lean back .42 over a rise of 2.0, or .21 for each unit of height.
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {-.42f + d * .15f, .02f, -.80f}, {0, 2.0f, .42f}, rungs, .022f);
    // The rungs follow that slope: .30 up means .30 * .21 = .063 back. The first, .24 above the
    // rails' foot, starts at -.80 + .05 = -.75.
    for (int i = 0; i < 6; ++i) p.Add(S::Rod, {-.57f, .26f + i * .30f, -.75f + i * .063f}, {.30f, 0, 0}, rungs, .017f);
    return p;
}
// Books from one end to the other, with something nice in between where `j` says so.
inline void RowOfBooks(Piece& p, V from, float length, int seed, float high = .145f, float deep = .11f) {
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A, 0x8A5FA8};
    float x = 0;
    for (int j = 0; x < length - .035f; ++j) {
        const int k = seed + j;
        const float thick = .024f + .014f * Fraction(k * .619f), tall = high + .055f * Fraction(k * .383f);
        // The loop lets a book start with only .035 left, yet the thinnest is .048 wide. This
        // check ends the row before one sticks out.
        if (x + 2 * thick > length) break;
        const bool last = x + 2 * thick > length - .06f;
        // The 8 must match the number of colours above.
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
    p.Add(S::Disc, {0, spring, -.17f}, {half, .17f, half}, paint, .02f).Turn({Quarter, 0, 0}).Blend(.004f);
    // Both hollows run from z = -.03 to -.41 while the body ends at -.34, so they open the front
    // and leave a thin back. They are cut before the shelves and books are added, which then stand
    // in the opened space.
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
    const float floors[] = {.616f, 1.06f, 1.50f, 1.86f};
    for (int i = 1; i < 4; ++i) {
        // Above `spring` the opening is a circle, so a shelf gets half the chord at its height: at
        // 1.86, up = .36 and the root of .4032 - .1296 is about .523. Below it, max keeps up at 0
        // and the shelf at its full .635. A floor higher than spring + in would take the root of a
        // negative number.
        const float up = std::max(0.f, floors[i] - spring), wide = std::sqrt(in * in - up * up);
        // The board hangs below its floor height, so things placed at floors[i] rest on its top.
        // Floor 0 needs no board, being the counter's top: .590 + .026 = .616.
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
    RowOfBooks(p, {-.56f, floors[2], -.19f}, .50f, 23, .115f);
    Put(p, BookPile({0xE9705A, 0xF3E3C6, 0x4F86D9}, .10f), {.10f, floors[2], -.20f});
    RowOfBooks(p, {.26f, floors[2], -.19f}, .28f, 31, .110f);
    p.Add(S::Egg, {-.16f, floors[3] + .085f, -.19f}, {.085f, .085f, .075f}, Ceramic(0x5C93D6));
    p.Add(S::Disc, {-.16f, floors[3] + .175f, -.19f}, {.032f, .030f, .032f}, Ceramic(0x5C93D6), .01f)
        .Tip(.045f)
        .Blend(.02f);
    // Low books, to stay under the arch. The first has k = 41, so tall is about .080 + .039 = .119
    // and its top is near 2.10; with the usual .145 it would go through the arch.
    RowOfBooks(p, {.00f, floors[3], -.19f}, .24f, 41, .080f, .09f);
    return p;
}
// Somebody has left a place among the books, with a lamp and a cushion. It has been found at once.
inline Piece ReadingNook(const Material& wood, const Material& velvet) {
    Piece p;
    constexpr float half = .75f, top = 2.14f, seat = .42f, nook = .40f;
    p.Add(S::Box, {0, 1.07f, -.18f}, {half, 1.05f, .18f}, wood, .02f);
    const Material inside = Plain(0x5C3B2A, .02f), glow = Patterned(0x4E7C68, 0x6E9C84, Stripes, .35f);
    // The openings run from .44 to .71 on each side, which leaves a wall of .04 beside the nook at
    // .40.
    for (int d = -1; d <= 1; d += 2)  // room for books on both sides, and above
        p.Add(S::Box, {d * .575f, 1.02f, -.24f}, {.135f, .50f, .20f}, inside, .008f).Carve();
    // Its floor is at 1.82 - .235 = 1.585, the height used below for the upper rows, the owl and
    // the pile.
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
    // Seven blocks follow a circle of radius .425. Each is .196 long and the steps along the arc
    // are .425 * .44 = .187, so they overlap and leave no gaps.
    for (int i = -3; i <= 3; ++i)  // an arch over the seat
        p.Add(S::Box, {std::sin(i * .44f) * .425f, 1.12f + std::cos(i * .44f) * .425f, -.365f}, {.098f, .028f, .020f},
              wood, .014f)
            .Turn({0, 0, i * -.44f});
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .425f, .80f, -.365f}, {.026f, .36f, .020f}, wood, .014f);
        for (int i = 0; i < 3; ++i) {
            // The lowest books stand on the floor of the opening, 1.02 - .50 = .52, so only the
            // two rows above need a board.
            if (i) p.Add(S::Box, {d * .575f, .52f + .335f * i - .014f, -.20f}, {.135f, .014f, .155f}, wood, .008f);
            // Starts at the left edge on both sides, since rows only run towards +x. The 3 * d
            // gives the sides different books, and the smallest seed is 5 - 3 = 2.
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
    // The light itself hangs below the shade and nearer the room, clear of the glowing shape.
    p.lights.push_back({{0, 1.20f, -.36f}, V{1, .68f, .34f} * 2.4f, .10f, .5f});
    return p;
}
// Branches that hold books.
inline Piece BookTree() {
    Piece p;
    const Material bark = Wood(0xB57A48, 0x83522E);
    Pipe(p, {{-.04f, 0, -.12f}, {.03f, .55f, -.12f}, {-.03f, 1.15f, -.11f}, {.02f, 1.75f, -.10f}, {0, 2.12f, -.10f}},
         .085f, bark, .035f);
    // 1.2566 is a fifth of a full turn. fabs folds the roots that would go backwards to the front,
    // away from the wall.
    for (int i = 0; i < 5; ++i) {
        const float a = i * 1.2566f + .4f;
        p.Add(S::Rod, {-.03f, .10f, -.12f}, {std::cos(a) * .20f, -.08f, -std::fabs(std::sin(a)) * .14f}, bark, .050f)
            .Tip(.020f);
    }
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A};
    const Material leaf = Leafy(0xA8DC78, 0x4C9F55);
    for (int i = 0; i < 6; ++i) {
        const int d = i & 1 ? 1 : -1;
        // Even branches go left, odd ones right, each .30 higher and a little shorter. The .06
        // keeps the board's inner end off the trunk's middle: branch 0 spans -.72 to -.06.
        const float y = .36f + .30f * i, half = .33f - .025f * i, middle = d * (half + .06f);
        Pipe(p, {{0, y - .20f, -.12f}, {d * half * .6f, y - .12f, -.14f}, {middle + d * half * .5f, y - .02f, -.16f}},
             .034f, bark, .020f);
        p.Add(S::Box, {middle, y, -.16f}, {half, .020f, .13f}, bark, .014f);
        float x = middle - half + .03f;
        for (int j = 0; x < middle + half - .07f; ++j) {
            const int k = i * 7 + j;
            const float thick = .024f + .012f * Fraction(k * .619f), tall = .105f + .030f * Fraction(k * .383f);
            // One slot stays empty, and the next book leans left into the gap: on branch 0, slot 4
            // is skipped and book 5 tilts by .16.
            if (j == 4 - i % 3) {
                x += .05f;
                continue;
            }
            Put(p, Book(colours[(k * 5 + i) % 7], {thick, tall, .095f}), {x + thick, y + .02f + tall, -.16f},
                {0, 0, j == 5 - i % 3 ? .16f : 0});
            x += 2 * thick + .003f;
        }
        // The leaves fan out from the board's outer end; on the left, half a turn is added so that
        // they point away from the trunk.
        for (int k = 0; k < 3; ++k)
            Leaf(p, {middle + d * half, y, -.16f}, (d > 0 ? 0 : 3.1416f) + .7f * (k - 1), .2f + .25f * k, .065f, leaf);
    }
    for (int k = 0; k < 9; ++k) Leaf(p, {0, 2.12f, -.10f}, k * 2.4f, .3f + .12f * k, .085f, leaf);
    return p;
}

}  // namespace rooms
