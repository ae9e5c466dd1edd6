// The conservatory by the lake, on a morning in summer: ivy has come in through the roof, and nobody minds.
#include "home/models/Birds.h"
#include "home/models/Books.h"
#include "home/models/Dog.h"
#include "home/models/Fireplaces.h"
#include "home/models/Fountains.h"
#include "home/models/Garden.h"
#include "home/models/Kitchen.h"
#include "home/models/Plants.h"
#include "home/models/PlayHouses.h"
#include "home/models/Shells.h"
#include "home/models/Windows.h"
#include "home/models/Winter.h"

using namespace rooms;

// Low is the height of the sill, Spring the height where the arch begins, and Wide both half the
// width of an opening and the radius of its arch. An opening therefore tops out at 1.66 + .46 =
// 2.12.
static constexpr float Low = .56f, Spring = 1.66f, Wide = .46f;  // of the three windows
// Both the holes in the wall and the frames are placed from this list, so they stay in line.
// Openings .92 wide at a distance of 1.16 leave .24 of wall between them.
static constexpr float Middles[] = {-1.16f, 0, 1.16f};
// Shared by the stones in Bare and the "barbecue" place in Conservatory. Its y is the upper face
// of the stones: their centre lies .03 lower and they are .03 thick to either side of it.
static const V hearth{1.12f, .06f, -2.46f};  // flat stones to cook on

static Piece ArchedWindow(float x, const Material& paint) {
    Piece p;
    // The loop over -1 and 1 builds the left and the right half from one set of numbers; the other
    // builders do the same.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {x + d * (Wide + .02f), (Low + Spring) / 2, -.02f}, {.045f, (Spring - Low) / 2, .05f}, paint,
              .02f);
        // A rod takes a start and a vector, not an end point. At a third of Wide from the middle
        // the arch is sqrt(.46² - .153²), or about .43, above Spring, so the bar ends just at the
        // arch.
        p.Add(S::Rod, {x + d * Wide / 3, Low, .05f}, {0, Spring - Low + .43f, 0}, paint, .014f);
    }
    const auto bow = [&](float radius, float z, float round) {  // the upper half of a ring
        p.Add(S::Ring, {x, Spring, z}, All(radius), paint, round).Turn({Quarter, 0, 0});
        // The upper face of this box lies at Spring (centre one below it, half height one), so the
        // cut takes off the lower half of the ring.
        p.Add(S::Box, {x, Spring - 1, z}, {1, 1, .2f}, paint, .001f).Carve(.001f);
    };
    // The outer bow has the radius .48 at which the side posts stand, so it rests on them; change
    // both together.
    bow(Wide + .02f, -.03f, .046f), bow(Wide * .52f, .05f, .013f);
    for (float y : {Low + .55f, Spring}) p.Add(S::Rod, {x - Wide, y, .05f}, {2 * Wide, 0, 0}, paint, .014f);
    p.Add(S::Box, {x, Low - .02f, -.10f}, {Wide + .12f, .028f, .14f}, paint, .02f);
    return p;
}
static Piece Bushes() {  // on this side of the lake
    Piece p;
    for (int i = -7; i <= 7; ++i) {
        const float y = .02f + .16f * std::sin(i * 2.7f);
        for (int k = 0; k < 3; ++k)
            p.Add(S::Egg, {i * .36f + .16f * (k - 1), y + .12f * (k == 1), 4.f}, All(.22f),
                  Glowing(0x3F9E5E, i & 1 ? 0xA4DA78 : 0x86CC70, .9f))
                .Blend(k > 0 ? .05f : 0);
        // Every third bush gets four blossoms. They sit at z 3.78, which is the front of eggs of
        // radius .22 around z 4; further back they would sink into the green.
        if (i % 3 == 0)
            for (int k = 0; k < 4; ++k)
                p.Add(S::Egg, {i * .36f + .14f * std::sin(k * 2.2f), y + .10f + .05f * k, 3.78f}, All(.038f),
                      Glowing(0xFF9CB0, 0xFFD0DA, 1.1f));
    }
    return p;
}
// Ivy that grows along a wall.
static Piece Creeper(const std::vector<V>& way, const Material& leaf, int leaves) {
    // The way needs at least two points, since each leaf is set between a point and the next one.
    Piece p;
    for (size_t i = 1; i < way.size(); ++i) p.Add(S::Rod, way[i - 1], way[i] - way[i - 1], Plain(0x7A9A50), .011f);
    for (int i = 0; i < leaves; ++i) {
        // The half step keeps t below the last index, so way[k + 1] exists: nine leaves on three
        // points run from t = .11 to 1.89. Leaves are shared out by stretches, not by length, so a
        // short stretch looks denser.
        const float t = (i + .5f) / leaves * (way.size() - 1);
        const size_t k = static_cast<size_t>(t);
        const V at = Mix(way[k], way[k + 1], t - k);
        p.Add(S::Leaf, at + V{.045f * std::sin(i * 2.4f), .05f * std::cos(i * 2.4f), -.035f},
              All(.062f + .014f * std::sin(i * 5.f)) * V{1, .05f, .72f}, leaf, .003f)
            .Puff(.3f)
            .Turn({-Quarter + .25f, 0, 0})
            .Turn({0, 0, i * 2.4f});
    }
    return p;
}
static Piece Greenery() {  // ivy, and seedlings on the sill
    Piece p;
    const Material ivy = Leafy(0xA8DC78, 0x4C9F55);
    constexpr float z = -.04f;
    // The first creeper comes down at x -.58, in the middle of the wall between two windows. The
    // short ones start close to a long one and so look like its shoots. The number after each way
    // is its leaves.
    const std::pair<std::vector<V>, int> creepers[] = {
        {{{-3.2f, 2.50f, z},
          {-2.5f, 2.42f, z},
          {-1.95f, 2.47f, z},
          {-1.3f, 2.34f, z},
          {-.8f, 2.40f, z},
          {-.58f, 2.2f, z},
          {-.57f, 1.86f, z}},
         50},
        {{{-3.1f, 2.46f, z}, {-3.0f, 2.2f, z}, {-3.05f, 1.95f, z}}, 12},
        {{{-2.15f, 2.44f, z}, {-2.08f, 2.25f, z}, {-2.12f, 2.1f, z}}, 9},
        {{{3.2f, 2.50f, z}, {2.75f, 2.40f, z}, {2.4f, 2.46f, z}, {2.1f, 2.36f, z}}, 22},
        {{{2.86f, 2.42f, z}, {2.92f, 2.2f, z}, {2.86f, 2.06f, z}}, 9}};
    for (const auto& [way, leaves] : creepers) Put(p, Creeper(way, ivy, leaves), {});
    for (int i = 0; i < 3; ++i) {
        // The pots stand at x .90, 1.14 and 1.38 on the sill of the right window, whose upper face
        // is at Low + .008; they sink in by a hair and leave no gap.
        const V at{.90f + .24f * i, Low + .005f, -.13f};
        Put(p, Pot(Ceramic(i == 1 ? 0xF6C35C : 0xF08A6E), .062f, .10f), at);
        for (int k = 0; k < 2 + 2 * i; ++k)
            Leaf(p, at + V{0, .09f}, k * 2.4f + .4f, 1.25f - .12f * k, .052f + .008f * i, ivy, .5f, .3f);
    }
    return p;
}

