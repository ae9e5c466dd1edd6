// The sauna behind the lodge, on a blue winter evening: the dog is the first on the bench, and knows about hats.
#include "home/models/Sauna.h"

#include "home/models/Bath.h"
#include "home/models/BathToys.h"
#include "home/models/Boxes.h"
#include "home/models/Clothes.h"
#include "home/models/Cupboards.h"
#include "home/models/Dog.h"
#include "home/models/Fireplaces.h"
#include "home/models/Kitchen.h"
#include "home/models/Rugs.h"
#include "home/models/Shells.h"
#include "home/models/Trinkets.h"
#include "home/models/Winter.h"

using namespace rooms;

// The shell, the winter outside and the casement all take this one box; give one of them other
// numbers and the window no longer fits its hole.
static const Box view{{-2.25f, 1.50f}, {-1.25f, 2.22f}};
// Bare and Sauna both place things by these points, so a stove moves with its hearth, and the dog
// with the bench.
static const V hearth{1.92f, 0, -.10f}, bench{-1.68f, 0, -.08f}, shelf{-.55f, 1.50f}, pegs{.55f, 1.96f};

// Stripes as they came out of the rag bag.
static float Rags(V s, V) {
    // Steps of .618 scatter the tones so that neighbouring strips differ: rows 1, 2 and 3 get
    // .618, .236 and .854 before the weave is added.
    const float row = std::floor(s.x / .07f);
    return Clamp(Fraction(row * .618f) * 1.1f + .2f * std::sin(s.y * 180) * std::sin(s.x * 90));
}
static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    Scene s;
    s.above = {.39f, .37f, .42f}, s.below = {.25f, .19f, .17f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .88f, .76f} * 1.95f, 2.4f, 8},
                {{-19, 35, 44}, V{.40f, .62f, 1.25f} * 3.4f, .5f}};
    // What things stand on and shine at has to be in the shell, at least roughly: there they throw light and shadows.
    const Material stone = Plain(0x98A0AA, 0), gap = Plain(0x8A6A4A, 0), timber = Wood(0xB07E58, 0x7F5639);
    Piece shell = Shell(floor, wall, half, {view});
    Put(shell, SaunaHearth(stone, Plain(0x80868E, 0), Plain(0x5F7384, .12f, .3f)), hearth);
    // These two boards lie inside the steps of SaunaBench, their tops at .895 and .455 where its
    // boards end at .924 and .484. One sees them through the gaps, so they have to follow when the
    // bench changes.
    for (int step = 0; step < 2; ++step)
        shell.Add(S::Box, bench + V{0, step ? .44f : .88f, step ? -.91f : -.37f}, {1.34f, .015f, .24f}, gap, .01f);
    shell.Add(S::Box, shelf + V{0, 0, -.13f}, {.265f, .018f, .125f}, Birch, .012f);
    const auto logs = [&](float half) {  // up to the waist, as in the lodge
        Piece p;
        // The logs are .216 thick but only .19 apart, so they sink into each other and leave no
        // slit. This half is the lambda's own and hides the room's: the side walls ask for 4.
        for (int i = 0; i < 5; ++i) p.Add(S::Rod, {-half, .10f + i * .19f, .02f}, {2 * half, 0, 0}, timber, .108f);
        p.Add(S::Box, {0, .985f, -.05f}, {half, .028f, .07f}, timber, .018f);
        p.Add(S::Rod, {-half, 2.62f, 0}, {2 * half, 0, 0}, timber, .12f);
        return p;
    };
    Piece lamp = Placed(SlatLamp(Birch), {-2.85f, 1.86f, -.02f});
    // The light moves from the lamp to the scene and must not stay in both, or it would be counted
    // twice. SlatLamp has to give at least one for lights[0] to exist.
    s.lights.push_back(lamp.lights[0]), lamp.lights.clear();  // shines on everything that is bought, too
    // The side logs are 8 long and centred at z = -4, so they run from the back wall at 0 to -8.
    // The towels lie at .486, just above the lower step's .484.
    s.pieces = {shell,
                Placed(HearthStones(stone, Plain(0xBCC1C6, 0)), hearth),
                Placed(SaunaBench(Birch, 1.36f), bench),
                Placed(WallShelf(Birch, .27f), shelf),
                Placed(PegRail(Birch, .42f), pegs),
                logs(half),
                Placed(logs(4), {-half, 0, -4}, {0, -Quarter, 0}),
                Placed(logs(4), {half, 0, -4}, {0, Quarter, 0}),
                WinterView(view, 3, {0xF7C0B4, 0x5F86D8, 0xE8F0FF, 0x9DB4E6, 0x3F6C80, .85f}, {.45f, .45f, .14f}),
                Casement(view, Birch, 2, 2, .01f),
                lamp,
                Placed(Firewood(), {2.90f, 0, -.14f}, {}, .88f),
                Placed(FoldedTowels({0x6FA3DC, 0xFFF6E8, 0xF28468}), {-.72f, .486f, -.93f}, {0, .12f, 0})};
    return s;
}

