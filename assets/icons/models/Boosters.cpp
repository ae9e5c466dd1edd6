// What helps in a level.
#include "icons/models/Tools.h"

using namespace toys;

// Builds small icons from rounded primitives: each function fills the body of a Thing and returns
// it. The table at the end pairs names with functions that wrap such a Thing in an Icon, so the
// shapes are made when an entry is called. Smaller z is nearer to the viewer.
static Thing Broom() {
    Thing t;
    const V way = Way(.96f);
    t.body.Limb(walnut, way * -.02f, way * .48f, .042f, .042f);
    // Seven bristles fan out around 4.10, which is .96 plus half a turn, so opposite the handle.
    // The square of i shortens the outer ones: .38 in the middle, .29 at the ends.
    for (int i = -3; i <= 3; ++i)
        t.body.Limb(gold, way * -.06f, way * -.06f + Way(4.10f + i * .13f) * (.38f - .01f * i * i), .045f, .062f)
            .Deep(.8f);
    t.body.Limb(red, way * -.09f + V{-.07f, .05f, 0}, way * -.09f + V{.07f, -.05f, 0}, .068f, .068f);
    return t;
}
static Thing Dynamite() {
    Thing t{.pitch = .32f};
    for (int i = -1; i <= 1; ++i) {
        const V foot{i * .19f, -.08f, i ? .05f : -.05f};
        t.body.Disc(red, foot, .115f, .29f, .03f);
        // The three fuses start .01 inside the tops of their sticks, so no gap shows, and meet in
        // one point.
        Path(t.body, cream, {foot + V{0, .28f, 0}, {i * .09f, .31f, 0}, {.02f, .38f, 0}}, .022f);
    }
    t.body.Box(ink, {0, -.06f, -.02f}, {.325f, .055f, .17f}, .04f);
    return t;
}
static Thing Shuffle() {  // two arrows that cross
    Thing t;
    for (const float d : {-1.f, 1.f}) {
        const Stuff stuff = d > 0 ? sapphire : orange;
        // The sign of d mirrors height and depth, so the arrows swap sides and pass at different
        // depths, with orange in front.
        const V end{.38f, d * -.17f, d * .04f};
        Path(t.body, stuff,
             {{-.36f, d * .17f, d * .04f}, {-.18f, d * .17f, d * .04f}, {.10f, d * -.17f, d * .04f}, end}, .062f);
        for (const float e : {-1.f, 1.f}) t.body.Limb(stuff, end, end + V{-.13f, e * .13f, 0}, .062f, .062f);
    }
    return t;
}
static Thing Tile(Stuff stuff) {  // below a short text
    Thing t;
    t.body.Box(stuff, {0, 0, .04f}, {.40f, .40f, .09f}, .09f);
    // Its front is at -.08 and that of the slab behind at -.05, so the inner plate stands out by
    // .03 and leaves a coloured border.
    t.body.Box(grape, {0, 0, -.03f}, {.33f, .33f, .05f}, .045f);
    return t;
}

// Entries that take a Stuff leave the colour to the caller; the others have fixed colours.
static const Model models[] = {
    {"hammer", [] { return Icon{{Hammer()}}; }},
    {"broom", [] { return Icon{{Broom()}}; }},
    {"dynamite", [] { return Icon{{Dynamite()}}; }},
    {"shuffle", [] { return Icon{{Shuffle()}}; }},
    {"tile", [](Stuff stuff) { return Icon{{Tile(stuff)}}; }},
    {"again", [](Stuff stuff) { return Icon{{Again(stuff)}}; }},
};
