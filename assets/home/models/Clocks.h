// Clocks for a wall that are more than a case with a pendulum.
#pragma once

#include "home/models/Books.h"
#include "home/models/Pictures.h"

namespace rooms {

// The hours, and hands that say ten past ten; `out` is its front, `r` the radius of the hours.
inline void Dial(Piece& p, V out, float r, const Material& hands) {
    // Marks 30 degrees apart (.5236), beginning at the top since sin gives x and cos gives y. 0,
    // 3, 6 and 9 are larger, .095 of r against .055.
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, out + V{std::sin(i * .5236f) * r, std::cos(i * .5236f) * r}, All(i % 3 ? r * .055f : r * .095f),
              hands);
    // The hands lie .006, the second hand .010 and the hub .013 before `out`, so they pass over
    // one another. Dial adds no face of its own; the caller puts one just behind `out`.
    p.Add(S::Rod, out - V{0, 0, .006f}, V{.34f, .42f, 0} * r, hands, r * .070f);
    p.Add(S::Rod, out - V{0, 0, .006f}, V{-.38f, .70f, 0} * r, hands, r * .055f);
    p.Add(S::Rod, out - V{0, 0, .010f}, {0, r * .9f, 0}, SecondHand, r * .028f);
    p.Add(S::Egg, out - V{0, 0, .013f}, All(r * .12f), Brass);
}
// A watch for a very large pocket.
inline Piece PocketWatch(const Material& gold) {
    Piece p;
    constexpr float radius = .240f;
    // The middle of the case; the parts of the watch are placed from here, while the chain has its
    // own heights.
    const V at{0, -.165f, -.045f};
    p.Add(S::Egg, at, {radius, radius, .062f}, gold);
    p.Add(S::Ring, at - V{0, 0, .030f}, All(radius * .86f), gold, .024f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, at - V{0, 0, .050f}, {radius * .80f, .012f, radius * .80f}, Plain(0xFFF8E6, .03f), .006f)
        .Turn({Quarter, 0, 0});
    // The face ends .062 before `at`, so .064 brings the marks just in front of it. With the
    // smaller .66 of the radius the hours stay well inside the rim.
    Dial(p, at - V{0, 0, .064f}, radius * .66f, Plain(0x5A3A2C, .05f, .2f));
    p.Add(S::Disc, at + V{0, radius + .020f}, {.030f, .030f, .030f}, gold, .008f);
    p.Add(S::Disc, at + V{0, radius + .058f}, {.046f, .022f, .046f}, gold, .014f);
    p.Add(S::Ring, at + V{0, radius + .092f}, All(.062f), gold, .012f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 6; ++i) {  // its chain
        // Six links from .225 to .405. The first begins in the top of the ring, which reaches
        // -.165 + .240 + .092 + .062 = .229, and the walnut knob at .430 holds the last.
        const V link{0, .225f + .036f * i, -.045f};
        // Rings and narrow eggs take turns, as links of a chain are seen from the front and from
        // the edge.
        if (i & 1)
            p.Add(S::Ring, link, {.012f, .02f, .024f}, gold, .0065f).Turn({Quarter, 0, 0});
        else
            p.Add(S::Egg, link, {.008f, .026f, .016f}, gold);
    }
    p.Add(S::Egg, {0, .430f, -.040f}, All(.030f), Walnut);
    return p;
}
// Whoever sleeps on it doesn't mind the time; only the tail keeps on.
inline Piece CatClock(const Material& enamel, uint32_t fur, uint32_t stripes) {
    Piece p;
    const Material coat = Plain(fur, 0), dark = Plain(stripes, 0), pale = Plain(0xFFF1DE, 0);
    constexpr float radius = .235f;
    const V at{0, -.130f, -.045f};
    p.Add(S::Disc, at, {radius, .045f, radius}, enamel, .034f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, at - V{0, 0, .042f}, {radius * .80f, .010f, radius * .80f}, Plain(0xFFF8E6, .03f), .006f)
        .Turn({Quarter, 0, 0});
    p.Add(S::Ring, at - V{0, 0, .046f}, All(radius * .81f), Painted, .010f).Turn({Quarter, 0, 0});
    Dial(p, at - V{0, 0, .055f}, radius * .66f, Dark);
    // The clock ends at -.130 + .235 = .105 and this body reaches down to about .085, so the cat
    // sinks in a little instead of floating.
    p.Add(S::Egg, {.025f, .165f, -.075f}, {.170f, .080f, .075f}, coat).Turn({0, 0, -.06f});
    p.Add(S::Egg, {.110f, .150f, -.085f}, {.085f, .082f, .075f}, coat).Blend(.02f);
    // Ears, eyes, muzzle and the stripes on the brow are placed from here and follow if it is
    // moved. The paw doesn't.
    const V head{-.128f, .175f, -.115f};
    p.Add(S::Egg, head, {.084f, .070f, .066f}, coat).Blend(.02f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, head + V{d * .046f, .042f, .01f}, {d * .012f, .046f, 0}, coat, .026f).Tip(.006f).Blend(.01f);
    for (int d = -1; d <= 1; d += 2) {
        // Flat bars, strongly bent, make the closed eyes.
        p.Add(S::Box, head + V{d * .032f, .004f, -.062f}, {.017f, .0035f, .006f}, Dark, .003f).Bend(-16);
        p.Add(S::Egg, head + V{d * .015f, -.026f, -.058f}, {.020f, .015f, .014f}, pale);
    }
    p.Add(S::Egg, head + V{0, -.014f, -.070f}, {.010f, .007f, .007f}, Plain(0xF08E8E, 0));
    // One loop for two sets of stripes: three along the back, following its slope, and three on
    // the brow at -.020, 0 and .020.
    for (int i = 0; i < 3; ++i) {
        p.Add(S::Egg, {.010f + .062f * i, .232f - .007f * i, -.085f}, {.013f, .022f, .058f}, dark)
            .Turn({0, 0, -.05f * i});
        p.Add(S::Egg, head + V{.020f * (i - 1), .054f, -.040f}, {.0065f, .020f, .014f}, dark);
    }
    p.Add(S::Rod, {-.050f, .125f, -.125f}, {-.010f, -.095f, -.010f}, coat, .026f).Tip(.024f);  // a paw
    p.Add(S::Egg, {-.061f, .022f, -.138f}, {.028f, .024f, .024f}, pale).Blend(.006f);
    // Tail and tip need the same motion, or the dark end would part from the rest.
    const Material tail = Moving(coat, Motion::Swings), tip = Moving(dark, Motion::Swings);
    const V way[] = {{.185f, .155f, -.125f},
                     {.232f, .060f, -.128f},
                     {.238f, -.050f, -.128f},
                     {.222f, -.150f, -.128f},
                     {.252f, -.240f, -.128f}};
    // Five points give four rods. A rod ends with the thickness the next begins with: the first
    // goes from .024 to .022, the second from .022 to .020, the last ends at .016.
    for (int i = 1; i < 5; ++i)
        p.Add(S::Rod, way[i - 1], way[i] - way[i - 1], i == 4 ? tip : tail, .026f - .002f * i).Tip(.024f - .002f * i);
    return p;
}
inline Piece OwlClock(uint32_t feathers) {
    // The bookend is scaled by 1.9 before the dial is added, so the numbers below are in final
    // sizes.
    Piece p = Placed(OwlBookend(feathers), {}, {}, 1.9f);
    const V dial{0, .145f, -.140f};
    p.Add(S::Disc, dial, {.080f, .010f, .080f}, Plain(0xFFF8E6, .03f), .006f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, dial - V{0, 0, .006f}, All(.080f), Brass, .009f).Turn({Quarter, 0, 0});
    // The dial is drawn here with fixed small sizes and not through Dial. The marks sit at .011,
    // just before the face, which ends at .010; the hands follow at .014 and .016.
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, dial + V{std::sin(i * .5236f) * .063f, std::cos(i * .5236f) * .063f, -.011f},
              All(i % 3 ? .004f : .007f), Dark);
    p.Add(S::Rod, dial - V{0, 0, .014f}, {.022f, .026f, 0}, Dark, .005f);
    p.Add(S::Rod, dial - V{0, 0, .014f}, {-.022f, .044f, 0}, Dark, .004f);
    p.Add(S::Rod, dial - V{0, 0, .016f}, {0, .058f, 0}, SecondHand, .002f);
    return p;
}

}  // namespace rooms
