// The bedroom late in the evening: the moon looks in, and the dog is asleep already.
#include <stdexcept>

#include "home/models/Beds.h"
#include "home/models/Boxes.h"
#include "home/models/Clocks.h"
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Lamps.h"
#include "home/models/Mirrors.h"
#include "home/models/Pictures.h"
#include "home/models/Plants.h"
#include "home/models/Rugs.h"
#include "home/models/Sauna.h"
#include "home/models/ShapedLamps.h"
#include "home/models/Shells.h"
#include "home/models/Swatches.h"
#include "home/models/Tables.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"

using namespace rooms;

// The lower left and upper right corners of the window. Shell cuts this opening and Casement fills
// it. The curtain hangs at x = -2.26, the middle of -2.78 and -1.74, and has to be moved by hand
// if the window moves.
static const Box view{{-2.78f, 1.20f}, {-1.74f, 2.26f}};
static const Material paint = Plain(0xF6EEE6, .04f, .35f);
// Used for the rough boxes in the shell and for the real nightstands, so that shadow and furniture
// stay together. The lamp and the clock have positions of their own near these.
static const V stands[] = {{-1.36f, 0, -.09f}, {1.36f, 0, -.09f}};  // on both sides of the bed

// The view outside is staged in depth: clouds at z = 10, the moon at 14, stars at 15 and the sky
// behind them at 16. A solid moved past its neighbour would be hidden by it, and a change of depth
// also shifts where it appears in the window.
static Piece Night() {
    Piece p;
    p.Add(S::Box, {-4, 3, 16}, {14, 6, .1f}, Glowing(0x6F86D6, 0x26337E, .8f), .01f);
    p.Add(S::Egg, {-6.55f, 1.18f, 14}, All(.38f), Glowing(0xFFF6D8, 0xFFFBEA, 2.2f));
    // The third number of a star is its radius and not its depth, which is 15 for them all.
    const V stars[] = {{-5.85f, 1.60f, .05f}, {-5.40f, 1.00f, .07f}, {-5.05f, 1.75f, .04f}, {-5.80f, .20f, .04f},
                       {-5.15f, .05f, .06f},  {-6.60f, .20f, .06f},  {-7.20f, -.10f, .04f}, {-6.45f, 1.75f, .03f}};
    for (const V& star : stars) p.Add(S::Egg, {star.x, star.y, 15}, All(star.z), Glowing(0xFFFFFF, 0xFFFFFF, 1.6f));
    // The clouds are 1.7 apart with a half-width of 1.6, so they overlap into one bank; i & 1
    // lifts every second one by .2.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {-9 + i * 1.7f, -1.4f + .2f * (i & 1), 10}, {1.6f, 1.5f, .5f}, Glowing(0x2C3F78, 0x45609E, .6f));
    return p;
}

static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.above = {.30f, .29f, .37f}, s.below = {.20f, .145f, .15f};
    s.sky = {.05f, .08f, .2f}, s.horizon = {.10f, .14f, .30f};
    // The first light stands where the bathroom has its own, with about half the strength. The
    // second, bluish one is behind the wall, at z = 40, and shines in through the window.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .82f, .67f} * 1.75f, 2.4f, 8},
                {{-18, 34, 40}, V{.55f, .72f, 1.20f} * 1.5f, .8f},
                {{.90f, 2.25f, -.45f}, V{1, .60f, .28f} * .9f, .3f, 1}};  // of the little ones on the wall
    // The shell has to stay the first piece, because the next line adds the nightstands' rough
    // boxes to pieces[0].
    s.pieces = {Shell(floor, wall, half, {view})};
    for (const V& at : stands) s.pieces[0].Add(S::Box, at + V{0, .39f, -.22f}, {.24f, .20f, .19f}, paint, .02f);
    for (const Piece& p : Mouldings(half, paint)) s.pieces.push_back(p);
    s.pieces.push_back(Night());
    s.pieces.push_back(Casement(view, Painted, 2, 2, .01f));
    // Each string begins where the one before ends: -1.20 to .25, .25 to 1.70 and 1.70 to 3.15,
    // which stops just short of the side wall at 3.25.
    for (int i = 0; i < 3; ++i)
        s.pieces.push_back(FairyLights({-1.20f + i * 1.45f, 2.44f, -.06f}, {.25f + i * 1.45f, 2.44f, -.06f}, .20f, 11,
                                       {0xFFD77A, 0xFFB07A, 0xFFE9B0}));
    return s;
}

