#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/recipes/BoardAnims.h"

// Most obstacles break in one way that differs only by data: assets/Match3/Prefabs/ElementConfig.json.

// The effect and the sound of a hit.
void BoardAnims::ShowHit(const NElementCfgItem& config, NCoordinate co) {
    if (!config.erase_fx.empty()) FxWithDuration(config.erase_fx, co, 2);
    if (!config.erase_sound.empty()) PlayAudio(config.erase_sound);
}

Anims BoardAnims::EraseWithCfg(NEraseElement& e, float delay) {
    CheckDecorateTarget(e, 0);
    const auto& config = NEraseConfig::elementConfig().GetConfig(e.name());
    Tween steps;
    steps.Wait(delay)
        .Then(Step([this, &e, &config] {
            if (e.view) ShowHit(config, e.coordinate);
        }))
        .Wait(config.erase_delay)
        .Then(Step([this, &e, &config] {
            if (!e.view) return;
            float seconds = config.erase_anim.empty() ? 0 : e.view->PlayAnimation(config.erase_anim);
            if (config.erase_fade) {
                if (seconds == 0) seconds = 0.3f;
                e.view->DoAlpha(1, 0.2f, 0.6f * seconds);
            }
            TweenDelay([this, &e] { ReleaseElementView(e); }, seconds);
        }))
        .Then(Step([this, &e] {
            for (const auto target : {NTargetHelper::GetTarget(e.name()), NTargetHelper::GetExtraTarget(e.name())})
                if (_runtimeData->goal.HasTarget(target)) IncreaseTargetDisplay(target);
        }));
    return Unit(std::move(steps));
}

Anims BoardAnims::ModifyWithCfg(NEraseElement& old, NEraseElement& now, float delay) {
    const auto& config = NEraseConfig::elementConfig().GetConfig(old.name());
    Tween steps;
    steps.Wait(delay)
        .Then(Step([this, &now, &config] { ShowHit(config, now.coordinate); }))
        .Wait(config.erase_delay)
        .Then(Step([this, &old, &now, &config] {
            ReleaseElementView(old);
            const auto view = CreateElementView(now);
            if (view && !config.erase_anim.empty()) view->PlayAnimation(config.erase_anim);
        }));
    return Unit(std::move(steps));
}
