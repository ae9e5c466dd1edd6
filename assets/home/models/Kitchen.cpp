// The kitchen on a bright morning: cupboards, a sink and a hood have always been there, and so has the dog's bowl.
#include "home/models/Kitchen.h"

#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Pictures.h"
#include "home/models/Seats.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"
#include "home/models/Winter.h"

using namespace rooms;

// Builds the kitchen as a fixed scene plus furnishings that can be swapped, and registers it under
// two names. Bare makes the parts that stay, and Kitchen stores that function in a Room and adds
// the movable things around it. This box is the window opening that both share: the shell, the cut
// in the back wall, the old window and the four window styles all take it, so moving it moves them
// together. The sink, curtain rod and pots are placed by plain numbers centred on its middle, x =
// -.65, and have to be moved by hand.
static const Box view{{-1.40f, 1.34f}, {.10f, 2.24f}};
static const V worktop{-.65f, 0, -.03f}, side{2.52f, 0, -.03f};  // cupboards to the left and right of the stove

// The cupboards are moved into place first, so everything put on them afterwards is given in room
// coordinates, not relative to the worktop.
static Piece Worktop(const Material& paint) {
    Piece p = Placed(Cupboards(paint, Oak, 1.60f, 5), worktop);
    // Kitchen places the tap at this same point as a separate entry, so the two must move
    // together.
    Put(p, Sink(), {-.65f, .02f, -.05f});
    Put(p, Jar(Plain(0xF3C56B), Oak, .075f, .20f), {-1.92f, .925f, -.20f});
    Put(p, Jar(Plain(0xE9705A), Oak, .075f, .15f), {-1.74f, .925f, -.22f});
    Put(p, Jar(Plain(0xF7EFDF), Oak, .075f, .24f), {-2.10f, .925f, -.18f});
    p.Add(S::Disc, {.68f, .99f, -.28f}, {.075f, .07f, .075f}, Ceramic(0xF4EBDD), .02f);
    for (int i = 0; i < 4; ++i) {  // spoons
        const float x = .04f * (i - 1.5f);
        // A rod takes a start and a vector to its end. For i = 0, x is -.06, so the spoon starts
        // at .65 inside the pot and ends at .59, 1.20. Its head uses x * 1.5 to land on that same
        // tip.
        p.Add(S::Rod, {.68f + x * .5f, 1.0f, -.28f}, {x, .20f, .02f}, i & 1 ? Walnut : Oak, .009f);
        p.Add(S::Egg, {.68f + x * 1.5f, 1.22f, -.26f}, {.026f, .036f, .012f}, i & 1 ? Walnut : Oak);
    }
    return p;
}

