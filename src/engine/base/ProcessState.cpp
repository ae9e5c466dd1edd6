/*
 * Keeps clean-up actions in one shared list and runs them newest first.
 */
#include "engine/base/ProcessState.h"

#include <vector>

static std::vector<std::function<void()>>& Actions() {
    static std::vector<std::function<void()>> actions;
    return actions;
}

void ProcessState::OnReset(std::function<void()> clear) { Actions().push_back(std::move(clear)); }

void ProcessState::Reset() {
    while (!Actions().empty()) {
        const auto clear = std::move(Actions().back());
        // Removed before it runs, so that the action may register another.
        Actions().pop_back();
        clear();
    }
}
