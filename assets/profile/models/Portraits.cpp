// Portraits, and the frames around them: a frame leaves a hole of three quarters of its width, below which the portrait
// lies, an eighth smaller than the frame.
#include "icons/models/Faces.h"
#include "icons/models/Items.h"
#include "icons/models/Prizes.h"

using namespace toys;

// The cream disc lies further back and is larger, so .045 of it shows as a rim around the coloured
// one.
static Thing Backdrop(Stuff stuff) {
    Thing t;
    t.body.Disc(cream, {0, 0, .30f}, .47f, .02f, .015f, facing);
    t.body.Disc(stuff, {0, 0, .26f}, .425f, .02f, .01f, facing);
    return t;
}
static const Stuff backSky = Make(0xD0F0FF, 0xA4DCF8, 0x5CA0D0, {.gloss = 0});
static const Stuff backLeaf = Make(0xE0F8C0, 0xB8E08C, 0x70A850, {.gloss = 0});
static const Stuff backPeach = Make(0xFFE8C8, 0xFFCC98, 0xD08850, {.gloss = 0});
static const Stuff backLilac = Make(0xF0E0FF, 0xD0B4F4, 0x8868B8, {.gloss = 0});

// Only the head is scaled, to .90; the backdrop keeps the full size that the frames count on.
static Icon Portrait(Stuff back, Thing head) {
    return {.parts = {Backdrop(back), At(std::move(head), 0, -.01f, .90f)}, .cell = 1};
}

// A radius: half of the three quarters that the hole takes from a frame of width 1.
constexpr float frameHole = .375f;
static Thing Frame(Stuff stuff, Stuff inner) {
    Thing t;
    // The wide ring lies at .427 and the thin one at .383, .025 further to the front. A backdrop
    // of .47, an eighth smaller, ends at .411, so its edge is hidden under the rings.
    t.body.Ring(stuff, {}, frameHole + .052f, .055f, facing);
    t.body.Ring(inner, {0, 0, -.025f}, frameHole + .008f, .021f, facing);
    return t;
}
// Leaves all around.
static Thing Wreath() {  // leaves all around, and flowers among them
    Thing t;
    for (int i = 0; i < 28; ++i) {
        const float a = i * 2 * pi / 28;
        // Leaves follow the circle, but odd ones lean inwards by .55 radians and even ones
        // outwards by .45, which breaks up the regular ring.
        const V at = Way(a) * (frameHole + .030f), way = Way(a + pi / 2 + (i & 1 ? .55f : -.45f));
        // A leaf is two limbs that share their widest end at .07: one narrows to the tip, the
        // other back to the ring.
        t.body.Limb(i & 1 ? leaf : clover, at + way * .07f, at + way * .155f, .056f, .008f).Deep(.5f);
        t.body.Limb(i & 1 ? leaf : clover, at + way * .07f, at, .056f, .012f).Deep(.5f);
    }
    return t;
}
static Thing SmallStar() {
    Thing t;
    StarSign(t.body, gold, {}, .44f);
    return t;
}
static Icon Around(Thing frame, const Things& on = {}) { return {.parts = Things{std::move(frame)} + on, .cell = 1}; }

// Statics of one file are set up from top to bottom, so the backdrops above are ready before this
// table; they must not move below it.
static const Model models[] = {
    {"portrait_bear", [] { return Portrait(backPeach, Bear()); }},
    {"portrait_cat", [] { return Portrait(backSky, Cat()); }},
    {"portrait_dog", [] { return Portrait(backLeaf, Dog()); }},
    {"portrait_fox", [] { return Portrait(backLilac, Fox()); }},
    {"portrait_friend", [] { return Portrait(backSky, At(Friend(coral, walnut), 0, .04f, 1.05f)); }},
    {"portrait_frog", [] { return Portrait(backPeach, Frog()); }},
    {"portrait_koala", [] { return Portrait(backLeaf, Koala()); }},
    {"portrait_lion", [] { return Portrait(backSky, Lion()); }},
    {"portrait_owl", [] { return Portrait(backLilac, Owl()); }},
    {"portrait_panda", [] { return Portrait(backLeaf, Panda()); }},
    {"portrait_rabbit", [] { return Portrait(backPeach, Rabbit()); }},
    {"portrait_snowman", [] { return Portrait(backSky, Snowman()); }},
    {"portrait_unicorn", [] { return Portrait(backLilac, Unicorn()); }},
    {"frame_wood", [] { return Around(Frame(wood, walnut)); }},
    {"frame_leaves",
     [] {
         // At .25 to the side and .31 up, the pink flowers lie .398 from the middle, almost on the
         // .405 of the leaves.
         return Around(Wreath(), {At(Blossom(pink), -.25f, .31f, .24f), At(Blossom(pink), .25f, .31f, .24f),
                                  At(Blossom(white, gold, 10), 0, .37f, .30f)});
     }},
    {"frame_blue", [] { return Around(Frame(azure, white)); }},
    {"frame_gold", [] { return Around(Frame(gold, coinRim), {At(Crown(), 0, .35f, .42f)}); }},
    {"frame_team", [] { return Around(Frame(lilac, white), {At(Shield(lime), 0, -.36f, .33f)}); }},
    {"frame_champion",
     [] {
         return Around(Frame(gold, ruby), {At(SmallStar(), -.25f, -.28f, .27f), At(SmallStar(), .25f, -.28f, .27f),
                                           At(Trophy(), 0, -.345f, .31f)});
     }},
};
