// Chests that open, and other things that hold something.
#pragma once

#include "icons/models/Items.h"

namespace toys {

// Coins that lie in a heap mirror less, or the heap would turn white.
inline const Stuff hoardRim = Make(0xFFD848, 0xFFAE14, 0xB04800, {.gloss = .12f, .blur = .3f});
inline const Stuff hoardFace = Make(0xFFB428, 0xEC8408, 0x943800, {.gloss = .05f, .blur = .3f});
inline const Stuff boards = Make(0xFFC080, 0xDC8840, 0x7C3814, {.gloss = .25f, .blur = .2f, .pattern = Grain});
inline const Stuff boardsBlue = Make(0x94DCFF, 0x3890F0, 0x16389C, {.gloss = .3f, .blur = .2f, .pattern = Grain});
inline const Stuff boardsPurple = Make(0xDCB4FF, 0x9A5CF0, 0x401C98, {.gloss = .3f, .blur = .2f, .pattern = Grain});
inline const Stuff boardsGreen = Make(0xCCF880, 0x62C040, 0x14603C, {.gloss = .3f, .blur = .2f, .pattern = Grain});
inline const Stuff boardsRed = Make(0xFFA088, 0xF04848, 0x80102C, {.gloss = .3f, .blur = .2f, .pattern = Grain});
// Shifts the solids that are in the body now; those added later stay where they are put.
inline void Move(Body& p, V by) {
    for (Solid& s : p.solids) s.place += by;
}
// The lid turns about its back edge; open says how far, in radians. All positions of a chest fit together.
struct Chest {
    Stuff stuff = boards, metal = gold;
    float open = 0;
    bool coins = false;
    // wide, high and deep are half sizes: the box centre lies high below the rim, so the box
    // reaches from y -.44 to 0, and wide .40 makes it .80 across.
    static constexpr float wide = .40f, deep = .26f, high = .22f, rim = 0, pitch = .34f, look = .42f;

