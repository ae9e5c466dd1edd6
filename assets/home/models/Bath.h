// Baths, and what stands beside them.
#pragma once

#include "home/models/Boxes.h"
#include "home/models/Fireplaces.h"
#include "home/models/Floorings.h"
#include "home/models/Garden.h"
#include "home/models/Sauna.h"
#include "home/models/Seats.h"
#include "home/models/Trinkets.h"

namespace rooms {

// Soap bubbles, all in one veil.
inline void Bubbles(Piece& p, V at, V spread, int count, float size) {
    // Multiples of these fractions, cut to what follows the point, scatter the bubbles evenly and
    // alike each time. x and z go half of spread to either side of at, but y goes only up, so at
    // is the middle of the veil's underside.
    for (int i = 0; i < count; ++i) {
        const V to{Fraction(i * .755f + .2f) - .5f, Fraction(i * .570f + .1f), Fraction(i * .618f) - .5f};
        // Between .45 and 1 times size, so size is the largest radius and not the mean.
        const float radius = size * (.45f + .55f * Fraction(i * .47f + .35f));
        p.Add(S::Egg, at + to * spread, All(radius), Glass(0xDDF3FF, .72f));
        // The glint sits up, left and to the front, .88 of the radius from the middle. With its
        // own .17 it reaches 1.05, so it just breaks through the skin and isn't shut up in the
        // bubble.
        p.Add(S::Egg, at + to * spread + V{-.35f, .40f, -.70f} * radius, All(radius * .17f),
              Glowing(0xFFFFFF, 0xFFFFFF, 1.3f));
    }
}
// A heap of foam: balls that melt together.
inline void Foam(Piece& p, V at, V spread, int count, float size) {
    Material white = Plain(0xFFFFFF, 0);
    white.colour = {1.10f, 1.12f, 1.16f};  // light comes back from within
    // Unlike in Bubbles, spread counts from the middle outwards here. The balls wind round by the
    // golden angle; the square root keeps them equally dense from the middle to the rim.
    for (int i = 0; i < count; ++i) {
        const float a = i * 2.39996f, out = std::sqrt((i + .5f) / count);
        // Three factors: the size asked for, a scatter from .7 to 1.2, and a shrinking from 1.15
        // in the middle to .8 at the rim. As the middle is lifted as well, the heap comes out
        // domed.
        const float radius = size * (.7f + .5f * Fraction(i * .618f)) * (1.15f - .35f * out);
        // The first ball has no foam before it to melt into, so its blend is 0; the others melt by
        // about a third of size.
        p.Add(S::Egg, at + V{std::cos(a) * out, (1 - out) * .8f, std::sin(a) * out} * spread, All(radius), white)
            .Blend(i > 0 ? size * .35f : 0);
    }
}
inline void Taps(Piece& p, float x, float edge, const Material& metal) {  // behind a tub
    // All heights count from edge, so the taps follow the tub: for an edge of .64 the pipe climbs
    // to 1.02 and its mouth comes down to .94. It rises at z .52, behind the tub, and bends
    // forward over the rim.
    Pipe(p,
         {{x, .02f, .52f},
          {x, edge + .16f, .52f},
          {x, edge + .34f, .50f},
          {x, edge + .38f, .42f},
          {x, edge + .30f, .36f}},
         .024f, metal);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {x, edge + .22f, .52f}, {d * .15f, 0, 0}, metal, .016f);
        p.Add(S::Disc, {x + d * .16f, edge + .25f, .52f}, {.045f, .014f, .045f}, metal, .012f);
    }
}
// A tub on four feet, its ends higher than its middle, with a towel over its edge and a tray for tea.
inline Piece Bathtub(const Material& enamel, const Material& metal, const Material& towel) {
    Piece p;
    // rise is shared by the shape that cuts the tub open and by the ring on its rim. If only one
    // of them bent by it, the rim would leave the edge at both ends.
    constexpr float rise = .14f, edge = .64f;
    const Material white = Ceramic(0xFFFDF8);
    // The enamel body is twice as high as needed, from .14 to 1.14, so that its sides still stand
    // steep where the next shape cuts it off at edge.
    p.Add(S::Box, {0, edge, 0}, {.94f, .50f, .43f}, enamel, .38f);
    // The underside of this big box lies exactly at edge, for its middle is 1 higher and its half
    // height is 1. Carved out, it takes away what is above the rim; the bend leaves the ends
    // standing higher.
    p.Add(S::Box, {0, edge + 1, 0}, {1.5f, 1, 1}, white, .01f).Bend(rise).Carve();
    // The hollow is .07 smaller than the body all round and ends at .24, which leaves a floor of
    // .10. Foam, taps and tray have to come after the carving, or they would be cut away with it.
    p.Add(S::Box, {0, edge + .02f, 0}, {.87f, .42f, .36f}, white, .33f).Carve(.01f);
    p.Add(S::Ring, {0, edge, 0}, {.93f, .40f, .42f}, white, .036f).Bend(rise);
    for (int x = -1; x <= 1; x += 2)
        for (int z = -1; z <= 1; z += 2) {
            // Each leg runs down and outwards from under the tub into a ball, whose middle is as
            // high as its radius, .058, so that it rests on the floor.
            p.Add(S::Rod, {x * .58f, .26f, z * .22f}, {x * .12f, -.15f, z * .08f}, metal, .062f).Tip(.034f);
            p.Add(S::Egg, {x * .72f, .058f, z * .32f}, {.066f, .058f, .066f}, metal).Blend(.03f);
        }
    Foam(p, {-.44f, .66f, .02f}, {.34f, .12f, .26f}, 10, .14f);
    Foam(p, {.42f, .68f, .03f}, {.38f, .26f, .25f}, 13, .15f);
    Foam(p, {-.90f, .040f, -.50f}, {.15f, .06f, .07f}, 7, .06f);  // what has escaped
    Foam(p, {-.56f, .022f, -.70f}, {.05f, .02f, .04f}, 4, .036f);
    Taps(p, .08f, edge, metal);
    // The tray's underside, .679, lies on the rim, whose top is at .676 in the middle of the tub.
    // Its upper side is at .711, and that is why the mug stands at .71.
    p.Add(S::Box, {-.30f, .695f, -.02f}, {.13f, .016f, .50f}, Oak, .014f);
    Put(p, Mug(Ceramic(0xF6C35C), Plain(0x9A5A2C, .05f, .1f)), {-.30f, .71f, -.30f}, {0, .4f, 0}, 1.05f);
    // The hanging part keeps its back at -.459, just clear of the rim, which ends at -.456. The
    // next box is the part over the edge, and its blend rounds the fold.
    p.Add(S::Box, {.46f, .52f, -.475f}, {.17f, .19f, .016f}, towel, .015f);
    p.Add(S::Box, {.46f, .705f, -.42f}, {.17f, .016f, .065f}, towel, .015f).Blend(.05f);
    // Nine threads from x .30 to .62, within the towel's .29 to .63. They start at .33, its lower
    // hem, so a towel of another length needs another start here.
    for (int i = 0; i < 9; ++i) p.Add(S::Rod, {.30f + i * .04f, .33f, -.475f}, {0, -.05f, 0}, towel, .012f).Tip(.009f);
    Bubbles(p, {.05f, .96f, 0}, {1.4f, .36f, .3f}, 10, .075f);
    return p;
}
// A corner with a tray, a rain of its own, and a curtain that is half open.
inline Piece Shower(const Material& metal, const Material& curtain) {
    Piece p;
    const Material white = Ceramic(0xFFFDF8);
    p.Add(S::Box, {0, .07f, -.46f}, {.50f, .07f, .43f}, white, .035f);
    // Hollows the tray from .08 upwards and leaves a border of .06 all round, which keeps the
    // water in.
    p.Add(S::Box, {0, .13f, -.46f}, {.44f, .05f, .37f}, white, .03f).Carve(.01f);
    Pipe(p,
         {{.08f, .95f, -.06f}, {.08f, 1.85f, -.06f}, {.08f, 2.02f, -.10f}, {.08f, 2.06f, -.26f}, {.08f, 2.0f, -.42f}},
         .026f, metal);
    p.Add(S::Disc, {.08f, 1.94f, -.46f}, {.24f, .032f, .24f}, metal, .020f).Tip(.11f);
    p.Add(S::Box, {.08f, .98f, -.06f}, {.16f, .035f, .035f}, metal, .03f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {.08f + d * .17f, .98f, -.075f}, {.045f, .03f, .045f}, metal, .014f).Turn({Quarter, 0, 0});
    // The hose starts at the mixer, sags to .62 and climbs to 1.28; the next rod begins at just
    // that last point, so the two must move together.
    Pipe(p, {{.12f, .94f, -.07f}, {.22f, .62f, -.12f}, {.36f, .72f, -.10f}, {.33f, 1.28f, -.08f}}, .011f, metal);
    p.Add(S::Rod, {.33f, 1.28f, -.08f}, {0, .14f, -.05f}, metal, .020f);
    p.Add(S::Disc, {.33f, 1.45f, -.15f}, {.060f, .024f, .060f}, metal, .012f).Turn({Quarter - .5f, 0, 0});
    // The rail has the tray's own half sizes, .50 and .43, and the same middle, so the curtain
    // hangs above the tray's border.
    p.Add(S::Ring, {0, 2.24f, -.46f}, {.50f, .14f, .43f}, metal, .017f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {d * .36f, 2.24f, -.04f}, {0, 0, .05f}, metal, .014f);
    // Two pieces meet in the front left corner: this one covers the front from -.50 to -.08, the
    // next one the side. Both hang from 2.21 down to .17, between the rail and the tray, and leave
    // the right of the front open.
    p.Add(S::Box, {-.29f, 1.19f, -.89f}, {.21f, 1.02f, .014f}, curtain, .010f).Wave(.032f, 9);
    p.Add(S::Box, {-.50f, 1.19f, -.52f}, {.34f, 1.02f, .014f}, curtain, .010f).Turn({0, Quarter, 0}).Wave(.028f, 9);
    for (int i = 0; i < 5; ++i)
        p.Add(S::Ring, {-.47f + i * .09f, 2.225f, -.89f}, All(.030f), metal, .007f).Turn({0, 0, Quarter});
    return p;
}
// A rolled towel that stands on its end.
inline Piece TowelRoll(uint32_t colour, float radius, float height) {
    Piece p;
    // Draws the coil on the end. The distance from the middle counts turns of .036 each, and the
    // angle adds one more turn on the way round, so the bands join into a spiral. Where atan2
    // jumps, it jumps by one whole band.
    const Material end = Patterned(colour, 0xC9A88E, [](V s, V) {
        return .8f * Band(Length(s.x, s.y) / .036f + std::atan2(s.y, s.x) / 6.2832f, .22f);
    });
    p.Add(S::Disc, {0, height / 2, 0}, {radius, height / 2, radius}, Cloth(colour, colour), .025f);
    // A little narrower than the roll and .006 higher, so the spiral lies on top and the cloth's
    // rounded edge stays visible. The origin is under the roll, so callers give the height of its
    // foot.
    p.Add(S::Disc, {0, height, 0}, {radius * .9f, .006f, radius * .9f}, end, .004f);
    return p;
}
// The basket with what the bathroom needs.
inline Piece TowelBasket(const Material& wicker) {
    Piece p = Basket(wicker, Linen);
    const uint32_t colours[] = {0xFFF6E8, 0xF28E78, 0xF8CB6A, 0x8CC9C4};
    // A step of 1.57 is a quarter turn, so the four stand round the basket's middle. Each second
    // one is .04 higher, and the tilt is taken from the same angle as the place.
    for (int i = 0; i < 4; ++i)
        Put(p, TowelRoll(colours[i], .105f, .40f),
            {.125f * std::cos(i * 1.57f + .6f), .14f + .04f * (i & 1), .125f * std::sin(i * 1.57f + .6f)},
            {-.10f * std::sin(i * 1.57f + .6f), 0, -.10f * std::cos(i * 1.57f + .6f)});
    return p;
}
// What waits for washing day, in a bag between two trestles.
inline Piece LinenBag(const Material& cloth) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        // The two legs of a trestle cross: one goes from x -.22 to .25, the other from .22 to
        // -.25. Both end at y .54, where the bars of the next line lie across them and join the
        // trestles.
        for (int k = -1; k <= 1; k += 2) p.Add(S::Rod, {k * -.22f, .02f, d * .20f}, {k * .47f, .52f, 0}, Oak, .020f);
        p.Add(S::Rod, {d * .25f, .54f, -.23f}, {0, 0, .46f}, Oak, .022f);
    }
    p.Add(S::Box, {0, .30f, 0}, {.215f, .235f, .185f}, cloth, .10f).Puff(.03f);
    // Carved out of the top, this leaves an opening with a pale lining down to .45. The rolls come
    // later, so that the cut doesn't touch them.
    p.Add(S::Disc, {0, .52f, 0}, {.16f, .07f, .14f}, Cream, .03f).Carve(.02f);
    const uint32_t colours[] = {0xFFF6E8, 0xF28E78, 0xF8CB6A};
    // i - 1 is -1, 0 and 1: the outer two rolls lean apart and the middle one doesn't lean
    // sideways. The middle one also stands .05 nearer to the front.
    for (int i = 0; i < 3; ++i)
        Put(p, TowelRoll(colours[i], .085f, .30f), {-.11f + .11f * i, .36f, .02f - .05f * (i & 1)},
            {.10f * (i - 1), 0, -.22f * (i - 1)});
    return p;
}
// The sea has left it. It holds what is soft, and once held a pearl.
inline Piece ShellBasket(const Material& shell) {
    Piece p;
    const Material pale = Plain(0xFFF1EA, .10f, .2f);
    const auto fan = [&](V hinge, float high, float lean, float thick) {  // ribs that spread and melt together
        for (int i = -4; i <= 4; ++i) {
            // Nine ribs up to 1.08 to either side. The outer ones are shorter: at i = 4 the factor
            // is 1 - .012 * 16 = .808, so .50 becomes .40 and the top edge is an arch.
            const float a = i * .27f, far = high * (1 - .012f * i * i);
            // The sines and cosines share out the length far between the three directions, so lean
            // tips the fan backwards without making a rib longer. Tip makes the ribs thicker
            // outwards, as on a scallop.
            p.Add(S::Rod, hinge + V{std::sin(a) * .05f, 0, 0},
                  {std::sin(a) * far, std::cos(a) * far * std::cos(lean), std::cos(a) * far * std::sin(lean)}, shell,
                  .040f)
                .Tip(thick)
                .Blend(i > -4 ? .030f : 0);
        }
    };
    fan({0, .12f, .16f}, .50f, .20f, .088f);
    p.Add(S::Egg, {0, .18f, -.04f}, {.35f, .20f, .28f}, shell);
    // Eleven ribs fan round the front of the bowl, a from -1.5 to 1.5. They melt into the egg, so
    // it has to come before them, and the carving after them.
    for (int i = -5; i <= 5; ++i) {
        const float a = i * .30f;
        p.Add(S::Rod, {std::sin(a) * .16f, .045f, -.04f - std::cos(a) * .12f},
              {std::sin(a) * .17f, .225f, std::cos(a) * -.145f}, shell, .045f)
            .Tip(.060f)
            .Blend(.035f);
    }
    p.Add(S::Egg, {0, .38f, -.04f}, {.30f, .20f, .235f}, pale).Carve(.02f);
    // Its top is at .01 and it reaches below everything, so it cuts the round underside flat and
    // the shell can stand.
    p.Add(S::Box, {0, -.08f, 0}, {.5f, .09f, .5f}, shell, .01f).Carve(.01f);
    const uint32_t colours[] = {0xFFF6E8, 0x8CC9C4, 0xF8CB6A};
    for (int i = 0; i < 3; ++i)
        Put(p, TowelRoll(colours[i], .095f, .34f), {-.17f + .16f * i, .24f, .02f}, {-.12f, 0, -.16f * (i - 1)});
    p.Add(S::Egg, {.05f, .30f, -.19f}, All(.060f), Plain(0xFFF8F2, .12f, .12f));
    return p;
}
// A washstand with a bowl, from before anybody came.
inline Piece Washstand(const Material& paint, const Material& top, const Material& metal) {
    Piece p;
    const Material white = Ceramic(0xFFFDF8);
    p.Add(S::Box, {0, .50f, -.27f}, {.62f, .34f, .24f}, paint, .03f);
    p.Add(S::Box, {0, .865f, -.28f}, {.67f, .030f, .28f}, top, .020f);
    // The two doors are .275 to each side of .30, so a gap of .05 stays between them; the knobs at
    // .07 sit beside that gap.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .30f, .49f, -.515f}, {.275f, .29f, .014f}, paint, .012f);
        // A ring laid upright against the door makes its raised frame: the door's face is at
        // -.529, the middle of the ring at -.530, so half of its thickness stands out.
        p.Add(S::Ring, {d * .30f, .49f, -.530f}, {.205f, .02f, .22f}, paint, .012f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {d * .07f, .56f, -.545f}, All(.022f), metal);
        p.Add(S::Disc, {d * .54f, .08f, -.46f}, {.024f, .09f, .024f}, top, .008f).Tip(.038f);
    }
    p.Add(S::Disc, {-.18f, .965f, -.30f}, {.16f, .075f, .16f}, white, .03f).Tip(.25f);
    // The hollow is narrower than the bowl at both ends and starts .04 above its underside. It
    // reaches higher than the bowl's rim at 1.04, so that no lid is left.
    p.Add(S::Disc, {-.18f, 1.00f, -.30f}, {.13f, .07f, .13f}, white, .03f).Tip(.225f).Carve(.01f);
    // The tap comes up behind the bowl, and its mouth at 1.14 ends over the bowl, .10 above the
    // rim.
    Pipe(p,
         {{-.18f, .88f, -.05f},
          {-.18f, 1.13f, -.05f},
          {-.18f, 1.19f, -.09f},
          {-.18f, 1.19f, -.17f},
          {-.18f, 1.14f, -.20f}},
         .018f, metal);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {-.18f + d * .11f, .88f, -.06f}, {0, .09f, 0}, metal, .014f);
        p.Add(S::Egg, {-.18f + d * .11f, .985f, -.06f}, {.034f, .018f, .034f}, metal);
    }
    p.Add(S::Disc, {-.53f, .955f, -.22f}, {.055f, .065f, .055f}, Ceramic(0x8CC9D8), .016f);
    for (int d = -1; d <= 1; d += 2) {  // toothbrushes
        // Both brushes start in the middle of the cup and lean apart. The heads of the next line
        // sit at the upper ends, .055 aside and .20 up, so they follow only if both lines change.
        p.Add(S::Rod, {-.53f, .96f, -.22f}, {d * .055f, .20f, 0}, Plain(d < 0 ? 0xF28468 : 0x6FB07A), .010f);
        p.Add(S::Box, {-.53f + d * .058f, 1.175f, -.232f}, {.013f, .028f, .016f}, Cream, .005f);
    }
    return p;
}
inline Piece Soap() {  // on a dish
    Piece p;
    const Material pink = Plain(0xF58CA6, .05f, .2f);
    p.Add(S::Disc, {0, .028f, 0}, {.11f, .026f, .075f}, Ceramic(0x8CC9D8), .02f).Tip(.17f);
    p.Add(S::Box, {0, .085f, 0}, {.125f, .040f, .080f}, pink, .035f).Puff(.012f);
    // Raised from the soap's upper side at .125, like a stamp pressed into it.
    p.Add(S::Ring, {0, .128f, 0}, {.075f, .035f, .038f}, pink, .007f);
    Foam(p, {.09f, .125f, .02f}, {.05f, .02f, .04f}, 6, .032f);
    Bubbles(p, {-.03f, .17f, 0}, {.22f, .13f, .1f}, 4, .032f);
    return p;
}
inline Piece Sponge() {
    Piece p;
    const Material yellow = Plain(0xFBCB45, 0);
    p.Add(S::Box, {0, .075f, 0}, {.155f, .070f, .10f}, yellow, .045f).Puff(.01f);
    for (int i = 0; i < 15; ++i) {
        // u stays within .85 and v within .75 to either side, so that no hole falls on the rounded
        // edges of the sponge.
        const float u = Fraction(i * .755f + .1f) * 1.7f - .85f, v = Fraction(i * .570f + .25f) * 1.5f - .75f;
        // Odd holes go into the front, even ones into the top. Their middles lie close to the
        // surface, so each cuts a shallow dent, and the darker colour shows inside it.
        p.Add(S::Egg, i & 1 ? V{u * .15f, .07f + v * .06f, -.108f} : V{u * .15f, .152f, v * .09f},
              All(.012f + .009f * Fraction(i * .77f)), Plain(0xDE9A22, 0))
            .Carve(.006f);
    }
    Foam(p, {-.06f, .155f, .01f}, {.07f, .03f, .05f}, 7, .036f);
    Bubbles(p, {.06f, .20f, 0}, {.16f, .12f, .1f}, 4, .030f);
    return p;
}
inline Piece Lotion() {
    Piece p;
    const Material glaze = Ceramic(0x9C8FDB), cap = Ceramic(0xFFF3DC);
    p.Add(S::Disc, {0, .13f, 0}, {.095f, .13f, .095f}, glaze, .035f);
    // The label is a disc round the whole bottle, only .0015 wider than the glaze. At the same
    // radius the two surfaces would fight over which is seen.
    p.Add(S::Disc, {0, .125f, 0}, {.0965f, .055f, .0965f}, Cream, .004f);
    p.Add(S::Egg, {0, .125f, -.096f}, {.030f, .030f, .006f}, Plain(0xF58CA6, 0));
    p.Add(S::Disc, {0, .275f, 0}, {.045f, .025f, .045f}, cap, .012f);
    p.Add(S::Rod, {0, .29f, 0}, {0, .06f, 0}, cap, .014f);
    // Spout and nozzle belong together: the turn of .35 swings the left end forward, and the
    // nozzle of the next line hangs there.
    p.Add(S::Box, {-.03f, .36f, -.01f}, {.075f, .017f, .028f}, cap, .015f).Turn({0, .35f, 0});
    p.Add(S::Rod, {-.09f, .36f, -.03f}, {-.015f, -.03f, -.005f}, cap, .012f);
    return p;
}
// A basin of water on the floor, for whom the tub is too large.
inline Piece Basin(const Material& enamel, const Material& rim) {
    Piece p;
    p.Add(S::Disc, {0, .10f, 0}, {.30f, .10f, .30f}, enamel, .03f).Tip(.38f);
    // It flares like the outside but stays narrower at the top, .37 to .38, and starts at .06,
    // which is the thickness of the floor.
    p.Add(S::Disc, {0, .16f, 0}, {.30f, .10f, .30f}, enamel, .02f).Tip(.37f).Carve(.01f);
    p.Add(S::Ring, {0, .20f, 0}, All(.385f), rim, .018f);
    // The water's edge is hidden in the wall: at .145 the inside is about .33 wide and the outside
    // .358, and .345 lies between. Ripples .11 apart spread from a point a little off the middle.
    p.Add(S::Disc, {0, .145f, 0}, {.345f, .008f, .345f},
          Patterned(
              0x9AD8EE, 0xD6F2FA, [](V s, V) { return .8f * Band(Length(s.x - .03f, s.y) / .11f, .18f); }, 1, .08f),
          .004f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Ring, {d * .41f, .165f, 0}, {.035f, .03f, .055f}, rim, .013f).Turn({0, 0, d * .4f});
    return p;
}
// Staves and hoops, warm to the touch.
inline Piece WoodenTub() {
    Piece p;
    const Material wood = Patterned(0xE6B275, 0xB37C46, Staves, 1.15f, .04f), water = Plain(0xA9DCEB, .10f, .08f);
    p.Add(S::Disc, {0, .33f, 0}, {.86f, .33f, .42f}, wood, .02f).Tip(.95f);
    p.Add(S::Disc, {0, .60f, 0}, {.83f, .22f, .39f}, wood, .02f).Tip(.88f).Carve(.01f);
    // The hoops follow the flare of the staves, which widen from .86 to .95 over a height of .66,
    // or .136 for each 1 of y. They start .012 wider, so at y .50 a hoop measures .94 round staves
    // of .928.
    for (float y : {.12f, .50f}) p.Add(S::Disc, {0, y, 0}, {.872f + .136f * y, .024f, .426f + .066f * y}, Brass, .008f);
    p.Add(S::Disc, {0, .59f, 0}, {.85f, .010f, .405f}, water, .004f);
    const V fruit[] = {{-.62f, 0, -.10f}, {-.42f, 0, -.22f}, {-.36f, 0, .04f}, {-.56f, 0, .16f}, {-.14f, 0, -.20f}};
    for (const V& at : fruit) {  // lemons and oranges warm themselves, too
        // The place decides the kind: of the five, only those at z -.22 and -.20 are lemons.
        // Moving a fruit across -.15 changes it into the other.
        const bool isLemon = at.z < -.15f;
        p.Add(S::Egg, at + V{0, .615f}, {.062f, .052f, .055f}, Plain(isLemon ? 0xFFD53E : 0xFF9A2E, .05f, .25f));
        p.Add(S::Egg, at + V{.010f, .668f}, {.012f, .006f, .012f}, Plain(0x5FA04C));
    }
    const Material cane = Wood(0xB9C46A, 0x8A9A44);
    p.Add(S::Rod, {-.66f, .02f, .52f}, {0, 1.06f, 0}, cane, .042f);
    // The slanting cane crosses the upright one and ends near -.43, .89, .20. The water starts at
    // that mouth and falls .30, to .575, just under the surface at .59.
    p.Add(S::Rod, {-.70f, .96f, .56f}, {.27f, -.07f, -.36f}, cane, .036f);
    for (float y : {.36f, .70f, 1.06f}) p.Add(S::Ring, {-.66f, y, .52f}, All(.040f), cane, .010f);
    p.Add(S::Rod, {-.425f, .875f, .185f}, {.012f, -.30f, -.02f}, Plain(0xC8F1F8, .06f, .1f), .026f).Tip(.034f);
    // Two columns of steam, .44 apart. Each starts with a blend of 0, so it melts together within
    // itself but not with the one before; the balls grow wider as they rise.
    for (int k = 0; k < 2; ++k)
        for (int i = 0; i < 7; ++i)
            p.Add(S::Egg, {-.10f - .44f * k + .035f * std::sin(i * 1.1f + k), .70f + .075f * i, -.04f},
                  {.036f + .007f * i, .075f, .036f + .007f * i}, Steam)
                .Blend(i > 0 ? .06f : 0);
    Foam(p, {.46f, .57f, .03f}, {.36f, .24f, .23f}, 12, .14f);
    for (int d = -1; d <= 1; d += 2) {  // to get in
        // The legs are as high as twice their half height, .20, and the board above begins at
        // .193, so they reach into it.
        const V at{-.42f + d * .24f, .10f, -.66f};
        p.Add(S::Box, at, {.022f, .10f, .13f}, Oak, .012f);
    }
    p.Add(S::Box, {-.42f, .215f, -.66f}, {.30f, .022f, .16f}, Oak, .016f);
    const Material towel = Cloth(0x5FA0A8, 0xFFF6E8, Stripes, .25f);
    p.Add(S::Box, {.42f, .52f, -.455f}, {.16f, .17f, .016f}, towel, .015f);
    p.Add(S::Box, {.42f, .69f, -.405f}, {.16f, .016f, .065f}, towel, .015f).Blend(.05f);
    p.Add(S::Rod, {.02f, .70f, -.30f}, {.30f, .10f, .10f}, Oak, .020f);  // a brush on the edge
    p.Add(S::Egg, {-.03f, .685f, -.32f}, {.085f, .034f, .055f}, Cream).Turn({0, .3f, .25f});
    Bubbles(p, {.46f, .92f, 0}, {.7f, .30f, .3f}, 5, .07f);
    return p;
}
// A watering can, a screen of reed, and a warm day.
inline Piece GardenShower() {
    Piece p;
    // The pattern uses only the height, so each reed has its joints at the same distance, one
    // every .24.
    const Material reed = Patterned(
        0xE9C98A, 0xB98F4C, [](V s, V) { return Line(s.y / .24f, .07f); }, 1, .03f);
    const Material water = Plain(0xBFE9F6, .08f, .08f);
    // Slats .10 wide at steps of .125 leave gaps of .025 for the water. They begin at .033 and
    // rest on the two runners, whose tops are at .040.
    for (int i = 0; i < 7; ++i) p.Add(S::Box, {0, .055f, -.10f - .125f * i}, {.50f, .022f, .050f}, Oak, .014f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .38f, .020f, -.47f}, {.035f, .020f, .43f}, Walnut, .008f);
    p.Add(S::Rod, {.45f, .06f, -.10f}, {0, 2.06f, 0}, Oak, .036f);
    p.Add(S::Rod, {.47f, 2.06f, -.10f}, {-.38f, .02f, -.34f}, Oak, .030f);
    // The brace goes from the pole up to the arm and meets it about halfway, near x .27. If the
    // arm moves, this end has to move, too.
    p.Add(S::Rod, {.45f, 1.72f, -.11f}, {-.18f, .32f, -.15f}, Oak, .022f);
    // Half a turn about the upright axis makes the can look the other way, and the tilt of .70
    // pours. The drops below are placed by hand under its rose and don't follow the can.
    Put(p, WateringCan(Plain(0xE9705A, .06f, .22f)), {.33f, 1.86f, -.42f}, {0, 3.1416f, -.70f}, 1.15f);
    for (int i = 0; i < 20; ++i)
        p.Add(S::Egg, {-.15f + .17f * Fraction(i * .618f), 1.70f - .080f * i, -.40f - .14f * Fraction(i * .755f)},
              {.012f, .032f, .012f}, water);
    p.Add(S::Rod, {-.52f, .05f, -.06f}, {0, 1.50f, 0}, Walnut, .022f);
    p.Add(S::Rod, {-.52f, .05f, -.88f}, {0, 1.50f, 0}, Walnut, .022f);
    // The side of the screen. Its reeds start at .12 and end unevenly, the sine changing their
    // length by up to .03; the next loop closes the front between two posts in the same way.
    for (int i = 0; i < 15; ++i)
        p.Add(S::Rod, {-.52f, .12f, -.11f - .052f * i}, {0, 1.34f + .03f * std::sin(i * 2.3f), 0}, reed, .024f);
    for (int i = 0; i < 7; ++i)
        p.Add(S::Rod, {-.47f + .052f * i, .12f, -.89f}, {0, 1.34f + .03f * std::sin(i * 2.9f), 0}, reed, .024f);
    p.Add(S::Rod, {-.15f, .05f, -.89f}, {0, 1.50f, 0}, Walnut, .022f);
    const Material towel = Cloth(0xFFF6E8, 0xF28468, Stripes, .3f);
    p.Add(S::Box, {-.32f, 1.20f, -.925f}, {.12f, .28f, .014f}, towel, .012f).Wave(.012f, 7);
    return p;
}
inline Piece Candles() {
    Piece p;
    p.Add(S::Disc, {0, .014f, 0}, {.20f, .014f, .11f}, Walnut, .010f);
    const float wax[][3] = {{-.105f, .13f, 0}, {.02f, .21f, .02f}, {.12f, .09f, -.02f}};
    const uint32_t colours[] = {0xF6A9B4, 0xFFF3DC, 0x9AD0C4};
    for (int i = 0; i < 3; ++i) {
        // Each row holds x, height and z, and the names refer to the array without copying it. All
        // heights start at .028, the top of the tray, and wick, flame and glow count from there,
        // so a candle can be made taller by one number.
        const auto& [x, high, z] = wax[i];
        p.Add(S::Disc, {x, .028f + high / 2, z}, {.052f, high / 2, .052f}, Ceramic(colours[i]), .014f);
        p.Add(S::Rod, {x, .028f + high, z}, {0, .018f, 0}, Dark, .004f);
        Flame(p, {x, .040f + high, z}, .085f, .08f, 0xFFF1B8, 0xFFB347, 1.9f);
        p.Add(S::Egg, {x, .075f + high, z}, All(.13f), Halo(0xFFB866, .35f));
    }
    p.Add(S::Egg, {-.02f, .040f, -.075f}, {.028f, .014f, .020f}, Plain(0xB9B4BC));
    return p;
}
inline Piece TowelStack() {  // on a stool; the topmost one has become a swan
    // One declaration, two pieces: the stool that will be returned, and an empty one for the swan.
    // The swan is built round its own origin, so that it can be turned and enlarged as a whole at
    // the end.
    Piece p = Stool(Oak, Cloth(0xF8CB6A, 0xE9B048)), swan;
    const Material cloth = Cloth(0xFFFDF6, 0xF0E6D6);
    Put(p, FoldedTowels({0x8CC9C4, 0xF28E78, 0xF8CB6A}), {0, .57f, 0}, {0, .2f, 0}, 1.05f);
    swan.Add(S::Egg, {.03f, .075f, 0}, {.165f, .080f, .115f}, cloth);
    swan.Add(S::Rod, {.12f, .09f, 0}, {.10f, .085f, 0}, cloth, .055f).Tip(.012f).Blend(.03f);
    // Two feathers for each wing; the second is further back, higher and closer to the body, so
    // they overlap like shingles.
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 2; ++i)
            swan.Add(S::Egg, {.045f + .035f * i, .105f + .020f * i, d * (.088f - .016f * i)}, {.125f, .052f, .026f},
                     cloth)
                .Turn({d * -.25f, 0, .30f});
    // The neck swings back and forth in an S and ends pointing forwards and a little down. It
    // thins from .044 to .024, so its end serves as the head.
    Pipe(swan, {{-.09f, .09f, 0}, {-.165f, .17f, 0}, {-.135f, .275f, 0}, {-.155f, .335f, 0}, {-.215f, .315f, 0}}, .044f,
         cloth, .024f);
    return Put(p, swan, {0, .765f, 0}, {0, .35f, 0}, 1.05f), p;
}
// Little flowers on china.
inline float Posies(V s, V) {
    // Field gives the place within a flower's own cell, and its z is used as an angle that turns
    // the flower.
    const V f = Field(s.x, s.y, .21f);
    // The cosine of five times the angle makes five petals: their edge swings between .095 and
    // .205 from the middle.
    const float a = std::atan2(f.y, f.x) + f.z, r = Length(f.x, f.y), petal = .15f + .055f * std::cos(5 * a);
    // The larger bound comes first, so the value is 1 inside the petals and 0 outside. The second
    // factor takes it down to .15 in the heart, where the glaze shows through again.
    return Smooth(petal + .02f, petal - .02f, r) * (1 - .85f * Smooth(.065f, .045f, r));
}
// A cup for somebody very tired, with foam on top; the soap comes in lumps.
inline Piece TeacupTub(uint32_t glaze, const Material& gold) {
    Piece p;
    constexpr float edge = .66f;
    const Material white = Ceramic(0xFFFDF8);
    Material china = Patterned(glaze, 0xFFFBF6, Posies, 1, .05f);
    china.rough = .12f;
    p.Add(S::Disc, {0, .035f, 0}, {.66f, .035f, .36f}, white, .02f).Tip(.97f);
    p.Add(S::Disc, {0, .066f, 0}, {.955f, .012f, .515f}, Ceramic(glaze), .008f);
    p.Add(S::Disc, {0, .11f, 0}, {.42f, .05f, .24f}, white, .02f);
    // As with the bathtub, the body is twice too high, from .12 to 1.20, and is cut off at edge by
    // the box after it. Without a bend the rim stays level, as on a cup.
    p.Add(S::Box, {0, edge, 0}, {.84f, .54f, .44f}, china, .42f);
    p.Add(S::Box, {0, edge + 1, 0}, {1.5f, 1, 1}, white, .01f).Carve();
    p.Add(S::Box, {0, edge + .02f, 0}, {.79f, .46f, .39f}, white, .37f).Carve(.01f);
    p.Add(S::Ring, {0, edge, 0}, {.815f, .40f, .415f}, gold, .026f);
    // Both ends of the handle lie inside the wall, at .76 and .68 where the cup is up to .84 wide,
    // so no open end shows.
    Pipe(p, {{.76f, .54f, 0}, {.98f, .60f, 0}, {1.10f, .50f, 0}, {1.06f, .34f, 0}, {.90f, .25f, 0}, {.68f, .26f, 0}},
         .050f, Ceramic(glaze), .040f);
    Foam(p, {-.36f, edge + .02f, .02f}, {.34f, .14f, .24f}, 10, .14f);
    Foam(p, {.36f, edge + .03f, .02f}, {.34f, .24f, .24f}, 12, .15f);
    Taps(p, .06f, edge, gold);
    // The string starts inside the cup and crosses the rim; the next rod hangs down the outside to
    // .49, where the label's upper edge is. The label follows edge, too, so they stay tied.
    p.Add(S::Rod, {-.26f, edge + .02f, -.40f}, {0, .02f, -.045f}, Cream, .006f);  // of the bag
    p.Add(S::Rod, {-.26f, edge + .03f, -.447f}, {-.03f, -.20f, -.012f}, Cream, .006f);
    p.Add(S::Box, {-.30f, edge - .27f, -.462f}, {.085f, .105f, .006f}, Cream, .005f).Turn({0, 0, -.12f});
    // Two eggs tilted against each other make a heart. The extra -.12 is the label's own tilt, and
    // the second egg melts into the first.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {-.30f + d * .024f, edge - .255f, -.470f}, {.027f, .043f, .006f}, Plain(0xE9606E, 0))
            .Turn({0, 0, d * -.62f - .12f})
            .Blend(d > 0 ? .004f : 0);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Box, {.50f + .105f * i, i == 2 ? .125f : .13f, -.36f + .05f * i}, All(.046f), Ceramic(0xFFFBF2), .012f)
            .Turn({0, .4f * i, 0});
    Bubbles(p, {.05f, edge + .32f, 0}, {1.3f, .34f, .3f}, 9, .07f);
    return p;
}
// Built of tiles up to a ledge of marble: one goes up a step, and water falls in a broad sheet.
inline Piece TiledBath(uint32_t dark, uint32_t light, const Material& metal) {
    Piece p;
    constexpr float edge = .66f;
    Material tiles = Patterned(light, dark, Scales, .332f, .06f);
    tiles.rough = .14f;
    const Material marble = Plain(0xFFFAF0, .06f, .16f), basin = Ceramic(0xD2F0E4);
    // Noise that changes fast across and slowly downwards, 34 to 3, is drawn out into long
    // streaks, like falling water.
    const Material sheet = Patterned(
        0x9ADCEE, 0xFFFFFF,
        [](V s, V) {
            return Noise({s.x * 34, s.y * 3, 2}) * (.7f + .5f * (1 - s.z));
        },
        1, .08f);
    p.Add(S::Box, {0, .32f, 0}, {.94f, .32f, .45f}, tiles, .10f);
    // The ledge stands .035 out over the tiles on all sides. The blend is too small to be seen; it
    // joins the marble to the tiles, so that the basin is carved through both.
    p.Add(S::Box, {0, edge, 0}, {.975f, .032f, .485f}, marble, .026f).Blend(.001f);
    p.Add(S::Disc, {0, edge, 0}, {.80f, .30f, .365f}, basin, .05f).Carve(.012f);
    // The water has the width of the basin and lies .075 below edge, at .585. The foam and the
    // falling sheet are set by that height.
    p.Add(S::Disc, {0, edge - .075f, 0}, {.80f, .010f, .365f}, Plain(0x86D6DC, .10f, .06f), .004f);
    Foam(p, {.46f, edge - .05f, .02f}, {.26f, .20f, .22f}, 11, .13f);
    p.Add(S::Box, {-.22f, edge + .22f, .43f}, {.150f, .19f, .030f}, metal, .022f);
    p.Add(S::Box, {-.22f, edge + .40f, .34f}, {.150f, .020f, .110f}, metal, .016f).Blend(.02f);
    // The sheet hangs from the lip, whose middle is at 1.06, down to .56, a little below the
    // water, so no gap opens at either end. The foam after it covers the place where it lands.
    p.Add(S::Box, {-.22f, edge + .15f, .235f}, {.128f, .25f, .014f}, sheet, .012f);
    Foam(p, {-.22f, edge - .07f, .20f}, {.17f, .03f, .06f}, 8, .045f);
    for (int d = -1; d <= 1; d += 2) {
        const V at{-.22f + d * .26f, edge + .06f, .43f};
        p.Add(S::Disc, at, {.022f, .05f, .022f}, metal, .01f);
        p.Add(S::Box, at + V{0, .055f}, {.055f, .012f, .012f}, metal, .010f);
    }
    p.Add(S::Box, {.34f, .12f, -.60f}, {.38f, .12f, .16f}, tiles, .03f);
    p.Add(S::Box, {.34f, .245f, -.60f}, {.405f, .024f, .18f}, marble, .02f);
    const Material leaf = Leafy(0xA8DC78, 0x3F8F4A);
    Put(p, Pot(Ceramic(0xF8CB6A), .085f, .13f), {-.84f, edge + .03f, .36f});
    // Leaves wind round the pot by 2.4 at a time, and their angle sinks from 1.30 to .40, so the
    // first stand up and the last spread out.
    for (int i = 0; i < 13; ++i)
        Leaf(p, {-.84f, edge + .15f, .36f}, i * 2.4f, 1.30f - .075f * i, .145f, leaf, .24f, .45f);
    const float wax[][3] = {{.70f, .10f, -.40f}, {.83f, .17f, -.36f}, {.80f, .07f, -.44f}};
    for (const auto& [x, high, z] : wax) {
        p.Add(S::Disc, {x, edge + .03f + high / 2, z}, {.036f, high / 2, .036f}, Ceramic(0xFFF3DC), .010f);
        Flame(p, {x, edge + .035f + high, z}, .070f, .08f, 0xFFF1B8, 0xFFB347, 1.9f);
        p.Add(S::Egg, {x, edge + .06f + high, z}, All(.11f), Halo(0xFFB866, .35f));
    }
    // Laid on its side by a quarter turn, the roll needs its own radius as height: the ledge's top
    // is at edge + .032, the radius is .058, and .085 sets it down with a slight overlap.
    Put(p, TowelRoll(0xF8CB6A, .058f, .26f), {-.62f, edge + .085f, -.40f}, {0, 0, Quarter});
    Put(p, TowelRoll(0xFFF6E8, .058f, .26f), {.22f, .33f, -.56f}, {0, 0, Quarter});
    Bubbles(p, {.42f, edge + .34f, 0}, {.7f, .28f, .3f}, 6, .06f);
    return p;
}
// A little glasshouse with rain of its own.
inline Piece GlassShower(const Material& metal, uint32_t towel) {
    Piece p;
    const Material white = Ceramic(0xFFFDF8), glass = Glass(0xE6F5F2, .80f);
    // half is half the width and also the radius of the arch, so the roof begins exactly on the
    // posts at spring and its top is at 1.66 + .47 = 2.13.
    constexpr float half = .47f, spring = 1.66f, front = -.86f, back = -.06f;
    p.Add(S::Box, {0, .07f, -.46f}, {.50f, .07f, .43f}, white, .035f);
    p.Add(S::Ring, {0, .135f, -.46f}, {half, .03f, .40f}, metal, .020f);
    Pipe(p,
         {{.06f, .95f, -.06f}, {.06f, 1.74f, -.06f}, {.06f, 1.90f, -.12f}, {.06f, 1.90f, -.32f}, {.06f, 1.86f, -.42f}},
         .024f, metal);
    p.Add(S::Disc, {.06f, 1.80f, -.44f}, {.20f, .028f, .20f}, metal, .018f).Tip(.09f);
    p.Add(S::Box, {.06f, .98f, -.06f}, {.16f, .035f, .035f}, metal, .03f);
    for (int i = 0; i < 22; ++i)
        p.Add(S::Egg, {-.10f + .32f * Fraction(i * .618f), 1.68f - .066f * i, -.36f - .16f * Fraction(i * .755f)},
              {.010f, .034f, .010f}, Plain(0xC4EAF6, .08f, .08f));
    for (float z : {back, front}) {
        for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {d * half, .13f, z}, {0, spring - .13f, 0}, metal, .020f);
        p.Add(S::Ring, {0, spring, z}, All(half), metal, .020f).Turn({Quarter, 0, 0});
        // The ring is a whole circle. This box ends at spring and cuts away the lower half, so
        // only the arch remains.
        p.Add(S::Box, {0, spring - .5f, z}, {.6f, .5f, .1f}, metal, .001f).Carve(.001f);
    }
    for (int i = 0; i < 5; ++i) {  // beams of the roof
        // Steps of an eighth of a turn give five beams from one side of the arch to the other.
        // Rays go only to the middle three, since the outer two would lie on the bar at spring.
        const float a = i * .7854f;
        p.Add(S::Rod, {std::cos(a) * half, spring + std::sin(a) * half, back}, {0, 0, front - back}, metal, .013f);
        if (i > 0 && i < 4) p.Add(S::Rod, {0, spring, front}, V{std::cos(a), std::sin(a), 0} * half, metal, .010f);
    }
    for (float y : {.66f, 1.16f, spring}) p.Add(S::Rod, {-half, y, front}, {2 * half, 0, 0}, metal, .012f);
    p.Add(S::Rod, {0, .13f, front}, {0, spring - .13f, 0}, metal, .014f);
    p.Add(S::Box, {0, .90f, front}, {half, .76f, .005f}, glass, .002f);
    p.Add(S::Box, {-half, .90f, (front + back) / 2}, {.005f, .76f, .40f}, glass, .002f);
    p.Add(S::Egg, {0, spring + half + .035f, front}, {.030f, .045f, .030f}, metal);
    p.Add(S::Rod, {.07f, .98f, front - .035f}, {0, .26f, 0}, metal, .014f);  // the door's
    const Material cloth = Cloth(towel, 0xFFF6E0, Stripes, .3f);
    p.Add(S::Rod, {-.40f, 1.16f, front - .05f}, {.32f, 0, 0}, metal, .012f);
    p.Add(S::Box, {-.24f, .94f, front - .065f}, {.115f, .225f, .014f}, cloth, .012f).Wave(.008f, 7);
    return p;
}
// It stands in its pond, and rains on whoever joins it.
inline Piece FlamingoShower() {
    Piece p;
    const Material pink = Plain(0xF98BA4, .05f, .16f), deep = Plain(0xEF6A8A, .05f, .16f),
                   leg = Plain(0xF4B0B4, .25f, .2f), water = Plain(0xBFE9F6, .08f, .08f);
    p.Add(S::Disc, {0, .07f, -.46f}, {.52f, .07f, .44f}, Ceramic(0xFFFDF8), .05f);
    p.Add(S::Disc, {0, .14f, -.46f}, {.46f, .04f, .38f}, Ceramic(0xFFFDF8), .02f).Carve(.01f);
    p.Add(S::Disc, {0, .118f, -.46f}, {.47f, .006f, .39f}, Plain(0x8ED8E8, .10f, .06f), .004f);
    // Tail and wings count from body, but legs and neck are given in plain numbers. If the body
    // moves, those have to be moved with it.
    const V body{-.20f, 1.10f, -.30f};
    p.Add(S::Rod, {-.17f, .10f, -.30f}, {0, .95f, 0}, leg, .026f);
    p.Add(S::Disc, {-.17f, .60f, -.335f}, {.060f, .016f, .060f}, Brass, .012f).Turn({Quarter, 0, 0});
    p.Add(S::Egg, {-.17f, .60f, -.30f}, All(.042f), leg);
    Pipe(p, {{-.28f, 1.00f, -.30f}, {-.36f, .74f, -.33f}, {-.19f, .66f, -.34f}}, .022f, leg);
    p.Add(S::Egg, body, {.27f, .19f, .17f}, pink).Turn({0, 0, .20f});
    p.Add(S::Egg, body + V{-.24f, -.06f, 0}, {.16f, .075f, .10f}, deep).Turn({0, 0, .55f}).Blend(.06f);
    p.Add(S::Egg, body + V{-.06f, .02f, -.125f}, {.215f, .125f, .060f}, deep).Turn({0, 0, .30f});
    p.Add(S::Egg, body + V{-.10f, -.015f, -.160f}, {.15f, .080f, .040f}, pink).Turn({0, 0, .34f});
    // The neck starts in the breast and ends at .25, 2.02, inside the head, which hides the open
    // end. It thins on the way from .078 to .056.
    Pipe(p,
         {{-.02f, 1.16f, -.30f},
          {.14f, 1.30f, -.30f},
          {.12f, 1.52f, -.30f},
          {-.04f, 1.74f, -.30f},
          {-.02f, 2.00f, -.30f},
          {.14f, 2.10f, -.31f},
          {.25f, 2.02f, -.32f}},
         .078f, pink, .056f);
    const V head{.255f, 2.00f, -.32f};
    p.Add(S::Egg, head, {.090f, .082f, .076f}, pink).Turn({0, 0, -.6f});
    // The bill bends in two parts: the pale one ends at .100, -.135 from the head, and the dark
    // one begins just before that, so they overlap.
    p.Add(S::Rod, head + V{.050f, -.050f}, {.050f, -.085f, 0}, Plain(0xFFF1E4, .05f, .2f), .050f).Tip(.040f);
    p.Add(S::Rod, head + V{.096f, -.128f}, {-.008f, -.075f, 0}, Dark, .046f).Tip(.026f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, head + V{.018f, .018f, d * .070f}, {.016f, .019f, .010f}, Dark);
    p.Add(S::Disc, head + V{.086f, -.225f}, {.130f, .022f, .130f}, Brass, .014f).Tip(.045f);
    for (int i = 0; i < 44; ++i) {
        // low is how far a drop has fallen, from 0 to 1. It stays within .12 of the middle at the
        // top, under a rose .13 wide, and spreads by up to half as much again at the bottom, where
        // the lowest drops are at .24.
        const float a = i * 2.4f, out = .035f + .085f * Fraction(i * .618f), low = Fraction(i * .755f + .1f);
        p.Add(S::Egg, head + V{.086f + std::cos(a) * out * (1 + low * .5f), -.28f - 1.48f * low, std::sin(a) * out},
              {.011f, .038f, .011f}, water);
    }
    const Material leaf = Leafy(0xA8DC88, 0x4F9A6C);  // reeds
    for (int i = 0; i < 7; ++i)
        Leaf(p, {-.36f + .035f * i, .12f, -.18f}, 2.6f + .35f * i, 1.42f - .05f * (i & 1), .30f + .05f * (i % 3), leaf,
             .16f, .3f);
    // The brown head has to follow its stem: for i = 0 the stem leans from -.42 to -.45 and the
    // head sits at -.45; for i = 1 both stay at -.32. The stem ends .08 above the head's start,
    // inside it.
    for (int i = 0; i < 2; ++i) {
        p.Add(S::Rod, {-.42f + .10f * i, .12f, -.16f}, {-.03f + .03f * i, .80f - .16f * i, 0}, Plain(0x7FA058), .010f);
        p.Add(S::Rod, {-.45f + .13f * i, .84f - .16f * i, -.16f}, {0, .13f, 0}, Plain(0x8A5A3A, 0), .030f);
    }
    // The pad floats just above the pond, whose surface is at .124, and the lily is set on it from
    // the same point.
    const V pad{.26f, .128f, -.70f};
    p.Add(S::Disc, pad, {.085f, .006f, .075f}, Plain(0x57AE5C, .04f), .005f);
    Put(p, WaterLily(), pad + V{0, .012f}, {}, 1.2f);
    return p;
}

}  // namespace rooms
