// Beds.
#pragma once

#include "home/models/Seats.h"

namespace rooms {

inline Piece Bed(const Material& wood, const Material& velvet, const Material& quilt, const Material& knit) {
    Piece p;
    const Material linen = Cloth(0xFFFAF0, 0xF2E8DA);
    p.Add(S::Box, {0, .27f, -1.10f}, {.95f, .09f, 1.02f}, wood, .03f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Disc, {d * .84f, .09f, -2.00f}, {.035f, .10f, .035f}, wood, .012f).Tip(.055f);
        p.Add(S::Rod, {d * 1.0f, .05f, -.10f}, {0, 1.22f, 0}, wood, .045f);
        p.Add(S::Egg, {d * 1.0f, 1.33f, -.10f}, All(.07f), wood);
    }
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Box, {i * .385f, .78f + .06f * (2 - std::abs(i)), -.10f}, {.190f, .42f, .075f}, velvet, .07f)
            .Puff(.04f);
    p.Add(S::Box, {0, .45f, -1.08f}, {.90f, .13f, .96f}, linen, .09f);
    p.Add(S::Box, {0, .47f, -1.42f}, {.965f, .165f, .68f}, quilt, .10f).Puff(.03f);
    p.Add(S::Box, {0, .595f, -.78f}, {.955f, .055f, .12f}, linen, .05f).Puff(.015f);
    p.Add(S::Box, {0, .47f, -1.84f}, {.99f, .20f, .20f}, knit, .12f).Puff(.012f);
    for (int d = -1; d <= 1; d += 2) Put(p, Pillow(.36f, linen, .23f), {d * .44f, .80f, -.38f}, {.45f, d * .06f, 0});
    return p;
}
struct BedColours {
    uint32_t velvet, dark, quilt, knit, knot;
};
constexpr BedColours BedBlue{0x8FB6F0, 0x78A0E2, 0x86A8E8, 0xF8C66C, 0xD99A3C},
    BedRose{0xE58C9B, 0xD27686, 0xEE98A4, 0xFFE3C4, 0xE9BE94},
    BedGreen{0x7FBF9A, 0x66A783, 0x86C69C, 0xF5A58C, 0xDB7F68};
inline Piece MadeBed(const BedColours& c) {
    return Bed(Oak, Cloth(c.velvet, c.dark), Cloth(0xFFF4E6, c.quilt, Patchwork), Cloth(c.knit, c.knot, Knit));
}
// Cloth that is gathered at the wall, sinks in folds to a bow on one side of the bed, and falls open below it.
inline void Drape(Piece& p, int side, const Material& veil, const Material& bow) {
    const V tie{side * 1.06f, 1.10f, -.22f};
    for (int i = 0; i < 6; ++i) {
        const float t = i / 5.f;
        const V top{side * (.05f + .27f * t), 2.10f, -.30f + .06f * t},
            sag{side * (.42f + .30f * t), 1.30f + .38f * t, -.24f};
        V from = top;
        for (int k = 1; k <= 5; ++k) {
            const float u = k / 5.f;
            const V to = top * ((1 - u) * (1 - u)) + sag * (2 * u * (1 - u)) + tie * (u * u);
            p.Add(S::Rod, from, to - from, veil, .056f - .020f * u).Blend(i || k > 1 ? .008f : 0);
            from = to;
        }
    }
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Rod, tie, {i * .055f + side * .03f, -.68f, 0}, veil, .030f).Tip(.045f).Blend(.010f);
    for (int k = -1; k <= 1; k += 2)
        p.Add(S::Egg, tie + V{k * .07f, 0, -.07f}, {.075f, .045f, .030f}, bow).Turn({0, 0, k * .35f});
    p.Add(S::Egg, tie + V{0, 0, -.09f}, All(.032f), bow);
}
// With a crown on the wall, from which cloth falls to both sides.
inline Piece CanopyBed(const BedColours& c, const Material& veil) {
    Piece p;
    p.Add(S::Disc, {0, 2.12f, -.18f}, {.38f, .055f, .21f}, Brass, .02f);
    p.Add(S::Egg, {0, 2.21f, -.18f}, {.05f, .06f, .05f}, Brass);
    for (int side = -1; side <= 1; side += 2) Drape(p, side, veil, Cloth(c.knit, c.knot));
    return Put(p, MadeBed(c), {}), p;
}
// For those who want to fly in it.
inline Piece MoonBed() {
    const Material night = Cloth(0x5468A8, 0xF3DE9C, Stars, .62f), paint = Plain(0xFFF8EC, .04f, .3f);
    Piece p = Bed(paint, Cloth(0x6F86D0, 0x5A70BC), night, Cloth(0xF8D27A, 0xE0B04E, Knit));
    const Material gold = Plain(0xF8CB5A, .05f, .25f);
    p.Add(S::Disc, {-.42f, 1.45f, -.10f}, {.21f, .035f, .21f}, gold, .025f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {-.31f, 1.51f, -.10f}, {.175f, .10f, .175f}, gold, .01f).Turn({Quarter, 0, 0}).Carve(.02f);
    for (const V& star : {V{.20f, 1.49f, .095f}, V{.52f, 1.38f, .070f}, V{-.03f, 1.43f, .050f}})
        for (int i = 0; i < 5; ++i)
            p.Add(S::Rod, {star.x, star.y, -.12f}, V{std::sin(i * 1.2566f), std::cos(i * 1.2566f)} * star.z, gold,
                  star.z * .36f)
                .Tip(star.z * .08f)
                .Blend(i ? star.z * .08f : 0);
    return p;
}

}  // namespace rooms
