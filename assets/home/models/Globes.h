// Globes, planets and a ball that knows the future.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// The continents as a child would draw them; across and up in degrees.
inline float Land(float across, float up) {
    constexpr float lands[][5] = {
        {-100, 49, 27, 15, 0},  {-112, 63, 33, 9, 0},  {-103, 25, 8, 13, .5f}, {-88, 14, 8, 4, -.5f},
        {-42, 73, 13, 8, 0},    {-60, -6, 17, 15, 0},  {-64, -32, 8, 22, 0},   {8, 14, 25, 15, 0},
        {24, -8, 15, 25, 0},    {14, 49, 17, 8, .2f},  {18, 63, 6, 9, -.5f},   {62, 55, 42, 15, 0},
        {105, 47, 34, 22, 0},   {125, 65, 42, 8, 0},   {79, 20, 8, 14, 0},     {103, 17, 7, 13, 0},
        {45, 25, 9, 10, .4f},   {134, -25, 18, 11, 0}, {114, 0, 9, 6, 0},      {139, 37, 3, 8, -.5f},
        {-3, 54, 3.5f, 6, .2f}, {47, -19, 3, 8, -.2f}};
    float land = Smooth(-74, -78, up);
    const float coast = .28f * (Noise({across * .11f + 50, up * .11f + 50, 2}) - .5f);
    for (const auto& l : lands) {
        const float c = std::cos(l[4]), s = std::sin(l[4]), x = across - l[0], y = up - l[1];
        land = std::max(land, 1 - Smooth(.96f, 1.06f, Length((x * c + y * s) / l[2], (y * c - x * s) / l[3]) + coast));
    }
    return land;
}
inline float Earth(V, V p) {  // for a ball whose radius is the scale
    const float across = std::atan2(p.y, -p.z) * 57.3f, up = std::asin(std::clamp(p.x, -1.f, 1.f)) * 57.3f;
    return std::max(Land(across, up), .22f * std::max(Line(across / 30, .02f), Line(up / 30, .02f)));
}
inline float Bands(V s, V) {  // of a large planet
    return Clamp(.5f + .32f * std::sin(s.z * 26) + .30f * std::sin(s.z * 11 + 1));
}
// Three turned legs, and a ring of wood that holds what is round.
inline Piece BallStand(const Material& wood, float height, float radius) {
    Piece p;
    p.Add(S::Ring, {0, height, 0}, All(radius), wood, .026f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.0944f + .5236f, c = std::cos(a), s = std::sin(a);
        p.Add(S::Rod, {c * radius, height, s * radius}, {-c * .07f, .03f - height, -s * .07f}, wood, .030f).Tip(.020f);
        p.Add(S::Egg, {c * radius, height + .03f, s * radius}, All(.030f), Brass);
        p.Add(S::Egg, {c * (radius - .035f), height * .52f, s * (radius - .035f)}, {.038f, .024f, .038f}, wood);
    }
    p.Add(S::Disc, {0, height * .26f, 0}, {radius - .05f, .014f, radius - .05f}, wood, .010f);
    return p;
}
inline Piece Globe(const Material& wood) {
    constexpr float high = .68f, radius = .265f;
    Piece p = BallStand(wood, high, radius + .065f);
    Material earth = Patterned(0x4FA3DA, 0x93CF70, Earth, radius, .06f);
    earth.rough = .2f;
    p.Add(S::Egg, {0, high, 0}, All(radius), earth).Turn({0, .35f, 0}).Turn({-.1f, 0, -.36f});
    p.Add(S::Ring, {0, high, 0}, All(radius + .022f), Brass, .012f).Turn({Quarter, 0, 0}).Turn({0, -.25f, 0});
    const V axis = Spin({0, radius + .02f, 0}, {0, 0, -.36f});
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, V{0, high, 0} + axis * d, All(.024f), Brass);
    return p;
}
inline Piece Saturn(float radius, float glow = 0) {
    Piece p;
    Material ball = Patterned(0xF0A54E, 0xFFE3A6, Bands, 1, .05f),
             ring = Patterned(0xF6D9A0, 0xE98E72, [](V s, V) { return Band(Length(s.x, s.y) * 9, .4f); });
    ball.glow = glow, ring.glow = glow * .8f;
    p.Add(S::Egg, {}, All(radius), ball);
    ring.scale = radius;
    p.Add(S::Disc, {}, {radius * 1.75f, .010f, radius * 1.75f}, ring, .008f);
    p.Add(S::Disc, {}, {radius * 1.25f, .05f, radius * 1.25f}, ring, .004f).Carve(.004f);
    return Placed(p, {}, {-.30f, 0, .32f});
}
inline Piece ModelPlanet(const Material& wood) {  // with its moons
    constexpr float high = .70f;
    Piece p;
    p.Add(S::Disc, {0, .03f, 0}, {.20f, .03f, .20f}, wood, .02f);
    p.Add(S::Disc, {0, .08f, 0}, {.11f, .03f, .11f}, wood, .02f).Tip(.05f).Blend(.02f);
    p.Add(S::Rod, {0, .08f, 0}, {0, .50f, 0}, Brass, .020f);
    p.Add(S::Egg, {0, .30f, 0}, {.045f, .030f, .045f}, wood);
    Put(p, Saturn(.215f), {0, high});
    const uint32_t moons[] = {0x6FB5A8, 0xE98E92, 0x8FA8E0};
    for (int i = 0; i < 3; ++i) {
        const float a = 2.6f - i * 1.9f, out = .30f + .05f * i, y = .40f + .09f * i;
        const V at{std::cos(a) * out, y, -.10f - std::sin(a) * out * .4f};
        Pipe(p, {{0, .20f + .05f * i, 0}, {at.x * .6f, .19f + .05f * i, at.z * .6f}, at}, .008f, Brass);
        p.Add(S::Egg, at, All(.044f + .010f * i), Ceramic(moons[i]));
    }
    return p;
}
inline Piece CrystalBall() {  // on its own table, under a cloth with stars
    Piece p;
    Material velvet = Cloth(0x6A4FA8, 0xF6D27A, Stars, .5f);
    p.Add(S::Disc, {0, .25f, 0}, {.31f, .24f, .31f}, velvet, .03f).Tip(.24f);
    for (int i = 0; i < 10; ++i)
        p.Add(S::Rod, {std::cos(i * .6283f) * .245f, .46f, std::sin(i * .6283f) * .245f},
              {std::cos(i * .6283f) * .07f, -.43f, std::sin(i * .6283f) * .07f}, velvet, .025f)
            .Tip(.055f)
            .Blend(.04f);
    p.Add(S::Ring, {0, .49f, 0}, All(.225f), Brass, .012f);
    p.Add(S::Disc, {0, .53f, 0}, {.13f, .045f, .13f}, Brass, .015f).Tip(.10f);
    p.Add(S::Egg, {0, .76f, 0}, All(.185f), Glowing(0xE86FC8, 0x5FB4F6, .95f));
    for (int i = 0; i < 6; ++i)  // what it shows is still a mist
        p.Add(S::Egg, {.075f * std::sin(i * 2.1f), .67f + i * .034f, -.13f}, {.085f, .018f, .055f},
              Glowing(0xFFD9F4, 0xFFFFFF, 1.15f))
            .Blend(i ? .03f : 0);
    p.Add(S::Egg, {-.085f, .86f, -.165f}, {.034f, .022f, .012f}, Glowing(0xFFFFFF, 0xFFFFFF, 1.6f)).Turn({0, 0, .6f});
    p.Add(S::Egg, {0, .76f, 0}, All(.225f), Glass(0xF2F0FF, .80f));
    p.lights.push_back({{0, .80f, -.34f}, V{.85f, .55f, 1} * .8f, .1f, .4f});
    return p;
}

}  // namespace rooms
