// What runs from cell to cell. A link lies between the middles of two cells, below what stands in them.
#include "board/models/Pieces.h"

using namespace toys;

enum class Run { Across, Up };
static V Along(Run run, float along, float across = 0, float z = 0) {
    return run == Run::Up ? V{-across, along, z} : V{along, across, z};
}

// ---- Lamps, threads and ropes ----

static Thing Wire(Run run) {
    Thing t;
    const auto at = [&](float x) { return run == Run::Up ? V{0, x, 0} : V{x, -.05f * std::cos(x * pi), 0}; };
    for (int i = 0; i < 8; ++i) t.body.Limb(enamel, at(i / 8.f - .5f), at((i + 1) / 8.f - .5f), .036f, .036f);
    for (const float d : {-.25f, 0.f, .25f}) t.body.Ball(bulbOn, at(d) + V{0, 0, -.03f}, .062f);
    return t;
}
static Thing Thread(Run run) {
    Thing t;
    for (int i = 0; i < 4; ++i) {
        const float x = (i + .5f) / 4 - .5f;
        t.body.Limb(paper, Along(run, x - .075f), Along(run, x + .075f), .042f, .042f);
    }
    return t;
}
static Thing Rope(Run run) {
    Thing t;
    for (int i = 0; i < 8; ++i) {
        const float x = (i + .5f) / 8 - .5f;
        t.body.Limb(hemp, Along(run, x - .055f, -.06f), Along(run, x + .055f, .06f), .062f, .062f);
    }
    return t;
}
static Thing RopeKnot() {  // where ropes meet, turn or end
    Thing t;
    for (const float d : {-1.f, 0.f, 1.f})
        t.body.Limb(hemp, {d * .075f - .045f, -.10f, -.05f}, {d * .075f + .045f, .10f, -.05f}, .058f, .058f);
    return t;
}
// A rope is tied to a peg in its colour. If that needs two hits, it is wound around it.
static Things RopeHead(Stuff face, Stuff rim, int stage) {
    Thing t;
    Body& p = t.body;
    const float radius = stage == 2 ? .32f : .38f;
    for (int i = 0; i < 20 && stage == 2; ++i) {
        const float a = i * pi / 10;
        p.Limb(hemp, Way(a - .12f) * .375f, Way(a + .12f) * .440f, .050f, .050f);
    }
    p.Disc(face, {0, 0, -.06f}, radius, .06f, .04f, facing);
    p.Ring(rim, {0, 0, -.10f}, radius, .052f, facing);
    return {t};
}
static Things ColourRopeHead(std::string colour, int stage) {
    const Hue& hue = HueNamed(colour);
    return RopeHead(hue.pale, hue.lacquer, stage) + Things{Sign(hue, {0, 0, -.2f}, stage == 2 ? .52f : .62f)};
}

// ---- Buttons ----

static Thing Button(Stuff lacquer, V at, float radius) {
    Thing t{.place = at, .shadow = .5f};
    Body& p = t.body;
    p.Disc(lacquer, {}, radius, .055f, .05f, facing);
    p.Ring(lacquer, {0, 0, -.045f}, radius * .82f, radius * .17f, facing);
    for (int i = 0; i < 4; ++i)
        p.Disc(dark, Way(pi / 4 + i * pi / 2) * (radius * .30f), radius * .125f, .2f, .01f, facing).Carve();
    p.Disc(dark, {0, 0, .04f}, radius * .6f, .02f, .01f, facing);
    return t;
}
// Every hit takes one off: first the small ones, at last the large one that is sewn to its neighbours.
static Thing SmallButton(int i) {  // the one that goes when `i` are left
    const Stuff lacquer[] = {teal, gold, coral, violet};
    return Button(Nth(lacquer, i - 1), Way(pi * .75f - (i - 2) * pi / 2) * .41f + V{0, 0, -.1f}, .165f);
}
static Things Buttons(int count) {
    Things all{Button(pink, {}, count == 1 ? .40f : .37f)};
    for (int i = 2; i <= count; ++i) all.push_back(SmallButton(i));
    return all;
}

// ---- Rulers, fences, belts ----

// Each hit makes a ruler shorter by a cell. Its marks lie at the same places in every cell.
static bool Marks(V p) {
    const int mark = static_cast<int>(std::floor(p.x * 8 + 20)) & 3;  // between two of them a cell ends
    return std::fabs(Fraction(p.x * 8) - .5f) < .09f && p.y > (mark == 1 ? .06f : .17f);
}
static const Stuff rulerWood =
    Make(0xFFF4A8, 0xFFCC40, 0xC06C14, {.gloss = .4f, .blur = .2f, .other = dark, .where = Marks});
