// What lies behind the boards: places that are warm and bright, so that blue and its pieces stand out. The board hides
// the middle, so things stand at the sides.
#include "home/models/Cupboards.h"
#include "home/models/Kitchen.h"
#include "home/models/Lamps.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"
#include "start/models/Outdoors.h"

using namespace rooms;

// Scales a piece, turns it about the upright axis by `turn` radians and adds the placed copy to
// the scene.
static void Add(Scene& s, const Piece& p, V at, float scale = 1, float turn = 0) {
    s.pieces.push_back(Placed(p, at, {0, turn, 0}, scale));
}

static Scene Indoors(const Material& floor, const Material& wall, V light) {
    constexpr float half = 3.9f;
    Scene s;
    s.lights = {{{-3.6f, 6.5f, -6.5f}, light * 3.3f, 2.4f, 8}};
    s.pieces = {Shell(floor, wall, half, {})};
    for (const Piece& p : Mouldings(half, Painted)) s.pieces.push_back(p);
    return s;
}
static View Parlour() {
    View view{Indoors(FloorOak, WallCream, {1, .93f, .80f})};
    Scene& s = view.scene;
    // Half the width of the opening, used by the casement, the bright pane and the curtains alike.
    // The pane's middle at 1.70 with half a height of .55 gives 1.15 to 2.25, which is just the
    // casement's opening.
    constexpr float half = .52f;
    const Material drape = Cloth(0xF6B29A, 0xE99C82);
    Piece window = Casement({{-half, 1.15f}, {half, 2.25f}}, Painted, 2, 2, 0);
    window.Add(S::Box, {0, 1.70f, -.005f}, {half, .55f, .01f}, Glowing(0xE9F2B8, 0xFFFBE6, 1.6f), .004f);
    Put(window, Curtains(drape, Oak, drape, half, 2.40f, .10f), {});
    Add(s, window, {-2.62f, 0});
    Add(s, Ficus(), {-3.45f, 0, -1.3f}, 1.15f);
    Add(s, Sideboard(Oak, .55f), {2.75f, 0, -.05f});
    // The lamp and the tulips stand on the sideboard by numbers alone: .66 is their height, and
    // their x lies about .3 to either side of its 2.75. Whoever moves the sideboard must move them
    // too.
    Add(s, TableLamp(Brass, 0xFFD78A, .6f), {3.02f, .66f, -.32f}, 1.25f);
    Add(s, Tulips(Ceramic(0xF4EBDD), 0xF2705C, 0xFFB08A, 7), {2.45f, .66f, -.32f}, 1.1f);
    Add(s, PaintingHills(), {2.72f, 1.95f});
    return view;
}
static View Bedroom() {
    View view{Indoors(FloorLight, WallRose, {1, .86f, .78f})};
    Scene& s = view.scene;
    Add(s, Nightstand(Oak, Painted), {-2.45f, 0, -.05f}, 1.2f);
    // As in the parlour, the height of .72 belongs to the nightstand below, which is scaled by
    // 1.2; another scale there needs another height here.
    Add(s, TableLamp(Brass, 0xFFD78A, .8f), {-2.45f, .72f, -.32f}, 1.35f);
    Add(s, Drawers(Oak, Painted, .55f), {2.65f, 0, -.05f});
    Add(s, Teddy(0xE2A768), {2.45f, .86f, -.32f}, 1.3f, .2f);
    Add(s, Mirror(Brass, .27f, .36f), {2.72f, 1.85f, -.05f});
    Add(s, Ficus(), {-3.45f, 0, -.9f}, 1.1f);
    return view;
}
static View Meadows() {
    // Both the ground and the places of trees, fence, bushes and flowers come from `hill`, so that
    // they stand on the slope whatever its shape.
    constexpr Valley hill{.003f, -3};
    View view{.air = Air{.low = {.99f, .95f, .80f}, .high = {.72f, .88f, .86f}, .horizon = -20}};
    Scene& s = view.scene;
    s.eye = {0, 2.3f, -9}, s.metre = 150, s.level = -20;
    s.above = {.56f, .62f, .74f}, s.below = {.34f, .30f, .22f};
    s.lights = {{{-27, 29, -33}, V{1, .86f, .64f} * 2.6f, 1.6f}};
    s.pieces = {hill.Ground(Grass)};
    Piece ridge;
    for (const V& top : {V{-13, 6, 28}, V{3, 5.4f, 31}, V{16, 6.6f, 29}})
        ridge.Add(S::Egg, top - V{0, 9, 0}, {14, 9, 7}, Patterned(0x6C9A4C, 0x8DB45C, Meadow, 3));
    Add(s, ridge, {});
    Add(s, Tree(Green, 5.4f, 2.0f, 6, .21f), hill(-6.6f, 8.5f));
    Add(s, Tree(Deep, 4.6f, 1.7f, 9, .21f), hill(-9.8f, 12.5f));
    Add(s, Tree(Green, 5.0f, 1.9f, 4, .21f), hill(7.2f, 9.2f));
    Add(s, Tree(Deep, 4.4f, 1.6f, 3, .21f), hill(10.2f, 13));
    Add(s, Fence(hill(-9.5f, 6.8f), hill(9.5f, 6.8f), Painted, .75f), {});
    constexpr uint32_t petals[] = {0xFFFFFF, 0xFF8FA0, 0xFFD75A, 0xF46B5B};
    Dice dice{3};
    for (const float d : {-1.f, 1.f}) {
        Add(s, Bush(Green, .8f, static_cast<unsigned>(5 + d)), hill(d * 5.2f, 5.4f));
        Add(s, Bush(Deep, .7f, static_cast<unsigned>(9 + d)), hill(d * 7.1f, 5.0f));
        Piece bed;
        for (int i = 0; i < 16; ++i) {
            // The same dice run on through both beds, so the right one differs from the left.
            // Another draw in between would change what follows. With x from 3.2 to 6.4, times
            // `d`, the middle stays free.
            const float high = dice(.22f, .36f), x = dice(3.2f, 6.4f);
            Put(bed, Flower(petals[i % 4], high), hill(d * x, dice(1.4f, 4)), {}, 1.8f);
        }
        s.pieces.push_back(bed);
    }
    return view;
}

static const Model models[] = {{"parlour", Parlour}, {"bedroom_corner", Bedroom}, {"meadows", Meadows}};
