// How floors are laid.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// ---- Wood ----
// A block of a parquet, `along` and `across` being metres within it. Each has its own grain.
inline float Block(float along, float across, float tone) {
    // Turns a place on the floor, in metres, into one number that says how far a material goes
    // from one colour to another. The patterns work alike: they find the cell that the place lies
    // in, measure the distance to its edge, draw a tone from the cell's own numbers so that it is
    // the same across the cell, and mix in the joint last. The three wooden ones take their grain
    // from Block and give joints a value above 1.
    return Clamp(.34f * Grain({}, {along * .5f + tone * 9, across * .55f + tone * 5, tone * 7}) + .70f * tone - .12f);
}
inline float Herringbone(V s, V) {
    constexpr int long_ = 5;  // times as long as wide
    constexpr float wide = .13f;
    const float u = (s.x + s.y) * .70711f / wide, v = (s.y - s.x) * .70711f / wide;
    const int i = static_cast<int>(std::floor(u)), k = static_cast<int>(std::floor(v));
    // Steps along a diagonal repeat after ten cells: the first five belong to a board along u, the
    // others to one along v. For i = 7, k = 0 the step is 7, so the board stands in column 7 and
    // starts at k = -2. The second % keeps negative places in range.
    const int step = ((i - k) % (2 * long_) + 2 * long_) % (2 * long_), from = step < long_ ? i - step : i;
    const int to = step < long_ ? k : k - (2 * long_ - 1 - step);
    const float along = step < long_ ? u - from : v - to, across = step < long_ ? v - to : u - from;
    const float edge = std::min(std::min(along, long_ - along), std::min(across, 1 - across));
    const float tone = Noise({static_cast<float>(from), static_cast<float>(to), step < long_ ? 3.f : 8.f});
    return Mix(Block(along * wide, across * wide, tone), 1.6f, Smooth(.042f, .016f, edge));
}
inline float BasketWeave(V s, V) {  // squares of four strips, which take turns in where they point
    constexpr float wide = .54f;
    const float column = std::floor(s.x / wide), row = std::floor(s.y / wide);
    const float x = Fraction(s.x / wide), y = Fraction(s.y / wide);
    const bool turns = static_cast<int>(column + row) & 1;
    const float along = turns ? y : x, strip = (turns ? x : y) * 4, across = Fraction(strip);
    // `along` is multiplied by 4 to count in strip widths like `across`, so joints are equally
    // wide on all sides.
    const float edge = std::min(std::min(along, 1 - along) * 4, std::min(across, 1 - across));
    const float tone = Noise({column * 4 + std::floor(strip), row, turns ? 3.f : 8.f});
    return Mix(Block(along * wide, across * wide / 4, tone), 1.9f, Smooth(.040f, .018f, edge));
}
inline float StarParquet(V s, V) {  // pale stars where the boards of four fields meet, longer the way one looks
    constexpr float wide = .80f;
    s.y *= .72f;
    const float column = std::floor(s.x / wide), row = std::floor(s.y / wide);
    const float u = Fraction(s.x / wide + .5f) - .5f, v = Fraction(s.y / wide + .5f) - .5f, r = Length(u, v);
    // One unit of `turn` is an eighth of a circle. `point` is 1 at the tip of a ray and 0 midway
    // between two.
    const float turn = std::atan2(v, u) * 1.27324f, point = std::fabs(2 * Fraction(turn) - 1);
    const bool isLong = static_cast<int>(std::lround(turn)) % 2 == 0;
    const float star = Smooth(.008f, -.008f, r - Mix(.095f, isLong ? .32f : .22f, std::pow(point, 2.4f)));
    const bool turns = static_cast<int>(column + row) & 1;
    const float x = Fraction(s.x / wide), y = Fraction(s.y / wide);
    const float along = turns ? y : x, strip = (turns ? x : y) * 5, across = Fraction(strip);
    const float edge = std::min(std::min(along, 1 - along) * 5, std::min(across, 1 - across));
    const float tone = Noise({column * 5 + std::floor(strip), row, turns ? 3.f : 8.f});
    const float wood =
        Mix(.58f + .42f * Block(along * wide, across * wide / 5, tone), 1.7f, Smooth(.040f, .018f, edge));
    // Each ray is split along its middle into a dark and a light half, which makes it look folded.
    return Mix(wood, Fraction(turn) < .5f ? .05f : .30f, star);
}

