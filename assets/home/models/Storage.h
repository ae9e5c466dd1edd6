// Cupboards, shelves and books.
#pragma once

#include "home/models/Kitchen.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Trinkets.h"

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
struct Crockery {
    uint32_t plates[4], mugs[2], pot;
    float side = 1;  // on which the plant hangs: 1 is the left
};
constexpr Crockery Colourful{{0x6FB5A8, 0xF4EBDD, 0xE9705A, 0x5C93D6}, {0xE9705A, 0xF6C35C}, 0xF08A6E},
    Blue{{0x5C93D6, 0xFFFAF0, 0x3F6CB8, 0xA9CCF0}, {0x3F6CB8, 0xFFFAF0}, 0x5C93D6, -1},
    Sunny{{0xF6C35C, 0xFFF3D6, 0xF39A4A, 0xF7B0A8}, {0xF39A4A, 0xFFF3D6}, 0xF6C35C};
inline Piece Shelf(const Material& wood, const Crockery& ware = Colourful) {
    Piece p;
    for (int row = 0; row < 2; ++row) {
        const float y = row * .42f;
        Put(p, WallShelf(wood, .58f), {0, y});
        for (int i = 0; i < 3; ++i)
            Put(p, Plate(ware.plates[(i + row) % 4], .105f + .012f * (i & 1)),
                {(-.42f + i * .20f + (row ? .42f : 0)) * ware.side, y + .02f, -.08f});
    }
    Put(p, Ivy(Ceramic(ware.pot), Leafy(0xA8DC78, 0x4C9F55), .40f), {-.36f * ware.side, .44f, -.14f}, {}, .85f);
    for (int i = 0; i < 2; ++i) {
        const Material glaze = Ceramic(ware.mugs[i]);
        const float x = (.28f + i * .18f) * ware.side - .02f;
        p.Add(S::Disc, {x, .075f, -.15f}, {.055f, .057f, .055f}, glaze, .016f);
        p.Add(S::Ring, {x + .065f, .075f, -.15f}, All(.029f), glaze, .010f).Turn({Quarter, 0, 0});
    }
    return p;
}
inline const Material Wicker = Wood(0xDDAA6A, 0xB07B42), WickerBlue = Wood(0x7DAFE0, 0x5A8CC6),
                      WickerRose = Wood(0xF5A3A0, 0xD97C82), Linen = Cloth(0xFFF4E0, 0xF0DFC4);
