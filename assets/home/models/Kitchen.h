// Kitchens, and what is cooked in them.
#pragma once

#include "home/models/Plants.h"

namespace rooms {

// The plate's foot is at the origin, so whoever places the piece gives the point it stands on. The
// pieces that stand on something share this, with y upwards.
inline Piece Cookies() {
    Piece p;
    p.Add(S::Disc, {0, .012f, 0}, {.13f, .010f, .13f}, Ceramic(0xF7F0E4), .008f);
    for (int i = 0; i < 5; ++i) {
        // A comparison counts as 1 or 0 here. The first four cookies lie a quarter turn (1.57)
        // apart on a circle of radius .07; for the fifth the factor is 0, which puts it in the
        // middle, at .034 + .022 = .056, on top of the others.
        const V at{.07f * std::cos(i * 1.57f) * (i < 4), .034f + (i == 4) * .022f,
                   .07f * std::sin(i * 1.57f) * (i < 4)};
        p.Add(S::Disc, at, {.048f, .012f, .048f}, Plain(0xD9964F, 0), .010f).Puff(.004f);
        // Adding i to the angle turns the crumbs of each cookie one radian further than those of
        // the cookie before, so the five don't look stamped from one mould.
        for (int k = 0; k < 4; ++k)
            p.Add(S::Egg, at + V{.024f * std::cos(k * 1.7f + i), .014f, .024f * std::sin(k * 1.7f + i)}, All(.007f),
                  Dark);
    }
    return p;
}
// The parts are worked out from radius and height, and the foot stays at 0 for any size. With a
// height of .17 the contents reach from about .007 to .136, so there is air below the lid.
inline Piece Jar(const Material& inside, const Material& lid, float radius, float height) {
    Piece p;
    p.Add(S::Disc, {0, height * .42f, 0}, {radius * .88f, height * .38f, radius * .88f}, inside, .02f);
    p.Add(S::Disc, {0, height * .5f, 0}, {radius, height * .5f, radius}, Glass(), .025f);
    // The lid goes from .006 below the rim to .030 above it, so no gap shows between glass and
    // lid.
    p.Add(S::Disc, {0, height + .012f, 0}, {radius * .9f, .018f, radius * .9f}, lid, .010f);
    return p;
}
// Lower cupboards with doors, under a wooden top.
inline Piece Cupboards(const Material& paint, const Material& top, float half, int doors) {
    // The back is near z = 0 and the front looks towards negative z. Whatever is to be seen on a
    // door therefore needs a smaller z than the door itself; the furniture below is built the same
    // way.
    Piece p;
    p.Add(S::Box, {0, .48f, -.28f}, {half, .38f, .26f}, paint, .012f);
    p.Add(S::Box, {0, .06f, -.25f}, {half, .06f, .22f}, paint, .005f);
    p.Add(S::Box, {0, .89f, -.29f}, {half + .01f, .032f, .31f}, top, .018f);
    for (int i = 0; i < doors; ++i) {
        // w is half the width of one door, and x its middle. With half = .6 and three doors, w is
        // .2 and the middles are -.4, 0 and .4. With no doors the loop doesn't run, so nothing is
        // divided by zero.
        const float w = half / doors, x = -half + w * (2 * i + 1);
        // Each front is .014 narrower on both sides than its share, which leaves a gap of .028
        // between neighbours.
        p.Add(S::Box, {x, .72f, -.555f}, {w - .014f, .085f, .016f}, paint, .010f);
        p.Add(S::Box, {x, .36f, -.555f}, {w - .014f, .25f, .016f}, paint, .010f);
        // The quarter turn about x stands the ring up, so its third measure, .185, becomes half
        // its height. Its width is w - .075, so w has to stay above .075: too many doors in a
        // narrow cupboard would turn the frame inside out.
        p.Add(S::Ring, {x, .36f, -.572f}, {w - .075f, .02f, .185f}, paint, .011f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {x - .05f, .72f, -.590f}, {.10f, 0, 0}, Brass, .011f);
        // Even doors have the knob on the right, odd ones on the left, so the doors of a pair open
        // from the middle. When the number is odd, the last door has its knob on the right.
        p.Add(S::Egg, {x + (i & 1 ? -1 : 1) * (w - .05f), .50f, -.590f}, All(.020f), Brass);
    }
    return p;
}
inline Piece Sink() {  // a deep one with a front of its own
    Piece p;
    const Material white = Ceramic(0xFFFDF8);
    p.Add(S::Box, {0, .80f, -.33f}, {.36f, .135f, .28f}, white, .035f);
    // The hollow reaches up to 1.02 while the rim is at .935, so the basin is open at the top.
    // Below, it ends at .78 and leaves a floor .115 thick; raise or lower both boxes together.
    p.Add(S::Box, {0, .90f, -.33f}, {.31f, .12f, .22f}, white, .03f).Carve(.02f);
    return p;
}
inline Piece Tap() {
    Piece p;
    // The measures are those of the sink, so both can be put at the same place. The foot is at z =
    // -.08, on the rim behind the hollow, which begins at -.11, and the mouth ends at -.25, above
    // the hollow.
    Pipe(p,
         {{0, .90f, -.08f},
          {0, 1.16f, -.08f},
          {0, 1.235f, -.11f},
          {0, 1.26f, -.17f},
          {0, 1.235f, -.23f},
          {0, 1.17f, -.25f}},
         .018f, Brass);
    // The loop gives d the values -1 and 1, which mirrors the left side to the right.
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .11f, .92f, -.08f}, {d * .11f, .99f, -.08f}, {d * .15f, 1.0f, -.10f}}, .014f, Brass);
    return p;
}
inline Piece Stove(const Material& enamel) {
    Piece p;
    p.Add(S::Box, {0, .49f, -.31f}, {.40f, .41f, .29f}, enamel, .05f);
    p.Add(S::Box, {0, .905f, -.31f}, {.41f, .025f, .30f}, Steel, .02f);
    p.Add(S::Box, {0, 1.02f, -.05f}, {.40f, .12f, .03f}, enamel, .025f);
    p.Add(S::Box, {0, .40f, -.605f}, {.33f, .22f, .02f}, enamel, .018f);
    // The window's front is at -.634 and the door's at -.625. What lies on the door is stepped
    // forward by a few thousandths each time, or it would vanish inside the layer behind it.
    p.Add(S::Box, {0, .42f, -.622f}, {.22f, .12f, .012f}, Glowing(0xFF8A2C, 0xFFC35A, 1.1f), .010f);
    // The sponge has to glow as well, a little less than the window behind it, or it would be a
    // dark spot before the light.
    const Material sponge = Glowing(0xA8501C, 0xD9863A, .85f);  // something rises
    // The underside is at .365 - .036 = .329, just on the rack, whose rod runs at .326 and is .005
    // thick. The tin widens from .085 to .100, and of the three humps above it the middle one is
    // the tallest.
    p.Add(S::Disc, {0, .365f, -.636f}, {.085f, .036f, .005f}, sponge, .003f).Tip(.100f);
    for (int i = -1; i <= 1; ++i)
        p.Add(S::Egg, {i * .062f, .410f, -.636f}, {.046f, .036f + .010f * (i == 0), .005f}, sponge);
    p.Add(S::Rod, {-.21f, .326f, -.634f}, {.42f, 0, 0}, Plain(0x8A4A22, 0), .005f);
    p.Add(S::Ring, {0, .42f, -.630f}, {.225f, .04f, .125f}, Steel, .014f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {-.26f, .625f, -.66f}, {.52f, 0, 0}, Steel, .016f);
    for (int d = -1; d <= 1; d += 2) {
        // The holder runs back from the rail at -.66 to -.61, which is inside the door, so the
        // rail doesn't float.
        p.Add(S::Rod, {d * .26f, .625f, -.66f}, {0, 0, .05f}, Steel, .012f);
        p.Add(S::Disc, {d * .33f, .05f, -.5f}, {.028f, .055f, .028f}, Steel, .01f).Tip(.040f);
        // The hot plates end at .94 + .012 = .952. Pots are put on the stove at .955, so a change
        // here has to be made there too.
        p.Add(S::Disc, {d * .20f, .94f, -.33f}, {.12f, .012f, .12f}, Dark, .006f);
    }
    for (int i = 0; i < 5; ++i) {
        // Turned to the front, the knob's half thickness of .022 counts in depth: it ends at
        // -.637, and the mark at -.640 still shows before it.
        p.Add(S::Disc, {(i - 2) * .135f, .79f, -.615f}, {.034f, .022f, .034f}, Cream, .012f).Turn({Quarter, 0, 0});
        p.Add(S::Rod, {(i - 2) * .135f, .79f, -.640f}, {0, .024f, 0}, Dark, .005f);
    }
    return p;
}
inline Piece PotOnStove(const Material& enamel) {
    Piece p;
    p.Add(S::Disc, {0, .10f, 0}, {.14f, .10f, .14f}, enamel, .035f);
    p.Add(S::Disc, {0, .205f, 0}, {.145f, .012f, .145f}, enamel, .010f).Puff(.03f);
    p.Add(S::Egg, {0, .262f, 0}, All(.024f), Brass);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * .150f, .14f, 0}, All(.034f), enamel, .012f).Turn({Quarter, 0, 0});
    // Steam is a chain of eggs that sways with the sine and widens from .026 to .054. They are
    // .055 apart and .055 high from the middle, so they overlap. The first gets a blend of 0,
    // because the shape before it is a handle and not steam.
    for (int i = 0; i < 8; ++i)
        p.Add(S::Egg, {.10f + .03f * std::sin(i * .9f), .26f + i * .055f, 0}, {.026f + .004f * i, .055f, .026f}, Steam)
            .Blend(i > 0 ? .04f : 0);
    return p;
}
inline Piece Kettle(const Material& enamel) {
    Piece p;
    p.Add(S::Egg, {0, .10f, 0}, {.13f, .11f, .13f}, enamel);
    p.Add(S::Disc, {0, .015f, 0}, {.115f, .015f, .115f}, enamel, .012f).Blend(.03f);
    // A rod is given by its start and the way to its end: the spout goes from (.09, .09) to (.20,
    // .18) and narrows from .034 to .017.
    p.Add(S::Rod, {.09f, .09f, 0}, {.11f, .09f, 0}, enamel, .034f).Tip(.017f).Blend(.03f);
    p.Add(S::Egg, {0, .22f, 0}, All(.024f), Dark);
    Pipe(p, {{-.09f, .17f, 0}, {-.08f, .27f, 0}, {0, .31f, 0}, {.08f, .27f, 0}, {.09f, .17f, 0}}, .013f, Dark);
    return p;
}
// For a large family: doors behind which it is hot, warm and just right, and lids that keep the heat in.
inline Piece FarmhouseRange(const Material& enamel) {
    Piece p;
    const Material iron = Plain(0x56626A, .08f, .25f), cream = Plain(0xFFF6E6, .05f, .2f);
    p.Add(S::Box, {0, .05f, -.29f}, {.37f, .05f, .25f}, iron, .012f);
    p.Add(S::Box, {0, .475f, -.31f}, {.41f, .385f, .28f}, enamel, .055f);
    p.Add(S::Box, {0, .885f, -.32f}, {.435f, .034f, .315f}, iron, .028f);
    p.Add(S::Box, {0, .98f, -.05f}, {.41f, .085f, .030f}, enamel, .026f);
    for (int d = -1; d <= 1; d += 2)
        for (int up = 0; up < 2; ++up) {
            // The upper doors reach from .515 to .755 and the lower ones from .10 to .47. The
            // hinges and handles are set from this middle, so they move along with their door.
            const V at{d * .195f, up ? .635f : .285f, -.590f};
            p.Add(S::Box, at, {.170f, up ? .120f : .185f, .026f}, cream, .025f).Puff(.010f);
            // Multiplying by d puts the hinges on the outer edge and the handle on the inner one,
            // for both sides of the range. The .018 taken off is half a hinge's length of .036,
            // which centres it on its height.
            for (int e = -1; e <= 1; e += 2)
                p.Add(S::Rod, at + V{d * .150f, e * (up ? .065f : .120f) - .018f, -.030f}, {0, .036f, 0}, Steel, .012f);
            p.Add(S::Rod, at + V{d * -.125f, -.035f, -.040f}, {0, .070f, 0}, Steel, .014f);
        }
    // The dial, its face and the needle lie one before the other, ending at -.632 and -.638 with
    // the needle at -.642. They belong to the upper left door and have to move with it.
    p.Add(S::Disc, {-.195f, .645f, -.622f}, {.052f, .010f, .052f}, Steel, .008f)
        .Turn({Quarter, 0, 0});  // how hot it is
    p.Add(S::Disc, {-.195f, .645f, -.630f}, {.040f, .008f, .040f}, Cream, .004f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {-.195f, .645f, -.642f}, {.018f, .022f, 0}, Plain(0xE0503F), .005f);
    p.Add(S::Rod, {-.42f, .800f, -.680f}, {.84f, 0, 0}, Steel, .016f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {d * .36f, .800f, -.680f}, {0, 0, .09f}, Steel, .013f);
    const Material towel = Cloth(0xFFFAF0, 0x5C93D6, Checks, .42f);
    p.Add(S::Box, {.185f, .665f, -.702f}, {.115f, .140f, .010f}, towel, .009f).Wave(.010f, 9);
    // This is the fold over the rail. It is .022 thick, against .016 for the rail, so the cloth
    // covers the metal, and its length fits the hanging part below.
    p.Add(S::Rod, {.075f, .803f, -.682f}, {.22f, 0, 0}, towel, .022f);
    // One lid is open, and leans against the back
    p.Add(S::Disc, {.195f, .935f, -.33f}, {.168f, .022f, .168f}, Steel, .012f);
    p.Add(S::Egg, {.195f, .950f, -.33f}, {.160f, .075f, .160f}, Steel).Blend(.01f);
    p.Add(S::Rod, {.195f, 1.025f, -.49f}, {0, -.012f, .10f}, Dark, .015f);
    // With a radius of .165 and a middle at 1.085 the lower edge comes down to about .92, the
    // height of the iron top, so the lid stands on it. The .2 taken from the quarter turn is the
    // lean.
    p.Add(S::Disc, {-.195f, 1.085f, -.115f}, {.165f, .024f, .165f}, Steel, .014f).Turn({Quarter - .2f, 0, 0});
    // The iron top ends at .885 + .034 = .919, and the pot stands just above that, on the side
    // whose lid is open.
    Put(p, PotOnStove(Ceramic(0x3F86A8)), {-.195f, .920f, -.36f}, {}, 1.05f);
    return p;
}
inline float Delft(V s, V) {  // blue flowers and corners on white tiles
    // Tiles are .137 wide, and u and v run from -.5 to .5 across one of them with 0 in its middle.
    // A point at s.x = .15 is .013 past the middle of a tile, so u is .013 / .137, about .095.
    const float u = Fraction(s.x / .137f + .5f) - .5f, v = Fraction(s.y / .137f + .5f) - .5f, r = Length(u, v);
    const float seam = Smooth(.462f, .478f, std::max(std::fabs(u), std::fabs(v)));
    // The cosine has four peaks in a full turn. The divisor is 1 along u and v and .24 on the
    // diagonals, so the petals end at about .30 one way and .07 the other.
    const float petals = Smooth(.30f, .26f, r / (.62f + .38f * std::cos(std::atan2(v, u) * 4)));
    // This measures the distance to the nearest corner of the tile, so the quarters on four
    // neighbouring tiles join to one round spot.
    const float corner = Smooth(.17f, .14f, Length(.5f - std::fabs(u), .5f - std::fabs(v)));
    // The strongest mark wins, so overlapping marks don't add up. The last factor clears the heart
    // of the flower, and the .35 keeps the seams paler than the painting.
    return std::max(.35f * seam, std::max(corner, petals * Smooth(.05f, .08f, r)));
}
// Of tiles, with a dome over the fire. The bread is nearly done.
inline Piece BreadOven() {
    Piece p;
    const Material tiles = Patterned(0xFFFBF2, 0x3F74C4, Delft, 1, .07f), blue = Plain(0x4F8AD2, .07f, .16f),
                   white = Plain(0xFFFAF0, .06f, .2f), soot = Plain(0x6A4438, 0), bark = Wood(0x9A6A48, 0x6B4530);
    p.Add(S::Box, {0, .43f, -.31f}, {.405f, .43f, .28f}, tiles, .025f);
    // The hollow is an arch made of two shapes: the box ends at .22 + .17 = .39, which is the
    // middle of the upright disc, and both are .245 wide from the middle. Change one and a step
    // shows in the arch.
    p.Add(S::Box, {0, .22f, -.56f}, {.245f, .17f, .24f}, soot, .01f).Carve();
    p.Add(S::Disc, {0, .39f, -.56f}, {.245f, .24f, .245f}, soot, .01f).Turn({Quarter, 0, 0}).Carve();
    // The base ends at .09 and the hollow goes down to .05, so this is the floor on which the logs
    // lie, the lowest at .148 - .056 = .092.
    p.Add(S::Box, {0, .045f, -.31f}, {.42f, .045f, .295f}, blue, .02f);
    const Material cut =
        Patterned(0xF6D29C, 0xC98F58, [](V s, V) { return .8f * Band(Length(s.x, s.y) / .026f, .3f); });
    for (int i = 0; i < 9; ++i) {  // wood for tomorrow
        // The logs lie in rows of four, three and two. The number subtracted below is the middle
        // index of the row: for the second row, 4 to 6, it is 5, which gives x = -.118, 0 and
        // .118, right over the gaps of the row below.
        const int row = i < 4 ? 0 : i < 7 ? 1 : 2;
        const float x = (i - (row == 0 ? 1.5f : row == 1 ? 5 : 7.5f)) * .118f, r = .056f;
        const V at{x, .148f + row * .104f, -.50f - .02f * (i & 1)};
        p.Add(S::Disc, at, {r, .10f, r}, bark, .010f).Turn({Quarter, 0, 0});
        p.Add(S::Disc, at - V{0, 0, .10f}, {r * .84f, .006f, r * .84f}, cut, .004f).Turn({Quarter, 0, 0});
    }
    p.Add(S::Box, {0, .895f, -.335f}, {.445f, .036f, .325f}, Oak, .024f);
    p.Add(S::Egg, {0, .94f, -.29f}, {.385f, .50f, .265f}, blue);
    p.Add(S::Disc, {0, 1.44f, -.27f}, {.105f, .085f, .105f}, blue, .02f).Tip(.085f).Blend(.05f);
    // Only the part of the dome above .40 + .48 = .88 is wanted. That height is inside the oak
    // shelf, which goes from .859 to .931, so the cut edge is hidden in the wood.
    p.Add(S::Box, {0, .40f, -.29f}, {.5f, .48f, .5f}, blue, .01f).Carve();
    // The mouth is an arch like the one below: this box ends at 1.12, a little above the middle of
    // the disc that rounds it off, and both are .175 wide from the middle.
    p.Add(S::Box, {0, 1.02f, -.50f}, {.175f, .10f, .26f}, soot, .01f).Carve();
    p.Add(S::Disc, {0, 1.11f, -.50f}, {.175f, .26f, .175f}, soot, .01f).Turn({Quarter, 0, 0}).Carve();
    p.Add(S::Ring, {0, 1.53f, -.27f}, All(.090f), white, .020f);
    for (int i = 0; i < 9; ++i) {  // an arch of white bricks
        // Nine bricks have eight gaps, and 8 * .3927 is half a turn, so the arch runs from the
        // right side over the top to the left. Its radius of .215 is the mouth's .175 plus half a
        // brick, .040, and each brick is turned by the same angle to point at the middle.
        const float a = i * .3927f;
        p.Add(S::Box, {std::cos(a) * .215f, 1.10f + std::sin(a) * .215f, -.500f - .02f * std::sin(a)},
              {.040f, .037f, .07f}, white, .014f)
            .Turn({0, 0, a});
    }
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .215f, .995f, -.50f}, {.040f, .060f, .07f}, white, .014f);
    // The glow is near the back of the mouth, at -.33, and the bread at -.50, so the loaf is seen
    // against the fire.
    p.Add(S::Box, {0, 1.10f, -.33f}, {.17f, .17f, .010f}, Glowing(0xFFB648, 0xD9481E, 1.35f), .005f);
    const Material crust = Plain(0xC9803E, .02f);
    p.Add(S::Egg, {0, .985f, -.50f}, {.125f, .070f, .090f}, crust);
    for (int i = -1; i <= 1; ++i)
        p.Add(S::Rod, {i * .060f - .016f, 1.014f - .010f * std::abs(i), -.578f}, {.034f, .030f, .030f},
              Plain(0xFFE0A8, 0), .011f);
    for (int i = 0; i < 6; ++i)
        p.Add(S::Egg, {.03f * std::sin(i * .9f), 1.60f + i * .05f, -.27f}, {.030f + .005f * i, .05f, .030f}, Steam)
            .Blend(i > 0 ? .04f : 0);
    // The light is put in front of the mouth, at z = -.62, and not at the fire itself, so that
    // bread and bricks aren't in its way to the room.
    p.lights.push_back({{0, 1.12f, -.62f}, V{1, .52f, .20f} * 1.9f, .10f, .5f});
    return p;
}
inline Piece Hood(const Material& paint) {
    Piece p;
    p.Add(S::Box, {0, .30f, -.16f}, {.20f, .45f, .16f}, paint, .03f);
    // From the first board to the last the half width grows from .22 to .41. The boards go down by
    // only .0135 each and are .06 high, so they overlap, and the blend melts the steps into a
    // slope. The middle moves forward nearly as fast as the depth grows, which keeps the back at
    // the wall.
    for (int i = 0; i < 14; ++i)  // it slopes
        p.Add(S::Box, {0, -.04f - i * .0135f, -.20f - i * .0046f}, {.22f + i * .0146f, .03f, .18f + i * .0062f}, paint,
              .02f)
            .Blend(.05f);
    p.Add(S::Box, {0, -.26f, -.29f}, {.45f, .035f, .29f}, Oak, .015f);
    return p;
}
inline Piece Fridge(const Material& enamel) {
    Piece p;
    p.Add(S::Box, {0, .88f, -.36f}, {.40f, .80f, .31f}, enamel, .10f);
    p.Add(S::Box, {0, 1.36f, -.675f}, {.385f, .29f, .035f}, enamel, .034f).Puff(.012f);
    p.Add(S::Box, {0, .60f, -.675f}, {.385f, .44f, .035f}, enamel, .034f).Puff(.012f);
    // Each y is the lower end of a handle .16 long. The handles lie on both sides of the gap
    // between the doors at 1.04 to 1.07, and their short rods reach back to -.705, into the doors.
    for (float y : {1.20f, .84f}) {
        p.Add(S::Rod, {.29f, y, -.765f}, {0, .16f, 0}, Steel, .017f);
        for (float h : {.01f, .15f}) p.Add(S::Rod, {.29f, y + h, -.765f}, {0, 0, .06f}, Steel, .012f);
    }
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .30f, .05f, -.5f}, {.028f, .055f, .028f}, Steel, .01f).Tip(.045f);
    // Helper for flat things on the door; it holds p by reference and is used only within this
    // function. Order doesn't decide what is in front, z does: sky -.722, meadow -.727, house
    // -.731, its door -.735.
    const auto note = [&](V at, V half, const Material& m) { p.Add(S::Box, at, half, m, .002f); };
    note({-.12f, 1.40f, -.722f}, {.125f, .095f, .003f}, Plain(0xCDEBFA, 0));  // somebody has drawn our house
    note({-.12f, 1.335f, -.727f}, {.125f, .030f, .003f}, Plain(0x8FCB78, 0));
    note({-.13f, 1.380f, -.731f}, {.050f, .038f, .003f}, Cream);
    p.Add(S::Disc, {-.13f, 1.437f, -.731f}, {.070f, .024f, .003f}, Plain(0xE9604E, 0), .001f).Tip(.008f);
    note({-.13f, 1.365f, -.735f}, {.014f, .022f, .002f}, Plain(0x9A6240, 0));
    p.Add(S::Egg, {-.035f, 1.445f, -.727f}, {.022f, .022f, .004f}, Plain(0xF8C24A, 0));
    p.Add(S::Egg, {-.12f, 1.492f, -.728f}, All(.015f), Plain(0xE9503F));
    const uint32_t magnets[] = {0xF6C35C, 0x5C93D6, 0xE9705A, 0x6FB07A};
    // Odd magnets hang .035 lower, so the row isn't a straight line.
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, {-.25f + .085f * i, .93f - .035f * (i & 1), -.722f}, {.026f, .026f, .012f}, Plain(magnets[i]));
    note({-.14f, .775f, -.722f}, {.070f, .085f, .003f}, Plain(0xFFE9A8, 0));  // what is to be bought
    for (int i = 0; i < 3; ++i)
        note({-.145f, .815f - .035f * i, -.727f}, {.045f - .010f * i, .005f, .002f}, Plain(0x8A6A54, 0));
    return p;
}
inline Piece Cake() {  // on a stand, under glass
    Piece p;
    const Material icing = Plain(0xFFE3E0, .04f, .3f), cream = Plain(0xFFFBF2, .04f, .3f);
    p.Add(S::Disc, {0, .055f, 0}, {.10f, .055f, .10f}, Ceramic(0xF7F3EA), .012f).Tip(.03f);
    p.Add(S::Disc, {0, .115f, 0}, {.26f, .014f, .26f}, Ceramic(0xF7F3EA), .010f);
    p.Add(S::Disc, {0, .205f, 0}, {.185f, .075f, .185f},
          Patterned(0xF6CF8E, 0xFFFBF2, [](V s, V) { return Band(s.z * 2 + .25f, .22f); }), .015f);
    p.Add(S::Disc, {0, .285f, 0}, {.192f, .022f, .192f}, icing, .020f);
    // Fourteen steps of .4488 make a full turn. The fraction of i * .618 jumps about between 0 and
    // 1, so neighbours differ in length: .030, .061 and .042 for the first three. None is longer
    // than .08.
    for (int i = 0; i < 14; ++i)
        p.Add(S::Rod, {std::cos(i * .4488f) * .186f, .28f, std::sin(i * .4488f) * .186f},
              {0, -.03f - .05f * Fraction(i * .618f), 0}, icing, .017f)
            .Blend(.015f);
    for (int i = 0; i < 8; ++i) {
        const V at{std::cos(i * .785f) * .13f, .315f, std::sin(i * .785f) * .13f};
        p.Add(S::Egg, at, {.036f, .024f, .036f}, cream);
        p.Add(S::Egg, at + V{0, .036f, 0}, {.024f, .028f, .024f}, Plain(0xE5373C, .06f, .2f));
    }
    p.Add(S::Egg, {0, .17f, 0}, {.245f, .30f, .245f}, Glass(0xE8F6FA, .90f));
    // The glass is cut off below -.20 + .33 = .13, and the stand ends at .115 + .014 = .129, so
    // the dome rests on it.
    p.Add(S::Box, {0, -.20f, 0}, {.4f, .33f, .4f}, Glass(0xE8F6FA, .90f), .01f).Carve();
    p.Add(S::Egg, {0, .485f, 0}, All(.026f), Brass);
    return p;
}
inline Piece Pie() {
    Piece p;
    const Material crust = Plain(0xE3A04E, 0);
    p.Add(S::Disc, {0, .035f, 0}, {.12f, .035f, .12f}, Ceramic(0x5C93D6), .012f).Tip(.165f);
    p.Add(S::Egg, {0, .06f, 0}, {.150f, .050f, .150f}, Plain(0xC23B3B, .06f, .2f));
    for (int i = -2; i <= 2; ++i)
        for (int d = 0; d < 2; ++d) {
            // Strips further out are shorter, with half lengths of .146, .124 and .102, to stay
            // within the round rim. Their height falls with the square of i, from .112 to .088,
            // and so follows the filling as it curves down. For d = 0 they are turned to run along
            // z, for d = 1 they run along x.
            const float half = .146f - .022f * std::abs(i), off = i * .054f;
            p.Add(S::Box, {d ? 0 : off, .112f - .006f * i * i, d ? off : 0}, {half, .007f, .015f}, crust, .006f)
                .Bend(-2.2f)
                .Turn({0, d ? 0 : Quarter, 0});
        }
    p.Add(S::Ring, {0, .070f, 0}, All(.152f), crust, .019f);
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {.03f * std::sin(i * .9f), .19f + i * .05f, 0}, {.022f + .004f * i, .05f, .022f}, Steam)
            .Blend(i > 0 ? .03f : 0);
    return p;
}
inline Piece Plate(uint32_t colour, float radius) {  // leans against the wall
    Piece p;
    // The middle is one radius up, so the lower edge comes to rest close to the origin whatever
    // the size. The ring has to have the same turn, or it would cut through the plate.
    p.Add(S::Disc, {0, radius, 0}, {radius, .010f, radius}, Ceramic(colour), .009f).Turn({Quarter - .18f, 0, 0});
    p.Add(S::Ring, {0, radius, -.008f}, All(radius * .66f), Ceramic(0xFFFFFF), .006f).Turn({Quarter - .18f, 0, 0});
    return p;
}
// Being inline, each enamel is one object for the whole program, however many files include this
// header.
inline const Material EnamelWhite = Plain(0xFFFAF0, .05f, .2f), EnamelRed = Plain(0xE0503F, .05f, .15f),
                      EnamelBlue = Plain(0x5B97D8, .05f, .15f), EnamelMint = Plain(0x9BD6C4, .05f, .2f),
                      EnamelRose = Plain(0xF4AFB4, .05f, .2f);
