/*
 * Runs each started routine as a chain of coroutines, described by one Running whose current is
 * the innermost. Awaiting a wait notes it there and returns to Execute; Resume later asks whether
 * it is due and runs the chain on to its next wait. An inner routine that ends hands control
 * straight to its caller, and the end of the outermost sets isOver. Frames are not freed while
 * they execute.
 */
#include "engine/scene/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/TakeIf.h"
#include "engine/scene/Rest.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace routine {

struct Running {
    Ref<Component> host;
    const char* hostClass;
    Routine routine;
    Handle current;  // the innermost routine, which waits
    Wait wait;
    long long waitsSince = 0;  // the frame in which the wait began
    bool isExecuting = false, isOver = false;
    bool rests = false;  // with its host; the wait then holds the time that is left

    double Clock() const { return rests ? 0 : wait.kind == Wait::RealTime ? Time::steady : Time::now; }
    void SetResting(bool is) {
        // The clock is 0 while it rests, so until changes between a point in time and a remainder.
        // Due at 12 and put to rest at 10, it holds 2; woken at 50, it is due at 52.
        wait.until -= Clock();
        rests = is;
        wait.until += Clock();
    }
};

static bool IsOwnerGone(const Promise& promise) { return promise.isMember && !promise.self; }

std::coroutine_handle<> Promise::End::await_suspend(Handle ended) noexcept {
    const Promise& promise = ended.promise();
    Running* running = promise.running;
    // The chain is over with its outermost routine, when it was stopped meanwhile, or when the
    // caller's object is gone. The empty coroutine then returns control to Execute.
    if (!promise.caller || running->isOver || IsOwnerGone(promise.caller.promise())) {
        running->isOver = true;
        return std::noop_coroutine();
    }
    running->current = promise.caller;
    return promise.caller;
}

}  // namespace routine

using routine::Running;

// Never destroyed: what they hold may need other static data.
static auto& all = *new std::vector<std::shared_ptr<Running>>;

std::coroutine_handle<> Routine::Nested::await_suspend(routine::Handle caller) {
    auto& promise = handle.promise();
    promise.caller = caller;
    // Handed down the chain, so that a wait at any depth finds the same Running.
    promise.running = caller.promise().running;
    promise.running->current = handle;
    if (!routine::IsOwnerGone(promise)) return handle;
    promise.running->isOver = true;
    return std::noop_coroutine();
}

void RoutineWait::await_suspend(routine::Handle waiting) const {
    Running& running = *waiting.promise().running;
    running.wait = wait;
    // Turns a duration into a point in time, in the copy alone: Seconds(0.5f) awaited at 10 is due
    // at 10.5, and the awaited object can serve again.
    running.wait.until += running.Clock();
    running.waitsSince = Time::frame;
}

// Runs one stretch, up to the next wait. The frames are freed only behind it: a routine may end its own host.
void Routines::Execute(const std::shared_ptr<Running>& running) {
    if (routine::IsOwnerGone(running->current.promise())) {
        running->isOver = true;
    } else {
        // While this is set, Stop leaves the frames alone and Resume neither enters the routine
        // again nor removes it.
        running->isExecuting = true;
        running->current.resume();
        running->isExecuting = false;
    }
    if (!running->isOver) return;
    // Held here until the error is reported, then freed on return. Errors of nested routines
    // arrive through their callers, so the outermost promise is the one to ask.
    const Routine ended = std::move(running->routine);
    if (ended && ended.handle.promise().error)
        Guarded(running->hostClass, [&] { std::rethrow_exception(ended.handle.promise().error); });
}

RoutineHandle Routines::Start(Component& host, Routine started) {
    RoutineHandle handle;
    const SceneObject& object = host.sceneObject();
    if (host.hasEnded || !started || (!object.IsActiveInHierarchy() && !IsResting(object))) return handle;
    auto running = std::make_shared<Running>();
    running->host = &host;
    running->hostClass = host.ClassName();
    running->current = started.handle;
    running->current.promise().running = running.get();
    running->routine = std::move(started);
    handle.running = running;
    handle.wasStarted = true;
    host.hostsRoutines = true;
    // Listed before its first stretch, so that StopAll finds it if that stretch ends the host. On
    // a resting host it isn't run yet, and begins in a Resume once the host is active again.
    all.push_back(running);
    if (object.IsActiveInHierarchy()) Execute(running);
    return handle;
}

void Routines::Resume(bool (*isDue)(const routine::Wait&)) {
    // Routines started meanwhile wait for the next time.
    for (size_t i = 0, count = all.size(); i < count; ++i) {
        // Shares ownership, as the routine may clear or grow the list while it runs.
        const auto running = all[i];
        if (running->isOver || running->isExecuting) continue;
        if (routine::IsOwnerGone(running->current.promise())) {  // what it waits for may ask its owner
            running->isOver = true;
            continue;
        }
        const SceneObject& object = running->host->sceneObject();
        const bool rests = !object.IsActiveInHierarchy();
        if (rests != running->rests) running->SetResting(rests);
        if (rests) {
            running->isOver = !IsResting(object);  // it was switched off for good meanwhile
            continue;
        }
        const auto kind = running->wait.kind;
        const bool mayBeThisFrame = kind == routine::Wait::FrameEnd || kind == routine::Wait::Step;
        // A NextFrame awaited in an update would otherwise be over in the same frame, since
        // routines are resumed after the updates. EndOfFrame and FixedStep may well come due in
        // the frame they were awaited in.
        if (!mayBeThisFrame && running->waitsSince == Time::frame) continue;
        bool isAnswered = false, isResumed = false;
        running->isExecuting = true;
        Guarded(running->hostClass, [&] {
            isResumed = isDue(running->wait);
            isAnswered = true;
        });
        running->isExecuting = false;
        // The condition threw, so there is no answer, and the routine ends instead of asking again
        // each frame.
        if (!isAnswered) running->isOver = true;
        if (isResumed && !running->isOver) Execute(running);
    }
    TakeIf(all, [](const auto& running) { return running->isOver && !running->isExecuting; });
}

void Routines::StopAll(Component& host) {
    // Spares hosts without routines the walk; Start sets the flag again.
    if (!std::exchange(host.hostsRoutines, false)) return;
    for (size_t i = 0; i < all.size(); ++i)
        if (all[i]->host == &host) all[i]->isOver = true;
}

// The list is empty before its old content is destroyed, so whatever runs during that finds no
// routines.
void Routines::Clear() { std::exchange(all, {}); }

bool RoutineHandle::IsRunning() const {
    const auto known = running.lock();
    return known && !known->isOver;
}

// What it holds ends with it, before whoever stops it goes on.
void RoutineHandle::Stop() const {
    const auto known = running.lock();
    if (!known) return;
    known->isOver = true;
    // Destroying the frames here ends their locals at once. A routine that stops itself still
    // stands on them, so Execute frees them when it returns.
    if (!known->isExecuting) const Routine ended = std::move(known->routine);
}
