// Plants in pots and flowers in vases.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

inline Piece Pot(const Material& clay, float radius, float height) {
    Piece p;
    p.Add(S::Disc, {0, height / 2, 0}, {radius * .74f, height / 2, radius * .74f}, clay, .02f).Tip(radius);
    p.Add(S::Disc, {0, height - .03f, 0}, {radius * 1.10f, .035f, radius * 1.10f}, clay, .02f).Blend(.01f);
    p.Add(S::Disc, {0, height, 0}, {radius * .92f, .03f, radius * .92f}, clay, .01f).Carve();
    p.Add(S::Disc, {0, height - .03f, 0}, {radius * .93f, .01f, radius * .93f}, Soil, .005f).Puff(.01f);
    return p;
}
// A leaf that starts at a place, heads somewhere, rises, and hangs over.
inline void Leaf(Piece& p, V from, float heading, float rise, float length, const Material& leaf, float width = .42f,
                 float hang = .4f) {
    Piece one;
    one.Add(S::Leaf, {length, hang * length, 0}, {length, .004f, length * width}, leaf, .003f)
        .Puff(.3f)
        .Bend(-hang / length);
    Put(p, Placed(one, {}, {0, 0, rise}), from, {0, heading, 0});
}
// Stems that lean outwards, each with one big leaf.
inline Piece LeafyPlant(const Material& clay, const Material& leaf, float height, int leaves, float size) {
    const float pot = height * .28f;
    Piece p = Pot(clay, pot * .66f, pot);
    for (int i = 0; i < leaves; ++i) {
        const float t = (i + .5f) / leaves, a = i * 2.39996f, out = (.05f + .10f * (1 - t)) * height,
                    up = (.10f + .38f * t) * height;
        const V root{std::cos(a) * .03f, pot - .03f, -std::sin(a) * .03f},
            tip = root + V{std::cos(a) * out, up, -std::sin(a) * out};
        Pipe(p, {root, Mix(root, tip, .5f) - V{std::cos(a) * out * .2f, 0, -std::sin(a) * out * .2f}, tip}, .013f,
             Plain(0x6FA548), .008f);
        Leaf(p, tip, a, .25f + .75f * t, size * (.85f + .25f * std::sin(i * 1.7f)), leaf);
    }
    return p;
}
// A bunch of tulips in a vase.
inline Piece Tulips(const Material& glaze, uint32_t petal, uint32_t light, int count = 7) {
    Piece p;
    p.Add(S::Egg, {0, .085f, 0}, {.085f, .09f, .085f}, glaze);
    p.Add(S::Disc, {0, .185f, 0}, {.038f, .05f, .038f}, glaze, .01f).Tip(.055f).Blend(.04f);
    p.Add(S::Disc, {0, .235f, 0}, {.045f, .03f, .045f}, glaze, .01f).Carve();
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A);
    for (int i = 0; i < count; ++i) {
        const float a = i * 2.4f, out = i == 0 ? 0 : .07f + .05f * (i % 3), up = .42f - .04f * (i % 3);
        const V tip{std::cos(a) * out * 1.3f, up, -std::sin(a) * out};
        Pipe(p, {{0, .2f, 0}, tip * .6f + V{0, .12f, 0}, tip}, .008f, Plain(0x6FB04C));
        Piece bloom;
        for (int k = 0; k < 3; ++k)
            bloom
                .Add(S::Egg, Spin({.016f, .035f, 0}, {0, k * 2.09f, 0}), {.028f, .048f, .032f},
                     Patterned(petal, light, Fade, 1, .03f))
                .Turn({0, 0, -.12f})
                .Turn({0, k * 2.09f, 0})
                .Blend(k > 0 ? .006f : 0);
        Put(p, bloom, tip, {0, a, -std::cos(a) * out * 2.5f});
        if (i % 2 == 0) Leaf(p, {0, .21f, 0}, a + .6f, 1.1f, .10f, leaf, .25f, .25f);
    }
    return p;
}
// Trailing ivy in a pot.
inline Piece Ivy(const Material& clay, const Material& leaf, float length) {
    Piece p = Pot(clay, .12f, .17f);
    for (int i = 0; i < 9; ++i) {
        const float a = i * .698f, fall = length * (.45f + .55f * Fraction(i * .618f + .3f));
        V last{std::cos(a) * .06f, .17f, -std::sin(a) * .06f};
        const int steps = 3 + static_cast<int>(fall / .075f);
        for (int k = 1; k < steps; ++k) {
            const float t = static_cast<float>(k) / steps, out = .06f + .12f * Smooth(0, .3f, t);
            const V next{std::cos(a) * out + .015f * std::sin(k * 2.f + i),
                         .17f + .07f * std::sin(std::min(t * 6, 3.1f)) - std::max(0.f, t - .2f) * fall * 1.2f,
                         -std::sin(a) * out};
            p.Add(S::Rod, last, next - last, Plain(0x6FA548), .006f);
            Leaf(p, next, a + (k & 1 ? .8f : -.8f), -.3f, .042f, leaf, .6f, .2f);
            last = next;
        }
    }
    return p;
}
inline Piece Ficus() { return LeafyPlant(Ceramic(0xF4EBDD), Leafy(0x9AD65A, 0x2F8B4A), 1.5f, 16, .20f); }
// Many tulips in a pot, on a stool.
inline Piece TulipPot() {
    Piece p;
    const float seat = .40f, rim = seat + .33f;
    p.Add(S::Disc, {0, seat - .025f, 0}, {.27f, .028f, .27f}, Oak, .022f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.094f + .5f;
        p.Add(S::Rod, {std::cos(a) * .17f, seat - .04f, std::sin(a) * .17f},
              {std::cos(a) * .08f, -seat + .06f, std::sin(a) * .08f}, Oak, .030f)
            .Tip(.020f);
    }
    Put(p, Pot(Ceramic(0x5C93D6), .23f, .33f), {0, seat, 0});
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A);
    const uint32_t petals[][2] = {{0xF2605C, 0xFFA58A}, {0xF7C044, 0xFFE9A0}, {0xF58FB0, 0xFFD3DE}};
    for (int i = 0; i < 13; ++i) {
        const float a = i * 2.39996f, out = .058f * std::sqrt(i + .3f),
                    up = .46f - .05f * std::sqrt(static_cast<float>(i)) + .04f * (i % 3);
        const V root{std::cos(a) * out * .6f, rim - .04f, -std::sin(a) * out * .6f},
            tip{std::cos(a) * out * 1.45f, rim + up, -std::sin(a) * out * 1.45f};
        Pipe(p, {root, Mix(root, tip, .55f) - V{std::cos(a) * out * .1f, 0, 0}, tip}, .013f, Plain(0x6FB04C));
        Piece bloom;
        for (int k = 0; k < 3; ++k)
            bloom
                .Add(S::Egg, Spin({.027f, .055f, 0}, {0, k * 2.09f, 0}), {.046f, .078f, .052f},
                     Patterned(petals[i % 3][0], petals[i % 3][1], Fade, 1, .03f))
                .Turn({0, 0, -.12f})
                .Turn({0, k * 2.09f, 0})
                .Blend(k > 0 ? .006f : 0);
        Put(p, bloom, tip, {0, a, -out * 1.1f});
        if (i > 3) Leaf(p, root, a + .5f, 1.15f, .17f, leaf, .24f, .25f);
    }
    return p;
}
inline Piece BigCactus() {
    Piece p = Pot(Ceramic(0xE8855F), .27f, .36f);
    const Material skin = Patterned(0x5FA961, 0xF4F0C4, [](V s, V) {
        return Oval(s.x, Fraction(s.y / .075f + .5f) * .075f - .0375f, .011f, .011f);
    });
    const auto stem = [&](V foot, float round, float high) {  // ribs that melt together
        const int ribs = round > .1f ? 9 : 7;
        for (int i = 0; i < ribs; ++i) {
            const float a = i * 6.2832f / ribs - Quarter;
            p.Add(S::Rod, foot + V{std::cos(a) * round * .66f, 0, std::sin(a) * round * .66f}, {0, high, 0}, skin,
                  round * .40f)
                .Blend(i > 0 ? .012f : 0);
        }
        p.Add(S::Egg, foot + V{0, high * .5f, 0}, {round * .8f, high * .5f + round * .66f, round * .8f},
              Plain(0x5FA961))
            .Blend(.02f);
    };
    const auto flower = [&](V at, float size) {
        for (int k = 0; k < 6; ++k)
            p.Add(S::Egg, at + V{std::cos(k * 1.047f) * size * .6f, size * .35f, std::sin(k * 1.047f) * size * .6f},
                  {size * .55f, size * .30f, size * .38f}, Plain(0xFF7F96, 0))
                .Turn({0, 0, .5f})
                .Turn({0, k * -1.047f, 0})
                .Blend(k > 0 ? .004f : 0);
        p.Add(S::Egg, at + V{0, size * .5f, 0}, All(size * .34f), Plain(0xFFD45C, 0));
    };
    stem({0, .36f, 0}, .165f, .92f);
    for (int d = -1; d <= 1; d += 2) {
        const float y = d < 0 ? .74f : .92f, high = d < 0 ? .34f : .24f;
        p.Add(S::Rod, {d * .13f, y - .02f, 0}, {d * .17f, .02f, 0}, Plain(0x5FA961), .075f);
        stem({d * .315f, y + .02f, 0}, .088f, high);
        flower({d * .315f, y + high + .055f, 0}, .050f);
    }
    flower({0, 1.375f, 0}, .075f);
    return p;
}
// A jar with two handles and a band around it.
inline Piece Vase(const Material& clay, const Material& band) {
    Piece p;
    p.Add(S::Disc, {0, .02f, 0}, {.085f, .022f, .085f}, clay, .012f);
    p.Add(S::Egg, {0, .20f, 0}, {.165f, .19f, .165f}, clay).Blend(.03f);
    p.Add(S::Disc, {0, .40f, 0}, {.070f, .075f, .070f}, clay, .01f).Tip(.085f).Blend(.06f);
    p.Add(S::Disc, {0, .47f, 0}, {.100f, .016f, .100f}, clay, .014f).Blend(.02f);
    p.Add(S::Disc, {0, .46f, 0}, {.062f, .06f, .062f}, Dark, .01f).Carve();
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .075f, .425f, 0}, {d * .165f, .42f, 0}, {d * .185f, .34f, 0}, {d * .145f, .27f, 0}}, .016f, clay);
    p.Add(S::Ring, {0, .20f, 0}, All(.163f), band, .011f);
    p.Add(S::Ring, {0, .26f, 0}, All(.155f), band, .007f);
    for (int i = 0; i < 16; ++i)
        p.Add(S::Egg, {.165f * std::cos(i * .3927f), .230f, .165f * std::sin(i * .3927f)}, All(.010f), band);
    return p;
}
// Stems, heads of many petals, and grass between them.
inline void Bunch(Piece& p, V from, float high, int count, const std::vector<uint32_t>& colours) {
    const Material leaf = Leafy(0x9AD65A, 0x3F9B4A);
    for (int i = 0; i < count; ++i) {
        const float a = i * 2.4f, out = .05f + .17f * std::sqrt(i / static_cast<float>(count)),
                    up = high * (1.05f - .42f * i / count);
        const V tip = from + V{std::cos(a) * out, up, -std::sin(a) * out * .7f};
        Pipe(p, {from, Mix(from, tip, .5f) + V{0, .03f, 0}, tip}, .007f, Plain(0x6FB04C));
        const Material petal = Plain(colours[i % colours.size()], .02f);
        Piece head;
        const int petals = i % 3 == 2 ? 1 : 6;
        for (int k = 0; k < petals; ++k)
            if (petals == 1)
                head.Add(S::Egg, {}, {.034f, .052f, .034f}, petal);
            else
                head.Add(S::Egg, Spin({.034f, 0, 0}, {0, k * 1.047f, 0}), {.032f, .010f, .021f}, petal)
                    .Turn({0, k * 1.047f, 0});
        if (petals > 1) head.Add(S::Egg, {0, .008f, 0}, {.020f, .014f, .020f}, Plain(0xF6B93C, 0));
        Put(p, head, tip, {-.95f, 0, -std::cos(a) * .5f});
        if (i % 2) Leaf(p, Mix(from, tip, .35f), a + .7f, .9f, .085f, leaf, .28f, .3f);
    }
}
// Bare twigs with soft grey buds.
inline void Twigs(Piece& p, V from, float high, int count) {
    for (int i = 0; i < count; ++i) {
        const float a = i * 2.4f, out = .08f + .035f * i;
        const V way{std::cos(a) * out, high * (1 - .07f * i), -std::sin(a) * out * .5f};
        Pipe(p, {from, from + way * .5f + V{0, .02f, 0}, from + way}, .009f, Plain(0x8A5A3A, 0), .005f);
        for (int k = 0; k < 6; ++k) {
            const float t = .38f + .12f * k, side = k & 1 ? .020f : -.020f;
            p.Add(S::Egg, from + way * t + V{side, .02f, 0}, {.018f, .030f, .018f}, Cloth(0xFFF6EA, 0xE6DACB))
                .Turn({0, 0, side * -18});
        }
    }
}
inline Piece ClayVase() {
    Piece p = Vase(Plain(0xD9804F, .03f), Plain(0xFFE9CC, 0));
    return Twigs(p, {0, .44f, 0}, .46f, 6), p;
}
inline Piece BlueVase() {
    Piece p = Vase(Ceramic(0x4A86C8), Ceramic(0xFFFFFF));
    for (int i = 0; i < 11; ++i)
        Leaf(p, {0, .45f, 0}, i * 2.4f, 1.35f - .09f * i, .15f, Leafy(0xA8D8A0, 0x4F9A72), .28f);
    return p;
}
inline Piece WildFlowers() {
    Piece p = Vase(Ceramic(0xF4EBDD), Plain(0x6FB5A8));
    return Bunch(p, {0, .44f, 0}, .36f, 13, {0xF2705C, 0xFFFFFF, 0x7F95E6, 0xF6C35C}), p;
}

}  // namespace rooms
