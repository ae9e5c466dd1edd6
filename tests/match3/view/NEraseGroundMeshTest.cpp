/*
 * Checks which part of a texture each ground tile shows and how cells are turned into tile
 * indices. A tile lies on the corner where four cells meet, and its index has one bit for each of
 * them. The adapters turn that index and the place into texture coordinates, which the tests
 * compare as short texts.
 */
#include <gtest/gtest.h>

#include "match3/view/board/NEraseGroundMesh.h"

// What a tile shows of the texture: its corners from the lower left, in parts of tiles.
static std::string Corners(const IUVAdapter& adapter, int x, int y, int index, Vector2 tiles) {
    std::string text;
    for (int id = 0; id < 4; ++id) {
        const Vector2 at = adapter.GetUV(x, y, id, index) * tiles;
        // Rounding removes the error of the division by the number of tiles. One digit for each
        // coordinate is enough, as the textures here have at most five rows.
        text += std::to_string(std::lround(at.x)) + std::to_string(std::lround(at.y)) + (id < 3 ? " " : "");
    }
    return text;
}

TEST(NEraseGroundMesh, TheFloorMirrorsSixTilesAndAlternatesTheirShade) {
    const NUVGroundAdapter floor;
    const Vector2 tiles{3, 4};
    const struct {
        int x, index;
        const char* corners;
    } cases[] = {
        {0, 1, "02 12 03 13"},  // one cell, lower left
        {0, 2, "10 00 11 01"},  // mirrored once: the other shade
        {0, 4, "01 11 00 10"},  {0, 8, "13 03 12 02"},  {1, 8, "11 01 10 00"},
        {0, 15, "23 33 24 34"}, {1, 15, "21 31 22 32"},
    };
    for (const auto& [x, index, corners] : cases) EXPECT_EQ(Corners(floor, x, 0, index, tiles), corners) << index;
}

TEST(NEraseGroundMesh, CoversHaveATileForEachIndexAndOnePlaceAlwaysTheSameVariant) {
    // Index 6 in four columns is column 2 of row 1, as 6 = 1 * 4 + 2.
    EXPECT_EQ(Corners(NUVElementAdapter(false), 0, 0, 6, {4, 4}), "21 31 22 32");
    const NUVElementAdapter decorated(true);
    EXPECT_EQ(Corners(decorated, 3, 4, 15, {4, 5}), Corners(decorated, 3, 4, 15, {4, 5}));
    bool areAllEqual = true;
    for (int x = 0; x < 10; ++x)
        areAllEqual &= Corners(decorated, x, 0, 15, {4, 5}) == Corners(decorated, 0, 0, 15, {4, 5});
    EXPECT_FALSE(areAllEqual);
}

TEST(NEraseGroundMesh, ACellBelongsToTheFourTilesAroundIt) {
    NEraseGroundMesh mesh;
    // Two cells by one need three tiles by two, because tiles also lie along the outer edges.
    mesh.InitMap(2, 1, 128, std::make_unique<NUVGroundAdapter>());
    const auto tiles = [&] {
        std::vector<int> all;
        for (int y = 0; y < 2; ++y)
            for (int x = 0; x < 3; ++x) all.push_back(mesh.TileIndex(x, y));
        return all;
    };
    mesh.SetPiece(0, 0, true);
    mesh.SetPiece(0, 0, true);
    // Cell 0,0 is the upper right of tile 0,0 (8), the upper left of tile 1,0 (4), the lower right
    // of tile 0,1 (2) and the lower left of tile 1,1 (1). Setting it twice changes nothing, as
    // bits are set and not added up.
    EXPECT_EQ(tiles(), (std::vector{8, 4, 0, 2, 1, 0}));
    mesh.SetPiece(1, 0, true);
    // Tile 1,0 now touches both cells: 4 + 8 = 12. Above it, 1 + 2 = 3.
    EXPECT_EQ(tiles(), (std::vector{8, 12, 4, 2, 3, 1}));
    mesh.SetPiece(0, 0, false);
    mesh.SetPiece(0, 0, false);
    EXPECT_EQ(tiles(), (std::vector{0, 8, 4, 0, 2, 1}));
}
