// Mirrors that are more than an oval.
#pragma once

#include "home/models/Pictures.h"

namespace rooms {

// It hangs from a satin bow.
inline Piece RibbonMirror(const Material& satin) {
    Piece p;
    constexpr float radius = .225f, middle = -.125f;
    // Multiplying both the x places and the turns about z by d makes the left side an exact mirror
    // image of the right, so a change to one loop or tail changes both.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .105f, .185f, -.004f}, {.018f, .165f, .006f}, satin, .005f).Turn({0, 0, d * .68f});
        p.Add(S::Egg, {d * .085f, .340f, -.030f}, {.085f, .048f, .030f}, satin).Turn({0, 0, d * .30f});
        p.Add(S::Egg, {d * .098f, .343f, -.052f}, {.040f, .020f, .012f}, Plain(0xC9707E, 0)).Turn({0, 0, d * .30f});
        p.Add(S::Box, {d * .052f, .235f, -.036f}, {.024f, .085f, .006f}, satin, .005f).Turn({0, 0, d * .34f});
    }
    p.Add(S::Egg, {0, .325f, -.045f}, {.034f, .036f, .030f}, satin);
    p.Add(S::Disc, {0, middle, 0}, {radius, .014f, radius}, MirrorGlass, .008f).Turn({Quarter, 0, 0});
    // Both rings are sized from the glass: the satin one runs just outside its edge, at .239
    // against .225, and is thick enough to cover the rim. The brass one lies inside at .217 and
    // nearer to the viewer, or the satin would swallow it.
    p.Add(S::Ring, {0, middle, -.012f}, All(radius + .014f), satin, .030f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, middle, -.034f}, All(radius - .008f), Brass, .009f).Turn({Quarter, 0, 0});
    return p;
}
// A window of a greenhouse that the ivy has found.
inline Piece IvyMirror(const Material& paint) {
    Piece p;
    // The arch begins at spring, so the window reaches from -.330 up to spring + half = .365.
    constexpr float half = .215f, foot = -.330f, spring = .150f;
    p.Add(S::Disc, {0, spring, .002f}, {half, .010f, half}, MirrorGlass, .006f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, (foot + spring) / 2, 0}, {half, (spring - foot) / 2, .010f}, MirrorGlass, .006f);
    p.Add(S::Ring, {0, spring, -.012f}, All(half + .010f), paint, .027f).Turn({Quarter, 0, 0});
    // The ring is a full circle, and only its upper half is wanted. The top of this box lies at
    // spring, -.35 + .5 = .15, so the cut leaves just the arch; the straight posts are added
    // afterwards to take the place of what went.
    p.Add(S::Box, {0, spring - .5f, 0}, {.5f, .5f, .2f}, paint, .001f).Carve(.001f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {d * (half + .010f), foot, -.012f}, {0, spring - foot, 0}, paint, .027f);
    p.Add(S::Rod, {0, foot, -.014f}, {0, spring - foot + half, 0}, paint, .011f);
    for (float y : {spring, spring - .235f}) p.Add(S::Rod, {-half, y, -.014f}, {2 * half, 0, 0}, paint, .011f);
    p.Add(S::Box, {0, foot - .010f, -.050f}, {half + .060f, .020f, .055f}, paint, .014f);
    const Material leaf = Leafy(0xB4E28A, 0x3F8F4E);
    const V way[] = {{.235f, foot + .03f, -.05f}, {.222f, -.12f, -.05f}, {.245f, .06f, -.05f},
                     {.205f, .24f, -.05f},        {.085f, .365f, -.05f}, {-.075f, .372f, -.05f}};
    // The first piece of the stem gets no blend, as it has no earlier piece of stem to join.
    for (int i = 1; i < 6; ++i)
        p.Add(S::Rod, way[i - 1], way[i] - way[i - 1], Plain(0x7A9A50), .008f).Blend(i > 1 ? .001f : 0);
    for (int i = 0; i < 24; ++i) {
        // The half step keeps t between .104 and 4.896, so k is at most 4 and way[k + 1] stays
        // within the six points.
        const float t = (i + .5f) / 24 * 5, size = .048f + .010f * std::sin(i * 5.f);
        const int k = static_cast<int>(t);
        const V aside{.034f * std::sin(i * 2.4f), .036f * std::cos(i * 2.4f), -.016f - .010f * (i & 1)};
        p.Add(S::Leaf, Mix(way[k], way[k + 1], t - k) + aside, {size, .003f, size * .66f}, leaf, .002f)
            .Puff(.3f)
            .Turn({-Quarter + .25f, 0, 0})
            .Turn({0, 0, i * 2.4f});
    }
    const V blossoms[] = {{.215f, -.02f, -.085f}, {.150f, .315f, -.085f}, {-.035f, .380f, -.080f}};
    for (const V& at : blossoms) {
        // Five steps of 1.2566 make a full circle.
        for (int i = 0; i < 5; ++i)
            p.Add(S::Egg, at + V{std::cos(i * 1.2566f), std::sin(i * 1.2566f)} * .021f, {.017f, .017f, .009f},
                  Plain(0xFFFBF2, 0))
                .Blend(i ? .001f : 0);
        p.Add(S::Egg, at - V{0, 0, .008f}, All(.010f), Plain(0xF8C33C, 0));
    }
    // The sill's top is at foot + .010, so the bird's origin lies just above it, and all its parts
    // are placed from there.
    const V bird{-.135f, foot + .012f, -.070f};  // it admires itself
    const Material blue = Plain(0x5C9ADB, .03f);
    p.Add(S::Egg, bird + V{0, .050f, 0}, {.052f, .042f, .038f}, blue).Turn({0, 0, .25f});
    p.Add(S::Egg, bird + V{.038f, .092f, 0}, All(.030f), blue).Blend(.012f);
    p.Add(S::Rod, bird + V{-.040f, .045f, 0}, {-.050f, .022f, 0}, blue, .015f).Tip(.008f).Blend(.01f);
    p.Add(S::Egg, bird + V{.014f, .040f, -.020f}, {.032f, .030f, .024f}, Plain(0xF8A978, 0)).Blend(.008f);
    p.Add(S::Rod, bird + V{.062f, .092f, 0}, {.022f, -.004f, 0}, Plain(0xF6B93E), .008f).Tip(.002f);
    p.Add(S::Egg, bird + V{.045f, .100f, -.026f}, All(.0055f), Dark);
    return p;
}

}  // namespace rooms
