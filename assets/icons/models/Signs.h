// What the pictures of the interface share: stuffs beside those of the board, and signs.
//
// They are modelled as the pieces of the board are, and look the way they must to be known at 48 pixels: their parts
// are thick and few, and colours that touch differ in brightness, not only in hue.
#pragma once

#include "board/models/Forms.h"

namespace toys {

// Gives the other models their shared colours and the marks they carry. Functions that take a Body
// add to a model under way and leave the order of shapes to the caller, while those that return a
// Thing make a whole small picture. Sign turns a letter into strokes and dots, its curves go
// through Arc, and both end in Path. Measures in the marks are multiples of size, so a mark keeps
// its form when it grows. At moves finished Things without touching their shapes.
inline const Stuff ruby = Make(0xFF7A70, 0xFF1E48, 0x96003C, {}, "ruby");
inline const Stuff azure = Make(0x9CF0FF, 0x28A0FF, 0x0A34C8, {}, "azure");
inline const Stuff sky = Make(0xB4ECFF, 0x56BEF6, 0x1C68B0, {}, "sky");
inline const Stuff lilac = Make(0xD8B8FF, 0x9C6CF0, 0x4420A0, {}, "lilac");
inline const Stuff lime = Make(0xC0F470, 0x62C83C, 0x14703C, {}, "lime");
inline const Stuff coinRim = Make(0xFFEE88, 0xFFBE1E, 0xC05A00);
// Darker than coinRim and with less gloss, so that a sunken face stands apart from its rim.
inline const Stuff coinFace = Make(0xFFC640, 0xF8960C, 0xA84800, {.gloss = .5f, .blur = .2f});
inline const Stuff toffeeRim = Make(0xFFD8A0, 0xF0A050, 0x944818);
inline const Stuff silver = Make(0xF8FAFF, 0xC0C8E0, 0x646C98, {.gloss = 1});
inline const Stuff silverFace = Make(0xE0E6F6, 0xA8B2D0, 0x585E88, {.gloss = .5f, .blur = .2f});
inline const Stuff bronze = Make(0xFFC898, 0xE08A50, 0x84401C);
inline const Stuff bronzeFace = Make(0xF0A870, 0xC87038, 0x6C3014, {.gloss = .5f, .blur = .2f});
inline const Stuff slate = Make(0xD0DCF8, 0x8C9CCC, 0x3C4A84, {.gloss = .8f}, "slate");
inline const Stuff line = Make(0xC89A6A, 0xA87444, 0x70482C, {.gloss = 0});
inline const Stuff skin = Make(0xFFE0B8, 0xFFBE88, 0xC87040, {.gloss = .4f, .blur = .2f});
inline const Stuff piggyPink = Make(0xFFC8D4, 0xFF8CAC, 0xB03868);
inline const Stuff pumpkin = Make(0xFFB84A, 0xFF7E10, 0xA83004);
inline const Stuff chocolate = Make(0xB87850, 0x7A4228, 0x3C1810, {.gloss = .7f});
inline const Stuff lampLight = Make(0xFFFCD8, 0xFFD850, 0xFF9820, {.gloss = .8f, .glow = .8f});

// The same thing in another place, larger or smaller.
inline Thing At(Thing t, float x, float y, float size = 1) {
    t.place = t.place * size + V{x, y, 0};
    t.size *= size;
    return t;
}
inline Things At(Things all, float x, float y, float size = 1) {
    for (Thing& t : all) t = At(t, x, y, size);
    return all;
}
// A part of a circle, or of an oval.
inline void Arc(Body& p, Stuff stuff, V middle, float wide, float high, float from, float to, float thick) {
    std::vector<V> way;
    // Six pieces for each radian, so half a circle gets 18. At least 2 are made, which keeps the
    // division below from meeting 0 when from equals to. An arc may also run backwards, with to
    // below from.
    const int steps = std::max(2, static_cast<int>(std::fabs(to - from) * 6));
    for (int i = 0; i <= steps; ++i) {
        const float a = Mix(from, to, static_cast<float>(i) / static_cast<float>(steps));
        way.push_back(middle + V{std::cos(a) * wide, std::sin(a) * high, 0});
    }
    Path(p, stuff, way, thick);
}
// Half a heart leans on the other half.
inline void HeartShape(Body& p, Stuff stuff, V at, float size, float deep = .5f) {
    for (const float d : {-1.f, 1.f})
        p.Limb(stuff, at + V{d * .195f, .115f, 0} * size, at + V{0, -.315f, 0} * size, .235f * size, .06f * size)
            .Deep(deep)
            .Melt(.05f * size);
}
// The arms are fat at the middle and thin outside, which fills the corners between them. Size is
// the distance to the middle of a tip; its radius adds .17, so a star of .10 reaches .117.
inline void StarSign(Body& p, Stuff stuff, V at, float size, float deep = .5f, float turn = 0) {
    for (int i = 0; i < 5; ++i)
        p.Limb(stuff, at, at + Way(pi / 2 + turn + i * pi * .4f) * size, .60f * size, .17f * size)
            .Deep(deep)
            .Melt(.08f * size);
}
inline void PawShape(Body& p, Stuff stuff, V at, float size) {
    p.Egg(stuff, at + V{0, -.24f, 0} * size, V{.40f, .32f, .16f} * size);
    for (const float d : {-1.f, 1.f}) {
        p.Egg(stuff, at + V{d * .50f, .12f, 0} * size, V{.16f, .21f, .13f} * size, {0, 0, d * -.35f});
        p.Egg(stuff, at + V{d * .19f, .40f, 0} * size, V{.16f, .22f, .13f} * size, {0, 0, d * -.1f});
    }
}
// Signs and digits, as thick ropes. A sign is 1 high.
inline void Sign(Body& p, Stuff stuff, char sign, V at, float size, float thick = .15f) {
    const auto spot = [&](float x, float y) { return at + V{x, y, 0} * size; };
    // The list is the lambda's own, so it can be changed in place from units of the sign to those
    // of the body.
    const auto rope = [&](std::vector<V> way) {
        for (V& v : way) v = spot(v.x, v.y);
        Path(p, stuff, way, thick * size);
    };
    const auto arc = [&](float x, float y, float wide, float high, float from, float to) {
        Arc(p, stuff, spot(x, y), wide * size, high * size, from, to, thick * size);
    };
    switch (sign) {
        case '+':
            rope({{-.28f, 0, 0}, {.28f, 0, 0}});
            rope({{0, -.28f, 0}, {0, .28f, 0}});
            break;
        case 'x':
            rope({{-.22f, -.22f, 0}, {.22f, .22f, 0}});
            rope({{-.22f, .22f, 0}, {.22f, -.22f, 0}});
            break;
        case '1':
            rope({{-.15f, .24f, 0}, {.05f, .38f, 0}, {.05f, -.38f, 0}});
            break;
        case '2':
            // The arc runs backwards and ends at about (.20, .07), just where the rope below
            // starts. Change one and the other must follow, or the digit breaks apart; the
            // question mark is joined in the same way.
            arc(0, .17f, .23f, .21f, 2.8f, -.5f);
            rope({{.20f, .07f, 0}, {-.22f, -.38f, 0}, {.26f, -.38f, 0}});
            break;
        case '3':
            // Both arcs of the 3 meet at (-.02, 0).
            arc(-.02f, .19f, .21f, .19f, 2.5f, -pi / 2);
            arc(-.02f, -.19f, .24f, .19f, pi / 2, -2.5f);
            break;
        case '5':
            rope({{.22f, .38f, 0}, {-.18f, .38f, 0}, {-.22f, .04f, 0}});
            arc(-.01f, -.13f, .25f, .25f, 2.2f, -2.5f);
            break;
        case '!':
            p.Limb(stuff, spot(0, .36f), spot(0, -.06f), thick * 1.2f * size, thick * .8f * size);
            p.Ball(stuff, spot(0, -.38f), thick * 1.1f * size);
            break;
        case '?':
            arc(0, .18f, .23f, .21f, 2.9f, -.9f);
            rope({{.14f, .01f, 0}, {0, -.12f, 0}});
            p.Ball(stuff, spot(0, -.40f), thick * 1.1f * size);
            break;
        case 'i':
            rope({{0, .08f, 0}, {0, -.38f, 0}});
            p.Ball(stuff, spot(0, .38f), thick * 1.1f * size);
            break;
        case 'v':
            rope({{-.30f, .0f, 0}, {-.08f, -.22f, 0}, {.32f, .26f, 0}});
            break;
        // A letter without a case here adds nothing to the body.
        default:
            break;
    }
}
inline Thing Forbidden(Stuff stuff = red) {
    Thing t;
    t.body.Ring(stuff, {}, .36f, .075f, facing);
    t.body.Limb(stuff, Way(2.36f) * .36f, Way(2.36f) * -.36f, .07f, .07f);
    return t;
}
// Two arrows that chase each other.
inline Thing Again(Stuff stuff = lime) {
    Thing t;
    for (const float start : {.35f, .35f + pi}) {
        Arc(t.body, stuff, {}, .29f, .29f, start, start + 2.1f, .075f);
        // The head sits just past the end of its arc and points along the circle. It ends about
        // 2.8 radians after start, short of the other arrow, which begins at pi.
        const V end = Way(start + 2.25f) * .29f, way = Way(start + 2.35f + pi / 2);
        t.body.Limb(stuff, end, end + way * .16f, .155f, .02f).Deep(.5f).Melt(.01f);
    }
    return t;
}
inline Thing Round(Stuff stuff, Stuff rim = white) {  // a badge behind a small sign
    Thing t;
    t.body.Disc(rim, {0, 0, .02f}, .42f, .05f, .045f, facing);
    // The front of the badge lies at z -.07, so a sign on it has to come nearer than that.
    t.body.Disc(stuff, {0, 0, -.02f}, .35f, .05f, .04f, facing);
    return t;
}
inline Thing Off(Stuff stuff = red) {  // lies over what is switched off
    Thing t;
    // The white limb is thicker and lies further back, so it shows as an edge on both sides of the
    // coloured one.
    t.body.Limb(white, {-.37f, -.37f, .03f}, {.37f, .37f, .03f}, .070f, .070f);
    t.body.Limb(stuff, {-.37f, -.37f, -.06f}, {.37f, .37f, -.06f}, .047f, .047f);
    return t;
}
inline void ClockFace(Body& p, V at, float size) {
    p.Disc(cream, at, size, .02f, .01f, facing);
    // Steps of 3 leave only the four quarters. The depths here and below are fixed and do not grow
    // with size.
    for (int i = 0; i < 12; i += 3) p.Ball(line, at + Way(i * pi / 6) * (size * .78f) + V{0, 0, -.02f}, size * .085f);
    p.Limb(ink, at + V{0, 0, -.03f}, at + V{0, size * .62f, -.03f}, size * .085f, size * .07f);
    p.Limb(ink, at + V{0, 0, -.03f}, at + V{size * .46f, size * .12f, -.03f}, size * .095f, size * .08f);
    p.Ball(ruby, at + V{0, 0, -.035f}, size * .13f);
}
inline const Stuff bearFur = Make(0xE8A868, 0xB06C34, 0x582C14, {.gloss = .35f, .blur = .2f});
inline const Stuff whiteFur = Make(0xFFFFFF, 0xF4ECF4, 0xA088B8, {.gloss = .35f, .blur = .2f});
inline const Stuff foxFur = Make(0xFFB060, 0xF87820, 0xA03008, {.gloss = .35f, .blur = .2f});
inline const Stuff vanilla = Make(0xFFFCE8, 0xFFEEC0, 0xD0A060, {.gloss = .5f, .blur = .2f});
inline const Stuff cheese = Make(0xFFF080, 0xFFC828, 0xC87808, {.gloss = .5f, .blur = .2f});
inline const Stuff honey = Make(0xFFE070, 0xFFA818, 0xA84C04, {.gloss = 1});
// Of animals and snowmen.
inline void Eyes(Body& p, float apart, float high, float front, float size = .052f) {
    for (const float d : {-1.f, 1.f}) {
        p.Egg(black, {d * apart, high, front}, {size, size * 1.25f, size * .6f});
        // The glint is moved to the same side in both eyes, not mirrored, as one lamp would make
        // it.
        p.Ball(white, {d * apart - size * .3f, high + size * .5f, front - size * .55f}, size * .33f);
    }
}

}  // namespace toys
