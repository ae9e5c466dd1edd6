// Small things of the household that stand in a cell.
#include "board/models/Pieces.h"

using namespace toys;

// Stage 2 gives the whole jar with its label; other stages give the cracked one. The jam keeps its
// foot at -.40 in both: -.12 - .28 when full, -.20 - .20 when cracked, so just the level sinks,
// from .16 to 0.
static Thing Jar(int stage) {
    Thing t{.pitch = .30f};
    t.glass.Disc(glass, {0, -.11f, 0}, .345f, .33f, .13f);
    t.glass.Disc(glass, {0, .20f, 0}, .25f, .10f, .02f).Melt(.05f);
    Body& p = t.body;
    if (stage == 2) {
        p.Disc(jam, {0, -.12f, 0}, .315f, .28f, .11f);
        p.Box(cream, {0, -.13f, -.335f}, {.17f, .12f, .03f}, .02f);
        p.Ball(red, {0, -.13f, -.36f}, .055f);
    } else {
        p.Disc(jam, {0, -.20f, 0}, .315f, .20f, .11f);
        Crack(p, white, {.06f, -.02f, -.36f}, .22f, .3f);
        // The jam that runs from the crack ends at y -.40, inside the flat puddle at -.42, so the
        // two join.
        p.Limb(jam, {.26f, .02f, -.30f}, {.28f, -.40f, -.30f}, .045f, .045f);
        p.Egg(jam, {.20f, -.42f, -.30f}, {.20f, .035f, .12f});
    }
    return t;
}
static Thing Lid() {
    Thing t{.pitch = .30f};
    t.body.Disc(cloth, {0, .335f, 0}, .30f, .055f, .05f);
    // Fourteen steps of pi / 7 make a full turn. Each fold runs from radius .26 down and out to
    // .34, which makes the cloth flare below the lid; the twine at y .275 lies across the folds.
    for (int i = 0; i < 14; ++i) {
        const V out{std::cos(i * pi / 7), 0, std::sin(i * pi / 7)};
        t.body.Limb(cloth, out * .26f + V{0, .31f, 0}, out * .34f + V{0, .20f, 0}, .06f, .06f).Melt(.03f);
    }
    t.body.Ring(twine, {0, .275f, 0}, .325f, .022f);
    return t;
}

// Light is a matter of two values that have to change together: the stuff of the glass and the
// halo, where 0 stands for none.
static Thing Bulb(bool isOn) {
    Thing t{.halo = isOn ? 0xFFE070u : 0};
    Body& p = t.body;
    const Stuff stuff = isOn ? bulbOn : bulbOff;
    p.Ball(stuff, {0, .10f, 0}, .32f);
    p.Limb(stuff, {0, .05f, 0}, {0, -.19f, 0}, .20f, .135f).Melt(.05f);
    // The turns of the screw are .07 apart, twice their half height of .035, so they touch without
    // a gap. They narrow on the way down: .15, .138, .126.
    for (int i = 0; i < 3; ++i) p.Disc(steel, {0, -.265f - i * .07f, 0}, .15f - i * .012f, .035f, .034f);
    p.Ball(dark, {0, -.44f, 0}, .07f);
    return t;
}

