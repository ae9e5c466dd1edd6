// Boxes, parcels and baskets, and what comes out of them.
#include "board/models/Pieces.h"
#include "board/models/Treasures.h"

using namespace toys;

// ---- Wooden and painted boxes ----

// They fill their cell, since they hide what is in it. What holds them shut comes off, hit by hit.
constexpr float cratePitch = .35f;
// Builds the box that the wooden and the painted ones share. Sizes are half extents, and the
// viewer is on the side of negative z, so what has the lowest z is in front.
static Thing Crate(Stuff planks = wood, Stuff frame = walnut, Stuff lid = wood) {
    Thing t{.pitch = cratePitch};
    Body& p = t.body;
    // The dark core is what is seen between the planks. These are .198 high and lie .204 apart, so
    // a narrow seam stays open between two of them, and their rounded edges widen it.
    p.Box(dark, {0, 0, .02f}, {.43f, .385f, .20f}, .03f);
    for (int i = 0; i < 4; ++i) p.Box(planks, {0, .306f - i * .204f, -.215f}, {.44f, .099f, .035f}, .03f);
    for (int i = 0; i < 3; ++i) p.Box(lid, {0, .40f, -.165f + i * .165f}, {.45f, .035f, .082f}, .03f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(frame, {d * .395f, 0, -.235f}, {.068f, .425f, .04f}, .03f);
        // The front of the corner posts is at -.235 - .04 = -.275, so the nails are sunk in it by
        // half.
        for (const float y : {-.33f, .33f}) p.Ball(brass, {d * .395f, y, -.275f}, .024f);
    }
    return t;
}
static Thing Board(float way) {  // 1 rises to the right, -1 falls
    // The crate's nails reach to about -.30. The board is .06 thick around -.33, so its back just
    // clears them.
    Thing t{.pitch = cratePitch, .place = {0, 0, -.33f}};
    const float turn = way * .42f;
    t.body.Box(walnut, {}, {.50f, .085f, .03f}, .025f, {0, 0, turn});
    // The nails follow the same angle as the board: .42 from its middle along it, where it is .50
    // long to each side.
    for (const float d : {-1.f, 1.f}) t.body.Ball(steel, Way(turn) * (d * .42f) + V{0, 0, -.03f}, .028f);
    return t;
}
static Thing Straps(bool isCrossed, Stuff stuff) {
    Thing t{.pitch = cratePitch, .shadow = .35f};
    t.body.Box(stuff, {0, 0, -.24f}, {.465f, .048f, .06f}, .03f);
    // The upright strap is deeper and reaches up to .04 + .43 = .47, past the lid's top at .435,
    // so it seems to go around the edge. The level one needs no such depth.
    if (isCrossed) t.body.Box(stuff, {0, .04f, -.20f}, {.048f, .43f, .10f}, .03f);
    return t;
}
static Things WoodenBox(int stage) {  // closed, nailed up with one board and with two, and strapped
    // The list goes from back to front, so the straps come before the boards. Stage 2 gives the
    // crate and the falling board, stage 3 adds the rising one, and from stage 4 on the straps lie
    // beneath both.
    Things all{Crate()};
    if (stage > 3) all.push_back(Straps(true, steel));
    if (stage > 1) all.push_back(Board(-1));
    if (stage > 2) all.push_back(Board(1));
    return all;
}

// These open only for their colour: it frames them, and its piece is on the front.
static Things PaintedBox(Stuff paint, int stage) {
    // Paper takes the place of the planks, as a pale ground for the sign, while posts and lid have
    // the paint. The two bars added next close the posts to a frame.
    Thing box = Crate(paper, paint, paint);
    for (const float y : {-.36f, .36f}) box.body.Box(paint, {0, y, -.235f}, {.44f, .068f, .04f}, .03f);
    // Stage 1 has no strap, stage 3 has two that cross, and other stages have the level one alone.
    return stage == 1 ? Things{box} : Things{box, Straps(stage == 3, brass)};
}
static Things ColourBox(std::string colour, int stage) {
    const Hue& hue = HueNamed(colour);
    // The sign is appended last and lies at -.3, level with the front of the straps, so that it is
    // not covered by them.
    return PaintedBox(hue.lacquer, stage) + Things{Sign(hue, {0, -.01f, -.3f}, .66f)};
}

