/*
 * Operations that a routine waits for by polling IsDone. The first poll also starts the work, so
 * creating an operation does not set it going; later polls only look at the state that the first
 * one left.
 */
#include "core/time/RoutineOperations.h"

#include <algorithm>

#include "core/time/RoutineManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Time.h"

bool WaitForTask::IsDone() {
    // The flag is set before the call, and isDone is read after it, so work that calls Done at
    // once is over in this same poll.
    if (!std::exchange(wasStarted, true)) initFunc(*this);
    return isDone;
}

WaitForPlayAnimation::WaitForPlayAnimation(Ref<ClipPlayer> animation, std::string animationName)
    : animation(animation), animationName(std::move(animationName)) {}

bool WaitForPlayAnimation::IsDone() {
    if (startTime < 0) {
        startTime = Time::now;
        if (animation) {
            if (animationName.empty()) animationName = animation->defaultClip;
            length = animation->Length(animationName);
            if (animation->Play(animationName)) LogInfo("Play animation{0}{1}", animationName, length);
        }
    }
    // Without an animation the length stays 0, and 0 <= 0 ends the wait in the first poll.
    return length <= Time::now - startTime;
}

float WaitForPlayAnimation::Progress() const {
    return length == 0 ? 0 : static_cast<float>(Time::now - startTime) / length;
}

bool WaitForAllDone::IsDone() {
    for (auto& task : std::exchange(tasks, {})) running.push_back(RoutineExtensions::Execute(std::move(task)));
    // Also true for an empty list, so no tasks means done at once.
    return std::none_of(running.begin(), running.end(), [](const auto& routine) { return routine.IsRunning(); });
}
