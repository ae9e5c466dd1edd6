// What lies over a piece and leaves it to be seen.
#include "board/models/Forms.h"

using namespace toys;

static const Stuff iceEdge = Make(0xFFFFFF, 0xD4F0FF, 0x70B4F4, {.gloss = .95f, .blur = .06f, .dense = 9, .rim = .4f});
// What is clear goes into `glass` and what is solid into `body`, here as in the other covers.
// Stage 2 adds snow along the upper edge, and without it the ice is bare.
static Thing Ice(int stage) {
    Thing t{.shadow = .3f};
    t.glass.Box(ice, {0, -.01f, 0}, {.46f, .45f, .25f}, .13f);
    // The size is set anew after the ring is made, in the ring's own axes from before `facing`
    // turns it. So the middle value is its depth, and the outer two fit it to the slightly wider
    // than high block.
    t.glass.Ring(iceEdge, {0, -.01f, -.22f}, .425f, .026f, facing).size = {.425f, .11f, .415f};
    if (stage == 2)
        for (int i = 0; i < 7; ++i)
            t.body.Ball(frost, {-.36f + i * .12f, .38f - .02f * (i & 1), -.16f}, .085f + .02f * (i % 3)).Melt(.04f);
    return t;
}
// Jelly closes around its piece and leaves it to be seen. Its rim thins with every hit.
static const Stuff jellyRim = Make(0xFFFFFF, 0xFF9CDC, 0xF43CB0, {.gloss = .95f, .blur = .06f, .dense = 24, .rim = 1});
static const Stuff jellySkin =
    Make(0xFFFFFF, 0xFFD8F0, 0xFF98D0, {.gloss = .6f, .blur = .08f, .dense = .4f, .rim = .3f});
static const Stuff jellyGum = Make(0xFFA8E4, 0xFF3CAC, 0xB40C84);
static Thing Jelly(int stage) {
    Thing t{.shadow = .35f};
    Body& p = t.glass;
    // The rim is .053, .072 or .091 thick for stages 1 to 3. Since `half` gives way by the same
    // amount, the outer edge stays at .465 and the rim grows inwards.
    const float thick = .034f + .019f * stage, half = .465f - thick;
    p.Ring(jellyRim, {}, half, thick, facing).size = {half, .15f, half};
    for (int i = 0; i < 8 && stage > 1; ++i) {  // it wobbles
        // Odd steps are the diagonals, where the corners of the rim lie further out than its
        // sides. At stage 1 there are no such bulges.
        const float far = i & 1 ? half * 1.22f : half;
        p.Ball(jellyRim, Way(i * pi / 4) * far, thick * (stage == 3 ? 1.12f : 1.05f)).Melt(.07f);
    }
    p.Cushion(jellySkin, {}, {half, half, .14f});
    return t;
}

static Thing JellyLump(int stage) {  // nothing but jelly, as many lumps as it has layers
    Thing t;
    // The row is centred whatever its number: two lumps are at -.135 and .135, three at -.27, 0
    // and .27. They alternate in height, and each is a little further back, so that they overlap
    // in a clear order.
    for (int i = 0; i < stage; ++i)
        t.body.Cushion(jellyGum, {(i - (stage - 1) * .5f) * .27f, i & 1 ? .10f : -.07f, i * .02f}, {.23f, .22f, .16f});
    return t;
}

static const Stuff air = Make(0xFFFFFF, 0xF2F6FF, 0xA4B8EC, {.gloss = .1f, .blur = .2f});

// The piece below still matches, so clouds must not hide it: up to three float around it, and one leaves with each hit.
static Thing Cloud(int stage) {
    Thing t{.shadow = .4f};
    const struct {
        V at;
        float radius;
        // The lowest stage at which the puff is still there: stage 1 keeps the four with 1, stage
        // 2 those with 1 and 2.
        int until;
    } puffs[] = {{{-.34f, -.35f, 0}, .110f, 1},    {{-.17f, -.29f, -.03f}, .155f, 1}, {{.06f, -.33f, -.05f}, .135f, 1},
                 {{.27f, -.35f, 0}, .110f, 1},     {{.43f, -.03f, 0}, .070f, 2},      {{.33f, .04f, -.03f}, .120f, 2},
                 {{.20f, 0, 0}, .072f, 2},         {{-.42f, .25f, 0}, .075f, 3},      {{-.32f, .32f, -.03f}, .125f, 3},
                 {{-.15f, .31f, -.03f}, .100f, 3}, {{-.03f, .27f, 0}, .068f, 3}};
    for (const auto& puff : puffs)
        if (stage >= puff.until) t.body.Ball(air, puff.at, puff.radius).Melt(.03f);
    return t;
}

