// The children's room on a golden afternoon: everybody waits for the game to go on, and one end of the garland has
// come down again.
#include "home/models/Beds.h"
#include "home/models/Dog.h"
#include "home/models/PlayHouses.h"
#include "home/models/Shells.h"
#include "home/models/Toys.h"
#include "home/models/Vehicles.h"
#include "home/models/Windows.h"

using namespace rooms;

// Builds a children's room in the afternoon from a fixed part and toys to choose from. Bare makes
// the fixed part for a given floor and wall: a shell with a round hole, the lake behind it, the
// porthole around it, and the garland, giraffe and blocks that stay in every version. Nursery
// hands Bare over with the floors and walls, and then lists for each place the pieces that can
// stand there. The hole and the porthole share this centre, while their radius of .47 is written
// out in both and has to be changed in both.
static const V window{.02f, 1.84f};

// A paper garland, whose right end hangs from its last nail.
static Piece OldGarland() {
    Piece p;
    const uint32_t paper[] = {0xE3A795, 0xEBD3A2, 0xA5C4B4, 0xA9B9D6};
    std::vector<V> string;
    // Eleven points, 0 to 10, make the part that still hangs between two nails. The term 4t(1 - t)
    // is 0 at both ends and 1 in the middle, so the string sags from 2.46 to 2.18 there.
    for (int i = 0; i <= 10; ++i) {
        const float t = i / 10.f;
        string.push_back({-3.12f + 2.02f * t, 2.46f - .28f * 4 * t * (1 - t), -.035f});
    }
    // Points 11 to 15 drop almost straight from the last nail down to 1.885, with a slight sway.
    for (int i = 1; i <= 5; ++i) string.push_back({-1.10f + .018f * std::sin(i * 1.9f), 2.46f - .115f * i, -.035f});
    Pipe(p, string, .007f, Plain(0xD9C7A8, 0));
    for (size_t i = 1; i < string.size(); ++i) {
        const bool hangs = i > 10;
        // Leaves out the flag next to the nail and every second one on the loose end, where the
        // points are closer together; 11, 13 and 15 remain.
        if (i == 10 || (hangs && i % 2 == 0)) continue;
        const V way = string[i] - string[i - 1];
        const float turn = hangs ? 1.2f : std::atan2(way.y, way.x);  // those of the loose end droop to its right
        // The flag starts from the middle of its stretch of string and moves square to it by .085,
        // its own half height, so that its upper edge touches the string. On a level string, turn
        // is 0 and the move is straight down. The half turn added at the end points the narrow tip
        // away from the string.
        p.Add(S::Disc, string[i] - way * .5f + V{std::sin(turn) * .085f, -std::cos(turn) * .085f, .006f},
              {.068f, .085f, .010f}, Plain(paper[i % 4], 0), .004f)
            .Tip(.006f)
            .Turn({0, 0, turn + 3.1416f});
    }
    p.Add(S::Egg, {-1.10f, 2.46f, -.04f}, All(.016f), Steel);
    return p;
}
// How tall they have been: a wooden giraffe with a mark for every year.
static Piece Heights() {
    Piece p;
    const Material wood = Plain(0xF0C26A, .03f, .4f), brown = Plain(0xA8693F, 0), pale = Plain(0xFBE6C0, 0);
    const Material spots = Patterned(
        0xF0C26A, 0xC98A4A,
        [](V s, V) {
            // The narrow step from .56 to .60 makes spots with firm edges out of soft noise.
            return Smooth(.56f, .60f, Noise({s.x * 21, s.y * 21, 4}));
        },
        1, .03f);
    // The neck reaches from .94 to 1.94, so every mark below must lie between these heights.
    p.Add(S::Box, {0, 1.44f, -.018f}, {.062f, .50f, .016f}, spots, .014f);
    p.Add(S::Egg, {-.045f, 1.985f, -.026f}, {.110f, .068f, .026f}, wood).Turn({0, 0, .25f}).Blend(.03f);
    p.Add(S::Egg, {-.120f, 1.960f, -.032f}, {.052f, .046f, .026f}, pale).Turn({0, 0, .25f}).Blend(.02f);
    p.Add(S::Egg, {.075f, 2.025f, -.022f}, {.048f, .022f, .014f}, wood).Turn({0, 0, .35f}).Blend(.01f);
    for (float x : {-.015f, .035f}) {
        p.Add(S::Rod, {x, 2.03f, -.024f}, {.008f, .055f, 0}, wood, .010f);
        p.Add(S::Egg, {x + .008f, 2.095f, -.024f}, All(.018f), brown);
    }
    p.Add(S::Egg, {-.045f, 2.000f, -.050f}, {.012f, .015f, .008f}, Dark);
    // The tufts are .104 high and .13 apart, which leaves small gaps, and they sit just outside
    // the edge of the neck at .062.
    for (int i = 0; i < 7; ++i) p.Add(S::Egg, {.070f, 1.88f - .13f * i, -.020f}, {.018f, .052f, .014f}, brown);  // mane
    // These are heights above the floor, which holds only as long as Bare moves the giraffe
    // sideways and not up.
    const float marks[] = {1.06f, 1.17f, 1.25f, 1.41f, 1.49f};
    for (int i = 0; i < 5; ++i)
        p.Add(S::Rod, {-.055f, marks[i], -.036f}, {.070f, .006f * (i & 1), 0}, Plain(i & 1 ? 0x4F86D9 : 0xE9655A, 0),
              .008f);
    return p;
}
static Piece Blocks() {
    Piece p;
    // Each block is made around its own centre and then put in place, so ring and dot turn with
    // it. Both sit at the front face, z = -.075, and stand out just enough to be seen.
    const auto block = [&](V at, float turn, uint32_t colour) {
        Piece one;
        one.Add(S::Box, {}, All(.075f), Wood(0xF0CB94, 0xD9AA6C), .014f);
        one.Add(S::Ring, {0, 0, -.074f}, {.050f, .012f, .050f}, Plain(colour, 0), .007f).Turn({Quarter, 0, 0});
        one.Add(S::Egg, {0, 0, -.076f}, {.028f, .028f, .006f}, Plain(colour, 0));
        Put(p, one, at, {0, turn, 0});
    };
    // A block is .15 high: the first two have their centres at .075 and rest on the floor, and the
    // third at .225 lies across both.
    block({0, .075f, 0}, .25f, 0xE07A68), block({.19f, .075f, .05f}, -.3f, 0x6C93D6),
        block({.08f, .225f, .02f}, .05f, 0xE6B454);
    return p;
}

