// What marks a cell: holes, springs and exits.
#include "board/models/Forms.h"

using namespace toys;

// ---- Holes and springs ----

// Pieces fall into the dark one and come out of the bright one.
static bool Swirl(V p) { return Fraction(std::atan2(p.z, p.x) / (2 * pi) * 3 - Length(p.x, p.z) * 4.2f) < .42f; }
static const Stuff depth = Make(0x5A3CA8, 0x2C1468, 0x0C0430, {.gloss = 0});
// Swirl has three arms, since its phase grows by 3 around the circle. That number must stay whole:
// where atan2 jumps from pi to -pi the phase leaps by exactly 3, so its fraction stays the same
// and no seam shows.
static const Stuff whirl = Make(0xA878F0, 0x6838C0, 0x2C1478, {.gloss = 0, .other = depth, .where = Swirl});
static const Stuff shine = Make(0xFFFFFF, 0xE8D8FF, 0xB89CFC, {.gloss = 0, .glow = .8f});
static const Stuff gush = Make(0xE0C8FF, 0xB48CFC, 0x7C4CDC, {.gloss = 0, .glow = .6f, .other = shine, .where = Swirl});
static Thing Hole(bool isExit) {
    Thing t{.pitch = .92f, .halo = isExit ? 0xD0B0FFu : 0};
    t.body.Disc(isExit ? gush : whirl, {0, -.02f, 0}, .40f, .03f, .01f);
    t.body.Ring(violet, {}, .40f, .062f);
    // The half step puts the first stud at 22.5 degrees and the next at 67.5, so none falls on an
    // axis. Their circle of .40 is the ring's own.
    for (int i = 0; i < 8; ++i) {
        const float a = (i + .5f) * pi / 4;
        t.body.Ball(isExit ? gold : steel, {std::cos(a) * .40f, .05f, std::sin(a) * .40f}, .034f);
    }
    return t;
}
static Thing Spring() {  // specials drop from it
    Thing t{.pitch = .70f};
    t.body.Disc(toffee, {0, -.03f, 0}, .38f, .05f, .02f);
    t.body.Disc(bulbOn, {0, 0, 0}, .34f, .04f, .02f);
    t.body.Ring(gold, {}, .40f, .062f);
    for (const float d : {-1.f, 1.f}) t.body.Ball(red, {d * .40f, .05f, 0}, .05f);
    return t;
}
static Thing Arrow(Stuff stuff) {  // downwards
    Thing t;
    // Both strokes end at x 0, y -.08 after starting at x -.17 and .17, which makes the V.
    for (const float d : {-1.f, 1.f}) t.body.Limb(stuff, {d * .17f, .09f, 0}, {0, -.08f, 0}, .062f, .072f).Melt(.02f);
    return t;
}

static const Model models[] = {
    {"hole_in", [] { return Hole(false); }},
    {"hole_out", [] { return Hole(true); }},
    {"spring", Spring},
    {"arrow", Arrow},
};
