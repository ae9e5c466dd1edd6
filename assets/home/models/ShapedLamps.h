// Lamps for rooms to choose from: to read by, or in the shape of something else.
#pragma once

#include "home/models/Lamps.h"
#include "home/models/Vases.h"

namespace rooms {

// Pleated all around, as for a Disc that is as deep as wide.
inline Material Pleated(uint32_t foot, uint32_t top, float glow) {
    Material m = Glowing(foot, top, glow);
    // The angle times 30 puts thirty waves around the shade. Keep that factor whole, or the wave
    // breaks where atan2 jumps from pi to minus pi. Under the wave the value climbs from .12 at
    // s.z 0 to .88 at s.z 1, give or take .22.
    m.pattern = [](V s, V p) { return .12f + .76f * s.z + .22f * std::sin(std::atan2(p.x, p.y) * 30); };
    return m;
}
// A lamp to read by: below its pleats there is room for a cup and a book.
inline Piece ReadingLamp(const Material& wood, uint32_t foot, uint32_t middle, uint32_t top) {
    Piece p;
    p.Add(S::Disc, {0, .030f, 0}, {.20f, .030f, .20f}, wood, .02f);
    p.Add(S::Disc, {0, .095f, 0}, {.070f, .045f, .070f}, wood, .02f).Tip(.028f).Blend(.03f);
    p.Add(S::Rod, {0, .10f, 0}, {0, 1.42f, 0}, Brass, .017f);
    p.Add(S::Disc, {0, .565f, 0}, {.29f, .020f, .29f}, wood, .014f);
    p.Add(S::Disc, {0, .520f, 0}, {.035f, .040f, .035f}, wood, .01f).Tip(.10f);
    p.Add(S::Ring, {0, .605f, 0}, All(.280f), Brass, .009f);
    // The two tiers meet: this one reaches .075 either way of 1.43 and ends at 1.505, and the next
    // begins at 1.575 - .075 = 1.500 with the same radius, .235. Both have the colour `middle`
    // there, so that the colours run on as well.
    p.Add(S::Disc, {0, 1.43f, 0}, {.335f, .075f, .335f}, Pleated(foot, middle, 1.2f), .010f).Tip(.235f);
    p.Add(S::Disc, {0, 1.575f, 0}, {.235f, .075f, .235f}, Pleated(middle, top, 1.2f), .010f).Tip(.150f).Blend(.01f);
    for (int i = 0; i < 26; ++i) {  // its fringe
        // 26 steps of .24166 come to 6.283, one full turn. The strands start at 1.355, the lower
        // edge of the shade (1.43 - .075), so both must be moved together. Only strands that
        // follow another one get a Blend other than 0.
        const float a = i * .24166f;
        p.Add(S::Rod, {std::cos(a) * .325f, 1.355f, std::sin(a) * .325f}, {0, -.040f, 0}, Plain(0xF6C35C, 0), .022f)
            .Tip(.012f)
            .Blend(i ? .004f : 0);
    }
    p.Add(S::Ring, {0, 1.650f, 0}, All(.150f), Brass, .009f);
    p.Add(S::Egg, {0, 1.70f, 0}, {.024f, .034f, .024f}, Brass);
    p.lights.push_back({{0, 1.45f, 0}, V{1, .65f, .32f} * 4.2f, .38f, .8f});
    return p;
}
// A flower of glass that hangs with its mouth open; `at` is its middle.
inline void GlassFlower(Piece& p, V at, float r, uint32_t foot, uint32_t top) {
    p.Add(S::Egg, at + V{0, r * .84f}, V{.30f, .22f, .30f} * r, Plain(0x6FA36A, .05f, .3f));
    for (int i = 0; i < 6; ++i) {
        // Six steps of 1.0472 make a full turn. Adding at.x turns flowers at different places
        // differently: in FlowerLamp the first petals start at -.14, .80 and .24.
        const float a = i * 1.0472f + .52f + at.x;
        // The order of the two turns matters: the petal is tilted by .46 while it still points
        // along x, and only then swung round to its own angle. The other way about, all petals
        // would lean to the same side instead of opening outwards.
        p.Add(S::Egg, at + V{std::cos(a) * r * .50f, 0, std::sin(a) * r * .50f}, V{.26f, .90f, .50f} * r,
              Glowing(foot, top, 1.12f))
            .Turn({0, 0, .46f})
            .Turn({0, -a, 0})
            .Blend(i ? r * .012f : 0);
    }
    p.Add(S::Egg, at - V{0, r * .56f}, V{.36f, .32f, .36f} * r, Glowing(0xFFF6D0, 0xFFE9A8, 2.2f));
}
// A stem with two leaves, and three flowers that bow down to who sits below.
inline Piece FlowerLamp(uint32_t foot, uint32_t top) {
    Piece p;
    const Material stem = Plain(0x6FA36A, .05f, .3f), leaf = Leafy(0xA8DC88, 0x4F9A5C);
    p.Add(S::Disc, {0, .035f, 0}, {.19f, .035f, .19f}, stem, .03f).Tip(.13f);
    Pipe(p,
         {{0, .05f, 0},
          {.04f, .55f, 0},
          {.03f, 1.15f, 0},
          {-.10f, 1.62f, 0},
          {-.36f, 1.80f, 0},
          {-.60f, 1.70f, 0},
          {-.66f, 1.52f, 0}},
         .027f, stem, .014f);
    Pipe(p, {{.03f, 1.12f, 0}, {.09f, 1.42f, -.03f}, {.21f, 1.50f, -.05f}, {.28f, 1.35f, -.05f}}, .017f, stem, .011f);
    Pipe(p, {{-.03f, 1.46f, 0}, {-.14f, 1.56f, -.06f}, {-.26f, 1.50f, -.10f}, {-.28f, 1.36f, -.10f}}, .016f, stem,
         .011f);
    // Each flower hangs .84 of its size below the end of a stem: the first has its middle at 1.36,
    // and 1.36 + .84 * .190 = 1.52, the last height of the long Pipe. Whoever moves a stem's end
    // or changes a size has to move the blossom too. The two arrays are paired by index.
    const V blossoms[] = {{-.66f, 1.36f, 0}, {.28f, 1.23f, -.05f}, {-.28f, 1.24f, -.10f}};
    const float sizes[] = {.190f, .145f, .140f};
    for (int i = 0; i < 3; ++i) GlassFlower(p, blossoms[i], sizes[i], foot, top);
    Leaf(p, {.02f, .30f, 0}, 3.5f, 1.05f, .24f, leaf, .30f, .5f);
    Leaf(p, {.03f, .42f, 0}, .35f, 1.10f, .20f, leaf, .30f, .5f);
    p.lights.push_back({{-.45f, 1.22f, -.04f}, V{1, .62f, .42f} * 3.6f, .30f, .7f});
    return p;
}
// Daisies on its foot, and a pleated shade with a white hem. It shines as any lamp on a table.
inline Piece DaisyLamp(uint32_t glaze, uint32_t shade) {
    Piece p;
    Material china = Patterned(glaze, 0xFFFBF2, Porcelain, .78f, .05f);
    china.rough = .14f;
    p.Add(S::Disc, {0, .014f, 0}, {.070f, .014f, .070f}, Ceramic(0xFFFBF2), .008f);
    p.Add(S::Egg, {0, .108f, 0}, {.098f, .096f, .098f}, china);
    p.Add(S::Disc, {0, .212f, 0}, {.026f, .016f, .026f}, Ceramic(0xFFFBF2), .008f);
    p.Add(S::Disc, {0, .360f, 0}, {.178f, .112f, .178f}, Pleated(0xFFEFC4, shade, 1.2f), .010f).Tip(.100f);
    for (int i = 0; i < 20; ++i) {
        const float a = i * .31416f;
        p.Add(S::Egg, {std::cos(a) * .178f, .246f, std::sin(a) * .178f}, {.024f, .017f, .020f}, Cream)
            .Turn({0, -a, 0})
            .Blend(i ? .002f : 0);
    }
    p.Add(S::Ring, {0, .472f, 0}, All(.100f), Cream, .008f);
    // A whole TableLamp is built here just for its lights, and the rest of it is dropped. The
    // assignment replaces the list, so a light pushed before this line would be lost.
    p.lights = TableLamp(Cream, shade, 1.3f).lights;
    return p;
}
// What shines from within is brightest in its middle. For Eggs; `scale` is half their depth.
inline Material Aglow(uint32_t edge, uint32_t middle, float glow, float scale, bool isTall = false) {
    Material m = Glowing(edge, middle, glow);
    m.scale = scale;
    // The value rises with -p.x, from 0 at -.1 to 1 at 1.0, so `middle` shows where p.x nears -1
    // and `edge` from p.x .1 onwards. An Egg that is longest in height needs p.z in its place;
    // `isTall` then replaces this first pattern.
    m.pattern = [](V, V p) { return Smooth(-.1f, 1.0f, -p.x); };
    if (isTall) m.pattern = [](V, V p) { return Smooth(-.1f, 1.0f, -p.z); };
    return m;
}
// A rabbit that has fallen asleep already.
inline Piece RabbitLamp(uint32_t edge, uint32_t middle) {
    Piece p;
    const auto skin = [&](float deep, bool isTall = false) { return Aglow(edge, middle, 1.2f, deep, isTall); };
    p.Add(S::Disc, {0, .014f, 0}, {.150f, .014f, .130f}, Oak, .010f);
    p.Add(S::Egg, {0, .125f, .01f}, {.150f, .120f, .1501f}, skin(.15f));
    p.Add(S::Egg, {0, .270f, -.02f}, {.128f, .108f, .1281f}, skin(.128f)).Blend(.02f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .062f, .420f, 0}, {.036f, .110f, .030f}, skin(.030f, true)).Turn({0, 0, d * -.16f});
        p.Add(S::Egg, {d * .064f, .415f, -.018f}, {.019f, .080f, .018f}, Glowing(0xFFB0A8, 0xFF9AA0, 1.1f))
            .Turn({0, 0, d * -.16f});
        p.Add(S::Egg, {d * .070f, .045f, -.120f}, {.045f, .030f, .0451f}, skin(.045f));
        p.Add(S::Box, {d * .052f, .278f, -.140f}, {.021f, .0045f, .006f}, Dark, .004f).Bend(14).Turn({0, d * -.42f, 0});
        p.Add(S::Egg, {d * .082f, .244f, -.118f}, {.020f, .013f, .010f}, Glowing(0xFF8E96, 0xFF8E96, 1.05f))
            .Turn({0, d * -.7f, 0});
    }
    p.Add(S::Egg, {0, .256f, -.150f}, {.013f, .010f, .008f}, Glowing(0xE9606E, 0xE9606E, 1));
    p.lights.push_back({{0, .28f, 0}, V{1, .56f, .30f} * 6.0f, .24f, .7f});
    return p;
}
// It only sets off once everybody dreams. Its gores are light and dark by turns.
inline Piece BalloonLamp(uint32_t dark, uint32_t light) {
    Piece p;
    constexpr float r = .165f;
    const V at{0, .335f, 0};
    for (int i = 0; i < 12; ++i) {
        // Twelve steps of .5236 make a turn. The half step of .2618 puts a seam at the front:
        // straight ahead is 4.712, between gore 8 at 4.451 and gore 9 at 4.974. The number of
        // gores has to stay even, or two of a kind would meet.
        const float a = i * .5236f + .2618f;
        Material gore = i & 1 ? Glowing(0xFFE9C0, 0xFFF8E4, 1.15f) : Glowing(light, dark, 1.25f);
        p.Add(S::Egg, at + V{std::cos(a), 0, std::sin(a)} * (r * .50f), V{.58f, 1.0f, .32f} * r, gore)
            .Turn({0, 0, .12f})
            .Turn({0, -a, 0})
            .Blend(i ? r * .02f : 0);
    }
    p.Add(S::Disc, {0, .175f, 0}, {.048f, .035f, .048f}, Glowing(dark, dark, 1.1f), .006f).Tip(.085f);
    for (int i = 0; i < 4; ++i) {
        // The two lowest bits of i give the four corners, (-1, -1), (1, -1), (-1, 1) and (1, 1).
        // Each rope starts at .090, below the basket's rim at .104, and ends at .160, inside the
        // mouth of the balloon.
        const float x = i & 1 ? 1 : -1, z = i & 2 ? 1 : -1;
        p.Add(S::Rod, {x * .040f, .090f, z * .036f}, {x * .010f, .070f, z * .008f}, Brass, .005f);
    }
    p.Add(S::Disc, {0, .070f, 0}, {.046f, .034f, .046f}, Wood(0xD9A566, 0xB07B42), .010f).Tip(.056f);
    p.Add(S::Ring, {0, .102f, 0}, All(.055f), Wood(0xB98048, 0x8A5A30), .009f);
    const V puffs[] = {
        {-.085f, .030f, -.02f}, {0, .034f, -.05f}, {.085f, .028f, -.02f}, {-.03f, .03f, .05f}, {.05f, .03f, .05f}};
    for (int i = 0; i < 5; ++i)  // a cloud carries it
        p.Add(S::Egg, puffs[i], {.062f, i == 1 ? .044f : .036f, .055f}, Plain(0xFFFDF8, .03f)).Blend(i ? .02f : 0);
    p.lights.push_back({{0, .33f, 0}, V{1, .60f, .30f} * 6.0f, .26f, .7f});
    return p;
}
// Dogs that run around a shade, each after the next one, as long as there is light.
inline float Chase(V s, V p) {
    // The factor .95493 is 6 / (2 pi), so the angle counts from -3 to 3 and its fraction repeats
    // six times; a count that isn't whole would cut a dog at the seam. x then runs from -.13 to
    // .13, and the dog reaches only from about -.10 to .09, so that neighbours stay apart.
    const float x = (Fraction(std::atan2(p.x, p.y) * .95493f) - .5f) * .26f, y = (s.z - .44f) * .34f;  // six
    const auto oval = [&](float ax, float ay, float a, float b, float turn = 0) {
        return Oval(x - ax, y - ay, a, b, turn);
    };
    const float dog = oval(0, 0, .056f, .024f) + oval(-.062f, .028f, .026f, .022f) + oval(-.086f, .020f, .016f, .010f) +
                      oval(-.050f, .054f, .008f, .018f, -.4f) + oval(-.068f, .056f, .008f, .018f, .1f) +
                      oval(.064f, .024f, .026f, .010f, .8f) + oval(-.054f, -.030f, .026f, .009f, .7f) +
                      oval(-.036f, -.034f, .024f, .009f, 1.2f) + oval(.036f, -.034f, .024f, .009f, -1.1f) +
                      oval(.056f, -.028f, .026f, .009f, -.6f);
    // The ovals overlap and their sum can pass 1, hence the Clamp. At s.z .44, paper without a dog
    // gives .23, and where a dog is it becomes .03 + .95 = .98.
    return Clamp(.10f + .30f * s.z - .2f * Clamp(dog)) + Clamp(dog) * .95f;
}
// Three legs, and a shade on which somebody is always running.
inline Piece TripodLamp(const Material& wood, uint32_t shade) {
    Piece p;
    for (int i = 0; i < 3; ++i) {
        // Three steps of 2.0944 make a turn, and the start at .5236 brings the last leg to 4.712,
        // straight to the front. A leg spreads from .05 to .32 on its way down, so at a height of
        // .62 it stands .19 out; the brass rods reach .18 and end inside it.
        const float a = i * 2.0944f + .5236f, c = std::cos(a), s = std::sin(a);
        p.Add(S::Rod, {c * .05f, 1.26f, s * .05f}, {c * .27f, -1.23f, s * .27f}, wood, .030f).Tip(.020f);
        p.Add(S::Rod, {0, .62f, 0}, {c * .18f, 0, s * .18f}, Brass, .009f);
    }
    p.Add(S::Disc, {0, 1.28f, 0}, {.070f, .035f, .070f}, Brass, .014f);
    p.Add(S::Rod, {0, 1.30f, 0}, {0, .12f, 0}, Brass, .016f);
    Material paper = Glowing(0xFFDC94, shade, 1.2f);
    paper.pattern = Chase;
    p.Add(S::Disc, {0, 1.58f, 0}, {.30f, .18f, .30f}, paper, .015f).Tip(.24f);
    for (float y : {1.405f, 1.755f}) p.Add(S::Ring, {0, y, 0}, All(y < 1.5f ? .297f : .236f), Brass, .009f);
    p.lights.push_back({{0, 1.58f, 0}, V{1, .62f, .30f} * 4.5f, .34f, .8f});
    return p;
}
// A glowing stem under a domed cap, a child beside it, and a door and a window at the front. The
// caps of both are made in the same way: a full Egg, cut flat by a wide Box, then pale dots laid
// on its front.
inline Piece MushroomLamp(uint32_t cap) {
    Piece p;
    p.Add(S::Disc, {0, .12f, 0}, {.085f, .12f, .085f}, Glowing(0xFFF6E2, 0xFFE2B0, 1.0f), .03f).Tip(.055f);
    p.Add(S::Egg, {0, .25f, 0}, {.215f, .185f, .215f}, Glowing(cap, cap, 1.15f));
    // The upper face of this Box, at .10 + .125 = .225, becomes the underside of the cap, just
    // below the middle of the Egg at .25.
    p.Add(S::Box, {0, .10f, 0}, {.4f, .125f, .4f}, Glowing(0xFFF0C8, 0xFFF0C8, 1.2f), .01f).Carve(.02f);
    const V dots[] = {{-.12f, .34f, .046f}, {.05f, .37f, .040f}, {.145f, .285f, .034f}, {-.03f, .275f, .036f}};
    for (const V& at : dots) {
        // In `dots`, x and y are places but z is a size. The depth is worked out so that a dot
        // lies on the curved front: for the first one `up` is .486 and `aside` -.558, which leaves
        // 1 - .548 = .452, and .212 times its root is .143. max keeps a negative number from the
        // root when a dot lies outside the outline.
        const float up = (at.y - .25f) / .185f, aside = at.x / .215f;
        p.Add(S::Egg, {at.x, at.y, -.212f * std::sqrt(std::max(0.f, 1 - up * up - aside * aside))},
              {at.z, at.z, at.z * .5f}, Glowing(0xFFFDF4, 0xFFFDF4, 1.2f));
    }
    const V child{.185f, 0, -.030f};  // it has grown another one
    p.Add(S::Disc, child + V{0, .055f}, {.040f, .055f, .040f}, Glowing(0xFFF6E2, 0xFFE2B0, 1.0f), .015f).Tip(.026f);
    p.Add(S::Egg, child + V{0, .125f}, {.088f, .072f, .088f}, Glowing(0xFFB03C, 0xFFB03C, 1.15f));
    p.Add(S::Box, child + V{0, .055f}, {.12f, .062f, .12f}, Glowing(0xFFF0C8, 0xFFF0C8, 1.2f), .01f).Carve(.010f);
    // The same reckoning for the child, with places relative to it: .0077 and .0052 are about the
    // squares of the halves of its cap, .088 and .072.
    for (const V& at : {V{-.035f, .150f, .020f}, V{.030f, .158f, .016f}, V{.030f, .108f, .012f}})
        p.Add(S::Egg,
              child + V{at.x, at.y,
                        -.086f * std::sqrt(std::max(
                                     0.f, 1 - at.x * at.x / .0077f - (at.y - .125f) * (at.y - .125f) / .0052f))},
              {at.z, at.z, at.z * .5f}, Glowing(0xFFFDF4, 0xFFFDF4, 1.2f));
    p.Add(S::Disc, {-.005f, .048f, -.083f}, {.027f, .008f, .027f}, Walnut, .004f)
        .Turn({Quarter, 0, 0});  // somebody lives there
    p.Add(S::Box, {-.005f, .026f, -.083f}, {.027f, .024f, .008f}, Walnut, .004f);
    p.Add(S::Egg, {.008f, .034f, -.094f}, All(.0055f), Brass);
    p.Add(S::Disc, {0, .108f, -.070f}, {.017f, .006f, .017f}, Glowing(0xFFC04A, 0xFFE08A, 1.3f), .003f)
        .Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, .108f, -.072f}, All(.018f), Walnut, .005f).Turn({Quarter, 0, 0});
    p.lights.push_back({{0, .30f, 0}, V{1, .58f, .30f} * 5.5f, .24f, .7f});
    return p;
}

}  // namespace rooms
