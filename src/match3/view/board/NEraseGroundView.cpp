/*
 * Lays the floor of a page and keeps a grid for each kind of mark on it, with at most one mark of
 * a kind in a cell. Init makes the grids, the floor and the marks that follow from the map, while
 * worm holes and generators of specials are added by separate calls. Marks are put in by AddMark
 * and taken out by Remove, so that grid and scene agree. The editor calls InitEditorMap instead,
 * which makes only the grid of worm holes.
 */
#include "match3/view/board/NEraseGroundView.h"

#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseDefine.h"

DESCRIBE(NEraseGroundView) {}

void NEraseGroundView::OnWake() {
    _groundMesh = GetComponent<NEraseGroundMesh>();
    _groundMesh->SetSorting(SortingLayer::Ground, 0);
}

void NEraseGroundView::Init(const NEraseMap& map) {
    const Marks none(map.width(), map.height(), {});
    _wormHoles = _specialCreator = _collectorDic = _mapAirDic = none;
    _groundMesh->InitMap(map.width(), map.height(), NEraseDefine::CELL_SIZE, std::make_unique<NUVGroundAdapter>());
    map.ForEachCell([&](NCoordinate co) {
        if (map.IsInside(co)) _groundMesh->SetPiece(co.x, co.y, true);
        if (map.IsAirCell(co) && HasCellsAround(map, co))
            AddMark(_mapAirDic, "AIR", co, map.GetCellDirection(co, true));
    });
    _groundMesh->UpdateMesh();
    for (const NCoordinate co : map.collectPoints())
        if (const auto mark = AddMark(_collectorDic, "Collector", co, map.GetCellDirection(co, true)))
            if (const auto view = mark->GetComponent<NEraseCollectorPointView>()) view->Init(co);
}

// Above it and below, so that pieces fall through.
bool NEraseGroundView::HasCellsAround(const NEraseMap& map, NCoordinate air) {
    bool isBelow = false, isAbove = false;
    // The whole column counts, however far off: for a gap at y = 4, cells at 1 and 8 are enough,
    // while cells at 5 and 6 alone are not.
    for (int y = 0; y < map.height(); ++y)
        if (map.IsInside({air.x, y})) (y < air.y ? isBelow : isAbove) = true;
    return isBelow && isAbove;
}

void NEraseGroundView::ShowGround(const NEraseMap& map, const NMapArea& area) {
    // Starting from an empty floor makes cells outside the area count as missing, so the tiles at
    // its border get an edge even where the board goes on.
    _groundMesh->CleanMesh();
    map.ForEachCell([&](NCoordinate co) {
        if (area.Contains(co) && map.GetCell(co, false)) _groundMesh->SetPiece(co.x, co.y, true);
    });
    _groundMesh->UpdateMesh();
}

// The level editor ------------------------------------------------------------------------------------------------

void NEraseGroundView::InitEditorMap(const NEraseMapBase& map) {
    _wormHoles = Marks(map.width(), map.height(), {});
    _groundMesh->InitMap(map.width(), map.height(), NEraseDefine::CELL_SIZE, std::make_unique<NUVGroundAdapter>());
    constexpr float half = NEraseDefine::CELL_SIZE / 2.0f;
    // Moves the lower left origin so that the middle of the board lies on the origin of the
    // parent: 9 cells in a row give -4.5 cells.
    transform().SetLocalPosition({-static_cast<float>(map.width()) * half, -static_cast<float>(map.height()) * half});
    SyncEditorGround(map);
}

void NEraseGroundView::SyncEditorGround(const NEraseMapBase& map) {
    _groundMesh->CleanMesh();
    map.ForEachCell([&](NCoordinate co) {
        const auto* piece = map.GetElement(co, NElementLayer::OBJECT);
        // NULL_ on the object layer cuts the cell out of the floor, though the map still has it.
        const bool isCutOut = piece && piece->name() == NElementName::NULL_;
        if (map.GetCell(co, false) && !isCutOut) _groundMesh->SetPiece(co.x, co.y, true);
    });
    _groundMesh->UpdateMesh();
}

void NEraseGroundView::SetWormHoleColor(NCoordinate co, int index) {
    const auto mark = _wormHoles.Get(co);
    if (!mark) return;
    // The first call makes the label, later ones only change its text; index 0 is shown as 1.
    const auto known = mark->GetComponentInChildren<Text>(true);
    (known ? *known : CreateLabel("", *mark, {})).SetText(std::to_string(index + 1));
}

