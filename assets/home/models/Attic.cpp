// The attic on a Sunday: the sun has found its way through the dust, and somebody has opened the trunk.
#include "home/models/Boxes.h"
#include "home/models/Clothes.h"
#include "home/models/Devices.h"
#include "home/models/Dog.h"
#include "home/models/Lamps.h"
#include "home/models/Lanterns.h"
#include "home/models/Pictures.h"
#include "home/models/Shells.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"
#include "home/models/Witches.h"

using namespace rooms;

// Builds the attic as a Room. Attic hands over Bare, which makes the scene for a given floor and
// wall, then the floors and walls to choose from, four places with four choices each, and at last
// the dog and the sunbeam. The small functions before it put pieces together from shapes and
// ready-made things. The back wall is at z = 0 and the room comes forward along negative z.
// Several functions share the same few positions, so what belongs together moves together.
static constexpr float half = 3.25f, radius = .44f;  // of the room; of its round window
// The window fixes the hole in the wall, its frame, the view and the sunbeam; cases the stack of
// suitcases and what stands on it; dummy the figure and its hats.
static const V window{-.15f, 1.92f}, cases{2.22f, 0, -.62f}, dummy{-1.85f, 0, -.55f};

// What has been found in the trunk.
static Piece Memories(bool haveCats = false) {
    Piece p;
    const Material gown = Cloth(0xF3A9B4, 0xE58E9C), velvet = Cloth(0x7A5CA8, 0x694C96),
                   lace = Cloth(0xFFF8EC, 0xEBDCC6);
    p.Add(S::Egg, {-.34f, .50f, -.36f}, {.26f, .14f, .24f}, gown);
    p.Add(S::Egg, {-.10f, .48f, -.42f}, {.24f, .15f, .20f}, lace).Blend(.03f);
    p.Add(S::Egg, {.32f, .49f, -.36f}, {.26f, .15f, .24f}, velvet).Blend(.02f);
    // The comma makes one statement of both calls, so both cats depend on the condition though
    // there are no braces.
    if (haveCats)  // a mother and her son have found them first
        Put(p, CatAsleep(), {-.06f, .595f, -.36f}, {0, .15f, 0}, 1.35f),
            Put(p, CatAsleep(0xB9BCC6, 0x9A9EAC), {.33f, .625f, -.40f}, {0, -.35f, 0}, .80f);
    else
        Put(p, Teddy(0xB98A62), {.02f, .50f, -.28f}, {0, .1f, -.08f}, 1.0f);
    // The first box lies flat on the edge, the second hangs down in front; its blend rounds the
    // fold between them.
    for (int i = 0; i < 2; ++i)  // a scarf over the edge
        p.Add(S::Box, {-.36f + .03f * i, i ? .46f : .592f, i ? -.715f : -.60f},
              {.095f, i ? .15f : .016f, i ? .014f : .13f}, gown, .012f)
            .Blend(i ? .03f : 0);
    for (int i = 0; i < 6; ++i) p.Add(S::Rod, {-.415f + .034f * i, .315f, -.717f}, {0, -.045f, 0}, gown, .009f);
    for (int i = 0; i < 15; ++i) {  // pearls
        // Divided by 14, not 15, so that the last pearl reaches t = 1. The string hangs from .60
        // at both ends to .43 in the middle.
        const float t = i / 14.f;
        p.Add(S::Egg, {.18f + .20f * t, .60f - .17f * std::sin(t * 3.1416f), -.725f + .012f * std::fabs(t - .5f)},
              All(.018f), Plain(0xFFF6EA, .10f, .15f));
    }
    for (int i = 0; i < 3; ++i)  // and a map, rolled up
        p.Add(S::Rod, {.30f + .03f * i, .56f, -.40f}, {.12f + .05f * i, .24f - .04f * i, -.03f},
              i == 1 ? Plain(0x8FC0B0, 0) : Plain(0xF3DFB4, 0), .032f);
    return p;
}
static Piece FullHatBoxes() {
    Piece p = HatBoxes(0xD9544A, 0xFFE9D2);
    const Material gown = Cloth(0xF3A9B4, 0xE58E9C), lace = Cloth(0xFFF8EC, 0xEBDCC6);
    p.Add(S::Egg, {-.06f, HatBoxTop, -.36f}, {.22f, .10f, .22f}, gown);
    p.Add(S::Egg, {.16f, HatBoxTop, -.42f}, {.18f, .09f, .18f}, lace).Blend(.03f);
    Put(p, Teddy(0xB98A62), {.04f, HatBoxTop + .01f, -.30f}, {0, .1f, -.08f}, .85f);
    // The comma calls Put first and then gives back p, with the hat in it.
    return Put(p, FeltHat(Cloth(0x7A5CA8, 0x694C96), Cloth(0xF8C25C, 0xE0A83C)), {.52f, .20f, -.56f}, {0, 0, -.08f},
               .85f),
           p;
}
static Piece FullWardrobe() {
    // The gowns get a piece of their own, so that they can be turned together, as if on one rail,
    // before they go into the trunk.
    Piece p = WardrobeTrunk(Plain(0x5FA070, .04f, .35f)), rail;
    const uint32_t gowns[][2] = {{0xF3A9B4, 0xE58E9C}, {0x7A5CA8, 0x694C96}, {0xFFF3DC, 0xEBD3B0}};
    for (int i = 0; i < 3; ++i) {
        const float x = -.17f - .19f * i;
        const Material cloth = Cloth(gowns[i][0], gowns[i][1]);
        rail.Add(S::Disc, {x, .62f, -.25f}, {.125f, .31f, .11f}, cloth, .03f).Tip(.055f);
        rail.Add(S::Rod, {x, .98f, -.25f}, {0, .12f, 0}, Brass, .008f);
    }
    Put(p, rail, {0, 0, -.10f}, {0, -.30f, 0});
    return Put(p, Teddy(0xB98A62), {-.06f, 0, -.74f}, {0, .1f, 0}, .95f), p;
}
// Between the beam and a rafter, where nobody has dusted: its threads go from the origin to the right and down to the
// left.
static Piece Cobweb(float size) {
    constexpr float apart = .388f;
    Piece p;
    const Material silk = Plain(0xFFFFFF, 0);
    // Seven threads, six gaps of .388: the last one points about 133 degrees clockwise from the
    // first, down to the left.
    for (int i = 0; i < 7; ++i) p.Add(S::Rod, {}, V{std::cos(i * apart), -std::sin(i * apart), 0} * size, silk, .004f);
    for (int k = 1; k <= 3; ++k)
        for (int i = 0; i < 6; ++i) {
            const float a = i * apart, b = a + apart, r = size * (.10f + .27f * k);
            const V from{std::cos(a) * r, -std::sin(a) * r}, to{std::cos(b) * r, -std::sin(b) * r},
                low = (from + to) * .47f;
            p.Add(S::Rod, from, low - from, silk, .0035f), p.Add(S::Rod, low, to - low, silk, .0035f);
        }
    return p;
}
static Piece Maples() {  // that the house is named after
    Piece p;
    // Takes the square around the round window; everything outside is then placed through this
    // sight.
    const Sight sight({window - V{radius, radius}, window + V{radius, radius}});
    sight.Sky(p, 0xFFE9BC, 0x8CCBEE, 1.15f);
    Cloud(p, sight.At(.30f, .74f, .05f), .20f, 0xFFF3DC, 0xFFFFFF, 1.5f);
    const uint32_t leaves[][2] = {{0xA8402C, 0xF08A5A}, {0xD98324, 0xFBCB5C}, {0x8A9A48, 0xC9D070}};
    // The colours repeat after three trees and the rows after two, so no two of the six are alike.
    for (int i = 0; i < 6; ++i)
        Tree(p, sight.At(-1.0f + .40f * i, -.12f + .10f * (i & 1), .2f + .1f * (i & 1)), .40f, leaves[i % 3][0],
             leaves[i % 3][1], .95f);
    return p;
}
static Piece Timber() {
    Piece p;
    const Material wood = Wood(0xB57E50, 0x85562F);
    p.Add(S::Box, {0, .08f, -.03f}, {half, .08f, .03f}, wood, .014f);
    p.Add(S::Box, {0, 2.53f, -.10f}, {2.4f, .085f, .09f}, wood, .02f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * (half - .03f), .08f, -4}, {.03f, .08f, 4}, wood, .014f);
    // The hook ends at (1.30, 2.44, -.25), just where Attic hangs the lanterns; move both or
    // neither.
    p.Add(S::Rod, {1.30f, 2.46f, -.15f}, {0, -.02f, -.10f}, Dark, .014f);  // for a lantern
    p.Add(S::Ring, window + V{0, 0, -.03f}, All(radius + .02f), wood, .055f).Turn({Quarter, 0, 0});
    // The bars of the window: each starts one radius before the middle and is two long, once
    // across and once upright.
    for (const V& way : {V{radius}, V{0, radius}}) p.Add(S::Rod, window + V{0, 0, .05f} - way, way * 2, wood, .020f);
    return p;
}
static Piece Leftovers() {
    Piece p = Placed(Cobweb(.42f), {-2.13f, 2.44f, -.05f});
    Put(p, Painting({.30f, .38f}, Walnut, 0xD9C08A, {0xA08A5C, 0x8A7448, 0xB59A66}, 0xFFF1C9), {-2.78f, .42f, -.26f},
        {.18f, 0, 0});
    Put(p, Painting({.26f, .20f}, Brass, 0xE9C8A0, {0xB5826A, 0x9A6450, 0xC99A78}, 0xFFF6E0), {-2.66f, .23f, -.42f},
        {.22f, 0, 0});
    // Each case stands on the one below: half-heights of .13, .11 and .10 put the second at .26,
    // the third at .48 and the top at .68, where Attic sets the projector. A change to one height
    // shifts all that follow.
    Put(p, Suitcase({.46f, .13f, .30f}, 0x8A5A3C, 0xD9A566), cases, {0, .06f, 0});
    Put(p, Suitcase({.42f, .11f, .28f}, 0x4F8A86, 0xE9C08A), cases + V{-.02f, .26f}, {0, -.08f, 0});
    return Put(p, Suitcase({.40f, .10f, .27f}, 0xC9604A, 0xF0D0A0), cases + V{.02f, .48f}, {0, .05f, 0}), p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.52f, .47f, .45f};
    s.lights = {{{-1.4f, 3.5f, -8.2f}, V{1.0f, .89f, .74f} * 2.2f, 1.4f, 8},
                {{-14, 34, 44}, V{1.0f, .82f, .54f} * 20, .8f}};
    Piece shell = Shell(floor, wall, half, {});
    // The hole for the window. The disc lies flat by itself, so it gets a quarter turn to go
    // through the wall.
    shell.Add(S::Disc, window, {radius, .3f, radius}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    // Must stay inside the suitcases, or it would show: it reaches from .01 to .65, and the stack
    // up to .68.
    shell.Add(S::Box, cases + V{0, .33f}, {.38f, .32f, .25f}, Oak, .03f);  // carries a shadow
    s.pieces = {shell};
    const Material boards = Patterned(0xD9AC78, 0xAE7C4C, Planks, 1, .01f);
    // The roof is .05 wider than the room to each side, so no gap opens along the walls.
    for (const Piece& p : Roof(half + .05f, 1.40f, 5.0f, boards, Wood(0xB57E50, 0x85562F))) s.pieces.push_back(p);
    for (const Piece& p : {Timber(), Maples(), Leftovers(), Placed(Dummy(), dummy, {0, -.15f, 0}, 1.08f)})
        s.pieces.push_back(p);
    return s;
}

