/*
 * Starts, stops and measures particle systems, and picks clips and skins for animated objects. The
 * functions keep no state of their own: they find the component, change or read it, and do nothing
 * or return 0 when it is missing. The particle functions share the emits flag, which decides
 * whether a system counts towards the length.
 */
#include "core/scene/EffectUtils.h"

#include "core/scene/SceneUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/base/Log.h"
#include "engine/draw/ParticleSystem.h"

namespace GameUtils {

void PlayParticalSystem(SceneObject& object) {
    const auto system = object.GetComponent<ParticleSystem>();
    if (!system) return;
    // StopParticalSystem leaves this off, so it must be on again before the restart.
    system->emits = true;
    system->Restart();
}
void PauseParticalSystem(SceneObject& object) {
    if (const auto system = object.GetComponent<ParticleSystem>()) system->Pause();
}
void StopParticalSystem(SceneObject& object) {
    const auto system = object.GetComponent<ParticleSystem>();
    if (!system) return;
    system->emits = false;
    system->Stop();
    system->Clear();
}

float ParticleSystemLength(SceneObject& object) {
    float longest = 0;
    bool isEndless = false;
    ForEachActive<ParticleSystem>(object, [&](const ParticleSystem& system) {
        // A looping system that does not emit is skipped before it can make the result endless.
        if (!system.emits) return;
        isEndless = isEndless || system.isLooping;
        const float lifetime = std::max(system.lifetime.x, system.lifetime.y);
        // With delay 0.5, duration 2 and lifetimes from 1 to 1.5, a system with a positive rate
        // gives 0.5 + 2 = 2.5; with rate 0 the duration does not matter and it gives 0.5 + 1.5 =
        // 2.
        longest = std::max(longest, system.delay + (system.rate <= 0 ? lifetime : std::max(system.duration, lifetime)));
    });
    return isEndless ? -1 : longest;
}

void SetParticleSystemUseUnscaledTime(SceneObject& object, bool unScaledTime, bool child) {
    if (child)
        ForEachActive<ParticleSystem>(object, [=](ParticleSystem& system) { system.usesRealTime = unScaledTime; });
    else if (const auto system = object.GetComponent<ParticleSystem>())
        system->usesRealTime = unScaledTime;
}

float GetAnimationClipLength(Ref<Component> target, std::string_view clipName) {
    const auto player = target ? target->GetComponent<ClipPlayer>() : Ref<ClipPlayer>();
    return player ? player->Length(clipName) : 0;
}

bool PlayWithClipIndex(ClipPlayer& anim, int clipIndex, float& length) {
    const bool isThere = clipIndex >= 0 && clipIndex < static_cast<int>(anim.Clips().size());
    const std::string name = isThere ? anim.Clips()[clipIndex].name : "";
    // The length is written in every case, even if Play then fails.
    length = anim.Length(name);
    return isThere && anim.Play(name);
}

void ResetAnimation(SceneObject& object, std::string_view clipName) {
    const auto player = object.GetComponent<ClipPlayer>();
    // Checked before Stop, so that an unknown name does not interrupt the clip that is playing.
    if (!player || !player->Has(clipName)) return;
    player->Stop();
    player->Show(clipName, 0);
}

void CheckDefaultSkin(Ref<SkeletonPlayer> skeleton) {
    if (!skeleton || !skeleton->GetSkeleton() || skeleton->HasSkin()) return;
    const auto& skins = skeleton->GetSkeleton()->skins;
    // With skins a and b, an empty initialSkin gives a, and an initialSkin of b gives b. The name
    // stays empty if there are no skins either, and nothing is set.
    const std::string name = skeleton->initialSkin.empty() && !skins.empty() ? skins.front() : skeleton->initialSkin;
    if (name.empty() || !skeleton->SetSkin(name)) return;
    skeleton->ResetToSetup();
    LogInfo("CheckDefaultSkin set skin :{0}", name);
}

}  // namespace GameUtils
