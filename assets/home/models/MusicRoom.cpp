// The music room of the villa when the sun goes down over the lake: it is the hour for scales, and not everybody
// likes them.
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Instruments.h"
#include "home/models/Lamps.h"
#include "home/models/Rugs.h"
#include "home/models/Seats.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"

using namespace rooms;

// Builds a music room at sunset from a fixed part and a set of furniture to choose from. Bare
// makes the fixed part for a given floor and wall: the shell with its door opening, panelling,
// glass door, balcony, lake, chandelier and shelf. MusicRoom hands Bare over together with the
// lists of floors and walls, then names places in the room and the pieces that can stand there.
// The back wall is at z = 0, the room lies at negative z and the open air at positive z. The
// opening, its frame, the panelling and the balcony are all worked out from the same door numbers,
// so they move together.
static constexpr float half = 3.25f, door = -2.52f, wide = .46f;  // of the room; the glass door
// The shelf and what stands on it, its board in the shell and the place of the brass instruments
// are all measured from here.
static const V shelf{2.04f, 1.50f};

// The composer on everybody's shelf, who looks familiar.
static Piece Bust() {
    Piece p;
    Put(p, BiscuitsHead(true), {0, .36f, -.01f}, {.05f, 0, 0}, .82f);
    // The curls step down by .062 and are .084 across, so they overlap into one lock; every second
    // one stands out by .010 to make it wavy.
    for (int d = -1; d <= 1; d += 2)  // with a wig
        for (int i = 0; i < 4; ++i)
            p.Add(S::Egg, {d * (.145f + .010f * (i & 1)), .425f - .062f * i, .02f}, All(.042f), Cream)
                .Blend(i > 0 ? .008f : 0);
    p.Add(S::Egg, {0, .19f, 0}, {.135f, .095f, .085f}, Cream);
    p.Add(S::Disc, {0, .10f, 0}, {.075f, .05f, .075f}, Cream, .01f).Tip(.045f);
    // Repaints all solids so far in two tones of plaster, the darker one for whatever had little
    // red. The walnut base is added only afterwards, or it would turn to plaster too.
    for (Solid& s : p.solids) s.material = Plain(s.material.colour.x < .4f ? 0xB5A596 : 0xF4EEE4, .04f, .3f);
    p.Add(S::Box, {0, .035f, 0}, {.095f, .035f, .085f}, Walnut, .010f);
    return p;
}
// Biscuit, whose ears have heard enough.
static Piece BiscuitWithHeadphones(const Material& shell) {
    // The headphones are a piece of their own, made around their own middle, so that a single Put
    // can tilt band and cups together.
    Piece p = BiscuitSits(), phones;
    std::vector<V> band;
    // Steps of .5236 are a sixth of a half circle: the seven points run from x = -.195 over the
    // top at y = .20 to x = .195.
    for (int i = 0; i <= 6; ++i)
        band.push_back({-.195f * std::cos(i * .5236f), .01f + .190f * std::sin(i * .5236f), -.040f});
    Pipe(phones, band, .016f, shell);
    for (int d = -1; d <= 1; d += 2) {
        phones.Add(S::Disc, {d * .182f, .005f, -.030f}, {.068f, .024f, .068f}, Dark, .020f).Turn({0, 0, Quarter});
        phones.Add(S::Disc, {d * .210f, .005f, -.030f}, {.060f, .020f, .060f}, shell, .016f).Turn({0, 0, Quarter});
    }
    Put(p, phones, {0, .505f, -.03f}, {.06f, .22f, .06f});  // as his head
    return p;
}

