// The cellar in October: apples for the whole winter, and somebody small who has noticed.
#include "home/models/Boxes.h"
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Instruments.h"
#include "home/models/Kitchen.h"
#include "home/models/Lamps.h"
#include "home/models/Lanterns.h"
#include "home/models/Plants.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"

using namespace rooms;

// Builds a furnished room and registers it under the name "cellar". The Model at the end is given
// Cellar, which hands the Room its choices of floors, walls and furniture, and Bare, which makes
// the empty scene: a shell with two openings, and stairs, lawn, vault, frames and stock as pieces
// around them. The constants here tie these parts together: the doorway and the hatch are cut by
// Bare and lined by Frames, and `barrel` places both the barrel and the music on it. Several other
// positions repeat such values as plain numbers and must be moved by hand.
static constexpr float half = 3.25f, left = -2.92f, right = -1.98f, lintel = 1.86f;  // of the stairs' doorway
// From (1.84, 1.48) to (2.48, 1.92), so its middle is (2.16, 1.70). The blades in Lawn and the
// sunbeam in Guests are written to fit it.
static const Box hatch{{1.84f, 1.48f}, {2.48f, 1.92f}};
static const V barrel{2.74f, 0, -.84f};

static float Masonry(V s, V) {  // rough stones, no two of the same grey
    const V f = Field(s.x, s.y * 1.9f, .34f);
    // Odd rows are shifted by half a stone. At s.x = .20 an even row gives column 0 and an odd one
    // 1. The column and the row pick the grey, so it stays the same across a stone.
    const float column = std::floor(s.x / .34f + .5f * (static_cast<int>(f.z) & 1));
    // `seam` grows towards the edge of a stone, and the noise makes the joints crooked.
    const float bent = .03f * Noise({s.x * 7, s.y * 7, 1}),
                seam = std::max(std::fabs(f.x), std::fabs(f.y) * .94f) + bent;
    // Up to .455 this is the stone, mostly its own grey with a fifth of fine grain; from .485 on
    // it is the joint, whose 1.35 lies beyond the second colour.
    return Mix(Noise({column * 3.3f, f.z * 7.7f, 0}) * .8f + .2f * Noise({s.x * 30, s.y * 30, 4}), 1.35f,
               Smooth(.455f, .485f, seam));
}
static Piece Mouse() {  // sits up
    Piece p;
    const Material fur = Plain(0xB9A79C, 0), pink = Plain(0xF5B0A0, 0);
    p.Add(S::Egg, {0, .085f, 0}, {.070f, .085f, .075f}, fur);
    p.Add(S::Egg, {0, .175f, -.035f}, {.056f, .052f, .062f}, fur).Blend(.025f);
    // Not blended like the head, so the pale belly keeps a clear edge against the fur.
    p.Add(S::Egg, {0, .075f, -.050f}, {.045f, .060f, .035f}, Plain(0xFBEEDD, 0));
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .055f, .235f, -.010f}, {.042f, .044f, .012f}, fur);
        p.Add(S::Egg, {d * .055f, .235f, -.020f}, {.029f, .031f, .008f}, pink);
        p.Add(S::Egg, {d * .027f, .188f, -.085f}, All(.0095f), Dark);
        p.Add(S::Rod, {d * .045f, .115f, -.050f}, {d * -.018f, .005f, -.045f}, fur, .015f);
        p.Add(S::Egg, {d * .040f, .014f, -.060f}, {.020f, .013f, .036f}, pink);
    }
    p.Add(S::Egg, {0, .168f, -.100f}, All(.012f), pink);
    Pipe(p, {{.03f, .03f, .06f}, {.13f, .02f, .08f}, {.18f, .03f, .0f}, {.24f, .05f, .03f}}, .011f, pink, .005f);
    return p;
}
static Piece Wasp() {
    Piece p;
    p.Add(S::Egg, {}, {.040f, .026f, .026f},
          Patterned(
              0xFFC93A, 0x3A2A22, [](V s, V) { return Band(s.x / .022f, .45f); }, 1, .03f));
    // The head is at -x, so an unturned wasp flies to the left; Guests turns them from there.
    p.Add(S::Egg, {-.044f, .006f, 0}, All(.020f), Dark);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {.004f, .038f, d * .020f}, {.018f, .030f, .006f}, Plain(0xF4FBFF, .06f, .1f))
            .Turn({d * .5f, 0, -.3f});
    return p;
}
static Piece JamJar(uint32_t jam, const Material& cloth) {
    Piece p = Jar(Plain(jam, .06f, .2f), cloth, .068f, .15f);
    // The cloth cover flares downwards, from .060 at the top to .088 at its hem, and the ring
    // below ties it on.
    p.Add(S::Disc, {0, .150f, 0}, {.088f, .018f, .088f}, cloth, .012f).Tip(.060f);
    p.Add(S::Ring, {0, .145f, 0}, All(.066f), Plain(0xFFF3DC, 0), .007f);
    return p;
}
static const Material rock = Patterned(0xD8CBBE, 0xA99A8E, Masonry, 1, .02f),
                      block = Patterned(0xCDBFB1, 0xAD9E91, Grit, 1, .02f);