// Pot, Bud and Bloom are separate things laid over each other, so pitch and size must stay equal
// in the three. The stem ends at y .20, where the bud starts and the bloom has its middle close
// by.
static Thing Pot() {
    Thing t{.pitch = .25f, .size = 1.07f};
    Body& p = t.body;
    p.Cone(clay, {0, -.27f, 0}, .19f, .17f, .25f, .04f);
    p.Disc(clay, {0, -.11f, 0}, .29f, .055f, .04f);
    p.Disc(dark, {0, -.05f, 0}, .23f, .02f, .01f);
    p.Limb(leaf, {0, -.08f, 0}, {0, .20f, 0}, .03f, .03f);
    Leaf(p, {0, -.04f, -.10f}, .34f, .45f);
    // An angle of pi - .45 is the mirror image of .45, so the second leaf points to the other side
    // at the same slope.
    Leaf(p, {0, -.04f, -.10f}, .34f, pi - .45f);
    return t;
}
static Thing Bud() {
    Thing t{.pitch = .25f, .size = 1.07f};
    Body& p = t.body;
    p.Limb(violet, {0, .20f, -.05f}, {0, .40f, -.05f}, .13f, .03f);
    for (const float d : {-1.f, 1.f}) p.Limb(violet, {d * .05f, .20f, -.09f}, {d * .085f, .37f, -.09f}, .095f, .02f);
    for (const float d : {-1.f, 0.f, 1.f}) p.Limb(leaf, {d * .06f, .12f, -.10f}, {d * .13f, .24f, -.15f}, .06f, .01f);
    return t;
}
static Thing Bloom() {
    Thing t{.pitch = .25f, .size = 1.07f};
    const V middle{0, .17f, -.14f};
    for (int i = 0; i < 6; ++i) {
        // Odd petals lie .02 further back than even ones. Neighbours overlap, and at equal depth
        // they would run into one flat shape.
        const V way = Way(pi / 2 + i * pi / 3), behind{0, 0, i & 1 ? .02f : 0};
        t.body.Limb(violet, middle + way * .20f + behind, middle + way * .06f + behind, .125f, .05f).Deep(.5f);
    }
    t.body.Egg(gold, middle + V{0, 0, -.04f}, {.095f, .095f, .07f});
    return t;
}

static Thing Hole() {
    Thing t{.pitch = .2f};
    Body& p = t.body;
    p.Box(cream, {0, 0, .05f}, {.46f, .44f, .12f}, .05f);
    p.Box(wood, {0, -.36f, -.03f}, {.475f, .09f, .15f}, .04f);
    p.Box(wood, {0, .42f, -.03f}, {.475f, .05f, .15f}, .04f);
    p.Disc(walnut, {0, -.02f, -.08f}, .31f, .03f, .03f, facing);
    p.Box(walnut, {0, -.22f, -.08f}, {.31f, .21f, .03f}, .03f);
    // Disc and box together carve an arch. The box ends at -.24 + .22 = -.02, the middle of the
    // disc, where the disc is as wide as the box, so the round top goes over into straight sides.
    // The walnut behind them is .065 wider and is left standing as a frame.
    p.Disc(dark, {0, -.02f, -.10f}, .245f, .16f, .01f, facing).Carve();
    p.Box(dark, {0, -.24f, -.10f}, {.245f, .22f, .16f}, .01f).Carve();
    return t;
}
// The eyes are a thing apart from the mouse, so that they can also be had alone. They fit its face
// only while pitch and coordinates agree with those of Mouse, and they cast no shadow on it.
static Thing MouseEyes() {
    Thing t{.pitch = .2f, .shadow = 0};
    for (const float d : {-1.f, 1.f}) t.body.Egg(black, {d * .10f, -.05f, -.255f}, {.034f, .045f, .03f});
    return t;
}
static Thing Mouse() {
    Thing t{.pitch = .2f};
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Disc(fur, {d * .20f, .14f, -.08f}, .135f, .03f, .03f, facing);
        p.Disc(rose, {d * .20f, .135f, -.10f}, .09f, .025f, .02f, facing);
    }
    p.Egg(fur, {0, -.12f, -.12f}, {.225f, .20f, .16f});
    p.Egg(fur, {0, -.17f, -.25f}, {.11f, .085f, .10f}).Melt(.05f);
    p.Ball(rose, {0, -.145f, -.35f}, .04f);
    for (const float d : {-1.f, 1.f}) p.Egg(rose, {d * .13f, -.32f, -.22f}, {.065f, .05f, .06f});
    return t;
}

static Thing Tyre(float y = 0) {
    Thing t{.pitch = .72f, .place = {0, y, 0}, .size = .97f};
    Body& p = t.body;
    p.Ring(rubber, {}, .285f, .135f);
    for (int i = 0; i < 16; ++i) {
        const float a = i * pi / 8;
        // Sixteen blocks, pi / 8 apart, go once around. Each is turned by -a about the upright
        // axis, because a grows from x towards z and the block has to point outwards at its own
        // place.
        p.Box(rubber, {std::cos(a) * .40f, 0, std::sin(a) * .40f}, {.035f, .10f, .042f}, .02f, {0, -a, 0});
    }
    p.Ring(cream, {0, .105f, 0}, .265f, .040f);
    p.Ring(coral, {0, .03f, 0}, .165f, .035f);
    return t;
}
static Things Tyres(int count) { return count == 1 ? Things{Tyre()} : Things{Thing{}, Tyre(-.14f), Tyre(.10f)}; }

