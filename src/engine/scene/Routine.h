#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/base/Object.h"

class Component;
class Routine;

// Work that spans frames:
//
//     Routine Panel::Show(std::string text) {
//         co_await Seconds(0.5f);
//         co_await Open(text);              // another routine, run to its end
//         co_await Until([this] { return isReady; });
//     }
//     StartRoutine(Show("hello"));
//
// A routine runs on a component. Starting runs it at once, up to its first wait; it ends with its host,
// when the host's object is deactivated (unless it rests: Rest.h), and when the object whose member it is is
// gone. Take parameters by value, and never make a lambda with captures a routine itself.

namespace routine {

struct Running;
struct Promise;
using Handle = std::coroutine_handle<Promise>;

struct Wait {
    enum Kind { Frame, GameTime, RealTime, FrameEnd, Step, Condition } kind = Frame;
    double until = 0;  // seconds; counted from the start of the game once it waits
    std::function<bool()> isOver;
};

struct Promise {
    Running* running = nullptr;
    Handle caller;  // the routine that awaits this one
    std::exception_ptr error;
    Ref<Object> self;  // the object whose member function this is
    bool isMember = false;

    Promise() = default;
    template <class First, class... Rest>
    explicit Promise(First&& first, Rest&&...) {
        Own(std::addressof(first));
    }
    void Own(const Object* object) { self = const_cast<Object*>(object), isMember = true; }
    void Own(const volatile void*) {}

    struct End {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle ended) noexcept;
        void await_resume() noexcept {}
    };
    Routine get_return_object();
    std::suspend_always initial_suspend() { return {}; }
    End final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

}  // namespace routine

class [[nodiscard]] Routine {
public:
    using promise_type = routine::Promise;

    Routine() = default;
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }
    explicit operator bool() const { return static_cast<bool>(handle); }

    // Awaiting runs it nested: at once, to its end. Its errors reach the routine that awaits it.
    struct Nested {
        routine::Handle handle;
        bool await_ready() const { return !handle || handle.done(); }
        std::coroutine_handle<> await_suspend(routine::Handle caller);
        void await_resume() const {
            if (handle && handle.promise().error) std::rethrow_exception(handle.promise().error);
        }
    };
    Nested operator co_await() const { return {handle}; }

private:
    friend class Routines;
    friend struct routine::Promise;
    explicit Routine(routine::Handle handle) : handle(handle) {}
    routine::Handle handle;
};
inline Routine routine::Promise::get_return_object() { return Routine(Handle::from_promise(*this)); }

// What a routine can wait for. One may serve many routines, each of which counts from where it began to wait.
struct RoutineWait {
    routine::Wait wait;
    bool await_ready() const { return wait.kind == routine::Wait::Condition && wait.isOver(); }
    void await_suspend(routine::Handle waiting) const;
    void await_resume() const {}
};
inline RoutineWait NextFrame() { return {}; }
inline RoutineWait Seconds(float seconds) { return {{routine::Wait::GameTime, seconds}}; }  // scaled
inline RoutineWait RealSeconds(float seconds) { return {{routine::Wait::RealTime, seconds}}; }
inline RoutineWait EndOfFrame() { return {{routine::Wait::FrameEnd}}; }
inline RoutineWait FixedStep() { return {{routine::Wait::Step}}; }
// Asked at once, then once a frame.
inline RoutineWait Until(std::function<bool()> isOver) { return {{routine::Wait::Condition, 0, std::move(isOver)}}; }

// A started routine. Empty when the host refused it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    explicit operator bool() const { return wasStarted; }
    void Stop() const;

private:
    friend class Routines;
    std::weak_ptr<routine::Running> running;
    bool wasStarted = false;
};

// All running routines, resumed by the frame loop in the order in which they were started.
class Routines {
public:
    static RoutineHandle Start(Component& host, Routine routine);
    static void StopAll(Component& host);
    static void Resume(bool (*isDue)(const routine::Wait&));
    static void Clear();

private:
    static void Execute(const std::shared_ptr<routine::Running>& running);
};