// ---- Parcels and presents ----

// Around a parcel lie small ones in its colour.
static Things Wrapping(Stuff paint, Stuff ribbon) {
    Thing t{.pitch = .1f};
    t.body.Box(paint, {}, {.465f, .46f, .16f}, .10f);
    // Both ribbons are slightly larger than the parcel, .473 against .465 across and .468 against
    // .46 upwards, or they would vanish inside it. They also stand out in front, at -.175 against
    // -.16.
    t.body.Box(ribbon, {0, 0, -.005f}, {.473f, .10f, .17f}, .05f);
    t.body.Box(ribbon, {0, 0, -.005f}, {.10f, .468f, .17f}, .05f);
    return {t};
}
static Things ColourWrapping(std::string colour) {
    const Hue& hue = HueNamed(colour);
    return Wrapping(hue.pale, hue.lacquer) + Things{Sign(hue, {0, 0, -.2f}, .66f)};
}
// They hop into the box in the middle. When it is full, it is closed.
static const Stuff kraft = Make(0xFFDCAC, 0xE0AC6C, 0x94602C, {.gloss = .1f, .blur = .2f, .pattern = Speckle});
static const Stuff kraftShade = Make(0xB07A48, 0x85552E, 0x54311A, {.gloss = .05f, .blur = .2f});
// Carton, front, gifts and parcel share this pitch, since they are seen as one thing. The first
// three share the size too; with another in one of them, the gifts would no longer fit the box.
constexpr float parcelPitch = .5f, cartonSize = .82f;
static Thing Carton() {
    Thing t{.pitch = parcelPitch, .size = cartonSize};
    Body& p = t.body;
    p.Box(kraft, {0, -.06f, 0}, {.41f, .27f, .30f}, .035f);
    // Hollows out the box added just before. The cut starts at y 0 and goes on past the top edge
    // at .21, so it is open above; the walls stay .05 thick.
    p.Box(kraftShade, {0, .20f, 0}, {.36f, .2f, .25f}, .02f).Carve();
    for (const float d : {-1.f, 1.f}) {
        p.Box(kraft, {d * .47f, .25f, 0}, {.11f, .018f, .28f}, .015f, {0, 0, d * .5f});
        // The front flap (-1) is hinged at .27 and the back one at .21, and they tilt opposite
        // ways, so both lean outwards.
        p.Box(kraft, {0, .24f - d * .03f, d * .36f}, {.38f, .018f, .10f}, .015f, {d * -.5f, 0, 0});
    }
    return t;
}
static Thing CartonFront() {  // lies over what is in the box
    // Repeats the front wall of `Carton`: the same width and height, and from -.30 to -.25 in
    // depth, just where the hollow ends. Laid over the gifts, it makes them seem to stand inside.
    Thing t{.pitch = parcelPitch, .size = cartonSize, .shadow = .3f};
    t.body.Box(kraft, {0, -.06f, -.275f}, {.41f, .27f, .025f}, .02f);
    return t;
}
// `i` picks both the place and the paper, so a gift keeps its colour wherever it is drawn. The
// first two places are at the back and higher, the last two in front and lower, so that the back
// ones are seen above the others.
static Thing Gift(int i) {
    constexpr V places[] = {{-.15f, .24f, .10f}, {.15f, .24f, .10f}, {-.15f, .20f, -.10f}, {.15f, .20f, -.10f}};
    const Stuff papers[] = {sapphire, gold, apple, clover};
    Thing t{.pitch = parcelPitch, .place = Nth(places, i), .size = cartonSize, .shadow = .4f};
    Body& p = t.body;
    p.Box(Nth(papers, i), {}, {.135f, .13f, .115f}, .03f);
    // Each band is .006 larger than the gift in the two directions around which it runs, so it
    // lies on the paper.
    p.Box(white, {}, {.035f, .136f, .121f}, .02f);
    p.Box(white, {}, {.141f, .136f, .03f}, .02f);
    for (const float d : {-1.f, 1.f}) p.Ring(white, {d * .045f, .16f, -.02f}, .035f, .020f, {1.2f, 0, d * -.3f});
    return t;
}
static Thing Parcel() {
    // The box has the same measures as the carton's, but a size of 1.04 against .82: closed, it
    // appears larger than it did while it was being filled.
    Thing t{.pitch = parcelPitch, .size = 1.04f};
    Body& p = t.body;
    p.Box(kraft, {0, -.06f, 0}, {.41f, .27f, .30f}, .035f);
    p.Box(coral, {0, -.06f, 0}, {.075f, .278f, .308f}, .03f);
    p.Box(coral, {0, -.06f, 0}, {.418f, .278f, .07f}, .03f);
    for (const float d : {-1.f, 1.f}) {
        p.Ring(coral, {d * .15f, .26f, -.03f}, .10f, .05f, {1.2f, d * .2f, d * -.3f});
        // The ends of the bow start near the knot and come forward to -.26, over the top of the
        // box.
        p.Limb(coral, {0, .22f, -.05f}, {d * .16f, .22f, -.26f}, .045f, .045f);
    }
    p.Ball(coral, {0, .25f, -.05f}, .075f);
    return t;
}

