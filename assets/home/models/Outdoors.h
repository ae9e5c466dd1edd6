// What stands in the open: ground, trees, bushes, fences. Things stand at the origin and face the viewer.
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

inline float Meadow(V s, V) {  // mown and wild patches, with short strokes of grass
    const float patch = Noise({s.x * .35f, s.y * .35f, 3}), blades = Noise({s.x * 9, s.y * 26, 1});
    return Clamp(.75f * Smooth(.3f, .75f, patch) + .35f * (blades - .5f));
}
inline float Foliage(V s, V p) {  // dabs of light on a crown, more of them near its top
    const float dabs = Noise({p.x * 15, p.y * 15, p.z * 15}) + .4f * Noise({p.x * 34, p.y * 34, p.z * 34});
    return Clamp(.65f * Smooth(.55f, .85f, dabs) * (.35f + .65f * s.z) + .45f * Smooth(.15f, .95f, s.z));
}

inline Material Leaves(uint32_t shade, uint32_t light) { return Patterned(shade, light, Foliage, 1, .02f); }
inline const Material Green = Leaves(0x4C9A3C, 0xA6D84E), Deep = Leaves(0x2F7F4A, 0x6FBF5A),
                      Bark = Wood(0x9A6B48, 0x6E4630), Grass = Patterned(0x5A8C3E, 0x82AC4A, Meadow);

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

}  // namespace rooms
