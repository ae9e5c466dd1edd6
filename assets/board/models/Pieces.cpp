// The pieces of the board. Their six outlines differ, for players who don't see colours.
#include "board/models/Pieces.h"

#include <stdexcept>

using namespace toys;

static Thing Apple() {
    Thing t{.size = .92f};
    Body& p = t.body;
    p.Egg(apple, {0, -.04f, 0}, {.40f, .335f, .37f});
    for (const float d : {-1.f, 1.f}) {
        p.Egg(apple, {d * .15f, .02f, 0}, {.255f, .265f, .26f}).Melt(.10f);
        p.Egg(apple, {d * .11f, -.20f, 0}, {.21f, .21f, .24f}).Melt(.14f);
    }
    // The hollow is carved before the stalk and the leaf are added, because the stalk passes right
    // through it.
    p.Egg(apple, {0, .32f, -.10f}, {.13f, .12f, .22f}).Carve(.10f);
    p.Limb(stalk, {.055f, .40f, -.03f}, {0, .16f, -.03f}, .036f, .024f);
    Leaf(p, {.02f, .27f, -.14f}, .36f, .40f);
    return t;
}

static Thing Petals() {
    Thing t;
    // The four centres lie right, up, left and down. The turn of pi / 4 makes the cushions meet in
    // the middle with their corners, not their sides.
    for (int i = 0; i < 4; ++i) t.body.Cushion(sapphire, Way(i * pi / 2) * .238f, {.174f, .174f, .15f}, {0, 0, pi / 4});
    t.body.Ball(sapphire, {0, 0, -.10f}, .08f);
    return t;
}

static Thing Star(Stuff stuff) {
    Thing t;
    const V middle{0, -.025f, 0};
    // Steps of .4 pi are 72 degrees, so five arms close the circle. The extra .10 tilts the star a
    // little to the left.
    for (int i = 0; i < 5; ++i)
        t.body.Limb(stuff, middle, middle + Way(pi / 2 + .10f + i * pi * .4f) * .385f, .255f, .078f)
            .Deep(.85f)
            .Melt(.04f);
    return t;
}

static Thing Heart(Stuff stuff) {
    Thing t;
    for (const float d : {-1.f, 1.f})
        t.body.Limb(stuff, {d * .195f, .115f, 0}, {d * .01f, -.315f, 0}, .235f, .06f).Deep(.9f).Melt(.07f);
    // Fills the middle between the two limbs, which start .39 apart and come together only at the
    // tip.
    t.body.Egg(stuff, {0, -.06f, 0}, {.22f, .22f, .20f}).Melt(.10f);
    return t;
}

static Thing Clover() {
    Thing t{.size = .95f};
    Body& p = t.body;
    const V middle{0, .035f, 0};
    for (int i = 0; i < 8; ++i) {  // two lobes to a leaf
        // The division i / 2 has to stay one of integers: it gives both lobes of a pair the same
        // leaf. For i = 5 it is 2, so the way is 45 + 180 + 21 degrees, and i = 4 lies 21 degrees
        // to the other side of 225.
        const V way = Way(pi / 4 + i / 2 * pi / 2 + (i & 1 ? .37f : -.37f));
        p.Limb(clover, middle + way * .295f, middle + way * .095f, .138f, .10f).Deep(1.1f).Melt(.05f);
    }
    for (int i = 0; i < 4; ++i) {  // the gaps between leaves
        const V front{0, .035f, -.10f};
        p.Limb(clover, front + Way(i * pi / 2) * .50f, front + Way(i * pi / 2) * .04f, .055f, .006f)
            .Deep(4)
            .Carve(.05f);
    }
    // Comes after the carving, since the groove for i = 3 runs straight down past the stem's upper
    // end.
    p.Limb(clover, {.17f, -.43f, .02f}, {.04f, -.09f, .08f}, .045f, .03f);
    return t;
}

static Thing Grapes() {
    Thing t{.size = .94f};
    Body& p = t.body;
    const V front[] = {{-.27f, .11f, 0},      {.27f, .11f, 0},      {0, .13f, -.04f},
                       {-.14f, -.10f, -.09f}, {.14f, -.10f, -.09f}, {0, -.31f, -.02f}};
    // These four sit at z .10, behind the front rows of three, two and one, and show through the
    // gaps there.
    const V back[] = {{-.22f, -.08f, .10f}, {.22f, -.08f, .10f}, {-.09f, -.22f, .10f}, {.09f, -.22f, .10f}};
    for (const V& at : front) p.Ball(grape, at, .165f);
    for (const V& at : back) p.Ball(grape, at, .165f);
    p.Limb(vine, {.05f, .44f, 0}, {0, .19f, 0}, .038f, .028f);
    Leaf(p, {.03f, .27f, -.14f}, .40f, 2.85f);
    return t;
}

// The field piece is a plain function pointer without parameters. Star and Heart need a Stuff, so
// lambdas supply it, and these must not capture or they would no longer convert.
static const Hue hues[] = {{"blue", Petals, sapphire, paleBlue},
                           {"yellow", [] { return Star(gold); }, gold, paleYellow},
                           {"white", [] { return Heart(pearl); }, pearl, palePearl},
                           {"green", Clover, clover, paleGreen},
                           {"red", Apple, apple, paleRed},
                           {"purple", Grapes, grape, palePurple}};
// Compares the text exactly, so "Red" throws where "red" is found. The reference points into the
// static table, and callers may keep it.
const Hue& toys::HueNamed(const std::string& name) {
    for (const Hue& hue : hues)
        if (hue.name == name) return hue;
    throw std::runtime_error("'" + name + "' is no colour of the board");
}

static const Model models[] = {
    {"apple", Apple}, {"petals", Petals}, {"star", Star}, {"heart", Heart}, {"clover", Clover}, {"grapes", Grapes},
};
