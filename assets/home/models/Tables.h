// Tables.
#pragma once

#include "home/models/Lamps.h"
#include "home/models/Trinkets.h"

namespace rooms {

inline Piece RoundTable(const Material& wood, float radius = .5f, float height = .40f) {
    Piece p;
    p.Add(S::Disc, {0, height, 0}, {radius, .03f, radius}, wood, .024f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.094f + .5f;
        const V out{std::cos(a) * radius, 0, std::sin(a) * radius};
        p.Add(S::Rod, V{0, height - .03f, 0} + out * .55f, V{0, -height + .05f, 0} + out * .25f, wood, .035f)
            .Tip(.020f);
    }
    return p;
}
inline Piece Nightstand(const Material& wood, const Material& paint) {
    Piece p;
    p.Add(S::Box, {0, .38f, -.22f}, {.25f, .20f, .20f}, paint, .03f);
    p.Add(S::Box, {0, .59f, -.22f}, {.28f, .020f, .23f}, wood, .015f);
    for (float y : {.47f, .29f})
        p.Add(S::Box, {0, y, -.425f}, {.21f, .075f, .014f}, paint, .012f),
            p.Add(S::Egg, {0, y, -.455f}, All(.022f), Brass);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .19f, .09f, -.36f}, {.016f, .10f, .016f}, wood, .008f).Tip(.030f);
    return p;
}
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
    p.Add(S::Leaf, {.425f, top + .25f, -.30f}, {.10f, .004f, .028f}, Plain(0xFFF7EA, 0), .003f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, 1.08f});
    return p;
}
// It leans towards whoever draws at it.
inline Piece DrawingTable(const Material& wood) {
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
    p.Add(S::Rod, {-.27f, top + .12f, -.42f}, {0, -.085f, 0}, Steel, .010f);
    p.Add(S::Disc, {.135f, top + .27f, -.42f}, {.075f, .018f, .075f}, Steel, .012f).Turn({0, 0, Quarter});
    for (float x : {-.16f, -.04f})
        p.Add(S::Ring, {x, top + .31f, -.42f}, All(.046f), Brass, .007f).Turn({0, 0, Quarter});
    p.Add(S::Disc, {-.10f, top + .40f, -.42f}, {.030f, .040f, .030f}, Plain(0xF8C24A), .010f);
    p.Add(S::Box, {-.38f, top + .010f, -.46f}, {.28f, .010f, .26f}, cloth, .008f).Wave(.014f, 6);
    p.Add(S::Box, {-.38f, top - .20f, -.845f}, {.28f, .23f, .014f}, cloth, .012f).Wave(.022f, 6);
    Put(p, YarnBasket(), {.56f, top, -.34f}, {}, .85f);
    p.Add(S::Box, {-.10f, .12f, -.44f}, {.24f, .016f, .13f}, iron, .012f).Turn({-.15f, 0, 0});  // for the feet
    p.Add(S::Ring, {.34f, .34f, -.42f}, All(.20f), iron, .016f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 4; ++i) {
        const V way = V{std::cos(i * .7854f), std::sin(i * .7854f)} * .19f;
        p.Add(S::Rod, V{.34f, .34f, -.42f} - way, way * 2, iron, .009f);
    }
    return p;
}

}  // namespace rooms
