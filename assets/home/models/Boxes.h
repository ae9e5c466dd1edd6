// What things are kept and carried in: baskets, boxes, trunks, barrels.
#pragma once

#include "home/models/Plants.h"

namespace rooms {

// Builds containers out of simple rounded shapes and hands each back by value as a Piece. Heights
// count from a floor at y = 0 and the front looks towards -z, so the trunk and the hamper have
// their backs at z = 0 and reach forward from there. A hollow is made by adding a solid and then
// carving another shape out of it; what is added after a carve may stand in the hollow, so the
// order of the Add calls is part of the result. Smaller pieces enter bigger ones through Put, as
// Corner does in both trunks.
inline const Material Wicker = Wood(0xDDAA6A, 0xB07B42), Linen = Cloth(0xFFF4E0, 0xF0DFC4);
// Woven, with a cloth lining that is folded over its edge.
inline Piece Basket(const Material& wicker, const Material& lining, float radius = .30f, float height = .40f) {
    Piece p;
    // The quotient is cut down to a whole number: .40 gives 8 rows, .44 also 8, and a height below
    // .05 none, which leaves a plain side. Keep `posts` even; with 21 an even row would have
    // strands on posts 20 and 0, which are neighbours.
    const int rows = static_cast<int>(height / .05f), posts = 22;
    const float foot = radius * .82f;
    p.Add(S::Disc, {0, height / 2, 0}, {foot, height / 2, foot}, wicker, .03f).Tip(radius);
    // The cutter is centred on the rim and reaches .7 of the height down, so the inside has its
    // floor at .3 of the height, .12 for the default basket.
    p.Add(S::Disc, {0, height, 0}, {radius * .8f, height * .7f, radius * .8f}, lining, .02f).Tip(radius * .93f).Carve();
    for (int row = 0; row < rows; ++row) {
        // The middle of the row, and the radius of the sloping side there, .004 further out so
        // that strands stand proud. In the default basket row 0 has y = .025 and r = .249 + .004.
        const float y = (row + .5f) * height / rows, r = Mix(foot, radius, y / height) + .004f;
        for (int i = row & 1; i < posts; i += 2) {  // each strand shows before every other post
            const float a = i * 6.2832f / posts;
            // Of 22 posts, numbers 2 to 9 fail this test, which leaves 7 strands in a row. A
            // strand is 6.6 * r / 22 long to either side, a little more than the 6.28 * r / 22
            // that would just touch the next, so no gaps open between them.
            if (std::sin(a) < .3f)  // the back is never seen
                p.Add(S::Egg, {std::cos(a) * r, y, std::sin(a) * r}, {6.6f * r / posts, .031f, .024f}, wicker)
                    .Turn({0, Quarter - a, 0});
        }
    }
    p.Add(S::Ring, {0, height - .005f, 0}, All(radius + .005f), lining, .030f);
    p.Add(S::Disc, {0, height - .05f, 0}, {radius + .008f, .045f, radius + .008f}, lining, .012f).Tip(radius + .026f);
    // Must come after the folded edge above: that is a solid disc and would close the mouth of the
    // basket. This cut opens it again, .15 deep.
    p.Add(S::Disc, {0, height, 0}, {radius * .88f, .15f, radius * .88f}, lining, .01f).Carve(.01f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * (radius + .03f), height - .02f, 0}, {.055f, .05f, .065f}, wicker, .016f)
            .Turn({Quarter, 0, 0});
    return p;
}
// A cardboard box, open if it holds something; its front says which side is up.
inline Piece MovingBox(V half, bool open) {
    Piece p;
    const Material card = Plain(0xD9AC74, 0), inside = Plain(0xB98A55, 0), tape = Plain(0xF0D7A8, .04f),
                   ink = Plain(0x8A5A3A, 0);
    // `half` holds half the sizes, so lifting the centre by half.y sets the box on the floor and
    // puts its top at 2 * half.y.
    p.Add(S::Box, {0, half.y, 0}, half, card, .010f);
    if (open) {
        // Centred on the top edge and as high as the box, so it hollows just the upper half;
        // whatever is put in rests at half.y. The walls stay .014 thick.
        p.Add(S::Box, {0, 2 * half.y, 0}, {half.x - .014f, half.y, half.z - .014f}, inside, .004f).Carve();
        for (int d = -1; d <= 1; d += 2) {
            const V at{d * (half.x + .055f), 2 * half.y - .045f, 0};
            p.Add(S::Box, at, {.075f, .006f, half.z - .01f}, card, .005f).Turn({0, 0, d * -.75f});
            // The front flap (d < 0) hangs with its middle .05 below the edge and the back one
            // stands .055 above it, hence the two heights and angles.
            p.Add(S::Box, {0, 2 * half.y + (d < 0 ? -.05f : .055f), d * (half.z + .045f)},
                  {half.x - .01f, .006f, .075f}, card, .005f)
                .Turn({d * (d < 0 ? .85f : .9f), 0, 0});
        }
    } else {
        p.Add(S::Box, {0, 2 * half.y, 0}, {half.x + .001f, .003f, .030f}, tape, .002f);
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Box, {d * half.x, 2 * half.y - .05f, 0}, {.003f, .05f, .030f}, tape, .002f);
    }
    // Two arrows side by side, .075 apart, on the front face at -half.z. The shaft runs from .04
    // below `at` to .035 above, and the barbs start at .045 and fall outwards from there.
    for (int d = 0; d < 2; ++d) {
        const V at{half.x * .45f + d * .075f, half.y * .85f, -half.z - .001f};
        p.Add(S::Rod, at - V{0, .04f}, {0, .075f, 0}, ink, .007f);
        for (int side = -1; side <= 1; side += 2)
            p.Add(S::Rod, at + V{0, .045f}, {side * .024f, -.030f, 0}, ink, .007f);
    }
    return p;
}
inline Piece Corner(const Material& brass, float radius) {
    Piece p;
    p.Add(S::Box, {}, All(radius), brass, radius * .45f);
    return p;
}
// A trunk that somebody has opened, after many years.
inline Piece Trunk(const Material& paint) {
    Piece p;
    // Half sizes, and `y` as the height of the middle. The body spans .06 to .56 in height and 0
    // to -.68 in depth.
    constexpr float w = .66f, h = .25f, d = .34f, wall = .035f, y = .06f + h;
    const Material strap = Plain(0x9A6240, .04f), lining = Patterned(0xF6E3C2, 0xE0A98C, Stripes, .35f);
    p.Add(S::Box, {0, y, -d}, {w, h, d}, paint, .03f);
    // Raised by .08 and otherwise as high as the body, so it leaves a floor .08 thick and breaks
    // through the top. Its bottom lies at y = .14.
    p.Add(S::Box, {0, y + .08f, -d}, {w - wall, h, d - wall}, lining, .02f).Carve();
    Piece lid;  // its hinge is at the origin
    lid.Add(S::Disc, {0, .03f, -d}, {d, w, d * .86f}, paint, .02f).Turn({0, 0, Quarter});
    // Takes away everything below .03, which turns the lying cylinder into a vaulted lid. The
    // brass corners are added later because they reach down to .007 and would be trimmed here.
    lid.Add(S::Box, {0, -.30f, -d}, {w * 2, .33f, d * 2}, paint, .001f).Carve();
    lid.Add(S::Disc, {0, .01f, -d}, {d - wall, w - wall, (d - wall) * .86f}, lining, .02f)
        .Turn({0, 0, Quarter})
        .Carve();
    for (int k = -1; k <= 1; k += 2)
        for (float z : {-.05f, -2 * d + .05f}) Put(lid, Corner(Brass, .048f), {k * (w - .035f), .055f, z});
    // 1.82 is about 104 degrees, so the lid stands open some 14 degrees past upright. It can be
    // swung with a plain turn because it was built round its hinge.
    Put(p, lid, {0, y + h - .045f, .02f}, {1.82f, 0, 0});
    for (int k = -1; k <= 1; k += 2) {
        // Strap, then buckle .010 further forward: things on the front are layered in small steps
        // so that no two faces share a plane.
        p.Add(S::Box, {k * w * .55f, y, -2 * d - .004f}, {.040f, h + .004f, .010f}, strap, .008f);
        p.Add(S::Box, {k * w * .55f, y + .10f, -2 * d - .014f}, {.052f, .040f, .010f}, Brass, .008f);
        Pipe(p,
             {{k * (w + .01f), y + .05f, -d - .12f},
              {k * (w + .05f), y - .01f, -d - .08f},
              {k * (w + .05f), y - .01f, -d + .08f},
              {k * (w + .01f), y + .05f, -d + .12f}},
             .016f, strap);
        // Corners are made for the front alone; those at the back would face the wall.
        for (int up = -1; up <= 1; up += 2)
            Put(p, Corner(Brass, .050f), {k * (w - .035f), y + up * (h - .035f), -2 * d + .035f});
    }
    p.Add(S::Box, {0, y, -2 * d - .004f}, {w - .05f, .020f, .010f}, Oak, .008f);
    p.Add(S::Box, {0, y + h - .06f, -2 * d - .010f}, {.060f, .055f, .014f}, Brass, .012f);
    // Its middle lies just on the face of the brass plate, -.010 - .014 = -.024, so half of it
    // shows as a keyhole.
    p.Add(S::Egg, {0, y + h - .07f, -2 * d - .024f}, {.012f, .018f, .006f}, Dark);
    return p;
}
// Round boxes with ribbons, the lid of the topmost beside them. One can fill it: its edge lies at `HatBoxTop`.
constexpr float HatBoxTop = .62f;
inline Piece HatBoxes(uint32_t paper, uint32_t stripe) {
    Piece p;
    const Material silk = Cloth(0xFFE3B0, 0xF3C98A);
    // `foot` is the middle of the underside. A closed box ends exactly at foot + high, lid
    // included, so the next can be stacked there without further sums; an open one is hollowed
    // down to a fifth of its height.
    const auto box = [&](V foot, float r, float high, const Material& m, bool open) {
        p.Add(S::Disc, foot + V{0, high / 2}, {r, high / 2, r}, m, .016f);
        if (open)
            p.Add(S::Disc, foot + V{0, high}, {r - .025f, high * .8f, r - .025f}, Cream, .01f).Carve();
        else
            p.Add(S::Disc, foot + V{0, high - .040f}, {r + .018f, .040f, r + .018f}, m, .014f);
        p.Add(S::Disc, foot + V{0, high * .42f}, {r + .006f, .024f, r + .006f}, silk, .006f);
    };
    const Material striped = Patterned(paper, stripe, Stripes, .42f, .04f), plain = Plain(paper, .04f, .4f),
                   pale = Patterned(0xFFF3DC, stripe, Dots, 1.1f, .03f);
    box({-.06f, 0, -.40f}, .43f, .32f, striped, false);
    // It stands on the first box, which is .32 high, and its own height is worked out from
    // HatBoxTop: .62 - .32 = .30. So the edge stays where the constant says, as long as both .32s
    // and the first box agree.
    box({.02f, .32f, -.38f}, .34f, HatBoxTop - .32f, plain, true);
    box({.52f, 0, -.56f}, .20f, .22f, pale, false);
    // The missing lid, .025 wider than its box, leans on its rim: the middle is at .37 for a
    // radius of .365. The ribbon below has the same turn to stay parallel with it.
    p.Add(S::Disc, {-.50f, .37f, .0f}, {.365f, .042f, .365f}, plain, .014f).Turn({Quarter - .12f, 0, 0});
    p.Add(S::Ring, {-.50f, .37f, -.040f}, All(.345f), silk, .014f).Turn({Quarter - .12f, 0, 0});
    // At the height of the ribbon, .42 * .32 = .134, and just before the box, whose front is at
    // -.40 - .43 = -.83.
    for (int d = -1; d <= 1; d += 2)  // a bow
        p.Add(S::Egg, {-.06f + d * .075f, .135f, -.845f}, {.080f, .048f, .030f}, silk).Turn({0, 0, d * .35f});
    p.Add(S::Egg, {-.06f, .135f, -.860f}, All(.032f), silk);
    return p;
}
// A trunk that stands up and opens like a book: clothes on one side, drawers on the other.
inline Piece WardrobeTrunk(const Material& paint) {
    Piece p;
    constexpr float w = .36f, high = 1.18f, deep = .22f;
    const Material lining = Patterned(0xF8E8CC, 0xE6BE96, Stripes, .30f), strap = Plain(0x9A6240, .04f);
    for (int d = -1; d <= 1; d += 2) {
        Piece half;  // its hinge is at the origin
        half.Add(S::Box, {d * w, high / 2 + .03f, -deep}, {w, high / 2, deep}, paint, .035f);
        // Shifted forward by .06, so the cut leaves a back wall of that thickness and runs out
        // through the front.
        half.Add(S::Box, {d * w, high / 2 + .03f, -deep - .06f}, {w - .035f, high / 2 - .035f, deep}, lining, .02f)
            .Carve();
        for (int k = -1; k <= 1; k += 2)
            for (int e = 0; e < 2; ++e)
                Put(half, Corner(Brass, .042f),
                    {d * (e ? 2 * w - .03f : .03f), high / 2 + .03f + k * (high / 2 - .03f), -2 * deep + .03f});
        for (float y : {.34f, .92f})
            half.Add(S::Box, {d * (2 * w + .002f), y, -deep}, {.010f, .030f, deep}, strap, .006f);
        if (d > 0) {
            half.Add(S::Box, {w, high / 2 + .03f, -deep}, {w - .040f, high / 2 - .040f, deep - .035f}, Walnut, .010f);
            for (int i = 0; i < 4; ++i) {
                // The third drawer from below is pulled out. Steps of .278 against fronts .244
                // high leave gaps of .034.
                const float out = i == 2 ? .10f : .020f, y = .175f + .278f * i;
                // Centre and half depth both contain out / 2, so the back stays at -.39 and just
                // the front moves, to -.43 - out: -.45 when shut, -.53 for the open drawer.
                half.Add(S::Box, {w, y, -2 * deep + .03f - out / 2}, {w - .060f, .122f, .02f + out / 2}, Oak, .014f);
                half.Add(S::Egg, {w, y, -2 * deep - out - .005f}, {.055f, .022f, .022f}, Brass);
            }
        } else
            half.Add(S::Rod, {-2 * w + .04f, 1.10f, -deep}, {2 * w - .08f, 0, 0}, Brass, .014f);
        // The halves meet at the hinge and turn by .30 in opposite senses about the upright axis,
        // standing .10 off the wall.
        Put(p, half, {0, 0, -.10f}, {0, d * .30f, 0});
    }
    return p;
}
inline Piece Suitcase(V half, uint32_t colour, uint32_t trim) {  // lies on the origin
    Piece p;
    const Material leather = Plain(colour, .04f, .4f), edge = Plain(trim, .04f, .4f);
    p.Add(S::Box, {0, half.y, 0}, half, leather, .035f);
    // A rim .004 proud on the sides marks where the two shells meet.
    p.Add(S::Box, {0, half.y, 0}, {half.x + .004f, .010f, half.z + .004f}, edge, .006f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * half.x * .62f, half.y, -half.z - .002f}, {.030f, half.y - .01f, .008f}, edge, .006f);
        p.Add(S::Box, {d * half.x * .62f, half.y + .01f, -half.z - .012f}, {.022f, .026f, .008f}, Brass, .006f);
    }
    Pipe(p,
         {{-.085f, half.y, -half.z - .01f},
          {-.070f, half.y - .02f, -half.z - .055f},
          {.070f, half.y - .02f, -half.z - .055f},
          {.085f, half.y, -half.z - .01f}},
         .014f, edge);
    return p;
}
inline Piece Crate(const Material& wood, V half = {.40f, .15f, .27f}) {  // of boards, to be filled
    Piece p;
    p.Add(S::Box, {0, .03f, 0}, {half.x - .02f, .015f, half.z - .02f}, wood, .006f);
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 2; ++i) {
            // Two rows of boards: with half.y = .15 their middles are at .078 and .225, and each
            // is .126 high, so a slit of .021 stays between them.
            const float y = half.y * (.52f + .98f * i);
            p.Add(S::Box, {0, y, d * half.z}, {half.x, half.y * .42f, .014f}, wood, .008f);
            p.Add(S::Box, {d * half.x, y, 0}, {.014f, half.y * .42f, half.z}, wood, .008f);
            // Here `i` picks front or back instead of a row, which with `d` makes the four corner
            // posts. They are 2 * half.y high and carry a crate set on top.
            p.Add(S::Box, {d * (half.x - .035f), half.y, (i ? 1 : -1) * (half.z - .03f)}, {.025f, half.y, .022f}, wood,
                  .008f);
        }
    return p;
}
inline Piece AppleCrate(const Material& wood, uint32_t one, uint32_t other) {
    Piece p = Crate(wood);
    // Five across (i % 5) and three deep (i / 5), the middle row raised by .03. Apples 1, 5, 9 and
    // 13 get the other colour. The sines only look like chance; the heap is the same on each call.
    for (int i = 0; i < 15; ++i)
        Put(p, Apple(i % 4 == 1 ? other : one, .082f),
            {-.30f + .15f * (i % 5), .20f + .035f * std::sin(i * 2.6f) + .03f * (i / 5 == 1), -.16f + .16f * (i / 5)},
            {.3f * std::sin(i * 4.f), 0, .3f * std::sin(i * 3.f)});
    return p;
}
// To be filled. Its wheel is on the left, whoever pushes it on the right.
inline Piece HandBarrow(const Material& paint, const Material& wood) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        Pipe(p, {{-.46f, .15f, d * .07f}, {-.10f, .22f, d * .17f}, {.34f, .27f, d * .21f}, {.62f, .36f, d * .22f}},
             .024f, wood);
        p.Add(S::Rod, {.56f, .342f, d * .218f}, {.085f, .026f, .002f}, paint, .032f);
        p.Add(S::Rod, {.20f, .25f, d * .19f}, {.06f, -.23f, 0}, wood, .024f);
        p.Add(S::Box, {-.05f, .37f, d * .235f}, {.30f, .105f, .014f}, paint, .012f).Turn({d * .22f, 0, 0});
    }
    p.Add(S::Box, {-.03f, .265f, 0}, {.25f, .016f, .20f}, paint, .010f);
    p.Add(S::Box, {-.34f, .37f, 0}, {.014f, .105f, .235f}, paint, .012f).Turn({0, 0, .30f});
    p.Add(S::Box, {.27f, .37f, 0}, {.014f, .105f, .235f}, paint, .012f).Turn({0, 0, -.22f});
    // Radius and thickness add up to .151 with the hub at .15, so the wheel just touches the
    // floor.
    p.Add(S::Ring, {-.46f, .15f, 0}, All(.125f), Dark, .026f).Turn({Quarter, 0, 0});
    // Each rod runs right through the hub, so three of them, 60 degrees apart, show as six spokes.
    for (int i = 0; i < 3; ++i) {
        const V way = V{std::cos(i * 1.0472f + .3f), std::sin(i * 1.0472f + .3f)} * .12f;
        p.Add(S::Rod, V{-.46f, .15f, 0} - way, way * 2, wood, .015f);
    }
    return p;
}
inline float Staves(V s, V) {  // of a barrel
    // The number of the stave, used to shift the grain so that neighbours don't continue each
    // other. floor also keeps the two staves beside zero apart: -.01 falls in -1, .01 in 0.
    const float row = std::floor(s.x / .095f);
    return Grain({}, {s.y * .6f + row * 3, s.x * .5f, row}) * .7f + 1.2f * Line(s.x / .095f, .07f);
}
inline Piece Barrel(float radius = .32f, float height = .84f) {
    Piece p;
    const Material wood = Patterned(0xCF9560, 0x9A6238, Staves, 1, .04f);
    const Material iron = Plain(0x6A5A58, .3f, .4f);
    // Radius at height t, from 0 at the foot to 1 at the top: .82 of `radius` at both ends and the
    // whole of it in the middle. The default goes from .262 to .32 and back.
    const auto wide = [&](float t) { return radius * (1 - .18f * (2 * t - 1) * (2 * t - 1)); };
    // A slice ends with the radius the next begins with, .294 after the first by default, and the
    // extra .004 makes them overlap. The first has nothing below to blend with.
    for (int i = 0; i < 6; ++i)  // staves bend, here in six steps
        p.Add(S::Disc, {0, height * (i + .5f) / 6, 0}, {wide(i / 6.f), height / 12 + .004f, wide(i / 6.f)}, wood, .003f)
            .Tip(wide((i + 1) / 6.f))
            .Blend(i ? .01f : 0);
    // Sinks the top by .03. The hoops that follow are whole discs, so the highest has to stay
    // below this recess or it would fill it.
    p.Add(S::Disc, {0, height, 0}, {radius * .76f, .03f, radius * .76f}, wood, .004f).Carve(.004f);
    for (float t : {.10f, .30f, .70f, .90f}) {
        const float r = wide(t) + .008f;
        p.Add(S::Disc, {0, height * t, 0}, {r, .022f, r}, iron, .004f);
    }
    return p;
}
// A large basket with a lid, to be filled like the trunk.
inline Piece Hamper() {
    Piece p;
    // The same width, depth and middle height (.31) as Trunk, so much the same filling fits; the
    // floor inside lies at y = .13 here and .14 there.
    constexpr float w = .66f, h = .26f, d = .34f, y = .05f + h;
    const Material weave = Patterned(0xE9BE82, 0xB98248, Cane, 1.3f, .02f);
    p.Add(S::Box, {0, y, -d}, {w, h, d}, weave, .05f);
    p.Add(S::Box, {0, y + .08f, -d}, {w - .04f, h, d - .04f}, Linen, .03f).Carve();
    p.Add(S::Box, {0, y + h + .26f, .02f}, {w, .30f, .030f}, weave, .028f).Turn({-.16f, 0, 0});
    for (int k = -1; k <= 1; k += 2) {
        p.Add(S::Box, {k * w * .5f, y + .02f, -2 * d - .006f}, {.034f, h - .02f, .010f}, Plain(0x9A6240, .04f), .008f);
        p.Add(S::Box, {k * w * .5f, y + .10f, -2 * d - .016f}, {.046f, .036f, .010f}, Brass, .008f);
        p.Add(S::Rod, {-w, y + k * (h - .02f), -2 * d}, {2 * w, 0, 0}, Wicker, .022f);
        p.Add(S::Ring, {k * (w + .02f), y + .06f, -d}, {.05f, .04f, .11f}, Wicker, .018f).Turn({0, 0, Quarter});
    }
    p.Add(S::Box, {-.16f, y + h - .05f, -2 * d - .012f}, {.26f, .075f, .012f}, Cloth(0xFFF7EA, 0xE9705A, Checks, .5f),
          .010f);
    return p;
}

}  // namespace rooms
