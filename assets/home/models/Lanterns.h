// Lanterns that are no paper ones; they hang from the origin, too.
#pragma once

#include "home/models/Lamps.h"

namespace rooms {

// One for storms: a lit chimney between two pipes of enamel.
inline Piece StormLantern(const Material& enamel) {
    Piece p;
    p.Add(S::Ring, {0, -.02f, 0}, {.022f, .03f, .030f}, Steel, .007f).Turn({Quarter, 0, 0});
    // The handle: both ends stop at -.50, beside the glass, and the top of the bow passes just
    // under the ring.
    Pipe(p,
         {{-.175f, -.50f, 0},
          {-.175f, -.26f, 0},
          {-.09f, -.09f, 0},
          {0, -.05f, 0},
          {.09f, -.09f, 0},
          {.175f, -.26f, 0},
          {.175f, -.50f, 0}},
         .0085f, Steel);
    p.Add(S::Disc, {0, -.215f, 0}, {.062f, .028f, .062f}, enamel, .012f).Tip(.036f);
    p.Add(S::Disc, {0, -.262f, 0}, {.120f, .026f, .120f}, enamel, .012f).Tip(.060f);
    Material glass = Glowing(0xF9A544, 0xFFF6CC, 1.9f);  // with the flame behind it
    // The `p` in here is the pattern's own point and hides the Piece outside. Height is read from
    // p.x and width from p.y.
    glass.pattern = [](V, V p) {
        // Below 1 is inside the flame. It narrows from .040 at the foot to .006 higher up, and
        // below y = 0 the second term rounds it off, reaching 1 at y = -.035.
        const float y = p.x + .035f,
                    flame = Length(p.y / Mix(.040f, .006f, Smooth(-.01f, .085f, y)), std::min(0.f, y) / .035f);
        const float light = Mix(.55f, .05f, Smooth(.03f, .130f, Length(p.y, p.x)));
        // The flame is laid over the dimmer glow of the glass and can lift it to 1 but not beyond.
        // In the centre .55 + .45 gives 1; .13 from it, above the flame, .05 is left.
        return light + (1 - light) * (1 - Smooth(.75f, 1.15f, flame)) * (1 - Smooth(.075f, .090f, y));
    };
    p.Add(S::Egg, {0, -.435f, 0}, {.128f, .158f, .128f}, glass);
    p.Add(S::Ring, {0, -.435f, 0}, All(.134f), Steel, .006f);
    // The two enamel pipes at the sides are one shape, mirrored by the sign of d.
    for (int d = -1; d <= 1; d += 2)
        Pipe(p,
             {{d * .085f, -.275f, 0},
              {d * .160f, -.315f, 0},
              {d * .175f, -.44f, 0},
              {d * .165f, -.56f, 0},
              {d * .10f, -.625f, 0}},
             .018f, enamel);
    p.Add(S::Disc, {0, -.595f, 0}, {.085f, .022f, .085f}, Brass, .010f).Tip(.066f);
    p.Add(S::Disc, {0, -.665f, 0}, {.150f, .052f, .150f}, enamel, .030f).Tip(.120f);
    p.Add(S::Ring, {0, -.712f, 0}, All(.142f), enamel, .014f);
    p.Add(S::Egg, {.150f, -.655f, -.06f}, All(.024f), Brass);  // to turn it down
    p.lights.push_back({{0, -.43f, -.05f}, V{1, .64f, .32f} * 3.2f, .20f, .6f});
    return p;
}
// A palace's, from a bazaar: coloured panes in a net of brass, with drops around its waist.
inline Piece PalaceLantern(uint32_t dark, uint32_t light) {
    Piece p;
    Material panes = Glowing(dark, light, 1.15f);
    panes.pattern = [](V s, V p) {
        // Adding and taking away the height makes two sets of slanted lines, which cross as
        // diamonds. Where the angle jumps from 6 to -6 both values shift by 12, a whole number, so
        // the net closes without a seam.
        const float a = std::atan2(p.x, p.y) * 1.90986f, u = a + s.z * 2, v = a - s.z * 2;  // 12 around
        const float net = std::max(Line(u, .16f), Line(v, .16f));
        // Panes alternate by parity, and 60 is even, so it leaves that alone. With a = 0 and s.z =
        // .25, u is .5 and v is -.5, which gives 61: a dark pane.
        const int kind = static_cast<int>(std::floor(u) - std::floor(v) + 60);
        return Mix(kind & 1 ? .12f : .95f, 1.95f, net);
    };
    p.Add(S::Rod, {0, 0, 0}, {0, -.15f, 0}, Brass, .007f);
    p.Add(S::Egg, {0, -.165f, 0}, {.028f, .034f, .028f}, Brass);
    p.Add(S::Disc, {0, -.225f, 0}, {.080f, .034f, .080f}, Brass, .012f).Tip(.026f);
    // This half narrows upwards from .200 to .080 and the next one widens from .095 to .200. They
    // meet at y = -.440, where the first ring below covers the join; change one and the other must
    // follow.
    p.Add(S::Disc, {0, -.350f, 0}, {.200f, .090f, .200f}, panes, .006f).Tip(.080f);
    p.Add(S::Disc, {0, -.530f, 0}, {.095f, .090f, .095f}, panes, .006f).Tip(.200f);
    p.Add(S::Ring, {0, -.440f, 0}, All(.200f), Brass, .014f);
    p.Add(S::Ring, {0, -.262f, 0}, All(.082f), Brass, .010f);
    p.Add(S::Ring, {0, -.620f, 0}, All(.094f), Brass, .012f);
    p.Add(S::Egg, {0, -.640f, 0}, {.085f, .050f, .085f}, Brass);
    p.Add(S::Egg, {0, -.715f, 0}, {.022f, .038f, .022f}, Glowing(light, light, 1.1f));
    for (int i = 0; i < 10; ++i) {
        // Ten steps of a tenth of a turn, set off by a quarter step. The drops stand at .205, just
        // outside the waist of .200.
        const float a = i * .6283f + .1571f;
        p.Add(S::Egg, {std::cos(a) * .205f, -.482f, std::sin(a) * .205f}, {.014f, .026f, .014f},
              Glowing(0xFFE9A0, 0xFFC95A, 1.3f))
            .Blend(i ? .001f : 0);
    }
    const V c = Colour(light);
    // Tinted as in Lantern, so `light` must not be black here either.
    p.lights.push_back({{0, -.43f, -.05f}, Mix(V{1, .66f, .32f}, c * (1 / Most(c)), .35f) * 3.2f, .23f, .6f});
    return p;
}
inline Piece LanternBlue() { return StormLantern(Plain(0x3F74C4, .06f, .22f)); }
// The second colour works three times: at the top of the panes, in the drop underneath and in the
// light thrown into the room.
inline Piece LanternGreen() { return PalaceLantern(0x0F7A4A, 0xCFE08A); }

}  // namespace rooms
