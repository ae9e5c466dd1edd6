// Beds.
#pragma once

#include "home/models/Seats.h"

namespace rooms {

// What all of them are made up with, up to z = -2.04.
inline void MakeUp(Piece& p, const Material& quilt, const Material& knit, float pillow = .23f) {
    // The layers grow outwards, with half-widths of .90 for the mattress, .955 for the folded
    // sheet, .965 for the quilt and .99 for the knitted blanket. Each therefore covers the sides
    // of the mattress, and no two sides fall together.
    const Material linen = Cloth(0xFFFAF0, 0xF2E8DA);
    p.Add(S::Box, {0, .45f, -1.08f}, {.90f, .13f, .96f}, linen, .09f);
    p.Add(S::Box, {0, .47f, -1.42f}, {.965f, .165f, .68f}, quilt, .10f).Puff(.03f);
    p.Add(S::Box, {0, .595f, -.78f}, {.955f, .055f, .12f}, linen, .05f).Puff(.015f);
    p.Add(S::Box, {0, .47f, -1.84f}, {.99f, .20f, .20f}, knit, .12f).Puff(.012f);
    // The pillow's measure is also added to its height, so a thicker one sits higher: .23 puts the
    // centre at .80, .165 at .735. Beds with something to show at the head pass a smaller number.
    for (int d = -1; d <= 1; d += 2)
        Put(p, Pillow(.36f, linen, pillow), {d * .44f, .57f + pillow, -.38f}, {.45f, d * .06f, 0});
}
// The frame that most beds here start from, with its top at .36, so that the mattress, which
// begins at .32, sinks into it. It has feet only at the foot end; whoever calls it adds what
// stands at the head.
inline Piece BedBase(const Material& wood) {
    Piece p;
    p.Add(S::Box, {0, .27f, -1.10f}, {.95f, .09f, 1.02f}, wood, .03f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .84f, .09f, -2.00f}, {.035f, .10f, .035f}, wood, .012f).Tip(.055f);
    return p;
}
// A bed with a padded head between two posts; the bedding goes on last.
inline Piece Bed(const Material& wood, const Material& velvet, const Material& quilt, const Material& knit) {
    Piece p = BedBase(wood);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * 1.0f, .05f, -.10f}, {0, 1.22f, 0}, wood, .045f);
        p.Add(S::Egg, {d * 1.0f, 1.33f, -.10f}, All(.07f), wood);
    }
    // Five upholstered strips, .385 apart and .38 wide, so that a narrow seam stays between them.
    // The middle one is highest: the tops are at 1.20, 1.26, 1.32, 1.26 and 1.20.
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Box, {i * .385f, .78f + .06f * (2 - std::abs(i)), -.10f}, {.190f, .42f, .075f}, velvet, .07f)
            .Puff(.04f);
    // The comma runs MakeUp for its effect on p and then gives p as the result; other beds below
    // end in the same way.
    return MakeUp(p, quilt, knit), p;
}
// The colours go in pairs into Cloth: velvet with dark, knit with knot, while quilt is set against
// a fixed cream in the patchwork. All five have the same type, so a wrong order in a list of
// colours compiles without a word.
struct BedColours {
    uint32_t velvet, dark, quilt, knit, knot;
};
constexpr BedColours BedBlue{0x8FB6F0, 0x78A0E2, 0x86A8E8, 0xF8C66C, 0xD99A3C},
    BedRose{0xE58C9B, 0xD27686, 0xEE98A4, 0xFFE3C4, 0xE9BE94},
    BedGreen{0x7FBF9A, 0x66A783, 0x86C69C, 0xF5A58C, 0xDB7F68};