static Thing Bubble() {
    Thing t{.shadow = .2f};
    t.glass.Ball(film, {}, .465f);
    // The glint is about .46 from the middle, so it lies on the skin of the bubble, whose radius
    // is .465.
    t.body.Egg(white, {.22f, -.27f, -.30f}, {.07f, .022f, .02f}, {0, 0, .75f});
    return t;
}

// Melting butter holds its piece: a pat on top, and what runs down from it at the sides.
static const Stuff butterStuff = Make(0xFFFDD0, 0xFFE466, 0xE49A1C, {.gloss = .7f});
static const Stuff butterClear =
    Make(0xFFF8B0, 0xFFD840, 0xF0A010, {.gloss = .9f, .blur = .06f, .dense = .3f, .rim = 1});
static Thing Butter() {
    Thing t{.shadow = .4f};
    t.glass.Cushion(butterClear, {0, -.02f, 0}, {.465f, .455f, .14f});
    Body& p = t.body;
    p.Box(butterStuff, {0, .36f, -.14f}, {.455f, .095f, .12f}, .06f);
    // How far each drip runs below .27. The outer ones are long and the middle ones short, to
    // leave the piece free: the first ends at -.25, the fourth at .21.
    const float drips[] = {.52f, .20f, .10f, .06f, .16f, .38f};
    for (int i = 0; i < 6; ++i) {
        const float x = -.395f + i * .158f;
        p.Limb(butterStuff, {x, .33f, -.14f}, {x, .27f - drips[i], -.14f}, .055f, .062f).Melt(.05f);
    }
    return t;
}

static Thing Blind() {  // it rolls up, and hides what is behind it
    Thing t;
    Body& p = t.body;
    // Tilted by .45, a slat still covers about .137 of height, and they are .135 apart. So they
    // just overlap and nothing shows between them; a wider step or a steeper tilt would open gaps.
    for (int i = 0; i < 6; ++i) p.Box(teal, {0, .30f - i * .135f, 0}, {.455f, .076f, .045f}, .04f, {.45f, 0, 0});
    p.Box(white, {0, .435f, -.02f}, {.475f, .055f, .09f}, .045f);
    p.Box(white, {0, -.445f, -.03f}, {.465f, .038f, .06f}, .035f);
    for (const float d : {-1.f, 1.f}) p.Limb(cream, {d * .30f, .40f, -.07f}, {d * .30f, -.44f, -.07f}, .012f, .012f);
    p.Ball(brass, {0, -.445f, -.10f}, .042f);
    return t;
}

// A glazed window: ice has snow on it and no frame.
static const Stuff pane =
    Make(0xFFFFFF, 0xB4F0E0, 0x58B0B8, {.gloss = 1, .blur = .04f, .dense = .9f, .rim = .6f, .pattern = Gleam});
// Stage 3 has bars across the glass, stage 2 the bare frame, and stage 1 cracks, which lie at
// -.06, before the glass that ends at -.04.
static Thing Pane(int stage) {
    Thing t{.shadow = .3f};
    t.glass.Box(pane, {}, {.45f, .45f, .04f}, .03f);
    for (const float d : {-1.f, 1.f}) {
        t.body.Limb(brass, {-.43f, d * .43f, 0}, {.43f, d * .43f, 0}, .045f, .045f);
        t.body.Limb(brass, {d * .43f, -.43f, 0}, {d * .43f, .43f, 0}, .045f, .045f);
    }
    if (stage == 3) {
        t.body.Limb(brass, {-.42f, 0, 0}, {.42f, 0, 0}, .026f, .026f);
        t.body.Limb(brass, {0, -.42f, 0}, {0, .42f, 0}, .026f, .026f);
    }
    if (stage == 1) {
        Crack(t.body, white, {-.14f, .12f, -.06f}, .26f, .2f);
        Crack(t.body, white, {.18f, -.18f, -.06f}, .22f, 2.4f);
    }
    return t;
}

