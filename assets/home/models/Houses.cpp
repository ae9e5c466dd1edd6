// The houses that can be furnished, each on its piece of ground, and one that is still being built. 500 x 460 units on
// clear ground.
#include "home/models/Dog.h"
#include "home/models/LodgeHouse.h"
#include "home/models/Plots.h"

using namespace rooms;

using Pieces = std::vector<Piece>;
constexpr V Left{0, Quarter, 0};  // turns what faces the viewer to the left wall

// Keeps p as a piece of its own. Carve and Blend work on what was added before them in the same
// piece, so things that mustn't cut or melt into each other have to stay apart like this.
static void Add(Pieces& all, const Piece& p, V at, V turn = {}, float scale = 1) {
    all.push_back(Placed(p, at, turn, scale));
}

static void Grow(Pieces& all, unsigned seed, float from, float to, bool flowers = true) {  // in front of a house
    // The same seed gives the same row of plants. Each call takes the next number from the dice, x
    // before z because braces are evaluated from left to right, so one more call in the loop
    // changes the plants after it.
    Dice dice{seed * 97};
    const uint32_t petals[] = {0xFFFFFF, 0xFF8FA0, 0xFFD75A, 0xF46B5B};
    Piece patch;
    for (int i = 0; i < 9; ++i) {
        const V at{dice(from, to), 0, dice(-2.2f, -1.7f)};
        // Odd turns get flowers: 1, 3, 5 and 7 halve to 0, 1, 2 and 3, so each colour comes up
        // once among five tufts. Without flowers all nine are tufts.
        if (flowers && i % 2)
            Put(patch, Flower(petals[i / 2 % 4], dice(.16f, .24f)), at, {}, 1.5f);
        else
            Put(patch, Tuft(dice), at, {}, 1.3f);
    }
    all.push_back(patch);
}

