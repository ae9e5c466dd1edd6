// What players own and win.
#include "board/models/Stuffs.h"

using namespace toys;

static const Stuff coinRim = Make(0xFFEE88, 0xFFBE1E, 0xC05A00);
static const Stuff coinFace = Make(0xFFC640, 0xF8960C, 0xA84800, {.gloss = .5f, .blur = .2f});
static const Stuff toffeeRim = Make(0xFFD8A0, 0xF0A050, 0x944818);
static const Stuff toffeeFace = Make(0xE8A060, 0xC87030, 0x6C3010, {.gloss = .5f, .blur = .2f});

static void PawShape(Body& p, Stuff stuff, V at, float size) {
    p.Egg(stuff, at + V{0, -.24f, 0} * size, V{.40f, .32f, .16f} * size);
    for (const float d : {-1.f, 1.f}) {
        p.Egg(stuff, at + V{d * .50f, .12f, 0} * size, V{.16f, .21f, .13f} * size, {0, 0, d * -.35f});
        p.Egg(stuff, at + V{d * .19f, .40f, 0} * size, V{.16f, .22f, .13f} * size, {0, 0, d * -.1f});
    }
}

enum class Coinage { House, Paw };
static Thing Coin(Stuff rim = coinRim, Stuff face = coinFace, Coinage sign = Coinage::House) {
    Thing t;
    Body& p = t.body;
    p.Disc(rim, {}, .415f, .085f, .06f, facing);
    p.Disc(face, {0, 0, -.085f}, .315f, .045f, .02f, facing).Carve(.01f);
    p.Disc(face, {0, 0, -.01f}, .31f, .05f, .01f, facing);
    if (sign == Coinage::Paw) {
        PawShape(p, rim, {0, -.01f, -.06f}, .33f);
        return t;
    }
    for (const float d : {-1.f, 1.f}) p.Limb(rim, {d * .185f, .02f, -.05f}, {0, .175f, -.05f}, .046f, .046f).Melt(.01f);
    p.Box(rim, {0, -.065f, -.05f}, {.135f, .115f, .045f}, .03f).Melt(.01f);
    p.Box(rim, {0, .035f, -.05f}, {.095f, .095f, .045f}, .02f, {0, 0, pi / 4}).Melt(.01f);
    p.Box(face, {0, -.12f, -.08f}, {.038f, .07f, .06f}, .02f).Carve(.005f);
    return t;
}

static const Model models[] = {
    {"coin", [] { return Icon{{Coin()}}; }},
    {"pet_coin", [] { return Icon{{Coin(toffeeRim, toffeeFace, Coinage::Paw)}}; }},
};