Text& NEraseGroundView::CreateLabel(std::string_view txt, SceneObject& parent, Vector2 position) {
    auto& object = SceneObject::Create(std::string(txt), &parent);
    object.MakeRect().SetSize({NEraseDefine::CELL_SIZE, NEraseDefine::CELL_SIZE});
    object.transform().SetLocalPosition(position);
    // A canvas of its own gives the label its own layer and order, and it takes no touches meant
    // for the board.
    auto& canvas = object.AddComponent<Canvas>();
    canvas.fitsScreen = canvas.takesTouches = false;
    canvas.sortingLayer = SortingLayer::UI;
    canvas.sortingOrder = 1'000'000;
    auto& label = object.AddComponent<Text>();
    label.SetFontSize(30);
    label.color = {0, 0, 0, 1};
    label.SetText(txt);
    return label;
}

// Marks -----------------------------------------------------------------------------------------------------------

// Templates show a piece that falls down.
static float TurnOf(NDirection dropDirection) {
    // Angles count counterclockwise: 90 turns what points down to the right. Every other direction
    // stays at 0.
    if (dropDirection == NDirection::TOP) return 180;
    if (dropDirection == NDirection::RIGHT) return 90;
    return dropDirection == NDirection::LEFT ? -90 : 0;
}

Ref<SceneObject> NEraseGroundView::AddMark(Marks& marks, const std::string& name, NCoordinate co,
                                           NDirection dropDirection) {
    // The old mark goes first, even if the template then can't be made; in that case the cell
    // stays empty and the result is an empty Ref.
    Remove(marks, co);
    const auto mark = Template::Instantiate("Match3/Prefabs/Element/" + name, &sceneObject());
    if (!mark) return {};
    mark->transform().SetLocalPosition(co.ToMapPosition());
    mark->transform().SetAngle(TurnOf(dropDirection));
    marks.Set(co, mark);
    return mark;
}

void NEraseGroundView::Remove(Marks& marks, NCoordinate co) {
    if (const auto mark = marks.Get(co)) mark->Destroy();
    // Without this the grid would still hold the destroyed mark, and the getters would look for
    // views on it.
    marks.Set(co, {});
}

// Empty if the cell has no mark, so callers must test the result.
template <class T>
static Ref<T> Find(const NMapUtil<Ref<SceneObject>>& marks, NCoordinate co) {
    const auto mark = marks.Get(co);
    return mark ? mark->GetComponent<T>() : Ref<T>();
}

void NEraseGroundView::AddSpecialGenPos(const NEraseMap& map, NCoordinate co,
                                        const NEraseElementCreator::CreatorNormal& creator) {
    const auto direction = map.GetCellDirection(co, true);
    AddMark(_specialCreator, "SpecialCreator", co, direction);
    if (const auto view = GetSpecialCreator(co)) view->Init(creator.GetElements(), direction);
}

Ref<NEraseSpecialCreatorView> NEraseGroundView::GetSpecialCreator(NCoordinate co) const {
    return Find<NEraseSpecialCreatorView>(_specialCreator, co);
}

void NEraseGroundView::AddWormHole(NCoordinate co, bool isHead, NDirection dropDirection) {
    AddMark(_wormHoles, isHead ? "WORM_HOLE_HEAD" : "WORM_HOLE_TAIL", co, dropDirection);
}

void NEraseGroundView::UpdateWormHole(NCoordinate co, NDirection dropDirection) {
    if (const auto mark = _wormHoles.Get(co)) mark->transform().SetAngle(TurnOf(dropDirection));
}

Ref<NEraseWormHoleView> NEraseGroundView::GetWormHoleView(NCoordinate co) const {
    return Find<NEraseWormHoleView>(_wormHoles, co);
}

void NEraseGroundView::ClearWormWole() {
    for (int x = 0; x < _wormHoles.width(); ++x)
        for (int y = 0; y < _wormHoles.height(); ++y) RemoveWormHole({x, y});
}

template <class IsShown>
void NEraseGroundView::Show(const Marks& marks, IsShown isShown) {
    // Sets each mark on or off, so a later call with a wider area brings back those that were
    // hidden.
    for (int x = 0; x < marks.width(); ++x)
        for (int y = 0; y < marks.height(); ++y)
            if (const auto mark = marks.Get(x, y)) mark->SetActive(isShown(NCoordinate{x, y}));
}

void NEraseGroundView::ShowOther(const NMapArea& area, bool onlyArea) const {
    // The marks of gaps are left out; ShowAirCell picks those by a box.
    for (const auto* marks : {&_collectorDic, &_specialCreator, &_wormHoles})
        Show(*marks, [&](NCoordinate co) { return !onlyArea || area.Contains(co); });
}

void NEraseGroundView::ShowAirCell(const NRectInt& box) const {
    Show(_mapAirDic, [&](NCoordinate co) {
        // The upper bounds are exclusive: xMin 2 and xMax 5 show columns 2, 3 and 4.
        return co.x >= box.xMin() && co.x < box.xMax() && co.y >= box.yMin() && co.y < box.yMax();
    });
}
