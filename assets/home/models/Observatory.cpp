// The observatory on a clear night: the moon is over the lake, and nobody says a word.
#include "home/models/Dog.h"
#include "home/models/Globes.h"
#include "home/models/Pictures.h"
#include "home/models/Seats.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Trinkets.h"
#include "home/models/Windows.h"

using namespace rooms;

// Builds an observatory at night around one round window. Bare makes the fixed part for a given
// floor and wall: the shell with the hole, the night sky behind it, the window's frames, a low
// stage with an inlaid compass and a pot of rolled charts. Observatory hands Bare over with the
// floors and walls and lists the pieces to choose from. The hole, frames, sky, stage and telescope
// all take their place from window, and the little table, its board in the shell and what stands
// on it take theirs from side, so each group moves as one.
static constexpr float radius = .70f;  // of the round window
static const V window{-.36f, 1.735f}, side{-1.92f, 0, -1.85f};
static const Material white = Plain(0xF6EEE6, .04f, .35f);

// The result says how much of the second, darker colour shows at a spot: 0 for none, 1 for all of
// it.
static float Compass(V s, V) {  // inlaid in a round floor, whose radius is the scale
    const float r = Length(s.x, s.y);
    // Two thin rings at .88 and .83 of the radius: each is full on its line and fades to nothing
    // within .018 or .012.
    float print =
        std::max(1 - Smooth(.008f, .018f, std::fabs(r - .88f)), 1 - Smooth(.004f, .012f, std::fabs(r - .83f)));
    for (int i = 0; i < 8; ++i) {  // rays, one half of each being lighter; the four long ones come last
        // The first four rays point to the corners, the others along the axes. A spot is measured
        // along the ray and aside from it, and edge shrinks from .15 at the centre to 0 at the
        // ray's tip.
        const float a = (i < 4 ? .7854f : 0) + i * Quarter, along = s.x * std::cos(a) + s.y * std::sin(a),
                    aside = s.y * std::cos(a) - s.x * std::sin(a), edge = .15f * (1 - along / (i < 4 ? .55f : .78f));
        // The smaller of the two limits makes a ray widen from the centre and then taper; a long
        // one is widest about .23 out. Beyond the tip edge is negative, so nothing is drawn. Later
        // rays overwrite earlier ones, which is why the long ones must come last.
        if (along > 0 && std::fabs(aside) < std::min(edge, along * .45f)) print = aside > 0 ? .95f : .5f;
    }
    return std::max(print, .30f * Grain({}, {s.x, s.y, 0}));
}
static Piece Frames() {
    Piece p;
    p.Add(S::Ring, window + V{0, 0, -.01f}, All(radius + .035f), white, .062f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, window + V{0, 0, .02f}, All(radius - .02f), Brass, .022f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, window + V{0, 0, .05f}, All(radius * .42f), white, .014f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 8; ++i) {
        const V way{std::cos(i * .7854f), std::sin(i * .7854f), 0};
        // A spoke starts on the small ring at .294 and ends at .686, where the brass ring at .68
        // hides its end.
        p.Add(S::Rod, window + V{0, 0, .05f} + way * (radius * .42f), way * (radius * .56f), white, .014f);
    }
    return p;
}
static Piece Charts() {  // rolled up, as nobody has had time for them
    Piece p;
    const Material glaze = Ceramic(0x6FB5A8);
    p.Add(S::Disc, {-1.18f, .17f, -.34f}, {.12f, .17f, .12f}, glaze, .03f).Tip(.15f);
    // Hollows the pot from .23 upwards only. The rolls start at .10, inside the solid bottom, so
    // no gap shows beneath them, and they are added after the cut so that it does not shorten
    // them.
    p.Add(S::Disc, {-1.18f, .33f, -.34f}, {.13f, .10f, .13f}, glaze, .02f).Carve();
    const uint32_t ribbons[] = {0xE9705A, 0xF6C35C, 0x4F86D9};
    for (int i = 0; i < 3; ++i) {
        const V foot{-1.24f + .06f * i, .10f, -.37f + .05f * (i & 1)}, way{.07f * (i - 1), .62f - .08f * (i & 1), .04f};
        p.Add(S::Rod, foot, way, Cream, .042f);
        // The ribbon is a short sleeve from 72 to 78 hundredths of the roll, a little thicker than
        // the paper so that it shows.
        p.Add(S::Rod, foot + way * .72f, way * .06f, Plain(ribbons[i]), .046f);
    }
    return p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.above = {.43f, .42f, .52f}, s.below = {.27f, .21f, .22f};
    s.sky = {.06f, .09f, .22f}, s.horizon = {.12f, .16f, .32f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .90f, .84f} * 2.1f, 2.4f, 8},
                {{10, 32, 40}, V{.38f, .68f, 1.45f} * 3.4f, .8f}};
    Piece shell = Shell(floor, wall, half, {});
    shell.Add(S::Disc, window, {radius, .3f, radius}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    // The stage is .09 high, and the telescope, the book and the mug use that number as their
    // floor.
    shell.Add(S::Disc, {window.x, .045f, -1.42f}, {.86f, .045f, .74f},
              Patterned(0xE2A768, 0x9A6240, Compass, .86f, .05f),
              .02f);                                                        // a stage for the telescope
    shell.Add(S::Disc, side + V{0, .46f}, {.33f, .027f, .33f}, Oak, .02f);  // carries a shadow
    s.pieces = {shell};
    for (const Piece& p : Mouldings(half, white)) s.pieces.push_back(p);
    // The sky is a square around the round hole, from x = -1.06 to .34; the wall hides its
    // corners.
    s.pieces.push_back(NightView({window - V{radius, radius}, window + V{radius, radius}}));
    s.pieces.push_back(Frames());
    s.pieces.push_back(Charts());
    return s;
}

