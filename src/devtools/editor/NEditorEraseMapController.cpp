/*
 * Applies the designer's edits to the map and repeats them on the board that shows it. Most edits
 * change eraseMap() first and then touch the view, which is skipped when there is no board.
 * Placements enter through SetElement, which sends them to the cells outside the board, to the
 * chosen difficulty or to the common elements. Marks and rulers are kept here beside the map, so a
 * new map or a new size has to renew them too. Views show elements that the page holds, so the
 * board is closed before the page is replaced.
 */
#include "devtools/editor/NEditorEraseMapController.h"

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/EraseElements.h"
#include "match3/view/board/ElementArt.h"

namespace NMatch3Editor {

using enum NElementName;

// The board ---------------------------------------------------------------------------------------------------------

NEditorEraseMapController::NEditorEraseMapController(Ref<RectTransform> mapArea) : _mapArea(mapArea) {
    // Makes the whole default map a single area, as both sizes are the same.
    InitMap(NEraseDefine::DEFAULT_MAP_W, NEraseDefine::DEFAULT_MAP_H, NEraseDefine::DEFAULT_MAP_W,
            NEraseDefine::DEFAULT_MAP_H);
}

// The body of a destructor runs before the members go, so the views are gone before the page with
// their elements.
NEditorEraseMapController::~NEditorEraseMapController() { CloseBoard(); }

void NEditorEraseMapController::CloseBoard() {
    if (_eraseMapBoard) _eraseMapBoard->sceneObject().DestroyNow();
}

void NEditorEraseMapController::InitMap(int width, int height, int subAreaWidth, int subAreaHeight) {
    CloseBoard();
    _editWidth = width;
    _editHeight = height;
    _difficultyIndex = 0;
    // Replaces the map together with all its elements. References taken from eraseMap() earlier
    // are invalid from here on.
    page = std::make_unique<Page>();
    eraseMap().InitMap(width, height);
    eraseMap().SetSubAreaSize(subAreaWidth, subAreaHeight);
    CreateMapBoard();
    // Each table of marks must have the size of the map, with 0 for a cell without a mark.
    const Marks none(width, height, 0);
    _itemBoosters = _cellWeights = _collectionWeights = _giftBoxWeights = _hatWeights = _introCells = none;
    _presetPlaneTargetCells = _PresetPlaneTargetIndex = none;
    _presetPlaneTargets.clear();
    rulers.clear();
}

void NEditorEraseMapController::CreateMapBoard() {
    // Without a place on the screen _eraseMapBoard stays empty, which is why its users test it
    // first.
    if (!_mapArea) return;
    CloseBoard();
    _eraseMapBoard = ElementArt::LoadMapBoard<NEditorEraseMapBoard>();
    _eraseMapBoard->InitMap(eraseMap());
    _eraseMapBoard->FixBoardIntoRect(*_mapArea);
}

void NEditorEraseMapController::FillDefaultMap() {
    // The element comes first because placing it creates the cell, and the board labels a
    // generator only on a cell that exists. Generators go to the top row, which is y = 8 in a map
    // 9 high.
    eraseMap().ForEachCell([this](NCoordinate cell) {
        SetElement(cell, RANDOM);
        if (cell.y == _editHeight - 1) SetDrop(cell, 0, CreatorType::Default);
        SetDropDirection(cell, NDirection::NONE);
    });
}

void NEditorEraseMapController::SetMapSize(int w, int h) {
    if (w == _editWidth && h == _editHeight) return;
    _editWidth = w;
    _editHeight = h;
    const auto isOutside = [w, h](NCoordinate co) { return !co.IsInBox(w, h); };
    const auto isCut = [&](const auto& ruler) {
        return isOutside(ruler.head) || std::ranges::any_of(ruler.bodies, isOutside);
    };
    // Cut rulers go while the map still has its old size, so that their parts beyond the new
    // border can still be reached. Shrinking the width from 9 to 7 cuts a ruler with a body at x =
    // 7, although its head at x = 5 would fit. The walk is backwards because the call erases from
    // the list.
    for (size_t i = rulers.size(); i-- > 0;)
        if (isCut(rulers[i])) CheckCoordAffectRuler(rulers[i].head);
    CloseBoard();
    eraseMap().ResizeMap(w, h);
    for (auto* marks : {&_itemBoosters, &_cellWeights, &_collectionWeights, &_giftBoxWeights, &_hatWeights,
                        &_introCells, &_presetPlaneTargetCells, &_PresetPlaneTargetIndex}) {
        // Each table is swapped for a blank one of the new size and refilled from its old content,
        // so marks stay on their cells.
        const auto old = std::exchange(*marks, {w, h, 0});
        eraseMap().ForEachCell([&](NCoordinate cell) { marks->Set(cell, old.Get(cell)); });
    }
    // The new board reads its size from the map, so it can only be made after ResizeMap.
    CreateMapBoard();
    InitMapBoard({});
}

void NEditorEraseMapController::UpdateSubArea() {
    if (_eraseMapBoard) _eraseMapBoard->UpdateMapArea();
}

void NEditorEraseMapController::UpdateOffset(NCoordinate offset) {
    if (_eraseMapBoard) _eraseMapBoard->UpdateOffset(offset);
}

// Views of elements -------------------------------------------------------------------------------------------------

void NEditorEraseMapController::Show(NEraseElement& element) {
    if (_eraseMapBoard) _eraseMapBoard->currentMapGrid().CreateElement(element);
}

void NEditorEraseMapController::ShowAgain(NEraseElement& element) {
    if (element.view) element.view->InitElement(element);
}

void NEditorEraseMapController::ShowDifficulty(NEraseElement& element, bool isShown) {
    Show(element);
    // There is no view when the board is missing.
    if (!element.view) return;
    element.view->SetToSpecialElement();
    element.view->SetVisiable(isShown);
}

void NEditorEraseMapController::Release(NEraseElement* element, bool useCache) {
    // Takes null for "nothing was removed", so callers can hand over the result of a removal as it
    // is. Only the view is released here.
    if (element && element->view) element->view->Release(useCache);
}

void NEditorEraseMapController::SyncGround() {
    if (_eraseMapBoard) _eraseMapBoard->currentMapGrid().groundView().SyncEditorGround(eraseMap());
}

NEraseElement* NEditorEraseMapController::ObjectAt(NCoordinate cell) const {
    return eraseMap().GetElement(cell, NElementLayer::OBJECT);
}

// Elements and cells ------------------------------------------------------------------------------------------------

void NEditorEraseMapController::SetElement(NCoordinate cell, NElementName name, std::string_view param,
                                           NCellShape shape) {
    // A cell outside the board goes to the pre-placed elements whatever difficulty is chosen, and
    // its shape is not used.
    if (!cell.IsInBox(_editWidth, _editHeight)) {
        SetPrePlaceElement(cell, name, param);
        return;
    }
    if (_difficultyIndex != 0)
        SetDifficultyElement(cell, name);
    else
        SetCommonElement(cell, name, param, shape);
    // Parts of a ruler are left out of the check, or placing one would remove the ruler it belongs
    // to.
    if (name == RULERHEAD || name == RULERBODY || rulers.empty()) return;
    std::vector<NCoordinate> cells{cell};
    // An object can cover several cells, and a ruler may touch any of them. The coordinates are
    // copied because the check below can remove the object they come from.
    if (const auto* object = ObjectAt(cell))
        cells.assign(object->GetCoordinates().begin(), object->GetCoordinates().end());
    for (const NCoordinate covered : cells) CheckCoordAffectRuler(covered);
}

void NEditorEraseMapController::SetCommonElement(NCoordinate cell, NElementName name, std::string_view param,
                                                 NCellShape shape) {
    if (name == NULL_) return RemoveCell(cell);
    // Clears all layers of the cell, then goes on to be placed like any other element.
    if (name == AIR) RemoveAllElement(cell);
    auto* element = eraseMap().Create(cell, name, param, shape);
    const auto fits = [this](NCoordinate co) { return co.IsInBox(_editWidth, _editHeight); };
    // Create only makes the element; it is on the map after Put. If one of its cells lies outside,
    // the loop is skipped and the elements already there stay.
    if (element && std::ranges::all_of(element->GetCoordinates(), fits)) {
        for (const NCoordinate covered : element->GetCoordinates()) {
            // AIR gives way to an element of any layer. Other objects go only if the new element
            // has the same layer and shape.
            if (const auto* object = ObjectAt(covered); object && object->name() == AIR)
                RemoveElement(NElementLayer::OBJECT, covered);
            RemoveElement(element->layer(), covered, shape);
            EnsureCell(covered);
        }
        eraseMap().Put(*element);
        Show(*element);
    }
    // Runs for every phone name, even if nothing was placed.
    if (NEraseDefine::IsPhone(name)) UpdatePhone();
}

void NEditorEraseMapController::EnsureCell(NCoordinate cell) {
    // Ground and labels depend on whether the cell exists, so both are brought up to date, but
    // only when the cell is really new.
    if (eraseMap().GetCell(cell)) return;
    eraseMap().AddCell(cell);
    SyncGround();
    ShowLabels(cell);
}

void NEditorEraseMapController::RemoveElement(NElementLayer layer, NCoordinate cell, NCellShape shape) {
    Release(eraseMap().RemoveElement(cell, layer, shape));
}

void NEditorEraseMapController::RemoveAllElement(NCoordinate cell) {
    // Layer and shape are taken from the element itself, as RemoveElement would otherwise assume
    // CENTER.
    for (const auto* element : eraseMap().ElementsAt(cell)) RemoveElement(element->layer(), cell, element->shape);
}

void NEditorEraseMapController::RemoveCell(NCoordinate cell) {
    // Elements go while the cell still exists, so that their views are released with them.
    RemoveAllElement(cell);
    eraseMap().RemoveCell(cell);
    SyncGround();
    ShowLabels(cell);
}

NEraseElement* NEditorEraseMapController::SetPrePlaceElement(NCoordinate cell, NElementName name,
                                                             std::string_view param) {
    // The list of allowed kinds is built at the first call and kept for all controllers. Any other
    // kind returns null and leaves the element that was there before.
    static const auto kinds = [] {
        std::vector kinds{EMPTY, NULL_, RANDOM, LIMIT_RANDOM_NORMAL};
        for (const auto& item : NEditorUIBuilder::BuildDropCfg()) kinds.push_back(item.type);
        return kinds;
    }();
    if (!Contains(kinds, name)) return nullptr;
    RemovePrePlaceElement(cell);
    auto* element = eraseMap().SetPrePlacedElememt(cell, name, param);
    if (element) Show(*element);
    return element;
}

void NEditorEraseMapController::RemovePrePlaceElement(NCoordinate cell) {
    Release(eraseMap().RemovePrePlacedElement(cell));
}

void NEditorEraseMapController::CheckCoordAffectRuler(NCoordinate cell) {
    for (size_t i = rulers.size(); i-- > 0;) {
        if (!rulers[i].HasCoord(cell)) continue;
        // The copy is needed because the entry is erased before its cells are cleared. Going
        // backwards keeps the remaining indices valid, and several rulers on one cell are all
        // found.
        const auto ruler = rulers[i];
        rulers.erase(rulers.begin() + static_cast<ptrdiff_t>(i));
        RemoveElement(NElementLayer::OBJECT, ruler.head);
        for (const NCoordinate body : ruler.bodies) RemoveElement(NElementLayer::OBJECT, body);
    }
}

// Parcels -----------------------------------------------------------------------------------------------------------

static std::array<NCoordinate, 5> BoxCells(NCoordinate center) {
    // The middle comes first, then its four neighbours: (4, 4) also takes (3, 4), (5, 4), (4, 3)
    // and (4, 5).
    return {center, center + NDirection::TOP, center + NDirection::BOTTOM, center + NDirection::LEFT,
            center + NDirection::RIGHT};
}

void NEditorEraseMapController::SetPackingBox(NCoordinate cell, NElementName name, std::string_view param) {
    const auto cells = BoxCells(cell);
    const auto isInside = [this](NCoordinate co) { return co.IsInBox(_editWidth, _editHeight); };
    if (!isInside(cell)) return;
    const auto* object = ObjectAt(cell);
    const bool isCenter = object && object->group() == NElementGroup::PACKING_BOX_CENTER;
    // EMPTY clears a box only from its centre; on a border or any other cell it does nothing.
    if (name == EMPTY) {
        if (isCenter)
            for (const NCoordinate co : cells) RemoveElement(NElementLayer::OBJECT, co);
        return;
    }
    // A box is placed whole or not at all. A centre at (0, 4) is refused, as its left border would
    // be at x = -1.
    if (!std::ranges::all_of(cells, isInside)) return;
    const auto put = [this](NCoordinate co, NElementName kind, std::string_view colour) {
        RemoveElement(NElementLayer::OBJECT, co);
        EnsureCell(co);
        auto* element = eraseMap().Create(co, kind, colour);
        eraseMap().Put(*element);
        Show(*element);
    };
    // Changing one centre for the other keeps the borders and the box's own parameter; the one
    // passed in is ignored.
    if (isCenter && (name == PACKING_BOX_CENTER1 || name == PACKING_BOX_CENTER2)) {
        put(cell, name, object->param);
    } else {
        for (const NCoordinate co : cells) {  // a box that is only touched goes as a whole
            const auto* old = ObjectAt(co);
            const auto* border = dynamic_cast<const NErasePackingBoxBorder*>(old);
            const auto* center = border ? border->center : dynamic_cast<const NErasePackingBoxCenter*>(old);
            // A border leads to its centre, which counts only while it still lies on the map at
            // its own coordinate. A link to a centre that is gone thus removes nothing.
            if (center && ObjectAt(center->coordinate) == center)
                for (const NCoordinate part : BoxCells(center->coordinate)) RemoveElement(NElementLayer::OBJECT, part);
        }
        // Starts only after all touched boxes are cleared, or clearing a later one could take away
        // parts just placed.
        for (const NCoordinate co : cells) put(co, co == cell ? name : PACKING_BOX_BORDER, param);
    }
    eraseMap().InitPackingBox();
}

// Its colour is that of its parameter from the beginning.
void NEditorEraseMapController::SetPackingBoxColor(NCoordinate cell, std::string_view param) {
    const auto* object = ObjectAt(cell);
    if (!object ||
        (object->group() != NElementGroup::PACKING_BOX_BORDER && object->group() != NElementGroup::PACKING_BOX_CENTER))
        return;
    // The piece is made anew with the same name, since the parameter is given at creation. Only
    // this cell changes, not the rest of its box, and InitPackingBox must run again to take in the
    // new piece.
    SetCommonElement(cell, object->name(), param, NCellShape::CENTER);
    eraseMap().InitPackingBox();
}

// Walls -------------------------------------------------------------------------------------------------------------

void NEditorEraseMapController::SetBamboo(NCoordinate cell, bool horizon) {
    eraseMap().SetBamboo(cell, horizon, true);
    SyncBamboo();
}

void NEditorEraseMapController::RemoveBamboo(NCoordinate cell, bool horizon) {
    eraseMap().SetBamboo(cell, horizon, false);
    SyncBamboo();
}

void NEditorEraseMapController::SyncBamboo() {
    if (!_eraseMapBoard) return;
    // Bamboo lies on the edges between cells, and 9 cells in a row have 10 edges, so both loops
    // include the upper limit.
    for (int x = 0; x <= _editWidth; ++x)
        for (int y = 0; y <= _editHeight; ++y) _eraseMapBoard->currentMapGrid().CreateBamboo({x, y});
}

// Difficulty --------------------------------------------------------------------------------------------------------

void NEditorEraseMapController::ChangeDifficultyIndex(int index) {
    _difficultyIndex = index;
    for (int i = 0; const auto& cfg : eraseMap().difficultyCfgs()) {
        // Elements of the other difficulties stay on the map and are only hidden. Those without a
        // view are passed over.
        for (auto* element : cfg.elements)
            if (element->view) element->view->SetVisiable(i == index);
        ++i;
    }
}

void NEditorEraseMapController::SetDifficultyElement(NCoordinate cell, NElementName name) {
    // The old element goes first, so NULL_, AIR and EMPTY simply clear the cell. It is also gone
    // if the new name is then refused for not being of the object layer.
    RemoveDifficultyElement(cell);
    if (name == NULL_ || name == AIR || name == EMPTY) return;
    const auto row = NTableManager::GetM3ElementByID(name);
    if (!row || row->Layer != NElementLayer::OBJECT) return LogError("只能配置元素层元素");
    if (auto* element = eraseMap().SetDifficultyElement(_difficultyIndex, cell, name)) ShowDifficulty(*element, true);
}

void NEditorEraseMapController::RemoveDifficultyElement(NCoordinate cell) {
    Release(eraseMap().RemoveDifficultyElement(_difficultyIndex, cell), false);
}

void NEditorEraseMapController::AddDifficulty(int index, int count) {
    auto& cfgs = eraseMap().difficultyCfgs();
    // The index may be anything from 0 to the current number of rows, the latter adding at the
    // end.
    cfgs.emplace(cfgs.begin() + index)->count = count;
    // Rows from the index on move up by one, and the choice moves with its row: with 2 chosen, a
    // new row at 1 makes it 3. The first row of an empty list moves nothing.
    if (_difficultyIndex >= index && cfgs.size() > 1) ++_difficultyIndex;
}

void NEditorEraseMapController::RemoveDifficulty(int index) {
    auto& cfgs = eraseMap().difficultyCfgs();
    // Row 0 stands for the level itself and can't be removed; indices beyond the list are ignored.
    if (index < 1 || index >= static_cast<int>(cfgs.size())) return;
    // The views are released before the erase, because the list of the row's elements is lost with
    // it.
    for (auto* element : cfgs[static_cast<size_t>(index)].elements) Release(element, false);
    cfgs.erase(cfgs.begin() + index);
    // Returns to the level itself whichever row went, so the index can't point past the end.
    ChangeDifficultyIndex(0);
}

// Generators and marks on the ground --------------------------------------------------------------------------------

void NEditorEraseMapController::SetDrop(NCoordinate cell, int index, CreatorType type,
                                        const std::vector<NElementName>& eles) {
    eraseMap().SetDrop(cell, index, type);
    if (_eraseMapBoard) _eraseMapBoard->SetDrop(cell, index, type, eles);
}

void NEditorEraseMapController::SetCollectPoint(NCoordinate cell, bool value) {
    eraseMap().SetCollectPoint(cell, value);
    if (_eraseMapBoard) _eraseMapBoard->SetCollectPoint(cell, value);
}

void NEditorEraseMapController::SetCollectionDrop(NCoordinate cell, bool value) {
    eraseMap().SetCollectionDrop(cell, value);
    if (_eraseMapBoard) _eraseMapBoard->SetCollectionDrop(cell, value);
}

void NEditorEraseMapController::SetDropDirection(NCoordinate cell, NDirection d) {
    eraseMap().SetDropDirection(cell, d);
    if (!_eraseMapBoard) return;
    _eraseMapBoard->SetDropDirection(cell, d);
    // A worm hole on the cell has to turn with it. The direction is read back from the map,
    // because d may be NONE.
    if (eraseMap().GetCell(cell))
        _eraseMapBoard->currentMapGrid().groundView().UpdateWormHole(cell, eraseMap().GetCellDirection(cell, true));
}

void NEditorEraseMapController::AddWormHole(NCoordinate cell, bool isHead, int index) {
    // Only the view of the hole is made here; the map is not changed. The hole must be added
    // before it can get its colour.
    if (!_eraseMapBoard || !eraseMap().GetCell(cell)) return;
    auto& ground = _eraseMapBoard->currentMapGrid().groundView();
    ground.AddWormHole(cell, isHead, eraseMap().GetCellDirection(cell, true));
    ground.SetWormHoleColor(cell, index);
}

void NEditorEraseMapController::RemoveWormHole(NCoordinate cell) {
    if (_eraseMapBoard && eraseMap().GetCell(cell)) _eraseMapBoard->currentMapGrid().groundView().RemoveWormHole(cell);
}

// Marks of cells ----------------------------------------------------------------------------------------------------

void NEditorEraseMapController::SetMark(Marks& marks, NCoordinate cell, int type) {
    marks.Set(cell, type);
    ShowMarks(marks, true);
}

// A value of false leaves the board as it is. Marks disappear when another table is shown, which
// may be an empty one, as HideMarks does.
void NEditorEraseMapController::ShowMarks(const Marks& marks, bool value, const Marks* numbers) {
    if (value && _eraseMapBoard) _eraseMapBoard->UpdateMaskDisplay(marks, numbers);
}

void NEditorEraseMapController::SetPlanePresetTargetDisplay(bool value) {
    ShowMarks(_presetPlaneTargetCells, value, &_PresetPlaneTargetIndex);
}

bool NEditorEraseMapController::IsPlaneTarget(NCoordinate cell) const {
    const auto* top = eraseMap().GetTopElement(cell);
    return top && top->group() != NElementGroup::EMPTY && top->name() != AIR;
}

bool NEditorEraseMapController::SetPresetPlaneTarget(NCoordinate cell) {
    // Refuses a cell that is already in the list, so each target has one place in the order and
    // one number.
    if (Contains(_presetPlaneTargets, cell) || !IsPlaneTarget(cell)) return false;
    _presetPlaneTargets.push_back(cell);
    return true;
}

void NEditorEraseMapController::RemovePresetPlaneTarget(NCoordinate cell) { std::erase(_presetPlaneTargets, cell); }

void NEditorEraseMapController::SetPlaneTargetCell(NCoordinate cell, bool value) {
    if (!value) {
        RemovePresetPlaneTarget(cell);
        _presetPlaneTargetCells.Set(cell, 0);
    } else if (SetPresetPlaneTarget(cell)) {
        // 3 is the value that the board paints blue. A refused cell keeps the mark it had.
        _presetPlaneTargetCells.Set(cell, 3);
    }
    // All numbers are given anew, since removing a target moves up those behind it: of three, the
    // third becomes 2 once the second is gone. They start at 1 because the board takes 0 for no
    // number.
    _PresetPlaneTargetIndex = {_editWidth, _editHeight, 0};
    for (int number = 0; const NCoordinate target : _presetPlaneTargets) _PresetPlaneTargetIndex.Set(target, ++number);
    SetPlanePresetTargetDisplay(true);
}

// Counts ------------------------------------------------------------------------------------------------------------

int NEditorEraseMapController::CountCellInMap() const {
    int count = 0;
    eraseMap().ForEachCell([&](NCoordinate cell) {
        const auto* object = ObjectAt(cell);
        // The condition counts as 1 or 0; a cell without an object adds nothing.
        count += object && NEraseDefine::HasCell(object->name());
    });
    return count;
}

int NEditorEraseMapController::CountCellWithoutJamInMap() const {
    int count = 0;
    eraseMap().ForEachCell([&](NCoordinate cell) {
        const auto* object = ObjectAt(cell);
        // The cell is asked last, when an object has been found there, so GetCell is not used on a
        // gap in the map.
        count += object && NEraseDefine::HasCell(object->name()) && !eraseMap().GetCell(cell)->hasJam();
    });
    return count;
}

}  // namespace NMatch3Editor
