/*
 * Builds a girl with plaits in two outfits from one routine. Sculpt makes the hair, arms, legs,
 * body and head for both; the makesJuice flag picks the raincoat or the apron, decides the cuffs
 * and rolled sleeves, and leaves out the bag at the juice stand. The two PutOn helpers add clothes
 * to a body part that the caller has already made, so their measurements are relative to the hip.
 * Poppy and JuiceMaker fix the flag for their models, and Glad reuses Poppy with a set mood.
 */
#include "people/models/Sculpt.h"

using namespace people;

// Adds coat, scarf, toggles and bag strap to the body. The toggles ask the finished coat for its
// surface, at heights .205, .130 and .055. The strap ends at x .165, y .02, within the bag that
// Sculpt adds later as a separate part, so move the two together.
static void PutOnRaincoat(Part& p, const Material& coat, const Material& wool, const Material& leather) {
    const Material horn = Gloss(0xFFF4DC);
    Piece& c = p.New();
    c.Egg({0, .225f, .005f}, {.125f, .13f, .110f}, coat);
    c.Cone({0, .06f, 0}, {.200f, .14f, .12f}, .05f, coat, .07f);
    for (int d = -1; d <= 1; d += 2) c.Ball({d * .118f, .275f, 0}, .052f, coat, .045f);
    Piece& scarf = p.New();
    scarf.Ring({0, .345f, 0}, .068f, .034f, wool, 0, {-.12f, 0, 0});
    scarf.Bow({-.04f, .33f, -.09f}, {-.05f, .275f, -.128f}, {-.055f, .21f, -.135f}, {.022f, .026f, .030f}, wool, .01f);
    Piece& toggles = p.New();
    for (int i = 0; i < 3; ++i) toggles.Egg(c.Front(.035f, .205f - i * .075f), {.020f, .008f, .008f}, horn);
    p.New().Bow({-.115f, .325f, -.02f}, {0, .19f, -.135f}, {.165f, .02f, -.165f}, {.013f, .013f, .013f}, leather);
}
// Dresses the body for the juice stand. Sculpt passes its coat material as the shirt and its wool
// as the jeans, so recolouring either changes both outfits.
static void PutOnApron(Part& p, const Material& shirt, const Material& jeans, const Material& red) {
    const Material linen = Cloth(0xF8ECDA), line = Cloth(0xDDBB98), green = Cloth(0x5FAF4E);
    Piece& s = p.New();
    s.Egg({0, .225f, .005f}, {.118f, .125f, .100f}, shirt);
    for (int d = -1; d <= 1; d += 2) s.Ball({d * .118f, .275f, 0}, .050f, shirt, .045f);
    s.Ring({0, .335f, 0}, .060f, .020f, shirt, .01f, {-.12f, 0, 0});
    s.Egg({0, .055f, .005f}, {.132f, .110f, .108f}, jeans, .02f);
    Piece& apron = p.New();
    apron.Cone({0, .205f, -.010f}, {.124f, .100f, .096f}, .03f, linen);
    apron.Cone({0, .045f, -.008f}, {.188f, .125f, .122f}, .05f, linen, .04f);
    // The two linen cones go all the way round, so this box removes everything from z = -.015
    // backwards and leaves an apron only in front.
    apron.Box({0, .1f, .185f}, {.4f, .4f, .2f}, .005f, linen).Cut(.012f);
    apron.Box({0, -.066f, 0}, {.4f, .010f, .4f}, .004f, red).Stain();
    for (int d = -1; d <= 1; d += 2) apron.Ball({d * .014f, .205f, -.13f}, .026f, red).Stain(.002f);  // an apple
    apron.Egg({.020f, .241f, -.13f}, {.022f, .010f, .04f}, green, 0, {0, 0, .5f}).Stain(.002f);
    apron.Box({0, .040f, -.16f}, {.066f, .042f, .05f}, .02f, line).Stain(.002f);  // a pocket
    // The second box is .005 smaller each way, so a rim of the darker colour remains as the
    // pocket's seam. It has to follow the first, or the outline would cover it.
    apron.Box({0, .040f, -.16f}, {.061f, .037f, .05f}, .02f, linen).Stain(.002f);
    Piece& band = p.New();
    band.Ring({0, .125f, 0}, .131f, .013f, red, 0, {.04f, 0, 0});
    for (int d = -1; d <= 1; d += 2)
        band.Bow({d * .066f, .298f, -.076f}, {d * .070f, .335f, -.052f}, {d * .056f, .355f, .01f},
                 {.012f, .012f, .012f}, red);
}
// Poppy brings the post: plaits that never hang, freckles, a raincoat, letters looking out of her bag. At the juice
// stand she wears an apron instead.
static Figure Sculpt(const Mood& mood, bool makesJuice) {
    Figure f{-1, 1.34f, {0, 1.00f, 0}, {0, .40f, 0}};
    Face face({0xF6C2AC, 0xEC7F78, 0x5FA35C, 0x2E5E3A, 0xB8E08C, 0x6A3220, 0xC9602C});
    const Material hair = Silk(0xEA8140, 0xD25A2A);
    const Material coat = Gloss(0xF9AE34, .12f, 18);
    const Material wool = Cloth(0x5FA9DC, 0, 0, .012f);
    const Material leather = Gloss(0xA9683E, .1f, 20);
    const Material bag = Gloss(0xB97848, .1f, 20);
    const Material paper = Cloth(0xF8F0E6);
    const Material red = Cloth(0xF04F42);
    const Material dark = Cloth(0x4A2430);
    const Material boot = Gloss(0xF0685C, .25f, 30);
    {
        Part& p = f.Add("hair_back", "head", f.head, {0, -.19f, 0});
        p.New().Egg({0, .05f, .07f}, {.235f, .225f, .20f}, hair);
        for (int d = -1; d <= 1; d += 2) {
            Piece& plait = p.New();
            // at walks down the plait, and each bead moves it on for the next. The beads shrink
            // from .058 to .043 while the outward steps fall from .050 to .020 and the downward
            // ones grow, so the plait swings out and then curves down. After the loop at lies one
            // step beyond the last bead, at y -.291, where the ribbon and the loose end take it
            // up.
            V at{d * .245f, -.055f, .05f};
            for (int i = 0; i < 4; ++i) {
                const float r = .058f - i * .005f;
                plait.Egg(at, {r, r * .82f, r * .9f}, hair, .010f, {0, 0, d * -.6f});
                at = at + V{d * (.050f - i * .010f), -.050f - i * .006f, 0};
            }
            plait.Ring(at + V{d * -.012f, .018f, 0}, .016f, .010f, red, 0, {0, 0, d * .5f});
            plait.Bow(at, at + V{d * .024f, -.028f, 0}, at + V{d * .052f, -.048f, 0}, {.016f, .026f, .010f}, hair, 0)
                .Hair();
        }
    }
    const Arms arms{.shoulder = {.122f, .272f, -.012f},
                    .out = .082f,
                    .upper = .125f,
                    .fore = .115f,
                    .thick = .050f,
                    .hand = .092f,
                    .skin = face.skin,
                    .sleeve = coat,
                    .cuff = makesJuice ? coat : wool,
                    .rolled = makesJuice};
    SculptUpperArms(f, arms);
    {
        Part& p = f.Add("legs", "", {}, {0, .35f, 0});
        Piece& l = p.New();
        // Boots are a piece apart from the stockings, so the ground cut below trims only them.
        // Both references are used in the loop, which relies on the second New leaving the first
        // piece in place.
        Piece& b = p.New();
        for (int d = -1; d <= 1; d += 2) {
            l.Bow({d * .07f, .40f, 0}, {d * .075f, .26f, 0}, {d * .078f, .12f, 0}, {.05f, .046f, .042f}, wool);
            b.Bow({d * .078f, .20f, 0}, {d * .078f, .13f, 0}, {d * .078f, .06f, 0}, {.052f, .048f, .046f}, boot);
            b.Egg({d * .082f, .045f, -.035f}, {.054f, .046f, .085f}, boot, .03f, {0, d * -.25f, 0});
        }
        // The top of this box is at -.1 + .102 = .002, just above the ground, while the boot eggs
        // reach down to -.001. That shaves the soles flat.
        b.Box({0, -.1f, 0}, {.4f, .102f, .4f}, .005f, boot).Cut(.006f);
    }
    {
        Part& p = f.Add("body", "", f.hip, {});
        HemShoulders(p, arms);
        p.New().Bow({0, .25f, .01f}, {0, .33f, .01f}, {0, .44f, 0}, {.055f, .042f, .048f}, face.skin);
        makesJuice ? PutOnApron(p, coat, wool, red) : PutOnRaincoat(p, coat, wool, leather);
    }
    {
        Part& p = f.Add("head", "body", f.head, {0, -.18f, 0});
        // The face is adjusted before SculptHead receives it; fields not named here keep what Face
        // gave them.
        face.jaw = {.186f, .138f, .168f};
        face.jawY = -.080f;
        face.chin = {.05f, .04f, .055f};
        face.chinY = -.180f;
        face.nose = {.021f, .018f, .024f};
        face.noseY = -.075f;
        face.mouthWide = 1.12f;
        face.eyeBig = 1.16f;
        face.eye = {.102f, -.025f, -.150f};
        face.browThick = .0095f;
        face.browHigh = .098f;
        face.freckles = true;
        SculptHead(f, p, face, mood);
    }
    {
        Part& p = f.Add("hair_front", "head", f.head, {0, -.18f, 0});
        p.behind = {"head"};
        Piece& m = p.New();
        m.Egg({0, .085f, .048f}, {.244f, .224f, .245f}, hair);
        for (int i = 0; i < 6; ++i) {
            // The fringe runs from -50 to 50 in steps of 20. The strands spread as they fall,
            // since the angle is multiplied by .2, .75 and then 1.02, and the outer tips end a
            // little higher, at 24 against 21.6 near the middle.
            const float a = -50 + i * 20;
            m.Bow(Round(a * .2f, 80, .236f), Round(a * .75f, 50, .252f),
                  Round(a * 1.02f + 3, 21 + std::fabs(a) * .06f, .248f), {.034f, .048f, .026f}, hair, .008f)
                .Hair();
        }
        for (int d = -1; d <= 1; d += 2)
            for (int i = 0; i < 3; ++i)
                m.Bow(Round(d * 12, 76 + i * 4, .238f), Round(d * (62 + i * 12), 46, .250f),
                      Round(d * (82 + i * 10), 2, .246f), {.03f, .044f, .028f}, hair, .010f)
                    .Hair();
        Piece& flower = p.New();
        // The distance .285 is larger than the .25 or so of the strands, so the flower sits on the
        // hair and not inside it.
        const V b = Round(50, 44, .285f);
        for (int i = 0; i < 4; ++i) {
            const float a = i * 1.571f + .4f;
            // The cosine in z pushes one side of the flower back and the other forward, in step
            // with the -.5 turn of the petals, so together they form one slanted blossom.
            flower.Egg(b + V{std::cos(a) * .030f, std::sin(a) * .030f, std::cos(a) * .014f}, {.032f, .030f, .012f}, red,
                       .004f, {0, -.5f, 0});
        }
        flower.Ball(b + V{.006f, 0, -.014f}, .015f, dark);
    }
    SculptForearms(f, arms);
    // The bag comes after the forearms and starts from f.hip like the body, so its numbers can be
    // compared directly with those of the strap.
    if (!makesJuice) {
        Part& p = f.Add("bag", "body", f.hip, {.17f, .03f, -.06f});  // in front of the arm
        Piece& b = p.New();
        // Bag and flap share the same .55 turn; change it in both or the flap sits askew.
        b.Box({.190f, -.04f, -.150f}, {.060f, .080f, .085f}, .022f, bag, 0, {0, .55f, 0});
        b.Box({.197f, 0, -.158f}, {.064f, .045f, .090f}, .022f, leather, 0, {0, .55f, 0});
        Piece& letters = p.New();
        letters.Box({.180f, .055f, -.160f}, {.050f, .045f, .005f}, .004f, paper, 0, {.1f, .35f, .18f});
        letters.Box({.200f, .050f, -.140f}, {.050f, .045f, .005f}, .004f, paper, 0, {.1f, .45f, -.12f});
        letters.Ball({.175f, .070f, -.168f}, .010f, red).Stain();
    }
    return f;
}

static Figure Poppy(const Mood& mood) { return Sculpt(mood, false); }
static const Model model("poppy", Poppy);

// Goes through Poppy, so the glad figure wears the raincoat and carries the bag.
static Figure Glad(const Mood&) { return InOnePiece(Poppy({EyesOf("glad"), MouthOf("glad")})); }
static const Model glad("poppy_glad", Glad);

static Figure JuiceMaker(const Mood& mood) { return Sculpt(mood, true); }
static const Model juiceMaker("juice_maker", JuiceMaker);
