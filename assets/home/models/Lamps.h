// Lamps. They come early in the list of a room: their light belongs to the wall.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Builds lamps out of simple shapes: a function starts an empty Piece, adds its parts and returns
// it by value, keeping nothing between calls. Shine comes in two separate ways: Glowing and Halo
// are materials of the shapes, while an entry in `lights` is a source with its own place and
// colour, and FairyLights and Chandelier add no such entry. Standing lamps rise from y = 0 and
// hanging ones drop from the origin, so a caller gives the former a floor or table top and the
// latter a hook.
inline Piece ArcLamp(const Material& shade, const Material& metal) {
    Piece p;
    p.Add(S::Disc, {0, .035f, 0}, {.18f, .035f, .18f}, metal, .02f);
    std::vector<V> way{{0, .05f, 0}, {.02f, .6f, 0}};
    // Seven points of an arc. It starts at (.02, 1.30), straight above the stem's last point, and
    // ends at i = 6 near (-.77, 1.43), so the stem runs into the bow without a kink.
    for (int i = 0; i <= 6; ++i)
        way.push_back({-.38f + .40f * std::cos(i * .483f), 1.30f + .52f * std::sin(i * .483f), 0});
    Pipe(p, way, .018f, metal);
    // Shade, ring, knob and light are all placed from this point. Change the arc and they follow,
    // but it must be read after the loop.
    const V end = way.back();
    p.Add(S::Egg, end - V{0, .12f, 0}, {.21f, .17f, .21f}, shade);
    p.Add(S::Box, end - V{0, .31f, 0}, {.3f, .17f, .3f}, Glowing(0xFFE9B0, 0xFFE9B0, 1.6f), .01f).Carve(.01f);
    p.Add(S::Ring, end - V{0, .145f, 0}, All(.205f), metal, .012f);
    p.Add(S::Disc, end + V{0, .05f, 0}, {.035f, .025f, .035f}, metal, .01f);
    p.lights.push_back({end - V{0, .26f, 0}, V{1, .68f, .34f} * 2, .06f, .6f});
    return p;
}
// `light` scales only the entry in `lights`; the shade's own glow stays at 1.25 whatever is
// passed.
inline Piece TableLamp(const Material& base, uint32_t shade, float light = 1) {
    Piece p;
    p.Add(S::Egg, {0, .10f, 0}, {.085f, .10f, .085f}, base);
    p.Add(S::Disc, {0, .012f, 0}, {.06f, .014f, .06f}, base, .008f).Blend(.02f);
    p.Add(S::Rod, {0, .18f, 0}, {0, .08f, 0}, Brass, .012f);
    p.Add(S::Disc, {0, .36f, 0}, {.17f, .11f, .17f}, Glowing(0xFFE9B8, shade, 1.25f), .015f).Tip(.11f);
    // The shade reaches from .25 to .47 and narrows from .17 to .11. The rings lie just inside
    // both edges, so they must move with it.
    for (float y : {.255f, .465f}) p.Add(S::Ring, {0, y, 0}, All(y < .3f ? .165f : .105f), Brass, .006f);
    p.lights.push_back({{0, .36f, 0}, V{1, .58f, .25f} * (5.5f * light), .24f, .7f});
    return p;
}
// A string of little lights between two places.
inline Piece FairyLights(V from, V to, float hang, int count, const std::vector<uint32_t>& colours) {
    Piece p;
    V last = from;
    // Starts at 1 because `last` already holds the first end. With a count of 0 nothing is added.
    for (int i = 1; i <= count; ++i) {
        const float t = static_cast<float>(i) / count;
        // A parabola that is 0 at both ends and `hang` in the middle: with count 4 and hang .2 the
        // string dips by .15, .2, .15 and 0.
        const V next = Mix(from, to, t) - V{0, hang * 4 * t * (1 - t)};
        p.Add(S::Rod, last, next - last, Plain(0x5A6B52, 0), .006f);
        // The last step draws only its wire, so `count` pieces of wire carry count - 1 lights. The
        // index begins at 1, so the first light takes the second colour, and `colours` must not be
        // empty once count is above 1.
        if (i < count)
            p.Add(S::Egg, next - V{0, .035f}, {.020f, .030f, .020f},
                  Glowing(colours[i % colours.size()], colours[i % colours.size()], 2.6f));
        if (i < count) p.Add(S::Egg, next - V{0, .035f}, All(.066f), Halo(0xFFD98A, .5f));
        last = next;
    }
    return p;
}
inline Piece DeskLamp() {  // as in old libraries
    Piece p;
    p.Add(S::Disc, {0, .02f, 0}, {.085f, .02f, .065f}, Brass, .014f);
    p.Add(S::Rod, {0, .03f, 0}, {0, .28f, 0}, Brass, .013f);
    p.Add(S::Rod, {-.13f, .335f, -.02f}, {.26f, 0, 0}, Glowing(0x3FB573, 0x1F7F58, 1.1f), .085f);
    p.Add(S::Box, {0, .24f, -.02f}, {.3f, .075f, .2f}, Glowing(0xFFEBB0, 0xFFEBB0, 1.8f), .01f).Carve(.01f);
    p.Add(S::Egg, {0, .425f, -.02f}, All(.018f), Brass);
    p.Add(S::Egg, {0, .28f, -.02f}, {.36f, .30f, .30f}, Halo(0xFFD890, .22f));
    p.lights.push_back({{0, .25f, -.06f}, V{1, .70f, .36f} * 3.0f, .08f, .5f});
    return p;
}
// A paper lantern; its hook is at the origin.
inline Piece Lantern(uint32_t paper, uint32_t light) {
    Piece p;
    const Material cap = Plain(0x4A3028, .05f, .25f);
    p.Add(S::Rod, {0, 0, 0}, {0, -.16f, 0}, Dark, .006f);
    Material skin = Glowing(paper, light, 1.15f);
    // Replaces the plain fade from Glowing. Light is strongest, 1.15, a little below half the
    // height (s.z = .46) and falls to about .28 at the foot and .12 at the top; nine thin ribs
    // take off .30 more.
    skin.pattern = [](V s, V) { return 1.15f - 1.9f * std::fabs(s.z - .46f) - .30f * Band(s.z * 9, .16f); };
    p.Add(S::Egg, {0, -.39f, 0}, {.195f, .225f, .195f}, skin);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Disc, {0, -.39f + d * .205f, 0}, {.092f, .022f, .092f}, cap, .010f);
    p.Add(S::Egg, {0, -.645f, 0}, All(.020f), Brass);
    p.Add(S::Disc, {0, -.73f, 0}, {.030f, .070f, .030f}, Plain(0xF6C35C, 0), .008f).Tip(.014f);
    const V c = Colour(light);
    // Dividing by the largest channel keeps the hue but not the darkness of `light`, which
    // therefore must not be black. For 0xFA6440 the mix gives about (1, .46, .22) before the
    // factor 3.2.
    p.lights.push_back({{0, -.39f, -.05f}, Mix(V{1, .62f, .30f}, c * (1 / Most(c)), .35f) * 3.2f, .20f, .6f});
    return p;
}
inline Piece LanternRed() { return Lantern(0xB4140E, 0xFA6440); }
// It hangs from far above; the origin is its middle.
inline Piece Chandelier() {
    Piece p;
    p.Add(S::Rod, {0, .10f, 0}, {0, 3, 0}, Brass, .011f);
    p.Add(S::Egg, {0, .02f, 0}, {.050f, .065f, .050f}, Brass);
    p.Add(S::Egg, {0, -.075f, 0}, All(.024f), Brass);
    for (int i = 0; i < 5; ++i) {
        // 1.2566 is a fifth of a turn.
        const float a = i * 1.2566f + .35f;
        // Lets an arm be written flat, as distance out and height, and then turns it to its place
        // around the middle.
        const auto at = [&](float out, float up) { return Spin({out, up, 0}, {0, a, 0}); };
        Pipe(p, {at(.03f, .02f), at(.17f, -.065f), at(.29f, -.03f), at(.31f, .04f)}, .011f, Brass);
        p.Add(S::Disc, at(.31f, .05f), {.030f, .012f, .030f}, Brass, .008f).Tip(.045f);
        p.Add(S::Egg, at(.31f, .115f), All(.068f), Glowing(0xFFE2A4, 0xFFF3CF, 1.5f));
    }
    p.Add(S::Egg, {0, .10f, 0}, {.80f, .46f, .62f}, Halo(0xFFCF8A, .34f));
    return p;
}
// A star of paper; it hangs from the origin like the lanterns.
inline Piece LanternStar() {
    Piece p;
    constexpr float down = .41f;
    const Material ray = Glowing(0xFFF0B0, 0xFFC24A, 1.15f);
    p.Add(S::Rod, {}, {0, -.18f, 0}, Dark, .006f);
    for (int i = 0; i < 8; ++i) {
        // Eighths of a turn counted from straight up. Even rays are long and yellow and point up,
        // down and sideways; odd ones are short, orange and diagonal.
        const float a = i * .7854f, far = i & 1 ? .215f : .275f;
        p.Add(S::Rod, {0, -down, 0}, V{std::sin(a), std::cos(a)} * far, i & 1 ? Glowing(0xFF9A5A, 0xF0604A, 1.1f) : ray,
              .088f)
            .Tip(.008f);
    }
    for (int i = 0; i < 4; ++i) {
        // Four more rays lean out towards -z, over the diagonal ones, so the star is not flat.
        const float a = i * Quarter + .7854f;
        p.Add(S::Rod, {0, -down, 0}, {std::sin(a) * .12f, std::cos(a) * .12f, -.17f}, ray, .075f).Tip(.010f);
    }
    p.lights.push_back({{0, -down, -.05f}, V{1, .68f, .36f} * 3.2f, .20f, .6f});
    return p;
}

}  // namespace rooms
