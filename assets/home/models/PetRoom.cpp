// Biscuit's own room on a bright morning: the garden has come in with him, and breakfast was good. All is of his size.
#include "home/models/BathToys.h"
#include "home/models/Boxes.h"
#include "home/models/Clothes.h"
#include "home/models/DogThings.h"
#include "home/models/PlayHouses.h"
#include "home/models/Shells.h"
#include "home/models/Toys.h"
#include "home/models/Windows.h"

using namespace rooms;

// Builds the model "pet_room". PetRoom fills a Room with floors, walls and furniture, several
// choices to one spot, and hands over Bare as the function that makes the empty room for a given
// floor and wall. Bare gathers the shell, fences, garden, doorway and what hangs on the walls,
// from the small builders above it. The back wall is at z = 0, the room lies towards negative z
// and the garden towards positive. The door's measures are shared by the hole in the wall, the
// fence, the doorway, the lawn and the sign, so they move together.
static constexpr float size = 1.6f;  // how much larger things are than for people
// `half` is half the room's width and `wide` half the door's; `high` is where its straight sides
// end and the arch begins. So the opening goes from x = -.92 to .08 and is 1.36 high in the
// middle. Parameters of the same names hide these in Fence and Doorway.
static constexpr float half = 3.25f, door = -.42f, wide = .50f, high = .86f;