// In a large present is a smaller one.
constexpr float presentPitch = .42f;
static const Stuff wrappings[] = {
    Make(0xD0FFF0, 0x50D4C0, 0x0C6C80, {.gloss = .5f, .blur = .2f, .other = white, .where = Spots}),
    Make(0xFFE0A0, 0xFFA83C, 0xB04C10, {.gloss = .5f, .blur = .2f, .other = white, .where = Spots}),
    Make(0xE8C4FF, 0xA868F0, 0x4C1CA0, {.gloss = .5f, .blur = .2f, .other = white, .where = Spots})};
// The stage sets paper, ribbon and size together, so that what comes out is plainly another
// present. Sizes are .88, .97 and 1.06 for stages 1 to 3.
static Things Present(int stage) {
    const Stuff paint = Nth(wrappings, stage), ribbon = stage == 2 ? red : stage == 3 ? gold : coral;
    const float size = .79f + .09f * stage;
    // Box and lid are two things, so that they can part. They need the same pitch and size to fit:
    // the lid reaches down to .025, the box up to .08, and the lid is .05 wider on either side.
    Thing box{.pitch = presentPitch, .size = size}, lid{.pitch = presentPitch, .size = size, .shadow = .4f};
    Body &p = box.body, &q = lid.body;
    p.Box(paint, {0, -.16f, 0}, {.34f, .24f, .27f}, .035f);
    // The box gets the upright band alone; the one that runs across is on the lid.
    p.Box(ribbon, {0, -.16f, 0}, {.075f, .246f, .276f}, .03f);
    q.Box(paint, {0, .10f, 0}, {.39f, .075f, .32f}, .035f);
    q.Box(ribbon, {0, .10f, 0}, {.075f, .082f, .327f}, .03f);
    q.Box(ribbon, {0, .10f, 0}, {.397f, .082f, .07f}, .03f);
    for (const float d : {-1.f, 1.f}) {
        q.Ring(ribbon, {d * .155f, .27f, -.02f}, .095f, .058f, {1.3f, d * .3f, d * -.2f});
        q.Limb(ribbon, {0, .20f, -.08f}, {d * .20f, .16f, -.28f}, .045f, .05f);
    }
    q.Ball(ribbon, {0, .24f, -.04f}, .08f);
    return {box, lid};
}

// ---- Jewellery ----

