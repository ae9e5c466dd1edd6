/*
 * Plays the special that clears many targets by rays, and the gathering of matched pieces into a
 * new special. For the rays, one timeline launches them, waits the full duration and bursts, while
 * each ray looks after its own arrival and glow. For the gathering, pieces slide or shrink within
 * a configured time, while the new special's view is made hidden and shown after a wait of its
 * own. The board can change meanwhile, so later steps look again at the cells or views they need.
 */
#include <cmath>

#include "match3/model/RuleTables.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

using enum NLvTarget;

static std::string RayFx(int color) {
    static constexpr std::array<std::string_view, 7> trails{
        "FX_ts_tuowei_lan",  "FX_ts_tuowei_huang", "FX_ts_tuowei_bai", "FX_ts_tuowei_lv",
        "FX_ts_tuowei_hong", "FX_ts_tuowei_zi",    "Fx_ts_tuowei_fen"};
    // Colours outside 1 to 7 take the nearest end of the table: 0 gives the first trail and 9 the
    // last.
    return std::string(trails[static_cast<size_t>(std::clamp(color, 1, 7) - 1)]);
}

void BoardAnims::PlayNormalRock(NEraseElement& e) {
    if (!e.view) return;
    e.view->PlayAnimation("Normal_rock");
    e.view->ShowOutLine();
}

// Rays fly to all targets, which tremble and glow until everything bursts at once.
Anims BoardAnims::MagicErase(NEraseElement& center, NEraseElement& magic, const Rays& rays, MsgName turnMsg) {
    if (rays.targets.empty()) {
        // Read before the release, for the burst that follows. With no targets there is nothing to
        // wait for, so the caller gets an empty result.
        const NCoordinate co = magic.coordinate;
        ReleaseElementView(magic);
        Tween().Then(Step([this, co] {
            FxWithDuration("FX_ts_E", co, 2);
            SyncTargetNeedDisplay(COLOR_ERASE);
            SyncTargetNeedDisplay(ANY_SPECIAL);
        }));
        return {};
    }
    // Rays land 5 ticks early. The times are unsigned, so raising them to at least 5 first keeps
    // the subtraction from wrapping: 20 becomes 15, and 3 becomes 0.
    constexpr uint32_t early = 5;
    const float duration = Seconds(rays.duration);
    const NCoordinate from = center.coordinate;
    std::vector<Ray> flying;
    // `delayTimes` and `rayTimes` are read with the index of `targets`, so they must be at least
    // as long. A target on the centre's own cell gets no ray.
    for (size_t i = 0; i < rays.targets.size(); ++i)
        if (rays.targets[i] != from)
            flying.push_back({.target = rays.targets[i],
                              .delay = Seconds(rays.delayTimes[i]),
                              .time = Seconds(std::max(rays.rayTimes[i], early) - early)});

    Tween steps;
    steps
        .Then(Step([=, this, rayFx = RayFx(rays.color)] {
            FxWithDuration("fx_ts_B", from, duration);
            PlayAudio("m_color_erase");
            // Where one target is only hit and can't turn, none glows.
            const bool glows = turnMsg == MsgName::DEFAULT || std::ranges::none_of(flying, [&](const Ray& ray) {
                                   const auto* cell = _eraseMap->GetCell(ray.target);
                                   const auto* target = cell ? cell->MsgTarget(turnMsg) : nullptr;
                                   return target && RuleTables::MsgAction(target->group(), turnMsg) == "default";
                               });
            // The glow fills the time between landing and burst: with a duration of 2, a delay of
            // 0.3 and a flight of 0.7 it lasts 1 second. The extra second of the effect leaves
            // room for the trail to fade after it lands.
            for (const Ray& ray : flying)
                FxWithDuration(rayFx, from, ray.time + 1, {.delay = ray.delay, .onBegin = [=, this](SceneObject& fx) {
                                                               FlyRay(fx, ray,
                                                                      glows ? duration - ray.delay - ray.time : 0);
                                                           }});
            for (const auto target : {COLOR_ERASE, SPECIAL_SWAP, ANY_SPECIAL}) SyncTargetNeedDisplay(target);
        }))
        .Wait(duration)
        .Then(Step([this, from] {
            FxWithDuration("FX_ts_E", from, 2);
            PlayAudio("m_combo_1");
        }));
    // Joined to the same timeline, so the special itself is erased only after the burst has begun.
    AppendCommonErase(magic, steps);
    return Unit(std::move(steps));
}

// `glow`: how long its target shines. A ray whose target is gone vanishes; all others go on.
void BoardAnims::FlyRay(SceneObject& fx, const Ray& ray, float glow) {
    auto* element = _eraseMap->GetTopElement(ray.target);
    auto& place = fx.transform();
    Tween flight = NEraseTweenExtension::DOLocalMove(place, ray.target.ToMapPosition(), ray.time);
    // Checked on each update, as another blast can empty the cell during the flight. Hiding and
    // killing concern this ray's object alone.
    flight.OnUpdate(Step([this, &fx, target = ray.target] {
        if (_eraseMap->GetElement(target, NElementLayer::OBJECT)) return;
        fx.SetActive(false);
        Tweens::Kill(fx.transform());
    }));
    flight.OnComplete(Step([=, this, &place] {
        // The trail stays for half a second and shrinks for 0.4, which fits into the second that
        // MagicErase adds.
        Tween(place).Wait(0.5f).ScaleTo(0, 0.4f);
        if (element && element->group() == NElementGroup::NORMAL) PlayNormalRock(*element);
        // Without a glow a normal piece still trembles, but its cell does not shine.
        if (glow <= 0) return;
        FxWithDuration("FX_ts_A", ray.target, glow);
        FlashCellGround(ray.target, glow);
    }));
}

