#pragma once

#include <algorithm>
#include <map>

#include "match3/model/DecorationArea.h"
#include "match3/model/NEraseCell.h"
#include "match3/model/NMapUtil.h"

// The grid of a page: its cells, where it has none, its walls and the areas that are still hidden.
//
// A cell under an unfinished decoration area counts as absent, unless the caller says otherwise. So do all cells of
// what reaches into one.
class NEraseMapBase {
public:
    explicit NEraseMapBase(ErasePlay& play) : play(play) {}
    virtual ~NEraseMapBase() = default;
    NEraseMapBase(const NEraseMapBase&) = delete;

    virtual void InitMap(int w, int h);

    ErasePlay& play;
    std::vector<DecorationArea> decorationAreaList;
    void OpenDecorationArea(DecorationArea& area);  // one of them
    int LampChainCount = 0;
    std::map<std::string, NElementName, std::less<>> LimitParaToNormal;  // the colours drawn for the slots "1" to "6"

    int width() const { return columns; }
    int height() const { return rows; }
    const std::vector<NCoordinate>& airCells() const { return airs; }

    bool IsInBox(NCoordinate co) const { return co.IsInBox(columns, rows); }
    bool IsInDecorateArea(NCoordinate co) const;  // of an area that is not open yet
    bool hasDecorationArea() const { return !decorationAreaList.empty(); }
    bool IsInside(NCoordinate co) const { return GetCell(co); }
    bool IsAirCell(NCoordinate co) const { return isAir.Get(co); }  // no cell, but falling elements pass
    bool IsObjectCanLink(NCoordinate co) const;
    bool IsObjectCanDrop(NCoordinate co) const;
    bool IsTopElement(const NEraseElement& element) const;

    // Null where there is none.
    NEraseCell* GetCell(NCoordinate co, bool considerDecorateArea = true) const {
        if (!IsInBox(co)) return nullptr;
        return (considerDecorateArea ? openCells : cells)[co.x + columns * co.y];
    }
    NEraseCell* GetCell(int x, int y) const { return GetCell({x, y}); }
    NEraseElement* GetElement(NCoordinate co, NElementLayer layer, NCellShape shape = NCellShape::CENTER,
                              bool considerDecorateArea = true) const {
        auto* cell = GetCell(co, considerDecorateArea);
        return cell ? cell->Get(layer, shape) : nullptr;
    }
    NEraseElement* GetElementOrEmpty(NCoordinate co, NElementLayer layer, NCellShape shape = NCellShape::CENTER) const;
    NEraseElement* GetElementCanBeLinked(NCoordinate co, NElementLayer layer,
                                         NCellShape shape = NCellShape::CENTER) const;
    NEraseElement* GetTopElement(NCoordinate co) const;
    NEraseElement* GetTopElement(NCoordinate co, std::initializer_list<NElementLayer> ignoreLayers) const;
    NDirection GetCellDirection(NCoordinate co, bool defaultBottom) const;

    // Outside and where there is no cell these do nothing.
    void SetElement(NCoordinate co, NEraseElement& element, bool setCoordinate);
    NEraseElement* RemoveElement(NCoordinate co, NElementLayer layer, NCellShape shape = NCellShape::CENTER);
    void RemoveCell(NCoordinate co);
    void AddCell(NCoordinate co);

    // Every coordinate of an area that lies on the page, column by column.
    template <class Action>
    void ForEachCell(const NMapArea& area, Action action) const {
        const int right = std::min(area.rightTop.x, columns), top = std::min(area.rightTop.y, rows);
        for (int x = std::max(area.leftBottom.x, 0); x < right; ++x)
            for (int y = std::max(area.leftBottom.y, 0); y < top; ++y) action(NCoordinate{x, y});
    }
    template <class Action>
    void ForEachCell(Action action) const {  // of the whole page
        ForEachCell({0, 0, columns, rows}, action);
    }

    // What the piece of a cell matches with, 0 where nothing can: at a glance, so not all neighbours need a look.
    // Pieces that fall or are hidden by an area have their key too. Two cells beyond each edge may be asked.
    const uint32_t* MatchKey(NCoordinate co) const { return &matchKeys[KeyIndex(co)]; }
    ptrdiff_t matchStride() const { return columns + 4; }  // from a row to the next

    NEraseElement* GetBamboo(NCoordinate co, bool isHorizontal) const {  // on the cell's lower or left edge
        return (isHorizontal ? bambooHList : bambooVList).Get(co);
    }

protected:
    // The cells of a row as GetCell finds them, for scans of the whole board.
    std::span<NEraseCell* const> Row(int y) const {
        return {openCells.data() + static_cast<size_t>(columns) * y, static_cast<size_t>(columns)};
    }
    bool HasHoles(int y) const { return rowHoles[y]; }  // hidden cells count, too
    void AddAirCell(NCoordinate co);
    void HideDecorationAreas();  // and show what is open

    NMapUtil<NDirection> dropDirections;
    NMapUtil<NEraseElement*> bambooHList, bambooVList;

private:
    size_t KeyIndex(NCoordinate co) const { return (co.y + 2) * matchStride() + co.x + 2; }
    NEraseCell* NewCell(NCoordinate co);

    int columns = 0, rows = 0;
    std::vector<NEraseCell*> cells, openCells;  // all of them; without those that are hidden
    std::vector<NCoordinate> airs;
    NMapUtil<bool> isAir;  // of each of them
    std::vector<uint32_t> matchKeys;
    std::vector<int> rowHoles;  // in each row
};
