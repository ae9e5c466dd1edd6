// Faces, limbs and clothes that the people of the stories share. Everywhere below d runs over both sides: -1 left, 1
// right.
#pragma once

#include "baker/Models.h"

namespace people {

// ---- What things are made of ----

inline Material Cloth(uint32_t colour, uint32_t foot = 0, float shift = 0, float knit = 0) {
    Material m{Colour(colour), Colour(foot), shift};
    m.knit = knit;
    return m;
}
inline Material Gloss(uint32_t colour, float shine = .3f, float sharpness = 50) {
    return {Colour(colour), {}, 0, shine, sharpness};
}
inline Material Silk(uint32_t colour, uint32_t foot) { return {Colour(colour), Colour(foot), .5f, .11f, 14}; }
inline Material Plush(uint32_t colour) { return {Colour(colour), {}, 0, .04f, 8, .12f, .5f}; }

// Filled by position, as You does with seven bare numbers: change the order here and the colours
// land on the wrong features without a word from the compiler.
struct Tints {
    uint32_t skin, blush, iris, irisDark, irisLight, lash, brow;
};
// The constructor sets the materials; the measures below keep their defaults until the caller
// overwrites them, which has to happen before SculptHead reads them. The front of a face lies
// towards negative z.
struct Face {
    Material skin, blush, freckle, lip, white, shade, iris, irisDark, irisLight, pupil, spark, lash, brow;
    Material inside, teeth, tongue;

    // Where the features lie, seen from between the ears, and how big they are.
    V skull{.228f, .222f, .232f}, jaw{.194f, .145f, .172f}, chin{.07f, .045f, .06f}, nose{.030f, .026f, .030f};
    // The heights are absolute, seen from the origin of the head; mouthWide, cheek and ear are
    // factors, and 1 leaves the sizes written in the functions below.
    float jawY = -.085f, chinY = -.185f, noseY = -.068f, mouthY = -.132f, mouthWide = 1, cheek = 1, ear = 1;
    V eye{.098f, -.02f, -.150f};
    float eyeBig = 1, irisBig = 1, liner = 1;  // liner: thickness of the dark line on the lid
    int lashes = 2;
    float browThick = .010f, browWide = .052f, browHigh = .088f, browLift = 0;  // lift: of the inner ends
    bool freckles = false;
    // Not owned: what it points to has to outlive the call of SculptHead. Null means no paint.
    const Material* dab = nullptr;  // of paint, on the cheek

