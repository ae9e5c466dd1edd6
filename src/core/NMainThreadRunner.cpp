/*
 * Runs an action directly on the thread that called Init, and queues it from others until
 * OnUpdate, which takes no lock while hasPending is false.
 */
#include "core/NMainThreadRunner.h"

DESCRIBE(NMainThreadRunner) {}

void NMainThreadRunner::Init() { mainThread = std::this_thread::get_id(); }

void NMainThreadRunner::CallInMainThread(std::function<void()> action) {
    if (!action) return;
    if (std::this_thread::get_id() == mainThread) return action();
    const std::lock_guard lock(mutex);
    pending.push_back(std::move(action));
    hasPending = true;
}

void NMainThreadRunner::OnUpdate() {
    if (!hasPending) return;
    std::vector<std::function<void()>> batch;
    {
        const std::lock_guard lock(mutex);
        // What other threads post while this batch runs waits for the next update.
        batch.swap(pending);
        hasPending = false;
    }
    for (const auto& action : batch) Guarded("an action posted to the main thread", action);
}
