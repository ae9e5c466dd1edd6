// Large things, which take up two cells by two.
#include <map>

#include "board/models/Pieces.h"

using namespace toys;

// The safe takes five hits: four locks, then the door.
constexpr float safePitch = .2f;
// The open safe. SafeDoor and SafeLock are laid over it as things of their own, so the three share
// safePitch and a hit can take one away without a change to the rest.
static Thing Safe() {
    Thing t{.pitch = safePitch, .cells = 2};
    Body& p = t.body;
    p.Box(enamel, {0, .02f, .10f}, {.92f, .88f, .36f}, .14f);
    // The hollow ends at z .20, while the body goes back to .46, so a rear wall remains. At the
    // sides, above and below .22 is left.
    p.Box(dark, {0, .02f, -.40f}, {.70f, .66f, .60f}, .08f).Carve();
    for (const float d : {-1.f, 1.f}) p.Disc(brass, {d * .62f, -.87f, -.05f}, .13f, .07f, .04f);
    for (int i = 0; i < 26; ++i) {  // a heap of coins
        // Steps of 2.4 in angle with a radius that grows by the root of i spread the coins evenly.
        // The height falls with the radius, from about .33 above the base at the first coin to
        // nearly 0 at the last, where r is .60, so they form a heap. The remainder of 3 makes
        // neighbours uneven.
        const float a = i * 2.4f, r = .05f + .11f * std::sqrt(static_cast<float>(i));
        const V at{std::cos(a) * r * .95f, -.56f + .36f * (1 - r / .62f) + i % 3 * .03f, std::sin(a) * r * .2f - .05f};
        p.Disc(gold, at, .12f, .028f, .02f, {.3f + .5f * std::sin(i * 1.7f), 0, .5f * std::sin(i * 2.9f)});
    }
    p.Box(steel, {0, .16f, 0}, {.70f, .025f, .20f}, .02f);
    for (int i = -1; i <= 1; ++i) p.Box(i ? mint : pink, {i * .36f, .26f, -.05f}, {.15f, .07f, .10f}, .03f);
    return t;
}
static Thing SafeDoor() {
    // The door stands just in front of the body, whose face is at z -.26, and is .04 larger than
    // the hollow on each side, so it covers the opening.
    Thing t{.pitch = safePitch, .cells = 2, .place = {0, .02f, -.28f}};
    Body& p = t.body;
    p.Box(enamel, {}, {.74f, .70f, .07f}, .06f);
    p.Box(enamelDark, {0, 0, -.05f}, {.58f, .54f, .05f}, .04f);
    p.Disc(steel, {0, 0, -.10f}, .38f, .05f, .04f, facing);
    p.Ring(brass, {0, 0, -.22f}, .28f, .05f, facing);
    for (int i = 0; i < 3; ++i) {
        // Three spokes, a third of a turn apart, the first straight up. The knobs sit at .42, just
        // past the ends of the spokes at .40.
        const V way = Way(pi / 2 + i * pi * 2 / 3), hub{0, 0, -.22f};
        p.Limb(brass, hub, hub + way * .40f, .045f, .045f);
        p.Ball(red, hub + way * .42f, .075f);
    }
    p.Ball(brass, {0, 0, -.22f}, .09f);
    return t;
}
static Thing SafeLock(int i) {  // 1 to 4
    // Odd numbers are on the left, those above 2 below: 1 is upper left, 2 upper right, 3 lower
    // left, 4 lower right. Larger numbers would fall on places already taken, as 5 does on that of
    // 3.
    Thing t{.pitch = safePitch, .place = {i & 1 ? -.70f : .70f, i > 2 ? -.48f : .52f, -.38f}};
    t.body.Box(brass, {}, {.16f, .10f, .07f}, .05f);
    t.body.Ball(dark, {0, .01f, -.07f}, .035f);
    return t;
}

