/*
 * Fills an energy bar from the play's score and swaps the waiting planes for a brief effect when
 * one starts. Init has to come first, since it stores the play that the other methods read; only
 * UpdateEnergy checks for it. EnergyPrepare hides the planes and EnergyEnd brings them back, while
 * CheckUnlockEnergy decides whether the whole object is visible at all.
 */
#include "match3/levels/screen/EnergyPlane.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "match3/Outside.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/view/board/ElementArt.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"

DESCRIBE(EnergyPlane) {
    FIELD(energyLocked);
    FIELD(energy);
    FIELD(singlePlane);
    FIELD(doublePlane);
    FIELD(energyPrepareEffect);
}

void EnergyPlane::Init(const NEraseRuntimeData& runtime, bool isInEditor) {
    play = &runtime;
    isEditor = isInEditor;
    singlePlane->SetActive(false);
    doublePlane->SetActive(false);
    Planes().SetActive(true);
    energyPrepareEffect->SetActive(false);
    energy->fillAmount = 0;
    CheckUnlockEnergy(true);
}

SceneObject& EnergyPlane::Planes() const {
    // Needs both the bought pass and a positive missile bonus. Init switches off both pictures
    // before it asks, because just one of them is returned here.
    const bool hasTwo = play->extraMapData && play->extraMapData->isBattlePassBoughtCredit &&
                        Outside::Instance().EnergyMissileAddNum() > 0;
    return hasTwo ? *doublePlane : *singlePlane;
}

bool EnergyPlane::IsHaveEnergyPlane() const {
    const auto mode = play->gameMode;
    // The editor and three modes skip the level gate, but the map itself must still support the
    // plane. Without extraMapData the answer is no.
    const bool isAllowed = isEditor || mode == NGameMode::CHALLENGE || mode == NGameMode::EXTRALEVEL ||
                           mode == NGameMode::ELITE ||
                           NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->M3EnergyOpenLevel;
    return isAllowed && play->extraMapData && play->extraMapData->isEnergyPlaneSupport;
}

// Its entrance comes once, when the first level begins that has it.
void EnergyPlane::CheckUnlockEnergy(bool init) {
    const bool isThere = IsHaveEnergyPlane();
    sceneObject().SetActive(isThere);
    if (!isThere) return;
    const std::string key = "energyItem" + (isEditor ? "" : NGameRuntime::UserData()->GetUserId());
    const bool wasShown = !isEditor && Settings::GetInt(key) == 1;
    // With init true the lock shows until the key holds 1. The first call with init false stores
    // that 1 and plays the clip, so later calls stop at the next line. The editor neither reads
    // nor stores the key.
    energyLocked->SetActive(init && !wasShown);
    if (init || wasShown) return;
    if (!isEditor) Settings::Set(key, 1);
    energyLocked->SetActive(true);  // the clip opens it
    ElementArt::PlayAnimationIgnoreTimeScale(*GetComponent<ClipPlayer>(), "Game_energy_unlock");
}

void EnergyPlane::UpdateEnergy() {
    if (!play) return;
    // The floor of 1 keeps the division valid. With a maximum of 20, a score of 5 fills 0.25 and a
    // score of 30 is capped at 1.
    const float full = static_cast<float>(std::max(NGameRuntime::GameConfig()->M3MaxEnergy, 1));
    const float part = std::min(static_cast<float>(play->energyScore()) / full, 1.0f);
    // Two tweens must not pull at the same fillAmount, so the older one ends before a new target
    // is set.
    Tweens::Kill("UpdateEnergy");
    if (energy->fillAmount == part) return;
    Tween()
        .Change(Bind(this, [this] { return energy->fillAmount; }),
                Bind(this, [this](float filled) { energy->fillAmount = filled; }), part, 1)
        .Ease(Easing::OutSine)
        .Id("UpdateEnergy");
}

void EnergyPlane::EnergyPrepare() {
    // Off and on again, so that the effect is activated anew even if it still shows.
    energyPrepareEffect->SetActive(false);
    energyPrepareEffect->SetActive(true);
    Planes().SetActive(false);
    UpdateEnergy();
    BehaviourExt::Delay(*this, ENERGY_PREPARE_TIME * NEraseManager::Instance().timeScale,
                        [this] { energyPrepareEffect->SetActive(false); });
}

void EnergyPlane::EnergyEnd() {
    Planes().SetActive(true);
    ElementArt::PlayAnimationIgnoreTimeScale(*GetComponent<ClipPlayer>(), "zhifeiji_B");
}
