/*
 * Builds a sitting cat in one of two colourings from a single routine. Cat picks its materials by
 * the silver flag, then adds tail, body, paws, collar, ears and head as named parts; the shapes
 * are the same for both coats. The head is shaped in a local piece that passes through SculptEyes
 * and SculptMuzzle, which carry the mood, and is put into its part at the end. Ginger and Silver
 * fix the flag, so that each can be listed as a Model taking only a mood.
 */
#include "people/models/Sculpt.h"

using namespace people;

// The cat of the lane sits and looks at you; it comes in ginger and in silver.
static Figure Cat(const Mood& mood, bool silver) {
    Figure f{-1, .76f, {0, .485f, -.02f}, {}};
    Face face(silver ? Tints{0, 0, 0x5AA6D8, 0x23507E, 0xB8E4F6, 0x4A4658, 0}
                     : Tints{0, 0, 0x7DB84A, 0x38602A, 0xD2EC8C, 0x6A3620, 0});
    // The fur also becomes the face's skin, and this has to happen before the face goes to
    // SculptEyes and SculptMuzzle.
    const Material fur = face.skin = Plush(silver ? 0xACB0C6 : 0xEE964C);
    const Material stripe = Plush(silver ? 0x8389A4 : 0xD06A2E);
    const Material cream = Plush(silver ? 0xE4E7F2 : 0xF6DEC4);
    const Material pink = Plush(0xF2918C);
    const Material nose = Gloss(0xE8707A, .3f, 40);
    const Material line = Cloth(silver ? 0x5A5266 : 0x8A4630);
    const Material collar = Gloss(silver ? 0x4FA3DC : 0xF0604E, .15f, 20);
    const Material brass = Gloss(0xE9B04C, .5f, 40);
    const Material whisker = Cloth(0xFFF8F0);
    {
        // The parent is given by name, and here it is named before the body has been added. The
        // ears do the same with the head.
        Part& p = f.Add("tail", "body", {}, {.09f, .07f, .09f});
        Piece& m = p.New();
        m.Bow({.07f, .06f, .10f}, {.222f, .068f, .0875f}, {.275f, .18f, .07f}, {.036f, .040f, .038f}, fur);
        // This bow starts at the point where the one before ends, with the same thickness of .038,
        // so the tail bends without a step. Move both points together.
        m.Bow({.275f, .18f, .07f}, {.260f, .259f, .07f}, {.215f, .315f, .07f}, {.038f, .040f, .030f}, fur, .01f);
        m.Ball({.222f, .325f, .07f}, .058f, cream).Stain(.004f);
        for (float y : {.10f, .155f, .21f})
            m.Box({.27f, y, .07f}, {.08f, .010f, .08f}, .005f, stripe, 0, {0, 0, .12f}).Stain(.003f);
    }
    {
        Part& p = f.Add("body", "", {}, {});
        Piece& b = p.New();
        b.Egg({0, .15f, .04f}, {.132f, .150f, .135f}, fur);
        b.Egg({0, .27f, -.01f}, {.090f, .11f, .090f}, fur, .06f);
        for (int d = -1; d <= 1; d += 2) {
            b.Egg({d * .105f, .085f, 0}, {.060f, .080f, .090f}, fur, .03f);
            b.Egg({d * .118f, .026f, -.075f}, {.044f, .028f, .060f}, cream, .01f);
            for (int i = 0; i < 3; ++i)
                b.Egg({d * .155f, .10f + i * .052f, -.02f}, {.060f, .009f, .10f}, stripe, 0, {0, 0, d * .35f})
                    .Stain(.003f);
        }
        // The box reaches from -.2 up to 0, so cutting it away gives a flat seat on the ground.
        // The feet need it: their eggs reach down to .026 - .028 = -.002.
        b.Box({0, -.1f, 0}, {.4f, .1f, .4f}, .005f, fur).Cut(.006f);
        b.Egg({0, .235f, -.12f}, {.058f, .105f, .08f}, cream).Stain(.012f);
    }
    for (int d = -1; d <= 1; d += 2) {
        const V top{d * .046f, .20f, -.085f};
        Part& p = f.Add(d < 0 ? "paw_left" : "paw_right", "body", {}, top);
        // The hem sits above the top of the leg by .034, the leg's own thickness there, and has
        // that same radius.
        p.hems.push_back({top + V{0, .034f, 0}, {0, 1, 0}, .034f});
        Piece& m = p.New();
        m.Bow(top, {d * .048f, .11f, -.110f}, {d * .048f, .045f, -.118f}, {.034f, .036f, .030f}, fur);
        m.Egg({d * .048f, .028f, -.135f}, {.037f, .028f, .045f}, cream, .012f);
        for (int i = -1; i <= 1; i += 2)
            m.Box({d * .048f + i * .012f, .02f, -.175f}, {.0014f, .013f, .02f}, .001f, line).Stain();
        m.Box({0, -.1f, 0}, {.4f, .1f, .4f}, .005f, fur).Cut(.005f);
    }
    {
        Part& p = f.Add("collar", "body", {}, {0, .345f, 0});
        p.behind = {"body"};
        p.New().Ring({0, .345f, -.015f}, .092f, .015f, collar, 0, {-.12f, 0, 0});
        Piece& b = p.New();
        b.Ball({0, .318f, -.118f}, .024f, brass);
        // The slit and the dot are stains on the bell, not shapes of their own. They lie at z -.14
        // because the front of the ball is at -.118 - .024 = -.142.
        b.Box({0, .310f, -.14f}, {.012f, .002f, .02f}, .001f, line).Stain();
        b.Ball({0, .303f, -.14f}, .004f, line).Stain();
    }
    for (int d = -1; d <= 1; d += 2) {
        const V root{d * .118f, .105f, .05f}, lean{0, 0, d * -.34f};
        Part& p = f.Add(d < 0 ? "ear_left" : "ear_right", "head", f.head, root);
        Piece& m = p.New();
        m.Cone(root + V{d * .024f, .050f, 0}, {.078f, .085f, .014f}, .014f, fur, 0, lean, .42f);
        // Pink is used for a cut, so it colours the hollow of the ear and adds no bulk in front of
        // it.
        m.Egg(root + V{d * .020f, .045f, -.046f}, {.036f, .062f, .032f}, pink, 0, lean).Cut(.012f);
    }
    {
        Part& p = f.Add("head", "body", f.head, {0, -.12f, .02f});
        // The head is kept outside the part while it grows, because the eyes, markings and muzzle
        // all work on this same piece.
        Piece head(p.origin);
        head.Egg({0, .02f, .01f}, {.188f, .152f, .160f}, fur);
        for (int d = -1; d <= 1; d += 2) head.Egg({d * .095f, -.050f, -.03f}, {.098f, .076f, .100f}, fur, .05f);
        face.eye = {.080f, .006f, -.098f};
        face.eyeBig = .90f;
        face.irisBig = 1.06f;
        face.lashes = 0;
        face.liner = .45f;
        face.browThick = 0;
        SculptEyes(f, p, head, face, mood.eyes);
        for (int d = -1; d <= 1; d += 2) {
            head.Egg({d * .032f, -.062f, -.135f}, {.042f, .032f, .034f}, cream, .012f);
            for (int i = 0; i < 2; ++i)
                head.Egg({d * .185f, -.030f - i * .030f, -.03f}, {.042f, .0075f, .10f}, stripe, 0,
                         {0, 0, d * (.15f - i * .35f)})
                    .Stain(.003f);
        }
        head.Egg({0, -.070f, -.16f}, {.072f, .044f, .06f}, cream).Stain(.010f);
        head.Egg({0, -.098f, -.115f}, {.036f, .030f, .038f}, cream, .016f);
        // Here i also takes 0, giving three stripes on the forehead. The outer two sit .008 lower
        // than the middle one and lean by .25 to opposite sides.
        for (int i = -1; i <= 1; ++i)
            head.Egg({i * .036f, .118f - std::abs(i) * .008f, -.11f}, {.0095f, .036f, .08f}, stripe, 0,
                     {0, 0, i * .25f})
                .Stain(.003f);
        SculptMuzzle(head, face, mood.mouth, {0, -.050f, -.1f}, 1, line);
        Piece& n = p.New();
        n.Egg({0, -.040f, -.166f}, {.017f, .011f, .011f}, nose);
        n.Egg({0, -.046f, -.165f}, {.009f, .010f, .010f}, nose, .008f);
        Piece& w = p.New();
        w.throwsShadow = false;
        for (int d = -1; d <= 1; d += 2)
            for (int i = 0; i < 3; ++i)
                w.Bow({d * .062f, -.058f - i * .011f, -.155f}, {d * .12f, -.052f - i * .018f, -.178f},
                      {d * .180f, -.050f - i * .028f, -.17f}, {.0018f, .0016f, .0007f}, whisker);
        // push_back stores a copy, so whatever is done to the local head after this line would not
        // show.
        p.pieces.push_back(head);
    }
    return f;
}

static Figure Ginger(const Mood& mood) { return Cat(mood, false); }
static Figure Silver(const Mood& mood) { return Cat(mood, true); }
static const Model models[] = {{"ginger_cat", Ginger}, {"silver_cat", Silver}};
