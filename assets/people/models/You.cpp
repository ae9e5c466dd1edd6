/*
 * Builds the player's figure for a mood and offers it three times: jointed, glad in one part, and
 * glad with both arms up. You adds its parts from back to front, with the forearms last, and both
 * halves of the arms share one Arms so that the elbows meet. Positions count from the origin of
 * the part, which is the hip, the head or, for the legs, the ground. The glad and the cheering
 * figure ignore the mood handed to them. Cheering has to turn the joints before InOnePiece, which
 * throws their names away.
 */
#include "people/models/Sculpt.h"

using namespace people;

// The player's own figure: dungarees, a brush in the pocket, a scarf against the paint.
static Figure You(const Mood& mood) {
    Figure f{1, 1.46f, {0, 1.05f, 0}, {0, .33f, 0}};
    Face face({0xF0B69C, 0xEC7F78, 0x9A6236, 0x4E2A1A, 0xE0A86A, 0x3E221C, 0x7A4228});
    const Material hair = Silk(0x9C5632, 0x7A3C24);
    const Material wool = Cloth(0xFF8E78, 0xF27565, .5f, .022f);
    const Material rib = Cloth(0xFFAB98, 0, 0, .010f);
    const Material denim = Cloth(0x6C97E0, 0x4F78C4, .6f);
    const Material seam = Cloth(0xF7D58C);
    const Material brass = Gloss(0xE9B04C, .5f, 40);
    const Material scarf = Cloth(0xF7AE3A);
    const Material dots = Cloth(0xFFE6BE);
    const Material shoe = Cloth(0xF6EAE0);
    const Material sole = Cloth(0xF2A08C);
    const Material wood = Gloss(0xD99A5B, .15f, 30);
    const Material paint = Gloss(0x57C2B4, .2f, 30);
    {
        Part& p = f.Add("hair_back", "head", f.head, {0, -.19f, 0});
        Piece& m = p.New();
        m.Egg({0, -.02f, .09f}, {.235f, .245f, .17f}, hair);
        // Nine locks around the back. Their steps of 24, 25 and 23 degrees spread them to 80 and
        // 280 at the middle, then draw the tips in to 88 and 272.
        for (int i = -4; i <= 4; ++i)
            m.Bow(Round(180 + i * 24, 30, .24f), Round(180 + i * 25, -20, .262f), Round(180 + i * 23, -56, .258f),
                  {.04f, .052f, .035f}, hair, .014f)
                .Hair();
    }
    // Both legs and body have the hips, and meet there.
    const auto hips = [&](Piece& m, V hip) {
        // The legs count from the ground and pass f.hip, the body counts from the hip and passes
        // {}: both put this egg at a height of .45, so the two shapes coincide.
        m.Egg(hip + V{0, .12f, .005f}, {.133f, .135f, .120f}, denim);
        m.Egg(hip + V{0, .005f, .005f}, {.146f, .095f, .122f}, denim, .07f);
    };
    // Designated fields have to keep the order of the struct; hand and rolled stay at their
    // defaults. SculptForearms at the end takes the same arms.
    const Arms arms{.shoulder = {.140f, .355f, -.012f},
                    .out = .078f,
                    .upper = .17f,
                    .fore = .155f,
                    .thick = .051f,
                    .skin = face.skin,
                    .sleeve = wool,
                    .cuff = rib};
    SculptUpperArms(f, arms);
    {
        Part& p = f.Add("legs", "", {}, {0, .3f, 0});
        Piece& l = p.New();
        Piece& cuffs = p.New();
        hips(l, f.hip);
        for (int d = -1; d <= 1; d += 2) {
            l.Bow({d * .070f, .31f, 0}, {d * .079f, .21f, 0}, {d * .085f, .115f, 0}, {.080f, .073f, .064f}, denim,
                  .03f);
            cuffs.Ring({d * .085f, .105f, 0}, .046f, .024f, denim);
        }
        SculptShoes(p.New(), .088f, 1, shoe, sole);
    }
    {
        Part& p = f.Add("body", "", f.hip, {});
        HemShoulders(p, arms);
        p.hems.push_back({{0, -.060f, 0}, {0, -1, 0}, .06f});
        p.New().Bow({0, .33f, .01f}, {0, .43f, .01f}, {0, .55f, 0}, {.06f, .046f, .052f}, face.skin);
        Piece& in = p.New();
        in.Egg({0, .295f, .005f}, {.136f, .155f, .112f}, wool);
        in.Egg({0, .13f, 0}, {.122f, .16f, .108f}, wool, .08f);
        for (int d = -1; d <= 1; d += 2) in.Ball({d * .132f, .355f, 0}, .056f, wool, .05f);
        p.New().Ring({0, .440f, 0}, .058f, .022f, rib, 0, {-.2f, 0, 0});
        Piece& bib = p.New();
        hips(bib, {});
        bib.Box({0, .215f, -.088f}, {.085f, .110f, .05f}, .02f, denim, .025f, {-.12f, 0, 0});
        Piece& pocket = p.New();
        pocket.Box({0, .225f, -.146f}, {.050f, .042f, .014f}, .010f, denim, 0, {-.12f, 0, 0});
        pocket.Box({0, .255f, -.15f}, {.05f, .0022f, .02f}, .001f, seam).Stain();
        Piece& brush = p.New();
        brush.Bow({.020f, .23f, -.138f}, {.026f, .28f, -.145f}, {.032f, .325f, -.150f}, {.007f, .008f, .007f}, wood);
        brush.Box({.034f, .335f, -.155f}, {.013f, .012f, .008f}, .003f, brass, 0, {0, 0, -.15f});
        brush.Egg({.037f, .358f, -.155f}, {.014f, .022f, .009f}, paint, .004f, {0, 0, -.15f});
        Piece& straps = p.New();
        for (int d = -1; d <= 1; d += 2) {
            straps.Bow({d * .066f, .315f, -.128f}, {d * .088f, .412f, -.055f}, {d * .08f, .35f, .11f},
                       {.017f, .017f, .017f}, denim);
            straps.Disc({d * .066f, .304f, -.152f}, .014f, .005f, brass, 0, {1.45f, 0, 0});
        }
    }
    {
        Part& p = f.Add("head", "body", f.head, {0, -.19f, 0});
        face.jaw = {.180f, .148f, .168f};
        face.jawY = -.080f;
        face.chin = {.055f, .045f, .055f};
        face.chinY = -.195f;
        face.nose = {.024f, .021f, .026f};
        face.cheek = .95f;
        face.eyeBig = 1.08f;
        face.eye.x = .100f;
        // The paint of the brush again. Only its address is kept, which holds because paint is a
        // local of You and lives past SculptHead.
        face.dab = &paint;
        face.browThick = .0095f;
        face.browHigh = .094f;
        SculptHead(f, p, face, mood);
    }
    {
        Part& p = f.Add("hair_front", "head", f.head, {0, -.19f, 0});
        p.behind = {"head"};
        Piece& m = p.New();
        m.Egg({0, .105f, .080f}, {.240f, .207f, .225f}, hair);
        // All these locks start at -26 degrees, the parting, one above the other from 44 to 80,
        // and fan out to end between 66 and 92 beside the right ear.
        for (int i = 0; i < 7; ++i) {
            const float t = i / 6.f;
            m.Bow(Round(-26, 44 + t * 36, .236f), Round(20 + t * 22, 32 + t * 28, .256f),
                  Round(66 + t * 26, 6 - t * 2, .250f), {.022f, .037f, .022f}, hair, .007f)
                .Hair();
        }
        // The other side of the parting: the same start at -26, ending between -76 and -98.
        for (int i = 0; i < 6; ++i) {
            const float t = i / 5.f;
            m.Bow(Round(-26, 44 + t * 38, .236f), Round(-48 - t * 14, 30 + t * 26, .250f),
                  Round(-76 - t * 22, 4 - t * 4, .250f), {.022f, .035f, .022f}, hair, .007f)
                .Hair();
        }
        for (int d = -1; d <= 1; d += 2)
            for (int i = 0; i < 3; ++i)
                m.Bow(Round(d * (72 + i * 15), 12, .246f), Round(d * (76 + i * 17), -20, .264f),
                      Round(d * (56 + i * 20), -50 + i * 2, .258f), {.028f, .042f, .014f}, hair, .010f)
                    .Hair();
        // The scarf leans forward, so that one sees its dots, and ends under the hair at the ears.
        Piece& b = p.New();
        const V c{0, .075f, .055f};
        const float lean = -.34f, r = .290f;
        // The direction that Turn will give to the top of the scarf: about {0, .94, -.33},
        // forwards. The knot is added after the turn and has to be placed along it by hand, so
        // both must use the same lean.
        const V up{0, std::cos(lean), std::sin(lean)};
        b.Egg(c, {.302f, r, .302f}, scarf);
        for (int d = -1; d <= 1; d += 2) b.Box(c + V{0, 0, d * .340f}, {.5f, .6f, .3f}, .02f, scarf).Cut(.015f);
        b.Box(c + V{0, -.34f, 0}, {.5f, .3f, .5f}, .02f, scarf).Cut(.015f);
        // Eleven dots from -1.45 to 1.45 radians about the top, odd ones behind the middle line
        // and even ones before it, so that they zigzag.
        for (int i = -5; i <= 5; ++i) {
            const float a = i * .29f;
            b.Ball(c + V{std::sin(a) * .302f, std::cos(a) * r, i & 1 ? .018f : -.020f}, .0105f, dots).Stain();
        }
        b.Turn(f.head + c, {lean, 0, 0});
        const V knot = c + up * (r - .004f);
        b.Egg(knot + V{0, .012f, 0}, {.036f, .030f, .034f}, scarf, .012f);
        for (int d = -1; d <= 1; d += 2)
            b.Bow(knot + V{d * .02f, .01f, 0}, knot + V{d * .058f, .042f, -.008f}, knot + V{d * .098f, .052f, -.01f},
                  {.014f, .030f, .014f}, scarf, .010f);
    }
    SculptForearms(f, arms);
    return f;
}
static const Model model("you", You);

