// What hangs on walls: pictures, clocks, mirrors.
#pragma once

#include "home/models/Dog.h"

namespace rooms {

// Builds pictures, clocks and mirrors out of simple solids, each function returning a new Piece,
// but for Crop, which cuts the one it is given. The wall is at z = 0 and what is nearer to the eye
// has a smaller z, so pictures are laid in thin layers a few thousandths apart, and changing one
// depth can hide another layer. The framed pictures begin with Frame and paint on it. The clocks
// share one plan: a dial, twelve marks, hands in front of them and a knob over their middle.
inline Piece Frame(V half, const Material& wood) {
    Piece p;
    p.Add(S::Box, {0, 0, -.012f}, {half.x, half.y, .01f}, Cream, .004f);
    for (int d = -1; d <= 1; d += 2) {
        // Bars lie with their middle on the edge and are .026 longer than it at both ends, so the
        // corners close. The canvases below are .02 smaller than `half`, which tucks their edge
        // under the bars.
        p.Add(S::Box, {d * half.x, 0, -.022f}, {.026f, half.y + .026f, .024f}, wood, .012f);
        p.Add(S::Box, {0, d * half.y, -.022f}, {half.x + .026f, .026f, .024f}, wood, .012f);
    }
    return p;
}
// A picture of hills, in relief.
inline Piece Painting(V half, const Material& wood, uint32_t sky, std::array<uint32_t, 3> land, uint32_t sun) {
    Piece p = Frame(half, wood);
    p.Add(S::Box, {0, 0, -.024f}, {half.x - .02f, half.y - .02f, .004f}, Patterned(0xFFF3E0, sky, Fade), .002f);
    p.Add(S::Egg, {half.x * .35f, half.y * .35f, -.028f}, {half.y * .18f, half.y * .18f, .006f}, Plain(sun, 0));
    for (int i = 0; i < 3; ++i) {  // each hill is a disc, of which only what lies in the frame is left
        // The hills go from far to near, lower and smaller as they come. With half.y = .36 their
        // tops are at .036, -.079 and -.194.
        const float x = half.x * (i == 0   ? -.45f
                                  : i == 1 ? .5f
                                           : -.1f),
                    r = half.x * (.9f - .1f * i), top = half.y * (.10f - .32f * i);
        const Material paint = Plain(land[i], 0);
        // Its middle is one radius below the top. Being .003 nearer than the last, it covers the
        // foot of that hill.
        p.Add(S::Disc, {x, top - r, -.026f - i * .003f}, {r, .004f, r}, paint, .003f).Turn({Quarter, 0, 0});
        // The cutting boxes follow their own hill within the loop and clear what is below and
        // beside the frame. None is needed above, as no hill comes near the upper edge.
        p.Add(S::Box, {0, -half.y - 2, -.03f}, {4, 2, .05f}, paint, .001f).Carve(.001f);
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Box, {d * (half.x + 2), 0, -.03f}, {2, 4, .05f}, paint, .001f).Carve(.001f);
    }
    return p;
}
inline Piece Clock(const Material& rim) {  // for a wall
    Piece p;
    p.Add(S::Disc, {}, {.19f, .03f, .19f}, rim, .02f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, 0, -.026f}, {.155f, .010f, .155f}, Cream, .006f).Turn({Quarter, 0, 0});
    // Sine for x and cosine for y put the first mark at the top, and 12 steps of .5236 make the
    // round. i % 3 is nought at twelve, three, six and nine, which get the large marks.
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {std::sin(i * .5236f) * .13f, std::cos(i * .5236f) * .13f, -.036f}, All(i % 3 ? .006f : .011f),
              Dark);
    // The hands are given as a start and a way from it. The short thick one is for hours; the
    // second hand lies .002 further forward, so that it passes over both.
    p.Add(S::Rod, {0, 0, -.040f}, {.045f, .055f, 0}, Dark, .008f);
    p.Add(S::Rod, {0, 0, -.040f}, {-.05f, .095f, 0}, Dark, .006f);
    p.Add(S::Rod, {0, 0, -.042f}, {0, .12f, 0}, SecondHand, .003f);
    p.Add(S::Egg, {0, 0, -.044f}, All(.014f), Brass);
    return p;
}
// Slanting streaks of light, since x and y count alike. They repeat each .91 along x and take
// about half of that, with soft edges.
inline const Material MirrorGlass = Patterned(
    0xCFE6F2, 0xF6FBFF,
    [](V s, V) { return Smooth(.02f, .04f, std::fabs(Fraction((s.x + s.y) * 1.1f + .2f) - .5f) - .22f) * .8f; }, 1,
    .10f);
