// Hats, boots and umbrellas, and where they are left.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A closed umbrella, standing on its tip.
inline Piece Umbrella(const Material& cloth, const Material& handle) {
    Piece p;
    p.Add(S::Rod, {0, .02f, 0}, {0, .10f, 0}, Steel, .010f);
    p.Add(S::Disc, {0, .40f, 0}, {.030f, .30f, .030f}, cloth, .016f).Tip(.062f);
    // Six rods 60 degrees apart. Each leans in a direction .5 further round than where it starts,
    // so the folds wind about the stick like rolled cloth.
    for (int i = 0; i < 6; ++i)  // its folds
        p.Add(S::Rod, {.022f * std::cos(i * 1.047f), .14f, .022f * std::sin(i * 1.047f)},
              {.036f * std::cos(i * 1.047f + .5f), .55f, .036f * std::sin(i * 1.047f + .5f)}, cloth, .014f)
            .Tip(.022f)
            .Blend(.012f);
    p.Add(S::Ring, {0, .46f, 0}, All(.062f), Cream, .010f);
    Pipe(p, {{0, .68f, 0}, {0, .90f, 0}, {.020f, .965f, 0}, {.065f, .985f, 0}, {.110f, .960f, 0}, {.120f, .90f, 0}},
         .019f, handle);
    return p;
}
inline Piece UmbrellaStand() {
    Piece p;
    const Material glaze = Ceramic(0x3F86A8), white = Ceramic(0xFFFDF8);
    p.Add(S::Disc, {0, .26f, 0}, {.155f, .26f, .155f}, glaze, .03f).Tip(.19f);
    // Reaches down to y = .28 only; below that the stand is solid. The umbrellas are put in
    // afterwards at .05, and their lower ends disappear in the solid part.
    p.Add(S::Disc, {0, .48f, 0}, {.165f, .20f, .165f}, glaze, .02f).Carve();
    // The radii follow the slope of the side, from .155 at the foot to .19 at .52: about .161 at y
    // = .09 and .185 at y = .44. The white drops below do the same.
    for (float y : {.09f, .44f}) p.Add(S::Ring, {0, y, 0}, All(y < .2f ? .162f : .185f), white, .014f);
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {.174f * std::cos(i * .5236f), .265f, .174f * std::sin(i * .5236f)}, {.018f, .040f, .018f},
              white);
    // The turns about x and z make the three lean apart, and the differing scales keep their
    // handles from ending at one height.
    Put(p, Umbrella(Cloth(0xE9503F, 0xD64436), Oak), {-.09f, .05f, .02f}, {0, .3f, .16f}, 1.05f);
    Put(p, Umbrella(Cloth(0xF6C35C, 0xE9AE3C), Walnut), {.07f, .05f, .05f}, {.05f, .2f, -.14f}, 1.1f);
    Put(p, Umbrella(Cloth(0x6FB5A8, 0x5AA294), Oak), {.02f, .05f, -.07f}, {-.10f, 2.6f, .05f}, .96f);
    return p;
}
inline Piece TopHat() {
    Piece p;
    const Material silk = Plain(0x3B3346, .06f, .4f), ribbon = Plain(0xE9503F, .04f);
    p.Add(S::Disc, {0, .018f, 0}, {.225f, .016f, .185f}, silk, .014f).Bend(.9f);
    // Wider at the top than at the brim, .142 against .120, and blended into the brim so that no
    // hard corner shows.
    p.Add(S::Disc, {0, .15f, 0}, {.120f, .14f, .112f}, silk, .016f).Tip(.142f).Blend(.02f);
    p.Add(S::Disc, {0, .065f, 0}, {.128f, .036f, .120f}, ribbon, .008f).Tip(.131f);
    return p;
}
inline Piece HatOnBox() {
    Piece p;
    const Material paper = Patterned(0xF9D9D6, 0xFFF8F0, Stripes, .25f), lid = Plain(0xE98E92);
    p.Add(S::Disc, {0, .15f, 0}, {.225f, .15f, .225f}, paper, .014f);
    p.Add(S::Disc, {0, .30f, 0}, {.240f, .045f, .240f}, lid, .014f);
    p.Add(S::Ring, {0, .262f, 0}, All(.240f), Brass, .007f);
    // The lid ends at .30 + .045 = .345, which is where the hat is set down.
    Put(p, TopHat(), {0, .345f, 0}, {0, .3f, 0}, 1.15f);
    return p;
}
inline Piece Boots(const Material& rubber, const Material& sole) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        // One boot round its own origin, sole on the floor and toe towards -z. The loop places it
        // twice and mirrors position and turn, not the shape.
        Piece boot;
        boot.Add(S::Disc, {0, .30f, .05f}, {.070f, .24f, .070f}, rubber, .02f).Tip(.088f);
        boot.Add(S::Egg, {0, .085f, -.055f}, {.074f, .080f, .135f}, rubber).Blend(.07f);
        // Hollows the shaft from its top at .54 down to .38. Rim and dark disc are added later, so
        // they are not cut away.
        boot.Add(S::Disc, {0, .50f, .05f}, {.062f, .12f, .062f}, rubber, .01f).Tip(.074f).Carve(.01f);
        boot.Add(S::Ring, {0, .525f, .05f}, All(.082f), sole, .014f);
        boot.Add(S::Disc, {0, .022f, -.025f}, {.078f, .024f, .168f}, sole, .014f);
        // Closes the shaft a little below the rim; one looks into darkness and not at the rubber
        // inside.
        boot.Add(S::Disc, {0, .515f, .05f}, {.058f, .004f, .058f}, Dark, .002f);
        // The .1 is added to both turns: the left boot is turned by .26 and the right by -.06, so
        // the pair stands slightly askew.
        Put(p, boot, {d * .115f, 0, d * .04f}, {0, d * -.16f + .1f, 0});
    }
    return p;
}
// For dresses; it wears what there is.
inline Piece Dummy() {
    Piece p;
    const Material cloth = Cloth(0xE3C9A6, 0xCDAE86);
    // Three feet 120 degrees apart (2.094), each falling from .22 to .02, so that with their
    // thickness they just reach the floor.
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {0, .22f, 0}, {.25f * std::cos(i * 2.094f + .52f), -.20f, -.25f * std::sin(i * 2.094f + .52f)},
              Walnut, .024f)
            .Tip(.018f);
    p.Add(S::Rod, {0, .18f, 0}, {0, .62f, 0}, Walnut, .024f);
    // The body is stacked from overlapping shapes, each blended into those before it. Their order
    // and their overlaps make the smooth outline.
    p.Add(S::Disc, {0, .80f, 0}, {.205f, .10f, .150f}, cloth, .05f).Tip(.175f);
    p.Add(S::Disc, {0, .98f, 0}, {.150f, .10f, .115f}, cloth, .04f).Tip(.17f).Blend(.09f);
    p.Add(S::Egg, {0, 1.15f, -.01f}, {.20f, .16f, .145f}, cloth).Blend(.06f);
    p.Add(S::Egg, {0, 1.27f, .01f}, {.225f, .065f, .105f}, cloth).Blend(.05f);
    p.Add(S::Disc, {0, 1.36f, .01f}, {.062f, .06f, .062f}, cloth, .01f).Blend(.04f);
    p.Add(S::Disc, {0, 1.43f, .01f}, {.070f, .014f, .070f}, Walnut, .010f);
    p.Add(S::Egg, {0, 1.47f, .01f}, All(.045f), Walnut);
    const Material tape = Patterned(0xF8CF4E, 0x5C3B28, [](V s, V) { return Band(s.z * 14, .14f); });
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Box, {d * .075f, 1.20f, -.152f}, {.018f, .15f + .03f * d, .006f}, tape, .004f)
            .Turn({.10f, 0, d * .10f});
    return p;
}
inline Piece PaperCrown() {
    Piece p;
    const Material gold = Patterned(0xF8C23E, 0xFFE08A, Fade, 1, .05f);
    p.Add(S::Disc, {0, .07f, 0}, {.150f, .07f, .150f}, gold, .006f).Tip(.165f);
    // Longer than the band at both ends, from -.03 to .21 against 0 to .14, so the crown is open
    // above and below. The points come after it, or they would be cut too.
    p.Add(S::Disc, {0, .09f, 0}, {.138f, .12f, .138f}, gold, .006f).Tip(.155f).Carve(.002f);
    for (int i = 0; i < 9; ++i) {
        // Nine points, 40 degrees apart (.6981).
        const float a = i * .6981f + .35f;
        const V out{std::cos(a) * .160f, 0, std::sin(a) * .160f};
        // Thin discs that narrow to .006 become points. Quarter - a turns the flat side outwards.
        p.Add(S::Disc, out + V{0, .185f, 0}, {.050f, .055f, .010f}, gold, .003f).Tip(.006f).Turn({0, Quarter - a, 0});
        // Three colours in turn; nine points hold three full rounds, so no two neighbours match.
        p.Add(S::Egg, out * 1.12f + V{0, .235f, 0}, All(.019f),
              Plain(i % 3 == 0   ? 0xE5443C
                    : i % 3 == 1 ? 0x5C9FE0
                                 : 0x5FAE62,
                    .06f, .2f));
        p.Add(S::Egg, out * 1.01f + V{0, .065f, 0}, {.020f, .020f, .020f},
              Plain(i & 1 ? 0xE5443C : 0x5C9FE0, .06f, .2f));
    }
    return p;
}
inline float Straw(V s, V) {
    // `ring` counts braids of .016 from the middle. 22 must stay a whole number: atan2 jumps from
    // pi to -pi at the back, and just whole waves meet there without a seam.
    const float ring = Length(s.x, s.y) / .016f, turn = std::atan2(s.y, s.x) * 22;
    // Each ring shifts the waves by 3, so that they don't line up into spokes.
    return .25f + .35f * Band(ring, .4f) + .25f * std::sin(turn + 3 * std::floor(ring));
}
inline Piece StrawHat() {
    Piece p;
    const Material straw = Patterned(0xF3D086, 0xC9963F, Straw);
    // Bent the opposite way to the brim of TopHat, and less.
    p.Add(S::Disc, {0, .022f, 0}, {.31f, .012f, .27f}, straw, .010f).Bend(-.5f);
    p.Add(S::Egg, {0, .05f, 0}, {.150f, .13f, .140f}, straw).Blend(.02f);
    p.Add(S::Disc, {0, .055f, 0}, {.158f, .024f, .148f}, Plain(0xE5544A, 0), .010f);
    // Five petals 72 degrees apart round (.07, .075), with the yellow middle set .010 further
    // forward.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {.07f + .026f * std::cos(i * 1.257f), .075f + .026f * std::sin(i * 1.257f), -.145f},
              {.020f, .020f, .010f}, Cream);
    p.Add(S::Egg, {.07f, .075f, -.155f}, All(.013f), Plain(0xF8C24A));
    return p;
}
// A board with pegs, on which somebody has hung scarf and hat.
inline Piece Pegs() {
    Piece p;
    const Material scarf = Cloth(0xE5544A, 0xFFF3E0, Stripes, .24f), hat = Cloth(0x3F86C8, 0x2F6EA8, Knit);
    p.Add(S::Box, {0, 0, -.02f}, {.42f, .055f, .02f}, Oak, .015f);
    for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {i * .28f, 0, -.03f}, {0, .02f, -.09f}, Walnut, .016f).Tip(.024f);
    // `d > 0` counts as 1: the right end hangs .10 lower, to -.52 instead of -.42, while both
    // begin at .02. It also lies .030 before the other, so they can cross.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Box, {-.28f + d * .045f, -.20f - .05f * (d > 0), -.075f - .015f * d},
              {.046f, .22f + .05f * (d > 0), .018f}, scarf, .016f)
            .Turn({0, 0, d * .06f});
    // The part that goes over the peg; it hides the upper edges of both ends.
    p.Add(S::Egg, {-.28f, .015f, -.085f}, {.085f, .045f, .045f}, scarf);
    p.Add(S::Egg, {.28f, -.03f, -.10f}, {.115f, .13f, .085f}, hat);
    p.Add(S::Disc, {.28f, -.11f, -.10f}, {.125f, .040f, .095f}, Cloth(0xFFF6E8, 0xEBD9C2, Knit), .035f);
    p.Add(S::Egg, {.28f, .115f, -.10f}, All(.045f), Cream);
    return p;
}
// A board with pegs; what hangs on it hangs from its middle.
inline Piece PegRail(const Material& wood, float half) {
    Piece p;
    p.Add(S::Box, {0, 0, -.018f}, {half, .055f, .018f}, wood, .014f);
    // Pegs in the middle and at three quarters of each side. Their tips are at about z = -.13, and
    // the things below that hang from the origin are built for that depth.
    for (float x : {-.75f, 0.f, .75f}) {
        p.Add(S::Rod, {x * half, -.01f, -.03f}, {0, .025f, -.10f}, wood, .016f);
        p.Add(S::Egg, {x * half, .017f, -.135f}, All(.027f), wood);
    }
    return p;
}
inline Piece Socks(uint32_t colour, uint32_t stripe) {
    Piece p;
    const Material wool = Cloth(colour, stripe, [](V s, V) { return Band(s.y / .105f, .42f); }),
                   plain = Cloth(stripe, stripe);
    // From -.30 to .30, the outer pegs of a PegRail whose `half` is .40.
    p.Add(S::Rod, {-.30f, .02f, -.13f}, {.60f, 0, 0}, Plain(0xF4EBDD, 0), .009f);  // a string between the pegs
    // Both socks are the same piece, so both toes point to -x; only place and tilt differ.
    for (int d = -1; d <= 1; d += 2) {
        Piece one;
        one.Add(S::Box, {0, -.22f, 0}, {.080f, .20f, .036f}, wool, .035f).Puff(.012f);
        one.Add(S::Egg, {-.01f, -.41f, 0}, {.088f, .080f, .048f}, plain).Blend(.02f);
        // The foot overlaps the heel before it and the toe after it, and the blends draw them into
        // one sock.
        one.Add(S::Box, {-.085f, -.435f, 0}, {.105f, .058f, .038f}, wool, .037f)
            .Puff(.01f)
            .Turn({0, 0, .12f})
            .Blend(.03f);
        one.Add(S::Egg, {-.180f, -.447f, 0}, {.055f, .060f, .046f}, plain).Blend(.02f);
        one.Add(S::Box, {0, -.035f, 0}, {.088f, .042f, .044f}, plain, .03f);
        one.Add(S::Box, {0, .015f, -.02f}, {.012f, .042f, .022f}, Oak, .007f);
        Put(p, one, {d * .15f + .03f, 0, -.14f}, {0, 0, d * .05f});
    }
    return p;
}
inline Piece Scarf(const Material& wool, const Material& stripe) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        // Half lengths. The middle hangs at .02 - length, so both ends start at .02 and finish at
        // -.78 on the left and -.60 on the right.
        const float length = d < 0 ? .40f : .31f, x = d * .085f;
        p.Add(S::Box, {x, .02f - length, -.165f - .012f * d}, {.095f, length, .020f}, wool, .018f)
            .Puff(.006f)
            .Turn({0, 0, d * .10f});
        // The lower end after the turn: tilted by .10, it moves sideways by about .10 * length,
        // .04 on the left. Stripes and fringe hang from this point, so tilt and factor must change
        // together.
        const V end{x + d * .10f * length, .02f - 2 * length, -.165f - .012f * d};
        // Counted upwards from the end; each step of .09 goes back a little sideways to stay on
        // the tilted cloth.
        for (int i = 0; i < 2; ++i)
            p.Add(S::Box, end + V{-d * .007f * (i + 1), .07f + i * .09f}, {.097f, .020f, .024f}, stripe, .012f)
                .Turn({0, 0, d * .10f});
        // Six threads from -.078 to .077, within the cloth's half width of .095.
        for (int i = 0; i < 6; ++i)
            p.Add(S::Rod, end + V{-.078f + i * .031f, .012f}, {d * .006f, -.075f, 0}, stripe, .013f).Tip(.009f);
    }
    p.Add(S::Box, {0, .025f, -.12f}, {.13f, .040f, .060f}, wool, .035f).Puff(.02f);
    return p;
}
inline Piece Bathrobe(const Material& terry, const Material& trim) {
    Piece p;
    p.Add(S::Box, {0, -.28f, -.13f}, {.20f, .28f, .055f}, terry, .05f).Puff(.02f);
    // The waves make folds in the skirt, and the wide blend hides where it joins the upper part.
    p.Add(S::Box, {0, -.74f, -.13f}, {.235f, .26f, .050f}, terry, .04f).Wave(.012f, 5).Blend(.06f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .17f, -.09f, -.13f}, {d * .13f, -.46f, -.01f}, terry, .062f).Tip(.072f).Blend(.03f);
        // Starts just above the end of the sleeve, which is at (.30, -.55), and is thicker than
        // it, so it wraps round as a cuff.
        p.Add(S::Rod, {d * .290f, -.51f, -.14f}, {d * .010f, -.045f, 0}, trim, .080f);
        // The collar runs inwards from the shoulders and nearly meets at -.43, where the belt
        // covers the ends.
        p.Add(S::Rod, {d * .075f, -.01f, -.185f}, {d * -.070f, -.42f, -.020f}, trim, .034f);
        p.Add(S::Rod, {d * .015f, -.47f, -.215f}, {d * .055f, -.20f, 0}, trim, .018f);
    }
    p.Add(S::Box, {0, -.46f, -.135f}, {.215f, .030f, .085f}, trim, .025f);
    p.Add(S::Egg, {0, -.46f, -.220f}, {.038f, .032f, .022f}, trim);
    p.Add(S::Box, {.125f, -.68f, -.195f}, {.062f, .065f, .014f}, terry, .012f);
    p.Add(S::Box, {.125f, -.622f, -.200f}, {.064f, .012f, .016f}, trim, .008f);
    p.Add(S::Egg, {0, .005f, -.12f}, {.10f, .045f, .05f}, terry);
    return p;
}
// A pointed hat of felt, against the heat.
inline Piece FeltHat(const Material& felt, const Material& trim) {
    Piece p;
    // A cone that narrows from .128 to .045 and ends at .21; the loop above it stands upright at
    // .225 to hang it by.
    p.Add(S::Disc, {0, .10f, 0}, {.128f, .11f, .120f}, felt, .03f).Tip(.045f);
    p.Add(S::Disc, {0, .005f, 0}, {.145f, .030f, .136f}, trim, .026f).Tip(.130f);
    p.Add(S::Ring, {0, .225f, 0}, All(.022f), trim, .009f).Turn({Quarter, 0, 0});
    return p;
}

}  // namespace rooms
