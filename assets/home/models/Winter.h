// What the winter brings: snow behind the windows, a feast, and things for outside.
#pragma once

#include "home/models/Windows.h"

namespace rooms {

// Builds snowy landscapes and winter windows, then festive and outdoor things for the room. A
// Season holds the colours and brightness of a landscape; WinterView lays that landscape out in
// layers, and the window functions put it behind a casement. NoonWindow and DuskWindow then set a
// flat figure among the layers with PutOutside, so its depth must suit theirs. The other functions
// are independent builders, mostly standing on their origin, with the viewer towards negative z;
// ChristmasTree, GiftHeap, Skates and Snowboard assemble smaller ones. No state is kept between
// calls.
struct Season {
    uint32_t low, high, snow, shade, fir;
    float light = 1;
    bool hasLights = false;  // wave in the sky, as far north as that
};
// Snow behind a window, in relief, `deep` behind the wall: what is nearer hides what is farther. The sun goes over it.
inline Piece WinterView(const Box& o, float deep, const Season& c, V sun) {
    Piece p;
    const V middle = (o.low + o.high) * .5f, half = (o.high - o.low) * .5f, eye = Scene{}.eye;
    // x and y are where the viewer sees them in the opening: from -1 to 1
    const auto add = [&](Shape shape, float x, float y, float near, V size, const Material& m) -> Solid& {
        // The layer lies at z deep - near. k moves it along the line of sight and enlarges it as
        // much, so place and size look the same at any depth. With the eye at z -4 and deep 2,
        // near 0 gives k 1.5, and near .85 gives 1.2875.
        const float k = 1 + (deep - near) / -eye.z;
        // Sizes are shares of half the opening. A size without z becomes a thin relief of .012 *
        // k; one with z gets real depth, measured by the width.
        return p.Add(shape, eye + (middle + V{x, y} * half - eye) * k,
                     V{size.x * half.x, size.y * half.y, size.z > 0 ? size.z * half.x : .012f} * k, m, .008f);
    };
    const auto paint = [&](uint32_t foot, uint32_t top, float glow) { return Glowing(foot, top, glow * c.light); };
    // Larger than the opening, so that the edge of the sky stays out of sight.
    add(S::Box, 0, 0, 0, {1.2f, 1.15f}, paint(c.low, c.high, 1.05f));
    if (c.hasLights)
        for (int i = 0; i < 44; ++i) {  // a curtain of rays
            const float x = -1.08f + i * .05f, high = .25f + .07f * std::sin(i * 2.4f);
            // The centre is lifted by the ray's own half height, so the lower ends follow one
            // smooth wave while the upper ends are uneven.
            add(S::Egg, x, .36f + .15f * std::sin(x * 3.4f + .6f) + high, .01f, {.11f, high},
                paint(0x84FFC0, 0x7A52D0, 1.15f));
        }
    // The sun's x and y are its place and its z is its radius. Multiplying by half.x / half.y
    // keeps it round in an opening that is not square.
    add(S::Egg, sun.x, sun.y, .03f, {sun.z, sun.z * half.x / half.y}, paint(0xFFF3C8, 0xFFFBEA, 1.8f));
    // The term i * 2 % 3 goes 0, 2, 1, 0, 2, which makes the peaks uneven: heights -.18, .02,
    // -.08, -.18, .02.
    for (int i = 0; i < 5; ++i)
        add(S::Disc, -.95f + i * .50f, -.18f + .10f * (i * 2 % 3), .30f, {.36f, .46f, .36f},
            paint(c.shade, c.snow, .92f))
            .Tip(.01f);
    for (int i = 0; i < 4; ++i)
        add(S::Egg, -1.05f + i * .7f, -.62f + .08f * (i & 1), .62f + .02f * (i & 1), {.62f, .46f},
            paint(c.shade, c.snow, 1));
    for (int i = 0; i < 6; ++i) {
        const float x = -.92f + i * .37f + .06f * (i & 1), y = -.50f - .08f * (i % 3), size = .16f + .04f * (i * 2 % 3);
        // Three cones make a fir, each narrower by 24 hundredths of the lowest. The top one alone
        // fades into the colour of snow.
        for (int k = 0; k < 3; ++k) {
            const float r = size * (1 - .24f * k);
            add(S::Disc, x, y + k * size * 1.15f, .85f, {r, size * .95f, r}, paint(c.fir, k == 2 ? c.snow : c.fir, .9f))
                .Tip(.006f);
        }
    }
    // The nearest layer, at near 1.05. It covers the lower edge of the picture and whatever stands
    // deeper there.
    add(S::Egg, .25f, -1.05f, 1.05f, {1.5f, .40f}, paint(c.shade, c.snow, 1.1f));
    return p;
}
// These two leave out the last two fields and so get full light and no lights in the sky.
constexpr Season Noon{0xD8F0FC, 0x62B4EE, 0xFFFFFF, 0xBFDDF4, 0x3C8A74},
    Dusk{0xFFB25E, 0xE8809E, 0xFFE6DA, 0xC9A6D6, 0x5A5A94};
// Puts something flat before the snow, `deep` behind the wall; 1 high is half the height of the opening.
inline void PutOutside(Piece& p, const Box& o, float deep, const Piece& thing, float x, float y, float size) {
    const V middle = (o.low + o.high) * .5f, half = (o.high - o.low) * .5f, eye = Scene{}.eye;
    // The same rule as in WinterView: k makes up for the distance, so x, y and size mean what the
    // viewer sees in the opening, whatever `deep` is.
    const float k = 1 + deep / -eye.z;
    Put(p, thing, eye + (middle + V{x, y} * half - eye) * k, {}, size * half.y * k);
}
inline Piece WavingSnowman() {
    Piece p;
    const Material snow = Glowing(0xC6DDF2, 0xFFFFFF, 1.1f), coal = Glowing(0x3A3440, 0x3A3440, .8f),
                   wool = Glowing(0xE5443C, 0xE5443C, 1), twig = Glowing(0x8A5A3A, 0x8A5A3A, .9f);
    // The arms lie at z .01, behind the body, and begin inside its outline, so their inner ends
    // are hidden.
    p.Add(S::Rod, {.26f, .66f, .01f}, {.34f, .30f, 0}, twig, .022f),
        p.Add(S::Rod, {-.26f, .62f, .01f}, {-.32f, -.10f, 0}, twig, .022f);
    for (int k = -1; k <= 1; k += 2)
        p.Add(S::Rod, {.52f, .89f, .01f}, {.05f + .05f * k, .08f - .04f * k, 0}, twig, .016f);
    // The figure begins at y -.10, a little below its origin, and so can sink into the snow. The
    // parts overlap, and each higher one is .01 nearer.
    p.Add(S::Egg, {0, .26f, 0}, {.42f, .36f, .02f}, snow), p.Add(S::Egg, {0, .68f, -.01f}, {.30f, .26f, .02f}, snow);
    p.Add(S::Egg, {0, 1.03f, -.02f}, {.22f, .20f, .02f}, snow);
    p.Add(S::Box, {0, .87f, -.04f}, {.20f, .038f, .01f}, wool, .010f);
    p.Add(S::Box, {.12f, .74f, -.05f}, {.045f, .13f, .01f}, wool, .010f).Turn({0, 0, .15f});
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .075f, 1.07f, -.05f}, {.026f, .030f, .01f}, coal);
    p.Add(S::Rod, {0, 1.01f, -.06f}, {.15f, -.02f, 0}, Glowing(0xF59A3C, 0xF59A3C, 1.1f), .030f).Tip(.006f);
    for (float y : {.58f, .72f}) p.Add(S::Egg, {-.02f, y, -.05f}, {.026f, .026f, .01f}, coal);
    p.Add(S::Box, {0, 1.19f, -.05f}, {.26f, .026f, .01f}, coal, .012f),
        p.Add(S::Box, {0, 1.31f, -.05f}, {.16f, .12f, .01f}, coal, .016f);
    p.Add(S::Box, {0, 1.23f, -.07f}, {.162f, .030f, .01f}, wool, .004f);
    return p;
}
inline Piece NoonWindow(const Box& o) {
    Piece p = Casement(o, Painted, 2, 1, .015f);
    Put(p, WinterView(o, 2, Noon, {-.62f, .55f, .13f}), {});
    // With deep 2 the nearest snow lies at z .95, so .85 sets him before it. His hat ends at 1.43,
    // seen at -1.02 + 1.43 * 1.18 = .67 of the half height. The comma runs the call first and then
    // yields p.
    return PutOutside(p, o, .85f, WavingSnowman(), .50f, -1.02f, 1.18f), p;
}
// Lamps are lit behind its windows, and the church has a star.
inline Piece SnowyVillage() {
    Piece p;
    const Material wall = Glowing(0x7A5488, 0xA87898, .9f), snow = Glowing(0xD9B4D4, 0xFFF0EA, 1.05f),
                   lamp = Glowing(0xFFD070, 0xFFE9A8, 1.7f);
    const auto house = [&](float x, float wide, float high, float roof, int panes) {
        p.Add(S::Box, {x, high / 2, 0}, {wide, high / 2, .012f}, wall, .004f);
        // The roof starts .02 below the top of the wall, which closes the joint, and is 1.3 times
        // as wide for the eaves.
        p.Add(S::Disc, {x, high + roof / 2 - .02f, -.01f}, {wide * 1.30f, roof / 2, .014f}, snow, .008f).Tip(.015f);
        for (int i = 0; i < panes; ++i)
            p.Add(S::Box, {x + (i - (panes - 1) * .5f) * .22f, high * .52f, -.02f}, {.050f, .070f, .01f}, lamp, .008f);
    };
    house(-1.02f, .26f, .34f, .34f, 2), house(-.40f, .22f, .42f, .32f, 1), house(.98f, .30f, .36f, .40f, 2);
    // The last house is the church: .80 of wall and .56 of roof, less the overlap, end at 1.34,
    // right below the star at 1.37.
    house(.42f, .28f, .40f, .36f, 2), house(.06f, .13f, .80f, .56f, 1);
    p.Add(S::Egg, {.06f, 1.37f, -.02f}, {.045f, .045f, .01f}, lamp),
        p.Add(S::Egg, {.06f, 1.37f, .01f}, {.11f, .11f, .01f}, Halo(0xFFE0A0, .5f));
    return p;
}
inline Piece DuskWindow(const Box& o) {
    const Material paint = Plain(0xF3B49A, .04f, .35f);
    Piece p = Casement(o, paint, 1, 1, .015f);
    const float wide = (o.high.x - o.low.x) / 10;
    for (int i = 0; i < 10; ++i) {  // a carved board below the eaves
        const V at{o.low.x + (i + .5f) * wide, o.high.y - .04f, .02f};
        // The radius of .56 is more than half the spacing, so neighbouring scallops overlap into
        // one board.
        p.Add(S::Disc, at, {wide * .56f, .012f, wide * 1.1f}, paint, .008f).Turn({Quarter, 0, 0});
        // The hole belongs to the scallop just added. It is .18 wide to either side, and the next
        // scallop begins .44 from its middle, so it does not fill the hole. The landscape is put
        // in later and stays uncut.
        p.Add(S::Disc, at - V{0, wide * .45f, 0}, {wide * .18f, .05f, wide * .18f}, paint, .001f)
            .Turn({Quarter, 0, 0})
            .Carve();
    }
    Put(p, WinterView(o, 2, Dusk, {-.48f, .40f, .20f}), {});
    // At .98 the village stands between the firs at 1.15 and the nearest drift at .95, which hides
    // part of its foot.
    return PutOutside(p, o, .98f, SnowyVillage(), 0, -.74f, 1.0f), p;
}
// Ice grows from the corners of its panes, and snow has been blown against them.
inline Piece FrostWindow(const Box& o) {
    Piece p = Casement(o, Plain(0xDCEDF8, .05f, .3f), 2, 2, .015f);
    Put(p, WinterView(o, 2, Noon, {.45f, .50f, .13f}), {});
    // A quarter of the opening is half of one pane, as the casement above has two columns and two
    // rows. Change both together.
    const V middle = (o.low + o.high) * .5f, half = (o.high - o.low) * .25f;
    const Material snow = Glowing(0xDCEBF8, 0xFFFFFF, 1.1f), ice = Halo(0xF4FBFF, .62f);
    for (int i = 0; i < 4; ++i) {
        // Bit 0 of i chooses left or right, bit 1 lower or upper.
        const V pane = middle + half * V{i & 1 ? 1.f : -1.f, i & 2 ? 1.f : -1.f};
        for (int k = 0; k < 4; ++k) {
            // `in` points from the corner into the pane, and so its signs also mirror the fan. The
            // ice lies at z .10, behind the bars.
            const V in{k & 1 ? -1.f : 1.f, k & 2 ? -1.f : 1.f}, corner = pane - half * in * .92f + V{0, 0, .10f};
            for (int j = 0; j < 5; ++j) {  // a fan of feathers
                // Five angles from .10 to 1.47 fill the quarter turn between the two edges without
                // touching either; the lengths vary from .11 to .20.
                const float a = .10f + j * .342f, far = (j & 1 ? .16f : .11f) + .02f * ((i + k + j) % 3);
                p.Add(S::Egg, corner + in * V{std::cos(a) * far * .5f, std::sin(a) * far * .5f, 0},
                      {far * .62f, .030f, .012f}, ice)
                    .Turn({0, 0, std::atan2(std::sin(a) * in.y, std::cos(a) * in.x)});
            }
        }
        // A low drift along the pane's lower edge, uneven because the heights alternate.
        for (int k = -2; k <= 2; ++k)
            p.Add(S::Egg, {pane.x + k * half.x * .36f, pane.y - half.y + .030f, .11f},
                  {.085f, .042f + .014f * ((k + i) & 1), .02f}, snow)
                .Blend(k > -2 ? .03f : 0);
    }
    return p;
}
inline Piece Stocking(uint32_t colour) {  // hangs from the origin
    Piece p;
    const Material wool = Cloth(colour, colour, Knit, .7f), cuff = Cloth(0xFFF8EC, 0xF0E2D0);
    p.Add(S::Rod, {0, -.05f, 0}, {0, -.17f, 0}, wool, .058f);
    // The foot blends with the leg above it, which makes a heel instead of a joint.
    p.Add(S::Rod, {0, -.24f, 0}, {.085f, -.035f, -.01f}, wool, .058f).Blend(.03f);
    p.Add(S::Egg, {.095f, -.278f, -.012f}, {.050f, .050f, .054f}, cuff).Blend(.01f);
    p.Add(S::Disc, {0, -.04f, 0}, {.074f, .036f, .070f}, cuff, .025f);
    return p;
}
// A garland of fir with berries and lights, that hangs between two places.
inline Piece Garland(V from, V to, float hang, int count) {
    Piece p;
    // A parabola between the two ends: no sag at t 0 and 1, the full `hang` at .5. It also works a
    // little outside this range, which the next loop needs at both ends.
    const auto at = [&](float t) { return Mix(from, to, t) - V{0, hang * 4 * t * (1 - t)}; };
    for (int i = 0; i < count; ++i) {
        // `way` spans 1.4 steps along the garland. A twig runs from -.35 to .45 of it, thus from
        // -.49 to .63 of a step, and overlaps the next one. With a count of 0 the garland is
        // empty.
        const V a = at((i + .5f) / count), way = at((i + 1.2f) / count) - at((i - .2f) / count);
        for (int k = -1; k <= 1; ++k)
            p.Add(S::Rod, a - way * .35f, way * .8f + V{0, k * .048f, -.018f * (k == 0)},
                  Plain(k == 0 ? 0x5FAE62 : 0x3F8F55, 0), .030f)
                .Tip(.012f)
                .Blend(k > -1 ? .012f : 0);
    }
    for (int i = 0; i < count; ++i) {
        const V a = at((i + .5f) / count) + V{0, i & 1 ? .012f : -.020f, -.045f};
        if (i % 3 == 1)
            p.Add(S::Egg, a, All(.022f), Glowing(0xFFE08A, 0xFFF6D0, 2.2f)),
                p.Add(S::Egg, a, All(.075f), Halo(0xFFD98A, .45f));
        else
            p.Add(S::Egg, a, All(.021f), Plain(0xE5443C, .06f, .2f));
    }
    return p;
}
inline Piece FirWreath(float radius, uint32_t ribbon) {
    Piece p;
    for (int i = 0; i < 16; ++i) {
        // Sixteen steps of .3927 close the circle.
        const float a = i * .3927f;
        const V at{std::cos(a) * radius, std::sin(a) * radius, 0}, way{-std::sin(a) * .10f, std::cos(a) * .10f, 0};
        // `way` runs along the circle, and the added share of `at` bends one twig inward and the
        // other outward.
        for (int k = -1; k <= 1; k += 2)
            p.Add(S::Rod, at, way + at * (k * .22f) - V{0, 0, .02f}, Plain(k < 0 ? 0x3F8F55 : 0x5FAE62, 0), .040f)
                .Tip(.014f)
                .Blend(k > 0 ? .015f : 0);
        // Odd places carry a berry, and i % 4 alternates its two colours: four of each.
        if (i % 2) p.Add(S::Egg, at - V{0, 0, .048f}, All(.022f), Plain(i % 4 == 1 ? 0xE5443C : 0xF8C24A, .08f, .2f));
    }
    const Material band = Plain(ribbon, .05f, .3f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .01f, -radius, -.07f}, {d * .055f, -.13f, 0}, band, .020f).Tip(.026f);
        p.Add(S::Ring, {d * .062f, -radius + .012f, -.075f}, {.048f, .03f, .030f}, band, .017f)
            .Turn({Quarter, 0, d * .35f});
    }
    p.Add(S::Egg, {0, -radius, -.085f}, All(.028f), band);
    return p;
}
inline Piece SnowBoot(uint32_t colour) {
    Piece p;
    const Material rubber = Plain(colour, .05f, .25f);
    p.Add(S::Rod, {0, .09f, .05f}, {0, .20f, 0}, rubber, .068f).Tip(.074f);
    // The toe points to negative z and blends into the shaft, which becomes wider towards its top.
    p.Add(S::Egg, {0, .075f, -.05f}, {.066f, .062f, .125f}, rubber).Blend(.04f);
    p.Add(S::Box, {0, .016f, -.015f}, {.060f, .016f, .125f}, Plain(0x7A4C30, .02f), .014f);
    p.Add(S::Disc, {0, .34f, .05f}, {.088f, .034f, .088f}, Cloth(0xFFF6E8, 0xEBD9C2), .030f);
    // Comes last, so that it hollows the shaft and the cuff that are already there.
    p.Add(S::Disc, {0, .375f, .05f}, {.050f, .02f, .050f}, Dark, .01f).Carve(.01f);
    return p;
}
// Five skirts of branches, from the origin up. None are at its back.
inline Piece Branches(float height, float radius, uint32_t dark, uint32_t light) {
    Piece p;
    constexpr int tiers = 5;
    p.Add(S::Rod, {0, -.1f, 0}, {0, height * .3f, 0}, Walnut, radius * .12f);
    for (int i = 0; i < tiers; ++i) {
        // Upper skirts are narrower: from the full radius down to .36 of it. The last begins at
        // .724 of the height, and its cone ends at .724 + .92 * .30 = 1, thus exactly at `height`.
        const float t = static_cast<float>(i) / tiers, r = radius * (1 - .80f * t), y = height * (.10f + .78f * t),
                    h = height * .30f;
        p.Add(S::Disc, {0, y + h * .42f, 0}, {r * .80f, h * .5f, r * .80f}, Plain(dark, 0), .02f).Tip(r * .14f + .014f);
        // From 14 arms down to 6. Odd skirts are turned by half a step, so their branches hang in
        // the gaps of those below.
        const int arms = 14 - 2 * i;
        for (int k = 0; k < arms; ++k) {
            const float a = (k + .5f * (i & 1)) * 6.2832f / arms;
            const V out{std::cos(a), 0, std::sin(a)};
            // Positive z is the side away from the viewer. In the lowest skirt this leaves 8 of 14
            // branches, and the dark cone still fills the back.
            if (out.z < .3f)
                p.Add(S::Rod, out * (r * .30f) + V{0, y + h * .36f, 0}, out * (r * .66f) - V{0, h * .42f, 0},
                      Plain(light, 0), r * .16f + .012f)
                    .Tip(r * .07f + .010f);
        }
    }
    return p;
}
inline Piece Star(float size, const Material& m) {
    Piece p;
    StarOn(p, {}, size, m);
    return p;
}
inline Piece Gift(V half, uint32_t paper, uint32_t dots, uint32_t ribbon) {  // stands on the origin
    Piece p;
    const Material band = Plain(ribbon, .06f, .25f);
    p.Add(S::Box, {0, half.y, 0}, half, Patterned(paper, dots, Dots, .8f, .04f), .016f);
    // Both bands stand out .004 from the paper, or they would share its surface. The bow is
    // measured by half.x alone, so a narrow gift gets a small one.
    p.Add(S::Box, {0, half.y, 0}, {half.x * .16f, half.y + .004f, half.z + .004f}, band, .006f);
    p.Add(S::Box, {0, half.y, 0}, {half.x + .004f, half.y + .004f, half.x * .16f}, band, .006f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * half.x * .34f, 2 * half.y + .028f, 0}, {half.x * .32f, half.x * .16f, half.x * .18f}, band,
              .014f)
            .Turn({Quarter, 0, d * .45f});
    p.Add(S::Egg, {0, 2 * half.y + .016f, 0}, All(half.x * .16f), band);
    return p;
}
inline Piece ChristmasTree() {
    constexpr float high = 1.95f, wide = .72f, foot = .28f;
    Piece p;
    p.Add(S::Disc, {0, .14f, 0}, {.17f, .14f, .17f}, Plain(0xD9483E, .05f, .2f), .03f).Tip(.22f);
    p.Add(S::Ring, {0, .26f, 0}, All(.21f), Brass, .018f);
    // The branches begin at `foot`, the upper edge of the tub, and their trunk goes down .1 into
    // it.
    Put(p, Branches(high, wide, 0x2F8355, 0x5DB36B), {0, foot, 0});
    const uint32_t colours[] = {0xE5443C, 0xF8C24A, 0x5C9FE0, 0xFFF3E0, 0xF08AA0};
    for (int i = 0; i < 30; ++i) {  // in a spiral, where the viewer sees them
        // The angles stay between -.45 and -2.69, evenly to both sides of straight ahead, so z is
        // negative and nothing hangs at the back.
        const float t = (i + .5f) / 30, a = -.45f - 2.24f * Fraction(i * .382f + .08f),
                    y = foot + high * (.17f + .72f * t), r = wide * (1.0f - .86f * t) * .82f + .03f;
        const V at{std::cos(a) * r, y, std::sin(a) * r};
        if (i % 3 == 2)
            p.Add(S::Egg, at, All(.024f), Glowing(0xFFE08A, 0xFFF6D0, 2.4f)),
                p.Add(S::Egg, at, All(.085f), Halo(0xFFD98A, .5f));
        else
            p.Add(S::Egg, at, All(.055f - .018f * t), Plain(colours[i % 5], .10f, .15f));
    }
    // The tree ends at y 2.23; the star's middle is .11 above that.
    Put(p, Star(.15f, Glowing(0xFFD04A, 0xFFEFA0, 1.5f)), {0, foot + high + .11f, -.02f});
    p.Add(S::Egg, {0, foot + high + .11f, 0}, All(.30f), Halo(0xFFD98A, .40f));
    Put(p, Gift({.17f, .13f, .15f}, 0x5C9FE0, 0xDDEEFF, 0xFFF3E0), {-.46f, 0, -.40f}, {0, .25f, 0});
    Put(p, Gift({.13f, .09f, .13f}, 0xF8C24A, 0xFFF0B8, 0xE5443C), {-.10f, 0, -.58f}, {0, -.2f, 0});
    Put(p, Gift({.15f, .17f, .14f}, 0xE5443C, 0xFFC9BE, 0xF8C24A), {.42f, 0, -.42f}, {0, -.3f, 0});
    return p;
}
// He stands in a tub, for he is indoors.
inline Piece Snowman() {
    Piece p;
    const Material snow = Patterned(0xF7FBFF, 0xE3EEF8, Weave, 2), coal = Plain(0x3E3A44, .05f, .2f),
                   red = Cloth(0xE5544A, 0xFFF3E0, Stripes, .3f);
    p.Add(S::Disc, {0, .12f, 0}, {.36f, .12f, .36f}, Plain(0x8FB5CC, .35f, .3f), .02f).Tip(.42f);
    // Hollows the tub down to y .14. The snow is added after the cut and therefore stays whole,
    // its lowest part reaching to .12, into the floor.
    p.Add(S::Disc, {0, .22f, 0}, {.38f, .08f, .38f}, Plain(0x8FB5CC, .35f, .3f), .02f).Carve();
    p.Add(S::Ring, {0, .23f, 0}, All(.415f), Steel, .020f);
    p.Add(S::Egg, {0, .46f, 0}, {.37f, .34f, .35f}, snow);
    p.Add(S::Egg, {0, .92f, 0}, {.28f, .26f, .27f}, snow).Blend(.05f);
    p.Add(S::Egg, {0, 1.29f, 0}, {.215f, .20f, .205f}, snow).Blend(.03f);
    p.Add(S::Rod, {0, 1.28f, -.19f}, {.03f, -.01f, -.20f}, Plain(0xF58A32, .03f), .036f).Tip(.010f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .078f, 1.35f, -.188f}, All(.022f), coal);
        p.Add(S::Egg, {d * .13f, 1.26f, -.165f}, {.035f, .024f, .015f}, Plain(0xF9B8B0, 0));
        Pipe(p, {{d * .24f, .98f, -.03f}, {d * .42f, 1.05f, -.08f}, {d * .58f, 1.22f, -.08f}}, .018f, Walnut, .012f);
        p.Add(S::Rod, {d * .47f, 1.08f, -.08f}, {d * .13f, -.01f, -.02f}, Walnut, .012f).Tip(.008f);
    }
    // The square of i lifts the ends of the smile by .028 and moves them back by .016, as the face
    // curves away.
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Egg, {i * .034f, 1.195f + .007f * i * i, -.185f + .004f * i * i}, All(.012f), coal);
    for (float y : {.98f, .84f}) p.Add(S::Egg, {0, y, -.268f}, All(.026f), coal);
    p.Add(S::Ring, {0, 1.12f, 0}, All(.185f), red, .055f);
    p.Add(S::Box, {.13f, .93f, -.262f}, {.062f, .17f, .018f}, red, .016f).Turn({-.10f, 0, .12f});
    // Brim, crown and band lean by the same angle. The centres of the higher parts move to
    // positive x, by .002 and .012, so that the hat stays in one line.
    p.Add(S::Disc, {0, 1.475f, 0}, {.235f, .014f, .235f}, coal, .012f).Turn({0, 0, -.08f});
    p.Add(S::Disc, {.012f, 1.60f, 0}, {.145f, .12f, .145f}, coal, .02f).Tip(.155f).Turn({0, 0, -.08f});
    p.Add(S::Disc, {.002f, 1.515f, 0}, {.150f, .028f, .150f}, Plain(0xE5544A, 0), .01f).Turn({0, 0, -.08f});
    return p;
}
// They lean against the wall.
inline Piece Sledge(const Material& wood, uint32_t rope) {
    Piece p, s;  // lying on its runners, its front at negative z
    for (int d = -1; d <= 1; d += 2) {
        Pipe(s,
             {{d * .22f, .02f, .62f},
              {d * .22f, .02f, 0},
              {d * .22f, .02f, -.42f},
              {d * .22f, .07f, -.60f},
              {d * .22f, .19f, -.68f},
              {d * .22f, .27f, -.60f}},
             .026f, wood);
        // Posts and the crossbars below use the same three places along the sledge; change them in
        // both loops.
        for (float z : {.42f, .02f, -.36f}) s.Add(S::Rod, {d * .22f, .03f, z}, {0, .15f, 0}, wood, .022f);
    }
    for (float z : {.42f, .02f, -.36f}) s.Add(S::Rod, {-.24f, .17f, z}, {.48f, 0, 0}, wood, .022f);
    for (int i = -2; i <= 2; ++i)
        s.Add(S::Box, {i * .115f, .205f, .02f}, {.048f, .016f, .58f}, i & 1 ? wood : Plain(0xE5544A, .05f, .25f),
              .014f);
    s.Add(S::Rod, {-.24f, .25f, -.61f}, {.48f, 0, 0}, wood, .022f);
    Pipe(s, {{-.20f, .25f, -.62f}, {-.16f, .27f, -.30f}, {0, .26f, -.12f}, {.16f, .27f, -.30f}, {.20f, .25f, -.62f}},
         .012f, Plain(rope, 0));
    // The sledge was built lying down; now it is raised by a little less than a quarter turn,
    // which leaves it leaning.
    Put(p, s, {0, .70f, -.20f}, {Quarter - .16f, 3.1416f, 0});
    return p;
}
inline Piece Skis(uint32_t paint, uint32_t stripe) {
    Piece p;
    const Material board = Patterned(
        paint, stripe, [](V s, V) { return Band(s.z * 1.6f + .15f, .16f) + Band(s.z * 1.6f - .06f, .06f); }, 1, .06f);
    for (int d = -1; d <= 1; d += 2) {
        Piece ski, pole;
        ski.Add(S::Box, {0, .84f, 0}, {.058f, .82f, .016f}, board, .014f);
        ski.Add(S::Box, {0, 1.70f, -.035f}, {.052f, .085f, .015f}, board, .014f).Turn({-.50f, 0, 0}).Blend(.03f);
        ski.Add(S::Box, {0, .74f, -.035f}, {.050f, .13f, .022f}, Dark, .018f);
        ski.Add(S::Ring, {0, .78f, -.060f}, {.052f, .04f, .045f}, Plain(0xF8C24A), .014f).Turn({.5f, 0, 0});
        // The skis lean to opposite sides, and the right one stands .05 nearer, so that they do
        // not run into each other.
        Put(p, ski, {d * .13f, .01f, -.30f - .05f * (d > 0)}, {.15f, 0, d * -.07f});
        pole.Add(S::Rod, {0, .03f, 0}, {0, 1.22f, 0}, Steel, .013f);
        // The grip begins at 1.16, below the end of the shaft at 1.25, and so encloses it.
        pole.Add(S::Rod, {0, 1.16f, 0}, {0, .14f, 0}, Plain(0xE5544A), .024f);
        pole.Add(S::Ring, {0, .13f, 0}, All(.055f), Dark, .010f);
        Put(p, pole, {d * .31f, 0, -.30f}, {.18f, 0, d * .05f});
    }
    return p;
}
inline Piece Skate(const Material& leather, uint32_t lace) {  // on its blade, its toe at negative z
    Piece p;
    const Material cord = Plain(lace, 0);
    p.Add(S::Rod, {0, .13f, .055f}, {0, .17f, .012f}, leather, .062f).Tip(.068f);
    p.Add(S::Egg, {0, .105f, -.02f}, {.058f, .055f, .13f}, leather).Blend(.03f);
    p.Add(S::Egg, {0, .095f, -.10f}, {.056f, .048f, .075f}, leather).Blend(.02f);
    // The hollow is cut before the collar around it is added, which therefore stays whole.
    p.Add(S::Disc, {0, .325f, .068f}, {.050f, .04f, .050f}, Cream, .01f).Carve(.006f);
    p.Add(S::Ring, {0, .318f, .068f}, All(.060f), Cloth(0xFFE3D0, 0xF3C8B0), .018f);
    p.Add(S::Box, {0, .056f, -.02f}, {.046f, .012f, .155f}, Dark, .010f);
    p.Add(S::Box, {0, .016f, -.02f}, {.009f, .015f, .175f}, Steel, .006f);
    for (float z : {.08f, -.11f}) p.Add(S::Rod, {0, .02f, z}, {0, .03f, 0}, Steel, .016f);
    for (int i = 0; i < 5; ++i)
        p.Add(S::Rod, {-.034f, .165f + .030f * i, -.062f + .012f * i + .028f * (i == 0)}, {.068f, .008f, 0}, cord,
              .008f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * .030f, .30f, -.022f}, {.026f, .016f, .016f}, cord, .007f).Turn({Quarter, 0, d * -.5f});
    return p;
}
inline Piece Stump(float radius, float height) {
    Piece p;
    p.Add(S::Disc, {0, height / 2, 0}, {radius * 1.08f, height / 2, radius * 1.08f}, Wood(0x9A6A48, 0x6B4530), .03f)
        .Tip(radius);
    // The pattern depends on the distance from the middle alone, so it forms rings.
    p.Add(S::Disc, {0, height, 0}, {radius * .90f, .008f, radius * .90f},
          Patterned(0xF2CE96, 0xC98F58, [](V s, V) { return Band(Length(s.x, s.y) / .045f, .25f); }), .005f);
    return p;
}
inline Piece Skates() {
    Piece p = Placed(Stump(.27f, .42f), {0, 0, -.36f});
    // The top of the stump is at .428; at .425 the blades just touch it without a gap.
    Put(p, Skate(Plain(0xFFF8EE, .05f, .25f), 0xE5544A), {-.11f, .425f, -.36f}, {0, .55f, 0}, 1.25f);
    Put(p, Skate(Plain(0xFFF8EE, .05f, .25f), 0xE5544A), {.13f, .425f, -.40f}, {0, .30f, 0}, 1.25f);
    return p;
}
constexpr Season Night{0x4C7CC0, 0x232C72, 0xDDE8FF, 0x8FA4DC, 0x2F5878, .82f, true};
inline Piece NorthernLights(const Box& o) {
    Piece p = Casement(o, Plain(0x5F78B4, .04f, .35f), 2, 2, .015f);
    // Night has hasLights set, so WinterView adds its rays here; the light of .82 dims them with
    // the rest.
    return Put(p, WinterView(o, 2, Night, {.52f, .62f, .10f}), {}), p;
}
inline Piece GiftHeap() {
    Piece p;
    // Gifts stand on their origin, so one that lies on another is lifted by twice the lower half
    // height and .01 more: .49 on the first, then .49 + .30 + .01 = .80. A new size below needs
    // new heights above.
    Put(p, Gift({.30f, .24f, .26f}, 0xE5443C, 0xFFC9BE, 0xF8C24A), {-.24f, 0, .04f}, {0, .18f, 0});
    Put(p, Gift({.24f, .18f, .22f}, 0x3F9A6A, 0xCFF0D8, 0xFFF3E0), {.34f, 0, .02f}, {0, -.22f, 0});
    Put(p, Gift({.22f, .15f, .20f}, 0x5C9FE0, 0xDDEEFF, 0xE5443C), {-.20f, .49f, .02f}, {0, -.15f, 0});
    Put(p, Gift({.15f, .20f, .15f}, 0xF8C24A, 0xFFF0B8, 0xE5443C), {.33f, .37f, .02f}, {0, .3f, 0});
    Put(p, Gift({.16f, .11f, .14f}, 0xB78AE0, 0xEBDDFF, 0xFFF3E0), {.12f, 0, -.38f}, {0, .25f, 0});
    Put(p, Gift({.12f, .12f, .12f}, 0xFFF3E0, 0xE5443C, 0x3F9A6A), {-.22f, .80f, .02f}, {0, .4f, 0});
    return Put(p, Gift({.13f, .09f, .12f}, 0x3FB0B0, 0xD0F6F4, 0xF8C24A), {-.40f, 0, -.36f}, {0, -.4f, 0}), p;
}
inline Piece Snowboard() {
    Piece p, board;
    const Material paint = Patterned(
        0x7A5CC0, 0xFF9AC0, [](V s, V) { return Band(s.y / .55f + std::fabs(s.x) * 1.6f, .42f); }, 1, .07f);
    // Two upright discs round off the ends of the box, which reaches from .16 to 1.40, so the
    // board goes from .01 to 1.57.
    board.Add(S::Disc, {0, .18f, 0}, {.165f, .016f, .17f}, paint, .014f).Turn({Quarter, 0, 0});
    board.Add(S::Box, {0, .78f, 0}, {.150f, .62f, .016f}, paint, .014f).Blend(.03f);
    board.Add(S::Disc, {0, 1.40f, 0}, {.165f, .016f, .17f}, paint, .014f).Turn({Quarter, 0, 0}).Blend(.03f);
    for (float y : {.56f, 1.02f}) {
        board.Add(S::Box, {0, y, -.030f}, {.090f, .060f, .018f}, Dark, .016f);
        board.Add(S::Ring, {0, y, -.060f}, {.085f, .05f, .055f}, Plain(0xF8C24A, .04f), .020f).Turn({.5f, 0, 0});
    }
    Put(board, Star(.075f, Plain(0xFFF3DC, .04f)), {0, 1.30f, -.022f});
    Put(p, board, {0, .01f, -.34f}, {.17f, 0, -.05f});
    for (int d = -1; d <= 1; d += 2)
        Put(p, SnowBoot(0x4F8FC8), {.30f + .075f * d, 0, -.40f}, {0, .2f + .2f * d, 0}, .95f);
    return p;
}

}  // namespace rooms