static Piece Stairs() {  // up to the garden, where it is still light
    Piece p;
    // Within this function `half` is half the doorway, .47, and hides the file's `half` of 3.25;
    // `middle` is -2.45.
    constexpr float middle = (left + right) / 2, half = (right - left) / 2;
    // Every step is a block that reaches down to the floor, .21 higher than the last, ending at
    // 1.05. Blocks .40 deep at a distance of .27 overlap, so no gap shows.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Box, {middle, .105f * (i + 1), .20f + .27f * i}, {half + .1f, .105f * (i + 1), .20f}, block, .02f);
    // The inner faces are .01 outside the doorway, and the steps, .10 wider to each side, run into
    // these walls.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Box, {middle + d * (half + .07f), 2, 1.15f}, {.06f, 2, 1.05f}, rock, .01f);
    p.Add(S::Box, {middle, 2.0f, 2.2f}, {1, 1.1f, .05f}, Glowing(0xFFC88A, 0xFFE9B8, 1.9f), .01f);
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {middle - .6f + .2f * i, 1.06f + .05f * std::sin(i * 2.f), 1.9f}, {.16f, .17f, .05f},
              Glowing(0x7F9A3E, i & 1 ? 0xD9C45C : 0xB8C85C, 1.1f));
    return p;
}
static Piece Lawn() {  // the window is as high as the grass
    Piece p;
    p.Add(S::Box, {6, 2, 9}, {5, 3, .1f}, Glowing(0xFFDDA0, 0xF6B07A, 1.3f), .01f);
    // Blades from x = 1.88 to 2.465, inside the hatch. They start at 1.44, below its edge at 1.48,
    // which hides their roots. The .618 spreads the heights unevenly between .13 and .19.
    for (int i = 0; i < 14; ++i)
        p.Add(S::Rod, {1.88f + .045f * i, 1.44f, .16f},
              {.03f * std::sin(i * 4.f), .13f + .06f * Fraction(i * .618f), 0},
              Glowing(0x7F9A3E, i & 1 ? 0xC9CC5C : 0xA8BC50, .95f), .013f)
            .Tip(.003f);
    return p;
}
static Piece Vault() {  // carries the house
    Piece p;
    // The centre of the arch lies far below the floor: its crown is at 8.83 - 6.33 = 2.50, and at
    // the side walls, x = 3.25, it has come down to about 1.88.
    const V centre{0, -6.33f};
    constexpr float radius = 8.83f;
    p.Add(S::Box, {0, 3.0f, -.03f}, {half, 1.15f, .05f}, rock, .01f);
    // Cuts the arch out of the wall piece just added, which leaves stone above the curve.
    p.Add(S::Disc, centre, {radius, .5f, radius}, rock, .01f).Turn({Quarter, 0, 0}).Carve(.002f);
    for (int i = -9; i <= 9; ++i) {
        // .0395 along a radius of 8.85 is .35, and a stone is .33 wide, so joints of .02 remain.
        // Stone 0 is the keystone and bigger.
        const float a = i * .0395f;
        p.Add(S::Box, centre + V{std::sin(a) * (radius + .02f), std::cos(a) * (radius + .02f), -.10f},
              {.165f, i ? .115f : .15f, i ? .12f : .15f}, block, .03f)
            .Turn({0, 0, -a});
    }
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 6; ++i)
            p.Add(S::Box, {d * (half - .11f - .02f * (i & 1)), .16f + .32f * i, -.10f},
                  {.13f + .02f * (i & 1), .155f, .12f}, block, .03f);
    return p;
}
static Piece Frames() {
    Piece p;
    for (float x : {left, right}) p.Add(S::Box, {x, lintel / 2, -.03f}, {.07f, lintel / 2, .07f}, Walnut, .02f);
    p.Add(S::Box, {(left + right) / 2, lintel + .04f, -.06f}, {.62f, .10f, .10f}, Walnut, .03f);
    const V middle = (hatch.low + hatch.high) * .5f;
    for (int d = -1; d <= 1; d += 2) {
        // These distances fit a hatch of .64 by .44; they move with its middle but don't grow with
        // its size.
        p.Add(S::Box, middle + V{d * .34f, 0, -.02f}, {.045f, .27f, .05f}, Walnut, .015f);
        p.Add(S::Box, middle + V{0, d * .24f, -.02f}, {.38f, .045f, .05f}, Walnut, .015f);
        p.Add(S::Rod, middle + V{d * .11f, -.22f, .04f}, {0, .44f, 0}, Plain(0x5A4A46), .016f);
    }
    p.Add(S::Box, {-2.45f, lintel + .01f, -.19f}, {.27f, .115f, .055f}, Cloth(0xEF7A66, 0xFFF0DC, Checks, .8f), .05f)
        .Puff(.035f);  // mind your head
    for (float x : {-2.62f, -2.28f})
        p.Add(S::Ring, {x, lintel + .025f, -.10f}, {.128f, .04f, .150f}, Plain(0x6FB5A8, 0), .014f)
            .Turn({0, 0, Quarter});
    return p;
}
static Piece Stock() {
    Piece p = Placed(AppleCrate(Oak, 0xE0402E, 0xF0B03A), {1.34f, 0, -.46f});
    // A crate is .30 high, so .31 sets the second one on the first.
    Put(p, AppleCrate(Oak, 0xB4CC48, 0xD8D860), {1.40f, .31f, -.44f}, {0, .10f, 0});
    // The comma runs Put first and then returns p. Its height of .66 less the recess of .03 gives
    // the .63 at which the music stands.
    return Put(p, Barrel(.34f, .66f), barrel), p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.42f, .40f, .43f}, s.below = {.32f, .25f, .21f};
    // The second light is far behind the back wall (z = 38), so it enters through the openings;
    // Guests draws its beam.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .88f, .74f} * 2.8f, 2.4f, 8},
                {{30, 35, 38}, V{1.0f, .74f, .44f} * 16, .8f}};
    // The doorway starts at -.5, below the floor, so that no sill is left standing.
    s.pieces = {Shell(floor, wall, half, {{{left, -.5f}, {right, lintel}}, hatch})};
    // pieces[0] is the shell from the line above. The disc ends at .58 + .05 = .63, level with the
    // recessed top of the barrel.
    s.pieces[0].Add(S::Disc, barrel + V{0, .58f}, {.24f, .05f, .24f}, Oak, .01f);  // carries a shadow
    for (const Piece& p : {Stairs(), Lawn(), Vault(), Frames(), Stock()}) s.pieces.push_back(p);
    for (int d = -1; d <= 1; d += 2) {
        Piece side;  // rough stone above, along the other walls
        side.Add(S::Box, {d * (half - .02f), 3.0f, -4.2f}, {.03f, 1.10f, 4.1f}, rock, .01f);
        s.pieces.push_back(side);
    }
    return s;
}