// Paper lanterns, to tell them from bulbs. A lit one waits for the others on its string.
static float Ribs(V p) { return std::fabs(std::fmod(p.y * 11 + 20, 1.f) - .5f) < .12f ? -.22f : 0; }
// Unlit and lit paper share the ribs, which come 11 to a unit of height. The 20 added in Ribs
// keeps the argument of fmod positive below the middle: y -.23 gives 17.47, whose fraction .47 is
// near .5 and so on a dark rib.
static const Stuff lanternOff = Make(0xE0A8B8, 0xA85C84, 0x54285C, {.gloss = .3f, .blur = .2f, .pattern = Ribs});
static const Stuff lanternOn =
    Make(0xFFFBC8, 0xFFB838, 0xF45018, {.gloss = .3f, .blur = .2f, .glow = .85f, .pattern = Ribs});
static Thing Lantern(bool isLit) {
    Thing t{.pitch = .12f, .halo = isLit ? 0xFFD060u : 0};
    Body& p = t.body;
    p.Egg(isLit ? lanternOn : lanternOff, {0, .02f, 0}, {.37f, .30f, .37f});
    for (const float d : {-1.f, 1.f}) p.Disc(brass, {0, .02f + d * .29f, 0}, .17f, .035f, .025f);
    p.Ring(brass, {0, .385f, 0}, .055f, .022f, facing);
    p.Ball(red, {0, -.32f, 0}, .05f);
    for (const float d : {-1.f, 0.f, 1.f}) p.Limb(red, {0, -.33f, 0}, {d * .05f, -.45f, 0}, .03f, .025f);
    return t;
}

// A tower loses its rings from above.
static Thing TowerFoot() {
    Thing t{.pitch = .32f};
    t.body.Disc(wood, {0, -.375f, 0}, .40f, .045f, .04f);
    t.body.Limb(woodUp, {0, -.34f, 0}, {0, .33f, 0}, .055f, .055f);
    t.body.Ball(red, {0, .38f, 0}, .085f);
    return t;
}
// With i from 1 to 3 the rings sit at y -.235, -.04 and .155, with radii .275, .21 and .145. The
// hole of the smallest is .145 - .108 = .037, narrower than the pole of .055, so no gap shows
// around it. Nth throws for other numbers.
static Thing TowerRing(int i) {  // 1: the lowest
    const Stuff lacquer[] = {teal, gold, coral};
    Thing t{.pitch = .32f, .place = {0, -.43f + i * .195f, 0}, .shadow = .3f};
    t.body.Ring(Nth(lacquer, i), {}, .34f - i * .065f, .108f);
    return t;
}
// Rings are added from the lowest up, so a count one smaller lacks the top one. 0 gives the bare
// foot, and 4 throws in TowerRing.
static Things Tower(int rings) {
    Things all{TowerFoot()};
    for (int i = 1; i <= rings; ++i) all.push_back(TowerRing(i));
    return all;
}

