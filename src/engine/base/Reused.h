#pragma once

#include <utility>
#include <vector>

// A list for the moment, which leaves its memory to the next one of its kind: what every frame needs is asked of the
// heap only once.
template <class T>
struct Reused {
    std::vector<T> list = std::move(kept);
    Reused() = default;
    Reused(const Reused&) = delete;
    ~Reused() {
        list.clear();
        kept = std::move(list);
    }

private:
    static inline std::vector<T> kept;
};
