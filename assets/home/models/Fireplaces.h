// Fireplaces, and what stands on the mantelpiece.
#pragma once

#include "home/models/Trinkets.h"

namespace rooms {

inline float Bricks(V s, V) {  // each a bit different, with light mortar
    const V f = Field(s.x, s.y * 2, .2f);
    const float seam = std::max(Smooth(.455f, .48f, std::fabs(f.x)), Smooth(.42f, .46f, std::fabs(f.y)));
    const float tone = Noise({std::floor(s.x / .2f + .5f * (static_cast<int>(f.z) & 1)) * 3.3f, f.z * 7.7f, 0});
    return Mix(.38f * tone, 1, seam);
}
// Logs that burn, .5 m across.
inline Piece Fire() {
    Piece p;
    const Material bark = Wood(0x8A5A3A, 0x5C3B28);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {-.22f + .02f * i, .06f + .055f * (i == 2), -.09f * i + .08f + .09f * (i == 2)},
              {.42f, .01f * i, (i - 1) * .05f}, bark, .052f);
    const V flames[] = {
        {0, .40f, .03f}, {-.12f, .27f, -.03f}, {.12f, .30f, .04f}, {-.20f, .15f, .03f}, {.20f, .17f, -.03f}};
    for (int layer = 0; layer < 2; ++layer) {  // a small bright fire in front of a large red one
        const Material hot = layer ? Glowing(0xFFF9D0, 0xFFD75A, 2.0f) : Glowing(0xFFBE42, 0xF0582A, 1.7f);
        for (int i = 0; i < (layer ? 3 : 5); ++i) {  // each bends over to a side
            const float tall = flames[i].y * (layer ? .55f : 1), wide = (layer ? .052f : .085f) - .008f * i;
            const V foot{flames[i].x * (layer ? .75f : 1), .09f + wide * .7f, -.075f * layer},
                bow{flames[i].z, tall * .45f, 0}, tip{-flames[i].z * .6f, tall * .55f, 0};
            p.Add(S::Rod, foot, bow, hot, wide).Tip(wide * .62f).Blend(i ? .03f : 0);
            p.Add(S::Rod, foot + bow, tip, hot, wide * .62f).Tip(.007f).Blend(.02f);
        }
    }
    p.Add(S::Egg, {0, .24f, -.05f}, {.55f, .46f, .40f}, Halo(0xFF9A4A, .34f));
    p.lights.push_back({{0, .26f, -.42f}, V{1, .50f, .20f} * 3.4f, .12f, .75f});
    return p;
}
constexpr float Mantel = 1.15f;  // top of all fireplaces
// What all have: a dark hole with a fire in it, and a slab that keeps sparks from the floor.
inline Piece Hearth(const Material& slab) {
    Piece p;
    const Material soot = Patterned(0x6E4A3C, 0x4C332B, Bricks, 1);
    p.Add(S::Box, {0, .40f, -.04f}, {.42f, .40f, .03f}, soot, .01f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .43f, .40f, -.18f}, {.03f, .40f, .17f}, soot, .01f);
    p.Add(S::Box, {0, .03f, -.36f}, {.86f, .03f, .36f}, slab, .02f);
    Put(p, Fire(), {0, .06f, -.20f});
    return p;
}
// What stands on the mantelpiece.
inline void MantelThings(Piece& p, uint32_t one, uint32_t other) {
    for (int d = -1; d <= 1; d += 2) {
        const V at{d * .62f, Mantel, -.20f};
        p.Add(S::Disc, at + V{0, .05f}, {.050f, .05f, .050f}, Brass, .012f).Tip(.022f);
        p.Add(S::Disc, at + V{0, .17f}, {.026f, .085f, .026f}, Cream, .008f);
        p.Add(S::Egg, at + V{0, .285f}, {.015f, .032f, .015f}, Glowing(0xFFB347, 0xFFF1B8, 2.5f));
        p.Add(S::Egg, at + V{0, .285f}, All(.14f), Halo(0xFFB866, .4f));
    }
    p.Add(S::Egg, {.33f, Mantel + .10f, -.19f}, {.085f, .10f, .085f}, Ceramic(one));
    p.Add(S::Disc, {.33f, Mantel + .21f, -.19f}, {.030f, .045f, .030f}, Ceramic(one), .01f).Tip(.050f).Blend(.03f);
    Put(p, BookPile({other, 0xF3E3C6, one}, .105f), {-.34f, Mantel, -.19f});
}
inline Piece WhiteFireplace() {
    Piece p = Hearth(Ceramic(0xE6DCCB));
    const Material marble = Plain(0xFFFAF0, .05f, .25f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .58f, .52f, -.22f}, {.17f, .50f, .19f}, marble, .02f);
        p.Add(S::Box, {d * .60f, .14f, -.24f}, {.17f, .08f, .21f}, marble, .02f);
        p.Add(S::Box, {d * .60f, .90f, -.24f}, {.17f, .04f, .21f}, marble, .02f);
        for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {d * .60f + i * .075f, .28f, -.415f}, {0, .52f, 0}, marble, .022f);
    }
    p.Add(S::Box, {0, .90f, -.22f}, {.72f, .17f, .19f}, marble, .02f);
    p.Add(S::Box, {0, .90f, -.42f}, {.30f, .07f, .012f}, marble, .010f);
    p.Add(S::Leaf, {0, .90f, -.435f}, {.20f, .02f, .045f}, marble, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, Mantel - .03f, -.25f}, {.84f, .03f, .25f}, marble, .022f);
    p.Add(S::Box, {0, Mantel - .08f, -.24f}, {.79f, .03f, .22f}, marble, .022f);
    MantelThings(p, 0x4F86D9, 0xE9705A);
    return p;
}
inline Piece StoneFireplace() {
    Piece p = Hearth(Plain(0xA9A59C, 0));
    const Material mortar = Plain(0xD8CDBB, 0);
    const uint32_t greys[] = {0xB9B4AA, 0xA39E98, 0xCBBFAB, 0x9AA3A6};
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .59f, .54f, -.20f}, {.17f, .50f, .17f}, mortar, .03f);
    p.Add(S::Box, {0, .90f, -.20f}, {.74f, .17f, .17f}, mortar, .03f);
    const auto stone = [&](float x, float y, float half, float high, int k) {
        p.Add(S::Box, {x, y, -.35f}, {half, high, .06f}, Plain(greys[k & 3], 0), .038f)
            .Puff(.012f)
            .Turn({0, 0, .07f * std::sin(k * 2.3f)});
    };
    for (int d = -1; d <= 1; d += 2)
        for (int row = 0; row < 5; ++row) {
            const float split = row & 1 ? -.05f : .05f, y = .13f + row * .155f;
            stone(d * (.505f + split * .5f), y, .080f + split * .5f, .073f, row * 3 + d + 1);
            stone(d * (.675f + split * .5f), y, .080f - split * .5f, .073f, row * 5 + d + 4);
        }
    for (int i = -3; i <= 3; ++i)  // the arch
        stone(i * .205f, .96f - .007f * i * i, .097f, .105f, i * 3 + 12);
    p.Add(S::Box, {0, Mantel - .055f, -.25f}, {.86f, .055f, .25f}, Walnut, .03f);
    MantelThings(p, 0xE9705A, 0x5FA06E);
    return p;
}
inline Piece BrickFireplace() {
    Piece p = Hearth(Patterned(0xB85A40, 0xE8CDB4, Bricks, 1));
    const Material brick = Patterned(0xC8654A, 0xF0D9C0, Bricks, .9f);
    p.Add(S::Box, {0, .56f, -.21f}, {.74f, .53f, .18f}, brick, .02f);
    p.Add(S::Box, {0, .30f, -.30f}, {.40f, .32f, .30f}, brick, .01f).Carve();
    p.Add(S::Disc, {0, .60f, -.30f}, {.40f, .30f, .17f}, brick, .01f).Turn({Quarter, 0, 0}).Carve();
    p.Add(S::Box, {0, Mantel - .045f, -.25f}, {.84f, .045f, .25f}, Oak, .025f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .62f, Mantel - .14f, -.41f}, {.06f, .05f, .06f}, Oak, .02f);
    MantelThings(p, 0x5FA06E, 0xF6C35C);
    return p;
}

}  // namespace rooms