// `half` and `high` are both radii, so the glass is twice as wide and twice as high.
inline Piece Mirror(const Material& frame, float half, float high) {
    Piece p;
    p.Add(S::Disc, {}, {half, .014f, high}, MirrorGlass, .008f).Turn({Quarter, 0, 0});
    // The beads sit .015 outside the glass and cover its edge. They are .080 across, and 28 of
    // them touch while the larger radius is below about .34; for a larger mirror more are needed.
    for (int i = 0; i < 28; ++i) {
        const float a = i * .2244f;
        p.Add(S::Egg, {std::cos(a) * (half + .015f), std::sin(a) * (high + .015f), -.005f}, {.040f, .040f, .030f},
              frame);
    }
    return p;
}
// Lands are given from the farthest hill to the nearest.
inline Piece PaintingHills() { return Painting({.50f, .36f}, Oak, 0x9FD8F0, {0x7FB98A, 0x5FA06E, 0x9CCB7A}, 0xFFC14E); }
// What shows of a disc or an egg within a frame.
inline void Crop(Piece& p, V half) {
    // Unlike the boxes in Painting, these cut on all four sides and begin at the edge of the
    // canvas, .02 inside `half`: at .48 for a half of .50. Call it after the solid that sticks out
    // has been added.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * (half.x + 2 - .02f), 0, -.03f}, {2, 4, .05f}, Cream, .001f).Carve(.001f);
        p.Add(S::Box, {0, d * (half.y + 2 - .02f), -.03f}, {4, 2, .05f}, Cream, .001f).Carve(.001f);
    }
}
inline Piece PaintingSea() {
    const V half{.50f, .36f};
    Piece p = Frame(half, Painted);
    p.Add(S::Box, {0, 0, -.024f}, {half.x - .02f, half.y - .02f, .004f}, Patterned(0xFFD58A, 0xF08C90, Fade), .002f);
    // The sun goes down to -.125, but the sea begins at -.04 and is .001 further forward, so the
    // sun looks half set.
    p.Add(S::Egg, {-.14f, -.01f, -.026f}, {.115f, .115f, .006f}, Plain(0xFFF3C4, 0));
    p.Add(S::Box, {0, -.19f, -.028f}, {half.x - .02f, .15f, .005f}, Patterned(0x4F6BB0, 0x8C8FD0, Fade), .002f);
    // Its light on the water: four strips under the sun, from .11 down to .044 in half width,
    // moved a little by turns.
    for (int i = 0; i < 4; ++i)
        p.Add(S::Box, {-.14f + .02f * (i & 1), -.065f - .058f * i, -.034f}, {.11f - .022f * i, .009f, .003f},
              Plain(0xFFE2A6, 0), .002f);
    // The first turn stands the sail up against the canvas, the second rolls it within the picture
    // until it is nearly upright.
    p.Add(S::Leaf, {.20f, .055f, -.034f}, {.115f, .004f, .055f}, Plain(0xFFFFFF, 0), .003f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, Quarter - .12f});
    p.Add(S::Box, {.20f, -.075f, -.036f}, {.085f, .020f, .006f}, Plain(0x9A4B4B, 0), .005f).Bend(1.6f);
    p.Add(S::Egg, {.52f, -.05f, -.028f}, {.20f, .10f, .008f}, Plain(0x6A5B9C, 0));  // an island
    // The island reaches from .32 to .72 and the canvas ends at .48, so it has to be cropped, and
    // after it was added.
    return Crop(p, half), p;
}
inline Piece PaintingCity() {
    const V half{.50f, .36f};
    Piece p = Frame(half, Walnut);
    p.Add(S::Box, {0, 0, -.024f}, {half.x - .02f, half.y - .02f, .004f}, Patterned(0x6C7FD0, 0x27307A, Fade), .002f);
    p.Add(S::Egg, {.28f, .20f, -.026f}, {.070f, .070f, .006f}, Plain(0xFFF1C0, 0));
    const Pattern windows = [](V s, V) {
        const float u = Fraction(s.x / .046f + .5f) - .5f, v = Fraction(s.y / .062f) - .5f;
        // Which windows are lit, with no chance in it. One in four of a row stays dark: column 2
        // of row 0 gives 10 + 90 = 100, which four divides, while column 0 gives 90 and is lit.
        const int lit = static_cast<int>(std::floor(s.x / .046f + .5f) * 5 + std::floor(s.y / .062f) * 3 + 90) % 4;
        return std::fabs(u) < .26f && std::fabs(v) < .28f && lit ? 1.f : 0.f;
    };
    const uint32_t walls[] = {0x4B3F86, 0x7A5AA6, 0x3A4796, 0x9A6AA8};
    for (int i = 0; i < 9; ++i) {
        // Steps of .618 keep neighbours from being of one height. `high` is half the height, and
        // the houses stand on the canvas's lower edge at -.34: the first ends at -.016, the second
        // at about .12.
        const float high = .14f + .11f * Fraction(i * .618f + .2f), x = -.42f + i * .105f;
        // Houses are .124 wide but .105 apart. Every other one is .003 nearer, so that two fronts
        // do not share a plane where they overlap.
        p.Add(S::Box, {x, -.34f + high, -.030f - .003f * (i & 1)}, {.062f, high, .005f},
              Patterned(walls[i % 4], 0xFFD873, windows), .004f);
    }
    for (int i = 0; i < 5; ++i) p.Add(S::Egg, {-.40f + .15f * i, .24f + .05f * (i & 1), -.029f}, All(.007f), Cream);
    return p;
}
inline Piece PhotoOfBiscuit(const Material& wood = Oak) {
    Piece p = Frame({.17f, .20f}, wood);
    const auto paint = [&](float x, float y, float wide, float high, const Material& m, float lean = 0) {
        // The depth comes from the number of solids so far, so a later stroke lies .0012 before
        // the last one, and the order of the calls is the order of the paint. Frame and sky make
        // six, so the first ear is at -.0312.
        p.Add(S::Egg, {x, y, -.024f - .0012f * p.solids.size()}, {wide, high, .006f}, m).Turn({0, 0, lean});
    };
    const Material dark = Plain(0x3A2628, 0), pink = Plain(0xF5AFA0, 0);
    p.Add(S::Box, {0, 0, -.024f}, {.15f, .18f, .004f}, Patterned(0xBFE3EE, 0x8FCBE6, Fade), .002f);
    // Ears come first, for the head has to cover their roots, and pink goes over the coat.
    for (int d = -1; d <= 1; d += 2) paint(d * .068f, .075f, .030f, .062f, Coat, d * -.3f);
    for (int d = -1; d <= 1; d += 2) paint(d * .066f, .075f, .015f, .042f, pink, d * -.3f);
    paint(0, -.035f, .112f, .095f, Coat), paint(0, .010f, .014f, .050f, Snow), paint(0, -.075f, .070f, .046f, Snow);
    for (int d = -1; d <= 1; d += 2) paint(d * .050f, -.025f, .016f, .019f, dark);
    paint(0, -.058f, .018f, .012f, dark);
    return p;
}
// Grandma's clock, with a pendulum. The white one is hers.
inline Piece WallClock(const Material& paint) {
    Piece p;
    const Material face = Plain(0xFFF8E6, .03f);
    p.Add(S::Box, {0, -.26f, -.07f}, {.125f, .24f, .065f}, paint, .03f);
    // A shallow window: the case has its front at -.135 and this cuts back to -.12. The pendulum's
    // disc reaches -.134, just within it.
    p.Add(S::Box, {0, -.28f, -.14f}, {.080f, .165f, .02f}, Plain(0x8A5A40, 0), .02f).Carve(.008f);
    p.Add(S::Disc, {0, .12f, -.08f}, {.225f, .08f, .225f}, paint, .03f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .12f, -.160f}, {.178f, .012f, .178f}, face, .008f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, .12f, -.165f}, All(.182f), Brass, .013f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {std::sin(i * .5236f) * .145f, .12f + std::cos(i * .5236f) * .145f, -.172f},
              All(i % 3 ? .008f : .014f), Dark);
    // Hands, second hand and knob go forward step by step from the marks at -.172, so none sinks
    // into another.
    p.Add(S::Rod, {0, .12f, -.178f}, {.050f, .060f, 0}, Dark, .010f);
    p.Add(S::Rod, {0, .12f, -.178f}, {-.055f, .100f, 0}, Dark, .008f);
    p.Add(S::Rod, {0, .12f, -.182f}, {0, .13f, 0}, SecondHand, .004f);
    p.Add(S::Egg, {0, .12f, -.185f}, All(.017f), Brass);
    // Rod and disc need the same moving material to swing as one.
    const Material pendulum = Moving(Brass, Motion::Swings);
    p.Add(S::Rod, {0, -.08f, -.120f}, {0, -.22f, 0}, pendulum, .008f);
    p.Add(S::Disc, {0, -.32f, -.122f}, {.052f, .012f, .052f}, pendulum, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Egg, {0, .385f, -.08f}, {.050f, .055f, .050f}, paint);  // a knob on top, a drop below
    // Scrolls beside the knob, mirrored by d. They are added right after it and blend with it.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {d * .105f, .335f, -.08f}, {.075f, .035f, .045f}, paint).Turn({0, 0, d * -.45f}).Blend(.03f);
    p.Add(S::Egg, {0, -.52f, -.07f}, {.045f, .050f, .045f}, paint);
    return p;
}
inline const Material MirrorGold = Brass, MirrorRose = Plain(0xF09AA8, .06f, .2f),
                      MirrorGreen = Plain(0x86C7A0, .06f, .2f);  // for Mirror
