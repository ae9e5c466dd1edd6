/*
 * Builds the board's grid and keeps two views of it in step: cells holds what exists, openCells
 * the same pointers with null where an unfinished decoration area hides them. InitMap comes first,
 * as it sizes the tables and then makes the cells, which are given pointers into matchKeys and
 * rowHoles. After that a change has to reach openCells too: AddCell and OpenDecorationArea end in
 * HideDecorationAreas, which builds it anew, while RemoveCell clears both views itself. Lookups go
 * through GetCell, so by default a hidden cell answers like a missing one.
 */
#include "match3/model/NEraseMapBase.h"

#include <algorithm>

void NEraseMapBase::InitMap(int w, int h) {
    columns = w;
    rows = h;
    airs.clear();
    isAir = {w, h, false};
    cells.clear();
    // Both tables need their final size before the first NewCell, which hands out addresses inside
    // them; a later resize could move the data. A 9 by 9 board gets 13 * 13 = 169 keys and {0, 0}
    // sits at 2 * 13 + 2 = 28, so keys two cells beyond an edge still exist.
    matchKeys.assign(static_cast<size_t>(matchStride()) * (h + 4), 0);
    rowHoles.assign(h, 0);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) cells.push_back(NewCell({x, y}));
    openCells = cells;
    bambooHList = bambooVList = NMapUtil<NEraseElement*>(w, h, nullptr);
    dropDirections = NMapUtil<NDirection>(w, h, NDirection::NONE);
    LampChainCount = 0;
}

NEraseCell* NEraseMapBase::NewCell(NCoordinate co) {
    return play.Make<NEraseCell>(play, co, &matchKeys[KeyIndex(co)], &rowHoles[co.y]);
}

void NEraseMapBase::HideDecorationAreas() {
    openCells = cells;
    const auto hide = [this](NCoordinate co) {
        if (IsInBox(co)) openCells[co.x + columns * co.y] = nullptr;
    };
    for (const auto* cell : cells) {
        if (!cell || !IsInDecorateArea(cell->coordinate)) continue;
        hide(cell->coordinate);
        // What reaches into the area waits as a whole, or half of it would stay when the rest is gone.
        if (const auto* object = cell->Get(NElementLayer::OBJECT))
            std::ranges::for_each(object->GetCoordinates(), hide);
    }
}

void NEraseMapBase::OpenDecorationArea(DecorationArea& area) {
    // The flag has to change before the rebuild, which asks IsInDecorateArea and would hide the
    // area again.
    area.isFinishedByLogic = true;
    area.isInDelaySegment = false;
    HideDecorationAreas();
}

bool NEraseMapBase::IsInDecorateArea(NCoordinate co) const {
    return std::any_of(decorationAreaList.begin(), decorationAreaList.end(),
                       [co](const auto& area) { return !area.isFinishedByLogic && area.IsInDecorateArea(co); });
}

bool NEraseMapBase::IsObjectCanLink(NCoordinate co) const {
    const auto* cell = GetCell(co);
    return cell && !cell->isFrozen();
}

bool NEraseMapBase::IsObjectCanDrop(NCoordinate co) const {
    const auto* cell = GetCell(co);
    return cell && cell->canDrop();
}

bool NEraseMapBase::IsTopElement(const NEraseElement& element) const {
    return GetTopElement(element.coordinate) == &element;
}

NEraseElement* NEraseMapBase::GetElementOrEmpty(NCoordinate co, NElementLayer layer, NCellShape shape) const {
    auto* cell = GetCell(co);
    return cell ? &cell->GetOrEmpty(layer, shape) : nullptr;
}

NEraseElement* NEraseMapBase::GetElementCanBeLinked(NCoordinate co, NElementLayer layer, NCellShape shape) const {
    return IsObjectCanLink(co) ? GetElement(co, layer, shape) : nullptr;
}

NEraseElement* NEraseMapBase::GetTopElement(NCoordinate co) const { return GetTopElement(co, {}); }

NEraseElement* NEraseMapBase::GetTopElement(NCoordinate co, std::initializer_list<NElementLayer> ignoreLayers) const {
    const auto* cell = GetCell(co);
    return cell ? cell->GetTopElement(ignoreLayers, NElementLayer::SAND) : nullptr;
}

NDirection NEraseMapBase::GetCellDirection(NCoordinate co, bool defaultBottom) const {
    if (!IsInside(co) && !IsAirCell(co)) return NDirection::NONE;
    const auto direction = dropDirections.Get(co);
    return direction == NDirection::NONE && defaultBottom ? NDirection::BOTTOM : direction;
}

void NEraseMapBase::SetElement(NCoordinate co, NEraseElement& element, bool setCoordinate) {
    auto* cell = GetCell(co);
    if (!cell) return;
    if (setCoordinate) element.SetCoordinate(co);
    cell->Set(element.layer(), element);
}

NEraseElement* NEraseMapBase::RemoveElement(NCoordinate co, NElementLayer layer, NCellShape shape) {
    auto* element = GetElement(co, layer, shape);
    if (!element) return nullptr;
    // A piece over several cells is entered in each of them, so it has to leave them all.
    for (NCoordinate covered : element->GetCoordinates())
        if (auto* cell = GetCell(covered)) cell->Remove(layer, shape);
    return element;
}

void NEraseMapBase::RemoveCell(NCoordinate co) {
    if (!IsInside(co)) return;
    // A hole leaves the row's count while the cell can still be asked. A hidden cell doesn't get
    // here, as IsInside goes by openCells.
    rowHoles[co.y] -= GetCell(co)->IsHole();
    cells[co.x + columns * co.y] = openCells[co.x + columns * co.y] = nullptr;
    matchKeys[KeyIndex(co)] = 0;
}

void NEraseMapBase::AddAirCell(NCoordinate co) {
    airs.push_back(co);
    isAir.Set(co, true);
}

void NEraseMapBase::AddCell(NCoordinate co) {
    // A hidden cell counts as present here, or a second one would replace it.
    if (!IsInBox(co) || GetCell(co, false)) return;
    cells[co.x + columns * co.y] = NewCell(co);
    HideDecorationAreas();
}
