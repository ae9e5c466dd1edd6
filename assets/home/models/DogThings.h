// What dogs need.
#pragma once

#include "home/models/Dog.h"
#include "home/models/Seats.h"

namespace rooms {

// ---- What he sleeps in ----
inline Piece SuitcaseBed(const Material& leather, const Material& cushion) {  // so that nobody leaves without him
    // The lid is a piece of its own, built upright with its lower edge at y = 0, so that it can be
    // tilted as a whole about that edge.
    Piece p, lid;
    const Material lining = Patterned(0xFFF1D8, 0xEBC08C, Dots, 1.1f), strap = Plain(0x9A6240, .04f);
    p.Add(S::Box, {0, .085f, 0}, {.42f, .085f, .29f}, leather, .040f);
    // The hollow spans y = .05 to .25 and the case ends at .17, so it opens at the top and leaves
    // a floor of .05 and walls of .035.
    p.Add(S::Box, {0, .15f, 0}, {.385f, .10f, .255f}, lining, .030f).Carve();
    Put(p, Cushion({.36f, .055f, .235f}, cushion, .050f, .035f), {0, .135f, -.01f});
    lid.Add(S::Box, {0, .27f, 0}, {.42f, .27f, .060f}, leather, .040f);
    lid.Add(S::Box, {0, .27f, -.05f}, {.385f, .235f, .060f}, lining, .030f).Carve();
    for (int d = -1; d <= 1; d += 2) {
        lid.Add(S::Box, {d * .22f, .27f, -.020f}, {.018f, .235f, .008f}, strap, .006f).Turn({0, 0, d * .75f});
        p.Add(S::Box, {d * .25f, .10f, -.296f}, {.030f, .034f, .010f}, Brass, .008f);
        // Corner caps reach .385 + .048 = .433, just past the lid's .42, so they wrap round the
        // corners.
        for (int k = -1; k <= 1; k += 2) lid.Add(S::Box, {d * .385f, .27f + k * .235f, 0}, All(.048f), Brass, .020f);
    }
    Put(p, lid, {0, .15f, .27f}, {-.28f, 0, 0});
    Pipe(p, {{-.08f, .10f, -.295f}, {-.065f, .075f, -.345f}, {.065f, .075f, -.345f}, {.08f, .10f, -.295f}}, .014f,
         strap);
    return p;
}
inline Piece DogFourPoster(const Material& cloth, const Material& cushion) {  // he has seen his people's
    Piece p;
    // Half width, half depth and post height; frame, cushion, posts and canopy all follow from
    // them.
    constexpr float w = .38f, d = .25f, high = .60f;
    p.Add(S::Box, {0, .070f, 0}, {w, .045f, d}, Oak, .02f);
    Put(p, Cushion({w - .02f, .060f, d - .02f}, cushion, .055f, .035f), {0, .155f, 0});
    for (int i = 0; i < 4; ++i) {
        // Bit 0 of i picks the right side and bit 1 the back.
        const V foot{i & 1 ? w : -w, 0, i & 2 ? d : -d};
        // Posts run from .02 to .62 and end inside the canopy, whose underside is at .635 - .040 =
        // .595.
        p.Add(S::Rod, foot + V{0, .02f}, {0, high, 0}, Oak, .020f);
        p.Add(S::Egg, foot + V{0, .23f}, All(.032f), Oak);
        // Back posts only, so the front stays open. The signs turn with the side, so that both
        // curtains hang inwards at the top.
        if (i & 2)  // curtains, tied back
            Pipe(p,
                 {foot + V{i & 1 ? -.05f : .05f, high, -.01f}, foot + V{0, .34f, -.03f},
                  foot + V{i & 1 ? .01f : -.01f, .12f, -.03f}},
                 .042f, cloth, .034f);
    }
    p.Add(S::Box, {0, high + .035f, 0}, {w + .035f, .040f, d + .035f}, cloth, .030f).Puff(.075f);
    // Nine scallops .092 apart with a radius of .048 just overlap. The outermost reach .368 + .048
    // = .416, the canopy's half width being .415.
    for (int i = -4; i <= 4; ++i)
        p.Add(S::Disc, {i * .092f, high + .002f, -d - .030f}, {.048f, .012f, .048f}, cloth, .010f)
            .Turn({Quarter, 0, 0});
    Bone(p, {0, high + .175f, -.02f}, .095f, Brass, .9f);
    return p;
}
// ---- And eats from ----
inline Piece BoneSundae(const Material& glaze) {
    Piece p, bone;
    p.Add(S::Disc, {0, .018f, 0}, {.115f, .018f, .115f}, glaze, .014f).Tip(.080f);
    p.Add(S::Disc, {0, .065f, 0}, {.026f, .045f, .026f}, glaze, .01f).Blend(.03f);
    p.Add(S::Disc, {0, .150f, 0}, {.070f, .055f, .070f}, glaze, .016f).Tip(.170f).Blend(.03f);
    const uint32_t scoops[] = {0xFFF1D0, 0xB9763F, 0xF7B5B0};
    // Centres are .085 apart and the radius is .088, so the scoops press into each other. The
    // middle one sits .055 higher and carries the cherry.
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, {-.085f + .085f * i, i == 1 ? .290f : .235f, i == 1 ? .0f : -.03f}, All(.088f),
              Plain(scoops[i], .03f));
    p.Add(S::Egg, {0, .375f, -.01f}, All(.030f), Plain(0xE5453E, .08f, .15f));
    Bone(bone, {}, .085f, Plain(0xF3D09A, .03f), .8f);
    Put(p, bone, {.115f, .325f, .03f}, {0, 0, 1.15f});
    return p;
}
inline Piece TreatStand(const Material& glaze) {  // three floors, for guests
    Piece p, bone;
    // Height and radius of each floor, from the bottom up.
    const float floors[][2] = {{.045f, .185f}, {.205f, .140f}, {.345f, .095f}};
    p.Add(S::Rod, {0, .03f, 0}, {0, .43f, 0}, Brass, .013f);
    p.Add(S::Ring, {0, .485f, 0}, All(.034f), Brass, .011f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .016f, 0}, {.085f, .016f, .085f}, Brass, .012f).Tip(.050f);
    for (int k = 0; k < 3; ++k) {
        const auto& [y, r] = floors[k];
        p.Add(S::Disc, {0, y, 0}, {r * .88f, .013f, r * .88f}, glaze, .011f).Tip(r);
        // Nine, seven and five places. Adding k to the angle turns each floor against the one
        // below, so the treats do not stand in columns.
        const int count = 9 - 2 * k;
        for (int i = 0; i < count; ++i) {
            const float a = i * 6.2832f / count + k, c = std::cos(a) * r * .70f, s = std::sin(a) * r * .70f;
            if (k == 1)
                p.Add(S::Disc, {c, y + .032f, s}, {.036f, .014f, .036f}, Plain(i & 1 ? 0xC98A4A : 0xE9B06A, 0), .010f);
            else if (k == 2)
                p.Add(S::Egg, {c, y + .034f, s}, {.030f, .024f, .030f}, Plain(i & 1 ? 0xF7A9B0 : 0xFFF1D0, .03f));
            else if (s < .06f) {
                // Bone adds to what is there, so the piece must be emptied each time, or every
                // bone would bring the earlier ones along. The test on s leaves out the places at
                // the back: of nine, those with i = 1, 2 and 3.
                bone = {};
                Bone(bone, {}, .038f, Plain(i & 1 ? 0xF3D09A : 0xFFF3DC, .03f), 1);
                Put(p, bone, {c, y + .034f, s}, {.5f, a, 0});
            }
        }
    }
    return p;
}

}  // namespace rooms
