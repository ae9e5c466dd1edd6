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

}  // namespace rooms
