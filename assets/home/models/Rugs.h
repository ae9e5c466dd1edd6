// Rugs.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// An oval rug with a border and tassels at its ends.
inline Piece Rug(const Material& wool, const Material& edge, float across, float deep) {
    Piece p;
    p.Add(S::Disc, {0, .012f, 0}, {across, .014f, deep}, wool, .012f);
    // 110 steps of .05712 make 6.2832, one full turn, so the tassels go all the way round. Their
    // number is fixed: on a larger rug they stand further apart.
    for (int i = 0; i < 110; ++i) {
        const float a = i * .05712f, lean = a + .15f * std::sin(i * 2.f);
        p.Add(S::Rod, {std::cos(a) * across * .99f, .014f, std::sin(a) * deep * .99f},
              {std::cos(lean) * .05f, -.006f, std::sin(lean) * .05f}, edge, .011f)
            .Tip(.008f);
    }
    return p;
}
constexpr uint32_t RugGreen = 0x6FB28A, RugRose = 0xE98E8A, RugBlue = 0x6C9AD6, RugGold = 0xE9AE45;
inline Piece WreathRug(uint32_t wool, float across = 1.75f, float deep = .88f) {
    // The width goes to Cloth too, in the place where ZigzagRug hands on its scale, so that the
    // wreath is sized with the rug.
    return Rug(Cloth(0xFBEFD9, wool, Wreath, across), Cream, across, deep);
}
// A ring of wool, a metre across: a rope of three strands, wound up.
inline float Braid(V s, V) {
    const float r = Length(s.x, s.y), ring = std::floor(r / .105f), turn = std::atan2(s.y, s.x) * (ring + 1) * 2.6f;
    // The second term is 0 in the middle of a rope and .6 at both its edges, which bends the
    // strands into a V instead of letting them run straight across.
    const float strand = Band(turn + std::fabs(Fraction(r / .105f) - .5f) * 1.2f, .5f);
    // Three tones take turns from the middle outwards: at r = .5, r / .105 is 4.76, so ring is 4,
    // and 4 % 3 = 1 gives .35.
    const float tone = static_cast<int>(ring) % 3 == 2 ? .85f : static_cast<int>(ring) % 3 == 1 ? .35f : .04f;
    return Clamp(tone + .10f * strand) + .45f * Line(r / .105f, .10f);
}
// A flower, as large as a rug: rings of petals lie over each other, the inner ones lighter.
inline Piece FlowerRug(uint32_t wool, float across = 1.72f, float deep = .90f) {
    Piece p;
    const V dark = Colour(wool), light = Colour(0xFFE6DC), heart = Colour(0xF8C66C);
    for (int ring = 0; ring < 4; ++ring) {
        const int count = 14 - 3 * ring;
        const float out = .80f - .22f * ring, big = (.235f - .035f * ring);
        for (int i = 0; i < count; ++i) {
            // Odd rings are turned by half a petal, so that neighbouring rings do not both have
            // one at angle 0.
            const float a = (i + .5f * (ring & 1)) * 6.2832f / count;
            Material felt = Cloth(wool, wool);
            felt.colour = Mix(dark, light, .26f * ring + .05f * (i & 1)), felt.second = felt.colour * .90f;
            // A ring lies .0035 higher than the one outside it, and the middle, at .022, above
            // them all; otherwise discs that overlap would share one surface.
            p.Add(S::Disc, {std::cos(a) * out * across, .009f + .0035f * ring, std::sin(a) * out * deep},
                  {big * across, .009f, big * deep * 1.1f}, felt, .008f);
        }
    }
    Material middle = Cloth(0, 0, Dots, .5f);
    middle.colour = heart, middle.second = Colour(0xE9A03C);
    p.Add(S::Disc, {0, .022f, 0}, {.17f * across, .010f, .17f * deep}, middle, .009f);
    return p;
}
inline Piece BraidedRug(uint32_t wool, float across, float deep) {
    return Rug(Cloth(0xFFF3D2, wool, Braid, across), Plain(wool, 0), across, deep);
}
// Woven from strips of old cloth.
inline Piece RagRug(const Material& cloth, const Material& fringe, float half, float deep) {
    Piece p;
    p.Add(S::Box, {0, .012f, 0}, {half, .013f, deep}, cloth, .011f);
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 16; ++i)
            p.Add(S::Rod, {d * half, .012f, (i - 7.5f) * deep * .125f}, {d * .07f, -.004f, .01f * std::sin(i * 3.f)},
                  fringe, .012f)
                .Tip(.008f);
    return p;
}
inline float Zigzag(V s, V) {
    const float y = s.y + .055f + .075f * std::fabs(Fraction(s.x / .30f) * 2 - 1);
    // At x = 0, y = 0 the shifted y is .13, row 1, the ground; at x = .15 it is .055, row 0, a
    // stripe of .55. Even rows take .55 and 1 in turn, below zero as well.
    const int row = static_cast<int>(std::floor(y / .115f));
    return row & 1 ? 0 : (row / 2) & 1 ? 1.f : .55f;
}
inline Piece ZigzagRug(float half = 1.62f, float deep = .74f, float scale = 1) {
    return RagRug(Cloth(0xFFF1DA, 0xE0725A, Zigzag, scale), Plain(0x3F9A94, 0), half, deep);
}

