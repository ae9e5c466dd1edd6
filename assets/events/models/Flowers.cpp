// What grows with the levels that players win: flowers in pots, a snowman, a heap of treasure. Growth is 0 to 10.
#include "board/models/Forms.h"

using namespace toys;

// Builds things that change with a growth from 0 to 10. Each builder compares growth with
// thresholds to decide which parts are there, and Grown turns a stretch of it into a share from 0
// to 1 that sizes them. Nothing is remembered between calls: every stage is built afresh from the
// number. For what grows, the table at the end hands Icon both the stage asked for and the one at
// 10.
static const struct Sort {
    Stuff pot, petal, heart;
    int petals;
    float wide, far;  // a petal, and how far out it lies
} sorts[] = {{coral, white, gold, 9, .085f, .21f},
             {teal, pink, gold, 5, .125f, .17f},
             {violet, gold, walnut, 12, .062f, .235f},
             {sapphire, apple, gold, 6, .115f, .18f},
             {gold, violet, gold, 7, .10f, .19f}};

// The share of the way between two stages, held at 0 before and 1 after: Grown(4, 3, 6) is a
// third. The two stages must differ, since their distance is the divisor.
static float Grown(int growth, int from, int to) {
    return std::clamp(static_cast<float>(growth - from) / (to - from), 0.f, 1.f);
}

static void Bloom(Body& p, const Sort& sort, V at, float open) {
    const float size = .55f + .45f * open;
    for (int i = 0; i < sort.petals; ++i) {
        // The first petal points straight up. Odd ones lie .025 further back, so neighbours
        // overlap in layers; with an odd number of petals the last and the first share the front
        // layer.
        const V way = Way(pi / 2 + i * 2 * pi / sort.petals), behind{0, 0, i & 1 ? .025f : 0};
        p.Limb(sort.petal, at + way * (sort.far * size) + behind, at + way * (.07f * size) + behind, sort.wide * size,
               sort.wide * .5f * size)
            .Deep(.5f);
    }
    const float heart = .5f + .5f * open;
    p.Egg(sort.heart, at + V{0, 0, -.05f}, V{.105f, .105f, .07f} * heart);
}

static Things Flower(int number, int growth) {
    const Sort& sort = Nth(sorts, number);
    // Pot and plant are separate things with the same pitch; change one pitch and the stem no
    // longer stands in its pot.
    Thing pot{.pitch = .22f}, plant{.pitch = .22f, .shadow = .3f};
    Body& c = pot.body;
    c.Cone(sort.pot, {0, -.345f, 0}, .145f, .125f, .20f, .04f);
    c.Disc(sort.pot, {0, -.225f, 0}, .235f, .045f, .035f);
    c.Disc(dark, {0, -.18f, 0}, .19f, .02f, .01f);
    Body& p = plant.body;
    // The tip climbs from -.10 to .20 at growth 7 and stays there. The lean sways with each level
    // by at most .015.
    const float stem = Grown(growth, 0, 7), high = -.17f + .07f + .30f * stem, lean = .015f * std::sin(growth * 1.3f);
    // Without this, a stem would show before anything has sprouted, since its tip starts at -.10,
    // above its foot at -.19.
    if (growth == 0) return {pot};
    p.Limb(leaf, {0, -.19f, 0}, {lean, high, 0}, .030f, .026f);
    const int leaves = growth < 3 ? 1 : growth < 6 ? 2 : 3;
    for (int i = 0; i < leaves; ++i) {
        const float length = (.15f + .17f * stem) * (1 - .18f * i), up = -.14f + i * .115f;
        // No leaves above the tip of the stem. It is close at growth 3: the second pair sits at
        // -.025 and the limit is about -.001.
        if (up > high - .03f) break;
        Leaf(p, {0, up, -.06f}, length, .50f + .1f * i);
        Leaf(p, {0, up + .01f, -.06f}, length, pi - .50f - .1f * i);
    }
    const V top{lean, high + .02f, -.08f};
    if (growth >= 7) {
        Bloom(p, sort, top + V{0, .05f, -.02f}, Grown(growth, 7, 10));
    } else if (growth >= 4) {
        // The bud shows at 4, 5 and 6, with shares of a third, two thirds and 1. Growth below 4
        // has leaves only, and from 7 on the bloom takes its place.
        const float bud = Grown(growth, 3, 6);
        p.Limb(sort.petal, top, top + V{0, .08f + .06f * bud, 0}, .05f + .04f * bud, .02f);
        for (const float d : {-1.f, 0.f, 1.f})
            p.Limb(leaf, top + V{d * .03f, -.02f, -.03f}, top + V{d * .065f, .055f, -.05f}, .035f, .01f);
    }
    return {pot, plant};
}