// Behind the doors of the cupboard stand ten cups, one for each hit.
constexpr float cupboardPitch = .15f;
static Thing Cupboard() {
    Thing t{.pitch = cupboardPitch, .cells = 2};
    Body& p = t.body;
    p.Box(walnut, {0, -.02f, .25f}, {.86f, .80f, .05f}, .02f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(woodUp, {d * .86f, -.03f, .02f}, {.07f, .86f, .28f}, .04f);
        p.Disc(walnut, {d * .78f, -.90f, -.10f}, .08f, .06f, .03f);
    }
    // The shelves and the cups depend on each other. The upper shelf has its top at -.02 + .045 =
    // .025, and a cup of the upper row ends at .22 - .19 = .03; the lower row fits in the same
    // way. Move a shelf and Cup must follow.
    for (const float y : {-.80f, -.02f}) p.Box(wood, {0, y, .02f}, {.84f, .045f, .27f}, .03f);
    p.Box(wood, {0, .82f, -.01f}, {.97f, .09f, .33f}, .06f);
    p.Box(wood, {0, .70f, -.18f}, {.84f, .05f, .06f}, .03f);
    return t;
}
static Thing CupboardDoor(float side) {
    // side is -1 for the left door and 1 for the right. A half width of .395 around .405 leaves a
    // gap of .02 between the two.
    Thing t{.pitch = cupboardPitch, .cells = 2, .place = {side * .405f, -.06f, -.30f}};
    Body& p = t.body;
    p.Box(cream, {}, {.395f, .715f, .04f}, .035f);
    p.Box(cream, {0, 0, -.05f}, {.28f, .59f, .03f}, .03f).Carve(.02f);
    p.Box(mint, {0, 0, -.02f}, {.23f, .54f, .04f}, .04f);
    for (const float d : {-1.f, 1.f})
        p.Limb(cream, {d * .052f, .06f, -.055f}, {d * .004f, -.07f, -.055f}, .066f, .018f).Deep(.5f);
    // The sign is turned around so that the knob comes to the inner edge, near the other door.
    p.Ball(brass, {side * -.335f, 0, -.08f}, .065f);
    return t;
}
static Thing Cup(int i) {  // 1 to 10
    // Five cups to a row, from the left: the remainder starts again at 6, which goes to the lower
    // shelf. Cup 7 has the remainder 1, so it stands at x -.355, y -.56, and is gold like cup 2
    // above it.
    Thing t{.pitch = cupboardPitch, .place = {-.68f + (i - 1) % 5 * .325f, i < 6 ? .22f : -.56f, -.05f}};
    const Stuff glaze[] = {red, gold, pink, mint, white};
    const Stuff stuff = Nth(glaze, (i - 1) % 5 + 1);
    t.body.Disc(stuff, {}, .135f, .19f, .05f);
    t.body.Disc(stuff, {0, .15f, 0}, .105f, .14f, .03f).Carve();
    t.body.Ring(stuff, {.14f, 0, 0}, .075f, .028f, facing);
    return t;
}

