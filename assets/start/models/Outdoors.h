// Everything that stands in the open: ground, lanes, hills, trees, fences, clouds, and houses with their roofs.
//
// The same solids, metres and axes as indoors, so a sofa could stand on the lawn. Things stand at the origin and face
// the viewer; `Placed` and `Put` bring them to their place.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// ---- Chance ----
// Numbers from 0 to 1 that are the same in every run, or a tree would look different in each picture.
struct Dice {
    unsigned state = 1;
    float operator()() {
        state = state * 1664525u + 1013904223u;
        return static_cast<float>(state >> 8 & 0xffff) / 65536.f;
    }
    float operator()(float low, float high) { return Mix(low, high, (*this)()); }
};
inline Solid& Aim(Solid& s, V right, V up) {  // lays a solid along two directions that stand square to each other
    s.right = right, s.up = up;
    s.back = {right.y * up.z - right.z * up.y, right.z * up.x - right.x * up.z, right.x * up.y - right.y * up.x};
    return s;
}

// ---- Patterns ----
inline float Meadow(V s, V) {  // mown and wild patches, with short strokes of grass
    const float patch = Noise({s.x * .35f, s.y * .35f, 3}), blades = Noise({s.x * 9, s.y * 26, 1});
    return Clamp(.75f * Smooth(.3f, .75f, patch) + .35f * (blades - .5f));
}
inline float Rows(V s, V) {  // a field
    return .75f * Smooth(.2f, .8f, .5f + .5f * std::sin(s.x * 5 + .8f * Noise({s.x * .3f, s.y * .3f, 0}))) +
           .2f * Noise({s.x * 4, s.y * 4, 0});
}
inline float Foliage(V s, V p) {  // dabs of light on a crown, more of them near its top
    const float dabs = Noise({p.x * 15, p.y * 15, p.z * 15}) + .4f * Noise({p.x * 34, p.y * 34, p.z * 34});
    return Clamp(.65f * Smooth(.55f, .85f, dabs) * (.35f + .65f * s.z) + .45f * Smooth(.15f, .95f, s.z));
}
inline float Clapboard(V s, V) {  // a wooden wall, each board with a shadow below
    const float y = Fraction(s.y / .19f);
    return .35f * Noise({s.x * 1.5f, std::floor(s.y / .19f) * 3.7f, 0}) + 1.15f * Smooth(.10f, .02f, y);
}
inline float Upright(V s, V p) { return Clapboard({s.y, s.x, s.z}, p); }
inline float Limewash(V s, V) {  // with a little dirt near the ground
    return .35f * Noise({s.x * 2.5f, s.y * 2.5f, 0}) + .5f * Smooth(.25f, 0, s.z);
}
inline float Brickwork(V s, V) {
    const V f = Field(s.x, s.y * 2, .30f);
    const float seam = std::max(Smooth(.43f, .48f, std::fabs(f.x)), Smooth(.38f, .46f, std::fabs(f.y)));
    const float tone = Noise({std::floor(s.x / .30f + .5f * (static_cast<int>(f.z) & 1)) * 3.3f, f.z * 7.7f, 0});
    return Mix(.7f * tone, 1, seam);
}
inline float OldWall(V s, V p) {  // plaster that came off in places
    const float cloud = Noise({s.x * 1.15f + 4, s.y * 1.3f, 3}) + .10f * Noise({s.x * 9, s.y * 9, 1});
    const float off = Smooth(.775f, .79f, cloud), edge = Smooth(.745f, .775f, cloud) - off;
    return Mix(.13f * Noise({s.x * 2, s.y * 2, 0}) + .25f * edge, .55f + .5f * Brickwork(s * 1.25f, p), off);
}

// ---- Materials ----
inline Material Leaves(uint32_t shade, uint32_t light) { return Patterned(shade, light, Foliage, 1, .02f); }
inline const Material Green = Leaves(0x4C9A3C, 0xA6D84E), Deep = Leaves(0x2F7F4A, 0x6FBF5A),
                      Needles = Leaves(0x2C7458, 0x5FAE74), Amber = Leaves(0xE8702A, 0xFFC23E),
                      Scarlet = Leaves(0xD24A32, 0xF88A42), Bark = Wood(0x9A6B48, 0x6E4630);
inline const Material Grass = Patterned(0x5A8C3E, 0x82AC4A, Meadow), Stone = Plain(0xD9CDBD, .02f),
                      Slate = Plain(0xB3ABA6, .02f), White = Plain(0xFFFAF0, .03f, .4f);
