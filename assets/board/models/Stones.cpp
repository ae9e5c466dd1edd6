// Stone, clay and shell.
#include "board/models/Forms.h"

using namespace toys;

// Blocks turned against each other give a stone its facets.
static Thing Stone(int stage) {
    Thing t{.pitch = .2f};
    Body& p = t.body;
    // Stages count down as the stone is hit: 2 is the whole block, and any other number gives the
    // two broken halves with chips in front.
    if (stage == 2) {
        p.Box(rock, {.01f, -.10f, .02f}, {.39f, .29f, .27f}, .07f, {.25f, .45f, .08f});
        p.Box(rock, {-.03f, -.03f, 0}, {.33f, .33f, .24f}, .07f, {.35f, -.35f, .30f}).Melt(.02f);
        p.Box(rock, {.05f, .02f, -.02f}, {.26f, .30f, .24f}, .07f, {-.2f, .30f, -.42f}).Melt(.02f);
        p.Box(rock, {-.30f, -.31f, -.20f}, {.11f, .09f, .10f}, .04f, {.3f, .5f, .2f});
        // The moss follows the rounded top: y is .34 in the middle, for i = 2, and .276 at both
        // ends. Odd tufts stand .06 further forward.
        for (int i = 0; i < 5; ++i)
            p.Egg(moss, {-.16f + i * .085f, .34f - .016f * (i - 2) * (i - 2), -.06f - .06f * (i & 1)},
                  {.09f, .065f, .15f})
                .Melt(.03f);
    } else {
        p.Box(rock, {-.20f, -.08f, .02f}, {.20f, .31f, .24f}, .06f, {.2f, .45f, .20f});
        p.Box(rock, {-.24f, -.12f, -.02f}, {.18f, .24f, .22f}, .06f, {-.1f, -.3f, .42f}).Melt(.02f);
        p.Box(rock, {.22f, -.14f, .02f}, {.18f, .25f, .22f}, .06f, {.2f, -.4f, -.25f});
        p.Box(rock, {.26f, -.20f, -.02f}, {.16f, .19f, .20f}, .06f, {-.1f, .4f, -.55f}).Melt(.02f);
        p.Box(rock, {.02f, -.35f, -.26f}, {.09f, .075f, .08f}, .035f, {.3f, .5f, .5f});
        p.Box(rock, {.38f, -.39f, -.24f}, {.06f, .05f, .06f}, .025f, {.1f, .9f, .2f});
        for (int i = 0; i < 3; ++i)
            p.Egg(moss, {-.31f + i * .08f, .22f + i * .02f, -.06f}, {.08f, .06f, .14f}).Melt(.03f);
    }
    return t;
}

// A stone rabbit in the garden: overgrown, clean, and at last of gold.
static const Stuff weathered = Make(0xFFF0D8, 0xC4AC98, 0x6C5068, {.gloss = .25f, .blur = .2f, .pattern = Faint});
static const Stuff cleaned = Make(0xFFFFFF, 0xD8DCEC, 0x70749C, {.gloss = .4f, .blur = .15f});
static Thing Statue(int stage) {
    Thing t{.pitch = .15f, .size = 1.02f, .halo = stage == 1 ? 0xFFE890u : 0};
    Body& p = t.body;
    // Stage 3 is weathered, 2 cleaned, and whatever else is left is gold. The halo and the lighter
    // eyes ask for exactly 1, so a further stage would need a look at those too.
    const Stuff stuff = stage == 3 ? weathered : stage == 2 ? cleaned : gold;
    p.Box(stuff, {0, -.40f, 0}, {.34f, .065f, .24f}, .03f);
    p.Egg(stuff, {0, -.18f, 0}, {.26f, .22f, .20f});
    for (const float d : {-1.f, 1.f}) {
        p.Egg(stuff, {d * .17f, -.30f, -.11f}, {.115f, .07f, .13f}).Melt(.02f);
        p.Limb(stuff, {d * .085f, .16f, .02f}, {d * .15f, .40f, .02f}, .07f, .062f);
    }
    p.Egg(stuff, {0, .09f, -.05f}, {.205f, .165f, .17f}).Melt(.02f);
    for (const float d : {-1.f, 1.f}) {
        p.Limb(stuff, {d * .05f, -.11f, -.20f}, {d * .14f, -.10f, -.16f}, .055f, .05f).Melt(.02f);
        p.Ball(stage == 1 ? toffee : ink, {d * .085f, .11f, -.205f}, .026f);
    }
    p.Ball(stage == 1 ? toffee : ink, {0, .05f, -.225f}, .022f);
    // The moss belongs to the first look only, so the later stages leave before it is laid on the
    // finished rabbit.
    if (stage < 3) return t;
    const V patches[] = {{-.10f, .21f, -.06f}, {-.02f, .235f, -.05f},  {.17f, .39f, .0f},     {.20f, -.11f, -.11f},
                         {.24f, -.19f, -.10f}, {-.27f, -.335f, -.15f}, {-.17f, -.335f, -.20f}};
    for (const V& at : patches) p.Egg(moss, at, {.085f, .05f, .08f}).Melt(.02f);
    return t;
}

