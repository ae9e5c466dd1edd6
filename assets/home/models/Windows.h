// Windows, what is seen through them, and curtains.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Builds the windows of rooms out of simple solids: cloth and shutters before the opening, frames
// in it, and glowing pictures behind it. Functions fill a Piece of their own and return it, or add
// to the caller's; nothing is kept between calls. The wall lies near z 0 and the viewer at
// negative z, so depth decides what hides what. Boxes and eggs take a centre and half sizes, rods
// a start and a way. Windows with a picture make their casement, then measure a Sight from the
// same opening and place the landscape by it.
inline Piece Curtains(const Material& cloth, const Material& rail, const Material& trim, float half, float top,
                      float bottom) {
    Piece p;
    // Side pieces and hems get the stirring copies; the valance and its border take the materials
    // as they were passed.
    const Material drape = Moving(cloth, Motion::Stirs), hem = Moving(trim, Motion::Stirs);
    for (int d = -1; d <= 1; d += 2) {
        // A side piece reaches from .13 inside the edge of the opening to .37 outside it: with
        // half .80 it covers x from .67 to 1.17.
        p.Add(S::Box, {d * (half + .12f), (top + bottom) / 2, -.25f}, {.25f, (top - bottom) / 2, .018f}, drape, .012f)
            .Wave(.035f, 9);
        // The hem shares the centre line and the Wave numbers of the drape, so both ripple
        // together; being .003 thicker, it shows in front of the cloth instead of lying in the
        // same surface.
        p.Add(S::Box, {d * (half + .12f), bottom + .10f, -.25f}, {.252f, .05f, .021f}, hem, .012f).Wave(.035f, 9);
        p.Add(S::Egg, {d * (half + .48f), top + .05f, -.25f}, All(.055f), rail);
    }
    // The valance hangs at z -.34, nearer than the drapes and the rail at -.25, and so covers the
    // upper ends of both. Its border below is slightly wider and thicker for the same reason as
    // the hem.
    p.Add(S::Box, {0, top - .06f, -.34f}, {half + .41f, .13f, .016f}, cloth, .012f).Wave(.026f, 7);
    p.Add(S::Box, {0, top - .17f, -.34f}, {half + .412f, .025f, .020f}, trim, .012f).Wave(.026f, 7);
    p.Add(S::Rod, {-half - .46f, top + .05f, -.25f}, {2 * half + .92f, 0, 0}, rail, .024f);
    return p;
}
// Each fold hangs from the rail, is gathered by a ribbon at the side of the window, and falls to the floor.
inline Piece TiedCurtains(const Material& cloth, const Material& rail, const Material& ribbon, float half, float top,
                          float bottom) {
    Piece p;
    const Material drape = Moving(cloth, Motion::Stirs);
    constexpr int folds = 8;
    for (int d = -1; d <= 1; d += 2) {
        // The ribbon sits 44 hundredths of the way up: with bottom 0 and top 2 it is at y .88.
        const V tie{d * (half + .27f), Mix(bottom, top, .44f), -.25f};
        for (int i = 0; i < folds; ++i) {  // the outermost first
            // t runs from 0 for the outermost fold to 1 for the innermost. Odd folds stand .030
            // nearer to the room, which gives the cloth its relief.
            const float t = i / (folds - 1.f), deep = i & 1 ? -.030f : 0;
            // At the rail the folds spread over .89, but at the ribbon over .14 only: the term 1 -
            // 2 * t goes from 1 to -1, so they keep their order from side to side.
            const V from{d * Mix(half + .40f, half - .49f, t), top, -.25f + deep},
                knot = tie + V{d * .07f * (1 - 2 * t), 0, deep};
            const V foot{d * Mix(half + .46f, half + .02f, t), bottom, -.25f + deep};
            V last = from;
            for (int k = 1; k <= 6; ++k) {  // it hangs before it is drawn aside
                const float u = k / 6.f;
                // The factor 4 * u * (1 - u) is 0 at the rail and at the knot and 1 halfway, so
                // the sag leaves both ends in place. The innermost fold is moved by .10 sideways
                // and .13 down at its middle, the outermost not at all.
                const V next = Mix(from, knot, u) + V{-d * .20f * t, -.26f * t, 0} * (4 * u * (1 - u) * .5f);
                // A rod starts with the radius at which the one before it ended, so six straight
                // pieces read as one tapering fold. The blend is 0 just for i 0 and k 1, the first
                // rod on a side, which has no neighbour there yet.
                p.Add(S::Rod, last, next - last, drape, Mix(.075f, .030f, (k - 1) / 6.f))
                    .Tip(Mix(.075f, .030f, u))
                    .Blend(i + k > 1 ? .012f : 0);
                last = next;
            }
            // Below the ribbon the fold starts with the .030 it had at the knot and widens again
            // towards the floor.
            p.Add(S::Rod, knot, foot - knot, drape, .030f).Tip(.052f).Blend(.012f);
        }
        p.Add(S::Ring, tie, {.085f, .05f, .060f}, ribbon, .024f);
        for (int k = -1; k <= 1; k += 2) {  // a bow
            // The two loops use one shape; k mirrors both the place and the tilt.
            p.Add(S::Ring, tie + V{k * .075f, .02f, -.10f}, {.050f, .03f, .034f}, ribbon, .016f)
                .Turn({Quarter, 0, k * .35f});
            p.Add(S::Rod, tie + V{0, 0, -.10f}, {k * .055f, -.20f, 0}, ribbon, .014f).Tip(.024f);
        }
        p.Add(S::Egg, tie + V{0, .01f, -.11f}, All(.028f), ribbon);
        p.Add(S::Egg, {d * (half + .48f), top + .05f, -.25f}, All(.055f), rail);
    }
    p.Add(S::Rod, {-half - .46f, top + .05f, -.25f}, {2 * half + .92f, 0, 0}, rail, .024f);
    return p;
}
// Shutters with slats and a heart stand open on both sides, and a short curtain hangs above.
inline Piece Shutters(const Material& cloth, const Material& paint, const Material& trim, float half, float top,
                      float bottom) {
    Piece p;
    // Half the height of a wing, less .06, so that it ends a little short of top and bottom.
    const float middle = (top + bottom) / 2, high = (top - bottom) / 2 - .06f;
    for (int d = -1; d <= 1; d += 2) {
        const float x = d * (half + .34f);
        // The panel lies behind the frame, heart and slats, which are nearer to the viewer at
        // -.075 and -.078.
        p.Add(S::Box, {x, middle, -.060f}, {.255f, high, .014f}, paint, .012f);
        for (int k = -1; k <= 1; k += 2) {
            p.Add(S::Box, {x + k * .225f, middle, -.075f}, {.030f, high, .018f}, paint, .012f);
            p.Add(S::Box, {x, middle + k * (high - .035f), -.075f}, {.250f, .035f, .018f}, paint, .012f);
        }
        HeartOn(p, {x, middle + high - .222f, -.078f}, .090f, trim);
        p.Add(S::Box, {x, middle + high - .35f, -.075f}, {.250f, .030f, .018f}, paint, .012f);
        // The number of slats follows from the height. With top - bottom at 1.5, high is .69 and
        // the slats have .85 to fill, which gives 12 of them at steps of .075. At .65 or less
        // there are none.
        for (float y = middle + high - .43f; y > middle - high + .10f; y -= .075f)
            p.Add(S::Box, {x, y, -.078f}, {.200f, .030f, .008f}, paint, .007f).Turn({.45f, 0, 0});
    }
    p.Add(S::Box, {0, top - .06f, -.16f}, {half + .10f, .13f, .016f}, cloth, .012f).Wave(.026f, 7);
    p.Add(S::Box, {0, top - .17f, -.16f}, {half + .102f, .025f, .020f}, trim, .012f).Wave(.026f, 7);
    return p;
}
// Ivy with white flowers has grown along the rail, and hangs down from it.
inline Piece IvyCurtains(const Material& cloth, const Material& rail, const Material& trim, float half, float top,
                         float bottom) {
    // The plain curtains come first and the ivy is added to them, so a change in Curtains shows
    // here and in StarryCurtains too.
    Piece p = Curtains(cloth, rail, trim, half, top, bottom);
    const auto grow = [&](V from, V way) {
        // One leaf for each .062 of length, and one more at the start. A stem must be at least
        // .062 long, because count divides below; the shortest here, .14, gives count 2 and three
        // leaves.
        const int count = static_cast<int>(Length(way) / .062f);
        p.Add(S::Rod, from, way, Plain(0x6F8A4A, 0), .008f);
        for (int i = 0; i <= count; ++i) {
            // Steps of 2.4 radians, close to the golden angle, keep neighbouring leaves from
            // lining up. The start's x is mixed in so that stems beginning at different places do
            // not look alike.
            const float turn = i * 2.4f + from.x * 7;
            const V at = from + way * (static_cast<float>(i) / count) + V{std::sin(turn), std::cos(turn), -.5f} * .028f;
            p.Add(S::Leaf, at, {.066f, .005f, .050f},
                  Plain(i % 3 == 0   ? 0x93CC66
                        : i % 3 == 1 ? 0x4F9A4A
                                     : 0x6DB254,
                        0),
                  .004f)
                .Turn({Quarter - .3f, 0, 0})
                .Turn({0, 0, -1.57f + 1.1f * std::sin(turn * 1.7f)});
            // Leaves 2, 7, 12 and so on carry a flower. Even the shortest stem has leaf 2, at its
            // very end.
            if (i % 5 != 2) continue;
            // Five petals at steps of 1.2566, a fifth of a full turn; the yellow middle is set
            // nearer to the viewer than they are.
            for (int k = 0; k < 5; ++k)
                p.Add(S::Egg, at + V{.026f * std::cos(k * 1.2566f), .026f * std::sin(k * 1.2566f), -.045f},
                      {.022f, .022f, .010f}, Plain(0xFFFAF0, 0))
                    .Blend(k ? .002f : 0);
            p.Add(S::Egg, at - V{0, 0, .056f}, All(.013f), Plain(0xF8C24A, 0)).Blend(.001f);
        }
    };
    // The long stem runs at z -.385, before the valance, whose border comes forward to -.36.
    grow({-half - .44f, top + .01f, -.385f}, {2 * half + .88f, 0, 0});
    // Long at the sides and short in the middle, so the view stays free. The loop below reads
    // seven entries and spreads them evenly, with i 3 at x 0.
    const float hang[] = {1.02f, .40f, .22f, .14f, .26f, .34f, .86f};
    for (int i = 0; i < 7; ++i)
        grow({(half + .36f) * (i / 3.f - 1), top, -.380f}, {.03f * std::sin(i * 2.f), -hang[i], .02f});
    return p;
}
// Golden stars hang on threads before the night.
inline Piece StarryCurtains(const Material& cloth, const Material& rail, const Material& trim, float half, float top,
                            float bottom) {
    Piece p = Curtains(cloth, rail, trim, half, top, bottom);
    const Material gold = Glowing(0xF6C04A, 0xFFE59A, 1.1f);
    // One length for each of the five threads. The larger stars, for odd i, hang on the two
    // longest ones.
    const float hang[] = {.46f, .74f, .36f, .60f, .42f};
    for (int i = 0; i < 5; ++i) {
        const V from{(i - 2) * half * .36f, top - .16f, -.30f};
        p.Add(S::Rod, from, {0, -hang[i], 0}, gold, .004f);
        StarOn(p, from - V{0, hang[i]}, i & 1 ? .070f : .052f, gold);
        // A smaller star sits a little below the middle of the thread: for the .74 thread at .407
        // down.
        StarOn(p, from - V{0, hang[i] * .55f}, .032f, gold);
    }
    return p;
}
// Hills, trees and clouds, seen through the windows. They give their own light: a picture, not a place.
inline Piece Garden(float width, float light = 1) {
    Piece p;
    // Brightness passes through here, so `light` dims the whole view at once: .9 with light .7
    // glows at .63.
    const auto bright = [&](uint32_t foot, uint32_t top, float by = .9f) { return Glowing(foot, top, by * light); };
    // The layers are told apart by z alone: sky 16, clouds 14, hills 9 to 10, trees about 5.5,
    // fence about 3.2. Something new has to take its depth from this order.
    p.Add(S::Box, {0, 4, 16}, {width * 3, 5.5f, .1f}, bright(0x9FDCFA, 0x58B4F0, 1.1f), .01f);
    for (int i = 0; i < 4; ++i)
        for (int k = 0; k < 4; ++k)
            p.Add(S::Egg, {(i - 1.6f) * width * .55f + k * .5f, 1.15f + .45f * (i & 1) + .10f * std::sin(k * 2.f), 14},
                  {.55f, .26f + .12f * (k & 1), .3f}, bright(0xF2FAFF, 0xFFFFFF, 1.6f))
                .Blend(k > 0 ? .2f : 0);
    // For negative i the test i & 1 still gives 0 or 1, where i % 2 would give -1 and pull the odd
    // hills forward instead of back.
    for (int i = -3; i <= 3; ++i)
        p.Add(S::Egg, {i * width * .45f, -1.0f + .25f * std::sin(i * 2.1f), 9.f + (i & 1)}, {width * .42f, 1.7f, .5f},
              bright(0x6FBF6A, i & 1 ? 0xB7E27E : 0x9AD672));
    for (int i = -3; i <= 3; ++i) {
        const float x = i * width * .30f + .3f * std::sin(i * 5.f), y = .95f + .25f * std::sin(i * 3.3f + 1);
        p.Add(S::Rod, {x, 0, 5.5f}, {0, 1, 0}, bright(0x8A5A3A, 0x8A5A3A, .7f), .05f);
        for (int k = 0; k < 5; ++k)
            p.Add(S::Egg, {x + .22f * std::sin(k * 2.f + i), y + .14f * k, 5.5f + .1f * std::cos(k * 2.f)},
                  All(.30f - .03f * k), bright(0x2F8F55, 0x8FD06A, .85f))
                .Blend(k > 0 ? .08f : 0);
    }
    // The fence has a fixed width, 3.84 to either side, and does not grow with `width` as the sky,
    // hills and trees do.
    for (int i = -12; i <= 12; ++i)
        p.Add(S::Box, {i * .32f, .70f, 3.2f}, {.06f, .55f, .02f}, bright(0xE8E0D0, 0xFFFFFF, 1), .05f);
    p.Add(S::Box, {0, 1.0f, 3.24f}, {5, .05f, .02f}, bright(0xE8E0D0, 0xFFFFFF, .9f), .01f);
    return p;
}
// Frame, bars and sill. A new one is `more` larger than the old one that it hides.
inline Piece Casement(const Box& o, const Material& paint, int columns, int rows, float more) {
    Piece p;
    const V middle{(o.low.x + o.high.x) / 2, (o.low.y + o.high.y) / 2},
        half{(o.high.x - o.low.x) / 2, (o.high.y - o.low.y) / 2};
    // The outer frame is centred .045 outside the opening with a half thickness of .050, so it
    // overlaps the edge by .005 and leaves no gap. The second pair of boxes is the sash, set back
    // at z .06.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, middle + V{d * (half.x + .045f)}, {.050f + more, half.y + .09f + more, .035f + more}, paint,
              .02f);
        p.Add(S::Box, middle + V{0, d * (half.y + .045f)}, {half.x + .09f + more, .050f + more, .035f + more}, paint,
              .02f);
        p.Add(S::Box, middle + V{d * (half.x - .02f), 0, .06f}, {.025f + more, half.y, .030f + more}, paint, .012f);
        p.Add(S::Box, middle + V{0, d * (half.y - .02f), .06f}, {half.x, .025f + more, .030f + more}, paint, .012f);
    }
    // A bar stands between neighbouring panes: one column gives none, two give one in the middle,
    // three give bars at a third of half.x to either side. The 2.f keeps the division out of whole
    // numbers.
    for (int i = 1; i < columns; ++i)
        p.Add(S::Box, middle + V{half.x * (2.f * i / columns - 1), 0, .06f}, {.011f + more, half.y, .016f + more},
              paint, .01f);
    for (int i = 1; i < rows; ++i)
        p.Add(S::Box, middle + V{0, half.y * (2.f * i / rows - 1), .06f}, {half.x, .011f + more, .016f + more}, paint,
              .01f);
    // The sill lies below the opening and comes out into the room as far as z -.19, or farther by
    // `more`.
    p.Add(S::Box, {middle.x, o.low.y - .10f, -.08f}, {half.x + .14f + more, .022f + more, .11f + more}, paint, .02f);
    p.Add(S::Box, {middle.x, o.low.y - .16f, -.035f}, {half.x + .08f + more, .040f + more, .025f + more}, paint, .02f);
    return p;
}
// Its upper part is an arch of wood, `rise` high, with rays that go out from its middle.
inline Piece ArchedCasement(const Box& o, const Material& paint, float rise) {
    // One column and one row mean no bars; the arch brings its own.
    Piece p = Casement(o, paint, 1, 1, .015f);
    const float half = (o.high.x - o.low.x) / 2;
    const V middle{(o.low.x + o.high.x) / 2, o.high.y - rise, .06f};
    p.Add(S::Box, middle + V{0, rise / 2}, {half, rise / 2, .022f}, paint, .004f);
    // The hole is an ellipse, turned so that its axis runs through the wall. It must be cut after
    // the board is there and before the rim, rays and hub are added, since those lie in the hole
    // and have to stay whole.
    p.Add(S::Disc, middle, {half - .05f, .1f, rise - .05f}, paint, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    // Gives a point on the edge of that hole: part 0 is the right end, .5 the top and 1 the left
    // end. The radii must match those of the carved disc, or the rim would leave its edge.
    const auto rim = [&](float part) {
        return middle + V{std::cos(part * 3.14159f) * (half - .05f), std::sin(part * 3.14159f) * (rise - .05f), -.02f};
    };
    for (int i = 0; i < 16; ++i) p.Add(S::Rod, rim(i / 16.f), rim((i + 1) / 16.f) - rim(i / 16.f), paint, .024f);
    // Rays stand 30 degrees apart. Parts 0 and 6 are left out, as they would lie along the
    // crosspiece.
    for (int i = 1; i < 6; ++i) p.Add(S::Rod, middle, rim(i / 6.f) - middle, paint, .013f);
    p.Add(S::Egg, middle, {.085f, .085f, .035f}, paint);
    p.Add(S::Box, middle, {half, .026f, .030f}, paint, .014f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Box, {middle.x + d * half / 3, (o.low.y + middle.y) / 2, .06f},
              {.020f, (middle.y - o.low.y) / 2, .022f}, paint, .012f);
    return p;
}
// Both wings stand open, and a box of flowers hangs outside.
inline Piece OpenCasement(const Box& o, const Material& paint, const Material& box) {
    // The wing is made once and put in place twice. It reaches from x 0, where it is hinged, to 2
    // * wide, so that turning it about its origin swings it like a hinge.
    Piece p = Casement(o, paint, 1, 1, .015f), wing;
    const V middle = (o.low + o.high) * .5f, half = (o.high - o.low) * .5f;
    const float wide = half.x * .48f, high = half.y - .03f;
    for (int d = -1; d <= 1; d += 2) {
        wing.Add(S::Box, {wide + d * wide * .94f, 0, 0}, {.030f, high, .020f}, paint, .012f);
        wing.Add(S::Box, {wide, d * (high - .03f), 0}, {wide, .030f, .020f}, paint, .012f);
    }
    wing.Add(S::Box, {wide, 0, 0}, {wide, .014f, .014f}, paint, .010f);
    wing.Add(S::Box, {wide, 0, 0}, {wide, high, .004f}, Glass(0xF4FCFF, .70f), .003f);
    // The wing itself is not mirrored, so the angles differ: -1.70 and -1.44 add up to half a
    // turn. Their cosines are -.13 and .13, and both free ends lean equally far towards the
    // middle.
    for (int d = -1; d <= 1; d += 2)
        Put(p, wing, {middle.x + d * (half.x - .04f), middle.y, .10f}, {0, d > 0 ? -1.70f : -1.44f, 0});
    const float sill = o.low.y + .045f;
    p.Add(S::Box, {middle.x, sill, .26f}, {half.x * .80f, .055f, .07f}, box, .018f);
    const uint32_t petals[] = {0xF0524A, 0xFF8FA3, 0xFFFFFF};
    for (int i = 0; i < 15; ++i) {
        // The blossoms go from -.74 to .74 of half.x, within the box, which reaches .80. Colour
        // and height both repeat after three, so a colour keeps its height.
        const V at{middle.x + half.x * (-.74f + .1057f * i), sill + .085f + .035f * (i % 3), .24f - .02f * (i & 1)};
        p.Add(S::Egg, at - V{0, .045f, -.02f}, {.075f, .055f, .05f}, Plain(i & 1 ? 0x4C9F4A : 0x6FB858, 0));
        for (int k = 0; k < 4; ++k)
            p.Add(S::Egg, at + V{.026f * std::cos(k * 1.57f + i), .026f * std::sin(k * 1.57f + i), -.03f}, All(.027f),
                  Plain(petals[i * 2 % 3], 0))
                .Blend(k ? .004f : 0);
    }
    return p;
}
inline Piece OldWindow(const Box& o, int columns = 2, int rows = 2) {
    // With `more` at 0 this is the bare size, which a new casement, larger by .015, can cover.
    return Casement(o, Plain(0xE6DAC4, 0), columns, rows, 0);
}
// What the house shows through dusty panes.
inline Piece OldView(float light = .7f) {
    Piece p = Garden(3.2f, light);
    // The veil hangs at z 2.8, before the fence, the nearest thing in the garden, and so dulls the
    // whole view.
    p.Add(S::Box, {0, 2, 2.8f}, {4, 3, .01f}, Halo(0xC9C3B0, .42f), .005f);
    return p;
}
// What a new window shows: a picture in relief, close behind the wall. So it hides the old view, and the sun still
// comes in above it. `at` tells places on it: from -1 to 1 across, and from 0 at the lower edge to 1 at the upper one.
struct Sight {
    V low, high;  // what is seen of it
    explicit Sight(const Box& o) {
        const V eye = Scene{}.eye;
        // Lengthens the lines of sight through two corners of the opening until they reach the
        // depth Deep. With the eye at z -4 the factor is 1.5, and a corner at z 0 arrives at z 2.
        // The eye must be at negative z.
        low = eye + (o.low - eye) * (1 + Deep / -eye.z), high = eye + (o.high - eye) * (1 + Deep / -eye.z);
    }
    static constexpr float Deep = 2.0f;
    // z counts from the picture's back towards the viewer, so a larger z hides a smaller one. x
    // and y are not corrected for it, and values a little outside the range are used to let things
    // run off the edge.
    V At(float x, float y, float z = 0) const {
        return {Mix(low.x, high.x, .5f + .5f * x), Mix(low.y, high.y, y), Deep - z};
    }
    float Half() const { return (high.x - low.x) / 2; }
    // A scale for sizes, not for places: it is 1 when the picture is 1.32 high.
    float Big() const {
        return (high.y - low.y) / 1.32f;
    }  // for things that should fill it as they do in the living room
    void Sky(Piece& p, uint32_t foot, uint32_t top, float glow) const {
        // Larger than what is seen, by 15 hundredths across and 12 up and down, so that no edge
        // shows. It lies .02 behind the zero of At.
        p.Add(S::Box, {At(0, 0).x, (low.y + high.y) / 2, Deep + .02f}, {Half() * 1.15f, (high.y - low.y) * .56f, .01f},
              Glowing(foot, top, glow), .005f);
    }
};
inline void Cloud(Piece& p, V at, float size, uint32_t foot, uint32_t top, float glow) {
    // A puff is its place across, its height and its radius, in units of `size`. The loop has to
    // take k by reference, because the first puff, which gets no blend, is known by its address.
    const float puffs[][3] = {{-.9f, 0, .42f}, {-.35f, .16f, .55f}, {.25f, .22f, .62f}, {.85f, .02f, .45f}};
    for (const auto& k : puffs)
        p.Add(S::Egg, at + V{k[0] * size, k[1] * size, 0}, {k[2] * size, k[2] * size * .72f, .02f},
              Glowing(foot, top, glow))
            .Blend(&k == puffs ? 0 : size * .05f);
}
inline void Tree(Piece& p, V foot, float size, uint32_t dark, uint32_t light, float glow = .85f) {
    p.Add(S::Box, foot + V{0, size * .22f, .02f}, {size * .05f, size * .24f, .01f},
          Glowing(0x9A6A44, 0x9A6A44, glow * .8f), .009f);
    // Six balls shrink as they climb, and each one stands .012 nearer to the viewer than the one
    // below. With size 1 the top reaches 1.26: the last centre at 1.10 and a radius of .16.
    for (int k = 0; k < 6; ++k)
        p.Add(S::Egg, foot + V{.24f * size * std::sin(k * 2.2f), size * (.55f + .11f * k), -.012f * k},
              {size * (.33f - .03f * k), size * (.31f - .03f * k), .02f}, Glowing(dark, light, glow));
}
inline Piece BrightWindow(const Box& o, int columns = 2, int rows = 2) {
    Piece p = Casement(o, Painted, columns, rows, .015f);
    const Sight s(o);
    const float k = s.Big();
    s.Sky(p, 0xBDE8FC, 0x5DB6F0, 1.1f);
    Cloud(p, s.At(-.52f, .76f, .05f), .30f * k, 0xEAF6FD, 0xFFFFFF, 1.5f);
    Cloud(p, s.At(.62f, .84f, .05f), .26f * k, 0xEAF6FD, 0xFFFFFF, 1.5f);
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, s.At(-1.f + i * .72f, .04f + .06f * (i & 1), .08f + .02f * (i & 1)),
              V{s.Half() * .62f / k, .44f, .02f} * k, Glowing(0x6FBF6A, i & 1 ? 0xB7E27E : 0x93D070, .95f));
    // The parts of the house share this origin and the scale k. Small steps in z order them:
    // chimney behind the wall, roof before it, door and windows foremost.
    const V house = s.At(.12f, .36f, .16f);  // of a neighbour, who is at home
    const auto wall = [](uint32_t foot, uint32_t top) { return Glowing(foot, top, 1); };
    p.Add(S::Box, house + V{.19f, .34f, .004f} * k, V{.050f, .16f, .01f} * k, wall(0xB8604A, 0xD07A5C), .004f);
    p.Add(S::Box, house, V{.34f, .22f, .012f} * k, wall(0xFFF0D4, 0xFFFAF0), .006f);
    p.Add(S::Disc, house + V{0, .33f, -.01f} * k, V{.47f, .13f, .02f} * k, wall(0xD9503F, 0xF0705A), .008f)
        .Tip(.26f * k);
    p.Add(S::Box, house + V{0, -.06f, -.016f} * k, V{.065f, .15f, .006f} * k, wall(0x4F86B8, 0x6FA6D0), .010f);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Box, house + V{d * .20f, .03f, -.016f} * k, V{.065f, .070f, .006f} * k, wall(0x9ED0EC, 0xC9ECFA),
              .008f);
    const float trees[][3] = {{-.92f, .14f, .74f}, {-.44f, .08f, .50f}, {.74f, .10f, .54f}, {1.02f, .08f, .80f}};
    // Entries are x, y and size. The larger a tree, the nearer it stands: .80 gives a depth of
    // .22, and .50 gives .205.
    for (const auto& t : trees) Tree(p, s.At(t[0], t[1], .18f + .05f * t[2]), t[2] * .92f * k, 0x3A9E5C, 0x9CD873);
    // Pickets stand at .36, just before their rail at .33. Their sizes are fixed and do not follow
    // k.
    for (int i = -5; i <= 5; ++i)
        p.Add(S::Box, s.At(i * .19f, .06f, .36f), {.045f, .32f, .012f}, Glowing(0xE8E0D0, 0xFFFFFF, 1), .04f);
    p.Add(S::Box, s.At(0, .13f, .33f), {s.Half() * 1.1f, .035f, .012f}, Glowing(0xE8E0D0, 0xFFFFFF, .9f), .01f);
    return p;
}
inline Piece SunsetWindow(const Box& o) {
    // The wooden arch takes 46 hundredths of the opening's height.
    Piece p = ArchedCasement(o, Plain(0xF8C8B4, .04f, .35f), (o.high.y - o.low.y) * .46f);
    const Sight s(o);
    s.Sky(p, 0xFFD37A, 0xF0798A, 1.05f);
    // From the widest and dimmest disc to the smallest and brightest, each .015 nearer, so that
    // the inner ones stay visible.
    for (int i = 0; i < 3; ++i)  // the sun, and its shine
        p.Add(S::Egg, s.At(.24f, .42f, .04f + .015f * i), V{.42f - .1f * i, .42f - .1f * i, .01f} * s.Big(),
              i < 2 ? Glowing(0xFFCE7C, i ? 0xFFC07E : 0xF9A585, 1.08f) : Glowing(0xFFE58C, 0xFFF2B4, 1.4f));
    Cloud(p, s.At(-.55f, .76f, .09f), .26f * s.Big(), 0xFFD0A0, 0xFFB0A4, 1.25f);
    Cloud(p, s.At(.74f, .80f, .09f), .24f * s.Big(), 0xFFD0A0, 0xFFB0A4, 1.25f);
    // It reaches .29 * Big above y .14. As Big is the height divided by 1.32, that is .22 of the
    // picture, and the horizon stands at .36. The sun at .42 lies behind it, partly sunk.
    p.Add(S::Box, s.At(0, .14f, .08f), {s.Half() * 1.15f, .29f * s.Big(), .01f}, Glowing(0x5E6FB8, 0xE79A9E, .95f),
          .005f);  // the sea
    for (int i = 0; i < 5; ++i)
        p.Add(S::Box, s.At(.24f + .03f * (i % 3 - 1), .34f - .055f * i, .11f), {.19f - .03f * i, .010f, .006f},
              Glowing(0xFFE9A0, 0xFFE9A0, 1.4f), .005f);
    for (int i = 0; i < 2; ++i) {  // headlands rise behind the sea, which mirrors them; a meadow lies before it
        const float x = -1.02f + .42f * i;
        // At depth .062 and .068 the headland is behind the sea at .08, which cuts off its foot;
        // the reflection at .10 lies before it, just below the horizon.
        p.Add(S::Egg, s.At(x, .35f, .062f + .006f * i), V{.50f - .10f * i, .26f - .12f * i, .008f} * s.Big(),
              Glowing(0x8B63A6, i ? 0xB57AB0 : 0x9C6CAC, .85f));
        p.Add(S::Egg, s.At(x, .345f, .10f), V{.48f - .10f * i, .022f, .004f} * s.Big(),
              Glowing(0x8A68AE, 0x8A68AE, .85f));
    }
    p.Add(S::Egg, s.At(-.92f, -.12f, .16f), V{.86f, .36f, .012f} * s.Big(), Glowing(0x4E4A86, 0x7A5A9E, .85f));
    p.Add(S::Box, s.At(.66f, .335f, .14f), {.085f, .020f, .01f}, Glowing(0x7A4A63, 0x7A4A63, .9f), .018f).Bend(2);
    p.Add(S::Leaf, s.At(.69f, .45f, .14f), {.10f, .006f, .045f}, Glowing(0xFFF3E0, 0xFFF3E0, 1.2f), .004f)
        .Turn({Quarter, 0, 0})
        .Turn({0, 0, Quarter});
    return p;
}
inline Piece GardenWindow(const Box& o) {
    Piece p = OpenCasement(o, Plain(0x9CCBA0, .04f, .35f), Oak);
    const Sight s(o);
    s.Sky(p, 0xE9F8E4, 0x9BDAF0, 1.15f);
    for (int i = 0; i < 3; ++i)  // hills and a hedge
        p.Add(S::Egg, s.At(-.5f + .75f * i, .30f, .04f + .02f * (i & 1)), {s.Half() * .62f, .38f * s.Big(), .02f},
              Glowing(0x8CD07C, i & 1 ? 0xC9EE96 : 0xB2E488, 1));
    for (int i = 0; i < 6; ++i)
        p.Add(S::Egg, s.At(-1.f + .4f * i, .16f, .12f + .02f * (i & 1)), {s.Half() * .26f, .30f * s.Big(), .02f},
              Glowing(0x3F9E5E, i & 1 ? 0x8FD070 : 0x78C468, .95f));
    Tree(p, s.At(.74f, .10f, .20f), .98f * s.Big(), 0x3A9E5C, 0xA4DE78, .95f);
    Tree(p, s.At(-.52f, .02f, .30f), 1.18f * s.Big(), 0x2E8A50, 0x92D66C, .95f);  // has apples
    // Apples hang at depth .44, clear of the crown, which starts at .30 and comes .06 nearer with
    // its top ball.
    for (int i = 0; i < 9; ++i)
        p.Add(S::Egg, s.At(-.52f + .24f * std::sin(i * 2.4f), .52f + .046f * i, .44f), All(.038f * s.Big()),
              Glowing(0xD93A34, 0xF7705A, 1.05f));
    p.Add(S::Box, s.At(0, .0f, .36f), {s.Half() * 1.1f, .17f, .01f}, Glowing(0x4FA557, 0x9ADA70, .95f), .005f);
    return p;
}
// Woods in October, and a house where somebody else has lit a fire.
inline Piece AutumnView(const Box& opening) {
    Piece p;
    const Sight s(opening);
    // Width follows the opening, but the height is a fixed .34. The trees, the house and the sun
    // have fixed sizes too.
    const auto hill = [&](float x, float y, float z, float wide, uint32_t foot, uint32_t top) {
        p.Add(S::Egg, s.At(x, y, z), {s.Half() * wide, .34f, .01f}, Glowing(foot, top, .95f));
    };
    const auto tree = [&](float x, float y, float z, float size, uint32_t foot, uint32_t top) {
        const V root = s.At(x, y, z);
        p.Add(S::Box, root + V{0, size * .25f, .02f}, {size * .045f, size * .30f, .004f},
              Glowing(0x8A4F34, 0x6E3C2A, .9f), .003f);
        const float crown[][3] = {{-.20f, .52f, .25f}, {.21f, .50f, .24f}, {0, .72f, .30f}};
        for (const auto& c : crown)
            p.Add(S::Egg, root + V{c[0] * size, c[1] * size, -.006f * c[1]}, {c[2] * size, c[2] * size, .008f},
                  Glowing(foot, top, 1.0f))
                .Blend(&c == crown ? 0 : size * .012f);
    };
    s.Sky(p, 0xFFF0B4, 0xF9B98A, 1.1f);
    p.Add(S::Egg, s.At(-.34f, .60f, .04f), {.19f, .19f, .008f}, Glowing(0xFFF6C8, 0xFFFBE6, 1.8f));
    Cloud(p, s.At(.50f, .84f, .05f), .22f, 0xFFE3C4, 0xFFF3E0, 1.2f);
    hill(-.8f, .26f, .08f, .8f, 0xD98A6A, 0xF2B083), hill(.7f, .22f, .10f, 1.0f, 0xD98A5A, 0xF0AE72);
    // The row runs from -1.04 to 1.04, past both edges. Every third tree has the second pair of
    // colours.
    for (int i = 0; i < 9; ++i)
        tree(-1.04f + .26f * i, .30f + .05f * (i & 1), .14f + .01f * (i & 1), .34f, i % 3 ? 0xD9772E : 0xB84A34,
             i % 3 ? 0xF7B455 : 0xE9805A);
    hill(-.5f, .06f, .18f, 1.3f, 0xC99A3E, 0xF0CF72), hill(.9f, .02f, .20f, 1.0f, 0xB98A3A, 0xE6BE62);
    const V house = s.At(-.30f, .27f, .22f);
    p.Add(S::Box, house, {.13f, .08f, .008f}, Glowing(0xF3E3C6, 0xFFF6E4, .95f), .006f);
    p.Add(S::Disc, house + V{0, .13f, -.01f}, {.17f, .055f, .012f}, Glowing(0xA8443A, 0xC85A48, .95f), .004f).Tip(.05f);
    p.Add(S::Box, house + V{.045f, .0f, -.012f}, {.026f, .030f, .004f}, Glowing(0xFFC24A, 0xFFC24A, 1.6f), .003f);
    tree(-.86f, .08f, .26f, .70f, 0xC8442C, 0xF58A4A), tree(.70f, .06f, .28f, .84f, 0xD98324, 0xFBD160);
    tree(.14f, .05f, .26f, .42f, 0xB93A34, 0xEE7256);
    for (int i = 0; i < 8; ++i)  // the wind takes them
        p.Add(S::Leaf, s.At(-.60f + .17f * i, .25f + .6f * Fraction(i * .618f), .34f), {.040f, .004f, .018f},
              Glowing(i & 1 ? 0xE0622E : 0xF0A93A, i & 1 ? 0xE0622E : 0xF0A93A, 1.0f), .003f)
            .Turn({Quarter, 0, 0})
            .Turn({0, 0, i * 1.3f});
    return p;
}
struct Hour {  // colours of the view at a time of day, the lower one first
    std::array<uint32_t, 2> sky, water, hills, cloud;
};
constexpr Hour Morning{{0xCDEEFA, 0x4FA8EC}, {0x2F86B8, 0x7FD0E4}, {0x4F9E74, 0x9AD094}, {0xF2FAFF, 0xFFFFFF}},
    Evening{{0xFFD890, 0xE8829C}, {0x6F6CB0, 0xF6A890}, {0x6A5C98, 0xA878A4}, {0xF89C98, 0xFFE6BC}};
