#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/SceneObject.h"

// Delays and clip waits that end with the component that asked for them.
class BehaviourExt {
public:
    // Calls back after seconds of scaled game time; 0 is the next frame. Empty, and never calling, without a
    // callback or when the owner is inactive.
    static RoutineHandle Delay(Component& owner, float time, std::function<void()> callback);
    // At most one for each owner: a new one cancels the last.
    static void SafeDelay(Component& owner, float time, std::function<void()> callback);

    // Plays a clip of another object. Without that clip it calls back at once and answers false.
    static bool PlayObjectAnimation(Ref<Component> owner, Ref<SceneObject> object, std::string_view name,
                                    std::function<void()> callback = {});
    static bool StopObjectAnimation(Ref<Component> owner, Ref<SceneObject> object);
    static void DelaySetChildVisibleByName(Component& owner, float delay, Ref<SceneObject> object,
                                           std::string childName, bool isVisible);
};
