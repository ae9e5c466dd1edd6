// Doors.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A front door with four panes; x = 0 is its middle.
inline Piece Door(const Material& paint, const Material& metal) {
    Piece p;
    // The slab reaches from y = .015 to 1.985 and its front is at -.045 - .035 = -.080. Everything
    // put on it has to come out beyond that to be seen.
    p.Add(S::Box, {0, 1.00f, -.045f}, {.465f, .985f, .035f}, paint, .014f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .205f, .42f, -.080f}, {.165f, .26f, .014f}, paint, .013f);
        p.Add(S::Ring, {d * .205f, .42f, -.082f}, {.175f, .02f, .27f}, paint, .013f).Turn({Quarter, 0, 0});
        // The lower panes end in the colour with which the upper ones begin, so the glow runs on
        // through both rows. Panes stop .015 short of the middle, and the upright bar covers that
        // gap.
        for (int row = 0; row < 2; ++row)
            p.Add(S::Box, {d * .165f, 1.31f + row * .33f, -.080f}, {.150f, .150f, .006f},
                  Glowing(row ? 0xC9ECFA : 0x9ED3C4, row ? 0x8FD0F4 : 0xC9ECFA, .95f), .05f);
    }
    p.Add(S::Ring, {0, 1.475f, -.086f}, {.335f, .06f, .335f}, paint, .018f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, 1.475f, -.086f}, {.015f, .32f, .014f}, paint, .010f);
    p.Add(S::Box, {0, 1.475f, -.086f}, {.32f, .015f, .014f}, paint, .010f);
    p.Add(S::Box, {0, .86f, -.088f}, {.13f, .035f, .010f}, metal, .010f);  // for letters
    p.Add(S::Box, {0, .86f, -.099f}, {.10f, .012f, .004f}, Dark, .004f);
    p.Add(S::Box, {.385f, .98f, -.086f}, {.032f, .10f, .010f}, metal, .010f);
    // The stem ends at z = -.15, inside the knob, which spans -.203 to -.127.
    p.Add(S::Rod, {.385f, 1.01f, -.09f}, {0, 0, -.06f}, metal, .014f);
    p.Add(S::Egg, {.385f, 1.01f, -.165f}, All(.038f), metal);
    p.Add(S::Egg, {.385f, .93f, -.097f}, {.009f, .014f, .004f}, Dark);
    return p;
}
// The one that came with the house: boards, one of them nailed across. A new one hides it.
inline Piece OldDoor() {
    Piece p;
    const Material grey = Wood(0xB5A48C, 0x8A7862), rust = Metal(0x9A7058, .5f), plank = Wood(0xC9A878, 0x9C7C50);
    // Boards are .183 wide and stand .186 apart, which leaves a narrow gap between them. Odd ones
    // sit .006 higher; i & 1 is also 1 for i = -1.
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Box, {i * .186f, .99f + .006f * (i & 1), -.045f}, {.0915f, .97f, .028f}, grey, .012f);
    for (float y : {.32f, 1.62f}) {
        p.Add(S::Box, {0, y, -.083f}, {.44f, .065f, .014f}, grey, .010f);
        p.Add(S::Box, {-.26f, y, -.100f}, {.20f, .022f, .006f}, rust, .006f);
    }
    p.Add(S::Box, {0, 1.02f, -.105f}, {.44f, .070f, .018f}, plank, .010f).Turn({0, 0, .30f});
    // The nails follow the slanting plank: at .36 from the middle a tilt of .30 lifts it by .36 *
    // tan(.30), about .111. Change the tilt and this number has to change too.
    for (int d = -1; d <= 1; d += 2)
        for (float up : {-.03f, .03f}) p.Add(S::Egg, {d * .36f, 1.02f + d * .111f + up, -.125f}, All(.012f), rust);
    p.Add(S::Ring, {.33f, .80f, -.095f}, All(.042f), rust, .010f).Turn({Quarter, 0, 0});
    return p;
}
// The sun comes up in it, in coloured glass.
inline Piece SunriseDoor(const Material& paint, const Material& metal) {
    Piece p;
    // Sun, rays, cuts and sill are all placed from this height; the pane and the arch have their
    // own numbers.
    constexpr float horizon = 1.02f;
    p.Add(S::Box, {0, 1.00f, -.045f}, {.465f, .985f, .035f}, paint, .014f);
    p.Add(S::Box, {0, 1.40f, -.079f}, {.345f, .405f, .006f}, Glowing(0xFFC98A, 0x7FC0F0, 1.0f), .004f);
    const uint32_t rays[] = {0xFF9A5A, 0xFFD86A};
    for (int i = 0; i < 7; ++i) {
        // Seven rays from .20 to 2.942, which is about pi - .20, so the fan is the same on both
        // sides.
        const float a = .20f + i * .457f;
        // Length is .40 unless that would go more than .29 sideways. The first ray gets .29 / .980
        // = .296; for the upright one the division gives a huge number and .40 wins. With the
        // tip's .046 the rays stay inside the pane's half width of .345.
        p.Add(S::Rod, {0, horizon, -.084f}, V{std::cos(a), std::sin(a)} * std::min(.40f, .29f / std::fabs(std::cos(a))),
              Glowing(rays[i & 1], rays[i & 1], 1.1f), .006f)
            .Tip(.046f);
    }
    p.Add(S::Box, {0, horizon - .20f, -.09f}, {.5f, .20f, .06f}, paint, .001f).Carve(.001f);
    p.Add(S::Disc, {0, horizon, -.088f}, {.155f, .012f, .155f}, Glowing(0xFFE07A, 0xFFF3B0, 1.25f), .006f)
        .Turn({Quarter, 0, 0});
    // The sun is a full disc reaching down to .865. This cut comes after it and its top edge is
    // right at the horizon, 1.02 - .21 + .21, so what stands above is a half sun.
    p.Add(S::Box, {0, horizon - .21f, -.09f}, {.5f, .21f, .06f}, paint, .001f).Carve(.001f);
    p.Add(S::Ring, {0, 1.40f, -.088f}, {.35f, .06f, .41f}, paint, .022f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, horizon - .02f, -.088f}, {.35f, .024f, .018f}, paint, .014f);
    // Each wave has its metal line .10 below it, and both step down by .19.
    for (int i = 0; i < 3; ++i) {  // waves below
        p.Add(S::Box, {0, .76f - .19f * i, -.084f}, {.35f, .060f, .010f}, paint, .010f).Wave(.012f, 4);
        p.Add(S::Rod, {-.34f, .66f - .19f * i, -.086f}, {.68f, 0, 0}, metal, .008f);
    }
    p.Add(S::Box, {.405f, .96f, -.086f}, {.030f, .10f, .010f}, metal, .010f);
    p.Add(S::Rod, {.405f, .99f, -.10f}, {0, 0, -.055f}, metal, .012f);
    p.Add(S::Rod, {.415f, .99f, -.155f}, {-.13f, 0, 0}, metal, .016f).Tip(.012f);
    return p;
}

