/*
 * Keeps one value per cell in a single row-by-row list and checks bounds on every access by
 * position.
 */
#pragma once

#include <vector>

#include "match3/model/NCoordinate.h"

// A value for each cell of a page, with a fall-back outside.
template <class T>
class NMapUtil {
public:
    NMapUtil() = default;
    NMapUtil(int w, int h, T initValue)
        : columns(w), rows(h), initValue(initValue), cells(static_cast<size_t>(w) * h, initValue) {}

    // Cells outside keep answering with the value given at construction, not with this one.
    void Clear(T value) { std::fill(cells.begin(), cells.end(), value); }
    bool IsInMap(int x, int y) const { return x >= 0 && x < columns && y >= 0 && y < rows; }
    // With 9 columns, (2, 3) lies at 2 + 9 * 3 = 29.
    T Get(int x, int y) const { return IsInMap(x, y) ? cells[x + columns * y] : initValue; }
    T Get(NCoordinate co) const { return Get(co.x, co.y); }
    void Set(int x, int y, T value) {
        if (IsInMap(x, y)) cells[x + columns * y] = value;
    }
    void Set(NCoordinate co, T value) { Set(co.x, co.y, value); }
    // Null outside, where Get would give the fall-back; the pointer lasts only as long as the list
    // behind it.
    T* Find(NCoordinate co) { return IsInMap(co.x, co.y) ? &cells[co.x + columns * co.y] : nullptr; }
    int width() const { return columns; }
    int height() const { return rows; }

private:
    int columns = 0, rows = 0;
    T initValue{};
    std::vector<T> cells;
};
