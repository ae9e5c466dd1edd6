// The title: the end of Dwellwick Lane on a bright morning, and somebody who has just arrived. Its middle 1364 x 768
// units are the same in every shape of screen. The name is a picture of its own, so that it can drop in.
#include "start/models/Lane.h"

using namespace rooms;

// ---- The logo ----
// A letter is a few strokes, and a stroke a row of flat buttons so close that nobody sees them: x, y and half its
// width. Small letters are 1 high.
using Stroke = std::vector<V>;
struct Letter {
    float wide;  // until the next one begins
    std::vector<Stroke> strokes;
    float lean = 0, lift = 0;  // none of them stands quite straight
};
static Stroke Arc(V middle, V radius, float from, float to, float thick) {  // degrees, counter-clockwise from the right
    Stroke s;
    for (int i = 0; i <= 40; ++i) {
        const float a = Mix(from, to, i / 40.f) * .0174533f;
        s.push_back({middle.x + radius.x * std::cos(a), middle.y + radius.y * std::sin(a), thick});
    }
    return s;
}
static std::vector<V> Buttons(const Stroke& s) {
    std::vector<V> out{s[0]};
    for (size_t i = 1; i < s.size(); ++i) {
        const V way = s[i] - s[i - 1];
        const int n = std::max(1, static_cast<int>(Length(way.x, way.y) / .05f));
        for (int k = 1; k <= n; ++k) out.push_back(s[i - 1] + way * (static_cast<float>(k) / n));
    }
    return out;
}
static std::vector<Letter> Name() {
    constexpr float t = .175f;
    Stroke bowl = Arc({.36f, .775f}, {.50f, .60f}, 90, -90, t);
    bowl.insert(bowl.begin(), {.0f, 1.375f, t}), bowl.push_back({0, .175f, t});
    const Letter w{1.30f,
                   {{{0, .83f, t}, {.23f, .18f, t}},
                    {{.23f, .18f, t}, {.475f, .74f, t * .92f}},
                    {{.475f, .74f, t * .92f}, {.72f, .18f, t}},
                    {{.72f, .18f, t}, {.95f, .83f, t}}}};
    const Letter l{.46f, {{{0, 1.36f, t}, {0, .175f, t}}}};
    Stroke e = Arc({.38f, .50f}, {.37f, .34f}, 8, 318, t * .95f);
    e.insert(e.begin(), {.03f, .46f, .085f}), e[1].z = .10f;
    std::vector<Letter> name{{1.245f, {{{0, 1.375f, t}, {0, .175f, t}}, bowl}},
                             w,
                             {1.165f, {e}},
                             l,
                             l,
                             w,
                             {.455f, {{{0, .82f, t}, {0, .175f, t}}}},
                             {1.01f, {Arc({.37f, .50f}, {.37f, .335f}, 48, 312, t)}},
                             {1,
                              {{{0, 1.36f, t}, {0, .175f, t}},
                               {{.10f, .46f, t * .8f}, {.50f, .82f, t}},
                               {{.16f, .52f, t * .8f}, {.53f, .18f, t}}}}};
    name[3].wide = .50f, name[4].wide = .51f;
    const float leans[] = {.05f, -.035f, .04f, 0, 0, .03f, -.05f, .05f, -.045f},
                lifts[] = {.03f, -.03f, .03f, 0, 0, -.02f, .03f, -.03f, .02f};
    for (size_t i = 0; i < name.size(); ++i) name[i].lean = leans[i], name[i].lift = lifts[i];
    return name;
}
// The gable that makes a house of two letters.
static Piece LittleRoof(const Material& rim) {
    Piece p;
    const Material tile = Plain(0xF0604A, .06f, .22f), wall = Plain(0xFFF4D6, .04f, .3f);
    const float half = .60f, rise = .50f;
    for (int d = -1; d <= 1; d += 2) {
        const V up = Unit({-d * half, rise, 0}), out = Unit({d * rise, half, 0}),
                eaves{d * half * 1.10f, -rise * .10f, 0};
        for (int i = 0; i < 4; ++i) {  // tiles, each over the next lower one
            Material m = tile;
            m.colour = m.second = m.colour * (i & 1 ? 1.f : .90f);
            const V lie = Unit(up - out * .20f);
            Aim(p.Add(S::Box, eaves + up * (.11f + i * .215f) + out * .075f + V{0, 0, -.05f}, {.140f, .070f, .25f}, m,
                      .065f),
                lie, Unit(out - lie * Dot(out, lie)));
        }
        Aim(p.Add(S::Box, V{d * half * .5f, rise * .5f, .24f} + out * .07f, {.57f, .175f, .17f}, rim, .09f), up, out);
    }
    p.Add(S::Box, {.41f, .49f, .10f}, {.090f, .17f, .09f}, Plain(0xD97A58, .04f, .3f), .03f);
    p.Add(S::Box, {.41f, .65f, .10f}, {.125f, .045f, .12f}, wall, .03f);
    p.Add(S::Box, {.41f, .47f, .26f}, {.170f, .30f, .12f}, rim, .07f);
    p.Add(S::Box, {0, .15f, .12f}, {.38f, .12f, .10f}, wall, .03f);
    p.Add(S::Box, {0, .28f, .12f}, {.19f, .19f, .10f}, wall, .03f).Turn({0, 0, Quarter / 2}).Blend(.01f);
    p.Add(S::Disc, {0, .145f, .0f}, {.15f, .03f, .15f}, Glowing(0xFFAE40, 0xFFD878, 2.4f), .01f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, .145f, -.02f}, {.155f, .155f, .155f}, rim, .032f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {0, 0, -.02f}, {0, .29f, 0}, rim, .016f),
        p.Add(S::Rod, {-.145f, .145f, -.02f}, {.29f, 0, 0}, rim, .016f);
    return p;
}
// In units of a small letter's height, its foot at y = 0 and its middle at x = 0.
static std::vector<Piece> Logo() {
    const V foot = Colour(0xFFAE14), top = Colour(0xFFFBEE);
    const Material rim = Plain(0x6A3A26, .04f, .35f);
    std::vector<Piece> logo;
    const std::vector<Letter> name = Name();
    float all = -.35f;
    for (const Letter& l : name) all += l.wide;
    float x = -all / 2 + .05f;
    for (size_t i = 0; i < name.size(); ++i) {
        const Letter& letter = name[i];
        const float middle = x + letter.wide / 2 - .17f, bow = -.012f * middle * middle;  // the name is a gentle arch
        const V turn{0, 0, letter.lean - .024f * middle}, at{x, letter.lift + bow, 0};
        Piece face, back;
        for (const Stroke& s : letter.strokes)
            for (const V& b : Buttons(s)) {
                Material m = Plain(0, .07f, .20f);
                m.colour = m.second = Mix(foot, top, Smooth(-.05f, .90f, b.y));
                face.Add(S::Disc, {b.x, b.y, 0}, {b.z, .13f, b.z}, m, .07f).Turn({Quarter, 0, 0}).Puff(.035f);
                back.Add(S::Disc, {b.x, b.y, .22f}, {b.z + .085f, .20f, b.z + .085f}, rim, .05f).Turn({Quarter, 0, 0});
                if (face.solids.size() > 1) face.solids.back().Blend(.012f), back.solids.back().Blend(.002f);
            }
        V shine{9, -9};  // a touch of morning at the upper left of each
        for (const Stroke& s : letter.strokes)
            for (const V& b : s)
                if (b.z > .1f && b.y - b.x * .8f > shine.y - shine.x * .8f) shine = b;
        face.Add(S::Egg, {shine.x - .055f, shine.y + .050f, -.155f}, {.062f, .036f, .010f},
                 Glowing(0xFFFFFF, 0xFFFFFF, 4))
            .Turn({0, 0, .7f});
        logo.push_back(Placed(face, at, turn)), logo.push_back(Placed(back, at, turn));
        if (i == 0) {  // somebody is at home
            Piece window;
            window.Add(S::Box, {.40f, .775f, .04f}, {.34f, .45f, .05f}, Glowing(0xFFAE40, 0xFFD878, 2.4f), .01f);
            window.Add(S::Rod, {.42f, .3f, -.02f}, {0, .95f, 0}, rim, .036f);
            window.Add(S::Rod, {.1f, .775f, -.02f}, {.65f, 0, 0}, rim, .036f);
            logo.push_back(Placed(window, at, turn));
        }
        if (i == 3) logo.push_back(Placed(LittleRoof(rim), at + V{letter.wide / 2, 1.40f}, {0, 0, -.024f * middle}));
        if (i == 6)
            logo.push_back(
                Placed(MapleLeaf(Plain(0xF0603C, .05f, .25f)), at + V{.0f, 1.16f, -.05f}, {0, 0, -.25f}, 1.0f));
        x += letter.wide;
    }
    return logo;
}
static View NameOfTheGame() {
    Scene s;
    s.eye = {0, -2.5f, -26}, s.metre = 81, s.level = 0;
    s.above = {1.25f, 1.22f, 1.18f}, s.below = {.90f, .76f, .62f};
    s.lights = {{{-22, 30, -34}, V{1.0f, .93f, .80f} * 2.7f, 2}};
    s.pieces = Logo();
    return {.scene = s, .frame = {.left = -376, .top = -376, .width = 752, .height = 236}, .isClear = true};
}