static Figure Glad(const Mood&) { return InOnePiece(You({EyesOf("glad"), MouthOf("glad")})); }
static const Model glad("you_glad", Glad);

// The same with both arms up, in one piece: for the moment when a level is won.
static Figure Cheering(const Mood&) {
    Figure f = You({EyesOf("glad"), MouthOf("glad")});
    const auto turn = [&](const std::string& side, const char* joint, float angle) {
        const Part* from = f.Find(joint + side);
        const V pivot = from->origin + from->pivot;
        // From the shoulder outwards: once the joint is reached, each later part is carried with
        // it. So "forearm_" turns forearm and hand, and "upper_arm_" turns all three.
        bool isCarried = false;
        for (const char* part : {"upper_arm_", "forearm_", "hand_"}) {
            isCarried |= std::string_view(part) == joint;
            if (!isCarried) continue;
            for (Part& p : f.parts)
                if (p.name == part + side)
                    for (Piece& piece : p.pieces) piece.Turn(pivot, {0, 0, angle});
        }
    };
    for (const float d : {-1.f, 1.f}) {
        const std::string side = d < 0 ? "left" : "right";
        // The elbow first, while it still lies at its stored pivot. After the shoulder it would
        // have moved away, and the forearm would swing about an empty point. The two angles add
        // up: 2.05 for the upper arm, 2.6 for forearm and hand.
        turn(side, "forearm_", d * .55f);
        turn(side, "upper_arm_", d * 2.05f);
    }
    return InOnePiece(std::move(f));
}

static const Model cheering("you_cheering", Cheering);
