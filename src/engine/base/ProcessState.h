#pragma once

#include <functional>

// What lives as long as the process (singletons, pools, caches) and must start afresh for the next test.
class ProcessState {
public:
    // Runs once, at the next reset; the newest first.
    static void OnReset(std::function<void()> clear);
    static void Reset();
};
