/*
 * Shows obstacles as they are hit: one view is swapped for another, a part comes off, or the whole
 * picture breaks. Some work is done on the call, such as finding parts and starting flights to the
 * goals, and the rest in steps of the returned timeline. Parts must be looked up before the view
 * is updated or released, because the effects borrow their picture and place. Steps and callbacks
 * hold elements by reference, so these must outlive them, while a view can go sooner and is tested
 * again where it is needed.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/BlastPickers.h"
#include "match3/view/elements/StagedViews.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

// Obstacles that lose a part with each hit, or change their picture.

// Within the view, whose parts all have its size.
static Vector2 PlaceOf(const SpriteRenderer& part, const NEraseElementView& view) {
    Vector2 place;
    // Adds up local positions from the part to just below the view. A part at {4, 2} in a holder
    // at {10, 0} gives {14, 2}. Turns and scales on the way are not counted.
    for (Ref<SceneObject> object(&part.sceneObject()); object && object.Get() != &view.sceneObject();
         object = object->Parent())
        place += Vector2(object->transform().LocalPosition());
    return place;
}

// Some part of an element's picture comes off and tumbles away, with an effect of its own.
void BoardAnims::ThrowPart(const NEraseElement& e, const Ref<SpriteRenderer>& part, std::string_view fxName) {
    // A missing part, an empty picture or an element without a view throws nothing. The part
    // itself is not hidden here; that is left to the caller.
    if (!part || !part->sprite || !e.view) return;
    const Vector2 place = PlaceOf(*part, *e.view);
    if (!fxName.empty()) FxWithDuration(std::string(fxName), e.coordinate, 1, {.delta = place});
    FxWithDuration("fx_part", e.coordinate, 1,
                   {.onBegin =
                        [sprite = part->sprite](SceneObject& fx) {
                            // The sprite was captured on the call, so it stays the right one even
                            // if the part shows another by the time the effect begins. The effect
                            // must have a particle system on it or below.
                            const auto flying = fx.GetComponentInChildren<ParticleSystem>();
                            flying->sprite = sprite;
                            // Both sides take the sprite's width, which keeps the particle square.
                            flying->size = {sprite->size.x, sprite->size.x};
                        },
                    .delta = place});
}

Anims BoardAnims::ChangeWithFx(NEraseElement& old, NEraseElement& now, std::string fxName, float duration,
                               std::string_view soundName) {
    Tween steps;
    // The names are copied into the step, which may run after the caller's text is gone. The swap
    // happens within one step, so the cell isn't left empty between the two views.
    steps.Then(Step([=, this, &old, &now, sound = std::string(soundName)] {
        PlayAudio(sound);
        FxWithDuration(fxName, old.coordinate, duration);
        ReleaseElementView(old);
        CreateElementView(now);
    }));
    return Unit(std::move(steps));
}

// It shrinks, and springs back as what it is now.
Anims BoardAnims::ModifyWithFx(NEraseElement& old, NEraseElement& now, std::string fxName, std::string_view soundName,
                               int color) {
    // Three phases share 0.3 seconds: 0.075 to shrink to 0.78, 0.15 to grow to 1.08 and 0.075 to
    // settle at 1.
    constexpr float duration = 0.3f, small = 0.78f, large = 1.08f;
    Tween steps;
    steps
        .Then(Step([=, this, &old, sound = std::string(soundName)] {
            PlayAudio(sound);
            // The delay of a quarter makes the effect start as the views are swapped.
            FxWithDuration(fxName, old.coordinate, 2,
                           {.delay = duration / 4, .onBegin = [color](SceneObject& fx) { Paint(fx, color); }});
            if (old.view) Tween(old.view->transform()).ScaleTo(small, duration / 4);
        }))
        .Wait(duration / 4)
        .Then(Step([this, &old, &now] {
            ReleaseElementView(old);
            const auto view = CreateElementView(now);
            if (!view) return;
            // The new view takes over at the size where the old one ended, so the change doesn't
            // jump.
            view->transform().SetLocalScale(small);
            Tween(view->transform()).ScaleTo(large, duration / 2).ScaleTo(1, duration / 4);
        }))
        .Wait(duration / 2);
    // The timeline ends after 0.225 seconds, at the largest size; the last settling is not waited
    // for.
    return Unit(std::move(steps));
}

// Boxes -----------------------------------------------------------------------------------------------------------

Anims BoardAnims::ModifyColorBox(NEraseElement& old, NEraseElement& now, float delay) {
    const auto* box = dynamic_cast<const NEraseColorBoxElement*>(&old);
    // Another kind of element has no wood colour and passes 0.
    return ModifyElementTween(old, now, delay, NEraseConfig::elementConfig().GetConfig(old.name()),
                              box ? box->woodColor : 0);
}

Anims BoardAnims::EraseWithFx(NEraseElement& e, std::string_view fxName, std::string_view soundName) {
    // A flight that collects the piece replaces everything below, including sound, effect and
    // release.
    if (auto flight = CollectInstead(e, 0); !flight.empty()) return flight;
    Tween steps;
    if (e.view) steps.Append(Tween(e.view->transform()).ScaleTo({1.15f, 1.15f, 1}, 0.15f).Ease(Easing::OutSine));
    steps.Then(Step([this, &e, effect = std::string(fxName), sound = std::string(soundName)] {
        if (!sound.empty()) PlayAudio(sound);
        // Goals are counted when the piece bursts, not when the erase is asked for.
        CountGoals(e);
        FxWithDuration(effect, e.coordinate, 2);
        ReleaseElementView(e);
    }));
    return Unit(std::move(steps));
}

// Its view ends with a clip.
void BoardAnims::BreakView(NEraseElement& e, std::string_view clip) {
    if (!e.view) return;
    e.view->SetEffectLayer();
    // The length of the clip is the time until the release; with no clip the delay is 0.
    const float seconds = clip.empty() ? 0 : e.view->PlayAnimation(clip);
    TweenDelay([this, &e] { ReleaseElementView(e); }, seconds);
}

Anims BoardAnims::FlyTargetAndEraseWithFx(NEraseElement& e, float eraseDelay) {
    CheckDecorateTarget(e, 0);
    Anims anims;
    // Prepared before the steps below, which release the view the flight starts from.
    if (NeedFlyTarget(e.name())) anims = FlyToTarget(e, false, 0);
    Tween steps;
    steps
        .Then(Step([this, &e] {
            const auto& config = NEraseConfig::elementConfig().GetConfig(e.name());
            ShowHit(config, e.coordinate);
            // The clip doesn't set the time of the release here: `eraseDelay` does, so the caller
            // has to choose one that suits the clip.
            PlayClip(e, config.erase_anim, config.anim_pass);
        }))
        .Wait(eraseDelay)
        .Then(Step([this, &e] { ReleaseElementView(e); }));
    Append(anims, Unit(std::move(steps)));
    return anims;
}

Anims BoardAnims::JewelryBoxClose(NEraseElement& old, NEraseElement& now, float delay) {
    // A copy, as the sound and the effect are changed below and the shared configuration must stay
    // as it is.
    NElementCfgItem config = NEraseConfig::elementConfig().GetConfig(old.name());
    config.erase_sound = "m_jewelry_box_close";
    config.erase_fx.clear();
    return ModifyElementTween(old, now, delay, std::move(config));
}

// Parcels ---------------------------------------------------------------------------------------------------------

Anims BoardAnims::ModifyPackingBoxCenter(NEraseElement& old, NEraseElement& now, float) {
    Tween steps;
    steps.Then(Step([this, &old, &now] {
        ReleaseElementView(old);
        CreateElementView(now);
        // Looked up after the new view was made. With a view of another kind the swap still
        // stands, but without clip and sound.
        auto* box = dynamic_cast<NErasePackingBoxCenterView*>(now.view);
        if (!box) return;
        box->SyncBox();
        box->PlayAnimation("Cake_appear");
        PlayAudio("m_package_open_1");
    }));
    return Unit(std::move(steps));
}

// The present hops into the carton.
void BoardAnims::ErasePackingBorder(NEraseElement& e) {
    PlayAudio("m_package_broken");
    FxWithDuration("fx_packing_border", e.coordinate, 1, {.onBegin = [this, &e](SceneObject& fx) {
                       const auto* border = dynamic_cast<const NErasePackingBoxBorderView*>(e.view);
                       if (!border) return;
                       // The place has to be read before the release on the next line, after which
                       // the view can no longer be asked.
                       const Vector3 from = border->PlaceInWorld();
                       ReleaseElementView(e);
                       const auto* center = NMapPickeUtil::GetPackingBoxCenter(e.coordinate, *_eraseMap);
                       Ref<NErasePackingBoxCenterView> box =
                           dynamic_cast<NErasePackingBoxCenterView*>(center ? center->view : nullptr);
                       // Without the carton's view the border is already gone and nothing hops.
                       if (!box) return;
                       const auto place = box->GetChild();
                       const Vector3 to = place->transform().Position();
                       const auto present = fx.GetComponentInChildren<SpriteRenderer>();
                       const auto packed = place->GetComponent<SpriteRenderer>();
                       // The effect borrows the packed picture, so what flies looks like what will
                       // lie in the carton.
                       if (present && packed) present->sprite = packed->sprite;
                       box->AddBox();
                       fx.transform().SetPosition(from);
                       if (const auto clips = fx.GetComponent<ClipPlayer>()) clips->Play("Cake_enter");
                       // Both ends are world positions, hence the world space. The control point
                       // is the middle moved by 64 each way: from {0, 0} to {200, 0} it is {164,
                       // 64}.
                       NEraseTweenExtension::DoBezier(fx.transform(), (from + to) / 2 + Vector3{64, 64}, to, 0.416f,
                                                      NEraseTweenExtension::Space::World);
                       // The present lands after 0.416 seconds, and the carton shows its new
                       // content only at 0.917. The carton may be gone by then, so the reference
                       // is tested.
                       player().DelayCall(0.917f, [box] {
                           if (box) box->ShowBox();
                       });
                   }});
}

// Tables, cakes and cupboards -------------------------------------------------------------------------------------

Anims BoardAnims::DishErase(NEraseDishElement& e, float) {
    auto* view = dynamic_cast<NEraseDishView*>(e.view);
    if (!view) return {};
    // The number of dishes serves as the index of the plate that goes: at 3, plate 3 is taken. It
    // is copied because another hit can change the element before the step runs.
    const int left = e.dishCount;
    CheckDecorateTarget(NElementName::PLANT, e.coordinate, 0);
    const auto plate = view->GetDishChild(left);
    Anims anims;
    // A wanted plate flies to its goal; otherwise it tumbles off. Both need its picture and place,
    // so this comes before the view is told to update.
    if (NeedFlyTarget(NElementName::PLANT))
        anims = FlyToTarget({.name = NElementName::PLANT,
                             .from = e.coordinate,
                             .birthPos = plate->transform().Position(),
                             .picture = plate->sprite});
    else
        ThrowPart(e, plate);
    view->ActiveChild(left);
    Tween steps;
    steps.Then(Step([this, &e, left] {
        // Below 1 nothing is left, so the dish ends with its last sound and clip; before that it
        // only reacts to the hit.
        PlayAudio(left < 1 ? "m_chocolate_cake_done" : "m_chocolate_cake");
        if (left < 1)
            BreakView(e, "Dish_Disappear");
        else if (e.view)
            e.view->PlayAnimation("Dish_Trigger");
    }));
    Append(anims, Unit(std::move(steps)));
    return anims;
}

Anims BoardAnims::RainBowErase(NEraseElement& e, int eraseColor, bool erase) {
    auto* view = dynamic_cast<NEraseRainbowCakeView*>(e.view);
    if (!view) return {};
    CheckDecorateTarget(NElementName::TOWEL, e.coordinate, 0);
    // Fetched before UpdateColor, as the slice's place is still needed for the flight and the
    // effect.
    const auto slice = view->GetTowel(eraseColor);
    Anims anims;
    if (NeedFlyTarget(NElementName::TOWEL))
        anims = FlyToTarget({.name = NElementName::TOWEL,
                             .from = e.coordinate,
                             .birthPos = slice->transform().Position(),
                             .towelColor = eraseColor});
    else
        ThrowPart(e, slice);
    const Vector2 place = _mapBoard.World2Local(slice->transform().Position());
    // The effect starts at the cell, so the offset is the slice's place on the board less that of
    // the cell.
    FxWithDuration("fx_erase_A", e.coordinate, 1,
                   {.onBegin = [eraseColor](SceneObject& fx) { Paint(fx, eraseColor); },
                    .delta = place - e.coordinate.ToMapPosition()});
    view->UpdateColor(false);
    PlayAudio(erase ? "m_towel_box_collect" : "m_towel_collect");
    Tween steps;
    // `erase` marks the hit that takes the whole cake: its view is released after the clip. Other
    // hits leave the view in place.
    steps.Then(Step([this, &e, erase] {
        if (erase)
            BreakView(e, "RainbowCake_Disappear");
        else if (e.view)
            e.view->PlayAnimation("RainbowCake_Trigger");
    }));
    Append(anims, Unit(std::move(steps)));
    return anims;
}

Anims BoardAnims::CupboardErase(NEraseCupboardElement& e, float) {
    constexpr int closedLevel = 11;
    // At the closed level no cup comes off, so there is neither picture nor count to change.
    if (e.cupLevel == closedLevel) return {};
    // Kept as a value, so the step goes by this hit even if the level changes before it runs.
    const bool isLast = e.cupLevel == 0;
    if (auto* view = dynamic_cast<NEraseCupboardView*>(e.view)) {
        ThrowPart(e, view->TakeCup(), "FX_Cupboard_grass");
        PlayAudio(isLast ? "m_soda_cabinet_break_3" : "m_soda_cabinet_break_2");
        view->PlayAnimation("Cupboard_appear");
    }
    Tween steps;
    steps.Then(Step([this, &e, isLast] {
        SyncTargetNeedDisplay(NLvTarget::CUPBOARD);
        // The count has been refreshed for each hit by now; only the last one, on a cupboard that
        // still has a view, goes on to break it.
        if (!isLast || !e.view) return;
        CheckDecorateTarget(e, 0);
        FxWithDuration("fx_cupboard", e.coordinate, 2);
        BreakView(e, "break");
    }));
    return Unit(std::move(steps));
}

// Machines, hats and candles --------------------------------------------------------------------------------------

void BoardAnims::IncreaseEnergy(NEraseEnergyBombElement& e) {
    FxWithDuration("fx_dj_dingshi_A", e.coordinate, 1);
    if (auto* view = dynamic_cast<NEraseEnergyBombView*>(e.view)) {
        view->Reset();
        view->PlayAnimation("Enerybomb_Trigger");
        view->EnergyChanged();
    }
    PlayAudio("m_energy_num");
}

void BoardAnims::RefreshEnergy(NEraseEnergyBombElement& e) {
    if (auto* view = dynamic_cast<NEraseEnergyBombView*>(e.view)) view->RefreshNumShow(false);
}

void BoardAnims::SetHatLevel(NEraseHatElement& e) {
    auto* view = dynamic_cast<NEraseHatView*>(e.view);
    if (!view) return;
    view->SetLevel(e.hatLevel);
    // Setting the highest level only changes the picture; the sound and effect of a hit belong to
    // the other levels.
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
        // Without a part to show there is no effect, but the box still reacts. The part's own
        // sprite is put on the flying candle.
        if (const auto part = view->TriggerOneCandle(candle))
            FxWithDuration("fx_candle", e.coordinate, 1.3f,
                           {.onBegin =
                                [sprite = part->sprite](SceneObject& fx) {
                                    fx.Find("candle/picture")->GetComponent<SpriteRenderer>()->sprite = sprite;
                                },
                            .delta = PlaceOf(*part, *view)});
        view->PlayAnimation("CandleBox_appear");
    }
    PlayAudio("m_firework_box_break_1_0" + std::to_string(Random::Range(1, 3)));
    // Each call adds one candle to the goal, whether or not there is a view to show it.
    IncreaseTargetDisplay(NLvTarget::CANDLE_BOX_CANDLE);
    // While the box isn't closed, the hit ends here and nothing needs waiting for. Otherwise the
    // closing clip starts after 0.7 seconds and the view's release begins 0.8 later, 1.5 after the
    // hit.
    if (!e.closed()) return {};
    Tween steps;
    steps.Wait(0.7f)
        .Then(Step([&e] {
            if (e.view) e.view->PlayAnimation("CandleBox_Disappear");
            PlayAudio("m_firework_box_break_2");
        }))
        .Wait(0.8f)
        .Then(Step([this, &e] {
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
            PlayAudio("m_firework_box_break_3");
            constexpr float lead = 0.05f;
            FxWithDuration("FX_CandleBox_disappear", e.coordinate, 1.9f, {.delay = lead});
            // It gets the same 0.05 lead as the effect, so the release is timed to the effect's
            // start.
            ReleaseBehindFx(e, lead, 1);
        }));
    return Unit(std::move(steps));
}