static Piece GlassDoor() {  // and the cornice
    Piece p;
    p.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, Painted, .03f);
    // The outer arch and posts belong to the wall; the inner ones, .06 narrower and set further
    // back, are the door itself.
    Arch(p, {door, 1.86f, -.02f}, wide + .03f, .045f, Painted);
    Arch(p, {door, 1.86f, .05f}, wide - .03f, .030f, Painted);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {door + d * (wide + .03f), .93f, -.02f}, {.055f, .93f, .05f}, Painted, .02f);
        p.Add(S::Box, {door + d * (wide - .03f), .93f, .05f}, {.035f, .93f, .03f}, Painted, .012f);
        // The slanting bar is about .431 long, which just reaches the inner arch with its radius
        // of .43.
        p.Add(S::Rod, {door, 1.86f, .05f}, {d * .30f, .31f, 0}, Painted, .013f);
    }
    p.Add(S::Box, {door, 1.0f, .05f}, {.028f, .98f, .03f}, Painted, .012f);
    p.Add(S::Rod, {door, 1.86f, .05f}, {0, .44f, 0}, Painted, .013f);
    // The lowest bar is the broad one: .10 to either side of y = .10 fills the door from the floor
    // up to .20.
    for (float y : {.10f, .62f, 1.24f, 1.86f})
        p.Add(S::Box, {door, y, .05f}, {wide, y < .2f ? .10f : .018f, .022f}, Painted, .01f);
    p.Add(S::Rod, {door + .055f, 1.00f, .0f}, {0, .10f, 0}, Brass, .014f);
    return p;
}
static Piece Balcony() {
    Piece p;
    // The slab's top is at y = 0, level with the floor indoors.
    p.Add(S::Box, {door, -.05f, .7f}, {1.2f, .05f, .6f}, Painted, .01f);
    p.Add(S::Box, {door, .86f, 1.1f}, {1.2f, .035f, .06f}, Painted, .02f);
    for (int i = -5; i <= 5; ++i)
        p.Add(S::Disc, {door + i * .17f, .42f, 1.1f}, {.045f, .42f, .045f}, Painted, .02f).Tip(.025f);
    return p;
}
static Piece FullShelf() {
    Piece p = Placed(WallShelf(Oak, .80f), shelf);
    Put(p, Bust(), shelf + V{.60f, .02f, -.13f}, {0, .25f, 0}, .95f);
    // The comma runs Put for its effect on p, drops what it returns and then gives back p.
    return Put(p, BookPile({0xE9705A, 0x6FB5A8, 0xF6C35C, 0x7F95D6}, .10f), shelf + V{-.66f, .02f, -.14f}), p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.60f, .55f, .54f}, s.below = {.37f, .27f, .22f};
    s.sky = {.95f, .72f, .74f}, s.horizon = {1.4f, 1.05f, .70f};
    // The second light stands outdoors at z = 44, so what it sends into the room comes through the
    // opening that is cut below.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .86f, .70f} * 2.8f, 2.4f, 8},
                {{-5, 35, 44}, V{1.0f, .60f, .30f} * 17, .8f}};
    // The opening runs from x = -2.98 to -2.06. It starts at -.1, under the floor, so that no
    // strip of wall is left as a threshold.
    Piece shell = Shell(floor, wall, half, {{{door - wide, -.1f}, {door + wide, 1.86f}}});
    // Rounds the top of the opening up to 1.86 + .46 = 2.32. It has to follow Shell, as there must
    // be a wall to cut; the disc's lower half falls into the hole that is there already.
    shell.Add(S::Disc, {door, 1.86f, 0}, {wide, .3f, wide}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    shell.Add(S::Box, shelf + V{0, 0, -.13f}, {.79f, .018f, .125f}, Oak, .01f);  // carries shadows
    const std::vector<Piece> mouldings = Mouldings(half, Painted);
    // The panelling stops .54 from the middle of the door, and the door's posts reach .545, so
    // they cover its ends.
    s.pieces = {shell,
                Panelling(-half, door - wide - .08f, Painted),
                Panelling(door + wide + .08f, half, Painted),
                mouldings[1],
                mouldings[2],
                GlassDoor(),
                Balcony(),
                Lake(Evening, {{-6.6f, -.35f, 14}}),
                Placed(Chandelier(), {.62f, 2.20f, -.70f}),
                FullShelf()};
    return s;
}

