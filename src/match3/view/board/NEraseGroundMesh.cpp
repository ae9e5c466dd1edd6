/*
 * Builds one mesh for a floor or cover out of tiles that sit on the corners of cells, so a board
 * of 9 x 9 cells has 10 x 10 tiles. SetPiece and CleanMesh only change the index that each tile
 * keeps, and UpdateMesh turns the indices into quads, asking the adapter for the texture corners.
 * InitMap has to come first, as it sizes the indices and takes over the adapter.
 */
#include "match3/view/board/NEraseGroundMesh.h"

#include "core/numbers/NConsistentRandom.h"
#include "engine/draw/DrawTemplates.h"

DESCRIBE(NEraseGroundMesh) { FIELD(tiles); }

static constexpr float border = 0.01f;  // of a tile, so that its neighbours don't show at its edge

static Vector2 Corner(int id, const Vector2& low, const Vector2& high) {
    return {id & 1 ? high.x : low.x, id & 2 ? high.y : low.y};
}

Vector2 NUVGroundAdapter::GetUV(int x, int y, int id, int index) const {
    struct Tile {
        int slot;
        bool isFlippedX, isFlippedY;
    };
    // Slots 0 to 4 stand for one cell, a lower pair, a left pair, a diagonal and three cells;
    // mirroring gives the rest. Index 7 lacks the upper right cell, so it is slot 4, which
    // unmirrored serves 11, turned round in x.
    static constexpr Tile tiles[16]{{5, false, false}, {0, false, false}, {0, true, false}, {1, false, false},
                                    {0, false, true},  {2, false, false}, {3, true, false}, {4, true, false},
                                    {0, true, true},   {3, false, false}, {2, true, false}, {4, false, false},
                                    {1, false, true},  {4, true, true},   {4, false, true}, {5, false, false}};
    const auto [slot, isFlippedX, isFlippedY] = tiles[index & 15];
    constexpr int columns = 3;
    constexpr float width = 1.0f / columns, height = 0.25f;
    // The lighter shade begins a checkerboard, whose phase a tile that is mirrored once would turn round.
    const bool isOther = ((x + y) % 2 == 0) == (isFlippedX == isFlippedY);
    const Vector2 low{static_cast<float>(slot % columns) * width,
                      static_cast<float>(slot / columns) * height + (isOther ? 0.5f : 0.0f)};
    return Corner(id ^ (isFlippedX ? 1 : 0) ^ (isFlippedY ? 2 : 0), low + Vector2{border, border},
                  low + Vector2{width - border, height - border});
}

Vector2 NUVElementAdapter::GetUV(int x, int y, int id, int index) const {
    constexpr int columns = 4, full = 15, variants = 5;
    int slot = index & 15;
    // The draw is fed only with x + y, so a rebuilt mesh keeps its variants, and tiles such as (0,
    // 3) and (1, 2) get the same one.
    if (slot == full && _hasDecoration) slot += NConsistentRandom(x + y + 10000).Range(0, variants - 1);
    constexpr float width = 1.0f / columns;
    const float height = _hasDecoration ? 0.2f : 0.25f;
    const Vector2 low{static_cast<float>(slot % columns) * width, static_cast<float>(slot / columns) * height};
    return Corner(id, low + Vector2{border, border}, low + Vector2{width - border, height - border});
}

void NEraseGroundMesh::InitMap(int width, int height, int size, std::unique_ptr<IUVAdapter> uvAdapter) {
    _uvAdapter = std::move(uvAdapter);
    _width = width + 1;
    _height = height + 1;
    _size = static_cast<float>(size);
    _uvIndex.assign(static_cast<size_t>(_width) * _height, 0);
    vertices.clear();
    vertices.reserve(_uvIndex.size() * 4);
    DisplayAll();
}

void NEraseGroundMesh::Mark(int x, int y, int bit, bool isThere) {
    // at() checks only the flat index: x has to stay within 0 to _width - 1, or it could land in a
    // neighbouring row.
    int& index = _uvIndex.at(static_cast<size_t>(x) + static_cast<size_t>(y) * _width);
    index = isThere ? index | bit : index & ~bit;
}

void NEraseGroundMesh::SetPiece(int x, int y, bool hasPiece) {
    // The cell is the upper right one of tile (x, y) and the lower left one of tile (x + 1, y +
    // 1). A lone cell (0, 0) gives its four tiles the indices 8, 4, 2 and 1.
    Mark(x, y, 8, hasPiece);
    Mark(x + 1, y, 4, hasPiece);
    Mark(x, y + 1, 2, hasPiece);
    Mark(x + 1, y + 1, 1, hasPiece);
}

void NEraseGroundMesh::CleanMesh() { std::fill(_uvIndex.begin(), _uvIndex.end(), 0); }

void NEraseGroundMesh::UpdateMesh() {
    vertices.clear();
    texture = tiles->texture;
    for (int y = 0; y < _height; ++y)
        for (int x = 0; x < _width; ++x) {
            const int index = TileIndex(x, y);
            // No cell touches this corner, so it gets no quad.
            if (!index) continue;
            const Vector2 low{(static_cast<float>(x) - 0.5f) * _size, (static_cast<float>(y) - 0.5f) * _size};
            for (const int id : {0, 2, 3, 1}) {  // around its edge
                const Vector2 part = _uvAdapter->GetUV(x, y, id, index);
                const Vector2 uv = tiles->uvLowerLeft + (tiles->uvUpperRight - tiles->uvLowerLeft) * part;
                vertices.push_back({Corner(id, low, low + Vector2{_size, _size}), uv});
            }
        }
}

void NEraseGroundMesh::DisplayAll() {
    // The outer tiles reach half a cell past the board: 9 cells in a row cover -0.5 to 9.5.
    const float outside = _size / 2;
    SetDisplayArea({-outside, -outside, static_cast<float>(_width) * _size, static_cast<float>(_height) * _size});
}

void NEraseGroundMesh::SetDisplayArea(const Rect& rect) {
    material.Own().SetVector("_MaskArea", {rect.x, rect.y, rect.Right(), rect.Top()});
}

void NEraseGroundMesh::SetSorting(SortingLayer layer, int order) {
    sortingLayer = layer;
    sortingOrder = order;
}
