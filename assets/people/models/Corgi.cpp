/*
 * Builds a sitting corgi out of named parts: tail, body, paws, collar, ears and head. White
 * markings are mostly stains laid over coat-coloured shapes, while the ruff and paws are white
 * shapes. The mood works in three places on the head: SculptEyes, SculptMuzzle and the two light
 * spots that stand in for eyebrows.
 */
#include "people/models/Sculpt.h"

using namespace people;

// The zero fourth value in f leaves the body without an offset, so body, paws and collar are
// measured from the ground. Loops over d = -1 and 1 mirror the left and right sides by multiplying
// x and the sideways lean by d.
static Figure Corgi(const Mood& mood) {
    Figure f{-1, .82f, {0, .505f, -.03f}, {}};
    Face face({0, 0, 0x7A4A2A, 0x3A2016, 0xC08450, 0x3E241C, 0});
    const Material coat = face.skin = Plush(0xE8944C);
    const Material snow = Plush(0xF0E4DA);
    const Material pink = Plush(0xF0A596);
    const Material nose = Gloss(0x3A2628, .4f, 40);
    const Material line = Cloth(0x5A3428);
    const Material collar = Gloss(0x4FA3DC, .15f, 20);
    const Material brass = Gloss(0xE9B04C, .5f, 40);
    {
        Part& p = f.Add("tail", "body", {}, {.08f, .10f, .12f});
        Piece& m = p.New();
        m.Bow({.08f, .09f, .12f}, {.17f, .13f, .13f}, {.215f, .205f, .12f}, {.040f, .044f, .036f}, coat);
        m.Ball({.230f, .225f, .12f}, .050f, snow).Stain(.005f);
    }
    {
        Part& p = f.Add("body", "", {}, {});
        Piece& b = p.New();
        b.Egg({0, .15f, .05f}, {.148f, .150f, .150f}, coat);
        b.Egg({0, .275f, -.005f}, {.108f, .120f, .100f}, coat, .07f);
        for (int d = -1; d <= 1; d += 2) {
            b.Egg({d * .118f, .080f, .01f}, {.064f, .078f, .095f}, coat, .03f);
            b.Egg({d * .135f, .026f, -.075f}, {.046f, .028f, .062f}, snow, .01f);
        }
        // The cut flattens the underside at y = 0 and comes after the eggs it trims. The paws are
        // separate parts, so they need a cut of their own.
        b.Box({0, -.1f, 0}, {.4f, .1f, .4f}, .005f, coat).Cut(.006f);
        b.Egg({0, .225f, -.13f}, {.088f, .150f, .09f}, snow).Stain(.008f);
        // Seven strands run from x = -.066 to .066. Their lower ends rise with the distance from
        // the middle, from .170 at the centre to about .216 at the sides, so the ruff comes to a
        // point.
        for (int i = -3; i <= 3; ++i) {
            const float x = i * .022f;
            b.Bow({x, .325f, -.060f}, {x * 1.12f, .255f, -.112f}, {x * 1.05f, .170f + std::fabs(x) * .7f, -.108f},
                  {.016f, .026f, .010f}, snow, .012f)
                .Hair();
        }  // a ruff
    }
    for (int d = -1; d <= 1; d += 2) {
        const V top{d * .054f, .19f, -.085f};
        Part& p = f.Add(d < 0 ? "paw_left" : "paw_right", "body", {}, top);
        p.hems.push_back({top + V{0, .038f, 0}, {0, 1, 0}, .038f});
        Piece& m = p.New();
        m.Bow(top, {d * .056f, .11f, -.110f}, {d * .056f, .045f, -.118f}, {.038f, .040f, .034f}, snow);
        m.Egg({d * .056f, .028f, -.135f}, {.041f, .029f, .047f}, snow, .012f);
        for (int i = -1; i <= 1; i += 2)
            m.Box({d * .056f + i * .013f, .02f, -.180f}, {.0014f, .013f, .02f}, .001f, line).Stain();
        m.Box({0, -.1f, 0}, {.4f, .1f, .4f}, .005f, coat).Cut(.005f);
    }
    {
        Part& p = f.Add("collar", "body", {}, {0, .365f, 0});
        p.behind = {"body"};
        p.New().Ring({0, .362f, -.015f}, .100f, .016f, collar, 0, {-.15f, 0, 0});
        // A turn of 1.45 is a little short of a quarter turn, so the tag leans slightly instead of
        // standing straight up.
        p.New().Disc({0, .326f, -.128f}, .024f, .006f, brass, 0, {1.45f, 0, 0});
    }
    for (int d = -1; d <= 1; d += 2) {
        const V root{d * .112f, .100f, .05f}, lean{0, 0, d * -.32f};
        Part& p = f.Add(d < 0 ? "ear_left" : "ear_right", "head", f.head, root);
        Piece& m = p.New();
        m.Egg(root + V{d * .020f, .055f, 0}, {.068f, .100f, .036f}, coat, 0, lean);
        m.Cone(root + V{d * .030f, .090f, 0}, {.056f, .072f, .022f}, .020f, coat, .03f, lean, .45f);
        m.Egg(root + V{d * .022f, .065f, -.044f}, {.040f, .080f, .030f}, pink, 0, lean).Cut(.014f);
    }
    {
        Part& p = f.Add("head", "body", f.head, {0, -.12f, .02f});
        Piece head(p.origin);
        head.Egg({0, .025f, .01f}, {.178f, .150f, .155f}, coat);
        for (int d = -1; d <= 1; d += 2) head.Egg({d * .090f, -.050f, -.02f}, {.092f, .080f, .100f}, coat, .05f);
        head.Egg({0, -.062f, -.130f}, {.066f, .052f, .085f}, coat, .045f);
        face.eye = {.080f, .012f, -.098f};
        face.eyeBig = .84f;
        face.irisBig = 1.08f;
        face.lashes = 0;
        face.liner = .45f;
        // The usual brows get no thickness here; the snow spots below take over their work.
        face.browThick = 0;
        SculptEyes(f, p, head, face, mood.eyes);
        head.Egg({0, .07f, -.16f}, {.020f, .11f, .10f}, snow).Stain(.007f);
        head.Egg({0, -.072f, -.17f}, {.074f, .060f, .13f}, snow).Stain(.008f);
        for (int d = -1; d <= 1; d += 2) {
            head.Egg({d * .125f, -.100f, -.05f}, {.075f, .045f, .11f}, snow, 0, {0, 0, d * .4f}).Stain(.008f);
            // The spots follow the mood as brows would. A brow value of .01 lifts them from .088
            // to .094, and a browTilt of .01 turns the lean from .3 to .46; d mirrors it.
            head.Egg({d * .072f, .088f + mood.eyes.brow * .6f, -.12f}, {.020f, .010f, .05f}, snow, 0,
                     {0, 0, d * (-.3f - mood.eyes.browTilt * 16)})
                .Stain(.005f);
        }
        head.Egg({0, -.112f, -.135f}, {.042f, .032f, .052f}, snow, .016f);
        SculptMuzzle(head, face, mood.mouth, {0, -.055f, -.2f}, 1.15f, line);
        p.New().Egg({0, -.036f, -.212f}, {.027f, .019f, .017f}, nose);
        // The part receives a copy, so finish the eyes, markings and muzzle before this line.
        p.pieces.push_back(head);
    }
    return f;
}
static const Model model("corgi", Corgi);
