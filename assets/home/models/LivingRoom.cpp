// The living room on a late afternoon: the first room, with a mug of tea, a record player and a dog, and little else.
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Lamps.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Rugs.h"
#include "home/models/Seats.h"
#include "home/models/ShapedLamps.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"
#include "home/models/Winter.h"

using namespace rooms;

// Puts a room together from named pieces, many with four choices, and registers it as two models,
// one of them passed through WithoutDog. Bare makes the empty room from a floor and a wall, while
// LivingRoom hands that function over uncalled, lists the floors and walls to choose from and adds
// the furniture. Both share this box: the hole in the wall, the old window and the four new ones
// are all made from it, so they fit only as long as they keep using it. The back wall is near z =
// 0 and the room lies towards -z.
static const Box view{{-.95f, 1.20f}, {.95f, 2.26f}};

static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    // The first light stands on the room's side of the wall, the second far behind it at z = 44,
    // where the hole for the window faces it.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .95f, .86f} * 3.3f, 2.4f, 8},
                {{-12, 34, 44}, V{1.0f, .78f, .50f} * 12, .8f}};
    // This assignment replaces the whole list, so it has to come before the push_backs.
    s.pieces = {Shell(floor, wall, half, {view})};
    for (const Piece& p : Mouldings(half, Painted)) s.pieces.push_back(p);
    s.pieces.push_back(OldView());
    // Takes the same 3 and 2 as the BrightWindow among the choices below.
    s.pieces.push_back(OldWindow(view, 3, 2));
    return s;
}