// Round as a loaf, and with a handle like that of a car.
inline Piece RoundFridge(const Material& enamel) {
    Piece p;
    const auto loaf = [&](float half, float low, float z, float deep, float round, const Material& m) {
        // A narrower loaf is also lower by the same amount: .40 gives 1.68 and .375 gives 1.655.
        // So the door keeps an even margin of .025 at the sides and along the curve.
        const float top = 1.68f - (.40f - half);
        // The box begins at low and goes .10 past the middle of the disc, so the two overlap and
        // no seam opens. For the body that is from .10 to 1.38, while the disc has its middle at
        // 1.28 and ends at 1.68.
        p.Add(S::Box, {0, (low + top - half) / 2 + .05f, z}, {half, (top - half - low) / 2 + .05f, deep}, m, round);
        p.Add(S::Disc, {0, top - half, z}, {half, deep, half}, m, round).Turn({Quarter, 0, 0}).Blend(.004f);
    };
    loaf(.40f, .10f, -.33f, .28f, .07f, enamel);
    loaf(.375f, .13f, -.625f, .055f, .05f, enamel);
    for (int i = 0; i < 3; ++i) p.Add(S::Rod, {-.25f, .28f + .055f * i, -.685f}, {.50f, 0, 0}, Steel, .013f);
    p.Add(S::Disc, {0, 1.36f, -.685f}, {.075f, .012f, .075f}, Steel, .010f).Turn({Quarter, 0, 0});  // a badge
    // Six rods from one point, 1.0472 or a sixth of a turn apart.
    for (int i = 0; i < 6; ++i)                                                                     // with a snowflake
        p.Add(S::Rod, {0, 1.36f, -.700f}, V{std::cos(i * 1.0472f), std::sin(i * 1.0472f)} * .048f, EnamelBlue, .008f);
    p.Add(S::Box, {.285f, .95f, -.690f}, {.045f, .065f, .016f}, Steel, .015f);
    Pipe(p, {{.285f, .95f, -.70f}, {.270f, .96f, -.765f}, {.16f, .965f, -.780f}, {.04f, .95f, -.765f}}, .024f, Steel,
         .017f);
    const Material towel = Cloth(0xFFFAF0, 0xF6C35C, Checks, .42f);
    p.Add(S::Box, {.135f, .825f, -.792f}, {.072f, .125f, .009f}, towel, .008f).Wave(.008f, 11);
    p.Add(S::Rod, {.065f, .958f, -.778f}, {.14f, .004f, 0}, towel, .028f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .28f, .05f, -.5f}, {.026f, .055f, .026f}, Steel, .01f).Tip(.045f);
    return p;
}
// From a cake shop, awning and all. Whoever opens it at night is lit up, too.
inline Piece CakeFridge(const Material& enamel) {
    Piece p;
    const Material lining = Glowing(0xFFE2BC, 0xFFF6E0, .92f), china = Ceramic(0xFFFDF8),
                   red = Plain(0xE5373C, .06f, .2f), cream = Plain(0xFFF8EA, .04f, .3f), sponge = Plain(0xF3C27E, 0),
                   cocoa = Plain(0x8A5234, .04f, .3f);
    p.Add(S::Box, {0, .83f, -.36f}, {.405f, .75f, .30f}, enamel, .05f);
    // The hollow goes from z = -.26 out to -.86, well past the front of the body at -.66, so it is
    // open towards the room. Its wall at the sides is .325 from the middle, which is the limit for
    // all that stands inside.
    p.Add(S::Box, {0, 1.02f, -.56f}, {.325f, .47f, .30f}, lining, .03f).Carve();
    p.Add(S::Box, {0, .325f, -.665f}, {.365f, .165f, .030f}, enamel, .028f).Puff(.012f);  // a drawer for the rest
    p.Add(S::Rod, {-.12f, .395f, -.725f}, {.24f, 0, 0}, Brass, .015f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {d * .10f, .395f, -.725f}, {0, 0, .05f}, Brass, .010f);
    // The food is given in fixed heights that count from these shelves. A shelf ends .012 above
    // its number, so things stand at .587, .897 and so on; whoever moves a shelf has to move its
    // food.
    const float floors[] = {.575f, .885f, 1.195f};
    for (const float y : floors) p.Add(S::Box, {0, y, -.46f}, {.322f, .012f, .18f}, china, .008f);
    // The food is gathered in a piece of its own, so that it can be shifted as a whole further
    // down.
    Piece food;
    const auto plate = [&](float x, float y) {
        food.Add(S::Disc, {x, y + .024f, -.49f}, {.105f, .008f, .105f}, china, .006f);
    };
    plate(-.145f, .575f);  // below: a chocolate cake and milk
    food.Add(S::Disc, {-.145f, .665f, -.49f}, {.090f, .060f, .090f}, cocoa, .020f);
    food.Add(S::Disc, {-.145f, .728f, -.49f}, {.096f, .014f, .096f}, cream, .012f);
    for (int i = 0; i < 6; ++i)
        food.Add(S::Egg, {-.145f + .066f * std::cos(i * 1.047f), .752f, -.49f + .066f * std::sin(i * 1.047f)},
                 All(.021f), red);
    for (int i = 0; i < 2; ++i) {
        // The bottle's foot, on the lowest shelf. Body, neck and cap are stacked from here and
        // overlap by about .01 or less; a V with two numbers leaves z at 0.
        const V at{.09f + .13f * i, .587f, -.47f - .03f * i};
        food.Add(S::Disc, at + V{0, .075f}, {.050f, .075f, .050f}, china, .014f);
        food.Add(S::Disc, at + V{0, .170f}, {.048f, .030f, .048f}, china, .008f).Tip(.028f).Blend(.01f);
        food.Add(S::Disc, at + V{0, .210f}, {.031f, .014f, .031f}, i ? EnamelBlue : red, .008f);
    }
    for (int i = 0; i < 3; ++i) {  // cup cakes
        const V at{-.21f + .14f * i, .897f, -.50f};
        food.Add(S::Disc, at + V{0, .034f}, {.034f, .034f, .034f}, Plain(i == 1 ? 0x7FC0A8 : 0xF8C24A, 0), .008f)
            .Tip(.050f);
        food.Add(S::Egg, at + V{0, .088f}, {.056f, .046f, .056f},
                 i == 1 ? cream : Plain(i ? 0xF9A9C0 : 0xC9A6E8, .03f));
        food.Add(S::Egg, at + V{0, .136f}, All(.017f), red);
    }
    food.Add(S::Disc, {.22f, .955f, -.47f}, {.058f, .058f, .058f}, Plain(0xF6A93C, .06f, .15f), .014f).Tip(.066f);
    food.Add(S::Disc, {.22f, 1.020f, -.47f}, {.062f, .014f, .062f}, cream, .008f);
    plate(.125f, 1.195f);  // above: a tall one with strawberries
    // Sponge and filling repeat every .058 and overlap a little. The lowest sponge starts at
    // 1.226, on the plate, and the top layer ends at 1.406, where the strawberries sit.
    for (int i = 0; i < 3; ++i) {
        food.Add(S::Disc, {.125f, 1.248f + .058f * i, -.49f}, {.092f, .022f, .092f}, sponge, .010f);
        food.Add(S::Disc, {.125f, 1.277f + .058f * i, -.49f}, {.095f, .013f, .095f},
                 i < 2 ? Plain(0xF58FA8, .03f) : cream, .011f);
    }
    for (int i = 0; i < 5; ++i)
        food.Add(S::Egg, {.125f + .058f * std::cos(i * 1.257f), 1.412f, -.49f + .058f * std::sin(i * 1.257f)},
                 {.022f, .028f, .022f}, red);
    food.Add(S::Disc, {-.17f, 1.255f, -.48f}, {.045f, .045f, .045f}, Ceramic(0x6FB5A8), .012f).Tip(.105f);  // fruit
    const uint32_t fruits[] = {0xF39A34, 0xE5483C, 0xB4CC48, 0xF6C33C};
    // The first three lie side by side. For the fourth the comparisons become 1: it moves back to
    // x = -.145 and up by .045, onto the others.
    for (int i = 0; i < 4; ++i)
        food.Add(S::Egg, {-.225f + .055f * i - (i == 3) * .085f, 1.325f + .045f * (i == 3), -.50f + .03f * (i & 1)},
                 All(.043f), Plain(fruits[i], .05f, .25f));
    // The shift leaves little room: the outermost fruit reaches to -.268, which becomes -.313, and
    // the wall is at -.325.
    Put(p, food, {-.045f});  // as it is seen from the right
    p.Add(S::Ring, {0, 1.02f, -.670f}, {.338f, .05f, .483f}, enamel, .034f).Turn({Quarter, 0, 0});  // the door
    p.Add(S::Box, {0, 1.02f, -.672f}, {.325f, .47f, .006f}, Glass(0xF2FAFF, .93f), .004f);
    p.Add(S::Rod, {.345f, .90f, -.745f}, {0, .26f, 0}, Brass, .018f);
    for (float y : {.91f, 1.15f}) p.Add(S::Rod, {.345f, y, -.745f}, {0, 0, .06f}, Brass, .012f);
    for (int i = -3; i <= 3; ++i) {  // the awning
        // Testing the lowest bit works for negative i as well, whereas i % 2 would give -1 for -3.
        // The stripes at both ends, -3 and 3, are cream.
        const Material stripe = i & 1 ? cream : Plain(0xEE7F92, .03f);
        // The stripes are .127 wide but .124 apart, so they overlap slightly and nothing shows
        // between them.
        p.Add(S::Box, {i * .124f, 1.625f, -.545f}, {.0635f, .014f, .235f}, stripe, .010f).Turn({-.42f, 0, 0});
        p.Add(S::Egg, {i * .124f, 1.515f, -.757f}, {.0635f, .052f, .016f}, stripe);
    }
    p.Add(S::Rod, {-.43f, 1.715f, -.335f}, {.86f, 0, 0}, enamel, .026f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .31f, .05f, -.5f}, {.026f, .055f, .026f}, Brass, .01f).Tip(.045f);
    p.lights.push_back({{0, 1.35f, -.80f}, V{1, .86f, .66f} * .5f, .12f, .45f});
    return p;
}
// A stove that is in use.
inline Piece CookingStove(const Material& enamel) {
    Piece p = Stove(enamel);
    // The hot plates end at .952, and both things stand just above that. They are .40 apart, like
    // the plates.
    Put(p, PotOnStove(Ceramic(0x3F86A8)), {-.19f, .955f, -.31f});
    Put(p, Kettle(Ceramic(0xF6C35C)), {.21f, .955f, -.29f}, {0, .3f, 0}, .95f);
    return p;
}
inline Piece Pineapple(float lean = 0) {
    Piece p;
    const Pattern scales = [](V s, V) {
        // Lines of equal u and of equal v slant in opposite ways and cross to make diamonds. The
        // factor of .8 stretches these sideways, to about .056 wide and .045 high.
        const float u = s.x * .8f + s.y, v = s.x * .8f - s.y;
        return 1.2f * std::max(Line(u / .045f, .16f), Line(v / .045f, .16f));
    };
    p.Add(S::Egg, {0, .125f, 0}, {.092f, .130f, .092f}, Patterned(0xF7BE3A, 0xC77F26, scales, 1, .04f));
    const Material leaf = Leafy(0x8FCB5A, 0x3F8F4A);
    // A turn of 2.4 radians between leaves is close to the golden angle, so no leaf comes to stand
    // right above an earlier one. Each starts .004 higher than the last.
    for (int i = 0; i < 14; ++i) Leaf(p, {0, .235f + .004f * i, 0}, i * 2.4f, .45f + .07f * i, .062f, leaf, .26f, .12f);
    // The fruit is built upright and leant over only at the end, so the measures above needn't
    // know about the lean.
    return Placed(p, {}, {0, 0, lean});
}
inline Piece BowlOfPineapples() {
    Piece p;
    const Material glaze = Ceramic(0x5FB3B0);
    p.Add(S::Disc, {0, .025f, 0}, {.11f, .025f, .11f}, glaze, .015f);
    p.Add(S::Disc, {0, .095f, 0}, {.13f, .065f, .13f}, glaze, .025f).Tip(.25f).Blend(.02f);
    // The hollow goes from .06 to .19, above the rim at .16, so the bowl is open and keeps a
    // floor.
    p.Add(S::Disc, {0, .125f, 0}, {.11f, .065f, .11f}, glaze, .02f).Tip(.225f).Carve(.01f);
    // The two in front lean opposite ways; the third stands behind them and nearly upright.
    Put(p, Pineapple(.26f), {-.105f, .085f, .04f}), Put(p, Pineapple(-.24f), {.11f, .085f, .05f});
    Put(p, Pineapple(.04f), {0, .075f, -.08f}, {-.12f, 1, 0}, 1.08f);
    p.Add(S::Egg, {-.16f, .165f, -.11f}, All(.052f), Plain(0xE5483C, .05f, .25f));
    p.Add(S::Egg, {.155f, .165f, -.11f}, All(.050f), Plain(0xF39A34, .04f, .4f));
    return p;
}
inline Piece Jug(const Material& glaze, const Material& band) {
    Piece p;
    p.Add(S::Egg, {0, .13f, 0}, {.115f, .13f, .115f}, glaze);
    p.Add(S::Disc, {0, .015f, 0}, {.075f, .015f, .075f}, glaze, .01f).Blend(.03f);
    p.Add(S::Disc, {0, .27f, 0}, {.055f, .06f, .055f}, glaze, .01f).Tip(.070f).Blend(.05f);
    // The neck ends at .33 and the hollow goes down only to .28, so the jug isn't empty inside;
    // the dark lining has to suggest the depth.
    p.Add(S::Disc, {0, .32f, 0}, {.054f, .04f, .054f}, Dark, .01f).Carve();
    p.Add(S::Ring, {0, .14f, 0}, All(.113f), band, .010f);
    Pipe(p, {{-.06f, .29f, 0}, {-.15f, .28f, 0}, {-.17f, .19f, 0}, {-.11f, .11f, 0}}, .015f, glaze);
    return p;
}
inline Piece Teapot(const Material& enamel) {
    Piece p;
    p.Add(S::Egg, {0, .135f, 0}, {.165f, .130f, .165f}, enamel);
    p.Add(S::Disc, {0, .018f, 0}, {.095f, .018f, .095f}, enamel, .012f).Blend(.03f);
    Pipe(p, {{.13f, .09f, 0}, {.22f, .13f, 0}, {.245f, .22f, 0}, {.285f, .26f, 0}}, .042f, enamel, .020f);
    Pipe(p, {{-.13f, .21f, 0}, {-.235f, .225f, 0}, {-.265f, .14f, 0}, {-.21f, .07f, 0}, {-.14f, .08f, 0}}, .018f,
         enamel);
    p.Add(S::Disc, {0, .255f, 0}, {.088f, .010f, .088f}, enamel, .008f).Puff(.022f);
    p.Add(S::Egg, {0, .302f, 0}, All(.024f), Cream);
    for (int i = 0; i < 16; ++i) {  // dots that follow its belly
        // The dots wind down a ball of radius 1, a golden angle apart, and r is the ball's width
        // at height y. The first has y = .75 and r = .66. y mustn't go below -1, where the root
        // has no value: with this step 21 dots are the limit.
        const float a = i * 2.39996f, y = .75f - i * .085f, r = std::sqrt(1 - y * y);
        const V out{r * std::cos(a), y, r * std::sin(a)};
        // Stretching the ball to the belly's measures, less .002, sinks the dots slightly into the
        // enamel. The first comes to a height of .135 + .75 * .128 = .231.
        p.Add(S::Egg, V{0, .135f} + out * V{.163f, .128f, .163f}, All(.017f), Cream);
    }
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {.30f + .02f * std::sin(i * 1.1f), .31f + i * .038f, 0}, {.016f + .004f * i, .038f, .016f}, Steam)
            .Blend(i > 0 ? .03f : 0);
    return p;
}
// Grandma's: cast iron and brass, with a fire in it, and nothing on it yet.
inline Piece IronRange() {
    Piece p;
    const Material iron = Plain(0x4F6068, .08f, .28f), dark = Plain(0x3F4C54, .06f, .3f);
    p.Add(S::Box, {0, .50f, -.31f}, {.41f, .33f, .28f}, iron, .04f);
    p.Add(S::Box, {0, .865f, -.31f}, {.46f, .030f, .32f}, dark, .020f);
    p.Add(S::Box, {0, 1.00f, -.05f}, {.43f, .11f, .030f}, iron, .030f);
    p.Add(S::Box, {0, 1.12f, -.10f}, {.46f, .020f, .09f}, dark, .015f);
    for (int d = -1; d <= 1; d += 2) {
        // Each leg swings out and then in again as it goes down, and thins from .034 to .022.
        for (float z : {-.10f, -.52f})
            Pipe(p, {{d * .33f, .20f, z}, {d * .41f, .12f, z - .02f}, {d * .37f, .03f, z - .05f}}, .034f, dark, .022f);
        p.Add(S::Rod, {d * .40f, .79f, -.60f}, {0, 0, -.08f}, Brass, .013f);
    }
    p.Add(S::Rod, {-.46f, .79f, -.685f}, {.92f, 0, 0}, Brass, .015f);
    p.Add(S::Box, {.13f, .47f, -.600f}, {.23f, .21f, .018f}, iron, .018f);  // the oven
    p.Add(S::Ring, {.13f, .47f, -.618f}, {.185f, .02f, .165f}, Brass, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {.13f, .50f, -.620f}, {.060f, .012f, .060f}, Cream, .006f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {.13f, .50f, -.634f}, {.026f, .026f, 0}, Dark, .005f);
    p.Add(S::Egg, {.33f, .47f, -.635f}, All(.024f), Brass);
    p.Add(S::Box, {-.265f, .55f, -.600f}, {.115f, .115f, .018f}, iron, .018f);  // the fire
    p.Add(S::Box, {-.265f, .55f, -.616f}, {.080f, .075f, .010f}, Glowing(0xFF7A22, 0xFFC860, 1.5f), .010f);
    // The bars are before the glow, at -.628 against its front of -.626, and from .475 to .625
    // they cover exactly its height.
    for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {-.265f + i * .040f, .475f, -.628f}, {0, .15f, 0}, dark, .008f);
    p.Add(S::Box, {-.265f, .33f, -.600f}, {.115f, .060f, .018f}, iron, .016f);
    p.Add(S::Egg, {-.265f, .33f, -.628f}, All(.020f), Brass);
    return p;
}
inline Piece IronStove() {
    Piece p = IronRange();
    // The iron top ends at .865 + .030 = .895, lower than on the other stove, so the pots have a
    // height of their own here.
    Put(p, PotOnStove(Metal(0xE9955F, .3f)), {-.19f, .895f, -.31f});
    // The comma lets Put finish first and then gives p as the result. As p isn't the whole
    // expression, it is copied on return and not moved.
    return Put(p, Kettle(Ceramic(0xF4EBDD)), {.21f, .895f, -.29f}, {0, .3f, 0}, .95f), p;
}
// Before there were fridges: oak, brass, and a block of ice behind the upper door.
inline Piece Icebox() {
    Piece p;
    p.Add(S::Box, {0, .86f, -.35f}, {.41f, .76f, .31f}, Oak, .03f);
    p.Add(S::Box, {0, 1.63f, -.36f}, {.46f, .030f, .36f}, Walnut, .022f);
    p.Add(S::Box, {0, .09f, -.35f}, {.43f, .045f, .33f}, Walnut, .020f);
    // Middle and half height of each door: the upper one goes from 1.11 to 1.56, the lower one
    // from .195 to 1.045. Panel, frame and hinges are worked out from these two numbers.
    const float doors[][2] = {{1.335f, .225f}, {.62f, .425f}};
    for (const auto& [y, high] : doors) {
        p.Add(S::Box, {0, y, -.675f}, {.36f, high, .022f}, Oak, .020f);
        p.Add(S::Box, {0, y, -.698f}, {.27f, high - .085f, .008f}, Wood(0xF0C58A, 0xCB9355), .008f);
        p.Add(S::Ring, {0, y, -.700f}, {.275f, .02f, high - .08f}, Walnut, .012f).Turn({Quarter, 0, 0});
        // The hinges keep .07 from the ends of a door of any height; on the upper one they are at
        // 1.18 and 1.49.
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Box, {-.31f, y + d * (high - .07f), -.705f}, {.065f, .020f, .008f}, Brass, .008f);
        p.Add(S::Box, {.315f, y, -.708f}, {.040f, .060f, .012f}, Brass, .012f);
        p.Add(S::Rod, {.32f, y + .015f, -.735f}, {-.10f, 0, 0}, Brass, .015f).Tip(.011f);
    }
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .34f, .03f, -.60f}, {.030f, .035f, .030f}, Walnut, .012f).Tip(.042f);
    p.Add(S::Disc, {-.14f, 1.73f, -.36f}, {.10f, .075f, .10f}, Ceramic(0x5C93D6), .03f).Tip(.14f);  // eggs in a bowl
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, {-.19f + .05f * i, 1.82f + .012f * (i & 1), -.38f + .03f * (i & 1)}, {.036f, .048f, .036f},
              Plain(i & 1 ? 0xFFF6E8 : 0xEBC39A, .03f));
    // The jar stands on the top board, which ends at 1.63 + .030 = 1.66.
    return Put(p, Jar(Plain(0xE9705A), Oak, .075f, .17f), {.18f, 1.66f, -.34f}), p;
}
// Copper below a board with jars. The rail is at the origin's height.
inline Piece CopperPans() {
    Piece p;
    const Material copper = Metal(0xEE9A62, .28f), tin = Metal(0xE6E2E0, .3f);
    p.Add(S::Box, {0, .46f, -.13f}, {.58f, .020f, .13f}, Oak, .014f);
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .50f, .44f, -.20f}, {d * .50f, .35f, -.12f}, {d * .50f, .27f, -.02f}}, .014f, Brass);
    p.Add(S::Rod, {-.56f, .36f, -.15f}, {1.12f, 0, 0}, Brass, .012f);
    const float pans[][2] = {{-.42f, .135f}, {-.13f, .115f}, {.12f, .095f}};  // where, and how large
    for (const auto& [x, radius] : pans) {
        p.Add(S::Rod, {x, .35f, -.155f}, {0, -.15f, 0}, Walnut, .014f).Tip(.017f);
        // Taking the radius off .19 puts the upper edge of each pan at .19, where the handle ends,
        // however large it is. The places in the table leave .04 between neighbours, so a larger
        // radius needs a new x as well.
        p.Add(S::Disc, {x, .19f - radius, -.135f}, {radius, .040f, radius}, copper, .020f).Turn({Quarter, 0, 0});
        p.Add(S::Ring, {x, .19f - radius, -.176f}, All(radius * .72f), copper, .008f).Turn({Quarter, 0, 0});
    }
    p.Add(S::Rod, {.32f, .36f, -.16f}, {0, -.30f, 0}, tin, .009f);  // a ladle and a whisk
    p.Add(S::Egg, {.32f, .03f, -.165f}, {.050f, .036f, .042f}, tin);
    p.Add(S::Rod, {.47f, .36f, -.16f}, {0, -.13f, 0}, Walnut, .013f);
    // The order of the turns matters: the first stands the wire up, the second swings it about the
    // upright axis by -.9, 0 or .9, so that the three cross like a whisk.
    for (int i = -1; i <= 1; ++i)
        p.Add(S::Ring, {.47f, .12f, -.16f}, {.022f + .020f * std::abs(i), .1f, .105f}, tin, .005f)
            .Turn({Quarter, 0, 0})
            .Turn({0, i * .9f, 0});
    // The board ends at .46 + .020 = .48, and all that stands on it is put at that height.
    Put(p, Jar(Plain(0xF3C56B), Oak, .070f, .17f), {-.40f, .48f, -.14f});
    Put(p, Jar(Plain(0xE9705A), Oak, .070f, .13f), {-.22f, .48f, -.14f});
    Put(p, Jar(Plain(0x8FBF7A), Oak, .070f, .20f), {-.04f, .48f, -.14f});
    return Put(p, LeafyPlant(Ceramic(0xF08A6E), Leafy(0xA8DC78, 0x4C9F55), .42f, 9, .06f), {.34f, .48f, -.14f}), p;
}
inline Piece GingerbreadHouse() {
    Piece p;
    const Material cake = Plain(0xC9803F, 0), icing = Plain(0xFFFBF4, .03f);
    p.Add(S::Disc, {0, .012f, 0}, {.26f, .012f, .20f}, Ceramic(0xF7F3EA), .010f);
    p.Add(S::Box, {0, .11f, 0}, {.135f, .095f, .105f}, cake, .008f);
    p.Add(S::Box, {0, .22f, 0}, {.080f, .060f, .100f}, cake, .008f);
    // Both halves of the house come from one loop. The roof's turn has the sign of -d, so the
    // slabs lean against each other at the ridge, at about 45 degrees.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .092f, .255f, 0}, {.140f, .014f, .135f}, icing, .012f).Turn({0, 0, d * -.78f});
        // Each step goes .042 outwards and .042 down, along the slope of the roof, and every
        // second drip is longer, .044 instead of .030.
        for (int i = 0; i < 4; ++i)  // what runs down from the roof
            p.Add(S::Rod, {d * (.045f + .042f * i), .290f - .042f * i, -.132f}, {0, -.030f - .014f * (i & 1), 0}, icing,
                  .013f);
        p.Add(S::Rod, {d * .135f, .03f, -.107f}, {0, .13f, 0}, icing, .010f);
        p.Add(S::Egg, {d * .088f, .115f, -.108f}, {.026f, .030f, .010f}, Plain(0xFFD45C, .05f, .2f));
        p.Add(S::Egg, {d * .19f, .045f, -.09f}, {.034f, .038f, .034f}, Plain(d < 0 ? 0x6FC07A : 0xF58FB0, .04f));
    }
    p.Add(S::Box, {0, .070f, -.108f}, {.032f, .055f, .010f}, Plain(0x8A4A28, 0), .010f);
    const uint32_t sweets[] = {0xE5443C, 0x5C9FE0, 0x6FC07A, 0xF8C24A, 0xC88AE0};
    // The middle sweet sits on the ridge at .325 and the others go down by .040 for .040 sideways,
    // like the roof.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {(i - 2) * .040f, .325f - .040f * std::abs(i - 2), -.140f}, All(.017f),
              Plain(sweets[i], .06f, .2f));
    p.Add(S::Box, {.075f, .345f, .03f}, {.022f, .050f, .022f}, cake, .004f);
    p.Add(S::Box, {.075f, .395f, .03f}, {.028f, .012f, .028f}, icing, .010f);
    return p;
}

