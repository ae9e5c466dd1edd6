// The solids that all models are made of. x goes to the right, y up and z away from the viewer.
//
// Rooms, toys and people are lit in three ways, each with materials of its own (Rooms.h, Toys.h, People.h). What shape
// a solid has, and how it melts with its neighbours, is the same for all of them and stands here.
#pragma once

#include <utility>
#include <vector>

#include "Numbers.h"

namespace solids {

// Sizes are half sizes. Disc: round with flat ends, `tip` being the radius of the upper one; Egg: three radii; Pad: an
// egg that is nearly square from the front; Rod: from `place` - `size` to `place` + `size`; Ring: a loop lying flat, y
// being the radius of its corners; Leaf: lies along x; Bow: a bent rod from `place` to `place` + `size`; Lens: what
// lies between an upper and a lower bow: eyes and mouths.
enum class Shape { Box, Disc, Egg, Pad, Rod, Ring, Leaf, Bow, Lens };
enum class Act {
    Add,
    Carve,  // takes away from what came before
    Stain   // only colours what lies inside
};

// What shape a solid has, and how it lies and melts.
struct Form {
    Shape shape;
    V place, size;
    float round, tip;  // radius of edges, or of a Rod and a Ring; of a Rod's other end
    Act act = Act::Add;
    bool isPlain = false;       // what it carves shows what lay inside, not its own stuff
    float blend = 0;            // melts with the solids before it
    float puff = 0;             // its two largest faces bulge: cushions; a Leaf is folded
    float bend = 0;             // its ends (x) go up
    float wave = 0, waves = 0;  // folds along x: height, and radians in a metre
    float deep = 1;             // stretches it along z
    V way = {};         // Bow: what it bends towards. Lens: height below, lift of the corners, 1 round or 2 pointed
    V thick = {};       // Bow: at its start, on its way, at its end
    float strands = 0;  // Bow: ridges along it, for hair
    V right{1, 0, 0}, up{0, 1, 0}, back{0, 0, 1};

    // Worked out by Settle
    float trust = 1;  // all the bending makes distances too long
    V heart = {};     // of a ball around it
    float reach = 0;
    float melt = 0;  // how far off others may still melt with it

    V Own(V p) const { return {Dot(p, right), Dot(p, up), Dot(p, back)}; }  // from the world to its own axes
    V Out(V p) const { return right * p.x + up * p.y + back * p.z; }        // and the way back
    void Spin(V by) {                                                       // about z, then x, then y
        for (V* axis : {&right, &up, &back}) *axis = solids::Spin(*axis, by);
    }
    void Roll(V by) { Spin({by.x, 0, 0}), Spin({0, by.y, 0}), Spin({0, 0, by.z}); }  // about x, then y, then z
    void Settle();
    V HalfBox() const;  // half the size of a box around it, from `heart`
};

// Settles solids of which each melts into all that came before it.
template <class Solids>
void SettleTogether(Solids& all) {
    float widest = 0;
    for (Form& s : all) {
        s.Settle();
        const bool isBall = s.size.x == s.size.y && s.size.y == s.size.z;
        if (s.shape == Shape::Pad || (s.shape == Shape::Egg && !isBall)) s.trust = .8f;  // they melt more softly
        widest = std::max(widest, s.blend);
    }
    for (Form& s : all) s.melt = widest;
}

struct Box {
    V low = All(1e9f), high = All(-1e9f);
    void Add(V p) { low = Min(low, p), high = Max(high, p); }
    void Add(const Form& solid) { Add(solid.heart - solid.HalfBox()), Add(solid.heart + solid.HalfBox()); }
    Box Wider(float by) const { return {low - All(by), high + All(by)}; }
};

}  // namespace solids
