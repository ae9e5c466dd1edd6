// What players collect, or bring down to the exits.
#include "board/models/Treasures.h"

#include "icons/models/Items.h"

using namespace toys;

// Models single treasures out of simple shapes. Each function starts a Thing, adds balls, limbs,
// discs and the like to its body, and returns it; the table at the end pairs names with these
// functions. Up is positive y and the eye is on the side of negative z, so whatever has to show in
// front gets a smaller z. Stuffs that build on others stand below them, since statics in a file
// are initialised from top to bottom.
static const Stuff cherryRed = Make(0xFF5A78, 0xD00840, 0x580034);
Thing toys::Cherries() {
    Thing t;
    Body& p = t.body;
    const V fork{.12f, .37f, 0};
    for (const float d : {-1.f, 1.f}) {
        // The left cherry comes out at (-.22, -.24, -.05), the right one at (.20, -.18, .05): the
        // left hangs lower and nearer.
        const V at{d * .21f - .01f, -.21f + d * .03f, d * .05f};
        p.Ball(cherryRed, at, .225f);
        // The dimple for the stem. This ball's centre lies just outside the cherry, so that only a
        // shallow bowl is taken away.
        p.Ball(cherryRed, at + V{d * .01f, .235f, -.06f}, .055f).Carve(.06f);
        const V bend = Mix(at + V{0, .19f, -.04f}, fork, .5f) + V{d * .05f, .02f, 0};
        // The stem starts .184 from the centre of a cherry of radius .225, just under the dimple,
        // so no gap shows.
        Path(p, vine, {at + V{0, .18f, -.04f}, bend, fork}, .027f);
    }
    Leaf(p, fork, .40f, pi - .12f);
    return t;
}
static float Scales(V p) {
    // Each sine is zero along parallel diagonals, so the product is small near either set of
    // lines. Those become the darker grooves, and the diamonds between them the scales.
    return std::fabs(std::sin((p.x + p.y) * 26)) * std::fabs(std::sin((p.x - p.y) * 26)) < .18f ? -.25f : .05f;
}
static const Stuff acornCap = Make(0xC89058, 0x8C5A30, 0x44240C, {.gloss = .2f, .blur = .2f, .pattern = Scales});
static const Stuff acornNut = Make(0xFFD080, 0xE08C2C, 0x84400C);
Thing toys::Acorn() {
    Thing t{.pitch = .12f};
    Body& p = t.body;
    p.Egg(acornNut, {0, -.08f, 0}, {.285f, .33f, .285f});
    p.Limb(acornNut, {0, -.36f, 0}, {0, -.43f, 0}, .05f, .02f).Melt(.05f);
    // The brim, at .36, stands out beyond the nut's .285.
    p.Disc(acornCap, {0, .13f, 0}, .36f, .10f, .095f);
    p.Egg(acornCap, {0, .19f, 0}, {.30f, .17f, .30f}).Melt(.05f);
    p.Limb(stalk, {0, .32f, 0}, {.07f, .43f, 0}, .045f, .04f);
    Leaf(p, {.05f, .36f, -.05f}, .30f, .35f);
    return t;
}
Thing toys::Key() {
    Thing t;
    Body& p = t.body;
    // The shaft points down to the right and the teeth up to the right, at a right angle to it.
    // The bow lies at the other end, up on the left.
    const V way = Way(-pi / 4), side = Way(pi / 4), bow = way * -.20f;
    p.Limb(brass, bow, way * .45f, .074f, .074f);
    for (const float at : {.30f, .43f}) p.Limb(brass, way * at, way * at + side * .15f, .062f, .062f);
    // Three rings a third of a turn apart; the first, at three quarters of pi, lies in line with
    // the shaft.
    for (int i = 0; i < 3; ++i) p.Ring(brass, bow + Way(pi * .75f + i * pi * 2 / 3) * .120f, .095f, .062f, facing);
    p.Ball(teal, bow + V{0, 0, -.03f}, .085f);
    return t;
}

static int Slice(V p) {  // about an axis that points up, left and at the eye
    const V axis = Unit({-.35f, .65f, -.68f}), u = Unit(Cross(axis, {0, 0, 1})), v = Cross(axis, u);
    // The cap is slice 6; on a ball of radius .41 it is about .2 in radius. Elsewhere the angle,
    // -pi to pi, is cut into slices 0 to 5.
    return Dot(p, axis) > .36f ? 6 : static_cast<int>(std::floor(std::atan2(Dot(p, u), Dot(p, v)) / (pi / 3) + 3));
}
static const Stuff ballBlue = Make(0x9CF4E4, 0x20A8C8, 0x0C4C78);
static const Stuff ballRed = Make(0xFF9C80, 0xFF4C48, 0x9C1040,
                                  {.other = ballBlue, .where = [](V p) { return Slice(p) == 2 || Slice(p) == 5; }});
// Three colours by nesting: slices 0 and 3 and the cap stay white, the others go to ballRed, which
// passes 2 and 5 on to ballBlue. Slice 4 thus ends up red.
static const Stuff ballWhite =
    Make(0xFFFFFF, 0xFFF4E4, 0xB89CB0, {.other = ballRed, .where = [](V p) { return Slice(p) % 3 != 0; }});
Thing toys::BeachBall() {
    Thing t;
    t.body.Ball(ballWhite, {}, .41f);
    return t;
}