// The lake behind the house: pictures that give their own light, for windows that look down on it. Boats are given by
// their place on the water.
inline Piece Lake(const Hour& hour, const std::vector<V>& boats) {
    Piece p;
    const auto bright = [](const std::array<uint32_t, 2>& c, float glow) { return Glowing(c[0], c[1], glow); };
    p.Add(S::Box, {0, 1.4f, 16}, {22, 1.8f, .1f}, bright(hour.sky, 1.1f), .01f);
    // The water reaches up to y .3 at z 14.5 and so hides the feet of the hills, which stand at
    // about 15, and the lower part of the sky.
    p.Add(S::Box, {0, -2.7f, 14.5f}, {22, 3.0f, .1f}, bright(hour.water, .95f), .01f);
    for (int i = -6; i <= 6; ++i)
        p.Add(S::Egg, {i * 1.5f, .20f, 15.f + .2f * (i & 1)}, {1.3f, .55f + .25f * std::sin(i * 2.3f), .2f},
              bright(hour.hills, i & 1 ? .9f : .8f));
    // A boat is given in the coordinates of this piece. Its z should be below about 14.1, for the
    // light on the water lies .3 behind it and the water begins at 14.4. With no boats the lake is
    // just empty.
    for (const V& at : boats) {
        p.Add(S::Disc, at, {.20f, .06f, .12f}, Glowing(0xB05A38, 0xD9804F, .9f), .02f).Tip(.30f);
        p.Add(S::Disc, at + V{.03f, .42f}, {.24f, .33f, .02f}, Glowing(0xF4A894, 0xFFFFFF, 1.15f), .01f).Tip(.015f);
        for (int i = 0; i < 3; ++i)  // light on the water
            p.Add(S::Egg, at + V{.3f * (i & 1) - .1f, -.22f - .24f * i, .3f}, {.32f, .018f, .02f},
                  Glowing(hour.cloud[1], hour.cloud[1], 1.2f));
    }
    for (int i = -3; i < 4; ++i)
        for (int k = 0; k < 3; ++k)
            p.Add(S::Egg, {i * 1.9f + k * .32f, 1.55f + .42f * (i & 1) + .07f * std::sin(k * 2.f), 14.8f},
                  {.34f, .14f + .08f * (k & 1), .1f}, bright(hour.cloud, 1.4f))
                .Blend(k > 0 ? .15f : 0);
    return p;
}
// A round window with a cross.
inline Piece Porthole(V at, float radius, const Material& paint) {
    Piece p;
    p.Add(S::Ring, at, All(radius + .035f), paint, .060f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, at + V{0, 0, .06f}, All(radius - .01f), paint, .035f).Turn({Quarter, 0, 0});
    p.Add(S::Box, at + V{0, 0, .06f}, {radius, .018f, .02f}, paint, .01f);
    p.Add(S::Box, at + V{0, 0, .06f}, {.018f, radius, .02f}, paint, .01f);
    // Eight studs at steps of an eighth of a turn. The start of .39 puts them at about 22, 67 and
    // 112 degrees and so on, clear of the arms of the cross.
    for (int i = 0; i < 8; ++i)
        p.Add(S::Egg,
              at + V{std::sin(i * .785f + .39f), std::cos(i * .785f + .39f), 0} * (radius + .035f) + V{0, 0, -.058f},
              All(.015f), Brass);
    return p;
}
// The sky over the lake, in a round window.
inline Piece NightView(const Box& opening) {
    Piece p;
    const Sight s(opening);
    const float r = s.Half();
    s.Sky(p, 0x7F86E0, 0x1F2C78, .85f);
    for (int i = 0; i < 9; ++i)  // the milky way
        p.Add(S::Egg, s.At(-.95f + .23f * i, .30f + .085f * i, .03f), {r * .20f, r * (.13f + .04f * (i & 1)), .006f},
              Glowing(0x6F7FD8, 0x8F8FE6, .85f))
            .Turn({0, 0, .6f})
            .Blend(i ? r * .03f : 0);
    for (int i = 0; i < 46; ++i) {
        // Two different fractions scatter the stars without random numbers, so the sky is the same
        // at each call. For i 1 they give x .436 and y .814; y stays at .24 or above, over the
        // hills.
        const float x = 2 * Fraction(i * .618f + .1f) - 1, y = .24f + .76f * Fraction(i * .7549f);
        p.Add(S::Egg, s.At(x, y, .05f),
              All(i % 7 == 0 ? .022f
                  : i % 3    ? .009f
                             : .014f),
              Glowing(i % 5 ? 0xFFFFFF : 0xFFE3A0, i % 5 ? 0xFFFFFF : 0xFFE3A0, 1.6f));
    }
    p.Add(S::Egg, s.At(.46f, .74f, .06f), {r * .21f, r * .21f, .01f}, Glowing(0xFFE9B0, 0xFFF9E0, 1.6f));
    p.Add(S::Rod, s.At(-.62f, .86f, .06f), {r * .30f, -r * .12f, 0}, Glowing(0xFFFFFF, 0xFFFFFF, 1.3f), .003f)
        .Tip(.014f);
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, s.At(-1 + .5f * i, .20f + .03f * (i & 1), .08f), {r * .42f, r * .22f, .01f},
              Glowing(0x2F3F88, i & 1 ? 0x4A5CA8 : 0x55509E, .7f));
    // The water at depth .10 covers the feet of the hills at .08, and the moon's light lies on it
    // at .12, under the moon's own x.
    p.Add(S::Box, s.At(0, .05f, .10f), {r * 1.1f, r * .26f, .006f}, Glowing(0x2E4A9E, 0x6E86DC, .8f), .004f);
    for (int i = 0; i < 4; ++i)  // the moon bathes
        p.Add(S::Box, s.At(.46f + .03f * (i & 1), .155f - .035f * i, .12f), {r * (.15f - .025f * i), .008f, .004f},
              Glowing(0xFFE9B0, 0xFFE9B0, 1.3f), .003f);
    return p;
}

}  // namespace rooms
