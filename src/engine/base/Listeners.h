#pragma once

#include <functional>
#include <list>

#include "engine/base/Log.h"
#include "engine/base/Object.h"

// Functions that are called together, in the order in which they were added. A call may add and remove some:
// the new ones wait for the next call, the removed ones are not called any more.
template <class... Values>
class Listeners {
public:
    // Returns a number for Remove. A function made with Bind needs no removing.
    template <class Function>
    int Add(Function function) {
        Ref<Object> owner;
        if constexpr (requires { owner = function.owner; }) owner = function.owner;
        RemoveEnded();
        functions.push_back({++newest, std::move(function), owner});
        return newest;
    }
    void Remove(int number) {
        for (auto& entry : functions)
            if (entry.number == number) entry.number = removed;
        RemoveEnded();
    }
    void Clear() {
        for (auto& entry : functions) entry.number = removed;
        RemoveEnded();
    }
    bool IsEmpty() const { return functions.empty(); }

    void operator()(Values... values) { Call("Listeners", values...); }
    // `where` stands in the log before an error.
    void Call(const char* where, Values... values) {
        ++calls;
        const int last = newest;
        for (auto& entry : functions) {
            if (entry.number > last) break;
            if (!entry.HasEnded()) Guarded(where, [&] { entry.function(values...); });
        }
        --calls;
        RemoveEnded();
    }

private:
    static constexpr int removed = 0;
    struct Entry {
        int number;
        std::function<void(Values...)> function;
        Ref<Object> owner;  // of one made with Bind
        bool HasEnded() const { return number == removed || (owner.Identity() && !owner); }
    };
    void RemoveEnded() {
        if (!calls) functions.remove_if([](const Entry& entry) { return entry.HasEnded(); });
    }

    std::list<Entry> functions;
    int newest = 0, calls = 0;
};
