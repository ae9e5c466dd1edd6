#pragma once

#include <functional>
#include <vector>

#include "core/bus/Singleton.h"

// Hosts the routines that must outlive the component that started them.
class RoutineManager : public Singleton<RoutineManager> {
    DESCRIBED(RoutineManager, Singleton<RoutineManager>)

public:
    // Reports elapsed/duration each frame, and 1 as soon as isDone says so.
    static RoutineHandle FakeProgress(float duration, std::function<void(float)> onProgress,
                                      std::function<bool()> isDone);
    static Routine DoFakeProgress(float duration, std::function<void(float)> onProgress, std::function<bool()> isDone);
    // The same on a thread of its own, in steps of 10 ms: the functions run there.
    static void FakeProgressThread(float duration, std::function<void(float)> onProgress, std::function<bool()> isDone);
};

// Routines, delays and waits on the RoutineManager.
class RoutineExtensions {
public:
    static RoutineHandle Execute(Routine task, std::function<void()> callback = {}, float delay = 0);
    static RoutineHandle Execute(std::vector<Routine> tasks,
                                 std::function<void()> callback = {});  // one after the other
    static RoutineHandle DoUntil(std::function<void()> callback, std::function<bool()> condition);
    static RoutineHandle DoDelay(std::function<void()> callback, float delay);  // 0: the next frame
    static RoutineHandle ExecuteNextFrame(std::function<void()> callback);
    static void Stop(const RoutineHandle& handle) { handle.Stop(); }

    static Routine ExecuteAsync(Routine task, std::function<void()> callback, float delay);
    static Routine ExecuteAsync(std::vector<Routine> tasks, std::function<void()> callback);
    static Routine DoWaitUntil(std::function<bool()> condition, std::function<void()> callback);
    static Routine DoDelay(float time, std::function<void()> callback);
    static Routine DoDelay0(std::function<void()> callback);
};
