/*
 * Animates what the player's finger causes: swaps, refused moves and taps, and also the wave that
 * shows which way pieces fall. Swap and InValidMove return tweens for the caller to queue, while
 * taps, markers and effects start directly. The model is already up to date when these run, so the
 * cell gives the goal of a movement and the view's present place gives its start.
 */
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/NEraseDecorationAreaView.h"
#include "match3/view/elements/LinkedViews.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

using NEraseTweenExtension::DOLocalMove;

static std::vector<Ref<Renderer>> RenderersOf(const NEraseElementView& view) {
    return view.sceneObject().GetComponentsInChildren<Renderer>(true);
}
static void SetLayer(const std::vector<Ref<Renderer>>& renderers, SortingLayer layer) {
    // The list is collected before the swap and used again after it, so renderers that have gone
    // in between are skipped.
    for (const auto& renderer : renderers)
        if (renderer) renderer->sortingLayer = layer;
}

// The element lies in its new cell already, and its view comes after. The dragged one passes above the other.
Anims BoardAnims::Swap(NEraseElement& e, bool isFrom, bool checkEnd) {
    if (!e.view) return {};
    // The steps run later, when the view may have been released; this reference lets them notice
    // it.
    const Ref<NEraseElementView> view = e.view;
    KillHintBounce(view->root());
    const auto renderers = RenderersOf(*view);
    // The piece with isFrom shrinks to 0.85 on the element layer, the other swells to 1.15 on the
    // effect layer, which makes one seem to pass over the other. Both halves of the scaling
    // together last as long as the move.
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
            // Snaps to the cell the element has now, which may differ from the one the tween aimed
            // at. If the element has been given another view meanwhile, this one is left where it
            // is.
            if (checkEnd && e.view == view.Get()) view->SetPosition(e.coordinate);
        }));
    return Unit(std::move(steps));
}

// A gleam between the two cells.
void BoardAnims::SwapEffect(NEraseElement& e, bool horizontal) {
    // The middle between the view and its new cell is the border of the two cells only while the
    // view has not moved yet, so this belongs at the start of a swap. With the view at x 0 and the
    // cell at 100, the gleam lies at 50.
    FxWithDuration("fx_ronghe_C", e.coordinate, 0.6f, {.onBegin = [this, &e, horizontal](SceneObject& fx) {
                       if (!horizontal) fx.transform().SetAngle(90);
                       const Vector3 now = _mapBoard.Coordinate2WordPos(e.coordinate);
                       fx.transform().SetPosition(e.view ? (e.view->transform().Position() + now) / 2 : now);
                   }});
}

Anims BoardAnims::InValidMove(NCoordinate co, NDirection dir) {
    const auto* cell = _eraseMap->GetCell(co);
    if (!cell) return {};
    // What is held fast does not shake; only these three groups answer, with their tap animation.
    if (!cell->canSwap()) {
        const auto* top = cell->GetTopElementExceptBubble(NElementLayer::SAND);
        const auto group = top ? top->group() : NElementGroup::NULL_;
        if (group == NElementGroup::CIRRUS || group == NElementGroup::JELLY || group == NElementGroup::ICE)
            PlayElementTap(co);
        return {};
    }
    Anims anims;
    // The targets are absolute, so the shake ends exactly at home wherever the view was. For a way
    // of (1, 0) and a home at x 100 it goes to 115, back to 95 and rests at 100, in 0.39 s.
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

// Taps ------------------------------------------------------------------------------------------------------------

void BoardAnims::PlayElementTap(NCoordinate co) {
    const auto* element = _eraseMap->GetTopElement(co);
    if (!element || !element->view) return;
    if (element->layer() == NElementLayer::ROPE) {  // the links to the left and below belong to its neighbours
        for (const auto way : {NDirection::NONE, NDirection::LEFT, NDirection::BOTTOM})
            if (auto* view = RopeViewAt(co + way)) view->PlayClick();
        return;
    }
    const auto& config = NEraseConfig::elementConfig().GetConfig(element->name());
    PlayClip(*element, config.tap_anim, config.anim_pass);
    if (!config.tap_fx.empty()) FxWithDuration(config.tap_fx, element->coordinate, 2);
}

void BoardAnims::ShowTapEffect(NCoordinate co, bool canSwap) {
    if (isEmptyAnim) return;
    // A cell that can't be swapped gets no marker, and one left from an earlier tap is hidden. The
    // tap animation plays in both cases.
    if (canSwap)
        ShowMarker(_tapEffect, "TapEffect", co);
    else if (_tapEffect)
        _tapEffect->SetActive(false);
    PlayElementTap(co);
}

void BoardAnims::ShowTapEffect(NCoordinate co) {
    if (const auto cover = _mapBoard.currentMapGrid().GetDecorationByCoordinate(co)) cover->PlayClickAnimation();
}

void BoardAnims::HideTapEffect() { PutMarker(_tapEffect, "TapEffect"); }

// A wave runs from the generators along the way of the falls, where not all pieces fall down.
void BoardAnims::QiLangAnimation() {
    if (isEmptyAnim) return;
    struct Gust {
        float angle;
        std::string_view clip;
    };
    _eraseMap->ForEachCell(_eraseMap->currentSubArea(), [this](NCoordinate co) {
        const auto way = _eraseMap->GetCellDirection(co, false);
        if (way == NDirection::NONE) return;
        const Gust gust = way == NDirection::LEFT     ? Gust{180, "qiliang_left"}
                          : way == NDirection::TOP    ? Gust{90, "qiliang_up"}
                          : way == NDirection::BOTTOM ? Gust{-90, "qiliang_down"}
                                                      : Gust{0, "qiliang_right"};
        constexpr float timePerCell = 0.08f;
        // Cells start one after another by their index: index 5 waits 0.4 s. A negative index
        // counts as 0 and starts at once.
        const float delay = timePerCell * static_cast<float>(std::max(_eraseMap->GetCellIndex(co), 0));
        FxWithDuration("fx_bolang", co, 2, {.delay = delay, .onBegin = [angle = gust.angle](SceneObject& fx) {
                                                fx.transform().SetAngle(angle);
                                            }});
        const auto* cell = _eraseMap->GetCell(co);
        // The wave's effect crosses this cell anyway, but pieces that can't fall or be swapped
        // stay still.
        if (!cell || !cell->canDrop() || !cell->canSwap()) return;
        // The elements are read when the call is due, so the clip plays on whatever lies in the
        // cell by then.
        player().DelayCall(delay, [cell, clip = gust.clip] {
            for (const auto* element : cell->Elements(NElementLayer::FLAP, NElementLayer::OBJECT))
                if (element && element->view) element->view->PlayAnimation(clip);
        });
    });
}
