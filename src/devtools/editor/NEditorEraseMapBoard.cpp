/*
 * Draws what the designer needs to see on top of the game's board: text labels, generator marks,
 * arrows, coloured cells and area frames. Everything hangs on four roots that OnWake puts under
 * the map grid, so moving the grid moves them too. InitMap has to run before the other calls,
 * because it remembers the map and sizes the tables that hold the view of each cell. Later calls
 * look a cell up in its table, then remove, reuse or create the view there.
 */
#include "devtools/editor/NEditorEraseMapBoard.h"

#include "engine/draw/LineRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

namespace NMatch3Editor {

DESCRIBE(NEditorEraseMapBoard) {}

static constexpr float cellSize = NEraseDefine::CELL_SIZE;

void NEditorEraseMapBoard::OnWake() {
    NEraseMapBoard::OnWake();
    auto& grid = currentMapGrid().sceneObject();
    _editorRoot = &SceneObject::Create("editor_root", &grid);
    _cellMaskRoot = &SceneObject::Create("cell_mask_root", &grid);
    _mapAreaRoot = &SceneObject::Create("mapAreaRoot_root", &grid);
    _dropDirectionRoot = &SceneObject::Create("dropDirection_root", &grid);
}

void NEditorEraseMapBoard::InitMap(NEditorEraseMap& eraseMap) {
    _eraseMap = &eraseMap;
    const int w = eraseMap.width(), h = eraseMap.height();
    input().Init(w, h);
    using Gesture = NGestureRecognizer2d::GestureType;
    input().RegisterGesture({Gesture::TAP, Gesture::SLIDE}, true);
    currentMapGrid().InitRoot(eraseMap, {0, 0, w, h});
    currentMapGrid().groundView().InitEditorMap(eraseMap);

    // The tables start with one empty slot per cell of this map, so a lookup finds either nothing
    // or the view that the cell has now.
    const Labels none(w, h, {});
    _dropViews = _spcialDropViews = _ropeViews = _collectionDropViews = _collectPointViews = _dropDirectionViews = none;
    _cellMaskViews = {w, h, {}};
    // UpdateMapArea only uses the frames made here and adds none, so three areas can be framed.
    // Their order fixes the colours: red for the first area, green for the second, blue for the
    // third.
    for (const Color color : {Color{1, 0, 0}, Color{0, 1, 0}, Color{0, 0, 1}}) {
        const auto made = Template::Instantiate("Match3/Effects/FX/fx_editor_area", _mapAreaRoot.Get());
        auto& line = *_mapAreaView.emplace_back(made->GetComponent<LineRenderer>());
        line.startColor = line.endColor = color;
    }
    // Shifts the roots by half the board, so that views can be placed by their distance from the
    // map's corner. With a width of 9, x = 0 lands 4.5 cells left of the grid's origin and x = 9
    // lands 4.5 cells right of it.
    for (const auto& root : {_editorRoot, _cellMaskRoot, _mapAreaRoot, _dropDirectionRoot})
        root->transform().SetLocalPosition(
            {-static_cast<float>(w) * cellSize / 2, -static_cast<float>(h) * cellSize / 2});
    UpdateMapArea();
}

void NEditorEraseMapBoard::UpdateOffset(NCoordinate offset) {
    const Vector2 way{static_cast<float>(offset.x) * cellSize, static_cast<float>(offset.y) * cellSize};
    currentMapGrid().transform().SetLocalPosition(way);
    // Input takes the same shift as the picture, or gestures would be matched to where the cells
    // were before.
    input().Offset(way);
}

void NEditorEraseMapBoard::UpdateMapArea() {
    std::vector<NCoordinate> areas;
    for (const auto& area : _eraseMap->subAreaCfgs()) areas.push_back(area.basePoint);
    // Frames appear only if the map has sub areas. Its own base point then counts as the first
    // area and takes the red frame.
    if (!areas.empty()) areas.insert(areas.begin(), _eraseMap->basePoint());
    for (size_t i = 0; i < _mapAreaView.size(); ++i) {
        const bool isThere = i < areas.size();
        _mapAreaView[i]->sceneObject().SetActive(isThere);
        if (!isThere) continue;
        const Vector2 low{static_cast<float>(areas[i].x) * cellSize, static_cast<float>(areas[i].y) * cellSize};
        const Vector2 high = low + Vector2{static_cast<float>(_eraseMap->subAreaWidth()) * cellSize,
                                           static_cast<float>(_eraseMap->subAreaHeight()) * cellSize};
        // Five points make four sides, the last one closing the frame. A base point of (2, 3) with
        // areas of 9 by 9 cells runs from 2 to 11 across and from 3 to 12 up.
        _mapAreaView[i]->points = {low, {low.x, high.y}, high, {high.x, low.y}, low};
    }
}

// Labels ------------------------------------------------------------------------------------------------------------

void NEditorEraseMapBoard::Remove(Labels& labels, NCoordinate cell) {
    // A cell without a view is fine. The slot is emptied too, so that no later call works on the
    // destroyed object.
    if (const auto label = labels.Get(cell)) label->DestroyNow();
    labels.Set(cell, {});
}

void NEditorEraseMapBoard::CreateLabel(const std::string& text, Labels& labels, NCoordinate cell, float offset) {
    // An older label is not looked for here, so callers run Remove first; otherwise the old text
    // would stay with no slot leading to it.
    if (!_eraseMap->IsInBox(cell)) return;
    auto& label = NEraseGroundView::CreateLabel(text, *_editorRoot, cell.ToMapPosition() + Vector2{0, offset});
    label.sceneObject().GetComponent<Canvas>()->sortingLayer = SortingLayer::UponGameUI;
    label.SetFontSize(24);
    labels.Set(cell, &label.sceneObject());
}

void NEditorEraseMapBoard::SetDrop(NCoordinate cell, int index, CreatorType type,
                                   const std::vector<NElementName>& eles) {
    // A special generator has both a label and a mark, so both go, even if the new one is of the
    // default type. An index of -1 stops after this and so just clears the cell.
    Remove(_dropViews, cell);
    Remove(_spcialDropViews, cell);
    if (index == -1 || !_eraseMap->GetCell(cell)) return;
    const bool isDefault = type == CreatorType::Default;
    // Indices of all types share one range, pointsOfType for each type. With a type of value 2, an
    // index of 2 * pointsOfType + 3 is shown as 3.
    const int number = index - static_cast<int>(type) * EditorDrops::pointsOfType;
    CreateLabel((isDefault ? "drop" : ToText(type)) + std::to_string(number), _dropViews, cell, 40);
    if (!isDefault) CreateSpecialGenPos(eles, cell);
}

void NEditorEraseMapBoard::CreateSpecialGenPos(const std::vector<NElementName>& eles, NCoordinate cell) {
    const auto mark = Template::Instantiate("Match3/Prefabs/Element/SpecialCreator", _editorRoot.Get());
    if (!mark) return;
    const auto direction = _eraseMap->GetCellDirection(cell, true);
    mark->transform().SetLocalPosition(cell.ToMapPosition());
    // Turns the mark to the way the cell drops; any direction not named here leaves it as the
    // template has it.
    mark->transform().SetAngle(direction == NDirection::RIGHT  ? 90
                               : direction == NDirection::LEFT ? -90
                               : direction == NDirection::TOP  ? 180
                                                               : 0);
    mark->GetComponent<NEraseSpecialCreatorView>()->Init(eles, direction);
    _spcialDropViews.Set(cell, mark);
}

void NEditorEraseMapBoard::SetRope(NCoordinate cell, const std::vector<int>& ropeIndex,
                                   const std::vector<int>& cellIndex) {
    Remove(_ropeViews, cell);
    if (ropeIndex.empty()) return;
    std::string text = "绳子";
    // The two lists are read in pairs, so cellIndex must be at least as long as ropeIndex. {1, 2}
    // with {0, 3} adds "(1,0)(2,3)".
    for (size_t i = 0; i < ropeIndex.size(); ++i) text += Format("({0},{1})", ropeIndex[i], cellIndex[i]);
    CreateLabel(text, _ropeViews, cell, 40);
}

void NEditorEraseMapBoard::SetCollectionDrop(NCoordinate cell, bool value) {
    Remove(_collectionDropViews, cell);
    if (value) CreateLabel("掉落", _collectionDropViews, cell, 0);
}

void NEditorEraseMapBoard::SetCollectPoint(NCoordinate cell, bool value) {
    Remove(_collectPointViews, cell);
    if (value) CreateLabel("收集", _collectPointViews, cell, 0);
}

void NEditorEraseMapBoard::SetDropDirection(NCoordinate cell, NDirection d) {
    if (d == NDirection::NONE) return Remove(_dropDirectionViews, cell);
    if (!_eraseMap->IsInBox(cell)) return;
    auto arrow = _dropDirectionViews.Get(cell);
    // An arrow that is already there is kept and only told its new direction.
    if (!arrow) {
        arrow = Template::Instantiate("Match3/Prefabs/Element/DropDirection", _dropDirectionRoot.Get());
        if (!arrow) return;
        arrow->transform().SetLocalPosition(cell.ToMapPosition());
        _dropDirectionViews.Set(cell, arrow);
    }
    arrow->GetComponent<NEraseDropDirectionViewEditor>()->Init(d);
}

// Marks of cells ----------------------------------------------------------------------------------------------------

void NEditorEraseMapBoard::UpdateMaskDisplay(const NMapUtil<int>& maskTypes, const NMapUtil<int>* numbers) {
    // Zeros are passed on as well, so marks of the kind shown before vanish from the visited
    // cells.
    _eraseMap->ForEachCell(
        [&](NCoordinate cell) { SetCellView(cell, maskTypes.Get(cell), numbers ? numbers->Get(cell) : 0); });
}

void NEditorEraseMapBoard::SetCellView(NCoordinate cell, int value, int number) {
    // The slot is used without a test, so the cell must lie inside the map given to InitMap. Its
    // sprite is made at the first value other than 0 and from then on only switched on and off.
    auto& mask = *_cellMaskViews.Find(cell);
    if (!mask.sprite) {
        if (!value) return;
        auto& object = SceneObject::Create("Slice", _cellMaskRoot.Get());
        object.transform().SetLocalPosition(cell.ToMapPosition());
        mask.sprite = &object.AddComponent<SpriteRenderer>();
        mask.sprite->sprite = &Sprite::White();
        mask.sprite->size = {cellSize, cellSize};
        mask.sprite->sortingLayer = SortingLayer::Effect;
        mask.sprite->sortingOrder = 1000;
    }
    mask.sprite->sceneObject().SetActive(value != 0);
    mask.sprite->color = value == 1   ? Color{0, 1, 0, 0.4f}
                         : value == 2 ? Color{1, 0, 0, 0.4f}
                         : value == 3 ? Color{0, 0, 1, 0.4f}
                                      : Color{0, 0, 0, 0.5f};
    // The number hangs on the coloured sprite and is hidden with it. Once made it stays, and a
    // later 0 just empties its text.
    if (number && !mask.number) {
        mask.number = &NEraseGroundView::CreateLabel("number", mask.sprite->sceneObject(), {});
        mask.number->sceneObject().GetComponent<Canvas>()->sortingLayer = SortingLayer::UponGameUI;
        mask.number->SetFontSize(34);
    }
    if (mask.number) mask.number->SetText(number ? std::to_string(number) : "");
}

}  // namespace NMatch3Editor