// Instead of panelling, a garden fence. `gap`: from where to where there is none.
static Piece Fence(float half, const Material& paint, float from = 9, float to = 9) {
    // Without a gap, `from` and `to` are 9, beyond the end of the fence: no lath is left out, the
    // left rail takes the full width and the right one is not made. This holds while `half` is
    // less than 8.92.
    Piece p;
    for (float x = -half + .17f; x < half; x += .307f) {
        // Goes by the middle of a lath, which may still reach .115 into the gap. Bare therefore
        // asks for a gap .15 wider than the door on each side.
        if (x > from && x < to) continue;
        p.Add(S::Box, {x, .34f, -.045f}, {.115f, .34f, .016f}, paint, .012f);
        p.Add(S::Disc, {x, .68f, -.045f}, {.115f, .016f, .115f}, paint, .012f).Turn({Quarter, 0, 0}).Blend(.002f);
    }
    for (float y : {.20f, .58f}) {
        // The rails go .08 further than the gap says, to end inside the door posts: with `from` at
        // -1.07 the left one stops at -.99, and the post is round -.96.
        const float left = std::min(from + .08f, half), right = std::min(to - .08f, half);  // as far as the door
        p.Add(S::Box, {(left - half) / 2, y, -.016f}, {(left + half) / 2, .035f, .014f}, paint, .008f);
        if (right < half)
            p.Add(S::Box, {(right + half) / 2, y, -.016f}, {(half - right) / 2, .035f, .014f}, paint, .008f);
    }
    return p;
}
static Piece Doorway(float x, float half, float high, const Material& paint) {
    Piece p;
    p.Add(S::Ring, {x, high, -.01f}, All(half + .04f), paint, .058f).Turn({Quarter, 0, 0});
    // Cuts off the lower half of the ring, so that an arch is left. The posts must come after it,
    // for they stand where this box clears.
    p.Add(S::Box, {x, high - .5f, 0}, {half + .3f, .5f, .3f}, paint, .01f).Carve();
    for (int d = -1; d <= 1; d += 2)
        p.Add(S::Rod, {x + d * (half + .04f), .04f, -.01f}, {0, high - .04f, 0}, paint, .058f).Blend(.01f);
    p.Add(S::Box, {x, .012f, .0f}, {half, .014f, .12f}, Oak, .010f);
    return p;
}
static void Paw(Piece& p, V at, float size, const Material& m, float heading) {  // lies on the floor
    // The offset is spun and the egg is turned by the same heading, so the print turns as a whole
    // about `at`.
    const auto toe = [&](V off, V half) {
        p.Add(S::Egg, at + Spin(off * size, {0, heading, 0}), half * size, m).Turn({0, heading, 0});
    };
    toe({0, 0, .25f}, {.60f, .05f, .62f});
    // i % 3 is nought for the two outer toes, which lie further back than the two in the middle.
    // With a heading of 0 the toes point to negative z.
    for (int i = 0; i < 4; ++i) toe({(i - 1.5f) * .48f, 0, i % 3 ? -.98f : -.55f}, {.21f, .05f, .38f});
}
// What the door shows: a lawn with stepping stones, in front of the garden.
static Piece Lawn(float x) {
    Piece p;
    Material grass = Glowing(0x86CB64, 0xA2DC78, .9f);
    // Set on this copy of the material. The share of y makes the stripes run aslant.
    grass.pattern = [](V s, V) { return .9f * Band((s.x + s.y * .3f) / .55f); };  // just mown
    p.Add(S::Box, {0, -.10f, 5.1f}, {6, .08f, 4.9f}, grass, .01f);
    // The first bush has no blend, or it would melt into the lawn that was added before it.
    for (int i = -5; i <= 5; ++i)  // bushes along the fence
        p.Add(S::Egg, {x + i * .36f, .12f + .05f * (i & 1), 3.0f}, {.26f, .30f, .2f},
              Glowing(0x3F9B55, i & 1 ? 0x8FD06A : 0x74C060, .85f))
            .Blend(i > -5 ? .03f : 0);
    for (int i = -6; i <= 6; ++i)
        p.Add(S::Egg, {x + i * .29f, .22f + .10f * (i * 5 % 3), 2.80f}, All(.045f),
              Glowing(i & 1 ? 0xF58A9A : 0xFFF3F0, i & 1 ? 0xF9B4BE : 0xFFFFFF, 1.1f));
    for (int i = 0; i < 4; ++i)
        p.Add(S::Egg, {x + .12f * (i & 1 ? 1 : -1), -.02f, .55f + .62f * i}, {.24f, .03f, .17f},
              Glowing(0xD9CDB8, 0xF3EADA, .9f));
    // Steps of 2.4 in the sine strew the daisies up to .75 to either side, with no chance in it:
    // they stand the same at each build.
    for (int i = 0; i < 9; ++i)
        p.Add(S::Egg, {x + .75f * std::sin(i * 2.4f), .03f, .5f + .27f * i}, All(.045f),
              Glowing(i & 1 ? 0xFFFFFF : 0xFFD75A, i & 1 ? 0xFFFFFF : 0xFFE27A, 1.1f));
    return p;
}
static Piece Sausages(V from, V to, float hang, int count) {  // to look at, for now
    Piece p;
    const Material skin = Plain(0xC8643F, .06f, .2f);
    // A string that sags: 4t(1 - t) is 0 at both ends and 1 in the middle, where it hangs by the
    // whole of `hang`.
    const auto at = [&](float t) { return Mix(from, to, t) - V{0, hang * 4 * t * (1 - t)}; };
    for (int i = 0; i < count; ++i) {
        // A sausage takes .76 of its share of the string, and the rest is left for the knots. A
        // count of 0 gives the two nails alone.
        const V a = at((i + .12f) / count), b = at((i + .88f) / count), way = b - a;
        // Rounded by nearly its half thickness, the box becomes a sausage. The angle leaves out z,
        // so both nails should be equally far from the wall.
        p.Add(S::Box, (a + b) * .5f, {Length(way) * .5f, .055f, .055f}, skin, .054f)
            .Bend(i & 1 ? .5f : .8f)
            .Turn({0, 0, std::atan2(way.y, way.x)});
        // No knot at i = 0, where the nail is.
        if (i > 0) p.Add(S::Egg, at(static_cast<float>(i) / count), {.022f, .016f, .016f}, Plain(0xE9B98A, 0));
    }
    for (const V& nail : {from, to}) p.Add(S::Egg, nail, All(.030f), Brass);
    return p;
}
// An oil painting, as of a king.
static Piece RoyalPortrait(const Material& frame) {
    Piece p, head;
    Put(head, BiscuitsHead(false), {0, -.03f, 0}, {}, .82f);
    const Material robe = Plain(0xC8434A, 0), fur = Plain(0xFFF8EA, 0);
    head.Add(S::Egg, {0, -.27f, .02f}, {.215f, .100f, .10f}, robe);
    head.Add(S::Egg, {0, -.19f, -.01f}, {.17f, .055f, .10f}, fur).Blend(.01f);
    head.Add(S::Egg, {0, -.235f, -.10f}, All(.026f), Brass);
    // Five points of a crown. The square of i lowers the outer ones by .016, so that it looks
    // round.
    for (int i = -2; i <= 2; ++i) {
        head.Add(S::Disc, {i * .038f, .165f - .004f * i * i, -.05f}, {.026f, .045f, .03f}, Brass, .004f).Tip(.004f);
        head.Add(S::Egg, {i * .038f, .215f - .004f * i * i, -.05f}, All(.011f), Plain(0xE5453E, .05f, .2f));
    }
    head.Add(S::Box, {0, .120f, -.06f}, {.098f, .022f, .03f}, Brass, .008f);
    // Place, size, blend and rounding have to shrink together: the crown's band becomes .009 deep,
    // and its old rounding of .008 would be nearly all of that. It is done before the head joins
    // `p`, so the canvas and the frame keep their depth.
    for (Solid& s : head.solids) s.place.z *= .3f, s.size.z *= .3f, s.blend *= .3f, s.round *= .3f;  // in relief
    p.Add(S::Disc, {0, -.02f, -.012f}, {.27f, .014f, .35f}, Patterned(0x2F5E6E, 0x5E98A0, Fade), .004f)
        .Turn({Quarter, 0, 0});
    Put(p, head, {0, .02f, -.04f}, {}, 1.0f);
    // 36 steps of ten degrees close the oval. The beads are .068 across and at most .064 apart, so
    // they touch.
    for (int i = 0; i < 36; ++i) {
        const float a = i * .17453f;
        p.Add(S::Egg, {std::sin(a) * .285f, -.02f + std::cos(a) * .365f, -.03f}, {.034f, .034f, .034f}, frame);
    }
    return p;
}
static Piece Sign() {  // dogs only
    Piece p, paw;
    p.Add(S::Box, {door, 1.80f, -.05f}, {.30f, .155f, .020f}, Oak, .016f);
    // The cords start near the top of the board and lean inwards to meet at the nail: 1.95 + .17 =
    // 2.12.
    for (int d = -1; d <= 1; d += 2) p.Add(S::Rod, {door + d * .20f, 1.95f, -.05f}, {d * -.20f, .17f, 0}, Cream, .009f);
    p.Add(S::Egg, {door, 2.12f, -.05f}, All(.026f), Brass);
    Paw(paw, {}, .100f, Painted, 0);
    // Paw makes a print that lies flat, so it is stood up by a quarter turn and set .002 before
    // the face of the board, which is at -.07.
    return Put(p, paw, {door, 1.81f, -.072f}, {Quarter, 0, 0}), p;
}
static Scene Bare(const Material& floor, const Material& wall) {
    Scene s;
    s.above = {.64f, .62f, .59f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .95f, .86f} * 3.2f, 2.4f, 8},
                {{-15, 27, 44}, V{1.0f, .80f, .52f} * 13, .8f}};
    // The hole begins at -.2, under the floor, so that no sill of wall is left in the doorway.
    Piece shell = Shell(floor, wall, half, {{{door - wide, -.2f}, {door + wide, high}}}), cornice, mud;
    // The round top of the hole, about the middle of the rectangle's upper edge and as wide as it.
    shell.Add(S::Disc, {door, high}, {wide, .3f, wide}, wall, .001f).Turn({Quarter, 0, 0}).Carve(.001f);
    cornice.Add(S::Box, {0, 2.58f, -.05f}, {half, .04f, .06f}, Painted, .03f);
    for (int d = -1; d <= 1; d += 2)
        cornice.Add(S::Box, {d * (half - .05f), 2.58f, -4}, {.06f, .04f, 4}, Painted, .03f);
    // Steps go left and right by turns and lead from the door into the room. They drift .10
    // sideways for .30 forward, an angle of about .32, which the heading nearly follows.
    for (int i = 0; i < 5; ++i)
        Paw(mud, {door + .02f + .10f * i + (i & 1 ? .15f : -.15f), .001f, -.34f - .30f * i}, .098f, Plain(0x94694A, 0),
            -.3f);
    // The fences at the sides are 8 long, and after the quarter turn they go from the back wall to
    // z = -8. The back one alone needs the gap.
    s.pieces = {shell,
                Fence(half, Painted, door - wide - .15f, door + wide + .15f),
                Placed(Fence(4, Painted), {-half, 0, -4}, {0, -Quarter, 0}),
                Placed(Fence(4, Painted), {half, 0, -4}, {0, Quarter, 0}),
                cornice,
                Garden(3.2f),
                Lawn(door),
                Doorway(door, wide, high, Painted),
                Sign(),
                Placed(RoyalPortrait(Brass), {-2.02f, 1.74f}, {}, 1.25f),
                Sausages({.62f, 2.44f, -.08f}, {3.05f, 2.44f, -.08f}, .22f, 11),
                mud};
    return s;
}

