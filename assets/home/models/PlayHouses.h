// Tents, huts and castles to hide in.
#pragma once

#include "home/models/Dog.h"
#include "home/models/Seats.h"
#include "home/models/Toys.h"

namespace rooms {

// Builds play houses and a kennel as Pieces whose entrances face -z, along with two functions that
// paint stones and boards on a surface. The houses are put together in the order walls, cuts, then
// contents and trimmings, since a Carve should hollow the walls but not the cushions, curtains or
// posts added later. Sizes are mostly plain numbers that depend on each other, so moving a wall
// means moving the door, the trim and the roof that meet it.
inline float PaintedStones(V s, V) {  // of a toy castle: a few, painted on
    const V f = Field(s.x, s.y * 2, .2f);
    // Rebuilds the column of the stone, with odd rows shifted by half a stone, and mixes it with
    // the row into a fixed number from 0 to 1. Only about a third fall below .34, and the same
    // stones are chosen each time.
    const bool shown = Fraction(std::floor(s.x / .2f + .5f * (static_cast<int>(f.z) & 1)) * .618f + f.z * .37f) < .34f;
    return shown ? Smooth(.46f, .42f, std::fabs(f.x)) * Smooth(.42f, .36f, std::fabs(f.y)) : 0;
}
inline void Flag(Piece& p, V foot, float height, uint32_t colour) {
    p.Add(S::Rod, foot, {0, height, 0}, Brass, .012f);
    p.Add(S::Egg, foot + V{0, height, 0}, All(.024f), Brass);
    // The cloth starts .005 from the axis, inside the pole's radius of .012, so no gap shows; it
    // flies towards +x.
    p.Add(S::Box, foot + V{.10f, height - .075f, 0}, {.095f, .055f, .008f}, Cloth(colour, colour), .007f)
        .Wave(.018f, 5);
}
inline Piece Tent(const Material& cloth, const Material& trim) {
    Piece p;
    constexpr float half = .74f, high = 1.28f, deep = .50f;
    // The roof rises at about 60 degrees, and side is half the length of its slope, as boxes take
    // half sizes.
    const float slope = std::atan2(high, half), side = Length(half, high) / 2;
    const auto gable = [&](float z, bool open) {
        p.Add(S::Box, {0, high / 2, z}, {half, high / 2, .014f}, cloth, .006f);
        for (int d = -1; d <= 1; d += 2)  // what sticks out of the roof
            p.Add(S::Box, {d * (half / 2 + std::sin(slope)), high / 2 + std::cos(slope), z}, {1.2f, 1, .1f}, cloth,
                  .001f)
                .Turn({0, 0, -d * slope})
                .Carve(.002f);
        if (open)
            p.Add(S::Leaf, {0, 0, z}, {.96f, .1f, .34f}, trim, .001f)
                .Turn({Quarter, 0, 0})
                .Turn({0, 0, Quarter})
                .Carve(.01f);
    };
    gable(deep, false), gable(-deep, true);
    for (int d = -1; d <= 1; d += 2) {
        // The roof comes after both gables because their cutters reach .1 to either side of the
        // cloth and would shave the panels too.
        p.Add(S::Box, {d * half / 2, high / 2, 0}, {side, .018f, deep + .03f}, cloth, .014f).Turn({0, 0, -d * slope});
        for (float z : {-deep - .04f, deep + .04f})
            p.Add(S::Rod, {d * (half + .03f), .01f, z}, {-d * (half + .09f), high + .16f, 0}, Oak, .022f);
        Pipe(p, {{d * .335f, .03f, -deep - .03f}, {d * .27f, .45f, -deep - .03f}, {d * .04f, .93f, -deep - .03f}},
             .042f, trim, .020f);  // its door, rolled up
        p.Add(S::Ring, {d * .285f, .40f, -deep - .03f}, All(.048f), Plain(0xEF6A55), .010f).Turn({0, 0, d * .12f});
    }
    const uint32_t flags[] = {0xF6C35C, 0xEF7A66, 0xFFF3DC, 0x5C93D6};
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 5; ++i)
            p.Add(S::Leaf, {d * (.70f - .125f * i), .13f + .215f * i, -deep - .075f}, {.075f, .005f, .038f},
                  Plain(flags[i % 4], 0), .003f)
                .Turn({Quarter, 0, 0})
                .Turn({0, 0, Quarter});
    Put(p, Cushion({.40f, .05f, .34f}, Cloth(0xFFF0DC, 0xF0B05C, Stripes, .3f), .045f, .03f), {0, .06f, -.05f});
    return p;
}
inline Piece StrawHut() {
    Piece p;
    const Material straw = Patterned(0xF3D083, 0xC4933F, Thatch, 1, .01f), cane = Wood(0xE6BC74, 0xBE8A44);
    for (int i = 0; i < 21; ++i) {  // a wall of canes with a way in
        // Angle 0 is the front. The canes run from .62 to 5.66, which is .62 short of a full turn,
        // so the doorway is centred. A new number of canes needs a new step. The first and last,
        // where i % 20 is 0, are thinner door posts.
        const float a = .62f + i * .25208f;
        p.Add(S::Rod, {std::sin(a) * .60f, .02f, -std::cos(a) * .56f}, {0, .90f, 0}, cane, i % 20 ? .072f : .058f);
    }
    for (float y : {.76f, .80f}) p.Add(S::Ring, {0, y, 0}, {.66f, .61f, .62f}, Plain(0xA8743A, 0), .020f);
    Put(p, Cushion({.34f, .06f, .26f}, Cloth(0xEF7A66, 0xE06A50), .05f, .03f), {0, .07f, -.06f});
    for (int tier = 0; tier < 3; ++tier) {  // shaggy layers, the upper ones over the lower
        const float r = .93f - .27f * tier, y = .97f + .27f * tier;
        // The top radius of a layer is smaller than the foot of the next, .57 against .66 for the
        // lowest, so the upper one overhangs. A fourth layer would get a negative tip, .12 - .36.
        p.Add(S::Disc, {0, y, 0}, {r, .19f, r * .88f}, straw, .03f).Tip(r - .36f);
        const int count = 30 - 8 * tier;
        for (int i = 0; i < count; ++i) {
            const float a = i * 6.2832f / count, long_ = .15f + .05f * std::sin(i * 5.f);
            p.Add(S::Rod, {std::sin(a) * r * .94f, y - .175f, -std::cos(a) * r * .825f},
                  {std::sin(a) * .045f, -long_, -std::cos(a) * .04f}, straw, .043f)
                .Tip(.018f);
        }
    }
    p.Add(S::Egg, {0, 1.74f, 0}, {.10f, .13f, .09f}, straw);
    p.Add(S::Ring, {0, 1.70f, 0}, All(.085f), Plain(0xEF6A55), .020f);
    return p;
}
inline Piece Circus(const Material& wall, const Material& roof, const Material& trim, uint32_t flag) {
    Piece p;
    p.Add(S::Disc, {0, .41f, 0}, {.70f, .41f, .70f}, wall, .01f);
    // The hollow starts at .02, which leaves a thin floor, and goes out through the top of the
    // wall at .82; the roof, whose foot is at .80, closes it.
    p.Add(S::Disc, {0, .45f, 0}, {.67f, .43f, .67f}, wall, .01f).Carve();
    p.Add(S::Box, {0, .20f, -.65f}, {.25f, .34f, .4f}, wall, .01f).Carve();
    p.Add(S::Disc, {0, .52f, -.65f}, {.25f, .4f, .25f}, wall, .01f).Turn({Quarter, 0, 0}).Carve();
    p.Add(S::Disc, {0, 1.12f, 0}, {.80f, .32f, .80f}, roof, .02f).Tip(.07f);
    p.Add(S::Disc, {0, 1.47f, 0}, {.09f, .05f, .09f}, trim, .02f).Tip(.05f);
    for (int i = 0; i < 16; ++i) {  // scallops; those behind are never seen
        // Sixteen steps of .2094 cover half a turn, from +x through the front to -x.
        const float a = i * .2094f, x = std::cos(a), z = -std::sin(a);
        p.Add(S::Egg, {x * .785f, .785f, z * .785f}, {.082f, .078f, .022f}, i & 1 ? trim : Plain(0xFFF6E6, 0))
            .Turn({0, Quarter + a, 0});
    }
    for (int d = -1; d <= 1; d += 2) {  // curtains
        // Each curtain is two pipes that meet at the tie, so the shared point and the ring must
        // move together.
        Pipe(p, {{d * .13f, .78f, -.68f}, {d * .21f, .60f, -.68f}, {d * .275f, .38f, -.67f}}, .045f, trim, .062f);
        Pipe(p, {{d * .275f, .38f, -.67f}, {d * .285f, .20f, -.66f}, {d * .300f, .05f, -.65f}}, .045f, trim, .070f);
        p.Add(S::Ring, {d * .275f, .38f, -.67f}, All(.050f), Brass, .016f);
    }
    p.Add(S::Disc, {0, .02f, 0}, {.66f, .02f, .66f}, Plain(0xF3C98A, 0), .01f);
    p.Add(S::Disc, {0, .11f, -.12f}, {.19f, .09f, .19f}, Patterned(0x4F86D9, 0xF8C25C, Panels), .012f).Tip(.15f);
    // The ball's centre at .31 less its radius of .11 is .20, the top of the stand.
    p.Add(S::Egg, {0, .31f, -.12f}, All(.11f), Patterned(0xFFF6E6, 0xE9655A, Panels, 1, .05f)).Turn({.5f, 0, .3f});
    Flag(p, {0, 1.50f, 0}, .30f, flag);
    return p;
}
inline Piece Castle(const Material& stone, const Material& roof, uint32_t flag) {
    Piece p;
    const auto tower = [&](V at, float radius, float high) {
        p.Add(S::Disc, at + V{0, high / 2, 0}, {radius, high / 2, radius}, stone, .01f);
        p.Add(S::Disc, at + V{0, high - .03f, 0}, {radius * 1.13f, .055f, radius * 1.13f}, stone, .02f).Blend(.02f);
        // The cone starts slightly below the top of the wall and ends at high + 2.05 * radius, so
        // the flag planted at 2.0 * radius is rooted in its tip.
        p.Add(S::Disc, at + V{0, high + radius * 1.0f, 0}, {radius * 1.28f, radius * 1.05f, radius * 1.28f}, roof,
              .015f)
            .Tip(.015f);
        Flag(p, at + V{0, high + radius * 2.0f, 0}, .20f, flag);
    };
    const Material night = Plain(0x4A4468, 0), lit = Glowing(0xFFC766, 0xFFE6A8, 1.1f);
    const auto window = [&](V at, float size) {
        p.Add(S::Box, at, {size, size * 1.2f, .02f}, lit, .01f);
        p.Add(S::Disc, at + V{0, size * 1.2f, 0}, {size, .02f, size}, lit, .008f).Turn({Quarter, 0, 0}).Blend(.005f);
    };
    p.Add(S::Box, {0, .52f, .26f}, {.34f, .52f, .20f}, stone, .02f);
    for (int i = -2; i <= 2; ++i) p.Add(S::Box, {i * .155f, 1.08f, .08f}, {.048f, .055f, .045f}, stone, .015f);
    tower({0, .20f, .30f}, .20f, 1.16f), window({0, 1.205f, .10f}, .040f);
    p.Add(S::Box, {0, .33f, -.08f}, {.56f, .33f, .10f}, stone, .02f);
    // The gate is cut right through the front wall and a little into the keep behind it. The dark
    // panel added below stands between the two and makes the opening look deep.
    p.Add(S::Box, {0, .18f, -.1f}, {.205f, .20f, .3f}, stone, .01f).Carve();
    p.Add(S::Disc, {0, .38f, -.1f}, {.205f, .3f, .205f}, stone, .01f).Turn({Quarter, 0, 0}).Carve();
    for (int i = -3; i <= 3; ++i) p.Add(S::Box, {i * .135f, .70f, -.08f}, {.042f, .055f, .10f}, stone, .015f);
    p.Add(S::Box, {0, .28f, .045f}, {.24f, .30f, .012f}, night, .005f);
    for (int d = -1; d <= 1; d += 2) {
        tower({d * .60f, 0, -.10f}, .185f, .92f), window({d * .60f, .62f, -.275f}, .042f);
        // The chains run from beside the arch down to y .03 and z -.59, near the outer end of the
        // drawbridge.
        p.Add(S::Rod, {d * .21f, .46f, -.19f}, {d * -.01f, -.43f, -.40f}, Brass, .011f);  // chains of the drawbridge
    }
    p.Add(S::Box, {0, .025f, -.42f}, {.21f, .020f, .24f}, Oak, .012f);
    p.Add(S::Ring, {0, .38f, -.185f}, All(.222f), Plain(0xFFFDF6, 0), .026f).Turn({Quarter, 0, 0});
    // Cuts away the lower half of the ring to leave an arch. The straight posts follow after the
    // cut, at the ring's own radius of .222, so they carry on from its ends.
    p.Add(S::Box, {0, .18f, -.185f}, {.3f, .2f, .05f}, Plain(0xFFFDF6, 0), .01f).Carve();
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {d * .222f, .03f, -.185f}, {0, .35f, 0}, Plain(0xFFFDF6, 0), .026f).Blend(.005f);
    return p;
}
inline float Boards(V s, V) {
    // The noise is taken once per board of .09, so a board has one even shade, and the line
    // darkens the seams between them.
    return .25f * Noise({std::floor(s.y / .09f) * 3.7f, .5f, 2}) + 1.3f * Line(s.y / .09f, .07f);
}
inline Piece Kennel(const Material& boards, const Material& roof, const Material& trim) {
    Piece p;
    Material gable = boards;  // stands on a corner, but its boards lie flat
    // The box is turned by an eighth of a turn, so x and y added and scaled by .7071 give back the
    // upright height, and the boards stay level.
    gable.pattern = [](V s, V) { return Boards({0, (s.x + s.y) * .7071f + .005f}, {}); };
    p.Add(S::Box, {0, .29f, 0}, {.36f, .27f, .38f}, boards, .012f);
    // Half the diagonal of this box is .254 * 1.414 = .359, so its side corners meet the edges of
    // the body, .36 wide on each side, and its upper corner forms the gable.
    p.Add(S::Box, {0, .555f, 0}, {.254f, .254f, .38f}, gable, .012f).Turn({0, 0, .7854f}).Blend(.002f);
    p.Add(S::Box, {0, .30f, .02f}, {.32f, .26f, .35f}, boards, .01f).Carve();
    p.Add(S::Box, {0, .20f, -.38f}, {.175f, .18f, .2f}, boards, .01f).Carve();
    p.Add(S::Disc, {0, .375f, -.38f}, {.175f, .2f, .175f}, boards, .01f).Turn({Quarter, 0, 0}).Carve();
    p.Add(S::Ring, {0, .375f, -.385f}, All(.190f), trim, .022f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, .17f, -.385f}, {.3f, .2f, .05f}, trim, .01f).Carve();
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .190f, .045f, -.385f}, {0, .33f, 0}, trim, .022f).Blend(.005f);
        for (int i = 0; i < 4; ++i) {  // shingles, each row over the one below
            const float t = .095f + .115f * (3 - i);
            // Shingles step down a 45 degree line but are tilted by .70, a little flatter than
            // .785, so the lower edge of each rides over the next. Along the slope they are .196
            // long and .163 apart.
            p.Add(S::Box, {d * t * 1.0f, .955f - t, -.01f}, {.098f, .022f, .455f}, roof, .018f).Turn({0, 0, d * -.70f});
        }
        for (float y : {.10f, .46f}) p.Add(S::Egg, {d * .335f, y, -.385f}, All(.012f), Brass);
    }
    p.Add(S::Rod, {0, .955f, -.46f}, {0, 0, .90f}, trim, .034f);
    p.Add(S::Box, {0, .022f, -.03f}, {.42f, .022f, .47f}, Oak, .014f);
    p.Add(S::Box, {0, .685f, -.392f}, {.130f, .052f, .010f}, Oak, .010f);
    Bone(p, {0, .685f, -.408f}, .066f, Plain(0xFFF8EA, .05f, .2f), .4f);
    Put(p, Cushion({.29f, .05f, .30f}, Cloth(0x6C93D6, 0x5A80C4), .045f, .03f), {0, .09f, 0});
    return p;
}

}  // namespace rooms