// ---- The lane ----
static Scene Summer() { return Arrive({LeafyTree, {Amber, Deep, Green}, true, true}); }
// The same place a few months later, when everything lies under snow but the lane and the houses.
static Scene Winter() {
    const V snow = Colour(0xE4EEFA), shade = Colour(0xBCD0EA);
    Scene s = Arrive({LeafyTree, {Amber, Deep, Green}, false});
    s.sky = {.46f, .66f, 1.0f}, s.above = {.46f, .55f, .70f}, s.below = {.32f, .34f, .40f};
    for (Piece& piece : s.pieces)
        for (Solid& solid : piece.solids) {
            Material& m = solid.material;
            const bool isRoof =
                !m.pattern && m.glow == 0 && m.thin == 0 && m.colour.x > 4 * m.colour.z && m.gloss < .045f;
            if (m.pattern == LaneMap) m.colour = shade;
            if (m.pattern == Meadow || m.pattern == Rows) m.colour = shade, m.second = snow;
            if (m.pattern == Foliage || (m.thin > 0 && m.thin < .03f) || isRoof)
                m.colour = Mix(m.colour, shade, .82f), m.second = Mix(m.second, snow, .90f);
        }
    return s;
}

// Alone, while the first picture is shown.
static View Biscuit() {
    Scene s;
    s.eye = {0, 1.1f, -8}, s.metre = 400, s.level = -275;
    s.above = {1.05f, 1.02f, .98f}, s.below = {.80f, .62f, .48f};
    s.lights = {{{-7, 9, -10}, V{1.0f, .93f, .80f} * 2.2f, 1}};
    s.pieces = {BiscuitSits()};
    return {.scene = s, .frame = {.left = -170, .top = -170, .width = 340, .height = 340}, .isClear = true};
}

static View SummerTitle() { return Title(Summer()); }
static View WinterTitle() { return Title(Winter()); }

static const Model models[] = {
    {"title", SummerTitle}, {"winter_title", WinterTitle}, {"logo", NameOfTheGame}, {"biscuit", Biscuit}};