static Room PetRoom() {
    Room room;
    // Handed over, not called.
    room.bare = Bare;
    room.floors = {FloorBare, FloorCarpet, FloorOak, FloorLight, FloorTilesRed};
    room.walls = {WallBare, WallPaws, WallSage, WallBlue, WallLemon};

    // `p` is a copy, so the caller's piece stays as it was. The place of the bone is in the
    // piece's own measure, before all is enlarged: .225 high becomes .36.
    const auto forHim = [](Piece p, V bone) {  // with a bone that he has left in it
        Piece one;
        Bone(one, {}, .075f, Plain(0xFFF8EA, .04f, .3f), .8f);
        Put(p, one, bone, {.9f, .5f, 0});
        return Placed(p, {}, {}, size);
    };
    Piece basket = Basket(Wicker, Linen, .42f, .20f);
    basket.Add(S::Disc, {0, .125f, 0}, {.325f, .050f, .325f}, Cloth(0xF28468, 0xE06A50), .045f).Puff(.035f);
    const Material velvet = Cloth(0x8A4FA8, 0x74408F);
    // Lifted before the rest is added, so the places of tassels, bone and crown below are already
    // counted from the floor.
    Piece cushion = Placed(Cushion({.40f, .095f, .30f}, velvet, .09f, .05f), {0, .10f, 0});
    for (int d = -1; d <= 1; d += 2)
        for (int k = -1; k <= 1; k += 2) {  // fit for a king
            cushion.Add(S::Egg, {d * .39f, .10f, k * .29f}, All(.026f), Brass);
            // Tassels: they go outwards and down from the corners and widen from .016 to .032.
            cushion.Add(S::Rod, {d * .40f, .09f, k * .30f}, {d * .03f, -.07f, k * .02f}, Plain(0xF6C35C, 0), .016f)
                .Tip(.032f);
        }
    Bone(cushion, {-.12f, .245f, -.10f}, .075f, Plain(0xFFF8EA, .04f, .3f), .8f);
    const V crown{.13f, .235f, .02f};
    cushion.Add(S::Ring, crown, All(.085f), Brass, .020f);
    for (int i = 0; i < 8; ++i) {
        // As long as the ring's radius, so the points rise from the ring itself. They lean out by
        // a quarter of it, and the jewels sit just past their tips.
        const V out{std::cos(i * .7854f) * .085f, 0, std::sin(i * .7854f) * .085f};
        cushion.Add(S::Rod, crown + out, V{0, .085f} + out * .25f, Brass, .024f).Tip(.006f).Blend(.01f);
        cushion.Add(S::Egg, crown + out * 1.3f + V{0, .10f}, All(.015f),
                    Plain(i & 1 ? 0xE5453E : 0x4F9AD8, .08f, .15f));
    }
    // Last of all, when everything is on it. The cushion has its own bone and does not go through
    // forHim, so it must be enlarged here.
    cushion = Placed(cushion, {}, {}, size);
    room.Furnish("basket", {-2.05f, 0, -1.05f},
                 {{"basket", forHim(basket, {.06f, .225f, -.06f})},
                  {"basket_blue",
                   forHim(SuitcaseBed(Plain(0x5F93CF, .04f, .35f), Cloth(0xF8C25C, 0xF0AE3C)), {.08f, .225f, -.05f})},
                  {"basket_rose",
                   forHim(DogFourPoster(Cloth(0xF09AA6, 0xE08290), Cloth(0x8CC7AE, 0x74B49A)), {.06f, .245f, -.05f})},
                  {"cushion", cushion}});
    // Used for the rail and for the clothes, so these stay on their pegs if it is moved.
    const V pegs{1.28f, 1.76f};
    room.Add("pegs", Placed(PegRail(Oak, .42f), pegs));
    room.Furnish("wardrobe", pegs,
                 {{"socks", Socks(0xF28468, 0xFFF0DC)},
                  {"scarf", Scarf(Cloth(0xE0503F, 0xC23B30, Knit), Cloth(0xFFF0DC, 0xFFF0DC))},
                  {"bathrobe", Placed(Bathrobe(Cloth(0x8FB8E6, 0x7AA5D8), Cloth(0xFFFAF0, 0xF2E8DA)), {}, {}, .72f)},
                  {"felt_hat", Placed(FeltHat(Cloth(0x4F9A78, 0x3F8466), Cloth(0xF8C25C, 0xE0A83C)), {0, -.20f, -.17f},
                                      {0, 0, .06f}, 1.1f)}});
    const Material boards = Patterned(0xFFF3DC, 0xD9B98C, Boards),
                   stones = Patterned(0xF1E6D6, 0xDCCDBB, PaintedStones);
    room.Furnish("kennel", {2.05f, 0, -.98f},
                 {{"kennel", Placed(Kennel(boards, Plain(0xE0604E, .03f, .4f), Painted), {}, {}, size)},
                  {"hut", StrawHut()},
                  {"castle", Castle(stones, Plain(0x5C93D6, 0), 0xE9655A)},
                  {"tent", Tent(Cloth(0x7CC493, 0x62AE7C), Cloth(0xFFF3DC, 0xF0DCBC))}},
                 {0, .22f, 0});
    room.Add("dog", Placed(BiscuitSits(), {.42f, 0, -2.05f}, {0, .10f, 0}, size));
    // Made in the measure of people, like the bowls, and enlarged with them below. The white disc
    // ends .008 above the blue one and is smaller, which leaves a blue rim.
    Piece dinner, bone;
    dinner.Add(S::Disc, {0, .020f, 0}, {.19f, .022f, .14f}, Ceramic(0x5C93D6), .016f);
    dinner.Add(S::Disc, {0, .038f, 0}, {.155f, .012f, .112f}, Ceramic(0xF6EFE0), .008f);
    Bone(bone, {}, .095f, Plain(0xFFF3DC, .04f, .3f));
    Put(dinner, bone, {0, .075f, 0}, {0, .35f, 0});
    // Both are clear of the buttons.
    room.Furnish("bowl", {1, 0, -2.62f},
                 {{"bowl", Placed(DogBowl(Ceramic(0x3F86C8)), {}, {}, size)},
                  {"bowl_rose", Placed(BoneSundae(Ceramic(0xEF8FA0)), {}, {}, size)},
                  {"bowl_green", Placed(TreatStand(Ceramic(0x6DBE8A)), {}, {}, size)},
                  {"bone", Placed(dinner, {}, {}, size)}});
    // These are given in the room's own measure and do not get `size`.
    room.Furnish("ball", {-.78f, 0, -1.95f},
                 {{"ball", Ball(Patterned(0xFFFBF2, 0x3A3440, Football, 1, .05f), .21f, {.3f, .4f, .2f})},
                  {"tennis_ball", Ball(Cloth(0xD8E85A, 0xFFFFF0, Tennis), .19f, {.5f, .4f, .5f})},
                  {"yarn", BallOfWool(0xF08A6E, 0xF7B096, .20f)},
                  {"duck", Placed(Drake(), {}, {0, -.3f, 0}, 1.25f)}});
    return room;
}

// Made for the sake of its constructor, which gets the name and the function PetRoom, so nothing
// here needs to call it.
static const Model model("pet_room", PetRoom);
