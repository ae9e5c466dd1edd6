/*
 * Builds the views for one page of a level and slides them behind a window when the page is too
 * big to be seen at once. Init, or InitRoot alone for editing, must come first, since it makes the
 * roots below mapRoot that hold the views. FullFillMap then gives the elements their views, and
 * PostInit lays the decoration covers over them. Each element keeps a pointer to its view, so
 * later steps walk the cells of the model and reach the views from there. On a big page mapRoot
 * moves while the hole in maskBg, measured in the world, takes the shape of the part shown.
 */
#include "match3/view/board/NEraseMapGrid.h"

#include "engine/template/TemplateType.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/board/BoardWindow.h"
#include "match3/view/board/NEraseDecorationAreaView.h"
#include "match3/view/elements/LinkedViews.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/elements/NEraseSpliceElementLayer.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

DESCRIBE(NEraseMapGrid) {
    FIELD(mapRoot);
    FIELD(maskBg);
}

static constexpr float cell = NEraseDefine::CELL_SIZE;

SceneObject& NEraseMapGrid::CreateRootNode(const char* name) { return SceneObject::Create(name, mapRoot.Get()); }

// Not when it wakes: grids of further pages are copies of the first one, which would bring its roots along.
void NEraseMapGrid::InitRoot(const NEraseMapBase& map, const NRectInt& box) {
    // Without Init, _eraseMap stays null: isBigMap is then false and SetRuler does nothing, while
    // width and height still work through _page.
    _page = &map;
    _element_root = &CreateRootNode("elementRoot");
    _effect_root = &CreateRootNode("effectRoot");
    _ground_layer_root = &CreateRootNode("groundLayerRoot");
    _groundView = sceneObject().GetComponentInChildren<NEraseGroundView>(true);
    // Puts the middle of the box on the origin. With xMin 0 and xMax 9, x is -(0 + 9) * 128 / 2 =
    // -576. The ground view gets the same shift as the three roots, so that floor, elements and
    // effects agree on where a cell lies.
    const Vector2 origin{-static_cast<float>(box.xMin() + box.xMax()) * cell / 2,
                         -static_cast<float>(box.yMin() + box.yMax()) * cell / 2};
    for (const auto& root : {_element_root, _effect_root, _ground_layer_root})
        root->transform().SetLocalPosition(origin);
    _groundView->transform().SetLocalPosition(origin);
}

void NEraseMapGrid::Init(NEraseMap& map) {
    // Must be set before ShowLastArea, which asks isBigMap. InitRoot has to precede the floor's
    // Init because it looks up _groundView.
    _eraseMap = &map;
    InitRoot(map, map.GetMapABBox());
    _groundView->Init(map);
    ShowLastArea();
}

// Views -----------------------------------------------------------------------------------------------------------

void NEraseMapGrid::FullFillMap() {
    auto& map = *_eraseMap;
    // An element that turns up under several cells or shapes still gets one view, as CreateElement
    // returns the view it already has.
    for (const auto layer : map.mapLayers())
        map.ForEachCell([&](NCoordinate co) {
            for (const auto shape : {NCellShape::CENTER, NCellShape::WEST, NCellShape::SOUTH})
                if (auto* element = map.GetElement(co, layer, shape)) CreateElement(*element);
        });
    // Both bounds are inclusive, because bamboos belong to the ends of walls and not to cells: a
    // width of 9 gives x from 0 to 9.
    for (int x = 0; x <= width(); ++x)
        for (int y = 0; y <= height(); ++y) CreateBamboo({x, y});
    for (const auto& [x, y, index] : map.creator.genPositions()) {
        const auto& creator = map.creator.creators.at(index);
        if (creator.creatorType == CreatorType::Special) _groundView->AddSpecialGenPos(map, {x, y}, creator);
    }
    // Each cell is tried as an exit. GetHoleHead fills in the entrance, so it has to run before
    // IsInBox reads it. If the entrance lies outside the box, neither end is marked.
    map.ForEachCell([&](NCoordinate exit) {
        NCoordinate entrance;
        if (!map.hasWormHole() || !map.GetHoleHead(exit, entrance) || !map.IsInBox(entrance)) return;
        _groundView->AddWormHole(entrance, true, map.GetCellDirection(entrance, true));
        _groundView->AddWormHole(exit, false, map.GetCellDirection(exit, true));
    });
}

// Has to follow FullFillMap: making an area fades out the views below it, and those must exist by
// then.
void NEraseMapGrid::PostInit() {
    for (const auto& area : _eraseMap->decorationAreaList) CreateDecorationArea(area);
}

