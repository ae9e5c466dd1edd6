/*
 * Builds three small floating figures, each a Piece made of eggs and a few other shapes, for a
 * room to set down on water. The functions share no state: each starts from an empty Piece, adds
 * its solids and returns it by value, and ToyEye appends the eye to the Piece it is handed. Only
 * the negative z side gets an eye, so a toy turned round shows a blank face. The bodies dip .05 to
 * .07 below the origin.
 */
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Bath toys; they look to the left, and float with their belly at the origin.
inline void ToyEye(Piece& p, V at, float size) {
    p.Add(S::Egg, at, {size, size * 1.15f, size * .6f}, Dark);
    // The glint scales with the eye, so it stays up, left and in front at whatever size: .018
    // gives a spot of radius .0054.
    p.Add(S::Egg, at + V{-.25f, .45f, -.55f} * size, All(size * .3f), Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
}
inline Piece Drake() {
    Piece p;
    const Material body = Plain(0xFFCB3C, .05f, .2f), head = Plain(0x3FA06C, .05f, .2f),
                   beak = Plain(0xF58A32, .05f, .2f);
    p.Add(S::Egg, {.02f, .07f, 0}, {.21f, .14f, .16f}, body);
    p.Add(S::Egg, {.19f, .16f, 0}, {.09f, .055f, .07f}, body).Turn({0, 0, .7f}).Blend(.05f);
    p.Add(S::Egg, {-.12f, .17f, 0}, {.085f, .10f, .085f}, body).Blend(.05f);
    p.Add(S::Egg, {-.13f, .31f, 0}, {.115f, .110f, .105f}, head);
    p.Add(S::Ring, {-.125f, .222f, 0}, All(.072f), Cream, .020f);
    p.Add(S::Egg, {-.245f, .285f, 0}, {.065f, .024f, .055f}, beak).Turn({0, 0, -.12f});
    p.Add(S::Egg, {-.235f, .268f, 0}, {.050f, .018f, .045f}, beak).Turn({0, 0, .2f}).Blend(.008f);
    p.Add(S::Egg, {.06f, .10f, -.145f}, {.11f, .065f, .030f}, body).Turn({0, 0, .35f}).Blend(.015f);
    ToyEye(p, {-.165f, .335f, -.092f}, .018f);
    return p;
}
inline Piece Swan() {
    Piece p;
    const Material white = Plain(0xFFFCF6, .05f, .2f);
    p.Add(S::Egg, {.03f, .07f, 0}, {.21f, .13f, .15f}, white);
    p.Add(S::Egg, {.20f, .16f, 0}, {.10f, .045f, .06f}, white).Turn({0, 0, .8f}).Blend(.05f);
    Piece neck;
    Pipe(neck, {{-.11f, .10f, 0}, {-.19f, .22f, 0}, {-.15f, .36f, 0}, {-.11f, .47f, 0}, {-.16f, .54f, 0}}, .062f, white,
         .042f);
    // The neck is built in a Piece of its own so that each of its solids can be given a Blend
    // before it joins the body.
    for (Solid& s : neck.solids) p.solids.push_back(s.Blend(.02f));
    p.Add(S::Egg, {-.18f, .525f, 0}, {.070f, .055f, .052f}, white).Blend(.02f);
    p.Add(S::Egg, {-.265f, .505f, 0}, {.055f, .020f, .028f}, Plain(0xF58A32, .05f, .2f)).Turn({0, 0, .15f});
    p.Add(S::Egg, {-.235f, .535f, 0}, All(.020f), Dark);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, {.07f + .035f * i, .14f + .02f * i, -.135f + .01f * i}, {.13f - .015f * i, .045f, .026f}, white)
            .Turn({0, 0, .35f + .12f * i});
    ToyEye(p, {-.195f, .545f, -.046f}, .012f);
    return p;
}
inline Piece Whale() {
    Piece p;
    const Material blue = Plain(0x4F94D6, .05f, .2f), pale = Plain(0xEAF6FB, .05f, .2f), water = Ceramic(0xBFE6F6);
    p.Add(S::Egg, {-.03f, .12f, 0}, {.23f, .17f, .17f}, blue);
    p.Add(S::Egg, {-.07f, .045f, -.02f}, {.19f, .09f, .155f}, pale).Blend(.02f);
    Pipe(p, {{.12f, .12f, 0}, {.23f, .17f, 0}, {.27f, .28f, 0}}, .075f, blue, .030f);
    // One loop makes two pairs: the tail's halves lie apart along x, the fins apart along z.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {.27f + d * .065f, .325f, 0}, {.085f, .030f, .045f}, blue).Turn({0, 0, d * .45f}).Blend(.02f);
        p.Add(S::Egg, {-.02f, .07f, d * .165f}, {.065f, .020f, .045f}, blue).Turn({d * .5f, 0, -.3f});
    }
    for (int i = 0; i < 6; ++i) {
        // Drops 0 to 2 go left and 3 to 5 right, with t running 0, .5, 1 on each side. The
        // right-hand arc thus rises from (-.03, .31) over y = .354 to (.04, .36), while the radii
        // shrink from .026 to .020.
        const float side = i < 3 ? -1.f : 1.f, t = (i % 3) / 2.f;
        p.Add(S::Egg, {-.05f + side * (.02f + .07f * t), .31f + .10f * t - .05f * t * t * t, 0},
              All(.026f - .003f * (i % 3)), water)
            .Blend(i > 0 ? .02f : 0);
    }
    ToyEye(p, {-.155f, .145f, -.135f}, .018f);
    p.Add(S::Box, {-.205f, .085f, -.105f}, {.035f, .005f, .006f}, Dark, .004f).Bend(8).Turn({0, -.75f, 0});
    return p;
}

}  // namespace rooms
