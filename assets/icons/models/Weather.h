// What shines, burns, grows and falls from the sky.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Builds fire, sky, plants and things of winter from round limbs, balls and cones. Petals, leaves
// and rays are set in loops by angle, often with every second one moved in depth so that
// neighbours stay apart to the eye. Seeds and dots are not placed on a surface by the library:
// their z is worked out here from the form below them, so the numbers of both belong together.
inline Thing Flame() {
    Thing t;
    Body& p = t.body;
    p.Limb(red, {0, -.14f, 0}, {.03f, .42f, 0}, .27f, .02f).Deep(.8f);
    p.Limb(red, {-.14f, -.12f, 0}, {-.25f, .17f, 0}, .17f, .02f).Deep(.8f).Melt(.04f);
    p.Limb(red, {.14f, -.12f, 0}, {.26f, .22f, 0}, .17f, .02f).Deep(.8f).Melt(.04f);
    // Each inner flame lies about .10 nearer than the one around it, or the larger one would
    // swallow it.
    p.Limb(orange, {0, -.17f, -.10f}, {.01f, .20f, -.13f}, .20f, .02f).Deep(.8f);
    p.Limb(gold, {0, -.22f, -.20f}, {0, .04f, -.22f}, .13f, .015f).Deep(.8f);
    return t;
}
inline Thing Cloud(Stuff stuff = white) {
    Thing t;
    const float at[][3] = {{0, .06f, .21f},      {-.20f, -.05f, .16f}, {.19f, -.03f, .17f},
                           {-.31f, -.12f, .11f}, {.32f, -.12f, .11f},  {0, -.08f, .17f}};
    for (const auto& [x, y, r] : at) t.body.Ball(stuff, {x, y, 0}, r).Melt(.03f);
    // Cuts all puffs off at -.72 + .50 = -.22 and gives the cloud a flat base. It has to follow
    // the last puff.
    t.body.Box(stuff, {0, -.72f, 0}, {1, .50f, 1}, .01f).Carve(.04f);
    return t;
}
inline Thing PottedPlant(Stuff pot = coral) {
    Thing t{.pitch = .15f};
    Body& p = t.body;
    for (int i = 0; i < 9; ++i) {
        // The leaves fan out over half a turn and get shorter to the sides: .44 for the middle
        // one, .44 - .012 * 16 = .248 for the outermost. Each is made of two limbs that meet at
        // .62 of this length, where it is widest.
        const float a = pi / 2 + (i - 4) * .40f, far = .44f - .012f * (i - 4) * (i - 4);
        const V foot{0, -.10f, 0}, front{0, 0, i & 1 ? -.09f : .04f};
        p.Limb(i & 1 ? leaf : clover, foot + Way(a) * (far * .62f) + front, foot + Way(a) * (far + .06f) + front, .082f,
               .012f)
            .Deep(.45f);
        p.Limb(i & 1 ? leaf : clover, foot + Way(a) * (far * .62f) + front, foot, .082f, .020f).Deep(.45f);
    }
    p.Cone(pot, {0, -.27f, 0}, .16f, .15f, .225f, .04f);
    p.Disc(pot, {0, -.13f, 0}, .255f, .05f, .035f);
    return t;
}
inline Thing Mushroom(Stuff cap = ruby) {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Egg(cap, {0, .06f, 0}, {.40f, .33f, .38f});
    // Flattens the cap from below at -.52 + .56 = .04. The stem comes later, as this cut would
    // take it away.
    p.Box(cream, {0, -.52f, 0}, {1, .56f, 1}, .01f).Carve(.05f);
    p.Limb(cream, {0, .04f, 0}, {0, -.27f, 0}, .115f, .15f);
    const float dots[][3] = {
        {-.04f, .25f, .075f}, {-.24f, .14f, .06f}, {.20f, .20f, .055f}, {.10f, .10f, .05f}, {.30f, .09f, .045f}};
    for (const auto& [x, y, r] : dots) {
        // Solves the oval of the cap for its front: .16 and .109 are the squares of .40 and .33,
        // and .06 is its height. The dot at (-.04, .25) gets z -.31. The max keeps the root from a
        // negative number if a dot lies outside the outline.
        const float z = -.38f * std::sqrt(std::max(0.f, 1 - x * x / .16f - (y - .06f) * (y - .06f) / .109f));
        p.Egg(white, {x, y, z}, {r, r, .03f}, {(y - .06f) * 2, x * 2, 0});
    }
    return t;
}
inline Thing Strawberry() {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) p.Limb(ruby, {d * .12f, .08f, 0}, {0, -.30f, 0}, .24f, .10f).Melt(.08f);
    const float seeds[][2] = {{-.20f, .10f},  {0, .10f},  {.20f, .10f},  {-.10f, -.02f}, {.10f, -.02f},
                              {-.16f, -.14f}, {0, -.15f}, {.16f, -.14f}, {-.06f, -.27f}, {.07f, -.27f}};
    // The squares let the seeds fall back towards the sides as the fruit does: z is -.22 at (0,
    // .10) but -.168 at (.20, .10).
    for (const auto& [x, y] : seeds) p.Egg(gold, {x, y, -.225f + x * x * 1.3f + y * y * .5f}, {.018f, .028f, .02f});
    for (int i = 0; i < 6; ++i)
        p.Limb(clover, {0, .29f, -.05f},
               V{0, .27f, -.16f} + V{std::cos(pi + i * pi / 5) * .25f, std::sin(pi + i * pi / 5) * .08f, 0}, .062f,
               .012f);
    p.Limb(clover, {0, .28f, 0}, {.04f, .42f, 0}, .034f, .034f);
    return t;
}
inline Thing Sunflower() {
    Thing t;
    for (int i = 0; i < 14; ++i) {
        const V way = Way(pi / 2 + i * pi / 7), back{0, 0, i & 1 ? .04f : 0};
        t.body.Limb(i & 1 ? coinFace : gold, way * .24f + back, way * .42f + back, .088f, .022f).Deep(.4f);
    }
    t.body.Egg(chocolate, {0, 0, -.03f}, {.20f, .20f, .10f});
    for (int i = 0; i < 14; ++i)
        t.body.Ball(stalk, Way(i * 2.4f) * (.045f * std::sqrt(static_cast<float>(i))) + V{0, 0, -.115f + .0035f * i},
                    .024f);
    return t;
}
inline Thing WholeSnowman() {
    Thing t;
    Body& p = t.body;
    p.Ball(whiteFur, {0, -.20f, 0}, .245f);
    p.Ball(whiteFur, {0, .13f, 0}, .185f);
    p.Limb(orange, {0, .13f, -.17f}, {.09f, .11f, -.27f}, .036f, .008f);
    Eyes(p, .07f, .18f, -.155f, .026f);
    for (int i = 0; i < 2; ++i) p.Ball(ink, {0, -.13f - i * .12f, -.235f + .02f * i}, .028f);
    p.Ring(azure, {0, -.01f, 0}, .135f, .058f);
    p.Limb(azure, {.09f, -.03f, -.15f}, {.13f, -.20f, -.21f}, .045f, .055f).Deep(.5f);
    for (const float d : {-1.f, 1.f}) p.Limb(stalk, {d * .20f, -.12f, 0}, {d * .38f, .05f, -.02f}, .022f, .016f);
    p.Disc(ink, {0, .285f, 0}, .17f, .025f, .02f);
    p.Cone(ink, {0, .37f, 0}, .105f, .075f, .115f, .02f);
    p.Cone(ruby, {0, .32f, 0}, .112f, .025f, .112f, .01f);
    return t;
}
inline Thing Bolt(Stuff stuff = gold) {
    Thing t;
    Body& p = t.body;
    p.Limb(stuff, {.13f, .37f, 0}, {-.13f, 0, 0}, .095f, .085f).Deep(.7f);
    // Each stroke starts where the last one ended, so a corner has to be moved in both.
    p.Limb(stuff, {-.13f, 0, 0}, {.14f, .03f, 0}, .085f, .085f).Deep(.7f).Melt(.02f);
    p.Limb(stuff, {.14f, .03f, 0}, {-.12f, -.40f, 0}, .090f, .03f).Deep(.7f).Melt(.02f);
    return t;
}
inline Thing Moon(Stuff stuff = gold) {  // it sleeps; the season is a starry one
    Thing t;
    Body& p = t.body;
    p.Egg(stuff, {0, 0, 0}, {.42f, .42f, .20f});
    // At .6 the cut is deeper than the moon's .20 and goes right through, which leaves a crescent.
    // The star is added in the gap afterwards, or it would be cut away too.
    p.Egg(stuff, {.24f, .09f, -.02f}, {.36f, .36f, .6f}).Carve(.04f);
    Arc(p, stalk, {-.20f, .08f, -.155f}, .060f, .045f, pi, 2 * pi, .015f);
    Arc(p, stalk, {-.16f, -.11f, -.165f}, .045f, .035f, pi + .3f, 2 * pi - .1f, .014f);
    p.Egg(rose, {-.26f, -.04f, -.135f}, {.045f, .03f, .02f});
    StarSign(p, coinRim, {.17f, .10f, 0}, .14f, .6f, .2f);
    return t;
}
inline Thing FirTree(Stuff stuff = clover) {
    Thing t{.pitch = .12f};
    Body& p = t.body;
    p.Limb(walnut, {0, -.42f, 0}, {0, -.2f, 0}, .05f, .05f);
    // The tiers are .20 apart but .28 high, so each sinks into the one below.
    for (int i = 0; i < 3; ++i) p.Cone(stuff, {0, -.18f + i * .20f, 0}, .31f - i * .065f, .14f, .06f - i * .018f, .03f);
    const Stuff colours[] = {ruby, gold, azure};
    for (int i = 0; i < 8; ++i) {
        // Three baubles go to a tier: i / 3 is the tier and i % 3 the step up its slope, where the
        // radius shrinks. The factor 5 modulo 7 scatters the angles over the front. Bauble 4 gets
        // y .002, r .235 * .74 = .174 and an angle 1.08 to the right.
        const float y = -.27f + i * .068f, r = (.30f - .065f * (i / 3)) * (1 - (i % 3) * .26f),
                    a = -pi / 2 + ((i * 5) % 7 - 3) * .36f;
        p.Ball(colours[i % 3], {std::cos(a) * r, y, std::sin(a) * r}, .042f);
    }
    StarSign(p, gold, {0, .40f, -.02f}, .115f);
    return t;
}
inline Thing Sun(Stuff stuff = gold) {
    Thing t;
    // The rays start at .30 with a radius of .055, so their inner ends still reach the ball of
    // .26.
    for (int i = 0; i < 10; ++i) t.body.Limb(coinFace, Way(i * pi / 5) * .30f, Way(i * pi / 5) * .42f, .055f, .022f);
    t.body.Ball(stuff, {}, .26f);
    return t;
}

}  // namespace toys