// Floor and wall come in as arguments, so one function serves whatever pair is chosen. Cupboards,
// hood and old window belong here because they are the same in each choice.
static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    const Material tiles = Patterned(0xFFFDF6, 0xF2ECDF, Subway, 1, .06f), paint = Plain(0xB5DCC8, .04f, .35f);
    Scene s;
    s.above = {.68f, .68f, .69f};
    // The room runs towards negative z from the back wall. The first light is on that side, the
    // second far beyond the wall at z = 44.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .98f, .94f} * 3.3f, 2.4f, 8},
                {{4, 27, 44}, V{1.0f, .84f, .60f} * 11, .8f}};
    s.pieces = {Shell(floor, wall, half, {view})};
    // These blocks go into pieces[0], so the shell must already be the first piece. Each is .01
    // narrower than the cupboards set at the same point (.65 against .66, 1.59 against 1.60);
    // change both together.
    for (const auto& [at, width] : {std::pair(side, .65f), std::pair(worktop, 1.59f)})  // to be shone at
        s.pieces[0].Add(S::Box, at + V{0, .46f, -.28f}, {width, .46f, .27f}, paint, .01f);
    Piece back;  // skirting, tiles above the worktop, cornice
    back.Add(S::Box, {0, .06f, -.02f}, {half, .06f, .02f}, Painted, .010f);
    // Boxes are given by centre and half size: here (-.65, 1.79) and (.75, .45). The view is flat,
    // so the extra .2 gives the cut depth enough to go through the wall trim.
    const V middle = (view.low + view.high) * .5f, opening = (view.high - view.low) * .5f + V{0, 0, .2f};
    back.Add(S::Box, {0, 1.16f, -.01f}, {half, .25f, .012f}, tiles, .004f);
    back.Add(S::Box, middle, opening, Painted, .001f).Carve(.001f);
    back.Add(S::Box, {0, 1.42f, -.02f}, {half, .020f, .025f}, Painted, .012f);
    // The same cut again, because the rail just added spans 1.40 to 1.44 and would cross the
    // opening, which starts at 1.34. The cornice comes after it, as it lies wholly above 2.24.
    back.Add(S::Box, middle, opening, Painted, .001f).Carve(.001f);
    back.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, Painted, .03f);
    s.pieces.push_back(back);
    // Skirting and cornice for the left and right walls, at the same heights as on the back wall
    // so that they meet in the corners.
    for (int d = -1; d <= 1; d += 2) {
        Piece rails;
        rails.Add(S::Box, {d * (half - .02f), .06f, -4}, {.02f, .06f, 4}, Painted, .010f);
        rails.Add(S::Box, {d * (half - .05f), 2.58f, -4}, {.06f, .04f, 4}, Painted, .03f);
        s.pieces.push_back(rails);
    }
    // Shares x = 1.41 with the stove, in the gap between the left cupboards, ending near .95, and
    // the right ones, starting near 1.86.
    Piece hood = Placed(Hood(Painted), {1.41f, 1.98f, -.02f});
    hood.Add(S::Box, {1.41f, 3.5f, -.18f}, {.20f, 1.1f, .16f}, Painted, .03f);  // tall screens see more of it
    s.pieces.push_back(OldView());
    s.pieces.push_back(OldWindow(view));
    s.pieces.push_back(Worktop(paint));
    s.pieces.push_back(Placed(Cupboards(paint, Oak, .66f, 2), side));
    s.pieces.push_back(hood);
    return s;
}

