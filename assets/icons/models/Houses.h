// Houses, as signs for them.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

inline Thing Cottage(Stuff tiles = coral, Stuff door = walnut) {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Box(cream, {0, -.17f, 0}, {.27f, .20f, .24f}, .03f);
    p.Box(cream, {0, .03f, 0}, {.19f, .19f, .24f}, .02f, {0, 0, pi / 4});
    p.Box(walnut, {.20f, .23f, .08f}, {.055f, .13f, .055f}, .015f);
    for (const float d : {-1.f, 1.f})
        p.Box(tiles, {d * .185f, .125f, -.01f}, {.285f, .055f, .29f}, .035f, {0, 0, d * -.74f});
    p.Box(door, {0, -.23f, -.24f}, {.08f, .135f, .02f}, .03f);
    p.Ball(gold, {.045f, -.23f, -.265f}, .018f);
    p.Disc(sky, {0, .08f, -.235f}, .068f, .02f, .01f, facing);
    p.Ring(white, {0, .08f, -.245f}, .068f, .022f, facing);
    for (const float d : {-1.f, 1.f}) p.Egg(leaf, {d * .31f, -.32f, -.16f}, {.105f, .09f, .10f});
    return t;
}
inline Thing Villa(Stuff tiles = azure) {
    Thing t{.pitch = .14f};
    Body& p = t.body;
    p.Box(cream, {.04f, -.16f, .06f}, {.33f, .20f, .18f}, .02f);
    p.Box(tiles, {.04f, .10f, .05f}, {.37f, .10f, .22f}, .04f, {-.25f, 0, 0});
    p.Box(walnut, {.27f, .25f, .06f}, {.045f, .11f, .045f}, .015f);
    const V front{-.14f, 0, -.12f};  // a wing with a gable
    p.Box(cream, front + V{0, -.15f, 0}, {.17f, .21f, .14f}, .02f);
    p.Box(cream, front + V{0, .05f, 0}, {.118f, .118f, .14f}, .02f, {0, 0, pi / 4});
    for (const float d : {-1.f, 1.f})
        p.Box(tiles, front + V{d * .115f, .125f, -.01f}, {.18f, .042f, .18f}, .03f, {0, 0, d * -.76f});
    p.Disc(sky, front + V{0, .07f, -.145f}, .05f, .02f, .01f, facing);
    p.Ring(white, front + V{0, .07f, -.15f}, .05f, .018f, facing);
    for (const V& at : {front + V{0, -.15f, -.145f}, V{.13f, -.14f, -.125f}, V{.28f, -.14f, -.125f}}) {
        p.Box(white, at, {.062f, .085f, .012f}, .012f);
        p.Box(sky, at + V{0, 0, -.01f}, {.042f, .065f, .012f}, .01f);
    }
    for (const float x : {-.37f, .06f, .40f}) p.Egg(x > .2f ? clover : leaf, {x, -.33f, -.24f}, {.10f, .085f, .09f});
    return t;
}
inline Thing PetHouse(Stuff tiles = azure, Stuff boards = wood) {
    Thing t{.pitch = .14f};
    Body& p = t.body;
    p.Box(boards, {0, -.16f, 0}, {.28f, .21f, .24f}, .03f);
    p.Box(boards, {0, .05f, 0}, {.198f, .198f, .24f}, .02f, {0, 0, pi / 4});
    p.Disc(dark, {0, -.13f, -.26f}, .135f, .09f, .01f, facing).Carve(.01f);
    p.Box(dark, {0, -.26f, -.26f}, {.135f, .14f, .09f}, .01f).Carve(.01f);
    for (const float d : {-1.f, 1.f})
        p.Box(tiles, {d * .19f, .145f, -.01f}, {.29f, .058f, .30f}, .04f, {0, 0, d * -.76f});
    PawShape(p, white, {0, .13f, -.25f}, .17f);
    p.Limb(white, {.24f, -.36f, -.33f}, {.38f, -.33f, -.33f}, .028f, .028f);  // a bone
    for (const V& at : {V{.235f, -.33f, -.33f}, V{.25f, -.40f, -.33f}, V{.385f, -.29f, -.33f}, V{.40f, -.36f, -.33f}})
        p.Ball(white, at, .04f);
    return t;
}
inline Thing Lodge() {  // built of logs, under snow
    Thing t{.pitch = .14f};
    Body& p = t.body;
    p.Box(walnut, {.19f, .25f, .08f}, {.055f, .13f, .055f}, .015f);
    p.Ball(whiteFur, {.19f, .39f, .08f}, .075f);
    for (int i = 0; i < 5; ++i)
        p.Limb(i & 1 ? bearFur : toffeeRim, {-.28f, -.33f + i * .085f, -.17f}, {.28f, -.33f + i * .085f, -.17f}, .052f,
               .052f);
    p.Box(toffeeRim, {0, .05f, 0}, {.19f, .19f, .21f}, .02f, {0, 0, pi / 4});
    p.Box(toffeeRim, {0, -.17f, .05f}, {.26f, .21f, .18f}, .03f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(ruby, {d * .185f, .115f, -.01f}, {.285f, .045f, .27f}, .03f, {0, 0, d * -.74f});
        for (int i = 0; i < 5; ++i)
            p.Ball(whiteFur, {d * (.02f + i * .095f), .315f - i * .085f, -.03f}, .095f).Deep(2.4f).Melt(.02f);
        p.Egg(whiteFur, {d * .30f, -.37f, -.22f}, {.15f, .06f, .10f});
    }
    p.Box(clover, {0, -.24f, -.22f}, {.085f, .135f, .03f}, .03f);
    p.Ball(gold, {.05f, -.24f, -.26f}, .018f);
    p.Disc(lampLight, {0, .065f, -.205f}, .07f, .02f, .01f, facing);
    return t;
}
inline Thing Barn(Stuff stuff = ruby) {
    Thing t{.pitch = .14f};
    Body& p = t.body;
    p.Box(stuff, {0, -.16f, 0}, {.30f, .22f, .22f}, .02f);
    p.Box(stuff, {0, .08f, 0}, {.20f, .17f, .22f}, .02f);
    for (const float d : {-1.f, 1.f}) {  // a roof with a knee
        p.Box(stuff, {d * .17f, .06f, 0}, {.13f, .10f, .22f}, .02f, {0, 0, d * -1.05f});
        p.Box(slate, {d * .285f, .11f, -.01f}, {.145f, .042f, .26f}, .03f, {0, 0, d * -1.08f});
        p.Box(slate, {d * .12f, .275f, -.01f}, {.155f, .042f, .26f}, .03f, {0, 0, d * -.42f});
    }
    p.Box(white, {0, -.20f, -.22f}, {.155f, .18f, .02f}, .015f);
    p.Box(stuff, {0, -.20f, -.235f}, {.125f, .15f, .02f}, .01f);
    for (const float d : {-1.f, 1.f}) p.Limb(white, {d * .11f, -.06f, -.25f}, {d * -.11f, -.34f, -.25f}, .020f, .020f);
    p.Box(white, {0, .12f, -.22f}, {.075f, .075f, .02f}, .015f);
    p.Box(dark, {0, .12f, -.235f}, {.050f, .050f, .02f}, .01f);
    return t;
}
inline Thing Crane(Stuff stuff = gold) {  // the next house is being built
    Thing t;
    Body& p = t.body;
    p.Box(slate, {-.20f, -.39f, 0}, {.17f, .045f, .12f}, .03f);
    for (const float d : {-1.f, 1.f})
        p.Limb(stuff, {-.20f + d * .065f, -.37f, 0}, {-.20f + d * .065f, .33f, 0}, .026f, .026f);
    for (int i = 0; i < 5; ++i)
        p.Limb(stuff, {-.20f + (i & 1 ? .065f : -.065f), -.33f + i * .13f, 0},
               {-.20f + (i & 1 ? -.065f : .065f), -.20f + i * .13f, 0}, .020f, .020f);
    p.Limb(stuff, {-.40f, .33f, 0}, {.42f, .33f, 0}, .042f, .042f);
    p.Box(slate, {-.38f, .25f, 0}, {.065f, .075f, .06f}, .02f);
    Path(p, ink, {{-.38f, .35f, 0}, {-.20f, .45f, 0}, {.34f, .35f, 0}}, .014f);
    p.Box(coral, {-.11f, .22f, -.03f}, {.055f, .07f, .06f}, .02f);
    Path(p, ink, {{.24f, .33f, 0}, {.24f, .08f, 0}}, .014f);
    for (const float d : {-1.f, 1.f}) p.Limb(ink, {.24f, .08f, 0}, {.24f + d * .14f, -.05f, 0}, .013f, .013f);
    p.Box(wood, {.24f, -.09f, 0}, {.18f, .048f, .07f}, .025f);
    return t;
}

}  // namespace toys
