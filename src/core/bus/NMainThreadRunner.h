#pragma once

#include <functional>
#include <thread>

// Brings work that arrives on other threads, such as answers of the phone's SDK, onto the main thread.
class NMainThreadRunner {
public:
    static void Init();  // on the main thread; before it, everything waits for the next frame

    // From any thread. On the main thread it runs at once, else in the next frame, in the order of the calls.
    static void CallInMainThread(std::function<void()> action);

private:
    static inline std::thread::id mainThread;
};