void NEraseMapGrid::ReFillElements() {
    // The old views go first, since CreateElement makes nothing new for an element whose view is
    // still set.
    for (const auto& view : _element_root->GetComponentsInChildren<NEraseElementView>()) view->Release(true);
    for (const auto layer : _eraseMap->mapLayers())
        _eraseMap->ForEachCell([&](NCoordinate co) {
            if (auto* element = _eraseMap->GetElement(co, layer)) CreateElement(*element);
        });
}

// Safe to repeat for the same element. A new view is linked to its element before InitElement
// runs, and its ground layer is handed over even when there is none.
NEraseElementView& NEraseMapGrid::CreateElement(NEraseElement& element) {
    if (element.view) return *element.view;
    const std::string templateName = NEraseManager::Instance().GetElementTemplate(element);
    auto& view = NEraseElementPool::Instance()->Get(templateName, *_element_root);
    element.view = &view;
    view.InitElement(element);
    view.sceneObject().name = ToText(element.name());
    view.SetPosition(element.coordinate);
    SetRuler(view, element);
    view.SetGroundLayer(GroundLayerOf(element));
    return view;
}

// Matches a ruler by the cell of its head. Other elements, a page that is only edited, and a head
// without a ruler in the map are left as they are.
void NEraseMapGrid::SetRuler(NEraseElementView& view, const NEraseElement& element) const {
    if (element.name() != NElementName::RULERHEAD || !_eraseMap) return;
    auto* head = dynamic_cast<NEraseRulerHeadView*>(&view);
    const auto ruler = std::ranges::find(_eraseMap->rulers, element.coordinate, &NEraseMap::MapRuler::head);
    if (head && ruler != _eraseMap->rulers.end()) head->SetRuler(*ruler);
}

// Two names are at work: the configured one picks the template to build, the run-time one is the
// key under which elements share a layer. Either being empty or "null" means no layer.
Ref<NEraseSpliceElementLayer> NEraseMapGrid::GroundLayerOf(const NEraseElement& element) {
    const auto isSaid = [](std::string_view name) { return !name.empty() && name != "null"; };
    const std::string_view templateName = element.cfg().GroundLayer;
    if (!isSaid(templateName)) return {};
    const std::string name = element.groundLayerRuntimeName();
    if (!isSaid(name)) return {};
    // The reference points into the map, so the assignment below stores the layer. If the pool
    // yields none, an empty entry remains and the next element with this name tries again. A
    // shared layer is set up with the layer of the element that first asked for it.
    auto& layer = _elementGroundLayer[name];
    if (!layer) {
        layer = NEraseElementPool::Instance()->GetElementGroundLayer(std::string(templateName), *_ground_layer_root);
        if (layer) layer->Init(width(), height(), element.layer());
    }
    return layer;
}

// The old view is destroyed before its slot is overwritten. The slot may end up empty, which is
// why SetGroundViewAlpha tests each one.
Ref<NEraseBambooView> NEraseMapGrid::CreateBamboo(NCoordinate co) {
    auto& view = _bambooViews[{co.x, co.y}];
    if (view) view->sceneObject().Destroy();
    view = NEraseBambooView::Create(co, *_page, *_element_root);
    return view;
}

// Decoration areas ------------------------------------------------------------------------------------------------

Ref<NEraseDecorationAreaView> NEraseMapGrid::CreateDecorationArea(const DecorationArea& area) {
    // Areas are told apart by index, so making one again replaces the former view and does not
    // stack a second cover.
    RemoveDecorationArea(area);
    const auto view = NEraseDecorationAreaView::Create(area, *_element_root);
    if (view) _decorationAreaViews.push_back(view);
    ShowCovered(area, false);  // else feet and shadows would stick out
    return view;
}

// Works through alpha alone: the covered views stay alive and in place, ready to be shown when the
// area opens.
void NEraseMapGrid::ShowCovered(const DecorationArea& area, bool isShown) {
    _eraseMap->ForEachCell({area.leftBottom.x, area.leftBottom.y, area.width, area.height}, [&](NCoordinate co) {
        for (const auto layer : _eraseMap->mapLayers())
            if (const auto* element = _eraseMap->GetElement(co, layer, NCellShape::CENTER, false);
                element && element->view)
                element->view->SetAlpha(isShown ? 1 : 0);
    });
}

