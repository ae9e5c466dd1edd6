/*
 * Small integer value types for working on the grid: single cells, rectangles kept as position and
 * size, and areas kept as two corners. Cells can be added, scaled or moved a step, and the result
 * is never clamped, so it may lie outside the page until IsInBox or Contains has been asked.
 * Rectangles and areas both end one past their last column and row.
 */
#pragma once

#include <array>
#include <string>

#include "engine/base/Math.h"
#include "match3/model/Vocabulary.h"

class JsonNode;

// A cell of a page: the column from the left, the row from the bottom.
struct NCoordinate {
    // A default coordinate is the cell <0,0>, not `invalid`; whoever means "no cell" has to say
    // so.
    int x = 0, y = 0;

    static const NCoordinate zero, invalid;  // invalid: no cell

    constexpr bool operator==(const NCoordinate&) const = default;
    // Knows nothing of `invalid`: adding <1,1> to it gives <0,0>, an ordinary cell. Compare before
    // calculating.
    constexpr NCoordinate operator+(NCoordinate o) const { return {x + o.x, y + o.y}; }
    constexpr NCoordinate operator-(NCoordinate o) const { return {x - o.x, y - o.y}; }
    constexpr NCoordinate operator*(int s) const { return {x * s, y * s}; }
    constexpr NCoordinate operator+(NDirection d) const {  // one step; only the nine directions move
        switch (d) {
            case NDirection::LEFT:
                return {x - 1, y};
            case NDirection::RIGHT:
                return {x + 1, y};
            case NDirection::TOP:
                return {x, y + 1};
            case NDirection::BOTTOM:
                return {x, y - 1};
            case NDirection::LEFT_TOP:
                return {x - 1, y + 1};
            case NDirection::RIGHT_TOP:
                return {x + 1, y + 1};
            case NDirection::LEFT_BOTTOM:
                return {x - 1, y - 1};
            case NDirection::RIGHT_BOTTOM:
                return {x + 1, y - 1};
            default:
                // NONE and combinations without a case above stay where they are, so a loop that
                // steps until it leaves the page would not end with them.
                return *this;
        }
    }

    // One comparison covers both ends, since -1 turns into 4294967295. The sizes are converted as
    // well and must not be negative.
    constexpr bool IsInBox(int w, int h) const {  // below 0 is far beyond any size
        return static_cast<unsigned>(x) < static_cast<unsigned>(w) &&
               static_cast<unsigned>(y) < static_cast<unsigned>(h);
    }
    constexpr bool IsConnect(NCoordinate o) const {  // they share a side
        const int dx = x - o.x, dy = y - o.y;
        // A cell is not connected to itself, nor to its diagonal neighbours.
        return (dx == 0 && (dy == 1 || dy == -1)) || (dy == 0 && (dx == 1 || dx == -1));
    }
    std::string ToString() const;   // "<2,5>"
    JsonNode Serialize() const;     // [2,5]
    Vector2 ToMapPosition() const;  // the cell's centre in board units

    static NDirection MakeDirection(NCoordinate from, NCoordinate to);
    static constexpr float Dot(NCoordinate a, NCoordinate b) { return static_cast<float>(a.x * b.x + a.y * b.y); }
};

// The class is incomplete inside its own braces, so its constants get their values here; `inline`
// lets many sources include them.
inline constexpr NCoordinate NCoordinate::zero{0, 0};
inline constexpr NCoordinate NCoordinate::invalid{-1, -1};

struct NRectInt {
    NCoordinate position, size;

    constexpr NRectInt() = default;
    constexpr NRectInt(int xMin, int yMin, int width, int height) : position{xMin, yMin}, size{width, height} {}
    constexpr int xMin() const { return position.x; }
    // Position plus size, so the first column outside: xMin 2 and width 4 give 6, for columns 2 to
    // 5.
    constexpr int xMax() const { return position.x + size.x; }
    constexpr int yMin() const { return position.y; }
    constexpr int yMax() const { return position.y + size.y; }
    constexpr bool operator==(const NRectInt&) const = default;
};

struct NMapArea {
    NCoordinate leftBottom;  // inside
    NCoordinate rightTop;    // the first column and row outside

    constexpr NMapArea() = default;
    constexpr NMapArea(int x, int y, int w, int h) : leftBottom{x, y}, rightTop{x + w, y + h} {}
    constexpr int width() const { return rightTop.x - leftBottom.x; }
    constexpr int height() const { return rightTop.y - leftBottom.y; }
    constexpr bool Contains(NCoordinate co) const {
        // The upper bounds are excluded, so areas side by side share no cell and a default area
        // contains none.
        return co.x >= leftBottom.x && co.x < rightTop.x && co.y >= leftBottom.y && co.y < rightTop.y;
    }
    static NMapArea Combine(const NMapArea& a, const NMapArea& b);
    constexpr bool operator==(const NMapArea&) const = default;
};