    Thing Whole() const {
        Thing t{.pitch = pitch};
        Body& p = t.body;
        // The lid must come first. Its Turn and Move act on all that is in the body, and its last
        // Carve clears what lies below the lid, so a box added earlier would be tilted and cut
        // away.
        Lid(p);
        Box(p, open > 0);
        if (coins) Heap(p);
        p.Turn({0, look, 0});
        return t;
    }
    // What stands before things that rise out of the chest.
    Thing Front() const {
        Thing t{.pitch = pitch};
        Body& p = t.body;
        Box(p, false);
        // Clears z from -.192 to .328 while the box begins at -.26, which leaves a front wall .068
        // thick with its bands and lock.
        p.Box(metal, {0, 0, .068f}, {1, 1, deep}, .01f).Carve();
        p.Turn({0, look, 0});
        return t;
    }
    // Uses the pitch and look of Whole, so the heap lies where it would inside the chest.
    Thing Coins() const {
        Thing t{.pitch = pitch};
        Heap(t.body);
        t.body.Turn({0, look, 0});
        return t;
    }

private:
    void Lid(Body& p) const {  // built about its hinge
        const V across{0, 0, pi / 2}, middle{0, 0, -deep};
        p.Disc(stuff, middle, deep, wide, .03f, across);
        // The outer bands are the narrow ones: .385 squared is .148, above .1, while .20 squared
        // is .04.
        for (const float x : {-.385f, -.20f, .20f, .385f})
            p.Disc(metal, middle + V{x, 0, 0}, deep + .02f, x * x > .1f ? .03f : .05f, .015f, across);
        for (const float d : {-1.f, 1.f}) p.Disc(stuff, middle + V{d * wide, 0, 0}, deep - .04f, .025f, .01f, across);
        // A shut lid shows no inside and stays solid; an open one keeps a shell .035 thick.
        if (open > 0) p.Disc(stuff, middle, deep - .035f, wide - .045f, .02f, across).Carve();
        // Cuts the drum off below y .02, which leaves the arched upper half. The rims come after
        // the cut and keep their full height.
        p.Box(metal, {0, -.98f, 0}, {1, 1, 1}, .01f).Carve();
        for (const float z : {0.f, -2 * deep}) p.Box(metal, {0, .03f, z}, {wide + .025f, .032f, .035f}, .025f);
        for (const float d : {-1.f, 1.f}) p.Box(metal, {d * wide, .03f, -deep}, {.035f, .032f, deep + .02f}, .025f);
        // The hinge is still at the origin here, so turning first and moving to the back of the
        // box afterwards keeps the back edge in place.
        p.Turn({open, 0, 0});
        Move(p, {0, rim + .005f, deep});
    }
    void Box(Body& p, bool hollow) const {
        const V middle{0, rim - high, 0};
        p.Box(stuff, middle, {wide, high, deep}, .03f);
        // Raised by .04, the hollow breaks through the top and leaves a floor .04 and walls .05
        // thick.
        if (hollow) p.Box(stuff, middle + V{0, .04f, 0}, {wide - .05f, high, deep - .05f}, .02f).Carve();
        p.Box(dark, middle + V{0, 0, -deep - .004f}, {wide, .006f, .01f}, .004f);
        for (const float x : {-.385f, -.20f, .20f, .385f})
            p.Box(metal, middle + V{x, 0, -deep}, {x * x > .1f ? .03f : .05f, high, .022f}, .018f);
        for (const float d : {-1.f, 1.f}) {
            p.Box(metal, middle + V{d * wide, 0, -deep + .03f}, {.022f, high, .042f}, .018f);
            p.Box(metal, {d * wide, rim - .03f, 0}, {.035f, .032f, deep + .02f}, .025f);
            p.Box(metal, {0, rim - .03f, d * deep}, {wide + .025f, .032f, .035f}, .025f);
        }
        p.Box(metal, middle + V{0, -high, 0}, {wide + .025f, .035f, deep + .025f}, .025f);
        const V lock{0, rim - .075f, -deep - .045f};
        p.Box(metal, lock, {.095f, .10f, .03f}, .03f);
        p.Ball(dark, lock + V{0, .015f, -.028f}, .034f);
        p.Limb(dark, lock + V{0, .01f, -.035f}, lock + V{0, -.05f, -.035f}, .016f, .020f);
    }
    void Heap(Body& p) const {
        // Lies under the coins, so that gaps between them show the colour of their faces.
        p.Egg(hoardFace, {0, rim - .08f, 0}, {wide - .08f, .12f, deep - .06f});
        for (int row = 0; row < 6; ++row)  // like tiles on a roof, so that each shows its face
            for (int i = -3; i <= 3; ++i) {
                // Odd rows shift by half the spacing of the coins. With the limit of .28 below,
                // even rows keep five coins and odd rows four, 27 in all.
                const float x = i * .118f + (row & 1 ? .059f : 0);
                if (std::fabs(x) > wide - .12f) continue;
                // Rows run from the back to the front and step down, from y .125 in row 0 to -.045
                // in row 5; x * x lets the heap fall off to the sides.
                const V at{x, rim + .125f - row * .034f - x * x * .85f, .13f - row * .064f};
                // The sines stand in for chance: the coins lie unevenly, yet the same way each
                // time.
                const V tilt{-.90f + .08f * std::sin(i * 2.3f + row), 0,
                             -x * .7f + .07f * std::sin(i * 1.7f + row * 2)};
                p.Disc(hoardRim, at, .092f, .017f, .012f, tilt);
                p.Disc(hoardFace, at, .060f, .0215f, .004f, tilt);
            }
    }
};
inline Thing Gift(Stuff wrapping = gold, Stuff ribbon = ruby) {
    Thing t{.pitch = .25f};
    Body& p = t.body;
    const float turn = .5f;
    p.Box(wrapping, {0, -.14f, 0}, {.30f, .22f, .30f}, .05f, {0, turn, 0});
    p.Box(wrapping, {0, .10f, 0}, {.345f, .075f, .345f}, .04f, {0, turn, 0});
    // Two bands a quarter turn apart cross on the box. They stick out a little, .312 against .30,
    // or the box would hide them.
    for (const float a : {turn, turn + pi / 2}) {
        p.Box(ribbon, {0, -.14f, 0}, {.075f, .225f, .312f}, .01f, {0, a, 0});
        p.Box(ribbon, {0, .10f, 0}, {.080f, .082f, .357f}, .02f, {0, a, 0});
    }
    for (const float d : {-1.f, 1.f})
        p.Ring(ribbon, {d * .13f, .265f, -.02f}, .085f, .048f, {pi / 2, d * .35f, d * -.45f});
    p.Ball(ribbon, {0, .21f, -.04f}, .068f);
    return t;
}
inline Thing ShoppingBag(Stuff stuff = coral, Stuff trim = cream) {
    Thing t{.pitch = .08f};
    Body& p = t.body;
    // The lower half of the ring sinks into the bag, whose top is at .18, and the upper half
    // becomes the handle.
    p.Ring(trim, {0, .17f, 0}, .135f, .028f, facing);
    p.Cone(stuff, {0, -.10f, 0}, .33f, .28f, .27f, .05f);
    p.Cone(trim, {0, .155f, 0}, .285f, .035f, .28f, .02f);
    HeartShape(p, trim, {0, -.09f, -.31f}, .36f);
    return t;
}
inline Thing Backpack(Stuff stuff = azure, Stuff flap = sapphire, Stuff trim = gold) {
    Thing t{.pitch = .10f};
    Body& p = t.body;
    p.Ring(ink, {0, .35f, .02f}, .085f, .032f, facing);
    for (const float d : {-1.f, 1.f}) p.Box(flap, {d * .315f, -.22f, .02f}, {.075f, .12f, .11f}, .055f);
    p.Box(stuff, {0, -.06f, 0}, {.29f, .36f, .19f}, .15f);
    p.Box(flap, {0, .14f, -.04f}, {.305f, .19f, .19f}, .13f);
    p.Box(coral, {0, -.24f, -.20f}, {.19f, .11f, .05f}, .045f);
    for (const float d : {-1.f, 1.f}) {
        p.Limb(cream, {d * .16f, .20f, -.235f}, {d * .16f, -.10f, -.235f}, .032f, .032f);
        p.Box(trim, {d * .16f, -.05f, -.25f}, {.050f, .042f, .025f}, .02f);
    }
    return t;
}
inline Thing Basket(bool full = true) {
    Thing t{.pitch = .16f};
    Body& p = t.body;
    p.Ring(wood, {0, .02f, 0}, .30f, .038f, facing);
    for (int i = 0; i < 5; ++i)
        p.Disc(i & 1 ? woodUp : wood, {0, -.33f + i * .085f, 0}, .25f + i * .022f, .052f, .045f);
    p.Disc(walnut, {0, .08f, 0}, .30f, .02f, .015f);
    // The middle one, i 0, is the orange and lies nearer than the two apples.
    for (int i = -1; i <= 1 && full; ++i) p.Ball(i ? apple : orange, {i * .17f, .13f, i ? .02f : -.08f}, .12f);
    p.Box(cloth, {.16f, -.02f, -.30f}, {.10f, .13f, .03f}, .02f, {0, -.45f, .1f});
    return t;
}
inline Thing PiggyBank(Stuff stuff = piggyPink) {
    Thing t{.pitch = .08f};
    Body& p = t.body;
    p.Egg(stuff, {0, -.03f, 0}, {.38f, .325f, .35f});
    for (const float d : {-1.f, 1.f}) {
        p.Limb(stuff, {d * .20f, .18f, -.10f}, {d * .32f, .34f, -.13f}, .105f, .04f).Deep(.5f).Melt(.03f);
        p.Limb(stuff, {d * .20f, -.25f, -.12f}, {d * .21f, -.37f, -.13f}, .085f, .075f).Melt(.03f);
    }
    p.Disc(stuff, {0, -.04f, -.34f}, .125f, .055f, .045f, facing).Melt(.02f);
    for (const float d : {-1.f, 1.f}) {
        p.Egg(black, {d * .165f, .065f, -.318f}, {.036f, .046f, .03f});
        p.Ball(white, {d * .165f - .012f, .085f, -.345f}, .013f);
        p.Egg(rose, {d * .25f, -.05f, -.265f}, {.055f, .035f, .03f});
        p.Egg(ruby, {d * .045f, -.04f, -.40f}, {.020f, .034f, .012f});
    }
    // Reaches down to .23 while the body ends at .295, so the coin looks part of the way in.
    p.Disc(coinRim, {0, .36f, -.02f}, .13f, .035f, .025f, facing);
    p.Disc(coinFace, {0, .36f, -.045f}, .085f, .02f, .01f, facing);
    return t;
}
inline const Stuff cardboard = Make(0xFFD8A0, 0xE0A868, 0x8C5428, {.gloss = .1f, .blur = .2f});
inline const Stuff cardboardDark = Make(0xE0A868, 0xB87C44, 0x6C3C1C, {.gloss = .1f, .blur = .2f});
inline Thing Parcel(bool open = false) {
    Thing t{.pitch = .34f};
    Body& p = t.body;
    p.Box(cardboard, {0, -.08f, 0}, {.35f, .27f, .28f}, .03f);
    if (open) {
        // Cut before the flaps are added, so that they stay whole. The floor of the hollow is at y
        // -.17.
        p.Box(cardboardDark, {0, .10f, 0}, {.315f, .27f, .245f}, .01f).Carve();
        for (const float d : {-1.f, 1.f})
            p.Box(cardboard, {d * .41f, .16f, 0}, {.10f, .018f, .27f}, .015f, {0, 0, d * -.5f});
        p.Box(cardboard, {0, .11f, -.34f}, {.33f, .018f, .085f}, .015f, {-.9f, 0, 0});
    } else {
        p.Box(cream, {0, -.07f, 0}, {.065f, .272f, .286f}, .02f);
    }
    p.Box(white, {.20f, -.20f, -.28f}, {.09f, .06f, .01f}, .01f);
    return t;
}
// Centred on its knot at the origin, which makes it easy to set on another thing.
inline Thing Bow(Stuff stuff = ruby) {
    Thing t;
    for (const float d : {-1.f, 1.f}) {
        t.body.Limb(stuff, {d * .04f, 0, 0}, {d * .25f, .05f, 0}, .05f, .125f).Deep(.6f);
        t.body.Limb(stuff, {d * .04f, -.02f, .03f}, {d * .17f, -.26f, .03f}, .045f, .065f).Deep(.5f);
    }
    t.body.Ball(stuff, {0, 0, -.04f}, .078f);
    return t;
}

}  // namespace toys
