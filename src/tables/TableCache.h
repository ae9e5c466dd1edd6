#pragma once

#include "tables/Table.h"

// What was worked out from tables, kept until one of them is loaded anew:
//
//     static TableCache<std::unordered_map<int, std::string>> festivals;
//     auto [found, isNew] = festivals->try_emplace(roomId);
template <class T>
class TableCache {
public:
    T& operator*() {
        if (changes != NTableInterface::changes) {
            value = T();
            changes = NTableInterface::changes;
        }
        return value;
    }
    T* operator->() { return &**this; }

private:
    T value{};
    unsigned changes = 0;
};