// Balls first, then what makes it look at you.
static Things Snowman(int growth) {
    Thing t{.pitch = .12f};
    Body& p = t.body;
    const auto ball = [&](float y, float radius, float part) {
        // A young ball is smaller and sits lower, so it swells out of what lies beneath and
        // doesn't float above it. At share 0 there is none, though the formula would still give
        // .45 of the radius.
        if (part > 0) p.Ball(frost, {0, y - radius * (1 - part), 0}, radius * (.45f + .55f * part));
    };
    p.Egg(frost, {0, -.44f, 0}, {.34f, .115f, .24f});
    // Takes away all below -.44, the middle of the heap, which leaves it flat on the ground.
    p.Box(nullptr, {0, -.94f, 0}, {1, .5f, 1}, .01f).Carve();
    // Counting from -1 gives a quarter at growth 0, so there is a first ball from the start. The
    // next two each begin where the one before is done, at 3 and at 5.
    ball(-.22f, .215f, Grown(growth, -1, 3));
    ball(.06f, .160f, Grown(growth, 3, 5));
    ball(.27f, .125f, Grown(growth, 5, 7));
    if (growth >= 8) {
        for (const float d : {-1.f, 1.f}) {
            p.Limb(walnut, {d * .13f, .09f, 0}, {d * .34f, .21f, -.02f}, .018f, .012f);
            p.Limb(walnut, {d * .28f, .175f, -.01f}, {d * .33f, .13f, -.02f}, .012f, .008f);
            p.Ball(ink, {d * .045f, .30f, -.113f}, .018f);
        }
        for (const float y : {.10f, .02f}) p.Ball(ink, {0, y, -.155f}, .018f);
        p.Limb(orange, {0, .265f, -.11f}, {.02f, .255f, -.24f}, .025f, .006f);
    }
    if (growth >= 9) {
        p.Ring(red, {0, .175f, 0}, .105f, .036f);
        p.Limb(red, {.07f, .165f, -.10f}, {.11f, .03f, -.15f}, .036f, .032f);
    }
    if (growth >= 10) {
        p.Disc(sapphire, {0, .375f, 0}, .145f, .018f, .015f);
        p.Cone(sapphire, {0, .44f, 0}, .092f, .06f, .082f, .02f);
        p.Disc(gold, {0, .402f, 0}, .096f, .018f, .01f);
    }
    return {t};
}