// Six slices on a stand with two plates. They close up when one is gone, so a slice looks the same at every place.
constexpr float cakePitch = .35f;
static Thing CakeStand() {
    Thing t{.pitch = cakePitch, .cells = 2};
    Body& p = t.body;
    p.Limb(pink, {0, -.80f, .10f}, {0, .20f, .10f}, .06f, .06f);
    // Both plates come from one loop. Their heights, .10 and -.78, lie .19 below the two rows of
    // SlicePlace, .29 and -.59, so slices rest alike on both; change them together.
    for (const bool lower : {false, true}) {
        const float y = lower ? -.78f : .10f, radius = lower ? .97f : .93f;
        p.Disc(white, {0, y, 0}, radius, .035f, .03f).Deep(.40f);
        p.Ring(pink, {0, y + .02f, 0}, radius - .02f, .042f).Deep(.40f);
    }
    p.Cone(white, {0, -.86f, 0}, .34f, .08f, .14f, .03f);
    return t;
}
// Three to a plate, the upper plate first: 1 is at x -.58 above, 5 at x -.01 below.
static V SlicePlace(int i) { return {-.58f + (i - 1) % 3 * .57f, i < 4 ? .29f : -.59f, 0}; }  // 1 to 6
static Thing Slice(std::string colour, int place) {
    // White is a glaze of the cake but not looked up among the hues, so it has to be caught before
    // HueNamed.
    const Stuff glaze = colour == "white" ? white : HueNamed(colour).lacquer;
    Thing t{.pitch = cakePitch, .place = SlicePlace(place), .shadow = .3f};
    Body& p = t.body;
    p.Box(sponge, {}, {.245f, .15f, .20f}, .03f);
    p.Box(white, {}, {.25f, .030f, .206f}, .025f);
    p.Box(glaze, {.235f, .02f, 0}, {.03f, .17f, .21f}, .025f);
    p.Box(glaze, {.005f, .175f, 0}, {.258f, .045f, .212f}, .04f).Melt(.02f);
    // Cuts the far side away at a slant of .55, which turns the box into a wedge. It has no stuff
    // of its own, as in Cut.
    p.Box(nullptr, {-.14f, .05f, .36f}, {.6f, .5f, .25f}, .01f, {0, -.55f, 0}).Carve();
    // Icing that runs down the front; the middle drop is longer, to .07 instead of .11.
    for (int k = 0; k < 3; ++k)
        p.Limb(glaze, {-.12f + k * .12f, .16f, -.185f}, {-.12f + k * .12f, k & 1 ? .07f : .11f, -.185f}, .04f, .04f)
            .Melt(.02f);
    return t;
}
static Things SliceWithCandle(std::string colour, int place) {
    // Candle and fire are placed from the slice, so they move along when it gets another place.
    // The fire is a thing apart because it has a halo and no shadow, unlike the candle.
    const V top = SlicePlace(place) + V{.10f, .33f, -.04f};
    Thing candle{.pitch = cakePitch, .place = top, .shadow = .3f};
    // The colour of the candle goes by the place, not by the slice: pink at odd places, mint at
    // even ones.
    candle.body.Limb(place & 1 ? pink : mint, {0, -.10f, 0}, {0, .10f, 0}, .035f, .035f);
    candle.body.Limb(dark, {0, .12f, 0}, {0, .15f, 0}, .01f, .01f);
    Thing fire{.pitch = cakePitch, .place = top + V{0, .23f, -.01f}, .shadow = 0, .halo = 0xFFB040};
    fire.body.Limb(flame, {0, -.04f, 0}, {.005f, .06f, 0}, .05f, .006f);
    return {Slice(colour, place), candle, fire};
}
static Things Cake() {
    Things all{CakeStand()};
    int place = 1;
    // The order decides the places: red gets 1 and white gets 6. There are just six; a seventh
    // slice would land on that of the fourth.
    for (const char* colour : {"red", "yellow", "green", "blue", "purple", "white"})
        all = all + SliceWithCandle(colour, place++);
    return all;
}