static Thing Phone(Stuff lacquer) {
    Thing t{.pitch = .3f, .size = .9f};
    Body& p = t.body;
    p.Cone(lacquer, {0, -.19f, 0}, .43f, .21f, .20f, .07f).Deep(.62f);
    for (const float d : {-1.f, 1.f}) p.Limb(lacquer, {d * .15f, .02f, 0}, {d * .17f, .13f, 0}, .05f, .05f).Melt(.03f);
    // The dial leans back by .5 from facing the viewer. The dots below must lie in the same slope:
    // their z changes by .055 where y changes by .10, which is about the tangent of .5. Change the
    // angle and those two factors together.
    p.Disc(white, {0, -.17f, -.215f}, .17f, .03f, .03f, {pi / 2 + .5f, 0, 0});
    for (int i = 0; i < 8; ++i) {
        const V way = Way(i * pi / 4);
        p.Ball(ink, {way.x * .115f, -.17f + way.y * .10f, -.245f + way.y * .055f}, .024f);
    }
    p.Ball(brass, {0, -.17f, -.245f}, .05f);
    return t;
}
static Thing Receiver(Stuff lacquer, bool isRinging) {  // it jumps while the phone rings
    Thing t{.pitch = .3f, .place = {0, isRinging ? .29f : .165f, 0}, .size = .9f, .shadow = .4f};
    const float turn = isRinging ? .22f : 0;
    // The whole receiver is built from these two directions, so a turn tilts the grip and both
    // ends as one piece. Ringing lifts it from .165 to .29 and turns it by .22.
    const V side = Way(turn), down = Way(turn - pi / 2);
    t.body.Limb(lacquer, side * -.30f, side * .30f, .070f, .070f);
    for (const float d : {-1.f, 1.f})
        t.body.Limb(lacquer, side * (d * .32f), side * (d * .35f) + down * .07f, .105f, .115f).Melt(.04f);
    return t;
}
static Thing Ringing() {
    Thing t{.shadow = .3f};
    for (const float d : {-1.f, 1.f})
        for (int i = 0; i < 3; ++i) {
            // Three strokes on either side, at angles .15, .57 and .99; d mirrors them to the
            // left.
            const V way{d * std::cos(.15f + i * .42f), std::sin(.15f + i * .42f), 0};
            t.body.Limb(gold, V{0, -.02f, 0} + way * .40f, V{0, -.02f, 0} + way * .47f, .026f, .026f);
        }
    return t;
}

// A tin first needs a direct hit, which rolls its lid up.
constexpr float tinPitch = .85f;
// The fish are laid into the tin as things of their own, so Tin and Fish share tinPitch. A closed
// tin gets a flat lid with a ring to pull and returns early; the rest is for the open one.
static Thing Tin(bool isOpen) {
    Thing t{.pitch = tinPitch};
    Body& p = t.body;
    p.Disc(coral, {0, -.05f, 0}, .455f, .13f, .05f).Deep(.80f);
    p.Ring(steel, {0, .07f, 0}, .43f, .035f).Deep(.80f);
    if (!isOpen) {
        p.Disc(steel, {0, .065f, 0}, .42f, .02f, .018f).Deep(.80f);
        p.Ring(brass, {.30f, .12f, -.02f}, .07f, .026f);
        return t;
    }
    // Hollows the tin down to y -.04 and leaves a wall of .06, since its outer radius is .455. The
    // next line lays a disc on its side along the far edge, as the rolled up lid.
    p.Disc(dark, {0, .12f, 0}, .395f, .16f, .02f).Deep(.78f).Carve();
    p.Disc(steel, {0, .17f, .27f}, .085f, .33f, .03f, {0, 0, pi / 2});
    return t;
}
static const Stuff fishSkin = Make(0xD8F4FF, 0x58A8E8, 0x1C4890);
static Thing Fish(V at, float turn, Stuff skin = fishSkin) {
    Thing t{.pitch = tinPitch, .place = at, .shadow = .3f};
    Body& p = t.body;
    // Turns a place on the fish, with x along its body, into one in the tin. Tail and eye go
    // through it, while the egg is turned by the same angle with its sign changed; a new part must
    // use one of the two, or it stays behind when the fish turns.
    const auto way = [&](float x, float z) {
        return V{x * std::cos(turn) - z * std::sin(turn), 0, x * std::sin(turn) + z * std::cos(turn)};
    };
    p.Egg(skin, {}, {.22f, .06f, .105f}, {0, -turn, 0});
    for (const float d : {-1.f, 1.f}) p.Limb(skin, way(.17f, 0), way(.30f, d * .10f), .045f, .035f).Melt(.03f);
    p.Ball(white, way(-.13f, .035f) + V{0, .05f, 0}, .036f);
    p.Ball(black, way(-.135f, .035f) + V{0, .08f, 0}, .02f);
    return t;
}
static Things FishTin(int stage) {
    // Stage 2 is the closed tin with a fish on top at y .12. Other stages show two fish inside,
    // lower and turned slightly against each other.
    if (stage == 2) return {Tin(false), Fish({-.07f, .12f, 0}, 0)};
    return {Tin(true), Fish({-.02f, .05f, .09f}, .08f), Fish({.02f, .07f, -.12f}, -.08f, teal)};
}

