// Cupboards, shelves and books.
#pragma once

#include "home/models/Kitchen.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"

namespace rooms {

inline Piece Book(uint32_t colour, V half) {
    Piece p;
    p.Add(S::Box, {}, half, Patterned(colour, 0xFFE3A8, Spine, 1, .03f), .008f);
    return p;
}
inline Piece Bookcase(const Material& wood) {
    Piece p;
    constexpr float w = .48f, h = .98f, deep = .17f;
    p.Add(S::Box, {0, h, -.02f}, {w, h, .012f}, wood, .004f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * w, h, -deep}, {.028f, h + .01f, deep}, wood, .014f);
    for (int i = 0; i < 5; ++i) p.Add(S::Box, {0, .07f + i * .47f, -deep}, {w, .022f, deep - .005f}, wood, .01f);
    p.Add(S::Box, {0, 2 * h + .01f, -deep}, {w + .05f, .028f, deep + .03f}, wood, .018f);
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x5C93D6, 0x6FB07A, 0xF3E3C6, 0x2F6E8E, 0xD98A9A};
    for (int i = 0; i < 4; ++i) {
        float x = -w + .05f;
        for (int j = 0; x < w - .08f; ++j) {
            const float thick = .022f + .012f * Fraction(i * .37f + j * .619f),
                        tall = .13f + .055f * Fraction(i * .71f + j * .383f);
            if ((i * 5 + j * 3) % 8 == 6 && x < w - .2f) {  // something nice in between
                const V at{x + .075f, .092f + i * .47f, -.17f};
                if (i == 3)
                    p.Add(S::Egg, at + V{0, .07f}, All(.065f), Ceramic(0x6FB5A8)),
                        p.Add(S::Disc, at + V{0, .15f}, {.022f, .035f, .022f}, Ceramic(0x6FB5A8), .01f).Tip(.034f);
                if (i == 2)
                    Put(p, Frame({.055f, .075f}, Brass), at + V{0, .10f, .02f}, {-.15f, 0, 0}),
                        p.Add(S::Egg, at + V{0, .095f, -.022f}, {.028f, .035f, .006f}, Plain(0xE8853A, 0));
                if (i == 1)
                    p.Add(S::Egg, at + V{0, .105f}, All(.068f),
                          Patterned(
                              0x5FB0DD, 0x8CCB78, [](V, V p) { return Smooth(.5f, .55f, Noise(p * 22)); }, 1, .05f)),
                        p.Add(S::Disc, at + V{0, .02f}, {.045f, .02f, .045f}, Brass, .006f).Tip(.015f);
                if (i == 0)
                    p.Add(S::Box, at + V{0, .07f}, {.062f, .07f, .07f}, Plain(0xF28468), .01f),
                        p.Add(S::Egg, at + V{0, .07f, -.075f}, All(.014f), Brass);
                x += .15f;
                continue;
            }
            Put(p, Book(colours[(i * 3 + j * 5) % 7], {thick, tall, .11f}),
                {x + thick, .092f + i * .47f + tall, -.17f});
            x += 2 * thick + .003f;
        }
    }
    return p;
}
// A low cupboard with doors of cane, and a record that plays on it.
inline Piece Sideboard(const Material& wood, float half) {
    Piece p;
    p.Add(S::Box, {0, .42f, -.24f}, {half, .24f, .22f}, wood, .03f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * half * .49f, .42f, -.465f}, {half * .44f, .19f, .012f}, Patterned(0xF3D7A6, 0xD2A466, Cane),
              .008f);
        p.Add(S::Ring, {d * half * .49f, .42f, -.470f}, {half * .44f, .015f, .19f}, wood, .018f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .045f, .42f, -.495f}, All(.02f), Brass);
        for (float z : {-.08f, -.40f})
            p.Add(S::Disc, {d * (half - .10f), .09f, z}, {.018f, .10f, .018f}, wood, .008f).Tip(.030f);
    }
    return p;
}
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
    for (int i = 0; i < 3; ++i) {
        p.Add(S::Box, {0, .24f + i * .25f, -.485f}, {half - .05f, .105f, .016f}, paint, .014f);
        for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * half * .45f, .24f + i * .25f, -.520f}, All(.024f), Brass);
    }
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * (half - .07f), .06f, -.42f}, {.020f, .07f, .020f}, wood, .008f).Tip(.034f);
    return p;
}
// Two boards on a wall, with plates, mugs and some green. The lower board is at the origin.
inline Piece Shelf(const Material& wood) {
    Piece p;
    const uint32_t plates[] = {0x6FB5A8, 0xF4EBDD, 0xE9705A, 0x5C93D6};
    for (int row = 0; row < 2; ++row) {
        const float y = row * .42f;
        Put(p, WallShelf(wood, .58f), {0, y});
        for (int i = 0; i < 3; ++i)
            Put(p, Plate(plates[(i + row) % 4], .105f + .012f * (i & 1)),
                {-.42f + i * .20f + (row ? .42f : 0), y + .02f, -.08f});
    }
    Put(p, Ivy(Ceramic(0xF08A6E), Leafy(0xA8DC78, 0x4C9F55), .40f), {-.36f, .44f, -.14f}, {}, .85f);
    for (int i = 0; i < 2; ++i) {
        const Material glaze = Ceramic(i ? 0xF6C35C : 0xE9705A);
        p.Add(S::Disc, {.26f + i * .18f, .075f, -.15f}, {.055f, .057f, .055f}, glaze, .016f);
        p.Add(S::Ring, {.325f + i * .18f, .075f, -.15f}, All(.029f), glaze, .010f).Turn({Quarter, 0, 0});
    }
    return p;
}

}  // namespace rooms