// What lies below is made visible before the cover starts its animation, so that it shows through
// as the cover goes. The view stays in the list here; RemoveDecorationArea takes it out.
void NEraseMapGrid::OpenDecorationArea(const DecorationArea& area) {
    ShowCovered(area, true);
    for (const auto& view : _decorationAreaViews)
        if (view && view->index() == area.index) view->PlayEraseAnimation();
}

// Also drops references that have become empty, whatever their index.
void NEraseMapGrid::RemoveDecorationArea(const DecorationArea& area) {
    std::erase_if(_decorationAreaViews, [&](const auto& view) {
        if (view && view->index() == area.index) view->sceneObject().Destroy();
        return !view || view->index() == area.index;
    });
}

Ref<NEraseDecorationAreaView> NEraseMapGrid::GetDecorationByCoordinate(NCoordinate co) const {
    for (const auto& view : _decorationAreaViews)
        if (view && view->IsInDecorationArea(co)) return view;
    return {};
}

std::vector<std::pair<NDecorationAreaTarget, Ref<NEraseDecorationAreaView>>>
NEraseMapGrid::CollectElementForDecorationArea(NElementName name) const {
    std::vector<std::pair<NDecorationAreaTarget, Ref<NEraseDecorationAreaView>>> counted;
    // Goes through the areas in the order they were made and stops at the first that accepts.
    // IncreaseTarget does the counting, so although this method is const, calling it twice counts
    // twice. A special element is offered a second time as ANY_SPECIAL and can thus give two
    // entries.
    const auto offer = [&](NDecorationAreaTarget target) {
        for (const auto& view : _decorationAreaViews)
            if (view && view->IncreaseTarget(target)) return counted.emplace_back(target, view), void();
    };
    const auto target = NTargetHelper::GetDecorateTarget(name);
    offer(target);
    if (NEraseDefine::IsSpecialBoosterTargetOfDecorationArea(target)) offer(NDecorationAreaTarget::ANY_SPECIAL);
    return counted;
}

// Bamboos hang below the element root, out of reach of the search through the ground view, so they
// need a loop of their own.
void NEraseMapGrid::SetGroundViewAlpha(float alpha) {
    for (const auto& mesh : sceneObject().GetComponentsInChildren<NEraseGroundMesh>(true)) mesh->SetAlpha(alpha);
    for (const auto& mark : _groundView->sceneObject().GetComponentsInChildren<NEraseBaseView>(true))
        mark->SetAlpha(alpha);
    for (const auto& [co, bamboo] : _bambooViews)
        if (bamboo) bamboo->SetAlpha(alpha);
}

// Parts of a big page ---------------------------------------------------------------------------------------------

// Where the map's root puts the middle of an area into that of the grid.
Vector2 NEraseMapGrid::GetSubAreaOffset(const NMapArea& area) const {
    // The roots are already centred on the whole map, so only the difference of the two middles is
    // left. If the map spans y 0 to 18 and the part 9 to 18, y is (0 + 18 - 9 - 18) * 128 / 2 =
    // -576: the map moves down and its upper half comes to the middle.
    const NRectInt all = _eraseMap->GetMapABBox(), part = _eraseMap->GetMapAreaABBox(area);
    return {static_cast<float>(all.xMin() + all.xMax() - part.xMin() - part.xMax()) * cell / 2,
            static_cast<float>(all.yMin() + all.yMax() - part.yMin() - part.yMax()) * cell / 2};
}

// Through it the area is seen with the frame around it, in the grid's own space.
void NEraseMapGrid::ChangeToMapAreaMask(const NMapArea& area, float duration) {
    constexpr float rim = 0.3f * cell;
    const NRectInt box = _eraseMap->GetMapAreaABBox(area);
    // Half the size plus the rim: 9 cells give 9 * 128 / 2 + 38.4 = 614.4 to each side.
    const Vector2 reach{static_cast<float>(box.size.x) * cell / 2 + rim,
                        static_cast<float>(box.size.y) * cell / 2 + rim};
    // Taken from the grid's transform and not from mapRoot's, which may be sliding at the time.
    // The result holds only for the present place and scale of the grid.
    const Vector2 from = transform().LocalToWorld(-reach), to = transform().LocalToWorld(reach);
    const Rect now = maskBg->Hole(), wanted{from.x, from.y, to.x - from.x, to.y - from.y};
    if (duration <= 0) return maskBg->SetHole(wanted);
    // Starts from the hole as it is now, so the window changes without a jump.
    Tween(*this).Run(duration, Bind(this, [this, now, wanted](float part) {
                         maskBg->SetHole({Lerp(now.x, wanted.x, part), Lerp(now.y, wanted.y, part),
                                          Lerp(now.width, wanted.width, part), Lerp(now.height, wanted.height, part)});
                     }));
}