static const Stuff velvet = Make(0xFF90D8, 0xC42C94, 0x5C0858, {.gloss = .3f, .blur = .2f});
constexpr float jewelPitch = .38f;
// Placed by the measures of the open jewel box, whose upper edge is at -.20 + .17 = -.03. Most of
// it lies just above that.
static Thing Jewels() {
    Thing t{.pitch = jewelPitch, .shadow = .3f};
    Body& p = t.body;
    for (int i = 0; i < 9; ++i) p.Ball(white, {-.27f + i * .055f, -.03f + .075f * std::sin(i * .8f), -.13f}, .048f);
    p.Ring(gold, {.20f, .05f, -.08f}, .085f, .03f, facing);
    p.Ball(apple, {.20f, .165f, -.09f}, .06f);
    p.Ball(teal, {-.16f, .10f, .0f}, .085f);
    p.Ball(gold, {.02f, .08f, .02f}, .075f);
    // This string hangs over the front of the box, which is at -.26. The sine makes it sag: the
    // pearl at i = 3 is lowest, at about -.18, while the first is at -.08.
    for (int i = 0; i < 7; ++i) p.Ball(white, {-.23f + i * .05f, -.08f - .10f * std::sin(i * .52f), -.29f}, .04f);
    return t;
}
// Stage 1 is the open box with its jewels; any other stage is the closed one.
static Things JewelBox(int stage) {
    const bool isOpen = stage == 1;
    Thing t{.pitch = jewelPitch, .size = .98f}, lid{.pitch = jewelPitch, .size = .98f, .shadow = .3f};
    Body &p = t.body, &q = lid.body;
    p.Box(velvet, {0, -.20f, 0}, {.40f, .17f, .26f}, .05f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(brass, {d * .36f, -.20f, 0}, {.055f, .177f, .267f}, .035f);
        p.Ball(brass, {d * .34f, -.37f, -.20f}, .055f);
    }
    if (isOpen) {
        // The cut goes down to -.10 and the box ends at -.03, so the hollow is .07 deep. It has to
        // follow the velvet and brass it cuts into.
        p.Box(dark, {0, 0, 0}, {.34f, .10f, .21f}, .03f).Carve();
        q.Box(velvet, {0, .17f, .27f}, {.40f, .20f, .06f}, .05f, {-.15f, 0, 0});
        q.Box(palePearl, {0, .18f, .22f}, {.32f, .14f, .04f}, .035f, {-.15f, 0, 0});
        // The opened lid stands behind the box and so comes first in the list; the jewels come
        // last, since they hang over the edge.
        return {lid, t, Jewels()};
    }
    // The closed lid is a disc laid on its side: the turn by pi / 2 makes its axis run across the
    // box. Its middle is level with the box's edge, so the upper half shows as a vault and the
    // lower is sunk.
    q.Disc(velvet, {0, -.03f, 0}, .265f, .405f, .05f, {0, 0, pi / 2});
    for (const float d : {-1.f, 1.f}) q.Disc(brass, {d * .36f, -.03f, 0}, .272f, .055f, .03f, {0, 0, pi / 2});
    q.Box(brass, {0, -.03f, -.26f}, {.41f, .032f, .03f}, .025f);
    // Two limbs that taper to one common point make the heart of the clasp.
    for (const float d : {-1.f, 1.f}) q.Limb(teal, {d * .05f, 0, -.31f}, {0, -.09f, -.31f}, .062f, .02f).Melt(.02f);
    return {t, lid};
}

// ---- Baskets and toys ----

