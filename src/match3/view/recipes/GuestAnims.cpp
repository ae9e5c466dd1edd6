/*
 * Passes changes of guests such as mice and phones on to their views, and adds flight, sound or
 * effect where something is collected or frozen. Mostly `Tell` wraps a call of the view in a step,
 * so that it happens in its turn within the sequence. Views are looked up anew when a step runs,
 * while the elements are held by reference and must still exist then.
 */
#include "match3/view/elements/HiddenViews.h"
#include "match3/view/recipes/BoardAnims.h"

// Obstacles that come and go by themselves: mice, phones, blinds, and icebergs that freeze what is near.

template <class View, class Call>
Anims BoardAnims::Tell(NEraseElement& e, Call call) {
    // The kind of view is tested twice. Now, so that a wrong or absent view costs no step, and
    // again in the step, because the view may have been released or replaced in between.
    if (!dynamic_cast<View*>(e.view)) return {};
    Tween steps;
    steps.Then(Step([&e, call] {
        if (auto* view = dynamic_cast<View*>(e.view)) call(*view);
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::SyncMouseHoleState(NEraseMouseHoleElement& e, bool force) {
    return Tell<GuestView>(e, [force](GuestView& view) { view.SyncState(force); });
}

Anims BoardAnims::MouseHoleRefresh(NEraseMouseHoleElement& e) {
    return Tell<GuestView>(e, [](GuestView& view) { view.Refresh(); });
}

Anims BoardAnims::MouseCollect(NEraseElement& e) {
    Anims anims;
    // No element is given, so the mouse flies from its cell and the view of the hole stays. It is
    // still needed for `Collect` below.
    if (NeedFlyTarget(NElementName::MOUSE)) anims = FlyToTarget({.name = NElementName::MOUSE, .from = e.coordinate});
    PlayAudio("m_drop_jump");
    Append(anims, Tell<GuestView>(e, [](GuestView& view) { view.Collect(); }));
    return anims;
}

Anims BoardAnims::SyncPhoneState(NErasePhoneElement& e, bool force) {
    if (!dynamic_cast<NErasePhoneView*>(e.view)) return {};
    Tween steps;
    steps.Then(Step([&e, force] {
        if (auto* view = dynamic_cast<NErasePhoneView*>(e.view)) view->SyncState(force);
    }));
    // The state is read when the sequence is built, not when it runs. An enabled phone gives its
    // hint 0.6 seconds after it has been brought up to date.
    if (e.state == NErasePhoneElement::PhoneState::Enable)
        steps.Wait(0.6f).Then(Step([&e] {
            if (auto* view = dynamic_cast<NErasePhoneView*>(e.view)) view->Hint();
        }));
    return Unit(std::move(steps));
}

Anims BoardAnims::PhoneCollect(NEraseElement& e) {
    PlayAudio("m_drop_jump");
    // If the goal still needs it, the phone flies there and loses its view as it lifts off.
    // Otherwise it plays its own collection and is erased in the common way.
    if (NeedFlyTarget(NElementName::PHONE_CHILD)) {
        CheckDecorateTarget(NElementName::PHONE_CHILD, e.coordinate, 0);
        return FlyToTarget(
            {.name = NElementName::PHONE_CHILD, .from = e.coordinate, .element = &e, .removeOldView = true});
    }
    Tween steps;
    steps.Then(Step([&e] {
        if (auto* view = dynamic_cast<NErasePhoneView*>(e.view)) view->Collect();
    }));
    AppendCommonErase(e, steps);
    return Unit(std::move(steps));
}

Anims BoardAnims::PhoneRefresh(NEraseElement& e) {
    return Tell<NErasePhoneView>(e, [](NErasePhoneView& view) { view.Refresh(); });
}

void BoardAnims::PhoneHint(NEraseElement& e) {
    // This happens at once, without a step.
    if (auto* view = dynamic_cast<NErasePhoneView*>(e.view)) view->Hint();
}

void BoardAnims::FlapActive(NEraseFlapElement& e, bool active) {
    auto* view = dynamic_cast<NEraseFlapView*>(e.view);
    // Without the right view there is no sound either.
    if (!view) return;
    view->SetActive(active);
    PlayAudio("m_carpet");
}

void BoardAnims::Iceberg(NEraseElement& e, NCoordinate co) {
    if (e.view) e.view->PlayAnimation("Iceberg_Trigger");
    PlayAudio("m_ice_make");
    FxWithDuration("FX_ice_berg", co, 2, {.onBegin = [this, co](SceneObject& fx) {  // the piece may fall
                       // The piece is looked up when the effect begins. The effect then hangs on
                       // its root and moves along with it; without a piece it stays at the cell.
                       const auto* piece = _eraseMap->GetElement(co, NElementLayer::OBJECT);
                       if (!piece || !piece->view) return;
                       fx.SetParent(&piece->view->root());
                       // Place and scale are set anew, since they now count from the piece and no
                       // longer from the board.
                       fx.transform().SetLocalPosition({});
                       fx.transform().SetLocalScale(1);
                   }});
}

Anims BoardAnims::PlayElementAnimation(NEraseElement& e, std::string_view clip) {
    // The name is copied, because the clip is played later than the call.
    return Tell<NEraseElementView>(e,
                                   [clip = std::string(clip)](NEraseElementView& view) { view.PlayAnimation(clip); });
}
