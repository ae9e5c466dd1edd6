// Things with a use, around the house and in a phone.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Builds small models of everyday objects and phone symbols. A function starts an empty Thing,
// adds solids around the origin and returns it; the functions change no shared state, so they can
// be called in any order. Smaller z is nearer the viewer, which is why dials and signs have a
// negative z. Hourglass also fills a second body for its glass.
inline Thing Gear(Stuff stuff = slate) {
    Thing t;
    t.body.Disc(stuff, {}, .27f, .08f, .05f, facing);
    for (int i = 0; i < 8; ++i)
        t.body.Box(stuff, Way(i * pi / 4) * .29f, {.09f, .075f, .08f}, .04f, {0, 0, i * pi / 4});
    // Comes after the teeth and is .3 deep against the disc's .08, so it goes right through.
    t.body.Disc(ink, {}, .115f, .3f, .03f, facing).Carve();
    return t;
}
inline Thing Cart(Stuff stuff = coral) {
    Thing t{.pitch = .12f};
    Body& p = t.body;
    p.Limb(ink, {-.44f, .33f, 0}, {-.33f, .31f, 0}, .035f, .035f);
    p.Limb(ink, {-.33f, .31f, 0}, {-.19f, -.22f, 0}, .03f, .03f);
    p.Limb(ink, {-.19f, -.22f, 0}, {.30f, -.22f, 0}, .03f, .03f);
    // The bars get shorter from the top down, and their left ends move in by .022 a row to follow
    // the slanted pole.
    for (int i = 0; i < 4; ++i)
        p.Limb(stuff, {-.27f + i * .022f, .17f - i * .085f, 0}, {.40f - i * .03f, .17f - i * .085f, 0}, .050f, .050f)
            .Deep(3);
    for (const float x : {-.13f, .26f}) {
        p.Disc(ink, {x, -.36f, -.05f}, .082f, .045f, .03f, facing);
        p.Ball(gold, {x, -.36f, -.09f}, .034f);
    }
    return t;
}
inline Thing Bubble(Stuff stuff = azure) {
    Thing t;
    Body& p = t.body;
    p.Limb(stuff, {-.13f, .05f, 0}, {.13f, .05f, 0}, .29f, .29f).Deep(.35f);
    p.Limb(stuff, {-.14f, -.14f, 0}, {-.26f, -.38f, 0}, .12f, .02f).Deep(.5f).Melt(.04f);
    for (int i = -1; i <= 1; ++i) p.Ball(white, {i * .165f, .05f, -.10f}, .062f);
    return t;
}
inline Thing Padlock(bool open = false, Stuff stuff = gold) {
    Thing t;
    Body& p = t.body;
    const float up = open ? .13f : 0;
    Arc(p, silver, {0, .10f + up, .02f}, .17f, .17f, 0, pi, .052f);
    p.Limb(silver, {-.17f, .10f + up, .02f}, {-.17f, -.05f, .02f}, .052f, .052f);
    // An open shackle is raised by .13 and its right leg ends at .13, clear of the body, whose top
    // is at .05. The left leg reaches into the body either way.
    p.Limb(silver, {.17f, .10f + up, .02f}, {.17f, open ? .13f : -.05f, .02f}, .052f, .052f);
    p.Box(stuff, {0, -.18f, 0}, {.30f, .23f, .12f}, .10f);
    p.Ball(dark, {0, -.14f, -.115f}, .058f);
    p.Limb(dark, {0, -.15f, -.12f}, {0, -.27f, -.12f}, .027f, .036f);
    return t;
}
inline Thing Bell(Stuff stuff = gold) {
    Thing t{.pitch = .08f};
    Body& p = t.body;
    p.Ball(coinFace, {0, -.31f, -.02f}, .085f);
    p.Egg(stuff, {0, .10f, 0}, {.21f, .23f, .21f});
    p.Cone(stuff, {0, -.08f, 0}, .285f, .16f, .195f, .04f).Melt(.05f);
    p.Cone(stuff, {0, -.235f, 0}, .335f, .04f, .32f, .035f).Melt(.02f);
    p.Ring(stuff, {0, .36f, 0}, .055f, .026f, facing);
    return t;
}
inline Thing Speaker() {
    Thing t;
    Body& p = t.body;
    p.Box(azure, {-.24f, 0, 0}, {.13f, .12f, .12f}, .05f);
    // Roll lays this cone on its side, wide end towards the waves.
    p.Cone(azure, {-.08f, 0, 0}, .31f, .13f, .10f, .03f).Roll({0, 0, pi / 2});
    for (int i = 0; i < 2; ++i) Arc(p, gold, {.05f, 0, 0}, .18f + i * .15f, .18f + i * .15f, -.72f, .72f, .038f);
    return t;
}
inline Thing Note(Stuff stuff = violet) {
    Thing t;
    Body& p = t.body;
    // d * .05 sets the right note .10 higher than the left. The beam rises from .20 to .30 to meet
    // the tops of both stems.
    for (const float d : {-1.f, 1.f}) {
        p.Egg(stuff, {d * .19f - .06f, -.25f + d * .05f, 0}, {.135f, .105f, .09f}, {0, 0, .35f});
        p.Limb(stuff, {d * .19f + .035f, -.22f + d * .05f, 0}, {d * .19f + .035f, .25f + d * .05f, 0}, .038f, .038f)
            .Melt(.01f);
    }
    p.Limb(stuff, {-.155f, .20f, 0}, {.225f, .30f, 0}, .068f, .068f).Melt(.02f);
    return t;
}
inline Thing Button(char sign, Stuff stuff) {
    Thing t = Round(stuff);
    Sign(t.body, white, sign, {0, 0, -.08f}, .48f, .16f);
    return t;
}
inline Thing Warning() {
    Thing t;
    const V corner[] = {{0, .30f, 0}, {-.33f, -.26f, 0}, {.33f, -.26f, 0}};
    // The remainder leads the last corner back to the first and closes the triangle; the thick
    // limb after it fills the middle.
    for (int i = 0; i < 3; ++i) t.body.Limb(gold, corner[i], corner[(i + 1) % 3], .10f, .10f).Melt(.01f);
    t.body.Limb(gold, {0, .18f, 0}, {0, -.14f, 0}, .09f, .21f).Deep(.48f).Melt(.02f);
    Sign(t.body, ink, '!', {0, -.06f, -.11f}, .40f, .17f);
    return t;
}
inline Thing Alarm(Stuff stuff = coral) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Egg(gold, {d * .22f, .30f, .03f}, {.15f, .11f, .12f}, {0, 0, d * -.6f});
        p.Limb(ink, {d * .17f, -.26f, .02f}, {d * .27f, -.40f, .02f}, .05f, .04f);
    }
    p.Limb(ink, {0, .28f, .02f}, {0, .39f, .02f}, .03f, .045f);
    p.Disc(stuff, {0, -.04f, 0}, .34f, .10f, .07f, facing);
    ClockFace(p, {0, -.04f, -.10f}, .26f);
    return t;
}
inline Thing Hourglass(Stuff frame = wood, Stuff sand = coinFace) {
    Thing t{.pitch = .10f};
    for (const float d : {-1.f, 1.f}) {
        t.body.Disc(frame, {0, d * .37f, 0}, .27f, .05f, .035f);
        t.body.Limb(frame, {d * .22f, -.34f, .02f}, {d * .22f, .34f, .02f}, .03f, .03f);
        // The bulbs are widest towards the ends and narrow to .05 near the middle. They go into
        // glass and not into body, apart from the sand that must show through them.
        t.glass.Limb(glass, {0, d * .17f, 0}, {0, d * .03f, 0}, .185f, .05f).Melt(.04f);
    }
    t.body.Limb(sand, {0, .11f, 0}, {0, .0f, 0}, .125f, .03f);
    t.body.Limb(sand, {0, .0f, 0}, {0, -.26f, 0}, .018f, .018f);
    t.body.Egg(sand, {0, -.25f, 0}, {.155f, .10f, .155f});
    return t;
}
// Slanted stripes: the sign of the sine leaves two values and no shades between, so the edges are
// sharp. A stripe and its neighbour together take about .24 along x.
inline float Clap(V p) { return std::sin((p.x + p.y * .6f) * 26) > 0 ? .2f : -.9f; }
inline const Stuff clapping = Make(0xFFFFFF, 0xF0F0F8, 0x38345C, {.gloss = .3f, .blur = .2f, .pattern = Clap});
inline Thing Clapper(Stuff board = ink) {
    Thing t;
    Body& p = t.body;
    p.Box(board, {0, -.12f, 0}, {.38f, .26f, .06f}, .06f);
    p.Box(clapping, {0, .11f, -.02f}, {.385f, .055f, .06f}, .03f);
    p.Box(clapping, {.02f, .27f, -.02f}, {.385f, .055f, .06f}, .03f, {0, 0, .24f});
    p.Ball(gold, {-.33f, .15f, -.08f}, .04f);
    p.Limb(white, {-.07f, -.03f, -.06f}, {-.07f, -.24f, -.06f}, .05f, .05f);  // press to play
    // With the limb before, these two close a triangle; the flat ball fills what is open inside.
    p.Limb(white, {-.07f, -.03f, -.06f}, {.10f, -.135f, -.06f}, .05f, .05f).Melt(.01f);
    p.Limb(white, {-.07f, -.24f, -.06f}, {.10f, -.135f, -.06f}, .05f, .05f).Melt(.01f);
    p.Ball(white, {-.02f, -.135f, -.06f}, .07f).Deep(.7f).Melt(.02f);
    return t;
}
inline Thing Camera(Stuff stuff = mint) {
    Thing t;
    Body& p = t.body;
    p.Box(stuff, {-.02f, .19f, 0}, {.17f, .10f, .10f}, .05f);
    p.Box(stuff, {0, -.04f, 0}, {.41f, .26f, .12f}, .08f);
    p.Box(cream, {0, .11f, -.015f}, {.412f, .045f, .115f}, .02f);
    p.Disc(white, {0, -.07f, -.12f}, .205f, .06f, .04f, facing);
    p.Disc(ink, {0, -.07f, -.17f}, .145f, .04f, .03f, facing);
    p.Egg(sapphire, {0, -.07f, -.19f}, {.10f, .10f, .05f});
    p.Disc(red, {.27f, .25f, 0}, .07f, .05f, .03f);
    p.Egg(lampLight, {-.29f, .10f, -.13f}, {.05f, .04f, .02f});
    return t;
}
inline Thing Globe(Stuff water = azure, Stuff land = clover) {
    Thing t;
    Body& p = t.body;
    p.Ball(water, {}, .37f);
    // Per land: x, y, half width, half height and turn.
    const float lands[][5] = {{-.15f, .13f, .17f, .12f, .4f},
                              {-.06f, .02f, .07f, .07f, 0},
                              {-.04f, -.16f, .10f, .15f, .2f},
                              {.22f, .16f, .12f, .10f, -.4f},
                              {.23f, -.06f, .09f, .14f, -.2f}};
    for (const auto& [x, y, wide, high, turn] : lands) {
        // Finds the near side of the ball at x, y, and .93 sinks the land a little: the first one
        // gets about -.29. The point x, y must stay within the radius of .37, or the root would
        // get a negative number.
        const float z = -std::sqrt(.37f * .37f - x * x - y * y) * .93f;
        // Leans with the ball: the farther from the middle, the more tilt.
        p.Egg(land, {x * .95f, y * .95f, z}, {wide, high, .045f}, {y * -2.2f, x * 2.2f, turn}).Melt(.01f);
    }
    return t;
}
inline Thing Bin(Stuff stuff = slate) {
    Thing t{.pitch = .18f};
    Body& p = t.body;
    p.Cone(stuff, {0, -.12f, 0}, .22f, .27f, .28f, .04f);
    for (int i = 0; i < 5; ++i) {
        // i 2 points straight at the viewer and the others fan out by .48 radians on both sides;
        // the back gets no ribs.
        const float a = -pi / 2 + (i - 2) * .48f;
        p.Limb(ink, {std::cos(a) * .285f, .06f, std::sin(a) * .285f}, {std::cos(a) * .245f, -.28f, std::sin(a) * .245f},
               .020f, .020f);
    }
    p.Disc(stuff, {0, .19f, 0}, .34f, .045f, .035f);
    p.Ring(stuff, {0, .27f, 0}, .075f, .03f, facing);
    return t;
}
inline Thing Juice(Stuff drink = orange, Stuff straw = pink) {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Limb(straw, {.03f, -.1f, 0}, {.17f, .43f, -.02f}, .034f, .034f);
    p.Cone(drink, {0, -.13f, 0}, .185f, .26f, .255f, .05f);
    p.Cone(white, {0, .135f, 0}, .262f, .028f, .268f, .02f);
    p.Cone(drink, {0, .15f, 0}, .235f, .028f, .238f, .01f);
    const V m{-.20f, .20f, -.15f};
    p.Disc(drink, m, .165f, .03f, .02f, {pi / 2, .25f, 0});
    p.Disc(cream, m + V{-.004f, 0, -.02f}, .13f, .02f, .01f, {pi / 2, .25f, 0});
    // Six segments, 60 degrees apart and widening outwards, lie before the cut face.
    for (int i = 0; i < 6; ++i)
        p.Limb(gold, m + Way(i * pi / 3) * .035f + V{-.006f, 0, -.04f},
               m + Way(i * pi / 3) * .09f + V{-.006f, 0, -.04f}, .018f, .034f)
            .Deep(.5f);
    return t;
}
inline Thing Chart() {
    Thing t{.pitch = .10f};
    t.body.Box(cream, {0, -.34f, 0}, {.41f, .05f, .14f}, .04f);
    const Stuff bars[] = {azure, gold, ruby};
    // Centre and half height grow by the same .09, so the bars share a foot at -.30 while their
    // tops go from 0 to .36.
    for (int i = 0; i < 3; ++i)
        t.body.Box(bars[i], {-.25f + i * .25f, -.30f + .15f + i * .09f, 0}, {.095f, .15f + i * .09f, .095f}, .045f);
    return t;
}
inline Thing Reception(Stuff stuff = slate) {  // how well the network is heard
    Thing t;
    // As in Chart, the feet stay level, here at -.32, and the tops rise by .15 a bar.
    for (int i = 0; i < 4; ++i)
        t.body.Box(stuff, {-.33f + i * .22f, -.32f + .10f + i * .075f, 0}, {.08f, .10f + i * .075f, .07f}, .04f);
    return t;
}
inline Thing Hand(Stuff glove = white, Stuff cuff = azure) {  // shows where to touch, with the tip of its finger
    Thing t;
    Body& p = t.body;
    p.Limb(glove, {.02f, -.10f, 0}, {-.04f, -.14f, 0}, .185f, .17f).Deep(.65f);
    p.Limb(glove, {-.10f, -.02f, 0}, {-.12f, .36f, 0}, .078f, .070f).Melt(.03f);
    p.Limb(glove, {-.17f, -.15f, -.06f}, {-.29f, .03f, -.08f}, .068f, .062f).Melt(.04f);
    // The three folded fingers get lower and thinner away from the pointing one.
    for (int i = 0; i < 3; ++i)
        p.Limb(glove, {.03f + i * .105f, .05f - i * .035f, -.07f}, {.03f + i * .100f, -.08f - i * .025f, -.11f},
               .070f - .004f * i, .064f - .004f * i);
    p.Box(cuff, {0, -.35f, 0}, {.185f, .075f, .13f}, .06f);
    // Comes after all the parts, so that the hand leans as one; it also moves the fingertip away
    // from where its limb was put.
    p.Turn({0, 0, .45f});
    return t;
}

}  // namespace toys