    explicit Face(const Tints& t) {
        const auto flesh = [](uint32_t c) { return Material{Colour(c), {}, 0, .03f, 10, .3f, 1}; };
        const auto wet = [](uint32_t c) { return Material{Colour(c), {}, 0, .3f, 90, .75f}; };
        const auto flat = [](uint32_t c) { return Material{Colour(c), {}, 0, .06f, 14, .3f}; };
        skin = flesh(t.skin), blush = flesh(t.blush), lip = flesh(0xD9646A), freckle = flesh(0xDB8F70);
        white = wet(0xFFFFFF), shade = wet(0xB9B3CC), pupil = wet(0x1A1018);
        iris = wet(t.iris), irisDark = wet(t.irisDark), irisLight = wet(t.irisLight);
        spark = white, spark.colour = {2, 2, 2};  // white even in shadow
        teeth = flat(0xFFFDF8), inside = flat(0x7E2033), tongue = flat(0xF27F86);
        lash = Cloth(t.lash), brow = Gloss(t.brow, .08f, 14);
    }
};

// ---- Faces ----

inline void SculptEyes(const Figure& f, Part& part, Piece& head, const Face& face, const Eyes& eyes) {
    const Piece bare = head;  // brows follow the forehead, not the lids
    // Takes the lashes and brows of both sides and joins the part after the loop. Kept apart from
    // head, they are not touched by the cuts that open the eyes.
    Piece brows(part.origin);
    brows.throwsShadow = false;
    for (int d = -1; d <= 1; d += 2) {
        // eyeBig scales the opening and the ball together, so that the ball keeps filling the
        // hole: 1.08 gives a radius of .0756 behind an opening that reaches .0605 to each side.
        const float big = face.eyeBig, wide = .056f * big, up = eyes.up * big, down = eyes.down * big, r = .070f * big;
        const V at{d * face.eye.x, face.eye.y, face.eye.z}, slant{0, 0, d * -eyes.slant}, through{0, 0, -.08f};
        head.Ball(at, r + .0055f, face.skin, .045f);  // the lids bulge over the eyeball
        // Leaves the plain bulge, and skips the brow of this side as well.
        if (eyes.lids == Lids::None) continue;
        if (eyes.lids == Lids::Open) {
            // The line lies outwards and upwards of the opening: thick there, and gone at the inner corner.
            const float l = face.liner;
            const V off{d * .0085f * l, .0065f * l, 0};
            head.Leaf(at + through + off, {wide * (1 + .03f * l), up * (1 + .10f * l), .10f}, {down * .90f, 0, 1.1f},
                      face.lash, 0, slant)
                .Stain(.0015f);
            // Skin painted over the lash colour, a little towards the nose and down, so only the
            // outer and upper part of the line is left. Painted before the line it would take
            // nothing away.
            head.Leaf(at + through + V{d * -.0055f, -.003f, 0}, {wide, up, .10f}, {down, 0, 1.1f}, face.skin, 0, slant)
                .Stain(.0015f);
            // The hole goes through head alone; the ball is a piece of its own, and so stays whole
            // behind it.
            head.Leaf(at + through, {wide, up, .10f}, {down, 0, 1.1f}, face.skin, 0, slant).Cut(.006f);
            Piece& ball = part.New();
            ball.Ball(at, r, face.white);
            // The d term turns the eyes slightly towards each other: with faces 1 the left one
            // gets x -.07 and the right one -.11, before Unit.
            const V look = Unit({-.09f * f.faces - .02f * d, -.01f - eyes.lookDown,
                                 -1});  // the head is turned aside, the eyes stay with the player
            // x, y and radius are given for an eyeBig of 1 and scaled in here, so callers must not
            // multiply by big. Unit brings the shifted point back onto the surface of the ball,
            // which keeps the dots from floating off or sinking in.
            const auto dot = [&](float x, float y, float radius, const Material& m, float soft) {
                ball.Ball(at + Unit(look * r + V{x, y, 0} * big) * r, radius * big, m).Stain(soft);
            };
            const float i = .047f * face.irisBig * eyes.iris;
            dot(0, 0, i, face.irisDark, .0015f);
            // Large to small, each over the last: with i at .047 the lighter colour reaches .041
            // and leaves a dark rim.
            dot(0, -.002f, i * .88f, face.iris, .005f);
            dot(0, -i * .42f, i * .52f, face.irisLight, .014f);
            dot(0, 0, i * .50f, face.pupil, .002f);
            ball.Egg(at + V{0, up + .012f * big, -r}, {wide * 1.3f, .016f * big, .05f}, face.shade)
                .Stain(.016f * big);  // the shadow of the lid
            dot(-.0155f, .0165f, .0125f, face.spark, .0008f);
            dot(.0165f, -.0165f, .0060f, face.spark, .0008f);
            for (int n = 0; n < face.lashes; ++n) {
                const float a = .42f + n * .32f;
                const V root = at + V{d * (std::cos(a) * wide * 1.04f + .004f), std::sin(a) * up * 1.06f + .006f,
                                      -.046f - n * .008f},
                        tip = root + V{d * (.020f - n * .003f), .011f + n * .002f, -.008f};
                brows.Bow(root, root * .5f + tip * .5f + V{d * .001f, -.0025f, -.002f}, tip, {.0045f, .0030f, .0006f},
                          face.lash);
            }
        } else {
            const bool asleep = eyes.lids == Lids::Asleep;
            // Sleeping lids sag, with the ends at -.010 and the middle at -.034; the other closed
            // lids arch, from -.022 up to .013. There is no hole and no ball in either case.
            const float y = asleep ? -.010f : -.022f, bow = asleep ? -.024f : .035f;
            head.Bow(at + V{-wide, y, 0}, at + V{0, y + bow, 0}, at + V{wide, y, 0}, {.002f, .0078f, .002f}, face.lash)
                .Line();
        }
        if (face.browThick > 0) {
            // A positive t lifts the inner end and lowers the outer by as much: a t of .01 puts
            // them at .022 and -.008 from y.
            const float x = face.eye.x, y = face.eye.y + face.browHigh + eyes.brow, t = eyes.browTilt + face.browLift,
                        w = face.browWide, thick = face.browThick;
            const V out{0, 0, thick * -.3f};
            brows.Bow(bare.Front(d * (x - w * .85f), y + .012f + t) + out,
                      bare.Front(d * (x + .008f), y + .021f + t * .4f) + out,
                      bare.Front(d * (x + w), y + .002f - t) + out, {thick * .75f, thick * 1.2f, thick * .35f},
                      face.brow);
        }
    }
    part.pieces.push_back(brows);
}
inline void SculptMouth(Part& part, Piece& head, const Face& face, const Mouth& m) {
    if (m.wide <= 0) return;
    // Teeth, tongue and closed lips take their depth from the face before the cut; asked
    // afterwards, Front could land in the hollow.
    const Piece bare = head;
    const V at{0, face.mouthY, -.20f};
    const float w = m.wide * face.mouthWide;
    if (m.down > 0) {
        head.Leaf(at, {w * 1.09f, m.up + .006f, .1f}, {m.down + .007f, m.lift, m.sharp}, face.lip).Stain(.004f);
        head.Leaf(at, {w, m.up, .1f}, {m.down, m.lift, m.sharp}, face.inside).Cut(.008f);
        Piece& in = part.New();
        if (m.teeth)
            in.Egg(bare.Front(0, at.y + m.up) + V{0, m.lift * .2f - .002f, .045f}, {w * .82f, .015f, .034f},
                   face.teeth);
        in.Egg(bare.Front(0, at.y - m.down) + V{0, -.004f, .056f}, {w * .60f, m.down * .42f, .036f}, face.tongue);
    } else {
        // The middle moves the other way by .15 of the lift: a lift of .01 puts the corners at .01
        // and the middle at -.0015, and a negative one makes a frown.
        const V left = bare.Front(-w, at.y + m.lift), mid = bare.Front(0, at.y - m.lift * .15f),
                right = bare.Front(w, at.y + m.lift);
        head.Bow(left, mid, right, {.0010f, .0035f, .0010f}, face.lip).Cut(.007f);
        head.Bow({left.x, left.y, 0}, {0, mid.y, 0}, {right.x, right.y, 0}, {.0022f, .0044f, .0022f}, face.lip)
            .Line(.0015f);
    }
    if (m.lift > 0)
        for (int d = -1; d <= 1; d += 2)
            head.Ball(at + V{d * (w + .003f), m.lift + .001f, 0}, .0035f, face.lip).Line(.0035f);  // dimples
}
// Skull, cheeks, ears, nose and all that moves on them. Hair, glasses and the like come on top.
inline void SculptHead(const Figure& f, Part& part, const Face& face, const Mood& mood) {
    // Built outside the part's list and added last, because the eyes and the mouth put pieces of
    // their own into the part while they still cut this one.
    Piece head(part.origin);
    head.Egg({0, .05f, .02f}, face.skull, face.skin);
    head.Egg({0, face.jawY, -.030f}, face.jaw, face.skin, .10f);
    head.Egg({0, face.chinY, -.085f}, face.chin, face.skin, .08f);
    for (int d = -1; d <= 1; d += 2) {
        head.Egg({d * (face.skull.x + .004f), -.035f, .03f}, V{.032f, .052f, .026f} * face.ear, face.skin, .025f,
                 {0, d * .3f, d * -.2f});
        head.Ball({d * (face.skull.x + .030f), -.035f, 0}, .02f * face.ear, face.blush).Stain(.03f);
        head.Egg({d * .120f, -.105f, -.130f}, V{.062f, .052f, .055f} * face.cheek, face.skin, .06f);
        head.Ball({d * .142f, -.098f, -.17f}, .045f, face.blush).Stain(.055f);
        // Here z of a spot is its radius; the depth is -.2 for all of them.
        if (face.freckles)
            for (const V& spot : {V{.058f, -.076f, .0040f}, V{.080f, -.094f, .0046f}, V{.097f, -.079f, .0036f},
                                  V{.113f, -.099f, .0044f}, V{.134f, -.082f, .0040f}, V{.090f, -.113f, .0034f}})
                head.Ball({d * spot.x, spot.y, -.2f}, spot.z, face.freckle).Line(.0015f);
    }
    if (face.dab) {
        head.Egg({-.150f, -.082f, -.2f}, {.017f, .0065f, .01f}, *face.dab, 0, {0, 0, .5f}).Line();
        head.Egg({-.128f, -.098f, -.2f}, {.009f, .0045f, .01f}, *face.dab, 0, {0, 0, .5f}).Line();
    }
    SculptEyes(f, part, head, face, mood.eyes);
    head.Egg({0, face.noseY, -.222f}, face.nose, face.skin, .030f);
    head.Ball({0, face.noseY - .004f, -.222f - face.nose.z * .8f}, face.nose.x * .4f, face.blush).Stain(.028f);
    SculptMouth(part, head, face, mood.mouth);
    part.pieces.push_back(head);
}
// The mouth of a pet, as lines below its nose.
inline void SculptMuzzle(Piece& head, const Face& face, const Mouth& m, V at, float size,
                         const Material& line) {  // at: under the nose
    if (m.wide <= 0) return;
    const bool sad = m.lift < 0;
    const V mid = at + V{0, -.010f, 0} * size;
    // Two arcs that meet in the middle: as a rule each dips to -.0095 halfway and comes back up to
    // 0, while a sad one falls to -.018 at its outer end.
    for (int d = -1; d <= 1; d += 2)
        head.Bow(mid, mid + V{d * .021f, sad ? .001f : -.0095f, 0} * size,
                 mid + V{d * .042f, sad ? -.018f : 0, 0} * size, V{.0026f, .0032f, .0018f} * size, line)
            .Line();
    head.Bow(at, (at + mid) * .5f, mid, V{.0026f, .0026f, .0026f} * size, line).Line();
    if (m.down <= 0) return;
    // Painted, since so small a muzzle has no room for a hollow.
    const bool round = !m.teeth;
    // The round mouth has one size whatever the mood says. The other is capped, so that a wide
    // grin stays on the muzzle: a wide of .06 would give .037 and is held at .030.
    const float w = (round ? .016f : std::min(m.wide * .62f, .030f)) * size,
                down = round ? .017f * size : std::min(m.down * .80f, .042f) * size, up = round ? .013f * size : .001f,
                sharp = round ? 1 : 1.15f, lift = round ? 0 : .004f;
    const V o = at + V{0, (round ? -.031f : -.021f) * size, 0};
    head.Leaf(o, {w + .003f, up + .002f, .12f}, {down + .003f, lift, sharp}, line).Stain();
    head.Leaf(o, {w, up, .12f}, {down, lift, sharp}, face.inside).Stain();
    if (!round) head.Egg(o + V{0, -down * .80f, 0}, {w * .62f, down * .36f, .12f}, face.tongue).Stain(.0015f);
}
// A point near the surface of a head: how far round (0 in front, 90 at the right ear) and how high, in degrees.
inline V Round(float round, float high, float r) {
    // Degrees to radians. Round(90, 0, .25f) comes out at {.25, .045, .025}, straight out from the
    // ear; negative angles go to the left and 180 to the back.
    round *= .01745f;
    high *= .01745f;
    return V{0, .045f, .025f} +
           V{std::sin(round) * std::cos(high), std::sin(high), -std::cos(round) * std::cos(high)} * r;
}

// ---- Limbs ----

inline void SculptHand(Piece& m, V hip, V wrist, float size, int d, const Material& skin,
                       V turn) {  // hangs, its back to the viewer
    // All measures are in units of size, from the wrist down: the longest fingers are drawn to
    // -1.19, which is .125 below the wrist for a hand of .105.
    m.Egg(wrist + V{0, -.42f, 0} * size, V{.25f, .44f, .36f} * size, skin);
    m.Ball(wrist + V{0, -.04f, 0} * size, .27f * size, skin, .14f * size);
    const float length[] = {.82f, .95f, .95f, .78f};
    for (int i = 0; i < 4; ++i) {
        const float z = -.27f + i * .18f;
        const V root{0, -.60f, z}, tip{d * -.06f, -.60f - length[i] * .62f, z * 1.05f};
        m.Bow(wrist + root * size, wrist + ((root + tip) * .5f + V{d * .04f, 0, 0}) * size, wrist + tip * size,
              V{.12f, .125f, .10f} * size, skin, .03f * size);
    }
    m.Bow(wrist + V{0, -.25f, -.22f} * size, wrist + V{d * -.03f, -.45f, -.44f} * size,
          wrist + V{d * -.08f, -.70f, -.50f} * size, V{.14f, .14f, .11f} * size, skin, .10f * size);
    // Last, so that the whole hand turns about the wrist. The shapes are given from the hip but
    // Turn takes its pivot from the origin of the figure, hence hip + wrist.
    m.Turn(hip + wrist, turn);
}
// Both halves of the arm and the hems on the body work out their joints from this, so they only
// meet when given the same Arms. By default the right elbow lies at {.253, .180, -.035} from the
// hip and the wrist at {.263, .030, -.080}.
struct Arms {
    V shoulder{.165f, .345f, -.015f};  // from the hip
    float out = .088f, upper = .165f, fore = .150f, thick = .060f, hand = .105f;
    Material skin, sleeve, cuff;
    bool rolled = false;  // the sleeves end at the elbows
    V Shoulder(int d) const { return {d * shoulder.x, shoulder.y, shoulder.z}; }
    V Elbow(int d) const { return Shoulder(d) + V{d * out, -upper, -.020f}; }
    V Wrist(int d) const { return Elbow(d) + V{d * .010f, -fore, -.045f}; }
    // These names tie each part to its parent, and Cheering looks them up to raise the arms.
    static std::string Name(const std::string& part, int d) { return part + (d < 0 ? "_left" : "_right"); }
};
// The upper arms hang behind the body, whose shoulders cover their ends; forearms and hands lie over everything, so
// that a hand can go to the heart or the cheek. That is why they are made at different times.
inline void SculptUpperArms(Figure& f, const Arms& a) {
    for (int d = -1; d <= 1; d += 2) {
        const V shoulder = a.Shoulder(d), elbow = a.Elbow(d);
        // The parent is given by name and may come later: You adds the body after these.
        Part& p = f.Add(a.Name("upper_arm", d), "body", f.hip, shoulder);
        p.New().Bow(shoulder, (shoulder + elbow) * .5f, elbow, V{1.08f, 1.03f, .9f} * a.thick, a.sleeve);
    }
}
inline void HemShoulders(Part& body, const Arms& a) {
    for (int d = -1; d <= 1; d += 2)
        body.hems.push_back({a.Shoulder(d) + V{d * a.thick * .95f, 0, 0},
                             {static_cast<float>(d), 0, 0},
                             a.thick * .95f,
                             a.thick * 1.5f});
}
inline void SculptForearms(Figure& f, const Arms& a) {
    for (int d = -1; d <= 1; d += 2) {
        const V elbow = a.Elbow(d), wrist = a.Wrist(d), along = Unit(wrist - elbow);
        const float thick = a.thick;
        Part& hand = f.Add(a.Name("hand", d), a.Name("forearm", d), f.hip, wrist);
        SculptHand(hand.New(), f.hip, wrist, a.hand, d, a.skin, {.15f, d * .75f, d * .06f});
        Part& fore = f.Add(a.Name("forearm", d), a.Name("upper_arm", d), f.hip, elbow);
        if (a.rolled) {
            const V from = elbow + along * (thick * .7f);
            fore.New().Bow(from, (from + wrist) * .5f, wrist, V{.78f, .84f, .56f} * thick, a.skin);
            fore.New().Disc(elbow + along * (thick * .1f), thick * 1.04f, thick * .40f, a.cuff, 0, {.1f, 0, d * .25f});
            fore.hems.push_back({wrist + along * (thick * .5f), along, thick * .9f});
        } else {
            const V end = wrist - along * (thick * .9f);
            fore.New().Bow(elbow, (elbow + end) * .5f, end, V{.90f, .88f, .78f} * thick, a.sleeve);
            fore.New().Disc(wrist - along * .016f, thick * .82f, .018f, a.cuff, 0, {.28f, 0, d * .07f});
            fore.hems.push_back({elbow - along * (thick * .85f), along * -1, thick * .85f});
        }
    }
}
inline void SculptShoes(Piece& m, float x, float size, const Material& leather, const Material& sole) {
    for (int d = -1; d <= 1; d += 2) {
        m.Egg({d * x, .045f, -.03f}, V{.058f, .050f, .092f} * size, leather, 0, {0, d * -.25f, 0});
        m.Egg({d * x, .07f, .02f}, V{.046f, .05f, .05f} * size, leather, .03f);
    }
    // Flattens the leather from below. The soles come after it, or they would be cut away with it.
    m.Box({0, -.1f, 0}, {.4f, .112f, .4f}, .005f, sole).Cut(.006f);
    for (int d = -1; d <= 1; d += 2)
        m.Egg({d * x, .014f, -.032f}, V{.062f, .016f, .098f} * size, sole, 0, {0, d * -.25f, 0});
}
// For a picture that nothing moves in: its only part is "all".
inline Figure InOnePiece(Figure f) {
    Figure whole{f.faces, f.height, f.head, f.hip};
    Part& all = whole.Add("all", "", f.hip, {});
    // Only the pieces come along, in the order of the parts; names, pivots, parents and hems are
    // dropped, so anything that needs a joint has to be done before.
    for (Part& part : f.parts)
        for (Piece& piece : part.pieces) all.pieces.push_back(std::move(piece));
    return whole;
}

}  // namespace people
