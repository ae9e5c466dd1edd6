// Doors.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A front door with four panes; x = 0 is its middle.
inline Piece Door(const Material& paint, const Material& metal) {
    Piece p;
    p.Add(S::Box, {0, 1.00f, -.045f}, {.465f, .985f, .035f}, paint, .014f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .205f, .42f, -.080f}, {.165f, .26f, .014f}, paint, .013f);
        p.Add(S::Ring, {d * .205f, .42f, -.082f}, {.175f, .02f, .27f}, paint, .013f).Turn({Quarter, 0, 0});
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
    p.Add(S::Rod, {.385f, 1.01f, -.09f}, {0, 0, -.06f}, metal, .014f);
    p.Add(S::Egg, {.385f, 1.01f, -.165f}, All(.038f), metal);
    p.Add(S::Egg, {.385f, .93f, -.097f}, {.009f, .014f, .004f}, Dark);
    return p;
}
// The one that came with the house: boards, one of them nailed across. A new one hides it.
inline Piece OldDoor() {
    Piece p;
    const Material grey = Wood(0xB5A48C, 0x8A7862), rust = Metal(0x9A7058, .5f), plank = Wood(0xC9A878, 0x9C7C50);
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Box, {i * .186f, .99f + .006f * (i & 1), -.045f}, {.0915f, .97f, .028f}, grey, .012f);
    for (float y : {.32f, 1.62f}) {
        p.Add(S::Box, {0, y, -.083f}, {.44f, .065f, .014f}, grey, .010f);
        p.Add(S::Box, {-.26f, y, -.100f}, {.20f, .022f, .006f}, rust, .006f);
    }
    p.Add(S::Box, {0, 1.02f, -.105f}, {.44f, .070f, .018f}, plank, .010f).Turn({0, 0, .30f});
    for (int d = -1; d <= 1; d += 2)
        for (float up : {-.03f, .03f}) p.Add(S::Egg, {d * .36f, 1.02f + d * .111f + up, -.125f}, All(.012f), rust);
    p.Add(S::Ring, {.33f, .80f, -.095f}, All(.042f), rust, .010f).Turn({Quarter, 0, 0});
    return p;
}
// The sun comes up in it, in coloured glass.
inline Piece SunriseDoor(const Material& paint, const Material& metal) {
    Piece p;
    constexpr float horizon = 1.02f;
    p.Add(S::Box, {0, 1.00f, -.045f}, {.465f, .985f, .035f}, paint, .014f);
    p.Add(S::Box, {0, 1.40f, -.079f}, {.345f, .405f, .006f}, Glowing(0xFFC98A, 0x7FC0F0, 1.0f), .004f);
    const uint32_t rays[] = {0xFF9A5A, 0xFFD86A};
    for (int i = 0; i < 7; ++i) {
        const float a = .20f + i * .457f;
        p.Add(S::Rod, {0, horizon, -.084f}, V{std::cos(a), std::sin(a)} * std::min(.40f, .29f / std::fabs(std::cos(a))),
              Glowing(rays[i & 1], rays[i & 1], 1.1f), .006f)
            .Tip(.046f);
    }
    p.Add(S::Box, {0, horizon - .20f, -.09f}, {.5f, .20f, .06f}, paint, .001f).Carve(.001f);
    p.Add(S::Disc, {0, horizon, -.088f}, {.155f, .012f, .155f}, Glowing(0xFFE07A, 0xFFF3B0, 1.25f), .006f)
        .Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, horizon - .21f, -.09f}, {.5f, .21f, .06f}, paint, .001f).Carve(.001f);
    p.Add(S::Ring, {0, 1.40f, -.088f}, {.35f, .06f, .41f}, paint, .022f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {0, horizon - .02f, -.088f}, {.35f, .024f, .018f}, paint, .014f);
    for (int i = 0; i < 3; ++i) {  // waves below
        p.Add(S::Box, {0, .76f - .19f * i, -.084f}, {.35f, .060f, .010f}, paint, .010f).Wave(.012f, 4);
        p.Add(S::Rod, {-.34f, .66f - .19f * i, -.086f}, {.68f, 0, 0}, metal, .008f);
    }
    p.Add(S::Box, {.405f, .96f, -.086f}, {.030f, .10f, .010f}, metal, .010f);
    p.Add(S::Rod, {.405f, .99f, -.10f}, {0, 0, -.055f}, metal, .012f);
    p.Add(S::Rod, {.415f, .99f, -.155f}, {-.13f, 0, 0}, metal, .016f).Tip(.012f);
    return p;
}

}  // namespace rooms
