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

}  // namespace rooms
