/*
 * Breaks or changes an obstacle by its configuration entry: effect, sound, waits, clip and fade
 * come from data, and the code sets their order. An erase first asks CollectInstead; a flight that
 * comes back takes the place of the usual steps, and an empty result lets them run. The steps run
 * after the call has returned and hold references to the elements, so these must outlive them.
 */
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/recipes/BoardAnims.h"

// Most obstacles break in one way that differs only by data: assets/Match3/Prefabs/ElementConfig.json.

// The effect and the sound of a hit, in the colour of what was hit if it has one.
void BoardAnims::ShowHit(const NElementCfgItem& config, NCoordinate co, int color) {
    if (!config.erase_fx.empty())
        FxWithDuration(config.erase_fx, co, 2, {.onBegin = [color](SceneObject& fx) { Paint(fx, color); }});
    if (!config.erase_sound.empty()) PlayAudio(config.erase_sound);
}

// The result serves as a wait in seconds: 0 for an empty clip name, or for a missing view when the
// clip does not pass to the layers below.
float BoardAnims::PlayClip(const NEraseElement& e, std::string_view clip, bool passes) const {
    if (clip.empty()) return 0;
    if (passes) return PlayAnimToAllUnderLayer(e, clip);
    return e.view ? e.view->PlayAnimation(clip) : 0;
}

// For both goals that it may count for.
void BoardAnims::CountGoals(const NEraseElement& e) const {
    for (const auto target : {NTargetHelper::GetTarget(e.name()), NTargetHelper::GetExtraTarget(e.name())})
        if (_runtimeData->goal.HasTarget(target)) IncreaseTargetDisplay(target);
}

// What flies to its goal leaves its splinters behind.
Anims BoardAnims::EraseWithCfg(NEraseElement& e, float delay) {
    const auto& config = NEraseConfig::elementConfig().GetConfig(e.name());
    if (auto flight = CollectInstead(e, delay); !flight.empty()) {
        Tween hit;
        hit.Wait(delay).Then(Step([this, &e, &config] { ShowHit(config, e.coordinate); }));
        Append(flight, Unit(std::move(hit)));
        return flight;
    }
    Tween steps;
    steps.Wait(delay)
        .Then(Step([this, &e, &config] {
            if (e.view) ShowHit(config, e.coordinate);
        }))
        .Wait(config.erase_delay)
        .Then(Step([this, &e, &config] {
            if (!e.view) return;
            float seconds = PlayClip(e, config.erase_anim, config.anim_pass);
            if (config.erase_fade) {
                // A fade needs time even without a clip: 0 becomes 0.3 s, so the fade takes 0.18 s
                // and ends before the view is released.
                if (seconds == 0) seconds = 0.3f;
                e.view->DoAlpha(1, 0.2f, 0.6f * seconds);
            }
            // Timed apart from the steps, so the goals are counted as the clip starts and the
            // returned animation does not last until its end.
            TweenDelay([this, &e] { ReleaseElementView(e); }, seconds);
        }))
        .Then(Step([this, &e] { CountGoals(e); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::ModifyWithCfg(NEraseElement& old, NEraseElement& now, float delay) {
    return ModifyElementTween(old, now, delay, NEraseConfig::elementConfig().GetConfig(old.name()));
}

// The entry is taken by value and copied into the steps, which still need it after this call has
// returned.
Anims BoardAnims::ModifyElementTween(NEraseElement& old, NEraseElement& now, float delay, NElementCfgItem config,
                                     int color) {
    const float wait = config.erase_delay;
    Tween steps;
    steps.Wait(delay)
        .Then(Step([this, &now, config, color] { ShowHit(config, now.coordinate, color); }))
        .Wait(wait)
        .Then(Step([this, &old, &now, config] {
            // The new view must exist before PlayClip, which plays on the view of the new element.
            ReleaseElementView(old);
            CreateElementView(now);
            PlayClip(now, config.erase_anim, config.anim_pass);
        }));
    return Unit(std::move(steps));
}

Anims BoardAnims::EraseElement(NEraseElement& e, float delay) {
    if (auto flight = CollectInstead(e, delay); !flight.empty()) return flight;
    Tween steps;
    // Without a view the delay is dropped too, and only the release remains.
    if (e.view)
        steps.Wait(delay)
            .Append(Tween(e.view->transform()).ScaleTo({1.15f, 1.15f, 1}, 0.15f).Ease(Easing::OutSine))
            .Then(Step([this, &e] { ShowHit(NEraseConfig::elementConfig().GetConfig(e.name()), e.coordinate); }));
    steps.Then(Step([this, &e] { ReleaseElementView(e); }));
    return Unit(std::move(steps));
}
