/*
 * Builds the animations for tools, for pieces that become specials, for shuffles and for added
 * moves or time. Most methods assemble timed steps and hand them back through Unit; sounds,
 * effects and the exchange of views follow when those steps run. Steps that touch a piece hold it
 * by reference, so it must outlive the animation. Both shuffles take path and timing from one
 * shared struct.
 */
#include "engine/base/Random.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

using NEraseTweenExtension::Space;

// Tools ----------------------------------------------------------------------------------------------------------

Anims BoardAnims::Hammer(NCoordinate co, float duration) {
    // The sound comes at 80 percent of the duration, while the effect outlasts it: with a duration
    // of 1 they fall at 0.8 and 1.5.
    constexpr float strike = 0.8f;
    Tween steps;
    steps.Then(Step([=, this] { FxWithDuration("fx_chuizi", co, duration + 0.5f); }))
        .Wait(duration * strike)
        .Then(Step([] { PlayAudio("m_one_erase"); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::ModifyBooster(NEraseElement& old, NEraseElement& now, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &old, &now] {
        PlayAudio("m_booster_put");
        FxWithDuration("FX_liansheng_appear", old.coordinate, 2);
        ReleaseElementView(old);
        const auto view = CreateElementView(now);
        if (!view) return;
        constexpr float overshoot = 3;
        // Starts at nothing, so the view pops up and swings past full size before it settles. The
        // returned steps don't include this tween's 0.4 seconds.
        view->transform().SetLocalScale(0);
        Tween(view->transform()).ScaleTo(1, 0.4f).Ease(Easing::OutBack, overshoot);
    }));
    return Unit(std::move(steps));
}

// What is left of moves or time flies from its label, and turns pieces into specials.
Anims BoardAnims::BonusModeTurnSpecial(NEraseElement& old, NEraseElement& now, float delay) {
    const Vector2 from = _mapBoard.World2Local(gameUI().cacheLabelMovePostion()), to = now.coordinate.ToMapPosition();
    // The control point lies halfway in x and 70 percent along in y. From (0, 500) to (300, 100)
    // it is (150, 220), and the distance of 500 gives a flight of 0.5 seconds; from 1000 on it
    // stays at 1.
    const Vector2 bend{(from.x + to.x) * 0.5f, from.y + (to.y - from.y) * 0.7f};
    const float flight = std::min(1.0f, (to - from).Length() / 1000);
    Tween steps;
    steps.Wait(delay)
        .Then(Step([=, this, co = now.coordinate] {
            PlayAudio("m_steps_return");
            FxWithDuration("FX_jiesuan_tuowei", co, flight * 2, {.onBegin = [=](SceneObject& fx) {
                               fx.transform().SetLocalPosition(from);
                               Tween(fx.transform()).Along({bend, to}, flight, false).Ease(Easing::InSine);
                           }});
        }))
        .Wait(flight)
        .Then(Step([this, &old, &now] {
            PlayAudio("m_booster_put");
            FxWithDuration("fx_tihuan_baozha", now.coordinate, 2);
            ReleaseElementView(old);
            CreateElementView(now);
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(old.name()));
        }));
    return Unit(std::move(steps));
}

static float ScaleInWorld(const Transform& place) {
    return (place.LocalToWorld({1, 0, 0}) - place.Position()).Length();
}

// The booster comes from the dialog that has shown it, if there is one. The new special appears in any case.
Anims BoardAnims::ConstantWinBoosterReplace(NEraseElement& old, NEraseElement& now, float delay) {
    Tween steps;
    steps.Wait(delay);
    const auto booster = gameUI().GetBoosterTransform(now.coordinate);
    if (booster) {
        constexpr float smaller = 0.8f, usual = 1.2f;
        auto& place = booster->transform();
        // Must come before the measuring: at scale 1, `whole` holds only what the parents
        // contribute, so `size` can be used as a local scale.
        place.SetLocalScale(1);
        const Vector3 from = place.Position(), to = _mapBoard.Coordinate2WordPos(now.coordinate);
        const float whole = ScaleInWorld(place);
        const float cell = 128 * (old.view ? ScaleInWorld(old.view->transform()) : usual);
        // Brings the booster to 80 percent of a cell's width. Without an old view, a cell is 128 *
        // 1.2 = 153.6; with `whole` at 0.5 and a rect 256 wide, this gives 122.88 / 128 = 0.96.
        const float size = cell * smaller / (whole * booster->FindRect()->LocalRect().width);
        const float flight = NEraseConfig::segConfig().CONSTANT_WIN_BOOSTER_FLY;
        steps.Append(NEraseTweenExtension::DoBezier(place, {from.x, to.y, to.z}, to, flight, Space::World))
            .With(Tween(place).ScaleTo({size, size, 1}, flight))
            .Wait(0.05f);
    }
    steps.Then(Step([this, booster, &old, &now] {
        if (booster) booster->SetActive(false);
        PlayAudio("m_booster_put");
        ReleaseElementView(old);
        if (const auto view = CreateElementView(now)) view->PlayAnimation("item_change");
        gameUI().CloseConstantWinDialog();
        FxWithDuration("FX_liansheng_appear", now.coordinate, 2);
    }));
    return Unit(std::move(steps));
}

