/*
 * Keeps one static queue of weighted steps and works through it, either across frames or in a
 * single call. A step marks its own end through its state, at once or from a later callback, and
 * Execute looks at that state once a frame before it moves on. The weights of ended steps and the
 * sum of all weights turn a step's own fraction into the progress of the whole.
 */
#include "runtime/start/InitTask.h"

#include "engine/base/ProcessState.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Tasks.h"

void InitTask::AddTask(Function function, int weight) {
    if (initTasks.empty())
        ProcessState::OnReset([] {
            initTasks.clear();
            current = 0;
            doneCount = totalCount = 0;
            onProgresEvent.Clear();
            onFinishEvent.Clear();
        });
    initTasks.emplace_back(std::move(function), weight);
    totalCount += weight;
}

float InitTask::GetProgress(float fraction, int weight) {
    // With 5 of 20 done, a step of weight 10 at one half gives (10 * 0.5 + 5) / 20 = 0.5.
    const float progress =
        (static_cast<float>(weight) * fraction + static_cast<float>(doneCount)) / static_cast<float>(totalCount);
    return progress < 1 ? progress : 1;  // also where there was nothing to do
}

void InitTask::SetProgress(float fraction) const { onProgresEvent(GetProgress(fraction, weight)); }

void InitTask::Run() {
    // Set before the call, or it would overwrite the Done of a step that ends at once.
    Doing();
    try {
        initFunc(*this);
    } catch (const std::exception& error) {
        Log::Exception(error, "a step of the start-up");
        Done();
    }
}

void InitTask::DoneAfter(Component& host, Routine work) {
    if (!Routines::Start(host, Finish(*this, std::move(work)))) Done();
}

Routine InitTask::Finish(InitTask& task, Routine work) {
    try {
        co_await work;
    } catch (const std::exception& error) {
        Log::Exception(error, "a step of the start-up");
    }
    task.Done();
}

Routine InitTask::Execute() {
    onProgresEvent(GetProgress(0, 1));
    doneCount = 0;
    while (current < initTasks.size()) {
        // The reference outlives steps added meanwhile, as a deque does not move its elements when
        // it grows at the end.
        InitTask& task = initTasks[current];
        if (task.state == State::Start) {
            task.Run();
        } else if (task.state == State::Done) {
            ++current;
            // Told before the weight is added to doneCount, or it would count twice.
            task.SetProgress(1);
            doneCount += task.weight;
        }
        co_await NextFrame();
    }
    onFinishEvent();
}

void InitTask::ExecuteImmediately() {
    while (current < initTasks.size()) initTasks[current++].Run();
    onFinishEvent();
}

static bool HasReached(int level) { return NGameRuntime::UserData()->GetLevel() >= level; }

bool InitTask::MonthlySignInEnabled() { return HasReached(NGameTableTools::MonthlySignInOpenLevel()); }
bool InitTask::New8DaySignInEnabled() { return HasReached(NGameTableTools::New8DaysSignInOpenLevel()); }
bool InitTask::New8DayTaskEnabled() { return HasReached(NGameTableTools::New8DaysTaskOpenLevel()); }