// Each hit serves a plate.
constexpr float tablePitch = .85f;
static Thing Table() {
    Thing t{.pitch = tablePitch, .cells = 2};
    Body& p = t.body;
    p.Disc(walnut, {0, -.16f, 0}, .34f, .14f, .04f);
    p.Disc(wood, {0, .02f, 0}, .97f, .06f, .05f);
    p.Disc(teal, {0, .075f, 0}, .88f, .02f, .02f);
    for (int i = 0; i < 28; ++i) {  // the lace
        const float a = i * pi / 14;
        // The middles of the 28 discs lie at .84, between the upper cloth of .80 and the lower one
        // of .88. The upper cloth, drawn up to a slightly greater height, hides their inner parts,
        // and what remains is a scalloped edge.
        p.Disc(paper, {std::cos(a) * .84f, .08f, std::sin(a) * .84f}, .085f, .02f, .018f);
    }
    p.Disc(teal, {0, .09f, 0}, .80f, .022f, .02f);
    return t;
}
static Thing Plate(int i) {  // 1 to 4
    // Odd plates are on the left; 1 and 2 are at the far side, 3 and 4 at the near one. The number
    // also picks the dish, and whatever is not 1, 2 or 3 gets the berries.
    const V place{i & 1 ? -.37f : .37f, .14f, i > 2 ? -.40f : .38f};
    Thing t{.pitch = tablePitch, .place = place, .shadow = .5f};
    Body& p = t.body;
    p.Disc(white, {}, .335f, .03f, .03f);
    p.Ring(coral, {0, .025f, 0}, .30f, .026f);
    if (i == 1) {  // egg
        // 1.26 is about a fifth of a turn, so five flat eggs close to a ring and melt into an
        // uneven white around the yolk.
        for (int k = 0; k < 5; ++k)
            p.Egg(paper, {.07f * std::cos(k * 1.26f), .05f, .07f * std::sin(k * 1.26f)}, {.15f, .035f, .13f})
                .Melt(.03f);
        p.Ball(orange, {.01f, .06f, -.01f}, .085f);
    } else if (i == 2) {  // salad
        for (int k = 0; k < 7; ++k) {
            // The leaves spiral outwards, from 0 for the first to about .15 for the last, and lean
            // to alternate sides.
            const float a = k * 2.4f, far = .035f * k * .7f;
            p.Egg(leaf, {std::cos(a) * far, .09f, std::sin(a) * far}, {.12f, .035f, .10f},
                  {.5f, 0, k & 1 ? .5f : -.5f});
        }
        for (int k = 0; k < 3; ++k) p.Ball(red, {-.09f + k * .09f, .14f, k & 1 ? -.08f : .06f}, .058f);
    } else if (i == 3) {  // pancakes
        for (int k = 0; k < 3; ++k) p.Disc(crust, {0, .05f + k * .05f, 0}, .19f - k * .006f, .03f, .025f);
        p.Egg(toffee, {0, .195f, 0}, {.13f, .02f, .12f});
        p.Box(paleYellow, {.01f, .22f, 0}, {.05f, .025f, .05f}, .02f, {0, .4f, 0});
    } else {  // berries with cream
        for (int k = 0; k < 6; ++k)
            p.Ball(k & 1 ? violet : apple, {.11f * std::cos(k * 1.05f), .08f, .11f * std::sin(k * 1.05f)}, .075f);
        p.Limb(white, {0, .11f, 0}, {0, .21f, 0}, .085f, .02f);
    }
    return t;
}
static Thing Bowl(int i) {  // 1 to 4: at the far edge, the left, the right and the near one
    static constexpr V places[]{{0, .16f, .74f}, {-.74f, .16f, 0}, {.74f, .16f, 0}, {0, .16f, -.74f}};
    Thing t{.pitch = tablePitch, .place = places[i - 1], .shadow = .5f};
    const Stuff glaze[] = {mint, pink, gold, teal}, soup[] = {orange, leaf, red, paleYellow};
    t.body.Disc(Nth(glaze, i), {}, .155f, .07f, .06f);
    // Hollows the bowl down to y .01. The soup then fills it up to .04, below the rim at .07, and
    // the white bits float at its surface.
    t.body.Disc(Nth(glaze, i), {0, .07f, 0}, .125f, .06f, .02f).Carve();
    t.body.Disc(Nth(soup, i), {0, .02f, 0}, .13f, .02f, .01f);
    for (int k = 0; k < 3; ++k) t.body.Ball(white, {-.05f + k * .05f, .045f, k & 1 ? -.03f : .02f}, .022f);
    return t;
}
// Plates are served in the order of their numbers, so those at the far side come first; 0 leaves
// the bare table.
static Things Dishes(int count) {
    Things all{Table()};
    for (int i = 1; i <= count; ++i) all.push_back(Plate(i));
    return all;
}

static const Stuff bergSnow = Make(0xFFFFFF, 0xF0F8FF, 0x98B8F0, {.gloss = .1f, .blur = .2f});
static bool Capped(V p) { return p.y > .16f + .09f * std::sin(std::atan2(p.x, -p.z) * 5) + .05f * std::sin(p.x * 31); }
static float Cliffs(V p) {
    return .26f * std::sin(std::floor(std::atan2(p.x, -p.z) * 3.5f / pi + .2f) * 2.4f + 2.2f) - .16f;
}
// Cliffs and Capped both go by the angle around the upright axis, with 0 at the front. Cliffs
// rounds it down in steps of a seventh of a turn, so a whole side gets one tone instead of a
// gradual one. Capped puts snow above a wavy line around y .16, which stays between .02 and .30.
static const Stuff berg = Make(0xE8FFFF, 0x5CBCFF, 0x1C54C8,
                               {.gloss = .4f, .blur = .2f, .pattern = Cliffs, .other = bergSnow, .where = Capped});
