// What is written, printed or painted.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Builds flat things of paper and board as stacks of thin layers that face the viewer. Each
// function starts with the backing and adds sheets, lines and signs at ever smaller z or half sunk
// into the layer below; a mark whose front lies behind that of its sheet would vanish in it. Where
// a layer is carved, the parts that must survive the cut follow it.
inline Thing Letter(Stuff stuff = azure, Stuff seal = ruby) {
    Thing t;
    Body& p = t.body;
    p.Box(stuff, {}, {.40f, .285f, .06f}, .06f);
    for (const float d : {-1.f, 1.f}) p.Limb(white, {d * .345f, .225f, -.055f}, {0, -.045f, -.06f}, .024f, .024f);
    HeartShape(p, seal, {0, 0, -.085f}, .40f);
    return t;
}
inline Thing Clipboard(Stuff board = coral) {
    Thing t;
    Body& p = t.body;
    p.Box(board, {0, -.03f, .03f}, {.315f, .395f, .045f}, .06f);
    p.Box(white, {0, -.055f, -.02f}, {.255f, .325f, .03f}, .03f);
    p.Box(gold, {0, .345f, -.04f}, {.145f, .055f, .05f}, .035f);
    p.Ball(gold, {0, .405f, -.03f}, .06f);
    // The rows are .19 apart, and a tick of size .20 is about .10 high without its thickness, so
    // ticks don't touch.
    for (const float y : {.16f, -.03f, -.22f}) {
        p.Limb(line, {.0f, y, -.05f}, {.17f, y, -.05f}, .026f, .026f);
        Sign(p, clover, 'v', {-.125f, y, -.06f}, .20f, .16f);
    }
    return t;
}
inline Thing Calendar(Stuff top = ruby) {
    Thing t;
    Body& p = t.body;
    p.Box(white, {0, -.05f, 0}, {.36f, .35f, .06f}, .07f);
    p.Box(top, {0, .21f, -.01f}, {.375f, .125f, .07f}, .07f);
    for (const float d : {-1.f, 1.f}) p.Limb(silver, {d * .19f, .40f, -.06f}, {d * .19f, .25f, -.085f}, .035f, .035f);
    for (int i = 0; i < 9; ++i)
        p.Box(i == 4 ? gold : slate, {-.20f + i % 3 * .20f, -.01f - i / 3 * .135f, -.06f}, {.065f, .045f, .015f}, .02f);
    return t;
}
inline Thing Painting(Stuff frame = wood) {
    Thing t;
    Body& p = t.body;
    p.Box(frame, {}, {.40f, .325f, .06f}, .04f);
    p.Box(sky, {0, 0, -.03f}, {.31f, .235f, .06f}, .02f).Carve();
    // The cut above goes back to z .03 and this sky fills it up to -.02. The hills reach -.05,
    // still behind the front of the frame at -.06.
    p.Box(sky, {0, 0, .01f}, {.31f, .235f, .03f}, .01f);
    p.Egg(leaf, {-.13f, -.20f, -.02f}, {.20f, .17f, .03f});
    p.Egg(clover, {.15f, -.23f, -.025f}, {.20f, .16f, .03f});
    p.Ball(gold, {.14f, .11f, -.01f}, .062f);
    p.Box(sky, {0, -.60f, 0}, {.6f, .275f, .5f}, .001f).Carve();  // hills end at the frame
    // The cut above ends at -.60 + .275 = -.325, the lower edge of the frame. This bar then covers
    // the feet of the hills.
    p.Box(frame, {0, -.285f, 0}, {.40f, .045f, .06f}, .03f);
    return t;
}
inline Thing Map() {
    Thing t;
    Body& p = t.body;
    for (int i = 0; i < 3; ++i)  // folded twice
        p.Box(i & 1 ? lime : leaf, {-.27f + i * .27f, i & 1 ? -.03f : .03f, 0}, {.14f, .33f, .04f}, .025f,
              {0, i & 1 ? .25f : -.25f, 0});
    Arc(p, sky, {.42f, .38f, -.03f}, .36f, .44f, pi - .1f, 3 * pi / 2 + .1f, .065f);
    // Cuts off the end of the river, and whatever else lies right of .66 - .25 = .41. The route
    // and the cross are added afterwards.
    p.Box(sky, {.66f, .2f, 0}, {.25f, 1, 1}, .01f).Carve();
    const V way[] = {
        {-.30f, -.20f, -.07f}, {-.29f, -.04f, -.07f}, {-.20f, .09f, -.07f}, {-.08f, .0f, -.07f}, {.03f, -.10f, -.07f}};
    for (const V& at : way) p.Ball(white, at, .036f);
    for (const float a : {.78f, 2.36f})
        p.Limb(ruby, V{.22f, -.17f, -.08f} + Way(a) * .10f, V{.22f, -.17f, -.08f} - Way(a) * .10f, .042f, .042f);
    return t;
}
inline Thing Book(Stuff cover = coral) {
    Thing t;
    Body& p = t.body;
    p.Box(cover, {0, -.02f, .05f}, {.44f, .30f, .03f}, .04f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(cream, {d * .205f, .01f, 0}, {.20f, .275f, .045f}, .04f, {0, d * .16f, 0});
        for (int i = 0; i < 3; ++i)
            p.Limb(line, {d * .11f, .14f - i * .12f, -.065f}, {d * .30f, .14f - i * .12f, -.035f}, .020f, .020f);
    }
    p.Box(ruby, {.10f, -.20f, -.075f}, {.035f, .17f, .012f}, .01f);
    return t;
}
inline Thing Newspaper() {
    Thing t;
    Body& p = t.body;
    p.Box(silverFace, {.06f, -.04f, .04f}, {.36f, .33f, .04f}, .04f);
    p.Box(white, {-.04f, .02f, 0}, {.34f, .37f, .04f}, .04f);
    p.Box(ink, {-.04f, .27f, -.03f}, {.26f, .045f, .02f}, .02f);
    p.Box(sky, {-.17f, .06f, -.03f}, {.13f, .115f, .02f}, .02f);
    p.Egg(leaf, {-.17f, -.0f, -.04f}, {.11f, .05f, .02f});
    for (int i = 0; i < 5; ++i)
        p.Limb(slate, {i < 2 ? .05f : -.28f, .13f - i * .105f, -.035f}, {.20f, .13f - i * .105f, -.035f}, .020f, .020f);
    return t;
}

}  // namespace toys