// Makes the curtains anew at each call. Both the room and HungAlone take them from here, so the
// list of styles shows the same ones that hang in the room.
static std::vector<Room::Style> Drapes() {
    // The cloth comes in by value, so setting thin changes only this curtain's copy. The way of
    // hanging is a parameter, and the rail, the knitted cloth and the measures are common to all
    // four.
    const auto curtain = [](auto hung, Material cloth) {
        cloth.thin = .05f;
        return hung(cloth, Brass, Cloth(0xF8C66C, 0xD99A3C, Knit), .55f, 2.40f, .06f);
    };
    return {{"curtain", curtain(Curtains, Cloth(0xF2A898, 0xE59080))},
            {"curtain_blue", curtain(TiedCurtains, Cloth(0x8FB4EC, 0x769EDC))},
            {"curtain_green", curtain(IvyCurtains, Cloth(0x9CCFAE, 0x82BA96))},
            {"curtain_stars", curtain(StarryCurtains, Cloth(0x4A5C9E, 0xF6DC8C, Stars, .75f))}};
}
// In the room a nightstand hides a corner of them, which the lists of styles show.
static View HungAlone(std::string name) {
    // The vector that Drapes returns lives until the loop ends, so the reference to a style holds
    // while its picture is made. The curtain is lowered by 1.25, about half of the 2.40 that
    // Drapes passes on, to bring its middle near the origin.
    for (const Room::Style& style : Drapes())
        if (style.name == name) return Swatch(Placed(style.piece, {0, -1.25f, 0}), 210, 256);
    // Reached when the name matches no style; the message repeats the name, so that a misspelt one
    // is easy to find.
    throw std::runtime_error("no curtain is called " + name);
}

