#pragma once

#include <functional>
#include <list>

#include "engine/base/Log.h"

// Functions that are called together, in the order in which they were added. A call may add and remove some:
// the new ones wait for the next call, the removed ones are not called any more.
template <class... Values>
class Listeners {
public:
    // Returns a number for Remove. A function made with Bind needs no removing.
    int Add(std::function<void(Values...)> function) {
        functions.push_back({++newest, std::move(function)});
        return newest;
    }
    void Remove(int number) {
        for (auto& entry : functions)
            if (entry.number == number) entry.number = removed;
        if (!calls) functions.remove_if(IsRemoved);
    }
    void Clear() {
        for (auto& entry : functions) entry.number = removed;
        if (!calls) functions.clear();
    }
    bool IsEmpty() const { return functions.empty(); }

    void operator()(Values... values) { Call("Listeners", values...); }
    // `where` stands in the log before an error.
    void Call(const char* where, Values... values) {
        ++calls;
        const int last = newest;
        for (auto& entry : functions) {
            if (entry.number > last) break;
            if (!IsRemoved(entry)) Guarded(where, [&] { entry.function(values...); });
        }
        if (!--calls) functions.remove_if(IsRemoved);
    }

private:
    struct Entry {
        int number;
        std::function<void(Values...)> function;
    };
    static constexpr int removed = 0;
    static bool IsRemoved(const Entry& entry) { return entry.number == removed; }

    std::list<Entry> functions;
    int newest = 0, calls = 0;
};
