// Wallpapers and floors, by the names of assets/home/rooms.list.
#pragma once

#include "home/models/Floorings.h"
#include "home/models/Papers.h"

namespace rooms {

inline float Blossom(V s, V) {  // twigs of cherry with five petals to a flower
    // f.x and f.y are the place within one repeat, and the lowest bit of f.z tells neighbouring
    // repeats apart.
    const V f = Field(s.x, s.y, .42f);
    // Odd repeats are mirrored. Twig and flowers both use this x, so they stay together.
    const float x = static_cast<int>(f.z) & 1 ? -f.x : f.x, bow = x * x * .9f;
    float print = std::fabs(x) < .30f ? .55f * (1 - Smooth(.008f, .018f, std::fabs(f.y + .10f - x * .5f - bow))) : 0;
    const V flowers[] = {{-.20f, -.02f, .125f}, {.14f, .13f, .150f}, {.30f, -.12f, .085f}, {-.34f, -.30f, .06f}};
    for (const V& at : flowers) {
        const float u = x - at.x, v = f.y - at.y, r = Length(u, v) / at.z;
        if (r > 1.1f) continue;
        // .79577 is 5 / 2π, so a full turn counts through five petals. The rim is at 1 in the
        // middle of a petal and draws in to .58 between two.
        const float petal = std::fabs(Fraction(std::atan2(u, v) * .79577f) - .5f) * 2, edge = 1 - .42f * petal * petal;
        // The first factor wipes out what lies under the flower, or the twig would show between
        // the petals. Smooth with the larger bound first falls instead of rising.
        print =
            std::max(print * Smooth(.9f, 1.1f, r), Smooth(edge, edge * .86f, r) * Mix(.45f, 1.f, Smooth(.1f, .3f, r)));
    }
    return Clamp(print);
}
inline float Plaster(V s, V) {  // bare, and where it came off there are bricks
    const float cloud = Noise({s.x * 1.3f, s.y * 1.1f, 3}) * .6f + Noise({s.x * 4, s.y * 3, 5}) * .4f;
    // The narrow step from .692 to .700 gives the plaster a broken edge rather than a fade, and
    // the fine noise makes it ragged.
    const float off = Smooth(.692f, .700f, cloud + .04f * Noise({s.x * 14, s.y * 14, 9}));
    const V f = Field(s.x, s.y * 2.6f, .27f);
    // The limits differ because heights are squeezed by 2.6: .045 * .27 and .10 * .27 / 2.6 both
    // give joints of about .01.
    const float seam = std::max(Smooth(.455f, .475f, std::fabs(f.x)), Smooth(.40f, .44f, std::fabs(f.y)));
    return Mix(.16f * cloud, Mix(.80f, .36f, seam), off);
}
inline float OldPlanks(V s, V) {  // trodden grey along the middle of the boards, and with wider gaps
    const float worn = Noise({s.x * 1.1f, s.y * .9f, 2});
    // The gaps are added after the mixing, so that wear does not fade them.
    return Mix(Planks(s, {}), .62f, .45f * worn) + .9f * Line(s.x / .2f, .05f);
}
// Mind the order: here scale comes last, after gloss and rough, but Patterned takes scale before
// gloss.
inline Material FloorOf(uint32_t wood, uint32_t grain, Pattern pattern = Planks, float gloss = .035f, float rough = .4f,
                        float scale = 1) {
    Material m = Patterned(wood, grain, pattern, scale, gloss);
    m.rough = rough;
    return m;
}
// As inline constants these exist once in the program, however many files include the header. A
// pattern must be declared above the cover that uses it.
inline const Room::Cover WallBare{"wall_bare", Patterned(0xE6E0D6, 0xC08A70, Plaster)},
    WallCream{"wall_cream", Patterned(0xFFFAEC, 0xFFEBC2, GarlandStripes)},
    WallSage{"wall_sage", Patterned(0xB4CFAC, 0xD0E2C4, Trellis, 1.25f)},
    WallRose{"wall_rose", Patterned(0xFBDDD8, 0xE58E9C, Blossom)},
    WallBlue{"wall_blue", Patterned(0xB4DCF2, 0xE4F5FE, Clouds)},
    WallLemon{"wall_lemon", Patterned(0xFFF7D8, 0xFFD86E, Lemons, 1.2f)},
    WallLeaves{"wall_leaves", Patterned(0xEAF1D6, 0x86B981, BirdsAndTwigs, 1.2f)},
    WallStars{"wall_stars", Patterned(0x5468A8, 0xF3DE9C, Stars)},
    WallLilac{"wall_lilac", Patterned(0xD3C2EC, 0xE7DBF7, Damask, 1.2f)},
    WallSea{"wall_sea", Patterned(0x8ECFCF, 0xBDE7E0, Shells, 1.2f)};
inline const Room::Cover FloorBare{"floor_bare", FloorOf(0xC9AD8B, 0x93775C, OldPlanks, .015f, .6f)},
    FloorOak{"floor_oak", FloorOf(0xDB9F68, 0xAA7040, Herringbone)},
    FloorLight{"floor_light", FloorOf(0xF1D6A8, 0xD2AC78, BasketWeave)},
    FloorDark{"floor_dark", FloorOf(0xD9AE7C, 0x7A4C30, StarParquet, .06f, .32f)},
    FloorCarpet{"floor_carpet", Cloth(0xE4BE9B, 0xFFF0DC, Daisies)},
    FloorTiles{"floor_tiles", FloorOf(0xF6EFE0, 0x8DBBCB, Blossoms, .04f, .25f)},
    FloorTilesGreen{"floor_tiles_green", FloorOf(0xF6EFE0, 0x8AC6A2, Scales, .04f, .25f)},
    FloorTilesRed{"floor_tiles_red", FloorOf(0xF3DCC0, 0xD08058, Octagons, .04f, .25f)};
inline float PictureTiles(V s, V) {  // white ones, now and then with a flower
    const float u = Fraction(s.x / .24f) - .5f, v = Fraction(s.y / .24f) - .5f, r = Length(u, v);
    // A plain cast rounds towards zero and would give the tiles on both sides of the origin the
    // same number; hence floor.
    const int column = static_cast<int>(std::floor(s.x / .24f)), row = static_cast<int>(std::floor(s.y / .24f));
    const float seam = Smooth(.472f, .488f, std::max(std::fabs(u), std::fabs(v)));
    const float petals = .17f + .09f * std::cos(4 * std::atan2(v, u));
    const float flower = Smooth(petals + .02f, petals - .02f, r) * Smooth(.05f, .07f, r) + Oval(u, v, .025f, .025f);
    // In one row every fourth tile has a flower, and the next row is shifted by two: columns 0 and
    // 4, then 2 and 6. Other tiles get one faint tone each.
    return Mix((column + 2 * row) % 4 == 0 ? .8f * flower : .06f * Noise({column * 3.3f, row * 7.7f, 0}), .42f, seam);
}
inline float PineBoards(V s, V) {  // upright, with knots
    const float row = std::floor(s.x / .19f), tone = Noise({row * 5.3f, .5f, .5f}), x = Fraction(s.x / .19f) - .5f;
    // Each board is shifted by .77 against the last, so that the knots, one to every .9, do not
    // form rows.
    const float y = s.y + row * .77f, knot = std::floor(y / .9f), near = Fraction(y / .9f) - .5f;
    const float off = (Noise({row * 3.1f, knot * 4.7f, 9}) - .5f) * .6f, ring = Length((x - off) * .19f, near * .45f);
    const float wood = Grain({}, {y * .4f + tone * 9, s.x * .5f + tone * 5 + .02f * Smooth(.10f, .01f, ring), row});
    const float eye = Smooth(.017f, .010f, ring);
    // The gap is added after the clamp and may push the result above 1, beyond the darkest grain.
    return Clamp(wood * .5f + tone * .5f - .1f + eye) + 1.3f * Smooth(.455f, .49f, std::fabs(x));
}
inline const Room::Cover WallTiles{"wall_tiles", Patterned(0xFFFCF4, 0x7FB4D2, PictureTiles, 1, .05f)},
    WallPine{"wall_pine", Patterned(0xF4D5AA, 0xD1A274, PineBoards)};
inline float Paws(V s, V) {  // wallpaper
    const V f = Field(s.x, s.y, .28f);
    const float turn = static_cast<int>(f.z) & 1 ? .4f : -.3f, x = f.x * std::cos(turn) - f.y * std::sin(turn),
                y = f.x * std::sin(turn) + f.y * std::cos(turn);
    float paw = Oval(x, y + .065f, .100f, .072f) + Oval(x, y + .02f, .060f, .060f);
    for (int i = 0; i < 4; ++i) {
        // The outer toes, 0 and 3, give i % 3 == 0 and sit lower than the two inner ones.
        const float across = (i - 1.5f) * .088f, up = i % 3 ? .105f : .045f;
        paw += Oval(x - across, y - up, .036f, .050f, -across * 1.6f);
    }
    return Clamp(paw);
}
inline const Room::Cover WallPaws{"wall_paws", Patterned(0xE9F1DC, 0xB9D2A2, Paws, 1.35f)};
inline float Flakes(V s, V) {  // six-armed snow crystals and dots between them
    const V f = Field(s.x, s.y, .34f);
    const float size = static_cast<int>(f.z) & 1 ? .24f : .17f, r = Length(f.x, f.y) / size;
    // .95493 is 6 / 2π and 1.0472 is π / 3: all six arms are folded onto one, with the angle
    // running from 0 to 30 degrees.
    const float turn = std::fabs(Fraction(std::atan2(f.y, f.x) * .95493f) - .5f) * 1.0472f;  // 0 on an arm
    const float along = r * std::cos(turn), aside = r * std::sin(turn);
    float arm = along < 1 ? Smooth(.085f, .045f, aside) : 0;
    // Side twigs slant outwards from two points of the arm. The comparison counts as 0 or 1 and
    // ends them at .335 and .195 aside, so the outer pair is shorter.
    for (float at : {.38f, .66f})
        arm = std::max(arm, Smooth(.075f, .04f, std::fabs(along - at - aside * .8f)) * (aside < (1.05f - at) * .5f));
    // The radii differ because the dots repeat at .17 across and .34 up; both come to about .008,
    // which makes them round. The last factor keeps them off the crystals.
    return Clamp(arm + Oval(Fraction(s.x / .17f + .25f) - .5f, Fraction(s.y / .34f) - .5f, .045f, .023f) * (r > 1.2f));
}
inline const Room::Cover WallSnow{"wall_snow", Patterned(0x7FB0D8, 0xF6FBFF, Flakes)};

}  // namespace rooms
