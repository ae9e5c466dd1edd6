// The study on an evening in autumn: the wind takes the leaves, but in here there is a fire, and somebody guards it.
#include "home/models/Books.h"
#include "home/models/Devices.h"
#include "home/models/Dog.h"
#include "home/models/Fireplaces.h"
#include "home/models/Globes.h"
#include "home/models/Instruments.h"
#include "home/models/Pictures.h"
#include "home/models/Rugs.h"
#include "home/models/Seats.h"
#include "home/models/Shells.h"
#include "home/models/Tables.h"
#include "home/models/Windows.h"
#include "home/models/Witches.h"

using namespace rooms;

// Describes a room for the model "study": an empty shell with a window, a chimney and a
// nightstand, and what can be put into it. Study hands the function Bare to a Room, lists the
// floors and walls, and then fills six places with four pieces to choose from at each, and adds
// two groups that have no alternatives. Bare builds its scene from whatever floor and wall
// materials it is given. The constants here are positions that must agree in several calls: view
// is the opening in the shell, and the landscape and the casement are made to the same box.
static const Box view{{1.02f, 1.16f}, {2.42f, 2.28f}};
// The middle of the chimney along x. The portrait and the place for the fireplace use it as well,
// so all of them move together.
static constexpr float hearth = -.38f;
static const V stand{2.88f, 0, -.09f};

static Scene Bare(const Material& floor, const Material& wall) {
    constexpr float half = 3.25f;
    const Material paint = Plain(0x9DB8A8, .03f, .4f);
    Scene s;
    s.above = {.55f, .51f, .49f}, s.below = {.35f, .25f, .19f};
    s.lights = {{{-3.6f, 6.5f, -6.5f}, V{1.0f, .90f, .79f} * 2.7f, 2.4f, 8},
                {{-22, 27, 44}, V{1.0f, .76f, .46f} * 7, .8f}};
    s.pieces = {Shell(floor, wall, half, {view})};
    // The shell must be at index 0 by now. The box is hidden in the nightstand: .24 against .25 in
    // half width, and its top at .59 is still below that of the board, .61.
    s.pieces[0].Add(S::Box, stand + V{0, .39f, -.22f}, {.24f, .20f, .19f}, paint, .02f);  // to be shone at
    for (const Piece& p : Mouldings(half, Painted)) s.pieces.push_back(p);
    s.pieces.push_back(AutumnView(view));
    s.pieces.push_back(Casement(view, Painted, 3, 2, .01f));
    s.pieces.push_back(Placed(Nightstand(Oak, paint), stand));
    Piece chimney;  // where once was a fireplace
    chimney.Add(S::Box, {hearth, 1.9f, -.05f}, {.72f, 1.9f, .09f}, wall, .01f);
    chimney.Add(S::Box, {hearth, 2.58f, -.11f}, {.78f, .04f, .09f}, Painted, .03f);
    chimney.Add(S::Box, {hearth, .08f, -.10f}, {.75f, .08f, .07f}, Painted, .014f);
    // Sizes are halves, so .42 up and down from .42 reaches from the floor to .84. The front at z
    // -.15 stands .01 before that of the chimney, otherwise the bricks would not be seen.
    chimney.Add(S::Box, {hearth, .42f, -.06f}, {.44f, .42f, .09f}, Patterned(0xC08A70, 0xE2CDB6, Bricks), .02f);
    s.pieces.push_back(chimney);
    s.pieces.push_back(Placed(Portrait(Brass), {hearth, 1.94f, -.14f}));
    return s;
}

