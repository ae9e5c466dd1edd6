// The workshop under the roof, on a bright morning: the lamp is on over the bench, and everything waits for its turn.
#include "home/models/Dog.h"
#include "home/models/Shells.h"
#include "home/models/Tools.h"
#include "home/models/Toys.h"
#include "home/models/Trinkets.h"
#include "home/models/Vehicles.h"
#include "home/models/Windows.h"

using namespace rooms;

// Builds the workshop from Pieces: small functions return groups of solids, and Put or Placed sets
// finished groups into larger ones. Bare takes a floor and a wall and returns the lit shell with
// window, roof, boards, tools and lamp. Workshop hands over Bare as a function, lists floors and
// walls to go with it, and adds the furniture, either as named alternatives for one spot or as
// fixed pieces. The constants here tie parts together, so a moved lamp takes its light along.
// Heights count up from the floor, and the room stretches from the back wall towards negative z.
static constexpr float half = 3.25f;
static const Box view{{1.10f, 1.24f}, {2.34f, 2.16f}};
// The trestle point lies on the floor; the table, the hidden board in Bare and the toy on top are
// placed from it.
static const V lamp{-.80f, 2.50f, -.62f}, trestle{1.80f, 0, -1.05f};

// What the window shows: the roofs of the village.
static Piece Village(const Box& view) {
    Piece p;
    const Sight s(view);
    s.Sky(p, 0xC9ECFB, 0x62B8F0, 1.1f);
    Cloud(p, s.At(-.45f, .84f, .05f), .24f, 0xEAF6FD, 0xFFFFFF, 1.5f);
    Cloud(p, s.At(.62f, .70f, .05f), .20f, 0xEAF6FD, 0xFFFFFF, 1.5f);
    // The lowest bit of i alternates height and colour, so that neighbouring hills stand apart: 0
    // and 2 lie at .22, 1 and 3 at .27 in a lighter green.
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, s.At(-1 + .7f * i, .22f + .05f * (i & 1), .08f), {s.Half() * .6f, .22f, .01f},
              Glowing(0x6FBF6A, i & 1 ? 0xB7E27E : 0x93D070, .95f));
    const uint32_t roofs[] = {0xD9604A, 0xE98A5A, 0xB8503F, 0xE07050};
    for (int i = 0; i < 5; ++i) {
        // The row runs from -.92 to .92 in steps of .46. Odd houses stand .09 higher and at
        // another depth, .16 instead of .30, which staggers them.
        const V at = s.At(-.92f + .46f * i, .10f + .09f * (i & 1), i & 1 ? .16f : .30f);
        p.Add(S::Box, at, {.155f, .13f, .02f}, Glowing(0xF3E3C6, 0xFFF8EA, .98f), .006f);
        // The remainder keeps both indices within the four colours: house 3 blends roofs[3] with
        // roofs[0], and house 4 starts again at roofs[0].
        p.Add(S::Disc, at + V{0, .20f, -.01f}, {.215f, .085f, .05f}, Glowing(roofs[i % 4], roofs[(i + 1) % 4], .95f),
              .004f)
            .Tip(.03f);
        p.Add(S::Box, at + V{.09f, .26f, .01f}, {.022f, .07f, .01f}, Glowing(0xB8604A, 0xB8604A, .9f), .004f);
        p.Add(S::Box, at + V{-.04f, .02f, -.03f}, {.032f, .040f, .005f}, Glowing(0x7FB5D8, 0xA9D8F0, 1), .004f);
    }
    Tree(p, s.At(-.80f, -.10f, .45f), .34f, 0x2F8F55, 0x8FD06A),
        Tree(p, s.At(.34f, -.08f, .45f), .48f, 0x2F8F55, 0x8FD06A);
    return p;
}
// It all has been brought up: who will be next?
static Piece Broken() {
    Piece p;
    const Material slat = Wood(0xD9AC74, 0xAE7C48), tag = Plain(0xFFF3DC, 0);
    // Each pass makes two sides of the crate, one across z and one across x, with two corner
    // posts. Slats are .104 high and .125 apart, which leaves gaps of .021.
    for (int d = -1; d <= 1; d += 2) {
        for (int i = 0; i < 3; ++i) {
            p.Add(S::Box, {0, .07f + .125f * i, d * .23f}, {.34f, .052f, .012f}, slat, .008f);
            p.Add(S::Box, {d * .33f, .07f + .125f * i, 0}, {.012f, .052f, .23f}, slat, .008f);
        }
        for (float z : {-.21f, .21f}) p.Add(S::Box, {d * .31f, .19f, z}, {.025f, .19f, .025f}, slat, .008f);
    }
    p.Add(S::Box, {0, .10f, 0}, {.31f, .02f, .21f}, slat, .004f);
    Piece clock = AlarmClock(Ceramic(0xF8C24A));
    for (Solid& s : clock.solids) s.material.motion = Motion::None;  // it has stopped
    Put(p, clock, {-.17f, .24f, -.06f}, {0, .1f, .30f}, 1.5f);
    std::vector<V> spring;  // has jumped out
    // A helix sampled at quarter turns, as 1.5708 is half of pi. The 14 points make 13 steps, or
    // three and a quarter turns, and climb from .50 to .656 while the axis drifts sideways by .13.
    for (int i = 0; i < 14; ++i)
        spring.push_back({-.20f + .010f * i + .030f * std::cos(i * 1.5708f), .50f + .012f * i,
                          -.05f + .030f * std::sin(i * 1.5708f)});
    Pipe(p, spring, .006f, Steel);
    Put(p, Wheel(0x5C9FE0, .17f), {.17f, .38f, .10f}, {-.15f, .2f, .2f});
    p.Add(S::Rod, {.12f, .37f, -.245f}, {.03f, -.06f, -.01f}, Plain(0xE5544A, 0), .004f);
    p.Add(S::Box, {.16f, .25f, -.255f}, {.055f, .070f, .004f}, tag, .003f).Turn({0, 0, .12f});
    // Lines of writing, each shorter than the one above: .07, .055, .04. The front of the tag is
    // at z = -.255 - .004 = -.259, so strokes at -.261 stay in sight.
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {.125f + .004f * i, .28f - .030f * i, -.261f}, {.07f - .015f * i, .008f, 0}, Plain(0x8A6A54, 0),
              .004f);
    return p;
}
// A tin .17 high that stands on y = 0. The coloured band is .002 wider than the steel, and the
// paint reaches .174, just above the rim; with equal sizes the surfaces would coincide.
static Piece PaintPot(uint32_t colour) {
    Piece p;
    p.Add(S::Disc, {0, .085f, 0}, {.085f, .085f, .085f}, Steel, .008f);
    p.Add(S::Disc, {0, .080f, 0}, {.087f, .050f, .087f}, Plain(colour), .006f);
    p.Add(S::Disc, {0, .168f, 0}, {.074f, .006f, .074f}, Plain(colour, .08f, .12f), .004f);
    // The middle drip, i = 1, runs down .075 instead of .045 and sits .01 further forward, where
    // the round tin bulges most.
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {-.05f + .035f * i, .165f, -.072f - .010f * (i == 1)}, {0, -.045f - .030f * (i & 1), 0},
              Plain(colour, .08f, .12f), .011f);
    return p;
}
// A board with tools, and the outlines of those that somebody has borrowed.
static Piece PegBoard() {
    Piece p;
    // Keeping just the fraction of s.x / .08 repeats one cell over the board, and taking off .5
    // puts the hole in the middle of that cell.
    p.Add(S::Box, {0, 0, -.015f}, {.92f, .40f, .014f},
          Patterned(0xE3B87E, 0xA87848,
                    [](V s, V) { return Oval(Fraction(s.x / .08f) - .5f, Fraction(s.y / .08f) - .5f, .09f, .09f); }),
          .01f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .92f, 0, -.02f}, {.025f, .425f, .022f}, Oak, .012f);
        p.Add(S::Box, {0, d * .40f, -.02f}, {.945f, .025f, .022f}, Oak, .012f);
    }
    Put(p, Hammer(), {-.72f, -.20f, -.06f}, {}, 1.25f);
    Put(p, Wrench(), {-.46f, -.20f, -.055f}, {}, 1.25f);
    Put(p, Pliers(0xE5544A), {-.21f, -.18f, -.055f}, {}, 1.15f);
    const uint32_t grips[] = {0xF8C24A, 0x5C9FE0, 0x5FAE62};
    for (int i = 0; i < 3; ++i)
        Put(p, Screwdriver(grips[i]), {.02f + .12f * i, .20f, -.055f}, {0, 0, 3.1416f}, 1.25f - .12f * i);
    Piece gone = Placed(Wrench(), {.48f, -.16f, -.032f}, {}, 1.1f);
    Put(gone, Hammer(), {.72f, -.18f, -.032f}, {}, 1.15f);
    // One material and one depth turn the tools into silhouettes. The board's front is at z =
    // -.029, so their centres lie .003 inside it. This must follow the second Put into gone and
    // precede the one into p, or a tool would keep its own look.
    for (Solid& s : gone.solids) s.material = Plain(0xFFF3DC, 0), s.place.z = -.026f;  // painted
    Put(p, gone, {});
    return p;
}
// Bare puts the matching light .16 below the same point. The bulb ends at .085 + .055 = .14, so
// the light hangs .02 clear beneath it.
static Piece Lamp() {
    Piece p;
    p.Add(S::Rod, lamp + V{0, .12f}, {0, .9f, 0}, Dark, .010f);
    p.Add(S::Disc, lamp, {.20f, .075f, .20f}, Plain(0x3F8F86, .06f, .2f), .02f).Tip(.05f);
    p.Add(S::Egg, lamp - V{0, .085f}, All(.055f), Glowing(0xFFE9A8, 0xFFF6D6, 2.2f));
    p.Add(S::Egg, lamp - V{0, .10f}, All(.36f), Halo(0xFFD98A, .35f));
    return p;
}
// The parameter hides the room's constant of the same name: the back wall passes 3.25, the side
// walls 4. The rail covers the upper edge of the boards, at .90, and ends at .935, below the
// window.
static Piece Boards(float half) {  // up to the waist
    Piece p;
    const Material paint = Plain(0x86AFA8, .03f, .4f);
    const Material boards = Patterned(
        0x8CB5AE, 0x6F9A94, [](V s, V) { return 1.5f * Line(s.x / .16f, .05f); }, 1, .03f);
    p.Add(S::Box, {0, .45f, -.012f}, {half, .45f, .014f}, boards, .004f);
    p.Add(S::Box, {0, .07f, -.03f}, {half, .07f, .03f}, paint, .014f);
    p.Add(S::Box, {0, .91f, -.03f}, {half, .025f, .045f}, paint, .018f);
    return p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.62f, .60f, .58f};
    // The second light stands far out beyond the back wall, on the side of the window; the third
    // belongs to the lamp.
    s.lights = {{{-1.8f, 4.0f, -8.2f}, V{1.0f, .94f, .85f} * 2.9f, 1.8f, 8},
                {{42, 36, 44}, V{1.0f, .84f, .60f} * 18, .8f},
                {lamp - V{0, .16f}, V{1, .72f, .40f} * 2.2f, .08f, .7f}};
    const Material timber = Wood(0xD9A468, 0xAE7842);
    s.pieces = {Shell(floor, wall, half, {view})};
    // It goes into the shell, so the shell has to be in the list first. Being slightly smaller
    // than the real table top in Trestle, .73 against .74, it stays hidden inside that.
    s.pieces[0].Add(S::Box, trestle + V{0, .59f}, {.73f, .020f, .23f}, Oak, .01f);  // carries shadows
    for (const Piece& p : Roof(half + .05f, 1.95f, 5.2f, Patterned(0xFFF6E6, 0xE9D9C0, Planks, 1, .01f), timber))
        s.pieces.push_back(p);
    // The side boards are 8 long, centred at z = -4, and so start at the back wall. Opposite
    // quarter turns make both face the room.
    for (const Piece& p : {Boards(half), Placed(Boards(4), {-half, 0, -4}, {0, -Quarter, 0}),
                           Placed(Boards(4), {half, 0, -4}, {0, Quarter, 0}), Village(view),
                           Casement(view, Painted, 2, 2, .01f), Placed(PegBoard(), {-.80f, 1.68f, 0}), Lamp()})
        s.pieces.push_back(p);
    return s;
}