// ---- Carpet ----
inline float Daisies(V s, V) {  // large and small ones, longer the way one looks
    const V f = Field(s.x, s.y * .70f, .36f);
    const float r = Length(f.x, f.y), a = std::atan2(f.y, f.x), petals = .20f + .065f * std::cos(8 * a);
    // Shifted by half a cell, so 0 lies on the border between two neighbours.
    const float x = Fraction(f.x + 1) - .5f, small = Length(x, f.y);  // between two of them
    return Smooth(petals + .012f, petals - .012f, r) * Mix(.25f, 1.f, Smooth(.070f, .085f, r)) +
           .8f * Smooth(.050f, .038f, small);
}

// ---- Tiles ----
inline float Blossoms(V s, V) {  // hexagons: six blue ones around each white one
    constexpr float wide = .24f, high = wide * 1.73205f;
    const auto near = [&](float dx, float dy) {
        return V{(Fraction(s.x / wide + dx) - .5f) * wide, (Fraction(s.y / high + dy) - .5f) * high};
    };
    // Two grids of rectangles, shifted by half, hold the middles of the hexagons. The nearer
    // middle is the right one.
    const V a = near(0, 0), b = near(.5f, .5f), in = Length(a) < Length(b) ? a : b;
    const int k = static_cast<int>(std::lround((s.y - in.y) / high * 2)),
              i = static_cast<int>(std::lround((s.x - in.x) / wide - k * .5f));
    const float edge = wide / 2 - std::max(std::fabs(in.x), std::fabs(in.x) * .5f + std::fabs(in.y) * .86603f);
    // A step to any of the six neighbours changes i - k by 1 or 2, never by 3, so no two white
    // tiles touch.
    const float tone = ((i - k) % 3 + 3) % 3 == 0 ? .04f : .80f + .20f * Noise({i * 1.f, k * 1.f, 0});
    return Mix(tone, .34f, Smooth(.007f, .003f, edge));
}
inline float Scales(V s, V) {  // like a fish, each laid over the next one
    constexpr float wide = .38f;
    const float up = s.y / wide * 2, upper = std::floor(up) + 1;
    const auto column = [&](float row) { return s.x / wide + .5f * (static_cast<int>(row) & 1); };
    const auto far = [&](float row) { return Length(Fraction(column(row)) - .5f, (up - row) * .5f); };
    // The upper row lies on top: within half a width of its middle the place is on that scale,
    // otherwise on the one below.
    const float over = far(upper), row = over < .5f ? upper : upper - 1;
    const float tone = .50f + .50f * Noise({std::floor(column(row)) * 2, row, 0});
    return Mix(tone, 0, Smooth(.030f, .014f, std::min(std::fabs(over - .5f), .5f - far(row))));
}
inline float Octagons(V s, V) {  // with little squares between them
    constexpr float wide = .42f;
    const float u = std::fabs(Fraction(s.x / wide) - .5f), v = std::fabs(Fraction(s.y / wide) - .5f),
                cut = u + v - .71f;
    const float tone = Noise({std::floor(s.x / wide), std::floor(s.y / wide), 0});
    const float joint = Smooth(.014f, .007f, std::min(.5f - std::max(u, v), std::fabs(cut)));
    // A little square spans the corners of four cells, so the cells' own edges must not be drawn
    // here.
    if (cut > 0) return Mix(Smooth(.17f, .15f, 1 - u - v) * .95f, .30f, Smooth(.014f, .007f, cut));
    return Mix(.70f + .30f * tone, .30f, joint);
}

}  // namespace rooms
