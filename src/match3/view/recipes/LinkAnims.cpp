/*
 * Builds the animations of obstacles that are linked across cells, from the first hit to the
 * release of their views. Most methods pack their work into steps of a tween, so sound, effects
 * and goal display wait until the tween runs; the ruler methods start some of it as soon as they
 * are called. The steps hold the element by reference and look up its view when they run, so the
 * element must outlive its tween, while its view may be missing by then.
 */
#include "engine/base/Random.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/elements/LinkedViews.h"
#include "match3/view/recipes/BoardAnims.h"

// Obstacles that hang together: buttons, lamps, ropes and rulers.

// Buttons ---------------------------------------------------------------------------------------------------------

Anims BoardAnims::ButtonLevelDown(NEraseElement& old, NEraseElement& now, float) {
    // The effect is named after the level before the hit: going from 3 to 2 plays FX_ChainPic3.
    return ChangeWithFx(old, now, "FX_ChainPic" + std::to_string(old.level()), 1, "m_brooch_broken_1");
}

Anims BoardAnims::ButtonChainTriggerAni(NEraseElement& e, float) {
    Tween steps;
    // The view stays for 0.1 s under the effect, so the cell does not look empty before the burst
    // covers it.
    steps
        .Then(Step([this, &e] {
            PlayAudio("m_brooch_broken_2");
            FxWithDuration("FX_ChainPic" + std::to_string(e.level()), e.coordinate, 1);
        }))
        .Wait(0.1f)
        .Then(Step([this, &e] { ReleaseElementView(e); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::ButtonChainTriggerFlyTarget(NEraseElement& e, float delay) { return CollectInstead(e, delay); }

// Lamps -----------------------------------------------------------------------------------------------------------

static std::string_view OneOf(std::string_view first, std::string_view second) {
    return Random::Range(0, 2) ? first : second;
}

Anims BoardAnims::LampChainEraseLamp(NEraseLampChainElement& e, float delay) {
    Tween steps;
    // Sound and goal display come at once, while the effect and the closing of the lamp both wait
    // for the delay. With 0.3, the sound plays at 0 and the lamp closes at 0.3, together with its
    // effect.
    steps
        .Then(Step([this, &e, delay] {
            PlayAudio(OneOf("m_lampchain_break_1_01", "m_lampchain_break_1_02"));
            FxWithDuration("FX_lamp2_disappear", e.coordinate, 1, {.delay = delay});
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
        }))
        .Wait(delay)
        .Then(Step([&e] {
            if (auto* view = dynamic_cast<NEraseLampChainView*>(e.view)) view->CloseLamp();
        }));
    return Unit(std::move(steps));
}

Anims BoardAnims::LampChainTriggerMusic(NEraseLampChainElement&, float delay) {
    return AnimKit::PlayAudio(OneOf("m_lampchain_break_2_01", "m_lampchain_break_2_02"), delay);
}

Anims BoardAnims::LampChainTrigger(NEraseLampChainElement& e, float delay) {
    Tween steps;
    // Here the sound is left to LampChainTriggerMusic and the whole step waits. The effect and the
    // release share the lead of 0.05 s, so with a delay of 0.2 both count from 0.25.
    steps.Wait(delay).Then(Step([this, &e] {
        constexpr float lead = 0.05f;
        FxWithDuration("FX_lamp1_disappear", e.coordinate, 1, {.delay = lead});
        ReleaseBehindFx(e, lead, 1);
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
    }));
    return Unit(std::move(steps));
}

// Ropes -----------------------------------------------------------------------------------------------------------

NEraseRopeView* BoardAnims::RopeViewAt(NCoordinate co) const {
    // Null when the cell has no rope, or its rope has no view of this type; callers test for it.
    const auto* rope = _eraseMap->GetElement(co, NElementLayer::ROPE);
    return rope ? dynamic_cast<NEraseRopeView*>(rope->view) : nullptr;
}

Anims BoardAnims::ModifyRopeHead(NEraseElement& old, NEraseElement& now, float) {
    const auto* rope = dynamic_cast<const NEraseRopeElement*>(&old);
    return ModifyWithFx(old, now, "fx_wood_hit", "m_wood", rope ? rope->ropeColor : 0);
}

// `erase`: no other rope crosses its cell.
Anims BoardAnims::RopeErase(NEraseRopeElement& e, int, bool erase, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &e, erase] {
        // The neighbours below and to the left redraw first, because their views draw the links
        // that reach into this cell. After that this view plays its own erasing, and where another
        // rope still crosses, it stays.
        for (const auto way : {NDirection::BOTTOM, NDirection::LEFT})
            if (auto* view = RopeViewAt(e.coordinate + way)) view->UpdateRopeView();
        auto* view = dynamic_cast<NEraseRopeView*>(e.view);
        const float seconds = view ? view->DoErase() : 0;
        if (!erase) return;
        if (e.group() == NElementGroup::ROPE_HEAD) {
            // Colours count from 1 but effects from 0: colour 3 plays Fx_rope_2, and both 0 and 1
            // play Fx_rope_0.
            FxWithDuration("Fx_rope_" + std::to_string(std::max(e.ropeColor, 1) - 1), e.coordinate, seconds);
            if (_runtimeData->goal.HasTarget(NLvTarget::ROPE_HEAD)) IncreaseTargetDisplay(NLvTarget::ROPE_HEAD);
            PlayAudio("m_lock_broken");
        }
        // The release waits as a delayed call, outside the tween. The player may therefore report
        // that nothing runs while this is still due, and the element must live until then.
        player().DelayCall(seconds, [this, &e] { ReleaseElementView(e); });
    }));
    return Unit(std::move(steps));
}

// Rulers ----------------------------------------------------------------------------------------------------------

Anims BoardAnims::RulerEraseTail(NEraseElement& e) {
    auto* view = dynamic_cast<NEraseRulerHeadView*>(e.view);
    if (!view) return {};
    PlayAudio("m_boxing_glove_1");
    const float seconds = view->PlayAnimation("RulerHead_appear");
    // The ruler is found by the cell of its head, and its number of bodies tells the view how far
    // to go. The tween below only waits for the clip and 0.1 s more before the decoration is
    // checked.
    const auto ruler = std::ranges::find(_eraseMap->rulers, e.coordinate, &NEraseMap::MapRuler::head);
    if (ruler != _eraseMap->rulers.end()) view->PositionAnimation(static_cast<int>(ruler->bodies.size()));
    Tween steps;
    steps.Wait(seconds + 0.1f).Then(Step([this, &e] { CheckDecorateTarget(e, 0); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::RulerErase(NEraseElement& e, NEraseMapData::RulerDirMenu way) {
    static constexpr std::array<std::string_view, 4> sides{"L", "R", "U", "D"};
    // The direction is used as an index, so the names must keep the order of the enum: 2 gives
    // FX_RulerHead_U_disappear. A value beyond the four plays no effect.
    const auto side = static_cast<size_t>(way);
    if (e.name() == NElementName::RULERHEAD && side < sides.size())
        FxWithDuration("FX_RulerHead_" + std::string(sides[side]) + "_disappear", e.coordinate, 2);
    PlayAudio("m_boxing_glove_2");
    Tween steps;
    steps.Then(Step([this, &e] {
        IncreaseTargetDisplay(NLvTarget::RULER);
        CheckDecorateTarget(e, 0);
        ReleaseElementView(e);
    }));
    return Unit(std::move(steps));
}
