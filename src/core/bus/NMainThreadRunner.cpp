/*
 * Compares the calling thread with the one stored by Init to choose between running an action
 * directly and posting it.
 */
#include "core/bus/NMainThreadRunner.h"

#include "engine/scene/Loop.h"

void NMainThreadRunner::Init() { mainThread = std::this_thread::get_id(); }

void NMainThreadRunner::CallInMainThread(std::function<void()> action) {
    if (!action) return;
    if (std::this_thread::get_id() == mainThread) return action();
    Loop::Post(std::move(action));
}
