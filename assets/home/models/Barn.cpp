// The barn on an evening in October: the gate is open, the sun goes down behind the pumpkins, and an owl wakes up.
#include "home/models/Boxes.h"
#include "home/models/Dog.h"
#include "home/models/Fireplaces.h"
#include "home/models/Garden.h"
#include "home/models/Kitchen.h"
#include "home/models/Plants.h"
#include "home/models/Shells.h"
#include "home/models/Tools.h"
#include "home/models/Vases.h"

using namespace rooms;

// Half the width of the room, half the width of the gateway, and its height. The hole in Shell,
// the beam in Gate and the posts beside it take these and move together; the gate's leaves, the
// loft and the harvest stand at plain numbers and must be moved by hand.
static constexpr float half = 3.25f, gate = 1.02f, lintel = 2.02f;
// The y of hearth is the top of its stone: Bare puts the stone's middle .03 lower with half a
// height of .03, so it reaches from 0 to .06, and the fire stands on it.
static const V hearth{.05f, .06f, -2.25f}, seat{-1.12f, 0, -2.28f};
static const Material beam = Wood(0xA87850, 0x75492C);

// Fields in autumn. They give their own light: a picture, not a place.
static Piece Fields() {
    // Built in layers from back to front: sky at 16, sun at 15, hills at 13 and 12, trees at 8,
    // meadow at 6.5, pumpkins from 6.2 to 3.2. A smaller z is nearer to the room, so a layer moved
    // past its neighbour changes which one hides the other.
    Piece p;
    p.Add(S::Box, {0, -1.2f, 16}, {9, 4, .1f}, Glowing(0xFFC98A, 0xFF9E62, 1.15f), .01f);
    p.Add(S::Box, {0, 1.5f, 15.9f}, {9, 1.3f, .05f}, Glowing(0xFFE3A6, 0xF9A26C, 1.2f), .01f);
    p.Add(S::Egg, {.95f, 1.02f, 15}, {.52f, .52f, .1f}, Glowing(0xFFF3C4, 0xFFF9E0, 2.0f));
    // For negative i, too, i & 1 is 1 when i is odd, where i % 2 would give -1. Odd hills stand at
    // 13, even ones at 12.
    for (int i = -3; i <= 3; ++i)
        p.Add(S::Egg, {i * 1.3f, -.75f + .25f * std::sin(i * 2.3f), 12.f + (i & 1)}, {1.5f, 1.15f, .4f},
              Glowing(i & 1 ? 0xB0824E : 0xA0724A, i & 1 ? 0xF2B25C : 0xE59A58, .95f));
    const uint32_t crowns[][2] = {{0xC2452C, 0xF48A4A}, {0xD9822B, 0xFFC84F}, {0xA8782E, 0xE9B44C}};
    for (int i = -3; i <= 3; ++i)
        for (int k = 0; k < 4; ++k) {
            // The 6 keeps the index from going below zero: i + 6 runs from 3 to 9, so i = -2 takes
            // crown 1.
            const auto& c = crowns[(i + 6) % 3];
            const V foot{i * .62f + .15f * std::sin(i * 5.f), .10f + .12f * std::sin(i * 3.f), 8};
            if (k == 0) p.Add(S::Rod, foot - V{0, .3f}, {0, .6f, 0}, Glowing(0x7A4A32, 0x7A4A32, .7f), .045f);
            p.Add(S::Egg, foot + V{.17f * std::sin(k * 2.f + i), .30f + .14f * k, -.01f * k}, All(.27f - .03f * k),
                  Glowing(c[0], c[1], .95f));
        }
    p.Add(S::Box, {0, -1.15f, 6.5f}, {4, 1.15f, .1f}, Glowing(0x7F9A3E, 0xC9C25C, .9f), .01f);
    // The meadow is an upright board, and these lines make it look like ground: the gaps grow from
    // about .10 at the top to .23 at the bottom. At 6.38 they lie just before the board's face at
    // 6.4.
    for (int i = 0; i < 11; ++i)  // furrows
        p.Add(S::Box, {0, -.06f - .09f * i * (1 + .08f * i), 6.38f}, {4, .010f + .002f * i, .01f},
              Glowing(0x93A044, 0x93A044, .95f), .01f);
    for (int i = 0; i < 15; ++i) {  // pumpkins in rows
        // i / 5 is the row and i % 5 the column. Row 0 lies at z 6.2 with size .10, row 2 at 3.2
        // with size .17; row 1 is shifted by .15, so the files aren't straight.
        const float z = 6.2f - 1.5f * (i / 5), size = .10f + .035f * (i / 5);
        const V at{(i % 5 - 2) * (.62f + .06f * (i / 5)) + .15f * (i / 5 & 1), -.10f - .28f * (i / 5), z};
        for (int d = -1; d <= 1; ++d)
            p.Add(S::Egg, at + V{d * size * .62f, 0, -.01f * (d == 0)}, {size * .62f, size * .85f, .03f},
                  Glowing(d ? 0xC9541E : 0xE06A22, d ? 0xF78E34 : 0xFFA648, .95f));
        p.Add(S::Rod, at + V{0, size * .8f, -.02f}, {.02f, size * .5f, 0}, Glowing(0x6E8A44, 0x6E8A44, .8f), .018f);
    }
    return p;
}
static Piece Scarecrow() {  // out there, with a crow that isn't scared
    Piece p;
    const Material straw = Glowing(0xD9A848, 0xF6D078, .95f), coat = Glowing(0x3F6FA8, 0x6FA0D8, .85f),
                   hat = Glowing(0x8A5430, 0xB4783F, .85f);
    // The pole begins .6 below the origin. Bare lifts the scarecrow by .30, so its foot ends at
    // -.30, down among the pumpkins.
    p.Add(S::Rod, {0, -.6f, 0}, {0, .8f, 0}, Glowing(0x7A4A32, 0x8A5A3A, .8f), .028f);
    p.Add(S::Disc, {0, .30f, 0}, {.17f, .20f, .08f}, coat, .03f).Tip(.10f);
    // d is -1 and then 1: what is multiplied by it comes out once on each side, mirrored.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .06f, .42f, 0}, {d * .30f, .03f, 0}, coat, .048f);
        for (int k = -1; k <= 1; ++k) p.Add(S::Rod, {d * .38f, .45f, 0}, {d * .09f, .035f * k - .02f, 0}, straw, .012f);
    }
    p.Add(S::Egg, {0, .60f, 0}, {.105f, .11f, .08f}, Glowing(0xF0CFA0, 0xF8DFB8, .95f));
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {d * .035f, .61f, -.08f}, All(.013f), Glowing(0x3E2A22, 0x3E2A22, .5f));
    p.Add(S::Disc, {0, .68f, 0}, {.19f, .014f, .12f}, hat, .01f);
    p.Add(S::Disc, {0, .76f, 0}, {.10f, .08f, .08f}, hat, .02f).Tip(.065f);
    p.Add(S::Egg, {.30f, .55f, 0}, {.065f, .045f, .04f}, Glowing(0x3A3446, 0x4A4458, .7f)).Turn({0, 0, .4f});
    p.Add(S::Egg, {.35f, .605f, 0}, All(.032f), Glowing(0x3A3446, 0x4A4458, .7f));
    p.Add(S::Rod, {.375f, .605f, 0}, {.04f, -.008f, 0}, Glowing(0xF2A23C, 0xF2A23C, 1), .010f);
    return p;
}
static Piece Owl() {
    Piece p;
    const Material brown = Plain(0xB98558, 0), pale = Plain(0xFBE9CE, 0);
    p.Add(S::Egg, {0, .15f, 0}, {.105f, .15f, .09f}, brown);
    p.Add(S::Egg, {0, .29f, -.01f}, {.105f, .085f, .085f}, brown).Blend(.03f);
    p.Add(S::Egg, {0, .12f, -.055f}, {.070f, .105f, .045f}, pale).Blend(.01f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .100f, .16f, .01f}, {.030f, .115f, .065f}, Plain(0x96663E, 0)).Turn({0, 0, d * .12f});
        // The eye is stacked towards -z, where the owl looks: the pale part ends at -.094, the
        // pupil at -.100, the glint at -.106. At equal depths the inner ones would be swallowed.
        p.Add(S::Egg, {d * .043f, .295f, -.070f}, {.046f, .050f, .024f}, pale);
        p.Add(S::Egg, {d * .042f, .295f, -.090f}, {.021f, .024f, .010f}, Dark);
        p.Add(S::Egg, {d * .046f, .303f, -.099f}, All(.007f), Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
        p.Add(S::Rod, {d * .065f, .35f, -.01f}, {d * .035f, .055f, 0}, brown, .020f).Tip(.005f);
    }
    p.Add(S::Rod, {0, .285f, -.092f}, {0, -.030f, -.012f}, Plain(0xF2A23C), .013f).Tip(.004f);
    return p;
}
static Piece Posts(float half, float from) {  // with a rail and braces; none before `from`
    // This half is the parameter and hides the constant of the same name: the side walls pass 4,
    // the wall with the gate 3.25.
    Piece p;
    p.Add(S::Box, {0, 2.42f, -.06f}, {half, .10f, .08f}, beam, .025f);
    for (int d = -1; d <= 1; d += 2) {
        // The sill runs from the inner to the outer end: for 1.02 and 3.25 its middle is 2.135 and
        // its half length 1.115, which leaves the gateway free.
        p.Add(S::Box, {d * (half + from) / 2, .09f, -.04f}, {(half - from) / 2, .09f, .05f}, beam, .02f);
        p.Add(S::Box, {d * (half - .09f), 1.2f, -.05f}, {.09f, 1.2f, .07f}, beam, .025f);
        p.Add(S::Box, {d * (from + .10f), 1.2f, -.05f}, {.10f, 1.2f, .07f}, beam, .025f);
        p.Add(S::Box, {d * (from + .42f), 2.10f, -.05f}, {.40f, .06f, .05f}, beam, .02f).Turn({0, 0, d * .8f});
    }
    return p;
}
static Piece Gate() {  // opens outwards
    Piece p;
    p.Add(S::Box, {0, lintel + .07f, -.05f}, {gate + .1f, .08f, .07f}, beam, .025f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * 1.04f, 1.0f, .62f}, {.03f, 1.0f, .50f}, Plain(0xC9523F, .03f), .01f);
        for (float y : {.06f, 1.0f, 1.92f})
            p.Add(S::Box, {d * 1.0f, y, .62f}, {.02f, .05f, .50f}, Plain(0xFFF3E0, .03f), .01f);
    }
    return p;
}
static Piece Loft() {  // with hay, some of it over the edge. Ladder and broom lean on its post
    Piece p;
    p.Add(S::Box, {-2.35f, 1.80f, -.48f}, {.90f, .045f, .46f}, beam, .02f);
    p.Add(S::Box, {-2.35f, 1.74f, -.90f}, {.92f, .08f, .06f}, beam, .025f);
    p.Add(S::Box, {-1.52f, .88f, -.90f}, {.075f, .88f, .075f}, beam, .025f);
    const Material hay = Patterned(0xF8D184, 0xCE9A4A, Thatch, 1, 0);
    // The first heap gets no blend, as there is no hay yet to melt into.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {-2.95f + .28f * i, 1.90f + .05f * (i & 1), -.42f}, {.30f, .24f + .05f * (i & 1), .32f}, hay)
            .Blend(i ? .08f : 0);
    // This row reaches to z -.99, past the edge beam that ends at -.96, so it spills over.
    for (int i = 0; i < 6; ++i)
        p.Add(S::Egg, {-3.0f + .235f * i, 1.86f - .02f * (i & 1), -.86f}, {.16f, .07f + .02f * (i % 3), .13f}, hay)
            .Blend(.06f);
    for (int i = 0; i < 22; ++i) {
        const float x = -3.08f + .063f * i, y = i & 1 ? 1.83f : 2.13f + .03f * std::sin(i * 1.6f);
        p.Add(S::Rod, {x, y, i & 1 ? -.94f : -.44f}, {.07f * std::sin(i * 3.f), i & 1 ? -.07f : .07f, -.04f}, hay,
              .008f)
            .Tip(.004f);
    }
    // The comma drops what Put returns and hands back p with the owl in it. 1.845 is the top of
    // the boards, 1.80 + .045, and the owl's feet are at its origin.
    return Put(p, Owl(), {-1.66f, 1.845f, -.74f}, {0, -.25f, 0}, 1.05f), p;
}
static Piece Dried() {  // maize and flowers hang from the beam
    Piece p;
    for (int i = 0; i < 5; ++i) {
        const V at{1.62f + .30f * i, 2.33f, -.17f}, knot = at - V{0, .11f + .05f * (i & 1)};
        p.Add(S::Rod, at, {0, -.10f - .05f * (i & 1), 0}, Plain(0xC9A06A, 0), .007f);
        // & binds tighter than &&, so this loop runs for odd i only, and the one for the maize has
        // the opposite test: bunches 1 and 3 are flowers, 0, 2 and 4 are cobs.
        for (int k = 0; k < 7 && i & 1; ++k) {
            const V way{.085f * std::sin(k * 2.4f), -.24f + .02f * (k % 3), .05f * std::cos(k * 2.4f)};
            p.Add(S::Rod, knot, way, Plain(0x8FA060, 0), .006f);
            p.Add(S::Egg, knot + way, {.026f, .045f, .026f}, Plain(i == 1 ? 0xB48AD0 : 0xE98A92, 0));
        }
        for (int d = -1; d <= 1 && !(i & 1); d += 2) {
            p.Add(S::Egg, knot + V{d * .045f, -.16f, 0}, {.040f, .125f, .040f},
                  Patterned(i == 2 ? 0xE9783A : 0xF8C83E, 0xC98A22, Seeds, .9f, .03f))
                .Turn({0, 0, d * .22f});
            p.Add(S::Leaf, knot + V{d * .055f, -.05f, -.015f}, {.095f, .004f, .024f}, Plain(0xE4D49A, 0), .003f)
                .Turn({Quarter, 0, 0})
                .Turn({0, 0, Quarter + d * .40f});
        }
    }
    return p;
}
static Piece Harvest() {
    Piece p = Placed(HayBale(), {-2.62f, 0, -.42f});
    Put(p, HayBale(), {-2.55f, .41f, -.40f}, {0, .12f, 0});
    Put(p, Pumpkin(.24f), {1.42f, 0, -.42f});
    return Put(p, Pumpkin(.17f, 0xF6A63C), {1.80f, 0, -.60f}, {0, .5f, 0}), p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.50f, .47f, .49f}, s.below = {.36f, .27f, .21f}, s.sky = {1.1f, .75f, .5f}, s.horizon = {1.3f, .9f, .5f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .86f, .70f} * 2.7f, 2.4f, 8},
                {{16, 25, 44}, V{1.0f, .66f, .36f} * 15, .8f}};
    // The hole starts at -.5, under the floor, so that no strip of wall is left as a threshold.
    Piece shell = Shell(floor, wall, half, {{{-gate, -.5f}, {gate, lintel}}});
    shell.Add(S::Disc, hearth - V{0, .03f}, {.54f, .030f, .47f}, Patterned(0xC9BDB0, 0xA89A8C, Grit, 1, .02f), .02f);
    s.pieces = {shell,
                Fields(),
                Placed(Scarecrow(), {-.62f, .30f, 4.6f}),
                Gate(),
                Posts(half, gate),
                Placed(Posts(4, 1), {-half, 0, -4}, {0, -Quarter, 0}),
                Placed(Posts(4, 1), {half, 0, -4}, {0, Quarter, 0}),
                Loft(),
                Dried(),
                Harvest()};
    return s;
}

