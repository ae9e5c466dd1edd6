// Patterns and materials of rooms.
#pragma once

#include "baker/Models.h"

namespace rooms {

using S = Shape;
// A quarter turn in radians.
constexpr float Quarter = 1.5708f;

// Takes 0xRRGGBB. Squaring darkens the middle tones: 0x80 is .50 as a share of 255 and becomes
// about .25, while 0 and 255 stay 0 and 1.
inline V Colour(uint32_t rgb) {
    const V c{(rgb >> 16 & 255) / 255.f, (rgb >> 8 & 255) / 255.f, (rgb & 255) / 255.f};
    return c * c;  // as ToScreen undoes it
}

// ---- Patterns ----

inline float Line(float x, float width) { return 1 - Smooth(width * .4f, width, std::fabs(x - std::round(x))); }
// 1 in the middle `share` of each unit of x and 0 elsewhere, with soft edges .02 to either side.
// With the default it is full from .27 to .73 and gone beyond .23 and .77.
inline float Band(float x, float share = .5f) { return Smooth(-.02f, .02f, share / 2 - std::fabs(Fraction(x) - .5f)); }
// Places in a field of `step`, every other row shifted by half; -.5 to .5.
inline V Field(float u, float v, float step) {
    const float row = std::floor(v / step);
    // The row goes along as the third value, so that callers can vary by it. For (.13, .13) and a
    // step of .1 the row is 1, the shift makes 1.3 into 1.8, and the place is (.3, -.2).
    return {Fraction(u / step + .5f * (static_cast<int>(row) & 1)) - .5f, Fraction(v / step) - .5f, row};
}
// The point is turned into the oval's own axes and divided by its half widths a and b, which must
// not be 0. The edge fades between 90 and 110 percent of the size.
inline float Oval(float x, float y, float a, float b, float turn = 0) {  // 1 inside
    const float c = std::cos(turn), s = std::sin(turn);
    return 1 - Smooth(.9f, 1.1f, Length((x * c + y * s) / a, (y * c - x * s) / b));
}
// Slow along x and much faster along y and z, which draws the streaks out along x. The three parts
// add up to 1 at most while Noise stays within 0 and 1.
inline float Grain(V, V p) {
    const float flow = Noise({p.x * .9f, p.y * 5, p.z * 5}) * 2.2f + p.y * 9 + p.z * 4;
    const float ring = std::fabs(Fraction(flow) * 2 - 1), fibre = Noise({p.x * 5, p.y * 90, p.z * 90});
    return .15f + .55f * ring * ring + .3f * fibre * fibre;
}
inline float Planks(V s, V) {
    // Rows are .2 wide and boards 1.9 long. Each row is pushed on by 1.37, so that the ends of
    // neighbouring boards do not line up.
    const float row = std::floor(s.x / .2f), along = s.y + row * 1.37f, board = std::floor(along / 1.9f);
    // One tone per board, since only row and board go into the noise. The two seam widths look
    // unlike but are shares of .2 and 1.9: both come to about .006.
    const float tone = Noise({row * 5.3f, board * 7.7f, .5f}),
                seam = std::max(Line(s.x / .2f, .03f), Line(along / 1.9f, .0032f));
    const float wood = Grain({}, {along * .5f + tone * 9, s.x * .55f + tone * 5, row});
    // A seam gives 2, outside the 0 to 1 of the wood, so it stands out from the darkest grain.
    return Clamp(wood * .55f + tone * .75f - .2f) * (1 - seam) + 2 * seam;
}
inline float Weave(V s, V) {
    const float weave = std::sin(s.x * 420) * std::sin(s.y * 420),
                slub = Noise({s.x * 40, s.y * 160, 1}) + Noise({s.x * 160, s.y * 40, 7});
    return Clamp(.4f + .35f * weave + .5f * (slub - 1));
}
inline float Knit(V s, V) {  // rows of V
    // `arm` is 0 in the middle of a column and .5 at its sides. Adding it to the height slants the
    // stitch in mirrored ways, which makes the V.
    const float arm = std::fabs(Fraction(s.x / .034f) - .5f), y = Fraction(s.y / .03f + arm * 1.3f);
    return 1.3f - 1.3f * std::sin(y * 3.1416f) * Smooth(.5f, .38f, arm) * Smooth(0, .1f, arm);
}
inline float Veins(V s, V) {  // of a leaf
    const float side = std::fabs(s.y);
    // The side veins slant with the distance from the midrib and fade out within .03 of it, so
    // they do not thicken it.
    return .30f + .5f * (1 - Smooth(0, .012f, side)) + .35f * Band((s.x - side * 1.2f) / .07f) * Smooth(0, .03f, side);
}
// s.z is taken as height, 0 at the foot and 1 at the top; Glowing relies on that for its two
// colours.
inline float Fade(V s, V) { return s.z; }
inline float Stripes(V s, V) { return Band(s.x / .3f); }
inline float Checks(V s, V) { return .5f * (Band(s.x / .12f) + Band(s.y / .12f)); }
inline float Cane(V s, V) { return .5f * (Band(s.x / .035f, .3f) + Band(s.y / .035f, .3f)); }
inline float Dots(V s, V) {
    const V f = Field(s.x, s.y, .1f);
    return Oval(f.x, f.y, .2f, .2f);
}
inline float Wreath(V s, V) {  // a round rug, a metre across: a border of leaves between two lines, dots inside
    // 5.7296 is 36 divided by a full turn, so the border has 36 leaves.
    const float r = Length(s.x, s.y), x = Fraction(std::atan2(s.y, s.x) * 5.7296f) - .5f;
    const auto ring = [&](float at, float width) { return 1 - Smooth(width * .8f, width, std::fabs(r - at)); };
    // The leaves are centred at .83, between the lines at .71 and .95, and the dots stop at .66,
    // before the inner line.
    const float leaves = Oval(x, (r - .83f) * 5.2f, .20f, .38f, .75f), inner = r < .66f ? .3f * Dots(s * .8f, {}) : 0;
    return Clamp(ring(.95f, .022f) + ring(.71f, .010f) + leaves + inner);
}
inline float Sprigs(V s, V) {  // wallpaper: twigs with five leaves
    const V f = Field(s.x, s.y, .26f);
    // Twigs in odd rows lean one way and in even rows the other.
    const float y = f.y + .05f, x = f.x - (static_cast<int>(f.z) & 1 ? .12f : -.12f) * y;
    float twig = (std::fabs(y) < .2f ? 1 - Smooth(.006f, .016f, std::fabs(x)) : 0) + Oval(x, y - .27f, .035f, .09f);
    // i & 1 picks the side and i / 2, a whole-number division, the pair: two pairs at heights -.09
    // and .08. The fifth leaf is the tip added above.
    for (int i = 0; i < 4; ++i)
        twig += Oval(x - (i & 1 ? .085f : -.085f), y + .09f - (i / 2) * .17f, .032f, .085f, i & 1 ? -.8f : .8f);
    return Clamp(twig);
}
inline float Stars(V s, V) {
    const V f = Field(s.x, s.y, .30f);
    // .79577 is five divided by a full turn, for five points. The value is 1 at a point and 0
    // halfway between two, where the outline draws in to 45 percent.
    const float point = std::fabs(2 * Fraction(std::atan2(f.x, f.y) * .79577f + .5f) - 1);
    const float edge =
        (Fraction(f.z * .37f + std::floor(s.x / .3f) * .61f) > .5f ? .15f : .09f) * Mix(.45f, 1.f, point * point);
    // The bounds are given in falling order, so this is 1 inside the outline and 0 outside.
    return Smooth(edge * 1.1f, edge * .9f, Length(f.x, f.y)) +
           Oval(Fraction(s.x / .3f + .27f) - .5f, Fraction(s.y / .3f + .31f) - .5f, .02f, .02f);
}
inline float Patchwork(V s, V) {  // quilted squares, some with dots, some with stripes
    const float x = s.x / .19f, y = s.y / .19f, u = Fraction(x) - .5f, v = Fraction(y) - .5f;
    // The & 3 also keeps squares left of or below the origin within 0 to 3. Square (1, 1) gives 3,
    // the one with dots.
    const int kind = (static_cast<int>(std::floor(x)) + 2 * static_cast<int>(std::floor(y))) & 3;
    const float dots = Oval(Fraction(u * 3 + .5f) - .5f, Fraction(v * 3 + .5f) - .5f, .25f, .25f);
    const float look = kind == 0 ? .08f : kind == 1 ? .9f : kind == 2 ? Band(u * 4, .35f) * .75f : .5f - .45f * dots;
    return Mix(look, 1.4f, Smooth(.455f, .5f, std::max(std::fabs(u), std::fabs(v))));
}
inline float Subway(V s, V) {  // white kitchen tiles
    // Doubling y makes the tiles .2 wide but .1 high.
    const V f = Field(s.x, s.y * 2, .2f);
    const float seam = std::max(Smooth(.485f, .495f, std::fabs(f.x)), Smooth(.47f, .49f, std::fabs(f.y)));
    // The column repeats the half shift of Field. Without it a tile in an odd row would show two
    // tones.
    return Mix(Noise({std::floor(s.x / .2f + .5f * (static_cast<int>(f.z) & 1)) * 3.3f, f.z * 7.7f, 0}), 1.4f, seam);
}
inline float Spine(V s, V) { return Band(s.z / .8f - .12f, .09f) + Band(s.z / .8f - .02f, .03f); }  // of a book
inline float Seeds(V s, V) {
    const V f = Field(s.x, s.y, .022f);
    // Leaves the middle free: no seeds within .03, all of them from .05 outwards.
    return Oval(f.x, f.y, .33f, .33f) * Smooth(.03f, .05f, Length(s.x, s.y));
}
inline float Grit(V s, V) { return Noise({s.x * 130, s.y * 130, 2}) * .8f; }
inline float Thatch(V, V p) { return Noise({p.x * 6, p.y * 60, p.z * 60}) * .9f; }

// ---- Materials ----
using Pattern = float (*)(V side, V grain);

inline Material Plain(uint32_t colour, float gloss = .03f, float rough = .45f) {
    // Both colours are the same, so a pattern would have nothing to show.
    return {.colour = Colour(colour), .second = Colour(colour), .gloss = gloss, .rough = rough};
}
inline Material Patterned(uint32_t colour, uint32_t second, Pattern pattern, float scale = 1, float gloss = 0) {
    return {.colour = Colour(colour), .second = Colour(second), .pattern = pattern, .scale = scale, .gloss = gloss};
}
inline Material Cloth(uint32_t colour, uint32_t thread, Pattern pattern = Weave, float scale = 1) {
    Material m = Patterned(colour, thread, pattern, scale);
    m.fuzz = .5f;
    return m;
}
inline Material Wood(uint32_t colour, uint32_t grain) {
    Material m = Patterned(colour, grain, Grain, 1, .045f);
    m.rough = .35f;
    return m;
}
inline Material Ceramic(uint32_t colour) { return Plain(colour, .05f, .12f); }
inline Material Metal(uint32_t colour, float rough = .3f) { return Plain(colour, .7f, rough); }
inline Material Leafy(uint32_t light, uint32_t dark) {
    // The order is swapped on purpose: Veins is high on the veins, so the light colour must be the
    // second.
    Material m = Patterned(dark, light, Veins, 1, .04f);
    m.thin = .012f;
    return m;
}
inline Material Glowing(uint32_t foot, uint32_t top, float glow) {
    // Fade is only the start; a caller may set another pattern afterwards, as the lanterns do.
    Material m = Patterned(foot, top, Fade);
    m.glow = glow;
    return m;
}
inline Material Burning(uint32_t foot, uint32_t top, float glow) {
    Material m = Glowing(foot, top, glow);
    m.motion = Motion::Burns;
    return m;
}
// Changes its own copy and returns that, so a shared material passed in stays as it was.
inline Material Moving(Material m, Motion how) { return m.motion = how, m; }
inline Material Glass(uint32_t colour = 0xE8F6FA, float clear = .85f) {
    Material m = Plain(colour, .06f, .08f);
    m.clear = clear;
    return m;
}
inline const Material Oak = Wood(0xE2A768, 0xB97A42), Walnut = Wood(0x9A6240, 0x6B3F26),
                      Painted = Plain(0xFFF9EE, .04f, .35f);
inline const Material Soil = Plain(0x5C3B28, 0), Brass = Metal(0xF2C26A), Steel = Metal(0xDDE0E6),
                      Cream = Plain(0xFFF3DC, 0), Dark = Plain(0x3E2A22, .05f, .2f);
// The glow around a lamp is a soft ball, like steam.
inline Material Halo(uint32_t colour, float strength) {
    // The stronger the halo, the less clear: .34 gives .66. Strength belongs between 0 and 1.
    return {.colour = Colour(colour), .second = Colour(colour), .gloss = 0, .clear = 1 - strength};
}
inline const Material Steam{
    .colour = Colour(0xFFFFFF), .second = Colour(0xFFFFFF), .gloss = 0, .clear = .72f, .motion = Motion::Rises};
inline const Material SecondHand = Moving(Plain(0xD9482F), Motion::Ticks);  // from the middle of the dial
// A smooth pipe through several places.
inline void Pipe(Piece& p, const std::vector<V>& places, float round, const Material& m, float tip = 0) {
    // Two places need one straight rod; with more, each stretch is cut into five to look round.
    const int count = static_cast<int>(places.size()), steps = count > 2 ? 5 : 1;
    // Past either end the last place is used again, so the first and last stretch have a neighbour
    // to take their direction from.
    const auto at = [&](int i) { return places[std::clamp(i, 0, count - 1)]; };
    // Without a tip the pipe keeps one thickness; with one it narrows evenly over the whole
    // length.
    const auto thick = [&](int i) { return tip > 0 ? Mix(round, tip, i / (steps * (count - 1.f))) : round; };
    // Needs at least one place. With exactly one the loop does not run and nothing is added.
    V last = places[0];
    for (int i = 1; i <= steps * (count - 1); ++i) {
        // With four places, i = 7 is in stretch 1 at t = (7 - 5) / 5 = .4.
        const int k = (i - 1) / steps;
        const float t = (i - k * steps) / static_cast<float>(steps);
        const V a = at(k), b = at(k + 1), u = (b - at(k - 1)) * .5f, v = (at(k + 2) - a) * .5f;
        // A cubic curve whose direction at each place is half the way between its two neighbours.
        // At t = 1 the terms add up to b, so the pipe goes through every place given.
        const V next = a + u * t + ((b - a) * 3 - u * 2 - v) * (t * t) + ((a - b) * 2 + u + v) * (t * t * t);
        // Ends with the thickness the next rod begins with, so no step shows between them.
        p.Add(S::Rod, last, next - last, m, thick(i - 1)).Tip(thick(i));
        last = next;
    }
}
// A heart and a star that face the viewer; `size`: half as wide, and as far as its points.
inline void HeartOn(Piece& p, V at, float size, const Material& m, float thick = .010f) {
    // The square stands on a corner and a disc of radius h sits on the middle of each upper side.
    // The width to one side is h * 1.707, and .586 makes that equal to `size`.
    const float h = size * .586f;
    p.Add(S::Box, at, {h, h, thick}, m, thick * .8f).Turn({0, 0, .7854f});
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, at + V{d * h * .707f, h * .707f}, {h, thick, h}, m, thick * .8f)
            .Turn({Quarter, 0, 0})
            .Blend(thick * .2f);
}
inline void StarOn(Piece& p, V at, float size, const Material& m) {
    for (int i = 0; i < 5; ++i)
        p.Add(S::Rod, at, V{std::sin(i * 1.2566f), std::cos(i * 1.2566f)} * size, m, size * .36f)
            .Tip(size * .08f)
            .Blend(i ? size * .08f : 0);
}

}  // namespace rooms
