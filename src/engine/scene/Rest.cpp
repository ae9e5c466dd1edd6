/*
 * Keeps the list of resting objects, by which routines tell a pause from an end.
 */
#include "engine/scene/Rest.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Contains.h"
#include "engine/scene/SceneObject.h"

static std::vector<Ref<SceneObject>> resting;

void SetResting(SceneObject& object, bool rests) {
    // Also drops ended objects and an earlier entry, so that none is listed twice.
    std::erase_if(resting, [&](const auto& other) { return !other || other == &object; });
    if (rests) resting.emplace_back(&object);
    if (rests && object.IsActiveSelf())
        for (const auto& clips : object.GetComponentsInChildren<ClipPlayer>()) clips->WaitWhileHidden();
    // Comes after the list has changed, since Refresh asks IsResting whether to stop the routines.
    object.SetActive(!rests);
}

bool IsResting(const SceneObject& object) {
    if (object.IsActiveInHierarchy()) return false;
    for (const SceneObject* at = &object; at; at = at->Parent().Get())
        if (!at->IsActiveSelf() && !Contains(resting, at)) return false;
    return true;
}
