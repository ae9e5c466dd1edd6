// What comes of matching more than three, and the other pieces that match.
#include "board/models/Pieces.h"

using namespace toys;

// A lying rocket is not a standing one turned: the light would turn with it.
enum class Course { Up, Right, Down, Left };
// Takes a point of the standing rocket, with y towards the nose, and lays it along the course; z
// stays, so the front remains the front. The nose at (0, .43) goes to (.43, 0) for Right and
// (-.43, 0) for Left. Down and Left are mirrorings, not turns, which doesn't show as long as the
// rocket is the same on both sides.
static V Along(Course c, float x, float y, float z) {
    if (c == Course::Up || c == Course::Down) return {x, c == Course::Up ? y : -y, z};
    return {c == Course::Right ? y : -y, -x, z};
}
static Thing Rocket(Course c) {
    Thing t;
    Body& p = t.body;
    const auto at = [c](float x, float y, float z = 0) { return Along(c, x, y, z); };
    for (const float d : {-1.f, 1.f})
        p.Limb(red, at(d * .13f, -.08f, .02f), at(d * .29f, -.28f, .02f), .11f, .055f).Deep(.6f);
    p.Limb(white, at(0, -.04f), at(0, -.19f), .215f, .17f);
    p.Limb(white, at(0, -.04f), at(0, .16f), .215f, .185f);
    p.Limb(red, at(0, .20f), at(0, .43f), .197f, .045f);
    p.Ring(brass, at(0, .02f, -.185f), .092f, .034f, facing);
    p.Ball(sapphire, at(0, .02f, -.145f), .092f);
    // A disc has an axis of its own that moving its centre doesn't turn, so a lying rocket needs
    // the quarter turn here. Left and Right can share it because the disc looks the same from both
    // ends.
    p.Disc(brass, at(0, -.325f), .135f, .045f, .03f, {0, 0, c == Course::Up || c == Course::Down ? 0 : pi / 2});
    p.Limb(red, at(0, -.18f, -.20f), at(0, -.31f, -.18f), .04f, .04f);
    return t;
}
static Thing Fire(Course c, float length) {  // below the rocket, a part of its own because it flickers
    Thing t{.shadow = 0, .halo = 0xFF8020};
    const auto at = [c](float x, float y) { return Along(c, x, y, 0); };
    // The root stays at y -.37 under the rocket, and length moves just the tip: 1 reaches down to
    // -.54, .6 to about -.47.
    t.body.Limb(flame, at(0, -.37f), at(0, -.37f - .17f * length), .105f, .012f);
    for (const float d : {-1.f, 1.f})
        t.body.Limb(flame, at(d * .06f, -.37f), at(d * .10f, -.37f - .09f * length), .065f, .01f).Melt(.02f);
    return t;
}
static Things Flying(std::string way) {
    // Left is what remains when no other word fits, so any text except "up", "right" and "down"
    // ends there.
    const Course c = way == "up"      ? Course::Up
                     : way == "right" ? Course::Right
                     : way == "down"  ? Course::Down
                                      : Course::Left;
    return {Fire(c, 1), Rocket(c)};
}
static Thing Bomb() {
    Thing t;
    Body& p = t.body;
    p.Ball(ink, {-.03f, -.06f, 0}, .375f);
    p.Disc(brass, {.19f, .25f, -.10f}, .115f, .05f, .03f, {-.35f, 0, -.72f});
    p.Limb(cream, {.22f, .28f, -.11f}, {.27f, .36f, -.11f}, .03f, .03f);
    // Starts where the piece before it ends, which gives the fuse its bend. Spark is placed by
    // hand near this end, so the two have to be moved together.
    p.Limb(cream, {.27f, .36f, -.11f}, {.34f, .375f, -.11f}, .03f, .03f);
    return t;
}
static Thing Spark() {  // at the end of the fuse
    Thing t{.place = {.37f, .37f, 0}, .shadow = 0, .halo = 0xFFA030};
    t.body.Ball(flame, {}, .06f);
    // Rays for even i reach .135 and those for odd i .09, so long and short take turns.
    for (int i = 0; i < 8; ++i)
        t.body.Limb(flame, {}, Way(i * pi / 4 + .2f) * (i & 1 ? .09f : .135f), .045f, .006f).Melt(.01f);
    return t;
}
Thing toys::Rainbow() {
    Thing t;
    Body& p = t.body;
    const Stuff bow[] = {red, orange, gold, clover, sapphire, grape};
    for (int i = 0; i < 6; ++i) p.Ring(bow[i], {0, -.20f, 0}, .42f - i * .062f, .040f, facing);
    // The box reaches from y -1.22 to -.22 and cuts the rings, centred at -.20, down to arches.
    // The clouds must come later, as they hang below that edge, down to about -.34.
    p.Box(white, {0, -.72f, 0}, {1, .5f, 1}, .01f).Carve();
    for (const float d : {-1.f, 1.f}) {
        p.Ball(white, {d * .28f, -.20f, -.06f}, .14f);
        for (const float e : {-1.f, 1.f}) p.Ball(white, {d * .28f + e * .11f, -.245f, -.06f}, .10f).Melt(.03f);
    }
    return t;
}
constexpr float climb = .80f;  // the plane is seen from above, flying up and right
static Thing Plane() {
    Thing t;
    Body& p = t.body;
    // The parts are laid out by these three: way to the nose, side to a wing tip, up towards the
    // viewer. A new climb therefore turns the whole plane, and the propeller with it.
    const V way = Way(climb), side = Way(climb + pi / 2), up{0, 0, -1};
    for (const float d : {-1.f, 1.f}) {
        p.Limb(orange, way * .10f, way * .04f + side * (d * .37f), .155f, .105f).Deep(.32f);
        p.Limb(orange, way * -.34f, way * -.37f + side * (d * .15f), .085f, .06f).Deep(.4f);
    }
    p.Limb(cream, way * .16f, way * -.36f, .165f, .07f);
    p.Limb(red, way * .20f, way * .32f, .168f, .13f);
    p.Egg(sapphire, way * .06f + up * .13f, {.13f, .10f, .08f}, {0, 0, climb});
    p.Limb(orange, way * -.24f + up * .06f, way * -.37f + up * .18f, .05f, .04f);
    return t;
}
static Thing Propeller() {
    // The red nose ends at .32 + .13 = .45 along the way, so .46 puts the hub just at its tip. The
    // blades lie across the way.
    Thing t{.place = Way(climb) * .46f, .shadow = 0};
    t.body.Ball(brass, {}, .05f);
    for (const float d : {-1.f, 1.f}) t.body.Limb(brass, {}, Way(climb + pi / 2) * (d * .17f), .022f, .038f);
    return t;
}

