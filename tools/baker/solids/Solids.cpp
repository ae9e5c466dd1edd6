/*
 * Works out a ball and a box around a solid, and how far its distances can be relied on once it is
 * bent; for a Bow or a Lens, HalfBox hands out the reach that Settle left, so Settle must come
 * first.
 */
#include "Solids.h"

namespace solids {

void Form::Settle() {
    const float rise = std::fabs(bend) * size.x * size.x, wide = std::max(round, tip);
    heart = place;
    // The steeper the wave, bend and bulge, the less a distance is worth: half a length of 1 with
    // a bend of .5 has slope 1 at its ends, which gives 1 / Length(1, 1), about .71.
    trust = 1 / Length(1, wave * waves + 2 * std::fabs(bend) * size.x +
                              (shape == Shape::Leaf ? puff : 2 * std::fabs(puff) / std::max(Middle(Abs(size)), 1e-6f)));
    switch (shape) {
        case Shape::Egg:
            reach = Most(size);
            break;
        case Shape::Rod:
            reach = Length(size) + wide;
            break;
        case Shape::Ring:
            reach = (size.y < Most(size) ? Length(size.x, size.z) : Most(size)) + round;
            break;
        case Shape::Disc:
            reach = Length(std::max({size.x, size.z, tip}), size.y) + puff;
            break;
        case Shape::Bow:
            heart = place + Out(size * .5f);
            reach = std::max(Length(size) * .5f, Length(way * .5f - size * .25f)) + Most(thick);
            break;
        case Shape::Lens:
            reach = Length(size.x, std::max(size.y, way.x) + std::fabs(way.y), size.z) + .01f;
            break;
        default:
            reach = Length(size) + puff;
    }
    // Some distances come out short, so melting begins farther out.
    reach = (reach + rise + std::fabs(wave)) * std::max(1.f, deep) + blend * .6f;
}

V Form::HalfBox() const {
    if (shape == Shape::Bow || shape == Shape::Lens) return All(reach);
    const bool leaf = shape == Shape::Leaf, line = shape == Shape::Rod || shape == Shape::Ring;
    const float rise = std::fabs(bend) * size.x * size.x + (leaf ? puff * size.z : 0);
    const float wide = line ? std::max(round, tip) : std::max(tip - size.x, 0.f);
    const V x = right * size.x, y = up * (size.y + rise), z = back * ((size.z + std::fabs(wave)) * deep);
    // Adding up the absolute parts of the turned axes gives the upright box: a square of half size
    // 1, turned by 45 degrees, needs 1.41 each way.
    return Abs(x) + Abs(y) + Abs(z) + All(.003f + blend * .3f + (leaf ? 0 : std::max(puff, 0.f)) + wide);
}

}  // namespace solids