static Thing Peak(V at, float wide, float high, float turn) {  // seven sides, each cut straight
    Thing t{.pitch = .2f, .cells = 2, .place = at, .shadow = .45f};
    t.body.Ball(berg, {}, 1.2f);
    for (int i = 0; i < 7; ++i) {
        // A greater steep brings the side closer to the axis at y 0: for a wide of .47 odd sides
        // reach .41 and even ones .52, so the peak is not quite regular.
        const float a = turn + i * 2 * pi / 7, steep = high / wide * (i & 1 ? 1.15f : .9f);
        // This distance makes the plane go through the point at height high above the middle, so
        // the seven sides meet in one tip whatever their steepness.
        Cut(t.body, {std::cos(a) * steep, 1, std::sin(a) * steep}, high / Length(steep, 1.f));
    }
    // Takes off that tip with a slightly tilted plane; the next cut makes a flat foot at y -.36.
    // The ball is just raw material: for the three sizes used, it is big enough that none of its
    // round surface is left.
    Cut(t.body, {.2f, 1, -.1f}, high * .86f);
    Cut(t.body, {0, -1, 0}, .36f);
    return t;
}
static Thing IcebergFace() {  // it looks about for what to freeze next
    Thing t{.pitch = .2f, .cells = 2, .shadow = .3f};
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        // The face is centred on x -.03, the place of the large peak, and lies in front of it;
        // moving that peak means moving the face.
        p.Egg(ink, {-.03f + d * .15f, -.26f, -.50f}, {.065f, .088f, .04f});
        p.Ball(white, {-.05f + d * .15f, -.225f, -.54f}, .028f);
        p.Egg(pink, {-.03f + d * .29f, -.385f, -.48f}, {.07f, .04f, .03f});
    }
    Path(p, ink, {{-.10f, -.385f, -.52f}, {-.03f, -.42f, -.52f}, {.04f, -.385f, -.52f}}, .022f);
    return t;
}
static Things Iceberg() {
    Thing snow{.pitch = .2f, .cells = 2, .shadow = .4f};
    for (int i = 0; i < 13; ++i) {
        // x goes from -1 to 1. The row of snow hangs lowest in the middle, -.81 against -.74 at
        // the ends, and runs along the flat feet of the peaks.
        const float x = (i - 6) / 6.f;
        snow.body.Ball(bergSnow, {x * .80f, -.74f - .07f * (1 - x * x), -.4f}, .105f + .025f * std::sin(i * 2.2f))
            .Melt(.05f);
    }
    // The two small peaks come before the large one, then the snow over their feet and the face
    // last.
    return {Thing{.cells = 2},
            Peak({.44f, -.34f, .10f}, .29f, .66f, .5f),
            Peak({-.50f, -.36f, .05f}, .26f, .46f, .9f),
            Peak({-.03f, -.34f, -.05f}, .47f, 1.20f, .25f),
            snow,
            IcebergFace()};
}