// Two fans of ribs, with a hinge between them.
static const Stuff valve = Make(0xFFF0E0, 0xFFA88C, 0xB04460, {.gloss = .6f}),
                   nacre = Make(0xFFFFFF, 0xFFD8E4, 0xC088B0);
// Builds one half of the shell. A positive lift raises the front edge around the hinge, and dome
// bulges the ribs up, or down when negative.
static void Fan(Body& p, Stuff stuff, float lift, float dome) {
    const V hinge{0, -.06f, .26f};
    // Takes way as the angle from straight ahead, far as the distance from the hinge and up as the
    // height, then turns the point by lift around the x axis. With a lift of 1.25 the tip of the
    // middle rib, far .57, comes to y .48 and z .08: nearly upright over the hinge.
    const auto at = [&](float way, float far, float up) {
        const V flat{std::sin(way) * far, up, -std::cos(way) * far};
        return hinge + V{flat.x, flat.y * std::cos(lift) - flat.z * std::sin(lift),
                         flat.z * std::cos(lift) + flat.y * std::sin(lift)};
    };
    // Nine ribs from -1.2 to 1.2 radians. The square shortens the outer ones, from .57 in the
    // middle to .394 at the sides, and so rounds the rim. Each rib is highest at .6 of its length
    // and back at height 0 at the rim, where the two halves can meet.
    for (int i = -4; i <= 4; ++i) {
        const float way = i * .30f, far = .57f - .011f * i * i;
        p.Limb(stuff, at(way, .06f, dome * .3f), at(way, far * .6f, dome), .050f, .078f).Melt(.010f);
        p.Limb(stuff, at(way, far * .6f, dome), at(way, far, 0), .078f, .080f).Melt(.010f);
    }
}
static Thing Pearl(int stage) {
    // Repeats the pitch that Clam works out for itself. Change both together, or the pearl is seen
    // from another angle than its shell.
    Thing t{.pitch = stage == 3 ? 1.15f : .75f,
            .place = {0, .09f, -.10f},
            .shadow = .4f,
            .halo = stage == 1 ? 0xFFFFFFu : 0};
    t.body.Ball(white, {}, .125f);
    return t;
}
static Things Clam(int stage) {
    const float pitch = stage == 3 ? 1.15f : .75f;
    Thing t{.pitch = pitch, .size = .92f};
    // Shut at stage 3, ajar at 2, wide open at 1.
    const float lift = stage == 3 ? .06f : stage == 2 ? .55f : 1.25f;
    Fan(t.body, valve, -.10f, -.10f);
    if (stage < 3) t.body.Egg(nacre, {0, -.08f, -.03f}, {.36f, .07f, .26f});
    Thing upper{.pitch = pitch, .size = .92f, .shadow = .4f};
    Fan(upper.body, valve, lift, .13f);
    // The lining of the raised lid. Its tilt of -.32 is the lift of 1.25 less a quarter turn,
    // 1.57, so it has to follow when that lift changes.
    if (stage == 1) upper.body.Egg(nacre, {0, .14f, .17f}, {.33f, .25f, .06f}, {-.32f, 0, 0});
    // The order matters: ajar, the pearl comes before the upper half, which may cover it; wide
    // open, it comes last, in front of both.
    return stage == 3 ? Things{t, upper} : stage == 2 ? Things{t, Pearl(stage), upper} : Things{t, upper, Pearl(stage)};
}

