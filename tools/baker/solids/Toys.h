// Small things with the gloss of sweets and toys: what lies on the board, and what players own, win and press.
//
// A thing stands in the middle of its cell, 1 wide and 1 high. One lamp, above left of the eye, lights them all.
#pragma once

#include <functional>
#include <string>

#include "Pixels.h"
#include "Solids.h"

namespace toys {

using namespace solids;

constexpr float pi = 3.14159265f;
constexpr V facing{pi / 2, 0, 0};  // turns discs and rings, which lie flat, towards the eye

V Colour(uint32_t rgb);

// Shadows that turn grey make toys look dead. So a stuff is three colours, in full light, in half and in shadow, and
// its hue may move between them.
struct Tones;
using Stuff = const Tones*;
struct Finish {
    float gloss = .9f;                // how clearly it mirrors the lamp
    float blur = .1f;                 // of the edge of that reflection
    float dense = 0;                  // above 0: see-through; how much light one cell of it swallows
    float rim = .75f;                 // and how much its edges hide
    float glow = 0;                   // 1: shines, and takes no shadow
    float (*pattern)(V p) = nullptr;  // darker below 0, brighter above
    Stuff other = nullptr;            // another stuff, which shows
    bool (*where)(V p) = nullptr;     // in these places: stripes, patches, a label
};
struct Tones {
    V light, colour, deep;
    Finish finish;
};
// For constants. Recipes may use a stuff that has a name here: "model star gold".
Stuff Make(uint32_t light, uint32_t colour, uint32_t deep, Finish finish = {}, const char* name = nullptr);
Stuff Keep(const Tones& tones);             // of another one, with another finish
Stuff StuffNamed(const std::string& name);  // or none

struct Solid : Form {
    Stuff stuff;

    Solid& Melt(float distance) { return blend = distance, *this; }  // flows into what came before it
    Solid& Carve(float soft = 0) { return act = Act::Carve, isPlain = !stuff, blend = soft, *this; }
    Solid& Deep(float times) { return deep = times, *this; }  // stretches it away from the eye, or flattens it
};

// Turns are radians about x, then y, then z. What carves without a stuff shows what lay inside.
struct Body {
    std::vector<Solid> solids;

    Solid& Ball(Stuff stuff, V at, float radius) { return Egg(stuff, at, All(radius)); }
    Solid& Egg(Stuff stuff, V at, V half, V turn = {}) { return Add(Shape::Egg, stuff, at, half, 0, turn); }
    Solid& Cushion(Stuff stuff, V at, V half, V turn = {}) { return Add(Shape::Pad, stuff, at, half, 0, turn); }
    Solid& Box(Stuff stuff, V at, V half, float round, V turn = {}) {
        return Add(Shape::Box, stuff, at, half, std::min(round, Least(half) * .999f), turn);
    }
    Solid& Disc(Stuff stuff, V at, float radius, float half, float round, V turn = {}) {
        return Add(Shape::Disc, stuff, at, {radius, half, radius}, std::min({round, radius * .999f, half * .999f}),
                   turn);
    }
    Solid& Ring(Stuff stuff, V at, float radius, float thick, V turn = {}) {
        return Add(Shape::Ring, stuff, at, All(radius), thick, turn);
    }
    Solid& Cone(Stuff stuff, V at, float below, float half, float above, float round) {
        Solid& s = Disc(stuff, at, below, half, std::min(round, std::min({below, half, above}) * .9f));
        return s.tip = above, s;
    }
    // The most useful of all: from one ball to another. Hearts, stars and leaves are limbs that melt together.
    Solid& Limb(Stuff stuff, V from, V to, float thick, float thin) {
        Solid& s = Add(Shape::Rod, stuff, (from + to) * .5f, (to - from) * .5f, thick, {});
        return s.tip = thin, s;
    }
    void Turn(V angles);  // all that it has so far, about the middle

private:
    Solid& Add(Shape shape, Stuff stuff, V at, V half, float round, V turn);
};

struct Thing {
    float pitch = 0;      // radians that the eye looks down on it: things that stand show their top
    int cells = 1;        // that its picture covers, each way
    V place;              // of a part: where it belongs in the whole
    float size = 1;       // evens out how heavy pieces look beside each other
    float shadow = .62f;  // of a part, on those below it; recipes add that of the whole
    uint32_t halo = 0;    // the colour of the light around it
    Body body, glass;     // what can be seen through is drawn over the rest
};
using Things = std::vector<Thing>;  // from back to front

inline V Way(float angle) { return {std::cos(angle), std::sin(angle), 0}; }

struct Picture {
    int width = 0, height = 0;
    std::vector<Pixel> pixels;  // as a screen shows them
};
Picture Render(const Things& parts, int size, float cell);  // in pixels; the first part's place is in the middle

// A thing in the interface. Slim ones fill their picture from edge to edge, stout ones stay smaller, so that all look
// equally heavy.
struct Icon {
    Things parts;
    Things like = {};  // takes the place and size of another: steps of one movement must not jump
    float cell = 0;    // above 0: a cell is this part of the picture, which then isn't fitted
};
Picture Render(const Icon& icon, int size);

// What lies flat, like the floor of the board, is painted point by point.
struct Painting {
    float width, height;                          // in units
    std::function<Pixel(float x, float y)> look;  // at a place, from the lower left corner
};
Picture Render(const Painting& painting, int width, int height);

}  // namespace toys
