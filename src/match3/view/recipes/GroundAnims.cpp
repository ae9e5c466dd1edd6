/*
 * Shows how ground is worn down, cleared and grown, and how jars and flowers break open over it.
 * Clearing goes through `ClearGround` and breaking through `Scatter`; both play sound and effect
 * in a step and release the view there. Goal counts are mostly brought up to date inside the
 * steps, so that the screen changes together with the picture. The elements are held by reference
 * and must live until their steps have run.
 */
#include "match3/model/NEraseConfig.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/recipes/BoardAnims.h"

// What lies on the ground goes cell by cell, and grows again in the same way.

Anims BoardAnims::SandLevelDown(NEraseElement& old, NEraseElement& now, float) {
    // The effect is named after the level that is being left: from level 2 it is "fx_sand2".
    return ChangeWithFx(old, now, "fx_sand" + std::to_string(old.level()), 4, "m_ceramic");
}

Anims BoardAnims::SandErase(NEraseElement& e) {
    return ClearGround(e, {"fx_sand" + std::to_string(e.level())}, "m_ceramic", 0.1f);
}

Anims BoardAnims::SpreadSandErase(NEraseElement& e) { return ClearGround(e, {"FX_guojiang"}, "m_cross_sand_clear"); }

Anims BoardAnims::FlowerGroundErase(NEraseElement& e) {
    return ClearGround(e, {"FX_flower_disappear", "FX_flower_BG_disappear"}, "m_handsanitizer_break_3");
}

Anims BoardAnims::ClearGround(NEraseElement& e, std::vector<std::string> effects, std::string_view sound, float hold) {
    Tween steps;
    // Goal, areas and effects come first, while the view is still there. With a `hold` of 0.1 the
    // sand stays that long under its effect before it is released.
    steps
        .Then(Step([this, &e, effects = std::move(effects), sound = std::string(sound)] {
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
            CheckDecorateTarget(e, 0);
            PlayAudio(sound);
            for (const auto& effect : effects) FxWithDuration(effect, e.coordinate, 2);
        }))
        .Wait(hold)
        .Then(Step([this, &e] { ReleaseElementView(e); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::GenFlowerGround(NEraseElement& e, float) {
    const float growing = Seconds(NEraseConfig::segConfig().SPREAD_GEN_SEG);
    Tween steps;
    // The ground itself appears after a fixed 0.25 seconds, while the length of both effects
    // follows the configuration.
    steps
        .Then(Step([this, &e, growing] {
            for (const char* effect : {"FX_flower_BG_appear", "FX_flower_appear"})
                FxWithDuration(effect, e.coordinate, growing);
        }))
        .Wait(0.25f)
        .Then(Step([this, &e] {
            CreateElementView(e);
            SyncTargetNeedDisplay(NLvTarget::FLOWER_GROUND);
            PlayAudio("m_cross_sand_grow");
        }));
    return Unit(std::move(steps));
}

// What breaks and covers the ground around it.

Anims BoardAnims::SpreadSandJarErase(NEraseElement& e, Cells cells) {
    // With no cells to cover, no new ground follows that would bring the goal up to date, so it is
    // done here. Otherwise `GenSpreadSand` does it for the new ground.
    return Scatter(e, "FX_guojiang_A", cells.empty() ? NLvTarget::SPREAD_SAND : NLvTarget::NULL_);
}

Anims BoardAnims::PurpleFlowerErase(NEraseElement& e, Cells cells) {
    // The flower's own goal rises with the call, ahead of the step that breaks it.
    IncreaseTargetDisplay(NLvTarget::PURPLE_FLOWER);
    return Scatter(e, "FX_purpleflower1_disappear", cells.empty() ? NLvTarget::FLOWER_GROUND : NLvTarget::NULL_);
}

Anims BoardAnims::Scatter(NEraseElement& e, std::string_view effect, NLvTarget unchanged) {
    Tween steps;
    steps.Then(Step([this, &e, effect = std::string(effect), unchanged] {
        PlayAudio("m_jar_broken");
        FxWithDuration(effect, e.coordinate, 1.5f);
        ReleaseElementView(e);
        // `NULL_` means that no goal has to be brought up to date here.
        if (unchanged != NLvTarget::NULL_) SyncTargetNeedDisplay(unchanged);
    }));
    return Unit(std::move(steps));
}
