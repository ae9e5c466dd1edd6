// The bathroom on a sunny morning: the foam has come as far as the dog.
#include "home/models/Bath.h"
#include "home/models/BathToys.h"
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Mirrors.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Shells.h"
#include "home/models/Vehicles.h"
#include "home/models/Windows.h"

using namespace rooms;

// An oval mat, knitted in rounds.
static float Rings(V s, V) {
    // The divisor is the half-length that Bathroom gives the mat, so the two have to change
    // together.
    const float r = Length(s.x, s.y) / .86f;
    return .9f * Band(r * 3.5f, .28f) + .3f * Line(r * 26, .3f);
}

// Shared by Bare, which builds these fixtures, and by Bathroom, which sets the soap and the bath
// toys on them; moving one here moves what stands on it too.
static const V porthole{.16f, 1.80f}, washstand{1.66f, 0, -.08f}, basin{1.52f, 0, -2.0f};
static const Material white = Ceramic(0xFFFDF8);

// Builds the room without its furniture for a given floor and wall. The shell has to be finished
// before it goes into s.pieces, because the list takes a copy and later additions to the local one
// would be lost.
static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.above = {.68f, .67f, .67f};
    // The second light stands at z = 44, far behind the wall at z = 0, and so comes in through the
    // porthole.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .97f, .92f} * 3.3f, 2.4f, 8},
                {{-19, 40, 44}, V{1.0f, .82f, .56f} * 14, .8f}};
    Piece shell = Shell(floor, wall, half, {});
    // Shell is given no openings here, so the round one is cut by hand: a disc turned a quarter,
    // with its axis along z, reaching from z = -.5 to .5. Its radius of .46 has to match the
    // Porthole added below.
    shell.Add(S::Disc, porthole, {.46f, .5f, .46f}, Painted, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    // What things stand on has to be in the shell, at least roughly: there they throw their shadows.
    shell.Add(S::Box, washstand + V{0, .50f, -.27f}, {.61f, .33f, .235f}, Painted, .03f);
    shell.Add(S::Box, washstand + V{0, .865f, -.28f}, {.665f, .028f, .275f}, Oak, .018f);
    // The basin is put into the shell whole, so it needs no rough double like the washstand above.
    Put(shell, Basin(white, Ceramic(0x4F86C9)), basin);
    s.pieces = {shell, Placed(Washstand(Painted, Oak, Brass), washstand)};

    // Painted boards up to the waist, a piece for each wall, so that most rays miss them.
    const Material boards = Patterned(
        0x9BD0C6, 0x7DB8AE, [](V s, V) { return 1.3f * Line(s.x / .14f, .05f); }, 1, .04f);
    // Makes the panelling for one wall, centred on x = 0 and standing out towards negative z. The
    // parameter hides the room's own half: the back wall gets 3.25, the side walls 4.
    const auto panels = [&](float half) {
        Piece p;
        p.Add(S::Box, {0, .50f, -.01f}, {half, .50f, .012f}, boards, .004f);
        p.Add(S::Box, {0, .07f, -.03f}, {half, .07f, .03f}, Painted, .014f);
        p.Add(S::Box, {0, 1.01f, -.035f}, {half, .025f, .045f}, Painted, .018f);
        p.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, Painted, .03f);
        return p;
    };
    s.pieces.push_back(panels(half));
    // The side panels are centred at z = -4 with a half-length of 4, so they run from the back
    // wall at z = 0 to z = -8. Turning them by opposite quarters makes both fronts face the room.
    for (int d = -1; d <= 1; d += 2) s.pieces.push_back(Placed(panels(4), {d * half, 0, -4}, {0, d * Quarter, 0}));
    s.pieces.push_back(Garden(3.2f));
    s.pieces.push_back(Porthole(porthole, .46f, Painted));
    // The shelf is already in its place when the pots are added, so their positions are those of
    // the room: y = 1.62 against the shelf's 1.60.
    Piece shelf = Placed(WallShelf(Oak, .30f), {-1.12f, 1.60f});
    Put(shelf, Ivy(Ceramic(0xF08A6E), Leafy(0xA8DC78, 0x4C9F55), .50f), {-1.24f, 1.62f, -.14f}, {}, .9f);
    Put(shelf, Jar(Plain(0xF6C35C), Oak, .065f, .15f), {-.97f, 1.62f, -.14f});
    s.pieces.push_back(shelf);
    return s;
}

