/*
 * Checks how a modelled room is split into pictures that the game lays over each other. SmallRoom
 * builds a room with a floor, two walls and two pieces of furniture; tests render it directly or
 * turn it into an Album of shots and places. They compare the layers with the whole room, see
 * which changes give a shot a new key, and look at the positions kept for furniture, steam and
 * fire.
 */
#include <gtest/gtest.h>

#include "baker/Models.h"
#include "baker/Picture.h"

using namespace rooms;

namespace {

// Without a pattern the surface is plain. Patterns are plain function pointers, so only lambdas
// without captures can be passed.
Material Paint(V colour, float (*pattern)(V, V) = nullptr) {
    return {.colour = colour, .second = {.9f, .9f, .9f}, .pattern = pattern};
}

// A room with a box that hangs and one that stands, half before the other.
Room SmallRoom(float (*pattern)(V, V) = nullptr) {
    Room room;
    room.bare = [](const Material& floor, const Material& wall) {
        Piece shell;
        shell.Add(Shape::Box, {0, -.05f, -4.5f}, {5, .05f, 4.6f}, floor);
        shell.Add(Shape::Box, {0, 4, .05f}, {5, 4, .05f}, wall);
        Scene scene;
        scene.pieces = {shell};
        scene.lights = {{{-3, 6, -6}, {3, 3, 3}, 1, 8}};
        return scene;
    };
    room.floors = {{"floor", Paint({.5f, .3f, .1f})}};
    room.walls = {{"wall", Paint({.6f, .7f, .6f})}, {"other_wall", Paint({.3f, .3f, .8f})}};
    Piece box;
    // Both places below get this same piece, so a pattern given to SmallRoom changes the picture
    // and the stool but neither floor nor walls.
    box.Add(Shape::Box, {0, .5f, 0}, {.6f, .5f, .3f}, Paint({.7f, .1f, .1f}, pattern), .05f);
    room.Furnish("picture", {.5f, 1, -.4f}, {{"red", box}});
    room.Furnish("stool", {0, 0, -1.5f}, {{"stool", box}});
    return room;
}

void Lay(rooms::Picture& on, const rooms::Picture& layer) {
    for (int i = 0; i < on.across * on.down; ++i) {
        const float x = on.left + (i % on.across + .5f) / on.scale, y = on.top + (i / on.across + .5f) / on.scale;
        // Rounds down and not towards zero, or a place just left of the layer, at -.5, would fall
        // into column 0 and smear its edge.
        const int u = static_cast<int>(std::floor((x - layer.left) * layer.scale));
        const int v = static_cast<int>(std::floor((y - layer.top) * layer.scale));
        if (u < 0 || v < 0 || u >= layer.across || v >= layer.down) continue;
        const int from = v * layer.across + u;
        on.colour[i] = on.colour[i] * (1 - layer.cover[from]) + layer.colour[from];
    }
}

}  // namespace

TEST(Models, LayersLaidOverEachOtherLookLikeTheWholeRoom) {
    const Room room = SmallRoom();
    const Material &floor = room.floors[0].material, &wall = room.walls[0].material;
    const rooms::Picture frame{.scale = .25f};
    Scene scene = room.bare(floor, wall);
    for (const Room::Place& place : room.places) scene.pieces.push_back(place.styles[0].piece);
    const rooms::Picture whole = Render(scene, frame);

    rooms::Picture layered = frame;
    layered.Clear();
    Lay(layered, RenderFloor(room, floor, frame)), Lay(layered, RenderWalls(room, wall, frame));
    // The order matters: places go from back to front, and each shadow lies under its own piece
    // but over all that was laid before.
    for (const Room::Place& place : room.places) {
        Lay(layered, RenderShadow(room, place, place.styles[0].piece, frame));
        Lay(layered, RenderPiece(room, place, place.styles[0].piece, frame));
    }
    double apart = 0;
    for (size_t i = 0; i < whole.colour.size(); ++i) apart += Length(whole.colour[i] - layered.colour[i]);
    // The layers need not match exactly; the mean difference in colour per texel has to stay below
    // .03.
    EXPECT_LT(apart / static_cast<double>(whole.colour.size()), .03);
}