// A sea snail under sand and weed. Each hit washes some off.
static const Stuff snail = Make(0xFFF4DC, 0xFFC080, 0xB4541C, {.gloss = .7f});
static const Stuff sandGrain = Make(0xFFF0C8, 0xF0CC84, 0xA87838, {.gloss = .05f, .blur = .2f, .pattern = Speckle});
static Thing Conch(int stage) {
    Thing t{.size = .95f};
    Body& p = t.body;
    const V way = Way(2.45f);
    // Five whorls along the way to the upper left, each smaller than the one before. The two lists
    // belong together, entry by entry.
    const float far[] = {-.06f, .15f, .29f, .39f, .47f}, radius[] = {.305f, .225f, .155f, .10f, .055f};
    for (int i = 0; i < 5; ++i) {
        const V at = way * far[i] + V{.03f, -.02f, 0};
        p.Egg(snail, at, {radius[i] * .80f, radius[i] * 1.05f, radius[i]}, {0, 0, 2.45f + .2f});
        // Five knobs on each of the three largest whorls. Odd whorls shift theirs by .25, half the
        // step of .5, so that the rows don't line up.
        for (int k = -2; k <= 2 && i < 3; ++k)
            p.Ball(snail, at + Way(2.65f + pi / 2 + k * .5f + (i & 1) * .25f) * (radius[i] * .98f), .045f - .008f * i)
                .Melt(.03f);
    }
    p.Limb(snail, {.10f, -.10f, 0}, {.36f, -.30f, 0}, .17f, .06f).Melt(.08f);
    p.Egg(pink, {.15f, -.12f, -.26f}, {.22f, .105f, .06f}, {0, 0, -.70f});
    p.Egg(dark, {.16f, -.125f, -.32f}, {.15f, .05f, .05f}, {0, 0, -.70f});
    // From here on things are only added: stage 1 is the bare snail, 2 has the sand, and above
    // that come the starfish and the weed.
    if (stage == 1) return t;
    for (int i = 0; i < 9; ++i)
        p.Egg(sandGrain, {-.40f + i * .10f, -.40f + .03f * std::sin(i * 2.f), -.12f - .05f * (i & 1)},
              {.13f, .10f + .02f * (i % 3), .14f})
            .Melt(.04f);
    if (stage == 2) return t;
    StarShape(p, coral, {-.20f, -.17f, -.33f}, .15f, .062f, .032f, .2f);
    for (int i = 0; i < 3; ++i)
        Path(p, clover,
             {{.20f + i * .10f, -.36f, -.2f},
              {.25f + i * .09f, -.20f, -.22f},
              {.19f + i * .12f, -.04f + i * -.03f, -.2f}},
             .034f);
    return t;
}

