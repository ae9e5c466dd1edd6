/*
 * Brings pieces onto the board: in place at once or after a delay, out of a ground effect, or
 * thrown from another piece. Throws go through `OpenAndThrow`, which computes the ticks for the
 * caller and puts `Throw` into a step, where a picture flies in an effect and gives way to the
 * real piece. The pieces are held by reference in these steps and must live until the steps have
 * run. The views are tested again where time has passed. The appearance and fading of the board
 * and the slide of belts are made here too.
 */
#include "engine/base/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/view/elements/NEraseFlyElement.h"
#include "match3/view/elements/StagedViews.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

using NEraseTweenExtension::DOLocalMove;

// In its place ----------------------------------------------------------------------------------------------------

// Clear at first: it appears while it falls.
void BoardAnims::DropGen(NEraseElement& e) {
    // A piece that already has a view, or lies in no cell, is left alone.
    if (!e.view && e.currentCell) _mapBoard.currentMapGrid().CreateElement(e).SetAlpha(0);
}

Anims BoardAnims::SimpleGen(NEraseElement& e, float delay) {
    const auto view = CreateElementView(e);
    // Without a delay the view is shown already and there is nothing to wait for.
    if (!view || delay <= 0.000001f) return {};
    // The view exists from the start but stays hidden, also in the ground layer, until the delay
    // is over.
    view->SetVisiable(false);
    view->ShowInGroundLayer(e.coordinate, false);
    Tween steps;
    steps.Wait(delay).Then(Step([view, &e] {
        // In the meantime the piece may have left its cell or got another view. Showing the old
        // one then would leave a stray picture on the board.
        if (!view || !e.currentCell || e.view != view.Get()) return;
        view->SetVisiable(true);
        view->ShowInGroundLayer(e.coordinate, true);
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::ModifyDirectly(NEraseElement& old, NEraseElement& now, float delay) {
    Tween steps;
    // Both happen in one step, so the cell does not stand empty between the old view and the new
    // one.
    steps.Wait(delay).Then(Step([this, &old, &now] {
        ReleaseElementView(old);
        CreateElementView(now);
    }));
    return Unit(std::move(steps));
}

// The ground grows out of an effect.
Tween BoardAnims::GrowGround(NEraseElement& e, std::string_view fxName, float duration, float angle) {
    // The real ground comes at three quarters of the effect, so the last quarter still covers the
    // change. An effect of 1 second gives way at 0.75.
    constexpr float grown = 0.75f;
    Tween steps;
    steps
        .Then(Step([=, this, &e, fx = std::string(fxName)] {
            FxWithDuration(fx, e.coordinate, duration,
                           {.onBegin = [angle](SceneObject& shown) { shown.transform().SetAngle(angle); }});
        }))
        .Wait(grown * duration)
        .Then(Step([this, &e] { CreateElementView(e); }));
    return steps;
}

Anims BoardAnims::GenJam(NEraseElement& e, float) {
    // The effect lies either straight or turned by 90 degrees, with about even chances.
    const float angle = Random::Range(0.0f, 1.0f) > 0.5f ? 90 : 0;
    Tween steps;
    // The count rises as the effect starts, before the jam itself can be seen.
    steps.Then(Step([] {
        IncreaseTargetDisplay(NLvTarget::JAM);
        PlayAudio("m_carpet");
    }));
    steps.Append(GrowGround(e, "fx_jam", Seconds(NEraseConfig::segConfig().JAM_GEN_SEG), angle));
    return Unit(std::move(steps));
}

Anims BoardAnims::GenSpreadSand(NEraseElement& e, float) {
    Tween steps = GrowGround(e, "fx_spread_sand", Seconds(NEraseConfig::segConfig().SPREAD_GEN_SEG), 0);
    // Here the goal is brought up to date only after `GrowGround` has created the view.
    steps.Then(Step([this] {
        SyncTargetNeedDisplay(NLvTarget::SPREAD_SAND);
        PlayAudio("m_cross_sand_grow");
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::SandGenAnima(NEraseElement& e, float) {
    if (!e.view) return {};
    Tween steps;
    steps.Wait(0.3f).Then(Step([this, &e] {
        SyncTargetNeedDisplay(NLvTarget::SAND);
        FxWithDuration("sand_appear", e.coordinate, 1);  // its view draws nothing itself
    }));
    return Unit(std::move(steps));
}

// Thrown out of something else ------------------------------------------------------------------------------------

static uint32_t FlightTicks(NCoordinate from, NCoordinate to, int ticksPerCell) {
    // With 10 ticks for a cell, a throw over 4.2 cells takes 42 ticks. Over 3 cells it would be 30
    // and is raised to 35, over 6 cells it would be 60 and is cut to 50.
    constexpr int fewest = 35, most = 50;
    const float cells = Vector2(to.ToMapPosition() - from.ToMapPosition()).Length() / NEraseDefine::CELL_SIZE;
    return static_cast<uint32_t>(
        std::clamp(static_cast<int>(std::ceil(cells * static_cast<float>(ticksPerCell))), fewest, most));
}

void BoardAnims::Throw(const Thrown& thrown, uint32_t ticks) {
    constexpr float early = 0.05f, small = 0.4f, growing = 0.15f;
    // A longer flight also rises higher: 45 ticks give a height of 384.
    const float duration = Seconds(ticks), height = static_cast<float>(ticks) / 30 * 256;
    FxWithDuration("fx_fly_target", thrown.from, duration,
                   {.onBegin =
                        [=, this](SceneObject& fx) {
                            const auto flying = fx.GetComponent<NEraseFlyElement>();
                            if (!flying) return;
                            flying->SetElement(thrown.name);
                            // Rise and move both end 0.05 seconds before the effect does. In this
                            // time the landing is handled while the picture is still there.
                            flying->FlyUpWithDuration(duration - early, height, 1);
                            auto& place = fx.transform();
                            place.SetLocalScale(small);
                            Tween(place).ScaleTo(1, growing);
                            // The landing works on copies and on a reference that it tests, since
                            // the caller's data may be gone by then. The piece is looked up anew,
                            // because the cell may hold something else by now.
                            DOLocalMove(place, thrown.to.ToMapPosition(), duration - early)
                                .OnComplete(Step([this, thrown, shown = Ref<SceneObject>(&fx)] {
                                    PlayElementTap(thrown.to);
                                    const auto* there = _eraseMap->GetTopElement(thrown.to);
                                    // Some come only when the effect is over: until then it lies in their place.
                                    const bool hasCome = there && there->name() == thrown.name && there->view &&
                                                         there->view->sceneObject().IsActiveSelf();
                                    if (!hasCome) return;
                                    if (thrown.isPresent) there->view->PlayAnimation("item_change");
                                    if (shown) shown->SetActive(false);
                                }));
                            if (!thrown.sound.empty()) PlayAudio(thrown.sound);
                        },
                    .onFinish =
                        [=, this](SceneObject&) {
                            // A present ends with its own sound and without the sparkle. What was
                            // thrown without a sound also lands without one.
                            if (thrown.isPresent) return PlayAudio("m_combine");
                            FxWithDuration("FX_tishi", thrown.to, 2,
                                           {.onBegin = [](SceneObject& fx) { ScaleParticle(fx, 1); }});
                            if (!thrown.sound.empty()) PlayAudio("m_drop_landing");
                        }});
}

Anims BoardAnims::OpenAndThrow(NEraseElement& e, const Thrown& thrown, std::string_view fxName, std::string_view sound,
                               uint32_t& ticks) {
    // The ticks are set before a step has run, so the caller can plan with them as soon as this
    // returns.
    ticks = FlightTicks(e.coordinate, thrown.to, static_cast<int>(NEraseConfig::segConfig().Collection_Fly_Seg));
    Tween steps;
    // The texts are copied into strings and the ticks by value, as the step runs when the caller's
    // own may no longer exist.
    steps.Then(Step([=, this, &e, ticks = ticks, fx = std::string(fxName), sound = std::string(sound)] {
        // Without an effect the thrower keeps its view and stays on the board, and `sound` is not
        // played either.
        if (!fx.empty()) {
            ReleaseElementView(e);
            PlayAudio(sound);
            FxWithDuration(fx, thrown.from, 1);
        }
        Throw(thrown, ticks);
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::CollectionGen(NEraseElement& e, NCoordinate to, NElementName name, uint32_t& ticks) {
    return OpenAndThrow(e, {name, e.coordinate, to, "m_drop_jump"}, "FX_collection_gen", "m_drop_basket", ticks);
}

Anims BoardAnims::NormalFGen(NEraseElement& e, NCoordinate to, NElementName name, uint32_t& ticks,
                             std::string_view soundName) {
    // `OpenAndThrow` plays a sound only together with an effect. There is none here, so this one
    // is played at once and not in the step.
    if (!soundName.empty()) PlayAudio(soundName);
    return OpenAndThrow(e, {name, e.coordinate, to, ""}, "", "", ticks);
}

Anims BoardAnims::GiftBox(NEraseElement& e, NCoordinate to, NElementName name, uint32_t& ticks) {
    // The last value marks a present: the piece plays "item_change" on landing, and the flight
    // ends with the sound for presents.
    return OpenAndThrow(e, {name, e.coordinate, to, "m_drop_jump", true}, "FX_gift_1", "m_gift_box", ticks);
}

// Each bubble follows the piece that it is meant for.
void BoardAnims::BubbleMachineErase(NEraseElement& e, std::span<NEraseElement* const> targets,
                                    std::span<float> delays) {
    if (auto* view = dynamic_cast<NEraseBubbleMachineView*>(e.view)) {
        const int level = e.GetCommonValue(NEraseElement::LEVEL);
        // At level 3 the new look waits until the clip is over. At the other levels it changes
        // while the clip starts.
        if (level == 3) {
            view->PlayAnimation("BubbleMachine_Trigger2", 0, Bind(view, [view, level] { view->ShowLevel(level); }));
        } else {
            PlayAudio("m_bubblemaker_water");
            view->PlayAnimation("BubbleMachine_Trigger1");
            view->ShowLevel(level);
        }
    }
    if (!targets.empty()) PlayAudio("m_bubblemaker_bubble");
    // The bubbles leave the cells of the machine in turn: with 4 cells the fifth bubble starts
    // from the first again. With targets given, there must be at least one cell, and `delays` must
    // be as long as `targets`.
    const auto sources = e.GetCoordinates();
    for (size_t i = 0; i < targets.size(); ++i) {
        auto& target = *targets[i];
        const NCoordinate from = sources[i % sources.size()];
        const float duration =
            Seconds(FlightTicks(from, target.coordinate, static_cast<int>(NEraseConfig::segConfig().Bubble_Fly_Seg)));
        // The caller reads from here how many seconds each bubble needs to its target.
        delays[i] = duration;
        FxWithDuration("fx_fly_target", from, duration, {.onBegin = [=, this, &target](SceneObject& fx) {
                           const auto flying = fx.GetComponent<NEraseFlyElement>();
                           if (!flying) return;
                           flying->SetElement(NElementName::BUBBLE);
                           flying->FlyUpWithDuration(duration, 256, 1);
                           auto& place = fx.transform();
                           // Whether it chases the piece or flies to a fixed cell is decided when
                           // the bubble leaves. The target is held by reference until the landing,
                           // where its coordinate is read again.
                           const NCoordinate to = target.coordinate;
                           (target.view ? NEraseTweenExtension::DoElementChase(place, target, duration)
                                        : DOLocalMove(place, to.ToMapPosition(), duration))
                               .OnComplete(Step([this, &target] { PlayElementTap(target.coordinate); }));
                           PlayAudio("m_drop_jump");
                       }});
    }
}

// The board comes and goes, and belts -----------------------------------------------------------------------------

static constexpr std::string_view appearance = "appearance";

// The level's controller asks for both also while nothing else is drawn.
Anims BoardAnims::Appearance(NEraseElement& e, float delay) {
    if (!e.view) return {};
    const Ref<NEraseElementView> view = e.view;
    // It shrinks to nothing at once and not after the delay, or the piece would be seen before its
    // turn.
    view->transform().SetLocalScale(0);
    Tween steps;
    steps.Wait(delay)
        .Then(Step([view] {
            if (view) view->SetVisiable(true);
        }))
        .Append(Tween(view->transform()).ScaleTo(1, 0.3f).Ease(Easing::OutBack))
        .With(view->DoAlpha(0, 1, 0.4f));
    // All these sequences bear the same name, by which `EndAppearance` reaches them together.
    steps.Id(std::string(appearance));
    return Unit(std::move(steps));
}

void BoardAnims::EndAppearance() { Tweens::Kill(appearance, true); }

// This only fades the view. Releasing it is left to the caller.
Anims BoardAnims::Disappear(NEraseElementView& view, float duration) { return Unit(view.DoAlpha(1, 0, duration)); }

Anims BoardAnims::ConveyerMove(NEraseElement& e) {
    if (isEmptyAnim || !e.view) return {};
    // The coordinate must already be that of the new cell, since the view slides from where it is
    // to there.
    return Unit(DOLocalMove(e.view->transform(), e.coordinate.ToMapPosition(), 0.4f).Ease(Easing::OutSine));
}