// What hangs from the rail above a window, whose middle is the origin.
inline Piece Valance(uint32_t checks) {
    Piece p;
    // The cloth hangs from -.01 to -.27 below the origin. The parameter checks is the colour,
    // Checks with a capital is the pattern.
    p.Add(S::Box, {0, -.14f, 0}, {.98f, .13f, .014f}, Cloth(0xFFF7EA, checks, Checks, .6f), .012f).Wave(.022f, 6);
    return p;
}
inline Piece Awning(uint32_t stripe) {
    Piece p;
    for (int i = 0; i < 9; ++i) {
        const Material cloth = i & 1 ? Cloth(0xFFF7EA, 0xF6E9D2) : Cloth(stripe, stripe);
        // Nine strips .216 apart and .214 wide reach from -.971 to .971, about as wide as the
        // valance. The odd ones are .003 further forward, which sets the stripes off from each
        // other.
        const V at{(i - 4) * .216f, -.10f, -.003f * (i & 1)};
        p.Add(S::Box, at, {.107f, .10f, .012f}, cloth, .008f);
        // The disc has its middle on the lower edge at -.20. Its upper half disappears in the
        // cloth and the lower one hangs down to -.285 as a scallop.
        p.Add(S::Disc, at - V{0, .10f}, {.107f, .012f, .085f}, cloth, .008f).Turn({Quarter, 0, 0}).Blend(.002f);
    }
    return p;
}
inline Piece DryingHerbs() {  // lavender, garlic, chillies and sage, upside down
    Piece p;
    const Material string = Plain(0xC9A46A, 0);
    for (int i = 0; i < 9; ++i) {
        // The rest of a bundle is measured from its knot, so moving the knot takes herbs and ring
        // along. The string starts above it, at .015, and ends just below it.
        const V knot{(i - 4) * .218f, -.060f, -.02f};
        p.Add(S::Rod, {knot.x, .015f, -.01f}, {0, -.085f, -.01f}, string, .007f);
        // The remainder picks the plant: 0 is chillies, 1 lavender, 2 garlic and 3 sage. With nine
        // bundles there are chillies at both ends and in the middle.
        if (i % 4 == 2) {  // garlic
            for (int k = 0; k < 5; ++k)
                p.Add(S::Egg, knot + V{k & 1 ? .038f : -.038f, -.035f - .042f * k, -.01f}, {.042f, .046f, .040f},
                      Plain(k % 3 == 1 ? 0xF0DCE6 : 0xFFF8EC, .04f, .3f));
            // Garlic is a plait without stems, so it skips these and the ring around the knot.
            continue;
        }
        const bool isHot = i % 4 == 0, isBlue = i % 4 == 1;
        const Material stem = Plain(isHot ? 0x5FA050 : 0x7FA860, 0),
                       head = isHot ? Plain(0xE5443C, .07f, .2f) : Plain(isBlue ? 0x9A80DC : 0x9CC488, 0);
        for (int k = 0; k < 7; ++k) {
            // The seven stems fan out from -.066 to .066. The remainder runs 0, 3, 2, 1, 0, 3, 2,
            // so their lengths go .13, .19, .17, .15 and so on, and the lower edge is uneven.
            const float lean = (k - 3) * .022f, low = .13f + .02f * (k * 3 % 4);
            const V end = knot + V{lean * 1.2f, -low, -.012f * (k & 1)};
            // The stem starts .03 above the knot, and the same .03 is taken off again in its
            // direction, so it still ends at end.
            p.Add(S::Rod, knot + V{0, .03f}, end - knot - V{0, .03f}, stem, .007f);
            // The start and the length are parts of the way from knot to end. Chillies go from .25
            // to 1.05 of it, the others from .45 to 1.20, so the head covers the tip of the stem.
            // Chillies end in a finer point.
            p.Add(S::Rod, Mix(knot, end, isHot ? .25f : .45f), (end - knot) * (isHot ? .80f : .75f), head, .019f)
                .Tip(isHot ? .005f : .012f);
        }
        p.Add(S::Ring, knot, {.018f, .01f, .018f}, string, .008f);
    }
    return p;
}

}  // namespace rooms
