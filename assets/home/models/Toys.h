// Toys.
#pragma once

#include "home/models/Trinkets.h"

namespace rooms {

// Panels of a round roof or wall; the solid has to be wider than high.
inline float Panels(V, V p) { return Band(std::atan2(p.x, p.y) * .95493f); }
// The angle times .159155 grows by exactly 1 in a trip round the x axis, and each unit of length
// along x adds 3.5 more, which makes the stripes climb. Panels uses the same trick with 6 per
// trip.
inline float Twist(V, V p) { return Band(std::atan2(p.y, p.z) * .159155f + p.x * 3.5f); }  // of a barley-sugar pole
// A dark egg, a little higher than wide, with a small bright one on its surface. The length of
// `out` counts as well as its direction, because the shift of the glint is added before Unit.
inline void Eye(Piece& p, V at, V out, float size) {                                       // `out`: where it looks
    p.Add(S::Egg, at, {size, size * 1.2f, size}, Dark);
    // The shift to the left and up is the same for both eyes of a pair, so the light seems to come
    // from one side. With `out` {0, 0, -1} the glint sits towards {-.22, .40, -.89}. It reaches
    // .85 + .38 = 1.23 sizes from the centre, so it stands out of the dark egg.
    p.Add(S::Egg, at + Unit(out + V{-.25f, .45f, 0}) * (size * .85f), All(size * .38f),
          Glowing(0xFFFFFF, 0xFFFFFF, 1.2f));
}
// Rods that melt into what they are attached to: a leg, a tail.
inline void Limb(Piece& p, const std::vector<V>& places, float round, float tip, const Material& m, float blend) {
    // Remembers where the new rods start, because Pipe appends to the same list and the solids
    // already in it must keep their own blend.
    const size_t first = p.solids.size();
    Pipe(p, places, round, m, tip);
    // The first rod gets the blend too; that is what joins the limb to the body, so the body has
    // to be in the piece before.
    for (size_t i = first; i < p.solids.size(); ++i) p.solids[i].Blend(blend);
}
// Looks to the right. Mane and tail take turns with the colours of `hair`; `run` bends its legs.
inline Piece Pony(const Material& coat, const std::vector<uint32_t>& hair, const Material& hoof, const Material& saddle,
                  const Material& strap, bool run) {
    // The body lies along x with the head at positive x, y is up, and z goes from flank to flank.
    // What exists twice comes from loops over d = -1 and 1, which mirror z.
    Piece p;
    const Material pale = Plain(0xFFEBD6, .04f, .3f);
    p.Add(S::Egg, {0, .60f, 0}, {.28f, .175f, .155f}, coat);
    p.Add(S::Egg, {.16f, .63f, 0}, {.15f, .175f, .150f}, coat).Blend(.06f);
    p.Add(S::Egg, {-.18f, .63f, 0}, {.16f, .175f, .160f}, coat).Blend(.06f);
    p.Add(S::Rod, {.20f, .72f, 0}, {.11f, .22f, 0}, coat, .125f).Tip(.105f).Blend(.05f);
    p.Add(S::Egg, {.36f, 1.03f, 0}, {.165f, .140f, .130f}, coat).Turn({0, 0, -.40f}).Blend(.04f);
    p.Add(S::Egg, {.495f, .945f, 0}, {.105f, .092f, .098f}, pale).Turn({0, 0, -.40f}).Blend(.04f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {.285f, 1.19f, d * .075f}, {.034f, .075f, .028f}, coat).Turn({d * .2f, 0, .25f}).Blend(.015f);
        // Two legs of three points each: 0 to 2 is the front one, 3 to 5 the hind one, with z
        // added later. Running, the two sides differ: the front foot is at {.31, .28} for d = 1
        // and at {.44, .21} for d = -1. Standing, both sides are the same.
        const V joints[] = {{.18f, .54f},
                            run ? V{d > 0 ? .37f : .34f, d > 0 ? .46f : .38f} : V{.18f, .34f},
                            run ? V{d > 0 ? .31f : .44f, d > 0 ? .28f : .21f} : V{.19f, .12f},
                            {-.20f, .56f},
                            run ? V{d > 0 ? -.36f : -.27f, .38f} : V{-.22f, .34f},
                            run ? V{d > 0 ? -.48f : -.40f, d > 0 ? .26f : .20f} : V{-.20f, .12f}};
        // Steps by three, so i is the first point of a leg. The shin starts with the radius at
        // which the thigh ends, .060, so that the knee shows no step.
        for (int i = 0; i < 6; i += 3) {  // hip, knee, foot
            const V side{0, 0, d * .085f}, shin = joints[i + 2] - joints[i + 1];
            p.Add(S::Rod, joints[i] + side, joints[i + 1] - joints[i], coat, .088f).Tip(.060f).Blend(.03f);
            p.Add(S::Rod, joints[i + 1] + side, shin, coat, .060f).Tip(.052f).Blend(.012f);
        }
        // A hoof goes on in the direction of the shin for .045. On a standing pony its lower end
        // is near y = .12 - .045 = .075, and with a radius of .068 it just about reaches the floor
        // at 0.
        for (int i = 0; i < 6; i += 3)
            p.Add(S::Rod, joints[i + 2] + V{0, 0, d * .085f}, Unit(joints[i + 2] - joints[i + 1]) * .045f, hoof, .058f)
                .Tip(.068f);
        Eye(p, {.405f, 1.055f, d * .118f}, {.2f, 0, d * 1.f}, .026f);
        p.Add(S::Egg, {.440f, .985f, d * .110f}, {.030f, .020f, .014f}, Plain(0xF7B5A0, 0));
        p.Add(S::Egg, {.580f, .935f, d * .045f}, {.012f, .015f, .012f}, Plain(0xB97F6A, 0));
    }
    p.Add(S::Ring, {.478f, .955f, 0}, {.113f, .1f, .113f}, strap, .012f).Turn({0, 0, 1.17f});
    // The reins go from the muzzle out round the neck, where z is widest at .165, and back in to
    // the front of the saddle.
    for (int d = -1; d <= 1; d += 2)
        Pipe(p, {{.465f, .93f, d * .118f}, {.27f, .80f, d * .165f}, {.04f, .835f, d * .095f}}, .009f, strap);
    // The colour is picked by i modulo the number of colours, so `hair` must hold at least one.
    // Lock 0 is the forelock and is not blended; the later ones melt a little into each other.
    const auto lock = [&](int i, V at, V size, float turn) {
        p.Add(S::Egg, at, size, Plain(hair[i % hair.size()], .04f, .3f)).Turn({0, 0, turn}).Blend(i > 0 ? .012f : 0);
    };
    lock(0, {.385f, 1.175f, -.015f}, {.092f, .052f, .060f}, -.5f);
    // The mane goes down the back of the neck, from about {.25, 1.13} to {.08, .85}. Odd locks lie
    // at z = -.020 and even ones at -.045, so they look tousled and not like a row of beads.
    for (int i = 1; i < 7; ++i) {
        const float t = i / 6.f;
        lock(i, {.285f - .205f * t, 1.18f - .33f * t, -.045f + .025f * (i & 1)}, {.092f, .062f, .085f}, .75f + .5f * t);
    }
    // The tail swings out to x = -.50 at about t = .7 and comes back to -.46, while y falls from
    // .74 to .30. The locks are thickest near the middle, .088 against .064 at the root. Passing i
    // + 1 keeps them from being lock 0, so each one is blended.
    for (int i = 0; i < 9; ++i) {
        const float t = i / 8.f;
        lock(i + 1, {-.30f - .20f * std::sin(t * 2.2f), .74f + .09f * std::sin(t * 3.1f) - .44f * std::pow(t, 1.6f), 0},
             All(.054f + .034f * std::sin(.3f + t * 2.4f)), 0);
    }
    // Turned by a quarter, the disc is a drum along the back: .120 is now half its length, and
    // .188 and .176 are its radii, a little more than those of the body.
    p.Add(S::Disc, {-.02f, .615f, 0}, {.188f, .120f, .176f}, saddle, .02f).Turn({0, 0, Quarter}).Puff(.004f);
    // Cuts the drum off below y = .38 + .15 = .53, so that a saddle cloth is left. The cutter
    // follows directly on what it cuts. The belly and the legs reach into the same box, so keep
    // this order.
    p.Add(S::Box, {-.02f, .38f, 0}, {.2f, .15f, .25f}, saddle, .01f).Carve();
    // Studs along the edge that the cut has left at .53, on the side of negative z.
    for (int i = 0; i < 6; ++i) p.Add(S::Egg, {-.12f + i * .04f, .530f, -.168f}, All(.020f), strap);
    p.Add(S::Egg, {-.03f, .805f, 0}, {.130f, .032f, .105f}, strap);
    p.Add(S::Egg, {-.140f, .845f, 0}, {.032f, .055f, .095f}, strap).Blend(.03f);
    return p;
}
inline Piece CarouselHorse(const Material& coat, const Material& saddle, const std::vector<uint32_t>& hair) {
    // Lifted by .10, the lowest running foot is at y = .30, and its hoof goes down to .19 at most.
    // The stand ends at .126, so the pole alone carries the horse.
    Piece p = Placed(Pony(coat, hair, Brass, saddle, Brass, true), {0, .10f});
    // The quarter turn about y swaps x and z: the long radius .47 then lies along the horse, just
    // inside the brass rims, whose sizes are given unturned.
    p.Add(S::Disc, {0, .055f, 0}, {.31f, .055f, .47f}, Patterned(0xFFF6E6, 0xE9655A, Panels, 1, .05f), .02f)
        .Turn({0, Quarter, 0});
    p.Add(S::Disc, {0, .012f, 0}, {.485f, .014f, .325f}, Brass, .012f);
    p.Add(S::Disc, {0, .105f, 0}, {.485f, .014f, .325f}, Brass, .012f);
    p.Add(S::Disc, {0, .114f, 0}, {.445f, .012f, .29f}, Plain(0xFFF1DA, .04f, .3f), .008f);
    // Goes from y = .1 to 1.48, right through the horse, and ends where the knob begins: 1.53 -
    // .055 = 1.475.
    p.Add(S::Rod, {.085f, .1f, 0}, {0, 1.38f, 0}, Patterned(0xF2C26A, 0xFFF1CF, Twist, 1, .4f), .026f);
    p.Add(S::Egg, {.085f, 1.53f, 0}, All(.055f), Brass);
    return p;
}
inline Piece Unicorn(const Material& coat, const Material& saddle, const std::vector<uint32_t>& hair) {  // rocks
    // A standing pony, lifted by .08 to make room for the rockers and the bars below its hooves.
    Piece p = Placed(Pony(coat, hair, Plain(0xF3A9C0, .05f, .2f), saddle, Brass, false), {0, .08f});
    p.Add(S::Disc, {.455f, 1.345f, 0}, {.045f, .14f, .045f}, Patterned(0xF2C26A, 0xFFF1CF, Twist, .5f, .4f), .006f)
        .Tip(.008f)
        .Turn({0, 0, -.5f});
    // Here d does two jobs: it picks the left or right rocker, and the front or back bar between
    // them. The bars lie at x = -.20 and .20, under the hooves. The lowest point of a rocker is as
    // high as its radius, .034, so it touches the floor.
    for (int d = -1; d <= 1; d += 2) {
        const float z = d * .17f;
        Pipe(p, {{-.56f, .19f, z}, {-.30f, .07f, z}, {0, .034f, z}, {.30f, .07f, z}, {.56f, .19f, z}}, .034f, Oak);
        p.Add(S::Rod, {d * .20f, .105f, -.17f}, {0, 0, .34f}, Oak, .026f);
    }
    return p;
}
// Round, friendly and hungry: it has found a biscuit.
inline Piece Dinosaur(const Material& skin, const Material& spikes) {
    // Faces negative z, unlike the pony. Body and head come first, so that the limbs have
    // something to melt into.
    Piece p;
    const Material pale = Plain(0xFFF0C2, 0);
    p.Add(S::Egg, {0, .38f, .02f}, {.27f, .31f, .25f}, skin);
    p.Add(S::Egg, {0, .93f, 0}, {.25f, .20f, .21f}, skin).Blend(.05f);
    p.Add(S::Rod, {0, .55f, .02f}, {0, .25f, -.01f}, skin, .17f).Blend(.08f);
    p.Add(S::Egg, {0, .865f, -.16f}, {.205f, .130f, .16f}, skin).Blend(.05f);
    // The tail starts inside the belly and curls round to positive x, thinning from .18 to .035,
    // so that it can be seen from the front.
    Limb(p, {{0, .26f, .12f}, {.10f, .17f, .34f}, {.34f, .13f, .42f}, {.60f, .23f, .36f}}, .18f, .035f, skin, .05f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .18f, .17f, -.03f}, {.125f, .17f, .15f}, skin).Blend(.03f);
        p.Add(S::Egg, {d * .19f, .052f, -.14f}, {.112f, .054f, .145f}, skin).Blend(.03f);
        p.Add(S::Rod, {d * .22f, .56f, -.10f}, {d * .03f, -.04f, -.15f}, skin, .058f).Tip(.048f).Blend(.03f);
    }
    // The belly reaches z = -.255 and the skin only -.23, so the pale patch shows in front and is
    // hidden inside the body elsewhere.
    p.Add(S::Egg, {0, .36f, -.10f}, {.19f, .23f, .155f}, pale);
    for (int d = -1; d <= 1; d += 2) {
        Eye(p, {d * .125f, .985f, -.182f}, {0, 0, -1}, .032f);
        p.Add(S::Egg, {d * .050f, .935f, -.295f}, {.013f, .011f, .012f}, Plain(0x3E7A4A, 0));
        p.Add(S::Egg, {d * .165f, .895f, -.245f}, {.034f, .022f, .02f}, Plain(0xF5A98E, 0));
        for (int i = -1; i <= 1; ++i) p.Add(S::Egg, {d * .19f + i * .058f, .035f, -.270f}, All(.026f), pale);
    }
    p.Add(S::Box, {0, .845f, -.312f}, {.085f, .007f, .010f}, Plain(0x2F5E3A, 0), .005f).Bend(5);
    for (int d = -1; d <= 1; d += 2) p.Add(S::Egg, {d * .042f, .838f, -.318f}, {.013f, .018f, .008f}, Cream);
    // From the top of the head down the back and out along the tail. These points follow the
    // surface by hand, so they have to move along with the body and the tail.
    const V back[] = {{0, 1.14f, -.06f}, {0, 1.13f, .09f},   {0, 1.00f, .20f},   {0, .78f, .22f},
                      {0, .58f, .27f},   {.10f, .38f, .36f}, {.29f, .29f, .42f}, {.46f, .28f, .39f}};
    // The spikes shrink from .082 to .047. The first five lean back by .35 more each time; the
    // last three share one lean and are also turned about y, because the tail goes off to the
    // side.
    for (int i = 0; i < 8; ++i)
        p.Add(S::Egg, back[i], {.032f, .082f - .005f * i, .062f}, spikes)
            .Turn({i < 5 ? .35f * i : 1.1f, i < 5 ? 0 : .9f, 0});
    // The biscuit is at the end of the arm for d = -1, which stops at {-.25, .52, -.25}. The
    // quarter turn makes its flat side face the front.
    p.Add(S::Disc, {-.255f, .555f, -.290f}, {.075f, .016f, .075f}, Plain(0xD9964F, 0), .014f).Turn({Quarter, 0, 0});
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {-.255f + .042f * std::cos(i * 1.3f), .555f + .042f * std::sin(i * 1.3f), -.307f}, All(.009f),
              Dark);
    return p;
}
// What one slides down on, with a rail on both sides.
inline void Chute(Piece& p, const std::vector<V>& way, const Material& floor, const Material& rail) {
    // One board for each pair of neighbouring points. `way` must hold at least one point, since
    // the rails below ask for its front.
    for (size_t i = 1; i < way.size(); ++i) {
        const V a = way[i - 1], d = way[i] - a, middle = a + d * .5f;
        // Each board is .03 longer at both ends than its stretch, which closes the gaps at the
        // bends. The angle is taken from -d because the way goes to the left: for d = {-.28, -.26}
        // that gives a tilt of .75, where d itself would give -2.39 and turn the board upside
        // down.
        p.Add(S::Box, middle, {Length(d) * .5f + .03f, .022f, .215f}, floor, .020f)
            .Turn({0, 0, std::atan2(-d.y, -d.x)})
            .Blend(i > 1 ? .05f : 0);
    }
    // The rails lie .075 above the way. Their inner edge is at .235 - .052 = .183, inside the
    // floor's .215, so no gap is left between them.
    for (int d = -1; d <= 1; d += 2) {
        std::vector<V> along;
        for (const V& at : way) along.push_back(at + V{0, .075f, d * .235f});
        // Starts the rails .18 further back, so that there is something to hold beside the
        // platform.
        along.front() = along.front() + V{.18f, 0, 0};
        Pipe(p, along, .052f, rail);
    }
}
// Goes down to the left, from a platform with a ladder.
inline Piece Slide(const Material& chute, const Material& frame, const Material& rungs) {
    Piece p;
    // The way is gentle at the top, steep in the middle and almost flat at the end, where it is
    // .14 above the floor.
    Chute(p, {{0, 1.02f}, {-.22f, .98f}, {-.50f, .72f}, {-.80f, .40f}, {-1.05f, .20f}, {-1.32f, .14f}}, chute, chute);
    for (int d = -1; d <= 1; d += 2) {
        Pipe(p,
             {{.14f, .04f, d * .235f},
              {.14f, 1.10f, d * .235f},
              {.10f, 1.36f, d * .235f},
              {-.06f, 1.38f, d * .235f},
              {-.16f, 1.08f, d * .235f}},
             .030f, frame);
        p.Add(S::Rod, {.42f, .04f, d * .235f}, {-.24f, .98f, 0}, frame, .036f);
        p.Add(S::Rod, {-.62f, .04f, d * .21f}, {0, .50f, 0}, frame, .032f);
        p.Add(S::Egg, {-1.33f, .06f, d * .17f}, {.06f, .06f, .05f}, frame);
    }
    p.Add(S::Box, {.06f, 1.0f, 0}, {.16f, .026f, .22f}, frame, .02f);
    // The rungs use the same start and the same {-.24, .98} as the ladder's poles above, so each
    // one meets them: for i = 0, t is .16 and the rung is at {.38, .20}. Change both together.
    for (int i = 0; i < 4; ++i) {
        const float t = .16f + i * .21f;
        p.Add(S::Rod, {.42f - .24f * t, .04f + .98f * t, -.23f}, {0, 0, .46f}, rungs, .030f);
    }
    return p;
}
// Down the trunk!
inline Piece ElephantSlide(const Material& skin, const Material& trim) {
    Piece p;
    const Material pink = Plain(0xF7A9B0, .04f, .3f), pale = Plain(0xFFF3DC, .05f, .25f);
    p.Add(S::Egg, {.17f, .78f, 0}, {.33f, .33f, .29f}, skin);
    p.Add(S::Egg, {-.10f, 1.06f, 0}, {.29f, .28f, .27f}, skin).Blend(.08f);
    for (int d = -1; d <= 1; d += 2) {
        for (float x : {.02f, .34f}) {
            // The leg ends at y = .12 with a radius of .125, so its foot is on the floor.
            p.Add(S::Rod, {x, .68f, d * .15f}, {0, -.56f, 0}, skin, .115f).Tip(.125f).Blend(.04f);
            for (int i = -1; i <= 1; ++i)
                p.Add(S::Egg, {x - .100f, .035f, d * .15f + i * .060f}, {.030f, .030f, .030f}, pale);
        }
        // The pink egg is smaller but lies .04 further out, so it comes through the ear by .02 and
        // leaves a rim of skin. Both need the same turn to stay parallel.
        p.Add(S::Egg, {.08f, 1.05f, d * .345f}, {.25f, .27f, .050f}, skin).Turn({d * -.10f, d * .50f, 0});
        p.Add(S::Egg, {.07f, 1.04f, d * .385f}, {.175f, .195f, .030f}, pink).Turn({d * -.10f, d * .50f, 0});
        Eye(p, {-.335f, 1.13f, d * .135f}, {-1, 0, d * .6f}, .034f);
    }
    // The trunk is the chute itself: it starts inside the head, with rails in the colour of the
    // skin.
    Chute(p, {{-.20f, 1.02f}, {-.40f, .84f}, {-.62f, .58f}, {-.85f, .34f}, {-1.08f, .19f}, {-1.32f, .14f}}, trim, skin);
    p.Add(S::Disc, {-.04f, 1.33f, 0}, {.17f, .024f, .17f}, Plain(0xE9655A, .04f, .3f), .02f).Tip(.12f);
    p.Add(S::Egg, {-.04f, 1.385f, 0}, All(.045f), Plain(0xF8C25C, .05f, .25f));
    return p;
}
// Up to the saddle, and down the tail.
inline Piece DinosaurSlide(const Material& skin, const Material& trim) {
    Piece p;
    const Material pale = Plain(0xFFF0C2, .04f, .3f), wood = Plain(0xF8C25C, .05f, .2f);
    p.Add(S::Egg, {.12f, .62f, 0}, {.38f, .30f, .28f}, skin);
    // The neck climbs to the right and bends back over the body, so that the head looks to the
    // left, the way one slides.
    Limb(p, {{.28f, .70f}, {.42f, .94f}, {.36f, 1.16f}, {.20f, 1.28f}}, .185f, .125f, skin, .06f);
    p.Add(S::Egg, {.14f, 1.34f, 0}, {.215f, .165f, .185f}, skin).Blend(.04f);
    p.Add(S::Egg, {-.04f, 1.27f, 0}, {.135f, .105f, .155f}, skin).Blend(.04f);
    for (int d = -1; d <= 1; d += 2) {
        for (float x : {-.06f, .32f}) {
            p.Add(S::Rod, {x, .50f, d * .16f}, {0, -.40f, 0}, skin, .105f).Tip(.115f).Blend(.04f);
            for (int i = -1; i <= 1; ++i) p.Add(S::Egg, {x - .085f, .030f, d * .16f + i * .055f}, All(.028f), pale);
        }
        Eye(p, {.035f, 1.42f, d * .135f}, {-.8f, 0, d * .6f}, .036f);
        p.Add(S::Egg, {-.165f, 1.31f, d * .048f}, {.010f, .012f, .012f}, Plain(0x3E7A4A, 0));
        p.Add(S::Egg, {.00f, 1.30f, d * .170f}, {.040f, .028f, .018f}, Plain(0xF7A98E, 0));
    }
    // The mouth is a thin line laid round the snout, the same on both sides of z = 0. It follows
    // the egg of the snout by hand.
    Pipe(p,
         {{-.09f, 1.215f, -.135f},
          {-.155f, 1.195f, -.07f},
          {-.172f, 1.19f, 0},
          {-.155f, 1.195f, .07f},
          {-.09f, 1.215f, .135f}},
         .009f, Plain(0x2F5E3A, 0));
    const V back[] = {{.16f, 1.50f}, {.35f, 1.41f}, {.50f, 1.26f}, {.58f, 1.08f}, {.58f, .90f}};
    for (int i = 0; i < 5; ++i) p.Add(S::Egg, back[i], {.070f, .085f, .034f}, wood).Turn({0, 0, -.2f - .32f * i});
    // Starts at y = .92, which is the top of the body: .62 + .30.
    Chute(p, {{-.06f, .92f}, {-.26f, .88f}, {-.52f, .66f}, {-.80f, .38f}, {-1.05f, .20f}, {-1.32f, .14f}}, trim, skin);
    // The poles lean in towards the body, from z = -.46 at the foot to -.28 at the top.
    for (float x : {-.02f, .26f}) p.Add(S::Rod, {x, .03f, -.46f}, {0, .82f, .18f}, wood, .028f);  // a ladder
    // For each .18 of height a pole moves in by .18 * .18 / .82, about .04, and so do the rungs.
    for (int i = 0; i < 4; ++i) p.Add(S::Rod, {-.02f, .17f + .18f * i, -.43f + .040f * i}, {.28f, 0, 0}, pale, .024f);
    return p;
}
inline Piece BigTeddy(uint32_t fur, uint32_t bow) {
    // The bow is placed in the measures of Teddy and does not follow if those change. The size
    // stays as it is; the caller has to scale the whole.
    Piece p = Teddy(fur);
    const Material silk = Cloth(bow, bow);
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Egg, {d * .036f, .212f, -.100f}, {.036f, .024f, .014f}, silk).Turn({0, d * .3f, d * .25f});
    p.Add(S::Egg, {0, .210f, -.106f}, All(.014f), silk);
    return p;
}
inline Piece Robot(const Material& tin, const Material& trim) {
    Piece p;
    const Material lamp = Glowing(0xFFF3B0, 0xFFFDE8, 1.3f), grey = Plain(0x8A94A6, .1f, .25f);
    p.Add(S::Box, {0, .29f, 0}, {.155f, .145f, .115f}, tin, .04f);
    p.Add(S::Disc, {0, .45f, 0}, {.05f, .03f, .05f}, grey, .01f);
    p.Add(S::Box, {0, .565f, 0}, {.150f, .105f, .110f}, tin, .045f);
    // The face is built in layers towards negative z: the head ends at -.110, the dark screen at
    // -.122, and the eyes and the mouth stick out of that. The plate on the chest below works the
    // same way.
    p.Add(S::Box, {0, .565f, -.108f}, {.118f, .070f, .014f}, Dark, .012f);
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .052f, .580f, -.122f}, {.027f, .030f, .010f}, lamp);
        p.Add(S::Disc, {d * .160f, .565f, 0}, {.038f, .018f, .038f}, trim, .01f).Turn({0, 0, Quarter});
        Pipe(p, {{d * .15f, .37f, 0}, {d * .23f, .33f, -.01f}, {d * .235f, .22f, -.05f}}, .026f, grey);
        p.Add(S::Egg, {d * .235f, .195f, -.06f}, All(.044f), trim);
        p.Add(S::Rod, {d * .07f, .17f, 0}, {0, -.10f, 0}, grey, .034f);
        p.Add(S::Box, {d * .08f, .035f, -.025f}, {.062f, .035f, .085f}, trim, .030f);
    }
    p.Add(S::Box, {0, .540f, -.122f}, {.030f, .004f, .006f}, lamp, .003f).Bend(9);
    p.Add(S::Box, {0, .30f, -.116f}, {.105f, .085f, .010f}, Cream, .010f);
    const uint32_t buttons[] = {0xE9655A, 0xF8C25C, 0x5C93D6};
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, {-.055f + i * .055f, .262f, -.127f}, All(.018f), Plain(buttons[i], .06f, .15f));
    // The dial is turned to face the front. Its needle starts at the centre and lies just before
    // it, at z = -.133.
    p.Add(S::Disc, {0, .332f, -.124f}, {.034f, .006f, .034f}, tin, .004f).Turn({Quarter, 0, 0});
    p.Add(S::Rod, {0, .332f, -.133f}, {.016f, .016f, 0}, Plain(0xE9655A), .005f);
    p.Add(S::Rod, {0, .67f, 0}, {0, .075f, 0}, grey, .009f);
    p.Add(S::Egg, {0, .765f, 0}, All(.030f), Plain(0xE9655A, .06f, .15f));
    return p;
}
inline Piece NestingDoll(const Material& coat, const Material& scarf, const Material& apron) {
    Piece p;
    p.Add(S::Egg, {0, .22f, 0}, {.185f, .225f, .175f}, coat);
    p.Add(S::Egg, {0, .50f, 0}, {.135f, .140f, .130f}, scarf).Blend(.05f);
    // The top of this box is at y = .01, so it slices off the round bottom and the doll can stand.
    p.Add(S::Box, {0, -.07f, 0}, {.3f, .08f, .3f}, coat, .01f).Carve(.02f);
    p.Add(S::Ring, {0, .275f, 0}, All(.180f), Brass, .008f);
    // Like the dinosaur's belly: it reaches z = -.188 against the coat's -.175, so just a rounded
    // patch of it shows.
    p.Add(S::Egg, {0, .17f, -.060f}, {.125f, .125f, .128f}, apron);
    // Five petals, a fifth of a circle apart (1.2566), around the middle that is added next.
    for (int i = 0; i < 5; ++i)
        p.Add(S::Egg, {.036f * std::sin(i * 1.2566f), .175f + .036f * std::cos(i * 1.2566f), -.186f},
              {.021f, .021f, .008f}, Plain(0xE9655A, .04f, .2f));
    p.Add(S::Egg, {0, .175f, -.192f}, {.016f, .016f, .008f}, Plain(0xF8C25C));
    // The first turn stands the leaf upright, the second leans it to its side. Turns can't be
    // swapped without changing the result.
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Leaf, {d * .055f, .115f, -.178f}, {.032f, .004f, .013f}, Plain(0x5FA55A, 0), .003f)
            .Turn({Quarter, 0, 0})
            .Turn({0, 0, d * .5f});
    // The face comes through the scarf by .01 in front, so the scarf stays visible as a rim around
    // it.
    p.Add(S::Egg, {0, .50f, -.045f}, {.098f, .104f, .095f}, Plain(0xFFE2C6, 0));
    for (int d = -1; d <= 1; d += 2) {
        p.Add(S::Egg, {d * .045f, .568f, -.085f}, {.060f, .036f, .045f}, Plain(0x8A5636, 0)).Turn({0, 0, d * -.55f});
        Eye(p, {d * .036f, .505f, -.134f}, {0, 0, -1}, .012f);
        p.Add(S::Egg, {d * .060f, .472f, -.122f}, {.018f, .013f, .010f}, Plain(0xF5A08E, 0));
        p.Add(S::Egg, {d * .034f, .358f, -.138f}, {.036f, .024f, .018f}, scarf).Turn({0, 0, d * .35f});
    }
    p.Add(S::Box, {0, .466f, -.140f}, {.018f, .0035f, .005f}, Plain(0xC9483F, 0), .003f).Bend(14);
    p.Add(S::Egg, {0, .362f, -.146f}, All(.018f), scarf);
    return p;
}
// Hangs on the wall, with a long tail.
inline Piece Kite(uint32_t colour, uint32_t second, const std::vector<uint32_t>& bows) {
    Piece p;
    // Four fields that meet at the crossing of the sticks, x = 0 and y = .12. Fields opposite each
    // other are alike: {.1, .3} and {-.1, 0} both give 1, {-.1, .3} gives 0.
    const Material cloth = Cloth(colour, second, [](V s, V) { return (s.x > 0) == (s.y > .12f) ? 1.f : 0.f; });
    p.Add(S::Box, {0, 0, -.04f}, {.37f, .50f, .012f}, cloth, .006f);
    const V sides[] = {{.726f, .688f, .344f}, {.865f, -.502f, .251f}};  // which way they face, and how far out they are
    const V tips[] = {{0, .50f, -.05f}, {.36f, .12f, -.05f}, {0, -.50f, -.05f}};
    // Trims the board to a kite. Each cutter is 1 in half size and has its centre at distance
    // side.z + 1, so its near face is exactly side.z from the middle. The tip {0, .50} lies on the
    // upper edge, as .688 * .50 = .344, and {.36, .12} lies on both. If `tips` change, `sides`
    // have to be worked out again.
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 2; ++i) {
            const V& side = sides[i];
            p.Add(S::Box, V{d * side.x, side.y} * (side.z + 1), {1, 1, 1}, cloth, .001f)
                .Turn({0, 0, std::atan2(side.y, d * side.x)})
                .Carve(.002f);
        }
    const Material hem = Plain(0xFFF6E6, 0);
    for (int d = -1; d <= 1; d += 2)
        for (int i = 0; i < 2; ++i) {
            const V a{d * tips[i].x, tips[i].y, -.045f}, b{d * tips[i + 1].x, tips[i + 1].y, -.045f};
            p.Add(S::Rod, a, b - a, hem, .017f);
        }
    p.Add(S::Rod, {0, .50f, -.055f}, {0, -1.0f, 0}, Oak, .010f);
    p.Add(S::Rod, {-.36f, .12f, -.055f}, {.72f, 0, 0}, Oak, .010f);
    p.Add(S::Egg, {0, .12f, -.065f}, All(.026f), Brass);
    std::vector<V> tail;
    // Nine points, starting at the lower tip and ending at y = -1.18.
    for (int i = 0; i <= 8; ++i) tail.push_back({.085f * std::sin(i * 1.25f), -.50f - .085f * i, -.05f});
    Pipe(p, tail, .008f, hem);
    for (int i = 0; i < 4; ++i) {
        // Bows sit at the points 1, 3, 5 and 7, so the last is still inside the tail. `bows` may
        // be shorter than four, as its colours are repeated, but not empty.
        const V at = tail[2 * i + 1] + V{0, 0, -.01f};
        const Material silk = Cloth(bows[i % bows.size()], bows[i % bows.size()]);
        for (int d = -1; d <= 1; d += 2)
            p.Add(S::Egg, at + V{d * .048f, 0, 0}, {.050f, .032f, .014f}, silk).Turn({0, 0, d * .35f + .3f * (i & 1)});
        p.Add(S::Egg, at, All(.017f), silk);
    }
    return p;
}
// Floats under the ceiling; `down`: how far below its string is tied.
inline Piece Balloon(const Material& rubber, float down) {
    Piece p;
    p.Add(S::Egg, {0, 0, -.30f}, {.235f, .275f, .235f}, rubber);
    p.Add(S::Disc, {0, -.255f, -.30f}, {.012f, .045f, .012f}, rubber, .008f).Tip(.080f).Blend(.04f);
    p.Add(S::Disc, {0, -.300f, -.30f}, {.034f, .016f, .034f}, rubber, .008f).Tip(.014f);
    // The two points in between hang from -.31 by a share of `down`. For 2 the heights are -.31,
    // -.81, -1.41 and -2. Below about .69 the third point would be lower than the end, and the
    // string would go up again.
    Pipe(p,
         {{0, -.31f, -.30f},
          {.03f, -.31f - down * .25f, -.27f},
          {-.025f, -.31f - down * .55f, -.18f},
          {.015f, -down, -.10f}},
         .008f, Plain(0xFFF6E6, 0));
    p.Add(S::Egg, {.015f, -down, -.10f}, All(.024f), Brass);
    return p;
}
inline Piece Rocket(const Material& hull, const Material& trim, const Material& glass) {
    Piece p;
    p.Add(S::Egg, {0, 0, 0}, {.150f, .36f, .150f}, hull);
    // Cuts the pointed tail off at y = -.26, where the nozzle goes.
    p.Add(S::Box, {0, -.42f, 0}, {.3f, .16f, .3f}, hull, .01f).Carve(.01f);
    // A shell just .003 wider than the hull; the next box takes away what is below y = .18, so
    // that a coloured nose is left.
    p.Add(S::Egg, {0, .012f, 0}, {.153f, .362f, .153f}, trim);
    p.Add(S::Box, {0, -.28f, 0}, {.3f, .46f, .3f}, trim, .01f).Carve(.004f);
    p.Add(S::Disc, {0, -.275f, 0}, {.085f, .035f, .085f}, Steel, .01f).Tip(.105f);
    p.Add(S::Ring, {0, .06f, -.142f}, All(.062f), Brass, .017f).Turn({Quarter + .08f, 0, 0});
    p.Add(S::Egg, {0, .06f, -.135f}, {.060f, .060f, .022f}, glass);
    // Three fins, a third of a circle apart. Each is first tilted in its own plane and then turned
    // by a about y. The minus before the sine belongs to the direction of that turn, so that a fin
    // points away from the hull.
    for (int i = 0; i < 3; ++i) {
        const float a = .35f + i * 2.0944f;
        p.Add(S::Box, {std::cos(a) * .155f, -.215f, -std::sin(a) * .155f}, {.075f, .105f, .020f}, trim, .018f)
            .Turn({0, 0, -.45f})
            .Turn({0, a, 0});
    }
    for (int i = 0; i < 3; ++i)
        p.Add(S::Egg, {0, -.345f - .055f * i, 0}, {.072f - .018f * i, .085f, .072f - .018f * i},
              Glowing(0xFF8A2C, 0xFFD75A, 1.5f))
            .Blend(i > 0 ? .03f : 0);
    return p;
}
// The rocket flies over a cloud, hung from the ceiling.
inline Piece FlyingRocket(const Material& hull, const Material& trim, float above) {
    Piece p = Placed(Rocket(hull, trim, Plain(0x7FC4E8, .08f, .1f)), {.05f, .08f, -.28f}, {0, 0, -.55f});
    // The third number of a puff is its size, not its depth: they all lie at z = -.26.
    const V puffs[] = {
        {-.34f, -.36f, .10f}, {-.22f, -.33f, .13f}, {-.08f, -.38f, .11f}, {-.20f, -.41f, .11f}, {-.45f, -.41f, .07f}};
    // The first puff is told by its address, so `at` has to stay a reference. It isn't blended,
    // which keeps the cloud from melting into the rocket.
    for (const V& at : puffs)
        p.Add(S::Egg, {at.x, at.y, -.26f}, {at.z, at.z * .85f, at.z}, Plain(0xFFFFFF, 0))
            .Blend(&at == puffs ? 0 : .03f);
    // Both strings end at y = `above`, however low they start: for 1, the lengths are .66 and
    // 1.24. So `above` is measured from the origin of the piece.
    for (const V& at : {V{.20f, .34f}, V{-.22f, -.24f}})
        p.Add(S::Rod, {at.x, at.y, -.28f}, {0, above - at.y, 0}, Cream, .005f);
    return p;
}
// A football: of twelve dark sides and twenty pale ones, the nearest shows, with a seam where two are as near.
inline float Football(V, V p) {
    constexpr float g = 1.618034f;
    const V n = Unit(p);
    float dark = 0, pale = 0, next = 0;  // next: the second nearest of the pale ones
    // Directions to the corners of an icosahedron: i / 4 picks the plane, the two low bits the
    // signs. 1.902113 is their length, the root of 1 + g * g, so `dark` ends up as the cosine to
    // the nearest one.
    for (int i = 0; i < 12; ++i) {
        const float a = i & 1 ? 1 : -1, b = i & 2 ? g : -g;
        const V side = i < 4 ? V{0, a, b} : i < 8 ? V{a, b, 0} : V{b, 0, a};
        dark = std::max(dark, Dot(n, side) / 1.902113f);
    }
    // The same for the twenty corners of a dodecahedron, which lie between the dark ones. From i =
    // 12 to 19 the three low bits take each of the eight combinations once. The length is the root
    // of 3.
    for (int i = 0; i < 20; ++i) {
        const float a = (i & 1 ? 1 : -1) / g, b = i & 2 ? g : -g;
        const V side = i < 4    ? V{a, 0, b}
                       : i < 8  ? V{0, b, a}
                       : i < 12 ? V{b, a, 0}
                                : V{i & 1 ? 1.f : -1.f, i & 2 ? 1.f : -1.f, i & 4 ? 1.f : -1.f};
        const float near = Dot(n, side) / 1.732051f;
        // `next` has to be set first, as it needs the old `pale`. With pale = .90 and near = .95,
        // next becomes .90 and then pale .95.
        next = std::max(next, std::min(near, pale)), pale = std::max(pale, near);
    }
    // The factor below 1 makes the dark sides smaller than the pale ones. Above 0 the point is on
    // a dark side; near 0 it is on the border.
    const float over = dark * .9744f - pale;
    return std::max(Smooth(-.006f, .006f, over), .45f * Smooth(.018f, .010f, std::min(pale - next, std::fabs(over))));
}
inline float Tennis(V, V p) {
    const V n = Unit(p);
    // The seam is a wave that goes up to .62 and down to -.62 twice on its way round. Doubling the
    // angle also hides the jump of atan2, since the cosine is the same on both sides of it.
    return Smooth(.10f, .07f, std::fabs(n.y - .62f * std::cos(2 * std::atan2(n.z, n.x))));
}
inline Piece Ball(const Material& skin, float radius, V turn = {}) {
    Piece p;
    // The centre is one radius up, so the ball lies on y = 0.
    p.Add(S::Egg, {0, radius, 0}, All(radius), skin).Turn(turn);
    return p;
}
inline Piece BallOfWool(uint32_t wool, uint32_t thread, float radius) {
    Piece p;
    const Material yarn = Cloth(wool, thread, Knit, .5f), strand = Cloth(thread, wool);
    // A plain core that fills the holes between the rings of yarn.
    p.Add(S::Egg, {0, radius, 0}, All(radius * .96f), Cloth(wool, wool));
    // Three layers of five rings: i / 5 is a whole number, so each layer gets an extra twist.
    // Every third ring has the colours swapped.
    for (int i = 0; i < 15; ++i)
        p.Add(S::Ring, {0, radius, 0}, All(radius * .95f), i % 3 ? yarn : strand, radius * .085f)
            .Turn({i * .42f + (i / 5) * .3f, i * 1.1f + (i / 5) * 1.3f, 0});
    // The loose end comes down to the floor and stays there, at a height equal to its radius,
    // .016.
    Pipe(p,
         {{radius * .5f, .10f, -radius * .7f},
          {radius * 1.1f, .016f, -radius * .9f},
          {radius * 1.8f, .016f, -radius * .5f},
          {radius * 2.2f, .016f, -radius * 1.0f},
          {radius * 2.9f, .016f, -radius * .8f}},
         .016f, yarn);
    return p;
}
// Where they come from: some are done, one has no colours yet.
inline Piece ToyBench(const Material& paint) {
    Piece p;
    // The upper side of the board: .822 + .036. What stands on the bench uses it as its floor.
    constexpr float top = .858f;
    const Material pine = Wood(0xF0CE96, 0xD2A468), inside = Plain(0xFFE2A6, 0);
    p.Add(S::Box, {0, .425f, -.45f}, {.86f, .375f, .39f}, paint, .03f);
    // Three niches with round tops, cut from the front to z = -.42. The box reaches from y = .15
    // to .53, and the disc around its upper edge adds the arch. Toys inside stand at about .15.
    for (int i = -1; i <= 1; ++i) {
        p.Add(S::Box, {i * .555f, .340f, -.70f}, {.225f, .190f, .28f}, inside, .012f).Carve();
        p.Add(S::Disc, {i * .555f, .530f, -.70f}, {.225f, .28f, .180f}, inside, .012f).Turn({Quarter, 0, 0}).Carve();
    }
    p.Add(S::Box, {0, .055f, -.45f}, {.89f, .055f, .42f}, paint, .025f);
    p.Add(S::Box, {0, .822f, -.46f}, {.93f, .036f, .46f}, pine, .026f);
    for (int i = 0; i < 12; ++i)  // a frill of wood
        p.Add(S::Disc, {-.825f + .150f * i, .785f, -.875f}, {.074f, .014f, .060f}, i & 1 ? Cream : paint, .010f)
            .Turn({Quarter, 0, 0});
    Put(p, Teddy(0xC98A55), {-.555f, .150f, -.66f}, {0, .15f, 0}, 1.25f);
    const uint32_t colours[] = {0xE9655A, 0xF8C24A, 0x5C9FE0, 0x5FAE62};
    // The rings are .074 thick and .072 apart, so they rest on each other. The lowest starts at
    // .153, just above the floor of the niche.
    for (int i = 0; i < 4; ++i)  // rings on a stick
        p.Add(S::Ring, {0, .190f + .072f * i, -.66f}, All(.105f - .020f * i), Plain(colours[i], .06f, .2f), .037f);
    p.Add(S::Egg, {0, .490f, -.66f}, All(.042f), Plain(0xE9655A, .06f, .2f));
    const V blocks[] = {{.47f, .215f, -.66f}, {.625f, .215f, -.68f}, {.54f, .345f, -.66f}};
    for (int i = 0; i < 3; ++i) {
        p.Add(S::Box, blocks[i], All(.063f), Plain(colours[(i + 1) % 4], .04f, .3f), .014f)
            .Turn({0, .25f * (i - 1), 0});
        p.Add(S::Egg, blocks[i] - V{0, 0, .064f}, {.030f, .030f, .008f}, Cream);
    }
    // The horse is built in its full size, rockers included, and then put on the bench at .36, so
    // that its parts shrink together.
    Piece horse =
        Placed(Pony(pine, {0xE9655A, 0xF8C24A}, Plain(0x9A6240, .05f, .2f), Plain(0xE9655A, .05f, .2f), Brass, false),
               {0, .08f});
    for (int d = -1; d <= 1; d += 2) {
        const float z = d * .17f;
        Pipe(horse, {{-.56f, .19f, z}, {-.30f, .07f, z}, {0, .034f, z}, {.30f, .07f, z}, {.56f, .19f, z}}, .040f,
             Plain(0x5C9FE0, .05f, .2f));
    }
    Put(p, horse, {-.30f, top, -.48f}, {0, -.30f, 0}, .36f);
    Put(p, NestingDoll(Plain(0xE9655A, .05f, .2f), Plain(0xF8C24A, .05f, .2f), Cream), {.20f, top, -.42f}, {0, .1f, 0},
        .56f);
    Put(p, NestingDoll(Plain(0x5C9FE0, .05f, .2f), Plain(0xE9655A, .05f, .2f), Cream), {.41f, top, -.48f}, {}, .45f);
    // The unpainted one: coat, scarf and apron are bare wood, while face and flower keep the
    // colours that NestingDoll gives them.
    Put(p, NestingDoll(pine, pine, pine), {.58f, top, -.54f}, {0, -.1f, 0}, .35f);
    // The pots fill a grid of two columns: two in front and the third behind the first. The brush
    // below starts at x = -.63 and z = -.70, so it stands in the second pot.
    for (int i = 0; i < 3; ++i) {  // paint
        const V at{-.76f + .13f * (i % 2), top, -.70f + .16f * (i / 2)};
        p.Add(S::Disc, at + V{0, .040f}, {.048f, .040f, .048f}, Cream, .010f);
        p.Add(S::Disc, at + V{0, .080f}, {.043f, .006f, .043f}, Plain(colours[i], .08f, .12f), .004f);
    }
    p.Add(S::Rod, {-.63f, top + .07f, -.70f}, {.10f, .18f, .02f}, Oak, .011f);
    return p.Add(S::Rod, {.66f, top + .016f, -.74f}, {.17f, 0, .05f}, Plain(0xE9655A), .013f).Tip(.008f), p;
}
inline Piece Trampoline() {
    Piece p;
    constexpr float high = .36f, radius = .56f;
    const uint32_t pads[] = {0xE9503F, 0xF8C25C, 0x5C93D6, 0x7CC47E};
    // Six legs, a sixth of a circle apart, which bulge a little and then turn in at the foot.
    for (int i = 0; i < 6; ++i) {
        const float a = i * 1.0472f + .3f, c = std::cos(a) * radius, s = std::sin(a) * radius;
        Pipe(p, {{c, high, s}, {c * 1.03f, .10f, s * 1.03f}, {c * .97f, .03f, s * .97f}}, .022f, Steel);
    }
    p.Add(S::Disc, {0, high, 0}, {radius - .02f, .010f, radius - .02f}, Plain(0x4A4A62, .03f), .006f);
    p.Add(S::Ring, {0, high, 0}, All(radius), Steel, .024f);
    // Sixteen pads, so the four colours close the round without a break. Each is .224 long, but
    // they are just .208 apart, so they overlap and hide the edge.
    for (int i = 0; i < 16; ++i) {
        const float a = i * .3927f;
        p.Add(S::Box, {std::cos(a) * (radius - .03f), high + .026f, std::sin(a) * (radius - .03f)},
              {.060f, .022f, .112f}, Plain(pads[i % 4], .04f), .020f)
            .Turn({0, -a, 0});
    }
    // The handle starts at {-.30, .47} and ends at {.30, .47}, both about .56 from the middle, so
    // its posts stand on the ring.
    Pipe(p, {{-.30f, high, .47f}, {-.30f, .92f, .50f}, {0, 1.02f, .50f}, {.30f, .92f, .50f}, {.30f, high, .47f}}, .024f,
         Plain(0xF8C25C, .05f, .2f));
    // The ball's lowest point is at high + .015, just above the mat, which ends at high + .010.
    p.Add(S::Egg, {.06f, high + .15f, -.08f}, All(.135f), Patterned(0xFFFBF2, 0xE9503F, Stripes, .6f, .05f))
        .Turn({.4f, .3f, .5f});
    return p;
}

}  // namespace rooms