static Room Study() {
    Room room;
    room.bare = Bare;
    room.floors = {FloorBare, FloorDark, FloorOak, FloorCarpet, FloorLight};
    room.walls = {WallBare, WallLeaves, WallSage, WallStars, WallPine};

    room.Furnish("fireplace", {hearth, 0, -.16f},
                 {{"fireplace", WhiteFireplace()},
                  {"fireplace_stone", StoneFireplace()},
                  {"fireplace_brick", BrickFireplace()},
                  {"tiled_stove", TiledStove()}});
    Piece nook = ReadingNook(Walnut, Cloth(0xE9705A, 0xD4584A));
    // The cat is measured from the nook's own origin, not the room's, and has to be in it before
    // the nook goes into the list below.
    Put(nook, CatAsleep(), {.06f, .575f, -.33f}, {0, .15f, 0}, 1.05f);
    room.Furnish("bookcase", {-2.38f, 0, -.09f},
                 {{"bookcase", Library(Oak, Walnut)},
                  {"bookcase_white", ArchedBookcase(TableWhite, Plain(0xA9C8C0, 0))},
                  {"bookcase_dark", nook},
                  {"book_tree", BookTree()}});
    room.Furnish("desk", {1.72f, 0, -.10f},
                 {{"table_dark", Desk(TableDark)},
                  {"table_white", LetterDesk(TableWhite)},
                  {"table", RollTopDesk(TableOak, Walnut)},
                  {"drawing_table", DrawingTable(Oak)}});
    // .61 is the top of the nightstand that Bare sets up, .59 + .020. If either height changes,
    // the other must follow.
    room.Furnish("radio", {2.88f, .61f, -.33f},
                 {{"radio", Radio(Walnut)},
                  {"television", Television(Plain(0xE9705A, .05f, .2f))},
                  {"telephone", Telephone(Ceramic(0xC8453C))},
                  {"gramophone", Gramophone()}});
    room.Furnish("globe", {-1.46f, 0, -1.05f},
                 {{"globe", Globe(Walnut)},
                  {"planet", ModelPlanet(Walnut)},
                  {"crystal_ball", CrystalBall()},
                  {"telescope", Placed(Telescope(Gold, Walnut, Walnut), {}, {}, .80f)}});
    room.Furnish("stool", {1.50f, 0, -1.40f},
                 {{"chair", Stool(Oak, Cloth(0x5FA06E, 0x4F8F5E))},
                  {"chair_white", Placed(SpindleChair(TableWhite, Cloth(0x6C93D6, 0x5C83C6)), {}, {0, -.7f, 0})},
                  {"chair_red", BookStool({0xD8503F, 0xF0B44A, 0xC23F38}, Cloth(0xFFF0DC, 0xEAD2B4))},
                  {"armchair", Placed(OldArmchair(), {.42f, 0, .02f}, {0, .5f, 0}, .88f)}});
    Piece dog = Placed(Rug(Cloth(0xF3E3CB, 0xC98A6A, Wreath, 1.15f), Cream, 1.15f, .60f), {-.30f, 0, -2.05f});
    // Add gets no position, so rug and sleeper are already in room coordinates, he .08 to the
    // right of its middle.
    Put(dog, BiscuitSleeps(), {-.22f, .02f, -2.05f}, {0, -.15f, 0}, 1.15f);
    room.Add("dog", dog);
    Piece books;  // they have waited for a shelf for long, and have become a table
    // Books are reckoned at .045 each: six carry the mug at .27, and three carry the open book at
    // .135.
    Put(books, BookPile({0x2F6E8E, 0xE9705A, 0xF3E3C6, 0x5FA06E, 0xF4B94E, 0x8A5FA8}, .20f), {-2.48f, 0, -1.72f});
    Put(books, Mug(Ceramic(0xE9705A), Plain(0x6B3F26, .05f, .1f)), {-2.48f, .27f, -1.74f}, {0, .5f, 0}, 1.1f);
    Put(books, BookPile({0xE98E92, 0x4F86D9, 0xF6C35C}, .19f), {-2.05f, 0, -1.95f}, {0, .5f, 0});
    Put(books, OpenBook(0x5FA06E), {-2.05f, .135f, -1.95f}, {0, .3f, 0}, 1.1f);
    room.Add("books", books);
    return room;
}

static const Model model("study", Study);
