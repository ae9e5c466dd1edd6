/*
 * Starts routines on the one RoutineManager instance, so that they do not depend on the caller's
 * component. The functions that return a handle build a routine from a task, a condition or a
 * delay, and call the callback after it. FakeProgressThread is the exception: it uses a detached
 * thread and gives no handle.
 */
#include "core/time/RoutineManager.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/scene/Time.h"

DESCRIBE(RoutineManager) {}

RoutineHandle RoutineManager::FakeProgress(float duration, std::function<void(float)> onProgress,
                                           std::function<bool()> isDone) {
    return Instance()->StartRoutine(DoFakeProgress(duration, std::move(onProgress), std::move(isDone)));
}

Routine RoutineManager::DoFakeProgress(float duration, std::function<void(float)> onProgress,
                                       std::function<bool()> isDone) {
    // The start is taken when the routine first runs. With a duration of 4, a frame one second
    // later reports 0.25.
    for (const double start = Time::now; Time::now - start < duration; co_await NextFrame()) {
        if (isDone()) {
            onProgress(1);
            co_return;
        }
        onProgress(static_cast<float>(Time::now - start) / duration);
    }
}

void RoutineManager::FakeProgressThread(float duration, std::function<void(float)> onProgress,
                                        std::function<bool()> isDone) {
    // The thread is detached and outlives this call, so it needs its own copies; references to the
    // parameters would dangle.
    std::thread([=] {
        onProgress(0);
        for (float x = 0; x < duration;) {
            if (isDone()) return onProgress(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            // Counts steps instead of measuring time. A sleep lasts at least 10 ms, so the whole
            // run can take longer than the duration.
            x += 0.01f;
            // The cap keeps 1 for the moment isDone answers true: with a duration of 2, x = 1
            // reports 0.5, and x = 1.99 reports 0.99 instead of 0.995.
            onProgress(std::min(x / duration, 0.99f));
        }
    }).detach();
}

static RoutineHandle Start(Routine routine) { return RoutineManager::Instance()->StartRoutine(std::move(routine)); }

RoutineHandle RoutineExtensions::Execute(Routine task, std::function<void()> callback, float delay) {
    return Start(ExecuteAsync(std::move(task), std::move(callback), delay));
}
RoutineHandle RoutineExtensions::Execute(std::vector<Routine> tasks, std::function<void()> callback) {
    return Start(ExecuteAsync(std::move(tasks), std::move(callback)));
}
RoutineHandle RoutineExtensions::DoUntil(std::function<void()> callback, std::function<bool()> condition) {
    return Start(DoWaitUntil(std::move(condition), std::move(callback)));
}
RoutineHandle RoutineExtensions::DoDelay(std::function<void()> callback, float delay) {
    if (!callback) return {};
    return Start(delay == 0 ? DoDelay0(std::move(callback)) : DoDelay(delay, std::move(callback)));
}
RoutineHandle RoutineExtensions::ExecuteNextFrame(std::function<void()> callback) {
    return Start(DoDelay0(std::move(callback)));
}

// Task and callback are taken by value because the routine's frame must own them while it is
// suspended; the caller's variables may be gone by then.
Routine RoutineExtensions::ExecuteAsync(Routine task, std::function<void()> callback, float delay) {
    if (delay > 0) co_await Seconds(delay);
    co_await task;
    if (callback) callback();
}
Routine RoutineExtensions::ExecuteAsync(std::vector<Routine> tasks, std::function<void()> callback) {
    for (const auto& task : tasks) co_await task;
    if (callback) callback();
}
Routine RoutineExtensions::DoWaitUntil(std::function<bool()> condition, std::function<void()> callback) {
    co_await Until(std::move(condition));
    if (callback) callback();
}
Routine RoutineExtensions::DoDelay(float time, std::function<void()> callback) {
    co_await Seconds(time);
    if (callback) callback();
}
Routine RoutineExtensions::DoDelay0(std::function<void()> callback) {
    co_await NextFrame();
    if (callback) callback();
}