// Coins pile up, then jewels, at last a crown.
static Things Trove(int growth) {
    Thing t{.pitch = .35f};
    Body& p = t.body;
    // The heap is full-sized at 8; the last two levels add coins and the crown.
    const float high = .05f + .28f * Grown(growth, 0, 8), wide = .24f + .17f * Grown(growth, 0, 8), foot = -.30f;
    if (growth > 0) {
        p.Egg(gold, {0, foot, 0}, {wide * .9f, high, wide * .8f});
        p.Box(nullptr, {0, foot - .5f, 0}, {1, .5f, 1}, .01f).Carve();
    }
    p.Egg(sponge, {0, foot - .02f, 0}, {.46f, .05f, .36f});
    // Four coins a level, yet three at growth 0, where there is no heap under them.
    const int coins = std::max(growth * 4, 3);
    for (int i = 0; i < coins; ++i) {  // as evenly as the seeds of a sunflower
        // The root gives each coin the same area; without it they would crowd in the middle.
        const float far = std::sqrt((i + .5f) / coins), turn = i * 2.4f;
        // The height follows a dome that is still at about .45 of its top at the rim, where far
        // nears 1.
        const V at{std::cos(turn) * far * wide, foot + high * std::sqrt(std::max(1 - far * far * .8f, 0.f)),
                   std::sin(turn) * far * wide * .85f};
        p.Disc(i % 5 == 4 ? brass : gold, at, .062f, .014f, .012f,
               {std::sin(turn * 3) * .5f, 0, -std::cos(turn) * far * .9f});
    }
    const struct {
        int from;
        Stuff stuff;
        V at;
    } jewels[] = {{4, apple, {-.20f, .02f, -.24f}},
                  {5, sapphire, {.22f, -.01f, -.25f}},
                  {6, clover, {.02f, .05f, -.30f}},
                  {7, grape, {.30f, -.10f, -.18f}},
                  {8, pearl, {-.31f, -.11f, -.17f}}};
    // Jewels rise with the heap, while their x and z stay put: apple lies at about -.18 at growth
    // 4 and at -.11 from 8 on.
    for (const auto& jewel : jewels)
        if (growth >= jewel.from)
            p.Cone(jewel.stuff, {jewel.at.x, foot + high * .55f + jewel.at.y * .6f, jewel.at.z}, .02f, .05f, .06f,
                   .01f);
    if (growth < 10) return {t};
    const V crown{0, foot + high + .10f, -.02f};
    p.Disc(gold, crown, .15f, .045f, .02f);
    for (int i = 0; i < 7; ++i) {
        // Starts at the front, so one point of the crown faces the eye.
        const float turn = i * 2 * pi / 7 - pi / 2;
        const V at = crown + V{std::cos(turn) * .135f, .03f, std::sin(turn) * .135f};
        p.Limb(gold, at, at + V{std::cos(turn) * .03f, .11f, std::sin(turn) * .03f}, .03f, .012f);
        p.Ball(i & 1 ? apple : sapphire, at + V{std::cos(turn) * .035f, .13f, std::sin(turn) * .035f}, .022f);
    }
    return {t};
}

static Thing WateringCan() {
    Thing t{.pitch = .18f};
    Body& p = t.body;
    p.Cone(teal, {.08f, -.10f, 0}, .235f, .20f, .20f, .05f);
    p.Disc(enamel, {.08f, -.275f, 0}, .245f, .035f, .03f);
    p.Disc(enamel, {.08f, .105f, 0}, .215f, .03f, .025f);
    p.Disc(dark, {.08f, .125f, 0}, .165f, .02f, .01f);
    p.Limb(teal, {-.08f, -.18f, 0}, {-.385f, .20f, 0}, .06f, .035f);
    p.Disc(gold, {-.405f, .225f, 0}, .095f, .03f, .02f, {0, 0, .68f});
    // The handle as a chain of points. It starts and ends within the can, so its ends don't show.
    const V grip[] = {{.26f, -.16f, 0}, {.43f, -.06f, 0}, {.42f, .16f, 0},
                      {.25f, .30f, 0},  {.04f, .31f, 0},  {-.03f, .14f, 0}};
    for (size_t i = 1; i < std::size(grip); ++i) p.Limb(gold, grip[i - 1], grip[i], .036f, .036f);
    return t;
}

static const Model models[] = {
    {"growing_snowman",
     [](int growth) {
         return Icon{Snowman(growth), Snowman(10)};
     }},
    {"growing_trove",
     [](int growth) {
         return Icon{Trove(growth), Trove(10)};
     }},
    {"watering_can", [] { return Icon{{WateringCan()}}; }},
    {"potted_flower",
     [](int number, int growth) {
         // Both take the same number, so the two stages are of the same sort of flower.
         return Icon{Flower(number, growth), Flower(number, 10)};
     }},
};