static Room Sauna() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorLight, FloorOak, FloorTiles, FloorDark};
    room.walls = {WallBare, WallPine, WallCream, WallSnow, WallSea};

    Piece range = IronRange();
    Put(range, HissingStones(), {0, .90f, -.31f});
    // The .10 is the top of the slab in SaunaHearth. A key need not name what is shown: "fondue"
    // brings HotStones, and further down "bucket_green" a WaterPump.
    room.Furnish("stove", hearth + V{0, .10f, -.68f},
                 {{"campfire", Campfire()},
                  {"fondue", HotStones()},
                  {"stove_red", StoneStove(EnamelRed)},
                  {"stove_iron", Placed(range, {0, 0, .36f})}});
    room.Furnish("towels", pegs,
                 {{"socks", Socks(0xF28468, 0xFFF0DC)},
                  {"scarf", Scarf(Cloth(0xE0503F, 0xC23B30, Knit), Cloth(0xFFF0DC, 0xFFF0DC))},
                  {"bathrobe", Bathrobe(Cloth(0x8FB8E6, 0x7AA5D8), Cloth(0xFFFAF0, 0xF2E8DA))},
                  {"whisk", Whisk()}});
    room.Furnish("thermometer", shelf + V{0, .02f, -.14f},
                 {{"thermometer", Placed(Thermometer(Oak), {}, {}, 1.25f)},
                  {"hourglass", Placed(Hourglass(), {}, {}, 1.25f)},
                  {"alarm_clock", Placed(AlarmClock(Ceramic(0xE9705A)), {}, {}, 2)},
                  {"candles", Placed(Candles(), {}, {}, 1.1f)}});
    room.Add("rug", Placed(RagRug(Cloth(0xD9483F, 0xFFF0DC, Rags), Cream, .95f, .36f), {-.75f, 0, -2.10f}));
    Piece barrel = Barrel(.34f, .66f);  // after the heat
    // The water's surface is at .645 + .010 = .655. The drake is put at that height, and the ice
    // is centred on it, half under and half above.
    barrel.Add(S::Disc, {0, .645f, 0}, {.25f, .010f, .25f}, Plain(0xA9DCEB, .10f, .1f), .004f);
    Put(barrel, Drake(), {.04f, .655f, .02f}, {0, -.3f, 0}, .72f);
    for (int i = 0; i < 4; ++i)  // ice
        barrel
            .Add(S::Box, {-.15f + .085f * i, .655f, -.14f + .04f * (i & 1)}, All(.030f), Plain(0xE4F6FF, .10f, .1f),
                 .010f)
            .Turn({.2f, i * 1.1f, .25f});
    for (int d = -1; d <= 1; d += 2)  // in by a ladder, out by a jump
        barrel.Add(S::Rod, {-.16f + d * .085f, .02f, -.52f}, {0, .80f, .24f}, Birch, .020f);
    // The rungs follow the slope of the rails, .24 / .80 = .3: each is .17 higher and .17 * .3 =
    // .051 further in.
    for (int i = 0; i < 4; ++i)
        barrel.Add(S::Rod, {-.25f, .14f + .17f * i, -.485f + .051f * i}, {.18f, 0, 0}, Birch, .015f);
    room.Furnish("bucket", {.62f, 0, -1.40f},
                 {{"bucket", Bucket(Wood(0x6FA3DC, 0x4F82C0))},
                  {"bucket_red", SnowTub(Wood(0xE8695A, 0xC94C40))},
                  {"bucket_green", WaterPump(Plain(0x5FA878, .06f, .22f))},
                  {"barrel", barrel}});
    Piece dog = BiscuitSits();
    // The hat goes on before the dog is placed, so its numbers are in the dog's own measure, and
    // it is turned and enlarged along with him.
    Put(dog, FeltHat(Cloth(0xF4EBDD, 0xD9CDBB), Cloth(0xE0503F, 0xC23B30)), {-.01f, .655f, -.025f}, {.10f, .2f, .08f});
    room.Add("dog", Placed(dog, bench + V{-.47f, .484f, -.87f}, {0, -.35f, 0}, 1.25f));
    return room;
}

// It stands last because Sauna has to be known here, and because the constants above are then set
// up before it.
static const Model model("sauna", Sauna);