static Piece PhotoAlbum() {
    Piece p = OpenBook(0x9A4A5C);
    const uint32_t prints[] = {0xD9A566, 0x8FB8A8, 0xC9846A, 0xA89AC0};
    for (int i = 0; i < 4; ++i) {
        // The prints lie at -.15, -.065, .065 and .15, evenly to both sides of the fold, and every
        // other one is set off by .035.
        const V at{(i < 2 ? -.15f : .065f) + .085f * (i & 1), .0405f, .015f - .035f * (i & 1)};
        p.Add(S::Box, at, {.036f, .002f, .030f}, Cream, .001f);
        // Smaller than the cream card beneath and .002 higher, so a pale border stays visible
        // around it.
        p.Add(S::Box, at + V{0, .002f}, {.029f, .002f, .022f}, Plain(prints[i], 0), .001f);
    }
    return p;
}
static Piece Sunbeam() {
    Piece p;
    // The offset is 1.72 long, just the half-length of the beam, so its upper end sits in the
    // window. The turn has to match the offset; change one and the light no longer comes from
    // there.
    p.Add(S::Disc, window + V{.42f, -1.02f, -1.32f}, {radius, 1.72f, .10f}, Halo(0xFFE7A8, .40f), .09f)
        .Turn({.912f, 0, .246f});
    for (int i = 0; i < 16; ++i) {  // dust
        // Multiples of .618 spread the dust evenly along the beam without a visible pattern. It
        // strays .08 to .38 from the middle, less than the beam's radius of .44.
        const float t = Fraction(i * .618f) * .95f, a = i * i * 1.7f, out = .08f + .30f * Fraction(i * .755f);
        p.Add(S::Egg, window + V{0, 0, -.2f} + V{.72f, -1.75f, -2.35f} * t + V{std::cos(a) * out, std::sin(a) * out},
              All(.005f + .003f * (i % 3)), Glowing(0xFFF3C8, 0xFFF3C8, 1.5f));
    }
    return p;
}
static Room Attic() {
    Room room;
    // The function itself, not a call: the scene is made once a floor and a wall are given.
    room.bare = Bare;
    room.floors = {FloorBare, FloorOak, FloorDark, FloorLight, FloorCarpet};
    room.walls = {WallBare, WallSage, WallCream, WallStars, WallRose};

    room.Furnish("lantern", {1.30f, 2.44f, -.25f},
                 {{"lantern", LanternRed()},
                  {"lantern_blue", LanternBlue()},
                  {"lantern_green", LanternGreen()},
                  {"star", LanternStar()}});
    // The place is the top of the dummy's head at its scale of 1.08; another scale in Bare needs
    // another height here.
    room.Furnish(
        "hats", dummy + V{0, 1.56f, .01f},
        {{"hat", Placed(TopHat(), {}, {0, 0, .10f}, 1.15f)},
         {"crown", Placed(PaperCrown(), {}, {0, 0, .08f}, 1.1f)},
         {"straw_hat", Placed(StrawHat(), {}, {0, .2f, .10f}, 1.1f)},
         {"felt_hat", Placed(FeltHat(Cloth(0x4F9A78, 0x3F8466), Cloth(0xF8C25C, 0xE0A83C)), {}, {0, 0, .10f}, 1.2f)}});
    Piece cinema = Placed(Projector(), {}, {0, .62f, 0}, 1.15f);
    // The film stands apart on the left, but belongs to the projector's piece, so it goes away
    // when another choice is taken.
    Put(cinema, Film(), {-.98f, .46f, .61f});
    cinema.Add(S::Rod, {-.42f, .25f, .30f}, {-.30f, .12f, .17f}, Halo(0xFFF0B8, .9f), .05f).Tip(.15f);
    room.Furnish("projector", cases + V{.02f, .68f},
                 {{"projector", cinema},
                  {"camera", Placed(OldCamera(), {}, {0, .95f, 0}, 1.1f)},
                  {"radio", Placed(Radio(Walnut), {}, {0, .15f, 0}, 1.35f)},
                  {"television", Placed(Television(Plain(0x6FB5A8, .05f, .2f)), {}, {0, .15f, 0}, 1.15f)}});
    Piece trunk = Trunk(Plain(0x4F86C9, .04f, .35f));
    // Filled first and then enlarged, so the contents grow with the trunk. The hamper is treated
    // the same way and takes its contents at the same spots.
    Put(trunk, Memories(), {}), trunk = Placed(trunk, {}, {}, 1.12f);
    Piece hamper = Hamper();
    Put(hamper, Memories(true), {}), hamper = Placed(hamper, {}, {}, 1.12f);
    // The keys don't tell what is shown: trunk_red is the hat boxes and trunk_green the wardrobe.
    room.Furnish("trunk", {-.10f, 0, -.70f},
                 {{"trunk", trunk},
                  {"trunk_red", Placed(FullHatBoxes(), {.10f, 0, 0}, {}, 1.15f)},
                  {"trunk_green", FullWardrobe()},
                  {"hamper", hamper}});
    Piece dog = Placed(BiscuitSits(), {-.98f, 0, -2.05f}, {0, -.40f, 0}, 1.15f);
    // The album is added after the dog has been placed, so its position is one in the room,
    // untouched by the dog's turn and scale.
    Put(dog, PhotoAlbum(), {.66f, .002f, -2.28f}, {0, .30f, 0}, 1.7f);
    room.Add("dog", dog);
    room.Add("sunbeam", Sunbeam());  // over all
    return room;
}

static const Model model("attic", Attic);