// Shuffles -------------------------------------------------------------------------------------------------------

// All start at different moments, swing through the middle, and arrive together.
struct BoardAnims::ShuffleFlight {
    Vector2 from, bend, middle, to;
    float wait, time;

    // The random delay is added to the waiting and taken off the flying, so their sum is the same
    // for every piece: with settings of 10 and 60, a delay of 5 gives 15 and 55, one of 15 gives
    // 25 and 45. Shuff_Animation_Seg must exceed the largest delay, or no time to fly is left.
    ShuffleFlight(Vector2 from, Vector2 center, Vector2 to) : from(from), middle(center + Vector2{2, 2}), to(to) {
        const auto& config = NEraseConfig::segConfig();
        const auto late = static_cast<unsigned>(Random::Range(5, 20));
        const Vector2 way = from - middle;
        // Half the way back to the start, pushed aside at a right angle by half its length: with
        // the middle at (0, 0) and the start at (100, 0) it is (50, 50).
        bend = middle + way * 0.5f + Vector2{-way.y, way.x} * 0.5f;
        wait = Seconds(config.Shuff_Animation_Waite_Seg + late);
        time = Seconds(config.Shuff_Animation_Seg - late);
    }
    // A cubic Bezier curve in which bend and middle only pull the path towards them. The easing
    // exceeds 1 near the end, and the formula then carries the piece slightly past its cell before
    // it settles.
    Vector2 At(float t) const {
        const float u = 1 - t;
        return from * (u * u * u) + bend * (3 * t * u * u) + middle * (3 * t * t * u) + to * (t * t * t);
    }
};
static constexpr float shuffleOvershoot = 0.8f;

Anims BoardAnims::Shuffle(NEraseElement& e) {
    if (!e.view) return {};
    // The flight begins where the view stands now and ends at e.coordinate, so the piece must
    // already have its new cell.
    const ShuffleFlight flight(e.view->transform().LocalPosition(), _mapBoard.GetMapAreaCenter(),
                               e.coordinate.ToMapPosition());
    Tween steps;
    steps.Wait(flight.wait)
        .Run(flight.time, Step([flight, &e](float part) {
                 if (e.view) e.view->SetPosition(flight.At(part));
             }))
        .Ease(Easing::OutBack, shuffleOvershoot);
    return Unit(std::move(steps));
}

// It leaves its cell and comes back as another piece: a view of that one's own kind takes over on the way.
Anims BoardAnims::ShuffleReplace(NEraseElement& removed, NEraseElement& created) {
    constexpr float change = 0.2f;
    if (!removed.view) {
        CreateElementView(created);
        return {};
    }
    const ShuffleFlight flight(removed.view->transform().LocalPosition(), _mapBoard.GetMapBoardCenter(),
                               removed.coordinate.ToMapPosition());
    Tween steps;
    steps.Wait(flight.wait)
        .Run(flight.time, Step([flight, &removed, &created](float part) {
                 // Whichever piece has a view is moved, so one flight carries the old view before
                 // the exchange and the new one after it.
                 for (auto* element : {&removed, &created})
                     if (element->view) element->view->SetPosition(flight.At(part));
             }))
        .Ease(Easing::OutBack, shuffleOvershoot)
        .Insert(flight.wait + change * flight.time, Tween().Then(Step([this, &removed, &created] {
            // Noted before the release, as the old view can't be asked afterwards. The new view
            // starts from there and continues the path without a jump.
            const Vector2 place = removed.view ? removed.view->transform().LocalPosition() : Vector3();
            const bool isFlying = removed.view;
            ReleaseElementView(removed);
            const auto view = CreateElementView(created);
            if (view && isFlying) view->SetPosition(place);
        })));
    return Unit(std::move(steps));
}

void BoardAnims::ShuffleFx() {
    const auto& config = NEraseConfig::segConfig();
    PlayAudio("m_shuffle");
    FxWithDuration(
        "fx_ui_dj_A", {}, Seconds(config.Shuff_Animation_Seg + config.Shuff_Animation_Waite_Seg),
        {.onBegin = [this](SceneObject& fx) { fx.transform().SetLocalPosition(_mapBoard.GetMapAreaCenter()); }});
}

// More moves or time ---------------------------------------------------------------------------------------------

float BoardAnims::AddMoveOrTime(int added) {
    // With isEmptyAnim set, the label doesn't react either. Otherwise the result is the time
    // scale, which also stretches the effect: at 2 it stays for 4.
    if (isEmptyAnim) return 0;
    const float speed = NEraseManager::Instance().timeScale;
    FxWithDuration("fx_add_5", {}, 2 * speed, {.onBegin = [this, speed, added](SceneObject& fx) {
                       fx.GetComponentInChildren<Text>()->SetText("+" + std::to_string(added));
                       auto& place = fx.transform();
                       const Vector3 label = gameUI().cacheLabelMovePostion();
                       place.SetPosition({});
                       Tween(place)
                           .Wait(0.3f)
                           .Curve({label.x + 400, label.y, label.z}, label, 0.58f * speed, true)
                           .Then(Step([this] { gameUI().PlayAddMoveOrTime(); }));
                   }});
    return speed;
}
