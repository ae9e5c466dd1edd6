/*
 * Builds an old man in a straw hat as a Figure of named parts, each holding pieces put together
 * from eggs, bows, rings and other simple shapes. Alder prepares the materials, then adds arms,
 * legs, body, head, hair and hat, linking parts to their parents by name. The mood goes through
 * SculptHead and also moves the moustache. Two Model objects at file scope pair the builders with
 * their names.
 */
#include "people/models/Sculpt.h"

using namespace people;

// Mr Alder from number nine: a straw hat, a moustache, and always a tomato in his pocket.
static Figure Alder(const Mood& mood) {
    Figure f{-1, 1.48f, {0, 1.11f, 0}, {0, .32f, 0}};
    Face face({0xEBAD90, 0xE66F62, 0x6E8F4E, 0x38502A, 0xC2D68A, 0x5A3A34, 0xEDE6E0});
    const Material hair = Silk(0xEAE2DE, 0xCABDBA);
    const Material shirt = Cloth(0xDCE6F8, 0xBACCEE, .5f);
    const Material vest = Cloth(0x7FAE62, 0x5C8E4C, .6f, .020f);
    const Material tie = Cloth(0xF0604E);
    const Material trousers = Cloth(0xA9805E, 0x8A6248, .6f);
    const Material boot = Gloss(0x7C5340, .12f, 25);
    const Material tomato = Gloss(0xF2513E, .35f, 40);
    const Material green = Cloth(0x6FAF4A);
    const Material horn = Gloss(0xFFF4DC);
    const Material straw = Cloth(0xEDBE74, 0xDDA558, .5f);
    const Material ribbon = Cloth(0x5C8E4C);
    const Arms arms{.shoulder = {.158f, .405f, -.015f},
                    .upper = .18f,
                    .fore = .165f,
                    .thick = .056f,
                    .hand = .115f,
                    .skin = face.skin,
                    .sleeve = shirt,
                    .cuff = shirt,
                    .rolled = true};
    // The arms come in two steps, the upper arms here and the forearms after the hat. Both steps
    // and HemShoulders take the same arms value, so the shoulders agree.
    SculptUpperArms(f, arms);
    {
        Part& p = f.Add("legs", "", {}, {0, .3f, 0});
        Piece& l = p.New();
        l.Egg(f.hip + V{0, .03f, 0}, {.178f, .10f, .155f}, trousers);
        for (int d = -1; d <= 1; d += 2)
            l.Bow({d * .08f, .34f, 0}, {d * .087f, .22f, 0}, {d * .09f, .12f, 0}, {.090f, .076f, .068f}, trousers,
                  .02f);
        SculptShoes(p.New(), .092f, 1.12f, boot, boot);
    }
    {
        Part& p = f.Add("body", "", f.hip, {});
        HemShoulders(p, arms);
        p.hems.push_back({{0, -.045f, 0}, {0, -1, 0}, .05f});
        p.New().Bow({0, .39f, .01f}, {0, .49f, .01f}, {0, .63f, 0}, {.07f, .055f, .06f}, face.skin);
        Piece& in = p.New();
        in.Egg({0, .35f, .005f}, {.160f, .155f, .125f}, shirt);
        in.Egg({0, .17f, 0}, {.165f, .17f, .14f}, shirt, .08f);
        for (int d = -1; d <= 1; d += 2) in.Ball({d * .150f, .405f, 0}, .064f, shirt, .05f);
        p.New().Ring({0, .495f, 0}, .066f, .020f, shirt, 0, {-.2f, 0, 0});
        Piece& v = p.New();
        v.Egg({0, .345f, .005f}, {.168f, .150f, .138f}, vest);
        v.Egg({0, .15f, -.01f}, {.188f, .165f, .170f}, vest, .09f);
        v.Leaf({0, .435f, -.2f}, {.070f, .10f, .16f}, {.165f, 0, 1.7f}, vest).Cut(.012f);
        for (int d = -1; d <= 1; d += 2) v.Ball({d * .215f, .38f, 0}, .105f, vest).Cut(.012f);
        Piece& buttons = p.New();
        // Front is asked of the finished vest, so the buttons follow its surface, at heights .225,
        // .165 and .105. The 1.57 is about a quarter turn, which stands the flat discs upright.
        for (int i = 0; i < 3; ++i) buttons.Disc(v.Front(0, .225f - i * .06f), .012f, .005f, horn, 0, {1.57f, 0, 0});
        Piece& bow = p.New();
        const V b{0, .475f, -.125f};
        bow.Ball(b, .018f, tie);
        for (int d = -1; d <= 1; d += 2)
            bow.Egg(b + V{d * .040f, 0, .004f}, {.034f, .026f, .015f}, tie, .008f, {0, d * .2f, 0});
        // Pocket, tomato and leaves are all placed from this one point. The tomato reaches .046 +
        // .030 = .076 above it, and the leaves lie at .077, just on top.
        const V pocket = v.Front(.095f, .17f);
        p.New().Box(pocket + V{0, 0, .004f}, {.046f, .036f, .012f}, .010f, vest, 0, {0, -.55f, 0});
        Piece& t = p.New();
        t.Egg(pocket + V{0, .046f, .006f}, {.034f, .030f, .030f}, tomato);
        for (int i = 0; i < 5; ++i)
            t.Egg(pocket + V{std::cos(i * 1.257f) * .012f, .077f, .006f + std::sin(i * 1.257f) * .012f},
                  {.013f, .004f, .005f}, green, 0, {0, i * -1.257f, 0});
        // The legs part has this same egg at f.hip plus the same offset, so trousers fill the
        // waist on both sides of the joint. Change the two together.
        p.New().Egg({0, .03f, 0}, {.178f, .10f, .155f}, trousers);
    }
    {
        Part& p = f.Add("head", "body", f.head, {0, -.20f, 0});
        face.skull = {.205f, .215f, .215f};
        face.jaw = {.184f, .145f, .165f};
        face.jawY = -.084f;
        face.chin = {.075f, .048f, .06f};
        face.chinY = -.186f;
        face.cheek = 1.1f;
        face.nose = {.048f, .042f, .050f};
        face.noseY = -.068f;
        face.ear = 1.3f;
        face.eyeBig = .98f;
        face.eye = {.090f, -.012f, -.146f};
        face.browLift = .010f;
        face.browThick = .019f;
        face.browHigh = .084f;
        face.browWide = .046f;
        face.lashes = 0;
        face.liner = .6f;
        face.mouthY = -.162f;
        face.mouthWide = .9f;
        SculptHead(f, p, face, mood);
        Piece& m = p.New();
        const float lift = mood.mouth.lift * .8f;  // the moustache smiles with him
        for (int d = -1; d <= 1; d += 2)
            for (int i = 0; i < 3; ++i)
                m.Bow({d * .008f, -.112f - i * .006f, -.238f}, {d * (.052f - i * .004f), -.118f - i * .011f, -.234f},
                      {d * (.106f - i * .018f), -.124f - i * .018f + lift, -.184f - i * .01f}, {.015f, .023f, .009f},
                      hair, .009f)
                    .Hair();
    }
    {
        Part& p = f.Add("hair_front", "head", f.head, {0, -.20f, 0});
        p.behind = {"head"};
        Piece& m = p.New();
        for (int d = -1; d <= 1; d += 2)
            for (int i = 0; i < 4; ++i)
                m.Bow(Round(d * (78 + i * 14), 34 - i * 2, .215f), Round(d * (80 + i * 15), 12, .242f),
                      Round(d * (84 + i * 16), -14 - i * 5, .222f), {.022f, .043f, .018f}, hair, .012f)
                    .Hair();
    }
    {
        Part& p = f.Add("hat", "head", f.head, {0, -.20f, 0});
        p.behind = {"head", "hair_front"};
        const V c{0, .168f, .040f};
        Piece& h = p.New();
        h.Disc(c, .325f, .014f, straw);
        h.Egg(c + V{0, .03f, 0}, {.200f, .140f, .200f}, straw, .04f);
        for (int i = 0; i < 5; ++i) h.Ring(c, .225f + i * .022f, .0155f, straw, .004f);  // straw is wound
        // These rings trace the outline of the crown egg, .200 wide and .140 high. At i = 7 the
        // radius is down to .034; i = 8 would make the cosine, and so the radius, negative.
        for (int i = 1; i < 8; ++i)
            h.Ring(c + V{0, .03f + .140f * std::sin(i * .2f), 0}, .200f * std::cos(i * .2f), .0135f, straw, .004f);
        p.New().Ring(c + V{0, .045f, 0}, .196f, .020f, ribbon);
        // The tilt comes last because the loop reaches only pieces already in the part. The pivot
        // adds f.head, while the shapes above were given relative to the head.
        for (Piece& m : p.pieces) m.Turn(f.head + c, {.20f, 0, .05f});
    }
    SculptForearms(f, arms);
    return f;
}

static const Model model("alder", Alder);

// The caller's mood is ignored: this model has the glad eyes and mouth whatever is passed in.
static Figure Glad(const Mood&) { return InOnePiece(Alder({EyesOf("glad"), MouthOf("glad")})); }
static const Model glad("alder_glad", Glad);