static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .93f, .82f} * 3.2f, 2.4f, 8},
                {{-22, 37, 44}, V{1.0f, .76f, .46f} * 14, .8f}};
    // The list of openings is empty, as the window is round and gets cut by the next line. That
    // line counts on the shell being pieces[0].
    s.pieces = {Shell(floor, wall, half, {})};
    s.pieces[0].Add(S::Disc, window, {.47f, .3f, .47f}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    for (const Piece& p : Mouldings(half, Painted)) s.pieces.push_back(p);
    s.pieces.push_back(Lake(Morning, {{.34f, .05f, 14}}));
    s.pieces.push_back(Porthole(window, .47f, Painted));
    s.pieces.push_back(OldGarland());
    s.pieces.push_back(Placed(Heights(), {1.02f}));
    s.pieces.push_back(Placed(Blocks(), {1.32f, 0, -.36f}));
    return s;
}

static Room Nursery() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorCarpet, FloorLight, FloorOak, FloorDark};
    room.walls = {WallBare, WallStars, WallLemon, WallSage, WallPaws};

    const auto plastic = [](uint32_t colour) { return Plain(colour, .05f, .2f); };
    const auto cloth = [](uint32_t colour, uint32_t thread) { return Cloth(colour, thread); };
    const Material stripes = Patterned(0xFFF3DC, 0xE9655A, Panels), white = Plain(0xFFF8EC, .05f, .25f);
    Piece plane = Placed(ToyPlane(), {.05f, -.30f, -.40f}, {.15f, -.55f, -.12f}, .82f);  // flies under the ceiling
    // The two strings lean towards each other and meet at x = 0, .62 above the place, which is
    // 2.54 above the floor. They are added after the plane was placed, so its tilt and scale do
    // not touch them.
    for (float x : {-.14f, .14f}) plane.Add(S::Rod, {x, .18f, -.40f}, {-x, .44f, 0}, Cream, .005f);
    room.Furnish(
        "kite", {1.92f, 1.92f},
        {{"kite", Placed(Kite(0xE9655A, 0xF8C25C, {0x5C93D6, 0x7CC47E, 0xF8C25C}), {0, 0, -.05f}, {0, 0, -.3f})},
         {"balloon", Balloon(plastic(0xE5453E), 1.0f)},
         {"rocket", FlyingRocket(plastic(0xFFF8EC), plastic(0xE9503F), .62f)},
         {"plane", plane}});
    room.Furnish("tent", {-2.20f, 0, -.84f},
                 {{"tent", Tent(cloth(0x7CC493, 0x62AE7C), cloth(0xFFF3DC, 0xF0DCBC))},
                  {"circus", Placed(Circus(stripes, stripes, Plain(0xF8C25C, 0), 0x4F86D9), {}, {}, .92f)},
                  {"castle", Placed(Castle(Patterned(0xF1E6D6, 0xDCCDBB, PaintedStones), Plain(0x5C93D6, 0), 0xE9655A),
                                    {}, {}, .90f)},
                  {"hut", Placed(StrawHut(), {}, {}, .92f)}});
    // The bed comes in by value, so pillow and books go onto a copy. They are put on at the bed's
    // full size and shrink with it to .78 afterwards; their places must therefore fit the large
    // bed.
    const auto bed = [&](Piece p) {
        Put(p, Pillow(.20f, cloth(0xF8C25C, 0xF0AE3C)), {-.14f, .80f, -.72f}, {.5f, .2f, .1f});
        Put(p, BookPile({0x5C93D6, 0xF28468}, .13f), {.44f, .665f, -1.06f}, {.02f, -.2f, 0});
        return Placed(p, {}, {}, .78f);
    };
    room.Furnish("bed", {0, 0, -.10f},
                 {{"bed_green", bed(FriendBed(BedGreen, true))},
                  {"bed_rose", bed(FriendBed(BedRose, false))},
                  {"bed", BoatBed()},
                  {"bed_moon", Placed(MoonBed(), {}, {}, .78f)}});
    // The turn after the list is for the place as a whole, so it is not repeated for each toy.
    room.Furnish("slide", {2.70f, 0, -.66f},
                 {{"slide", Slide(plastic(0xE9503F), plastic(0xF8C25C), plastic(0xFFF3DC))},
                  {"slide_blue", ElephantSlide(plastic(0x6FA6E6), plastic(0x4F8FE0))},
                  {"slide_green", DinosaurSlide(plastic(0x6DBE72), plastic(0xFFE9A8))},
                  {"trampoline", Placed(Trampoline(), {-.42f, 0, -.10f})}},
                 {0, -.85f, 0});
    room.Furnish(
        "horse", {-1.08f, 0, -2.52f},
        {{"horse", Placed(CarouselHorse(white, cloth(0x4F86D9, 0x3D6FC4), {0xE98E4A, 0xF3B05C}), {}, {}, .82f)},
         {"unicorn",
          Placed(Unicorn(white, cloth(0xB79BE0, 0xA487D2), {0xF7A8C4, 0xF9D27A, 0x9ADBC0, 0xA9B8F0}), {}, {}, .82f)},
         {"dinosaur", Placed(Dinosaur(cloth(0x7CC47E, 0x66B36C), Plain(0xF6C35C, 0)), {}, {0, .45f, 0}, .92f)},
         {"train", Placed(ToyTrain(), {}, {0, .25f, 0}, 1.05f)}});
    Piece dolls = NestingDoll(plastic(0xE5503F), plastic(0xF8C25C), plastic(0xFFF3DC));
    // The small doll becomes part of the large one, so the two are a single choice.
    Put(dolls, NestingDoll(plastic(0x4F86D9), plastic(0xE9655A), plastic(0xFFF3DC)), {.30f, 0, -.10f}, {0, -.2f, 0},
        .5f);
    room.Furnish("teddy", {1.36f, 0, -2.36f},
                 {{"teddy", Placed(BigTeddy(0xC98A55, 0xE9655A), {}, {0, .15f, 0}, 1.5f)},
                  {"robot", Placed(Robot(plastic(0x7CC4B4), plastic(0xF8C25C)), {}, {0, .25f, 0}, .9f)},
                  {"doll", dolls},
                  {"ball", Ball(Patterned(0xFFFBF2, 0x3A3440, Football, 1, .05f), .24f, {.3f, .4f, .2f})}});
    room.Add("dog", Placed(BiscuitPlays(), {.36f, 0, -2.80f}, {0, .12f, 0}, 1.12f));
    return room;
}

// Static, as each room names its model the same.
static const Model model("nursery", Nursery);
