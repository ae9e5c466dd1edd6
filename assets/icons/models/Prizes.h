// What is won, worn and shown.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Builds awards and things for a race or a feast, with one function for each model and StarSign,
// HeartShape and Sign from Signs.h for the marks on them. Rounds and fans of parts are placed by
// an angle that grows with the loop counter. Where one part is cut to shape, as the plates of a
// shield are, the order matters, since a cut takes away from earlier parts too. The chequered
// stuff gets its squares from a function of the point.
inline float Squares(V p) {
    // The shift by 2 keeps both sums positive for points above -2, so that the cast of y, which
    // has no floor, still rounds down; around 0 it would join two squares into one. At (.05, .135)
    // the counts are 17 and 18, their sum is odd and the square is dark.
    const int across = static_cast<int>(std::floor((p.x + 2) / .115f)), down = static_cast<int>((p.y + 2) / .115f);
    return (across + down) & 1 ? -.95f : .25f;
}
inline const Stuff chequers = Make(0xFFFFFF, 0xE8E4F0, 0x4A4468, {.gloss = .15f, .blur = .2f, .pattern = Squares});
inline Thing Trophy(Stuff metal = gold, Stuff foot = walnut) {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Cone(metal, {0, .13f, 0}, .13f, .20f, .275f, .05f);
    // The hollow reaches up to .37, past the brim at .33, so the cup is open at the top. Its wall
    // is about .05 thick there.
    p.Cone(coinFace, {0, .25f, 0}, .16f, .12f, .235f, .01f).Carve();
    for (const float d : {-1.f, 1.f}) p.Ring(metal, {d * .27f, .17f, 0}, .115f, .036f, facing);
    p.Egg(metal, {0, -.05f, 0}, {.13f, .09f, .13f}).Melt(.04f);
    p.Limb(metal, {0, -.02f, 0}, {0, -.25f, 0}, .05f, .07f).Melt(.04f);
    p.Cone(foot, {0, -.34f, 0}, .235f, .085f, .19f, .03f);
    p.Box(metal, {0, -.345f, -.21f}, {.09f, .035f, .03f}, .015f);
    StarSign(p, coinRim, {0, .14f, -.225f}, .085f);
    return t;
}
// Signs of teams, and of safety.
inline Thing Shield(Stuff stuff, char sign = 'h', Stuff rim = white) {
    Thing t;
    Body& p = t.body;
    const auto plate = [&](Stuff material, float z, float wide, float high) {  // a board that is sawn to a point below
        p.Box(material, {0, 0, z}, {wide, high, .06f}, .055f);
        for (const float d : {-1.f, 1.f})
            for (const float a : {.35f, .70f, 1.05f}) {
                // The direction that points out of the curved side at this step, as for an oval.
                // The cutting box lies 1 further out along it and reaches back 1, so its side
                // passes through edge.
                const float turn = std::atan2(-std::sin(a) / high, d * std::cos(a) / (wide + .16f));
                // The - .16 moves the two curves towards each other, so they would meet in a point
                // below instead of a round. With wide .37 and high .41, the step at 1.05 lies at x
                // .104 and y -.408.
                const V edge{d * (std::cos(a) * (wide + .16f) - .16f), .06f - std::sin(a) * (high + .13f), z};
                p.Box(material, edge + Way(turn), {1, 1, 1}, .01f, {0, 0, turn}).Carve(.03f);
            }
    };
    // The small plate must come first. The cuts of the rim pass outside it, but its own cuts would
    // saw the larger rim down to the small outline.
    plate(stuff, -.06f, .28f, .32f);
    plate(rim, 0, .37f, .41f);
    if (sign == 'h') HeartShape(p, white, {0, .07f, -.135f}, .56f, .5f);
    if (sign == 'v') Sign(p, white, 'v', {0, .06f, -.13f}, .46f, .17f);
    return t;
}
inline Thing Crown(Stuff metal = gold) {
    Thing t{.pitch = .16f};
    Body& p = t.body;
    p.Cone(metal, {0, -.20f, 0}, .32f, .10f, .345f, .035f);
    // Steps of .62 radians to both sides of the front, where i is 0. Only the half that is seen
    // gets points; roots, tips and jewels share this function and so stay in line.
    const auto out = [](int i, float r, float y) { return V{std::sin(i * .62f) * r, y, -std::cos(i * .62f) * r}; };
    const auto high = [](int i) { return i == 0 ? .27f : i & 1 ? .13f : .22f; };
    for (int i = -2; i <= 2; ++i)
        p.Limb(metal, out(i, .32f, -.15f), out(i, .42f, high(i)), .140f, .030f).Deep(.5f).Melt(.03f);
    for (int i = -2; i <= 2; ++i) p.Ball(i & 1 ? azure : ruby, out(i, .42f, high(i) + .04f), i & 1 ? .052f : .066f);
    p.Cone(coinRim, {0, -.275f, 0}, .345f, .042f, .350f, .03f);
    for (int i = -1; i <= 1; ++i) p.Egg(i ? clover : ruby, out(i, .40f, -.13f), {.055f, .062f, .04f});
    return t;
}
inline Thing Target() {
    Thing t;
    Body& p = t.body;
    const Stuff rings[] = {red, white, red, white, red};
    // Each disc is .10 smaller and .02 nearer than the last, so that a ring of the larger one
    // stays in view.
    for (int i = 0; i < 4; ++i) p.Disc(rings[i], {0, 0, -.02f * i}, .40f - i * .10f, .05f, .02f, facing);
    const V way = Way(.80f);
    p.Limb(walnut, {0, 0, -.14f}, way * .40f + V{0, 0, -.30f}, .024f, .024f);
    for (const float d : {-1.f, 1.f})
        p.Limb(azure, way * .32f + V{0, 0, -.28f}, way * .46f + Way(.80f + pi / 2) * (d * .07f) + V{0, 0, -.32f}, .03f,
               .045f)
            .Deep(.5f);
    return t;
}
inline Thing Medal(Stuff rim, Stuff face, char sign = 0, Stuff ribbon = azure) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Box(ribbon, {d * .125f, .25f, .05f}, {.095f, .20f, .03f}, .02f, {0, 0, d * -.42f});
        p.Box(white, {d * .125f, .25f, .045f}, {.028f, .205f, .03f}, .01f, {0, 0, d * -.42f});
    }
    const V at{0, -.11f, 0};
    p.Disc(rim, at, .325f, .075f, .055f, facing);
    p.Disc(face, at + V{0, 0, -.085f}, .245f, .04f, .015f, facing).Carve(.01f);
    p.Disc(face, at + V{0, 0, -.012f}, .24f, .045f, .01f, facing);
    // With 0 the face stays blank, and so it does for a letter that Sign does not know, such as
    // the 'h' of Shield.
    if (sign) Sign(p, white, sign, at + V{0, 0, -.08f}, .36f, .155f);
    return t;
}
inline Thing Popper(Stuff cone = lilac) {
    Thing t;
    Body& p = t.body;
    const V way = Way(.80f), end = way * .02f;
    p.Limb(cone, end, way * -.52f, .195f, .02f);
    p.Limb(gold, way * -.10f, way * -.12f, .172f, .168f);
    p.Limb(gold, way * -.26f, way * -.28f, .110f, .105f);
    p.Disc(grape, way * .08f, .185f, .12f, .02f, {0, 0, .80f - pi / 2}).Melt(.01f);
    const Stuff bits[] = {ruby, gold, azure, lime, pink, ruby, gold};
    for (int i = 0; i < 7; ++i) {
        // The bits fan out by .27 radians on both sides of the axis of the cone, at two distances
        // in turn, so neighbours keep apart.
        const float a = .80f + (i - 3) * .27f, far = i & 1 ? .42f : .31f;
        if (i % 3 == 0)
            p.Ball(bits[i], end + Way(a) * far, .052f);
        else
            p.Box(bits[i], end + Way(a) * far, {.058f, .036f, .03f}, .015f, {0, 0, a * 3});
    }
    Arc(p, coral, {.10f, .28f, 0}, .08f, .12f, -.6f, 2.6f, .028f);
    Arc(p, azure, {.30f, .06f, 0}, .12f, .07f, -1.2f, 1.9f, .028f);
    return t;
}
inline Thing RaceFlag(Stuff pole = wood) {
    Thing t;
    Body& p = t.body;
    p.Limb(pole, {-.30f, -.42f, 0}, {-.30f, .37f, 0}, .038f, .038f);
    p.Ball(gold, {-.30f, .41f, 0}, .058f);
    for (int i = 0; i < 6; ++i) {
        const float wave = i * 1.15f;
        // The strips are .105 apart and .124 wide, so they overlap and the cloth has no gaps. Sine
        // and cosine of the same wave move them up and down, and forth and back.
        p.Box(chequers, {-.22f + i * .105f, .135f + .030f * std::sin(wave), -.02f + .03f * std::cos(wave)},
              {.062f, .215f, .03f}, .022f)
            .Melt(.012f);
    }
    return t;
}
inline Thing Rosette(Stuff stuff = ruby) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f})
        p.Box(azure, {d * .12f, -.25f, .06f}, {.085f, .20f, .03f}, .02f, {0, 0, d * .30f});
    for (int i = 0; i < 12; ++i) p.Ball(stuff, Way(i * pi / 6) * .25f + V{0, .10f, 0}, .085f).Deep(.6f).Melt(.015f);
    p.Disc(stuff, {0, .10f, 0}, .25f, .05f, .03f, facing);
    p.Disc(coinRim, {0, .10f, -.04f}, .205f, .04f, .03f, facing);
    StarSign(p, white, {0, .095f, -.09f}, .145f);
    return t;
}

}  // namespace toys