// Each basket holds one of the things to bring down, and shows it on its front until it is open.
static float Weave(V p) {
    // The angle is 0 at the front and its seam is at the back. 5.1 fields to a radian make about
    // 32 around, an even number, so that the chequers still alternate across the seam. Adding 40
    // keeps the numbers positive.
    const int around = static_cast<int>(std::floor(std::atan2(p.x, -p.z) * 5.1f + 40)),
              down = static_cast<int>(std::floor(p.y * 14 + 40));
    // Neighbours around or above differ by one in the sum, so its lowest bit changes from field to
    // field.
    return (around + down) & 1 ? -.14f : .06f;
}
static const Stuff wicker = Make(0xFFDC98, 0xE0A04C, 0x84481C, {.gloss = .2f, .blur = .2f, .pattern = Weave});
// Stage 2 is the covered basket with its fruit shown small on the front. Any other stage is open,
// with the fruit larger and rising from the middle.
static Things Basket(Stuff napkin, const Thing& fruit, int stage) {
    constexpr float pitch = .38f;
    Thing t{.pitch = pitch}, handle{.pitch = pitch, .shadow = .3f}, front{.pitch = pitch, .shadow = 0};
    Body& p = t.body;
    p.Cone(wicker, {0, -.24f, 0}, .30f, .16f, .36f, .05f);
    p.Ring(wicker, {0, -.08f, 0}, .355f, .055f);
    for (const float d : {-1.f, 0.f, 1.f}) {  // corners of a napkin hang over the edge
        // The direction outwards in the level plane: 0 points to the viewer, and the other two are
        // about 54 degrees to either side.
        const V out{std::sin(d * .95f), 0, -std::cos(d * .95f)};
        p.Limb(napkin, out * .33f + V{0, -.05f, 0}, out * .385f + V{0, -.23f, 0}, .125f, .012f).Deep(.95f);
    }
    for (int i = 0; i < 12; ++i) {
        // Points on half an ellipse, from the right edge (k = 0) over the top at -.06 + .44 = .38
        // (k = 6) to the left edge (k = 12). Segments share their end points, so the handle has no
        // gaps.
        const auto bow = [](int k) { return V{std::cos(k * pi / 12) * .36f, -.06f + std::sin(k * pi / 12) * .44f, 0}; };
        handle.body.Limb(wicker, bow(i), bow(i + 1), .042f, .042f);
    }
    if (stage == 2) {
        p.Egg(napkin, {0, -.05f, 0}, {.345f, .13f, .33f}).Melt(.03f);
        return {t, handle, Small(fruit, {0, -.19f, -.42f}, .50f)};
    }
    p.Disc(dark, {0, -.05f, 0}, .31f, .04f, .02f);
    // The front starts as a copy of the basket, dark opening included, so it must be taken after
    // these are built. The cut then removes what lies behind .42 - .5 = -.08, and the strip left
    // in front hides the lower part of the fruit.
    front.body = p;  // the edge lies over what comes out
    front.body.Box(dark, {0, .3f, .42f}, {1, 1, .5f}, .01f).Carve();
    return {t, handle, Small(fruit, {0, .10f, -.08f}, .68f), front};
}

constexpr const char* toyNames[] = {"duck", "bear", "ball", "brick", "windmill"};  // as they are put in
// Builds a toy about its own middle and puts it at the place that belongs to its name.
static Thing Toy(std::string name) {
    constexpr V places[] = {{-.22f, .13f, 0}, {.20f, .13f, 0}, {-.01f, .19f, 0}, {-.33f, .23f, 0}, {.31f, .21f, 0}};
    // A name that is not in the list gives the index past its end, 5. The remainder makes that 0,
    // so it takes the duck's place, and the last branch below gives it the windmill's shape.
    const auto kind = std::find(std::begin(toyNames), std::end(toyNames), name) - std::begin(toyNames);
    Thing t{.place = places[kind % std::size(places)], .shadow = .4f};
    Body& p = t.body;
    if (name == "duck") {
        p.Egg(gold, {-.03f, -.08f, 0}, {.15f, .11f, .10f});
        p.Ball(gold, {.04f, .06f, 0}, .10f).Melt(.02f);
        p.Limb(orange, {.12f, .05f, -.02f}, {.18f, .04f, -.02f}, .035f, .025f);
        p.Ball(black, {.07f, .09f, -.09f}, .02f);
    } else if (name == "bear") {
        for (const float d : {-1.f, 1.f}) p.Ball(toffee, {d * .10f, .11f, .01f}, .052f);
        p.Ball(toffee, {0, 0, 0}, .14f);
        p.Egg(cream, {0, -.04f, -.11f}, {.06f, .048f, .05f});
        for (const float d : {-1.f, 1.f}) p.Ball(black, {d * .055f, .03f, -.125f}, .02f);
        p.Ball(black, {0, -.02f, -.16f}, .02f);
    } else if (name == "ball") {
        const V place = t.place;
        // The whole thing is replaced here, not just its body, so its place has to be handed on.
        t = Small(BeachBall(), place, .35f, .4f);
    } else if (name == "brick") {
        p.Box(apple, {}, {.115f, .115f, .10f}, .03f, {-.3f, .5f, .25f});
    } else {
        p.Limb(cream, {0, -.20f, .02f}, {0, .04f, .02f}, .022f, .022f);
        // A sail starts at .4 and ends at .1 radians within its quarter, which sets it askew as if
        // it turned. Odd ones are violet, even ones mint.
        for (int i = 0; i < 4; ++i)
            p.Limb(i & 1 ? violet : mint, V{0, .05f, 0} + Way(.4f + i * pi / 2) * .03f,
                   V{0, .05f, 0} + Way(.1f + i * pi / 2) * .15f, .03f, .06f)
                .Deep(.5f);
        p.Ball(gold, {0, .05f, -.05f}, .03f);
    }
    return t;
}
// `toys` says how many are in the box. With 0 there are just the back and the front.
static Things ToyBox(int toys) {
    Thing back{.pitch = .3f}, front{.pitch = .3f, .shadow = .3f};
    back.body.Box(teal, {0, -.04f, .17f}, {.43f, .15f, .05f}, .04f);
    back.body.Box(dark, {0, -.10f, .02f}, {.40f, .13f, .16f}, .02f);
    Body& p = front.body;
    p.Box(teal, {0, -.21f, -.17f}, {.44f, .205f, .05f}, .04f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(teal, {d * .415f, -.21f, .0f}, {.04f, .205f, .20f}, .035f);
        p.Ball(orange, {d * .36f, -.42f, -.17f}, .055f);
    }
    p.Disc(cream, {0, -.21f, -.22f}, .14f, .02f, .02f, facing);
    StarShape(p, orange, {0, -.21f, -.25f}, .085f, .05f, .02f);
    Things all{back};
    // Counts down, so that the toy put in first is drawn last and lies before the later ones. The
    // front follows after all of them and hides their lower ends.
    for (int i = toys; i > 0; --i) all.push_back(Toy(Nth(toyNames, i)));
    all.push_back(front);
    return all;
}

