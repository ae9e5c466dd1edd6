/*
 * Builds an old woman with a bun, cardigan, long skirt and glasses as a Figure of named parts.
 * Grandma works in layers: the blouse goes on first, the cardigan is cut open over it, and the
 * brooch is placed on the cardigan's surface. The skirt belongs to the body, while stockings and
 * shoes belong to the legs. SculptHead gets the mood and a face with only its colours set here.
 * Glad runs the same builder with a fixed mood.
 */
#include "people/models/Sculpt.h"

using namespace people;

// Grandma Rose: round all over, a bun like a bread roll, her brooch is a rose.
static Figure Grandma(const Mood& mood) {
    Figure f{1, 1.56f, {0, 1.08f, 0}, {0, .39f, 0}};
    Face face({0xF2BCA6, 0xEC7F78, 0x5B8FB9, 0x2B4A72, 0xA9D8EC, 0x5A3A34, 0xCFC6D4});
    const Material hair = Silk(0xE6DFEA, 0xBFB4CE);
    const Material wool = Cloth(0xB9A2E8, 0x9F86DE, .5f, .022f);
    const Material rib = Cloth(0xCDBBF4, 0, 0, .010f);
    const Material blouse = Cloth(0xF3DFD6, 0xEBCFC6, .5f);
    const Material skirt = Cloth(0xA5577E, 0x8A4169, .5f);
    const Material pearl = Gloss(0xFFF8EE);
    const Material gold = Gloss(0xE9B04C, .5f, 40);
    const Material rose = Cloth(0xF0685C);
    const Material leaf = Cloth(0x7DB45C);
    const Material shoe = Gloss(0x8A5646, .15f, 30);
    const Material stocking = Cloth(0xE9C3A6);
    {
        Part& p = f.Add("hair_back", "head", f.head, {0, -.19f, 0});
        Piece& bun = p.New();
        bun.Ball({0, .345f, .06f}, .100f, hair);
        // Five strands spaced a fifth of a circle apart wind up the bun. Each goes on turning by
        // 1.8 while rising from .285 to .445, which is the top of the ball, .345 + .100.
        for (int i = 0; i < 5; ++i) {
            const float a = i * 1.257f;
            bun.Bow({std::cos(a) * .10f, .285f, .06f + std::sin(a) * .10f},
                    {std::cos(a + .8f) * .108f, .372f, .06f + std::sin(a + .8f) * .108f},
                    {std::cos(a + 1.8f) * .02f, .445f, .06f + std::sin(a + 1.8f) * .02f}, {.03f, .043f, .02f}, hair,
                    .012f)
                .Hair();
        }
    }
    // Only materials are given, so the arm's measurements keep the defaults of Arms.
    const Arms arms{.skin = face.skin, .sleeve = wool, .cuff = rib};
    SculptUpperArms(f, arms);
    {
        Part& p = f.Add("legs", "", {}, {0, .2f, 0});
        Piece& l = p.New();
        for (int d = -1; d <= 1; d += 2)
            l.Bow({d * .085f, .3f, 0}, {d * .085f, .17f, 0}, {d * .085f, .05f, 0}, {.05f, .045f, .036f}, stocking);
        SculptShoes(p.New(), .088f, 1, shoe, shoe);
    }
    {
        Part& p = f.Add("body", "", f.hip, {});
        HemShoulders(p, arms);
        p.New().Bow({0, .33f, .01f}, {0, .42f, .01f}, {0, .52f, 0}, {.07f, .052f, .058f}, face.skin);
        Piece& in = p.New();
        in.Egg({0, .27f, 0}, {.150f, .17f, .130f}, blouse);
        in.Egg({0, .11f, -.01f}, {.19f, .17f, .17f}, blouse, .08f);
        Piece& buttons = p.New();
        // The buttons are placed on the blouse, not on the cardigan, because they show through its
        // opening.
        for (int i = 0; i < 3; ++i) buttons.Egg(in.Front(0, .31f - i * .075f), {.011f, .011f, .006f}, pearl);
        Piece& collar = p.New();
        collar.Ring({0, .424f, -.005f}, .070f, .025f, blouse, 0, {-.22f, 0, 0});
        for (int d = -1; d <= 1; d += 2)
            collar.Egg({d * .05f, .395f, -.095f}, {.048f, .036f, .018f}, blouse, .015f, {.5f, 0, d * .5f});
        Piece& coat = p.New();
        coat.Egg({0, .285f, .005f}, {.175f, .165f, .145f}, wool);
        coat.Egg({0, .115f, 0}, {.226f, .185f, .195f}, wool, .09f);
        for (int d = -1; d <= 1; d += 2) coat.Ball({d * .155f, .340f, 0}, .066f, wool, .05f);
        // Stain first, cut second: the rib leaf is .098 wide and the opening only .070, which
        // leaves a knitted edge along both sides. The two boxes do the same for the hem, where rib
        // remains from -.015 to .02.
        coat.Leaf({0, .17f, -.2f}, {.098f, .38f, .16f}, {.38f, 0, 1.3f}, rib).Stain(.0015f);
        coat.Leaf({0, .17f, -.2f}, {.070f, .32f, .16f}, {.32f, 0, 1.3f}, rib).Cut(.02f);
        coat.Box({0, -.08f, 0}, {.4f, .10f, .4f}, .01f, rib).Stain(.0015f);
        coat.Box({0, -.215f, 0}, {.4f, .2f, .4f}, .01f, rib).Cut(.02f);
        Piece& brooch = p.New();
        // Taken after the cardigan is shaped, so the brooch rests on wool. Front is towards
        // negative z, hence the gold centre at -.014 stands out before the petals.
        const V b = coat.Front(-.110f, .335f);
        for (int i = 0; i < 5; ++i)
            brooch.Ball(b + V{std::cos(i * 1.257f) * .016f, std::sin(i * 1.257f) * .016f, -.002f}, .015f, rose, .004f);
        brooch.Ball(b + V{0, 0, -.014f}, .011f, gold);
        brooch.Egg(b + V{.022f, -.022f, 0}, {.020f, .010f, .006f}, leaf, 0, {0, 0, -.8f});
        Piece& folds = p.New();
        folds.Cone({0, -.13f, 0}, {.225f, .17f, .185f}, .05f, skirt);
        // Sixteen folds of .3927 close the circle. They widen from .16 to .215 on the way down, so
        // the skirt flares.
        for (int i = 0; i < 16; ++i) {
            const float x = std::cos(i * .3927f), z = std::sin(i * .3927f);
            folds.Bow({x * .16f, .01f, z * .16f}, {x * .194f, -.13f, z * .194f}, {x * .215f, -.275f, z * .215f},
                      {.02f, .03f, .035f}, skirt, .02f);
        }
    }
    {
        Part& p = f.Add("head", "body", f.head, {0, -.19f, 0});
        SculptHead(f, p, face, mood);
        Piece& pearls = p.New();
        for (int d = -1; d <= 1; d += 2) pearls.Ball({d * .245f, -.095f, .02f}, .018f, pearl);
        Piece& glasses = p.New();
        glasses.throwsShadow = false;
        for (int d = -1; d <= 1; d += 2) {
            // The quarter turn stands the lens upright and d * .18 bends each one round the face.
            // The side pieces begin at .174, close to the outer rim at .100 + .078 = .178.
            glasses.Ring({d * .100f, -.040f, -.262f}, .078f, .0050f, gold, 0, {1.57f, d * .18f, 0});
            glasses.Bow({d * .174f, -.025f, -.245f}, {d * .225f, -.015f, -.16f}, {d * .24f, -.01f, 0},
                        {.0045f, .0045f, .0045f}, gold);
        }
        glasses.Bow({-.026f, -.035f, -.27f}, {0, -.025f, -.273f}, {.026f, -.035f, -.27f}, {.0045f, .0045f, .0045f},
                    gold);
    }
    {
        Part& p = f.Add("hair_front", "head", f.head, {0, -.19f, 0});
        p.behind = {"head"};
        Piece& m = p.New();
        m.Egg({0, .105f, .080f}, {.238f, .205f, .225f}, hair);
        for (int d = -1; d <= 1; d += 2)
            for (int i = 0; i < 8; ++i) {
                // Dividing by 7.f keeps the fraction, and the eight strands then run from t = 0 to
                // exactly 1. With a whole 7 the first seven would all fall on 0.
                const float t = i / 7.f;
                m.Bow(Round(d * 1, 40 + t * 48, .236f), Round(d * (36 + t * 34), 32 + t * 26, .256f),
                      Round(d * (72 + t * 40), 2 - t * 8, .250f), {.022f, .036f, .024f}, hair, .007f)
                    .Hair();
            }
    }
    SculptForearms(f, arms);
    return f;
}

static const Model model("grandma", Grandma);

static Figure Glad(const Mood&) { return InOnePiece(Grandma({EyesOf("glad"), MouthOf("glad")})); }
static const Model glad("grandma_glad", Glad);