// Woven, with a cloth lining that is folded over its edge.
inline Piece Basket(const Material& wicker, const Material& lining, float radius = .30f, float height = .40f) {
    Piece p;
    const int rows = static_cast<int>(height / .05f), posts = 22;
    const float foot = radius * .82f;
    p.Add(S::Disc, {0, height / 2, 0}, {foot, height / 2, foot}, wicker, .03f).Tip(radius);
    p.Add(S::Disc, {0, height, 0}, {radius * .8f, height * .7f, radius * .8f}, lining, .02f).Tip(radius * .93f).Carve();
    for (int row = 0; row < rows; ++row) {
        const float y = (row + .5f) * height / rows, r = Mix(foot, radius, y / height) + .004f;
        for (int i = row & 1; i < posts; i += 2) {  // each strand shows before every other post
            const float a = i * 6.2832f / posts;
            if (std::sin(a) < .3f)  // the back is never seen
                p.Add(S::Egg, {std::cos(a) * r, y, std::sin(a) * r}, {6.6f * r / posts, .031f, .024f}, wicker)
                    .Turn({0, Quarter - a, 0});
        }
    }
    p.Add(S::Ring, {0, height - .005f, 0}, All(radius + .005f), lining, .030f);
    p.Add(S::Disc, {0, height - .05f, 0}, {radius + .008f, .045f, radius + .008f}, lining, .012f).Tip(radius + .026f);
    p.Add(S::Disc, {0, height, 0}, {radius * .88f, .15f, radius * .88f}, lining, .01f).Carve(.01f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * (radius + .03f), height - .02f, 0}, {.055f, .05f, .065f}, wicker, .016f)
            .Turn({Quarter, 0, 0});
    return p;
}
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
            const float floor = (row ? .61f : .597f) + row * .51f, end = side ? half - .03f : -.03f;
            float x = side ? .032f : -half + .032f;
            for (int j = 0; x < end - .035f; ++j) {
                const int k = row * 11 + side * 17 + j;
                const float thick = .024f + .014f * Fraction(k * .619f), tall = .145f + .055f * Fraction(k * .383f);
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
                const bool last = x + 2 * thick > end - .06f;
                Put(p, Book(colours[(k * 5 + row * 3) % 8], {thick, tall, .11f}), {x + thick, floor + tall, -.19f},
                    {0, 0, last ? .10f : 0});
                x += 2 * thick + .003f;
            }
        }
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {-.42f + d * .15f, .02f, -.80f}, {0, 2.0f, .42f}, rungs, .022f);
    for (int i = 0; i < 6; ++i) p.Add(S::Rod, {-.57f, .26f + i * .30f, -.75f + i * .063f}, {.30f, 0, 0}, rungs, .017f);
    return p;
}
// A cardboard box, open if it holds something; its front says which side is up.
inline Piece MovingBox(V half, bool open) {
    Piece p;
    const Material card = Plain(0xD9AC74, 0), inside = Plain(0xB98A55, 0), tape = Plain(0xF0D7A8, .04f),
                   ink = Plain(0x8A5A3A, 0);
    p.Add(S::Box, {0, half.y, 0}, half, card, .010f);
    if (open) {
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
    p.Add(S::Box, {0, y + .08f, -d}, {w - wall, h, d - wall}, lining, .02f).Carve();
    Piece lid;  // its hinge is at the origin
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
    for (int i = 0; i < 15; ++i)
        Put(p, Apple(i % 4 == 1 ? other : one, .082f),
            {-.30f + .15f * (i % 5), .20f + .035f * std::sin(i * 2.6f) + .03f * (i / 5 == 1), -.16f + .16f * (i / 5)},
            {.3f * std::sin(i * 4.f), 0, .3f * std::sin(i * 3.f)});
    return p;
}
inline float Staves(V s, V) {  // of a barrel
    const float row = std::floor(s.x / .095f);
    return Grain({}, {s.y * .6f + row * 3, s.x * .5f, row}) * .7f + 1.2f * Line(s.x / .095f, .07f);
}
inline Piece Barrel(float radius = .32f, float height = .84f) {
    Piece p;
    const Material wood = Patterned(0xCF9560, 0x9A6238, Staves, 1, .04f);
    const Material iron = Plain(0x6A5A58, .3f, .4f);
    const auto wide = [&](float t) { return radius * (1 - .18f * (2 * t - 1) * (2 * t - 1)); };
    for (int i = 0; i < 6; ++i)  // staves bend, here in six steps
        p.Add(S::Disc, {0, height * (i + .5f) / 6, 0}, {wide(i / 6.f), height / 12 + .004f, wide(i / 6.f)}, wood, .003f)
            .Tip(wide((i + 1) / 6.f))
            .Blend(i ? .01f : 0);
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
        p.Add(S::Rod, {-.03f, .10f, -.12f}, {std::cos(a) * .20f, -.08f, -std::fabs(std::sin(a)) * .14f}, bark, .050f)
            .Tip(.020f);
    }
    const uint32_t colours[] = {0xE9705A, 0xF4B94E, 0x4F86D9, 0x5FA06E, 0xF3E3C6, 0x2F6E8E, 0xD98A9A};
    const Material leaf = Leafy(0xA8DC78, 0x4C9F55);
    for (int i = 0; i < 6; ++i) {
        const int d = i & 1 ? 1 : -1;
        const float y = .36f + .30f * i, half = .33f - .025f * i, middle = d * (half + .06f);
        Pipe(p, {{0, y - .20f, -.12f}, {d * half * .6f, y - .12f, -.14f}, {middle + d * half * .5f, y - .02f, -.16f}},
             .034f, bark, .020f);
        p.Add(S::Box, {middle, y, -.16f}, {half, .020f, .13f}, bark, .014f);
        float x = middle - half + .03f;
        for (int j = 0; x < middle + half - .07f; ++j) {
            const int k = i * 7 + j;
            const float thick = .024f + .012f * Fraction(k * .619f), tall = .105f + .030f * Fraction(k * .383f);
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
