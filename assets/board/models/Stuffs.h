// What things on the board and in the interface are made of. Each stuff has three tones, for light, half-light and
// shadow; the deep one is a hue further, never grey. Recipes know those that have a name.
#pragma once

#include "baker/Models.h"

namespace toys {

// Defines the materials as shared constants and, ahead of them, the patterns some of them carry. A
// pattern is a plain function from a point to a small signed number or, with Spots, to yes or no,
// so it keeps no state. Make takes three colours, then the settings, then perhaps a name; a
// setting left out keeps its default. The constants are inline variables, so a file that includes
// this header can copy them into its own static tables further down: they are initialised first.
inline float Grain(V p) { return (Noise({p.x * 3, p.y * 30, p.z * 30 + 7}) - .5f) * .22f; }
// Grain samples the noise at 3 to the unit along x but at 30 along y and z, so its streaks run
// along x. Swapping x and y stands them upright.
inline float GrainUp(V p) { return Grain({p.y, p.x, p.z}); }
// Two sizes of noise, the finer one slightly stronger; taking .5 from each lets the result go both
// ways.
inline float Speckle(V p) { return (Noise(p * 13) - .5f) * .08f + (Noise(p * 31) - .5f) * .10f; }
inline float Faint(V p) { return Speckle(p) * .4f; }
inline float Checks(V p) {  // of the cloth on the jar, which is round
    // The angle is 0 at the front, towards negative z. A full turn makes about 20.1 columns, so
    // they don't quite close; the seam falls where atan2 jumps from pi to -pi, at the back.
    const int around = static_cast<int>(std::floor(std::atan2(p.x, -p.z) * 3.2f));
    // On a flat top y stays the same, so the distance from the axis is added to go on with the
    // rows there as rings.
    const int down = static_cast<int>(std::floor(p.y * 14 + Length(p.x, p.z) * 9));
    return (around + down) & 1 ? 0 : -.42f;
}
inline float Gleam(V p) {  // two stripes of light across a pane
    const float d = p.x - p.y * .55f;
    // Each stripe is one soft step up minus a later one down: this is full from -.18 to -.07 and
    // gone outside -.20 to -.05. The thin one starts at -.01, so the two never add up.
    const float wide = Smooth(-.20f, -.18f, d) - Smooth(-.07f, -.05f, d);
    const float thin = Smooth(-.01f, .01f, d) - Smooth(.04f, .06f, d);
    // Fades the stripes out downwards: full from y = .1 up, nothing below -.40.
    return (wide + thin) * .45f * Smooth(-.40f, .1f, p.y);
}
inline bool Spots(V p) {
    // Every other row is shifted by half a column, so the spots sit in the gaps of the row below.
    const float row = std::floor(p.y / .13f), x = p.x / .15f + (static_cast<int>(row + 20) & 1 ? .5f : 0);
    // Fraction gives the place within a column, and times .15 it is a length again, which keeps
    // the spots round. In row 0 one is centred at x = .075, y = .065; in row 1 at x = 0, y = .195.
    return Length((Fraction(x) - .5f) * .15f, p.y - (row + .5f) * .13f) < .030f;
}

// the six colours
inline const Stuff apple = Make(0xFF5040, 0xF40A2C, 0x68003C, {}, "apple");
inline const Stuff sapphire = Make(0x8CECFF, 0x1C90FF, 0x0428A8, {}, "sapphire");
inline const Stuff gold = Make(0xFFEC5A, 0xFFB800, 0xC84C00, {}, "gold");
inline const Stuff pearl = Make(0xFAF4FF, 0xF0E2FC, 0x9A62BC, {}, "pearl");
inline const Stuff clover = Make(0x98F852, 0x12BC46, 0x00484A, {}, "clover");
inline const Stuff grape = Make(0xC07AFF, 0x7C28DC, 0x2A0478, {}, "grape");
// what grows
inline const Stuff leaf = Make(0xD2F75A, 0x6CCB2A, 0x0F6A3A, {}, "leaf");
inline const Stuff stalk = Make(0xB8783C, 0x7A4524, 0x3A1410, {.gloss = .3f});
inline const Stuff vine = Make(0xB8C83C, 0x7AA024, 0x3A5610, {.gloss = .3f});
inline const Stuff violet = Make(0xE8A8FF, 0xA848F0, 0x500C98, {.gloss = .6f});
// Settings must be named in the order their members are declared, here gloss, blur, pattern, or it
// won't compile.
inline const Stuff moss = Make(0xC8F060, 0x78B830, 0x2C6428, {.gloss = .1f, .blur = .2f, .pattern = Speckle});
// pale enough for a piece to show on them
inline const Stuff paleBlue = Make(0xE4F6FF, 0xA4D4FF, 0x3C78CC, {.gloss = .4f, .blur = .2f});
inline const Stuff paleYellow = Make(0xFFF8CC, 0xFFE07C, 0xCC8420, {.gloss = .4f, .blur = .2f});
inline const Stuff palePearl = Make(0xFFFFFF, 0xE8DCF4, 0x9474B8, {.gloss = .4f, .blur = .2f});
inline const Stuff paleGreen = Make(0xECFFD0, 0xB4E890, 0x3C8C4C, {.gloss = .4f, .blur = .2f});
inline const Stuff paleRed = Make(0xFFE8E0, 0xFFB4A8, 0xC04848, {.gloss = .4f, .blur = .2f});
inline const Stuff palePurple = Make(0xF4E4FF, 0xD0B0FC, 0x6C40B4, {.gloss = .4f, .blur = .2f});
// lacquer, metal, china
inline const Stuff white = Make(0xFFFFFF, 0xECE6F6, 0x8078B8, {}, "white");
inline const Stuff red = Make(0xFF6A4A, 0xF42C38, 0x8A0838, {}, "red");
inline const Stuff orange = Make(0xFFC04A, 0xFF8414, 0xA83408, {}, "orange");
inline const Stuff pink = Make(0xFFB0D0, 0xFF5C9C, 0xA81464, {}, "pink");
inline const Stuff coral = Make(0xFFA484, 0xFF6450, 0xA82040, {}, "coral");
inline const Stuff teal = Make(0x9CF4E4, 0x30B8B0, 0x0C5C78, {}, "teal");
inline const Stuff mint = Make(0xC8FFE8, 0x58D0B0, 0x147070, {}, "mint");
inline const Stuff cream = Make(0xFFFDF0, 0xFBE8C4, 0xC08A58, {.gloss = .4f, .blur = .2f});
inline const Stuff ink = Make(0x5A5490, 0x2E2858, 0x0E0A28, {}, "ink");
inline const Stuff black = Make(0x4A3A50, 0x1C1224, 0x0A0610, {.gloss = 1});
inline const Stuff dark = Make(0x4A2A34, 0x341C28, 0x1A0C18, {.gloss = 0});
inline const Stuff brass = Make(0xFFF0A0, 0xF0B030, 0x8A4A0C, {.gloss = 1});
inline const Stuff steel = Make(0xF0F4FF, 0xA8B0CC, 0x4A4E78, {.gloss = 1}, "steel");
inline const Stuff enamel = Make(0x8CE0C8, 0x2E9C8C, 0x0C4858, {}, "enamel"),
                   enamelDark = Make(0x5CB8A8, 0x1E7470, 0x08343C, {}, "enamelDark");
// wood, stone, clay, cloth, cake, fur
inline const Stuff wood = Make(0xFFD08A, 0xE09A50, 0x84401C, {.gloss = .25f, .blur = .2f, .pattern = Grain});
// The colours of wood with the grain turned; change both together, or upright and level boards no
// longer match.
inline const Stuff woodUp = Make(0xFFD08A, 0xE09A50, 0x84401C, {.gloss = .25f, .blur = .2f, .pattern = GrainUp});
inline const Stuff walnut = Make(0xD08850, 0x964E26, 0x441E10, {.gloss = .25f, .blur = .2f, .pattern = Grain});
inline const Stuff rock = Make(0xF0E4E4, 0x9488A4, 0x3C3060, {.gloss = .35f, .blur = .2f, .pattern = Faint});
inline const Stuff clay = Make(0xFFA878, 0xE06838, 0x7C2818, {.gloss = .35f, .blur = .15f});
inline const Stuff cloth = Make(0xFFFFFF, 0xFFF0E0, 0xE03848, {.gloss = .2f, .blur = .2f, .pattern = Checks});
inline const Stuff paper = Make(0xFFFFFF, 0xFFF6E4, 0xC8A888, {.gloss = .2f, .blur = .2f});
inline const Stuff twine = Make(0xF8DCA0, 0xC89858, 0x704020, {.gloss = .2f});
inline const Stuff hemp = Make(0xFFE8B0, 0xDCA860, 0x80481C, {.gloss = .25f, .blur = .2f});
inline const Stuff sponge = Make(0xFFE8A8, 0xF0B860, 0x9C5824, {.gloss = .1f, .blur = .2f, .pattern = Speckle});
inline const Stuff crust = Make(0xFFD488, 0xE89C44, 0x94481C, {.gloss = .3f, .blur = .2f, .pattern = Speckle});
inline const Stuff toffee = Make(0xE89850, 0xB0602C, 0x5C2410, {.gloss = .8f});
inline const Stuff fur = Make(0xF8F4FF, 0xB0A8C8, 0x584C78, {.gloss = .35f, .blur = .2f});
inline const Stuff rose = Make(0xFFD0D8, 0xFF90A8, 0xB84468, {.gloss = .4f});
inline const Stuff rubber = Make(0x9C98BC, 0x4A4668, 0x1C1834, {.gloss = .4f, .blur = .2f});
// what can be seen through, and what shines
inline const Stuff ice =
    Make(0xF4FDFF, 0x90D8FF, 0x3A88E0, {.gloss = .95f, .blur = .06f, .dense = .55f, .pattern = Gleam});
inline const Stuff frost = Make(0xFFFFFF, 0xE4F4FF, 0x8CB4E8, {.gloss = .3f, .blur = .2f});
inline const Stuff film = Make(0xFFFFFF, 0xD0F0FF, 0xE0A8FF, {.gloss = 1, .blur = .04f, .dense = .22f, .rim = 1.3f});
// The 4 shows that dense is not a share between 0 and 1.
inline const Stuff jelly = Make(0xFF8CD8, 0xFF2CA0, 0xC00880, {.gloss = .95f, .blur = .06f, .dense = 4, .rim = 1});
inline const Stuff glass = Make(0xFFFFFF, 0xD8ECFF, 0x90B0E0, {.gloss = 1, .blur = .05f, .dense = .5f});
inline const Stuff jam = Make(0xFF5A6A, 0xE01444, 0x70042C, {.gloss = .5f});
inline const Stuff bulbOff = Make(0xF8FAFF, 0xA8B4D8, 0x4C5890, {.gloss = 1});
inline const Stuff bulbOn = Make(0xFFFFF0, 0xFFE050, 0xFF9C10, {.gloss = .6f, .glow = .9f});
inline const Stuff flame = Make(0xFFF690, 0xFFB400, 0xFF3C00, {.gloss = 0, .glow = 1});

}  // namespace toys