static Piece Guests() {  // and the sun through the hatch, with dust in it
    Piece p = Placed(Mouse(), {1.02f, 0, -2.30f}, {0, .5f, 0}, 1.15f);
    Put(p, Apple(0xE0402E, .095f), {.70f, 0, -2.42f}, {0, 0, .5f});
    Put(p, Wasp(), {1.12f, .98f, -.72f}, {0, .3f, -.2f}, 1.2f);
    Put(p, Wasp(), {1.72f, .86f, -.80f}, {0, 2.6f, .2f}, 1.2f);
    // Keeps to the direction of the second light in Bare: 30, 35, 38 scaled down to a height of
    // 1.68 gives 1.44, 1.68, 1.82. It ends on the floor, and must be changed together with that
    // light.
    p.Add(S::Rod, {2.16f, 1.68f, -.02f}, {-1.42f, -1.68f, -1.80f}, Halo(0xFFE2AC, .75f), .20f).Tip(.28f);
    return p;
}
static Room Cellar() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorTilesRed, FloorDark, FloorOak, FloorLight};
    room.walls = {WallBare, WallSage, WallPine, WallCream, WallLeaves};

    Piece hook;
    // Ends at (-.38, 2.45, -.25), where the lanterns are hung.
    hook.Add(S::Rod, {-.38f, 2.47f, -.10f}, {0, -.02f, -.15f}, Dark, .014f);
    room.Add("hook", hook);
    room.Furnish("lantern", {-.38f, 2.44f, -.24f},
                 {{"lantern", LanternRed()},
                  {"lantern_blue", LanternBlue()},
                  {"lantern_green", LanternGreen()},
                  {"star", LanternStar()}});
    room.Furnish("shelf", {.92f, 1.30f, 0},
                 {{"shelf", Shelf(Oak)},
                  {"shelf_white", PlateRack(TableWhite, Blue)},
                  {"shelf_green", ChinaCabinet(TableGreen)},
                  {"pans", CopperPans()}});
    room.Furnish("music", barrel + V{0, .63f},
                 {{"accordion", Placed(Accordion(), {}, {0, .15f, 0}, 1.1f)},
                  {"banjo", Banjo()},
                  {"violin", Violin()},
                  {"gramophone", Placed(Gramophone(), {}, {}, 1.1f)}});
    // Takes its table by value, adds to that copy and returns it. The food stands at .765, so a
    // table given to it needs its top at that height.
    const auto laid = [](Piece p) {  // with what the apples became
        const Material red = Cloth(0xFFF7EA, 0xE9705A, Checks, .35f), blue = Cloth(0xFFF7EA, 0x6C9AD6, Checks, .35f);
        Put(p, Pie(), {-.46f, .765f, -.44f}, {}, 1.15f);
        Put(p, Jug(Ceramic(0xF4EBDD), Plain(0x5C93D6)), {.02f, .765f, -.32f}, {0, -.3f, 0}, 1.15f);
        Put(p, JamJar(0xD9442E, red), {.34f, .765f, -.30f}, {}, 1.15f);
        Put(p, JamJar(0xF0A030, blue), {.56f, .765f, -.26f}, {}, 1.15f);
        Put(p, JamJar(0x8FB83C, red), {.50f, .765f, -.50f}, {}, 1.15f);
        return Put(p, Apple(0xE0402E, .075f), {.16f, .765f, -.60f}), p;
    };
    Piece barrels;
    for (int d = -1; d <= 1; d += 2) Put(barrels, Barrel(.29f, .71f), {d * .46f, 0, -.42f});
    // Planks laid over the two barrels: .735 + .030 = .765, the height `laid` counts on. Their
    // undersides at .705 sink a little into barrels of .71.
    for (int i = 0; i < 4; ++i)
        barrels.Add(S::Box, {0, .735f, -.12f - .20f * i}, {.86f + .02f * (i & 1), .030f, .094f}, Oak, .016f);
    // Each choice goes through `laid`, so the food stays whichever table is chosen.
    room.Furnish("table", {-.55f, 0, -.62f},
                 {{"table", laid(Table(TableOak))},
                  {"table_dark", laid(TrestleTable(TableDark, TableDark))},
                  {"table_green", laid(BakersTable(TableGreen))},
                  {"barrels", laid(barrels)}});
    room.Add("dog", Placed(BiscuitSits(), {-1.72f, 0, -2.05f}, {0, -.55f, 0}, 1.2f));
    room.Add("guests", Guests());
    return room;
}

// Keep this last: the statics of a file are set up in the order they are written, so `rock`,
// `block`, `hatch` and `barrel` are ready before it.
static const Model model("cellar", Cellar);