static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.above = {.66f, .66f, .65f}, s.below = {.42f, .34f, .27f};
    // The second light stands far out behind the windows, at z 44, while the room lies at negative
    // z.
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .97f, .90f} * 3.2f, 1.5f, 8},
                {{-9, 33, 44}, V{1.0f, .84f, .58f} * 12, .8f}};
    Piece shell = Shell(floor, wall, half, {});
    for (float x : Middles)  // a rod cuts out an arch; its lower end is walled up again
        shell.Add(S::Rod, {x, Low, .05f}, {0, Spring - Low, 0}, wall, Wide).Carve(.001f);
    // This has to follow the cuts, because the round ends of the rods reach down to .56 - .46 =
    // .10. One box up to Low closes all three, as 1.8 is more than the outermost edge at 1.62.
    shell.Add(S::Box, {0, Low / 2, .05f}, {1.8f, Low / 2, .05f}, wall, .001f).Blend(.001f);
    shell.Add(S::Disc, hearth - V{0, .03f}, {.52f, .030f, .46f}, Patterned(0xD9CFC2, 0xB9AC9E, Grit, 1, .02f), .02f);
    s.pieces = {shell};
    const Material boards = Patterned(
        0xFFF9EE, 0xE4DACA, [](V s, V) { return .8f * Line(s.x / .14f, .05f); }, 1, .04f);
    const auto panels = [&](float half) {  // low boards, so that there is much of the wallpaper
        Piece p;
        p.Add(S::Box, {0, .24f, -.01f}, {half, .24f, .012f}, boards, .004f);
        p.Add(S::Box, {0, .06f, -.03f}, {half, .06f, .03f}, Painted, .014f);
        // The upper face of this rail is at .512, exactly where the window sills have their
        // underside.
        p.Add(S::Box, {0, .49f, -.03f}, {half, .022f, .04f}, Painted, .016f);
        p.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, Painted, .03f);
        return p;
    };
    s.pieces.push_back(panels(half));
    // A side panel is 8 long and centred at z -4, so it runs from the window wall at 0 to -8. The
    // quarter turn, with its sign from d, makes the boards face into the room on either side.
    for (int d = -1; d <= 1; d += 2) s.pieces.push_back(Placed(panels(4), {d * half, 0, -4}, {0, d * Quarter, 0}));
    s.pieces.push_back(Lake(Morning, {{-3.25f, -.75f, 14}, {-2.3f, -.25f, 14}, {3.1f, -.55f, 14}}));
    s.pieces.push_back(Bushes());
    for (float x : Middles) s.pieces.push_back(ArchedWindow(x, Painted));
    s.pieces.push_back(Greenery());
    return s;
}

