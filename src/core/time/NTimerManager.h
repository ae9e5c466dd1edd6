#pragma once

#include <functional>

#include "core/bus/Singleton.h"

// A timer: calls its function once per interval of real time, whatever the game's time does, until it
// returns true or the timer is stopped. It ends with the object that carries it. While that is inactive
// the timer rests, and afterwards it begins a new interval.
class LoopedCallback : public Component {
    DESCRIBED(LoopedCallback, Component)

public:
    void ScheduleTimedCallback(float timeInterval, std::function<bool()> function);
    void Stop() { isStopped = true; }
    bool IsRunning() const { return !isStopped; }
    bool IsRunTimeOnly() const override { return true; }

private:
    Routine Handler();
    void OnStart() override;
    void OnEnabled() override;

    float interval = 0;
    std::function<bool()> action;
    bool isStopped = false, hasStarted = false;
};

// `NTimerManager::Repeat(*this, 1, [this] { ShowTime(); })` does it every second, as long as the component lives.
class NTimerManager : public Singleton<NTimerManager> {
    DESCRIBED(NTimerManager, Singleton<NTimerManager>)

public:
    LoopedCallback& ScheduleTimedCallback(float timeInterval, std::function<bool()> function);
    static LoopedCallback& ScheduleTimedCallback(SceneObject& object, float timeInterval,
                                                 std::function<bool()> function);
    static LoopedCallback& Repeat(Component& owner, float timeInterval, std::function<void()> function);
    void ScheduleCallback(std::function<void()> action);  // once, on a later frame
};