static Room Kitchen() {
    Room room;
    room.bare = Bare;
    room.floor = "tiles";
    room.floors = {FloorBare, FloorTiles, FloorTilesGreen, FloorTilesRed, FloorOak};
    room.walls = {WallBare, WallBlue, WallLemon, WallLeaves, WallRose};

    // Each window comes with what hangs above it, and a pie that cools on the sill.
    const auto dressed = [](const Piece& window, const Piece& hung) {
        // Works on a copy, so each window style carries its own rod, pie and pot.
        Piece p = window;
        Put(p, hung, {-.65f, 2.38f, -.12f});
        // Runs from -1.66 to .36, which is .26 past the opening on both sides, at the height and
        // depth of what hangs from it.
        p.Add(S::Rod, {-1.66f, 2.38f, -.12f}, {2.02f, 0, 0}, Brass, .016f);
        Put(p, Pie(), {-1.02f, 1.28f, -.15f}, {}, .95f);
        Put(p, Pot(Ceramic(0x5C93D6), .06f, .09f), {-.18f, 1.28f, -.14f});
        for (int i = 0; i < 16; ++i)
            Leaf(p, {-.18f, 1.365f, -.14f}, i * 2.4f, .3f + .08f * i, .05f, Leafy(0xA8DC78, 0x4C9F55), .5f, .2f);
        return p;
    };
    Piece winter = Valance(0x5C93D6);
    // Three lengths of .64 join end to end from -.96 to .96. They are relative to the valance, and
    // dressed later moves the whole to the window.
    for (float x : {-.96f, -.32f, .32f}) Put(winter, Garland({x, -.02f, -.05f}, {x + .64f, -.02f, -.05f}, .11f, 8), {});
    // No offset here, since the windows are built from view and are already in room coordinates.
    // The other furnishings are modelled around their own origin and get their place from Furnish.
    room.Furnish("window", {},
                 {{"window", dressed(BrightWindow(view), Valance(0xE9705A))},
                  {"window_sunset", dressed(SunsetWindow(view), Awning(0xF5BC62))},
                  {"window_green", dressed(GardenWindow(view), DryingHerbs())},
                  {"window_frost", dressed(FrostWindow(view), winter)}});
    room.Add("tap", Placed(Tap(), {-.65f, .02f, -.05f}));
    room.Add("clock", Placed(Clock(Plain(0xE9705A, .05f, .2f)), {-1.92f, 1.95f, -.035f}));
    room.Furnish("fridge", {-2.72f, 0, -.06f},
                 {{"fridge_white", Fridge(EnamelWhite)},
                  {"fridge_mint", RoundFridge(EnamelMint)},
                  {"fridge_rose", CakeFridge(EnamelRose)},
                  {"icebox", Icebox()}});
    room.Furnish("stove", {1.41f, 0, -.05f},
                 {{"stove_white", CookingStove(EnamelWhite)},
                  {"stove_red", FarmhouseRange(EnamelRed)},
                  {"stove_blue", BreadOven()},
                  {"stove_iron", IronStove()}});
    room.Furnish("shelf", {2.57f, 1.76f},
                 {{"shelf", Shelf(Oak)},
                  {"shelf_white", PlateRack(TableWhite, Blue)},
                  {"shelf_green", ChinaCabinet(TableGreen)},
                  {"pans", CopperPans()}});
    // Stands on the right-hand cupboards, at the same .925 height as the jars on the left. The
    // inner Placed calls only set size and turn.
    room.Furnish("treat", {2.50f, .925f, -.34f},
                 {{"cake", Placed(Cake(), {}, {}, 1.2f)},
                  {"fruit", Placed(BowlOfPineapples(), {}, {}, 1.1f)},
                  {"teapot", Placed(Teapot(EnamelRed), {}, {}, 1.3f)},
                  {"gingerbread", Placed(GingerbreadHouse(), {}, {0, .2f, 0}, 1.15f)}});

    // Tables are laid for two, and one is in use.
    const auto lay = [](Piece& p, uint32_t cloth, uint32_t glaze) {
        // Heights stack up from here: the cloth's top is at .773, and mug, plates and jugs start
        // within about .001 of it. Another table height means changing them all.
        p.Add(S::Box, {0, .768f, -.42f}, {.62f, .005f, .30f}, Cloth(0xFFFBF2, cloth, Checks, 1.0f), .004f);
        Put(p, Mug(Ceramic(0x5C93D6), Plain(0x6B3F26, .05f, .1f)), {.20f, .772f, -.34f}, {0, .4f, 0}, 1.1f);
        for (int d = -1; d <= 1; d += 2) {
            const V at{d * .40f, .782f, -.52f};
            p.Add(S::Disc, at, {.125f, .008f, .125f}, Ceramic(0xF7F3EA), .007f);
            p.Add(S::Ring, at + V{0, .008f}, All(.092f), Ceramic(glaze), .005f);
            // The offset is not multiplied by d, so the cutlery lies on the same side of both
            // plates, .03 beyond the rim.
            p.Add(S::Rod, at + V{.155f, 0, -.06f}, {0, 0, .13f}, Steel, .007f);
        }
    };
    const Material coral = Cloth(0xE9705A, 0xE9705A), denim = Cloth(0x5C93D6, 0x4F83C6),
                   honey = Cloth(0xF8C25C, 0xF0AE3C);
    // Each table is built around its own origin with its seats and crockery joined in, so a swap
    // replaces the whole group.
    Piece oak = Placed(Chair(TableOak, coral), {-1.04f, 0, -.38f}, {0, -1.25f, 0});
    Put(oak, Chair(TableOak, coral), {1.04f, 0, -.30f}, {0, 1.1f, 0}), Put(oak, Table(TableOak), {});
    lay(oak, 0xE9705A, 0x9BD6C4);
    Put(oak, Tulips(Ceramic(0xF6C35C), 0xFFFFFF, 0xFFF0B8, 5), {-.10f, .772f, -.28f}, {0, .8f, 0}, .95f);
    Piece white = TrestleTable(TableWhite, TableWhite);
    for (int d = -1; d <= 1; d += 2)
        Put(white, HeartChair(Plain(0x86AEE0, .04f, .35f), denim), {d * .43f, 0, .12f}, {0, d * .10f, 0}, 1.08f);
    lay(white, 0x5C93D6, 0x5C93D6);
    Put(white, Jug(Ceramic(0x5C93D6), Ceramic(0xFFFAF0)), {-.08f, .772f, -.32f}, {0, -.3f, 0}, .80f);
    Piece green = BakersTable(TableGreen);  // it is going to be a pie
    for (int d = -1; d <= 1; d += 2) Put(green, Stool(TableGreen, honey), {d * 1.10f, 0, -.34f}, {0, .3f, 0});
    const Material dough = Plain(0xF6DDA8, .02f);
    green.Add(S::Box, {-.10f, .778f, -.50f}, {.33f, .012f, .21f}, Oak, .010f);
    green.Add(S::Disc, {-.12f, .797f, -.53f}, {.190f, .010f, .145f}, dough, .009f);
    green.Add(S::Rod, {-.24f, .842f, -.39f}, {.28f, 0, .05f}, Wood(0xF0C58A, 0xCB9355), .036f);
    // The handle follows the same line as the roller and sticks out .09 at both ends. The roller's
    // underside, .842 - .036 = .806, rests on the dough, whose top is at .807.
    green.Add(S::Rod, {-.33f, .842f, -.406f}, {.46f, 0, .082f}, Plain(0xE9705A), .015f);
    green.Add(S::Disc, {.42f, .835f, -.42f}, {.085f, .065f, .085f}, Ceramic(0x5C93D6), .02f).Tip(.145f);
    // Five steps of 1.257 make a full turn of about 6.28, spacing them evenly in a ring.
    for (int i = 0; i < 5; ++i)
        green.Add(S::Egg, {.42f + .070f * std::cos(i * 1.257f), .905f, -.42f + .070f * std::sin(i * 1.257f)},
                  All(.046f), Plain(i & 1 ? 0xE5483C : 0xD8503F, .05f, .25f));
    Put(green, Jar(Plain(0xFFFAF0, 0), Oak, .072f, .19f), {-.58f, .766f, -.30f});
    Put(green, Jar(Plain(0xF3C56B), Oak, .062f, .14f), {-.42f, .766f, -.24f});
    Piece round = Placed(Stool(Walnut, Cloth(0x8FB06A, 0x7A9A56)), {-1.02f, 0, -.30f}, {0, .3f, 0});
    Put(round, Stool(Walnut, Cloth(0x8FB06A, 0x7A9A56)), {1.02f, 0, -.34f}),
        Put(round, RoundTable(Walnut, .66f, .74f), {0, 0, -.44f});
    round.Add(S::Disc, {0, .774f, -.44f}, {.55f, .005f, .55f}, Cloth(0xFFFBF2, 0x8FB06A, Checks, 1.1f), .004f);
    Put(round, Teapot(Ceramic(0xF4EBDD)), {-.04f, .78f, -.36f}, {0, .2f, 0}, .95f);
    Put(round, Cookies(), {.30f, .78f, -.56f}, {}, 1.2f);
    for (int d = -1; d <= 1; d += 2)
        Put(round, Mug(Ceramic(d < 0 ? 0xE9705A : 0xF6C35C), Plain(0x9A5A2C, .05f, .1f)),
            {-.08f + d * .30f, .78f, -.66f + .1f * d}, {0, .4f, 0}, 1.05f);
    room.Furnish("table", {-.72f, 0, -1.66f},
                 {{"table", oak}, {"table_white", white}, {"table_green", green}, {"table_round", round}});
    // The bowl is joined to the dog, so both are one entry in the room.
    Piece dog = Placed(BiscuitSits(), {1.92f, 0, -2.10f}, {0, .10f, 0}, 1.25f);
    Put(dog, DogBowl(Ceramic(0x3F86C8)), {1.18f, 0, -2.20f}, {}, .9f);
    room.Add("dog", dog);
    return room;
}

// Statics in a file are set up in the order written, so view, worktop and side must stay above the
// two models, whose builder reads them.
static const Model model("kitchen", Kitchen);
// Calls Kitchen afresh, so taking the dog out does not touch the room of the model above.
static const Model early("kitchen_without_dog", [] { return WithoutDog(Kitchen()); });