static Room Conservatory() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorTilesGreen, FloorTilesRed, FloorTiles, FloorLight};
    room.walls = {WallBare, WallLeaves, WallSea, WallCream, WallLemon};

    // All choices of one place share its position, so they must suit the same spot. Those that do
    // not are shifted or scaled with Placed, as the flamingo and the hammock are.
    room.Furnish("palm", {-2.61f, 0, -.72f},
                 {{"palm", Palm()}, {"tree", OrangeTree()}, {"fir", Fir()}, {"cactus", BigCactus()}});
    room.Furnish("sunflower", {-1.42f, 0, -.62f},
                 {{"sunflower", Sunflower()}, {"hibiscus", Hibiscus()}, {"rose", RoseBush()}, {"tulips", TulipPot()}});
    room.Furnish("sunshade", {2.10f, 0, -1.02f},
                 {{"sunshade", BeachCorner()},
                  {"hut", StrawHut()},
                  {"tent", Tent(Cloth(0x7CC493, 0x62AE7C), Cloth(0xFFF3DC, 0xF0DCBC))},
                  {"hammock", Placed(Hammock(), {}, {0, .15f, 0}, .86f)}});
    const auto marble = [](uint32_t stone, uint32_t vein) { return Patterned(stone, vein, Marble, 1, .07f); };
    const Material white = marble(0xFFFDF8, 0xD9CFCA);
    room.Furnish("fountain", {0, 0, -1.42f},
                 {{"fountain", Fountain(white, white)},
                  {"fountain_rose", ShellFountain(marble(0xF9C9C6, 0xE7A2A4), Painted)},
                  {"fountain_gold",
                   FishFountain(marble(0xFFEFCF, 0xE9D0A0), Plain(0xFFC236, .14f, .20f), Plain(0xFFAE48, .08f, .2f))},
                  {"spring", RockSpring()}});
    Piece owl = Placed(Stump(.19f, .52f), {});
    // The owl sits at .52, the number given to the stump as well; change one and the owl floats or
    // sinks.
    Put(owl, OwlBookend(0xC98A55), {.02f, .52f, 0}, {0, .3f, 0}, 2.3f);
    room.Furnish("bird", {-1.86f, 0, -2.22f},
                 {{"parrot", Parrot()},
                  {"flamingo", Placed(Flamingo(), {.18f})},
                  {"peacock", Placed(Peacock(), {}, {}, .9f)},
                  {"owl", owl}});
    room.Furnish("barbecue", hearth,
                 {{"fondue", Fondue()},
                  {"campfire", Campfire()},
                  {"teapot", OnFire(Placed(Teapot(Ceramic(0xE0503F)), {}, {}, 1.3f))},
                  {"soup", Placed(SoupPot(), {}, {}, .92f)}});
    room.Add("can", Placed(WateringCan(Plain(0x6FB5A8, .06f, .25f)), {-1.02f, 0, -2.55f}, {0, -.35f, 0}, 1.05f));
    room.Add("dog", Placed(BiscuitSleeps(), {.30f, 0, -2.72f}, {0, .1f, 0}, 1.05f));
    return room;
}

// An object at namespace scope is constructed without anybody calling it. It is handed the
// function, not a finished room.
static const Model model("conservatory", Conservatory);
