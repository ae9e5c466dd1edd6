/*
 * Shows, erases and scales board pictures in the simplest way. Vanish, Change and Appear return a
 * timeline and touch the views only inside its steps, so the elements held there by reference must
 * outlive the delay. The mark on a tapped piece acts at once instead, and the marked view is
 * remembered between calls.
 */
#include "match3/view/recipes/PlainAnims.h"

#include "match3/model/NEraseManager.h"
#include "match3/model/NTargetHelper.h"

Anims PlainAnims::Vanish(NEraseElement& e, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &e] {
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
        // A piece still on a cell by now keeps its picture, though its goal's display has been
        // refreshed all the same.
        if (e.currentCell) return;
        Tween vanishing;
        AppendCommonErase(e, vanishing);
    }));
    return Unit(std::move(steps));
}

Anims PlainAnims::Vanish(std::initializer_list<NEraseElement*> elements) {
    Anims anims;
    for (auto* element : elements)
        if (element) Append(anims, Vanish(*element, 0));
    return anims;
}

Anims PlainAnims::Change(NEraseElement& old, NEraseElement& now, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &old, &now] {
        ReleaseElementView(old);
        CreateElementView(now);
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(old.name()));
    }));
    return Unit(std::move(steps));
}

Anims PlainAnims::Appear(NEraseElement& e, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &e] { CreateElementView(e); }));
    return Unit(std::move(steps));
}

// Asked by the level's controller ---------------------------------------------------------------------------------

void PlainAnims::ShowTapEffect(NCoordinate co, bool canSwap) {
    // Clearing the old mark first keeps at most one view enlarged, and a tap that can't swap just
    // ends the selection.
    HideTapEffect();
    const auto* element = _eraseMap->GetTopElement(co);
    if (!canSwap || !element || !element->view) return;
    tapped = element->view;
    Tween(tapped->root().transform()).ScaleTo(1.2f, 0.12f).Ease(Easing::OutBack);
}

void PlainAnims::HideTapEffect() {
    // `tapped` is emptied before the reset, so a second call finds nothing to do.
    if (const auto view = std::exchange(tapped, {})) {
        KillHintBounce(view->root());
        view->root().transform().SetLocalScale(1);
    }
}

Anims PlainAnims::Disappear(NEraseElementView& view, float duration) {
    return Unit(Tween(view.root().transform()).ScaleTo(0, duration).Ease(Easing::InBack));
}

Anims PlainAnims::Appearance(NEraseElement& e, float delay) {
    auto& root = e.view->root().transform();
    // At scale 0 before it turns visible, it stays unseen through the delay. The view must exist
    // already.
    root.SetLocalScale(0);
    e.view->SetVisiable(true);
    return Unit(Tween(root).Wait(delay).ScaleTo(1, 0.3f).Ease(Easing::OutBack));
}