// Dresses the room. Pieces with several parts are put together in locals first and handed to
// Furnish or Add when complete, since the lists of styles copy them.
static Room Bedroom() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorDark, FloorLight, FloorCarpet, FloorOak};
    room.walls = {WallBare, WallStars, WallRose, WallLilac, WallSage};

    room.Furnish("curtain", {-2.26f}, Drapes());
    Piece both;
    for (const V& at : stands) Put(both, Nightstand(Oak, paint), at);
    room.Add("stands", both);
    // The lamp is far from the curtain: its light would lie over it.
    room.Furnish("night_light", {1.40f, .61f, -.31f},
                 {{"lamp", DaisyLamp(0xF0B03C, 0xFFA030)},
                  {"lamp_rose", RabbitLamp(0xE0506A, 0xFFCDBE)},
                  {"lamp_blue", BalloonLamp(0x2F62C8, 0x7FB0F4)},
                  {"mushroom", MushroomLamp(0xF0604A)}});
    // The clocks are modelled at different sizes, so each has the scale that suits the nightstand.
    // The rough box below ends at .39 + .20 = .59, and they stand at .61.
    room.Furnish("clock", {-1.38f, .61f, -.32f},
                 {{"clock", Placed(MantelClock(), {}, {}, 1.2f)},
                  {"alarm_clock", Placed(AlarmClock(Ceramic(0xE9705A)), {}, {}, 1.8f)},
                  {"hourglass", Placed(Hourglass(), {}, {}, 1.1f)},
                  {"owl_clock", OwlClock(0xB9794A)}});
    room.Furnish("mirror", {2.48f, 1.70f, -.04f},
                 {{"mirror", Mirror(MirrorGold, .29f, .38f)},
                  {"mirror_rose", RibbonMirror(MirrorRose)},
                  {"mirror_green", IvyMirror(MirrorGreen)},
                  {"mirror_sun", SunMirror()}});
    // The plain drawers get one that has been left open, with a scarf hanging out of it.
    Piece oak = Drawers(Oak, Oak, .50f);
    const Material scarf = Cloth(0xE9705A, 0xFFF0DC, Stripes, .22f);  // somebody was in a hurry
    oak.Add(S::Box, {0, .490f, -.545f}, {.45f, .105f, .065f}, Oak, .014f);
    // Hollows out the open drawer. The box before spans y = .385 to .595, and this one starts at
    // .46 and ends at .70, which leaves a bottom of .075 and an open top. The front keeps a wall
    // of .025, the sides .03.
    oak.Add(S::Box, {0, .580f, -.540f}, {.42f, .12f, .045f}, Plain(0x7A4E2C, 0), .004f).Carve();
    for (int d = -1; d <= 1; d += 2) oak.Add(S::Egg, {d * .225f, .490f, -.630f}, All(.024f), Brass);
    // The drawer's front is at z = -.610 and the scarf is centred at -.618, so it hangs close
    // against it. The rod after it carries the cloth over the edge, and five short rods make the
    // fringe.
    oak.Add(S::Box, {.06f, .515f, -.618f}, {.060f, .095f, .009f}, scarf, .008f).Wave(.006f, 14);
    oak.Add(S::Rod, {.010f, .600f, -.590f}, {.10f, .002f, 0}, scarf, .026f);
    for (int i = 0; i < 5; ++i) oak.Add(S::Rod, {.012f + .024f * i, .425f, -.620f}, {0, -.030f, 0}, scarf, .008f);
    Put(oak, LeafyPlant(Ceramic(0xF4EBDD), Leafy(0x8FCB78, 0x2F7F55), .62f, 12, .09f), {.34f, .925f, -.25f});
    Put(oak, BookPile({0xE98E92, 0xF6C35C, 0x6FB5A8}, .11f), {-.02f, .925f, -.23f});
    // Takes the Piece and the position because the two tops differ in height, .925 for the oak
    // drawers and .895 for the chest. The flame begins at .13 - .028 = .102, just above the wax,
    // which ends at .10.
    const auto candle = [](Piece& p, V at) {
        p.Add(S::Disc, at + V{0, .05f}, {.05f, .05f, .05f}, Ceramic(0xFFFDF8), .01f);
        p.Add(S::Egg, at + V{0, .13f}, {.014f, .028f, .014f}, Glowing(0xFFB347, 0xFFF1B8, 2.5f));
        p.Add(S::Egg, at + V{0, .135f}, All(.16f), Halo(0xFFB866, .45f));
    };
    Piece chest = MoonChest(Plain(0x5F86D8, .06f, .2f));
    Put(chest, MusicBox(), {.08f, .895f, -.25f}, {0, -.12f, 0});
    candle(oak, {-.30f, .925f, -.25f}), candle(chest, {-.31f, .895f, -.25f});
    // The towels and the pillow are placed in the hamper's full size; the whole is reduced to .82
    // only when it goes into the list.
    Piece hamper = Hamper();  // with what is warm
    Put(hamper, FoldedTowels({0xF2A898, 0xFFF3DC, 0x8FB4EC}), {-.30f, .46f, -.36f}, {0, .2f, 0}, 1.25f);
    Put(hamper, Pillow(.20f, Cloth(0xF8C66C, 0xE9AE4C)), {.24f, .68f, -.34f}, {.4f, -.2f, .15f});
    room.Furnish("drawers", {2.50f, 0, -.09f},
                 {{"drawers", oak},
                  {"drawers_white", DressingTable(paint, Cloth(0xE98E9A, 0xD9788A))},
                  {"drawers_blue", chest},
                  {"hamper", Placed(hamper, {}, {}, .82f)}});
    // Works on a copy of the bed and adds what lies on it. The positions fit beds made up by
    // MakeUp; the cupboard has its bedding elsewhere and so gets its own below.
    const auto slept = [](Piece p, uint32_t pillow) {
        Put(p, Pillow(.19f, Cloth(pillow, pillow)), {-.12f, .80f, -.64f}, {.5f, .2f, .1f});
        Put(p, Teddy(0xC98A55), {.42f, .64f, -.78f}, {0, -.25f, 0}, 1.1f);
        Put(p, OpenBook(0xE9705A), {-.46f, .72f, -.90f}, {-.55f, .15f, 0}, .95f);
        return p;
    };
    Piece cupboard = CupboardBed(BedGreen);
    Put(cupboard, Teddy(0xC98A55), {.62f, .70f, -.46f}, {0, .15f, 0}, 1.1f);
    Put(cupboard, BookPile({0xF28468, 0x5C93D6, 0xF6C35C}, .10f), {.14f, .755f, -.50f}, {0, .2f, 0});
    Piece canopy = CanopyBed({0xC9A6E0, 0xB48CD0, 0xB99AE0, 0xFFE3C4, 0xE9BE94}, Cloth(0xFFF3E6, 0xEAD3E6));
    Put(canopy, Teddy(0xE9D2B0), {.40f, .64f, -.78f}, {0, -.25f, 0}, 1.1f);
    room.Furnish("bed", {0, 0, -.08f},
                 {{"bed", slept(BrassBed(BedBlue), 0xF8C66C)},
                  {"bed_rose", slept(HeartBed(BedRose), 0x8FB4EC)},
                  {"bed_green", cupboard},
                  {"bed_canopy", canopy}});
    // The rug and the dog share x and z and form one piece, so they have to be moved together; the
    // dog lies .025 up, on top of the rug.
    Piece dog = Placed(WreathRug(RugRose, .72f, .34f), {1.74f, 0, -2.18f});
    Put(dog, BiscuitSleeps(), {1.74f, .025f, -2.18f}, {0, -.1f, 0}, 1.1f);
    room.Add("dog", dog);
    const Material felt = Cloth(0xD9808F, 0xC66C7C);
    // The two slippers are turned differently, by .5 and -.1, so that they lie as if just stepped
    // out of.
    Piece slippers = Placed(Slipper(felt), {-1.55f, 0, -1.72f}, {0, .5f, 0}, 1.25f);
    Put(slippers, Slipper(felt), {-1.31f, 0, -1.78f}, {0, -.1f, 0}, 1.25f);
    room.Add("slippers", slippers);
    return room;
}

// Two models come from this file: the whole room, and single curtains, for which HungAlone is
// given the name of the style.
static const Model model("bedroom", Bedroom), drapes("bedroom_curtain", HungAlone);