inline Piece MadeBed(const BedColours& c) {
    return Bed(Oak, Cloth(c.velvet, c.dark), Cloth(0xFFF4E6, c.quilt, Patchwork), Cloth(c.knit, c.knot, Knit));
}
// Turns the colours into the same quilt and blanket as in MadeBed and leaves the rest to the
// overload above. A bed with materials of its own calls that one directly.
inline void MakeUp(Piece& p, const BedColours& c, float pillow = .23f) {
    MakeUp(p, Cloth(0xFFF4E6, c.quilt, Patchwork), Cloth(c.knit, c.knot, Knit), pillow);
}
// Of brass pipes, with a knob on each post.
inline Piece BrassBed(const BedColours& c) {
    // Both ends come from one lambda, which takes their depth, the height of the posts, the rise
    // of the bow and the height of the lower rail.
    Piece p = BedBase(Walnut);
    const Material gold = Plain(0xF5C656, .22f, .18f);
    const auto end = [&](float z, float high, float rise, float low) {
        for (int d = -1; d <= 1; d += 2) {
            p.Add(S::Rod, {d * .99f, .04f, z}, {0, high, 0}, gold, .036f);
            p.Add(S::Disc, {d * .99f, high + .05f, z}, {.050f, .016f, .050f}, gold, .012f);
            p.Add(S::Egg, {d * .99f, high + .125f, z}, All(.066f), gold);
        }
        std::vector<V> bow;
        // The step of .5236 is a sixth of pi, so the cosine is 0 at i = -3 and 3, and the bow
        // meets the posts at x = -.99 and .99, .06 below their tops. At the head its middle
        // reaches 1.16 - .06 + .24 = 1.34.
        for (int i = -3; i <= 3; ++i) bow.push_back({i * .33f, high - .06f + rise * std::cos(i * .5236f), z});
        Pipe(p, bow, .030f, gold);
        p.Add(S::Rod, {-.99f, low, z}, {1.98f, 0, 0}, gold, .022f);
        for (int i = -4; i <= 4; ++i) {
            // The same curve as the bow, but by x: 1.5867 is half of pi divided by .99. The bars
            // thus end in the pipe; at x = .80 the head's bar stops at about 1.17. Whoever changes
            // the width has to change this factor as well.
            const float x = i * .20f, top = high - .06f + rise * std::cos(x * 1.5867f);
            p.Add(S::Rod, {x, low, z}, {0, top - low, 0}, gold, .015f);
            // The beads sit by turns at .42 and .62 of the bar's length, so they follow the bow.
            p.Add(S::Egg, {x, Mix(low, top, i & 1 ? .42f : .62f), z}, All(.032f), gold);
        }
    };
    // First the head, then the lower end at the foot.
    end(-.08f, 1.16f, .24f, .66f), end(-2.18f, .54f, .13f, .20f);
    return MakeUp(p, c), p;
}
// Painted boards, both with the outline of a heart, and with hearts on them.
inline Piece HeartBed(const BedColours& c) {
    Piece p = BedBase(Oak);
    const Material paint = Plain(0xF2A3AE, .04f, .3f), cream = Plain(0xFFF3DF, .03f, .4f);
    for (int d = -1; d <= 1; d += 2) {
        // The test z < -1 tells the foot from the head: its posts end at .62 instead of .90, and
        // the balls sit .06 above either.
        for (float z : {-.10f, -2.16f}) {
            p.Add(S::Rod, {d * .99f, .04f, z}, {0, z < -1 ? .58f : .86f, 0}, cream, .048f);
            p.Add(S::Egg, {d * .99f, z < -1 ? .68f : .96f, z}, All(.066f), cream);
        }
        // Two upright discs of radius .50 at x = -.47 and .47 overlap by .06 and form the two
        // lobes at the top of a heart. Only the right one gets a Blend, which joins it to the left
        // one that is already there.
        p.Add(S::Disc, {d * .47f, .84f, -.10f}, {.50f, .045f, .50f}, paint, .035f)
            .Turn({Quarter, 0, 0})
            .Blend(.02f * (d > 0));
        HeartOn(p, {d * .47f, 1.14f, -.150f}, .090f, cream);
        HeartOn(p, {d * .66f, .35f, -2.205f}, .075f, cream);
    }
    p.Add(S::Box, {0, .35f, -2.16f}, {.96f, .16f, .035f}, paint, .03f);
    // Three hearts lie on each other, each smaller and further forward than the last: z = -2.170,
    // -2.212 and -2.226. Without these steps the inner ones would disappear in the outer.
    HeartOn(p, {0, .42f, -2.170f}, .29f, paint, .040f), HeartOn(p, {0, .42f, -2.212f}, .185f, cream);
    HeartOn(p, {0, .43f, -2.226f}, .100f, paint);
    return MakeUp(p, c), p;
}
// A cupboard with a light in it, in which one sleeps, and keeps the winter's blankets below.
inline Piece CupboardBed(const BedColours& c) {
    // Does without BedBase and MakeUp, because one lies across it, along x, with the head to the
    // left.
    Piece p;
    // Here w is half the width, while deep and top are the full depth and height; low is where the
    // hollow begins.
    constexpr float w = 1.03f, deep = .96f, top = 2.06f, low = .50f;
    const Material paint = Plain(0x94CBA8, .04f, .35f), trim = Plain(0xFFF6E6, .04f, .35f),
                   paper = Patterned(0xFFF0D2, 0xEBC793, Dots, 1.2f), cloth = Cloth(c.knit, c.knot),
                   linen = Cloth(0xFFFAF0, 0xF2E8DA);
    p.Add(S::Box, {0, top / 2, -deep / 2}, {w, top / 2, deep / 2}, paint, .03f);
    // The hollow is as deep as the cupboard but shifted .08 forward: it runs from z = -.08 to
    // -1.04 and so leaves a back wall and opens the front, which is at -.96. The sides stay .13
    // thick.
    p.Add(S::Box, {0, (low + 1.84f) / 2, -deep / 2 - .08f}, {w - .13f, (1.84f - low) / 2, deep / 2}, paper, .05f)
        .Carve();
    p.Add(S::Box, {0, .045f, -deep / 2}, {w + .03f, .045f, deep / 2 + .03f}, paint, .02f);
    p.Add(S::Box, {0, top, -deep / 2}, {w + .07f, .045f, deep / 2 + .06f}, trim, .03f);
    p.Add(S::Box, {0, low - .01f, -deep - .01f}, {w, .030f, .035f}, trim, .02f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .50f, .275f, -deep - .004f}, {.44f, .145f, .018f}, paint, .014f);
        HeartOn(p, {d * .50f, .28f, -deep - .024f}, .070f, trim);
        // White sides, or the lamp beside them would paint its nightstand green.
        p.Add(S::Box, {d * (w - .004f), 1.06f, -deep / 2 + .01f}, {.010f, .92f, deep / 2 - .03f}, trim, .004f);
        // Remembers where this side's curtain begins in the list, so that the loop after it can
        // blend the folds alone.
        const size_t first = p.solids.size();
        for (int i = 0; i < 5; ++i) {  // curtains, tied back
            // Folds lie .036 apart and lean further inwards at the top the higher i is. On the
            // right the last one starts at x = .506, all of them meet at .90 where they are tied,
            // and at the bottom it opens again to .804.
            const float x = d * (w - .16f - .036f * i), gather = d * (w - .13f);
            Pipe(p,
                 {{x - d * .055f * i, 1.86f, -deep + .08f},
                  {x - d * .045f * i, 1.52f, -deep + .04f},
                  {gather, 1.10f, -deep + .02f},
                  {gather - d * .024f * i, .62f, -deep + .03f}},
                 .052f, cloth);
        }
        // Starts one after first: the first solid of the curtain keeps its hard edge, and so the
        // cloth does not melt into the painted wood added before it.
        for (size_t i = first + 1; i < p.solids.size(); ++i) p.solids[i].Blend(.012f);
        p.Add(S::Egg, {d * (w - .13f), 1.10f, -deep + .0f}, {.080f, .034f, .075f}, Brass);
    }
    p.Add(S::Box, {0, 1.83f, -deep - .004f}, {w - .10f, .048f, .020f}, cloth, .014f);
    // Eleven upright discs of radius .083, .166 apart, so that each just touches the next and
    // their lower halves make a scalloped edge.
    for (int i = -5; i <= 5; ++i)  // a hem above
        p.Add(S::Disc, {i * .166f, 1.795f, -deep - .004f}, {.083f, .020f, .083f}, cloth, .015f)
            .Turn({Quarter, 0, 0})
            .Blend(.006f);
    // The mattress is .88 in half-width where the hollow has .90, so it fits between the sides.
    // The sheet is folded back at x = -.46, between the pillow and the quilt.
    p.Add(S::Box, {0, .56f, -.50f}, {.88f, .09f, .40f}, linen, .07f);
    p.Add(S::Box, {.16f, .64f, -.52f}, {.70f, .085f, .46f}, Cloth(0xFFF4E6, c.quilt, Patchwork), .08f).Puff(.03f);
    p.Add(S::Box, {-.46f, .68f, -.52f}, {.085f, .060f, .455f}, linen, .05f).Puff(.015f);
    Put(p, Pillow(.30f, linen, .24f), {-.70f, .86f, -.52f}, {.2f, 1.1f, .1f});
    HeartOn(p, {0, 1.945f, -deep - .01f}, .075f, trim);
    // The lamp hangs from the ceiling of the hollow at 1.84; rod, shade and bulb follow each other
    // downwards.
    p.Add(S::Rod, {.30f, 1.84f, -.50f}, {0, -.14f, 0}, Brass, .010f);
    p.Add(S::Disc, {.30f, 1.68f, -.50f}, {.050f, .030f, .050f}, Brass, .012f).Tip(.020f);
    p.Add(S::Egg, {.30f, 1.60f, -.50f}, {.070f, .080f, .070f}, Glowing(0xFFD890, 0xFFF2CC, 2.2f));
    p.Add(S::Egg, {.30f, 1.60f, -.50f}, All(.40f), Halo(0xFFCB80, .35f));
    // The glowing egg is what one sees, and this is the light that goes with it. It sits at y =
    // 1.50, just below the egg's lower end at 1.52; further up it would be inside a solid.
    p.lights.push_back({{.30f, 1.50f, -.56f}, V{1, .70f, .38f} * 2.2f, .10f, .55f});
    return p;
}
// For those who have a friend at their head.
inline Piece FriendBed(const BedColours& c, bool isFrog) {
    // The head of the bed is a face, a frog's or one with long ears. The features stand in layers
    // towards negative z, so that pale lies before skin and the pupils before pale.
    Piece p = BedBase(Oak);
    const Material skin = Cloth(c.velvet, c.dark), pale = Cloth(0xFFF3E2, 0xF2DEC4), cheek = Cloth(0xF7A9A0, 0xF09890);
    const V head{0, .80f, -.11f}, wide{.96f, .50f, .10f};
    p.Add(S::Box, head, wide, skin, .09f).Puff(.02f);
    for (int d = -1; d <= 1; d += 2) {
        if (isFrog) {
            // The frog's eyes are centred at 1.29, close to the head's upper edge at .80 + .50 =
            // 1.30, so half of each rises above it.
            p.Add(S::Egg, {d * .50f, 1.29f, -.11f}, {.24f, .24f, .12f}, skin).Blend(.06f);
            p.Add(S::Egg, {d * .50f, 1.32f, -.205f}, {.155f, .155f, .040f}, pale);
            p.Add(S::Egg, {d * .48f, 1.32f, -.240f}, {.075f, .085f, .020f}, Dark);
        } else {
            // The sign of d mirrors the turn, so that the ears lean to opposite sides; the inner
            // ear takes the same turn, or it would stick out of the outer one.
            p.Add(S::Egg, {d * .36f, 1.50f, -.11f}, {.16f, .36f, .085f}, skin).Turn({0, 0, d * -.16f}).Blend(.05f);
            p.Add(S::Egg, {d * .36f, 1.50f, -.165f}, {.085f, .26f, .050f}, cheek).Turn({0, 0, d * -.16f});
            p.Add(S::Egg, {d * .30f, 1.16f, -.21f}, {.045f, .052f, .020f}, Dark);
        }
        p.Add(S::Egg, {d * (isFrog ? .66f : .50f), 1.05f, -.205f}, {.085f, .055f, .020f}, cheek);
    }
    const Material line = Plain(isFrog ? 0x3E7A4A : 0x9A4A58, 0);
    if (isFrog)
        Pipe(p,
             {{-.46f, 1.08f, -.215f},
              {-.24f, .985f, -.225f},
              {0, .955f, -.228f},
              {.24f, .985f, -.225f},
              {.46f, 1.08f, -.215f}},
             .015f, line);
    else {
        p.Add(S::Egg, {0, 1.08f, -.220f}, {.058f, .040f, .024f}, cheek);
        // Both halves of the mouth start at (0, 1.04), the lower end of the nose, and curve away
        // to either side.
        for (int d = -1; d <= 1; d += 2)
            Pipe(p, {{0, 1.04f, -.222f}, {d * .05f, .995f, -.222f}, {d * .13f, 1.015f, -.218f}}, .013f, line);
    }
    // The flatter pillow has its centre at .735 instead of .80, which leaves more of the face free
    // above it.
    return MakeUp(p, c, .165f), p;
}
// It has been at sea, and will be again tonight.
inline Piece BoatBed() {
    Piece p;
    // The rim below is computed from these same three measures, so the hull and its edge change
    // together.
    constexpr float z = -.47f, long_ = .98f, high = .60f, wide = .45f;  // of the egg that the hull is cut from
    const Material white = Plain(0xFFF6E8, .04f, .3f), wood = Oak, linen = Cloth(0xFFFAF0, 0xF2E8DA);
    // The pattern is a single stripe: full within .022 of s.z = .26 and gone at .028.
    const Material hull = Patterned(
        0x5C93D6, 0xFFF6E8, [](V s, V) { return 1 - Smooth(.022f, .028f, std::fabs(s.z - .26f)); }, 1, .05f);
    // This is the lower arc of the disc that is carved from the hull below, with its centre at y =
    // 1.90 and a radius of 1.42, whose square is about 2.016. The side is .48 high in the middle
    // and about .83 at x = .936. Change the disc, and these numbers have to follow.
    const auto edge = [](float x) { return 1.90f - std::sqrt(2.016f - x * x); };  // how high its side is
    p.Add(S::Egg, {0, .62f, z}, {long_, high, wide}, hull);
    p.Add(S::Disc, {0, 1.90f, z}, {1.42f, .8f, 1.42f}, hull, .01f).Turn({Quarter, 0, 0}).Carve(.01f);
    p.Add(S::Egg, {0, .70f, z}, {.88f, .50f, .37f}, Plain(0xE9C08A, .03f), .01f).Carve(.01f);
    // Cuts off the round bottom at y = .08, so that the boat sits flat on the two wooden blocks,
    // which reach up to .12.
    p.Add(S::Box, {0, -.08f, z}, {1, .16f, .6f}, hull, .01f).Carve(.01f);
    for (int d = -1; d <= 1; d += 2) {
        std::vector<V> rim;
        for (int i = -4; i <= 4; ++i) {
            // Here u and v are the point's place in the egg, as parts of its half-axes; what is
            // left of 1 after their squares gives the half-width there. Amidships v is about -.23,
            // and the near rim lies .404 from the middle.
            const float x = i * .234f, y = edge(x), u = x / long_, v = (y - .62f) / high;
            // At the ends u * u + v * v comes to about 1.04, so max has to keep the root from a
            // negative number. It gives 0 there, and both rims meet at bow and stern.
            rim.push_back(
                {x, y, z + d * (wide - (d > 0 ? .010f : .035f)) * std::sqrt(std::max(0.f, 1 - u * u - v * v))});
        }
        Pipe(p, rim, .034f, white);
        p.Add(S::Box, {d * .42f, .06f, z}, {.050f, .060f, .34f}, wood, .02f);
    }
    p.Add(S::Egg, {0, .49f, z}, {.82f, .15f, .33f}, linen);
    p.Add(S::Box, {.13f, .56f, z}, {.50f, .085f, .285f}, Cloth(0xFFF4E6, 0x86A8E8, Patchwork), .09f).Puff(.04f);
    p.Add(S::Box, {-.34f, .58f, z}, {.070f, .050f, .270f}, linen, .05f).Puff(.015f);
    Put(p, Pillow(.25f, linen, .20f), {-.64f, .74f, z}, {.2f, 1.0f, .1f});
    p.Add(S::Ring, {.40f, .36f, z - .435f}, All(.105f), Patterned(0xFFF6E8, 0xE9655A, Stripes, .5f, .04f), .038f)
        .Turn({Quarter - .25f, 0, 0});  // in case of a bad dream
    const V wheel{.66f, 1.04f, z - .02f};
    p.Add(S::Rod, {wheel.x, .55f, wheel.z + .04f}, {0, .49f, 0}, wood, .032f);
    p.Add(S::Ring, wheel, All(.165f), wood, .024f).Turn({Quarter, 0, 0});
    // Four rods through the hub make eight spokes, an eighth of a turn apart. They reach .245 from
    // the centre and the ring only .165, so their ends stick out as handles.
    for (int i = 0; i < 4; ++i) {
        const V way = V{std::cos(i * .7854f + .2f), std::sin(i * .7854f + .2f)} * .245f;
        p.Add(S::Rod, wheel - way, way * 2, wood, .015f);
    }
    p.Add(S::Egg, wheel - V{0, 0, .02f}, All(.036f), Brass);
    p.Add(S::Rod, {-.90f, .70f, z}, {0, .66f, 0}, wood, .020f);
    p.Add(S::Egg, {-.90f, 1.38f, z}, All(.034f), Brass);
    // The pennant is a flat disc laid on its side: its height of .31 now runs along x from -.895,
    // at the mast, to -.585.
    p.Add(S::Disc, {-.74f, 1.24f, z}, {.090f, .155f, .012f}, Cloth(0xF28468, 0xE06A50), .008f)
        .Tip(.008f)
        .Turn({0, 0, -Quarter});
    return p;
}
// Cloth that is gathered at the wall, sinks in folds to a bow on one side of the bed, and falls open below it.
inline void Drape(Piece& p, int side, const Material& veil, const Material& bow) {
    // All six folds above end in this point, and the loose cloth below starts from it.
    const V tie{side * 1.06f, 1.10f, -.22f};
    for (int i = 0; i < 6; ++i) {
        const float t = i / 5.f;
        // From fold to fold the start moves outwards under the crown and the sag gets higher, so
        // the folds lie fanned out and not on top of each other.
        const V top{side * (.05f + .27f * t), 2.10f, -.30f + .06f * t},
            sag{side * (.42f + .30f * t), 1.30f + .38f * t, -.24f};
        V from = top;
        for (int k = 1; k <= 5; ++k) {
            const float u = k / 5.f;
            // A quadratic curve from top to tie, which sag pulls down without being touched. For
            // the first fold on the right, u = .4 weighs the three by .36, .48 and .16 and gives
            // about (.39, 1.56). At u = 1 only tie is left.
            const V to = top * ((1 - u) * (1 - u)) + sag * (2 * u * (1 - u)) + tie * (u * u);
            // The folds thin out from .052 to .036 on their way to the bow. Only the very first
            // rod gets no Blend, as it has no earlier cloth to run into.
            p.Add(S::Rod, from, to - from, veil, .056f - .020f * u).Blend(i || k > 1 ? .008f : 0);
            // The next rod starts where this one ended; done before Add, it would leave a rod
            // without length.
            from = to;
        }
    }
    // Five strips fall .68 from the bow to y = .42, a little outside the bed.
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
    // The folds start at x = .05 to .32 on each side, under the crown, which reaches to .38. They
    // are tied at 1.06, beyond the posts of MadeBed at 1.0.
    for (int side = -1; side <= 1; side += 2) Drape(p, side, veil, Cloth(c.knit, c.knot));
    return Put(p, MadeBed(c), {}), p;
}
// For those who want to fly in it: the moon keeps watch at their head, and clouds carry them.
inline Piece MoonBed() {
    const Material night = Cloth(0x5468A8, 0xF3DE9C, Stars, .62f);
    const Material gold = Plain(0xF8CB5A, .05f, .25f);
    Piece p = BedBase(Plain(0xFFF8EC, .04f, .3f));
    p.Add(S::Disc, {-.06f, .90f, -.10f}, {.80f, .060f, .77f}, gold, .05f).Turn({Quarter, 0, 0});
    // Cutting a smaller disc out of the upper right leaves a crescent, about .56 thick on the
    // left, where the face goes. It is also thicker than the moon, so that it cuts right through.
    p.Add(S::Disc, {.33f, 1.10f, -.10f}, {.66f, .2f, .66f}, gold, .03f).Turn({Quarter, 0, 0}).Carve(.04f);
    Pipe(p, {{-.68f, 1.17f, -.165f}, {-.61f, 1.13f, -.168f}, {-.53f, 1.13f, -.168f}, {-.46f, 1.17f, -.165f}}, .014f,
         Dark);
    p.Add(S::Egg, {-.64f, 1.02f, -.155f}, {.065f, .045f, .014f}, Plain(0xF7A27E, 0));
    // The third number is the star's size; all of them stand at the same depth. Each rod starts at
    // .50, behind the bedding, and ends in the middle of its star.
    for (const V& star : {V{.10f, 1.38f, .105f}, V{.44f, 1.20f, .130f}, V{.74f, 1.40f, .080f}}) {
        p.Add(S::Rod, {star.x, .50f, -.10f}, {0, star.y - .50f, 0}, gold, .011f);
        StarOn(p, {star.x, star.y, -.12f}, star.z, gold);
    }
    // Every second cloud is larger and also sits .03 higher, so that all their undersides end up
    // near y = .038. At .225 apart they overlap, and they stand before the feet of the frame.
    for (int i = -4; i <= 4; ++i)
        p.Add(S::Egg, {i * .225f, .17f + .03f * (i & 1), -2.04f}, V{1.1f, .85f, .8f} * (.155f + .035f * (i & 1)),
              Plain(0xFFFFFF, 0))
            .Blend(i > -4 ? .03f : 0);
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 3; ++i)
            p.Add(S::Egg, {d * .96f, .17f, -1.74f + .34f * i}, {.11f, .13f + .02f * (i & 1), .21f}, Plain(0xFFFFFF, 0))
                .Blend(.03f);
    // The materials are its own, so this goes to the first MakeUp; the pillow of .18 stays lower
    // than usual, below the moon's face.
    return MakeUp(p, night, Cloth(0xF8D27A, 0xE0B04E, Knit), .18f), p;
}

}  // namespace rooms
