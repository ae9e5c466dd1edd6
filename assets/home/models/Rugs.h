// Rugs.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// An oval rug with a border and tassels at its ends.
inline Piece Rug(const Material& wool, const Material& edge, float across, float deep) {
    Piece p;
    p.Add(S::Disc, {0, .012f, 0}, {across, .014f, deep}, wool, .012f);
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
    return Rug(Cloth(0xFBEFD9, wool, Wreath, across), Cream, across, deep);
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
    const int row = static_cast<int>(std::floor(y / .115f));
    return row & 1 ? 0 : (row / 2) & 1 ? 1.f : .55f;
}
inline Piece ZigzagRug(float half = 1.62f, float deep = .74f, float scale = 1) {
    return RagRug(Cloth(0xFFF1DA, 0xE0725A, Zigzag, scale), Plain(0x3F9A94, 0), half, deep);
}

}  // namespace rooms