static const Stuff bagCloth =
    Make(0xFF9CC0, 0xF04C8C, 0x981050, {.gloss = .25f, .blur = .2f, .other = white, .where = Spots});
static Thing JamBag(int stage) {  // it leaks, and sags, until it bursts
    Thing t{.pitch = .15f};
    Body& p = t.body;
    // Fullness scales the heights of the bag but not its widths, so it sags rather than shrinks.
    const float full = stage == 3 ? 1 : stage == 2 ? .93f : .84f;
    p.Egg(bagCloth, {0, -.14f, 0}, {.37f, .30f * full, .28f});
    p.Egg(bagCloth, {0, -.25f, 0}, {.40f, .20f * full, .30f}).Melt(.08f);
    // The neck sinks with the bag: .16 at stage 3, about .11 at stage 2 and .05 at stage 1. Folds,
    // cord and bow are placed from it and follow.
    const float neck = .16f - (1 - full) * .7f;
    p.Limb(bagCloth, {0, neck - .10f, 0}, {0, neck + .04f, 0}, .20f, .09f).Melt(.08f);
    for (int i = -2; i <= 2; ++i)
        p.Limb(bagCloth, {i * .02f, neck + .06f, 0}, {i * .10f, neck + .20f - .015f * i * i, 0}, .055f, .065f)
            .Melt(.02f);
    p.Ring(hemp, {0, neck + .055f, 0}, .085f, .04f);
    for (const float d : {-1.f, 1.f}) p.Ring(hemp, {d * .09f, neck + .04f, -.13f}, .055f, .026f, {pi / 2, 0, d * .4f});
    const auto leak = [&](float x, float y, float length) {
        p.Egg(jam, {x, y, -.27f}, {.085f, .07f, .06f});
        p.Limb(jam, {x, y, -.29f}, {x, y - length, -.31f}, .05f, .058f).Melt(.03f);
    };
    // Leaks add up as the stage falls: none at 3, one at 2, three and a puddle at 1.
    if (stage < 3) leak(-.13f, -.09f, .20f);
    if (stage < 2) {
        leak(.12f, -.13f, .16f);
        leak(.26f, -.20f, .12f);
        p.Egg(jam, {0, -.43f, -.20f}, {.44f, .045f, .22f});
    }
    return t;
}

static const Stuff felt = Make(0x8C78C0, 0x3C2C6C, 0x140C30, {.gloss = .5f, .blur = .2f});
constexpr float hatPitch = .42f;
// The closed hat is the open one upside down: the wide end of the cone and the brim go from the
// top to the bottom, and there is no opening to carve.
static Thing Hat(bool isClosed) {  // closed: it has done its trick, and stands on its brim
    Thing t{.pitch = hatPitch};
    Body& p = t.body;
    if (isClosed) {
        p.Cone(felt, {0, .02f, 0}, .30f, .28f, .25f, .04f);
        p.Disc(felt, {0, -.25f, 0}, .45f, .035f, .03f);
        p.Disc(coral, {0, -.15f, 0}, .305f, .07f, .03f);
        return t;
    }
    p.Cone(felt, {0, -.17f, 0}, .24f, .25f, .29f, .04f);
    p.Disc(felt, {0, .09f, 0}, .45f, .035f, .03f);
    p.Disc(coral, {0, -.01f, 0}, .295f, .07f, .03f);
    p.Disc(dark, {0, .19f, 0}, .25f, .24f, .02f).Carve();
    return t;
}
static Thing HatStar(int i, Stuff stuff) {  // another one shines after every hit
    // The three stars lie on an arc of radius .30 around the hat: number 2 straight in front, 1
    // and 3 turned by .62 to the left and right, which also puts them a little further back.
    const float a = (i - 2) * .62f;
    Thing t{.pitch = hatPitch, .place = {std::sin(a) * .30f, -.035f, -std::cos(a) * .30f}, .shadow = .2f};
    StarShape(t.body, stuff, {}, .078f, .044f, .018f);
    return t;
}
static Thing Glove(float side) {  // they come out of the hat and throw the pieces
    Thing t{.pitch = hatPitch, .place = {side * .19f, .25f, 0}, .shadow = .35f};
    Body& p = t.body;
    p.Ball(white, {}, .105f);
    // Four fingers fan out around straight up, at -.63, -.21, .21 and .63. The thumb points
    // against side, so towards the other glove.
    for (int i = 0; i < 4; ++i) p.Limb(white, {}, Way(pi / 2 + (i - 1.5f) * .42f) * .17f, .042f, .038f).Melt(.01f);
    p.Limb(white, {}, {side * -.14f, .01f, 0}, .04f, .036f).Melt(.02f);
    p.Disc(coral, {0, -.10f, 0}, .085f, .03f, .025f);
    return t;
}
static Things Hats(int stars) {
    Things all{Hat(false)};
    // The gloves appear with the first star and stay. With 0 stars there is just the hat and three
    // dull stars.
    if (stars > 0) all = all + Things{Glove(-1), Glove(1)};
    // Three stars are made in any case; those not yet earned are of felt, so they hardly stand out
    // from the hat.
    for (int i = 1; i <= 3; ++i) all.push_back(HatStar(i, i <= stars ? gold : felt));
    return all;
}

