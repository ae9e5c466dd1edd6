#include "match3/model/NEraseDefine.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

using NEraseTweenExtension::DOLocalMove;

static std::vector<Ref<Renderer>> RenderersOf(const NEraseElementView& view) {
    return view.sceneObject().GetComponentsInChildren<Renderer>(true);
}
static void SetLayer(const std::vector<Ref<Renderer>>& renderers, SortingLayer layer) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->sortingLayer = layer;
}

// The element lies in its new cell already, and its view comes after. The dragged one passes above the other.
Anims BoardAnims::Swap(NEraseElement& e, bool isFrom, bool checkEnd) {
    if (!e.view) return {};
    const Ref<NEraseElementView> view = e.view;
    KillHintBounce(view->root());
    const auto renderers = RenderersOf(*view);
    const float duration = Seconds(NEraseConfig::segConfig().SWAP_SEG), size = isFrom ? 0.85f : 1.15f;
    auto& place = view->transform();
    Tween steps;
    steps
        .Then(Step([view, renderers, isFrom] {
            PlayAudio("m_exchange");
            if (view) view->EndBounce();
            SetLayer(renderers, isFrom ? SortingLayer::Element : SortingLayer::Effect);
        }))
        .Append(DOLocalMove(place, e.coordinate.ToMapPosition(), duration).Ease(Easing::OutSine))
        .With(Tween(place)
                  .ScaleTo({size, size, 1}, duration / 2)
                  .Ease(Easing::OutCubic)
                  .ScaleTo(1, duration / 2)
                  .Ease(Easing::InCubic))
        .Then(Step([view, renderers, checkEnd, &e] {
            SetLayer(renderers, SortingLayer::Element);
            if (!view) return;
            view->transform().SetLocalScale(1);
            if (checkEnd && e.view == view.Get()) view->SetPosition(e.coordinate);
        }));
    return Unit(std::move(steps));
}

// A gleam between the two cells.
void BoardAnims::SwapEffect(NEraseElement& e, bool horizontal) {
    FxWithDuration("fx_ronghe_C", e.coordinate, 0.6f, {.onBegin = [this, &e, horizontal](SceneObject& fx) {
                       if (!horizontal) fx.transform().SetAngle(90);
                       const Vector3 now = _mapBoard.Coordinate2WordPos(e.coordinate);
                       fx.transform().SetPosition(e.view ? (e.view->transform().Position() + now) / 2 : now);
                   }});
}

Anims BoardAnims::InValidMove(NCoordinate co, NDirection dir) {
    const auto* cell = _eraseMap->GetCell(co);
    if (!cell) return {};
    if (!cell->canSwap()) {
        const auto* top = cell->GetTopElementExceptBubble(NElementLayer::SAND);
        const auto group = top ? top->group() : NElementGroup::NULL_;
        if (group == NElementGroup::CIRRUS || group == NElementGroup::JELLY || group == NElementGroup::ICE)
            PlayElementTap(co);
        return {};
    }
    Anims anims;
    const Vector2 way = NEraseDefine::DirectionToVec(dir), home = co.ToMapPosition();
    for (auto* element : cell->Elements(NElementLayer::BUTTER, NElementLayer::OBJECT)) {
        if (!element || !element->view) continue;
        auto& place = element->view->transform();
        Append(anims, Unit(Tween(place)
                               .MoveTo(home + way * 15, 0.09f)
                               .Ease(Easing::OutCubic)
                               .MoveTo(home - way * 5, 0.15f)
                               .Ease(Easing::InOutSine)
                               .MoveTo(home, 0.15f)
                               .Ease(Easing::InOutSine)));
    }
    return anims;
}

void BoardAnims::PlayElementTap(NCoordinate co) {
    const auto* element = _eraseMap->GetTopElement(co);
    if (!element || !element->view) return;
    const auto& config = NEraseConfig::elementConfig().GetConfig(element->name());
    if (!config.tap_anim.empty()) element->view->PlayAnimation(config.tap_anim);
    if (!config.tap_fx.empty()) FxWithDuration(config.tap_fx, element->coordinate, 2);
}
