// Flowers in vases.
#pragma once

#include "home/models/Plants.h"

namespace rooms {

// A jar with two handles and a band around it.
inline Piece Vase(const Material& clay, const Material& band) {
    Piece p;
    p.Add(S::Disc, {0, .02f, 0}, {.085f, .022f, .085f}, clay, .012f);
    // Foot, belly, neck and lip are blended in turn, so that the clay looks thrown in one go.
    p.Add(S::Egg, {0, .20f, 0}, {.165f, .19f, .165f}, clay).Blend(.03f);
    p.Add(S::Disc, {0, .40f, 0}, {.070f, .075f, .070f}, clay, .01f).Tip(.085f).Blend(.06f);
    p.Add(S::Disc, {0, .47f, 0}, {.100f, .016f, .100f}, clay, .014f).Blend(.02f);
    // The hollow reaches from .40 up past the lip at .486. Stems must start between the two to
    // seem to stand in the vase, as those of ClayVase do at .44.
    p.Add(S::Disc, {0, .46f, 0}, {.062f, .06f, .062f}, Dark, .01f).Carve();
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .075f, .425f, 0}, {d * .165f, .42f, 0}, {d * .185f, .34f, 0}, {d * .145f, .27f, 0}}, .016f, clay);
    p.Add(S::Ring, {0, .20f, 0}, All(.163f), band, .011f);
    p.Add(S::Ring, {0, .26f, 0}, All(.155f), band, .007f);
    // Sixteen steps of .3927 make one full turn. The beads sit midway between the two rings.
    for (int i = 0; i < 16; ++i)
        p.Add(S::Egg, {.165f * std::cos(i * .3927f), .230f, .165f * std::sin(i * .3927f)}, All(.010f), band);
    return p;
}
// Stems, heads of many petals, and grass between them.
inline void Bunch(Piece& p, V from, float high, int count, const std::vector<uint32_t>& colours) {
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A);
    for (int i = 0; i < count; ++i) {
        // Steps of 2.4 radians, close to the golden angle, keep stems from lining up. The square
        // root spreads them evenly over the area instead of crowding the middle, and later stems
        // are shorter: with high = .40 and count = 15, the first goes out .05 and up .42, the last
        // out .21 and up .26. The cast matters, for whole numbers would divide to 0.
        const float a = i * 2.4f, out = .05f + .17f * std::sqrt(i / static_cast<float>(count)),
                    up = high * (1.05f - .42f * i / count);
        const V tip = from + V{std::cos(a) * out, up, -std::sin(a) * out * .7f};
        Pipe(p, {from, Mix(from, tip, .5f) + V{0, .03f, 0}, tip}, .007f, Plain(0x6FB04C));
        // Colours repeat in order. The list must not be empty when there are stems, since the
        // remainder needs a divisor.
        const Material petal = Plain(colours[i % colours.size()], .02f);
        Piece head;
        // Each third head is a closed bud, a single upright egg. The others have six petals, 1.047
        // radians apart.
        const int petals = i % 3 == 2 ? 1 : 6;
        for (int k = 0; k < petals; ++k)
            if (petals == 1)
                head.Add(S::Egg, {}, {.034f, .052f, .034f}, petal);
            else
                head.Add(S::Egg, Spin({.034f, 0, 0}, {0, k * 1.047f, 0}), {.032f, .010f, .021f}, petal)
                    .Turn({0, k * 1.047f, 0});
        if (petals > 1) head.Add(S::Egg, {0, .008f, 0}, {.020f, .014f, .020f}, Plain(0xF6B93C, 0));
        // The head is built around the origin and only then set on its stem, so one tilt carries
        // petals and heart together.
        Put(p, head, tip, {-.95f, 0, -std::cos(a) * .5f});
        if (i % 2) Leaf(p, Mix(from, tip, .35f), a + .7f, .9f, .085f, leaf, .28f, .3f);
    }
}
// Bare twigs with soft grey buds.
inline void Twigs(Piece& p, V from, float high, int count) {
    for (int i = 0; i < count; ++i) {
        // Each twig leans out .035 further and is 7% of high shorter than the last. This suits
        // small counts: the height would reach 0 near the fifteenth.
        const float a = i * 2.4f, out = .08f + .035f * i;
        const V way{std::cos(a) * out, high * (1 - .07f * i), -std::sin(a) * out * .5f};
        Pipe(p, {from, from + way * .5f + V{0, .02f, 0}, from + way}, .009f, Plain(0x8A5A3A, 0), .005f);
        for (int k = 0; k < 6; ++k) {
            // Buds start at .38 of the way, above the rim, and end at .98. They change sides, and
            // the turn follows the side, .36 radians one way or the other.
            const float t = .38f + .12f * k, side = k & 1 ? .020f : -.020f;
            p.Add(S::Egg, from + way * t + V{side, .02f, 0}, {.018f, .030f, .018f}, Cloth(0xFFF6EA, 0xE6DACB))
                .Turn({0, 0, side * -18});
        }
    }
}
inline Piece ClayVase() {
    Piece p = Vase(Plain(0xD9804F, .03f), Plain(0xFFE9CC, 0));
    // Twigs returns nothing. The comma runs it first and then yields p, which is copied out, as it
    // isn't a bare name here.
    return Twigs(p, {0, .44f, 0}, .46f, 6), p;
}
// White blossoms on blue glaze.
inline float Porcelain(V s, V) {
    const V f = Field(s.x, s.y, .115f);
    // Five petals, as cos(5a) peaks five times in a turn: the edge swings between .16 and .36.
    // Adding f.z turns a flower without moving it.
    const float a = std::atan2(f.y, f.x) + f.z, r = Length(f.x, f.y), petal = .26f + .10f * std::cos(5 * a);
    // The second factor empties the middle, which also hides the point where the angle has no
    // meaning.
    return Smooth(petal + .04f, petal - .04f, r) * Smooth(.05f, .10f, r);
}
// A jar for ginger, with hydrangeas: heads as large as a fist, of many small flowers.
inline Piece BlueVase() {
    Piece p;
    Material glaze = Patterned(0x3F7CC6, 0xFFFFFF, Porcelain, 1, .05f);
    glaze.rough = .12f;
    const Material white = Ceramic(0xFFFFFF);
    p.Add(S::Disc, {0, .020f, 0}, {.095f, .022f, .095f}, white, .012f);
    p.Add(S::Egg, {0, .195f, 0}, {.185f, .175f, .185f}, glaze);
    p.Add(S::Ring, {0, .350f, 0}, All(.092f), white, .020f);
    p.Add(S::Disc, {0, .385f, 0}, {.080f, .035f, .080f}, glaze, .01f);
    p.Add(S::Ring, {0, .418f, 0}, All(.080f), white, .014f);
    const Material leaf = Leafy(0xA0D488, 0x3F8F5A);
    for (int i = 0; i < 8; ++i) Leaf(p, {0, .41f, 0}, i * 2.4f + .3f, .55f + .05f * (i & 1), .125f, leaf, .36f, .45f);
    const V heads[] = {{0, .72f, -.02f}, {-.175f, .60f, -.04f}, {.180f, .61f, -.03f}, {-.02f, .56f, -.15f}};
    const uint32_t colours[] = {0xA9C6FF, 0xC9B8FA, 0x8FB2F4, 0xD4DEFF},
                   hearts[] = {0x6C8FE0, 0x9A86DC, 0x5F84D8, 0x8FA6E8};
    for (int i = 0; i < 4; ++i) {
        const float r = i ? .098f : .112f;
        // The way is measured from .42 while the stem starts at .40, so it stops .02 below the
        // centre of the head, well inside it: for the first, .70 against .72.
        p.Add(S::Rod, {0, .40f, 0}, heads[i] - V{0, .42f, 0}, Plain(0x6FB04C), .010f);
        p.Add(S::Egg, heads[i], {r * .92f, r * .84f, r * .92f}, Plain(hearts[i], 0));
        for (int k = 0; k < 34; ++k) {
            // Even steps in y and the golden angle spread the flowers evenly over a ball. y falls
            // from .975 to about -.675, so the underside stays bare.
            const float y = 1 - 1.7f * (k + .5f) / 34, a = k * 2.39996f, out = std::sqrt(1 - y * y);
            const V n{out * std::cos(a), y, out * std::sin(a)};
            // Flowers at the back are skipped, as they would cost shapes that nobody sees. The
            // rest sit just proud of the heart, .94 of r against .92.
            if (n.z < .35f)
                p.Add(S::Egg, heads[i] + n * V{r, r * .9f, r} * .94f, All(.0245f), Plain(colours[i], 0)).Blend(.0035f);
        }
    }
    return p;
}
// In an old jug for milk; somebody has followed them in.
inline Piece WildFlowers() {
    Piece p;
    const Material enamel = Plain(0xFFF8EA, .05f, .16f), blue = Plain(0x4F86C8, .05f, .16f);
    p.Add(S::Disc, {0, .150f, 0}, {.135f, .150f, .135f}, enamel, .04f).Tip(.110f);
    p.Add(S::Disc, {0, .345f, 0}, {.098f, .065f, .098f}, enamel, .01f).Tip(.125f).Blend(.04f);
    p.Add(S::Rod, {-.08f, .395f, 0}, {-.070f, .025f, 0}, enamel, .045f).Tip(.020f).Blend(.03f);
    // Cut after the spout is joined on, and wide enough to reach into it.
    p.Add(S::Disc, {0, .41f, 0}, {.110f, .06f, .110f}, Dark, .01f).Carve();
    p.Add(S::Ring, {0, .410f, 0}, All(.124f), blue, .013f);
    p.Add(S::Ring, {0, .020f, 0}, All(.132f), blue, .014f);
    Pipe(p, {{.105f, .375f, 0}, {.215f, .385f, 0}, {.225f, .255f, 0}, {.125f, .130f, 0}}, .018f, blue);
    for (int i = 0; i < 5; ++i)  // a flower in relief
        p.Add(S::Egg, {std::cos(i * 1.2566f) * .030f, .170f + std::sin(i * 1.2566f) * .030f, -.128f},
              {.022f, .022f, .012f}, blue)
            .Blend(i ? .002f : 0);
    p.Add(S::Egg, {0, .170f, -.138f}, All(.014f), Plain(0xF6C35C, 0));
    Bunch(p, {0, .39f, 0}, .40f, 15, {0xF2705C, 0xFFFFFF, 0x7F95E6, 0xF6C35C});
    // Wings and body are placed from this point, so moving it moves the whole butterfly.
    const V fly{.300f, .80f, -.06f};
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, fly + V{d * .036f, .020f, 0}, {.036f, .028f, .006f}, Plain(0xFF9F45, .03f))
            .Turn({0, d * .5f, d * .5f});
        p.Add(S::Egg, fly + V{d * .026f, -.020f, 0}, {.024f, .020f, .006f}, Plain(0xFFC46A, .03f))
            .Turn({0, d * .5f, d * -.4f});
    }
    p.Add(S::Rod, fly + V{0, -.028f, -.006f}, {0, .060f, 0}, Dark, .007f);
    return p;
}
// A tower of china with a spout for each tulip, as in the days when they were dearer than houses.
inline Piece TulipTower(uint32_t petal, uint32_t light) {
    Piece p;
    Material china = Patterned(0xFFFFFF, 0x3F7CC6, Porcelain, .8f, .05f);
    china.rough = .12f;
    const Material blue = Ceramic(0x3F7CC6), leaf = Leafy(0x9AD65A, 0x3F9B4A);
    // Adds one stem and its bloom to p. Size scales the petals but not the stem, whose length is
    // that of way.
    const auto tulip = [&](V from, V way, float size) {
        p.Add(S::Rod, from, way, Plain(0x6FB04C), .007f);
        Piece bloom;
        for (int k = 0; k < 3; ++k)
            bloom
                .Add(S::Egg, Spin(V{.016f, .035f, 0} * size, {0, k * 2.09f, 0}), V{.028f, .048f, .032f} * size,
                     Patterned(petal, light, Fade, 1, .03f))
                .Turn({0, 0, -.12f})
                .Turn({0, k * 2.09f, 0})
                .Blend(k > 0 ? .006f : 0);
        // The bloom tips to the side its stem leans, by .12 radians for a way.x of .03.
        Put(p, bloom, from + way, {0, 0, -way.x * 4});
    };
    p.Add(S::Disc, {0, .045f, 0}, {.150f, .022f, .150f}, blue, .014f).Tip(.125f);
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, {i & 1 ? .10f : -.10f, .018f, i & 2 ? .08f : -.09f}, {.030f, .022f, .030f}, blue);
    const float tiers[][3] = {
        {.150f, .145f, .098f}, {.118f, .330f, .080f}, {.086f, .480f, .062f}};  // radius, y, height
    for (int i = 0; i < 3; ++i) {
        const auto& [r, y, high] = tiers[i];
        p.Add(S::Egg, {0, y, 0}, {r, high, r}, china);
        // The rings hide the joints, where one tier narrows and the next begins.
        p.Add(S::Ring, {0, y + high * .90f, 0}, All(r * .50f), blue, .014f);
        for (int k = 0; k < 5; ++k) {  // those behind are hidden
            // Five angles from half a turn to a full one, where the sine is at most 0: all face
            // the front or the sides.
            const float a = 3.1416f + k * .7854f;
            // The spout starts at .88 of the radius, within the wall, so that its root is covered.
            // The tulip then starts .005 above the end of the spout.
            const V out{std::cos(a), 0, std::sin(a) * .8f}, from = out * (r * .88f) + V{0, y + high * .25f};
            p.Add(S::Rod, from, out * .050f + V{0, .040f}, blue, .015f).Tip(.021f);
            tulip(from + out * .05f + V{0, .045f}, out * (.030f + .012f * (k & 1)) + V{0, .050f + .012f * (k & 1)},
                  .88f - .05f * i);
        }
    }
    p.Add(S::Disc, {0, .565f, 0}, {.030f, .040f, .030f}, blue, .01f).Tip(.045f);
    for (int i = 0; i < 3; ++i) {
        // The middle tulip is the tallest; the outer two lean .070 to either side.
        tulip({0, .58f, 0}, {(i - 1) * .070f, i == 1 ? .170f : .125f, -.01f * (i & 1)}, .95f);
        Leaf(p, {0, .58f, 0}, i * 2.1f + .5f, 1.1f, .075f, leaf, .26f, .3f);
    }
    return p;
}

}  // namespace rooms