// A carpet from far away: a border of diamonds, a field of little flowers, and a star in its middle.
inline float Diamonds(V s, V) {  // a border, by the ends of a rug of 1.62 to .74
    const float x = 1.62f - std::fabs(s.x), y = .74f - std::fabs(s.y), in = std::min(x, y);
    const float along = x < y ? s.y : s.x, next = std::fabs(Fraction(along / .148f) - .5f) * .148f;
    // Two distances added up make a diamond, centred .115 from the edge. 1.62 is no multiple of
    // .148, so where both edges are nearer than .166 the diamond is centred on the corner and not
    // on the repeat.
    const float d = std::fabs(in - .115f) + (std::max(x, y) < .166f ? std::fabs(std::max(x, y) - .115f) : next);
    const auto line = [&](float at) { return Smooth(.012f, .007f, std::fabs(in - at)); };
    return std::max({line(.035f), line(.195f), Smooth(.058f, .052f, d) * Smooth(.018f, .024f, d)});
}
inline Piece Carpet(uint32_t field, uint32_t star, float half = 1.62f) {
    // Diamonds is drawn for 1.62 by .74, so the rug, its pattern and what is laid on it share this
    // factor. Heights are not scaled.
    const float k = half / 1.62f;
    const Material gold = Cloth(0xF6D08A, 0xE9B860), red = Cloth(star, star), light = Cloth(0xFFF1DA, 0xF3DDBB);
    Piece p = RagRug(Cloth(0xFFF1DA, field, Diamonds, k), Cream, half, .74f * k);
    int layer = 0;
    // Each call lies .0015 higher than the one before, so what is to be seen on top has to be laid
    // later.
    const auto lay = [&](float x, float across, float deep, const Material& m, float turn) {
        p.Add(S::Box, {x * k, .013f + .0015f * ++layer, 0}, {across * k, .013f, deep * k}, m, .004f).Turn({0, turn, 0});
    };
    lay(0, 1.40f, .52f, Cloth(field, 0xF6D08A, Dots, k), 0);
    // Each size is laid twice, straight and turned by an eighth of a turn, which gives eight
    // points. The largest reach .36 * 1.414 = .51, just inside the field's .52.
    for (const auto& [size, m] : {std::pair(.36f, gold), std::pair(.31f, light), std::pair(.19f, red)})  // a star
        for (int i = 0; i < 2; ++i) lay(0, size, size, m, i * .7854f);
    for (int d = -1; d <= 1; d += 2) lay(d * .88f, .17f, .17f, gold, .7854f), lay(d * .88f, .10f, .10f, red, .7854f);
    return p;
}

}  // namespace rooms
