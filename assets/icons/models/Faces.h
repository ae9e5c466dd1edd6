// Heads of people and animals, for those who do not want to show their own.
#pragma once

#include "icons/models/Signs.h"

namespace toys {

// Two heads and shoulders are friends.
inline Thing Friend(Stuff clothes, Stuff hair, bool plaits = false) {
    Thing t;
    Body& p = t.body;
    // plaits is part of the inner loop's condition, so without them nothing is added. The third
    // ball on either side is gold and closes the plait.
    for (const float d : {-1.f, 1.f})
        for (int i = 0; i < 3 && plaits; ++i)
            p.Ball(i < 2 ? hair : gold, {d * (.22f + .02f * i), -.05f - .085f * i, -.03f}, .065f - .010f * i);
    p.Limb(clothes, {0, -.28f, .05f}, {0, -.36f, .05f}, .23f, .26f).Deep(.6f);
    // Cuts the shoulders off flat at y -.42. It comes before the head, so it works on the clothes.
    p.Box(clothes, {0, -.62f, 0}, {1, .20f, 1}, .01f).Carve(.02f);
    p.Ball(skin, {0, .05f, 0}, .215f);
    p.Egg(hair, {0, .15f, .05f}, {.245f, .19f, .21f});
    for (const float d : {-1.f, 1.f}) p.Egg(ink, {d * .085f, .03f, -.205f}, {.026f, .036f, .015f});
    // From pi to 2 * pi is the lower half of the ring, a smile; .3 off both ends keeps it short.
    Arc(p, ruby, {0, 0, -.205f}, .05f, .045f, pi + .3f, 2 * pi - .3f, .013f);
    return t;
}
// Nose and mouth follow high, while wide sizes the muzzle alone, so a head can have a broader one
// without a bigger nose.
inline void Muzzle(Body& p, Stuff stuff, Stuff nose, float high = -.10f, float wide = .15f) {
    p.Egg(stuff, {0, high, -.25f}, {wide, wide * .72f, .10f});
    p.Egg(nose, {0, high + .055f, -.345f}, {.052f, .036f, .03f});
    for (const float d : {-1.f, 1.f}) Arc(p, dark, {d * .032f, high - .012f, -.345f}, .032f, .034f, pi, 2 * pi, .010f);
}
// The defaults suit Bear's head. Heads of another shape pass their own numbers, since cheeks set
// too far back would vanish inside the fur.
inline void Cheeks(Body& p, float apart = .25f, float high = -.09f, float front = -.215f) {
    for (const float d : {-1.f, 1.f}) p.Egg(rose, {d * apart, high, front}, {.05f, .034f, .03f});
}
inline const Stuff greyFur = Make(0xE0E4F4, 0xA0A8C4, 0x505878, {.gloss = .35f, .blur = .2f});
inline const Stuff sandFur = Make(0xFFDC98, 0xF4B458, 0xA86020, {.gloss = .35f, .blur = .2f});
inline const Stuff blackFur = Make(0x605878, 0x38304C, 0x181024, {.gloss = .35f, .blur = .2f});
inline Thing Bear(Stuff fur = bearFur, Stuff muzzle = cream, Stuff inner = skin) {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Ball(fur, {d * .26f, .25f, .02f}, .125f);
        p.Egg(inner, {d * .26f, .25f, -.09f}, {.07f, .07f, .035f});
    }
    p.Egg(fur, {0, -.02f, 0}, {.37f, .32f, .28f});
    Muzzle(p, muzzle, dark, -.10f, .16f);
    Eyes(p, .155f, .03f, -.25f);
    Cheeks(p);
    return t;
}
inline Thing Panda() {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) p.Ball(blackFur, {d * .27f, .26f, .02f}, .125f);
    p.Egg(whiteFur, {0, -.02f, 0}, {.38f, .33f, .28f});
    // The patches lie behind the eyes and lean opposite ways. The eyes are built here and not by
    // Eyes, since white must part the black pupil from the black patch.
    for (const float d : {-1.f, 1.f})
        p.Egg(blackFur, {d * .165f, .005f, -.235f}, {.095f, .115f, .05f}, {0, 0, d * -.5f});
    for (const float d : {-1.f, 1.f}) {
        p.Ball(white, {d * .15f, .02f, -.265f}, .05f);
        p.Egg(black, {d * .145f, .02f, -.305f}, {.034f, .040f, .02f});
    }
    Muzzle(p, whiteFur, dark, -.13f, .12f);
    Cheeks(p, .27f, -.12f, -.20f);
    return t;
}
inline Thing Koala() {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Egg(greyFur, {d * .33f, .13f, .04f}, {.165f, .165f, .10f});
        p.Egg(rose, {d * .34f, .12f, -.04f}, {.10f, .10f, .04f});
    }
    p.Egg(greyFur, {0, -.03f, 0}, {.33f, .32f, .27f});
    // The long nose takes the place of a muzzle, so the mouth is drawn here too, as a single arc.
    p.Egg(blackFur, {0, -.06f, -.27f}, {.075f, .115f, .07f});
    Arc(p, dark, {0, -.18f, -.27f}, .06f, .04f, pi, 2 * pi, .011f);
    Eyes(p, .16f, .03f, -.235f);
    Cheeks(p, .21f, -.11f, -.215f);
    return t;
}
// tall is the height of the middle of the ear's tip. The inner ear is narrower, ends lower and
// stands a little before the outer one, so a border of fur is left: by default the tips are at
// .31, .42 and .29, .33.
inline void PointedEars(Body& p, Stuff fur, Stuff inner, float apart = .24f, float tall = .42f) {
    for (const float d : {-1.f, 1.f}) {
        p.Limb(fur, {d * apart * .85f, .14f, 0}, {d * (apart + .07f), tall, 0}, .145f, .03f).Deep(.5f);
        p.Limb(inner, {d * (apart * .87f + .005f), .16f, -.05f}, {d * (apart + .05f), tall - .09f, -.03f}, .08f, .015f)
            .Deep(.5f);
    }
}
inline Thing Cat(Stuff fur = sandFur, Stuff stripes = foxFur) {
    Thing t;
    Body& p = t.body;
    PointedEars(p, fur, rose);
    p.Egg(fur, {0, -.04f, 0}, {.37f, .30f, .27f});
    // The three stripes draw together and get thinner towards the eyes.
    for (int i = -1; i <= 1; ++i) p.Limb(stripes, {i * .085f, .235f, -.13f}, {i * .065f, .12f, -.245f}, .026f, .016f);
    for (const float d : {-1.f, 1.f})
        for (int i = 0; i < 2; ++i)
            p.Limb(stripes, {d * .355f, -.03f - i * .09f, -.06f}, {d * .26f, -.04f - i * .075f, -.205f}, .024f, .012f);
    Muzzle(p, white, ruby, -.12f, .125f);
    Eyes(p, .155f, .01f, -.24f);
    return t;
}
inline Thing Dog(Stuff fur = foxFur, Stuff ears = bearFur) {
    Thing t;
    Body& p = t.body;
    p.Egg(fur, {0, -.01f, 0}, {.33f, .32f, .27f});
    p.Limb(white, {0, .24f, -.10f}, {0, .0f, -.21f}, .05f, .085f).Deep(.9f);
    // Hanging ears: the limb starts high on the head and gets thicker downwards.
    for (const float d : {-1.f, 1.f})
        p.Limb(ears, {d * .26f, .20f, -.02f}, {d * .36f, -.10f, -.04f}, .10f, .125f).Deep(.6f);
    Muzzle(p, white, black, -.11f, .165f);
    p.Egg(ruby, {0, -.225f, -.29f}, {.05f, .065f, .03f});
    Eyes(p, .145f, .05f, -.25f);
    return t;
}
inline Thing Fox() {
    Thing t;
    Body& p = t.body;
    PointedEars(p, foxFur, cream);
    p.Egg(foxFur, {0, -.03f, 0}, {.36f, .28f, .26f});
    // The snout tapers from .22 to .05 and takes the place of Muzzle, so the nose is added by hand
    // below.
    p.Limb(foxFur, {0, -.08f, -.08f}, {0, -.24f, -.22f}, .22f, .05f).Melt(.05f);
    for (const float d : {-1.f, 1.f}) p.Limb(white, {d * .25f, -.10f, -.12f}, {d * .05f, -.20f, -.25f}, .115f, .05f);
    p.Egg(black, {0, -.19f, -.315f}, {.052f, .042f, .035f});
    Eyes(p, .14f, .02f, -.25f);
    return t;
}
inline Thing Rabbit() {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f}) {
        p.Limb(greyFur, {d * .11f, .10f, 0}, {d * .17f, .40f, 0}, .085f, .080f).Deep(.7f);
        p.Limb(rose, {d * .115f, .14f, -.05f}, {d * .17f, .39f, -.05f}, .045f, .042f).Deep(.6f);
    }
    // The head sits lower than the other heads here, which leaves room for ears that reach up to
    // .48.
    p.Egg(greyFur, {0, -.14f, 0}, {.32f, .275f, .25f});
    Muzzle(p, white, ruby, -.20f, .125f);
    p.Box(white, {0, -.285f, -.315f}, {.035f, .035f, .015f}, .012f);
    Eyes(p, .145f, -.08f, -.225f);
    Cheeks(p, .23f, -.18f, -.18f);
    return t;
}
inline Thing Lion() {
    Thing t;
    Body& p = t.body;
    // Twelve limbs, 30 degrees apart, overlap to a full mane. It stands .05 behind the origin and
    // the face .05 before it, so the face comes out of the mane.
    for (int i = 0; i < 12; ++i)
        p.Limb(pumpkin, Way(i * pi / 6) * .22f + V{0, 0, .05f}, Way(i * pi / 6) * .34f + V{0, 0, .05f}, .11f, .085f)
            .Deep(.8f);
    for (const float d : {-1.f, 1.f}) p.Ball(sandFur, {d * .22f, .22f, -.10f}, .075f);
    p.Egg(sandFur, {0, -.01f, -.05f}, {.285f, .265f, .23f});
    Muzzle(p, cream, dark, -.09f, .14f);
    Eyes(p, .125f, .04f, -.255f);
    return t;
}
inline Thing Frog() {
    Thing t;
    Body& p = t.body;
    p.Egg(clover, {0, -.07f, 0}, {.39f, .28f, .27f});
    for (const float d : {-1.f, 1.f}) {
        p.Ball(clover, {d * .21f, .17f, -.04f}, .135f).Melt(.03f);
        p.Ball(white, {d * .21f, .18f, -.105f}, .095f);
        p.Egg(black, {d * .20f, .18f, -.185f}, {.05f, .058f, .03f});
        // The glint keeps to the same side in both eyes, so its offset of .018 isn't multiplied by
        // d.
        p.Ball(white, {d * .20f - .018f, .205f, -.205f}, .018f);
        p.Ball(dark, {d * .035f, -.02f, -.27f}, .012f);
    }
    Arc(p, dark, {0, -.07f, -.255f}, .19f, .10f, pi + .15f, 2 * pi - .15f, .017f);
    Cheeks(p, .27f, -.10f, -.19f);
    return t;
}
inline Thing Owl() {
    Thing t;
    Body& p = t.body;
    for (const float d : {-1.f, 1.f})
        p.Limb(bearFur, {d * .20f, .15f, 0}, {d * .31f, .38f, -.03f}, .12f, .02f).Deep(.7f);
    p.Egg(bearFur, {0, -.02f, 0}, {.35f, .34f, .27f});
    // Each layer is smaller and nearer than the one before, from cream at -.215 to the glint at
    // -.312, or it would be hidden.
    for (const float d : {-1.f, 1.f}) {
        p.Egg(cream, {d * .145f, .03f, -.215f}, {.155f, .155f, .06f});
        p.Egg(gold, {d * .14f, .03f, -.26f}, {.10f, .10f, .04f});
        p.Egg(black, {d * .135f, .03f, -.295f}, {.062f, .062f, .025f});
        p.Ball(white, {d * .135f - .022f, .055f, -.312f}, .022f);
    }
    p.Limb(orange, {0, -.05f, -.29f}, {0, -.15f, -.31f}, .048f, .012f);
    // Three feathers above and two below: i 0 to 2 give x -.10, 0 and .10, while i 3 and 4 give
    // -.05 and .05, under the gaps.
    for (int i = 0; i < 5; ++i)
        p.Egg(sandFur, {(i < 3 ? i - 1 : i - 3.5f) * .10f, i < 3 ? -.20f : -.28f, i < 3 ? -.22f : -.17f},
              {.04f, .03f, .02f});
    return t;
}
inline Thing Unicorn() {
    Thing t;
    Body& p = t.body;
    PointedEars(p, whiteFur, rose, .22f, .34f);
    p.Egg(whiteFur, {0, .02f, 0}, {.29f, .29f, .25f});
    // A second egg, lower and nearer, draws the face out to a long muzzle.
    p.Egg(whiteFur, {0, -.19f, -.08f}, {.215f, .17f, .22f}).Melt(.08f);
    p.Limb(gold, {0, .23f, -.14f}, {0, .47f, -.20f}, .062f, .012f);
    const Stuff hair[] = {pink, lilac, sky};
    // The strands fall to the right, and each reaches further down than the last.
    for (int i = 0; i < 3; ++i)
        p.Limb(hair[i], {.02f + i * .09f, .26f - i * .03f, -.08f + i * .02f},
               {.14f + i * .11f, .04f - i * .13f, -.14f + i * .05f}, .085f, .065f);
    p.Limb(pink, {-.03f, .26f, -.10f}, {-.13f, .17f, -.19f}, .075f, .05f);
    for (const float d : {-1.f, 1.f}) p.Egg(rose, {d * .075f, -.20f, -.285f}, {.025f, .032f, .015f});
    Arc(p, dark, {0, -.255f, -.265f}, .06f, .03f, pi, 2 * pi, .010f);
    Eyes(p, .15f, -.01f, -.215f);
    return t;
}
inline Thing Snowman() {
    Thing t;
    Body& p = t.body;
    // The brim is at .20 and the top of the head at .23, so the hat sits on the head and doesn't
    // float above it.
    p.Disc(ink, {0, .20f, 0}, .27f, .035f, .03f);
    p.Cone(ink, {0, .33f, 0}, .17f, .12f, .19f, .03f);
    p.Cone(ruby, {0, .25f, 0}, .185f, .035f, .185f, .02f);
    p.Ball(whiteFur, {0, -.08f, 0}, .31f);
    p.Limb(orange, {0, -.06f, -.29f}, {.13f, -.09f, -.42f}, .052f, .012f);
    // i * i lifts the ends of the mouth: -.215 in the middle, -.167 at both corners.
    for (int i = -2; i <= 2; ++i) p.Ball(ink, {i * .06f, -.215f + .012f * i * i, -.27f}, .020f);
    p.Ring(coral, {0, -.33f, 0}, .20f, .075f);
    Eyes(p, .115f, .02f, -.265f);
    return t;
}
inline Thing Corgi() {  // Biscuit, the player's own dog
    Thing t;
    Body& p = t.body;
    PointedEars(p, foxFur, rose, .25f, .43f);
    p.Egg(foxFur, {0, -.05f, 0}, {.36f, .28f, .26f});
    // The blaze widens from .030 on the forehead to .085 at the muzzle.
    p.Limb(white, {0, .19f, -.155f}, {0, -.04f, -.245f}, .030f, .085f).Deep(.7f);
    p.Egg(white, {0, -.16f, -.19f}, {.225f, .13f, .10f});
    Muzzle(p, white, black, -.10f, .15f);
    p.Egg(ruby, {0, -.205f, -.30f}, {.045f, .055f, .025f});
    // This head passes one more number to Eyes than the others here, which leave it at its
    // default.
    Eyes(p, .155f, .02f, -.24f, .055f);
    return t;
}

}  // namespace toys
