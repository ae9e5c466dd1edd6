#pragma once

#include <cstddef>
#include <utility>
#include <vector>

// Takes out of the list what matches, and answers it: what those hold ends only when the list is whole again, and
// may then change it.
template <class T, class Match>
std::vector<T> TakeIf(std::vector<T>& list, Match matches) {
    std::vector<T> taken;
    size_t kept = 0;
    for (size_t i = 0; i < list.size(); ++i) {
        if (matches(list[i]))
            taken.push_back(std::move(list[i]));
        else if (kept++ != i)
            list[kept - 1] = std::move(list[i]);
    }
    list.erase(list.begin() + static_cast<std::ptrdiff_t>(kept), list.end());
    return taken;
}
