#include "match3/model/NTargetHelper.h"
#include "match3/view/recipes/BoardAnims.h"

Anims BoardAnims::NormalErase(NEraseElement& e, float delay, bool isPatternMatch, int combo) {
    constexpr int comboSounds = 7;
    const auto group = e.group();
    if (group == NElementGroup::NORMAL && isPatternMatch)
        PlayAudio("m_combo_" + std::to_string(std::clamp(combo, 1, comboSounds)));
    if (group == NElementGroup::BULB) PlayAudio("m_bulb_disappear");
    if (group == NElementGroup::COLLECTION) PlayAudio("m_drop_collect");
    CheckDecorateTarget(e, 0);

    Tween steps;
    steps.Wait(delay).Then(Step([this, &e] {
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
        FxWithDuration("fx_erase_A", e.coordinate, 1,
                       {.delay = 0.05f, .onBegin = [color = e.color()](SceneObject& fx) { Paint(fx, color); }});
    }));
    AppendCommonErase(e, steps);
    return Unit(std::move(steps));
}
