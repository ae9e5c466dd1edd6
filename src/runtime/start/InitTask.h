#pragma once

#include <deque>
#include <functional>

#include "engine/base/Enum.h"
#include "engine/base/Listeners.h"
#include "engine/scene/Routine.h"

// A step of the start-up. Steps run one after the other, and their weights say how much of the loading bar each fills:
//
//     InitTask::AddTask([](InitTask& task) { Load([&task] { task.Done(); }); }, 5);
//
// An error in a step is logged and ends only that step, so that loading always comes to an end.
class InitTask {
public:
    NESTED_ENUM(State, Start, Doing, Done)
    using Function = std::function<void(InitTask&)>;

    InitTask(Function function, int weight) : initFunc(std::move(function)), weight(weight) {}

    static void AddTask(Function function, int weight = 1);
    static Routine Execute();                       // takes each step in one frame and ticks it off in a later one
    static void ExecuteImmediately();               // takes all of them now, whether they call Done or not
    static inline Listeners<float> onProgresEvent;  // 0 to 1
    static inline Listeners<> onFinishEvent;
    static float GetProgress(float fraction, int weight);

    void Doing() { state = State::Doing; }
    void Done() { state = State::Done; }
    void SetProgress(float fraction) const;  // of this step: 0 to 1
    // Runs the routine on the host. The step is done when it ends, be it with an error.
    void DoneAfter(Component& host, Routine work);

    // Whether the player's level has opened them.
    static bool MonthlySignInEnabled();
    static bool New8DaySignInEnabled();
    static bool New8DayTaskEnabled();

private:
    Function initFunc;
    State state = State::Start;
    int weight;

    void Run();
    static Routine Finish(InitTask& task, Routine work);

    static inline std::deque<InitTask> initTasks;  // finished ones stay: a late answer may still hold one
    static inline size_t current = 0;
    static inline int doneCount = 0, totalCount = 0;  // weights
};