// ---- The houses ----
static Pieces Cottage() {
    Pieces all{Plot(Grass)};
    Stand(all, MapleCottage(3), {-.35f, -.08f, .2f}, {0, -.36f, 0}, .98f);
    Add(all, Tree(Amber, 4.1f, 1.35f, 3, .19f), {2.35f, 0, .75f});
    Add(all, Bush(Green, .42f, 3), {1.75f, 0, -1.25f}), Add(all, Bush(Deep, .40f, 5), {-2.35f, 0, -1.30f});
    all.push_back(Fence({-2.85f, 0, -1.60f}, {-.45f, 0, -2.42f}, White, .48f));
    all.push_back(Fence({1.15f, 0, -2.42f}, {2.95f, 0, -1.50f}, White, .48f));
    return all;
}
// Two floors, a tower for the stars and a veranda for the view.
static Pieces Villa() {
    Pieces all{Plot(Grass)};
    const Material water = Patterned(
        0x3FA6D8, 0x9BE0F2,
        [](V s, V) {
            // Noise runs about three times as fast along s.y as along s.x, which draws it out into
            // streaks. Up to .62 the result stays at .25, and from .70 on it is .85.
            return Clamp(.25f + .6f * Smooth(.62f, .70f, Noise({s.x * 1.6f, s.y * 5, 2})));
        },
        1, .10f);
    // The shore goes into all[0], the plot itself, because it has to blend with the grass. The
    // water's top is at .015, the sand's at .005, and the smaller disc leaves a beach about .15
    // wide.
    all[0].Add(S::Disc, {1.48f, -.165f, -1.32f}, {1.44f, .17f, .82f}, Plain(0xEBD3A0, 0), .10f).Blend(.03f);
    all[0].Add(S::Disc, {1.50f, -.155f, -1.33f}, {1.29f, .17f, .69f}, water, .04f);
    // wide and deep are half sizes: the front wall is at z = -1.45, the left one at x = -1.35.
    // Windows, door and porch take these from l, but their heights are plain numbers, to be
    // changed by hand if high is.
    const Look l{.wide = 1.35f,
                 .deep = 1.45f,
                 .high = 3.0f,
                 .rise = 1.15f,
                 .wall = Patterned(0xFFD9C4, 0xF2B79E, Clapboard),
                 .roof = Plain(0x3F8FB0, .05f, .35f),
                 .sag = .01f};
    Pieces house = House(l);
    for (float y : {1.0f, 2.35f})
        for (int d = -1; d <= 1; d += 2) {
            // Leaves out one window, on the ground floor at the left: it would be at x = -.68, and
            // the door is at -.62.
            if (y > 2 || d > 0)
                Add(house, Casement({.25f, .36f}, White, y > 2 ? Pane : Lit, 0x4E86B8, y > 2), {d * .68f, y, -l.deep});
            Add(house, Casement({.25f, .36f}, White, Pane, 0, false), {-l.wide, y, d * .62f}, Left);
        }
    Add(house, RoundWindow(.22f, White, Lit), {0, 3.42f, -l.deep});
    Add(house, FrontDoor(Walnut, White, .32f, 1.05f), {-.62f, .12f, -l.deep});
    Piece porch;  // with a balcony on top
    porch.Add(S::Box, {0, 1.70f, -l.deep - .42f}, {l.wide + .1f, .06f, .46f}, White, .03f);
    porch.Add(S::Box, {0, .05f, -l.deep - .42f}, {l.wide + .1f, .09f, .46f}, Oak, .03f);
    // Five posts go from the porch floor up to the balcony; the fifteen thin bars start at 1.76,
    // its top, and end at 2.04, inside the handrail.
    for (int i = -2; i <= 2; ++i) porch.Add(S::Rod, {i * .66f, .1f, -l.deep - .80f}, {0, 1.6f, 0}, White, .050f);
    for (int i = -7; i <= 7; ++i) porch.Add(S::Rod, {i * .195f, 1.76f, -l.deep - .82f}, {0, .28f, 0}, White, .022f);
    porch.Add(S::Box, {0, 2.06f, -l.deep - .82f}, {l.wide + .08f, .03f, .04f}, White, .02f);
    house.push_back(porch);
    Stand(all, house, {-.68f, 0, .50f}, {0, -.30f, 0}, .90f);
    Piece tower;  // its roof opens at night
    const Material wall = Patterned(0xFFE6D6, 0xF2C3AC, Limewash), copper = Plain(0x3F8FB0, .08f, .25f);
    tower.Add(S::Disc, {0, 1.75f, 0}, {.72f, 1.80f, .72f}, wall, .04f);
    tower.Add(S::Ring, {0, 3.50f, 0}, {.76f, .76f, .76f}, White, .075f);
    // A piece of its own, so that the slot carved next cuts the dome alone and neither the tower
    // nor the telescope that looks out through it.
    Piece dome;
    dome.Add(S::Egg, {0, 3.52f, 0}, {.78f, .80f, .78f}, copper);
    dome.Add(S::Box, {.10f, 4.1f, -.62f}, {.15f, .62f, .60f}, Plain(0x2B3F66, 0), .04f).Carve(.02f);
    Piece scope;
    scope.Add(S::Rod, {.10f, 3.75f, -.25f}, {.05f, .55f, -.62f}, Brass, .085f).Tip(.11f);
    scope.Add(S::Rod, {.145f, 4.24f, -.80f}, {.012f, .12f, -.13f}, White, .125f);
    // The wall curves: at x = -.10 on a radius of .72 it has turned by about .14, and the windows'
    // turn of .12 follows it.
    for (float y : {1.0f, 2.45f})
        Put(tower, Casement({.20f, .34f}, White, y > 2 ? Lit : Pane, 0, y < 2), {-.10f, y, -.715f}, {0, .12f, 0});
    for (const Piece& p : {tower, dome, scope}) Add(all, p, {1.42f, 0, .55f}, {}, .97f);
    Piece jetty;
    for (int i = 0; i < 6; ++i) jetty.Add(S::Box, {0, .13f, -.17f * i}, {.24f, .025f, .075f}, Oak, .018f);
    for (int d = -1; d <= 1; d += 2) jetty.Add(S::Rod, {d * .24f, -.2f, -.85f}, {0, .52f, 0}, Walnut, .040f);
    Add(all, jetty, {.95f, 0, -.85f}, {0, -.25f, 0});
    Piece boat;
    // Order matters: the box cuts the hull level at .16, the inner egg hollows it, and the mast
    // comes after both. Added sooner, it would be cut off at .16 too.
    boat.Add(S::Egg, {0, .10f, 0}, {.48f, .20f, .22f}, Plain(0xF0604A, .05f, .3f));
    boat.Add(S::Box, {0, .36f, 0}, {.6f, .2f, .4f}, White, .02f).Carve(.02f);
    boat.Add(S::Egg, {0, .17f, 0}, {.41f, .13f, .16f}, Oak).Carve(.02f);
    boat.Add(S::Rod, {.02f, .1f, 0}, {0, 1.0f, 0}, Walnut, .022f);
    boat.Add(S::Leaf, {.19f, .62f, 0}, {.42f, .015f, .19f}, Cream, .012f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, Quarter + .12f});
    Add(all, boat, {2.15f, .02f, -1.45f}, {0, .25f, .04f});
    Add(all, FirTree(Needles, 2.9f), {-2.75f, 0, .9f}), Add(all, FirTree(Needles, 2.2f), {2.75f, 0, .55f});
    Add(all, Bush(Green, .42f, 3), {-2.45f, 0, -.95f}), Grow(all, 4, -2.3f, -.4f);
    return all;
}
// For somebody with short legs.
static Pieces Kennel() {
    Pieces all{Plot(Grass)};
    const Look l{.wide = 1.45f,
                 .deep = 1.35f,
                 .high = 1.55f,
                 .rise = 1.30f,
                 .wall = Patterned(0xF5C27E, 0xDE9C56, Clapboard),
                 .roof = Plain(0x4C92DC, .05f, .35f),
                 .row = .34f,
                 .sag = .02f,
                 .waves = 4};
    Pieces house = House(l);
    Piece hole;
    const Material dark = Plain(0x5A3A2C, 0);
    // The two shapes make an archway, straight up to 1.20 and then round to 1.72. They go .55 into
    // the house and as far out in front, so no skin is left over the opening.
    hole.Add(S::Box, {0, .62f, -l.deep}, {.52f, .62f, .55f}, dark, .02f).Carve(.01f);
    hole.Add(S::Disc, {0, 1.20f, -l.deep}, {.52f, .55f, .52f}, dark, .02f).Turn({Quarter, 0, 0}).Carve(.01f);
    std::vector<Solid>& walls = house[0].solids;  // the last one is the foot, which stays whole
    // The cuts are put in before the last solid, since they work on what stands ahead of them in
    // the list. walls refers into house[0], so it mustn't be used once house has grown by a
    // push_back, which may move the pieces.
    walls.insert(walls.end() - 1, hole.solids.begin(), hole.solids.end());
    Piece frame;  // of the door, and his name in bone
    for (int d = -1; d <= 1; d += 2) frame.Add(S::Rod, {d * .56f, .12f, -l.deep - .02f}, {0, 1.08f, 0}, White, .070f);
    // Ten straight rods make the half circle, each covering .31416, or 18 degrees, and starting
    // where the last one ended. The radius of .56 meets the two posts at a height of 1.20.
    for (int i = 0; i < 10; ++i) {
        const float a = i * .31416f, b = a + .31416f;
        frame
            .Add(S::Rod, {std::cos(a) * .56f, 1.20f + std::sin(a) * .56f, -l.deep - .02f},
                 V{std::cos(b) - std::cos(a), std::sin(b) - std::sin(a), 0} * .56f, White, .070f)
            .Blend(.005f);
    }
    Piece bone;
    bone.Add(S::Rod, {-.26f, 0, 0}, {.52f, 0, 0}, Plain(0xFFF8EA, .04f, .3f), .085f);
    for (int x = -1; x <= 1; x += 2)
        for (int y = -1; y <= 1; y += 2)
            bone.Add(S::Egg, {x * .31f, y * .085f, 0}, {.115f, .115f, .085f}, Plain(0xFFF8EA, .04f, .3f)).Blend(.02f);
    house.push_back(frame), Add(house, bone, {0, 2.13f, -l.deep - .06f}, {0, 0, .06f});
    Add(house, RoundWindow(.24f, White, Pane), {-l.wide, .98f, 0}, Left);
    Add(house, CrookedChimney(.95f, Plain(0xE9705A, .02f), 0), {-.72f, 2.0f, .2f}, {}, .8f);
    Stand(all, house, {-.25f, 0, .45f}, {0, -.30f, 0}, 1.08f);
    Add(all, BiscuitSits(), {1.30f, 0, -1.55f}, {0, .15f, 0}, 1.75f);
    Piece bowl;
    bowl.Add(S::Disc, {0, .10f, 0}, {.30f, .10f, .30f}, Ceramic(0xF0604A), .04f).Tip(.23f);
    bowl.Add(S::Disc, {0, .20f, 0}, {.19f, .05f, .19f}, Plain(0x9A5C34, 0), .02f);
    // A spiral: each bit lies 2.4 radians, about 137 degrees, further round and .0156 further out,
    // which spreads them evenly. The last gets to .125, and with its own .062 stays inside the
    // filling's .19.
    for (int i = 0; i < 9; ++i)
        bowl.Add(S::Egg, {std::cos(i * 2.4f) * .026f * i * .6f, .25f, std::sin(i * 2.4f) * .026f * i * .6f},
                 {.062f, .05f, .062f}, Plain(i & 1 ? 0xB87442 : 0xA5653A, 0));
    Add(all, bowl, {.25f, 0, -2.15f});
    Piece ball;
    ball.Add(S::Egg, {0, .20f, 0}, All(.20f),
             Patterned(
                 0xFFE04E, 0xF0604A, [](V s, V) { return Band(s.y / .26f, .38f); }, 1, .05f));
    Add(all, ball, {-1.55f, 0, -1.80f}, {.3f, 0, .5f});
    Add(all, Tree(Green, 3.2f, 1.10f, 5, .17f), {2.45f, 0, .75f}), Add(all, Bush(Deep, .40f, 5), {-2.65f, 0, -.85f});
    all.push_back(Fence({-3.15f, 0, .3f}, {-2.2f, 0, .9f}, White, .5f));
    Grow(all, 9, -2.4f, -.6f);
    return all;
}
// ---- Snow ----
static Pieces Lodge() {
    Pieces all{Plot(FreshSnow, 0xC3D6EC, 0x93ADCF)};
    Stand(all, WinterLodge(), {-.25f, 0, .35f}, {0, -.32f, 0}, 1.0f);
    Add(all, FirTree(Needles, 3.7f, &FreshSnow), {2.35f, 0, .95f}),
        Add(all, FirTree(Needles, 2.5f, &FreshSnow), {-2.75f, 0, .75f});
    Add(all, FirTree(Needles, 1.8f, &FreshSnow), {3.0f, 0, -.2f});
    Piece man;
    const Material coal = Plain(0x3A3034, .04f), wool = Cloth(0xE9503F, 0xC93C34, Knit);
    man.Add(S::Egg, {0, .36f, 0}, {.42f, .38f, .40f}, FreshSnow);
    // Body and head overlap from .62 to .74, where the blend joins them and the scarf at .70
    // covers the seam.
    man.Add(S::Egg, {0, .90f, 0}, {.30f, .28f, .29f}, FreshSnow).Blend(.05f);
    man.Add(S::Ring, {0, .70f, 0}, All(.25f), wool, .065f),
        man.Add(S::Rod, {.12f, .68f, -.26f}, {.05f, -.30f, -.05f}, wool, .060f).Blend(.03f);
    // One loop for what comes in pairs: d is the side for eyes and arms, but up or down for the
    // buttons, which end up at .29 and .51.
    for (int d = -1; d <= 1; d += 2) {
        man.Add(S::Egg, {d * .105f, .97f, -.262f}, All(.034f), coal);
        man.Add(S::Rod, {d * .36f, .52f, 0}, {d * .32f, .28f, -.05f}, Bark, .026f);
        man.Add(S::Egg, {0, .40f + d * .11f, -.40f}, All(.034f), coal);
    }
    man.Add(S::Rod, {0, .89f, -.27f}, {.02f, -.02f, -.24f}, Plain(0xF58A2C, 0), .048f).Tip(.010f);
    man.Add(S::Disc, {.02f, 1.15f, .02f}, {.31f, .030f, .31f}, coal, .02f).Turn({0, 0, -.12f});
    man.Add(S::Disc, {.05f, 1.32f, .02f}, {.19f, .16f, .19f}, coal, .03f).Turn({0, 0, -.12f});
    Add(all, man, {2.55f, 0, -1.35f}, {0, .1f, 0}, .95f);
    Piece sledge;
    for (int d = -1; d <= 1; d += 2) {
        Pipe(sledge, {{-.45f, .05f, d * .17f}, {.35f, .05f, d * .17f}, {.55f, .22f, d * .17f}}, .03f,
             Plain(0xD9483C, .05f));
        for (float x : {-.3f, .2f}) sledge.Add(S::Rod, {x, .05f, d * .17f}, {0, .16f, 0}, Oak, .025f);
    }
    for (int i = -1; i <= 1; ++i) sledge.Add(S::Box, {-.05f, .23f, i * .13f}, {.48f, .022f, .052f}, Oak, .018f);
    Add(all, sledge, {-1.55f, 0, -1.95f}, {0, -.25f, 0}, 1.1f);
    return all;
}
static Piece Pumpkin(float r) {
    Piece p;
    const Material skin = Plain(0xF28A26, .05f, .3f);
    // Eight ribs stand 45 degrees apart on a circle of .48 r and are wider than that, so they
    // merge in the middle. The first has nothing to blend with. All sizes hang on r: .40 gives a
    // pumpkin about .42 from middle to edge.
    for (int i = 0; i < 8; ++i) {
        const float a = i * .7854f;
        p.Add(S::Egg, {std::cos(a) * r * .48f, r * .72f, std::sin(a) * r * .48f}, {r * .56f, r * .74f, r * .56f}, skin)
            .Blend(i > 0 ? r * .06f : 0);
    }
    p.Add(S::Rod, {0, r * 1.30f, 0}, {r * .12f, r * .34f, 0}, Plain(0x6E8F3C, 0), r * .13f).Tip(r * .09f);
    return p;
}
static Pieces Barn() {
    Pieces all{Plot(Patterned(0x80803F, 0xB0974E, Meadow))};
    const Material paint = Patterned(0xD9503E, 0xA83A30, Upright);
    // knee is the point where the roof bends: from the wall's top at 1.65, 1.75 it rises steeply
    // to 1.12, 2.95, then gently to the ridge at 1.75 + 1.95 = 3.70.
    const Look l{.wide = 1.65f,
                 .deep = 1.6f,
                 .high = 1.75f,
                 .rise = 1.95f,
                 .wall = paint,
                 .roof = Plain(0x7D6A66, .04f, .4f),
                 .row = .36f,
                 .sag = .012f,
                 .over = .24f,
                 .knee = {1.12f, 2.95f}};
    Pieces house = House(l);
    const auto crossed = [](float half, float high) {  // a white frame with a cross
        Piece p;
        p.Add(S::Box, {0, 0, .01f}, {half, high, .03f}, Patterned(0xC24436, 0x96342C, Upright), .01f);
        for (int d = -1; d <= 1; d += 2) {
            p.Add(S::Box, {d * half, 0, -.02f}, {.055f, high + .05f, .035f}, White, .02f);
            p.Add(S::Box, {0, d * high, -.02f}, {half + .05f, .055f, .035f}, White, .02f);
            // With d = -1 the rod runs from the upper left corner to the lower right, with d = 1
            // from the lower left to the upper right.
            p.Add(S::Rod, {-half, -d * high, -.02f}, {2 * half, 2 * d * high, 0}, White, .042f);
        }
        return p;
    };
    for (int d = -1; d <= 1; d += 2) Add(house, crossed(.40f, .68f), {d * .44f, .86f, -l.deep});
    Add(house, crossed(.34f, .32f), {0, 2.55f, -l.deep});
    for (float z : {-.7f, .7f}) Add(house, Casement({.24f, .26f}, White, Lit, 0, false), {-l.wide, 1.05f, z}, Left);
    Piece cock;  // shows the wind
    cock.Add(S::Rod, {0, 0, 0}, {0, .55f, 0}, Brass, .025f),
        cock.Add(S::Rod, {-.25f, .35f, 0}, {.5f, 0, 0}, Brass, .018f);
    cock.Add(S::Egg, {0, .66f, 0}, {.17f, .12f, .05f}, Brass),
        cock.Add(S::Egg, {-.13f, .80f, 0}, {.07f, .08f, .045f}, Brass).Blend(.04f);
    cock.Add(S::Rod, {.12f, .68f, 0}, {.12f, .16f, 0}, Brass, .055f).Blend(.04f),
        cock.Add(S::Egg, {-.13f, .89f, 0}, {.05f, .04f, .03f}, Plain(0xE9503F)).Blend(.01f);
    Add(house, cock, {0, 3.78f, -1.2f}, {0, .3f, 0});
    Stand(all, house, {-.25f, 0, .45f}, {0, -.34f, 0}, 1.0f);
    const Piece bale = RoundBale();
    Add(all, bale, {1.95f, 0, -.75f}, {0, -.35f, 0}, 1.1f), Add(all, bale, {2.75f, 0, -.25f}, {0, .25f, 0}),
        Add(all, bale, {2.35f, .80f, -.45f}, {0, -.1f, 0}, .95f);
    Add(all, Pumpkin(.40f), {1.05f, 0, -1.95f}), Add(all, Pumpkin(.30f), {1.75f, 0, -1.90f}),
        Add(all, Pumpkin(.24f), {.55f, 0, -2.25f});
    Add(all, Pumpkin(.34f), {-2.15f, 0, -1.35f}), Add(all, Pumpkin(.25f), {-1.65f, 0, -1.80f});
    Piece apples = Tree(Scarlet, 3.6f, 1.15f, 6, .18f);
    Add(all, apples, {2.35f, 0, 1.15f});
    Piece guard;  // no crow has ever been afraid of it
    const Material shirt = Cloth(0x4E86B8, 0xF4EBDD, Checks, .9f), sack = Cloth(0xF0CE94, 0xD9AE6C),
                   straw = Plain(0xF0C552, 0);
    guard.Add(S::Rod, {0, 0, 0}, {0, 1.2f, 0}, Walnut, .045f);
    guard.Add(S::Rod, {-.56f, .98f, 0}, {1.12f, 0, 0}, shirt, .085f);
    guard.Add(S::Box, {0, .80f, 0}, {.21f, .27f, .13f}, shirt, .10f).Blend(.05f);
    for (int d = -1; d <= 1; d += 2) {
        for (int i = -1; i <= 1; ++i)
            guard.Add(S::Rod, {d * .58f, .98f, 0}, {d * .14f, i * .075f, -.02f}, straw, .022f);
        guard.Add(S::Egg, {d * .075f, 1.32f, -.19f}, All(.030f), Dark);
    }
    guard.Add(S::Egg, {0, 1.28f, 0}, {.20f, .21f, .19f}, sack);
    guard.Add(S::Ring, {0, 1.08f, 0}, All(.11f), Plain(0xE9503F, 0), .045f);
    guard.Add(S::Box, {0, 1.20f, -.185f}, {.070f, .010f, .012f}, Dark, .008f).Bend(5);
    guard.Add(S::Disc, {0, 1.43f, 0}, {.36f, .025f, .34f}, straw, .02f).Turn({0, 0, .08f});
    guard.Add(S::Disc, {0, 1.54f, 0}, {.19f, .11f, .19f}, straw, .05f).Turn({0, 0, .08f}).Tip(.14f);
    Add(all, guard, {-2.62f, 0, -.35f}, {0, .15f, 0}, 1.05f);
    return all;
}
// Nobody knows yet what it will be.
static Pieces NewHouse() {
    Pieces all{Plot(Patterned(0xB79A6C, 0xD4BB8A, Meadow))};
    const Material raw = Patterned(0xE8D8C2, 0xCDB79B, Brickwork), timber = Wood(0xE9B878, 0xC48A4C);
    const Look l{.wide = 1.45f, .deep = 1.35f, .high = 2.55f, .rise = 1.35f, .wall = raw, .sag = 0};
    // Walls gives the shell alone, where Villa, Kennel and Barn call House for walls and roof
    // together.
    Pieces house{Walls(l)};
    Piece rafters;  // the roof has still to come
    // Six rafters to a slope, .54 apart from front to back. Each is centred between the slope's
    // low and top and raised .07 along its normal, a little less than the half thickness of .075,
    // so that it doesn't float; Lay then tilts it to the slope.
    for (const Slope& s : Slopes(l, .25f))
        for (int i = 0; i <= 5; ++i)
            s.Lay(rafters.Add(S::Box, (s.low + s.top) * .5f + s.normal * .07f + V{0, 0, -l.deep + i * l.deep * .4f},
                              {.055f, s.Long() / 2, .075f}, timber, .02f));
    rafters.Add(S::Box, {0, l.high + l.rise + .06f, 0}, {.06f, .08f, l.deep + .15f}, timber, .02f);
    house.push_back(rafters);
    const auto boarded = [&](V half, V at, V turn) {  // an opening with planks over it
        Piece p;
        p.Add(S::Box, {0, 0, .01f}, {half.x, half.y, .02f}, Plain(0x6B5850, 0), .01f);
        // Planks at three heights, tilted by -.08, .05 and .18, and .09 longer than the opening at
        // each side so they cover its edge.
        for (int i = -1; i <= 1; ++i)
            p.Add(S::Box, {0, i * half.y * .62f, -.03f}, {half.x + .09f, half.y * .20f, .025f}, timber, .015f)
                .Turn({0, 0, i * .13f + .05f});
        Add(house, p, at, turn);
    };
    boarded({.36f, .62f}, {0, .78f, -l.deep}, {});
    for (int d = -1; d <= 1; d += 2)
        boarded({.26f, .32f}, {d * .78f, 2.0f, -l.deep}, {}), boarded({.26f, .32f}, {-l.wide, 1.6f, d * .6f}, Left);
    Piece poles;
    const Material steel = Plain(0xF2B63C, .08f, .3f);
    // The outer row of poles stands at 1.97, the inner at 1.49. Boards, rails, ladder and sheet
    // are reckoned from out or l.deep, so the scaffold follows the house when its depth changes.
    const float out = l.deep + .62f;
    for (int i = -2; i <= 2; ++i)
        for (float z : {-out, -l.deep - .14f}) poles.Add(S::Rod, {i * .88f, 0, z}, {0, 3.35f, 0}, steel, .038f);
    for (float y : {1.30f, 2.62f}) {
        for (int i = 0; i < 2; ++i)
            poles.Add(S::Box, {0, y, -l.deep - .26f - i * .22f}, {1.92f, .035f, .10f}, timber, .02f);
        poles.Add(S::Rod, {-1.86f, y + .42f, -out}, {3.72f, 0, 0}, steel, .030f);
    }
    for (int d = -1; d <= 1; d += 2)
        poles.Add(S::Rod, {d * .88f, .1f, -out - .02f}, {d * .88f, 1.15f, 0}, steel, .026f);
    house.push_back(poles);
    Piece ladder;
    for (int d = -1; d <= 1; d += 2) ladder.Add(S::Rod, {d * .17f, 0, 0}, {0, 1.75f, .42f}, timber, .035f);
    // The rungs go up .245 and back .059 at a time, the same slope as the .42 over 1.75 of the
    // sides, so they stay between them.
    for (int i = 1; i < 7; ++i) ladder.Add(S::Rod, {-.17f, i * .245f, i * .059f}, {.34f, 0, 0}, timber, .025f);
    Add(house, ladder, {-1.30f, 0, -out - .50f});
    Piece sheet;  // a cloth keeps the secret
    Material cloth = Cloth(0x6FB8E0, 0xFFFFFF, [](V s, V) { return Band(s.x / .42f); });
    sheet.Add(S::Box, {0, 0, 0}, {.80f, .60f, .02f}, cloth, .018f).Wave(.035f, 3);
    Add(house, sheet, {.90f, 2.02f, -out - .06f}, {0, 0, .02f});
    Stand(all, house, {-.15f, 0, .55f}, {0, -.28f, 0}, .98f);
    Piece bricks;
    // Three rows of three: i % 3 is the place in the row, i / 3 the row, as whole numbers. Brick 5
    // is the third in the second row, at x = .30 + .05 = .35 and y = .10 + .17 = .27.
    for (int i = 0; i < 9; ++i)
        bricks.Add(S::Box, {(i % 3 - 1) * .30f + (i / 3) * .05f, .10f + i / 3 * .17f, 0}, {.14f, .08f, .18f},
                   Plain(i & 1 ? 0xD97A58 : 0xC9694C, 0), .025f);
    Add(all, bricks, {2.05f, 0, -1.45f}, {0, -.3f, 0}, 1.15f);
    Piece cone;
    cone.Add(S::Box, {0, .03f, 0}, {.20f, .03f, .20f}, Plain(0xF27A2C), .02f);
    cone.Add(S::Disc, {0, .30f, 0}, {.15f, .27f, .15f},
             Patterned(0xF27A2C, 0xFFFFFF, [](V s, V) { return Band(s.z * 2.1f + .1f, .42f); }), .02f)
        .Tip(.045f);
    Add(all, cone, {.75f, 0, -2.25f}, {}, 1.25f), Add(all, cone, {-2.55f, 0, -1.15f}, {}, 1.25f);
    Piece sand;
    sand.Add(S::Egg, {0, .02f, 0}, {.62f, .36f, .45f}, Plain(0xEFCB86, 0));
    sand.Add(S::Rod, {.10f, .25f, -.05f}, {.28f, .72f, .05f}, Oak, .030f);
    Add(all, sand, {2.55f, 0, -.25f});
    return all;
}

// Each entry holds a function, so a house is built when that is called and not when the table is.
// The names are keys of their own and need not match: house_of_biscuit builds Kennel().
static const Model models[] = {
    {"house_cottage", [] { return OnPlot(Cottage()); }},   {"house_villa", [] { return OnPlot(Villa()); }},
    {"house_of_biscuit", [] { return OnPlot(Kennel()); }}, {"house_lodge", [] { return OnPlot(Lodge()); }},
    {"house_barn", [] { return OnPlot(Barn()); }},         {"house_unfinished", [] { return OnPlot(NewHouse()); }},
};
