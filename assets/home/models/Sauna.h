// Saunas.
#pragma once

#include "home/models/Clothes.h"
#include "home/models/Fireplaces.h"

namespace rooms {

// Being inline, they are one object each for all files that include this header.
inline const Material Birch = Wood(0xFAEBD0, 0xE6C79A), Iron = Plain(0x4B4449, .10f, .35f);
// Two steps to sit on, of boards with gaps between them.
inline Piece SaunaBench(const Material& wood, float half) {
    Piece p;
    for (int step = 0; step < 2; ++step) {
        // Step 0 is the upper one, at the wall; step 1 is lower and further out. Sauna.cpp repeats
        // these heights for the boards in its shell, the towels and the dog.
        const float y = step ? .46f : .90f, z = step ? -.64f : -.10f;
        // Boards .116 deep at steps of .135 leave gaps of .019.
        for (int i = 0; i < 4; ++i) p.Add(S::Box, {0, y, z - .07f - i * .135f}, {half, .024f, .058f}, wood, .018f);
        for (int i = 0; i < 2; ++i)  // its front
            p.Add(S::Box, {0, y - .12f - i * .15f, z - .50f}, {half - .03f, .058f, .016f}, wood, .012f);
        // For a half of 1.36 the posts stand at -1.24, -.42, .41 and 1.23, and the next, at 2.06,
        // ends the loop. half has to be more than .12: otherwise the step is not positive and the
        // loop would not end.
        for (float x = -half + .12f; x < half; x += (2 * half - .24f) / 3.01f)
            p.Add(S::Box, {x, y / 2 - .01f, z - .46f}, {.035f, y / 2 - .01f, .035f}, wood, .014f);
    }
    for (int i = 0; i < 2; ++i)  // to lean against
        p.Add(S::Box, {0, 1.14f + i * .15f, -.13f}, {half - .02f, .056f, .018f}, wood, .014f);
    return p;
}
// A place for fire: a slab, a wall, and a hood that takes the smoke.
inline Piece SaunaHearth(const Material& stone, const Material& mortar, const Material& hood) {
    Piece p;
    // The top of the slab is at .10; Sauna.cpp puts the stoves at that height.
    p.Add(S::Box, {0, .05f, -.62f}, {.74f, .05f, .60f}, stone, .03f);
    p.Add(S::Box, {0, .80f, -.05f}, {.66f, .75f, .053f}, mortar, .01f);
    p.Add(S::Disc, {0, 1.86f, -.47f}, {.70f, .24f, .46f}, hood, .03f).Tip(.25f);
    // The pipe begins at 2.00, below the top of the hood at 2.10, so that the two overlap where
    // they are blended. Pipe, hood and brass rim keep the same proportion of depth to width, about
    // .66.
    p.Add(S::Disc, {0, 2.95f, -.47f}, {.235f, .95f, .155f}, hood, .02f).Blend(.05f);
    p.Add(S::Disc, {0, 1.645f, -.47f}, {.725f, .035f, .476f}, Brass, .020f);
    return p;
}
// What that wall is built of.
inline Piece HearthStones(const Material& stone, const Material& pale) {
    Piece p;
    for (int row = 0; row < 6; ++row) {
        float x = -.68f;
        for (int i = 0; i < 4; ++i) {
            // Both corrections cancel out over four stones, so a row always comes to 4 * .34 =
            // 1.36, from -.68 to .68. Row 0 has .225, .375, .305 and .455; row 1 has .415, .265,
            // .415 and .265, so the joints do not stand above each other. Change one sign and the
            // rows end raggedly.
            const float wide = .34f + ((i + row) & 1 ? .075f : -.075f) + (row % 3 - 1) * (i < 2 ? .04f : -.04f);
            // Each stone is .008 short on both sides, which leaves joints of .016. Its face is at
            // z = -.13 and the mortar of SaunaHearth at -.103, so the wall shows only in the
            // joints.
            p.Add(S::Box, {x + wide / 2, .215f + row * .235f, -.08f}, {wide / 2 - .008f, .108f, .05f},
                  (i * 2 + row * 3) % 5 < 2 ? pale : stone, .045f);
            x += wide;
        }
    }
    return p;
}
// Logs, their cut ends to the front.
inline Piece Firewood() {
    Piece p;
    const Material bark = Wood(0x9A6A48, 0x6F472D);
    const Material cut =
        Patterned(0xF6DDB0, 0xCF9C62, [](V s, V) { return .8f * Band(Length(s.x, s.y) / .030f, .3f); });
    for (int row = 0; row < 4; ++row)
        for (int i = 0; i < 4 - row; ++i) {
            // Each row has one log less and is centred, so its logs lie over the gaps of the row
            // below: -.213, -.071, .071, .213, then -.142, 0, .142. Thick and thin ones alternate,
            // and .066 + .073 = .139 stays under the spacing of .142.
            const float r = .066f + .007f * ((i + row) & 1), x = (i - (3 - row) * .5f) * .142f, y = .07f + row * .122f;
            const float front = -.40f - .03f * Fraction(i * .618f + row * .37f);
            // front is negative, so -front / 2 is half the length, and the centre at front / 2
            // puts every back end at z = 0 while the front ends vary from -.40 to -.43.
            p.Add(S::Disc, {x, y, front / 2}, {r, -front / 2, r}, bark, .012f).Turn({Quarter, 0, 0});
            // The cut face is smaller than the log, so that a rim of bark stays around it.
            p.Add(S::Disc, {x, y, front}, {r * .86f, .006f, r * .86f}, cut, .004f).Turn({Quarter, 0, 0});
        }
    return p;
}
// A lamp behind slats, for a wall.
inline Piece SlatLamp(const Material& wood) {
    Piece p;
    p.Add(S::Egg, {0, 0, -.09f}, {.105f, .15f, .085f}, Glowing(0xFFCB70, 0xFFE9B0, 2));
    // The slats stand on an arc of .18 and are turned by the same angle that places them, so that
    // each has its flat side outwards.
    for (int i = -2; i <= 2; ++i)
        p.Add(S::Box, {.18f * std::sin(i * .62f), 0, -.18f * std::cos(i * .62f)}, {.026f, .20f, .010f}, wood, .008f)
            .Turn({0, i * -.62f, 0});
    for (float y : {-.17f, .17f}) p.Add(S::Disc, {0, y, 0}, {.175f, .016f, .175f}, wood, .008f);
    p.Add(S::Egg, {0, 0, -.10f}, All(.55f), Halo(0xFFC47A, .36f));
    // The light sits at -.26, in front of the slats at -.18, so that they are not in its way into
    // the room. Sauna.cpp takes it from lights[0], so it has to stay the first.
    p.lights.push_back({{0, 0, -.26f}, V{1, .62f, .30f} * 4.5f, .16f, .8f});
    return p;
}
inline Piece FoldedTowels(const std::vector<uint32_t>& colours) {
    Piece p;
    float y = 0;
    for (const uint32_t colour : colours) {
        // y rises inside the loop's head and runs on from one towel to the next. A layer is .038
        // thick and the next begins .034 higher, so they press into each other. Three colours make
        // six layers; none make an empty piece.
        for (int fold = 0; fold < 2; ++fold, y += .034f)
            p.Add(S::Box, {.004f * std::sin(y * 90), y + .018f, 0}, {.19f, .019f, .13f}, Cloth(colour, colour), .018f)
                .Puff(.004f);
    }
    return p;
}
// A heap of stones on which the water hisses, on the top of a stove.
inline Piece HissingStones() {
    Piece p;
    const uint32_t greys[] = {0x9C9AA6, 0xB9B4B8, 0x837F8C, 0xCFC8C6};
    for (int i = 0; i < 20; ++i) {
        // Turning by the golden angle, 2.39996, and taking a root for the distance spreads the
        // stones evenly without rows. The first lies .046 from the middle and the last .286; since
        // height falls with the distance, that makes a heap, from .149 down to .041.
        const float a = i * 2.39996f, out = std::sqrt((i + .5f) / 20) * .29f,
                    size = .080f + .022f * Fraction(i * .618f);
        p.Add(S::Egg, {std::cos(a) * out, .17f - out * .45f, std::sin(a) * out}, {size, size * .78f, size * .9f},
              Plain(greys[i % 4], 0))
            .Turn({0, i * 1.3f, .2f * std::sin(i * 3.f)});
    }
    // Puffs of .070 to each side at steps of .075 run together into one wisp. The first of each
    // has no blend, so that it does not melt into what was added before it.
    for (int i = 0; i < 3; ++i)  // three wisps
        for (int k = 0; k < 6; ++k)
            p.Add(S::Egg, {(i - 1) * .17f + .035f * std::sin(k * .9f + i * 2), .30f + k * .075f + .05f * (i & 1), 0},
                  {.032f + .006f * k, .070f, .032f}, Steam)
                .Blend(k > 0 ? .05f : 0);
    return p;
}
// A stove of iron with a glowing door, and stones on top.
inline Piece HotStones() {
    Piece p;
    p.Add(S::Disc, {0, .40f, 0}, {.34f, .30f, .34f}, Iron, .05f);
    for (float y : {.13f, .68f}) p.Add(S::Ring, {0, y, 0}, All(.345f), Brass, .020f);
    // The two low bits of i choose the side and the front or back, which gives the four corners.
    // The legs lean outwards.
    for (int i = 0; i < 4; ++i)
        p.Add(S::Rod, {i & 1 ? .22f : -.22f, .14f, i & 2 ? .18f : -.18f}, {i & 1 ? .05f : -.05f, -.12f, 0}, Iron,
              .035f);
    p.Add(S::Box, {0, .40f, -.335f}, {.17f, .14f, .03f}, Iron, .025f);
    // Door, glow and bars each lie a little further out, with faces at -.365, -.372 and -.385; a
    // glow set further back would vanish in the iron.
    p.Add(S::Box, {0, .40f, -.360f}, {.125f, .095f, .012f}, Glowing(0xFF7A22, 0xFFC860, 1.5f), .010f);
    for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {i * .062f, .31f, -.375f}, {0, .18f, 0}, Iron, .010f);
    p.Add(S::Egg, {.205f, .40f, -.350f}, All(.026f), Brass);
    Put(p, HissingStones(), {0, .69f, 0});
    // The light is in front of the door, at -.55, because inside the stove the iron would surround
    // it.
    p.lights.push_back({{0, .42f, -.55f}, V{1, .50f, .20f} * 2.2f, .10f, .5f});
    return p;
}
// Enamelled, with a window on the fire and its stones behind a rail.
inline Piece StoneStove(const Material& enamel) {
    Piece p;
    for (int d = -1; d <= 1; d += 2)
        for (float z : {-.20f, .20f}) p.Add(S::Rod, {d * .30f, .14f, z}, {d * .03f, -.12f, 0}, Iron, .034f);
    p.Add(S::Box, {0, .42f, 0}, {.38f, .30f, .29f}, enamel, .06f);
    p.Add(S::Box, {0, .73f, 0}, {.42f, .025f, .33f}, Iron, .020f);
    // The plate ends at .755 and the stones start just above it. At .88 their heap is narrow
    // enough for the rail, which runs at .39 and .31 from the middle.
    Put(p, HissingStones(), {0, .765f, 0}, {}, .88f);
    for (float z : {-.31f, .31f}) p.Add(S::Rod, {-.39f, .85f, z}, {.78f, 0, 0}, Brass, .013f);
    for (float x : {-.39f, .39f}) {
        p.Add(S::Rod, {x, .85f, -.31f}, {0, 0, .62f}, Brass, .013f);
        for (float z : {-.31f, .31f}) p.Add(S::Rod, {x, .74f, z}, {0, .11f, 0}, Brass, .013f);
    }
    p.Add(S::Box, {0, .43f, -.290f}, {.265f, .205f, .025f}, Iron, .035f);
    p.Add(S::Box, {0, .43f, -.312f}, {.215f, .155f, .010f}, Glowing(0xC8401C, 0xFFB040, 1.1f), .020f);
    // One log rises by .015 and the other falls by as much, so they lean towards each other
    // instead of lying parallel.
    for (int i = 0; i < 2; ++i)
        p.Add(S::Rod, {-.15f, .305f + .04f * i, -.330f}, {.30f, .015f - .03f * i, 0}, Wood(0x8A5A36, 0x5E3C26), .026f);
    // The flame in the middle is the tallest, .22 against .15, and the outer two are shifted in
    // opposite directions.
    for (int i = -1; i <= 1; ++i)
        Flame(p, {i * .085f, .33f, -.330f}, i ? .15f : .22f, i * .12f, 0xFFE27A, 0xFF8A2C, 1.7f, i < 0 ? 0 : .02f);
    p.Add(S::Rod, {.24f, .36f, -.345f}, {0, .14f, 0}, Brass, .014f);
    p.Add(S::Rod, {-.38f, .68f, -.350f}, {.76f, 0, 0}, Brass, .015f);
    p.lights.push_back({{0, .42f, -.60f}, V{1, .50f, .20f} * 2.8f, .10f, .5f});
    return p;
}
// Staves and hoops, with a ladle in the water.
inline Piece Bucket(const Material& paint) {
    Piece p;
    constexpr int staves = 18;
    for (int i = 0; i < staves; ++i) {
        // 18 staves on a circle of .205 are .0716 apart and .075 wide, so they just overlap. With
        // fewer of them, or a larger circle, the bucket would show slits.
        const float a = i * 6.2832f / staves;
        // The lean comes first and the turn around the middle after it, so that each stave leans
        // outwards; the other way round they would all lean to the same side of the room.
        p.Add(S::Box, {std::cos(a) * .205f, .19f, std::sin(a) * .205f}, {.0375f, .185f, .018f}, paint, .014f)
            .Turn({-.13f, 0, 0})
            .Turn({0, -Quarter - a, 0});
    }
    p.Add(S::Disc, {0, .15f, 0}, {.17f, .14f, .17f}, Plain(0x6B5340, 0), .01f).Tip(.19f);
    p.Add(S::Disc, {0, .295f, 0}, {.205f, .006f, .205f}, Plain(0xA9DCEB, .10f, .1f), .004f);
    // The hoops widen by .13 for each unit of height, as the staves do with their lean of .13; the
    // two numbers belong together.
    for (float y : {.085f, .285f}) p.Add(S::Ring, {0, y, 0}, All(.196f + y * .13f), Brass, .015f);
    Pipe(p, {{-.235f, .33f, .02f}, {-.20f, .50f, .06f}, {0, .58f, .08f}, {.20f, .50f, .06f}, {.235f, .33f, .02f}},
         .013f, Brass);
    p.Add(S::Rod, {0, .56f, .078f}, {0, .04f, .004f}, Oak, .020f);
    p.Add(S::Rod, {.02f, .30f, -.05f}, {.30f, .30f, -.10f}, Birch, .019f);  // the ladle
    p.Add(S::Egg, {.335f, .615f, -.155f}, All(.028f), Birch);
    return p;
}
// Snow to rub oneself with. Somebody has used up some of it.
inline Piece SnowTub(const Material& paint) {
    Piece p;
    constexpr int staves = 22;
    for (int i = 0; i < staves; ++i) {
        const float a = i * 6.2832f / staves;
        // Two staves opposite each other are taller and serve as handles: they end at .385, the
        // others at .265. For them to be opposite, the number of staves has to be even.
        const bool isEar = i == 0 || i == staves / 2;
        p.Add(S::Box, {std::cos(a) * .255f, isEar ? .195f : .135f, std::sin(a) * .255f},
              {.0375f, isEar ? .190f : .130f, .018f}, paint, .014f)
            .Turn({-.10f, 0, 0})
            .Turn({0, -Quarter - a, 0});
    }
    for (float y : {.060f, .205f}) p.Add(S::Ring, {0, y, 0}, All(.255f + y * .10f), Brass, .015f);
    const Material snow = Plain(0xF6FAFF, .03f), pale = Plain(0xFFFFFF, .03f);
    p.Add(S::Egg, {0, .225f, 0}, {.250f, .110f, .250f}, snow);
    for (int i = 0; i < 6; ++i)
        p.Add(S::Egg, {.17f * std::cos(i * 1.05f), .255f, .17f * std::sin(i * 1.05f)}, All(.075f + .015f * (i & 1)),
              snow)
            .Blend(.04f);
    // All parts of the snowman are placed from this point, a little below the top of the snow at
    // .335, so that he stands in it and can be moved as a whole.
    const V man{-.02f, .32f, -.04f};
    p.Add(S::Egg, man + V{0, .060f}, All(.098f), pale);
    p.Add(S::Egg, man + V{0, .205f}, All(.072f), pale).Blend(.008f);
    p.Add(S::Rod, man + V{-.005f, .205f, -.070f}, {-.012f, -.006f, -.060f}, Plain(0xF58A32, 0), .014f).Tip(.003f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, man + V{d * .026f, .228f, -.064f}, All(.0095f), Dark);
        p.Add(S::Rod, man + V{d * .085f, .085f, 0}, {d * .100f, .070f, -.02f}, Plain(0x8A5A36, 0), .008f).Tip(.005f);
    }
    for (int i = 0; i < 2; ++i) p.Add(S::Egg, man + V{0, .085f - .045f * i, -.096f}, All(.010f), Dark);
    // The scarf lies where head and body meet and covers the seam.
    p.Add(S::Ring, man + V{0, .140f}, All(.066f), Cloth(0x5C93D6, 0xFFFFFF, Stripes, .1f), .017f);
    p.Add(S::Rod, man + V{.040f, .135f, -.056f}, {.012f, -.065f, -.030f}, Cloth(0x5C93D6, 0xFFFFFF), .016f);
    Put(p, FeltHat(Cloth(0xF4EBDD, 0xD9CDBB), Cloth(0xE0503F, 0xC23B30)), man + V{0, .250f}, {.05f, .2f, .10f}, .48f);
    p.Add(S::Rod, {.13f, .28f, -.10f}, {.17f, .27f, -.06f}, Birch, .018f);  // a shovel
    return p;
}
// Iron, with a long arm; what it brings up is colder than snow.
inline Piece WaterPump(const Material& iron) {
    Piece p;
    p.Add(S::Disc, {.10f, .030f, .06f}, {.150f, .030f, .150f}, iron, .02f).Tip(.120f);
    p.Add(S::Disc, {.10f, .300f, .06f}, {.062f, .260f, .062f}, iron, .01f).Blend(.03f);
    p.Add(S::Disc, {.10f, .640f, .06f}, {.092f, .110f, .092f}, iron, .03f);
    // Each ring gets its own radius, because the column is .062 thick and the head .092.
    for (float y : {.10f, .52f, .745f})
        p.Add(S::Ring, {.10f, y, .06f}, All(y > .7f ? .096f : y > .5f ? .078f : .068f), Brass, .014f);
    p.Add(S::Disc, {.10f, .785f, .06f}, {.088f, .030f, .088f}, iron, .015f).Tip(.030f);
    p.Add(S::Egg, {.10f, .845f, .06f}, {.030f, .038f, .030f}, Brass);
    Pipe(p, {{.06f, .64f, .05f}, {-.08f, .66f, .02f}, {-.17f, .62f, -.02f}, {-.185f, .53f, -.03f}}, .040f, iron, .034f);
    Pipe(p, {{.10f, .78f, .06f}, {.22f, .86f, .05f}, {.33f, .80f, .04f}, {.37f, .60f, .03f}, {.42f, .40f, .02f}}, .020f,
         iron, .017f);
    p.Add(S::Egg, {.425f, .375f, .018f}, {.032f, .042f, .032f}, Oak);
    // The water starts at the mouth of the spout and falls to .52 - .27 = .25. The bucket below is
    // scaled by .80, which puts its water at .30 * .80 = .24, so the stream just about meets it.
    // Move spout, bucket or scale, and this has to follow.
    p.Add(S::Rod, {-.187f, .52f, -.032f}, {-.008f, -.27f, -.006f}, Plain(0xC8F1F8, .06f, .1f), .024f).Tip(.020f);
    Put(p, Bucket(Birch), {-.20f, 0, -.04f}, {0, .5f, 0}, .80f);
    return p;
}
inline Piece Thermometer(const Material& wood) {
    Piece p;
    p.Add(S::Box, {0, .24f, 0}, {.095f, .235f, .020f}, wood, .018f);
    p.Add(S::Disc, {0, .47f, 0}, {.095f, .020f, .095f}, wood, .016f).Turn({Quarter, 0, 0}).Blend(.01f);
    p.Add(S::Box, {0, .265f, -.022f}, {.066f, .175f, .006f}, Cream, .005f);
    for (int i = 0; i < 9; ++i)
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Box, {d * .040f, .145f + i * .033f, -.030f}, {i % 4 ? .010f : .017f, .004f, .003f}, Dark, .002f);
    p.Add(S::Rod, {0, .13f, -.036f}, {0, .27f, 0}, Plain(0xFFFFFF, .06f, .1f), .0145f);
    // The red column lies .006 further out than the white tube and so covers its lower part. It
    // ends at .10 + .22 = .32, which is the reading.
    p.Add(S::Rod, {0, .10f, -.042f}, {0, .22f, 0}, Plain(0xE5373C, .06f, .1f), .0125f);
    p.Add(S::Egg, {0, .085f, -.040f}, All(.030f), Plain(0xE5373C, .06f, .1f));
    p.Add(S::Egg, {0, .495f, -.024f}, {.026f, .026f, .010f}, Brass);
    return p;
}
// Birch twigs, to beat each other with. They hang from the middle peg.
inline Piece Whisk() {
    Piece p;
    const Material leaf = Leafy(0x9AD65A, 0x4C9F45), twig = Plain(0xB98A5A);
    p.Add(S::Ring, {0, -.02f, -.14f}, All(.040f), Plain(0xE9D2A8, 0), .009f).Turn({Quarter, 0, 0});
    // The twigs are close together at the top, .036 to each side, and fan out to .114 at the
    // bottom.
    for (int i = 0; i < 7; ++i)
        p.Add(S::Rod, {.012f * (i - 3), -.05f, -.14f - .012f * (i & 1)}, {.026f * (i - 3), -.30f, 0}, twig, .010f);
    for (float y : {-.11f, -.17f}) p.Add(S::Ring, {0, y, -.145f}, All(.052f), Plain(0xE5544A, 0), .012f);
    for (int i = 0; i < 46; ++i) {
        // The bunch is .16 wide at the top, .40 a little below its middle and about .28 at the
        // end. Leaves are scattered by multiples of .618, .755 and .37; with the same factor for
        // all, they would line up.
        const float t = Fraction(i * .618f), x = (Fraction(i * .755f) - .5f) * (.16f + .24f * std::sin(t * 2.6f));
        p.Add(S::Leaf, {x, -.28f - .38f * t, -.15f - .05f * Fraction(i * .37f)}, {.062f, .004f, .030f}, leaf, .003f)
            .Puff(.3f)
            .Turn({-Quarter + .3f, 0, 0})
            .Turn({0, 0, -Quarter + x * 3 + .5f * std::sin(i * 3.f)});
    }
    return p;
}

}  // namespace rooms
