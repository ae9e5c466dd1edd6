/*
 * Runs callbacks after a wait, as routines started on a component. Delay is the base: SafeDelay
 * adds a record of the latest routine of each owner, and PlayObjectAnimation uses the same routine
 * to wait for the length of a clip. The owner carries the wait, not the object that is animated or
 * switched.
 */
#include "core/time/BehaviourExt.h"

#include <unordered_map>

#include "engine/animation/ClipPlayer.h"
#include "engine/base/ProcessState.h"

// Takes its parameters by value, as the routine outlives the call that started it.
static Routine CallAfter(float time, std::function<void()> callback) {
    if (time == 0)
        co_await NextFrame();
    else
        co_await Seconds(time);
    callback();
}

RoutineHandle BehaviourExt::Delay(Component& owner, float time, std::function<void()> callback) {
    return callback ? owner.StartRoutine(CallAfter(time, std::move(callback))) : RoutineHandle();
}

void BehaviourExt::SafeDelay(Component& owner, float time, std::function<void()> callback) {
    // By identity: a later component may live at the address of a dead one.
    static std::unordered_map<unsigned long long, RoutineHandle> latest;
    // Stands before the clean-up: each call leaves an entry behind, so the map is empty just on
    // the first call and after a reset, and the hook is registered once for each.
    if (latest.empty()) ProcessState::OnReset([] { latest.clear(); });
    std::erase_if(latest, [](const auto& entry) { return !entry.second.IsRunning(); });
    const auto identity = Ref<Component>(&owner).Identity();
    // The old routine stops first; with an empty callback nothing replaces it.
    latest[identity].Stop();
    latest[identity] = Delay(owner, time, std::move(callback));
}

bool BehaviourExt::PlayObjectAnimation(Ref<Component> owner, Ref<SceneObject> object, std::string_view name,
                                       std::function<void()> callback) {
    if (!owner || !object) return false;
    const auto player = object->GetComponent<ClipPlayer>();
    if (!player || !player->Play(name)) {
        if (callback) callback();
        return false;
    }
    // Waits for the clip's length, not for its end, so a clip stopped early still leads to the
    // callback.
    if (callback) owner->StartRoutine(CallAfter(player->Length(name), std::move(callback)));
    return true;
}

bool BehaviourExt::StopObjectAnimation(Ref<Component> owner, Ref<SceneObject> object) {
    const auto player = owner && object ? object->GetComponent<ClipPlayer>() : Ref<ClipPlayer>();
    if (player) player->Stop();
    return static_cast<bool>(player);
}

void BehaviourExt::DelaySetChildVisibleByName(Component& owner, float delay, Ref<SceneObject> object,
                                              std::string childName, bool isVisible) {
    // Copies its values, since the caller's are gone by then, and tests `object` again after the
    // wait. Just the first child of that name is switched.
    Delay(owner, delay, [=] {
        for (int i = 0; object && i < object->ChildCount(); ++i) {
            if (object->Child(i).name != childName) continue;
            object->Child(i).SetActive(isVisible);
            return;
        }
    });
}
