// Tools, and what is made with them.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Builds tools from a few thick parts. Long ones are laid out along one direction, way, with
// distances measured on it, so a single angle turns the whole tool. Holes are cut before the parts
// that lie on top, and clear glass goes into a body of its own.
inline Thing Palette() {
    Thing t;
    Body& p = t.body;
    p.Disc(wood, {}, .40f, .05f, .04f, facing);
    // This disc has its middle almost on the edge of the board and so takes a bite out of it. The
    // next one lies wholly inside and makes the thumb hole.
    p.Disc(wood, {.30f, -.26f, 0}, .15f, .3f, .01f, facing).Carve(.10f);
    p.Disc(wood, {.10f, -.16f, 0}, .065f, .3f, .02f, facing).Carve(.02f);
    const Stuff paints[] = {ruby, gold, lime, azure, grape};
    // The paints run from .35 to 3.55 radians, which keeps them away from the bite at the lower
    // right.
    for (int i = 0; i < 5; ++i) p.Egg(paints[i], Way(.35f + i * .80f) * .265f + V{0, 0, -.05f}, {.088f, .088f, .05f});
    return t;
}
inline Thing PaintBrush() {
    Thing t;
    const V way = Way(.85f);
    t.body.Limb(coral, way * .46f, way * .05f, .022f, .035f);
    t.body.Limb(silver, way * .06f, way * -.04f, .045f, .05f);
    t.body.Limb(azure, way * -.05f, way * -.22f, .055f, .012f);
    return t;
}
inline Thing Pencil() {
    Thing t;
    const V way = Way(.80f);
    Body& p = t.body;
    p.Limb(pink, way * .42f, way * .37f, .085f, .085f);
    p.Limb(silver, way * .35f, way * .27f, .090f, .090f);
    p.Limb(gold, way * .25f, way * -.22f, .085f, .085f);
    p.Limb(cream, way * -.24f, way * -.42f, .080f, .028f);
    p.Limb(ink, way * -.41f, way * -.48f, .034f, .008f);
    return t;
}
inline Thing Hammer(Stuff head = steel, Stuff cap = red) {
    Thing t;
    t.body.Limb(wood, {.33f, -.35f, 0}, {.05f, .05f, 0}, .078f, .058f);
    t.body.Box(head, {-.04f, .18f, 0}, {.26f, .13f, .13f}, .05f, {0, 0, .61f});
    // The cap lies .244 from the middle of the head, back along its turn of .61. If the head is
    // moved or turned, these numbers must be worked out again.
    t.body.Disc(cap, {-.24f, .04f, 0}, .168f, .065f, .04f, {0, 0, .61f + pi / 2});
    return t;
}
inline Thing Toolbox(Stuff stuff = coral) {
    Thing t{.pitch = .15f};
    Body& p = t.body;
    p.Ring(ink, {0, .19f, 0}, .13f, .038f, facing);
    p.Box(stuff, {0, -.14f, 0}, {.38f, .20f, .22f}, .05f);
    p.Box(stuff, {0, .10f, 0}, {.395f, .09f, .235f}, .05f);
    // A dark seam: wider than the box but narrower than the lid, so it shows just below the lid.
    p.Box(ink, {0, .02f, 0}, {.392f, .018f, .232f}, .01f);
    for (const float d : {-1.f, 1.f}) p.Box(gold, {d * .20f, .01f, -.23f}, {.05f, .065f, .025f}, .02f);
    p.Box(cream, {0, -.19f, -.21f}, {.14f, .065f, .02f}, .02f);
    return t;
}
inline Thing Magnifier(Stuff handle = coral) {
    Thing t;
    const V at{-.09f, .09f, 0}, way = Way(-pi / 4);
    t.body.Ring(gold, at, .24f, .052f, facing);
    t.body.Limb(silver, at + way * .28f, at + way * .34f, .045f, .045f);
    t.body.Limb(handle, at + way * .38f, at + way * .60f, .065f, .075f);
    // A little smaller than the ring of .24, so the edge of the glass is hidden in the gold.
    t.glass.Egg(ice, at, {.23f, .23f, .10f});
    return t;
}
inline Thing Roller(Stuff paint = azure) {
    Thing t;
    Body& p = t.body;
    p.Box(paint, {-.14f, .05f, .08f}, {.22f, .31f, .03f}, .05f);  // what it has painted
    // The wire starts at .27, the right end of the roller: -.04 + .31.
    Path(p, silver, {{.27f, .29f, 0}, {.40f, .29f, 0}, {.40f, .06f, 0}, {.10f, -.02f, 0}, {.10f, -.14f, 0}}, .030f);
    p.Limb(coral, {.10f, -.17f, 0}, {.10f, -.42f, 0}, .055f, .062f);
    p.Disc(paint, {-.04f, .29f, 0}, .105f, .31f, .05f, {0, 0, pi / 2});
    return t;
}

}  // namespace toys
