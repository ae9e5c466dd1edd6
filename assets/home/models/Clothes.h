// Hats, boots and umbrellas, and where they are left.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A closed umbrella, standing on its tip.
inline Piece Umbrella(const Material& cloth, const Material& handle) {
    Piece p;
    p.Add(S::Rod, {0, .02f, 0}, {0, .10f, 0}, Steel, .010f);
    p.Add(S::Disc, {0, .40f, 0}, {.030f, .30f, .030f}, cloth, .016f).Tip(.062f);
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
    p.Add(S::Disc, {0, .48f, 0}, {.165f, .20f, .165f}, glaze, .02f).Carve();
    for (float y : {.09f, .44f}) p.Add(S::Ring, {0, y, 0}, All(y < .2f ? .162f : .185f), white, .014f);
    for (int i = 0; i < 12; ++i)
        p.Add(S::Egg, {.174f * std::cos(i * .5236f), .265f, .174f * std::sin(i * .5236f)}, {.018f, .040f, .018f},
              white);
    Put(p, Umbrella(Cloth(0xE9503F, 0xD64436), Oak), {-.09f, .05f, .02f}, {0, .3f, .16f}, 1.05f);
    Put(p, Umbrella(Cloth(0xF6C35C, 0xE9AE3C), Walnut), {.07f, .05f, .05f}, {.05f, .2f, -.14f}, 1.1f);
    Put(p, Umbrella(Cloth(0x6FB5A8, 0x5AA294), Oak), {.02f, .05f, -.07f}, {-.10f, 2.6f, .05f}, .96f);
    return p;
}
inline Piece TopHat() {
    Piece p;
    const Material silk = Plain(0x3B3346, .06f, .4f), ribbon = Plain(0xE9503F, .04f);
    p.Add(S::Disc, {0, .018f, 0}, {.225f, .016f, .185f}, silk, .014f).Bend(.9f);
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
    Put(p, TopHat(), {0, .345f, 0}, {0, .3f, 0}, 1.15f);
    return p;
}
inline Piece Boots(const Material& rubber, const Material& sole) {
    Piece p;
    for (int d = -1; d <= 1; d += 2) {
        Piece boot;
        boot.Add(S::Disc, {0, .30f, .05f}, {.070f, .24f, .070f}, rubber, .02f).Tip(.088f);
        boot.Add(S::Egg, {0, .085f, -.055f}, {.074f, .080f, .135f}, rubber).Blend(.07f);
        boot.Add(S::Disc, {0, .50f, .05f}, {.062f, .12f, .062f}, rubber, .01f).Tip(.074f).Carve(.01f);
        boot.Add(S::Ring, {0, .525f, .05f}, All(.082f), sole, .014f);
        boot.Add(S::Disc, {0, .022f, -.025f}, {.078f, .024f, .168f}, sole, .014f);
        boot.Add(S::Disc, {0, .515f, .05f}, {.058f, .004f, .058f}, Dark, .002f);
        Put(p, boot, {d * .115f, 0, d * .04f}, {0, d * -.16f + .1f, 0});
    }
    return p;
}

}  // namespace rooms
