// What players own and win.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Builds the models of things a player can hold, from a coin to a sack: a function fills the body
// of a fresh Thing with simple shapes and returns it. Smaller z is nearer to the viewer, y points
// up, and boxes and eggs are given by half sizes. The order of shapes counts, for a shape with
// Carve cuts into what was added before it, so a part that must stay whole is added later.
// Patterned stuffs take their brightness from a function of the point.
inline const Stuff toffeeFace = Make(0xE8A060, 0xC87030, 0x6C3010, {.gloss = .5f, .blur = .2f});
inline const Stuff snow = Make(0xE8FAFF, 0x8CD4FF, 0x3C78D8);
// A brilliant is cut in facets. Each has a brightness of its own, as in a drawing: true reflections would only flicker
// at this size.
inline float Facets(V p) {
    // The angle is 0 towards the viewer and is rounded to the nearest eighth of a turn. Adding 8
    // brings negative eighths into the range of the tables: -pi / 2 gives -2, and (-2 + 8) & 7 is
    // 6. Both pi and -pi give 4, so no seam shows at the back.
    const int k = (static_cast<int>(std::floor(std::atan2(p.x, -p.z) / (pi / 4) + .5f)) + 8) & 7;
    const float crown[] = {.10f, .34f, -.10f, .22f, 0, .30f, -.06f, .26f};
    const float foot[] = {.16f, -.34f, .30f, -.20f, .06f, -.36f, .20f, -.12f};
    // These heights belong to Gem, whose flat top lies at .02 + .225 = .245 and whose upper and
    // lower cuts meet near .05. If the cuts move, these limits must move too.
    return p.y > .232f ? .42f : p.y > .068f ? crown[k] : foot[k];
}
inline const Stuff brilliant = Make(0xA8F2FF, 0x2CA4FF, 0x0A34C8, {.gloss = .45f, .blur = .3f, .pattern = Facets});
enum class Coinage { House, Paw };
inline Thing Coin(Stuff rim = coinRim, Stuff face = coinFace, Coinage sign = Coinage::House) {
    Thing t;
    Body& p = t.body;
    p.Disc(rim, {}, .415f, .085f, .06f, facing);
    // The front of the rim lies at z -.085. This cut goes down to -.04 and the next disc fills it
    // up to -.06, which leaves a face sunk by .025.
    p.Disc(face, {0, 0, -.085f}, .315f, .045f, .02f, facing).Carve(.01f);
    p.Disc(face, {0, 0, -.01f}, .31f, .05f, .01f, facing);
    if (sign == Coinage::Paw) {
        PawShape(p, rim, {0, -.01f, -.06f}, .33f);
        return t;
    }
    for (const float d : {-1.f, 1.f}) p.Limb(rim, {d * .185f, .02f, -.05f}, {0, .175f, -.05f}, .046f, .046f).Melt(.01f);
    p.Box(rim, {0, -.065f, -.05f}, {.135f, .115f, .045f}, .03f).Melt(.01f);
    p.Box(rim, {0, .035f, -.05f}, {.095f, .095f, .045f}, .02f, {0, 0, pi / 4}).Melt(.01f);
    // The door is cut last, because the walls have to be there first.
    p.Box(face, {0, -.12f, -.08f}, {.038f, .07f, .06f}, .02f).Carve(.005f);
    return t;
}
// Cut out of a block, facet after facet.
inline Thing Gem(Stuff stone = brilliant) {
    Thing t{.pitch = -.18f};
    Body& p = t.body;
    const V at{0, .02f, 0};
    p.Box(stone, at, {.6f, .35f, .6f}, .01f);
    // The cutting box reaches 1 from its middle, and the middle lies at distance + 1 along n, so
    // its near side is a plane at just that distance from the middle of the stone.
    const auto cut = [&](float tilt, float around, float distance) {
        const V n{std::sin(tilt) * std::sin(around), std::cos(tilt), std::sin(tilt) * std::cos(around)};
        p.Box(stone, at + n * (distance + 1), {1, 1, 1}, .001f, {tilt, around, 0}).Carve(.012f);
    };
    for (int i = 0; i < 8; ++i) {
        cut(.86f, i * pi / 4 + pi / 8, .335f);
        cut(2.28f, i * pi / 4 + pi / 8, .295f);
    }
    cut(0, 0, .225f);
    return t;
}
inline Thing Infinity(Stuff stuff = white) {
    Thing t;
    std::vector<V> way;
    // Step 64 repeats step 0 and so closes the loop.
    for (int i = 0; i <= 64; ++i) {
        const float a = i * 2 * pi / 64, s = std::sin(a);
        way.push_back({.27f * std::cos(a) / (1 + s * s), .32f * s * std::cos(a) / (1 + s * s), 0});
    }
    Path(t.body, stuff, way, .052f);
    return t;
}
inline Thing Ticket(Stuff stuff = pink, Stuff sign = white) {
    Thing t;
    Body& p = t.body;
    const float turn = .30f;
    p.Box(stuff, {}, {.40f, .24f, .045f}, .05f, {0, 0, turn});
    // The bites are deeper than the card and go right through it. They come before the star and
    // dots, which stay whole.
    for (const float d : {-1.f, 1.f}) p.Disc(stuff, Way(turn) * (d * .40f), .075f, .3f, .005f, facing).Carve(.005f);
    StarSign(p, sign, {0, 0, -.05f}, .13f, .5f, turn);
    for (const float d : {-1.f, 1.f})
        for (int i = -2; i <= 2; ++i)
            p.Ball(sign, Way(turn) * (d * .255f) + Way(turn + pi / 2) * (i * .085f) + V{0, 0, -.045f}, .018f);
    return t;
}
inline Thing Blossom(Stuff petal = pink, Stuff heart = gold, int count = 5) {
    Thing t;
    const float wide = count > 6 ? .085f : .155f, far = count > 6 ? .31f : .25f;
    for (int i = 0; i < count; ++i) {
        const V way = Way(pi / 2 + i * 2 * pi / count), back{0, 0, i & 1 ? .03f : 0};
        t.body.Limb(petal, way * far + back, way * .10f + back, wide, wide * .55f).Deep(.5f);
    }
    t.body.Egg(heart, {0, 0, -.07f}, {.135f, .135f, .085f});
    return t;
}
// Four times the angle gives four light and four dark arms. The factor must be whole, or the arms
// would break where atan2 jumps. The radius bends them: by 14 * .255 / 4 = .89 radians at the edge
// of the ball in Candy.
inline float Swirl(V p) { return std::sin(std::atan2(p.y, p.x) * 4 + std::hypot(p.x, p.y) * 14) > 0 ? .3f : -.75f; }
inline const Stuff sweet = Make(0xFFFFFF, 0xFFD8E8, 0xF01858, {.pattern = Swirl});
inline Thing Candy(Stuff stuff = sweet, Stuff wrapping = pink) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f})
        for (int i = -1; i <= 1; ++i)
            p.Limb(wrapping, Way(.5f) * (d * .20f), Way(.5f + i * .33f) * (d * .43f), .04f, .085f).Deep(.5f).Melt(.01f);
    p.Ball(stuff, {0, 0, -.03f}, .255f);
    return t;
}
inline Thing Drop(Stuff stuff = azure) {
    Thing t;
    t.body.Ball(stuff, {0, -.12f, 0}, .29f);
    t.body.Limb(stuff, {0, -.06f, 0}, {0, .42f, 0}, .25f, .02f).Melt(.05f);
    return t;
}
inline Thing Dice(Stuff stuff = white, Stuff pips = ruby) {
    Thing t;
    Body& p = t.body;
    p.Box(stuff, {}, {.29f, .29f, .29f}, .075f);
    // Side 0 is the front, 1 the top and 2 the right. A pip is thin along the axis its side faces.
    const auto pip = [&](float x, float y, int side) {
        const V at[] = {{x, y, -.29f}, {x, .29f, y}, {.29f, x, y}};
        const V half[] = {{.055f, .055f, .012f}, {.055f, .012f, .055f}, {.012f, .055f, .055f}};
        p.Egg(pips, at[side], half[side]);
    };
    for (const float d : {-1.f, 1.f}) {
        for (const float e : {-1.f, 1.f}) pip(d * .14f, e * .14f, 0);
        pip(d * .13f, d * .13f, 2);
    }
    pip(0, 0, 0);
    pip(0, 0, 1);
    // The pips are placed while the cube is square to the axes, then all is turned together. The
    // two turns can't change places without changing the pose.
    p.Turn({0, .65f, 0});
    p.Turn({-.55f, 0, 0});
    return t;
}
inline Thing Lantern(Stuff metal = coral) {
    Thing t{.pitch = .12f, .halo = 0xFFC850};
    Body& p = t.body;
    Arc(p, ink, {0, .22f, 0}, .20f, .22f, 0, pi, .026f);
    p.Disc(lampLight, {0, -.08f, 0}, .19f, .20f, .07f);
    p.Cone(metal, {0, .20f, 0}, .26f, .075f, .10f, .03f);
    p.Disc(metal, {0, -.33f, 0}, .265f, .06f, .03f);
    for (int i = 0; i < 4; ++i) {
        const float a = pi / 4 + i * pi / 2;
        // The bars stand at .22, clear of the light with its radius of .19, and their ends reach
        // into roof and foot.
        p.Limb(metal, {std::cos(a) * .22f, .14f, std::sin(a) * .22f}, {std::cos(a) * .22f, -.30f, std::sin(a) * .22f},
               .024f, .024f);
    }
    return t;
}
inline Thing Snowflake(Stuff stuff = snow) {
    Thing t;
    for (int i = 0; i < 6; ++i) {
        const V way = Way(pi / 2 + i * pi / 3);
        t.body.Limb(stuff, {}, way * .40f, .052f, .046f).Melt(.01f);
        for (const float d : {-1.f, 1.f})
            t.body.Limb(stuff, way * .22f, way * .22f + Way(pi / 2 + i * pi / 3 + d * .85f) * .14f, .040f, .038f)
                .Melt(.01f);
    }
    t.body.Ball(azure, {0, 0, -.04f}, .075f);
    return t;
}
inline Thing Pumpkin() {
    Thing t{.pitch = .15f};
    Body& p = t.body;
    for (int i = 0; i < 9; ++i) {
        // Starting at -pi / 2 puts rib 0 straight in front.
        const float a = i * 2 * pi / 9 - pi / 2;
        p.Egg(pumpkin, {std::cos(a) * .20f, -.06f, std::sin(a) * .20f}, {.195f, .29f, .195f}).Melt(.015f);
    }
    p.Limb(leaf, {0, .18f, 0}, {.06f, .36f, 0}, .06f, .05f);
    Leaf(p, {.04f, .21f, -.12f}, .30f, .35f);
    return t;
}
inline Thing Television(Stuff stuff = lilac) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Limb(ink, {0, .20f, 0}, {d * .17f, .42f, 0}, .022f, .030f);
        p.Limb(walnut, {d * .22f, -.30f, 0}, {d * .27f, -.42f, 0}, .045f, .03f);
    }
    p.Box(stuff, {0, -.06f, 0}, {.41f, .29f, .12f}, .10f);
    p.Box(cream, {-.07f, -.06f, -.10f}, {.28f, .22f, .04f}, .08f);
    p.Box(sky, {-.07f, -.06f, -.125f}, {.235f, .175f, .04f}, .06f);
    for (const float d : {0.f, 1.f}) p.Ball(gold, {.30f, .05f - d * .12f, -.12f}, .04f);
    return t;
}
inline const Stuff linen = Make(0xFFE0A8, 0xDCA260, 0x8C5028, {.gloss = .12f, .blur = .25f});
inline Thing Sack(Stuff stuff = linen) {
    Thing t;
    Body& p = t.body;
    p.Egg(stuff, {0, -.13f, 0}, {.36f, .29f, .30f});
    p.Limb(stuff, {0, -.05f, 0}, {0, .16f, 0}, .24f, .11f).Melt(.08f);
    for (int i = -1; i <= 1; ++i) p.Limb(stuff, {0, .20f, 0}, {i * .13f, .34f, 0}, .07f, .07f).Melt(.04f);
    p.Ring(ruby, {0, .195f, 0}, .105f, .036f);
    return t;
}

}  // namespace toys
