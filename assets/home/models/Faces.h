// Faces in scenes, above all the player's, which stays the same whatever she wears. Those of the stories are in
// people/models.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A line on the front of an egg: from `half` to the left to as far right, its ends `rise` higher than its middle.
inline void Smile(Piece& p, V egg, V radii, V at, float half, float rise, const Material& m, float round) {
    V last;
    for (int i = -4; i <= 4; ++i) {
        const float t = i / 4.f, x = at.x + half * t, y = at.y + rise * t * t;
        const V next =
            egg +
            V{x, y, -radii.z * std::sqrt(std::max(0.f, 1 - x * x / (radii.x * radii.x) - y * y / (radii.y * radii.y)))};
        if (i > -4) p.Add(S::Rod, last, next - last, m, round);
        last = next;
    }
}

inline const Material PlayersSkin = Plain(0xF6C6AC, .03f), PlayersHair = Plain(0x9A5230, .07f, .28f),
                      PlayersDenim = Cloth(0x5E8FE0, 0x4A76C6), PlayersWool = Cloth(0xFF8A74, 0xF2705E, Knit);

// A head whose middle is the origin. It still lacks eyes and hair.
inline Piece PlayersFace(uint32_t cheeks) {
    Piece h;
    h.Add(S::Egg, {}, {.225f, .215f, .225f}, PlayersSkin);
    h.Add(S::Egg, {0, -.09f, -.045f}, {.185f, .140f, .170f}, PlayersSkin).Blend(.05f);
    h.Add(S::Egg, {0, -.065f, -.225f}, {.026f, .022f, .030f}, PlayersSkin).Blend(.015f);
    for (int d = -1; d <= 1; d += 2)
        h.Add(S::Egg, {d * .128f, -.10f, -.165f}, {.048f, .036f, .030f}, Plain(cheeks, 0)).Blend(.03f);
    return h;
}
inline void SmallEyes(Piece& h, bool hasBrows = true) {
    for (int d = -1; d <= 1; d += 2) {
        h.Add(S::Egg, {d * .105f, -.012f, -.192f}, {.026f, .040f, .016f}, Dark).Turn({0, d * -.5f, 0});
        h.Add(S::Egg, {d * .100f, .002f, -.208f}, All(.009f), Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
        if (hasBrows) h.Add(S::Rod, {d * .070f, .075f, -.205f}, {d * .065f, -.006f, .030f}, PlayersHair, .009f);
    }
}
inline void ShortHair(Piece& h, V at = {0, .045f, .040f}, V size = {.252f, .235f, .245f}) {
    h.Add(S::Egg, at, size, PlayersHair);
    for (int i = -7; i <= 7; ++i) {  // locks from the crown down, turned in at the neck
        const float a = i * .245f, x = std::sin(a), z = std::cos(a);
        Pipe(h,
             {{x * .155f, .165f, .03f + z * .150f},
              {x * .248f, .02f, .03f + z * .232f},
              {x * .262f, -.13f, .025f + z * .235f},
              {x * .215f, -.215f, .02f + z * .185f}},
             .052f, PlayersHair, .034f);
        for (size_t k = h.solids.size() - 15; k < h.solids.size(); ++k) h.solids[k].Blend(.016f);
    }
}

}  // namespace rooms