// Parts are given in room coordinates, so Add gets no position. The horses and the top follow the
// trestle point, while pots and brush have numbers of their own and need moving separately.
static Piece Trestle() {  // with pots of paint below
    Piece p;
    for (int d = -1; d <= 1; d += 2)
        Put(p, SawHorse(Wood(0xD9A468, 0xAE7842), .24f, .52f), trestle + V{d * .42f}, {0, Quarter, 0});
    p.Add(S::Box, trestle + V{0, .59f}, {.74f, .022f, .24f}, Wood(0xF0CE96, 0xD2A468), .012f);
    Put(p, PaintPot(0xE0503F), {1.62f, 0, -.98f});
    Put(p, PaintPot(0xFFF6E8), {1.86f, 0, -1.06f});
    // The brush starts at the height of the tin's rim, .17, and rises to .205 across the second
    // pot.
    p.Add(S::Rod, {1.93f, .17f, -1.08f}, {-.16f, .035f, -.05f}, Oak, .012f);
    p.Add(S::Box, {1.96f, .168f, -1.07f}, {.040f, .012f, .030f}, Walnut, .008f).Turn({0, .3f, -.2f});
    return p;
}
static Room Workshop() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorDark, FloorOak, FloorLight, FloorTilesRed};
    room.walls = {WallBare, WallCream, WallBlue, WallLemon, WallPine};

    room.Furnish("ladder", {-2.44f, 0, -.46f},
                 {{"ladder", Ladder(Oak)}, {"broom", Broom()}, {"saw", Saw(Plain(0xE0503F))}, {"rake", Rake()}});
    room.Furnish("bench", {-.80f, 0, -.09f},
                 {{"table", Bench(TableOak)},
                  {"table_dark", ClockBench(TableDark)},
                  {"table_green", ToyBench(TableGreen)},
                  {"sewing_table", Placed(SewingTable(), {}, {}, 1.12f)}});
    room.Add("trestle", Trestle());
    // The toys stand on the table top: its centre is at .59 and its half height is .022, which
    // gives .612. Change these together.
    room.Furnish(
        "project", trestle + V{0, .612f},
        {{"boat", ToyBoat()},
         {"train", ToyTrain()},
         {"plane", Placed(ToyPlane(), {.05f, 0, 0}, {0, -.95f, 0})},
         {"robot", Placed(Robot(Plain(0x7CC4B4, .05f, .2f), Plain(0xF8C25C, .05f, .2f)), {}, {0, .2f, 0}, 1.05f)}});
    // Gives the four alternatives the same turn and size, so that a swap keeps the spot looking
    // alike.
    const auto tools = [](const Piece& box) { return Placed(box, {}, {0, .18f, 0}, 1.1f); };
    room.Furnish("toolbox", {-.62f, 0, -1.95f},
                 {{"toolbox", tools(Toolbox(Plain(0xE0503F, .06f, .2f)))},
                  {"toolbox_blue", tools(ToolBucket(Plain(0x4F86C9, .06f, .2f)))},
                  {"toolbox_green", tools(StairToolbox(Plain(0x5FA070, .06f, .2f)))},
                  {"tool_bag", tools(ToolBag())}});
    room.Add("broken", Placed(Broken(), {-2.05f, 0, -2.42f}, {0, .25f, 0}));
    room.Add("dog", Placed(BiscuitSits(), {.55f, 0, -2.05f}, {0, -.5f, 0}, 1.15f));
    return room;
}

// Stays last: statics in one file are set up in order, so the points above have their values
// before this object is made.
static const Model model("workshop", Workshop);
