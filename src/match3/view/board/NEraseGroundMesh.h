#pragma once

#include <memory>

#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Sprite.h"

// Which part of the texture a tile shows. `index`: which of the four cells around its middle are there, 1 the lower
// left, 2 the lower right, 4 the upper left, 8 the upper right. `id`: the corner, 0 lower left, 1 lower right, 2 upper
// left, 3 upper right. The answer counts from the lower left of the picture.
class IUVAdapter {
public:
    virtual ~IUVAdapter() = default;
    virtual Vector2 GetUV(int x, int y, int id, int index) const = 0;
};

// The floor. Its texture has six tiles, which mirrored give all others, in two shades that alternate.
class NUVGroundAdapter : public IUVAdapter {
public:
    Vector2 GetUV(int x, int y, int id, int index) const override;
};

// What covers cells in one piece: a tile for each index, and maybe five variants of the full one.
class NUVElementAdapter : public IUVAdapter {
public:
    explicit NUVElementAdapter(bool hasDecoration) : _hasDecoration(hasDecoration) {}
    Vector2 GetUV(int x, int y, int id, int index) const override;

private:
    bool _hasDecoration;
};

// Something that lies on many cells as one picture: tiles around the corners of the cells, chosen by which of the four
// cells there belong to it. The origin is the lower left corner of cell (0, 0).
class NEraseGroundMesh : public MeshRenderer {
    DESCRIBED(NEraseGroundMesh, MeshRenderer)

public:
    void InitMap(int width, int height, int size, std::unique_ptr<IUVAdapter> uvAdapter);  // in cells
    // Seen after the next UpdateMesh.
    void SetPiece(int x, int y, bool hasPiece);
    void CleanMesh();
    void UpdateMesh();

    void DisplayAll();
    void SetDisplayArea(const Rect& rect);  // shows only that, in its own space
    void SetSorting(SortingLayer layer, int order);
    void SetAlpha(float alpha) { color.a = alpha; }

    int TileIndex(int x, int y) const { return _uvIndex.at(static_cast<size_t>(x) + static_cast<size_t>(y) * _width); }

private:
    void Mark(int x, int y, int bit, bool isThere);

    Ref<Sprite> tiles;  // the picture; its recipe says "alone"
    std::unique_ptr<IUVAdapter> _uvAdapter;
    int _width = 0, _height = 0;  // in tiles
    float _size = 0;
    std::vector<int> _uvIndex;
};
