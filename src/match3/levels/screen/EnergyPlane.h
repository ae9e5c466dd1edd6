#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class NEraseRuntimeData;

// The bar that matches fill. Once it is full, a plane takes off from here; a bought battle pass sends two.
class EnergyPlane : public NComponentBase {
    DESCRIBED(EnergyPlane, NComponentBase)

public:
    void Init(const NEraseRuntimeData& play, bool isEditor);
    void UpdateEnergy();
    void CheckUnlockEnergy(bool init);  // a level opens, or begins
    void EnergyPrepare();               // the plane is about to start
    void EnergyEnd();                   // the next one is here

private:
    static constexpr float ENERGY_PREPARE_TIME = 0.4f;

    Ref<SceneObject> energyLocked;
    Ref<Image> energy;
    Ref<SceneObject> singlePlane, doublePlane;
    Ref<SceneObject> energyPrepareEffect;

    const NEraseRuntimeData* play = nullptr;
    bool isEditor = false;

    bool IsHaveEnergyPlane() const;
    SceneObject& Planes() const;
};
