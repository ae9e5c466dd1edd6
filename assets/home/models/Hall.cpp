// The hall of the villa on a morning after rain: the boxes aren't unpacked, but somebody has been out already, and
// would like to go again.
#include "home/models/Boxes.h"
#include "home/models/Clocks.h"
#include "home/models/Clothes.h"
#include "home/models/Dog.h"
#include "home/models/Doors.h"
#include "home/models/Lamps.h"
#include "home/models/Lanterns.h"
#include "home/models/Mirrors.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Shells.h"
#include "home/models/Toys.h"
#include "home/models/Trinkets.h"
#include "home/models/Vases.h"
#include "home/models/Windows.h"

using namespace rooms;

// half and wide are half widths, door and arch the x of two centres: the arch is open from 2.25 -
// .68 = 1.57 to 2.93, which leaves .32 of wall before the corner at 3.25. Stairs, frames,
// panelling and the holes in the wall are reckoned from these, so they move together.
static constexpr float half = 3.25f, door = -.30f, arch = 2.25f,
                       wide = .68f;  // of the room; where they are; of the arch
// bench carries both the fixed seat and the choice of vases, hook both the iron arm and the
// lanterns, so a shift here keeps each pair together.
static const V bench{-2.30f, 0, -.09f}, hook{1.19f, 2.26f, -.30f};