constexpr float ovenPitch = .22f;
static Thing Toaster() {
    Thing t{.pitch = ovenPitch, .cells = 2};
    Body& p = t.body;
    p.Box(coral, {0, -.22f, 0}, {.82f, .52f, .40f}, .24f);
    // The slot goes down to y .14 from the top of the body at .30. It is wider and deeper than the
    // toast, which has to fit in.
    p.Box(dark, {0, .40f, -.02f}, {.52f, .26f, .13f}, .03f).Carve();
    p.Box(steel, {0, -.72f, 0}, {.78f, .09f, .38f}, .07f);
    for (const float d : {-1.f, 1.f}) p.Disc(dark, {d * .58f, -.82f, -.10f}, .12f, .06f, .03f);
    p.Box(cream, {-.10f, -.24f, -.40f}, {.46f, .30f, .03f}, .028f);
    for (const float d : {-1.f, 1.f})
        p.Limb(coral, {-.10f + d * .10f, -.17f, -.43f}, {-.10f + d * .01f, -.36f, -.43f}, .115f, .03f)
            .Deep(.4f)
            .Melt(.02f);
    p.Disc(brass, {.56f, -.36f, -.41f}, .115f, .04f, .03f, facing);
    p.Limb(dark, {.56f, -.36f, -.46f}, {.62f, -.29f, -.46f}, .02f, .02f);
    p.Box(dark, {.56f, -.02f, -.40f}, {.025f, .15f, .04f}, .02f);
    p.Limb(white, {.50f, .07f, -.46f}, {.62f, .07f, -.46f}, .05f, .05f);
    return t;
}
static Thing Toast() {  // comes up with each hit
    Thing t{.pitch = ovenPitch, .cells = 2, .place = {0, .42f, 0}, .shadow = .35f};
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Disc(crust, {d * .21f, .12f, 0}, .24f, .09f, .05f, facing).Melt(.05f);
        p.Disc(cream, {d * .18f, .11f, -.05f}, .19f, .06f, .03f, facing);
    }
    p.Box(crust, {0, -.08f, 0}, {.38f, .24f, .09f}, .05f).Melt(.05f);
    p.Box(cream, {0, -.08f, -.05f}, {.32f, .24f, .06f}, .03f);
    // Takes off the lower end of the slice, up to y -.23 of its own. With its place at .42 that is
    // .19 on the toaster, inside the slot, so the bread seems to stick in it. ToastSlice flies
    // free and keeps its lower end.
    p.Box(dark, {0, -.56f, 0}, {1, .33f, 1}, .01f).Carve();
    return t;
}
static Thing ToastSlice() {  // as it flies off
    Thing t{.pitch = ovenPitch};
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) p.Disc(crust, {d * .17f, .16f, 0}, .21f, .085f, .05f, facing).Melt(.05f);
    p.Box(crust, {0, -.10f, 0}, {.33f, .28f, .085f}, .07f).Melt(.05f);
    for (const float d : {-1.f, 1.f}) p.Disc(cream, {d * .15f, .15f, -.05f}, .165f, .06f, .03f, facing).Melt(.04f);
    p.Box(cream, {0, -.10f, -.05f}, {.27f, .23f, .06f}, .05f).Melt(.04f);
    p.Box(gold, {.02f, .03f, -.125f}, {.105f, .085f, .03f}, .03f, {0, 0, .35f});
    return t;
}

constexpr float boxPitch = .62f;
// Holders, candles and flames are placed from here, so a change moves them together. Candles 1 to
// 4 form the far row from the left, 5 to 8 the near one: 5 is at x -.60, z -.34.
static V CandlePlace(int i) { return {-.60f + (i - 1) % 4 * .40f, -.10f, i < 5 ? .34f : -.34f}; }  // 1 to 8
static Thing CandleBox() {
    Thing t{.pitch = boxPitch, .cells = 2};
    Body& p = t.body;
    p.Box(walnut, {0, -.44f, 0}, {.93f, .17f, .68f}, .09f);
    p.Box(wood, {0, -.27f, 0}, {.96f, .07f, .71f}, .06f);
    p.Box(coral, {0, -.21f, 0}, {.84f, .05f, .59f}, .04f);
    for (int i = 1; i <= 8; ++i) p.Disc(brass, CandlePlace(i) + V{0, -.06f, 0}, .135f, .05f, .04f);
    p.Disc(cream, {0, -.36f, -.70f}, .10f, .04f, .03f, facing);
    return t;
}
static bool Twisted(V p) { return std::fmod(p.y * 6.5f + p.x * 3.2f + 20, 1.f) < .36f; }
// Makes a striped wax for a colour once and hands out the same one later. The new entry of the map
// is empty at first, which is the sign that it has yet to be made; should making it fail, it stays
// empty and the next call tries again.
static Stuff Wax(const std::string& colour) {
    static std::map<std::string, Stuff> known;
    Stuff& wax = known[colour];
    if (!wax) {
        // A copy, so that the lacquer that other things share doesn't get stripes. The finish is
        // replaced as a whole, so nothing of the old one remains.
        Tones dyed = *HueNamed(colour).lacquer;
        dyed.finish = {.gloss = .6f, .blur = .2f, .other = white, .where = Twisted};
        wax = Keep(dyed);
    }
    return wax;
}
static Thing BoxCandle(std::string colour, int i) {
    // The candle reaches from -.03 to .45 above its CandlePlace, so its foot is sunk in the
    // holder, whose top is at -.01.
    Thing t{.pitch = boxPitch, .place = CandlePlace(i) + V{0, .21f, 0}, .shadow = .4f};
    t.body.Disc(Wax(colour), {}, .088f, .24f, .03f);
    t.body.Limb(dark, {0, .24f, 0}, {0, .31f, 0}, .018f, .018f);
    return t;
}
static Thing BoxFlame(int i) {
    // The wick ends .52 above the CandlePlace and the flame begins at .53, so a longer candle
    // needs a higher flame.
    Thing t{.pitch = boxPitch, .place = CandlePlace(i) + V{0, .56f, 0}, .shadow = 0, .halo = 0xFFB040};
    t.body.Limb(flame, {0, -.03f, 0}, {.01f, .12f, 0}, .080f, .010f);
    return t;
}
static Things Candles(int lit) {
    constexpr const char* colours[] = {"blue", "yellow", "red", "green", "red", "green", "blue", "yellow"};
    Things all{CandleBox()};
    for (int i = 1; i <= 8; ++i) {
        // Box first, then the far row, then the near one, with a flame right after its candle. The
        // colours go by number; lit counts from 1, so 0 lights none.
        all.push_back(BoxCandle(colours[i - 1], i));
        if (i <= lit) all.push_back(BoxFlame(i));
    }
    return all;
}