static Room MusicRoom() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorLight, FloorDark, FloorCarpet, FloorOak};
    room.walls = {WallBare, WallLilac, WallStars, WallRose, WallSea};

    room.Furnish(
        "brass", shelf + V{-.10f, .02f, -.14f},
        {{"trumpet", Trumpet()}, {"saxophone", Saxophone()}, {"accordion", Accordion()}, {"pan_pipes", PanPipes()}});
    room.Furnish("rug", {.25f, 0, -2.20f},
                 {{"rug_rose", FlowerRug(RugRose, 1.66f, .82f)},
                  {"rug_blue", Carpet(RugBlue, 0xE9705A, 1.58f)},
                  {"rug_gold", BraidedRug(RugGold, 1.70f, .80f)},
                  {"rug_zigzag", ZigzagRug(1.55f, .70f)}});
    room.Furnish("armchair", {2.05f, 0, -.11f},
                 {{"sofa_green", Placed(SofaGreen(), {}, {}, .84f)},
                  {"sofa_red", Placed(SofaRed(), {}, {}, .84f)},
                  {"sofa_cream", Placed(SofaCream(), {}, {}, .84f)},
                  {"sofa_leather", Placed(SofaLeather(), {}, {}, .84f)}});
    Piece gramophone = Placed(RoundTable(Walnut, .27f, .62f), {0, 0, -.16f});
    // The gramophone stands at .65, which is .03 above the height given to the table, to clear the
    // table top.
    Put(gramophone, Gramophone(), {0, .65f, -.16f}, {}, 1.25f);
    room.Furnish("guitar", {.66f, 0, -.14f},
                 {{"guitar", Placed(Guitar(), {}, {}, 1.22f)},
                  {"banjo", Placed(Banjo(), {}, {}, 1.22f)},
                  {"violin", Placed(Violin(), {}, {}, 1.15f)},
                  {"gramophone", gramophone}});
    const auto piano = [](uint32_t lacquer) {
        return Placed(GrandPiano(Plain(lacquer, .05f, .14f)), {}, {0, -.20f, 0}, .95f);
    };
    Piece upright = UprightPiano(Plain(0x3A3044, .06f, .14f), Patterned(0xD2484A, 0xA83038, Pleats));
    // The tulips go on before the piano is placed, so they shift and turn with it.
    Put(upright, Tulips(Ceramic(0xFFF4E2), 0xE5484A, 0xF58A78, 5), {.36f, 1.26f, -.22f}, {0, .5f, 0}, .85f);
    const Piece organ = FairOrgan(Plain(0xF0909C, .05f, .2f));
    room.Furnish("piano", {-.86f, 0, -.36f},
                 {{"piano", piano(0x763F2A)},
                  {"piano_dark", Placed(upright, {-.05f, 0, .22f}, {0, .42f, 0})},
                  {"piano_rose", Placed(organ, {-.02f, 0, .22f}, {0, .30f, 0})},
                  {"harp", Placed(Harp(), {.05f, 0, -.45f}, {0, -.35f, 0}, 1.12f)}});
    // Add takes a single piece without a choice: the stool stays, whichever instrument stands
    // beside it.
    room.Add("stool", Placed(PianoStool(Cloth(0xE9705A, 0xD85A46), Walnut), {-1.86f, 0, -1.56f}));
    room.Furnish("drum", {2.42f, 0, -1.72f},
                 {{"drum", Drum()},
                  {"bongo", Placed(HandDrum(), {}, {}, 1.15f)},
                  {"maracas", Placed(Maracas(), {}, {}, 1.1f)},
                  {"xylophone", Placed(Xylophone(), {-.14f, 0, 0})}});
    // He is lifted by .02 because he sits on the rug.
    room.Add("dog",
             Placed(BiscuitWithHeadphones(Plain(0x3FA08C, .06f, .2f)), {-.02f, .02f, -2.24f}, {0, -.25f, 0}, 1.2f));
    return room;
}

// The constructor runs by itself when the program starts. It must stay static, as other rooms have
// a model of the same name.
static const Model model("music_room", MusicRoom);