// A swan comes out of its block.
static const Stuff azure = Make(0x8CC8FF, 0x4C90E8, 0x2C5CB0, {.gloss = 0});
static const Stuff marble = Make(0xFFFFFF, 0xFFF0E6, 0xB8909C, {.gloss = .45f, .blur = .15f});
static const Stuff marbleRough = Make(0xFFFCF4, 0xECD8CC, 0x9C7880, {.gloss = .05f, .blur = .2f, .pattern = Speckle});
static Thing Swan(int stage) {
    Thing t{.pitch = .2f};
    Body& p = t.body;
    p.Box(walnut, {0, -.42f, 0}, {.42f, .05f, .27f}, .03f);
    // The untouched block is a model of its own: it returns before any part of the swan is made.
    if (stage == 3) {
        p.Box(marbleRough, {0, 0, 0}, {.36f, .38f, .25f}, .02f);
        Cut(p, {.8f, .7f, -.3f}, .43f);
        Cut(p, {-.9f, .5f, -.5f}, .44f);
        Cut(p, {.3f, .3f, -1}, .33f);
        Cut(p, {-.5f, -.2f, -1}, .34f);
        Cut(p, {.9f, -.3f, -.5f}, .42f);
        return t;
    }
    p.Egg(marble, {.06f, -.18f, 0}, {.30f, .20f, .21f});
    p.Limb(marble, {.25f, -.12f, 0}, {.42f, .08f, 0}, .12f, .025f).Melt(.08f);
    const V neck[] = {{-.17f, -.16f, 0}, {-.30f, -.02f, 0}, {-.23f, .14f, 0}, {-.12f, .25f, 0}, {-.15f, .36f, 0}};
    // Four pieces join five points. Each ends as thick as the next begins: the first goes from
    // .098 to .089, the second starts at .089, and the last ends at .062.
    for (int i = 0; i < 4; ++i) p.Limb(marble, neck[i], neck[i + 1], .098f - i * .009f, .089f - i * .009f).Melt(.03f);
    p.Egg(marble, {-.19f, .37f, 0}, {.105f, .085f, .085f}).Melt(.02f);
    // The beak gets its colour only when the swan is finished; until then it is bare marble.
    p.Limb(stage == 1 ? orange : marble, {-.28f, .36f, 0}, {-.38f, .31f, 0}, .045f, .022f);
    p.Ball(ink, {-.215f, .395f, -.075f}, .022f);
    // Three feathers, each lower and shorter than the one above: the tip moves from x .34, y .03
    // to x .26, y -.15.
    for (int i = 0; i < 3; ++i)  // the wing
        p.Limb(marble, {-.06f + i * .03f, -.10f - i * .05f, -.19f}, {.34f - i * .04f, .03f - i * .09f, -.13f}, .075f,
               .03f)
            .Melt(.005f);
    if (stage == 1) return t;
    // At stage 2 the finished swan still sits in rough stone: these two boxes hide its lower body
    // and its tail.
    p.Box(marbleRough, {.02f, -.24f, 0}, {.36f, .15f, .27f}, .02f, {0, 0, .05f});
    p.Box(marbleRough, {.25f, -.06f, .02f}, {.14f, .16f, .22f}, .02f, {0, .2f, -.12f});
    return t;
}
static Things Sculpture(int stage) {  // at first its outline is drawn on the block, to say what will come
    if (stage < 3) return {Swan(stage)};
    // Both have the pitch of Swan, so that the outline and the chisel stay in line with the block.
    // They are parts of their own, listed after it.
    Thing plan{.pitch = .2f, .shadow = .1f}, chisel{.pitch = .2f, .shadow = .5f};
    const std::vector<V> outline = {{-.27f, .17f, 0},  {-.19f, .24f, 0},  {-.10f, .20f, 0},  {-.11f, .10f, 0},
                                    {-.20f, -.02f, 0}, {-.20f, -.16f, 0}, {-.08f, -.25f, 0}, {.12f, -.25f, 0},
                                    {.23f, -.14f, 0},  {.26f, .02f, 0},   {.10f, -.06f, 0},  {-.06f, -.06f, 0}};
    Path(plan.body, azure, outline, .021f);
    chisel.body.Limb(coral, {.36f, .40f, 0}, {.22f, .23f, 0}, .068f, .055f);
    // The blade begins where the handle ends, at x .22, y .23, and widens towards its edge.
    chisel.body.Limb(steel, {.22f, .23f, 0}, {.10f, .09f, 0}, .036f, .046f);
    return {Swan(3), plan, chisel};
}

static Thing Amphora(int stage) {
    Thing t{.pitch = .25f};
    Body& p = t.body;
    p.Egg(clay, {0, -.12f, 0}, {.31f, .29f, .31f});
    p.Disc(clay, {0, -.39f, 0}, .17f, .05f, .03f);
    p.Disc(clay, {0, .17f, 0}, .16f, .10f, .03f).Melt(.05f);
    p.Ring(clay, {0, .26f, 0}, .175f, .045f);
    for (const float d : {-1.f, 1.f})
        Path(p, clay, {{d * .17f, .20f, 0}, {d * .34f, .17f, 0}, {d * .31f, -.02f, 0}}, .045f);
    // The bands lie mostly inside the belly, and just their outer edge shows. At y -.04 the belly
    // is .298 wide, while this ring reaches .285 + .042 = .327. Another belly needs other radii.
    p.Ring(teal, {0, -.04f, 0}, .285f, .042f);
    p.Ring(cream, {0, -.13f, 0}, .298f, .030f);
    p.Egg(sandGrain, {0, .28f, 0}, {.16f, .11f, .16f});
    // Stage 2 is the whole jar. Otherwise it gets a crack and a dark hole, from which the sand
    // runs down, widening, into a heap at the foot.
    if (stage == 2) return t;
    Crack(p, dark, {-.10f, .02f, -.33f}, .15f, .2f);
    p.Egg(dark, {.10f, -.17f, -.30f}, {.11f, .10f, .09f});
    p.Limb(sandGrain, {.10f, -.17f, -.33f}, {.15f, -.38f, -.36f}, .065f, .11f);
    p.Egg(sandGrain, {.13f, -.41f, -.30f}, {.31f, .075f, .20f}).Melt(.06f);
    return t;
}

// The functions here take the stage. Stone and Amphora know two looks, the others three.
static const Model models[] = {
    {"stone", Stone}, {"statue", Statue},       {"shell", Clam},
    {"conch", Conch}, {"sculpture", Sculpture}, {"amphora", Amphora},
};
