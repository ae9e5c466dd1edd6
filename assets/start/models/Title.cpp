// The title: the end of Dwellwick Lane on a bright morning, and somebody who has just arrived. Its middle 1364 x 768
// units are the same in every shape of screen. The name is a picture of its own, so that it can drop in.
#include "home/models/Dog.h"
#include "start/models/Outdoors.h"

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
static Piece MapleLeaf(const Material& m) {  // half a unit high, flat, with its stalk down
    Piece p;
    const auto lobe = [&](float turn, float at, float half, float wide) {
        Aim(p.Add(S::Leaf, {std::sin(turn) * at, std::cos(turn) * at, 0}, {half, .055f, wide}, m, .035f),
            {std::sin(turn), std::cos(turn), 0}, {0, 0, -1})
            .Blend(p.solids.size() > 1 ? .02f : 0);
    };
    lobe(0, .22f, .27f, .15f);
    for (int d = -1; d <= 1; d += 2) {
        lobe(d * 1.0f, .17f, .26f, .13f), lobe(d * 2.0f, .10f, .17f, .09f);
        lobe(d * .42f, .20f, .17f, .07f), lobe(d * 1.45f, .17f, .15f, .07f);  // teeth
    }
    p.Add(S::Rod, {0, .02f, 0}, {.05f, -.20f, 0}, m, .028f).Blend(.02f);
    return p;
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

// ---- Who arrives ----
static Piece Suitcase() {
    Piece p;
    const Material leather = Plain(0xB9713F, .06f, .3f), corner = Plain(0x7A4426, .06f, .3f);
    p.Add(S::Box, {0, .20f, 0}, {.27f, .19f, .085f}, leather, .05f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .15f, .20f, 0}, {.022f, .197f, .092f}, corner, .02f);
        p.Add(S::Egg, {d * .15f, .26f, -.095f}, {.030f, .022f, .012f}, Brass),
            p.Add(S::Egg, {d * .15f, .26f, .095f}, {.030f, .022f, .012f}, Brass);
        for (int up = -1; up <= 1; up += 2)
            p.Add(S::Egg, {d * .235f, .20f + up * .155f, 0}, {.052f, .052f, .096f}, corner);
    }
    Pipe(p, {{-.07f, .385f, 0}, {-.055f, .44f, 0}, {.055f, .44f, 0}, {.07f, .385f, 0}}, .016f, corner);
    for (int z = -1; z <= 1; z += 2) {  // where it has been
        p.Add(S::Disc, {.02f, .19f, z * .086f}, {.060f, .006f, .060f}, Plain(0x58B8C8), .004f).Turn({Quarter, 0, 0});
        p.Add(S::Box, {-.07f, .11f, z * .086f}, {.045f, .030f, .006f}, Plain(0xFFE08A), .004f).Turn({0, 0, .2f});
    }
    return p;
}
// The player, as in the stories, but for the face: this is seen from behind.
static Piece Arrival() {
    Piece p;
    const Material skin = Plain(0xF6C6AC, .03f), hair = Plain(0x9A5230, .07f, .28f), denim = Cloth(0x5E8FE0, 0x4A76C6),
                   wool = Cloth(0xFF8A74, 0xF2705E, Knit), scarf = Plain(0xFFB436, .03f), shoe = Plain(0xFFF3E6, .04f),
                   sole = Plain(0xF2937E, .03f), seam = Plain(0xF7D58C, 0);
    for (int d = -1; d <= 1; d += 2) {  // a step
        const float z = d * -.09f, up = d < 0 ? .05f : 0;
        p.Add(S::Rod, {d * .075f, .33f, 0}, {d * .012f, -.20f, z * .9f}, denim, .082f).Tip(.068f);
        p.Add(S::Rod, {d * .087f, .125f + up * .4f, z * .95f}, {0, -.02f, 0}, denim, .074f).Blend(.01f);
        p.Add(S::Egg, {d * .088f, .060f + up, z - .03f}, {.062f, .052f, .098f}, shoe).Turn({d < 0 ? -.35f : 0, 0, 0});
        p.Add(S::Egg, {d * .088f, .028f + up, z - .03f}, {.066f, .028f, .102f}, sole).Turn({d < 0 ? -.35f : 0, 0, 0});
    }
    p.Add(S::Egg, {0, .58f, 0}, {.135f, .20f, .110f}, wool);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .115f, .69f, 0}, All(.066f), wool).Blend(.05f);
    p.Add(S::Egg, {0, .36f, .005f}, {.150f, .110f, .128f}, denim);
    p.Add(S::Egg, {0, .47f, .005f}, {.141f, .125f, .120f}, denim).Blend(.06f);
    for (int d = -1; d <= 1; d += 2) {  // braces cross on the back
        Pipe(p,
             {{d * .045f, .57f, .108f},
              {d * -.020f, .65f, .112f},
              {d * -.090f, .735f, .055f},
              {d * -.095f, .74f, -.04f}},
             .018f, denim);
        p.Add(S::Box, {d * .062f, .40f, .128f}, {.043f, .042f, .010f}, denim, .009f).Turn({.12f, d * .35f, 0});
        p.Add(S::Box, {d * .062f, .434f, .134f}, {.043f, .005f, .009f}, seam, .003f).Turn({.12f, d * .35f, 0});
    }
    // The arm with the suitcase is straight, the other one points to the house.
    Pipe(p, {{-.155f, .70f, 0}, {-.235f, .57f, .01f}, {-.255f, .45f, 0}}, .056f, wool, .050f);
    p.Add(S::Egg, {-.258f, .395f, -.005f}, {.040f, .050f, .042f}, skin);
    Put(p, Suitcase(), {-.300f, -.075f, -.005f}, {0, Quarter - .62f, .03f}, 1.08f);
    Pipe(p, {{.150f, .70f, 0}, {.265f, .70f, -.06f}, {.335f, .81f, -.11f}}, .056f, wool, .048f);
    p.Add(S::Egg, {.362f, .868f, -.13f}, {.042f, .050f, .034f}, skin).Turn({0, 0, -.4f});
    for (int i = -1; i <= 1; ++i)
        p.Add(S::Rod, {.372f + i * .018f, .895f, -.135f}, {.016f + i * .016f, .042f, -.004f}, skin, .014f).Blend(.01f);
    p.Add(S::Rod, {0, .70f, 0}, {0, .14f, 0}, skin, .055f);
    p.Add(S::Ring, {0, .755f, 0}, All(.062f), wool, .026f);
    // Head and hair
    Piece h;
    h.Add(S::Egg, {0, 0, 0}, {.225f, .215f, .225f}, skin);
    h.Add(S::Egg, {0, -.09f, -.045f}, {.185f, .140f, .170f}, skin).Blend(.05f);
    h.Add(S::Egg, {0, -.065f, -.225f}, {.026f, .022f, .030f}, skin).Blend(.015f);
    for (int d = -1; d <= 1; d += 2)
        h.Add(S::Egg, {d * .128f, -.10f, -.165f}, {.048f, .036f, .030f}, Plain(0xF9B4A0, 0)).Blend(.03f);
    for (int d = -1; d <= 1; d += 2) {
        h.Add(S::Egg, {d * .105f, -.012f, -.192f}, {.026f, .040f, .016f}, Dark).Turn({0, d * -.5f, 0});
        h.Add(S::Egg, {d * .100f, .002f, -.208f}, All(.009f), Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
        h.Add(S::Rod, {d * .070f, .075f, -.205f}, {d * .065f, -.006f, .030f}, hair, .009f);
    }
    h.Add(S::Egg, {0, .045f, .040f}, {.252f, .235f, .245f}, hair);
    for (int i = -7; i <= 7; ++i) {  // locks from the crown down, turned in at the neck
        const float a = i * .245f, x = std::sin(a), z = std::cos(a);
        Pipe(h,
             {{x * .155f, .165f, .03f + z * .150f},
              {x * .248f, .02f, .03f + z * .232f},
              {x * .262f, -.13f, .025f + z * .235f},
              {x * .215f, -.215f, .02f + z * .185f}},
             .052f, hair, .034f);
        for (size_t k = h.solids.size() - 15; k < h.solids.size(); ++k) h.solids[k].Blend(.016f);
    }
    const V lean{-.30f, 0, 0};
    Piece band;
    band.Add(S::Ring, {}, {.262f, .262f, .262f}, scarf, .040f).Turn({Quarter, 0, 0});
    for (int i = -6; i <= 6; ++i)
        for (int d = -1; d <= 1; d += 2)
            band.Add(S::Egg, {std::sin(i * .26f + d * .06f) * .296f, std::cos(i * .26f + d * .06f) * .296f, d * .018f},
                     All(.0105f), Plain(0xFFF3CF, 0));
    band.Add(S::Egg, {0, .310f, 0}, {.045f, .036f, .042f}, scarf);
    for (int d = -1; d <= 1; d += 2)
        band.Add(S::Egg, {d * .075f, .335f, .01f}, {.068f, .036f, .040f}, scarf).Turn({0, 0, d * .22f}).Blend(.02f);
    Put(h, band, {0, .028f, .020f}, lean);
    Put(p, h, {0, 1.03f, 0}, {.10f, -.62f, 0});  // looks at the house, and has an eye on the dog
    return p;
}
// Biscuit, who runs ahead to the left and looks back.
static Piece Runner() {
    Piece p;
    p.Add(S::Egg, {.12f, .27f, 0}, {.165f, .150f, .145f}, Coat);
    p.Add(S::Egg, {-.08f, .27f, 0}, {.190f, .140f, .135f}, Coat).Blend(.06f);
    p.Add(S::Egg, {-.21f, .28f, 0}, {.105f, .140f, .125f}, Snow).Blend(.03f);
    p.Add(S::Egg, {.215f, .235f, 0}, {.075f, .095f, .105f}, Snow).Blend(.03f);
    for (int d = -1; d <= 1; d += 2) {
        const float out = d * .075f, step = d * .055f;
        p.Add(S::Rod, {-.17f, .19f, out}, {step - .03f, -.115f, 0}, Snow, .046f).Blend(.02f);
        p.Add(S::Egg, {-.215f + step, .040f, out}, {.055f, .034f, .044f}, Snow).Blend(.015f);
        p.Add(S::Egg, {.155f, .190f, out}, {.085f, .095f, .060f}, Coat).Blend(.03f);
        p.Add(S::Rod, {.175f, .15f, out}, {-step, -.085f, 0}, Snow, .042f).Blend(.02f);
        p.Add(S::Egg, {.160f - step, .036f, out}, {.054f, .032f, .042f}, Snow).Blend(.015f);
    }
    Pipe(p, {{.25f, .34f, 0}, {.325f, .42f, 0}, {.330f, .52f, 0}}, .044f, Coat);
    p.Add(S::Egg, {.328f, .545f, 0}, All(.052f), Snow).Blend(.015f);
    p.Add(S::Ring, {-.205f, .40f, -.01f}, All(.108f), Collar, .018f).Turn({0, 0, .45f});
    Put(p, BiscuitsHead(false), {-.27f, .54f, -.01f}, {.02f, -.35f, .06f});
    return p;
}

