// The lodge on a winter afternoon: the fire has warmed it through, and somebody has brought the snow in on their boots.
#include "home/models/Clothes.h"
#include "home/models/Dog.h"
#include "home/models/Fireplaces.h"
#include "home/models/Plants.h"
#include "home/models/Rugs.h"
#include "home/models/Seats.h"
#include "home/models/Shells.h"
#include "home/models/Trinkets.h"
#include "home/models/Winter.h"

using namespace rooms;

// Builds a log-walled room and registers it as one model. Bare makes what stays, from walls and
// view to chimney, pegs and basket, while Lodge names that function, the floors and the walls,
// offers four choices each for window, fireplace, sledge and tree, and adds the fireside as a
// single fixed piece. Two constants tie the halves together: this box is the opening that both the
// old window and the new ones fill, and `hearth` carries the chimney, the wreath and whichever
// fireplace is chosen.
static const Box view{{-2.36f, 1.26f}, {-1.20f, 2.22f}};
// Only x is given: .05 to the right of the middle.
static const V hearth{.05f};

static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.above = {.56f, .53f, .55f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .90f, .78f} * 2.7f, 2.4f, 8},
                {{18, 34, 44}, V{1.0f, .82f, .60f} * 11, .8f}};
    const Material timber = Wood(0xD9975C, 0xA8683A);
    // Its `half` hides the outer one, because the side walls need longer logs than the back wall.
    const auto logs = [&](float half) {
        Piece p;
        // The logs are .215 apart but .224 thick, so they overlap slightly and leave no gap. The
        // topmost ends at .867, just inside the board that covers it.
        for (int i = 0; i < 4; ++i) p.Add(S::Rod, {-half, .11f + i * .215f, .035f}, {2 * half, 0, 0}, timber, .112f);
        p.Add(S::Box, {0, .89f, -.03f}, {half, .028f, .065f}, timber, .02f);
        p.Add(S::Rod, {-half, 2.62f, 0}, {2 * half, 0, 0}, timber, .12f);
        return p;
    };
    // A copy, so that Noon itself keeps its light.
    Season dusty = Noon;
    dusty.light = .7f;
    // The side logs are 8 long and centred at z = -4, so they run from the back wall at 0 to -8.
    // They are turned in opposite directions, which makes both fronts face the room.
    s.pieces = {Shell(floor, wall, half, {view}),
                logs(half),
                Placed(logs(4), {-half, 0, -4}, {0, -Quarter, 0}),
                Placed(logs(4), {half, 0, -4}, {0, Quarter, 0}),
                WinterView(view, 3, dusty, {.45f, .50f, .13f}),
                OldWindow(view),
                Placed(Chimney(.68f, 3.45f), hearth),
                Placed(FirWreath(.24f, 0xE5443C), hearth + V{0, 1.92f, -.20f}),
                Placed(Pegs(), {1.38f, 2.02f}),
                Placed(LogBasket(), {1.32f, 0, -.42f})};
    return s;
}

static Piece Fireside() {  // where one dries, with cocoa
    // Rug, chair, dog and boots have room coordinates, as Add takes no place to move them to.
    Piece p = Placed(Rug(Cloth(0xE9D9C4, 0xC96A5A, Braid, 1.35f), Cream, 1.35f, .62f), {.10f, 0, -1.95f});
    Put(p, OldArmchair(), {-1.62f, 0, -1.30f}, {0, -.75f, 0});
    Put(p, BiscuitSleeps(), {.42f, .02f, -1.98f}, {0, -.1f, 0}, 1.15f);
    Put(p, Stump(.20f, .34f), {-.92f, 0, -2.05f});
    Put(p, Mug(Ceramic(0xE5544A), Plain(0x6B3F26, .05f, .1f)), {-.92f, .35f, -2.07f}, {0, .5f, 0}, 1.15f);
    Put(p, SnowBoot(0xA8683A), {-2.62f, 0, -1.75f}, {0, .75f, 0}, 1.1f);
    // The comma first puts the second boot in and then returns p.
    return Put(p, SnowBoot(0xA8683A), {-2.36f, 0, -1.88f}, {0, .15f, 0}, 1.1f), p;
}
static Room Lodge() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorDark, FloorOak, FloorLight, FloorCarpet};
    room.walls = {WallBare, WallSnow, WallSage, WallCream, WallPine};

    room.Furnish("window", {},
                 {{"window_frost", FrostWindow(view)},
                  {"window", NoonWindow(view)},
                  {"window_sunset", DuskWindow(view)},
                  {"window_lights", NorthernLights(view)}});
    // Takes its fireplace by value, adds to that copy and returns it, so the four choices are
    // trimmed alike.
    const auto decked = [&](Piece p) {  // for the feast
        // The front edge of the shelf, measured from the fireplace's own origin. Both garlands
        // meet here, in the middle.
        const V edge{0, Mantel + .005f, -.52f};
        Put(p, Garland(edge - V{.80f}, edge, .06f, 9), {}), Put(p, Garland(edge, edge + V{.80f}, .06f, 9), {});
        const uint32_t wool[] = {0xE5544A, 0x5C9FE0, 0x5FAE62};
        // The stockings hang at x = -.52, -.04 and .44; the outer two lean by .05 in opposite
        // directions and the middle one hangs straight.
        for (int i = 0; i < 3; ++i)
            Put(p, Stocking(wool[i]), {-.52f + i * .48f, Mantel - .08f, -.49f}, {0, 0, .05f * (i - 1)});
        return p;
    };
    // Brought forward by .20 from the chimney, which stands at `hearth` itself.
    room.Furnish("fireplace", hearth - V{0, 0, .20f},
                 {{"fireplace_stone", decked(StoneFireplace())},
                  {"fireplace", decked(WhiteFireplace())},
                  {"fireplace_brick", decked(BrickFireplace())},
                  {"tiled_stove", decked(TiledStove())}});
    room.Furnish("sledge", {-2.80f, 0, -.12f},
                 {{"sledge", Sledge(Oak, 0xFFF3E0)},
                  {"skis", Skis(0x3F86C8, 0xFFF3E0)},
                  {"skates", Skates()},
                  {"snowboard", Snowboard()}});
    room.Furnish("tree", {2.28f, 0, -.95f},
                 {{"christmas", ChristmasTree()},
                  {"fir", Fir()},
                  {"snowman", Snowman()},
                  {"presents", Placed(GiftHeap(), {}, {}, 1.1f)}});
    room.Add("fireside", Fireside());
    return room;
}

static const Model model("lodge", Lodge);
