#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "core/Singleton.h"

// Brings work that arrives on other threads onto the main thread.
class NMainThreadRunner : public Singleton<NMainThreadRunner> {
    DESCRIBED(NMainThreadRunner, Singleton<NMainThreadRunner>)

public:
    static void Init();  // on the main thread; before it, everything is queued

    // From any thread. On the main thread it runs at once, else in the next frame, in posting order.
    static void CallInMainThread(std::function<void()> action);

private:
    void OnWake() override { sceneObject().survivesScenes = true; }
    void OnUpdate() override;

    static inline std::mutex mutex;  // guards the pending actions, never held while one runs
    static inline std::vector<std::function<void()>> pending;
    static inline std::atomic<bool> hasPending = false;
    static inline std::thread::id mainThread;
};
