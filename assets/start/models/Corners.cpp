// Corners of the house that the player will see: they pass the time while something is loaded.
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Fireplaces.h"
#include "home/models/Garden.h"
#include "home/models/Globes.h"
#include "home/models/Instruments.h"
#include "home/models/Kitchen.h"
#include "home/models/Lamps.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Rugs.h"
#include "home/models/Seats.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Tools.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"

using namespace rooms;

namespace {

// A round window looks at the middle two metres of a wall.
struct Nook {
    // Centred sideways, as 230 is half of 460. Values of top grow downwards, and -280 to 180 puts
    // the middle 50 above the origin.
    View view{.frame = {.left = -230, .top = -280, .width = 460, .height = 460}};

    Nook(const Material& floor, const Material& wall, V light) {
        constexpr float half = 3.25f;
        // The light given by the caller is a tint for the one light of the scene, so each corner
        // sets its own mood with it.
        view.scene.lights = {{{-3.6f, 6.5f, -6.5f}, light * 3.3f, 2.4f, 8}};
        view.scene.pieces = {Shell(floor, wall, half, {})};
        for (const Piece& p : Mouldings(half, Painted)) view.scene.pieces.push_back(p);
    }
    // Turns the piece about the upright axis only, and returns the nook itself so that calls can
    // be chained. A negative z brings a piece out from the wall towards the viewer, as with the
    // rugs.
    Nook& Add(const Piece& piece, V at, float scale = 1, float turn = 0) {
        view.scene.pieces.push_back(Placed(piece, at, {0, turn, 0}, scale));
        return *this;
    }
};

}  // namespace

static View BySofa() {
    // The chain works on a temporary Nook, so the view has to be returned by value: the copy is
    // made before the Nook dies with the statement.
    return Nook(FloorOak, WallSage, {1, .93f, .80f})
        .Add(SofaRed(), {-.1f, 0, -.1f})
        .Add(PaintingHills(), {-.55f, 1.72f})
        .Add(ArcLamp(Glowing(0xFFF0B4, 0xF29A34, 1.25f), Brass), {1.1f, 0, -.5f}, .9f)
        .Add(WreathRug(RugGreen), {0, 0, -1.9f})
        .view;
}
static View ByStove() {
    // Nothing drops onto a surface by itself: the teapot at 1.60 belongs to the shelf at 1.55 and
    // the cake at .66 to the sideboard, and they have to be moved together.
    return Nook(FloorLight, WallCream, {1, .96f, .88f})
        .Add(CookingStove(Ceramic(0xF08A6E)), {-.45f, 0, -.05f})
        .Add(WallShelf(Oak, .5f), {.55f, 1.55f})
        .Add(Teapot(Ceramic(0x58B8C8)), {.4f, 1.60f, -.14f})
        .Add(Sideboard(Oak, .42f), {.75f, 0, -.05f})
        .Add(Cake(), {.62f, .66f, -.32f})
        .view;
}
static View ByFireside() {
    // The dog lies .02 above the floor, on the rug, and shares its z of -1.0.
    View view = Nook(FloorOak, WallRose, {1, .80f, .60f})
                    .Add(BrickFireplace(), {0, 0, -.05f})
                    .Add(RagRug(Cloth(0xF6C35C, 0xE9A84C), Cloth(0xFFF3DC, 0xF0DDBB), .8f, .5f), {0, 0, -1.0f})
                    .Add(BiscuitSleeps(), {.05f, .02f, -1.0f}, 1.35f, -.1f)
                    .view;
    // The height stays 460, so the window now runs from -205 to 255.
    view.frame.top += 75;  // down to the dog
    return view;
}
static View ByPiano() {
    return Nook(FloorLight, WallRose, {1, .90f, .84f})
        .Add(GrandPiano(Plain(0x4E8FA8, .3f, .1f)), {.0f, 0, -.3f}, .78f)
        .Add(PaintingSea(), {.35f, 1.85f})
        .view;
}
static View ByStars() {
    // Less red and green than blue makes the light of a night.
    return Nook(FloorOak, WallCream, {.62f, .62f, .95f})
        .Add(Telescope(Plain(0xF4EBDD, .1f, .2f), Brass, Walnut), {-.4f, 0, -.9f})
        .Add(SaturnLamp(), {.55f, 1.75f, -.6f})
        .Add(Globe(Walnut), {.75f, 0, -.4f}, 1.2f)
        .Add(WorldMap(), {-.2f, 1.75f})
        .view;
}
static View ByPlants() {
    return Nook(FloorLight, WallSage, {1, .98f, .86f})
        .Add(Ficus(), {-.85f, 0, -.5f}, 1.1f)
        .Add(TulipPot(), {.15f, 0, -.4f}, 1.2f)
        .Add(OrangeTree(), {.85f, 0, -.5f})
        .Add(WateringCan(Plain(0x58B8C8, .2f, .2f)), {-.25f, 0, -1.2f}, 1.1f)
        .view;
}

static const Model models[] = {{"corner_sofa", BySofa},   {"corner_stove", ByStove}, {"corner_fire", ByFireside},
                               {"corner_piano", ByPiano}, {"corner_stars", ByStars}, {"corner_plants", ByPlants}};
