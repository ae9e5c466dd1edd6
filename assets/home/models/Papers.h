// Patterns of wallpapers. Each is flat and has two near colours, for much will stand before it.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Gives prints for wallpaper: a function takes a point on the wall and returns how strongly the
// print shows there, near 0 for bare ground and near 1 for full print. The usual way is to split
// the wall into repeating cells and draw shapes round the middle of a cell, joined by sum or by
// the larger value. Nothing is kept between calls, and the second argument goes unused.
// GarlandStripes draws over PaperStripes, and BirdsAndTwigs leaves two cells in three to Sprigs.
inline float PaperStripes(V s, V) {  // broad ones with a thin line on each side
    // One band less another about the same middle leaves two thin edges. The shift of half a
    // period puts their middle halfway between those of the broad stripes.
    return std::max(Band(s.x / .34f, .46f), .75f * Band(s.x / .34f + .5f, .60f) - .75f * Band(s.x / .34f + .5f, .53f));
}
inline float GarlandStripes(V s, V) {  // something grows up every other one
    const float u = (Fraction(s.x / .34f + .5f) - .5f) * .34f, y = s.y / .155f, v = Fraction(y) - .5f;
    // The bend is nought at v = -.5 and .5, so the stems of two rows meet at their border, and the
    // change of side makes one waving line of them.
    const float side = static_cast<int>(std::floor(y)) & 1 ? 1.f : -1.f, stem = .013f * side * std::cos(v * 3.1416f);
    float print = Smooth(.0065f, .0035f, std::fabs(u - stem));
    print += Oval(u - side * .036f, v * .155f - .004f, .011f, .027f, side * -.75f);
    print += Oval(u + side * .020f, v * .155f + .046f, .012f, .012f);
    return std::max(PaperStripes(s, {}), Clamp(print));
}
inline float Trellis(V s, V) {  // laths crosswise, and a flower where they meet
    constexpr float wide = .30f, high = .42f;
    const float u = s.x / wide, v = s.y / high;
    // How far it is to the nearer of two sets of slanting lines. They cross at u = .5, v = 0 and
    // at u = 0, v = .5, which is where the two grids of flowers have their middles.
    const float lath = std::min(std::fabs(Fraction(u + v) - .5f), std::fabs(Fraction(u - v) - .5f));
    const auto at = [&](float du, float dv) {  // flowers stand in two grids
        return V{(Fraction(u + du) - .5f) * wide, (Fraction(v + dv) - .5f) * high};
    };
    const V a = at(0, .5f), b = at(.5f, 0), f = Length(a) < Length(b) ? a : b;
    // Four petals, between .022 and .050 long. The laths fade out from .064 to .058, so a little
    // ground is left round the flower.
    const float r = Length(f), petals = .036f + .014f * std::cos(4 * std::atan2(f.y, f.x));
    const float flower = Smooth(petals + .003f, petals - .003f, r) * Smooth(.008f, .012f, r);
    return std::max(flower, .80f * Smooth(.040f, .030f, lath) * Smooth(.058f, .064f, r));
}
inline float Damask(V s, V) {  // medallions between two waving lines
    constexpr float wide = .46f, high = .66f;
    float u = Fraction(s.x / wide) - .5f, v = Fraction(s.y / high) - .5f;
    // The medallion is widest at v = 0 and comes to a point at v = -.5 and .5. `steep` is the
    // slope of its edge in true lengths: .25 * 6.2832 * .46 / .66 is about 1.1. Dividing by the
    // root below keeps the line equally thick where it runs aslant.
    const float edge = std::fabs(u) - .25f * (1 + std::cos(6.2832f * v)), steep = 1.1f * std::sin(6.2832f * v);
    const float line = std::fabs(edge) * wide / std::sqrt(1 + steep * steep);
    // Beyond the edge the point belongs to the next medallion, half a cell away both ways. `line`
    // has to be worked out before this, from the old u and v.
    if (edge > 0) u = std::fabs(u) - .5f, v += v > 0 ? -.5f : .5f;
    const float x = std::fabs(u) * wide, y = v * high;
    float print =
        Oval(x, y - .035f, .030f, .062f) + Oval(x, y - .150f, .013f, .034f) + Oval(x, y + .135f, .011f, .060f);
    print += Oval(x - .062f, y - .040f, .020f, .070f, -.50f) + Oval(x - .050f, y + .062f, .017f, .060f, .85f);
    print += Oval(x - .105f, y + .010f, .013f, .040f, -.9f) + Oval(x - .036f, y - .118f, .011f, .030f, -.6f);
    return Clamp(print + .8f * Smooth(.011f, .007f, line));
}
inline float Clouds(V s, V) {  // large and small ones, with flat feet
    const V f = Field(s.x, s.y * 1.35f, .50f);
    const bool isSmall = static_cast<int>(f.z) & 1;
    // Field got a stretched y, so 1.35 is taken out again, or the puffs would be squashed.
    // Dividing by the size makes the cloud larger or smaller.
    const float size = isSmall ? .76f : 1.06f, x = (isSmall ? -f.x : f.x) / size, y = f.y / 1.35f / size;
    const float puffs = Oval(x + .17f, y - .03f, .095f, .080f) + Oval(x + .055f, y - .075f, .115f, .115f) +
                        Oval(x - .085f, y - .055f, .100f, .095f) + Oval(x - .20f, y - .010f, .070f, .055f) +
                        Oval(x, y - .01f, .25f, .060f);
    // The middle of this streak is at f.x = -.5 and .5, between two clouds of a row.
    const float far = Oval(Fraction(f.x + 1) - .5f, f.y, .060f, .018f);
    return std::max(Clamp(puffs) * Smooth(-.045f, -.035f, y), .6f * far);
}
inline float BirdsAndTwigs(V s, V) {
    const V f = Field(s.x, s.y, .29f);
    const int column = static_cast<int>(std::floor(s.x / .29f + .5f * (static_cast<int>(f.z) & 1)));
    // A bird in one cell of three. The remainder is compared with nought alone, so negative
    // columns and rows do as well.
    if ((column + 2 * static_cast<int>(f.z)) % 3 != 0) return Sprigs({s.x * .26f / .29f, s.y * .26f / .29f}, {});
    const float x = static_cast<int>(f.z) & 1 ? -f.x : f.x, y = f.y;
    float print = Oval(x + .010f, y - .010f, .155f, .095f, .35f) + Oval(x + .135f, y - .085f, .072f, .068f);
    print += Oval(x - .185f, y + .085f, .095f, .026f, .55f) + Oval(x + .215f, y - .080f, .028f, .014f);
    // Clamped first, for where ovals overlap their sum may pass 1 and the wing would not show.
    print = Clamp(print) - .55f * Oval(x - .035f, y + .005f, .100f, .048f, .45f);
    print -= Oval(x + .150f, y - .098f, .013f, .013f);
    const float branch = Smooth(.014f, .006f, std::fabs(y + .125f + .10f * x * x)) * (std::fabs(x) < .27f);
    return Clamp(std::max(print, branch) + Oval(x + .25f, y + .085f, .055f, .024f, -.6f) +
                 Oval(x - .26f, y + .165f, .055f, .024f, -.6f));
}
inline float Lemons(V s, V) {  // whole ones, and slices
    const V f = Field(s.x, s.y, .28f);
    const int column = static_cast<int>(std::floor(s.x / .28f + .5f * (static_cast<int>(f.z) & 1)));
    if ((column + static_cast<int>(f.z)) & 1) {
        // .8 and .6 make a pure turn, as .64 + .36 = 1, so the lemon keeps its size.
        const float x = f.x * .8f + f.y * .6f, y = f.y * .8f - f.x * .6f;
        return Clamp(.75f * Clamp(Oval(x, y, .250f, .185f) + Oval(std::fabs(x) - .250f, y, .050f, .042f)) +
                     .45f * Oval(x - .25f, y - .19f, .120f, .050f, .5f));
    }
    const float r = Length(f.x, f.y) / .265f, a = Fraction(std::atan2(f.y, f.x) * 1.27324f) - .5f;  // eight parts
    // Distance to the nearest cut between parts, not an angle, so the white lines are as thick
    // near the middle as at the rim.
    const float part = r * std::sin((.5f - std::fabs(a)) * .7854f);
    return std::max(Smooth(1.02f, .98f, r) * Smooth(.86f, .90f, r),
                    .75f * Smooth(.80f, .76f, r) * Smooth(.035f, .060f, part));
}
inline float Shells(V s, V) {  // between waves
    const V f = Field(s.x, s.y, .36f);
    const float lean = static_cast<int>(f.z) & 1 ? .35f : -.35f, x = f.x * std::cos(lean) - f.y * std::sin(lean),
                y = f.x * std::sin(lean) + f.y * std::cos(lean) + .15f;
    // 15.7 is 2.5 * 6.2832, in step with the 2.5 of the ribs below: at a = 0 the edge is shortest,
    // .312, and a groove ends in that notch.
    const float r = Length(x, y), a = std::atan2(x, y), edge = .330f - .018f * std::cos(a * 15.7f);
    const float rib = Smooth(.05f, .10f, r) * Smooth(.30f, .42f, std::fabs(Fraction(a * 2.5f) - .5f));
    float print = std::fabs(a) < 1.05f ? Smooth(edge + .008f, edge - .008f, r) * (1 - .55f * rib) : 0;
    print = std::max(print, Oval(x, y - .005f, .095f, .040f));
    // Distance to the border of the row. The wave takes s.x and not f.x, since rows are shifted
    // against each other and the line would break; it repeats each .12, thrice in a cell.
    const float line = std::fabs((f.y > 0 ? f.y - .5f : f.y + .5f) * .36f - .014f * std::sin(s.x * 52.36f));
    return std::max(print, .55f * Smooth(.011f, .007f, line));
}

}  // namespace rooms
