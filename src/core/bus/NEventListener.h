#pragma once

#include <functional>
#include <optional>
#include <utility>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"

// What the bus knows of an event class.
struct NEventClass {
    const char* (*name)();
    int number = 0;  // by which the bus finds its listeners; 0: it never had any
};
template <class T>
inline NEventClass eventClass{&TypeName<T>};

// A handler of an event, or the producer of a property, without its types. Thousands are compiled, so each one is only
// the function and its typed calls; all else stands in the source files. The bus takes it over, and deletes it.
struct NEventFunction {
    using Take = std::function<void(const NGameEvent&)>;

    NEventClass* type = nullptr;
    void* function = nullptr;
    void (*destroy)(void* function) = nullptr;
    void (*call)(void* handler, const NGameEvent& event) = nullptr;
    void (*produce)(void* producer, const Take& take) = nullptr;
    const NGameEvent& (*empty)() = nullptr;  // of a property: for listeners who come while it has no value
};

template <class T, class Handler>
NEventFunction EventHandler(Handler handler) {
    return {.type = &eventClass<T>,
            .function = new Handler(std::move(handler)),
            .destroy = [](void* handler) { delete static_cast<Handler*>(handler); },
            .call = [](void* handler,
                       const NGameEvent& event) { (*static_cast<Handler*>(handler))(static_cast<const T&>(event)); }};
}

// The producer answers a T or an std::optional<T>.
template <class T, class Producer>
NEventFunction PropertyProducer(Producer producer) {
    return {.type = &eventClass<T>,
            .function = new Producer(std::move(producer)),
            .destroy = [](void* producer) { delete static_cast<Producer*>(producer); },
            .produce =
                [](void* producer, const NEventFunction::Take& take) {
                    const auto value = (*static_cast<Producer*>(producer))();
                    if constexpr (std::is_same_v<decltype(value), const T>)
                        take(value);
                    else if (value)
                        take(*value);
                },
            .empty = []() -> const NGameEvent& { return T::Empty(); }};
}