static Thing Ruler(float from) {
    Thing t;
    const float middle = (from + .8f) / 2, half = (.8f - from) / 2;
    t.body.Box(rulerWood, {middle, 0, 0}, {half, .375f, .06f}, .05f);
    t.body.Box(orange, {middle, -.27f, -.03f}, {half, .10f, .06f}, .055f);
    return t;
}
static Thing RulerKnob() {
    Thing t;
    t.body.Disc(coral, {}, .30f, .09f, .05f, facing);
    t.body.Disc(dark, {}, .10f, .3f, .01f, facing).Carve();
    return t;
}
static Thing RulerTip() {  // at its far end
    Thing t;
    t.body.Box(steel, {.40f, 0, 0}, {.115f, .385f, .09f}, .06f);
    for (const float d : {-1.f, 1.f}) t.body.Ball(brass, {.40f, d * .24f, -.08f}, .045f);
    return t;
}

static const Stuff cane = Make(0xE8FC90, 0x98CC38, 0x3C7420, {.gloss = .7f});
static void Canes(Body& p, Run run, float from, float to) {  // with joints every third of a cell
    for (float x = from; x < to - .1f; x += .165f)
        p.Limb(cane, Along(run, x + .02f), Along(run, x + .145f), .070f, .070f);
    for (float x = from; x < to + .1f; x += .165f)
        p.Disc(cane, Along(run, x), .088f, .026f, .025f, run == Run::Up ? V{} : V{0, 0, pi / 2});
}
static Thing Bamboo(Run run) {  // a fence between cells
    Thing t;
    Canes(t.body, run, -.495f, .495f);
    Leaf(t.body, Along(run, .17f, .05f, -.08f), .20f, run == Run::Up ? .5f : .9f);
    return t;
}
// Where fences meet at the corner of cells: 1 goes up from there, 2 down, 4 left, 8 right, half a cell each.
static Things BambooCorner(int ways) {
    Thing t, knot{.shadow = .4f};
    if (ways & 1) Canes(t.body, Run::Up, 0, .495f);
    if (ways & 2) Canes(t.body, Run::Up, -.495f, 0);
    if (ways & 4) Canes(t.body, Run::Across, -.495f, 0);
    if (ways & 8) Canes(t.body, Run::Across, 0, .495f);
    knot.body.Ball(hemp, {}, .095f);
    for (const float turn : {.6f, 1.1f, 2.0f, 2.5f})
        knot.body.Limb(hemp, Way(turn) * -.085f + V{0, 0, -.06f}, Way(turn) * .085f + V{0, 0, -.06f}, .04f, .04f);
    return {t, knot};
}

static Thing Belt(int degrees) {  // the way it runs
    const float turn = degrees * pi / 180;
    const V way = Way(turn), side = Way(turn + pi / 2);
    Thing t;
    Body& p = t.body;
    p.Box(rubber, {}, std::fabs(way.y) > .5f ? V{.38f, .8f, .06f} : V{.8f, .38f, .06f}, .03f);
    for (const float d : {-1.f, 1.f})
        p.Limb(steel, side * (d * .41f) - way * .8f, side * (d * .41f) + way * .8f, .065f, .065f);
    for (const float d : {-.25f, .25f})
        for (const float e : {-1.f, 1.f})
            p.Limb(gold, way * (d + .09f) + V{0, 0, -.06f}, way * (d - .07f) + side * (e * .17f) + V{0, 0, -.06f},
                   .048f, .048f);
    return t;
}

static const Model models[] = {
    {"wire_across", [] { return Wire(Run::Across); }},
    {"wire_up", [] { return Wire(Run::Up); }},
    {"thread_across", [] { return Thread(Run::Across); }},
    {"thread_up", [] { return Thread(Run::Up); }},
    {"rope_across", [] { return Rope(Run::Across); }},
    {"rope_up", [] { return Rope(Run::Up); }},
    {"rope_knot", RopeKnot},
    {"rope_head", [](int stage) { return RopeHead(paper, coral, stage); }},
    {"colour_rope_head", ColourRopeHead},
    {"buttons", Buttons},
    {"small_button", SmallButton},
    {"ruler", [] { return Ruler(-.8f); }},
    {"ruler_start", [] { return Ruler(-.42f); }},
    {"ruler_tip", RulerTip},
    {"ruler_knob", RulerKnob},
    {"bamboo_across", [] { return Bamboo(Run::Across); }},
    {"bamboo_up", [] { return Bamboo(Run::Up); }},
    {"bamboo_corner", BambooCorner},
    {"belt", Belt},
};