inline Piece MantelClock(const Material& wood = Walnut) {
    Piece p;
    // This one stands and does not hang: its underside is at y = 0, and it has depth on both sides
    // of z = 0.
    p.Add(S::Box, {0, .022f, 0}, {.185f, .022f, .085f}, wood, .014f);
    p.Add(S::Box, {0, .11f, 0}, {.155f, .09f, .070f}, wood, .012f);
    // The round top is as wide as the box, .155 to either side, so their flanks run on into each
    // other, and the blend hides the seam.
    p.Add(S::Disc, {0, .175f, 0}, {.155f, .070f, .155f}, wood, .014f).Turn({Quarter, 0, 0}).Blend(.006f);
    p.Add(S::Disc, {0, .168f, -.070f}, {.112f, .010f, .112f}, Plain(0xFFF8E6, .03f), .006f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, .168f, -.076f}, All(.114f), Brass, .011f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {std::sin(i * .5236f) * .090f, .168f + std::cos(i * .5236f) * .090f, -.081f},
              All(i % 3 ? .005f : .009f), Dark);
    p.Add(S::Rod, {0, .168f, -.086f}, {.030f, .038f, 0}, Dark, .007f);
    p.Add(S::Rod, {0, .168f, -.086f}, {-.032f, .062f, 0}, Dark, .0055f);
    p.Add(S::Rod, {0, .168f, -.088f}, {0, .085f, 0}, SecondHand, .003f);
    p.Add(S::Egg, {0, .345f, 0}, {.022f, .028f, .022f}, Brass);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .155f, .008f, -.05f}, {.026f, .018f, .026f}, Brass);
    return p;
}
// A dog of letters, in relief.
inline Piece Portrait(const Material& frame) {
    Piece p;
    p.Add(S::Disc, {0, 0, -.012f}, {.21f, .012f, .26f}, Patterned(0x3F7F78, 0x8FC4B0, Fade), .006f)
        .Turn({Quarter, 0, 0});
    p.Add(S::Egg, {0, -.175f, -.03f}, {.115f, .085f, .015f}, Plain(0x3F5FA8, 0));  // his good coat
    p.Add(S::Egg, {0, -.11f, -.038f}, {.050f, .060f, .015f}, Snow);
    p.Add(S::Egg, {0, .03f, -.04f}, {.098f, .092f, .020f}, Coat);
    // Right after the head, so that the blend joins the ears to it and not to the muzzle.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {d * .068f, .125f, -.035f}, {.034f, .070f, .014f}, Coat).Turn({0, 0, d * -.3f}).Blend(.015f);
    p.Add(S::Egg, {0, -.012f, -.052f}, {.070f, .048f, .020f}, Snow);
    p.Add(S::Egg, {0, .070f, -.052f}, {.018f, .055f, .014f}, Snow).Blend(.02f);
    p.Add(S::Egg, {0, .006f, -.074f}, {.020f, .014f, .008f}, Dark);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .042f, .040f, -.066f}, {.011f, .013f, .006f}, Dark);
        p.Add(S::Ring, {d * .042f, .040f, -.070f}, All(.030f), Brass, .005f).Turn({Quarter, 0, 0});
    }
    // Three radii make an oval ring. It is .005 larger than the canvas and thick enough to cover
    // its edge.
    p.Add(S::Ring, {0, 0, -.03f}, {.215f, .215f, .265f}, frame, .030f).Turn({Quarter, 0, 0});
    return p;
}
inline Piece SunMirror() {  // among rays
    Piece p;
    constexpr float radius = .235f;
    // 32 rays make the round. Long brass ones end at .39 from the middle, and short walnut ones
    // between them at .33.
    for (int i = 0; i < 32; ++i) {
        const float a = i * .19635f, far = i & 1 ? .085f : .145f;
        const V way{std::sin(a), std::cos(a), 0};
        p.Add(S::Rod, way * (radius + .01f), way * far, i & 1 ? Walnut : Brass, .016f).Tip(.006f);
    }
    p.Add(S::Disc, {}, {radius, .014f, radius}, MirrorGlass, .008f).Turn({Quarter, 0, 0});
    // From .219 to .267, so it hides both the edge of the glass and the roots of the rays, which
    // start at .245.
    p.Add(S::Ring, {0, 0, -.012f}, All(radius + .008f), Brass, .024f).Turn({Quarter, 0, 0});
    return p;
}
// The bird is at home.
inline Piece CuckooClock() {
    Piece p;
    const Material roof = Wood(0x8A4F34, 0x633522), leaf = Plain(0x5FA06E, .03f), face = Plain(0xFFF8E6, .03f);
    p.Add(S::Box, {0, .02f, -.09f}, {.185f, .185f, .085f}, Oak, .014f);
    p.Add(S::Box, {0, .22f, -.09f}, {.105f, .10f, .080f}, Oak, .014f);
    for (int d = -1; d <= 1; d += 2) {
        // Two slabs mirrored by d, sloping down and outwards; they overlap at the ridge.
        p.Add(S::Box, {d * .125f, .245f, -.10f}, {.195f, .018f, .125f}, roof, .014f).Turn({0, 0, d * -.72f});
        for (int i = 0; i < 3; ++i)
            p.Add(S::Egg, {d * (.205f - .012f * i), -.13f + .105f * i, -.185f}, {.045f, .024f, .012f}, leaf)
                .Turn({0, 0, d * (.8f - .5f * i)});
        // One hangs lower than the other. The rods end at -.50 and -.40, and the weights begin
        // .012 above that, so no gap shows.
        p.Add(S::Rod, {d * .075f, -.16f, -.12f}, {0, d < 0 ? -.34f : -.24f, 0}, Brass, .005f);  // weights like cones
        p.Add(S::Egg, {d * .075f, d < 0 ? -.55f : -.45f, -.12f}, {.034f, .062f, .034f}, Walnut);
    }
    // Its back is .003 inside the front of the case, which is at -.175, so it does not float
    // before the wood.
    p.Add(S::Disc, {0, -.02f, -.182f}, {.120f, .010f, .120f}, face, .008f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, -.02f, -.188f}, All(.122f), roof, .014f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {std::sin(i * .5236f) * .096f, -.02f + std::cos(i * .5236f) * .096f, -.194f},
              All(i % 3 ? .006f : .010f), Dark);
    p.Add(S::Rod, {0, -.02f, -.198f}, {.034f, .040f, 0}, Dark, .007f);
    p.Add(S::Rod, {0, -.02f, -.198f}, {-.036f, .066f, 0}, Dark, .006f);
    p.Add(S::Rod, {0, -.02f, -.200f}, {0, .085f, 0}, SecondHand, .003f);
    p.Add(S::Egg, {0, -.02f, -.203f}, All(.012f), Brass);
    p.Add(S::Box, {0, .205f, -.172f}, {.052f, .055f, .006f}, Dark, .006f);  // its door, and its owner
    // It goes from -.155 to -.235, through the dark door at -.172, so it seems to lean out of the
    // house.
    p.Add(S::Egg, {0, .195f, -.195f}, {.032f, .036f, .040f}, Plain(0x4F86D9, .03f));
    p.Add(S::Egg, {0, .232f, -.205f}, All(.025f), Plain(0x4F86D9, .03f)).Blend(.01f);
    p.Add(S::Rod, {0, .228f, -.225f}, {0, -.006f, -.030f}, Plain(0xF6B93E), .009f).Tip(.003f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .012f, .240f, -.226f}, All(.0055f), Dark);
    const Material pendulum = Moving(Walnut, Motion::Swings);
    // Starts at -.15, a little above the bottom of the case at -.165, so that its upper end is
    // hidden.
    p.Add(S::Rod, {0, -.15f, -.10f}, {0, -.16f, 0}, pendulum, .007f);
    // Stood up first and then rolled, so its long side points down. The upper end, at -.283,
    // overlaps the rod, which ends at -.31.
    p.Add(S::Leaf, {0, -.345f, -.10f}, {.062f, .008f, .045f}, pendulum, .006f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, Quarter});
    return p;
}

}  // namespace rooms
