#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NEventManager.h"
#include "engine/scene/Routine.h"

class ClipPlayer;

// Work that a routine waits for and that can tell how far it is:
//
//     auto task = std::make_shared<WaitForTask>([](WaitForTask& task) { Load([&] { task.Done(); }); });
//     co_await WaitFor(task);
class RoutineOperation {
public:
    RoutineOperation() = default;
    RoutineOperation(const RoutineOperation&) = delete;
    virtual ~RoutineOperation() = default;
    virtual bool IsDone() = 0;  // asked once a frame, the first time at once
    virtual float Progress() const = 0;
};
inline RoutineWait WaitFor(std::shared_ptr<RoutineOperation> operation) {
    return Until([operation = std::move(operation)] { return operation->IsDone(); });
}

// The first poll starts the work, which calls Done when it is over.
class WaitForTask : public RoutineOperation {
public:
    explicit WaitForTask(std::function<void(WaitForTask&)> init) : initFunc(std::move(init)) {}
    void OnProgress(float value) { progress = value; }
    float Progress() const override { return progress; }
    void Done() { isDone = true; }
    bool IsDone() override;

private:
    std::function<void(WaitForTask&)> initFunc;
    bool wasStarted = false, isDone = false;
    float progress = 0;
};

// The first poll plays the clip. A missing one is over at once.
class WaitForPlayAnimation : public RoutineOperation {
public:
    WaitForPlayAnimation(Ref<ClipPlayer> animation, std::string animationName);
    float Progress() const override;
    bool IsDone() override;

private:
    Ref<ClipPlayer> animation;
    std::string animationName;
    float length = 0;
    double startTime = -1;
};

// Runs routines side by side. One that fails is over too.
class WaitForAllDone : public RoutineOperation {
public:
    explicit WaitForAllDone(std::vector<Routine> tasks) : tasks(std::move(tasks)) {}
    float Progress() const override { return 0; }
    bool IsDone() override;

private:
    std::vector<Routine> tasks;  // until the first poll starts them
    std::vector<RoutineHandle> running;
};

// Waits for an event that the predicate accepts; without a predicate any will do.
template <class T>
class WaitForGameEvent : public RoutineOperation {
public:
    explicit WaitForGameEvent(std::function<bool(const T&)> predicate = {}) {
        const auto bus = NEventManager::Instance();
        auto registered = bus->Listen<T>([this, predicate = std::move(predicate)](const T& event) {
            if (!predicate || predicate(event)) Done();
        });
        if (isDone)  // a property answered while it registered
            bus->RemoveListener(registered);
        else
            listener = std::move(registered);
    }
    ~WaitForGameEvent() override { Done(); }
    float Progress() const override { return 0; }
    void Done() {
        if (const auto bus = NEventManager::Instance()) bus->RemoveListener(std::exchange(listener, {}));
        isDone = true;
    }
    bool IsDone() override { return isDone; }

private:
    bool isDone = false;
    std::shared_ptr<NEventListener> listener;
};

// Through this a routine hands its result to the one that waits for it.
template <class T>
struct RoutineRetWrapper {
    T ret{};
};
