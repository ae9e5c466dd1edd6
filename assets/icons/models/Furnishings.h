// Furniture and other things, as signs for what stands in rooms, and for teams.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

inline Thing Armchair(Stuff stuff = coral, Stuff cushion = gold) {
    Thing t{.pitch = .16f};
    Body& p = t.body;
    const Stuff soft = stuff == coral ? piggyPink : stuff;
    for (const float d : {-1.f, 1.f})
        for (const float e : {-1.f, 1.f})
            p.Limb(walnut, {d * .25f, -.26f, e * .18f}, {d * .28f, -.40f, e * .20f}, .038f, .025f);
    p.Box(stuff, {0, .07f, .16f}, {.29f, .30f, .10f}, .09f);
    p.Box(stuff, {0, -.20f, 0}, {.31f, .09f, .26f}, .05f);
    p.Box(soft, {0, -.085f, -.04f}, {.225f, .075f, .24f}, .06f);
    p.Box(soft, {0, .12f, .06f}, {.215f, .20f, .07f}, .06f);
    for (const float d : {-1.f, 1.f}) p.Box(stuff, {d * .33f, -.07f, -.02f}, {.085f, .17f, .27f}, .08f);
    p.Cushion(cushion, {.02f, .02f, -.10f}, {.125f, .115f, .055f}, {.25f, 0, .2f});
    return t;
}
inline Thing Bed(Stuff blanket = azure, Stuff frame = wood) {
    Thing t{.pitch = .30f};
    Body& p = t.body;
    p.Box(frame, {0, .12f, .36f}, {.36f, .25f, .045f}, .045f);
    p.Box(white, {0, -.08f, 0}, {.31f, .085f, .36f}, .05f);
    for (const float d : {-1.f, 1.f}) {
        p.Cushion(white, {d * .145f, .07f, .20f}, {.13f, .075f, .09f}, {.4f, 0, 0});
        p.Limb(frame, {d * .30f, -.18f, -.36f}, {d * .30f, -.32f, -.36f}, .045f, .035f);
    }
    p.Box(blanket, {0, -.07f, -.13f}, {.335f, .115f, .26f}, .07f);
    p.Box(cream, {0, .035f, .09f}, {.335f, .035f, .05f}, .03f);
    p.Box(frame, {0, -.17f, -.38f}, {.36f, .10f, .035f}, .035f);
    p.Turn({0, .45f, 0});
    return t;
}
inline Thing Table(Stuff stuff = wood) {
    Thing t{.pitch = .30f};
    Body& p = t.body;
    for (int i = 0; i < 4; ++i) {
        const float a = pi / 4 + i * pi / 2;
        p.Limb(walnut, {std::cos(a) * .26f, 0, std::sin(a) * .20f}, {std::cos(a) * .36f, -.42f, std::sin(a) * .28f},
               .045f, .028f);
    }
    p.Disc(stuff, {0, .02f, 0}, .44f, .04f, .03f).Deep(.75f);
    p.Disc(white, {-.02f, .15f, 0}, .075f, .09f, .05f);
    for (int i = 0; i < 3; ++i) {
        p.Limb(clover, {-.02f, .22f, 0}, {-.02f + (i - 1) * .08f, .36f, 0}, .014f, .014f);
        p.Ball(i & 1 ? ruby : pink, {-.02f + (i - 1) * .10f, .38f + (i & 1) * .05f, 0}, .062f);
    }
    return t;
}
inline Thing Drawers(Stuff stuff = wood) {
    Thing t{.pitch = .20f};
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) p.Limb(walnut, {d * .28f, -.26f, -.10f}, {d * .31f, -.42f, -.12f}, .045f, .03f);
    p.Box(stuff, {0, -.01f, 0}, {.37f, .32f, .20f}, .04f);
    p.Box(walnut, {0, .32f, 0}, {.41f, .035f, .225f}, .025f);
    const Stuff fronts[] = {coral, cream, mint};
    for (int i = 0; i < 3; ++i) {
        p.Box(fronts[i], {0, .19f - i * .195f, -.20f}, {.315f, .082f, .03f}, .025f);
        for (const float d : {-1.f, 1.f}) p.Ball(gold, {d * .14f, .19f - i * .195f, -.245f}, .034f);
    }
    return t;
}
inline Thing TableLamp(Stuff shade = lampLight, Stuff foot = azure) {
    Thing t{.pitch = .12f, .halo = 0xFFD060};
    Body& p = t.body;
    p.Disc(foot, {0, -.37f, 0}, .19f, .04f, .035f);
    p.Egg(foot, {0, -.21f, 0}, {.135f, .15f, .135f});
    p.Limb(gold, {0, -.08f, 0}, {0, .03f, 0}, .035f, .035f);
    p.Cone(shade, {0, .17f, 0}, .33f, .19f, .20f, .03f);
    return t;
}
inline Thing Floor() {
    Thing t{.pitch = .80f};
    const float cuts[] = {.14f, -.20f, .24f, -.08f, .12f};
    for (int i = 0; i < 5; ++i)
        for (const float end : {-.43f, .43f})
            t.body.Box((end > 0) == (i & 1) ? wood : woodUp, {(cuts[i] + end) / 2, 0, -.36f + i * .18f},
                       {std::fabs(cuts[i] - end) / 2 - .007f, .045f, .083f}, .022f);
    return t;
}
inline Thing Window(Stuff frame = white, Stuff curtain = coral) {
    Thing t;
    Body& p = t.body;
    p.Box(sky, {0, 0, .03f}, {.30f, .33f, .02f}, .01f);
    p.Egg(leaf, {-.10f, -.25f, .01f}, {.19f, .14f, .02f});
    p.Egg(clover, {.15f, -.27f, .01f}, {.16f, .13f, .02f});
    for (const float d : {-1.f, 1.f}) {
        p.Box(frame, {d * .30f, 0, 0}, {.038f, .36f, .05f}, .025f);
        p.Box(frame, {0, d * .34f, 0}, {.33f, .038f, .05f}, .025f);
        for (int i = 0; i < 3; ++i)
            p.Limb(curtain, {d * (.20f + i * .075f), .32f, -.08f}, {d * (.29f + i * .045f), -.16f, -.08f}, .046f, .052f)
                .Melt(.015f);
    }
    p.Box(frame, {0, 0, 0}, {.022f, .33f, .035f}, .015f);
    p.Box(frame, {0, -.02f, 0}, {.30f, .022f, .035f}, .015f);
    p.Limb(walnut, {-.40f, .39f, -.06f}, {.40f, .39f, -.06f}, .032f, .032f);
    p.Box(frame, {0, -.39f, -.05f}, {.40f, .04f, .08f}, .025f);
    return t;
}
inline Thing Door(Stuff stuff = coral) {
    Thing t;
    Body& p = t.body;
    p.Box(white, {0, 0, .04f}, {.29f, .43f, .05f}, .03f);
    p.Box(stuff, {0, -.03f, -.02f}, {.225f, .385f, .04f}, .02f);
    for (const float d : {-1.f, 1.f}) {
        p.Box(stuff, {d * .10f, -.22f, -.06f}, {.075f, .125f, .02f}, .02f).Carve(.01f);
        p.Box(sky, {d * .10f, .15f, -.055f}, {.07f, .135f, .015f}, .015f);
    }
    p.Ball(gold, {.175f, -.045f, -.085f}, .040f);
    p.Box(walnut, {0, -.43f, -.04f}, {.33f, .03f, .12f}, .02f);
    return t;
}
inline Thing Bathtub() {
    Thing t{.pitch = .26f};
    Body& p = t.body;
    p.Box(white, {0, -.10f, 0}, {.40f, .19f, .21f}, .17f);
    p.Box(white, {0, .05f, 0}, {.44f, .045f, .245f}, .045f);
    for (const float d : {-1.f, 1.f}) p.Limb(gold, {d * .26f, -.26f, -.10f}, {d * .31f, -.37f, -.14f}, .05f, .04f);
    for (int i = 0; i < 9; ++i)
        p.Ball(sky, {-.31f + i * .077f, .085f + .02f * (i % 3), i & 1 ? -.07f : .06f}, .085f + .015f * (i % 3))
            .Melt(.01f);
    p.Ball(white, {-.20f, .20f, -.04f}, .055f);
    Path(p, gold, {{.35f, .08f, .08f}, {.35f, .30f, .08f}, {.27f, .35f, .06f}, {.22f, .29f, .04f}}, .034f);
    p.Egg(gold, {-.06f, .20f, -.10f}, {.085f, .065f, .06f});  // a duck
    p.Ball(gold, {-.02f, .28f, -.10f}, .055f);
    p.Ball(orange, {.035f, .27f, -.11f}, .022f);
    return t;
}
inline Thing Guitar(Stuff stuff = pumpkin) {
    Thing t;
    Body& p = t.body;
    const V way = Way(.85f);
    p.Disc(stuff, way * -.27f, .215f, .07f, .05f, facing);
    p.Disc(stuff, way * -.04f, .155f, .07f, .05f, facing).Melt(.07f);
    p.Disc(dark, way * -.11f + V{0, 0, -.07f}, .068f, .02f, .01f, facing);
    p.Box(walnut, way * .22f + V{0, 0, -.06f}, {.25f, .034f, .03f}, .015f, {0, 0, .85f});
    p.Box(walnut, way * .50f + V{0, 0, -.05f}, {.068f, .055f, .03f}, .025f, {0, 0, .85f});
    p.Box(dark, way * -.33f + V{0, 0, -.08f}, {.022f, .085f, .02f}, .015f, {0, 0, .85f});
    for (const float d : {-1.f, 1.f})
        p.Limb(white, way * -.33f + Way(.85f + pi / 2) * (d * .016f) + V{0, 0, -.10f},
               way * .46f + Way(.85f + pi / 2) * (d * .016f) + V{0, 0, -.10f}, .006f, .006f);
    return t;
}
inline Thing Teddy(Stuff stuff = bearFur) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Ball(stuff, {d * .17f, .37f, 0}, .085f);
        p.Egg(skin, {d * .17f, .37f, -.07f}, {.048f, .048f, .03f});
        p.Limb(stuff, {d * .17f, -.03f, -.03f}, {d * .32f, -.13f, -.06f}, .085f, .080f);
        p.Limb(stuff, {d * .13f, -.29f, -.04f}, {d * .21f, -.33f, -.14f}, .10f, .10f);
        p.Egg(skin, {d * .22f, -.34f, -.235f}, {.062f, .062f, .02f});
    }
    p.Egg(stuff, {0, -.15f, 0}, {.20f, .22f, .17f});
    p.Egg(skin, {0, -.15f, -.13f}, {.12f, .14f, .05f});
    p.Egg(stuff, {0, .20f, 0}, {.235f, .205f, .19f});
    p.Egg(cream, {0, .14f, -.17f}, {.095f, .07f, .06f});
    p.Egg(dark, {0, .175f, -.225f}, {.032f, .024f, .02f});
    Eyes(p, .095f, .235f, -.165f, .030f);
    for (const float d : {-1.f, 1.f}) p.Limb(ruby, {0, .015f, -.17f}, {d * .09f, .02f, -.18f}, .022f, .052f);
    return t;
}
inline Thing Anchor(Stuff stuff = white) {
    Thing t;
    Body& p = t.body;
    p.Ring(stuff, {0, .33f, 0}, .072f, .036f, facing);
    p.Limb(stuff, {0, .25f, 0}, {0, -.34f, 0}, .048f, .055f);
    p.Limb(stuff, {-.16f, .14f, 0}, {.16f, .14f, 0}, .045f, .045f);
    Arc(p, stuff, {0, -.02f, 0}, .30f, .32f, pi + .25f, 2 * pi - .25f, .050f);
    for (const float d : {-1.f, 1.f}) p.Limb(stuff, {d * .29f, -.10f, 0}, {d * .33f, .04f, 0}, .095f, .015f).Deep(.5f);
    return t;
}
inline Thing Bicycle(Stuff frame = ruby) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Ring(ink, {d * .26f, -.14f, 0}, .155f, .036f, facing);
        p.Ball(silver, {d * .26f, -.14f, 0}, .036f);
    }
    const V back{-.26f, -.14f, -.02f}, pedal{-.04f, -.14f, -.02f}, seat{-.12f, .12f, -.02f}, head{.17f, .12f, -.02f},
        front{.26f, -.14f, -.02f};
    Path(p, frame, {back, pedal, head, seat, back}, .028f);
    Path(p, frame, {pedal, seat, seat + V{-.02f, .07f, 0}}, .028f);
    Path(p, silver, {front, head, {.14f, .23f, -.02f}, {.24f, .25f, -.02f}}, .026f);
    p.Limb(ink, {-.20f, .21f, -.02f}, {-.08f, .20f, -.02f}, .042f, .028f);
    p.Disc(gold, pedal, .055f, .03f, .02f, facing);
    return t;
}
inline Thing Hedgehog() {
    Thing t;
    Body& p = t.body;
    for (int i = 0; i < 17; ++i) {  // spines
        const float a = .15f + i * .168f;
        p.Limb(walnut, {-.04f, -.08f, .03f}, V{-.04f, -.08f, .03f} + Way(a) * (i & 1 ? .40f : .36f), .13f, .014f)
            .Deep(.7f);
    }
    p.Egg(bearFur, {-.04f, -.06f, -.06f}, {.29f, .25f, .17f});
    for (int i = 0; i < 9; ++i)
        p.Limb(walnut, {-.22f + i % 3 * .11f, .10f - i / 3 * .09f, -.18f},
               {-.29f + i % 3 * .11f, .17f - i / 3 * .09f, -.24f}, .036f, .008f);
    p.Egg(skin, {.17f, -.12f, -.13f}, {.16f, .15f, .12f});
    p.Limb(skin, {.22f, -.13f, -.15f}, {.39f, -.14f, -.17f}, .08f, .03f).Melt(.04f);
    p.Ball(black, {.42f, -.13f, -.18f}, .042f);
    p.Egg(black, {.22f, -.06f, -.255f}, {.028f, .038f, .02f});
    p.Ball(bearFur, {.08f, .04f, -.17f}, .052f);
    for (const float x : {-.16f, .10f}) p.Egg(skin, {x, -.32f, -.12f}, {.062f, .04f, .05f});
    return t;
}
inline Thing Teapot(Stuff stuff = azure, Stuff trim = gold) {
    Thing t{.pitch = .14f};
    Body& p = t.body;
    Arc(p, stuff, {-.27f, -.04f, 0}, .14f, .15f, pi / 2 - .2f, 3 * pi / 2 + .2f, .040f);
    p.Limb(stuff, {.19f, -.14f, 0}, {.40f, .12f, 0}, .095f, .045f);
    p.Egg(stuff, {0, -.07f, 0}, {.30f, .26f, .28f});
    p.Disc(trim, {0, .175f, 0}, .15f, .025f, .02f);
    p.Egg(stuff, {0, .19f, 0}, {.135f, .085f, .135f});
    p.Ball(trim, {0, .30f, 0}, .052f);
    p.Disc(stuff, {0, -.32f, 0}, .16f, .035f, .025f);
    HeartShape(p, white, {0, -.07f, -.28f}, .36f);
    return t;
}
inline Thing Kite() {
    Thing t;
    Body& p = t.body;
    const V corner[] = {{.10f, .42f, 0}, {.33f, .12f, 0}, {-.04f, -.22f, 0}, {-.20f, .20f, 0}}, middle{.07f, .13f, 0};
    const Stuff sails[] = {azure, gold, white, lime};
    for (int i = 0; i < 4; ++i) {
        const V a = corner[i], b = corner[(i + 1) % 4];
        for (int k = 0; k <= 9; ++k)
            p.Limb(sails[i], middle + V{0, 0, -.02f}, Mix(a, b, (k + .35f) / 9.7f), .045f, .040f).Deep(.6f).Melt(.012f);
    }
    Path(p, cream, {corner[2], {-.16f, -.28f, 0}, {-.10f, -.38f, 0}, {-.26f, -.43f, 0}}, .018f);
    for (const V& at : {V{-.15f, -.28f, 0}, V{-.20f, -.41f, 0}})
        for (const float d : {-1.f, 1.f}) p.Limb(pink, at, at + Way(.6f) * (d * .085f), .016f, .045f);
    return t;
}
inline Thing Football(Stuff patch = ink) {
    Thing t;
    Body& p = t.body;
    p.Ball(white, {}, .38f);
    const auto spot = [&](float up, float around) {
        const V n{std::sin(up) * std::cos(around), std::sin(up) * std::sin(around), -std::cos(up)};
        p.Egg(patch, n * .355f, {.115f, .115f, .035f}, {std::asin(n.y), std::atan2(n.x, -n.z) * -1, 0});
    };
    spot(.20f, 2.3f);
    for (int i = 0; i < 5; ++i) spot(1.12f, 2.3f + pi / 5 + i * 2 * pi / 5);
    return t;
}
inline Thing TopHat(Stuff stuff = ink, Stuff band = ruby) {
    Thing t{.pitch = .26f};
    Body& p = t.body;
    p.Disc(stuff, {0, -.27f, 0}, .43f, .035f, .03f);
    p.Cone(stuff, {0, .03f, 0}, .235f, .30f, .285f, .04f);
    p.Cone(band, {0, -.16f, 0}, .247f, .065f, .255f, .02f);
    p.Box(gold, {0, -.16f, -.25f}, {.06f, .055f, .02f}, .015f);
    return t;
}
inline Thing Boat(Stuff hull = ruby) {
    Thing t;
    Body& p = t.body;
    p.Limb(hull, {-.22f, -.24f, 0}, {.24f, -.24f, 0}, .14f, .12f);
    p.Box(hull, {0, .03f, 0}, {1, .24f, 1}, .01f).Carve(.02f);
    p.Limb(walnut, {0, -.22f, 0}, {0, .42f, 0}, .024f, .020f);
    p.Limb(white, {.10f, -.07f, 0}, {.04f, .36f, 0}, .10f, .015f).Deep(.4f);
    p.Limb(white, {.20f, -.09f, 0}, {.06f, .15f, 0}, .08f, .05f).Deep(.4f).Melt(.04f);
    p.Limb(gold, {-.11f, -.08f, 0}, {-.04f, .24f, 0}, .075f, .015f).Deep(.4f);
    return t;
}

}  // namespace toys
