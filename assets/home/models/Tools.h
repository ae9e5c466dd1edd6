// Tools, and the benches that they lie on.
#pragma once

#include "home/models/Clothes.h"
#include "home/models/Tables.h"

namespace rooms {

inline Piece Hammer() {
    Piece p;
    p.Add(S::Rod, {0, .02f, 0}, {0, .27f, 0}, Oak, .017f).Tip(.013f);
    p.Add(S::Rod, {0, .03f, 0}, {0, .09f, 0}, Plain(0xE5544A), .021f);
    p.Add(S::Disc, {-.05f, .31f, 0}, {.030f, .030f, .030f}, Steel, .008f).Turn({0, 0, Quarter});
    p.Add(S::Box, {0, .31f, 0}, {.035f, .022f, .020f}, Steel, .010f).Blend(.01f);
    p.Add(S::Rod, {.03f, .31f, 0}, {.065f, -.022f, 0}, Steel, .018f).Tip(.007f).Blend(.01f);
    return p;
}
// The tip is at .13 + .14 = .27. Upside down in Toolbox, at .42 and 1.15 times the size, it comes
// down to about .11, which is the top of the dark floor there.
inline Piece Screwdriver(uint32_t colour) {
    Piece p;
    p.Add(S::Rod, {0, .03f, 0}, {0, .085f, 0}, Plain(colour, .06f, .2f), .026f).Tip(.022f);
    p.Add(S::Rod, {0, .13f, 0}, {0, .14f, 0}, Steel, .009f).Tip(.006f);
    return p;
}
inline Piece Wrench() {
    Piece p;
    p.Add(S::Rod, {0, .05f, 0}, {0, .19f, 0}, Steel, .016f);
    p.Add(S::Disc, {0, .27f, 0}, {.048f, .012f, .048f}, Steel, .006f).Turn({Quarter, 0, 0}).Blend(.01f);
    p.Add(S::Disc, {0, .04f, 0}, {.036f, .012f, .036f}, Steel, .006f).Turn({Quarter, 0, 0}).Blend(.01f);
    // The two cuts come after all the steel. The round one reaches up to .058 and the shaft begins
    // at .05, so a shaft added later would stick into the hole.
    p.Add(S::Box, {.012f, .30f, 0}, {.020f, .040f, .03f}, Steel, .006f).Turn({0, 0, -.35f}).Carve(.004f);
    p.Add(S::Disc, {0, .04f, 0}, {.018f, .03f, .018f}, Steel, .004f).Turn({Quarter, 0, 0}).Carve(.004f);
    return p;
}
inline Piece Pliers(uint32_t colour) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        Pipe(p, {{d * .055f, .02f, 0}, {d * .050f, .10f, 0}, {d * .008f, .19f, 0}}, .015f, Plain(colour, .05f, .2f),
             .011f);
        // The factor is negative at the start: the half whose grip is on the right goes over to
        // the left above the pivot at .195, as crossing pliers do.
        p.Add(S::Rod, {d * -.010f, .20f, 0}, {d * .004f, .08f, 0}, Steel, .017f).Tip(.007f);
    }
    p.Add(S::Disc, {0, .195f, 0}, {.026f, .014f, .026f}, Steel, .006f).Turn({Quarter, 0, 0});
    return p;
}
// Its teeth look to the right, its handle is up.
inline Piece Handsaw() {
    Piece p;
    p.Add(S::Box, {0, .26f, 0}, {.070f, .26f, .006f}, Steel, .004f);
    // This tilted box takes a wedge from the left side, so the blade narrows along its length. The
    // teeth are on the other side and are added after it.
    p.Add(S::Box, {-.085f, .10f, 0}, {.05f, .34f, .02f}, Steel, .002f).Turn({0, 0, .12f}).Carve(.002f);
    for (int i = 0; i < 13; ++i)
        p.Add(S::Box, {.072f, .03f + i * .036f, 0}, {.011f, .011f, .004f}, Steel, .001f).Turn({0, 0, .785f});
    p.Add(S::Ring, {-.005f, .585f, 0}, {.072f, .045f, .060f}, Oak, .026f).Turn({Quarter, 0, .15f});
    for (float x : {-.035f, .035f}) p.Add(S::Egg, {x, .522f, -.024f}, {.010f, .010f, .005f}, Brass);
    return p;
}
inline Piece Toolbox(const Material& enamel) {
    Piece p;
    p.Add(S::Box, {0, .14f, 0}, {.34f, .13f, .17f}, enamel, .025f);
    // The hollow is .025 narrower than the box on each side, which is the thickness of the walls,
    // and begins at .07, above the bottom at .01. The dark floor is added afterwards, or it would
    // be cut away with the rest.
    p.Add(S::Box, {0, .20f, 0}, {.315f, .13f, .145f}, enamel, .015f).Carve();
    p.Add(S::Box, {0, .10f, 0}, {.315f, .012f, .145f}, Dark, .004f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .325f, .33f, 0}, {.014f, .13f, .085f}, enamel, .013f);
        p.Add(S::Box, {d * .20f, .20f, -.176f}, {.030f, .036f, .010f}, Steel, .008f);
    }
    p.Add(S::Rod, {-.34f, .42f, 0}, {.68f, 0, 0}, Oak, .026f);
    p.Add(S::Box, {0, .085f, -.174f}, {.30f, .010f, .006f}, Cream, .004f);
    Put(p, Hammer(), {-.17f, .13f, -.06f}, {0, .2f, .22f}, 1.2f);
    Put(p, Screwdriver(0xF8C24A), {.02f, .42f, -.08f}, {0, 0, 3.0f}, 1.15f);
    Put(p, Screwdriver(0x5C9FE0), {.10f, .44f, -.07f}, {0, 0, 3.25f}, 1.15f);
    Put(p, Wrench(), {.21f, .14f, -.04f}, {0, -.2f, -.20f}, 1.25f);
    Put(p, Handsaw(), {-.02f, .50f, .08f}, {0, .1f, Quarter + .25f}, .62f);
    return p;
}
// A bucket in an apron, with a pocket for each.
inline Piece ToolBucket(const Material& enamel) {
    Piece p;
    const Material canvas = Cloth(0xE3B36A, 0xC28F48), seam = Plain(0x9A6240, 0);
    // Tip sets the radius at the upper rim. The ring that finishes the rim has the same .235, and
    // so do the ends of the handle; they have to be changed together.
    p.Add(S::Disc, {0, .20f, 0}, {.185f, .20f, .185f}, enamel, .016f).Tip(.235f);
    p.Add(S::Disc, {0, .36f, 0}, {.190f, .16f, .190f}, Dark, .01f).Tip(.205f).Carve();
    p.Add(S::Ring, {0, .395f, 0}, All(.235f), enamel, .020f);
    p.Add(S::Disc, {0, .185f, 0}, {.205f, .115f, .205f}, canvas, .012f).Tip(.232f);
    for (int i = 0; i < 5; ++i) {
        // Pocket 2 is at minus a quarter turn, straight towards the viewer, and the others follow
        // to both sides by .62. The turn of -a - Quarter makes each look outwards: 0 for the
        // middle one, 1.24 for the first.
        const float a = -Quarter + (i - 2) * .62f, c = std::cos(a), s = std::sin(a);
        p.Add(S::Box, {c * .228f, .165f, s * .228f}, {.058f, .072f, .020f}, canvas, .018f)
            .Turn({-.16f, -a - Quarter, 0});
        p.Add(S::Egg, {c * .252f, .225f, s * .252f}, All(.010f), seam);
    }
    Pipe(p, {{-.235f, .37f, 0}, {-.19f, .52f, .10f}, {0, .58f, .14f}, {.19f, .52f, .10f}, {.235f, .37f, 0}}, .010f,
         Steel);
    Put(p, Hammer(), {-.10f, .24f, .02f}, {0, .2f, .24f}, 1.3f);
    Put(p, Wrench(), {.11f, .24f, .0f}, {0, -.2f, -.26f}, 1.3f);
    // Turned almost half around, the saw hangs from .84: its handle, .585 along the blade and
    // scaled by .85, comes to about .34 inside the bucket, and the blade stands out above.
    Put(p, Handsaw(), {.01f, .84f, .06f}, {0, .1f, 3.10f}, .85f);
    Put(p, Screwdriver(0xF8C24A), {-.12f, .40f, -.255f}, {0, 0, 3.1f}, 1.0f);
    Put(p, Screwdriver(0xE5544A), {.02f, .40f, -.275f}, {0, 0, 3.2f}, 1.0f);
    return Put(p, Pliers(0x5FAE62), {.14f, .19f, -.240f}, {0, 0, -.1f}, 1.0f), p;
}
// Its trays climb out to both sides like stairs, and all lies where it belongs.
inline Piece StairToolbox(const Material& enamel) {
    Piece p;
    // Box and hollow are made in pairs. The hollow is the same height but .020 higher, so it is
    // open above and leaves a bottom of .020. The trays lie at separate heights, so hollowing a
    // later one does not bite into an earlier one: the middle hollow ends at .31, and the upper
    // tray begins at .33.
    const auto tray = [&](V at, V half) {
        p.Add(S::Box, at, half, enamel, .014f);
        p.Add(S::Box, at + V{0, .020f}, {half.x - .018f, half.y, half.z - .018f}, Dark, .006f).Carve();
    };
    tray({0, .10f, 0}, {.22f, .09f, .17f});
    for (int d = -1; d <= 1; d += 2) {
        tray({d * .235f, .245f, 0}, {.125f, .045f, .17f});
        tray({d * .365f, .375f, 0}, {.125f, .045f, .17f});
        for (float z : {-.178f, .178f}) {
            // Both struts go the same way from starts .09 apart, so they stay parallel, like the
            // arms on which such trays swing.
            p.Add(S::Rod, {d * .10f, .15f, z}, {d * .22f, .23f, 0}, Steel, .011f);
            p.Add(S::Rod, {d * .19f, .15f, z}, {d * .22f, .23f, 0}, Steel, .011f);
        }
        for (int i = 0; i < 3; ++i)  // screws and nuts
            p.Add(S::Egg, {d * (.29f + .075f * i), .415f, -.08f + .06f * i}, {.030f, .022f, .030f},
                  i & 1 ? Brass : Steel);
    }
    Pipe(p, {{-.10f, .18f, .10f}, {-.09f, .40f, .10f}, {.09f, .40f, .10f}, {.10f, .18f, .10f}}, .018f, Oak);
    Put(p, Hammer(), {-.31f, .40f, -.06f}, {0, .1f, .18f}, 1.0f);
    Put(p, Screwdriver(0xF8C24A), {.29f, .62f, -.02f}, {0, 0, 3.0f}, 1.1f);
    Put(p, Screwdriver(0x5C9FE0), {.37f, .63f, -.02f}, {0, 0, 3.2f}, 1.1f);
    Put(p, Screwdriver(0xE5544A), {.44f, .61f, -.02f}, {0, 0, 3.35f}, 1.0f);
    return Put(p, Wrench(), {.02f, .12f, -.04f}, {0, -.2f, -.20f}, 1.35f), p;
}
// What lies on a workbench, around the birdhouse that is being made there.
inline Piece Bench(const Material& wood) {
    Piece p = Placed(Table(wood), {}, {}, 1.12f);
    // Table's surface of .765 times 1.12 is .857, and this is a hair above it. Everything below is
    // placed from here at full size, as only the table itself was scaled.
    constexpr float top = .858f;
    const Material pine = Wood(0xF0CE96, 0xD2A468), iron = Plain(0x4F7F9E, .08f, .3f);
    p.Add(S::Box, {-.66f, top + .04f, -.74f}, {.11f, .04f, .070f}, iron, .018f);  // a vice
    for (float x : {-.60f, -.74f}) p.Add(S::Box, {x, top + .12f, -.74f}, {.026f, .065f, .080f}, iron, .014f);
    p.Add(S::Rod, {-.74f, top + .075f, -.74f}, {-.15f, 0, 0}, Steel, .016f);
    p.Add(S::Rod, {-.885f, top + .005f, -.76f}, {0, .14f, .03f}, Steel, .010f);
    // The jaws leave room from x -.714 to -.626, which is .088, and the wood is just twice .044
    // wide, so it is held without a gap.
    p.Add(S::Box, {-.67f, top + .17f, -.72f}, {.044f, .085f, .050f}, pine, .006f);
    // House and plane are built around their own origins, so that each can be turned and enlarged
    // as one thing.
    Piece house;
    house.Add(S::Box, {0, .13f, 0}, {.105f, .13f, .095f}, pine, .010f);
    house.Add(S::Disc, {0, .17f, -.096f}, {.040f, .012f, .040f}, Dark, .004f).Turn({Quarter, 0, 0});
    house.Add(S::Rod, {0, .095f, -.09f}, {0, 0, -.06f}, Oak, .010f);
    for (int d = -1; d <= 1; d += 2)
        house
            .Add(S::Box, {d * .070f, .305f, -.01f}, {.110f, .012f, .130f}, Plain(d < 0 ? 0xE5544A : 0xF07060, .03f),
                 .010f)
            .Turn({0, 0, d * -.72f});
    house.Add(S::Box, {0, .27f, 0}, {.060f, .040f, .092f}, pine, .010f);
    Put(p, house, {.02f, top, -.46f}, {0, .35f, 0}, 1.25f);
    Piece plane;
    plane.Add(S::Box, {0, .035f, 0}, {.15f, .032f, .042f}, Walnut, .012f);
    plane.Add(S::Egg, {-.10f, .090f, 0}, {.022f, .034f, .022f}, Oak);
    plane.Add(S::Rod, {.085f, .06f, 0}, {.035f, .065f, 0}, Oak, .020f);
    plane.Add(S::Box, {.01f, .085f, 0}, {.008f, .040f, .030f}, Steel, .004f).Turn({0, 0, -.5f});
    Put(p, plane, {-.34f, top, -.70f}, {0, .25f, 0}, 1.15f);
    for (int i = 0; i < 5; ++i)  // shavings
        p.Add(S::Ring, {-.13f + .055f * i, top + .028f, -.76f + .04f * (i & 1)}, All(.022f + .004f * (i % 3)), pine,
              .006f)
            .Turn({.5f, i * 1.1f, 0});
    p.Add(S::Disc, {.52f, top + .07f, -.36f}, {.060f, .070f, .060f}, Ceramic(0xF4EBDD), .012f);
    for (int i = 0; i < 4; ++i) {  // pencils and brushes
        // From -.03 to .03 across the jar. The same x, times 1.5, is how far a pencil leans, so
        // the left ones lean left, the right ones right, and they spread like a bunch.
        const float x = .02f * (i - 1.5f);
        p.Add(S::Rod, {.52f + x, top + .08f, -.36f}, {x * 1.5f, .17f + .02f * (i & 1), .01f},
              Plain(i == 0   ? 0xF8C24A
                    : i == 1 ? 0xE5544A
                    : i == 2 ? 0xC98F5E
                             : 0x5C9FE0),
              .010f);
    }
    p.Add(S::Box, {.56f, top + .012f, -.68f}, {.17f, .010f, .10f}, Plain(0x8FB8DC, 0), .003f)
        .Turn({0, -.2f, 0});  // a plan
    return p;
}
// All sizes are shares of radius, but the teeth go beyond it: their middles are at .97 and their
// ends at 1.07. The spokes are made in the same loop as the teeth, one for each of the first five,
// so a gear needs at least five teeth to have them all. With none, the loop doesn't run and
// nothing is divided by zero.
inline Piece Gear(float radius, int teeth, const Material& metal) {  // faces the viewer
    Piece p;
    p.Add(S::Ring, {}, All(radius * .80f), metal, radius * .15f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {}, {radius * .22f, radius * .16f, radius * .22f}, metal, radius * .05f).Turn({Quarter, 0, 0});
    for (int i = 0; i < teeth; ++i) {
        const float a = i * 6.2832f / teeth;
        const V out{std::cos(a), std::sin(a)};
        p.Add(S::Box, out * (radius * .97f), V{.10f, .09f, .11f} * radius, metal, radius * .03f).Turn({0, 0, a});
        if (i < 5) {
            // 1.2566 is a fifth of a full turn, and .3 keeps the first spoke from pointing
            // straight at the first tooth.
            const V spoke = Spin(V{1, 0, 0}, {0, 0, i * 1.2566f + .3f});
            p.Add(S::Rod, spoke * (radius * .15f), spoke * (radius * .62f), metal, radius * .07f);
        }
    }
    return p;
}
// Small drawers for small wheels, and a clock that has been opened. It goes already.
inline Piece ClockBench(const Material& wood) {
    Piece p;
    constexpr float top = .858f;
    p.Add(S::Box, {0, .822f, -.46f}, {.93f, .036f, .46f}, wood, .026f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .61f, .42f, -.45f}, {.27f, .36f, .39f}, wood, .02f);
        p.Add(S::Box, {d * .61f, .045f, -.45f}, {.29f, .045f, .41f}, wood, .018f);
        for (int i = 0; i < 8; ++i) {
            // i & 1 chooses the column and i / 2 the row, so eight drawers fill four rows, from
            // .165 up to .69.
            const V at{d * .61f + (i & 1 ? .125f : -.125f), .165f + .175f * (i / 2), -.845f};
            p.Add(S::Box, at, {.112f, .074f, .014f}, i % 3 == 1 ? Oak : wood, .012f);
            p.Add(S::Egg, at - V{0, 0, .022f}, All(.020f), Brass);
        }
    }
    p.Add(S::Box, {0, .735f, -.80f}, {.32f, .050f, .03f}, wood, .014f);
    p.Add(S::Box, {.02f, top, -.56f}, {.50f, .006f, .26f}, Plain(0x3F8F7C, 0), .004f);
    // The clock, without its dial
    const Material steel = Metal(0xDDE0E6, .28f), copper = Metal(0xEE9A62, .28f);
    Piece clock;
    clock.Add(S::Disc, {0, .23f, 0}, {.205f, .075f, .205f}, Walnut, .02f).Turn({Quarter, 0, 0});
    // Cuts from the front as far as z = .02 and leaves the back of the case, which ends at .075.
    // The wheels come in afterwards, so they stay whole.
    clock.Add(S::Disc, {0, .23f, -.05f}, {.172f, .07f, .172f}, Plain(0x4A3028, 0), .01f).Turn({Quarter, 0, 0}).Carve();
    clock.Add(S::Box, {0, .030f, 0}, {.25f, .030f, .10f}, Walnut, .02f);
    clock.Add(S::Ring, {0, .23f, -.075f}, All(.188f), Brass, .014f).Turn({Quarter, 0, 0});
    Put(clock, Gear(.098f, 12, Brass), {-.055f, .265f, -.055f});
    // The middles of the first two wheels are about .154 apart, and .97 * (.098 + .062) is .155,
    // so their teeth meet. A new size for either needs a new place.
    Put(clock, Gear(.062f, 9, copper), {.085f, .200f, -.070f}, {0, 0, .2f});
    Put(clock, Gear(.050f, 8, steel), {-.030f, .130f, -.075f}, {0, 0, .1f});
    Put(p, clock, {.02f, top, -.40f}, {0, .10f, 0}, 1.0f);
    // A glass to see it with
    p.Add(S::Disc, {-.58f, top + .018f, -.50f}, {.085f, .018f, .085f}, Plain(0x3F8F7C, .06f, .2f), .012f);
    Pipe(p,
         {{-.58f, top + .03f, -.50f},
          {-.64f, top + .20f, -.48f},
          {-.50f, top + .36f, -.52f},
          {-.36f, top + .30f, -.60f}},
         .014f, Brass);
    p.Add(S::Ring, {-.31f, top + .245f, -.62f}, All(.088f), Brass, .015f).Turn({Quarter - .25f, 0, 0});
    p.Add(S::Disc, {-.31f, top + .245f, -.62f}, {.082f, .008f, .082f}, Glass(0xDDF3FA, .8f), .006f)
        .Turn({Quarter - .25f, 0, 0});
    // With its teeth the wheel reaches .075 * 1.07 = .080 from its middle, which is the height
    // given here, so it stands on the bench. The place is already in it, and Put adds none.
    Piece wheels = Placed(Gear(.075f, 10, copper), {-.235f, top + .080f, -.44f}, {-.20f, .3f, 0});
    Put(p, wheels, {});
    Put(p, AlarmClock(Ceramic(0xE9705A)), {.76f, top, -.56f}, {0, -.2f, 0}, 1.25f);
    const V dome{.50f, top, -.36f};  // the best one is under glass
    p.Add(S::Disc, dome + V{0, .020f}, {.125f, .020f, .125f}, Walnut, .014f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, dome + V{d * .045f, .04f}, {0, .115f, 0}, Brass, .010f);
    p.Add(S::Disc, dome + V{0, .200f}, {.066f, .022f, .066f}, Brass, .010f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, dome + V{0, .200f, -.020f}, {.052f, .006f, .052f}, Cream, .004f).Turn({Quarter, 0, 0});
    // The shorter and thicker hand is for the hours, the next one for the minutes.
    p.Add(S::Rod, dome + V{0, .200f, -.030f}, {.016f, .022f, 0}, Dark, .005f);
    p.Add(S::Rod, dome + V{0, .200f, -.030f}, {-.012f, .032f, 0}, Dark, .004f);
    p.Add(S::Egg, dome + V{0, .085f, -.01f}, All(.022f), copper);
    p.Add(S::Disc, dome + V{0, .145f}, {.108f, .110f, .108f}, Glass(), .010f);
    p.Add(S::Egg, dome + V{0, .250f}, {.108f, .095f, .108f}, Glass());
    // Stills whatever p holds by now, the things from other builders included. The screwdriver is
    // put in afterwards and keeps the motion its materials have.
    for (Solid& s : p.solids) s.material.motion = Motion::None;
    return Put(p, Screwdriver(0xF8C24A), {-.30f, top + .02f, -.78f}, {Quarter, 1.2f, 0}, .9f), p;
}
inline Piece SawHorse(const Material& wood, float half, float height) {
    Piece p;
    p.Add(S::Box, {0, height, 0}, {half, .045f, .045f}, wood, .014f);
    for (int d = -1; d <= 1; d += 2) {
        for (int e = -1; e <= 1; e += 2)
            p.Add(S::Rod, {d * half * .78f, height, e * .03f}, {d * .05f, -height + .03f, e * .17f}, wood, .030f)
                .Tip(.026f);
        // At .42 of the height the legs have spread to about .13 on each side, so the bar runs
        // from one to the other. It depends on the slant given above.
        p.Add(S::Rod, {d * half * .84f, height * .42f, -.13f}, {0, 0, .26f}, wood, .016f);
    }
    return p;
}
// Ladder and broom lean on something 1.8 m high and 40 cm behind them.
inline Piece Ladder(const Material& wood) {
    Piece p;
    // How far the ladder goes back for each metre up. Rails and rungs both use it, so they stay in
    // one plane.
    constexpr float lean = .42f / 2.25f;
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {d * .27f, .03f, 0}, {d * -.045f, 2.22f, 2.22f * lean}, wood, .036f).Tip(.030f);
    for (int i = 0; i < 7; ++i) {
        // The rails come together by .045 over 2.22, about .02 for each metre, and the rungs
        // shorten at the same rate: .26 for the lowest, .225 for the highest at 2.00.
        const float y = .26f + .29f * i, half = .265f - .02f * y;
        p.Add(S::Rod, {-half, y, y * lean}, {2 * half, 0, 0}, wood, .024f);
    }
    return p;
}
inline Piece Broom() {
    Piece b;
    const Material straw = Patterned(0xF0C870, 0xB98A3E, Thatch, 1, 0), band = Plain(0xE0503F);
    b.Add(S::Rod, {0, .50f, 0}, {0, 1.32f, 0}, Oak, .026f).Tip(.022f);
    b.Add(S::Disc, {0, .34f, 0}, {.20f, .27f, .13f}, straw, .03f).Tip(.055f);
    for (int i = 0; i < 17; ++i) {
        // .3696 is a seventeenth of a full turn, so the straws close the ring evenly. The sine of
        // i * 4 varies their length, and they end between 0 and .06 above the floor, not all in
        // one line.
        const float a = i * .3696f;
        b.Add(S::Rod, {std::cos(a) * .165f, .14f, std::sin(a) * .105f},
              {std::cos(a) * .035f, -.11f - .03f * std::sin(i * 4.f), std::sin(a) * .02f}, straw, .032f)
            .Tip(.014f);
    }
    b.Add(S::Ring, {0, .44f, 0}, {.102f, .066f, .069f}, band, .016f);
    b.Add(S::Ring, {0, .52f, 0}, {.080f, .052f, .055f}, band, .016f);
    b.Add(S::Ring, {0, 1.84f, 0}, All(.030f), band, .008f).Turn({Quarter, 0, 0});
    Piece p;
    Put(p, b, {0, .01f, 0}, {.20f, 0, -.06f});
    return p;
}
inline Piece Saw(const Material& handle) {  // in a log that is half sawn through, on its trestle
    Piece p;
    const Material bark = Wood(0xA8764C, 0x774E30), cut = Plain(0xF3D3A0);
    for (int d = -1; d <= 1; d += 2)
        for (int k = -1; k <= 1; k += 2) p.Add(S::Rod, {d * .30f, .03f, k * .24f}, {0, .74f, k * -.36f}, Oak, .030f);
    p.Add(S::Rod, {-.30f, .26f, -.12f}, {.60f, 0, 0}, Oak, .024f);
    p.Add(S::Rod, {-.52f, .66f, 0}, {1.04f, 0, 0}, bark, .135f);
    // Rods have round ends. These boxes cut them flat at .56, and the pale discs that follow lie
    // on the cuts, narrower than the log so that a rim of bark remains.
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {d * .68f, .66f, 0}, {.12f, .3f, .3f}, cut, .01f).Carve(.002f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Disc, {d * .561f, .66f, 0}, {.115f, .004f, .115f}, cut, .003f).Turn({0, 0, Quarter});
    p.Add(S::Egg, {-.18f, .79f, -.07f}, {.05f, .05f, .04f}, bark);
    Piece saw;  // its blade lies along x, teeth down
    saw.Add(S::Box, {0, 0, 0}, {.46f, .105f, .012f}, Steel, .004f);
    // Takes a slanting strip from the back of the blade, which makes it narrower towards one end.
    // The teeth are below it and come later.
    saw.Add(S::Box, {-.10f, .205f, 0}, {.60f, .10f, .1f}, Steel, .001f).Turn({0, 0, .13f}).Carve(.002f);
    for (int i = 0; i < 17; ++i)
        saw.Add(S::Box, {-.43f + .052f * i, -.100f, 0}, {.020f, .020f, .009f}, Steel, .002f).Turn({0, 0, Quarter / 2});
    saw.Add(S::Ring, {.55f, .0f, 0}, {.075f, .05f, .085f}, handle, .036f).Turn({Quarter, 0, 0});
    saw.Add(S::Egg, {.50f, .115f, 0}, {.060f, .036f, .034f}, handle).Blend(.03f);
    for (float y : {-.03f, .05f}) saw.Add(S::Egg, {.44f, y, -.014f}, {.016f, .016f, .008f}, Brass);
    Put(p, saw, {.06f, .86f, -.05f}, {0, .62f, .42f}, 1.15f);
    return p;
}
inline Piece ToolBag() {
    Piece p;
    const Material canvas = Cloth(0xD9A45A, 0xB9823E), leather = Plain(0x8A4F30, .04f, .35f);
    p.Add(S::Box, {0, .17f, 0}, {.34f, .165f, .17f}, canvas, .09f).Puff(.02f);
    // The opening is cut before the rims, the handles and the tools are added, since it reaches up
    // to .47, where they would be in its way.
    p.Add(S::Box, {0, .34f, 0}, {.28f, .13f, .10f}, Dark, .05f).Carve(.02f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {-.26f, .31f, d * .115f}, {.52f, 0, 0}, leather, .020f);
    for (int d = -1; d <= 1; d += 2) {
        Pipe(p, {{-.15f, .26f, d * .17f}, {-.12f, .46f, d * .12f}, {.12f, .46f, d * .12f}, {.15f, .26f, d * .17f}},
             .018f, leather);
        p.Add(S::Box, {d * .15f, .17f, -.185f}, {.030f, .13f, .010f}, leather, .008f);
        p.Add(S::Egg, {d * .15f, .27f, -.198f}, All(.016f), Brass);
    }
    p.Add(S::Box, {0, .13f, -.190f}, {.095f, .075f, .014f}, canvas, .012f);
    Put(p, Hammer(), {-.20f, .20f, 0}, {0, .2f, .30f}, 1.25f);
    Put(p, Wrench(), {.20f, .20f, .02f}, {0, -.2f, -.28f}, 1.3f);
    Put(p, Handsaw(), {.02f, .86f, .03f}, {0, .1f, 3.05f}, .85f);
    Put(p, Screwdriver(0x5FAE62), {-.06f, .50f, -.05f}, {0, 0, 3.0f}, 1.2f);
    return Put(p, Screwdriver(0xE5544A), {.10f, .50f, -.05f}, {0, 0, 3.35f}, 1.2f), p;
}
// It leans like the broom, and has a hat on.
inline Piece Rake() {
    Piece p, r;
    const Material pale = Wood(0xE9C58A, 0xBF9354);
    r.Add(S::Rod, {0, .10f, 0}, {0, 1.66f, 0}, pale, .026f).Tip(.021f);
    r.Add(S::Box, {0, .10f, 0}, {.31f, .030f, .026f}, Plain(0x4F9A78, .04f, .3f), .018f);
    for (int i = -4; i <= 4; ++i) r.Add(S::Rod, {i * .070f, .09f, 0}, {0, -.075f, -.012f}, pale, .014f).Tip(.009f);
    for (int d = -1; d <= 1; d += 2) r.Add(S::Rod, {d * .20f, .12f, 0}, {d * -.19f, .24f, 0}, pale, .013f);
    // The hat goes onto the upright stick, which ends at 1.76. The last line then leans both at
    // once, by the same angles as the broom.
    Put(r, StrawHat(), {.01f, 1.70f, -.02f}, {.15f, .3f, -.16f}, 1.0f);
    return Put(p, r, {0, .01f, 0}, {.20f, 0, -.06f}), p;
}

}  // namespace rooms