TEST(Models, APictureIsMadeAnewWhenWhatItShowsChangesAndOnlyThen) {
    const auto key = [](const Album& album, const char* name) { return album.shots.at(name).key.Text(); };
    const Album plain = AlbumOf(SmallRoom()), same = AlbumOf(SmallRoom());
    const Album striped = AlbumOf(SmallRoom([](V side, V) { return side.x > .2f ? 1.f : 0.f; }));
    const Album dotted = AlbumOf(SmallRoom([](V side, V) { return side.x > .3f ? 1.f : 0.f; }));
    EXPECT_EQ(key(plain, "stool"), key(same, "stool"));
    EXPECT_NE(key(plain, "stool"), key(striped, "stool"));
    // The two patterns differ only in where the stripe begins, .2 or .3, and that must be enough
    // for a new key.
    EXPECT_NE(key(dotted, "stool"), key(striped, "stool"));
    EXPECT_EQ(key(plain, "wall"), key(striped, "wall"));
    EXPECT_NE(key(plain, "wall"), key(plain, "other_wall"));
}

TEST(Models, AlbumsTellWherePicturesBelong) {
    const Album album = AlbumOf(SmallRoom());
    const JsonNode& stool = album.places[3];  // behind floor, walls and the picture
    EXPECT_EQ(stool["name"].Text(), "stool");
    // What stands is held where it touches the floor.
    const ::Picture picture = album.shots.at("stool").take(.25f);
    // The pivot is counted from the bottom, so this is its distance from the top: a pivotY of .25
    // in a height of 100 gives 75, between the limits of 60 and 100.
    const float foot = (1 - picture.pivotY) * picture.height;
    EXPECT_GT(foot, picture.height * .6f);
    EXPECT_LT(foot, picture.height);
    EXPECT_NEAR(picture.pivotX, .5f, .05f);
}

TEST(Models, SteamAndFlamesAreLeftToTheGame) {
    const auto stove = [](bool isLit) {
        Material steam = Paint({1, 1, 1}), flame = Paint({1, .5f, .1f});
        steam.gloss = 0, steam.clear = .7f, steam.motion = Motion::Rises, flame.motion = Motion::Burns;
        Piece p;
        p.Add(Shape::Box, {0, .5f, 0}, {.6f, .5f, .3f}, Paint({.3f, .3f, .3f}));
        if (isLit) {
            p.Add(Shape::Egg, {.2f, 1.3f, 0}, {.1f, .1f, .1f}, steam);
            p.Add(Shape::Egg, {.2f, 1.5f, 0}, {.1f, .1f, .1f}, steam).Blend(.05f);
            p.Add(Shape::Egg, {0, .5f, -.3f}, {.1f, .2f, .1f}, flame);
        }
        Room room = SmallRoom();
        room.Furnish("stove", {0, 0, -1}, {{"stove", p}});
        return AlbumOf(room);
    };
    const Album lit = stove(true), cold = stove(false);
    // Solids that rise or burn are kept out of the still picture, so lighting the stove doesn't
    // change its key; the flame gets a shot of its own.
    EXPECT_EQ(lit.shots.at("stove").key.Text(), cold.shots.at("stove").key.Text());
    EXPECT_TRUE(lit.shots.contains("stove_fire") && !cold.shots.contains("stove_fire"));
    const JsonNode& place = lit.places[lit.places.Count() - 1];
    ASSERT_EQ(place["steam"]["stove"].Count(), 1);  // one cloud, however many solids it has
    // The second number is the height: the steam begins above the flame, as its solids do in the
    // model.
    EXPECT_GT(place["steam"]["stove"][0][1].Number(), place["fire"]["stove"][1].Number());
}
