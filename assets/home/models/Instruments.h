// Musical instruments, on stands of their own.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A grand piano's outline, seen from above: a block along its straight side, at the back; one whose front swings from
// the keys, at the left, to the tail; and the round of the tail. `in` makes it smaller.
inline void PianoOutline(Piece& p, float low, float high, float in, const Material& m, bool hole = false) {
    // The rounding may not exceed half the height: the lid, .04 thick, gets .020 and not .022. A
    // hole gets sharper edges.
    const float y = (low + high) / 2, h = (high - low) / 2, round = std::min(h, hole ? .006f : .022f);
    // p may already hold other parts; only what is added from here on is carved or blended in the
    // loop.
    const size_t first = p.solids.size();
    p.Add(S::Box, {-.16f, y, -.4125f}, {.70f - in, h, .3625f - in}, m, round);
    // This block's centre is .3375 in front of the one behind, and it swings by the same .3375, so
    // at the tail the two fall together and at the keys the front is furthest out.
    p.Add(S::Box, {-.16f, y, -.75f}, {.70f - in, h, .3625f - in}, m, round).Wave(.3375f, -.357f);
    p.Add(S::Disc, {.54f, y, -.4125f}, {.3625f - in, h, .3625f - in}, m, round);
    // The first solid gets no blend, as it would otherwise melt into whatever p held before.
    for (size_t i = first; i < p.solids.size(); ++i)
        if (hole)
            p.solids[i].Carve();
        else
            p.solids[i].Blend(i > first ? .0005f : 0);
}
inline Piece PianoKeys() {  // lie along x; whoever plays sits before them
    Piece p;
    const Pattern gaps = [](V, V g) { return 1.6f * Line(g.x / .0886f, .06f); };
    // The white keys are one box: it is 1.24 long, and a line every .0886 divides it into 14.
    p.Add(S::Box, {}, {.62f, .03f, .125f}, Patterned(0xFFFBF2, 0xFFFBF2, gaps, 1, .06f), .008f);
    // Of each seven, 0 and 3 are left out, which gives groups of two and three, as on a keyboard:
    // ten black keys for two octaves. Adding 7 keeps the remainder from going negative when i is.
    for (int i = -6; i <= 6; ++i)
        if ((i + 7) % 7 != 3 && (i + 7) % 7 != 0)
            p.Add(S::Box, {i * .0886f + .0443f, .035f, .04f}, {.024f, .018f, .08f}, Dark, .008f);
    return p;
}
inline Piece GrandPiano(const Material& lacquer) {
    Piece p;
    Material gold = Patterned(
        0xF6CC72, 0xA8702C, [](V s, V) { return Line(s.y / .0375f, .13f); }, 1, .25f);
    gold.rough = .35f;
    // First the body, then the hole, as Carve cuts only what is there already. The hole starts at
    // .88, which leaves a floor, and goes on to 1.2, past the top at 1.0, so nothing closes it;
    // .05 remains as the rim.
    PianoOutline(p, .62f, 1.0f, 0, lacquer), PianoOutline(p, .88f, 1.2f, .05f, gold, true);
    // Drawn in by .05, the hole's two blocks part near the keys: one ends at z = -.725, the other
    // starts at -.775. This box takes away the strip between them.
    p.Add(S::Box, {-.55f, 1.04f, -.75f}, {.26f, .16f, .15f}, gold, .006f).Carve();
    p.Add(S::Box, {-.50f, .895f, -.68f}, {.035f, .016f, .56f}, Plain(0xC8383A, 0), .012f);  // felt
    p.Add(S::Box, {-.985f, .69f, -.75f}, {.15f, .05f, .70f}, lacquer, .02f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Box, {-.985f, .76f, -.75f + d * .66f}, {.14f, .07f, .04f}, lacquer, .02f);
    // The quarter turn lays the keys along z. Their half length of .62 just fits between the
    // cheeks, whose inner faces are .66 - .04 from the middle.
    Put(p, PianoKeys(), {-.995f, .755f, -.75f}, {0, Quarter, 0});
    Piece lid;
    // A negative inset enlarges the outline, so the lid overhangs the body by .012.
    PianoOutline(lid, -.020f, .020f, -.012f, lacquer);
    for (Solid& s : lid.solids) s.blend = 0;
    // The outline's back edge is at -.05. The inner shift brings it to zero, so the turn of .82
    // swings the lid about its hinge; the outer one takes it back to the body's edge.
    Put(p, Placed(lid, {0, 0, .05f}), {0, 1.02f, -.05f}, {.82f, 0, 0});
    p.Add(S::Rod, {.10f, .98f, -1.00f}, {.04f, .585f, .25f}, lacquer, .014f);
    for (const V at : {V{-.72f, 0, -1.30f}, V{-.72f, 0, -.22f}, V{.55f, 0, -.42f}}) {
        p.Add(S::Disc, at + V{0, .36f}, {.042f, .28f, .042f}, lacquer, .01f).Tip(.078f);
        p.Add(S::Disc, at + V{0, .085f}, {.050f, .020f, .050f}, Brass, .012f);
        p.Add(S::Egg, at + V{0, .035f}, All(.038f), Brass);
    }
    p.Add(S::Rod, {-.62f, .62f, -.75f}, {0, -.46f, 0}, lacquer, .022f);  // pedals
    p.Add(S::Box, {-.64f, .13f, -.75f}, {.05f, .035f, .13f}, lacquer, .02f);
    for (int i = -1; i <= 1; ++i) p.Add(S::Egg, {-.73f, .10f, -.75f + i * .075f}, {.075f, .012f, .024f}, Brass);
    p.Add(S::Box, {-.60f, 1.11f, -.75f}, {.010f, .13f, .34f}, lacquer, .008f).Turn({0, 0, -.28f});
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Box, {-.625f, 1.13f, -.75f + d * .135f}, {.005f, .12f, .125f}, Cream, .003f).Turn({0, 0, -.28f});
    return p;
}
// Folds lie 2 pi / 150, about .042, apart, and the values go from 0 to 1.
inline float Pleats(V s, V) { return .5f + .5f * std::sin(s.x * 150); }
inline Piece Sconce() {  // a candle on an arm
    Piece p;
    Pipe(p, {{0, 0, 0}, {0, -.05f, -.07f}, {0, -.03f, -.13f}, {0, .03f, -.14f}}, .012f, Brass);
    p.Add(S::Disc, {0, 0, -.005f}, {.036f, .010f, .036f}, Brass, .008f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .045f, -.14f}, {.022f, .012f, .022f}, Brass, .008f).Tip(.040f);
    p.Add(S::Disc, {0, .115f, -.14f}, {.020f, .065f, .020f}, Cream, .007f);
    p.Add(S::Egg, {0, .212f, -.14f}, {.014f, .032f, .014f}, Glowing(0xFFB347, 0xFFF1B8, 2.5f));
    // Add returns the solid, hence the comma, which makes p the result. The halo shares the
    // flame's centre.
    return p.Add(S::Egg, {0, .212f, -.14f}, All(.15f), Halo(0xFFB866, .42f)), p;
}
// As in a café at midnight: candles, silk behind the music, and somebody's glass on top.
inline Piece UprightPiano(const Material& lacquer, const Material& silk) {
    Piece p;
    constexpr float half = .74f;
    p.Add(S::Box, {0, .62f, -.20f}, {half, .60f, .185f}, lacquer, .03f);
    p.Add(S::Box, {0, 1.235f, -.215f}, {half + .05f, .026f, .225f}, lacquer, .022f);
    p.Add(S::Box, {0, .06f, -.22f}, {half + .02f, .06f, .215f}, lacquer, .02f);
    // From here each layer lies a little further forward: the cabinet's front is at -.385, the
    // silk's at -.398, and the brass ring runs along there. With equal depths they would share a
    // surface.
    p.Add(S::Box, {0, 1.01f, -.388f}, {.600f, .150f, .010f}, silk, .008f);
    p.Add(S::Ring, {0, 1.01f, -.398f}, {.605f, .03f, .155f}, Brass, .013f).Turn({Quarter, 0, 0});
    p.Add(S::Ring, {0, .36f, -.390f}, {.56f, .05f, .165f}, Brass, .008f).Turn({Quarter, 0, 0});
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * (half - .035f), .735f, -.53f}, {.045f, .085f, .165f}, lacquer, .035f);
        p.Add(S::Disc, {d * (half - .045f), .335f, -.60f}, {.036f, .300f, .036f}, lacquer, .012f).Tip(.060f);
        p.Add(S::Egg, {d * (half - .045f), .36f, -.60f}, {.064f, .055f, .064f}, lacquer);
        p.Add(S::Egg, {d * (half - .045f), .030f, -.60f}, {.052f, .032f, .052f}, Brass);
        Put(p, Sconce(), {d * .50f, .985f, -.40f}, {}, 1.15f);
    }
    p.Add(S::Box, {0, .655f, -.53f}, {half - .02f, .035f, .170f}, lacquer, .02f);
    Put(p, PianoKeys(), {0, .700f, -.565f}, {}, 1);
    p.Add(S::Rod, {-.64f, .795f, -.430f}, {1.28f, 0, 0}, lacquer, .030f);
    for (int d = -1; d <= 1; d += 2)  // music
        p.Add(S::Box, {d * .132f, .965f, -.440f}, {.126f, .135f, .005f},
              Patterned(0xFFF8E8, 0x6A5A54,
                        [](V s, V) {
                            // Nothing is printed outside .10 by .105, which leaves a margin on a
                            // page of .126 by .135. Inside, fine lines .0115 apart show only where
                            // the coarser band, every .060, lets them: staves with gaps between.
                            return std::fabs(s.x) < .10f && std::fabs(s.y) < .105f
                                       ? Band(s.y / .060f, .5f) * Band(s.y / .0115f, .3f)
                                       : 0;
                        }),
              .003f)
            .Turn({-.16f, d * -.06f, 0});
    for (int i = -1; i <= 1; ++i) p.Add(S::Egg, {i * .075f, .115f, -.46f}, {.024f, .012f, .075f}, Brass);
    // A metronome, and roses in a glass
    p.Add(S::Box, {-.46f, 1.345f, -.21f}, {.075f, .085f, .060f}, Walnut, .010f);
    p.Add(S::Disc, {-.46f, 1.385f, -.21f}, {.082f, .125f, .066f}, Walnut, .010f).Tip(.030f);
    p.Add(S::Rod, {-.46f, 1.30f, -.285f}, {.035f, .21f, .025f}, Brass, .006f);
    p.Add(S::Egg, {-.438f, 1.435f, -.272f}, {.020f, .016f, .010f}, Brass);
    return p;
}
// It has been to every fair, and remembers all the tunes.
inline Piece FairOrgan(const Material& paint) {
    Piece p;
    const Material cream = Plain(0xFFF3DE, .04f, .3f), gold = Plain(0xFBCB5C, .22f, .3f), rose = Plain(0xE2527A, .04f),
                   leaf = Plain(0x6FB07A, .03f), night = Plain(0x8A3A5E, .02f);
    // 1.5915 is 10 / 2 pi, so once round makes ten stripes. That number has to stay whole, or
    // there would be a seam where atan2 jumps from pi to -pi.
    Material stripes = Patterned(
        0xFFF3DE, 0xFFF3DE, [](V, V p) { return Band(std::atan2(p.y, p.z) * 1.5915f); }, 1, .04f);
    stripes.second = paint.colour;
    constexpr float z = -.27f;
    p.Add(S::Box, {0, .055f, z}, {.80f, .055f, .27f}, gold, .025f);
    p.Add(S::Box, {0, .36f, z}, {.76f, .28f, .235f}, paint, .03f);
    p.Add(S::Box, {0, 1.08f, z + .05f}, {.50f, .46f, .17f}, paint, .02f);
    p.Add(S::Disc, {0, 1.50f, z + .05f}, {.50f, .17f, .24f}, paint, .02f).Turn({Quarter, 0, 0}).Blend(.01f);
    // The niche repeats the body's arched shape, smaller, and goes .12 deep from its front. The
    // pipes are added after the cuts, or they would be cut too.
    p.Add(S::Box, {0, 1.09f, z - .10f}, {.43f, .34f, .10f}, night, .01f).Carve();
    p.Add(S::Disc, {0, 1.40f, z - .10f}, {.43f, .10f, .21f}, night, .01f).Turn({Quarter, 0, 0}).Carve();
    for (int i = -4; i <= 4; ++i) {  // pipes, the tallest in the middle
        // The pipes share a foot at .79 and lose .030 times i squared: .74 is left in the middle,
        // .26 at either end.
        const float high = .74f - .030f * i * i + .0f, x = i * .094f;
        p.Add(S::Disc, {x, .79f + high / 2, z - .075f}, {.041f, high / 2, .041f}, gold, .010f);
        p.Add(S::Egg, {x, .90f, z - .115f}, {.020f, .028f, .010f}, night);
    }
    p.Add(S::Ring, {0, 1.14f, z - .125f}, {.470f, .34f, .400f}, cream, .036f).Turn({Quarter, 0, 0});
    // a runs from -90 to 90 degrees in steps of 15, so the bulbs start at the left, go over the
    // top and end at the right, on an ellipse .470 to the side and .335 up.
    for (int i = 0; i < 13; ++i) {  // bulbs around them
        const float a = (i - 6) * .262f, x = std::sin(a) * .470f;
        p.Add(S::Egg, {x, 1.22f + std::cos(a) * .335f, z - .165f}, All(.024f), Glowing(0xFFC860, 0xFFF4C8, 2.0f));
    }
    for (int d = -1; d <= 1; d += 2) {  // a tower on each side, with a roof like a tent
        const V at{d * .635f, 0, z - .03f};
        p.Add(S::Disc, at + V{0, .98f}, {.135f, .34f, .135f}, stripes, .01f);
        for (float y : {.67f, 1.30f}) p.Add(S::Disc, at + V{0, y}, {.165f, .030f, .165f}, gold, .022f);
        p.Add(S::Disc, at + V{0, 1.435f}, {.175f, .115f, .175f}, rose, .012f).Tip(.020f);
        p.Add(S::Egg, at + V{0, 1.575f}, All(.034f), gold);
        for (int i = 0; i < 9; ++i)
            p.Add(S::Egg, at + V{std::cos(i * .698f) * .165f, 1.315f, std::sin(i * .698f) * .165f},
                  {.050f, .040f, .050f}, i & 1 ? cream : rose);
        p.Add(S::Disc, at + V{0, 1.03f, -.145f}, {.060f, .050f, .060f}, gold, .012f).Tip(.024f);  // a bell
        p.Add(S::Egg, at + V{0, .975f, -.145f}, All(.022f), gold);
        // i == 1 counts as one or zero, which lifts the middle rose by .045.
        for (int i = 0; i < 3; ++i)
            p.Add(S::Egg, {d * (.40f + .085f * i), .36f + .045f * (i == 1), z - .245f}, {.050f, .050f, .022f},
                  i == 1 ? rose : cream);
        for (int i = -1; i <= 1; i += 2)
            p.Add(S::Egg, {d * .485f + i * .155f, .33f, z - .242f}, {.050f, .022f, .014f}, leaf).Turn({0, 0, i * -.5f});
        p.Add(S::Rod, {d * .66f, .64f, z - .36f}, {0, -.56f, .10f}, gold, .030f).Tip(.024f);
    }
    p.Add(S::Ring, {0, .36f, z - .240f}, {.69f, .08f, .205f}, gold, .016f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .36f, z - .240f}, {.215f, .012f, .165f}, cream, .010f)
        .Turn({Quarter, 0, 0});  // a bunch of roses
    p.Add(S::Ring, {0, .36f, z - .250f}, {.205f, .155f, .155f}, gold, .012f).Turn({Quarter, 0, 0});
    // Number 0 sits in the middle, the other six around it, 60 degrees apart.
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg,
              {i ? .075f * std::sin(i * 1.0472f) : 0, .37f + (i ? .065f * std::cos(i * 1.0472f) : 0), z - .256f},
              {.040f, .038f, .018f}, i & 1 ? paint : rose);
    p.Add(S::Box, {0, .660f, z - .23f}, {.72f, .034f, .20f}, rose, .026f);
    Put(p, PianoKeys(), {0, .705f, z - .30f}, {}, .98f);
    for (int i = -1; i <= 1; ++i)  // a crown of feathers
        p.Add(S::Egg, {i * .075f, 1.765f - .03f * std::abs(i), z - .08f}, {.045f, .095f, .035f}, i ? cream : rose)
            .Turn({0, 0, i * -.45f});
    p.Add(S::Egg, {0, 1.695f, z - .12f}, {.065f, .050f, .035f}, gold);
    return p;
}
inline Piece PianoStool(const Material& velvet, const Material& wood) {
    Piece p;
    p.Add(S::Disc, {0, .50f, 0}, {.20f, .060f, .20f}, velvet, .05f).Puff(.02f);
    p.Add(S::Disc, {0, .43f, 0}, {.19f, .022f, .19f}, wood, .015f);
    p.Add(S::Rod, {0, .15f, 0}, {0, .27f, 0}, Brass, .030f);
    for (int i = 0; i < 3; ++i) {
        // Takes a point of a leg drawn flat, outwards and up, and turns it to that leg's own
        // direction; the three are 120 degrees apart.
        const auto at = [&](float out, float up) { return Spin({out, up, 0}, {0, i * 2.094f + .4f, 0}); };
        Pipe(p, {at(0, .20f), at(.12f, .15f), at(.20f, .03f)}, .024f, wood);
    }
    return p;
}
// Two feet with hooks, and a leg behind: for what leans back a little. Its strings would be at x = 0.
inline Piece Stand(float wide) {
    Piece p;
    // Guitar, banjo and violin are set at a height of about .22 and at z = -.205, just above the
    // hooks, which dip to .18 and turn up at the front. Spread and hooks go with wide, so a
    // broader body needs a larger one.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * wide * .35f, .50f, -.06f}, {d * wide * .9f, -.48f, -.13f}, Walnut, .018f);
        Pipe(p, {{d * wide * .78f, .20f, -.13f}, {d * wide * .78f, .18f, -.25f}, {d * wide * .78f, .23f, -.29f}}, .015f,
             Walnut);
    }
    p.Add(S::Rod, {-wide * .8f, .20f, -.13f}, {wide * 1.6f, 0, 0}, Walnut, .014f);
    p.Add(S::Rod, {0, .48f, -.06f}, {0, -.46f, .12f}, Walnut, .018f);
    return p;
}
// Neck, head and strings of an instrument that faces the viewer. It goes up from `from`, its strings down to `bridge`.
inline void Neck(Piece& p, float from, float length, float bridge, int strings, const Material& wood,
                 const Material& board) {
    const float top = from + length, wide = .022f + .004f * strings;
    p.Add(S::Box, {0, from + length / 2, -.010f}, {wide, length / 2 + .03f, .018f}, wood, .012f);
    // Moved down by .05 and made .10 longer than the neck's own length, the board ends at top but
    // reaches .10 below from, over the body.
    p.Add(S::Box, {0, from + length / 2 - .05f, -.032f}, {wide - .003f, length / 2 + .05f, .008f}, board, .006f);
    p.Add(S::Box, {0, top + .085f, -.006f}, {wide + .018f, .085f, .016f}, wood, .014f).Turn({-.12f, 0, 0});
    for (int i = 1; i < 7; ++i)
        p.Add(S::Rod, {-wide + .004f, top - length * .13f * i, -.041f}, {2 * wide - .008f, 0, 0}, Brass, .0035f);
    for (int i = 0; i < strings; ++i) {
        // Spreads the strings evenly around the middle. For six, (6 - 1) / 2.f is 2.5, so they go
        // from -2.5 to 2.5 steps of .0127; whole-number division would give 2 and push them aside.
        const float x = (i - (strings - 1) / 2.f) * 2 * (wide - .008f) / strings;
        // A rod is a start and a way from there, so bridge - top - .02 makes it end at y = bridge.
        // x * .25 spreads the strings by a quarter towards that end.
        p.Add(S::Rod, {x, top + .02f, -.044f}, {x * .25f, bridge - top - .02f, -.016f}, Cream, .0030f);
        // Even strings have their pegs on the left, odd ones on the right, and i / 2 as a whole
        // number gives the row: string 3 is on the right, in the second.
        p.Add(S::Egg, {(i & 1 ? 1 : -1) * (wide + .034f), top + .045f + .055f * (i / 2), 0}, {.020f, .013f, .010f},
              Cream);
    }
}
inline Piece Guitar() {
    Piece p;
    const Material red = Plain(0xDC3B33, .07f, .14f);
    // Called three times, from back to front, with a larger inset each time: dark sides, a cream
    // edge and the red top, each standing .007 or .008 out of the one before. The blend of .09
    // softens the waist between the two rounds.
    const auto body = [&](float in, float z, float deep, const Material& m) {
        const float low = .235f - in, high = .175f - in;
        p.Add(S::Disc, {0, .235f, z}, {low, deep, low * .96f}, m, .012f).Turn({Quarter, 0, 0});
        p.Add(S::Disc, {0, .535f, z}, {high, deep, high * .96f}, m, .012f).Turn({Quarter, 0, 0}).Blend(.09f);
    };
    body(0, 0, .055f, Plain(0x8E2A26, .05f, .2f)), body(.002f, -.045f, .018f, Cream), body(.016f, -.052f, .018f, red);
    p.Add(S::Disc, {0, .42f, -.071f}, {.078f, .004f, .078f}, Cream, .002f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .42f, -.073f}, {.062f, .004f, .062f}, Dark, .002f).Turn({Quarter, 0, 0});
    p.Add(S::Egg, {.105f, .33f, -.070f}, {.055f, .085f, .008f}, Cream).Turn({0, 0, .35f});
    p.Add(S::Box, {0, .175f, -.076f}, {.085f, .016f, .010f}, Walnut, .008f);
    Piece neck;
    // .175 is also the height of the bridge on the body; the strings stop there, so the two
    // numbers go together.
    Neck(neck, .66f, .46f, .175f, 6, Oak, Walnut);
    Put(p, neck, {0, 0, -.025f});
    Piece all = Stand(.17f);
    // The guitar's origin is the foot of its body, so it leans back about the point that rests on
    // the hooks.
    Put(all, p, {0, .215f, -.205f}, {.14f, 0, 0});
    return all;
}
inline Piece Banjo() {
    Piece p;
    p.Add(S::Disc, {0, .23f, 0}, {.225f, .045f, .225f}, Walnut, .015f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .23f, -.042f}, {.205f, .012f, .205f}, Plain(0xFFF6E4, .03f), .006f).Turn({Quarter, 0, 0});
    for (float z : {-.050f, -.012f}) p.Add(S::Ring, {0, .23f, z}, All(.222f), Brass, .012f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 16; ++i)
        p.Add(S::Rod, {.238f * std::cos(i * .3927f), .23f + .238f * std::sin(i * .3927f), -.055f}, {0, 0, .06f}, Brass,
              .009f);
    p.Add(S::Box, {0, .15f, -.066f}, {.050f, .012f, .012f}, Walnut, .006f);
    Piece neck;
    Neck(neck, .44f, .58f, .15f, 4, Oak, Dark);
    Put(p, neck, {0, 0, -.020f});
    Piece all = Stand(.16f);
    Put(all, p, {0, .225f, -.205f}, {.14f, 0, 0});
    return all;
}
inline Piece Violin() {  // with its bow
    Piece p;
    Material wood = Plain(0xC8682E, .08f, .14f);
    const auto body = [&](float in, float z, float deep, const Material& m) {
        p.Add(S::Disc, {0, .17f, z}, {.165f - in, deep, .155f - in}, m, .014f).Turn({Quarter, 0, 0});
        p.Add(S::Disc, {0, .41f, z}, {.132f - in, deep, .125f - in}, m, .014f).Turn({Quarter, 0, 0}).Blend(.05f);
        // The waist is bitten out after the two rounds have been joined; .2 deep, the cuts go
        // through the whole thickness.
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Disc, {d * (.178f + in), .30f, z}, {.070f, .2f, .058f}, m, .01f).Turn({Quarter, 0, 0}).Carve(.02f);
    };
    body(0, 0, .035f, Plain(0x8A3F20, .06f, .2f)), body(.010f, -.036f, .016f, wood);
    for (int d = -1; d <= 1; d += 2) {
        Pipe(p,
             {{d * .070f, .245f, -.054f},
              {d * .052f, .275f, -.055f},
              {d * .066f, .315f, -.055f},
              {d * .050f, .345f, -.054f}},
             .0065f, Dark);
        p.Add(S::Egg, {d * .068f, .242f, -.054f}, {.011f, .011f, .005f}, Dark);
    }
    p.Add(S::Disc, {0, .115f, -.060f}, {.020f, .060f, .010f}, Dark, .006f).Tip(.034f);
    p.Add(S::Box, {0, .255f, -.066f}, {.042f, .010f, .014f}, Oak, .006f);
    p.Add(S::Egg, {-.095f, .055f, -.058f}, {.055f, .034f, .014f}, Dark);
    Piece neck;
    // The strings end at .115, in the tailpiece, and pass over the bridge at .255 on their way.
    Neck(neck, .52f, .26f, .115f, 4, wood, Dark);
    neck.Add(S::Ring, {0, .965f, -.01f}, All(.022f), wood, .015f).Turn({Quarter, 0, 0});
    Put(p, neck, {0, 0, -.026f});
    Piece bow;
    Pipe(bow, {{0, 0, 0}, {.014f, .36f, 0}, {0, .74f, 0}}, .009f, Plain(0x8A3F20, .05f, .2f));
    bow.Add(S::Rod, {-.034f, .03f, 0}, {.012f, .70f, 0}, Cream, .006f);
    bow.Add(S::Box, {-.016f, .05f, 0}, {.020f, .030f, .010f}, Dark, .006f);
    Piece all = Stand(.14f);
    Put(all, p, {0, .215f, -.205f}, {.14f, 0, 0}, 1.22f);
    Put(all, bow, {.27f, .03f, -.24f}, {.16f, 0, .10f}, 1.18f);
    return all;
}
// Cords that go up and down around a drum.
inline void Cords(Piece& p, float low, float high, float foot, float top, int count, const Material& cord) {
    const auto at = [&](int i) {
        // Even points lie at low with radius foot, odd ones at high with radius top. Point 2 *
        // count is even and a full turn round, so the last cord ends where the first began: a
        // count of 9 gives eighteen cords, 20 degrees apart.
        const float a = i * 3.14159f / count, r = i & 1 ? top : foot;
        return V{r * std::cos(a), i & 1 ? high : low, r * std::sin(a)};
    };
    for (int i = 0; i < 2 * count; ++i) p.Add(S::Rod, at(i), at(i + 1) - at(i), cord, .008f);
}
inline Piece Drum() {
    Piece p, stick;
    const Material hoop = Plain(0xFFF6E4, .05f, .2f);
    for (int i = 0; i < 3; ++i) {
        const V out = Spin({1, 0, 0}, {0, i * 2.094f + .5f, 0});
        p.Add(S::Rod, V{0, .30f} + out * .03f, V{0, -.28f} + out * .23f, Steel, .014f);
        p.Add(S::Egg, V{0, .020f} + out * .26f, All(.024f), Dark);
        p.Add(S::Rod, V{0, .34f}, V{0, .06f} + out * .21f, Steel, .014f);
    }
    p.Add(S::Rod, {0, .22f, 0}, {0, .16f, 0}, Steel, .024f);
    p.Add(S::Disc, {0, .54f, 0}, {.245f, .125f, .245f}, Plain(0xD9403A, .07f, .16f), .01f);
    for (float y : {.43f, .65f}) p.Add(S::Disc, {0, y, 0}, {.260f, .026f, .260f}, hoop, .014f);
    p.Add(S::Disc, {0, .676f, 0}, {.232f, .006f, .232f}, Plain(0xFFFDF6, .03f), .004f);
    // Both ends are hidden in the hoops, which reach up to .456 and down to .624; a radius of .256
    // is within the hoops' .260 but outside the drum's .245.
    Cords(p, .452f, .630f, .256f, .256f, 9, Brass);
    stick.Add(S::Rod, {-.20f, 0, 0}, {.42f, 0, 0}, Oak, .013f).Tip(.010f);
    stick.Add(S::Egg, {.235f, 0, 0}, {.028f, .019f, .019f}, Oak);
    Put(p, stick, {-.02f, .698f, -.04f}, {0, .45f, 0}), Put(p, stick, {.02f, .716f, -.02f}, {0, -.50f, .04f});
    return p;
}
inline Piece HandDrum() {
    Piece p;
    const Material wood = Plain(0xB5683A, .06f, .22f), band = Plain(0xF6C35C, .04f);
    p.Add(S::Disc, {0, .14f, 0}, {.150f, .14f, .150f}, wood, .012f).Tip(.085f);
    p.Add(S::Disc, {0, .42f, 0}, {.085f, .17f, .085f}, wood, .012f).Tip(.225f).Blend(.06f);
    p.Add(S::Disc, {0, .585f, 0}, {.228f, .018f, .228f}, Plain(0xFFF1DA, .02f), .014f);
    for (float y : {.548f, .325f}) p.Add(S::Ring, {0, y, 0}, All(y > .5f ? .226f : .130f), Plain(0x4F9A9A, 0), .015f);
    Cords(p, .335f, .545f, .134f, .230f, 9, Cream);
    // The foot narrows from .150 to .085 over .28, about .23 for each unit, so the rings at .055
    // and .105 get .142 and .130.
    for (float y : {.055f, .105f}) p.Add(S::Ring, {0, y, 0}, All(.150f - (y - .02f) * .23f), band, .010f);
    return p;
}
inline Piece Maracas() {  // in a block with two holes
    Piece p;
    p.Add(S::Box, {0, .055f, 0}, {.20f, .055f, .11f}, Walnut, .03f);
    for (int d = -1; d <= 1; d += 2) {
        Piece one;
        one.Add(S::Rod, {0, -.02f, 0}, {0, .27f, 0}, Oak, .022f).Tip(.017f);
        one.Add(S::Egg, {0, .36f, 0}, {.105f, .135f, .105f},
                Patterned(
                    d < 0 ? 0xE9503F : 0x3FA08C, 0xFFD873,
                    [](V s, V) {
                        // tooth goes between 0 and .5, which moves the band's upper edge between
                        // .55 and .65: a row of points above a straight lower edge at .42.
                        const float tooth = std::fabs(Fraction(std::atan2(s.x, .1f) * 5) - .5f);
                        return Band(s.z * 2.9f - .14f, .16f) + (s.z > .42f && s.z < .55f + .2f * tooth ? .8f : 0);
                    },
                    1, .06f));
        one.Add(S::Ring, {0, .235f, 0}, All(.024f), Brass, .010f);
        Put(p, one, {d * .095f, .09f, 0}, {0, 0, d * -.16f}, 1.12f);
    }
    return p;
}
// The end of a horn, open at its top.
inline Piece Bell(const Material& metal, float radius) {
    Piece p;
    // Both tables are in units of radius and belong together: cone i goes from r[i] to r[i + 1],
    // which Tip sets as its upper radius. The extra .004 makes the cones overlap. With a radius of
    // .125 the mouth is at 1.85 x .125 = .231.
    const float r[] = {.16f, .26f, .50f, 1}, y[] = {0, .95f, 1.55f, 1.85f};
    for (int i = 0; i < 3; ++i)
        p.Add(S::Disc, {0, (y[i] + y[i + 1]) / 2 * radius, 0},
              {r[i] * radius, (y[i + 1] - y[i]) / 2 * radius + .004f, r[i] * radius}, metal, .004f)
            .Tip(r[i + 1] * radius)
            .Blend(i > 0 ? .02f : 0);
    // Hollows the mouth from 1.50 to 1.94 radii, past the rim at 1.85, so that it is open. It
    // comes after the cones it cuts and before the ring that trims the edge.
    p.Add(S::Disc, {0, 1.72f * radius, 0}, {.36f * radius, .22f * radius, .36f * radius}, metal, .004f)
        .Tip(.98f * radius)
        .Carve(.004f);
    p.Add(S::Ring, {0, 1.85f * radius, 0}, All(radius), metal, .007f);
    return p;
}
inline Piece Trumpet() {
    Piece p, all;
    Put(p, Bell(Brass, .125f), {-.17f, .055f, 0}, {0, 0, Quarter});
    p.Add(S::Rod, {-.18f, .055f, 0}, {.36f, 0, 0}, Brass, .017f);
    p.Add(S::Ring, {.02f, 0, 0}, {.20f, .055f, .055f}, Brass, .016f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {.10f, -.055f, -.03f}, {.30f, .03f, 0}, Brass, .013f);
    p.Add(S::Disc, {.41f, -.024f, -.03f}, {.014f, .028f, .014f}, Steel, .006f).Tip(.028f).Turn({0, 0, -Quarter + .1f});
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Disc, {i * .058f, 0, -.012f}, {.025f, .085f, .025f}, Brass, .008f);
        p.Add(S::Rod, {i * .058f, .08f, -.012f}, {0, .035f, 0}, Steel, .009f);
        p.Add(S::Disc, {i * .058f, .122f, -.012f}, {.021f, .008f, .021f}, Cream, .006f);
    }
    all.Add(S::Disc, {0, .018f, 0}, {.14f, .018f, .10f}, Walnut, .014f);
    all.Add(S::Rod, {0, .02f, 0}, {0, .12f, 0}, Walnut, .018f);
    Put(all, p, {0, .22f, 0}, {0, -.42f, .07f}, 1.05f);
    return all;
}
inline Piece Saxophone() {
    Piece p;
    p.Add(S::Disc, {0, .018f, 0}, {.15f, .018f, .11f}, Walnut, .014f);
    p.Add(S::Rod, {.03f, .02f, .03f}, {0, .10f, 0}, Walnut, .016f);
    Pipe(p,
         {{.10f, .70f, 0}, {.085f, .40f, 0}, {.06f, .18f, 0}, {-.01f, .095f, 0}, {-.09f, .14f, 0}, {-.115f, .24f, 0}},
         .020f, Brass, .050f);
    // Starts .025 below the end of the tube, so the bell's narrow beginning, .16 x .13 = .021, is
    // hidden in the tube's .050.
    Put(p, Bell(Brass, .13f), {-.110f, .215f, 0}, {-.30f, 0, .20f});
    Pipe(p, {{.10f, .70f, 0}, {.095f, .775f, 0}, {.03f, .805f, 0}, {-.035f, .765f, 0}}, .015f, Brass);
    p.Add(S::Rod, {-.03f, .768f, 0}, {-.045f, -.032f, 0}, Dark, .017f);
    for (int i = 0; i < 7; ++i)
        p.Add(S::Disc, {.092f - .004f * i, .64f - .062f * i, -.032f - .003f * i}, {.021f, .007f, .021f},
              i % 3 ? Steel : Cream, .005f)
            .Turn({Quarter, 0, 0});
    p.Add(S::Rod, {.130f, .66f, -.01f}, {-.03f, -.44f, 0}, Steel, .007f);
    return p;
}
inline Piece Accordion() {
    Piece p;
    const Material red = Plain(0xC9343A, .08f, .14f), fold = Plain(0xFFEFD4, .02f);
    // Each fold is lowered by .0012 times i squared, .03 at the ends, and turned a little further
    // than its neighbour, so that the fan bends down at both sides.
    for (int i = -5; i <= 5; ++i)  // an open fan
        p.Add(S::Box, {i * .034f, .215f - .0012f * i * i, 0}, {.021f, .165f, .105f}, i & 1 ? red : fold, .010f)
            .Turn({0, 0, i * -.022f});
    for (int d = -1; d <= 1; d += 2) {
        Piece end;
        end.Add(S::Box, {0, 0, 0}, {.060f, .195f, .125f}, red, .030f);
        end.Add(S::Ring, {0, 0, -.122f}, {.046f, .02f, .178f}, Brass, .006f).Turn({Quarter, 0, 0});
        // One end has twelve buttons in two columns of six, the other has keys. Seven less the two
        // that are skipped makes five black ones, and the first, at -.125, is on the first line,
        // .0413 above the lower edge at -.165.
        if (d < 0)
            for (int i = 0; i < 12; ++i)
                end.Add(S::Egg, {(i % 2 - .5f) * .042f, -.125f + .050f * (i / 2), -.126f}, All(.013f), Cream);
        else {
            end.Add(S::Box, {.030f, 0, -.128f}, {.045f, .165f, .012f},
                    Patterned(
                        0xFFFBF2, 0xFFFBF2, [](V, V g) { return 1.6f * Line(g.x / .0413f, .07f); }, 1, .06f),
                    .006f);
            for (int i = 0; i < 7; ++i)
                if (i != 2 && i != 6)
                    end.Add(S::Box, {.010f, -.125f + .0413f * i, -.142f}, {.026f, .010f, .008f}, Dark, .005f);
        }
        Put(p, end, {d * .255f, .195f, 0}, {0, 0, d * -.13f});
    }
    return p;
}
inline Piece Harp() {
    Piece p;
    const Material gold = Metal(0xF4C862, .28f), wood = Plain(0xB5683A, .07f, .16f);
    // The limits are given in reverse, so the neck rises to the left: 1.28 from x = .34 on, 1.48
    // in the middle, 1.68 from -.34. The neck's pipe and the tops of the strings both use it, so
    // they stay together.
    const auto neck = [](float x) { return 1.28f + .40f * Smooth(.34f, -.34f, x); };
    p.Add(S::Box, {-.02f, .055f, 0}, {.42f, .055f, .17f}, wood, .04f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .36f, .030f, -.12f}, {.06f, .03f, .05f}, gold);
    p.Add(S::Rod, {-.38f, .10f, 0}, {-.04f, 1.58f, 0}, gold, .036f).Tip(.042f);
    // The column leans .04 over 1.58, or .025 for each unit; the rings follow it.
    for (float y : {.22f, .34f, 1.44f, 1.56f}) p.Add(S::Ring, {-.385f - .025f * y, y, 0}, All(.040f), gold, .016f);
    p.Add(S::Disc, {-.42f, 1.74f, 0}, {.055f, .060f, .055f}, gold, .015f).Tip(.075f);
    p.Add(S::Rod, {-.22f, .16f, 0}, {.64f, 1.06f, 0}, wood, .125f).Tip(.060f);
    std::vector<V> curve;
    // The first point is lowered by .06 to 1.22, exactly the top of the sounding box; the last is
    // at -.42 and 1.68, the top of the column.
    for (int i = 0; i <= 7; ++i) curve.push_back({.42f - .12f * i, neck(.42f - .12f * i) + (i == 0 ? -.06f : 0), 0});
    Pipe(p, curve, .042f, gold);
    p.Add(S::Ring, {.44f, 1.20f, 0}, All(.050f), gold, .026f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 15; ++i) {
        // t runs along the sounding box, so the foot of each string climbs with it, and its z
        // draws in because the box gets thinner towards the top.
        const float x = -.33f + .046f * i, t = (x + .34f) / .74f;
        const V foot{x + .02f, .20f + 1.02f * t, -.10f + .04f * t}, top{x, neck(x) - .03f, -.046f};
        // Of seven strings the third is red and the sixth blue, as harps mark C and F.
        p.Add(S::Rod, foot, top - foot, i % 7 == 2 ? Plain(0xE5544A) : i % 7 == 5 ? Plain(0x4F6FB0) : Cream, .0045f);
        p.Add(S::Egg, top + V{0, .03f, -.01f}, All(.012f), Steel);
    }
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, {-.02f + .13f * i, .50f + .215f * i, -.125f + .018f * i}, {.040f, .024f, .012f}, gold)
            .Turn({0, 0, 1.03f});
    return p;
}
// Its horn is a flower.
inline Piece Gramophone() {
    Piece p;
    p.Add(S::Box, {0, .085f, 0}, {.20f, .065f, .17f}, Walnut, .018f);
    for (float y : {.018f, .152f}) p.Add(S::Box, {0, y, 0}, {.22f, .016f, .19f}, Oak, .014f);
    p.Add(S::Disc, {-.01f, .176f, -.01f}, {.155f, .008f, .155f}, Plain(0x2E2A33, .06f, .2f), .004f);
    p.Add(S::Disc, {-.01f, .184f, -.01f}, {.050f, .004f, .050f}, Plain(0xE9705A), .002f);
    Pipe(p, {{.17f, .17f, .10f}, {.17f, .34f, .12f}, {.10f, .40f, .10f}, {-.03f, .38f, .06f}}, .018f, Brass, .024f);
    Pipe(p, {{.16f, .28f, .10f}, {.13f, .24f, -.02f}, {.08f, .20f, -.06f}}, .012f, Brass);
    Put(p, Bell(Brass, .20f), {-.01f, .375f, .07f}, {-.62f, 0, .62f});
    Pipe(p, {{.20f, .09f, -.02f}, {.27f, .09f, -.02f}, {.27f, .15f, -.02f}, {.31f, .15f, -.02f}}, .011f, Steel);
    return p;
}
inline Piece Xylophone() {
    Piece p;
    const uint32_t colours[] = {0xE5443C, 0xF58A32, 0xF8C93E, 0x7CC45A, 0x3FB0A0, 0x4F86D9, 0x7A5CC0, 0xD070B0};
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {-.42f, .62f, d * .19f}, {.84f, 0, d * -.09f}, Walnut, .024f);
        p.Add(S::Rod, {d * .34f, .60f, -.14f}, {d * -.56f, -.57f, 0}, Oak, .022f);
        p.Add(S::Rod, {d * .34f, .60f, .14f}, {d * -.56f, -.57f, 0}, Oak, .022f);
    }
    // Each bar is .017 shorter at either end than the one before, .26 down to .141, and the rails
    // draw together likewise, so the pins at .78 of half stay near them.
    for (int i = 0; i < 8; ++i) {
        const float x = -.36f + .103f * i, half = .26f - .017f * i;
        p.Add(S::Box, {x, .665f, 0}, {.044f, .018f, half}, Plain(colours[i], .07f, .16f), .014f);
        for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {x, .686f, d * half * .78f}, {.010f, .007f, .010f}, Brass);
    }
    for (int d = -1; d <= 1; d += 2) {
        Piece stick;
        stick.Add(S::Rod, {}, {.36f, 0, 0}, Oak, .010f);
        stick.Add(S::Egg, {}, All(.034f), Plain(d < 0 ? 0xFFF3DC : 0xE5544A, .04f));
        Put(p, stick, {-.10f + .10f * d, .722f, -.04f + .03f * d}, {0, .5f * d - .2f, .04f});
    }
    return p;
}
inline Piece PanPipes() {  // on a stand of their own
    Piece p;
    const Material reed = Patterned(
        0xEFCB85, 0xBF8F48, [](V s, V) { return Line(s.y / .17f + .3f, .06f); }, 1, .04f);
    p.Add(S::Disc, {0, .018f, 0}, {.17f, .018f, .10f}, Walnut, .014f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {d * .09f, .02f, .02f}, {0, .16f, .01f}, Walnut, .012f);
    for (int i = 0; i < 8; ++i) {
        // All pipes end at .42 and low rises by .030, so they go from .35 to .14 long; the middle
        // of each is the mean of its ends.
        const float x = -.17f + .048f * i, low = .07f + .030f * i;
        p.Add(S::Disc, {x, (low + .42f) / 2, 0}, {.024f, (.42f - low) / 2, .024f}, reed, .006f);
        // The hole is narrower than its pipe and the neighbours are .048 away, so the cut, though
        // it works on all pipes so far, touches this one only.
        p.Add(S::Disc, {x, .42f, 0}, {.016f, .03f, .016f}, Dark, .004f).Carve(.002f);
    }
    for (float y : {.31f, .36f})
        p.Add(S::Box, {0, y, -.004f}, {.200f, .014f, .030f}, Plain(y < .33f ? 0xE5544A : 0x3F9A94, 0), .010f);
    for (int i = 0; i < 3; ++i)
        p.Add(S::Rod, {.20f, .33f, -.02f}, {.022f * (i - 1) + .02f, -.12f, -.01f}, Plain(0xE5544A, 0), .007f);
    return p;
}

}  // namespace rooms
