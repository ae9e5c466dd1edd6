/*
 * Calls a function again and again in real time by adding a component to a scene object, whose
 * routine waits, calls and waits again. The other scheduling functions all lead to the static
 * overload that adds it. That stores interval and function; the routine itself begins in OnStart.
 */
#include "core/time/NTimerManager.h"

DESCRIBE(LoopedCallback) {}
DESCRIBE(NTimerManager) {}

void LoopedCallback::ScheduleTimedCallback(float timeInterval, std::function<bool()> function) {
    interval = timeInterval;
    action = std::move(function);
    isStopped = false;
}

void LoopedCallback::OnStart() {
    hasStarted = true;
    StartRoutine(Handler());
}

void LoopedCallback::OnEnabled() {  // its routine ended when the object went, or rests
    StopAllRoutines();
    // Without the flag, being enabled before OnStart would start one routine here and a second one
    // there.
    if (hasStarted) StartRoutine(Handler());
}

Routine LoopedCallback::Handler() {
    while (!isStopped) {
        co_await RealSeconds(interval);
        if (isStopped) break;
        // Moved out, the running function is not destroyed when it schedules a new one on this
        // timer; it is put back only if none was set.
        auto call = std::exchange(action, {});  // it may set another one
        const bool isFinished = call();
        if (!action) action = std::move(call);
        if (isFinished) break;
    }
    Destroy();
}

LoopedCallback& NTimerManager::ScheduleTimedCallback(SceneObject& object, float timeInterval,
                                                     std::function<bool()> function) {
    auto& timer = object.AddComponent<LoopedCallback>();
    timer.ScheduleTimedCallback(timeInterval, std::move(function));
    return timer;
}

LoopedCallback& NTimerManager::ScheduleTimedCallback(float timeInterval, std::function<bool()> function) {
    return ScheduleTimedCallback(sceneObject(), timeInterval, std::move(function));
}

LoopedCallback& NTimerManager::Repeat(Component& owner, float timeInterval, std::function<void()> function) {
    const auto call = [function = std::move(function)] {
        function();
        return false;
    };
    return ScheduleTimedCallback(owner.sceneObject(), timeInterval, Bind(&owner, call));
}

void NTimerManager::ScheduleCallback(std::function<void()> action) {
    ScheduleTimedCallback(0, [action = std::move(action)] {
        if (action) action();
        return true;
    });
}