inline const Material Pane = Patterned(
    0x6FB9E2, 0xCDEBF8,
    [](V s, V) {
        return Clamp(s.z * .6f + .6f * Smooth(.04f, .02f, std::fabs(Fraction((s.x + s.y) * .9f) - .5f) - .12f));
    },
    1, .10f);
inline const Material Lit = Glowing(0xFFBC58, 0xFFDC88, 2.4f);

// ---- Plants ----
// A cloud of leaves: a dark ball, and on it single leaves like the scales of a cone.
inline void Clump(Piece& p, V at, V size, const Material& m, Dice& dice, float leaf) {
    const int leaves = leaf > 0 ? static_cast<int>(3.4f * size.x * size.x / (leaf * leaf)) : 0;
    Material core = m, one = m;  // on its own, a leaf is as light as the place where it sits
    core.colour = m.colour * .80f, core.second = Mix(m.colour, m.second, .5f);
    one.pattern = nullptr, one.thin = .02f;
    p.Add(S::Egg, at, size, leaves ? core : m);
    for (int i = 0; i < leaves; ++i) {
        const float y = 1 - 1.5f * (i + .5f) / leaves, a = i * 2.39996f + at.x * 9, r = std::sqrt(1 - y * y);
        const V out{r * std::cos(a), y, r * std::sin(a)}, n = Unit(out / size);
        if (n.z > .45f) continue;  // nobody sees it
        // it hangs from its upper end and stands off a little
        const V down = Unit(V{dice(-.5f, .5f), -1, dice(-.3f, .3f) - .3f} + n * .2f);
        const V along = Unit(down - n * Dot(down, n) + n * dice(.25f, .65f));
        one.colour = one.second = Mix(m.colour, m.second, Clamp(.35f + .40f * y + dice(-.25f, .35f)));
        Aim(p.Add(S::Leaf, at + out * size + n * .02f, {leaf * dice(.85f, 1.15f), .014f, leaf * .60f}, one, .012f),
            along, Unit(n - along * Dot(n, along)))
            .Blend(.006f);
    }
}
// A broad tree. `high` is all of it, `wide` half its crown.
inline Piece Tree(const Material& leaves, float high, float wide, unsigned seed, float leaf = .15f, int clumps = 17) {
    Piece p;
    Dice dice{seed * 7919 + 17};
    const float trunk = high * .42f, crown = (high - trunk * .72f) / 2, thick = .05f + .035f * high;
    const V top{dice(-.12f, .12f) * wide, trunk, 0};
    Pipe(p, {{0, -.1f, 0}, {-top.x * .6f, trunk * .45f, 0}, top, top + V{0, crown * .6f, 0}}, thick * 1.25f, Bark,
         thick * .6f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, top + V{0, -trunk * .18f, 0}, {d * wide * .5f, crown * .75f, -.1f}, Bark, thick * .55f)
            .Tip(thick * .3f);
        p.Add(S::Rod, {0, .10f, 0}, {d * thick * 1.9f, -.14f, -thick}, Bark, thick * .7f).Tip(thick * .35f).Blend(.06f);
    }
    const V heart{top.x, high - crown, 0};
    Clump(p, heart, V{wide * .72f, crown * .74f, wide * .66f}, leaves, dice, 0);
    for (int i = 0; i < clumps; ++i) {  // evenly over a ball, but for its back
        const float y = 1 - 1.75f * (i + .5f) / clumps, r = std::sqrt(std::max(0.f, 1 - y * y)),
                    a = i * 2.39996f + seed;
        const V out{r * std::cos(a), y, r * std::sin(a) * (std::sin(a) > 0 ? .6f : 1)};
        const float big = wide * dice(.36f, .48f);
        Clump(p, heart + out * V{wide * .66f, crown * .64f, wide * .6f}, {big, big * .82f, big}, leaves, dice, leaf);
    }
    return p;
}
inline Piece Bush(const Material& leaves, float wide, unsigned seed, float leaf = .085f) {
    Piece p;
    Dice dice{seed * 104729 + 5};
    for (int i = -1; i <= 1; ++i) {
        const float big = wide * (i == 0 ? .58f : dice(.40f, .50f));
        Clump(p, {i * wide * .55f, big * .62f, i == 0 ? 0 : -wide * .12f}, {big, big * .86f, big * .9f}, leaves, dice,
              leaf);
    }
    return p;
}
inline Piece RoundBale() {
    Piece p;
    p.Add(S::Disc, {0, .42f, 0}, {.42f, .34f, .42f},
          Patterned(0xF0C552, 0xC9963A,
                    [](V s, V) {
                        return Noise({s.x * 5, s.y * 26, 0});
                    }),
          .07f)
        .Turn({Quarter, 0, 0});
    for (float r : {.12f, .22f, .32f})
        p.Add(S::Ring, {0, .42f, -.335f}, All(r), Plain(0xD2A244, 0), .018f).Turn({Quarter, 0, 0});
    return p;
}
inline Piece FirTree(const Material& needles, float high, const Material* snow = nullptr) {
    Piece p;
    p.Add(S::Disc, {0, high * .10f, 0}, {high * .045f, high * .12f, high * .045f}, Bark, .02f);
    for (int i = 0; i < 4; ++i) {
        const float at = high * (.28f + i * .19f), r = high * (.27f - i * .050f), half = high * .135f;
        p.Add(S::Disc, {0, at, 0}, {r, half, r}, needles, high * .028f).Tip(r * .22f);
        for (int k = 0; k < 11; ++k) {  // boughs along the edge
            const float a = k * .5712f + i;
            p.Add(S::Egg, {std::cos(a) * r * .88f, at - half * .82f, std::sin(a) * r * .88f},
                  {r * .24f, half * .34f, r * .24f}, needles)
                .Blend(.05f);
            if (snow && k % 2 == i % 2)
                p.Add(S::Egg, {std::cos(a) * r * .72f, at - half * .45f, std::sin(a) * r * .72f},
                      {r * .30f, half * .30f, r * .30f}, *snow)
                    .Blend(.03f);
        }
    }
    if (snow) p.Add(S::Egg, {0, high * .965f, 0}, {high * .05f, high * .05f, high * .05f}, *snow);
    return p;
}
inline Piece Tuft(Dice& dice, float high = .16f) {  // of grass
    Piece p;
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Rod, {i * .022f, 0, dice(-.02f, .02f)}, {i * .030f + dice(-.02f, .02f), high * dice(.7f, 1.1f), 0},
              Plain(i & 1 ? 0x6AA348 : 0x80B352, 0), .013f)
            .Tip(.004f)
            .Blend(i > -2 ? .004f : 0);
    return p;
}
inline Piece Flower(uint32_t petals, float high = .26f) {
    Piece p;
    p.Add(S::Rod, {}, {0, high, 0}, Plain(0x5FA544, 0), .010f);
    for (int i = 0; i < 5; ++i) {
        const float a = i * 1.2566f;
        p.Add(S::Egg, {std::cos(a) * .045f, high + std::sin(a) * .045f, -.01f}, {.036f, .036f, .020f}, Plain(petals, 0))
            .Blend(i > 0 ? .004f : 0);
    }
    p.Add(S::Egg, {0, high, -.030f}, {.026f, .026f, .018f}, Plain(0xFFD34E, 0));
    return p;
}
inline Piece Cloud(float wide, unsigned seed) {
    Piece p;
    Dice dice{seed * 31 + 7};
    const Material wool = Glowing(0xB4D6F2, 0xFFFFFF, 2.2f);
    for (int i = 0; i < 9; ++i) {  // small ones in front, below
        const bool low = i >= 5;
        const float x = low ? (i - 6.5f) / 2.1f : (i - 2) / 2.6f,
                    big = wide * (low ? .20f : .36f - .24f * x * x) * dice(.85f, 1.1f);
        p.Add(S::Egg, {x * wide * .8f, low ? big * .55f : big * .80f, low ? -wide * .2f : dice(-.1f, .1f)},
              {big * 1.3f, big, big * .7f}, wool)
            .Blend(i > 0 ? wide * .03f : 0);
    }
    return p;
}