Anims BoardAnims::MagicTurnElement(NEraseElement& oldElement, NEraseElement& newElement, float) {
    PlayAudio("m_booster_put");
    // The old view goes before the new one is made. All of this happens on the call, and the empty
    // result means nobody waits for the pop.
    ReleaseElementView(oldElement);
    const auto view = CreateElementView(newElement);
    if (!view) return {};
    PlayNormalRock(newElement);
    constexpr float overshoot = 3;
    auto& root = view->root().transform();
    root.SetLocalScale(0);
    Tween(root).ScaleTo(1, 0.3f).Ease(Easing::OutBack, overshoot);
    return {};
}

// A match gathers into a special ---------------------------------------------------------------------------------

static float CombineTime(const NEraseElement& e) {
    const auto& config = NEraseConfig::segConfig();
    // A matching state of 0 selects the time for matches by hand, and other values the one for
    // matches after a fall.
    const bool byHand = e.GetCommonValue(NEraseElement::MATCHING_STATE) == 0;
    return AnimKit::Seconds(byHand ? config.Combie_Special_Seg : config.Combie_Special_Seg_When_Drop);
}

// It stretches along its way.
Anims BoardAnims::CombieToSpecial(NEraseElement& e, NCoordinate to, int index) {
    CheckDecorateTarget(e, 0);
    // Asked for while the view is still there. A piece without a view has only this flight to
    // show.
    Anims flight = CollectGathered(e, index);
    if (!e.view) return flight;

    constexpr float stretch = 0.1f;
    const float time = CombineTime(e);
    const NCoordinate co = e.coordinate;
    const Vector2 way = to.ToMapPosition() - co.ToMapPosition();
    const float angle = std::atan2(way.y, way.x) * 180 / pi;
    // The step below runs later, when the view may be gone, so it is held by a reference that can
    // be tested.
    const Ref<NEraseElementView> view = e.view;
    auto& place = view->transform();
    Tween steps;
    steps.Then(Step([=, this] {
        if (view)
            FxWithDuration("fx_ronghe_B", co, time * 1.2f,
                           {.onBegin = [angle](SceneObject& fx) { fx.transform().SetAngle(angle); },
                            .parent = &view->sceneObject()});
    }));
    // On a straight way, scaling along x or y is enough: in the same column it becomes 1.2 high
    // and 0.7 wide. A slanted way needs the scaling turned to its angle.
    if (to.x == co.x || to.y == co.y)
        steps.Append(Tween(place).ScaleTo(to.x == co.x ? Vector3{0.7f, 1.2f, 1} : Vector3{1.2f, 0.7f, 1}, stretch));
    else
        steps.Append(view->DoRenderScaleByRotatedAxis(angle, {0.7f, 1.2f}, stretch));
    // The slide gets what the stretch leaves of the time: 0.3 in all means 0.1 and 0.2. The view
    // is released only on arrival.
    steps.Append(NEraseTweenExtension::DOLocalMove(place, to.ToMapPosition(), time - stretch).Ease(Easing::InSine))
        .Then(Step([this, &e] { ReleaseElementView(e); }));
    Tween sound;
    // The sound and the flash come when the stretch is over and the slide begins.
    sound.Wait(stretch).Then(Step([this, co] {
        PlayAudio("m_combine");
        FlashCellGround(co, 0);
    }));
    Anims anims = Unit(std::move(sound));
    Append(anims, Unit(std::move(steps)));
    Append(anims, std::move(flight));
    return anims;
}

// A copy of the piece goes on to its goal, one after the other.
Anims BoardAnims::CollectGathered(NEraseElement& e, int index) {
    if (!NeedFlyTarget(e.name())) return {};
    // Index 0 leaves at once, and index 4 after 0.3 seconds.
    return FlyToTarget(e, false, 0, static_cast<float>(index) * 0.075f);
}

Anims BoardAnims::CombieErase(NEraseElement& e, int index) {
    CheckDecorateTarget(e, 0);
    const float time = CombineTime(e);
    Tween steps;
    steps.Then(Step([this, co = e.coordinate] { FlashCellGround(co, 0); }));
    // The two parts, 0.45 and 0.55, add up to the whole time: it swells to 1.2 and then shrinks to
    // nothing. Without a view, the release follows the flash directly.
    if (e.view) steps.Append(Tween(e.view->transform()).ScaleTo(1.2f, time * 0.45f).ScaleTo(0, time * 0.55f));
    steps.Then(Step([this, &e] { ReleaseElementView(e); }));
    Anims anims = Unit(std::move(steps));
    Append(anims, CollectGathered(e, index));
    return anims;
}

Anims BoardAnims::CombieTurn(NEraseElement& e, float) {
    const auto view = CreateElementView(e);
    if (!view) return {};
    // The view is made now but hidden until the pieces have gathered, so the effect already has
    // something to follow.
    view->SetVisiable(false);
    Tween steps;
    steps
        .Then(Step([this, &e] {
            constexpr float duration = 2;
            FxWithDuration("fx_ronghe_A", e.coordinate, duration, {.onBegin = [this, &e](SceneObject& fx) {
                               auto& place = fx.transform();  // goes along when the special falls
                               Tween(place).Run(duration, Step([&place, &e](float) {
                                                    if (e.view)
                                                        place.SetLocalPosition(e.view->transform().LocalPosition());
                                                }));
                           }});
        }))
        .Wait(Seconds(NEraseConfig::segConfig().Combie_Special_Seg))
        .Then(Step([view, &e] {
            // The special may have lost or changed its view during the wait; only the one made
            // here is shown.
            if (!view || e.view != view.Get()) return;
            view->SetVisiable(true);
            view->PlayAnimation("HeCheng_anima");
        }));
    return Unit(std::move(steps));
}
