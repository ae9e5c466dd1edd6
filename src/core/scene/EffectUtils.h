#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

class ClipPlayer;
class SkeletonPlayer;

// Particles, clips and skeletons of scene objects.
namespace GameUtils {

// The particle system of the object. Play, pause and stop include those below it.
void PlayParticalSystem(SceneObject& object);  // from its beginning
void PauseParticalSystem(SceneObject& object);
void StopParticalSystem(SceneObject& object);  // with the particles that are still flying
// Seconds until all effects of the object and below it are over; -1 when one of them never ends.
float ParticleSystemLength(SceneObject& object);
void SetParticleSystemUseUnscaledTime(SceneObject& object, bool unScaledTime, bool child);

float GetAnimationClipLength(Ref<Component> target, std::string_view clipName);  // 0 for a missing one
bool PlayWithClipIndex(ClipPlayer& anim, int clipIndex, float& length);          // false, and 0, for a missing one
void ResetAnimation(SceneObject& object, std::string_view clipName);             // shows its first picture

// A skeleton that has no skin yet gets the one that its template names, else its own first one.
void CheckDefaultSkin(Ref<SkeletonPlayer> skeleton);

}  // namespace GameUtils