// ---- Ground ----
// A valley that the viewer looks up: ground rises to the back, so that a lane shows all its length.
struct Valley {
    float bend = .0045f, from = -3;  // how fast it rises, and where it is lowest
    float At(float z) const { return bend * (z - from) * (z - from); }
    V operator()(float x, float z) const { return {x, At(z), z}; }
    // The pattern gets metres: s.x towards the viewer, from the lowest place, and s.y to the right.
    Piece Ground(const Material& m) const {
        Piece p;
        p.Add(S::Box, {0, -.5f, from}, {34, .5f, 34}, m, .01f).Turn({0, Quarter, 0}).Bend(bend);
        return p;
    }
};
// ---- Fences and lanes ----
// Pickets between two places; the ground may rise from one to the other.
inline Piece Fence(V from, V to, const Material& paint, float high = .62f) {
    Piece p;
    const V way = to - from, along = Unit({way.x, 0, way.z});
    const int count = std::max(2, static_cast<int>(Length(way.x, way.z) / .24f));
    Dice dice{static_cast<unsigned>(count * 77 + 3)};
    for (float y : {.20f, .46f})
        Aim(p.Add(S::Box, (from + to) * .5f + V{0, y * high / .62f, 0}, {Length(way) / 2, .030f, .016f}, paint, .012f),
            Unit(way), Unit(V{0, 1, 0} - Unit(way) * Unit(way).y));
    for (int i = 0; i <= count; ++i) {
        const V foot = from + way * (static_cast<float>(i) / count), side{-along.z, 0, along.x};
        const float top = high * dice(.95f, 1.04f);
        Aim(p.Add(S::Box, foot + V{0, top / 2, 0} - side * .028f, {.062f, top / 2, .018f}, paint, .016f), along,
            {0, 1, 0});
        Aim(p.Add(S::Disc, foot + V{0, top, 0} - side * .028f, {.062f, .018f, .062f}, paint, .014f), along, side)
            .Blend(.02f);
    }
    return p;
}