// In two halves, so that the upper one can stand open for a chat. It has a heart.
inline Piece StableDoor(const Material& paint, const Material& iron) {
    Piece p;
    // Bottom and top edge of each half. They leave a gap of .03 from .965 to .995, which the ledge
    // at .975 covers in front.
    for (const auto& [low, high] : {std::pair(.015f, .965f), std::pair(.995f, 1.985f)}) {
        const float middle = (low + high) / 2, half = (high - low) / 2;
        for (int i = -2; i <= 2; ++i) p.Add(S::Box, {i * .186f, middle, -.045f}, {.0925f, half, .035f}, paint, .012f);
        for (int d = -1; d <= 1; d += 2) {
            // Rails lie .065 in from both edges of a half: for the lower one, .49 - .41 = .08 and
            // .49 + .41 = .90. Strap and boss use the same height and lie further out.
            p.Add(S::Box, {0, middle + d * (half - .065f), -.088f}, {.464f, .060f, .014f}, paint, .012f);
            p.Add(S::Box, {-.24f, middle + d * (half - .065f), -.106f}, {.21f, .020f, .006f}, iron, .006f);
            p.Add(S::Egg, {-.02f, middle + d * (half - .065f), -.106f}, {.034f, .034f, .010f}, iron);
        }
    }
    for (int d = -1; d <= 1; d += 2)  // a cross below
        p.Add(S::Box, {0, .49f, -.086f}, {.50f, .052f, .011f}, paint, .010f).Turn({0, 0, d * .715f});
    p.Add(S::Box, {0, .975f, -.115f}, {.475f, .020f, .045f}, paint, .014f);  // to lean on
    // Two hearts on one centre: the smaller, glowing one lies .010 further forward, so the larger
    // shows as a painted rim.
    HeartOn(p, {0, 1.46f, -.088f}, .256f, paint),
        HeartOn(p, {0, 1.46f, -.098f}, .200f, Glowing(0xFFE9A8, 0xFFE9A8, 1.15f));
    p.Add(S::Box, {.40f, 1.10f, -.086f}, {.030f, .065f, .010f}, iron, .010f);
    p.Add(S::Ring, {.40f, 1.075f, -.108f}, All(.036f), iron, .009f).Turn({Quarter, 0, 0});
    return p;
}
// Two wings of glass, and a tulip in each.
inline Piece TulipDoor(const Material& paint, const Material& metal) {
    Piece p;
    const auto bright = [](uint32_t foot, uint32_t top, float by = 1.05f) { return Glowing(foot, top, by); };
    p.Add(S::Box, {0, 1.00f, -.045f}, {.465f, .985f, .035f}, paint, .014f);
    p.Add(S::Box, {0, 1.00f, -.079f}, {.006f, .975f, .004f}, Dark, .003f);
    for (int d = -1; d <= 1; d += 2) {
        const float x = d * .232f, top = 1.66f, wide = .150f;
        const Material pane = bright(0xBFE8C8, 0xD9F2FA, 1);
        // The rectangle goes up to `top` and the disc centred there rounds it off, so the glass
        // ends at 1.66 + .150 = 1.81.
        p.Add(S::Box, {x, (top + .66f) / 2, -.080f}, {wide, (top - .66f) / 2, .006f}, pane, .004f);
        p.Add(S::Disc, {x, top, -.080f}, {wide, .006f, wide}, pane, .004f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {x, .68f, -.086f}, {0, .66f, 0}, bright(0x4E9A50, 0x6FBF5C), .014f);
        // k * d is 1 for the leaf away from the door's middle, which rises .48, and -1 for the
        // inner one, which rises .32. The wings mirror each other.
        for (int k = -1; k <= 1; k += 2)
            p.Add(S::Rod, {x, .70f, -.086f}, {k * .085f, .40f + .08f * k * d, 0}, bright(0x3F8F4C, 0x8FD070), .040f)
                .Tip(.008f);
        // The first two colours belong to the left tulip, the last two to the right. The middle
        // petal takes its pair the other way round, so it stands out from the two behind it.
        const uint32_t cup[] = {0xE9503F, 0xFF9A7A, 0xFFC25C, 0xF59A3C};
        for (int k = 0; k < 3; ++k)
            p.Add(S::Egg, {x + (k < 2 ? (k ? .052f : -.052f) : 0), 1.425f, -.086f - .002f * k}, {.050f, .115f, .006f},
                  k < 2 ? bright(cup[d > 0 ? 3 : 0], cup[d > 0 ? 2 : 1])
                        : bright(cup[d > 0 ? 2 : 1], cup[d > 0 ? 3 : 0]))
                .Turn({0, 0, k < 2 ? (k ? -.16f : .16f) : 0});
        for (int k = -1; k <= 1; k += 2)
            p.Add(S::Box, {x + k * wide, (top + .64f) / 2, -.088f}, {.018f, (top - .64f) / 2, .016f}, paint, .012f);
        p.Add(S::Box, {x, .65f, -.088f}, {wide + .018f, .020f, .016f}, paint, .012f);
        // Nine straight rods make the arch from angle 0 to pi. Each begins where the last one
        // ended, and their radius of .018 equals the half width of the side posts they meet.
        constexpr int parts = 9;
        for (int i = 0; i < parts; ++i) {
            const float a = i * 3.14159f / parts, b = (i + 1) * 3.14159f / parts;
            const V from{std::cos(a), std::sin(a)}, to{std::cos(b), std::sin(b)};
            p.Add(S::Rod, V{x, top, -.088f} + from * wide, (to - from) * wide, paint, .018f);
        }
        p.Add(S::Ring, {x, .36f, -.082f}, {wide, .02f, .19f}, paint, .014f).Turn({Quarter, 0, 0});
        p.Add(S::Box, {x, .085f, -.083f}, {.205f, .055f, .006f}, metal, .006f);
        p.Add(S::Rod, {d * .040f, .92f, -.125f}, {0, .26f, 0}, metal, .014f);
        // Both brackets end at z = -.08 - .045 = -.125, where the handle stands, and at heights
        // within its .92 to 1.18.
        for (float y : {.94f, 1.16f}) p.Add(S::Rod, {d * .040f, y, -.08f}, {0, 0, -.045f}, metal, .011f);
    }
    return p;
}

}  // namespace rooms
