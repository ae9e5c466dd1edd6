// Small things, half as big again as in life, so that a phone shows them.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Sizes are half extents, so a disc .06 tall set at y = .06 stands on the ground and ends at .12.
inline Piece Mug(const Material& glaze, const Material& drink) {
    Piece p;
    p.Add(S::Disc, {0, .06f, 0}, {.058f, .06f, .058f}, glaze, .018f);
    // The cut runs from y = .03 to .15, past the rim at .12: it leaves the mug open, with a floor
    // of .03 and a wall of .009.
    p.Add(S::Disc, {0, .09f, 0}, {.049f, .06f, .049f}, glaze, .012f).Carve();
    p.Add(S::Ring, {.068f, .06f, 0}, {.032f, .032f, .032f}, glaze, .010f).Turn({Quarter, 0, 0});
    // A touch wider than the bore, .050 against .049, so that no gap shows around the drink.
    p.Add(S::Disc, {0, .09f, 0}, {.050f, .004f, .050f}, drink, .002f);
    // Puffs rise by .032 but are .07 tall, so they overlap into one plume. The first gets a blend
    // of 0, because the shape before it is the drink and not steam.
    for (int i = 0; i < 7; ++i)
        p.Add(S::Egg, {.022f * std::sin(i * 1.1f), .15f + i * .032f, 0}, {.016f + .003f * i, .035f, .016f + .003f * i},
              Steam)
            .Blend(i > 0 ? .03f : 0);
    return p;
}
inline Piece BookPile(const std::vector<uint32_t>& colours, float width = .14f) {
    Piece p;
    float y = 0;
    for (size_t i = 0; i < colours.size(); ++i) {
        // Turns stay within .25 radians either way. Half heights alternate between .020 and .025,
        // so y, the underside of the next book, goes 0, .04, .09. An empty list gives an empty
        // piece.
        const float turn = .25f * std::sin(i * 2.3f + 1), h = .020f + .005f * (i & 1);
        p.Add(S::Box, {0, y + h, 0}, {width, h, width * .72f}, Plain(colours[i]), .007f).Turn({0, turn, 0});
        // The pages are as wide as the cover but thinner, and shifted by .006 and .008 so that
        // they peep out on two sides.
        p.Add(S::Box, {.006f, y + h, -.008f}, {width, h * .7f, width * .72f}, Cream, .002f).Turn({0, turn, 0});
        y += 2 * h;
    }
    return p;
}
inline Piece OpenBook(uint32_t cover) {
    Piece p;
    // The two halves mirror each other. Each block of pages starts at x = 0, so they meet in the
    // fold, while the covers overlap there by .005 to leave no slit.
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Box, {d * .115f, .010f, 0}, {.12f, .006f, .09f}, Plain(cover), .004f).Turn({0, 0, d * .06f});
        p.Add(S::Box, {d * .108f, .026f, 0}, {.108f, .012f, .083f},
              Patterned(0xFFF8E8, 0xC9B9A6,
                        [](V s, V) {
                            // Print keeps inside margins: the page's half sizes are .108 and .083,
                            // the limits .085 and .065. Outside them the pattern is 0.
                            return std::fabs(s.x) < .085f && std::fabs(s.y) < .065f ? .5f * Band(s.y / .018f, .35f) : 0;
                        }),
              .008f)
            .Turn({0, 0, d * .06f});
    }
    return p;
}
inline Piece YarnBasket() {
    Piece p;
    const Material wicker = Wood(0xD9A566, 0xB07B42);
    p.Add(S::Disc, {0, .12f, 0}, {.15f, .12f, .15f}, wicker, .03f).Tip(.19f);
    // This leaves a floor at y = .13. The balls of wool, centred at .215 with radius .075, come
    // down to .14, just above it.
    p.Add(S::Disc, {0, .23f, 0}, {.165f, .10f, .165f}, wicker, .02f).Carve();
    // The hoops widen from .158 to .194 on the way up, to follow the flare of the basket from .15
    // to .19.
    for (int i = 0; i < 5; ++i) p.Add(S::Ring, {0, .03f + i * .048f, 0}, All(.158f + i * .009f), wicker, .016f);
    const uint32_t wools[] = {0xF08A6E, 0x6FB5A8, 0xF6C35C, 0x8FA8E0};
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, {.085f * std::cos(i * 1.57f + .5f), .215f + .02f * (i & 1), .085f * std::sin(i * 1.57f + .5f)},
              All(.075f), Cloth(wools[i], 0xFFFFFF, Knit, .6f));
    // A rod takes a start and a way, not two ends: .02 + .10 and .25 + .22 put the tip at (.12,
    // .47), where the knob sits. Change one and the other must follow.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {.02f * d, .25f, 0}, {.10f * d, .22f, -.02f}, Oak, .007f),
            p.Add(S::Egg, {.12f * d, .475f, -.02f}, All(.014f), Plain(0xE9503F));
    return p;
}
inline Piece Slipper(const Material& felt) {
    Piece p;
    p.Add(S::Disc, {0, .014f, 0}, {.064f, .014f, .158f}, Plain(0xC98F5E, 0), .012f);
    p.Add(S::Egg, {0, .026f, -.055f}, {.068f, .062f, .105f}, felt);
    // The cut lies towards +z and spares the toe, which points to -z.
    p.Add(S::Egg, {0, .060f, .055f}, {.050f, .055f, .085f}, Cloth(0xFFE9D2, 0xFFE9D2), .01f).Carve(.01f);
    p.Add(S::Egg, {0, .086f, -.075f}, All(.026f), Cream);
    return p;
}
inline Piece RecordPlayer() {
    Piece p;
    p.Add(S::Box, {0, .05f, 0}, {.20f, .05f, .16f}, Plain(0xE9705A, .04f, .3f), .02f);
    p.Add(S::Disc, {-.03f, .108f, 0}, {.14f, .008f, .14f}, Plain(0x2E2A33, .06f, .2f), .004f);
    p.Add(S::Disc, {-.03f, .116f, 0}, {.045f, .004f, .045f}, Plain(0xF6C35C), .002f);
    // The arm ends .122 from the centre of the record, inside its radius of .14, and its underside
    // at .117 just clears the top at .116.
    Pipe(p, {{.15f, .13f, .09f}, {.14f, .135f, -.02f}, {.07f, .125f, -.07f}}, .008f, Steel);
    p.Add(S::Disc, {.15f, .115f, .09f}, {.022f, .02f, .022f}, Steel, .006f);
    p.Add(S::Box, {0, .24f, .17f}, {.20f, .15f, .014f}, Plain(0xF2E2C8, .04f), .012f).Turn({-.25f, 0, 0});
    return p;
}
inline Piece AlarmClock(const Material& enamel) {
    Piece p;
    // Discs lie flat until turned, so the second size is the thickness, which ends up along z. The
    // face, then the hands, step towards -z so that none is buried in the one behind.
    p.Add(S::Disc, {0, .085f, 0}, {.075f, .035f, .075f}, enamel, .02f).Turn({Quarter, 0, 0});
    p.Add(S::Disc, {0, .085f, -.032f}, {.060f, .008f, .060f}, Cream, .004f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {0, .085f, -.042f}, {.018f, .022f, 0}, Dark, .005f);
    p.Add(S::Rod, {0, .085f, -.042f}, {-.010f, .038f, 0}, Dark, .004f);
    p.Add(S::Rod, {0, .085f, -.044f}, {0, .046f, 0}, SecondHand, .002f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .045f, .168f, 0}, {.032f, .022f, .028f}, Brass).Turn({0, 0, d * -.5f});
        p.Add(S::Rod, {d * .040f, .03f, 0}, {d * .018f, -.026f, 0}, Brass, .010f);
    }
    return p;
}
inline Piece Teddy(uint32_t colour) {
    Piece p;
    const Material fur = Cloth(colour, colour), pale = Plain(0xF7DDB4, 0);
    p.Add(S::Egg, {0, .12f, 0}, {.105f, .12f, .09f}, fur);
    // Fur parts are blended into one body. The pale patches below are added without a blend, which
    // keeps their edges crisp.
    p.Add(S::Egg, {0, .29f, -.01f}, {.095f, .085f, .085f}, fur).Blend(.02f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .070f, .365f, 0}, {.036f, .036f, .022f}, fur).Blend(.01f);
        p.Add(S::Egg, {d * .115f, .17f, -.035f}, {.035f, .075f, .035f}, fur).Turn({-.5f, 0, d * .5f}).Blend(.02f);
        p.Add(S::Egg, {d * .075f, .045f, -.10f}, {.042f, .045f, .085f}, fur).Turn({0, d * -.3f, 0}).Blend(.02f);
    }
    p.Add(S::Egg, {0, .265f, -.080f}, {.042f, .034f, .030f}, pale);
    p.Add(S::Egg, {0, .115f, -.058f}, {.062f, .072f, .040f}, pale);
    p.Add(S::Egg, {0, .280f, -.110f}, {.014f, .010f, .008f}, Dark);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {d * .036f, .308f, -.086f}, All(.0095f), Dark),
            p.Add(S::Egg, {d * .075f, .05f, -.182f}, {.026f, .028f, .008f}, pale);
    return p;
}
inline Piece Hourglass(const Material& wood = Oak) {
    Piece p;
    const Material sand = Plain(0xF6B765, 0);
    for (float y : {.020f, .355f}) p.Add(S::Disc, {0, y, 0}, {.125f, .020f, .125f}, wood, .014f);
    for (int i = 0; i < 3; ++i) {
        // Posts stand a third of a turn apart, starting at the back, so the front two leave the
        // glass in view between them. They run from .03 to .345, with both ends inside the plates.
        const float a = i * 2.094f + Quarter;
        p.Add(S::Rod, {std::cos(a) * .100f, .03f, std::sin(a) * .100f}, {0, .315f, 0}, wood, .011f);
    }
    p.Add(S::Disc, {0, .072f, 0}, {.074f, .034f, .074f}, sand, .012f).Tip(.020f);
    p.Add(S::Egg, {0, .262f, 0}, {.058f, .045f, .058f}, sand);
    p.Add(S::Rod, {0, .08f, 0}, {0, .15f, 0}, sand, .005f);
    p.Add(S::Egg, {0, .112f, 0}, {.083f, .076f, .083f}, Glass(0xE8F6FA, .80f));
    // The bulbs barely touch, at about y = .1875. The blend draws them into a neck, and the thread
    // of sand from .08 to .23 passes through it.
    p.Add(S::Egg, {0, .263f, 0}, {.083f, .076f, .083f}, Glass(0xE8F6FA, .80f)).Blend(.03f);
    return p;
}
inline Piece MusicBox() {  // a dancer turns on it
    Piece p;
    const Material box = Plain(0xE98EA4, .06f, .2f), skin = Plain(0xFFDCC0, 0), tulle = Plain(0xFFF0F4, .02f);
    p.Add(S::Box, {0, .050f, 0}, {.135f, .050f, .100f}, box, .018f);
    p.Add(S::Box, {0, .100f, 0}, {.140f, .010f, .105f}, Brass, .008f);
    p.Add(S::Box, {0, .205f, .105f}, {.135f, .100f, .014f}, box, .012f).Turn({.12f, 0, 0});
    // Mirror and lid share the turn of .12. Change both together, or the glass sinks into the lid.
    p.Add(S::Box, {0, .205f, .082f}, {.105f, .075f, .008f}, Plain(0xBFE0F4, .10f, .08f), .005f).Turn({.12f, 0, 0});
    p.Add(S::Rod, {0, .11f, 0}, {0, .075f, 0}, skin, .009f);
    p.Add(S::Disc, {0, .190f, 0}, {.072f, .012f, .072f}, tulle, .010f).Tip(.030f);
    p.Add(S::Rod, {0, .20f, 0}, {0, .040f, 0}, tulle, .020f).Tip(.016f);
    p.Add(S::Egg, {0, .282f, 0}, All(.028f), skin);
    p.Add(S::Egg, {0, .300f, .006f}, {.027f, .018f, .026f}, Plain(0x8A5636, 0)),
        p.Add(S::Egg, {0, .322f, .006f}, All(.012f), Plain(0x8A5636, 0));
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{d * .016f, .245f, 0}, {d * .055f, .290f, 0}, {d * .020f, .350f, 0}}, .008f, skin);
    return p;
}

}  // namespace rooms