// Matches of its colour fill the jar.
static const Stuff jarGlass = Make(0xFFFFFF, 0xE4F2FF, 0x98B8EC, {.gloss = 1, .blur = .05f, .dense = .12f, .rim = 1});
static Things EnergyJar(std::string colour) {
    const Hue& hue = HueNamed(colour);
    Thing back, piece = Sign(hue, {0, -.02f, 0}, .76f), front{.shadow = .15f};
    back.body.Disc(brass, {0, -.40f, 0}, .27f, .06f, .04f);
    front.glass.Ball(jarGlass, {0, -.02f, 0}, .42f);
    front.body.Disc(brass, {0, .39f, 0}, .20f, .05f, .04f);
    front.body.Disc(hue.lacquer, {0, .45f, 0}, .13f, .04f, .035f);
    front.body.Disc(brass, {0, -.41f, 0}, .25f, .055f, .04f);
    // The sign stands between back and front in the list, so the glass and the upper parts come
    // after it.
    return {back, piece, front};
}

// Makers whose parameters suit a caller stand here by themselves. The others are wrapped, to join
// several things into one model or to turn a number into the bool or float that the maker takes.
static const Model models[] = {
    {"jam_jar",
     [](int stage) {
         return stage == 2 ? Things{Jar(2), Lid()} : Things{Jar(1)};
     }},
    {"bulb", [](int stage) { return Bulb(stage == 1); }},
    {"flower",
     [](int stage) {
         // The pot is the same at both stages; stage 2 has the bud, other stages the open flower.
         return Things{Pot(), stage == 2 ? Bud() : Bloom()};
     }},
    {"mouse",
     [] {
         return Things{Mouse(), MouseEyes()};
     }},
    {"mouse_body", Mouse},
    {"mouse_eyes", MouseEyes},
    {"mouse_hole",
     [] {
         return Things{Hole(), Mouse(), MouseEyes()};
     }},
    {"mouse_hole_empty", Hole},
    {"tyres", Tyres},
    {"lantern", [] { return Lantern(false); }},
    {"lantern_lit", [] { return Lantern(true); }},
    {"tower", Tower},
    {"tower_ring", TowerRing},
    {"phone",
     [](Stuff lacquer) {
         return Things{Phone(lacquer), Receiver(lacquer, false)};
     }},
    {"phone_ringing",
     [](Stuff lacquer) {
         return Things{Ringing(), Phone(lacquer), Receiver(lacquer, true)};
     }},
    {"phone_body", Phone},
    {"phone_receiver", [](Stuff lacquer) { return Receiver(lacquer, true); }},
    {"phone_waves", Ringing},
    {"fish_tin", FishTin},
    {"fish", [] { return Fish({}, .08f); }},
    {"jam_bag", JamBag},
    {"hat", Hats},
    {"hat_closed", [] { return Hat(true); }},
    {"hat_star", [](int i) { return HatStar(i, gold); }},
    {"glove", [](int side) { return Glove(static_cast<float>(side)); }},
    {"energy_jar", EnergyJar},
};