static Room Observatory() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorDark, FloorLight, FloorCarpet, FloorOak};
    room.walls = {WallBare, WallStars, WallLilac, WallBlue, WallSea};

    room.Furnish("moon", {1.90f, 1.92f, -.62f},
                 {{"moon", MoonLamp()}, {"sun", SunLamp()}, {"planet", SaturnLamp()}, {"star", StarLamp()}});
    room.Furnish("map", {-2.24f, 1.80f},
                 {{"map", WorldMap()},
                  {"painting_city", PaintingCity()},
                  {"painting_sea", PaintingSea()},
                  {"painting", PaintingHills()}});
    room.Furnish("desk", {-2.28f, 0, -.10f},
                 {{"table_dark", Desk(TableDark)},
                  {"table", RollTopDesk(TableOak, Walnut)},
                  {"table_white", LetterDesk(TableWhite)},
                  {"drawing_table", DrawingTable(Walnut)}});
    Piece moon = MoonSofa();
    // The pillows become part of the moon sofa, so they come and go with that choice.
    Put(moon, Pillow(.19f, Cloth(0x5468A8, 0xF3DE9C, Stars, .4f)), {-.48f, .68f, -.36f}, {.30f, .3f, .12f});
    Put(moon, Pillow(.17f, Cloth(0xF8D27A, 0xE0B04E)), {.52f, .68f, -.38f}, {.30f, -.3f, -.15f});
    room.Furnish(
        "sofa", {1.83f, 0, -.10f},
        {{"sofa_blue", SofaBlue()}, {"sofa_green", SofaGreen()}, {"sofa_red", SofaRed()}, {"sofa_cream", moon}});
    room.Furnish("telescope", {window.x, .09f, -1.38f},
                 {{"telescope", Telescope(Gold, Walnut, Walnut)},
                  {"telescope_blue", StarBarrel(Patterned(0x3F78C8, 0xF6DC8C, Stars, .5f, .06f), Oak)},
                  {"telescope_rose", ClockworkTelescope(Plain(0xE98A9E, .06f, .2f), white)},
                  {"armillary", Placed(Armillary(), {}, {}, 1.15f)}});
    room.Add("side", Placed(RoundTable(Oak, .34f, .46f), side));
    // The table's board ends at .46 + .027 = .487, so things stand at .49.
    room.Furnish("microscope", side + V{0, .49f},
                 {{"microscope", Microscope(Plain(0xE9705A, .05f, .2f))},
                  {"satellite", Satellite()},
                  {"ufo", Visitor()},
                  {"hourglass", Placed(Hourglass(), {}, {}, 1.1f)}});
    Piece dog = Placed(BiscuitSits(), {.74f, 0, -2.15f}, {0, .12f, 0}, 1.15f);  // it is going to be a long night
    // Book and mug join the piece after the dog was placed, so their places are those of the room
    // and his turn and scale do not apply to them.
    Put(dog, OpenBook(0x4F86D9), {window.x - .44f, .09f, -1.74f}, {0, .25f, 0}, 1.05f);
    Put(dog, Mug(Ceramic(0xE9705A), Plain(0x6B3F26, .05f, .1f)), {window.x + .50f, .09f, -1.70f}, {0, .5f, 0}, 1.1f);
    room.Add("dog", dog);
    // The names repeat those of the sofas in the same order, with _more at the end; keep them in
    // step when a sofa is renamed.
    room.Furnish("sofa_more", {2.30f, 0, -2.02f},  // for tired feet
                 {{"sofa_blue_more", Pouf(Cloth(0xF8C25C, 0xF0AE3C), Walnut)},
                  {"sofa_green_more", Pouf(Cloth(0xFFF0DC, 0xEAD2B4), Oak)},
                  {"sofa_red_more", Pouf(Cloth(0xE9655A, 0xD4504A), Brass)},
                  {"sofa_cream_more", CloudPouf()}});
    return room;
}

static const Model model("observatory", Observatory);
