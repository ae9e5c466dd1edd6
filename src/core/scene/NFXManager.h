#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/bus/Singleton.h"

class NFxObject;
class ParticleSystem;

// Plays particle effects by the paths of their templates, and uses their objects again: those that wait are
// inactive and lie below the manager.
class NFXManager : public Singleton<NFXManager> {
    DESCRIBED(NFXManager, Singleton<NFXManager>)

public:
    using Callback = std::function<void(NFxObject&)>;  // gets the effect before it plays

    // In the middle of the parent, or where the template puts it. An effect that loops goes on until somebody calls
    // its StopAndDisable.
    void PlayAsync(std::string fxName, bool loop, Ref<SceneObject> parent = {}, Callback callback = {});
    Routine PlayFxASync(std::string fxName, bool loop, Ref<SceneObject> parent, Callback callback);

    void RecycleFx(NFxObject& fx);
    void DestroyFX(const NFxObject& fx);  // forgets it

private:
    using Effects = std::map<std::string, std::vector<Ref<NFxObject>>>;
    Effects fxLive, fxDie;  // by name; those that wait with the one that has waited longest first
    static bool LoadFx(const std::string& name);
    void OnUpdate() override;
};

// One effect with all its particle systems.
class NFxObject : public NComponentBase {
    DESCRIBED(NFxObject, NComponentBase)

public:
    void Init(std::string name, SceneObject& root);  // `root`: where it waits
    void Play(bool loop);
    void StopAndDisable();
    bool IsDie() const { return isDie; }  // it is over and may be used again
    const std::string& Name() const { return fxName; }
    bool IsRunTimeOnly() const override { return true; }

private:
    bool isDie = false;
    float duration = 0;  // seconds until the last of its systems has emitted everything
    std::vector<Ref<ParticleSystem>> comps;
    std::string fxName;
    Ref<SceneObject> root;
    void FindSystems();
    void OnDestroyed() override;
};