// Three hits light its lamps, then it blows new bubbles.
constexpr float machinePitch = .2f;
static Thing BubbleMachine() {
    Thing t{.pitch = machinePitch, .cells = 2};
    Body& p = t.body;
    p.Box(violet, {0, -.42f, 0}, {.80f, .40f, .40f}, .20f);
    p.Box(palePurple, {0, -.40f, -.38f}, {.62f, .24f, .05f}, .04f);
    for (const float d : {-1.f, 1.f}) p.Disc(gold, {d * .56f, -.84f, -.05f}, .15f, .06f, .04f);
    p.Limb(steel, {-.28f, -.10f, 0}, {-.28f, .14f, 0}, .10f, .10f);  // the ring that is dipped
    // The film in the glass below has the same middle and turn as this ring and is .01 smaller.
    // Change both, or the film comes out of its ring.
    p.Ring(gold, {-.28f, .44f, 0}, .28f, .065f, {pi / 2, .35f, 0});
    p.Cone(teal, {.42f, .12f, 0}, .17f, .16f, .23f, .04f);
    p.Disc(film, {.42f, .26f, 0}, .20f, .03f, .02f);
    t.glass.Disc(film, {-.28f, .44f, 0}, .27f, .02f, .01f, {pi / 2, .35f, 0});
    return t;
}
static Thing MachineLamp(int i, bool isLit) {  // 1 to 3
    // The lamps stand at x -.36, 0 and .36, in front of the pale panel.
    Thing t{
        .pitch = machinePitch, .place = {-.72f + i * .36f, -.40f, -.45f}, .shadow = .3f, .halo = isLit ? 0xFFE070u : 0};
    t.body.Ball(isLit ? bulbOn : bulbOff, {}, .105f);
    t.body.Ring(brass, {0, 0, .02f}, .115f, .03f, facing);
    return t;
}
static Thing Blown(V at, float radius) {
    Thing t{.pitch = machinePitch, .place = at, .shadow = .2f};
    t.glass.Ball(film, {}, radius);
    return t;
}
static Things BubbleMachines(int lit) {
    Things all{BubbleMachine()};
    // Three lamps are there whatever lit is; it decides how many glow, from the left. The bubbles
    // don't depend on it.
    for (int i = 1; i <= 3; ++i) all.push_back(MachineLamp(i, i <= lit));
    return all +
           Things{Blown({.12f, .68f, -.1f}, .17f), Blown({.50f, .60f, -.1f}, .22f), Blown({.74f, .30f, -.1f}, .11f)};
}