static Room LivingRoom() {
    Room room;
    // Stored as a function, so that floor and wall can be filled in later.
    room.bare = Bare;
    room.floors = {FloorBare, FloorOak, FloorLight, FloorCarpet, FloorDark};
    room.walls = {WallBare, WallCream, WallSage, WallRose, WallLeaves};

    // Each window comes with what hangs beside it.
    const auto dressed = [&](const Piece& window, auto hung, uint32_t drape, uint32_t fold, const Material& rail,
                             const Material& trim) {
        Material cloth = Cloth(drape, fold);
        cloth.thin = .05f;
        // `hung` may be Curtains, TiedCurtains or the lambda below; it need only accept these six
        // arguments. Half a width of .98 and a top of 2.40 reach past the opening, which ends at
        // .95 and 2.26.
        Piece p = hung(cloth, rail, trim, .98f, 2.40f, .06f);
        // The window was built from `view` and is already in room coordinates, hence no offset.
        Put(p, window, {});
        Put(p, Pot(Ceramic(0xF08A6E), .065f, .10f),
            {-.55f, 1.14f, -.14f});  // a little cactus on the sill, and a friend
        p.Add(S::Egg, {-.55f, 1.285f, -.14f}, {.055f, .085f, .055f}, Plain(0x5FA55A, .03f));
        p.Add(S::Egg, {-.49f, 1.315f, -.14f}, {.022f, .045f, .022f}, Plain(0x5FA55A, .03f)).Blend(.02f);
        p.Add(S::Egg, {-.55f, 1.375f, -.15f}, All(.020f), Plain(0xF2705C));
        Put(p, Pot(Ceramic(0xF6C35C), .06f, .09f), {-.34f, 1.14f, -.14f});
        // Steps of 2.4 radians, about 137 degrees, keep later leaves from standing right over
        // earlier ones, while the next value grows from .3 to 1.02.
        for (int i = 0; i < 10; ++i)
            Leaf(p, {-.34f, 1.225f, -.14f}, i * 2.4f, .3f + .08f * i, .045f, Leafy(0xA8DC78, 0x4C9F55), .5f, .2f);
        return p;
    };
    // Gives Shutters the same six parameters as the curtains. The last one is dropped and 1.0
    // passed in its stead.
    const auto shutters = [](const Material& cloth, const Material& paint, const Material& trim, float half, float top,
                             float) { return Shutters(cloth, paint, trim, half, top, 1.0f); };
    // Made ahead of the list because it still gets its garlands.
    Piece frost = dressed(FrostWindow(view), Curtains, 0x8FB0E0, 0x7698CE, Oak, Cloth(0xFFFAF0, 0xE9F0FA));
    // Each garland is .92 long and the starts are .92 apart, so the three join into one chain from
    // -1.38 to 1.38.
    for (float x : {-1.38f, -.46f, .46f})
        Put(frost, Garland({x, 2.36f, -.40f}, {x + .92f, 2.36f, -.40f}, .14f, 11), {});
    room.Furnish(
        "window", {},
        {{"window", dressed(BrightWindow(view, 3, 2), Curtains, 0xB5DCC0, 0x98CBA8, Oak, Cloth(0xFFF3DC, 0xF0DDBB))},
         {"window_sunset",
          dressed(SunsetWindow(view), TiedCurtains, 0xF9B7A6, 0xEE9C8C, Oak, Cloth(0xF8C66C, 0xEBAF4C))},
         {"window_green", dressed(GardenWindow(view), shutters, 0xFFE9A8, 0xF6D27C, Plain(0x9CCBA0, .04f, .35f),
                                  Plain(0xFFE9A8, .02f))},
         {"window_frost", frost}});
    room.Furnish("picture", {-2.28f, 1.92f},
                 {{"painting", PaintingHills()},
                  {"painting_sea", PaintingSea()},
                  {"painting_city", PaintingCity()},
                  {"wall_clock", WallClock(Painted)}});
    // The sideboard is moved first, so what is put on it is given in room coordinates. Whoever
    // moves it must move the record player and the books by as much; their .66 is the height of
    // its top.
    Piece music = Placed(Sideboard(Walnut, .50f), {-2.28f, 0, -.09f});
    Put(music, RecordPlayer(), {-2.40f, .66f, -.33f});
    Put(music, BookPile({0x3F86A8, 0xF6C35C, 0xE9705A}, .10f), {-1.98f, .66f, -.33f});
    room.Add("music", music);
    Piece photos = Placed(PhotoOfBiscuit(Walnut), {2.30f, 2.04f});
    Put(photos, Painting({.13f, .13f}, Painted, 0xFBE3B0, {0xF2A58F, 0xE9705A, 0xF6C35C}, 0xFFFFFF), {2.72f, 2.12f});
    room.Add("photos", photos);
    // Here it is the other way round: the lamp still stands at its own origin and Furnish moves it
    // later. The mug at x = -.13 ends up at 1.72 - .13 = 1.59 in the room.
    Piece reading = ReadingLamp(Oak, 0xE6F0B0, 0x8CCB90, 0x4FA672);
    Put(reading, Mug(Ceramic(0xF6C35C), Plain(0x9A5A2C, .05f, .1f)), {-.13f, .585f, -.10f}, {0, .4f, 0}, .95f);
    Put(reading, BookPile({0xE9705A, 0x3F86A8}, .095f), {.11f, .585f, -.06f}, {0, .3f, 0});
    room.Furnish("lamp", {1.72f, 0, -.78f},
                 {{"arc_lamp", ArcLamp(Glowing(0xFFF0B4, 0xF29A34, 1.25f), Brass)},
                  {"arc_lamp_green", reading},
                  {"arc_lamp_rose", FlowerLamp(0xFFD9D4, 0xF0627E)},
                  {"tripod_lamp", TripodLamp(Walnut, 0xC4642A)}});
    // The four choices share one place, so a size that suits only the ficus goes into its own
    // Placed.
    room.Furnish("plant", {2.60f, 0, -.62f},
                 {{"plant", Placed(Ficus(), {}, {}, 1.15f)},
                  {"tulips", TulipPot()},
                  {"cactus", BigCactus()},
                  {"sunflower", Sunflower()}});
    const auto walked = [](uint32_t wool, const Piece& rug) {  // slippers of the same colour lie on it
        Piece p = rug;
        // Measured from the middle of the rug, which Furnish then sets at z = -2.05: this slipper
        // lands at z = -1.75.
        Put(p, Slipper(Cloth(wool, wool)), {-1.24f, .024f, .30f}, {0, 1.9f, 0}, 1.25f);
        Put(p, Slipper(Cloth(wool, wool)), {-1.36f, .024f, .03f}, {0, 1.4f, 0}, 1.25f);
        return p;
    };
    // The wool is named twice for three of the rugs, once for the slippers and once for the rug;
    // change both together.
    room.Furnish("rug", {0, 0, -2.05f},
                 {{"rug_green", walked(RugGreen, WreathRug(RugGreen))},
                  {"rug_rose", walked(RugRose, FlowerRug(RugRose))},
                  {"rug_blue", walked(RugBlue, Carpet(RugBlue, 0xE9705A))},
                  {"rug_zigzag", walked(0x3F9A94, ZigzagRug())}});
    room.Furnish("sofa", {0, 0, -.20f},
                 {{"sofa_blue", SofaBlue()},
                  {"sofa_red", SofaRed()},
                  {"sofa_cream", SofaCream()},
                  {"sofa_leather", SofaLeather()}});
    room.Add("dog", Placed(BiscuitSleeps(), {1.02f, .02f, -2.12f}, {0, -.15f, 0}, 1.15f));
    // Already at its place in the room, like the sideboard, so mug, book and tulips have room
    // coordinates too and stand at y = .43.
    Piece table = Placed(RoundTable(Oak, .46f, .40f), {-.40f, 0, -1.98f});
    Put(table, Mug(Ceramic(0xF06A50), Plain(0x6B3F26, .05f, .1f)), {-.18f, .43f, -2.10f}, {0, .5f, 0});
    Put(table, OpenBook(0x3F86A8), {-.52f, .43f, -2.14f}, {0, .25f, 0}, .95f);
    Put(table, Tulips(Ceramic(0xF4EBDD), 0xF2705C, 0xFFB08A, 5), {-.50f, .43f, -1.82f}, {}, .85f);
    room.Add("table", table);
    return room;
}

static const Model model("living_room", LivingRoom);
// Builds the room afresh and then hands it to WithoutDog, so a change in LivingRoom reaches both
// models.
static const Model early("living_room_without_dog", [] { return WithoutDog(LivingRoom()); });
