// Plants in pots and flowers in vases.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Builds potted plants, cut flowers and a pumpkin heap from simple solids, with y pointing up and
// the pots standing at y 0. Pot, leaf, petal ring and leafy crown are shared helpers; a flower
// head is mostly built around its own origin, looking up, then turned and set in place with Put.
// Order counts: a Carve comes after the walls it hollows and before the soil laid inside. Places
// written with cos a and minus sin a match a turn of a about y; those with plus sin a need a turn
// of minus a.
inline Piece Pot(const Material& clay, float radius, float height) {
    Piece p;
    p.Add(S::Disc, {0, height / 2, 0}, {radius * .74f, height / 2, radius * .74f}, clay, .02f).Tip(radius);
    p.Add(S::Disc, {0, height - .03f, 0}, {radius * 1.10f, .035f, radius * 1.10f}, clay, .02f).Blend(.01f);
    p.Add(S::Disc, {0, height, 0}, {radius * .92f, .03f, radius * .92f}, clay, .01f).Carve();
    p.Add(S::Disc, {0, height - .03f, 0}, {radius * .93f, .01f, radius * .93f}, Soil, .005f).Puff(.01f);
    return p;
}
// A leaf that starts at a place, heads somewhere, rises, and hangs over.
inline void Leaf(Piece& p, V from, float heading, float rise, float length, const Material& leaf, float width = .42f,
                 float hang = .4f) {
    Piece one;
    // The solid is centred at length with length as its half size, so the leaf runs from 0 to
    // twice length along x. The lift makes up for the bend at the near end: with length .1 and
    // hang .4 it is .04, and a bend of 4 over .1 squared is .04 too, which keeps the base at the
    // origin.
    one.Add(S::Leaf, {length, hang * length, 0}, {length, .004f, length * width}, leaf, .003f)
        .Puff(.3f)
        .Bend(-hang / length);
    // The rise is applied first, about the base, and the heading afterwards, so a leaf climbs by
    // the same angle whichever way it points.
    Put(p, Placed(one, {}, {0, 0, rise}), from, {0, heading, 0});
}
// Stems that lean outwards, each with one big leaf.
inline Piece LeafyPlant(const Material& clay, const Material& leaf, float height, int leaves, float size) {
    const float pot = height * .28f;
    Piece p = Pot(clay, pot * .66f, pot);
    for (int i = 0; i < leaves; ++i) {
        // Successive stems are a golden angle apart, so they don't line up above each other. Low t
        // gives short stems that reach far out, high t gives tall ones close to the middle; the
        // half step keeps t strictly between 0 and 1, and with no leaves the loop and its division
        // are skipped.
        const float t = (i + .5f) / leaves, a = i * 2.39996f, out = (.05f + .10f * (1 - t)) * height,
                    up = (.10f + .38f * t) * height;
        const V root{std::cos(a) * .03f, pot - .03f, -std::sin(a) * .03f},
            tip = root + V{std::cos(a) * out, up, -std::sin(a) * out};
        // The middle point is pulled back towards the axis by a fifth of the reach, so the stem
        // climbs first and leans out later.
        Pipe(p, {root, Mix(root, tip, .5f) - V{std::cos(a) * out * .2f, 0, -std::sin(a) * out * .2f}, tip}, .013f,
             Plain(0x6FA548), .008f);
        // Upper leaves point up more steeply, from about .25 to 1 radian. The sine varies the size
        // between .6 and 1.1 times the given one without any random state, so the plant comes out
        // the same each time.
        Leaf(p, tip, a, .25f + .75f * t, size * (.85f + .25f * std::sin(i * 1.7f)), leaf);
    }
    return p;
}
// A bunch of tulips in a vase.
inline Piece Tulips(const Material& glaze, uint32_t petal, uint32_t light, int count = 7) {
    Piece p;
    p.Add(S::Egg, {0, .085f, 0}, {.085f, .09f, .085f}, glaze);
    p.Add(S::Disc, {0, .185f, 0}, {.038f, .05f, .038f}, glaze, .01f).Tip(.055f).Blend(.04f);
    p.Add(S::Disc, {0, .235f, 0}, {.045f, .03f, .045f}, glaze, .01f).Carve();
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A);
    for (int i = 0; i < count; ++i) {
        // The first tulip stands upright in the middle. The others cycle through three reaches,
        // .07, .12 and .17, with heights .42, .38 and .34, so the ones that lean furthest are the
        // lowest.
        const float a = i * 2.4f, out = i == 0 ? 0 : .07f + .05f * (i % 3), up = .42f - .04f * (i % 3);
        const V tip{std::cos(a) * out * 1.3f, up, -std::sin(a) * out};
        Pipe(p, {{0, .2f, 0}, tip * .6f + V{0, .12f, 0}, tip}, .008f, Plain(0x6FB04C));
        Piece bloom;
        // Three petals a third of a turn apart. Each is tilted while still lying along x and only
        // then turned to its place, by the same angle that Spin gave its centre; the other order
        // would tilt them all the same way.
        for (int k = 0; k < 3; ++k)
            bloom
                .Add(S::Egg, Spin({.016f, .035f, 0}, {0, k * 2.09f, 0}), {.028f, .048f, .032f},
                     Patterned(petal, light, Fade, 1, .03f))
                .Turn({0, 0, -.12f})
                .Turn({0, k * 2.09f, 0})
                .Blend(k > 0 ? .006f : 0);
        // The lean grows with the reach, so the middle tulip, whose reach is 0, stays straight.
        Put(p, bloom, tip, {0, a, -std::cos(a) * out * 2.5f});
        if (i % 2 == 0) Leaf(p, {0, .21f, 0}, a + .6f, 1.1f, .10f, leaf, .25f, .25f);
    }
    return p;
}
// Trailing ivy in a pot.
inline Piece Ivy(const Material& clay, const Material& leaf, float length) {
    Piece p = Pot(clay, .12f, .17f);
    for (int i = 0; i < 9; ++i) {
        // Nine steps of .698 close the circle. Multiples of the golden ratio spread the lengths
        // between .45 and 1 times the given one, so neighbours differ; the first vine gets .45 +
        // .55 * .3 = .615.
        const float a = i * .698f, fall = length * (.45f + .55f * Fraction(i * .618f + .3f));
        V last{std::cos(a) * .06f, .17f, -std::sin(a) * .06f};
        // Longer vines get more joints, which keeps the leaves about equally dense. A fall of .5
        // gives 3 + 6 = 9 steps, and as k starts at 1 and stops before 9, eight rods.
        const int steps = 3 + static_cast<int>(fall / .075f);
        for (int k = 1; k < steps; ++k) {
            const float t = static_cast<float>(k) / steps, out = .06f + .12f * Smooth(0, .3f, t);
            // The vine moves out from .06 to .18 in the first third of its way, past the rim at
            // .132. The sine in the height lifts it over that rim, and its cap at 3.1 keeps the
            // hump from dipping below zero. From t .2 on it falls, so a long vine ends below the
            // foot of the pot and the pot has to stand high: a fall of .5 ends near y -.24.
            const V next{std::cos(a) * out + .015f * std::sin(k * 2.f + i),
                         .17f + .07f * std::sin(std::min(t * 6, 3.1f)) - std::max(0.f, t - .2f) * fall * 1.2f,
                         -std::sin(a) * out};
            // A rod takes its start and the span from there, not its end, hence the difference.
            p.Add(S::Rod, last, next - last, Plain(0x6FA548), .006f);
            Leaf(p, next, a + (k & 1 ? .8f : -.8f), -.3f, .042f, leaf, .6f, .2f);
            last = next;
        }
    }
    return p;
}
// The height is a scale, not the top of the plant: with 1.5 the pot is .42 high and the highest
// stem ends near 1.09, from where its leaf rises on.
inline Piece Ficus() { return LeafyPlant(Ceramic(0xF4EBDD), Leafy(0x9AD65A, 0x2F8B4A), 1.5f, 16, .20f); }
// Many tulips in a pot, on a stool.
inline Piece TulipPot() {
    Piece p;
    // The rim has to agree with the pot height of .33 passed below, because the stems take root
    // relative to it.
    const float seat = .40f, rim = seat + .33f;
    p.Add(S::Disc, {0, seat - .025f, 0}, {.27f, .028f, .27f}, Oak, .022f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.094f + .5f;
        // The span is written so that the foot ends at y .02 whatever the seat height, which is
        // the radius of its tip, so the leg just reaches the floor.
        p.Add(S::Rod, {std::cos(a) * .17f, seat - .04f, std::sin(a) * .17f},
              {std::cos(a) * .08f, -seat + .06f, std::sin(a) * .08f}, Oak, .030f)
            .Tip(.020f);
    }
    Put(p, Pot(Ceramic(0x5C93D6), .23f, .33f), {0, seat, 0});
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A);
    const uint32_t petals[][2] = {{0xF2605C, 0xFFA58A}, {0xF7C044, 0xFFE9A0}, {0xF58FB0, 0xFFD3DE}};
    for (int i = 0; i < 13; ++i) {
        // The golden angle with a square root for the radius spreads the stems evenly over the
        // soil. Heights drop with the distance from the middle, and i % 3 also picks the colour
        // below, so the third colour stands .08 higher than the first at the same distance.
        const float a = i * 2.39996f, out = .058f * std::sqrt(i + .3f),
                    up = .46f - .05f * std::sqrt(static_cast<float>(i)) + .04f * (i % 3);
        const V root{std::cos(a) * out * .6f, rim - .04f, -std::sin(a) * out * .6f},
            tip{std::cos(a) * out * 1.45f, rim + up, -std::sin(a) * out * 1.45f};
        Pipe(p, {root, Mix(root, tip, .55f) - V{std::cos(a) * out * .1f, 0, 0}, tip}, .013f, Plain(0x6FB04C));
        Piece bloom;
        for (int k = 0; k < 3; ++k)
            bloom
                .Add(S::Egg, Spin({.027f, .055f, 0}, {0, k * 2.09f, 0}), {.046f, .078f, .052f},
                     Patterned(petals[i % 3][0], petals[i % 3][1], Fade, 1, .03f))
                .Turn({0, 0, -.12f})
                .Turn({0, k * 2.09f, 0})
                .Blend(k > 0 ? .006f : 0);
        Put(p, bloom, tip, {0, a, -out * 1.1f});
        // The four innermost stems get no leaf, which keeps the crowded middle open.
        if (i > 3) Leaf(p, root, a + .5f, 1.15f, .17f, leaf, .24f, .25f);
    }
    return p;
}
inline Piece BigCactus() {
    Piece p = Pot(Ceramic(0xE8855F), .27f, .36f);
    // Folds the height into cells of .075 so that one dot repeats up the middle of a rib. At s.y
    // .10 the fraction is .833, which gives .025, the distance to the dot at .075.
    const Material skin = Patterned(0x5FA961, 0xF4F0C4, [](V s, V) {
        return Oval(s.x, Fraction(s.y / .075f + .5f) * .075f - .0375f, .011f, .011f);
    });
    const auto stem = [&](V foot, float round, float high) {  // ribs that melt together
        const int ribs = round > .1f ? 9 : 7;
        // The ribs start at minus a quarter turn, so one faces the front at -z. The first has no
        // blend, otherwise the stem would melt into whatever was added before it, such as the pot.
        for (int i = 0; i < ribs; ++i) {
            const float a = i * 6.2832f / ribs - Quarter;
            p.Add(S::Rod, foot + V{std::cos(a) * round * .66f, 0, std::sin(a) * round * .66f}, {0, high, 0}, skin,
                  round * .40f)
                .Blend(i > 0 ? .012f : 0);
        }
        // Closes the gap between the ribs and rounds off the top. On the main stem it ends at .36
        // + .92 + .109 = 1.389, so the flower placed at 1.375 sits slightly sunk in; changes to
        // that stem must move the flower too.
        p.Add(S::Egg, foot + V{0, high * .5f, 0}, {round * .8f, high * .5f + round * .66f, round * .8f},
              Plain(0x5FA961))
            .Blend(.02f);
    };
    const auto flower = [&](V at, float size) {
        for (int k = 0; k < 6; ++k)
            p.Add(S::Egg, at + V{std::cos(k * 1.047f) * size * .6f, size * .35f, std::sin(k * 1.047f) * size * .6f},
                  {size * .55f, size * .30f, size * .38f}, Plain(0xFF7F96, 0))
                .Turn({0, 0, .5f})
                .Turn({0, k * -1.047f, 0})
                .Blend(k > 0 ? .004f : 0);
        p.Add(S::Egg, at + V{0, size * .5f, 0}, All(size * .34f), Plain(0xFFD45C, 0));
    };
    stem({0, .36f, 0}, .165f, .92f);
    for (int d = -1; d <= 1; d += 2) {
        const float y = d < 0 ? .74f : .92f, high = d < 0 ? .34f : .24f;
        p.Add(S::Rod, {d * .13f, y - .02f, 0}, {d * .17f, .02f, 0}, Plain(0x5FA961), .075f);
        stem({d * .315f, y + .02f, 0}, .088f, high);
        flower({d * .315f, y + high + .055f, 0}, .050f);
    }
    flower({0, 1.375f, 0}, .075f);
    return p;
}
// A flower that looks up: flat petals around a heart.
inline Piece Petals(const Material& petal, int count, float length, float width, const Material& heart, float radius,
                    float rise = .15f) {
    Piece p;
    for (int i = 0; i < count; ++i) {
        const float a = i * 6.2832f / count;
        // Inner ends start at three quarters of the heart's radius and so stay hidden under it.
        // The centre is raised by length * rise to suit the tilt by rise, which keeps the inner
        // end near y 0. Odd petals lie .004 higher to pass over even ones.
        const V way{radius * .75f + length, length * rise + (i & 1) * .004f, 0};
        p.Add(S::Leaf, Spin(way, {0, a, 0}), {length, .004f, width}, petal, .003f)
            .Puff(.25f)
            .Turn({0, 0, rise})
            .Turn({0, a, 0});
    }
    p.Add(S::Egg, {0, .008f, 0}, {radius, radius * .45f, radius}, heart);
    return p;
}
inline Piece WaterLily(uint32_t foot = 0xFFF0F2, uint32_t tips = 0xFF9CB4, uint32_t heart = 0xFFD04A) {
    return Petals(Patterned(foot, tips, Fade), 9, .040f, .022f, Plain(heart), .022f, .7f);
}
inline Piece SunflowerHead(float radius) {
    Piece p;
    const Material petal = Patterned(0xFFC22E, 0xF79A1E, Veins, 1, .03f);
    // The back ring is turned by .24, half of the 6.2832 / 13 between petals, so its petals show
    // in the gaps of the front ring. The seed egg below shares its centre with the front heart, at
    // .006 + .008 = .014, and is larger, so it covers it.
    Put(p, Petals(petal, 13, radius * .46f, radius * .20f, Soil, radius * .42f, .28f), {0, -.012f, 0}, {0, .24f, 0});
    Put(p, Petals(petal, 13, radius * .42f, radius * .19f, Soil, radius * .42f, .12f), {0, .006f, 0});
    p.Add(S::Egg, {0, .014f, 0}, {radius * .50f, radius * .20f, radius * .50f},
          Patterned(0x7A4A26, 0x4E2C18, Seeds, 1, .02f));
    p.Add(S::Egg, {0, -.03f, 0}, {radius * .40f, radius * .22f, radius * .40f}, Plain(0x5E9E40));
    return p;
}
inline Piece Sunflower() {
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A), stem = Plain(0x6FA548);
    Piece p = Pot(Ceramic(0x5C93D6), .20f, .30f);
    const V heads[] = {{.02f, 1.34f, -.02f}, {-.24f, .98f, -.08f}, {.25f, .84f, -.10f}};
    const float sizes[] = {.235f, .19f, .17f};
    for (int i = 0; i < 3; ++i) {
        const V h = heads[i];
        // The stem ends a little below and behind the head, which faces -z, so it doesn't poke
        // through the seeds.
        Pipe(p, {{h.x * .2f, .26f, 0}, {h.x * .75f, h.y * .6f, .02f}, h + V{0, -.02f, .04f}}, .019f, stem, .013f);
        for (int k = 0; k < 3 - (i > 0); ++k)
            Leaf(p, {h.x * (.45f + .12f * k), .42f + .21f * k + .04f * i, .01f}, (k + i) & 1 ? .5f : 2.7f, .45f, .115f,
                 leaf, .52f, .55f);
        // The first turn tips a head that looks up towards the front, leaving it slightly raised;
        // the second swings the side heads outwards, each to its own side.
        Put(p, SunflowerHead(sizes[i]), h, {-1.25f, -h.x * 1.1f, 0});
    }
    return p;
}
// Gives the turns about x and then y that bring +y onto out. It needs a vector of length 1, since
// acos fails beyond that range. For {0, 0, -1} it gives a quarter turn to +z, then half a turn
// round to -z.
inline V Facing(V out) { return {std::acos(out.y), std::atan2(out.x, out.z), 0}; }  // turns what looks up
inline Piece Fir() {
    Piece p = Pot(Ceramic(0xE0604E), .25f, .34f);
    p.Add(S::Rod, {0, .3f, 0}, {0, .3f, 0}, Walnut, .050f);
    const Material needles = Patterned(0x3F9E63, 0x237048, Thatch, 1, .01f);
    for (int tier = 0; tier < 5; ++tier) {
        // Tiers shrink as they climb and overlap in height. The radius is .18 at the last one and
        // would be negative from tier 6 on.
        const float r = .56f - .095f * tier, y = .58f + .265f * tier;
        const int count = 11 - tier;
        p.Add(S::Disc, {0, y + .05f, 0}, {r * .84f, .20f - .012f * tier, r * .84f}, needles, .05f).Tip(r * .26f);
        for (int i = 0; i < count; ++i) {
            const float a = (i + .5f * (tier & 1)) * 6.2832f / count;
            // Here the first bough blends as well, because the boughs should melt into the cone of
            // their own tier. Odd tiers are shifted by half a step to cover the gaps below.
            p.Add(S::Egg, {std::cos(a) * r * .80f, y - .09f, std::sin(a) * r * .80f}, {r * .30f, .055f, r * .20f},
                  needles)
                .Turn({0, 0, -.55f})
                .Turn({0, -a, 0})
                .Blend(.07f);
        }
    }
    return p;
}
// A crooked stem in rings, and fronds with a leaf on both sides of every joint.
inline Piece Palm() {
    Piece p = Pot(Ceramic(0xF08A6E), .27f, .36f);
    const Material bark = Wood(0xC99A66, 0x9A6A3E), leaf = Leafy(0x9AD65A, 0x2F8B4A);
    V top;
    for (int i = 0; i < 10; ++i) {
        const float t = i / 9.f;
        // The stem bends sideways with the square of t, and the turn of -.36 * t follows the slope
        // of that curve, about .377 * t. Rings are .118 apart and .128 high, so they touch. The
        // last place is kept in top, where the fronds start.
        top = {.20f * t * t - .03f, .40f + 1.06f * t, 0};
        p.Add(S::Disc, top, {.066f - .020f * t, .064f, .066f - .020f * t}, bark, .012f)
            .Tip(.086f - .022f * t)
            .Turn({0, 0, -.36f * t});
    }
    top = top + V{.02f, .05f, 0};
    for (int i = 0; i < 8; ++i) {
        const float a = i * .7854f + .25f, rise = i & 1 ? 1.15f : .55f, length = i & 1 ? .56f : .66f;
        const auto rib = [&](float x) { return V{x, rise * x - 1.15f * x * x, 0}; };
        Piece frond;
        for (int k = 0; k < 6; ++k) {
            // The last joint falls exactly on the end of the rib, as 5.5 / 5.5 is 1. It carries a
            // single leaf straight ahead, while the other five carry one on either side.
            const float x = length * (k + .5f) / 5.5f, slope = rise * .6f - 1.6f * x;
            for (int d = k == 5 ? 1 : -1; d <= 1; d += 2)
                Leaf(frond, rib(x), k == 5 ? 0 : d * (1.05f - .08f * k), slope, .185f - .014f * k, leaf, .27f, .7f);
        }
        for (int k = 0; k < 3; ++k)
            frond.Add(S::Rod, rib(length * k / 3), rib(length * (k + 1) / 3) - rib(length * k / 3), Plain(0x6FA548),
                      .013f);
        Put(p, frond, top, {0, a, 0});
    }
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, top + V{.08f * std::cos(i * 1.3f + .6f), -.07f, -.08f * std::sin(i * 1.3f + .6f)}, All(.058f),
              Plain(0x8A5A34, .04f, .3f));
    return p;
}
// A ball of leaves that overlap like shingles, with fruits or flowers on it: `spot(place, outwards, i)` adds one.
template <class Spot>
void Crown(Piece& p, V at, V half, const Material& leaf, int count, float size, int spots, const Spot& spot) {
    const auto spread = [&](int i, int of) {
        // Spreads unit vectors over a ball from near the top down to about y -.8, leaving the
        // underside bare; y stays inside -1 to 1, so the root is valid. Adding the count to the
        // angle shifts the spots against the leaves.
        const float y = .985f - 1.8f * (i + .5f) / of, r = std::sqrt(1 - y * y), a = i * 2.39996f + of;
        return V{r * std::cos(a), y, -r * std::sin(a)};
    };
    Material shade = Plain(0, 0);
    // A darker core at .90 of the size shows between the leaves as shadow, so the crown needs no
    // second layer.
    shade.colour = shade.second = leaf.colour * .75f;
    p.Add(S::Egg, at, half * .90f, shade);
    for (int i = 0; i < count; ++i) {
        // The small z in the helper vector keeps the cross product from vanishing for a leaf that
        // points straight up.
        const V out = spread(i, count), side = Unit(Cross(out, {0, 1, .01f})), down = Cross(side, out) * -1;
        const float lean = 1.1f * std::sin(i * 7.f), length = size * (.9f + .2f * std::sin(i * 3.f));
        Solid& s = p.Add(S::Leaf, at + out * half * .93f, {length, .004f, length * .55f}, leaf, .003f)
                       .Puff(.3f)
                       .Bend(-.2f / length);
        // The leaf's long axis hangs down the ball, swings sideways by up to 1.1 radians and lifts
        // off the surface. Taking its share out of the outward vector makes up perpendicular to
        // it, and the cross product completes the frame; all three must be set together.
        s.right = Unit(down * std::cos(lean) + side * std::sin(lean) + out * .42f);
        s.up = Unit(out - s.right * Dot(out, s.right)), s.back = Cross(s.right, s.up);
    }
    for (int i = 0; i < spots; ++i) spot(at + spread(i, spots) * half, spread(i, spots), i);
}
inline Piece OrangeTree() {
    Piece p = Pot(Ceramic(0x3F86A8), .27f, .40f);
    // The trunk ends at 1.05, just inside the dark core, whose underside is at 1.45 - .45 = 1.0.
    Pipe(p, {{0, .34f, 0}, {.02f, .65f, 0}, {0, 1.05f, 0}}, .045f, Walnut, .032f);
    const Material leaf = Leafy(0x8ED05C, 0x2F8B4A), peel = Plain(0xFF9A26, .05f, .35f);
    Crown(p, {0, 1.45f, 0}, {.52f, .50f, .52f}, leaf, 118, .098f, 19, [&](V at, V, int) {
        p.Add(S::Egg, at, All(.072f), peel);
        p.Add(S::Egg, at + V{0, .070f, 0}, {.014f, .008f, .014f}, Plain(0x4C8B3A));
    });
    return p;
}
inline Piece Hibiscus() {
    Piece p = Pot(Ceramic(0xF6C35C), .21f, .31f);
    const Material leaf = Leafy(0x8ED05C, 0x2F8B4A);
    Crown(p, {0, .72f, 0}, {.40f, .42f, .36f}, leaf, 84, .092f, 14, [&](V at, V out, int i) {
        Piece one = Petals(Patterned(0xF0568C, 0xFF9CC0, Veins, 1, .03f), 5, .075f, .062f, Plain(0xB42A5C), .026f, .3f);
        one.Add(S::Rod, {0, .01f, 0}, {0, .085f, 0}, Plain(0xFFD95A), .009f);
        // The added vector draws the flowers up and towards the front. It is shorter than out,
        // which has length 1, so the sum can't be zero and Unit stays valid.
        Put(p, one, at + out * .02f, Facing(Unit(out + V{0, .25f, -.5f})), i % 4 ? 1.15f : 1);
    });
    return p;
}
inline float Rolled(V s, V) {  // petals around each other
    const float r = Length(s.x, s.y) / .045f;
    // The angle is scaled to one per full turn, so the jump of atan2 at its seam disappears in the
    // fraction and the line runs on as a spiral, its windings .045 / 1.7 apart.
    return 1.1f * (1 - Smooth(.10f, .22f, std::fabs(Fraction(r * 1.7f + std::atan2(s.y, s.x) * .15915f) - .5f)));
}
inline Piece RoseHead(uint32_t colour, uint32_t dark) {
    Piece p;
    const Material petal = Plain(colour, .03f);
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, Spin({.036f, .012f, 0}, {0, i * 1.2566f, 0}), {.040f, .030f, .048f}, petal)
            .Turn({0, 0, .35f})
            .Turn({0, i * 1.2566f, 0});
    p.Add(S::Egg, {0, .026f, 0}, {.048f, .044f, .048f}, Patterned(colour, dark, Rolled, 1, .03f));
    return p;
}
inline Piece RoseBush() {
    Piece p = Pot(Ceramic(0xF4EBDD), .21f, .31f);
    const Material leaf = Leafy(0x8ED05C, 0x2F7F45);
    const Piece head = RoseHead(0xEE4A56, 0xA81E34);
    Crown(p, {0, .74f, 0}, {.40f, .44f, .36f}, leaf, 96, .090f, 17, [&](V at, V out, int i) {
        Put(p, head, at, Facing(Unit(out + V{0, .3f, -.4f})), i % 3 ? 1.35f : 1.15f);
    });
    return p;
}
inline Piece Pumpkin(float radius, uint32_t colour = 0xF28A2E) {
    Piece p;
    const Material skin = Plain(colour, .05f, .35f), stalk = Plain(0x6E8A44, 0);
    for (int i = 0; i < 9; ++i) {
        const float a = i * .69813f + .2f;
        // Each rib reaches just past the axis, .50 against a half width of .52, so the middle is
        // closed. Height .74 with half height .74 sets the pumpkin on y 0.
        p.Add(S::Egg, V{std::cos(a) * .50f, .74f, std::sin(a) * .50f} * radius, V{.52f, .74f, .36f} * radius, skin)
            .Turn({0, -a, 0})
            .Blend(i > 0 ? radius * .05f : 0);
    }
    p.Add(S::Rod, V{0, 1.32f, 0} * radius, V{.10f, .36f, -.04f} * radius, stalk, radius * .12f).Tip(radius * .09f);
    return p;
}
inline Piece Apple(uint32_t colour, float radius = .058f) {
    Piece p;
    p.Add(S::Egg, {0, radius * .95f, 0}, {radius, radius * .95f, radius}, Plain(colour, .06f, .2f));
    p.Add(S::Rod, {0, radius * 1.75f, 0}, {radius * .15f, radius * .5f, 0}, Soil, radius * .12f);
    return p;
}
// The harvest of a whole garden.
inline Piece PumpkinHeap() {
    Piece p;
    Put(p, Pumpkin(.27f), {-.14f, 0, .06f}, {0, .3f, 0});
    Put(p, Pumpkin(.23f, 0xF6B23E), {.34f, 0, .02f}, {0, 1.2f, 0});
    Put(p, Pumpkin(.19f, 0xE9702E), {.14f, 0, -.30f}, {0, 2.2f, 0});
    Put(p, Pumpkin(.15f, 0xF3E3C0), {-.30f, 0, -.33f}, {0, .8f, 0});
    // Rests in the dip between the two biggest, whose centres at x -.14 and .34 have their middle
    // at .10; moving either of them leaves this one hanging.
    Put(p, Pumpkin(.17f, 0x8FB06A), {.10f, .36f, .04f}, {0, 1.8f, .12f});
    const Material leaf = Leafy(0x9AC95A, 0x5F9A44);
    for (int i = 0; i < 6; ++i) Leaf(p, {-.05f + .06f * i, .03f, -.40f}, i * 1.3f + 2.6f, .35f, .085f, leaf, .6f, .3f);
    return p;
}

}  // namespace rooms