inline Piece Swing(float high) {  // hangs from y = 0
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .26f, 0, 0}, {0, -high, 0}, Plain(0xE8CFA2, 0), .017f);
        p.Add(S::Egg, {d * .26f, -high - .02f, 0}, All(.032f), Plain(0xE8CFA2, 0));
    }
    p.Add(S::Box, {0, -high, 0}, {.34f, .026f, .12f}, Wood(0xF07A62, 0xD9604A), .02f);
    return p;
}
inline Piece Letterbox(const Material& tin) {
    Piece p;
    p.Add(S::Box, {0, .34f, 0}, {.045f, .38f, .045f}, White, .015f);
    p.Add(S::Box, {0, .80f, 0}, {.13f, .075f, .20f}, tin, .03f);
    p.Add(S::Disc, {0, .87f, 0}, {.13f, .20f, .13f}, tin, .03f).Turn({Quarter, 0, 0}).Blend(.01f);
    p.Add(S::Disc, {0, .86f, -.195f}, {.100f, .015f, .100f}, White, .01f).Turn({Quarter, 0, 0});
    p.Add(S::Egg, {0, .80f, -.215f}, All(.020f), Brass);
    p.Add(S::Box, {.15f, .96f, -.02f}, {.012f, .10f, .016f}, Plain(0xFFC03A), .008f);
    p.Add(S::Box, {.15f, 1.04f, .03f}, {.014f, .040f, .065f}, Plain(0xFFC03A), .01f);
    return p;
}
inline Piece Bird(uint32_t feathers) {  // looks to the left
    Piece p;
    const Material m = Plain(feathers, 0);
    p.Add(S::Egg, {0, .09f, 0}, {.095f, .080f, .075f}, m);
    p.Add(S::Egg, {-.075f, .165f, 0}, All(.060f), m).Blend(.03f);
    p.Add(S::Egg, {-.045f, .07f, -.02f}, {.065f, .055f, .065f}, Cream).Blend(.01f);
    p.Add(S::Rod, {.07f, .10f, 0}, {.11f, .035f, 0}, m, .028f).Tip(.016f).Blend(.02f);
    p.Add(S::Rod, {-.13f, .165f, 0}, {-.035f, -.006f, 0}, Plain(0xF5A52E, 0), .014f).Tip(.003f);
    p.Add(S::Egg, {-.105f, .180f, -.048f}, All(.011f), Dark);
    p.Add(S::Egg, {.025f, .105f, -.066f}, {.060f, .038f, .018f}, Plain(feathers - 0x101010, 0)).Turn({0, 0, .2f});
    return p;
}
// Grows on a wall that faces the viewer, upwards from the origin.
inline Piece ClimbingIvy(float high, float wide, const Material& leaves, unsigned seed) {
    Piece p;
    Dice dice{seed * 71 + 3};
    for (int i = 0; i < static_cast<int>(high * wide * 150); ++i) {
        const float t = dice() * dice(.4f, 1), y = t * high,
                    x = dice(-1, 1) * wide * (1.05f - t) + .12f * std::sin(y * 4);
        Material m = leaves;
        m.pattern = nullptr, m.colour = m.second = Mix(leaves.colour, leaves.second, dice());
        p.Add(S::Leaf, {x, y, -.03f - dice() * .05f}, {.070f, .010f, .048f}, m, .008f)
            .Turn({-Quarter + dice(-.5f, .1f), 0, 0})
            .Turn({0, 0, dice(-2.4f, -.7f)});
        if (i % 12) p.solids.back().Blend(.003f);
    }
    return p;
}

