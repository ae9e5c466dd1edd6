// Biscuit, the dog of the stories.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

// Models a dog in several poses, mostly from eggs melted together with Blend, so the order in
// which parts are added matters. The head is built once around its own origin, facing -z, and each
// finished pose puts it on with its own place and tilt, while the running body is returned without
// one for the caller to complete. Poses share these three materials, so a change of colour here
// reaches all of them. A bone helper, a filled bowl and a filter that takes the dog out of a room
// complete the set.
inline const Material Coat = Plain(0xF3A566, 0), Snow = Plain(0xFFF5E8, 0), Collar = Plain(0x4FA3DC, .06f, .2f);
// Sleeping changes nothing but the eyes; muzzle, nose, mouth and ears are the same. Coordinates
// are relative to the head's own origin, so a pose can tilt the whole head in one go.
inline Piece BiscuitsHead(bool asleep) {
    Piece h;
    const Material nose = Plain(0x3A2628, .08f, .15f), pink = Plain(0xF5AFA0, 0);
    h.Add(S::Egg, {0, .025f, .01f}, {.178f, .150f, .155f}, Coat);
    for (int d = -1; d <= 1; d += 2) h.Add(S::Egg, {d * .090f, -.050f, -.02f}, {.092f, .080f, .100f}, Coat).Blend(.05f);
    h.Add(S::Egg, {0, -.062f, -.130f}, {.066f, .050f, .080f}, Snow).Blend(.03f);
    for (int d = -1; d <= 1; d += 2)
        h.Add(S::Egg, {d * .055f, -.080f, -.055f}, {.098f, .064f, .088f}, Snow).Blend(.012f);
    // Slightly proud of the skull: its front is at -.008 - .150 = -.158, the skull's at .01 - .155
    // = -.145. Made any shallower, the white would sink into the coat.
    h.Add(S::Egg, {0, .030f, -.008f}, {.023f, .150f, .150f}, Snow).Blend(.008f);  // a blaze
    h.Add(S::Egg, {0, .000f, -.030f}, {.036f, .120f, .120f}, Snow).Blend(.008f);
    for (int d = -1; d <= 1; d += 2) {
        // Both eyes turn outwards by .42, each to its own side, to follow the round of the head.
        // Lids and discs all use the same angle.
        const V eye{d * .080f, .006f, -.112f}, aside{0, d * -.42f, 0};
        h.Add(S::Egg, {d * .075f, .100f, -.098f}, {.026f, .014f, .020f}, Snow).Turn({-.5f, 0, d * -.25f}).Blend(.006f);
        // A shut eye is one thin bent line, and the continue skips all the discs of an open one.
        if (asleep) {
            h.Add(S::Box, eye + V{0, -.008f, -.022f}, {.036f, .0055f, .010f}, nose, .005f).Bend(9).Turn(aside);
            continue;
        }
        // The offset is spun with the eye, so `out` counts along its own line of sight. It has to
        // grow as the discs get smaller: .010, .015, .020, .024, then .032 for the glint.
        // Otherwise a larger disc would hide the next.
        const auto look = [&](float x, float y, float out, float r, const Material& m) {  // one disc before the other
            h.Add(S::Egg, eye + Spin({x, y, -out}, aside), {r, r * 1.08f, .012f}, m).Turn(aside);
        };
        look(0, .002f, .010f, .053f, nose), look(0, -.002f, .015f, .049f, Plain(0xFFFFFF, .05f, .1f));
        look(-.004f, -.001f, .020f, .042f, Plain(0x8A5530, .05f, .1f)), look(-.004f, .001f, .024f, .029f, nose);
        // Glints are not multiplied by d, so they fall on the same side in both eyes, as light
        // from one lamp would.
        look(-.016f, .018f, .032f, .011f, Glowing(0xFFFFFF, 0xFFFFFF, 1.5f));
        look(.010f, -.020f, .030f, .006f, Glowing(0xFFE9D0, 0xFFE9D0, 1.2f));
    }
    h.Add(S::Egg, {0, -.034f, -.205f}, {.029f, .021f, .017f}, nose);
    for (int d = -1; d <= 1; d += 2)
        h.Add(S::Box, {d * .021f, -.078f, -.197f}, {.022f, .0035f, .007f}, nose, .003f)
            .Bend(12)
            .Turn({0, d * -.35f, 0});
    for (int d = -1; d <= 1; d += 2) {
        // All three parts of an ear share this root and lean, so the pink hollow stays in line
        // with the ear around it.
        const V root{d * .125f, .150f, .035f}, lean{0, d * -.12f, d * -.34f};
        h.Add(S::Egg, root, {.068f, .105f, .034f}, Coat).Turn(lean);
        h.Add(S::Egg, root + V{d * .022f, .060f, 0}, {.048f, .075f, .026f}, Coat).Turn(lean).Blend(.02f);
        h.Add(S::Egg, root + V{d * .008f, .024f, -.036f}, {.042f, .088f, .026f}, pink).Turn(lean).Carve(.010f);
    }
    return h;
}
inline Piece BiscuitSits() {
    Piece p;
    p.Add(S::Egg, {0, .15f, .05f}, {.150f, .155f, .150f}, Coat);
    p.Add(S::Egg, {0, .275f, -.005f}, {.110f, .120f, .100f}, Coat).Blend(.07f);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .118f, .085f, .01f}, {.066f, .082f, .095f}, Coat).Blend(.03f);
    p.Add(S::Egg, {0, .235f, -.050f}, {.080f, .125f, .075f}, Snow).Blend(.012f);
    for (int d = -1; d <= 1; d += 2) {
        // The leg ends at y = .20 - .16 = .04 and z = -.12, inside the paw that follows.
        p.Add(S::Rod, {d * .054f, .20f, -.090f}, {0, -.16f, -.030f}, Snow, .038f).Blend(.012f);
        p.Add(S::Egg, {d * .056f, .030f, -.140f}, {.042f, .030f, .048f}, Snow).Blend(.012f);
        p.Add(S::Egg, {d * .140f, .028f, -.070f}, {.047f, .028f, .062f}, Snow).Blend(.010f);
    }
    Pipe(p, {{.08f, .09f, .14f}, {.18f, .13f, .14f}, {.225f, .215f, .13f}}, .042f, Coat);
    p.Add(S::Egg, {.233f, .235f, .13f}, All(.050f), Snow).Blend(.015f);
    p.Add(S::Ring, {0, .362f, -.012f}, All(.102f), Collar, .017f).Turn({-.15f, 0, 0});
    p.Add(S::Disc, {0, .322f, -.132f}, {.026f, .007f, .026f}, Brass, .005f).Turn({1.4f, 0, 0});
    // The head goes on last, high enough for the collar at .362 to show below the cheeks, which
    // end at .505 - .130 = .375.
    Put(p, BiscuitsHead(false), {0, .505f, -.03f}, {.06f, .22f, .06f});
    return p;
}
inline Piece BiscuitSleeps() {
    Piece p;
    p.Add(S::Egg, {.05f, .125f, .01f}, {.24f, .13f, .155f}, Coat);
    p.Add(S::Egg, {.21f, .13f, 0}, {.15f, .135f, .165f}, Coat).Blend(.06f);
    p.Add(S::Egg, {-.14f, .105f, -.03f}, {.13f, .11f, .14f}, Snow).Blend(.015f);
    p.Add(S::Egg, {.22f, .045f, -.145f}, {.11f, .042f, .050f}, Coat).Blend(.03f);
    p.Add(S::Egg, {.11f, .032f, -.170f}, {.058f, .032f, .040f}, Snow).Blend(.012f);
    Pipe(p, {{.32f, .10f, .02f}, {.41f, .07f, -.04f}, {.43f, .05f, -.14f}}, .042f, Coat);
    p.Add(S::Egg, {.425f, .05f, -.17f}, All(.048f), Snow).Blend(.015f);
    // One foreleg on each side of the head, which rests at x = -.27. For x = -.36 the leg runs
    // from -.31 to -.34 and its paw sits at -.342.
    for (float x : {-.36f, -.17f}) {
        p.Add(S::Rod, {x + .05f, .05f, -.08f}, {-.03f, -.012f, -.16f}, Snow, .040f);
        p.Add(S::Egg, {x + .018f, .036f, -.255f}, {.046f, .034f, .052f}, Snow).Blend(.015f);
    }
    // Turns about different axes cannot be swapped, so keep the tilt about z before the one about
    // y.
    p.Add(S::Ring, {-.20f, .145f, -.06f}, All(.112f), Collar, .017f).Turn({0, 0, 1.1f}).Turn({0, .5f, 0});
    Put(p, BiscuitsHead(true), {-.27f, .165f, -.13f}, {-.05f, .25f, .10f});
    return p;
}
// Biscuit wants somebody to throw something: chest on the floor, tail in the air. Looks to the right.
inline Piece BiscuitPlays() {
    Piece p;
    // Three eggs step down from rump to chest, at y = .28, .22 and .15, and the middle one is
    // tilted to join them.
    p.Add(S::Egg, {-.17f, .28f, 0}, {.155f, .145f, .140f}, Coat);
    p.Add(S::Egg, {-.02f, .22f, 0}, {.190f, .125f, .130f}, Coat).Turn({0, 0, -.35f}).Blend(.05f);
    p.Add(S::Egg, {.13f, .15f, 0}, {.140f, .125f, .130f}, Snow).Blend(.05f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {-.19f, .21f, d * .085f}, {.085f, .110f, .060f}, Coat).Blend(.03f);
        p.Add(S::Rod, {-.20f, .16f, d * .090f}, {-.01f, -.11f, 0}, Snow, .040f).Blend(.025f);
        p.Add(S::Egg, {-.185f, .030f, d * .092f}, {.058f, .030f, .044f}, Snow).Blend(.015f);
        p.Add(S::Rod, {.15f, .075f, d * .095f}, {.17f, -.032f, d * .01f}, Snow, .044f).Blend(.025f);
        p.Add(S::Egg, {.335f, .036f, d * .105f}, {.060f, .034f, .046f}, Snow).Blend(.015f);
    }
    Pipe(p, {{-.28f, .36f, 0}, {-.34f, .43f, 0}, {-.34f, .50f, 0}}, .048f, Coat, .040f);
    p.Add(S::Egg, {-.34f, .53f, 0}, All(.050f), Snow).Blend(.015f);
    p.Add(S::Ring, {.155f, .225f, -.045f}, All(.112f), Collar, .016f).Turn({-.2f, 0, -.65f});
    // The head faces -z by itself; the -.50 about y brings his nose round towards +x.
    Put(p, BiscuitsHead(false), {.215f, .345f, -.075f}, {.02f, -.50f, -.14f});
    return p;
}
// On the run to the left, still without his head. `wag`: how far his tail is behind.
inline Piece BiscuitsRun(int step, float wag) {
    Piece p;
    p.Add(S::Egg, {.12f, .27f, 0}, {.165f, .150f, .145f}, Coat);
    p.Add(S::Egg, {-.08f, .27f, 0}, {.190f, .140f, .135f}, Coat).Blend(.06f);
    p.Add(S::Egg, {-.21f, .28f, 0}, {.105f, .140f, .125f}, Snow).Blend(.03f);
    p.Add(S::Egg, {.215f, .235f, 0}, {.075f, .095f, .105f}, Snow).Blend(.03f);
    for (int d = -1; d <= 1; d += 2) {
        // `step` sets the stride: 1 and -1 are opposite strides and 0 stands the legs side by
        // side. Front and hind legs of one side take opposite signs, so diagonal pairs move
        // together. With step = 1 and d = 1 the front paw is at -.215 + .055 = -.160 and the hind
        // paw at .160 - .055 = .105.
        const float out = d * .075f, pace = d * step * .055f;
        p.Add(S::Rod, {-.17f, .19f, out}, {pace - .03f, -.115f, 0}, Snow, .046f).Blend(.02f);
        p.Add(S::Egg, {-.215f + pace, .040f, out}, {.055f, .034f, .044f}, Snow).Blend(.015f);
        p.Add(S::Egg, {.155f, .190f, out}, {.085f, .095f, .060f}, Coat).Blend(.03f);
        p.Add(S::Rod, {.175f, .15f, out}, {-pace, -.085f, 0}, Snow, .042f).Blend(.02f);
        p.Add(S::Egg, {.160f - pace, .036f, out}, {.054f, .032f, .042f}, Snow).Blend(.015f);
    }
    // Only the last point moves with `wag`, so the root stays on the body. The white tip must get
    // the same shift or it would come off.
    Pipe(p, {{.25f, .34f, 0}, {.325f, .42f, 0}, {.330f + wag, .52f, 0}}, .044f, Coat);
    p.Add(S::Egg, {.328f + wag, .545f, 0}, All(.052f), Snow).Blend(.015f);
    p.Add(S::Ring, {-.205f, .40f, -.01f}, All(.108f), Collar, .018f).Turn({0, 0, .45f});
    return p;
}
// Adds to the caller's piece and returns nothing. `half` scales everything; the knobs lie a little
// beyond it, for .095 at .1026. `flat` thins the knobs in depth only, but the shaft all round, as
// it has a single radius.
inline void Bone(Piece& p, V at, float half, const Material& m, float flat = 1) {
    p.Add(S::Rod, at + V{-half, 0, 0}, {2 * half, 0, 0}, m, half * .30f * flat);
    // Bit 0 of i picks left or right and bit 1 bottom or top, which gives the four knobs.
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, at + V{(i & 1 ? 1 : -1) * half * 1.08f, (i & 2 ? 1 : -1) * half * .28f, 0},
              {half * .36f, half * .36f, half * .36f * flat}, m)
            .Blend(half * .1f);
}
inline Piece DogBowl(const Material& glaze) {
    Piece p;
    p.Add(S::Disc, {0, .060f, 0}, {.185f, .060f, .185f}, glaze, .020f).Tip(.145f);
    p.Add(S::Disc, {0, .115f, 0}, {.122f, .045f, .122f}, glaze, .012f).Carve(.01f);
    p.Add(S::Disc, {0, .014f, 0}, {.188f, .014f, .188f}, Cream, .012f);
    Piece bone;
    Bone(bone, {}, .042f, Plain(0xFFF8EA, .05f, .2f), .5f);
    // The bowl's wall leans in by .040 over a height of .120, an angle of about .32, so the bone
    // is tilted by the same amount to lie flat on it.
    Put(p, bone, {0, .064f, -.168f}, {.32f, 0, 0});
    for (int i = 0; i < 26; ++i) {
        // Square root and a fixed turn of 2.4 spread the food evenly. The largest r is about .090,
        // and with a crumb's .021 that stays within the hollow's .122. Dividing by 26.f keeps this
        // from being whole-number division, which would give 0 each time.
        const float r = .092f * std::sqrt(i / 26.f), a = i * 2.4f;
        p.Add(S::Egg, {r * std::cos(a), .118f - r * .22f + .006f * (i % 3), r * std::sin(a)}, {.021f, .015f, .021f},
              Plain(i % 4 ? 0xB9763F : 0xD9964F, 0));
    }
    return p;
}
// As a room is before he has come.
inline Room WithoutDog(Room room) {
    // The room comes by value, so places are struck from the function's own copy. Every place
    // named "dog" goes; if there is none, the room comes back as it was.
    std::erase_if(room.places, [](const Room::Place& place) { return place.name == "dog"; });
    return room;
}

}  // namespace rooms
