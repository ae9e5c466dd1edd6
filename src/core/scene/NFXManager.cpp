/*
 * Plays effects and keeps finished ones for reuse, in two lists per name: fxLive for playing and
 * fxDie for waiting. PlayFxASync takes a waiting effect or makes one, then lists it as live and
 * plays it. When its time is up, StopAndDisable marks it, and the next OnUpdate moves it to fxDie.
 * A destroyed effect takes itself out of both lists.
 */
#include "core/scene/NFXManager.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"

DESCRIBE(NFXManager) {}
DESCRIBE(NFxObject) {}

void NFXManager::PlayAsync(std::string fxName, bool loop, Ref<SceneObject> parent, Callback callback) {
    StartRoutine(PlayFxASync(std::move(fxName), loop, parent, std::move(callback)));
}

Routine NFXManager::PlayFxASync(std::string fxName, bool loop, Ref<SceneObject> parent, Callback callback) {
    Ref<NFxObject> fx;
    if (auto& waiting = fxDie[fxName]; !waiting.empty()) {
        fx = waiting.front();
        waiting.erase(waiting.begin());
    } else {
        if (!LoadFx(fxName)) co_return;
        co_await NextFrame();
        const auto made = Template::Instantiate(fxName);
        if (!made) co_return;
        fx = &GameUtils::GetOrAddComponent<NFxObject>(*made);
        fx->Init(fxName, sceneObject());
    }
    // There must be no wait between here and Play: a reused effect still counts as over, and
    // OnUpdate would put it back among the waiting.
    fxLive[fxName].push_back(fx);
    if (parent) {
        fx->sceneObject().SetParent(parent.Get());
        fx->transform().SetLocalPosition({});
        fx->transform().SetLocalScale(1);
    }
    if (callback) Guarded(ClassName(), [&] { callback(*fx); });
    // The callback may have destroyed the effect.
    if (fx) fx->Play(loop);
}

bool NFXManager::LoadFx(const std::string& name) {
    const bool exists = Template::Exists(name);
    if (!exists) LogError("can't load fx named {0}", name);
    return exists;
}

// Does not check for duplicates; the caller must have taken it out of fxLive, or two requests
// could share one object.
void NFXManager::RecycleFx(NFxObject& fx) { fxDie[fx.Name()].push_back(&fx); }

void NFXManager::DestroyFX(const NFxObject& fx) {
    for (Effects* effects : {&fxLive, &fxDie})
        if (const auto known = effects->find(fx.Name()); known != effects->end())
            std::erase_if(known->second, [&](const Ref<NFxObject>& other) { return other == &fx; });
}

void NFXManager::OnUpdate() {
    // Runs backwards so that erasing skips no entry. The copied reference outlives the erased one.
    for (auto& [name, playing] : fxLive)
        for (size_t i = playing.size(); i-- > 0;) {
            const auto fx = playing[i];
            if (fx && !fx->IsDie()) continue;
            playing.erase(playing.begin() + i);
            if (fx) RecycleFx(*fx);
        }
}

void NFxObject::Init(std::string name, SceneObject& home) {
    fxName = std::move(name);
    root = &home;
    FindSystems();
    // Systems with delay 0.2 and duration 1, and with delay 0 and duration 1.5, give 1.5.
    for (const auto& system : comps) duration = std::max(duration, system->delay + system->duration);
}

void NFxObject::FindSystems() { comps = sceneObject().GetComponentsInChildren<ParticleSystem>(); }

void NFxObject::Play(bool loop) {
    sceneObject().SetActive(true);
    if (comps.empty()) FindSystems();
    for (const auto& system : comps) {
        if (!system) continue;
        system->isLooping = loop;
        system->Play(false);
    }
    isDie = false;
    if (!loop) BehaviourExt::SafeDelay(*this, duration, Bind(this, [this] { StopAndDisable(); }));
}

void NFxObject::StopAndDisable() {
    isDie = true;
    sceneObject().SetActive(false);
    // Away from the parent it played under, it is not destroyed along with that one while it
    // waits.
    sceneObject().SetParent(root.Get());
}

void NFxObject::OnDestroyed() {
    if (const auto manager = NFXManager::Instance()) manager->DestroyFX(*this);
}
