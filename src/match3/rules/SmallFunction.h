/*
 * Stores a small callable by value, next to a plain function pointer that knows its type again
 * when it is called. Since captures must be trivially copyable, copying the bytes copies the
 * function and nothing needs destroying. An empty one has no call target, so test it before
 * calling.
 */
#pragma once

#include <cstddef>
#include <new>
#include <type_traits>
#include <utility>

template <class Signature>
class SmallFunction;

// A function whose captures (pointers into the play, names, numbers) lie in the object itself: queueing one allocates
// nothing.
template <class Result, class... Arguments>
class SmallFunction<Result(Arguments...)> {
public:
    SmallFunction() = default;
    SmallFunction(std::nullptr_t) {}
    template <class Function>
    requires(!std::is_same_v<std::decay_t<Function>, SmallFunction> &&
             std::is_invocable_r_v<Result, const std::decay_t<Function>&, Arguments...>)
        SmallFunction(const Function& function) {
        // Six pointers of 8 bytes just fill the 48; a seventh stops the build.
        static_assert(sizeof(Function) <= sizeof captures && std::is_trivially_copyable_v<Function>);
        new (captures) Function(function);
        call = [](const std::byte* captures, Arguments... arguments) -> Result {
            return (*std::launder(reinterpret_cast<const Function*>(captures)))(std::forward<Arguments>(arguments)...);
        };
    }

    explicit operator bool() const { return call; }
    Result operator()(Arguments... arguments) const { return call(captures, std::forward<Arguments>(arguments)...); }

private:
    Result (*call)(const std::byte*, Arguments...) = nullptr;
    alignas(8) std::byte captures[48]{};
};