// ---- Houses ----
struct Look {
    float wide = 1.7f, deep = 1.9f, high = 2.0f, rise = 1.75f;  // half widths; to the eaves; from there to the ridge
    Material wall = Patterned(0xFFF2D8, 0xEBCFA4, Limewash), roof = Plain(0xE8604A, .04f, .35f), trim = White;
    Material foot = Patterned(0xC9BBAA, 0xEDE3D6, Brickwork);
    float row = .38f;    // from one row of tiles to the next
    float sag = .035f;   // of the old ridge
    float over = .30f;   // how far the roof stands out
    float waves = 4.4f;  // tiles in a metre
    V knee{};            // where the roof of a barn bends, on its right side
};
// One side of a roof, seen from the front: from its lower to its upper edge, d being -1 left and 1 right. A roof with a
// knee has two on each side.
struct Slope {
    V low, top, up, normal;
    int d;
    Slope(V low, V top, int d)
        : low(low),
          top(top),
          up(Unit(top - low)),
          normal(Unit({d * (top.y - low.y), std::fabs(top.x - low.x)})),
          d(d) {}
    float Long() const { return Length(top - low); }
    Solid& Lay(Solid& s, float tilt = 0) const {  // its x along the ridge, its y up the slope
        return Aim(s, {0, 0, 1}, Unit(up - normal * tilt));
    }
};
inline std::vector<Slope> Slopes(const Look& l, float over) {
    std::vector<Slope> all;
    for (int d = -1; d <= 1; d += 2) {
        const V eaves{d * l.wide, l.high}, ridge{0, l.high + l.rise}, knee{d * l.knee.x, l.knee.y};
        const V foot = eaves - Unit((l.knee.x > 0 ? knee : ridge) - eaves) * over;
        if (l.knee.x > 0)
            all.emplace_back(foot, knee, d), all.emplace_back(knee, ridge, d);
        else
            all.emplace_back(foot, ridge, d);
    }
    return all;
}
// Rows of round tiles, each over the next lower one.
inline Piece Tiles(const Look& l, const Slope& slope) {
    Piece p;
    const int rows = std::max(2, static_cast<int>(slope.Long() / l.row + .5f));
    const float half = slope.Long() / rows / 2;
    for (int i = 0; i < rows; ++i) {
        Material m = l.roof;  // no two rows have quite the same colour
        m.colour = m.second = m.colour * (1 + .07f * std::sin(i * 2.4f + slope.d));
        Solid& s = p.Add(S::Box, slope.low + slope.up * (half * (2 * i + 1)) + slope.normal * .085f,
                         {l.deep + l.over, half * 1.22f, .034f}, m, .030f);
        slope.Lay(s, .16f).Bend(l.sag).Wave(.040f, l.waves);
    }
    return p;
}
inline Piece Walls(const Look& l) {
    Piece p;
    const float all = l.high + l.rise;
    p.Add(S::Box, {0, all / 2, 0}, {l.wide, all / 2, l.deep}, l.wall, .03f);
    for (const Slope& s : Slopes(l, 0))  // what lies above the roof
        s.Lay(p.Add(S::Box, (s.low + s.top) * .5f + s.normal * 2, {l.deep * 2, 6, 2}, l.wall, .001f)).Carve(.004f);
    p.Add(S::Box, {0, -.05f, 0}, {l.wide + .05f, .34f, l.deep + .05f}, l.foot, .03f);
    return p;
}
// Boards along the gables, and the ridge.
inline Piece Edges(const Look& l) {
    Piece p;
    for (const Slope& s : Slopes(l, l.over * 1.15f))
        for (int end = -1; end <= 1; end += 2)
            s.Lay(p.Add(S::Box,
                        (s.low + s.top) * .5f + s.normal * (.035f + l.sag * l.deep * l.deep * .3f) +
                            V{0, 0, end * (l.deep + l.over)},
                        {.035f, s.Long() / 2 + (l.knee.x > 0 ? .03f : 0), .085f}, l.trim, .025f));
    const float half = l.deep + l.over + .04f;
    for (float z = -half; z < half; z += .30f) {  // ridge tiles, each a little over the next
        const float y = l.high + l.rise + .13f + l.sag * z * z * 1.2f;
        p.Add(S::Disc, {0, y, z + .15f}, {.105f, .17f, .105f}, l.roof, .04f).Turn({Quarter, 0, 0}).Tip(.088f);
    }
    return p;
}
// A window in a wall that faces the viewer; `at` is its middle. With shutters if their colour is given.
inline Piece Casement(V half, const Material& frame, const Material& pane, uint32_t shutters = 0, bool box = true,
                      float loose = 0) {
    Piece p;
    p.Add(S::Box, {0, 0, .005f}, {half.x, half.y, .02f}, pane, .01f);
    p.Add(S::Ring, {0, 0, -.03f}, {half.x, .05f, half.y}, frame, .048f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {0, -half.y, -.025f}, {0, 2 * half.y, 0}, frame, .022f);
    p.Add(S::Rod, {-half.x, half.y * .15f, -.025f}, {2 * half.x, 0, 0}, frame, .022f);
    p.Add(S::Box, {0, -half.y - .06f, -.08f}, {half.x + .10f, .035f, .09f}, frame, .025f);
    if (shutters)
        for (int d = -1; d <= 1; d += 2) {
            const Material paint = Plain(shutters, .04f);
            Piece one;
            one.Add(S::Box, {}, {half.x * .48f, half.y + .03f, .025f}, paint, .018f);
            for (int i = -2; i <= 2; ++i)
                one.Add(S::Box, {0, i * half.y * .36f, -.025f}, {half.x * .36f, half.y * .12f, .016f}, paint, .014f)
                    .Turn({.35f, 0, 0});
            const float hang = d > 0 ? loose : 0;  // from its upper hinge
            Put(p, one, V{d * (half.x * 1.5f + .07f) + hang * half.y * .6f, -std::fabs(hang) * .25f, -.03f},
                {0, 0, hang});
        }
    if (box) {  // flowers
        Dice dice{static_cast<unsigned>(half.x * 991)};
        p.Add(S::Box, {0, -half.y - .14f, -.17f}, {half.x + .04f, .075f, .085f}, Oak, .025f);
        for (float x = -half.x; x <= half.x; x += .085f) {
            const uint32_t petals[] = {0xFF7E8E, 0xFFD257, 0xFFFFFF, 0xF2594B};
            p.Add(S::Egg, {x, -half.y - .03f, -.17f}, {.07f, .065f, .07f}, Plain(0x5FAE48, 0))
                .Blend(x > -half.x ? .02f : 0);
            p.Add(S::Egg, {x + dice(-.02f, .02f), -half.y + dice(.02f, .07f), -.21f + dice(-.03f, .03f)}, All(.040f),
                  Plain(petals[static_cast<int>(dice() * 3.99f)], 0));
        }
    }
    return p;
}
inline Piece RoundWindow(float r, const Material& frame, const Material& pane) {
    Piece p;
    p.Add(S::Disc, {}, {r, .02f, r}, pane, .01f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, 0, -.03f}, {r, r, r}, frame, .050f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {0, -r, -.025f}, {0, 2 * r, 0}, frame, .018f);
    p.Add(S::Rod, {-r, 0, -.025f}, {2 * r, 0, 0}, frame, .018f);
    return p;
}
// A door with a round top, a lamp beside it and steps before it.
inline Piece FrontDoor(const Material& wood, const Material& frame, float half = .40f, float high = 1.25f) {
    Piece p;
    p.Add(S::Box, {0, high / 2, -.01f}, {half + .09f, high / 2, .05f}, frame, .02f);
    p.Add(S::Disc, {0, high, -.01f}, {half + .09f, .05f, half + .09f}, frame, .02f).Turn({Quarter, 0, 0}).Blend(.01f);
    p.Add(S::Box, {0, high / 2 + .02f, -.05f}, {half, high / 2, .04f}, wood, .015f);
    p.Add(S::Disc, {0, high, -.05f}, {half, .04f, half}, wood, .015f).Turn({Quarter, 0, 0}).Blend(.01f);
    for (int i = -1; i <= 1; ++i)
        p.Add(S::Box, {i * half * .62f, high * .52f, -.092f}, {half * .26f, high * .42f, .010f}, wood, .008f);
    Put(p, RoundWindow(half * .42f, Brass, Lit), {0, high + .06f, -.095f}, {}, 1);
    p.Add(S::Egg, {half * .70f, high * .48f, -.12f}, All(.042f), Brass);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Box, {0, .02f - i * .12f, -.20f - i * .22f}, {half + .18f + i * .08f, .12f, .17f}, Stone, .035f);
    return p;
}
inline Piece Smoke(int puffs) {
    Piece p;
    for (int i = 0; i < puffs; ++i) {
        const float r = .12f + .060f * i;
        p.Add(S::Egg, {.05f * i * i, .30f * i, 0}, {r * 1.15f, r, r},
              {.colour = Colour(0xFFFFFF),
               .second = Colour(0xFFFFFF),
               .gloss = 0,
               .clear = std::min(.35f + .09f * i, .9f)})
            .Blend(i > 0 ? .12f : 0);
    }
    return p;
}
// Brickwork laid by somebody who looked at the view: each course a little off the last.
inline Piece CrookedChimney(float high, const Material& brick, int smoke = 6) {
    Piece p;
    V at;
    float lean = 0;
    const int courses = static_cast<int>(high / .16f);
    for (int i = 0; i < courses; ++i) {
        const float t = i / (courses - 1.f);
        lean = .38f * std::sin(t * 4.4f), at += V{-std::sin(lean) * .16f, std::cos(lean) * .155f, 0};
        Material m = brick;
        m.colour = m.second = m.colour * (1 + .13f * std::sin(i * 2.1f));
        p.Add(S::Box, at, {.235f - .03f * t, .088f, .235f - .03f * t}, m, .035f)
            .Turn({0, .12f * std::sin(i * 1.7f), lean});
    }
    p.Add(S::Box, at + V{-.02f, .12f, 0}, {.27f, .055f, .27f}, Stone, .03f).Turn({0, 0, lean});
    p.Add(S::Disc, at + V{-.02f, .27f, 0}, {.13f, .12f, .13f}, Plain(0xE28A5C, .02f), .03f)
        .Turn({0, 0, lean})
        .Tip(.10f);
    Put(p, Smoke(smoke), at + V{.02f, .52f, 0});
    return p;
}
// Walls and roof as several pieces, so that most rays miss most of them.
inline std::vector<Piece> House(const Look& l) {
    std::vector<Piece> house{Walls(l), Edges(l)};
    for (const Slope& s : Slopes(l, l.over * 1.15f)) house.push_back(Tiles(l, s));
    return house;
}
// Grandma's: it has been there for long, and it shows.
inline std::vector<Piece> MapleCottage(int smoke = 6) {
    const uint32_t teal = 0x4FA7A0;
    const Look l{.wall = Patterned(0xFFF3DA, 0xD9966C, OldWall)};
    const V left{0, Quarter, 0};
    std::vector<Piece> home = House(l);
    const auto add = [&](const Piece& p, V at, V turn = {}) { home.push_back(Placed(p, at, turn)); };
    add(FrontDoor(Plain(teal, .05f, .3f), White), {0, .2f, -l.deep});
    add(RoundWindow(.30f, White, Lit), {0, 2.75f, -l.deep});
    add(CrookedChimney(1.75f, Plain(0xC9694C, .02f), smoke), {-.95f, 2.45f, .15f});
    for (int d = -1; d <= 1; d += 2)
        add(Casement({.26f, .32f}, White, Lit, teal, true, d > 0 ? -.20f : 0), {d * 1.06f, 1.25f, -l.deep});
    for (float z : {-.85f, .75f}) add(Casement({.30f, .34f}, White, Pane, teal), {-l.wide, 1.25f, z}, left);
    add(ClimbingIvy(2.1f, .36f, Deep, 4), {-1.62f, .1f, -l.deep}),
        add(ClimbingIvy(1.5f, .30f, Deep, 9), {-l.wide, .1f, -1.7f}, left);
    return home;
}
inline void Stand(std::vector<Piece>& scene, const std::vector<Piece>& parts, V at, V turn = {}, float scale = 1) {
    for (const Piece& p : parts) scene.push_back(Placed(p, at, turn, scale));
}

}  // namespace rooms