static Things CardBag() {
    Thing back{.pitch = .1f}, front{.pitch = .1f, .shadow = .35f};
    const Stuff paints[] = {teal, gold, coral};
    for (int i = 0; i < 3; ++i) {
        const float turn = .35f - i * .35f;
        // The cards fan out from one common foot: each has its middle .24 from there along its own
        // upright, which is tilted by the same `turn` as the card. They go from left to right,
        // each .03 nearer than the one before.
        const V up = Way(pi / 2 + turn), at = V{0, -.02f, .08f - i * .03f} + up * .24f;
        back.body.Box(white, at, {.15f, .20f, .012f}, .011f, {0, 0, turn});
        back.body.Box(paints[i], at + V{0, 0, -.01f}, {.115f, .165f, .012f}, .011f, {0, 0, turn});
    }
    Body& p = front.body;
    p.Box(palePearl, {0, -.17f, 0}, {.40f, .25f, .08f}, .05f);
    // Two limbs that meet at the middle of the bag draw the fold of a flap.
    for (const float d : {-1.f, 1.f}) p.Limb(violet, {d * .36f, .04f, -.07f}, {0, -.17f, -.09f}, .030f, .030f);
    for (const float d : {-1.f, 1.f})
        p.Limb(red, {d * .055f, -.13f, -.12f}, {d * .004f, -.25f, -.12f}, .075f, .02f).Melt(.02f);
    return {back, front};
}

static const Model models[] = {
    {"wooden_box", WoodenBox},
    {"board", [] { return Board(1); }},
    {"painted_box", PaintedBox},
    {"colour_box", ColourBox},
    {"wrapping", [] { return Wrapping(paper, coral); }},
    {"colour_wrapping", ColourWrapping},
    {"carton", Carton},
    {"carton_front", CartonFront},
    {"gift", Gift},
    {"parcel", Parcel},
    {"present", Present},
    {"jewel_box", JewelBox},
    {"jewels", Jewels},
    {"cherry_basket", [](int stage) { return Basket(coral, Cherries(), stage); }},
    {"acorn_basket", [](int stage) { return Basket(paleGreen, Acorn(), stage); }},
    {"key_basket", [](int stage) { return Basket(teal, Key(), stage); }},
    {"toy_box", ToyBox},
    {"toy", Toy},
    {"card_bag", CardBag},
};