// Each hit cuts it smaller, and takes a blossom.
static const Stuff hedge = Make(0xC8F468, 0x50B034, 0x10543C, {.gloss = .2f, .blur = .2f});
static Thing Bush(int stage) {
    Thing t{.pitch = .2f, .cells = 2};
    Body& p = t.body;
    // middle - high is -.80 at every stage, so cutting the bush lowers its top and leaves its
    // lower end in place. Stage 1 has a half height of .385 around -.415, stage 5 one of .805
    // around .005.
    const float wide = .33f + .105f * stage, high = .28f + .105f * stage, middle = -.80f + high;
    p.Limb(stalk, {0, -.90f, .05f}, {0, -.55f, .05f}, .13f, .10f);
    p.Egg(hedge, {0, middle, 0}, {wide * .86f, high * .86f, .36f});
    const int count = 16 + 13 * stage;
    const auto on = [&](float x, float y) {  // a place on the front of the crown
        // x and y count from the middle of the crown, with 1 at its edge. Further out the root
        // would be of a negative number; max makes it 0, which puts the place at the depth of the
        // edge.
        return V{x * wide * .86f, middle + y * high * .86f, -.34f * std::sqrt(std::max(0.f, 1 - x * x - y * y))};
    };
    for (int i = 0; i < count; ++i) {  // seeds of a sunflower lie as evenly
        // The root keeps the density equal from middle to edge, and 2.39996 is the golden angle,
        // so no rows form. A larger bush gets more balls, 29 at stage 1 and 81 at stage 5, and
        // stays as dense.
        const float far = std::sqrt((i + .5f) / count), a = i * 2.39996f;
        p.Ball(hedge, on(std::cos(a) * far, std::sin(a) * far), .115f + .022f * std::sin(i * 2.1f)).Melt(.012f);
    }
    const V blossoms[] = {{-.10f, -.12f, 0}, {.52f, .18f, 0}, {-.58f, .22f, 0}, {.12f, .62f, 0}, {.42f, -.52f, 0}};
    // Stage is also the number of blossoms, so it goes up to 5, the length of the list. They
    // vanish from its end: the one at the lower right goes first.
    for (int i = 0; i < stage; ++i) {
        // Brought forward by .12, about the radius of the leafy balls, which would otherwise
        // swallow the blossom.
        const V at = on(blossoms[i].x, blossoms[i].y) + V{0, 0, -.12f};
        for (int k = 0; k < 5; ++k) p.Ball(i & 1 ? white : pink, at + Way(pi / 2 + k * pi * .4f) * .088f, .068f);
        p.Ball(gold, at + V{0, 0, -.05f}, .052f);
    }
    return t;
}

// The full models come with their parts under names of their own, so a part can be shown without
// the rest, such as a door or a slice.
static const Model models[] = {
    {"safe",
     [](int locks) {
         // The locks lie on the door, so they come after it. With 0 locks the door is still shut.
         Things all{Safe(), SafeDoor()};
         for (int i = 1; i <= locks; ++i) all.push_back(SafeLock(i));
         return all;
     }},
    {"safe_open", Safe},
    {"safe_door", SafeDoor},
    {"safe_lock", SafeLock},
    {"cupboard",
     [] {
         return Things{Cupboard(), CupboardDoor(-1), CupboardDoor(1)};
     }},
    {"cupboard_open",
     [] {
         Things all{Cupboard()};
         for (int i = 1; i <= 10; ++i) all.push_back(Cup(i));
         return all;
     }},
    {"cupboard_empty", Cupboard},
    {"cupboard_door", [](int side) { return CupboardDoor(static_cast<float>(side)); }},
    {"cup", Cup},
    {"cake", Cake},
    {"cake_stand", CakeStand},
    {"cake_slice", SliceWithCandle},
    {"table", Dishes},
    {"bowl", Bowl},
    {"plate", Plate},
    {"iceberg", Iceberg},
    {"toaster",
     [] {
         return Things{Toaster(), Toast()};
     }},
    {"toaster_empty", Toaster},
    {"toast", Toast},
    {"toast_slice", ToastSlice},
    {"candle_box", Candles},
    {"candle_box_empty", CandleBox},
    {"box_candle", BoxCandle},
    {"bubble_machine", BubbleMachines},
    {"machine_lamp_lit", [](int i) { return MachineLamp(i, true); }},
    {"bush", Bush},
};
