// Cakes and the snack bar.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

inline const Stuff cakePink = Make(0xFFD0E0, 0xFF88B4, 0xB83068);
inline const Stuff lettuce = Make(0xE0FF90, 0x98DC40, 0x3C8420, {.gloss = .4f, .blur = .2f});
inline void Sprinkles(Body& p, int count, float from, float to, float y, float squash) {  // on a round, flat top
    const Stuff colours[] = {ruby, azure, gold, lime, white};
    for (int i = 0; i < count; ++i) {
        const float a = i * 2.4f, r = Mix(from, to, std::fmod(i * .618f, 1.f));
        const V at{std::cos(a) * r, y, std::sin(a) * r * squash},
            way{std::cos(a * 3) * .03f, 0, std::sin(a * 3) * .03f};
        p.Limb(colours[i % 5], at - way, at + way, .017f, .017f);
    }
}
inline Thing BirthdayCake(Stuff icing = cakePink, Stuff dough = vanilla) {
    Thing t{.pitch = .34f};
    Body& p = t.body;
    p.Disc(white, {0, -.30f, 0}, .43f, .025f, .02f);
    p.Disc(dough, {0, -.12f, 0}, .35f, .17f, .05f);
    p.Disc(coral, {0, -.14f, 0}, .355f, .025f, .02f);
    p.Disc(icing, {0, .04f, 0}, .362f, .055f, .045f);
    for (int i = 0; i < 12; ++i) {
        const V out{std::cos(i * pi / 6), 0, std::sin(i * pi / 6)};
        p.Limb(icing, out * .325f + V{0, .02f, 0}, out * .335f + V{0, i & 1 ? -.09f : -.03f, 0}, .05f, .045f)
            .Melt(.02f);
        p.Ball(white, out * .29f + V{0, .10f, 0}, .045f);
    }
    const Stuff candles[] = {azure, gold, lime};
    for (int i = 0; i < 3; ++i)
        p.Limb(candles[i], {(i - 1) * .13f, .08f, i == 1 ? -.06f : .04f}, {(i - 1) * .13f, .27f, i == 1 ? -.06f : .04f},
               .028f, .028f);
    return t;
}
inline Thing CakePiece(Stuff icing = cakePink, Stuff dough = sponge) {
    Thing t{.pitch = .42f};
    Body& p = t.body;
    p.Box(dough, {0, -.07f, 0}, {.40f, .17f, .36f}, .03f);
    p.Box(coral, {0, -.07f, 0}, {.403f, .032f, .363f}, .02f);
    p.Box(icing, {0, .13f, 0}, {.408f, .06f, .368f}, .045f);
    for (int i = 0; i < 5; ++i)
        p.Limb(icing, {-.36f + i * .16f, .09f, -.35f}, {-.36f + i * .16f, i & 1 ? -.02f : .04f, -.355f}, .05f, .04f)
            .Melt(.02f);
    p.Box(dough, {.04f, 0, .62f}, {.9f, .5f, .42f}, .01f, {0, .50f, 0}).Carve(.02f);
    for (const float d : {-1.f, 0.f, 1.f})
        p.Ball(white, {-.20f + d * .12f, .22f, -.10f + (d == 0 ? .05f : .0f) - d * .05f}, .075f);
    p.Ball(ruby, {-.20f, .32f, -.10f}, .085f);
    return t;
}
inline Thing Flames() {
    Thing t{.pitch = .34f, .halo = 0xFFB040};
    for (int i = 0; i < 3; ++i)
        t.body.Limb(flame, {(i - 1) * .13f, .33f, i == 1 ? -.06f : .04f}, {(i - 1) * .13f, .41f, i == 1 ? -.06f : .04f},
                    .036f, .006f);
    return t;
}
inline Thing Biscuit() {
    Thing t;
    Body& p = t.body;
    p.Disc(crust, {}, .39f, .085f, .07f, facing);
    const float chips[][3] = {{-.16f, .17f, .065f},  {.03f, .20f, .05f},    {.23f, .0f, .068f},  {-.02f, .01f, .07f},
                              {-.25f, -.06f, .052f}, {-.10f, -.21f, .065f}, {.13f, -.19f, .055f}};
    for (const auto& [x, y, r] : chips) p.Ball(chocolate, {x, y, -.07f}, r).Deep(.7f);
    p.Disc(crust, {.33f, .25f, 0}, .125f, .3f, .02f, facing).Carve(.02f);  // somebody had a bite
    p.Disc(crust, {.18f, .37f, 0}, .10f, .3f, .02f, facing).Carve(.02f);
    return t;
}
inline Thing Doughnut(Stuff icing = cakePink) {
    Thing t{.pitch = .75f};
    Body& p = t.body;
    p.Ring(crust, {}, .245f, .155f);
    p.Ring(icing, {0, .035f, 0}, .245f, .145f);
    for (int i = 0; i < 11; ++i)
        p.Ball(icing, {std::cos(i * .571f) * .35f, .0f, std::sin(i * .571f) * .35f}, i & 1 ? .066f : .045f).Melt(.03f);
    Sprinkles(p, 22, .17f, .31f, .185f, 1);
    return t;
}
inline Thing Muffin(Stuff icing = cakePink, Stuff cup = sky) {
    Thing t{.pitch = .12f};
    Body& p = t.body;
    p.Cone(cup, {0, -.24f, 0}, .205f, .18f, .28f, .03f);
    for (int i = 0; i < 13; ++i) {
        const float a = pi + i * pi / 12;
        p.Limb(white, {std::cos(a) * .275f, -.08f, std::sin(a) * .275f},
               {std::cos(a) * .21f, -.40f, std::sin(a) * .21f}, .013f, .010f);
    }
    const float rings[][3] = {{-.02f, .21f, .115f}, {.12f, .14f, .105f}, {.24f, .06f, .10f}};
    for (const auto& [y, r, thick] : rings) p.Ring(icing, {0, y, 0}, r, thick);
    p.Egg(icing, {0, .10f, 0}, {.20f, .24f, .20f}).Melt(.02f);
    p.Ball(ruby, {0, .39f, 0}, .075f);
    return t;
}
inline Thing Pie(Stuff filling = jam) {
    Thing t{.pitch = .62f};
    Body& p = t.body;
    p.Cone(silver, {0, -.10f, 0}, .32f, .085f, .41f, .02f);
    p.Disc(filling, {0, -.01f, 0}, .36f, .04f, .02f);
    for (int i = -2; i <= 2; ++i) {
        const float half = std::sqrt(.35f * .35f - i * i * .0169f);
        p.Box(crust, {i * .13f, .045f, 0}, {.038f, .025f, half}, .02f);
        p.Box(crust, {0, .065f, i * .13f}, {half, .025f, .038f}, .02f);
    }
    for (int i = 0; i < 20; ++i)
        p.Ball(crust, {std::cos(i * pi / 10) * .375f, .03f, std::sin(i * pi / 10) * .375f}, .062f).Melt(.01f);
    return t;
}
inline Thing Bread() {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Box(crust, {0, -.12f, 0}, {.30f, .24f, .13f}, .07f);
    for (const float d : {-1.f, 1.f}) p.Disc(crust, {d * .15f, .14f, 0}, .19f, .13f, .06f, facing).Melt(.05f);
    p.Box(vanilla, {0, -.12f, -.09f}, {.255f, .195f, .06f}, .05f);
    for (const float d : {-1.f, 1.f}) p.Disc(vanilla, {d * .15f, .14f, -.09f}, .145f, .06f, .04f, facing).Melt(.05f);
    return t;
}
inline Thing Cheese() {
    Thing t{.pitch = .34f};
    Body& p = t.body;
    p.Box(cheese, {}, {.40f, .19f, .36f}, .03f);
    p.Box(cheese, {.04f, 0, .62f}, {.9f, .5f, .42f}, .01f, {0, .50f, 0}).Carve(.02f);
    const float holes[][3] = {
        {-.22f, .05f, .085f}, {.02f, -.07f, .065f}, {.20f, .07f, .07f}, {-.10f, -.12f, .04f}, {.31f, -.09f, .045f}};
    for (const auto& [x, y, r] : holes) p.Ball(coinFace, {x, y, -.37f}, r).Carve(.01f);
    p.Ball(coinFace, {-.13f, .20f, -.10f}, .085f).Carve(.01f);
    return t;
}
inline Thing Egg() {
    Thing t;
    t.body.Limb(white, {0, -.09f, 0}, {0, .13f, 0}, .30f, .215f);
    t.body.Box(white, {0, -1.02f, 0}, {1, .62f, 1}, .01f).Carve(.02f);
    return t;
}
inline Thing Lettuce() {
    Thing t;
    Body& p = t.body;
    for (int ring = 0; ring < 3; ++ring)
        for (int i = 0; i < 9 - 2 * ring; ++i) {
            const V way = Way(pi / 2 + i * 2 * pi / (9 - 2 * ring) + ring * .3f);
            p.Ball(ring == 1 ? lettuce
                   : ring    ? vine
                             : leaf,
                   way * (.28f - ring * .10f) + V{0, 0, -.08f * ring}, .135f - .015f * ring)
                .Deep(.7f)
                .Melt(ring ? 0 : .01f);
        }
    p.Ball(lettuce, {0, 0, -.20f}, .12f);
    return t;
}
inline Thing Tomato() {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Egg(ruby, {0, -.06f, 0}, {.38f, .33f, .36f});
    p.Egg(ruby, {0, .27f, -.04f}, {.13f, .07f, .13f}).Carve(.08f);
    for (int i = 0; i < 6; ++i) {
        const V out{std::cos(i * pi / 3 + .4f), 0, std::sin(i * pi / 3 + .4f)};
        p.Limb(clover, {0, .25f, 0}, out * .21f + V{0, .235f - (out.z < 0 ? .04f : 0), 0}, .045f, .012f);
    }
    p.Limb(clover, {0, .24f, 0}, {.03f, .38f, 0}, .034f, .040f);
    return t;
}
inline Thing Pancakes() {
    Thing t{.pitch = .34f};
    Body& p = t.body;
    p.Disc(sky, {0, -.30f, 0}, .44f, .025f, .02f);
    for (int i = 0; i < 4; ++i) p.Disc(crust, {.015f * (i & 1 ? 1 : -1), -.23f + i * .105f, 0}, .345f, .052f, .05f);
    p.Egg(honey, {0, .13f, -.02f}, {.25f, .035f, .24f});
    for (const float x : {-.17f, .03f, .19f})
        p.Limb(honey, {x, .11f, -.22f}, {x * 1.15f, x > 0 && x < .1f ? -.12f : -.02f, -.34f}, .048f, .042f).Melt(.02f);
    p.Box(vanilla, {0, .19f, 0}, {.085f, .045f, .085f}, .025f, {0, .5f, 0});
    return t;
}
inline Thing Pizza() {
    Thing t;
    Body& p = t.body;
    p.Limb(cheese, {0, .13f, 0}, {0, -.38f, 0}, .30f, .03f).Deep(.20f);
    p.Box(cheese, {0, .66f, 0}, {1, .40f, 1}, .01f).Carve();
    Arc(p, crust, {0, -.30f, 0}, .62f, .60f, pi / 2 - .55f, pi / 2 + .55f, .075f);
    const float salami[][3] = {{-.12f, .09f, .088f}, {.12f, .04f, .082f}, {-.01f, -.14f, .075f}};
    for (const auto& [x, y, r] : salami) p.Disc(ruby, {x, y, -.055f}, r, .025f, .015f, facing);
    for (const V& at : {V{.0f, .16f, -.07f}, V{-.10f, -.05f, -.06f}, V{.07f, -.09f, -.07f}})
        p.Limb(clover, at, at + V{.04f, .02f, 0}, .020f, .020f);
    return t;
}
inline Thing Bowl(Stuff stuff) {
    Thing t{.pitch = .38f};
    Body& p = t.body;
    p.Egg(stuff, {0, 0, 0}, {.41f, .36f, .41f});
    p.Box(stuff, {0, 1, 0}, {2, 1, 2}, .01f).Carve(.01f);
    p.Egg(stuff, {0, .03f, 0}, {.36f, .30f, .36f}).Carve(.01f);
    p.Disc(stuff, {0, -.35f, 0}, .17f, .04f, .02f);
    return t;
}
inline Thing Salad() {
    Thing t = Bowl(azure);
    Body& p = t.body;
    for (int i = 0; i < 9; ++i)
        p.Egg(i & 1 ? lettuce : clover, {std::cos(i * 2.4f) * .23f, .03f, std::sin(i * 2.4f) * .23f},
              {.14f, .10f, .14f}, {.3f * i, 0, .5f * i});
    for (const V& at : {V{-.13f, .12f, -.10f}, V{.14f, .13f, .02f}, V{-.01f, .13f, .13f}}) p.Ball(ruby, at, .085f);
    p.Disc(vanilla, {.05f, .13f, -.17f}, .085f, .025f, .02f, {-.5f, 0, -.2f});
    p.Disc(vanilla, {-.20f, .13f, .08f}, .08f, .025f, .02f, {-.3f, 0, .2f});
    return t;
}
inline Thing Soup() {
    Thing t = Bowl(coral);
    Body& p = t.body;
    p.Disc(honey, {0, -.01f, 0}, .355f, .03f, .01f);
    for (int i = 0; i < 7; ++i)
        p.Box(i % 3 == 0   ? ruby
              : i % 3 == 1 ? orange
                           : lettuce,
              {std::cos(i * 2.4f) * .08f * std::sqrt(i * 1.5f), .03f, std::sin(i * 2.4f) * .08f * std::sqrt(i * 1.5f)},
              {.045f, .03f, .045f}, .018f, {0, i * .7f, 0});
    p.Limb(wood, {.18f, .04f, 0}, {.40f, .36f, .05f}, .034f, .028f);
    return t;
}
inline Thing Sandwich() {
    Thing t{.pitch = .12f};
    Body& p = t.body;
    p.Box(crust, {0, -.25f, 0}, {.37f, .075f, .20f}, .06f);
    for (int i = 0; i < 8; ++i) p.Ball(lettuce, {-.35f + i * .10f, -.14f + .012f * (i & 1), -.12f}, .068f).Melt(.02f);
    p.Box(ruby, {0, -.06f, 0}, {.355f, .035f, .195f}, .03f);
    p.Box(cheese, {0, .005f, 0}, {.385f, .026f, .21f}, .015f);
    p.Limb(cheese, {-.06f, .0f, -.20f}, {-.06f, -.09f, -.21f}, .07f, .02f).Deep(.3f).Melt(.02f);
    p.Box(crust, {0, .13f, 0}, {.37f, .10f, .20f}, .09f);
    p.Limb(wood, {.10f, .2f, -.05f}, {.10f, .40f, -.05f}, .014f, .014f);
    p.Ball(clover, {.10f, .33f, -.05f}, .062f);
    return t;
}

}  // namespace toys
