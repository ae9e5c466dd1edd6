// For those who look at the world and the sky: globes and maps, planets and moons, instruments and a visitor.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// The continents as a child would draw them; across and up in degrees.
inline float Land(float across, float up) {
    // Each row is an ellipse: its centre across and up, its half width and half height, all in
    // degrees, and its tilt in radians. The first one, untilted, spans -127 to -73 across and 34
    // to 64 up.
    constexpr float lands[][5] = {
        {-100, 49, 27, 15, 0},  {-112, 63, 33, 9, 0},  {-103, 25, 8, 13, .5f}, {-88, 14, 8, 4, -.5f},
        {-42, 73, 13, 8, 0},    {-60, -6, 17, 15, 0},  {-64, -32, 8, 22, 0},   {8, 14, 25, 15, 0},
        {24, -8, 15, 25, 0},    {14, 49, 17, 8, .2f},  {18, 63, 6, 9, -.5f},   {62, 55, 42, 15, 0},
        {105, 47, 34, 22, 0},   {125, 65, 42, 8, 0},   {79, 20, 8, 14, 0},     {103, 17, 7, 13, 0},
        {45, 25, 9, 10, .4f},   {134, -25, 18, 11, 0}, {114, 0, 9, 6, 0},      {139, 37, 3, 8, -.5f},
        {-3, 54, 3.5f, 6, .2f}, {47, -19, 3, 8, -.2f}};
    // The edges are given in falling order, so this rises from 0 at -74 to 1 at -78: a cap of land
    // around the south, whatever the value across.
    float land = Smooth(-74, -78, up);
    // One noise value roughens the shores of all the ellipses at this point. The added 50 keeps
    // both coordinates positive, as -180 * .11 is only -19.8.
    const float coast = .28f * (Noise({across * .11f + 50, up * .11f + 50, 2}) - .5f);
    for (const auto& l : lands) {
        // x and y are the way from the ellipse's centre. The next line turns them back by the tilt
        // and divides by the half sizes, so that a length of 1 is the shore.
        const float c = std::cos(l[4]), s = std::sin(l[4]), x = across - l[0], y = up - l[1];
        // Taking the largest lets ellipses overlap, and their order does not matter. At -100
        // across and 34 up the first row gives a length of 1. A coast of .1 makes that 1.1, which
        // is sea, and -.1 makes it .9, which is land.
        land = std::max(land, 1 - Smooth(.96f, 1.06f, Length((x * c + y * s) / l[2], (y * c - x * s) / l[3]) + coast));
    }
    return land;
}
inline float Earth(V, V p) {  // for a ball whose radius is the scale
    // Here p.x is up and p.y is across, with -z in the middle of the map: p = {.5, 0, -.866} gives
    // 0 across and 30 up. 57.3 turns radians into degrees. The clamp is needed because rounding
    // can push p.x just past 1, where asin gives no number.
    const float across = std::atan2(p.y, -p.z) * 57.3f, up = std::asin(std::clamp(p.x, -1.f, 1.f)) * 57.3f;
    // The grid has a line for each 30 degrees and a weight of .22, so it shows faintly on the sea
    // and vanishes under full land.
    return std::max(Land(across, up), .22f * std::max(Line(across / 30, .02f), Line(up / 30, .02f)));
}
inline float Bands(V s, V) {  // of a large planet
    // Two waves of unlike length make bands of uneven width. Together they can run from -.12 to
    // 1.12, hence the clamp.
    return Clamp(.5f + .32f * std::sin(s.z * 26) + .30f * std::sin(s.z * 11 + 1));
}
// Three turned legs, and a ring of wood that holds what is round.
inline Piece BallStand(const Material& wood, float height, float radius) {
    Piece p;
    p.Add(S::Ring, {0, height, 0}, All(radius), wood, .026f);
    for (int i = 0; i < 3; ++i) {
        // 2.0944 is a third of a turn, and .5236 turns the whole stand by 30 degrees.
        const float a = i * 2.0944f + .5236f, c = std::cos(a), s = std::sin(a);
        // A rod's second vector is its way from the start, not its end. The height cancels out, so
        // the leg ends .03 above the floor, and .07 further in than the ring.
        p.Add(S::Rod, {c * radius, height, s * radius}, {-c * .07f, .03f - height, -s * .07f}, wood, .030f).Tip(.020f);
        p.Add(S::Egg, {c * radius, height + .03f, s * radius}, All(.030f), Brass);
        // Halfway down, the leg has come in by half of .07, so the knob at radius - .035 sits on
        // it. If the slope of the leg changes, this and the shelf below must follow.
        p.Add(S::Egg, {c * (radius - .035f), height * .52f, s * (radius - .035f)}, {.038f, .024f, .038f}, wood);
    }
    p.Add(S::Disc, {0, height * .26f, 0}, {radius - .05f, .014f, radius - .05f}, wood, .010f);
    return p;
}
inline Piece Globe(const Material& wood) {
    constexpr float high = .68f, radius = .265f;
    // The stand's ring gets a radius of .33 and is .026 thick, which leaves .304 inside. The brass
    // ring around the ball reaches .287 + .012 = .299 and just fits through.
    Piece p = BallStand(wood, high, radius + .065f);
    // The radius is handed over as the pattern's scale, because Earth expects points on a ball of
    // radius 1.
    Material earth = Patterned(0x4FA3DA, 0x93CF70, Earth, radius, .06f);
    earth.rough = .2f;
    // The first turn spins the ball about its upright axis to choose the side that shows, and the
    // second leans it over. The other way round, the spin would swing the lean away from the pins
    // below.
    p.Add(S::Egg, {0, high, 0}, All(radius), earth).Turn({0, .35f, 0}).Turn({-.1f, 0, -.36f});
    p.Add(S::Ring, {0, high, 0}, All(radius + .022f), Brass, .012f).Turn({Quarter, 0, 0}).Turn({0, -.25f, 0});
    // The pins use the same -.36 as the ball's lean, so the two must change together. At radius +
    // .02 they sit between the ball and the brass ring.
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
    // With the radius as scale, the rings are counted in ball radii and look alike on a small
    // model and a large lamp. From 1.25 to 1.75 the pattern runs through 4.5 steps.
    ring.scale = radius;
    p.Add(S::Disc, {}, {radius * 1.75f, .010f, radius * 1.75f}, ring, .008f);
    // This disc is taken out again, which leaves a gap between the ball at 1 radius and the ring
    // from 1.25 to 1.75. It is thicker than the ring, .05 against .010, so it cuts right through.
    p.Add(S::Disc, {}, {radius * 1.25f, .05f, radius * 1.25f}, ring, .004f).Carve(.004f);
    return Placed(p, {}, {-.30f, 0, .32f});
}
inline Piece ModelPlanet(const Material& wood) {  // with its moons
    constexpr float high = .70f;
    Piece p;
    p.Add(S::Disc, {0, .03f, 0}, {.20f, .03f, .20f}, wood, .02f);
    p.Add(S::Disc, {0, .08f, 0}, {.11f, .03f, .11f}, wood, .02f).Tip(.05f).Blend(.02f);
    // The rod ends at .58, inside the ball, whose lowest point is at .70 - .215 = .485.
    p.Add(S::Rod, {0, .08f, 0}, {0, .50f, 0}, Brass, .020f);
    p.Add(S::Egg, {0, .30f, 0}, {.045f, .030f, .045f}, wood);
    Put(p, Saturn(.215f), {0, high});
    const uint32_t moons[] = {0x6FB5A8, 0xE98E92, 0x8FA8E0};
    for (int i = 0; i < 3; ++i) {
        const float a = 2.6f - i * 1.9f, out = .30f + .05f * i, y = .40f + .09f * i;
        // The circle is pressed to .4 of its depth and moved .10 to the front, so the moons spread
        // out sideways. The first one, with a = 2.6 and out = .30, comes to about {-.257, .40,
        // -.162}.
        const V at{std::cos(a) * out, y, -.10f - std::sin(a) * out * .4f};
        // The arms leave the rod at .20, .25 and .30, one above the other, and dip by .01 before
        // they rise to their moons.
        Pipe(p, {{0, .20f + .05f * i, 0}, {at.x * .6f, .19f + .05f * i, at.z * .6f}, at}, .008f, Brass);
        p.Add(S::Egg, at, All(.044f + .010f * i), Ceramic(moons[i]));
    }
    return p;
}
inline Piece CrystalBall() {  // on its own table, under a cloth with stars
    Piece p;
    Material velvet = Cloth(0x6A4FA8, 0xF6D27A, Stars, .5f);
    p.Add(S::Disc, {0, .25f, 0}, {.31f, .24f, .31f}, velvet, .03f).Tip(.24f);
    // Ten rods, 36 degrees apart, are the folds of the cloth. They run down and outwards from the
    // table's edge, grow from .025 to .055, and blend into the disc and each other.
    for (int i = 0; i < 10; ++i)
        p.Add(S::Rod, {std::cos(i * .6283f) * .245f, .46f, std::sin(i * .6283f) * .245f},
              {std::cos(i * .6283f) * .07f, -.43f, std::sin(i * .6283f) * .07f}, velvet, .025f)
            .Tip(.055f)
            .Blend(.04f);
    p.Add(S::Ring, {0, .49f, 0}, All(.225f), Brass, .012f);
    p.Add(S::Disc, {0, .53f, 0}, {.13f, .045f, .13f}, Brass, .015f).Tip(.10f);
    // The glowing ball of .185 lies within the glass of .225 around the same centre. The mist and
    // the bright spot lie towards the front, and the glass is added after them all.
    p.Add(S::Egg, {0, .76f, 0}, All(.185f), Glowing(0xE86FC8, 0x5FB4F6, .95f));
    for (int i = 0; i < 6; ++i)  // what it shows is still a mist
        p.Add(S::Egg, {.075f * std::sin(i * 2.1f), .67f + i * .034f, -.13f}, {.085f, .018f, .055f},
              Glowing(0xFFD9F4, 0xFFFFFF, 1.15f))
            .Blend(i ? .03f : 0);
    p.Add(S::Egg, {-.085f, .86f, -.165f}, {.034f, .022f, .012f}, Glowing(0xFFFFFF, 0xFFFFFF, 1.6f)).Turn({0, 0, .6f});
    p.Add(S::Egg, {0, .76f, 0}, All(.225f), Glass(0xF2F0FF, .80f));
    // The light stands at z = -.34, in front of the glass, which ends at -.225.
    p.lights.push_back({{0, .80f, -.34f}, V{.85f, .55f, 1} * .8f, .1f, .4f});
    return p;
}
inline float Sheen(V, V p) {  // a long light on a tube
    // The angle runs around the x axis, so the shine stays the same along the tube's length. It is
    // painted on and does not move with the lamps.
    const float a = std::atan2(p.y, -p.z) - 1.15f;
    // The bright strip is full within .16 radians of its middle and gone at .30. In the middle the
    // sum is .10 + .25 + .7 = 1.05, and on the far side -.15.
    return .10f + .25f * std::cos(a) + .7f * Smooth(.30f, .16f, std::fabs(a));
}
inline const Material Gold = Patterned(0xE9A02E, 0xFFE596, Sheen, 1, .06f);
// A telescope that looks up to the right, through a window behind it.
inline Piece Telescope(const Material& tube, const Material& trim, const Material& legs) {
    Piece p;
    constexpr float high = 1.10f;
    for (int i = 0; i < 3; ++i) {
        // Taking away a quarter turn points the first leg straight to the front, to -z.
        const float a = i * 2.0944f - Quarter, c = std::cos(a), s = std::sin(a);
        p.Add(S::Rod, {c * .07f, high - .08f, s * .07f}, {c * .36f, .06f - high, s * .36f}, legs, .036f).Tip(.024f);
        p.Add(S::Egg, {c * .425f, .022f, s * .425f}, {.034f, .022f, .034f}, trim);
        p.Add(S::Rod, {0, .46f, 0}, {c * .24f, 0, s * .24f}, trim, .010f);
    }
    p.Add(S::Disc, {0, high - .06f, 0}, {.10f, .05f, .10f}, trim, .02f);
    p.Add(S::Rod, {0, high - .04f, 0}, {0, .12f, 0}, trim, .040f);
    // The tube is built upright around its own origin and tilted as a whole at the end, so places
    // along it are plain y values. Neighbouring discs overlap, which leaves no gaps between the
    // steps.
    Piece t;  // along y, its far end up
    t.Add(S::Disc, {0, -.02f, 0}, {.098f, .44f, .098f}, tube, .012f);
    t.Add(S::Disc, {0, .56f, 0}, {.125f, .19f, .125f}, tube, .016f);
    for (float y : {-.44f, -.05f, .16f, .38f, .74f})
        t.Add(S::Disc, {0, y, 0}, All(y > .3f ? .134f : .108f) * V{1, .2f, 1}, trim, .012f);
    t.Add(S::Disc, {0, -.54f, 0}, {.062f, .11f, .062f}, trim, .012f);
    t.Add(S::Disc, {0, -.68f, 0}, {.044f, .09f, .044f}, trim, .010f);
    t.Add(S::Disc, {0, -.78f, 0}, {.056f, .028f, .056f}, Dark, .014f);
    for (float y : {-.30f, .02f}) t.Add(S::Rod, {0, y, -.09f}, {0, 0, -.07f}, trim, .014f);  // the small one on top
    t.Add(S::Disc, {0, -.14f, -.165f}, {.032f, .26f, .032f}, trim, .010f);
    t.Add(S::Disc, {0, .14f, -.165f}, {.042f, .05f, .042f}, tube, .010f);
    for (int d = -1; d <= 1; d += 2) t.Add(S::Egg, {d * .085f, -.54f, 0}, {.024f, .030f, .030f}, trim);
    Put(p, t, {0, high + .14f, 0}, {.94f, 1.05f, 0});
    return p;
}
// A barrel full of night on a turntable, for what is faint.
inline Piece StarBarrel(const Material& enamel, const Material& wood) {
    Piece p, t;
    p.Add(S::Disc, {0, .045f, 0}, {.42f, .035f, .42f}, wood, .02f);
    p.Add(S::Disc, {0, .105f, 0}, {.36f, .024f, .36f}, wood, .016f);
    t.Add(S::Disc, {}, {.245f, .56f, .245f}, enamel, .02f);
    // The hollow runs from 0 to .80 while the barrel ends at .56, so the top is open and the lower
    // half stays solid. The wall is .04 thick.
    t.Add(S::Disc, {0, .40f, 0}, {.205f, .40f, .205f}, Plain(0x27345E, .05f, .3f), .01f).Carve();
    for (float y : {-.54f, -.18f, .54f}) t.Add(S::Ring, {0, y, 0}, All(.245f), Brass, .026f);
    t.Add(S::Rod, {.06f, .38f, -.22f}, {.05f, 0, -.13f}, Brass, .036f);  // one looks in from the side
    t.Add(S::Rod, {.11f, .38f, -.35f}, {.015f, 0, -.04f}, Dark, .044f);
    t.Add(S::Rod, {-.15f, .16f, -.225f}, {0, .28f, 0}, Brass, .030f).Tip(.038f);
    Piece rocker;  // turns with it
    for (int d = -1; d <= 1; d += 2) {
        rocker.Add(S::Box, {d * .285f, .36f, 0}, {.024f, .26f, .20f}, wood, .02f);
        rocker.Add(S::Disc, {d * .285f, .62f, 0}, {.20f, .024f, .20f}, wood, .02f).Turn({0, 0, Quarter}).Blend(.01f);
        rocker.Add(S::Disc, {d * .315f, .64f, 0}, {.075f, .022f, .075f}, Brass, .014f).Turn({0, 0, Quarter});
    }
    // The barrel is tilted within the rocker first, and the rocker is turned afterwards, so that
    // boards and barrel swing round together.
    Put(rocker, t, {0, .72f, 0}, {.62f, 0, 0});
    // The comma runs Put first, drops its result, and then returns p.
    return Put(p, rocker, {}, {0, .95f, 0}), p;
}
// It follows the stars by itself, on a wheel as tall as a child.
inline Piece ClockworkTelescope(const Material& enamel, const Material& column) {
    Piece p, wheel, t;
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.0944f - Quarter, c = std::cos(a), s = std::sin(a);
        Pipe(p, {{c * .06f, .30f, s * .06f}, {c * .24f, .20f, s * .24f}, {c * .40f, .04f, s * .40f}}, .052f, column,
             .036f);
        p.Add(S::Egg, {c * .41f, .034f, s * .41f}, All(.044f), Brass);
    }
    p.Add(S::Disc, {0, .46f, 0}, {.110f, .24f, .110f}, column, .02f).Tip(.070f);
    for (float y : {.26f, .70f}) p.Add(S::Ring, {0, y, 0}, All(y < .5f ? .105f : .075f), Brass, .024f);
    // Wheel and telescope are both hung from this point, so moving it moves both. The feet, the
    // column and the small wheel keep their own numbers and would have to be moved by hand.
    const V heart{0, 1.10f, .02f};
    wheel.Add(S::Ring, {}, All(.40f), Brass, .034f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 24; ++i) {
        const float a = i * .2618f;
        // 24 teeth stand 15 degrees apart. They reach from .423 to .467, so they are rooted in the
        // ring, which ends at .434. Turning by a points them outwards.
        wheel.Add(S::Box, {std::cos(a) * .445f, std::sin(a) * .445f, 0}, {.022f, .020f, .024f}, Brass, .008f)
            .Turn({0, 0, a});
    }
    for (int i = 0; i < 3; ++i) {
        // Each rod crosses the whole wheel, from -way to way, so three of them, 60 degrees apart,
        // make six spokes.
        const V way = V{std::cos(i * 1.0472f), std::sin(i * 1.0472f)} * .39f;
        wheel.Add(S::Rod, way * -1, way * 2, Brass, .016f);
    }
    Put(p, wheel, heart);
    // Its centre is about .52 from the heart and its rim reaches .107, so it comes within .41 and
    // meets the teeth, which end at .467.
    p.Add(S::Ring, {.33f, .70f, .02f}, All(.085f), Steel, .022f).Turn({Quarter, 0, 0});  // a small wheel drives it
    p.Add(S::Egg, {.33f, .70f, 0}, All(.036f), Brass);
    t.Add(S::Disc, {0, .46f, 0}, {.155f, .30f, .155f}, enamel, .018f).Tip(.175f);
    t.Add(S::Disc, {0, -.10f, 0}, {.125f, .32f, .125f}, enamel, .016f);
    t.Add(S::Disc, {0, -.52f, 0}, {.085f, .14f, .085f}, enamel, .014f);
    t.Add(S::Disc, {0, -.70f, 0}, {.050f, .08f, .050f}, Brass, .012f);
    t.Add(S::Disc, {0, -.79f, 0}, {.066f, .026f, .066f}, Dark, .014f);
    // These are pairs, not points: x is the place along the tube and y the radius of the band
    // there.
    for (const V& ring : {V{.76f, .186f}, V{.19f, .150f}, V{-.38f, .122f}, V{-.64f, .086f}})
        t.Add(S::Disc, {0, ring.x, 0}, {ring.y, .028f, ring.y}, Brass, .014f);
    t.Add(S::Rod, {0, -.24f, -.17f}, {0, .42f, 0}, Brass, .026f);
    for (float y : {-.16f, .10f}) t.Add(S::Rod, {0, y, -.10f}, {0, 0, -.08f}, Brass, .014f);
    return Put(p, t, heart - V{0, 0, .20f}, {.35f, 0, .85f}), p;
}
// What hangs on a long cord: the cord goes on up to the ceiling, wherever that is.
inline Piece Hanging(const Piece& thing, float above, V light) {
    // This is a copy, so the caller's piece stays without cord and light. The value above is the
    // height over the thing's origin at which the cord begins, near its top.
    Piece p = thing;
    p.Add(S::Rod, {0, above, 0}, {0, 1.7f, 0}, Brass, .010f);
    p.Add(S::Disc, {0, above + .01f, 0}, {.045f, .025f, .045f}, Brass, .012f).Tip(.025f);
    p.lights.push_back({{0, 0, .36f}, light, .08f, 1.1f});  // on the wall, or it would throw its own shadow there
    return p;
}
inline float Craters(V, V p) {  // for a ball whose radius is the scale
    // Each hole is its place across, its place up and its radius, in radii of the ball. As in
    // Earth, p.y is across and p.x is up.
    constexpr V holes[] = {{.35f, -.45f, .26f}, {-.30f, .30f, .20f}, {-.55f, -.30f, .15f}, {.62f, .25f, .13f},
                           {.02f, -.02f, .11f}, {-.15f, .68f, .12f}, {.15f, .50f, .08f},   {-.10f, -.62f, .10f}};
    // Soft patches add up to .30, and the rim darkens from .70 of the radius outwards up to .55,
    // which makes the ball look round although it glows.
    float dark = std::max(.30f * Smooth(.45f, .7f, Noise(p * 1.9f + All(4))), .55f * Smooth(.70f, 1, Length(p.x, p.y)));
    // The holes are placed by x and y alone, so without the test on z they would appear on the
    // back as well. The strongest darkness wins, and they do not add up.
    for (const V& h : holes) dark = std::max(dark, p.z < 0 ? .75f * Oval(p.y - h.x, p.x - h.y, h.z, h.z) : 0);
    return dark;
}
inline Piece MoonLamp() {
    Piece p;
    Material moon = Glowing(0xFFE9B4, 0xE79A4A, 1.3f);
    // Pattern and scale are set afterwards on the glowing material. The scale must equal the
    // radius below, since Craters counts in radii.
    moon.pattern = Craters, moon.scale = .27f;
    p.Add(S::Egg, {}, All(.27f), moon);
    return Hanging(p, .27f, V{1, .78f, .50f} * 3.0f);
}
inline Piece SunLamp() {  // it smiles
    Piece p;
    const Material gold = Glowing(0xFFC23E, 0xFFE27A, 1.35f), ray = Glowing(0xF9952E, 0xFFB844, 1.2f);
    p.Add(S::Egg, {}, {.205f, .205f, .15f}, gold);
    for (int i = 0; i < 12; ++i) {
        // Long and short rays take turns, 30 degrees apart. The first is a long one and points
        // straight up, so the cord below starts at its tip, at .36.
        const float a = i * .5236f, far = i & 1 ? .30f : .36f;
        p.Add(S::Rod, {std::sin(a) * .20f, std::cos(a) * .20f, 0},
              {std::sin(a) * (far - .20f), std::cos(a) * (far - .20f), 0}, ray, .045f)
            .Tip(.014f);
    }
    for (int d = -1; d <= 1; d += 2) {
        // Eyes and mouth are the same kind of flat box, and the sign of the bend decides which way
        // they curve.
        p.Add(S::Box, {d * .070f, .045f, -.146f}, {.028f, .0055f, .008f}, Dark, .005f).Bend(-14);
        p.Add(S::Egg, {d * .108f, -.025f, -.125f}, {.030f, .022f, .012f}, Plain(0xF2803C, 0));
    }
    p.Add(S::Box, {0, -.060f, -.146f}, {.042f, .0055f, .008f}, Dark, .005f).Bend(12);
    return Hanging(p, .36f, V{1, .72f, .38f} * 3.0f);
}
// A glow of 1.25 for the ball gives the ring 1.25 * .8 = 1.
inline Piece SaturnLamp() { return Hanging(Saturn(.24f, 1.25f), .25f, V{1, .70f, .42f} * 3.0f); }
inline Piece StarLamp() {
    Piece p;
    // Five thick rods start from one centre, 72 degrees apart, and thin out from .125 to .024.
    // Blended together they make a soft star.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Rod, {}, V{std::sin(i * 1.2566f), std::cos(i * 1.2566f)} * .31f, Glowing(0xFFF3B8, 0xFFC23E, 1.3f),
              .125f)
            .Tip(.024f)
            .Blend(i ? .03f : 0);
    for (int d = -1; d <= 1; d += 2) {  // it sleeps already
        p.Add(S::Box, {d * .052f, .020f, -.128f}, {.024f, .005f, .008f}, Dark, .004f).Bend(16);
        p.Add(S::Egg, {d * .088f, -.030f, -.108f}, {.024f, .017f, .012f}, Plain(0xF2803C, 0));
    }
    p.Add(S::Egg, {0, -.040f, -.124f}, {.013f, .010f, .008f}, Dark);
    return Hanging(p, .29f, V{1, .74f, .40f} * 3.0f);
}
inline Piece Microscope(const Material& enamel) {
    Piece p;
    p.Add(S::Box, {0, .025f, -.01f}, {.125f, .025f, .15f}, enamel, .024f);
    Pipe(p, {{0, .04f, .10f}, {0, .16f, .13f}, {0, .30f, .11f}, {0, .38f, .03f}}, .032f, enamel);
    p.Add(S::Box, {0, .165f, -.02f}, {.095f, .012f, .10f}, Dark, .010f);
    p.Add(S::Box, {0, .181f, -.03f}, {.070f, .004f, .026f}, Plain(0xCFEFF6, .06f, .1f), .003f);
    p.Add(S::Leaf, {0, .188f, -.03f}, {.035f, .003f, .014f}, Plain(0x5FB04C, 0), .002f);
    p.Add(S::Egg, {0, .085f, -.03f}, {.045f, .016f, .045f}, Glowing(0xFFF0B4, 0xFFFFFF, 1.5f));
    Piece t;
    t.Add(S::Disc, {0, .10f, 0}, {.046f, .12f, .046f}, enamel, .012f);
    t.Add(S::Disc, {0, -.04f, 0}, {.030f, .045f, .030f}, Brass, .008f);
    t.Add(S::Disc, {0, .235f, 0}, {.036f, .045f, .036f}, Brass, .008f);
    t.Add(S::Disc, {0, .285f, 0}, {.045f, .018f, .045f}, Dark, .010f);
    // The tube's lower end comes to about .207, which leaves a small gap above the leaf on the
    // slide, whose top is at .191.
    Put(p, t, {0, .29f, -.03f}, {-.22f, 0, 0});
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .045f, .21f, .125f}, {.038f, .014f, .038f}, Brass, .01f).Turn({0, 0, Quarter});
    // Everything above is laid out facing the front, and the turn and the enlargement come last,
    // for the whole.
    return Placed(p, {}, {0, -.95f, 0}, 1.1f);  // from its side one knows it
}
inline Piece Satellite() {  // a model, on a stand
    Piece p;
    p.Add(S::Disc, {0, .018f, 0}, {.11f, .018f, .11f}, Walnut, .012f);
    p.Add(S::Rod, {0, .02f, 0}, {0, .20f, 0}, Brass, .012f);
    Piece s;
    s.Add(S::Box, {}, {.075f, .095f, .070f}, Metal(0xF6C96A, .35f), .014f);
    const Material cells = Patterned(
        0x2F5FB8, 0xBFE0F6,
        [](V s, V) { return std::max(Line(s.x / .058f + .5f, .05f), Line(s.y / .058f + .5f, .05f)); }, 1, .08f);
    for (int d = -1; d <= 1; d += 2) {
        s.Add(S::Rod, {d * .07f, 0, 0}, {d * .06f, 0, 0}, Steel, .012f);
        // The panel begins at .12 and its rod ends at .13, so they hold together. The cells are
        // .058 wide, about four by three on a panel.
        s.Add(S::Box, {d * .235f, 0, 0}, {.115f, .085f, .008f}, cells, .006f);
    }
    s.Add(S::Disc, {0, .125f, -.02f}, {.020f, .028f, .020f}, Steel, .006f).Tip(.085f).Turn({-.5f, 0, 0});
    s.Add(S::Rod, {0, .14f, -.03f}, {0, .05f, -.05f}, Steel, .006f);
    s.Add(S::Egg, {0, .19f, -.08f}, All(.014f), Plain(0xE9503F, .05f, .2f));
    s.Add(S::Egg, {-.03f, .02f, -.072f}, {.020f, .020f, .010f}, Glowing(0x7FE0A0, 0x7FE0A0, 1.4f));
    s.Add(S::Egg, {.03f, .02f, -.072f}, {.020f, .020f, .010f}, Dark);
    Put(p, s, {0, .32f, 0}, {0, .22f, .20f});
    return p;
}
inline Piece Visitor() {  // he has come a long way, and would like some tea
    Piece p;
    const Material hull = Metal(0xC9D3EE, .35f), skin = Plain(0x8FD97A, .03f, .3f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2.0944f + .5236f, c = std::cos(a), s = std::sin(a);
        p.Add(S::Rod, {c * .12f, .12f, s * .12f}, {c * .07f, -.10f, s * .07f}, hull, .014f);
        p.Add(S::Egg, {c * .19f, .014f, s * .19f}, {.030f, .014f, .030f}, hull);
    }
    p.Add(S::Egg, {0, .155f, 0}, {.29f, .055f, .29f}, hull);
    p.Add(S::Disc, {0, .205f, 0}, {.17f, .022f, .17f}, hull, .015f).Tip(.135f);
    const uint32_t lights[] = {0xFFD45C, 0xFF8FA3, 0x8FE0FF};
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {std::cos(i * .5236f) * .245f, .180f, std::sin(i * .5236f) * .245f}, All(.019f),
              Glowing(lights[i % 3], lights[i % 3], 1.7f));
    p.Add(S::Egg, {0, .235f, 0}, {.055f, .06f, .045f}, Plain(0x6A7FD0, 0));
    p.Add(S::Egg, {0, .325f, 0}, {.072f, .062f, .060f}, skin);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .028f, .328f, -.050f}, {.018f, .022f, .012f}, Dark).Turn({0, 0, d * -.3f});
        // The -.004 is not mirrored with d, so both eyes shine on the same side, as if from one
        // light.
        p.Add(S::Egg, {d * .028f - .004f, .337f, -.062f}, All(.005f), Glowing(0xFFFFFF, 0xFFFFFF, 1.4f));
        p.Add(S::Rod, {d * .025f, .375f, 0}, {d * .018f, .035f, 0}, skin, .006f);
        p.Add(S::Egg, {d * .043f, .412f, 0}, All(.013f), skin);
    }
    p.Add(S::Box, {0, .298f, -.058f}, {.016f, .0035f, .005f}, Dark, .003f).Bend(16);
    p.Add(S::Egg, {0, .225f, 0}, {.145f, .225f, .145f}, Glass(0xDDF6FF, .86f));
    // The glass egg reaches from 0 to .45, down through the hull. This box takes away what lies
    // below .22, so that a dome remains.
    p.Add(S::Box, {0, .10f, 0}, {.3f, .12f, .3f}, Glass(0xDDF6FF, .86f), .01f).Carve();
    return p;
}
inline float Atlas(V s, V) {  // 1.2 m wide
    // The map's half width of .6 times 300 gives 180 degrees. Its half height of .37 times 235
    // gives about 87, and the 8 shifts the view north, to between -79 and 95.
    return std::max(Land(s.x * 300, s.y * 235 + 8), .16f * std::max(Line(s.x / .1f, .03f), Line(s.y / .1f, .03f)));
}
inline Piece WorldMap() {  // on cloth, between two rods; pins tell where somebody has been
    Piece p;
    p.Add(S::Box, {0, 0, -.020f}, {.66f, .43f, .006f}, Cloth(0xFFF3DC, 0xF3DFBC), .004f);
    // Each layer lies a little further to the front: cloth, map, then the dashes at -.034 and the
    // pins at -.05. Otherwise they would sink into one another.
    p.Add(S::Box, {0, 0, -.026f}, {.60f, .37f, .006f}, Patterned(0xA6DDEE, 0x86C46A, Atlas), .003f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {-.70f, d * .44f, -.035f}, {1.40f, 0, 0}, Walnut, .024f);
        for (int k = -1; k <= 1; k += 2) p.Add(S::Egg, {k * .72f, d * .44f, -.035f}, All(.034f), Brass);
    }
    const V stops[] = {{-.30f, .14f}, {-.20f, -.06f}, {.06f, .16f}, {.08f, -.08f}, {.34f, .14f}, {.45f, -.14f}};
    for (int i = 0; i < 6; ++i) {
        p.Add(S::Egg, stops[i] + V{0, 0, -.05f}, All(.017f), Plain(i & 1 ? 0xF6B93E : 0xE9503F, .05f, .2f));
        // The last stop has no next one, so i must stay below 5 here. k leaves out 0 and 5, where
        // the pins are.
        for (int k = 1; k < 5 && i < 5; ++k) {  // by which way
            const float t = k / 5.f;
            // The way bows upwards by .14 * t * (1 - t), at most .035 in the middle. From the
            // first stop, k = 2 gives t = .4 and a height of .14 - .08 + .0336 = .0936.
            const V way = stops[i + 1] - stops[i], at = stops[i] + way * t + V{0, .14f * t * (1 - t)};
            p.Add(S::Box, at + V{0, 0, -.034f}, {.016f, .0045f, .003f}, Plain(0xE9503F, 0), .002f)
                .Turn({0, 0, std::atan2(way.y + .14f * (1 - 2 * t), way.x)});
        }
    }
    return p;
}
// Rings for the ways of the stars, and the earth in the middle of them.
inline Piece Armillary() {
    constexpr float high = .98f, radius = .40f;
    Piece p;
    p.Add(S::Disc, {0, .035f, 0}, {.26f, .035f, .26f}, Walnut, .025f);
    p.Add(S::Disc, {0, .085f, 0}, {.17f, .025f, .17f}, Walnut, .020f);
    p.Add(S::Rod, {0, .10f, 0}, {0, .40f, 0}, Brass, .034f).Tip(.022f);
    for (float y : {.20f, .34f}) p.Add(S::Egg, {0, y, 0}, {.060f, .036f, .060f}, Brass);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{0, .48f, 0}, {d * .22f, .55f, 0}, {d * .38f, .74f, 0}, {d * .46f, high, 0}}, .020f, Brass);
    p.Add(S::Ring, {0, high, 0}, All(radius + .055f), Brass, .024f);
    p.Add(S::Ring, {0, high, 0}, All(radius), Gold, .018f).Turn({Quarter, 0, 0}).Turn({0, .5f, 0});
    // The rings have radii from .34 to .455 around one centre, so that they nest within each other
    // at their different tilts.
    p.Add(S::Ring, {0, high, 0}, All(radius - .03f), Brass, .016f).Turn({.41f, 0, .30f});
    p.Add(S::Ring, {0, high, 0}, All(radius - .06f), Plain(0x4F86D9, .06f, .2f), .016f).Turn({-.60f, 0, .55f});
    p.Add(S::Ring, {0, high, 0}, All(radius - .02f), Gold, .014f).Turn({Quarter, 0, 0}).Turn({0, -.9f, 0});
    Material earth = Patterned(0x4FA3DA, 0x93CF70, Earth, .135f, .06f);
    p.Add(S::Egg, {0, high, 0}, All(.135f), earth).Turn({0, .35f, 0}).Turn({-.1f, 0, -.36f});
    // The axis leans by the same -.36 as the earth and is .56 long to each side, so it sticks out
    // past the outermost ring.
    const V axis = Spin({0, radius + .16f, 0}, {0, 0, -.36f});
    p.Add(S::Rod, V{0, high, 0} - axis, axis * 2, Brass, .010f);
    // The tip begins where the rod ends, goes on for .16 of the axis, about .09, and narrows from
    // .036 to .004.
    p.Add(S::Rod, V{0, high, 0} + axis, axis * .16f, Plain(0xE9503F, .05f, .2f), .036f).Tip(.004f);
    p.Add(S::Egg, V{0, high, 0} - axis, All(.030f), Plain(0xE9503F, .05f, .2f));
    // This ball and the next lie about .38 and .37 from the centre, as far out as the rings.
    p.Add(S::Egg, {.31f, high + .15f, -.16f}, All(.036f), Glowing(0xFFE08A, 0xFFF3C0, 1.3f));
    p.Add(S::Egg, {-.27f, high - .20f, -.16f}, All(.028f), Plain(0xDDE0E6, .2f, .2f));
    return p;
}

}  // namespace rooms