// Stairs up into the house, behind an arch of the back wall.
static Piece Stairs(const Material& wall) {
    Piece p;
    const Material runner = Cloth(0xC8645A, 0xB4544C), edge = Cloth(0xEFCB8E, 0xDDB472);
    constexpr float rise = .165f, deep = .27f;
    for (int i = 0; i < 13; ++i) {
        const float y = i * rise, z = -.26f + i * deep;
        // The lowest step stands mostly in front of the wall, so it may be .10 wider on each side;
        // from the second on, z starts at .01 and the steps have to fit between the sides of the
        // arch.
        p.Add(S::Box, {0, y + rise / 2 - .02f, z + deep / 2 + .03f}, {i ? wide : wide + .10f, rise / 2, deep / 2},
              Painted, .004f);
        p.Add(S::Box, {0, y + rise - .016f, z + deep / 2}, {i ? wide + .01f : wide + .11f, .018f, deep / 2 + .02f}, Oak,
              .014f);
        // Border and runner overlap: the runner is .002 higher and narrower by .068 on each side,
        // and that strip is what shows of the border. The upright strips do the same with .004 of
        // depth.
        p.Add(S::Box, {0, y + rise + .004f, z + deep / 2 - .003f}, {wide * .60f, .010f, deep / 2 + .024f}, edge, .009f);
        p.Add(S::Box, {0, y + rise + .006f, z + deep / 2 - .005f}, {wide * .50f, .010f, deep / 2 + .025f}, runner,
              .009f);
        p.Add(S::Box, {0, y + rise / 2 - .01f, z + .022f}, {wide * .60f, rise / 2, .008f}, edge, .006f);
        p.Add(S::Box, {0, y + rise / 2 - .01f, z + .018f}, {wide * .50f, rise / 2, .008f}, runner, .006f);
    }
    // The rail climbs 2.02 over 3.3, a slope of .61 like the steps' .165 / .27, so it stays
    // parallel to them. Change rise or deep and this vector has to follow.
    p.Add(S::Rod, {wide - .07f, .98f, .05f}, {0, 2.02f, 3.3f}, Oak, .030f);
    p.Add(S::Egg, {wide - .07f, .98f, .04f}, All(.050f), Oak);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * (wide + .05f), 2, 2}, {.05f, 2.2f, 1.9f}, wall, .001f);
    p.Add(S::Box, {0, 2, 3.6f}, {wide + .1f, 3, .05f}, wall, .001f);
    return Placed(p, {arch});
}
static Piece Frames() {  // cornice, and what surrounds door and arch
    Piece p;
    p.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, Painted, .03f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {door + d * .52f, 1.03f, -.03f}, {.055f, 1.03f, .055f}, Painted, .02f);
        // The posts end at 1.62, where the arch begins, and share its radius of wide + .035. Being
        // .055 thick to each side, they reach .02 into the opening and hide its cut edge.
        p.Add(S::Box, {arch + d * (wide + .035f), .81f, -.02f}, {.055f, .81f, .05f}, Painted, .02f);
    }
    p.Add(S::Box, {door, 2.05f, -.04f}, {.60f, .045f, .065f}, Painted, .02f);
    p.Add(S::Box, {door, 1.0f, .03f}, {.47f, 1.0f, .03f}, Painted, .004f);
    Arch(p, {arch, 1.62f, -.03f}, wide + .035f, .045f, Painted);
    Arch(p, {door, 2.07f, -.02f}, .44f, .032f, Painted);
    for (int i = 1; i < 4; ++i)
        p.Add(S::Rod, {door, 2.07f, .04f}, V{std::cos(i * .7854f), std::sin(i * .7854f)} * .44f, Painted, .014f);
    p.Add(S::Egg, {door, 2.09f, .03f}, {.10f, .09f, .03f}, Painted);
    return p;
}
static Piece Bench() {
    Piece p;
    const Material worn = Wood(0xD3A473, 0xA87848);
    p.Add(S::Box, {0, .47f, -.25f}, {.78f, .030f, .21f}, worn, .018f);
    p.Add(S::Box, {0, .17f, -.25f}, {.70f, .018f, .17f}, worn, .012f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .70f, .23f, -.25f}, {.030f, .23f, .18f}, worn, .014f);
    return Placed(p, bench);
}
static Piece HookAndMat() {
    Piece p;
    // Adding .30 to the hook's z brings this point to the wall at z = 0. A hook further out needs
    // a larger number here, or the arm starts in the air.
    const V wall = hook - V{.20f, 0, -.30f};
    Pipe(p,
         {wall + V{0, -.28f, -.03f}, wall + V{0, -.06f, -.12f}, hook + V{-.13f, .10f, .06f}, hook + V{-.03f, .10f, 0},
          hook},
         .014f, Dark);
    p.Add(S::Disc, wall + V{0, -.26f, -.015f}, {.035f, .012f, .08f}, Dark, .01f).Turn({Quarter, 0, 0});
    p.Add(S::Box, {door, .012f, -.66f}, {.60f, .012f, .32f}, Cloth(0xB98850, 0x9E7040), .010f);
    p.Add(S::Box, {door, .014f, -.66f}, {.51f, .012f, .24f}, Cloth(0xDDB57C, 0xC69A60), .010f);
    return p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.64f, .61f, .58f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .94f, .85f} * 3.1f, 2.4f, 8},
                {{-10, 38, 44}, V{1.0f, .80f, .56f} * 13, .8f},
                {{arch - .2f, 3.3f, 2.6f}, V{1.0f, .78f, .50f} * 2.2f, .3f, 1.6f}};
    const Box left{{door - 1.10f, 1.10f}, {door - .69f, 2.03f}}, right{{door + .69f, 1.10f}, {door + 1.10f, 2.03f}};
    // The arch's hole starts at -.2, below the floor, so no sill is left, and stops at 1.62, where
    // the first disc rounds it off.
    Piece shell = Shell(floor, wall, half, {left, right, {{arch - wide, -.2f}, {arch + wide, 1.62f}}});
    // A quarter turn lays the disc's axis through the wall. Its lower half falls into the hole
    // that is already there; the upper half makes the arch.
    shell.Add(S::Disc, {arch, 1.62f, 0}, {wide, .3f, wide}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    // Here the lower half does cut wall, down to 1.63, but the painted panel in Frames(), 2.0
    // high, fills that part.
    shell.Add(S::Disc, {door, 2.07f, 0}, {.44f, .3f, .44f}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    // The seat again, a little smaller on all sides, so it stays hidden inside the one from
    // Bench().
    shell.Add(S::Box, bench + V{0, .47f, -.25f}, {.77f, .028f, .20f}, Oak, .018f);  // carries a vase's shadow
    const std::vector<Piece> mouldings = Mouldings(half, Painted);
    // The panelling comes in three runs, -3.25 to -.85, .25 to 1.51 and 2.99 to 3.25. Each end
    // beside an opening lies under the outer edge of a post, which covers the joint.
    s.pieces = {shell,
                Panelling(-half, door - .55f, Painted),
                Panelling(door + .55f, arch - wide - .06f, Painted),
                Panelling(arch + wide + .06f, half, Painted),
                mouldings[1],
                mouldings[2],
                Frames(),
                Lake(Morning, {{1.56f, -.16f, 14}, {-3.25f, -.30f, 14}}),
                Casement(left, Painted, 1, 3, .01f),
                Casement(right, Painted, 1, 3, .01f),
                Stairs(wall),
                Placed(OldDoor(), {door}),
                Bench(),
                HookAndMat()};
    return s;
}

static Piece MovingBoxes() {
    Piece p = Placed(MovingBox({.34f, .22f, .27f}, true), {-2.16f, 0, -1.85f}, {0, .20f, 0});
    Put(p, Teddy(0xC98A55), {-2.28f, .21f, -1.84f}, {0, .15f, .10f}, 1.05f);
    p.Add(S::Rod, {-1.98f, .10f, -1.76f}, {.16f, .62f, .02f}, Plain(0x7FB5D8, 0), .045f);
    p.Add(S::Rod, {-2.02f, .10f, -1.92f}, {.05f, .52f, .02f}, Plain(0xFFF3DC, 0), .036f);
    // The comma lets Put add the second box before p is returned.
    return Put(p, MovingBox({.23f, .15f, .19f}, false), {-1.36f, 0, -2.12f}, {0, -.28f, 0}), p;
}
// With the way it came from the door, and a leash.
static Piece WetDog() {
    Piece p = Placed(BiscuitSits(), {1.62f, 0, -2.10f}, {0, .10f, 0}, 1.25f);
    const Material mud = Plain(0x9C7450, 0), leash = Plain(0xE9503F, .04f);
    // ahead points along the track, and aside is the same vector turned by a quarter on the floor.
    // Paws and toes are set out with these two, so the track turns along when from or to is
    // changed.
    const V from{door + .30f, .002f, -1.12f}, to{1.34f, .002f, -2.00f}, ahead = Unit(to - from),
                                                                        aside{-ahead.z, 0, ahead.x};
    // i / 6 runs from 0 to 1, so the seven prints include both ends of the way. Odd ones go .075
    // to one side, even ones to the other.
    for (int i = 0; i < 7; ++i) {
        const V at = Mix(from, to, i / 6.f) + aside * (i & 1 ? .075f : -.075f);
        p.Add(S::Egg, at, {.045f, .004f, .040f}, mud);
        // k % 3 is zero for the first and last toe: the outer ones sit .050 ahead of the pad, the
        // two in the middle .070.
        for (int k = 0; k < 4; ++k)
            p.Add(S::Egg, at + aside * (.030f * k - .045f) + ahead * (k % 3 ? .070f : .050f), {.017f, .004f, .017f},
                  mud);
    }
    Pipe(p,
         {{1.28f, .012f, -2.42f},
          {1.10f, .012f, -2.54f},
          {.92f, .012f, -2.44f},
          {.98f, .014f, -2.28f},
          {1.18f, .016f, -2.30f},
          {1.24f, .026f, -2.46f},
          {1.08f, .014f, -2.66f},
          {.84f, .012f, -2.62f}},
         .014f, leash);
    p.Add(S::Ring, {.75f, .014f, -2.59f}, {.085f, .04f, .045f}, leash, .014f);
    return p;
}
static Room Hall() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorTiles, FloorOak, FloorDark, FloorTilesRed};
    room.walls = {WallBare, WallSea, WallCream, WallLemon, WallLeaves};

    // The pieces in a list share one place, so they have to be modelled around the same origin,
    // here the tip of the hook.
    room.Furnish("lantern", hook,
                 {{"lantern", LanternRed()},
                  {"lantern_blue", LanternBlue()},
                  {"lantern_green", LanternGreen()},
                  {"star", LanternStar()}});
    room.Furnish("door", {door},
                 {{"door", Door(Oak, Brass)},
                  {"door_red", StableDoor(Plain(0xD9483C, .05f, .25f), Dark)},
                  {"door_green", TulipDoor(Plain(0x4F9A78, .05f, .25f), Brass)},
                  {"door_sunrise", SunriseDoor(Plain(0x4F86B8, .05f, .25f), Brass)}});
    const auto mirror = [](const Material& frame) { return Placed(Mirror(frame, .27f, .36f), {}, {}, 1.25f); };
    room.Furnish("mirror", {-2.66f, 1.72f, -.04f},
                 {{"mirror", mirror(MirrorGold)},
                  {"mirror_rose", Placed(RibbonMirror(MirrorRose), {}, {}, 1.2f)},
                  {"mirror_green", Placed(IvyMirror(MirrorGreen), {}, {}, 1.2f)},
                  {"mirror_sun", SunMirror()}});
    room.Furnish("clock", {-1.86f, 2.02f, -.01f},
                 {{"wall_clock", WallClock(Painted)},
                  {"wall_clock_gold", PocketWatch(Brass)},
                  {"wall_clock_mint", CatClock(Ceramic(0x8FD3BC), 0xF2A04E, 0xD97A2E)},
                  {"cuckoo_clock", Placed(CuckooClock(), {0, .08f}, {}, 1.1f)}});
    // .50 is the top of the seat, .47 plus .030; another thickness of wood in Bench() needs
    // another height here.
    room.Furnish("vase", bench + V{.44f, .50f, -.25f},
                 {{"vase", ClayVase()},
                  {"vase_blue", BlueVase()},
                  {"flowers", WildFlowers()},
                  {"tulips", TulipTower(0xF7B030, 0xFFE68A)}});
    Piece balls = Basket(Wicker, Linen, .24f, .34f);
    Put(balls, Ball(Patterned(0xFFFBF2, 0x3A3440, Football, 1, .05f), .15f, {.3f, .4f, .2f}), {-.07f, .22f, -.05f});
    Put(balls, Ball(Cloth(0xD8E85A, 0xFFFFF0, Tennis), .085f, {.5f, .4f, .5f}), {.13f, .30f, -.10f});
    Put(balls, Ball(Plain(0xE5544A, .06f, .2f), .11f), {.09f, .27f, .09f});
    room.Furnish("umbrella", {1.14f, 0, -.42f},
                 {{"umbrella", UmbrellaStand()},
                  {"hat", HatOnBox()},
                  {"boots", Boots(Plain(0x4FA06A, .06f, .2f), Plain(0xF4D78A, .04f))},
                  {"balls", balls}});
    room.Add("boxes", MovingBoxes());
    room.Add("dog", WetDog());
    return room;
}

// Gets the function and not a finished room; Hall() isn't called on this line.
static const Model model("hall", Hall);
