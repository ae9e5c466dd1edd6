#include "match3/view/recipes/PlainAnims.h"

#include "match3/model/NTargetHelper.h"

Anims PlainAnims::Vanish(NEraseElement& e, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &e] {
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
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

Anims PlainAnims::Shuffle(NEraseElement& e) {
    if (!e.view) return {};
    return Unit(Tween(e.view->transform()).MoveTo(e.coordinate.ToMapPosition(), 0.4f).Ease(Easing::InOutSine));
}
