/*
 * Turns a sprite and an area into quads for the three modes. A stretched sprite is a single quad;
 * otherwise Cut divides each axis by itself into pieces, and crossing all rows with all columns
 * gives the quads. One shrinking factor for the borders is shared by both axes. The piece lists
 * are static, so AddSpriteQuads must not run on two threads at once.
 */
#include "engine/draw/SpriteShape.h"

#include <algorithm>
#include <cmath>

std::array<Vertex, 4> SpriteQuad(const Sprite& sprite, const Rect& area, PackedColor color) {
    const Rect at = sprite.PixelArea(area);
    return UprightQuad({at.x, at.y}, {at.Right(), at.Top()}, sprite.uvLowerLeft, sprite.uvUpperRight, color);
}

namespace {

// A stretch of one axis, with its part of the texture.
struct Piece {
    float from, to, uvFrom, uvTo;
    bool isBorder;
};
constexpr int mostTiles = 256;  // along one axis; more could not be told apart anyway

void Cut(std::vector<Piece>& pieces, float from, float length, float uvFrom, float uvTo, float ownLength, float border,
         float farBorder, float fit, bool isTiled) {
    pieces.clear();
    // An empty axis leaves no pieces, and thus no quads at all.
    if (length <= 0 || ownLength <= 0) return;
    // Texture parts for one unit; negative on the vertical axis, where the texture counts from its
    // top.
    const float uv = (uvTo - uvFrom) / ownLength, to = from + length;
    const float first = from + border * fit, last = to - farBorder * fit;
    // Without fit, unlike the line above: a shrunken border still shows its whole part of the
    // texture.
    const float uvFirst = uvFrom + border * uv, uvLast = uvTo - farBorder * uv;
    if (border > 0) pieces.push_back({from, first, uvFrom, uvFirst, true});
    const float tile = ownLength - border - farBorder;
    // Borders that leave no middle, or too many tiles, fall back to one stretched piece.
    if (!isTiled || tile <= 0 || (last - first) / tile > mostTiles) {
        if (last > first) pieces.push_back({first, last, uvFirst, uvLast, false});
    } else {
        // Own length 30 with borders of 10 makes tiles of 10. Over a length of 95 the middle runs
        // from 10 to 85: seven whole tiles and a half one, whose texture part is cut as well. The
        // small tolerance keeps rounding from adding a sliver.
        for (int i = 0; first + i * tile < last - 1e-3f; ++i) {
            const float at = first + i * tile, end = std::min(at + tile, last);
            pieces.push_back({at, end, uvFirst, uvFirst + (end - at) * uv, false});
        }
    }
    if (farBorder > 0) pieces.push_back({last, to, uvLast, uvTo, true});
}

}  // namespace

void AddSpriteQuads(std::vector<Vertex>& quads, const Sprite& sprite, const Rect& area, SpriteMode mode,
                    PackedColor color, bool isCenterFilled) {
    if (mode == SpriteMode::Simple || (mode == SpriteMode::Sliced && !sprite.IsSliced())) {
        const auto quad = SpriteQuad(sprite, area, color);
        quads.insert(quads.end(), quad.begin(), quad.end());
        return;
    }
    const Vector2 low = sprite.uvLowerLeft, high = sprite.uvUpperRight;
    const Sides &reach = sprite.reach, &border = sprite.border;
    // What repeats must repeat at its own size, so only a nine-slice keeps what reaches beyond it.
    const Rect at = sprite.IsSliced() ? sprite.PixelArea(area) : area;
    // Borders are measured from the sides of the pixels, so the own size must count the reach too.
    const Vector2 beyond = sprite.IsSliced() ? Vector2{reach.left + reach.right, reach.bottom + reach.top} : Vector2{};
    const Vector2 own = sprite.size + beyond;
    const bool isTiled = mode == SpriteMode::Tiled;
    // Without room for them all borders shrink alike, so that round corners stay round.
    const float fit = std::min({1.0f, at.width / std::max(border.left + border.right, 1e-6f),
                                at.height / std::max(border.bottom + border.top, 1e-6f)});
    static std::vector<Piece> columns, rows;  // only to keep their memory
    Cut(columns, at.x, at.width, low.x, high.x, own.x, border.left, border.right, fit, isTiled);
    Cut(rows, at.y, at.height, low.y, high.y, own.y, border.bottom, border.top, fit, isTiled);
    for (const Piece& row : rows)
        for (const Piece& column : columns) {
            // Only a piece between the borders on both axes belongs to the center.
            if (!isCenterFilled && !row.isBorder && !column.isBorder) continue;
            const auto quad = UprightQuad({column.from, row.from}, {column.to, row.to}, {column.uvFrom, row.uvFrom},
                                          {column.uvTo, row.uvTo}, color);
            quads.insert(quads.end(), quad.begin(), quad.end());
        }
}