static Thing Bear() {
    Thing t{.size = .98f};
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Ball(toffee, {d * .27f, .26f, .02f}, .135f);
        p.Ball(cream, {d * .265f, .255f, -.08f}, .085f);
    }
    p.Egg(toffee, {0, -.02f, 0}, {.40f, .36f, .30f});
    // Each layer reaches further to the front: the head to -.30, the muzzle to -.36, the nose to
    // -.395. Otherwise one would vanish inside another.
    p.Egg(cream, {0, -.13f, -.25f}, {.175f, .135f, .11f});
    p.Egg(ink, {0, -.07f, -.355f}, {.062f, .045f, .04f});
    Path(p, ink, {{-.065f, -.145f, -.355f}, {0, -.185f, -.36f}, {.065f, -.145f, -.355f}}, .017f);
    for (const float d : {-1.f, 1.f}) p.Egg(ink, {d * .16f, .04f, -.275f}, {.04f, .052f, .04f});
    return t;
}

static Thing Pineapple() {
    Thing t{.pitch = .1f, .size = 1.1f};
    Body& p = t.body;
    p.Egg(orange, {0, -.14f, 0}, {.25f, .30f, .25f});
    for (int row = 0; row < 5; ++row)
        for (int i = -2; i <= 2; ++i) {
            // Here r is the radius of the fruit at height y: at the top row, y = .07, it is .25
            // times the root of .51, about .18. Angles stay within 1.4, so the bumps cover the
            // front alone. The .1 keeps the root from a negative number if rows are added.
            const float y = -.35f + row * .105f, a = (i + (row & 1 ? .5f : 0)) * .56f,
                        r = .25f * std::sqrt(std::max(.1f, 1 - std::pow((y + .14f) / .30f, 2.f)));
            p.Ball(gold, {std::sin(a) * r, y, -std::cos(a) * r}, .062f).Melt(.008f);
        }
    for (int i = -2; i <= 2; ++i)
        p.Limb(leaf, {i * .04f, .12f, -.02f * std::abs(i)}, {i * .125f, .44f - .05f * i * i, -.02f}, .060f, .012f);
    for (const float d : {-1.f, 1.f}) p.Limb(leaf, {d * .03f, .12f, -.12f}, {d * .10f, .29f, -.18f}, .055f, .012f);
    return t;
}

static float Sides(V p) {
    // Twelve sectors of 30 degrees. Adding 12 before the remainder keeps the index from going
    // negative: the angle -pi gives 6, and so does pi.
    const int side = static_cast<int>(std::floor(std::atan2(p.y, p.x) / (pi / 6) + 12)) % 12;
    constexpr float tones[] = {.02f, .14f, .30f, .10f, .26f, .36f, .10f, -.12f, -.26f, -.10f, -.30f, -.12f};
    // The table is cut at -.20, so this threshold lies just behind it.
    const bool table = p.z < -.199f;
    return table ? (p.x - p.y * .5f < -.02f ? .24f : .02f) : tones[side];
}
static const Stuff diamondStone = Make(0xFFD8F8, 0xFF3CB0, 0x900878, {.gloss = .3f, .blur = .2f, .pattern = Sides});
static Thing Diamond() {  // seen from above, with a broad table: the gem of the purse is seen from the side
    Thing t{.halo = 0xFFC0F0};
    Body& p = t.body;
    // Just a block to cut from: at .75 it is large enough for the cuts to leave nothing round.
    p.Ball(diamondStone, {}, .75f);
    Cut(p, {0, 0, -1}, .20f);
    Cut(p, {0, 0, 1}, .1f);
    for (int i = 0; i < 6; ++i) {
        const V side = Way(pi / 6 + i * pi / 3);
        Cut(p, side, .37f);
        // The slanting facet runs from the side, .37 out at a depth of about -.10, up to the
        // table, which it meets .24 out at -.20.
        Cut(p, side * .62f + V{0, 0, -.78f}, .305f);
    }
    return t;
}

// The same as in the purse.
static Thing BrightGem() {
    Thing t = Gem();
    t.halo = 0xC8F4FF, t.size = .97f;
    return t;
}

static Thing Balloon() {
    Thing t;
    Body& p = t.body;
    // A point of the string by its number, so each limb starts exactly where the last one ended.
    const auto string = [](int i) { return V{.02f + .035f * std::sin(i * 1.1f), -.30f - i * .032f, 0}; };
    for (int i = 0; i < 6; ++i) p.Limb(cream, string(i), string(i + 1), .017f, .017f);
    p.Limb(pink, {0, .12f, 0}, {.015f, -.18f, 0}, .33f, .10f);
    p.Cone(pink, {.018f, -.295f, 0}, .06f, .035f, .02f, .012f);
    return t;
}

static Thing Fork() {  // some pieces carry one for the cake
    Thing t;
    const V way = Way(pi * .75f), side = Way(pi / 4);
    t.body.Limb(steel, way * -.20f, way * .08f, .060f, .060f);
    t.body.Limb(steel, way * .10f - side * .12f, way * .10f + side * .12f, .075f, .075f).Melt(.03f);
    for (const float d : {-1.f, 0.f, 1.f})
        t.body.Limb(steel, way * .12f + side * (d * .135f), way * .42f + side * (d * .145f), .052f, .044f).Melt(.01f);
    // The handle overlaps the neck from -.20 to -.14, so they hold together.
    t.body.Limb(coral, way * -.44f, way * -.14f, .105f, .080f);
    return t;
}

static const Model models[] = {
    {"fork", Fork},         {"diamond", Diamond}, {"gem", BrightGem}, {"balloon", Balloon}, {"beach_ball", BeachBall},
    {"cherries", Cherries}, {"acorn", Acorn},     {"key", Key},       {"bear", Bear},       {"pineapple", Pineapple},
};