static const Stuff catFur = Make(0xFFF4DC, 0xFFCC8C, 0xB86C34, {.gloss = .3f, .blur = .2f});
static const Stuff catPad = Make(0xFFA8B4, 0xF05C80, 0x94204C, {.gloss = .7f});
static Thing Paw() {
    Thing t;
    Body& p = t.body;
    p.Egg(catFur, {0, -.10f, 0}, {.38f, .33f, .20f});
    const V toes[] = {{-.30f, .12f, 0}, {-.11f, .27f, 0}, {.11f, .27f, 0}, {.30f, .12f, 0}};
    for (const V& toe : toes) p.Ball(catFur, toe, .155f).Melt(.03f);
    // Uses the same toes again, moved .13 towards the viewer so that the pads come out of the fur.
    for (const V& toe : toes) p.Egg(catPad, toe + V{0, .01f, -.13f}, {.075f, .09f, .05f});
    for (const float d : {-1.f, 1.f})
        p.Limb(catPad, {0, -.05f, -.18f}, {d * .10f, -.18f, -.16f}, .10f, .085f).Melt(.03f);
    return t;
}

// The sum x + y runs along the popper and makes the bands, while x - y slants them. The 20 keeps
// the value above zero, because fmod keeps the sign: at (-.5, -.5) the sum is -5.2, whose
// remainder -.2 would count as a stripe, as would any other negative one. With 20 added it is
// 14.8, and .8 is none.
static bool Winding(V p) { return std::fmod((p.x + p.y) * 5.2f + (p.x - p.y) * 1.6f + 20, 1.f) < .5f; }
static const Stuff striped = Make(0x9CF4E4, 0x30B8B0, 0x0C5C78, {.other = cream, .where = Winding});
static Thing Popper() {  // goes off when it is matched
    Thing t{.size = .96f};
    Body& p = t.body;
    const V way = Way(pi / 4), side = Way(pi * .75f);
    p.Limb(striped, way * -.47f, way * .02f, .045f, .20f);
    // Cuts the round end of the cone flat: the limb would reach .22 along the way, and the box
    // takes off what lies beyond .13. The gold ring at .12 covers the edge.
    p.Box(striped, way * .33f, {.20f, .4f, .4f}, .01f, {0, 0, pi / 4}).Carve();
    p.Ring(gold, way * .12f, .185f, .045f, {0, 0, -pi / 4});
    const Stuff paints[] = {pink, gold, violet, red, sapphire, clover, orange};
    // The turn goes from -.90 to .90 in steps of .30. Odd ones are balls at .30 and even ones
    // streamers to .40, which start close together in the mouth and spread by their own turn. It
    // needs seven paints.
    for (int i = 0; i < 7; ++i) {
        const float turn = (i - 3) * .30f;
        const V to = way * .10f + Way(pi / 4 + turn) * (i & 1 ? .30f : .40f);
        if (i & 1)
            p.Ball(paints[i], to, .065f);
        else
            Path(p, paints[i], {way * .13f + side * (turn * .15f), way * .24f + side * (turn * .42f), to}, .042f);
    }
    return t;
}

static const Model models[] = {
    {"rocket", [] { return Rocket(Course::Up); }},
    {"rocket_up",
     [] {
         return Things{Fire(Course::Up, .6f), Rocket(Course::Up)};
     }},
    {"rocket_right",
     [] {
         return Things{Fire(Course::Right, .6f), Rocket(Course::Right)};
     }},
    {"flying_rocket", Flying},
    {"bomb",
     [] {
         return Things{Bomb(), Spark()};
     }},
    {"bomb_body", Bomb},
    {"bomb_spark", Spark},
    {"rainbow", Rainbow},
    {"plane",
     [] {
         return Things{Plane(), Propeller()};
     }},
    {"plane_body", Plane},
    {"propeller", Propeller},
    {"any_special",
     [] {
         return Things{{},
                       Small(Rainbow(), {0, .18f, 0}, .72f),
                       Small(Rocket(Course::Up), {.22f, -.12f, 0}, .70f),
                       Small(Bomb(), {-.20f, -.18f, 0}, .62f)};
     }},
    {"popper", Popper},
    {"paw", Paw},
};
