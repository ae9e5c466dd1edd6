#pragma once

#include "engine/base/Object.h"

// What a look-up found, for a use right here: tests as false when there is nothing, and throws when it is
// used then.
template <class T>
class Found {
public:
    Found() = default;
    Found(T* pointer) : pointer(pointer) {}
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Found(Found<U> other)
        : pointer(other ? &*other : nullptr) {}

    explicit operator bool() const { return pointer; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!pointer) slots::ThrowMissing(TypeName<T>());
        return *pointer;
    }

private:
    T* pointer = nullptr;
};
