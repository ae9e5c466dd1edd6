#include "engine/base/Random.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/elements/StagedViews.h"
#include "match3/view/recipes/BoardAnims.h"

// Obstacles that lose a part with each hit, or change their picture.

// Some part of an element's picture comes off and tumbles away.
void BoardAnims::ThrowPart(const NEraseElement& e, const Ref<SpriteRenderer>& part) {
    if (!part || !part->sprite || !e.view) return;
    Vector2 place;  // within the view, whose parts all have its size
    for (Ref<SceneObject> object(&part->sceneObject()); object && object.Get() != &e.view->sceneObject();
         object = object->Parent())
        place += Vector2(object->transform().LocalPosition());
    FxWithDuration("fx_part", e.coordinate, 1,
                   {.onBegin =
                        [sprite = part->sprite](SceneObject& fx) {
                            const auto flying = fx.GetComponentInChildren<ParticleSystem>();
                            flying->sprite = sprite;
                            flying->size = {sprite->size.x, sprite->size.x};
                        },
                    .delta = place});
}

Anims BoardAnims::ChangeWithFx(NEraseElement& old, NEraseElement& now, std::string effect, std::string_view sound,
                               int color) {
    Tween steps;
    steps.Then(Step([this, &old, &now, effect = std::move(effect), sound = std::string(sound), color] {
        PlayAudio(sound);
        FxWithDuration(effect, now.coordinate, 2, {.onBegin = [color](SceneObject& fx) { Paint(fx, color); }});
        ReleaseElementView(old);
        if (const auto view = CreateElementView(now)) view->PlayAnimation("tap_shake");
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(old.name()));
    }));
    return Unit(std::move(steps));
}

// Boxes -----------------------------------------------------------------------------------------------------------

Anims BoardAnims::ModifyColorBox(NEraseElement& old, NEraseElement& now, float) {
    const auto* box = dynamic_cast<const NEraseColorBoxElement*>(&old);
    return ChangeWithFx(old, now, "fx_wood_hit", "m_wood", box ? box->woodColor : 0);
}

Anims BoardAnims::EraseWithFx(NEraseElement& e, std::string_view fxName, std::string_view soundName) {
    CheckDecorateTarget(e, 0);
    Tween steps;
    steps.Then(Step([this, &e, effect = std::string(fxName), sound = std::string(soundName)] {
        if (!sound.empty()) PlayAudio(sound);
        FxWithDuration(effect, e.coordinate, 2);
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
        BreakView(e, "break");
    }));
    return Unit(std::move(steps));
}

// Its view ends with a clip.
void BoardAnims::BreakView(NEraseElement& e, std::string_view clip) {
    if (!e.view) return;
    const float seconds = clip.empty() ? 0 : e.view->PlayAnimation(clip);
    TweenDelay([this, &e] { ReleaseElementView(e); }, seconds);
}