// Each Furnish call gives one position for a whole list of styles, so the pieces in a list have to
// be modelled around the same origin to be exchangeable.
static Room Bathroom() {
    Room room;
    room.bare = Bare;
    room.floor = "tiles";
    room.floors = {FloorBare, FloorTiles, FloorTilesGreen, FloorTilesRed, FloorLight};
    room.walls = {WallBare, WallTiles, WallBlue, WallSea, WallLeaves};

    const auto shower = [](const Material& metal, uint32_t cloth, uint32_t stripe) {
        return Shower(metal, Cloth(cloth, stripe, Stripes, .5f));
    };
    room.Furnish("shower", {-2.62f, 0, -.05f},
                 {{"shower", shower(Plain(0xA9BACB, .25f, .2f), 0xFFFFFF, 0x8CC4DE)},
                  {"shower_gold", GlassShower(Brass, 0xF8CB6A)},
                  {"shower_rose", FlamingoShower()},
                  {"garden_shower", GardenShower()}});
    // The enlargement applies to the frame as well: .27 by .36 becomes about .34 by .45.
    const auto mirror = [](const Material& frame) { return Placed(Mirror(frame, .27f, .36f), {}, {}, 1.25f); };
    room.Furnish("mirror", {1.48f, 1.78f, -.04f},
                 {{"mirror", mirror(MirrorGold)},
                  {"mirror_rose", Placed(RibbonMirror(MirrorRose), {}, {}, 1.2f)},
                  {"mirror_green", Placed(IvyMirror(MirrorGreen), {}, {}, 1.2f)},
                  {"mirror_sun", SunMirror()}});
    // The washstand's top lies at .865 + .028 = .893, so .895 sets these just above it.
    room.Furnish("soap", washstand + V{.40f, .895f, -.26f},
                 {{"soap", Soap()}, {"sponge", Sponge()}, {"lotion", Lotion()}, {"candles", Candles()}});
    room.Furnish("basket", {2.70f, 0, -.95f},
                 {{"basket", TowelBasket(Wicker)},
                  {"basket_blue", LinenBag(Cloth(0xFFFFFF, 0x8CC4DE, Stripes, .4f))},
                  {"basket_rose", Placed(ShellBasket(Plain(0xF5A9A8, .06f, .2f)), {}, {0, .1f, 0}, .92f)},
                  {"towels", TowelStack()}});
    Piece mat;
    // Its underside lies at .016 - .018 = -.002, a little below the floor, so that no gap shows
    // beneath it.
    mat.Add(S::Disc, {-.55f, .016f, -2.28f}, {.86f, .018f, .36f}, Cloth(0xF6A088, 0xFFF0DC, Rings), .016f);
    room.Add("mat", mat);  // on which the steps of some tubs stand
    const auto bathtub = [](const Material& enamel, uint32_t stripe) {
        return Bathtub(enamel, Brass, Cloth(0xFFF6E8, stripe, Stripes, .25f));
    };
    room.Furnish("bathtub", {-.55f, 0, -1.30f},
                 {{"bathtub", bathtub(white, 0xF28E78)},
                  {"bathtub_rose", TeacupTub(0xF39AA8, Brass)},
                  {"bathtub_green", TiledBath(0x4FAE88, 0x9ADBB8, Brass)},
                  {"tub", WoodenTub()}});
    // The toys have their origin near the water line, so y = .13 is the height of the water and
    // not of the basin's floor. The boat is modelled larger, hence its own scale and its lower
    // seat.
    room.Furnish(
        "friend", basin + V{.01f, .13f},
        {{"duck", Drake()}, {"swan", Swan()}, {"whale", Whale()}, {"boat", Placed(ToyBoat(), {0, -.05f}, {}, .45f)}});
    // The dog is enlarged first and the foam added afterwards, so the foam's position and size are
    // those of the enlarged dog. Another scale here means new numbers for the foam; the last
    // placing moves both together.
    Piece dog = Placed(BiscuitSits(), {}, {}, 1.25f);
    Foam(dog, {-.02f, .835f, -.05f}, {.11f, .10f, .09f}, 10, .070f);
    room.Add("dog", Placed(dog, {-1.95f, 0, -2.10f}, {0, -.45f, 0}));
    return room;
}

// Kept below the constants, since statics in one source file are initialised from top to bottom.
static const Model model("bathroom", Bathroom);
