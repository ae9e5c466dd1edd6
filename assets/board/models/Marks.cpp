// What marks a cell: holes, springs and exits, and the covers of areas that open later.
#include "board/models/Forms.h"

using namespace toys;

// ---- Holes and springs ----

// Pieces fall into the dark one and come out of the bright one.
static bool Swirl(V p) { return Fraction(std::atan2(p.z, p.x) / (2 * pi) * 3 - Length(p.x, p.z) * 4.2f) < .42f; }
static const Stuff depth = Make(0x5A3CA8, 0x2C1468, 0x0C0430, {.gloss = 0});
static const Stuff whirl = Make(0xA878F0, 0x6838C0, 0x2C1478, {.gloss = 0, .other = depth, .where = Swirl});
static const Stuff shine = Make(0xFFFFFF, 0xE8D8FF, 0xB89CFC, {.gloss = 0, .glow = .8f});
static const Stuff gush = Make(0xE0C8FF, 0xB48CFC, 0x7C4CDC, {.gloss = 0, .glow = .6f, .other = shine, .where = Swirl});
static Thing Hole(bool isExit) {
    Thing t{.pitch = .92f, .halo = isExit ? 0xD0B0FFu : 0};
    t.body.Disc(isExit ? gush : whirl, {0, -.02f, 0}, .40f, .03f, .01f);
    t.body.Ring(violet, {}, .40f, .062f);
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
    for (const float d : {-1.f, 1.f}) t.body.Limb(stuff, {d * .17f, .09f, 0}, {0, -.08f, 0}, .062f, .072f).Melt(.02f);
    return t;
}

// ---- Covers of areas ----

// An area is wrapped in paper, with a golden frame. Tiles: 0 upper left, 1 lower left, 2 upper right, 3 lower right,
// 4 left, 5 top, 6 bottom, 7 right, 8 within.
struct Sides {
    bool left, right, top, bottom;
    explicit Sides(int tile)
        : left(tile == 0 || tile == 1 || tile == 4),
          right(tile == 2 || tile == 3 || tile == 7),
          top(tile == 0 || tile == 2 || tile == 5),
          bottom(tile == 1 || tile == 3 || tile == 6) {}
    // How far a place lies within the area, in cells; the corners are round.
    float Within(float x, float y) const {
        constexpr float round = .16f;
        const float a = std::min(left ? x : 1, right ? 1 - x : 1), b = std::min(top ? 1 - y : 1, bottom ? y : 1);
        return a < round && b < round ? round - Length(round - a, round - b) : std::min(a, b);
    }
};
static Painting Paper(int tile) {
    return {128, 128, [sides = Sides(tile)](float x, float y) -> Pixel {
                x /= 128, y /= 128;
                const float within = sides.Within(x, y) - .03f;
                if (within < 0) return {};
                const float stripe = Smooth(.23f, .25f, std::fabs(Fraction((x + y) * 2) - .5f));
                V c = Mix(Colour(0xD478E8), Colour(0xBC5CDC), stripe);
                for (const V& at : {V{.25f, .25f, 0}, V{.75f, .75f, 0}}) {  // stars between the stripes
                    const V away = V{x, y, 0} - at;
                    const float far = .055f + .022f * std::cos(5 * std::atan2(away.x, away.y));
                    c = Mix(c, Colour(0xFFE488), Smooth(far + .008f, far - .008f, Length(away)));
                }
                return Cover(c * (1 - .35f * Smooth(.16f, .04f, within)) * (1.04f - .08f * y));
            }};
}
static Painting Frame(int tile) {
    return {128, 128, [sides = Sides(tile)](float x, float y) -> Pixel {
                x /= 128, y /= 128;
                constexpr float step = .004f, wide = .085f;
                const float within = sides.Within(x, y) - .012f;
                if (within < 0 || within > wide)
                    return Cover({}, .30f * Smooth(wide + .05f, wide, within) * (within > 0));
                const V out{sides.Within(x - step, y) - sides.Within(x + step, y),
                            sides.Within(x, y - step) - sides.Within(x, y + step), 0};
                const float across = within / wide * 2 - 1;  // -1 at the outer edge; the frame is round
                const V n = Unit(out) * -across + V{0, 0, -std::sqrt(std::max(0.f, 1 - across * across))};
                const float tone = Clamp(.5f + .5f * Dot(n, Unit({-.5f, .75f, -.8f})));
                const V c = tone < .5f ? Mix(Colour(0xA8540C), Colour(0xFFB420), tone * 2)
                                       : Mix(Colour(0xFFB420), Colour(0xFFF0A0), tone * 2 - 1);
                return Cover(Mix(c, {1, 1, 1}, Smooth(.95f, .99f, tone)));
            }};
}
static Thing Bow() {  // at the sides of the frame
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Limb(coral, {0, -.02f, .03f}, {d * .12f, -.20f, .03f}, .030f, .052f).Deep(.5f);
        p.Limb(coral, {0, 0, 0}, {d * .17f, .045f, 0}, .030f, .088f).Deep(.7f);
        p.Egg(coral, {d * .18f, .045f, -.07f}, {.045f, .035f, .03f}).Carve(.03f);
    }
    p.Ball(coral, {0, 0, -.03f}, .062f);
    return t;
}

static const Model models[] = {
    {"hole_in", [] { return Hole(false); }},
    {"hole_out", [] { return Hole(true); }},
    {"spring", Spring},
    {"arrow", Arrow},
    {"area_paper", Paper},
    {"area_frame", Frame},
    {"bow", Bow},
};