// ---- The lane ----
constexpr Valley Hill{.003f, -3};
constexpr float Gate = 9.1f;
static float Lane(float z) {  // its middle: it takes its time
    return 1.15f * std::sin((z + 3.2f) * .30f) * Smooth(-4, 5, z) + .55f * Smooth(7, 10.5f, z);
}
static float LaneMap(V s, V p) {  // below .3 grass, above .9 sand
    const float z = Hill.from - s.x, edge = .10f * Noise({s.x * 3, s.y * 3, 0}) + .05f * Noise({s.x * 11, s.y * 11, 5});
    const float lane = Smooth(.05f, -.05f, std::fabs(s.y - Lane(z)) - .98f + edge) * Smooth(11.2f, 10.8f, z);
    return Mix(.20f * Meadow(s, p), .93f + .14f * Noise({s.x * 2, s.y * 2, 9}), lane);
}
static Piece Stones() {  // laid by hand, and trodden smooth
    Piece p;
    Dice dice{11};
    for (float z = -4; z < 10.4f; z += .46f)
        for (int i = -1; i <= 1; ++i) {
            const float x = Lane(z) + i * .56f + dice(-.08f, .08f) + (static_cast<int>(z * 10) & 1) * .1f,
                        at = z + dice(-.07f, .07f);
            Material m = Stone;
            m.colour = m.second = Mix(Colour(0xEAD9BC), Colour(0xD3BFA4), dice());
            p.Add(S::Disc, Hill(x, at) + V{0, .005f, 0}, {dice(.20f, .27f), .030f, dice(.15f, .20f)}, m, .026f)
                .Turn({0, dice(-.4f, .4f), 0});
        }
    return p;
}
// What grows along the lane, in patches, so that most rays miss most of it.
static void Verges(std::vector<Piece>& pieces) {
    Dice dice{77};
    const uint32_t petals[] = {0xFFFFFF, 0xFF8FA0, 0xFFD75A, 0xF46B5B, 0xB79BF0};
    for (float z = -2; z < Gate; z += 1.6f)
        for (int d = -1; d <= 1; d += 2) {
            Piece patch;
            for (int i = 0; i < 9; ++i) {
                const float at = z + dice(0, 1.6f), out = 1.02f + dice() * dice() * (i < 5 ? .5f : 2.6f);
                const V place = Hill(Lane(at) + d * out, at);
                if (i % 3 == 2 && z > 2)
                    Put(patch, Flower(petals[static_cast<int>(dice() * 4.99f)], dice(.16f, .26f)), place, {}, 1.25f);
                else
                    Put(patch, Tuft(dice), place, {0, dice(-.5f, .5f), 0}, 1.15f);
            }
            pieces.push_back(patch);
            Piece daisies;  // on the lawn, in small parties
            const V party{d * dice(2.6f, 8), 0, z + dice(0, 1.6f)};
            for (int i = 0; i < 9 && z > 2; ++i) {
                const V at = Hill(Lane(party.z) + party.x + dice(-.9f, .9f), party.z + dice(-.7f, .7f)) + V{0, .05f, 0};
                daisies.Add(S::Egg, at, {.052f, .034f, .040f}, Plain(0xFFFFFF, 0));
                daisies.Add(S::Egg, at + V{0, .018f, -.018f}, {.022f, .020f, .026f}, Plain(0xFFCF45, 0));
            }
            pieces.push_back(daisies);
        }
}
static Scene Arrive(bool isSummer) {
    Scene s;
    s.eye = {0, 2.3f, -9}, s.metre = 150, s.level = 46;
    s.above = {.55f, .60f, .71f}, s.below = {.35f, .30f, .21f};
    s.sky = {.40f, .70f, 1.10f}, s.horizon = {1.0f, .92f, .78f};
    s.lights = {{{-27, 29, -33}, V{1.0f, .82f, .56f} * 2.9f, 1.4f},
                {{22, 14, -44}, V{1.0f, .90f, .78f} * .35f, 9}};  // a bright sky behind the viewer
    const auto add = [&](const Piece& p, V at, float turn = 0, float scale = 1) {
        s.pieces.push_back(Placed(p, at, {0, turn, 0}, scale));
    };
    s.pieces = {Hill.Ground(Patterned(0x4F7D3C, 0xE0C494, LaneMap)), Stones()};

    // Maple Cottage
    Stand(s.pieces, MapleCottage(), Hill(-1.25f, 12.4f) - V{0, .12f, 0}, {0, -.36f, 0}, 1.15f);
    add(Tree(Amber, 5.4f, 2.15f, 3, .21f), Hill(4.1f, 13.9f));
    add(Swing(2.0f), Hill(4.75f, 12.9f) + V{0, 2.5f, 0}, .25f);
    add(Letterbox(Plain(0xF0604A, .05f, .25f)), Hill(Lane(Gate) + 2.35f, Gate - .5f), -.45f, 1.0f);
    add(Bush(Green, .55f, 2), Hill(-3.35f, 10.9f)), add(Bush(Green, .50f, 7), Hill(1.75f, 10.9f));
    add(Bush(Deep, .60f, 4), Hill(2.9f, 11.3f));
    for (int d = -1; d <= 1; d += 2) {  // the fence comes forward to the gate
        const V gate = Hill(Lane(Gate) + d * 1.15f, Gate), bend = Hill(d * 5.8f, 10.3f), end = Hill(d * 10.6f, 12.2f);
        add(d < 0 ? Fence(bend, gate, White, .66f) : Fence(gate, bend, White, .66f), {});
        add(d < 0 ? Fence(end, bend, White, .66f) : Fence(bend, end, White, .66f), {});
    }

    // The neighbours
    Look blue{.wide = 1.5f,
              .deep = 1.7f,
              .high = 1.9f,
              .rise = 1.4f,
              .wall = Patterned(0xFFC8B4, 0xE9A48C, Limewash),
              .roof = Plain(0x4E8FD0, .05f, .35f)};
    std::vector<Piece> next = House(blue);
    next.push_back(Placed(Casement({.30f, .34f}, White, Lit, 0xF2A24A), {.1f, 1.2f, -blue.deep}));
    next.push_back(Placed(RoundWindow(.24f, White, Pane), {0, 2.35f, -blue.deep}));
    for (float z : {-.8f, .7f})
        next.push_back(Placed(Casement({.28f, .32f}, White, Pane, 0xF2A24A), {-blue.wide, 1.2f, z}, {0, Quarter, 0}));
    Stand(s.pieces, next, Hill(-11.8f, 22.5f) - V{0, .38f, 0}, {0, -.85f, 0}, 1.15f);
    add(Bush(Green, .8f, 21, .12f), Hill(-12.3f, 19.0f)), add(Bush(Deep, .7f, 22, .12f), Hill(-10.3f, 19.4f));
    Look yellow{.wide = 1.5f,
                .deep = 1.6f,
                .high = 2.1f,
                .rise = 1.5f,
                .wall = Patterned(0xFFDF94, 0xEDBB62, Clapboard),
                .roof = Plain(0x7A6FC4, .05f, .35f)};
    next = House(yellow);
    next.push_back(Placed(FrontDoor(Walnut, White, .34f, 1.1f), {-.55f, .2f, -yellow.deep}));
    next.push_back(Placed(Casement({.28f, .34f}, White, Pane, 0x62A872), {.62f, 1.25f, -yellow.deep}));
    next.push_back(Placed(RoundWindow(.26f, White, Lit), {0, 2.65f, -yellow.deep}));
    for (float z : {-.7f, .7f})
        next.push_back(
            Placed(Casement({.28f, .32f}, White, Pane, 0x62A872), {-yellow.wide, 1.25f, z}, {0, Quarter, 0}));
    Stand(s.pieces, next, Hill(11.6f, 23.0f) - V{0, .36f, 0}, {0, -.15f, 0}, 1.15f);
    add(Bush(Green, .7f, 23, .12f), Hill(12.6f, 20.2f));
    add(Tree(Green, 4.2f, 1.55f, 5, .19f), Hill(-6.0f, 15.5f)),
        add(Tree(Deep, 5.6f, 2.05f, 8, .21f), Hill(-9.6f, 10.8f));
    add(Tree(Green, 5.2f, 1.95f, 6, .20f), Hill(10.2f, 11.2f)), add(FirTree(Needles, 4.4f), Hill(7.9f, 18.5f));
    add(FirTree(Needles, 3.6f), Hill(-8.4f, 20.0f)), add(Tree(Green, 3.8f, 1.5f, 15, .22f), Hill(16.5f, 21.0f));
    add(Tree(Deep, 3.8f, 1.5f, 16, .22f), Hill(-17.0f, 21.0f));
    add(Tree(Deep, 6.5f, 2.4f, 30, .30f), {-9.5f, 0, -3.5f});  // never seen, but its shadow lies on the lawn

    // Hills, and who lives behind them
    const Material far[] = {Patterned(0x5B8746, 0x7DA152, Rows, 1.4f), Patterned(0x4D8048, 0x68964E, Meadow, 3),
                            Patterned(0x7A9A4C, 0xA8AC5A, Rows, 1.1f)};
    const V tops[] = {{-13, 6.6f, 29}, {2.5f, 6.0f, 32}, {16, 7.2f, 30}, {-27, 8.4f, 33}, {29, 8.0f, 33}};
    Piece hills;
    for (int i = 0; i < 5; ++i) hills.Add(S::Egg, tops[i] - V{0, 9, 0}, {13, 9, 7}, far[i % 3]);
    s.pieces.push_back(hills);
    Dice dice{21};
    Piece wood;
    for (int i = 0; i < 44; ++i) {
        const V& top = tops[i % 5];
        const float x = dice(-.5f, .5f), high = dice(.6f, 1.1f);
        const V foot = top + V{x * 13, 9 * (std::sqrt(1 - x * x) - 1), -1.5f};
        wood.Add(S::Rod, foot + V{0, -.4f, 0}, {0, .8f, 0}, Bark, .06f);
        wood.Add(S::Egg, foot + V{0, high * .8f, 0}, {high * .48f, high * .58f, high * .48f},
                 i % 4 == 1   ? Amber
                 : i % 3 == 0 ? Deep
                              : Green);
    }
    s.pieces.push_back(wood);
    add(Bird(0x4F9BE0), Hill(-4.3f, 9.95f) + V{0, .74f, 0}, .3f, 1.5f),
        add(Bird(0xF2705C), Hill(-3.9f, 9.85f) + V{0, .74f, 0}, 2.9f, 1.5f);
    Piece fallen;  // leaves of the maple
    for (int i = 0; i < 34; ++i) {
        const V at =
            Hill(4.2f + dice(-2.6f, 2.6f), 11.6f + dice(-2.6f, 1.8f)) + V{0, i < 6 ? dice(.3f, 1.9f) : .03f, 0};
        Put(fallen, MapleLeaf(Plain(i % 3 ? 0xF79A2C : 0xE9602E, .03f)), at,
            {i < 6 ? .4f : Quarter - .2f, 0, dice(-3, 3)}, i < 6 ? .34f : .42f);
    }
    if (isSummer) s.pieces.push_back(fallen);
    const uint32_t walls[] = {0xFFF0D8, 0xFFD9C4, 0xFFE9A8}, roofs[] = {0xE8604A, 0x4E8FD0, 0xE9863E};
    const V village[] = {{2.5f, 4.75f, 27.0f}, {5.2f, 4.6f, 28.0f}, {-16.5f, 5.6f, 26}};
    for (int i = 0; i < 3; ++i) {
        const Look l{.wide = 1.1f,
                     .deep = 1.3f,
                     .high = 1.2f,
                     .rise = 1.1f,
                     .wall = Plain(walls[i]),
                     .roof = Plain(roofs[i], .05f, .35f),
                     .sag = 0};
        std::vector<Piece> small = House(l);
        small.push_back(Placed(RoundWindow(.28f, White, Lit), {0, .95f, -l.deep}));
        Stand(s.pieces, small, village[i], {0, -.6f + .5f * i, 0}, .62f);
    }
    const V clouds[] = {{-13, 8.3f, 3.4f}, {12.5f, 7.4f, 2.8f}, {-21, 11.5f, 3.6f}, {22, 11.2f, 4.0f},
                        {2, 12.6f, 3.0f},  {-9, 18, 3.2f},      {14, 18.5f, 3.4f}};
    for (const V& c : clouds) add(Cloud(c.z, static_cast<unsigned>(c.z * 10)), {c.x, c.y, 36});
    if (isSummer) Verges(s.pieces);
    add(Bush(Green, .62f, 9), Hill(-5.0f, .6f)), add(Bush(Deep, .62f, 12), Hill(5.3f, .8f));
    return s;
}

// The same place a few months later, when everything lies under snow but the lane and the houses.
static Scene Winter() {
    const V snow = Colour(0xE4EEFA), shade = Colour(0xBCD0EA);
    Scene s = Arrive(false);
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

static View Title(Scene s) {
    s.pieces.push_back(Placed(Arrival(), Hill(1.0f, 5.7f), {0, 2.32f, 0}, 1.32f));
    s.pieces.push_back(Placed(Runner(), Hill(-.15f, 6.1f), {0, .5f, 0}, 1.3f));
    return {.scene = s, .frame = {.left = -896, .top = -511.5f, .width = 1792, .height = 1023}, .air = Air{}};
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

static View SummerTitle() { return Title(Arrive(true)); }
static View WinterTitle() { return Title(Winter()); }

static const Model models[] = {
    {"title", SummerTitle}, {"winter_title", WinterTitle}, {"logo", NameOfTheGame}, {"biscuit", Biscuit}};