static const Stuff custard = Make(0xFFF4A0, 0xFFCC40, 0xE08818, {.gloss = .9f, .blur = .06f, .dense = .1f, .rim = .8f});
static const Stuff caramel = Make(0xE89048, 0xA04C1C, 0x4C1808, {.gloss = 1});
static Thing Pudding() {
    Thing t{.pitch = .3f, .shadow = .4f};
    t.glass.Cone(custard, {0, -.04f, 0}, .47f, .38f, .37f, .12f);
    Body& p = t.body;
    p.Egg(caramel, {0, .34f, 0}, {.40f, .10f, .40f});
    for (int i = 0; i < 7; ++i) {
        // Seven angles around the front, up to 1.26 radians to either side; the back is left out,
        // as it is not seen. Long and short drips alternate.
        const float a = (i - 3) * .42f;
        const V out{std::sin(a), 0, -std::cos(a)};
        p.Limb(caramel, out * .37f + V{0, .34f, 0}, out * .43f + V{0, i & 1 ? .25f : .17f, 0}, .048f, .052f).Melt(.03f);
    }
    return t;
}

static const Stuff silk = Make(0xFFFFFF, 0xF0F4FF, 0x98A4D8, {.gloss = .2f});
static Thing Web(int stage) {  // each hit tears off a part, from the right
    Thing t{.shadow = .5f};
    Body& p = t.body;
    // Spokes are numbered from the right, against the clock. Stage 2 lacks 0 and 7, and stage 1
    // keeps 2 to 5, which are those on the left.
    const auto kept = [&](int i) { return stage == 3 || (stage == 2 ? i != 0 && i != 7 : i >= 2 && i <= 5); };
    // Odd spokes are longer than even ones, so the web looks uneven, as if spun.
    const auto at = [](int i, float far) { return Way(i * pi / 4 + .2f) * (far * (i & 1 ? 1.08f : .94f)); };
    for (int i = 0; i < 8; ++i) {
        if (kept(i)) p.Limb(silk, {}, at(i, .50f), .022f, .020f);
        // A cross thread needs the spokes at both its ends, or it would hang in the air. The mask
        // leads from spoke 7 back to 0, which closes the rings at stage 3.
        for (int ring = 1; ring <= 3 && kept(i) && kept((i + 1) & 7); ++ring) {
            // .44 instead of the .5 of a true middle draws the thread in towards the centre, so it
            // sags.
            const V from = at(i, ring * .15f), to = at((i + 1) & 7, ring * .15f), sag = (from + to) * .44f;
            Path(p, silk, {from, sag, to}, .017f);
        }
    }
    // The spider sits at the lower right, where the first hit tears the web, so it is there at
    // stage 3 alone.
    if (stage < 3) return t;
    const V spider{.17f, -.17f, -.07f};
    for (const float d : {-1.f, 1.f})
        for (int i = 0; i < 3; ++i)
            Path(p, ink,
                 {spider, spider + V{d * .13f, .07f - i * .05f, -.05f}, spider + V{d * .17f, -.02f - i * .06f, 0}},
                 .015f);
    p.Ball(violet, spider, .095f);
    for (const float d : {-1.f, 1.f}) {
        p.Ball(white, spider + V{d * .038f, .02f, -.08f}, .034f);
        p.Ball(black, spider + V{d * .036f, .015f, -.11f}, .017f);
    }
    return t;
}

static const Model models[] = {
    {"ice", Ice},         {"jelly", Jelly},   {"jelly_lump", JellyLump}, {"cloud", Cloud},
    {"bubble", Bubble},   {"butter", Butter}, {"blind", Blind},          {"pane", Pane},
    {"pudding", Pudding}, {"web", Web},
};
