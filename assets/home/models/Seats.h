// Sofas, chairs, and the cushions and blankets that lie on them.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// A cushion with piping along the edges of its two large faces.
inline Piece Cushion(V half, const Material& cloth, float round, float puff) {
    Piece p;
    p.Add(S::Box, {}, half, cloth, round).Puff(puff);
    Material cord = Plain(0, 0);
    // The cord is the cloth's own colour with 15 parts in a hundred of white, so it fits any cloth
    // without an argument of its own.
    cord.colour = cord.second = Mix(cloth.colour, All(1), .15f);
    // On a rounded edge, the point halfway round the curve lies 1 - .707 = .29 of the radius
    // inside both faces. That is where the cord runs: for a round of .075 it is moved in by .022.
    const float in = round * .29f;
    for (int side = -1; side <= 1; side += 2) {
        // The thinner direction decides which faces are the large ones. A back cushion of .24 by
        // .105 gets its cords in front and behind, turned upright; a seat of .095 by .39 gets them
        // above and below.
        if (half.z < half.y)
            p.Add(S::Ring, {0, 0, side * (half.z - in)}, {half.x - in, round * .9f, half.y - in}, cord, .009f)
                .Turn({Quarter, 0, 0});
        else
            p.Add(S::Ring, {0, side * (half.y - in), 0}, {half.x - in, round * .9f, half.z - in}, cord, .009f);
    }
    return p;
}
inline Piece Pillow(float half, const Material& cloth, float high = 0) {
    Piece p;
    // Without a height the pillow is square. It bulges in proportion to its width, so small ones
    // do not look blown up.
    p.Add(S::Box, {}, {half, high > 0 ? high : half, .04f}, cloth, .039f).Puff(half * .36f);
    return p;
}
inline Piece Sofa(const Material& cloth, const Material& legs) {
    Piece p;
    // The sofa stands with its back at z = 0 and comes forward to negative z; the other sofas here
    // do the same, so one can take the place of another.
    p.Add(S::Box, {0, .27f, -.50f}, {1.02f, .10f, .44f}, cloth, .05f);
    p.Add(S::Box, {0, .56f, -.14f}, {1.02f, .34f, .13f}, cloth, .11f).Puff(.02f);
    for (int d = -1; d <= 1; d += 2) {
        Put(p, Cushion({.465f, .095f, .39f}, cloth, .075f, .035f), {d * .475f, .46f, -.60f});
        // The lean of .16 is also that of the upper part of Throw, which lies on this cushion.
        Put(p, Cushion({.455f, .24f, .105f}, cloth, .09f, .05f), {d * .475f, .77f, -.33f}, {.16f, 0, 0});
        p.Add(S::Box, {d * 1.10f, .43f, -.52f}, {.13f, .24f, .49f}, cloth, .12f).Puff(.025f);
        for (float z : {-.16f, -.88f})
            p.Add(S::Disc, {d * .98f, .085f, z}, {.026f, .09f, .026f}, legs, .01f).Tip(.042f);
    }
    return p;
}
// The same place in velvet: a back like a shell, that goes over into the arms.
inline Piece ShellSofa(const Material& velvet, const Material& legs) {
    Piece p;
    p.Add(S::Box, {0, .25f, -.52f}, {1.14f, .09f, .46f}, velvet, .08f);
    p.Add(S::Box, {0, .42f, -.62f}, {.98f, .10f, .40f}, velvet, .09f).Puff(.035f);
    for (int i = -4; i <= 4; ++i)
        p.Add(S::Box, {i * .242f, .60f - .007f * i * i, -.17f}, {.130f, .40f - .007f * i * i, .11f}, velvet, .10f)
            .Puff(.03f);
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 3; ++i)
            p.Add(S::Box, {d * 1.12f, .46f - .03f * i, -.32f - .22f * i}, {.09f, .25f - .03f * i, .125f}, velvet, .085f)
                .Puff(.02f);
    for (int d = -1; d <= 1; d += 2)
        for (float z : {-.20f, -.86f})
            p.Add(S::Disc, {d * .98f, .08f, z}, {.020f, .09f, .020f}, legs, .008f).Tip(.040f);
    return p;
}
// And in rattan, under two suns, with a roll at each end.
inline Piece RattanSofa(const Material& cloth, const Material& roll) {
    Piece p;
    const Material cane = Wood(0xE6B06C, 0xB97E40), weave = Patterned(0xF3D3A0, 0xCB9352, Cane, 1, .03f);
    p.Add(S::Box, {0, .25f, -.53f}, {1.08f, .085f, .41f}, weave, .05f);
    for (float y : {.335f, .165f}) p.Add(S::Rod, {-1.08f, y, -.945f}, {2.16f, 0, 0}, cane, .026f);
    for (int d = -1; d <= 1; d += 2) {
        const V heart{d * .555f, .60f, -.085f};
        for (float r : {.565f, .420f})
            p.Add(S::Ring, heart, All(r), cane, r > .5f ? .036f : .020f).Turn({Quarter, 0, 0});
        for (int i = 0; i < 13; ++i) {
            // 13 rays at steps of .282 go from -.12 to 3.26, a little more than half a turn, so
            // the lowest ones on both sides dip below the level.
            const float a = -.12f + i * .282f;
            const V way{std::cos(a), std::sin(a)};
            // A ray starts .10 from the heart and is .32 long, so it ends on the inner ring at
            // .420.
            p.Add(S::Rod, heart + way * .10f, way * .32f, cane, .011f);
            // The little rings sit at .492, midway between the two large ones at .420 and .565,
            // and fill the space between them.
            p.Add(S::Ring, heart + way * .492f, All(.050f), cane, .011f).Turn({Quarter, 0, 0});
        }
        p.Add(S::Box, {d * 1.125f, .40f, -.52f}, {.020f, .19f, .37f}, weave, .018f);
        Pipe(p,
             {{d * 1.11f, .03f, -.90f},
              {d * 1.15f, .36f, -.95f},
              {d * 1.15f, .60f, -.88f},
              {d * 1.15f, .66f, -.55f},
              {d * 1.12f, .74f, -.10f}},
             .036f, cane);
        Put(p, Cushion({.535f, .095f, .40f}, cloth, .075f, .035f), {d * .54f, .43f, -.56f});
        Put(p, Cushion({.50f, .175f, .085f}, cloth, .08f, .045f), {d * .53f, .66f, -.23f}, {.20f, 0, 0});
        p.Add(S::Rod, {d * .98f, .62f, -.36f}, {0, 0, -.42f}, roll, .095f);
    }
    return p;
}
// One lies on it: its back comes down from the high end to the low one.
inline Piece ChaiseLongue(const Material& velvet, const Material& wood) {
    Piece p;
    p.Add(S::Box, {0, .25f, -.52f}, {1.06f, .055f, .41f}, wood, .035f);
    p.Add(S::Box, {-.02f, .39f, -.53f}, {1.06f, .105f, .39f}, velvet, .09f).Puff(.030f);
    std::vector<V> rim, edge;
    for (int i = 0; i < 10; ++i) {
        // The back keeps its height at first, then falls smoothly from .99 to .55 and levels out
        // again.
        const float x = .96f - .205f * i, high = Mix(.99f, .55f, Smooth(.10f, .95f, i / 9.f));
        // Worked out, the foot is at .30 for every piece and the top .08 below high. The velvet
        // roll along edge covers those tops, which would otherwise show as stairs.
        p.Add(S::Box, {x, (high + .22f) / 2, -.11f}, {.130f, (high - .38f) / 2, .055f}, velvet, .03f)
            .Blend(.05f * (i > 0));
        edge.push_back({x, high - .075f, -.12f}), rim.push_back({x, high, -.11f});
    }
    Pipe(p, edge, .078f, velvet);
    for (int row = 0; row < 2; ++row)  // tufts
        for (int i = 0; i < 6 - 3 * row; ++i)
            p.Add(S::Egg, {.70f - .21f * i + .10f * row, .60f + .11f * row, -.178f}, {.022f, .022f, .012f}, Brass);
    // Only the wooden rim is drawn out, from -.885 to -1.005, to reach the low scroll. This has to
    // happen before its Pipe is made; the velvet keeps its length.
    rim.back().x -= .12f;
    Pipe(p, rim, .032f, wood);
    const auto scroll = [&](float x, float foot, float high, float r) {  // an end that is rolled outwards
        p.Add(S::Box, {x * .965f, (foot + high) / 2, -.50f}, {.075f, (high - foot) / 2, .39f}, velvet, .07f);
        p.Add(S::Rod, {x, high, -.13f}, {0, 0, -.74f}, velvet, r).Blend(.05f);
        p.Add(S::Ring, {x, high, -.885f - r * .6f}, All(r * .62f), wood, r * .13f).Turn({Quarter, 0, 0});
        p.Add(S::Egg, {x, high, -.89f - r * .6f}, All(r * .26f), Brass);
    };
    // The two ends follow the back: .86 high at its tall side and .56 at its low one.
    scroll(1.09f, .32f, .86f, .125f), scroll(-1.09f, .30f, .56f, .095f);
    for (int d = -1; d <= 1; d += 2)
        for (float z : {-.18f, -.86f}) {
            // The leg goes from .04 to .21, into the frame above it, and the brass ball below
            // reaches down to the floor at 0.
            p.Add(S::Disc, {d * .96f, .125f, z}, {.026f, .085f, .026f}, wood, .012f).Tip(.056f);
            p.Add(S::Egg, {d * .96f, .032f, z}, All(.032f), Brass);
        }
    return p;
}
// A blanket over back, seat and front of one side of that sofa.
inline Piece Throw(const Material& wool) {
    // Its three parts are cut to the measures of Sofa: the seat cushion's top, about .59 with its
    // bulge, and its front edge near -1. When those change, the blanket floats or sinks in.
    Piece p;
    p.Add(S::Box, {0, .78f, -.505f}, {.21f, .225f, .016f}, wool, .015f).Turn({.16f, 0, 0});
    p.Add(S::Box, {0, .592f, -.76f}, {.21f, .016f, .27f}, wool, .015f).Blend(.06f);
    p.Add(S::Box, {0, .47f, -1.015f}, {.21f, .125f, .016f}, wool, .015f).Blend(.05f);
    for (int i = 0; i < 11; ++i)
        p.Add(S::Rod, {-.20f + i * .04f, .35f, -1.02f}, {.004f * (i % 3 - 1), -.055f, -.004f}, wool, .012f).Tip(.009f);
    return p;
}
inline Piece Chair(const Material& wood, const Material& cloth) {
    Piece p;
    // Unlike the sofas, a chair has its origin under the middle of the seat, with its back towards
    // positive z.
    p.Add(S::Box, {0, .46f, 0}, {.22f, .022f, .21f}, wood, .018f);
    p.Add(S::Box, {0, .50f, 0}, {.20f, .025f, .19f}, cloth, .024f).Puff(.018f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Rod, {d * .17f, .45f, -.16f}, {d * .03f, -.43f, -.03f}, wood, .024f).Tip(.016f);
        p.Add(S::Rod, {d * .17f, .45f, .17f}, {d * .03f, -.43f, .05f}, wood, .024f).Tip(.016f);
        p.Add(S::Rod, {d * .19f, .47f, .18f}, {d * .02f, .50f, .08f}, wood, .022f);
    }
    for (int i = -1; i <= 1; ++i) p.Add(S::Rod, {i * .09f, .47f, .19f}, {i * .01f, .46f, .07f}, wood, .013f);
    // The rail's lean of .16 is that of the posts, which go back .08 over a height of .50.
    p.Add(S::Box, {0, .95f, .255f}, {.235f, .055f, .020f}, wood, .018f).Turn({.16f, 0, 0});
    return p;
}
inline Piece SofaBlue() {
    Piece p = Sofa(Cloth(0x4F86D9, 0x3D6FC4), Walnut);
    Put(p, Throw(Cloth(0xFFEBCF, 0xE9BE8C, Knit)), {.42f, 0, 0});
    Put(p, Pillow(.21f, Cloth(0xF8C25C, 0xF0AE3C)), {-.74f, .77f, -.50f}, {.35f, .35f, .1f});
    Put(p, Pillow(.18f, Cloth(0xF28468, 0xFFF0DC, Stripes, .25f)), {-.40f, .74f, -.56f}, {.4f, .1f, -.08f});
    Put(p, Pillow(.20f, Cloth(0xFFF0DC, 0xEAD2B4)), {.80f, .77f, -.50f}, {.35f, -.4f, -.12f});
    return p;
}
inline Piece SofaRed() {
    Piece p = ShellSofa(Cloth(0xE9655A, 0xD4504A), Brass);
    // A pillow is placed by its middle: .70 - .19 = .51 is just under the top of the seat at .52,
    // so it rests there and does not float. The second one comes to the same height with .67 -
    // .16.
    Put(p, Pillow(.19f, Cloth(0xFFE1D6, 0xF6C4B4)), {-.66f, .70f, -.44f}, {.35f, .3f, .1f});
    Put(p, Pillow(.16f, Cloth(0xF8C25C, 0xF0AE3C)), {.70f, .67f, -.46f}, {.35f, -.35f, -.15f});
    return p;
}
inline Piece SofaCream() {
    Piece p = RattanSofa(Cloth(0xFFF3DE, 0xF0DCBC), Cloth(0xA9D9C4, 0x8CC7AE));
    Put(p, Pillow(.19f, Cloth(0xFFF7EA, 0xE9705A, Checks, .5f)), {-.55f, .74f, -.46f}, {.35f, .3f, .1f});
    return p;
}
inline Piece SofaGreen() {
    Piece p = ChaiseLongue(Cloth(0x6DB58C, 0x569E76), Oak);
    // A roll at the high end, for the head. Its underside, .585 - .10 = .485, sinks a little into
    // the velvet, which ends at .495.
    p.Add(S::Rod, {.84f, .585f, -.26f}, {0, 0, -.50f}, Cloth(0xFFF0DC, 0xEAD2B4), .10f);
    Put(p, Pillow(.21f, Cloth(0xF8C25C, 0xFFF0DC, Stripes, .25f)), {.58f, .70f, -.44f}, {.35f, -.30f, -.1f});
    return p;
}
inline float Dimples(V s, V) {  // what one sees on a moon, large and small
    // Large and small dimples have grids of different size, shifted against each other, so that
    // they do not fall on the same spots over and over.
    const V f = Field(s.x + .07f, s.y, .31f), g = Field(s.x, s.y + .05f, .19f);
    return .50f * Oval(f.x, f.y, .20f, .20f) + .32f * Oval(g.x, g.y, .13f, .13f) + .3f * Weave(s, {});
}
// The young moon, that has lain down on a cloud.
inline Piece MoonSofa() {
    Piece p;
    const Material velvet = Cloth(0xFFF1D2, 0xEBCF98, Dimples), gold = Plain(0xF8CB5A, .05f, .25f);
    const auto crescent = [&](float z, float half, float inner,
                              const Material& m) {  // `inner`: where its hollow begins
        p.Add(S::Disc, {0, 1.03f, z}, {1.20f, half, .90f}, m, .06f).Turn({Quarter, 0, 0});
        // The second disc cuts the hollow. Its centre is .86 above inner and it is .86 high, so
        // its lowest point is at inner. Its depth of .6 is more than that of either crescent, so
        // it cuts right through.
        p.Add(S::Disc, {0, inner + .86f, z}, {1.15f, .6f, .86f}, m, .06f).Turn({Quarter, 0, 0}).Carve(.05f);
    };
    crescent(-.12f, .10f, .74f, velvet);
    crescent(-.54f, .38f, .44f, velvet);
    // The cushion's underside is at .435, just below the hollow of the deep crescent at .44.
    Put(p, Cushion({.56f, .065f, .34f}, Cloth(0x5468A8, 0x46589A), .06f, .04f), {0, .50f, -.56f});
    // The third number is a size here and not a depth; all puffs stand at z = -.66. The stars
    // below are written in the same way.
    const V puffs[] = {
        {-.66f, .11f, .18f}, {-.36f, .12f, .24f}, {0, .10f, .20f}, {.34f, .12f, .25f}, {.68f, .10f, .17f}};
    for (const V& at : puffs)
        p.Add(S::Egg, {at.x, at.y, -.66f}, {at.z * 1.15f, at.z * .72f, .32f}, Plain(0xFFFFFF, 0))
            .Blend(&at == puffs ? 0 : .03f);
    for (const V& star : {V{-.95f, .74f, .085f}, V{-.72f, .45f, .055f}, V{.90f, .66f, .070f}, V{1.04f, .88f, .050f}})
        StarOn(p, {star.x, star.y, -.935f}, star.z, gold);
    return p;
}
inline Piece Stool(const Material& wood, const Material& cloth) {
    Piece p;
    p.Add(S::Disc, {0, .47f, 0}, {.235f, .022f, .235f}, wood, .018f);
    p.Add(S::Disc, {0, .52f, 0}, {.215f, .035f, .215f}, cloth, .033f).Puff(.022f);
    p.Add(S::Ring, {0, .49f, 0}, All(.218f), Brass, .008f);
    p.Add(S::Egg, {0, .577f, 0}, {.018f, .010f, .018f}, Brass);
    for (int i = 0; i < 4; ++i) {
        // The eighth of a turn, .7854, puts the legs at the corners instead of front, back and
        // sides.
        const float a = i * Quarter + .7854f, c = std::cos(a), s = std::sin(a);
        p.Add(S::Rod, {c * .15f, .46f, s * .15f}, {c * .08f, -.44f, s * .08f}, wood, .030f).Tip(.020f);
        // The knob has to lie on the leaning leg: at a height of .26 the leg has gone .20 of its
        // .44 down, and so .036 outwards, to about .186. The ring at .17 is fitted to the legs in
        // the same way.
        p.Add(S::Egg, {c * .185f, .26f, s * .185f}, {.034f, .022f, .034f}, wood);
    }
    p.Add(S::Ring, {0, .17f, 0}, All(.20f), wood, .014f);
    return p;
}
// With a low back of spindles, that goes over into the arms.
inline Piece SpindleChair(const Material& paint, const Material& cloth) {
    Piece p;
    p.Add(S::Disc, {0, .45f, 0}, {.245f, .024f, .235f}, paint, .020f);
    p.Add(S::Disc, {0, .495f, 0}, {.215f, .034f, .205f}, cloth, .032f).Puff(.020f);
    std::vector<V> rim;
    for (int i = -4; i <= 4; ++i) {
        // Quarter points to the back. Four steps of .46 to each side make 1.84, more than a
        // quarter turn, so the rim comes round to the front as arms.
        const float a = Quarter + i * .46f, c = std::cos(a), s = std::sin(a);
        const V top{c * .285f, .80f - .004f * i * i, s * .265f};
        // A Rod takes its start and the way from there, not its end; hence the foot is subtracted
        // from the top. The two ends of the rim have no spindle.
        if (std::abs(i) < 4)
            p.Add(S::Rod, {c * .215f, .46f, s * .205f}, top - V{c * .215f, .46f, s * .205f}, paint, .014f);
        rim.push_back(top);
    }
    Pipe(p, rim, .030f, paint);
    for (int i = 0; i < 4; ++i) {
        const float a = i * Quarter + .7854f, c = std::cos(a), s = std::sin(a);
        p.Add(S::Rod, {c * .16f, .44f, s * .16f}, {c * .10f, -.42f, s * .10f}, paint, .028f).Tip(.019f);
    }
    p.Add(S::Ring, {0, .20f, 0}, All(.212f), paint, .014f);
    return p;
}
// What is too heavy to read, with a cushion on it.
inline Piece BookStool(const std::vector<uint32_t>& colours, const Material& cloth) {
    Piece p;
    float y = 0;
    for (size_t i = 0; i < colours.size(); ++i) {
        constexpr float thick = .078f;
        const float half = .27f - .010f * i;
        Piece book;  // its back to the front
        book.Add(S::Box, {}, {half, thick, .205f}, Plain(colours[i], .05f, .3f), .022f);
        // The carving leaves two covers of .020 and a back at the front side. It has to come
        // before the pages, or it would cut them out as well; and since each book is a piece of
        // its own, it leaves the books below alone.
        book.Add(S::Box, {0, 0, .03f}, {half + .01f, thick - .020f, .19f}, Plain(colours[i], .05f, .3f), .004f).Carve();
        // The pages are .004 thicker than half the hollow on either side, so that no slit shows,
        // and a little shorter than the covers.
        book.Add(S::Box, {0, 0, .012f}, {half - .012f, thick - .016f, .185f}, Cream, .006f);
        for (int d = -1; d <= 1; d += 2)
            book.Add(S::Box, {d * .17f, 0, -.200f}, {.013f, thick * 1.01f, .012f}, Brass, .008f);
        // A book is made around its middle, so it is raised by thick, and y then grows by its
        // whole height. The sine turns each one a little differently, by .20 at the most.
        Put(p, book, {0, y + thick, 0}, {0, .20f * std::sin(i * 2.1f + 1), 0});
        y += 2 * thick;
    }
    Piece seat = Cushion({.235f, .050f, .185f}, cloth, .048f, .030f);
    for (int d = -1; d <= 1; d += 2)
        for (int k = -1; k <= 1; k += 2) {
            seat.Add(S::Egg, {d * .235f, 0, k * .185f}, All(.018f), Brass);
            seat.Add(S::Rod, {d * .24f, -.01f, k * .19f}, {d * .015f, -.065f, k * .01f}, Brass, .009f).Tip(.020f);
        }
    // The cushion is .050 thick to each side but raised by only .045, so it sinks slightly into
    // the topmost book. Its tassels are part of seat and turn with it.
    Put(p, seat, {0, y + .045f, 0}, {0, .12f, 0});
    return p;
}
inline Piece Pouf(const Material& cloth, const Material& legs) {
    Piece p;
    p.Add(S::Disc, {0, .24f, 0}, {.33f, .125f, .33f}, cloth, .10f).Puff(.03f);
    p.Add(S::Ring, {0, .24f, 0}, All(.335f), legs, .012f);
    p.Add(S::Egg, {0, .382f, 0}, {.030f, .014f, .030f}, legs);
    for (int i = 0; i < 4; ++i) {
        // Four legs at the corners, leaning outwards by .03 on their way down.
        const float a = i * Quarter + .7854f;
        p.Add(S::Rod, {std::cos(a) * .21f, .13f, std::sin(a) * .21f}, {std::cos(a) * .03f, -.11f, std::sin(a) * .03f},
              legs, .030f)
            .Tip(.020f);
    }
    return p;
}
// Its cloth has been mended.
inline Piece OldArmchair() {
    Piece p;
    const Material cloth = Cloth(0x7FA08A, 0x5F8470, Checks, 1.2f), patch = Cloth(0xE9A05A, 0xFFE0B0, Dots, .55f);
    p.Add(S::Box, {0, .27f, -.42f}, {.42f, .10f, .38f}, cloth, .06f);
    p.Add(S::Box, {0, .58f, -.12f}, {.40f, .33f, .11f}, cloth, .10f).Puff(.03f);
    Put(p, Cushion({.33f, .085f, .34f}, cloth, .07f, .035f), {0, .44f, -.48f});
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .42f, .44f, -.42f}, {.10f, .21f, .38f}, cloth, .095f).Puff(.02f);
        p.Add(S::Box, {d * .40f, .72f, -.20f}, {.075f, .17f, .15f}, cloth, .07f).Puff(.02f);
        for (float z : {-.10f, -.74f})
            p.Add(S::Disc, {d * .36f, .08f, z}, {.024f, .09f, .024f}, Walnut, .01f).Tip(.038f);
    }
    // The patch sits on the front of one arm only, at -.815, where the arm itself ends at -.80
    // before its bulge.
    p.Add(S::Box, {.42f, .42f, -.815f}, {.055f, .07f, .006f}, patch, .004f).Turn({0, 0, .15f});
    Put(p, Pillow(.17f, Cloth(0xFFF0DC, 0xE5544A, Stripes, .2f)), {-.08f, .70f, -.34f}, {.3f, .1f, .12f});
    return p;
}
// A deep one in leather, with rolled arms, and as many buttons as it has nails.
inline Piece SofaLeather() {
    Piece p;
    const Material leather = Plain(0xA45C38, .06f, .32f), seam = Plain(0x7C4026, .05f, .35f);
    p.Add(S::Box, {0, .26f, -.50f}, {1.06f, .10f, .45f}, leather, .05f);
    for (int i = -1; i <= 1; ++i) Put(p, Cushion({.325f, .085f, .38f}, leather, .07f, .035f), {i * .66f, .45f, -.60f});
    p.Add(S::Box, {0, .60f, -.14f}, {1.04f, .28f, .10f}, leather, .08f);
    p.Add(S::Rod, {-1.10f, .86f, -.15f}, {2.20f, 0, 0}, leather, .125f).Blend(.03f);
    for (int row = 0; row < 3; ++row)  // quilted in diamonds, with a button in each valley
        for (int i = 0; i < 8 + (row & 1); ++i) {
            const V at{(i - (7 + (row & 1)) * .5f) * .25f, .575f + .105f * row, -.245f};
            p.Add(S::Box, at, {.098f, .098f, .055f}, leather, .05f).Turn({0, 0, .7854f}).Puff(.02f).Blend(.010f);
        }
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < 8 - row; ++i)
            p.Add(S::Egg, {(i - (7 - row) * .5f) * .25f, .68f + .105f * row, -.300f}, {.024f, .024f, .014f}, Brass);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * 1.09f, .38f, -.52f}, {.10f, .22f, .44f}, leather, .07f);
        p.Add(S::Rod, {d * 1.10f, .61f, -.12f}, {0, 0, -.80f}, leather, .145f).Blend(.03f);
        p.Add(S::Disc, {d * 1.10f, .61f, -1.040f}, {.100f, .020f, .100f}, seam, .016f).Turn({Quarter, 0, 0});
        // Twelve nails at steps of .5236, a twelfth of a turn, on the edge of the round end of the
        // arm.
        for (int i = 0; i < 12; ++i)
            p.Add(S::Egg, {d * 1.10f + std::cos(i * .5236f) * .100f, .61f + std::sin(i * .5236f) * .100f, -1.058f},
                  All(.015f), Brass);
        for (float z : {-.16f, -.88f}) {
            p.Add(S::Egg, {d * .96f, .105f, z}, {.062f, .055f, .062f}, Walnut);
            p.Add(S::Egg, {d * .96f, .035f, z}, All(.036f), Brass);
        }
    }
    Put(p, Pillow(.20f, Cloth(0x3F9A94, 0x2F827C)), {-.70f, .76f, -.48f}, {.35f, .35f, .1f});
    Put(p, Pillow(.17f, Cloth(0xFFF0DC, 0x3F9A94, Checks, .6f)), {.72f, .73f, -.50f}, {.35f, -.35f, -.12f});
    return p;
}

inline Piece CloudPouf() {
    Piece p;
    // Position across, height, and size. The first three stand behind, the last two at -.13 in
    // front of them, to hide where they meet.
    const V puffs[] = {
        {-.24f, .15f, .17f}, {.02f, .21f, .23f}, {.26f, .14f, .16f}, {-.05f, .12f, .20f}, {.13f, .11f, .19f}};
    // The first puff gets no blend, as there is nothing before it to melt into.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {puffs[i].x, puffs[i].y, i < 3 ? 0 : -.13f}, All(puffs[i].z) * V{1, .82f, 1}, Plain(0xFFFFFF, 0))
            .Blend(i ? .04f : 0);
    return p;
}

}  // namespace rooms