Anims BoardAnims::FlyTargetAndEraseWithFx(NEraseElement& e, float eraseDelay) {
    CheckDecorateTarget(e, 0);
    Tween steps;
    steps
        .Then(Step([this, &e] {
            const auto& config = NEraseConfig::elementConfig().GetConfig(e.name());
            ShowHit(config, e.coordinate);
            if (e.view && !config.erase_anim.empty()) e.view->PlayAnimation(config.erase_anim);
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
        }))
        .Wait(eraseDelay)
        .Then(Step([this, &e] { ReleaseElementView(e); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::JewelryBoxClose(NEraseElement& old, NEraseElement& now, float) {
    return ChangeWithFx(old, now, "fx_jewels", "m_jewelry_box_close");
}

Anims BoardAnims::ModifyPackingBoxCenter(NEraseElement& old, NEraseElement& now, float) {
    return ChangeWithFx(old, now, "fx_parcel", "m_package_open_1");
}

void BoardAnims::ErasePackingBorder(NEraseElement& e) {
    PlayAudio("m_package_broken");
    FxWithDuration("fx_packing_border", e.coordinate, 1);
    SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
    BreakView(e, "break");
}

// Tables, cakes and cupboards -------------------------------------------------------------------------------------

Anims BoardAnims::DishErase(NEraseDishElement& e, float) {
    auto* view = dynamic_cast<NEraseDishView*>(e.view);
    if (!view) return {};
    const int left = e.dishCount;
    ThrowPart(e, view->GetDishChild(left));
    view->ActiveChild(left);
    Tween steps;
    steps.Then(Step([this, &e, left] {
        SyncTargetNeedDisplay(NLvTarget::PLANT);
        PlayAudio(left < 1 ? "m_chocolate_cake_done" : "m_chocolate_cake");
        if (left < 1)
            BreakView(e, "Dish_Disappear");
        else if (e.view)
            e.view->PlayAnimation("Dish_Trigger");
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::RainBowErase(NEraseElement& e, int eraseColor, bool erase) {
    auto* view = dynamic_cast<NEraseRainbowCakeView*>(e.view);
    if (!view) return {};
    ThrowPart(e, view->GetTowel(eraseColor));
    view->UpdateColor(false);
    PlayAudio(erase ? "m_towel_box_collect" : "m_towel_collect");
    Tween steps;
    steps.Then(Step([this, &e, erase] {
        SyncTargetNeedDisplay(NLvTarget::TOWEL);
        if (erase)
            BreakView(e, "RainbowCake_Disappear");
        else if (e.view)
            e.view->PlayAnimation("RainbowCake_Trigger");
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::CupboardErase(NEraseCupboardElement& e, float) {
    auto* view = dynamic_cast<NEraseCupboardView*>(e.view);
    constexpr int closedLevel = 11;
    if (!view || e.cupLevel == closedLevel) return {};
    const bool isLast = e.cupLevel == 0;
    ThrowPart(e, view->TakeCup());
    PlayAudio(isLast ? "m_soda_cabinet_break_3" : "m_soda_cabinet_break_2");
    view->PlayAnimation("tap_shake");
    Tween steps;
    steps.Then(Step([this, &e, isLast] {
        IncreaseTargetDisplay(NLvTarget::CUPBOARD);
        if (!isLast) return;
        CheckDecorateTarget(e, 0);
        FxWithDuration("fx_cupboard", e.coordinate, 2);
        BreakView(e, "break");
    }));
    return Unit(std::move(steps));
}

// Machines, hats and candles --------------------------------------------------------------------------------------

void BoardAnims::BubbleMachineErase(NEraseElement& e, std::span<NEraseElement* const> targets,
                                    std::span<float> delays) {
    if (auto* view = dynamic_cast<NEraseBubbleMachineView*>(e.view)) {
        view->ShowLevel(e.GetCommonValue(NEraseElement::LEVEL));
        view->PlayAnimation("tap_wobble");
    }
    PlayAudio(targets.empty() ? "m_bubblemaker_water" : "m_bubblemaker_bubble");
    const auto& config = NEraseConfig::segConfig();
    const auto sources = e.GetCoordinates();
    for (size_t i = 0; i < targets.size(); ++i) {
        const NCoordinate from = sources[i % sources.size()];
        const Vector2 to = targets[i]->coordinate.ToMapPosition();
        const float cells = (to - from.ToMapPosition()).Length() / NEraseDefine::CELL_SIZE;
        const auto ticks = std::clamp(cells * static_cast<float>(config.Bubble_Fly_Seg), 35.0f, 50.0f);
        delays[i] = std::ceil(ticks) * NSegmentConfig::SecPerSeg();
        FxWithDuration("fx_bubble_flight", from, delays[i], {.onBegin = [to, seconds = delays[i]](SceneObject& fx) {
                           Tween(fx.transform()).MoveTo(to, seconds).Ease(Easing::InOutSine);
                       }});
    }
}

void BoardAnims::IncreaseEnergy(NEraseEnergyBombElement& e) {
    PlayAudio("m_energy_num");
    FxWithDuration("fx_energy", e.coordinate, 1);
    auto* view = dynamic_cast<NEraseEnergyBombView*>(e.view);
    if (!view) return;
    view->EnergyChanged();
    view->PlayAnimation("4_Click");
}

void BoardAnims::RefreshEnergy(NEraseEnergyBombElement& e) {
    if (auto* view = dynamic_cast<NEraseEnergyBombView*>(e.view)) view->RefreshNumShow(false);
}

void BoardAnims::SetHatLevel(NEraseHatElement& e) {
    auto* view = dynamic_cast<NEraseHatView*>(e.view);
    if (!view) return;
    view->SetLevel(e.hatLevel);
    view->PlayAnimation("tap_shake");
    if (e.hatLevel == NEraseHatElement::hatMaxLevel) return;
    PlayAudio("m_slotmachine_hit_2");
    FxWithDuration("fx_hat", e.coordinate, 1);
}

void BoardAnims::CloseHat(NEraseHatElement& e) {
    if (auto* view = dynamic_cast<NEraseHatView*>(e.view)) view->Close();
}

Anims BoardAnims::CandleBoxTrigger(NEraseCandleBoxElement& e, NElementName candle) {
    auto* view = dynamic_cast<NEraseCandleBoxView*>(e.view);
    if (view) {
        ThrowPart(e, view->TriggerOneCandle(candle));
        view->PlayAnimation("tap_shake");
    }
    PlayAudio("m_firework_box_break_1_0" + std::to_string(Random::Range(1, 3)));
    IncreaseTargetDisplay(NLvTarget::CANDLE_BOX_CANDLE);
    if (!e.closed()) return {};
    Tween steps;
    steps.Wait(0.7f)
        .Then(Step([&e] {
            if (e.view) e.view->PlayAnimation("tap_wobble");
            PlayAudio("m_firework_box_break_2");
        }))
        .Wait(0.8f)
        .Then(Step([this, &e] {
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
            PlayAudio("m_firework_box_break_3");
            FxWithDuration("FX_CandleBox_disappear", e.coordinate, 1.9f, {.delay = 0.05f});
            ReleaseElementView(e);
        }));
    return Unit(std::move(steps));
}
