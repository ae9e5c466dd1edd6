// Fountains, for a conservatory.
#pragma once

#include "home/models/Garden.h"

namespace rooms {

// Builds fountains from simple solids around the y axis, with the foot at 0 and the front towards
// negative z. Three of them stand in the basin from FountainBasin, whose water ends at .33, and
// the heights of their falls and lilies depend on that. They add their own middle part, then
// Sprays and WaterLilies. RockSpring makes its own pool, with water up to .16. Solids are added in
// order, so cuts directly follow what they hollow, and blended rows start with one that does not
// blend.
inline float Marble(V s, V p) {
    const float bent = Noise(p * 4) * .30f + Noise(p * 14) * .10f;
    // The last factor fades the veins out in places, so that they do not cross the stone as
    // regular stripes.
    return .45f * Line(s.x * .8f + s.y * 1.7f + bent, .035f) * Smooth(.2f, .6f, Noise(p * 3 + All(3)));
}
// What all fountains stand in.
inline void FountainBasin(Piece& p, const Material& stone, const Material& trim) {
    p.Add(S::Disc, {0, .05f, 0}, {.82f, .05f, .82f}, stone, .03f);
    p.Add(S::Disc, {0, .23f, 0}, {.74f, .17f, .74f}, stone, .03f);
    // Leaves a floor at .20 and a wall .10 thick. The water below is .02 wider than this cut, so
    // that its edge is hidden in the wall.
    p.Add(S::Disc, {0, .40f, 0}, {.64f, .20f, .64f}, stone, .02f).Carve(.01f);
    p.Add(S::Ring, {0, .40f, 0}, All(.71f), trim, .045f);
    p.Add(S::Disc, {0, .30f, 0}, {.66f, .03f, .66f}, Plain(0x6FD0E6, .10f, .06f), .004f);
}
inline void WaterLilies(Piece& p) {  // in that basin
    const V pads[] = {{-.40f, .335f, -.22f}, {-.27f, .335f, -.38f}, {.36f, .335f, -.30f}};
    // Only the first pad lies left of -.3. It is the larger one, since it carries the flower.
    for (const V& at : pads)
        p.Add(S::Disc, at, {at.x < -.3f ? .10f : .075f, .006f, .085f}, Plain(0x57AE5C, .04f), .005f);
    Put(p, WaterLily(), pads[0] + V{0, .012f}, {}, 1.3f);
}
// Bows of water from the top of a fountain.
inline void Sprays(Piece& p, V top, float size = 1) {
    for (int i = 0; i < 5; ++i) {
        const float a = i * 1.2566f + .9f;
        // Half as long as it is and moved out by as much, so it begins at the middle. The bend is
        // divided by `size`, which keeps the bow's shape at any scale but forbids a size of 0.
        p.Add(S::Box, top + V{.095f * std::cos(a), 0, -.095f * std::sin(a)} * size, V{.095f, .010f, .010f} * size,
              Plain(0xC8F1F8, .06f, .1f), .009f * size)
            .Bend(-19 / size)
            .Turn({0, a, 0});
    }
}
inline Piece Fountain(const Material& stone, const Material& trim) {
    Piece p;
    const Material water = Plain(0x6FD0E6, .10f, .06f), falls = Plain(0xC8F1F8, .06f, .1f);
    // `y` is the middle of the bowl and `high` half its height, so the rim is at y + high. The
    // water ends .008 below that.
    const auto bowl = [&](float y, float radius, float high) {
        p.Add(S::Disc, {0, y, 0}, {radius * .38f, high, radius * .38f}, stone, .02f).Tip(radius);
        p.Add(S::Disc, {0, y + high, 0}, {radius * .88f, .03f, radius * .88f}, stone, .01f).Carve(.006f);
        p.Add(S::Ring, {0, y + high, 0}, All(radius * .965f), trim, .020f);
        p.Add(S::Disc, {0, y + high - .020f, 0}, {radius * .90f, .012f, radius * .90f}, water, .004f);
    };
    FountainBasin(p, stone, trim);
    p.Add(S::Disc, {0, .46f, 0}, {.15f, .20f, .15f}, stone, .02f).Tip(.075f);
    p.Add(S::Egg, {0, .68f, 0}, {.105f, .055f, .105f}, trim);
    bowl(.80f, .46f, .085f);
    p.Add(S::Disc, {0, 1.0f, 0}, {.085f, .14f, .085f}, stone, .02f).Tip(.050f);
    bowl(1.17f, .27f, .060f);
    p.Add(S::Disc, {0, 1.27f, 0}, {.050f, .06f, .050f}, stone, .01f).Tip(.030f);
    p.Add(S::Egg, {0, 1.38f, 0}, {.070f, .080f, .070f}, trim);
    const auto stream = [&](V out, float from, float top, float to, float end, float round) {
        V last = out * from + V{0, top};
        for (float t : {.38f, .68f, 1.f}) {
            // Goes outwards evenly but down with the square of t, as falling water does. From .895
            // to .34, the first point at t = .38 is only .08 lower.
            const V next = out * Mix(from, to, t) + V{0, Mix(top, end, t * t)};
            p.Add(S::Rod, last, next - last, falls, round), last = next;
        }
        p.Add(S::Egg, last, {round * 2.6f, round * 1.1f, round * 2.6f}, falls);
    };
    for (int i = 0; i < 6; ++i) {
        const float a = i * 1.0472f + .45f;
        const V out{std::cos(a), 0, std::sin(a)};
        stream(out, .43f, .895f, .57f, .34f, .017f);
        // Each second stream has another above it, which ends at .885, just over the water of the
        // lower bowl at .877.
        if (i & 1) stream(out, .25f, 1.24f, .35f, .885f, .013f);
    }
    WaterLilies(p);
    Sprays(p, {0, 1.555f, 0});
    return p;
}
// A scallop as large as a door, and the pearl that it has opened for.
inline Piece ShellFountain(const Material& stone, const Material& pearl) {
    Piece p;
    const Material falls = Plain(0xC8F1F8, .06f, .1f);
    FountainBasin(p, stone, stone);
    const V hinge{0, .44f, .16f};
    const auto rib = [](int i) {  // from the hinge to the edge
        const float a = i * .262f;
        // The middle rib has a factor of .97 and the outermost .695, which rounds the edge of the
        // shell.
        return V{std::sin(a), std::cos(a), .10f} * (.97f - .011f * i * i);
    };
    for (int i = -5; i <= 5; ++i)
        p.Add(S::Rod, hinge, rib(i), stone, .050f).Tip(.128f - .002f * std::abs(i)).Blend(i > -5 ? .022f : 0);
    p.Add(S::Egg, hinge + V{0, -.02f, -.02f}, {.30f, .11f, .14f}, stone).Blend(.04f);
    for (int i = -3; i <= 2; ++i) {  // water in its grooves
        const V way = (rib(i) + rib(i + 1)) * .5f;
        // Six grooves lie between seven ribs, so i + .5 counts evenly from the middle. The water
        // starts between .775 and .875 of the way out and runs back to .16, near the hinge.
        const float from = .90f - .05f * std::abs(i + .5f);
        p.Add(S::Rod, hinge + way * from + V{0, 0, -.085f}, way * (.16f - from) + V{0, 0, .015f}, falls, .017f)
            .Tip(.022f);
    }
    // Tipped first and then turned by the angle of its place, so that each rib rises along its own
    // direction.
    for (int i = -3; i <= 3; ++i)  // the other half lies in the water
        p.Add(S::Egg, hinge + Spin({0, -.055f, -.25f}, {0, i * .36f, 0}), {.085f, .045f, .21f}, stone)
            .Turn({.22f, 0, 0})
            .Turn({0, i * .36f, 0})
            .Blend(i > -3 ? .02f : 0);
    p.Add(S::Egg, hinge + V{0, .085f, -.17f}, All(.125f), pearl);
    Sprays(p, {0, 1.56f, .20f}, 1.2f);
    return WaterLilies(p), p;
}
// Rays that spread from one place, as in a fin. `turn`: where the middle one points, from straight up.
inline void Fan(Piece& p, V from, float turn, float length, int rays, float apart, float foot, float edge,
                const Material& m) {
    for (int i = 0; i < rays; ++i) {
        // Counted from the middle ray: six rays go from -2.5 to 2.5, and the outer ones are 22 %
        // shorter. From 5.4 on, the length would turn negative.
        const float off = i - (rays - 1) * .5f, a = turn + off * apart;
        p.Add(S::Rod, from, V{std::sin(a), std::cos(a), .02f} * (length * (1 - .035f * off * off)), m, foot)
            .Tip(edge)
            .Blend(i ? edge * .16f : 0);
    }
}
// It has leapt out to look round, and nobody has told it that it is of gold.
inline Piece FishFountain(const Material& stone, const Material& gold, const Material& fin) {
    Piece p;
    const Material falls = Plain(0xC8F1F8, .06f, .1f);
    FountainBasin(p, stone, gold);
    p.Add(S::Disc, {0, .42f, 0}, {.17f, .14f, .17f}, stone, .04f).Tip(.13f);
    for (int i = 0; i < 11; ++i) {  // a flower of marble carries it
        const float a = i * .5712f;
        p.Add(S::Egg, Spin({0, .585f, -.19f}, {0, a, 0}), {.082f, .040f, .165f}, stone)
            .Turn({.42f, 0, 0})
            .Turn({0, a, 0})
            .Blend(i ? .014f : 0);
    }
    for (int i = 0; i < 6; ++i) {  // and spills over
        const V out = Spin({0, 0, -1}, {0, i * 1.0472f + .25f, 0});
        p.Add(S::Rod, out * .345f + V{0, .650f}, out * .045f + V{0, -.07f}, falls, .017f);
        // Ends at .33, exactly at the water of the basin.
        p.Add(S::Rod, out * .390f + V{0, .580f}, out * .020f + V{0, -.25f}, falls, .018f).Blend(.01f);
    }
    Fan(p, {.33f, .80f, .05f}, .44f, .47f, 6, .28f, .030f, .068f, fin);  // its tail
    // From the tail to the head. Each rod narrows or widens to the radius of the next point, so
    // the body has no steps.
    const struct {
        V at;
        float r;
    } spine[] = {{{.35f, .82f, .04f}, .042f}, {{.28f, .71f, .02f}, .062f}, {{.14f, .70f, 0}, .110f},
                 {{.03f, .84f, 0}, .168f},    {{-.02f, 1.00f, 0}, .200f},  {{-.03f, 1.17f, 0}, .190f},
                 {{-.03f, 1.29f, 0}, .158f}};
    for (int i = 1; i < 7; ++i)
        p.Add(S::Rod, spine[i - 1].at, spine[i].at - spine[i - 1].at, gold, spine[i - 1].r)
            .Tip(spine[i].r)
            .Blend(i > 1 ? .02f : 0);
    p.Add(S::Ring, {-.03f, 1.440f, 0}, All(.066f), gold, .042f).Blend(.03f);
    // Opens the mouth. The jet further down starts inside it, at 1.40.
    p.Add(S::Disc, {-.03f, 1.45f, 0}, {.044f, .08f, .044f}, Plain(0xB07A2C, .1f), .01f).Carve(.01f);
    Fan(p, {-.16f, 1.03f, -.05f}, -1.30f, .31f, 5, .27f, .026f, .054f, fin);
    Fan(p, {.12f, 1.03f, -.05f}, 1.30f, .31f, 5, .27f, .026f, .054f, fin);
    for (int row = 0; row < 6; ++row) {  // scales
        // `t` follows the body between the spine's points at .84 and 1.00, so that x and r match
        // it there. For y = .92 it is .5, the middle .005 and the radius .184.
        const float y = .790f + .063f * row, t = Clamp((y - .84f) / .16f, -.5f),
                    r = Mix(.168f, .200f, std::min(t, 1.f));
        for (int i = -3; i <= 3; ++i)
            if (const float x = (i + .5f * (row & 1)) * .068f; std::fabs(x) < r * .84f)
                p.Add(S::Egg, {.03f - .05f * std::min(t, 1.f) + x, y, .004f - std::sqrt(r * r - x * x)},
                      {.035f, .042f, .017f}, gold)
                    .Turn({.14f, -x * 5, 0});
    }
    for (int d = -1; d <= 1; d += 2) {
        const V eye{-.03f + d * .118f, 1.255f, -.134f};
        p.Add(S::Egg, eye + V{d * .010f, -.092f, -.006f}, {.038f, .026f, .016f}, Plain(0xFF8A5C, .05f, .2f))
            .Turn({0, d * -.65f, 0});
        p.Add(S::Egg, eye, {.062f, .064f, .034f}, Plain(0xFFFBF0, .05f, .2f)).Turn({0, d * -.65f, 0});
        p.Add(S::Egg, eye + V{d * .008f, .004f, -.026f}, {.036f, .040f, .018f}, Dark).Turn({0, d * -.65f, 0});
        // The glint is shifted to the same side on both eyes, as one light would make it, so it
        // has no `d`.
        p.Add(S::Egg, eye + V{-.006f, .022f, -.048f}, All(.012f), Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
    }
    p.Add(S::Rod, {-.03f, 1.40f, 0}, {0, .17f, 0}, falls, .026f).Tip(.016f);
    Sprays(p, {-.03f, 1.58f, 0}, 2.0f);
    return WaterLilies(p), p;
}
// Water that comes out of the rocks, as in a valley.
inline Piece RockSpring() {
    Piece p;
    const Material water = Plain(0x6FD0E6, .10f, .06f), moss = Plain(0x7FB25A, 0);
    const uint32_t greys[] = {0xB9B2AC, 0xA19C9C, 0xCFC5B8, 0x94989E};
    // `k` gives the colour and the tilt, so a rock looks the same at each build.
    const auto rock = [&](V at, V half, int k) {
        p.Add(S::Box, at, half, Plain(greys[k & 3], .02f), Least(half) * .7f)
            .Puff(.02f)
            .Turn({.2f * std::sin(k * 2.f), k * 1.1f, .2f * std::sin(k * 3.f)});
    };
    for (int i = 0; i < 15; ++i) {
        const float a = i * .4189f, r = .70f + .03f * std::sin(i * 4.f);
        rock({std::cos(a) * r, .11f, std::sin(a) * r * .9f}, {.15f, .12f + .03f * (i & 1), .12f}, i);
    }
    p.Add(S::Disc, {0, .13f, 0}, {.66f, .03f, .60f}, water, .004f);
    const V tower[] = {{-.30f, .24f, .26f}, {.28f, .26f, .28f}, {0, .22f, .34f},     {-.16f, .52f, .30f},
                       {.18f, .54f, .32f},  {0, .80f, .34f},    {-.22f, .80f, .38f}, {.05f, 1.08f, .38f}};
    const V sizes[] = {{.24f, .20f, .20f}, {.25f, .22f, .20f}, {.20f, .20f, .16f}, {.22f, .18f, .18f},
                       {.20f, .19f, .17f}, {.20f, .17f, .17f}, {.14f, .12f, .14f}, {.16f, .15f, .14f}};
    // The two lists belong together entry by entry and must keep the same length of eight.
    for (int i = 0; i < 8; ++i) rock(tower[i], sizes[i], i * 3 + 1);
    const V steps[] = {
        {.04f, 1.20f, .24f}, {.03f, .96f, .12f}, {-.03f, .66f, .08f}, {.02f, .38f, .02f}, {0, .14f, -.10f}};
    // The fall grows from .062 to .098 in radius on its way down. Its last point, at .14, lies
    // within the pool's water.
    for (int i = 1; i < 5; ++i) {  // from ledge to ledge
        p.Add(S::Rod, steps[i - 1], steps[i] - steps[i - 1], Falls, .050f + .012f * i).Blend(i > 1 ? .03f : 0);
        p.Add(S::Egg, steps[i], {.10f + .03f * i, .022f, .08f + .02f * i}, Falls).Blend(.02f);
    }
    // i * 3 % 5 scatters the heights between .42 and .86 instead of letting the moss climb in a
    // line.
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {-.36f + .12f * i, .42f + .11f * (i * 3 % 5), .17f - .02f * (i & 1)}, {.075f, .030f, .050f},
              moss);
    const V pads[] = {{-.34f, .170f, -.28f}, {.32f, .170f, -.34f}, {.44f, .170f, -.18f}};
    for (const V& at : pads) p.Add(S::Disc, at, {.085f, .006f, .075f}, Plain(0x57AE5C, .04f), .005f);
    Put(p, WaterLily(0xFFF6E0, 0xFFC24A, 0xFF9A4A), pads[0] + V{0, .012f}, {}, 1.3f);
    const Material leaf = Leafy(0xA8DC78, 0x3F8F4A);
    // Six leaves on each side. Steps of 2.4 are close to the golden angle, so they spread without
    // lining up.
    for (int i = 0; i < 12; ++i)
        Leaf(p, {i < 6 ? -.44f : .46f, .30f, .16f}, i * 2.4f, .5f + .09f * (i % 6), .10f, leaf, .28f);
    return p;
}

}  // namespace rooms
