// Toy boats, trains and planes.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Makes a triangle with its right angle at foot: a full rectangle, then a large box that cuts away
// everything beyond the slope. Wide and high must not both be 0, as the length of the slope is a
// divisor.
inline void Sail(Piece& p, V foot, float wide, float high, const Material& cloth) {  // wide < 0: to the left
    const float length = Length(wide, high), x = std::fabs(wide) / 2, side = wide < 0 ? -1 : 1;
    // The unit normal of the slope, pointing away from the foot. For wide = -.42 and high = .74
    // the length is .851 and the normal (-.87, .49).
    const V out{side * high / length, std::fabs(wide) / length};
    p.Add(S::Box, foot + V{wide / 2, high / 2}, {x, high / 2, .012f}, cloth, .010f).Puff(.02f);
    // The cutter is half a unit deep from its centre, so moving it half a unit along the normal
    // lays its edge on the slope. Its turn takes the y axis onto that normal.
    p.Add(S::Box, foot + V{wide / 2, high / 2} + out * .5f, {length, .5f, .1f}, cloth, .01f)
        .Turn({0, 0, std::atan2(-out.x, out.y)})
        .Carve(.006f);
}
inline Piece ToyBoat() {
    Piece p;
    const Material red = Plain(0xE0503F, .06f, .2f), white = Plain(0xFFF6E8, .05f, .25f),
                   sail = Cloth(0xFFF8EA, 0xF0E2CC);
    p.Add(S::Leaf, {0, .20f, 0}, {.56f, .075f, .19f}, white, .03f);
    // Three leaves, each narrower than the one above, are blended into a single hull.
    p.Add(S::Leaf, {0, .11f, 0}, {.50f, .060f, .150f}, red, .03f).Blend(.03f);
    p.Add(S::Leaf, {0, .05f, 0}, {.36f, .045f, .070f}, red, .03f).Blend(.06f);
    // Hollows the hull down to .255. The deck below tops out at .256, so it covers the floor of
    // the cut.
    p.Add(S::Leaf, {0, .285f, 0}, {.50f, .03f, .150f}, Oak, .01f).Carve(.006f);
    p.Add(S::Leaf, {0, .248f, 0}, {.52f, .008f, .160f}, Oak, .005f);
    p.Add(S::Box, {-.20f, .29f, 0}, {.11f, .045f, .065f}, Walnut, .015f);
    p.Add(S::Rod, {.05f, .22f, 0}, {0, .98f, 0}, Oak, .018f).Tip(.011f);
    p.Add(S::Rod, {.05f, .37f, 0}, {-.46f, 0, 0}, Oak, .013f);
    // The foot is .02 above the boom and the sail ends at x = -.395, short of the boom's end at
    // -.41.
    Sail(p, {.025f, .39f, 0}, -.42f, .74f, sail);
    Sail(p, {.085f, .36f, 0}, .36f, .60f, Cloth(0xE5544A, 0xFFF6E8, Stripes, .5f));
    // The stay runs from the bow to (.06, 1.14), close to the masthead.
    p.Add(S::Rod, {.54f, .26f, 0}, {-.48f, .88f, 0}, Plain(0xC9A878, 0), .006f);
    p.Add(S::Box, {.115f, 1.165f, 0}, {.055f, .028f, .006f}, Plain(0x5C9FE0, 0), .004f).Wave(.012f, 9);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .22f, .04f, 0}, {.030f, .06f, .13f}, Oak, .012f);  // a cradle
    return p;
}
inline Piece Wheel(uint32_t colour, float radius) {  // faces the viewer
    Piece p;
    const Material paint = Plain(colour, .05f, .2f);
    p.Add(S::Disc, {}, {radius * .9f, .014f, radius * .9f}, Plain(0x4A3A3E, .04f), .006f).Turn({Quarter, 0, 0});
    // Middle line .86 and thickness .14 add up to 1, so radius is the outer edge. Whoever places a
    // wheel can set its centre at that height to stand it on the ground.
    p.Add(S::Ring, {0, 0, -.008f}, All(radius * .86f), paint, radius * .14f).Turn({Quarter, 0, 0});
    // Each rod crosses the whole wheel, so four of them show as eight spokes.
    for (int i = 0; i < 4; ++i) {
        const V way = V{std::cos(i * .7854f), std::sin(i * .7854f)} * (radius * .8f);
        p.Add(S::Rod, V{0, 0, -.018f} - way, way * 2, paint, radius * .07f);
    }
    p.Add(S::Egg, {0, 0, -.025f}, {radius * .2f, radius * .2f, .014f}, Brass);
    return p;
}
inline Piece ToyTrain() {  // its smoke box to the left
    Piece p;
    const Material green = Plain(0x3F8F6A, .06f, .18f), red = Plain(0xD9483E, .06f, .2f),
                   black = Plain(0x3E3A44, .06f, .2f);
    p.Add(S::Box, {.02f, .20f, 0}, {.50f, .030f, .15f}, red, .014f);
    p.Add(S::Disc, {-.13f, .38f, 0}, {.155f, .30f, .155f}, green, .02f).Turn({0, 0, Quarter});
    p.Add(S::Disc, {-.45f, .38f, 0}, {.162f, .035f, .162f}, black, .02f).Turn({0, 0, Quarter});
    p.Add(S::Egg, {-.49f, .38f, 0}, {.020f, .075f, .075f}, Brass);
    for (float x : {-.30f, -.06f, .12f}) p.Add(S::Ring, {x, .38f, 0}, All(.156f), Brass, .010f).Turn({0, 0, Quarter});
    p.Add(S::Disc, {-.33f, .62f, 0}, {.045f, .11f, .045f}, black, .012f).Tip(.075f);
    p.Add(S::Disc, {-.33f, .73f, 0}, {.085f, .016f, .085f}, Brass, .010f);
    p.Add(S::Egg, {-.07f, .545f, 0}, {.065f, .060f, .065f}, Brass);
    p.Add(S::Box, {.32f, .44f, 0}, {.165f, .22f, .165f}, green, .025f);
    // Deeper than the cab, so the window goes right through. The lit box that follows is larger
    // than the opening and fills it from within.
    p.Add(S::Box, {.33f, .52f, 0}, {.090f, .075f, .25f}, green, .02f).Carve();
    p.Add(S::Box, {.33f, .52f, 0}, {.10f, .09f, .10f}, Plain(0xF6D99A, 0), .01f);
    p.Add(S::Box, {.32f, .68f, 0}, {.215f, .022f, .205f}, red, .018f).Bend(-.5f);
    // Centre height equals radius for each wheel, so large and small ones share the ground. The
    // last is moved .07 further back to make room for its size. Wheels are set on the near side
    // alone.
    for (int i = 0; i < 3; ++i)
        Put(p, Wheel(0xD9483E, i == 2 ? .135f : .105f),
            {-.32f + .27f * i + (i == 2 ? .07f : 0), i == 2 ? .135f : .105f, -.175f});
    // Passes in front of the hubs, from the first at x = -.32 to just past the last at .29.
    p.Add(S::Rod, {-.32f, .115f, -.215f}, {.62f, .02f, 0}, Steel, .014f);
    p.Add(S::Box, {-.52f, .13f, 0}, {.05f, .075f, .145f}, red, .014f).Turn({0, 0, -.45f});
    // The smoke drifts to the right, behind a train that heads left, and swells from .045 to .105.
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {-.33f + .05f * i, .82f + .045f * i, 0}, All(.045f + .010f * i), Steam).Blend(i > 0 ? .05f : 0);
    return p;
}
inline Piece ToyPlane() {  // flies to the left
    Piece p;
    const Material red = Plain(0xE0503F, .06f, .18f), cream = Plain(0xFFF3DC, .05f, .25f);
    p.Add(S::Egg, {-.10f, .34f, 0}, {.34f, .125f, .125f}, red);
    p.Add(S::Rod, {.05f, .35f, 0}, {.46f, .05f, 0}, red, .10f).Tip(.036f).Blend(.05f);
    // The sizes are given for a disc lying flat; the quarter turn about z then lays its axis along
    // the fuselage.
    p.Add(S::Disc, {-.40f, .34f, 0}, {.100f, .045f, .100f}, cream, .02f).Tip(.115f).Turn({0, 0, Quarter});
    p.Add(S::Egg, {-.47f, .34f, 0}, {.055f, .040f, .040f}, Brass);
    p.Add(S::Box, {-.475f, .34f, 0}, {.010f, .235f, .032f}, Oak, .009f).Turn({.45f, 0, 0}).Puff(.004f);
    for (float y : {.27f, .60f}) p.Add(S::Box, {-.16f, y, 0}, {.125f, .014f, .56f}, cream, .013f);
    for (int d = -1; d <= 1; d += 2) {
        // Struts start at the lower wing, .27, and are .33 long, which ends them at the upper one,
        // .60. Move a wing and this length must change.
        for (float x : {-.24f, -.08f}) p.Add(S::Rod, {x, .27f, d * .40f}, {0, .33f, 0}, Oak, .012f);
        p.Add(S::Rod, {-.16f, .44f, d * .07f}, {0, .16f, d * .05f}, Oak, .012f);
        p.Add(S::Rod, {-.20f, .26f, d * .06f}, {-.03f, -.18f, d * .08f}, Steel, .012f);
        // The leg ends at (-.23, .08), right by the hub. With radius .075 the wheel just meets the
        // ground.
        Put(p, Wheel(0xF8C24A, .075f), {-.23f, .076f, d * .17f});
        // The badge lies on the lower wing, whose top is at .284.
        p.Add(S::Disc, {-.16f, .285f, d * .40f}, {.075f, .003f, .075f}, Plain(0x5C9FE0, 0), .002f);
    }
    p.Add(S::Egg, {.03f, .45f, 0}, {.085f, .030f, .065f}, Dark);
    p.Add(S::Box, {.48f, .42f, 0}, {.070f, .010f, .20f}, cream, .009f);
    p.Add(S::Box, {.50f, .50f, 0}, {.065f, .085f, .011f}, cream, .010f).Turn({0, 0, -.15f});
    p.Add(S::Egg, {.48f, .29f, 0}, All(.030f), Dark);
    return p;
}

}  // namespace rooms