void NEraseMapGrid::ShowOnlyArea(const NMapArea& area) {
    _groundView->ShowGround(*_eraseMap, area);
    _groundView->ShowOther(area, true);
    _groundView->ShowAirCell(_eraseMap->GetMapAreaABBox(area));
    for (const auto layer : _eraseMap->mapLayers())
        _eraseMap->ForEachCell([&](NCoordinate co) {
            const auto* element = _eraseMap->GetElement(co, layer);
            if (element && element->view) element->view->SetAlpha(area.Contains(co) ? 1 : 0);
        });
    // Ground layers span many cells and cannot be faded cell by cell like the elements above, so
    // they are cut to a rectangle.
    const Rect shown = GetLayerArea(area);
    for (const auto& [name, layer] : _elementGroundLayer)
        if (layer) layer->SetDisplayArea(shown);
}

// What covers the ground bulges over its cells where the page ends, and is cut where it goes on.
Rect NEraseMapGrid::GetLayerArea(const NMapArea& area) const {
    constexpr float bulge = 0.3f * cell, seam = 1;  // so that nothing reaches under the frame
    const auto bulgeAt = [&](NDirection side) { return _eraseMap->IsBigMapEdge(area, side) ? bulge : 0; };
    const float left = bulgeAt(NDirection::LEFT), bottom = bulgeAt(NDirection::BOTTOM);
    const NRectInt box = _eraseMap->GetMapAreaABBox(area);
    // In board units from cell (0, 0). For x from 0 to 9 with the page ending on both sides, it
    // starts at -38.4 and is 1152 + 38.4 + 38.4 - 1 = 1227.8 wide. On a side where the page goes
    // on, the bulge is 0.
    return {static_cast<float>(box.xMin()) * cell - left, static_cast<float>(box.yMin()) * cell - bottom,
            static_cast<float>(box.size.x) * cell + left + bulgeAt(NDirection::RIGHT) - seam,
            static_cast<float>(box.size.y) * cell + bottom + bulgeAt(NDirection::TOP) - seam};
}

void NEraseMapGrid::ShowLastArea() {
    if (!isBigMap()) return;
    ChangeToMapAreaMask(_eraseMap->lastSubArea(), 0);
    mapRoot->transform().SetLocalPosition(GetSubAreaOffset(_eraseMap->lastSubArea()));
}

// The hole is kept in world coordinates and does not follow the grid, so it must be set again
// after the grid has been moved or scaled.
void NEraseMapGrid::FitAreaMask() {
    if (isBigMap()) ChangeToMapAreaMask(_eraseMap->currentSubArea(), 0);
}

// A page that is not big calls back at once, before this returns.
void NEraseMapGrid::DisplayAllArea(std::function<void()> callback) {
    if (!_eraseMap->isBigMap()) return callback();
    const auto& areas = _eraseMap->mapSubAreas();
    Tween steps(mapRoot->transform());
    steps.Wait(0.5f).Then(Bind(this, [this] { ChangeToMapAreaMask(_eraseMap->currentSubArea(), areaMoveTime); }));
    // The last area is skipped because ShowLastArea has already put it in view: of three areas,
    // the steps go to 1 and then 0. Views outside the current area are hidden only after the last
    // step, as the view passes over them.
    for (size_t i = areas.size() - 1; i-- > 0;) steps.MoveTo(GetSubAreaOffset(areas[i]), areaMoveTime);
    steps.Then(Bind(this, [this] { ShowOnlyArea(_eraseMap->currentSubArea()); }))
        .Wait(0.2f)
        .Then(Bind(this, std::move(callback)));
}

void NEraseMapGrid::MoveToArea(const NMapArea& current, const NMapArea& next, std::function<void()> callback) {
    // Both parts must be visible while the view slides from one to the other; the one left behind
    // is hidden on arrival.
    ShowOnlyArea(NMapArea::Combine(current, next));
    ChangeToMapAreaMask(next, areaMoveTime);
    Tween(mapRoot->transform())
        .MoveTo(GetSubAreaOffset(next), areaMoveTime)
        .Then(Bind(this, [this, next, callback = std::move(callback)] {
            ShowOnlyArea(next);
            callback();
        }));
}
