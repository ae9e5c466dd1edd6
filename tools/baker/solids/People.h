// People and pets, sculpted from solids and cut into pictures that a skeleton moves.
//
// Metres; faces look to negative z, where the viewer stands. A figure is a list of parts from back to front. A part has
// an origin of its own (heads: between the ears; bodies: the hips; legs and pets: the floor) and a pivot to turn about.
#pragma once

#include <deque>
#include <string>

#include "Pixels.h"
#include "Solids.h"

namespace people {

using namespace solids;

V Colour(uint32_t rgb);

struct Material {
    V colour, foot = {};  // foot: what the colour turns to at the lower end of its piece
    float shift = 0;      // how much of that shows
    float shine = .04f, sharpness = 8;
    float calm = 0;  // how little it minds shadows: eyes and teeth stay bright
    float skin = 0;  // how much light goes through: the edge of shadows turns red
    float knit = 0;  // width of the stitches of knitted things
};

struct Solid : Form {
    Material material;

    Solid& Stain(float soft = .001f) { return act = Act::Stain, blend = soft, *this; }
    Solid& Cut(float soft) { return act = Act::Carve, blend = soft, *this; }
    // Lines on a face go straight through it from the front, and so follow every bulge.
    Solid& Line(float soft = .0012f) { return deep = 100, Stain(soft); }
    Solid& Hair() { return strands = 10, *this; }
};

// Solids that melt together and throw shadow as one. Turns are radians about x, then y, then z.
class Piece {
public:
    explicit Piece(V origin = {}) : origin(origin) {}
    bool throwsShadow = true;
    std::vector<Solid> solids, stains;  // stains: taken out of the solids by Finish

    Solid& Ball(V at, float r, const Material& m, float blend = 0) { return Egg(at, All(r), m, blend); }
    Solid& Egg(V at, V size, const Material& m, float blend = 0, V turn = {}) {
        return Put(Shape::Egg, at, size, 0, m, blend, turn);
    }
    Solid& Box(V at, V size, float round, const Material& m, float blend = 0, V turn = {}) {
        return Put(Shape::Box, at, size, round, m, blend, turn);
    }
    Solid& Disc(V at, float r, float half, const Material& m, float blend = 0, V turn = {}) {
        return Put(Shape::Disc, at, {r, half, r}, half * .7f, m, blend, turn);
    }
    Solid& Ring(V at, float r, float thick, const Material& m, float blend = 0, V turn = {}) {
        return Put(Shape::Ring, at, All(r), thick, m, blend, turn);
    }
    // size: radius below, half height, radius above
    Solid& Cone(V at, V size, float round, const Material& m, float blend = 0, V turn = {}, float deep = 1) {
        Solid& s = Put(Shape::Disc, at, {size.x, size.y, size.x}, round, m, blend, turn);
        return s.tip = size.z, s.deep = deep, s;
    }
    // What lies between an upper and a lower bow: eyes and mouths.
    Solid& Leaf(V at, V size, V bend, const Material& m, float blend = 0, V turn = {}) {
        Solid& s = Put(Shape::Lens, at, size, 0, m, blend, turn);
        return s.way = bend, s;
    }
    // A bent rod through three points: arms, locks, brows, whiskers.
    Solid& Bow(V from, V way, V to, V thick, const Material& m, float blend = 0) {
        Solid& s = Put(Shape::Bow, from, to - from, 0, m, blend, {});
        return s.way = way * 2 - (from + to) * .5f - from, s.thick = thick, s;
    }
    V Front(float x, float y) const;  // the point that is seen from the front at x, y
    void Turn(V pivot, V angles);     // pivot: in the world
    void Finish();                    // once all solids are there, and again after Turn

    // Worked out by Finish: a ball around it, and its height, for colours that change towards the foot
    V heart;
    float reach = 0, foot = 0, top = 1;

private:
    V origin;
    Solid& Put(Shape shape, V at, V size, float round, const Material& material, float blend, V turn);
};

// ---- Faces: lengths are those of a head of half a metre, and each face scales them ----

enum class Lids { Open, Asleep, Laughing, None };
struct Eyes {
    Lids lids = Lids::Open;
    float up = .050f, down = .046f;  // how far the lids open, from the middle of the eye
    float slant = 0;                 // radians by which the outer corners hang
    float iris = 1, brow = 0, browTilt = 0, lookDown = 0;
};
struct Mouth {
    float wide = .050f, up = 0, down = 0;  // down 0: closed; wide 0: none
    float lift = .014f, sharp = 1.2f;      // of the corners
    bool teeth = true;
};
// The head's own picture has neither eyes nor mouth: lashes that stick out could be laid over it, but not taken away.
struct Mood {
    Eyes eyes{Lids::None};
    Mouth mouth{0};
};
Eyes EyesOf(const std::string& mood);    // neutral, glad, surprised, sad, closed
Mouth MouthOf(const std::string& mood);  // the same, and a, e, o: the three that talk

// ---- Figures ----

// Where a part fades out over the next one, which has the same surface there. So no seam shows when the joint turns.
struct Hem {
    V at, towards;     // nothing is left beyond `at` in this direction
    float over;        // metres that the fading takes
    float within = 9;  // only this near to `at`
};
struct Part {
    std::string name, on;                  // on: the part that carries it
    V origin, pivot;                       // pivot: from the origin
    std::vector<std::string> behind = {};  // what may hide bits of it although it is drawn earlier
    std::vector<Hem> hems = {};
    std::deque<Piece> pieces = {};  // a deque: what New gave out stays where it is

    Piece& New() { return pieces.emplace_back(origin); }
    bool OnHead() const { return name == "head" || on == "head"; }
    bool IsArm() const { return name.find("arm_") != std::string::npos || name.find("hand_") == 0; }
};
struct Figure {
    int faces = 1;  // 1: to the right, where the other one stands; -1: to the left
    float height = 1.5f;
    V head, hip;  // origins
    std::deque<Part> parts = {};

    Part& Add(const std::string& part, const std::string& on, V origin, V pivot) {
        return parts.emplace_back(Part{part, on, origin, pivot});
    }
    const Part* Find(const std::string& part) const {
        for (const Part& p : parts)
            if (p.name == part) return &p;
        return nullptr;
    }
};
using Sculptor = Figure (*)(const Mood&);  // makes a person or a pet in a mood

// What the skeleton moves. "head", "hand_left" and so on; "eyes_glad" and "mouth_a" lie on the head, which has neither;
// "hand_left_raised" is the same hand, lit for an arm that points up.
struct PartInfo {
    std::string name, on;  // on: the part that carries it
    V pivot;               // metres from the middle of the floor, y up
};
std::vector<PartInfo> Parts(Sculptor make);  // from back to front

struct Picture {
    int x = 0, y = 0, width = 0, height = 0;  // from the upper left corner of the figure's canvas, rows downwards
    std::vector<Pixel> pixels;                // as a screen shows them
    V pivot;                                  // on the same canvas
};
Picture Render(Sculptor make, const std::string& part, float pixelsPerMetre);
// The figure in one piece: what its parts must look like together.
Picture RenderWhole(Sculptor make, const std::string& mood, float pixelsPerMetre);

}  // namespace people