static Room Barn() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorOak, FloorDark, FloorLight, FloorTilesRed};
    room.walls = {WallBare, WallPine, WallLeaves, WallCream, WallSage};

    room.Furnish("ladder", {-2.22f, 0, -1.32f},
                 {{"ladder", Ladder(Oak)}, {"broom", Broom()}, {"saw", Saw(Plain(0xE0503F))}, {"rake", Rake()}});
    room.Furnish("sunflower", {2.73f, 0, -.78f},
                 {{"sunflower", Sunflower()},
                  {"flowers", Placed(WildFlowers(), {}, {}, 1.25f)},
                  {"tulips", TulipPot()},
                  {"pumpkins", Placed(PumpkinHeap(), {-.06f, 0, 0})}});
    // p comes by value, so the apples go into the lambda's own copy. up lifts them to the height
    // of the vessel: 0 for the basket, .20 for the barrel.
    const auto apples = [](Piece p, float up) {
        for (int i = 0; i < 9; ++i) {
            // Turns of 2.4 with a radius that grows like a square root spread the apples evenly:
            // the first lies in the middle, the last .22 away. The height falls with the radius,
            // which makes a heap.
            const float a = i * 2.4f, r = i ? .075f * std::sqrt(i + .5f) : 0;
            Put(p, Apple(i % 3 ? 0xE0402E : 0xB8CC4A, .078f), {std::cos(a) * r, up + .39f - .16f * r, std::sin(a) * r});
        }
        return p;
    };
    const Material blue = Plain(0x7DAFE0, .03f, .4f);
    Piece crates = Placed(Crate(blue), {}, {0, .10f, 0}, .80f);
    Put(crates, AppleCrate(blue, 0xE0402E, 0xB8CC4A), {.02f, .25f, 0}, {0, -.12f, 0}, .80f);
    room.Furnish("basket", {1.98f, 0, -1.75f},
                 {{"basket", apples(Basket(Wicker, Linen), 0)},
                  {"basket_blue", crates},
                  {"basket_rose", Placed(apples(HandBarrow(Plain(0xEE9AA0, .04f, .35f), Oak), .03f), {-.08f, 0, 0},
                                         {0, .12f, 0}, .95f)},
                  {"barrel", Placed(apples(Barrel(.30f, .62f), .20f), {-.28f, 0, 0})}});
    Piece dog = Placed(HayBale(), seat, {0, .35f, 0});
    Put(dog, BiscuitSits(), seat + V{.04f, .40f, .02f}, {0, -.45f, 0}, 1.1f);
    room.Add("dog", dog);
    room.Furnish("fireplace", hearth,
                 {{"campfire", Campfire()},
                  {"fondue", Fondue()},
                  {"teapot", OnFire(Placed(Teapot(Ceramic(0xE0503F)), {}, {}, 1.3f))},
                  {"soup", SoupPot()}});
    return room;
}

// Built at program start, after the constants above it, since the objects of one file are made
// from top to bottom.
static const Model model("barn", Barn);
