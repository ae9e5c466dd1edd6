// Birds.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Builds three birds from simple solids, each standing on the ground at y = 0. The parrot and the
// peacock look towards -z, while the flamingo is seen from the side with its beak towards -x.
// Loops over d = -1 and 1 mirror the paired parts. Eyes adds a pair to a piece that has its head
// in place, with a glowing glint above, outside and in front of each dark eye. Only the parrot is
// made as a separate piece and then put on its stand.
inline void Eyes(Piece& p, V at, float apart, float size) {
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, at + V{d * apart}, {size * .6f, size, size}, Dark);
        p.Add(S::Egg, at + V{d * (apart + size * .3f), size * .4f, -size * .45f}, All(size * .33f),
              Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
    }
}
inline Piece Parrot() {  // on its perch
    Piece p;
    const Material red = Plain(0xE8463C, 0), blue = Plain(0x3F7FD6, 0), yellow = Plain(0xF8C33C, 0),
                   white = Plain(0xFFF6E6, 0), grey = Plain(0x5B4A48, .05f, .2f);
    p.Add(S::Disc, {0, .03f, 0}, {.22f, .03f, .22f}, Oak, .02f);
    p.Add(S::Rod, {0, .04f, 0}, {0, .84f, 0}, Oak, .026f);
    p.Add(S::Rod, {-.36f, .89f, 0}, {.72f, 0, 0}, Oak, .028f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Disc, {d * .33f, .945f, 0}, {.055f, .035f, .055f}, Brass, .01f).Tip(.070f);
        p.Add(S::Egg, {d * .33f, .975f, 0}, {.055f, .022f, .055f}, Plain(0xE9B45C, 0));
    }
    // The bird is built around an origin at its feet, so it can be turned and enlarged as a whole
    // while the stand stays put.
    Piece b;
    b.Add(S::Egg, {0, .20f, 0}, {.125f, .19f, .125f}, red);
    b.Add(S::Egg, {0, .40f, -.03f}, {.115f, .115f, .115f}, red).Blend(.05f);
    b.Add(S::Egg, {0, .16f, -.085f}, {.075f, .11f, .05f}, yellow).Blend(.03f);
    for (int d = -1; d <= 1; d += 2) {
        b.Add(S::Egg, {d * .118f, .20f, .03f}, {.040f, .17f, .095f}, blue).Turn({.20f, 0, d * .10f});
        b.Add(S::Egg, {d * .128f, .26f, .01f}, {.036f, .085f, .085f}, yellow).Turn({.20f, 0, d * .10f});
        b.Add(S::Egg, {d * .078f, .405f, -.092f}, {.040f, .052f, .040f}, white).Turn({0, d * -.5f, 0});
        b.Add(S::Egg, {d * .045f, .015f, -.04f}, {.032f, .028f, .045f}, grey);
    }
    Eyes(b, {0, .410f, -.120f}, .088f, .022f);
    b.Add(S::Egg, {0, .385f, -.150f}, {.040f, .050f, .050f}, grey);
    b.Add(S::Rod, {0, .37f, -.175f}, {0, -.055f, .010f}, grey, .026f).Tip(.008f).Blend(.02f);
    // Three tail feathers spread sideways as they drop behind the perch. The middle one is red and
    // longer: -.42 - .08 = -.50.
    for (int i = -1; i <= 1; ++i)
        b.Add(S::Rod, {i * .025f, .09f, .08f}, {i * .05f, -.42f - .08f * (i == 0), .10f}, i ? blue : red, .042f)
            .Tip(.018f);
    for (int i = 0; i < 3; ++i)
        b.Add(S::Egg, {0, .525f + .006f * i, .0f + .035f * i}, {.016f, .050f, .022f}, red)
            .Turn({.5f * i, 0, 0})
            .Blend(.02f);
    // The perch's top is at .89 + .028 = .918, so the feet sink into it a little and seem to grip.
    Put(p, b, {.02f, .915f, 0}, {0, .35f, 0}, 1.18f);
    return p;
}
inline Piece Flamingo() {
    Piece p;
    const Material pink = Plain(0xF98BA4, 0), deep = Plain(0xEF6A8A, 0), leg = Plain(0xF2A0A8, .04f);
    p.Add(S::Disc, {0, .02f, .02f}, {.22f, .02f, .18f}, Plain(0x9ADAE6, .10f, .06f), .015f);
    // A rod takes a start and an offset, not two ends: this leg stops at .03 + .56 = .59, just
    // inside the body.
    p.Add(S::Rod, {.02f, .03f, 0}, {0, .56f, 0}, leg, .017f);
    p.Add(S::Egg, {.02f, .31f, 0}, All(.026f), leg);
    p.Add(S::Egg, {-.01f, .035f, -.03f}, {.05f, .015f, .055f}, leg);
    Pipe(p, {{.10f, .58f, .02f}, {.15f, .42f, -.03f}, {.04f, .36f, .02f}}, .016f, leg);  // the other one is folded
    p.Add(S::Egg, {.05f, .74f, 0}, {.25f, .165f, .16f}, pink).Turn({0, 0, .12f});
    p.Add(S::Egg, {.27f, .75f, 0}, {.13f, .07f, .09f}, deep).Turn({0, 0, .35f}).Blend(.06f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {.11f, .77f, d * .12f}, {.20f, .115f, .055f}, deep).Turn({0, 0, .18f});
    Pipe(p, {{-.14f, .76f, 0}, {-.28f, .86f, 0}, {-.22f, 1.05f, 0}, {-.13f, 1.20f, 0}, {-.20f, 1.33f, 0}}, .062f, pink,
         .045f);
    p.Add(S::Egg, {-.235f, 1.35f, 0}, {.085f, .072f, .068f}, pink);
    p.Add(S::Rod, {-.30f, 1.335f, 0}, {-.085f, -.035f, 0}, Plain(0xFFF1E4, .05f, .2f), .040f).Tip(.028f);
    // Starts exactly where the pale part of the beak ends, at -.30 - .085 = -.385 and 1.335 - .035
    // = 1.30. Move one and the other must follow.
    p.Add(S::Rod, {-.385f, 1.30f, 0}, {-.015f, -.060f, 0}, Dark, .028f).Tip(.012f);
    // Set apart along z because the bird faces -x; Eyes spreads its pair along x and would not fit
    // here.
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {-.255f, 1.37f, d * .060f}, {.015f, .017f, .010f}, Dark);
    return p;
}
inline Piece Peacock() {
    Piece p;
    const Material blue = Plain(0x2F6FD0, .05f, .3f), teal = Plain(0x1FA08A, .04f), gold = Plain(0xF6C33C, .04f),
                   navy = Plain(0x27479A, .05f, .3f), leg = Plain(0xC98F5E);
    // The back row has 13 long feathers, the front row 11 shorter ones set .04 nearer the viewer,
    // so both rows show.
    for (int row = 0; row < 2; ++row)
        for (int i = -6 + row; i <= 6 - row; ++i) {
            // The angle is measured from straight up. At i = 6 it is 1.572, about a quarter turn,
            // so the outermost feathers lie level.
            const float a = i * .262f, length = row ? .46f : .66f;
            const V way{std::sin(a), std::cos(a), 0}, end = V{0, .40f, .14f - row * .04f} + way * length;
            // The leaf lies along x. The first turn stands its flat side to the viewer, the second
            // swings it to point along `way`.
            p.Add(S::Leaf, V{0, .40f, .15f - row * .04f} + way * (length * .55f), {length * .55f, .006f, .105f},
                  Patterned(0x2F9E6A, 0x6FC76A, Veins, 1, .03f), .004f)
                .Turn({Quarter, 0, 0})
                .Turn({0, 0, Quarter - a});
            // The three spots shrink as they step forward, .010, .020 and .028, so each leaves a
            // rim of the one behind it showing.
            p.Add(S::Egg, end - V{0, 0, .010f}, {.060f, .076f, .010f}, gold).Turn({0, 0, -a});
            p.Add(S::Egg, end - V{0, 0, .020f}, {.042f, .052f, .010f}, teal).Turn({0, 0, -a});
            p.Add(S::Egg, end - V{0, 0, .028f}, {.024f, .030f, .010f}, navy).Turn({0, 0, -a});
        }
    p.Add(S::Egg, {0, .40f, -.02f}, {.145f, .175f, .17f}, blue);
    Pipe(p, {{0, .48f, -.08f}, {0, .66f, -.13f}, {0, .82f, -.12f}}, .085f, blue, .058f);
    p.Add(S::Egg, {0, .86f, -.13f}, {.078f, .076f, .080f}, blue);
    p.Add(S::Rod, {0, .85f, -.20f}, {0, -.015f, -.07f}, gold, .024f).Tip(.006f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .050f, .875f, -.178f}, {.028f, .024f, .018f}, Cream).Turn({0, d * -.5f, 0});
        p.Add(S::Rod, {d * .055f, .26f, -.04f}, {0, -.22f, -.01f}, leg, .016f);
        p.Add(S::Egg, {d * .055f, .025f, -.08f}, {.032f, .018f, .060f}, leg);
    }
    Eyes(p, {0, .878f, -.192f}, .048f, .013f);
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Rod, {0, .92f, -.12f}, {i * .05f, .09f, 0}, navy, .005f);
        p.Add(S::Egg, {i * .05f, 1.02f, -.12f}, All(.018f), teal);
    }
    return p;
}

}  // namespace rooms
