#pragma once

#include <algorithm>
#include <ranges>

#include "engine/base/Contains.h"
#include "match3/model/ErasePlay.h"
#include "match3/model/NEraseMsg.h"

// A list that grows in the memory of the play instead of the heap. Nothing frees it, and copies share its entries,
// so pickers and builders hand it out as a span.
template <class T>
class PlayList {
    static_assert(std::is_trivially_copyable_v<T>);

public:
    PlayList() = default;  // stays empty
    explicit PlayList(ErasePlay& play, size_t room = 0) : play(&play) {
        if (room) Reserve(room);
    }

    void push_back(const T& value) {
        if (count == room) Reserve(std::max<size_t>(8, room * 2));
        new (items + count++) T(value);
    }
    template <class List>
    void Append(const List& list) {
        for (const T& value : list) push_back(value);
    }
    // Behind what has the same or a lower key.
    template <class Key>
    void Insert(const T& value, Key key) {
        push_back(value);
        for (T* at = end() - 1; at != begin() && key(*at) < key(at[-1]); --at) std::swap(*at, at[-1]);
    }
    void pop_back() { --count; }
    void erase(T* at) { std::copy(at + 1, end(), at), --count; }
    void clear() { count = 0; }
    void Shorten(size_t size) { count = size; }

    T* data() const { return items; }
    size_t size() const { return count; }
    bool empty() const { return !count; }
    T* begin() const { return items; }
    T* end() const { return items + count; }
    T& operator[](size_t i) const { return items[i]; }
    T& back() const { return items[count - 1]; }

private:
    void Reserve(size_t newRoom) {
        auto* moved = static_cast<T*>(play->Allocate(newRoom * sizeof(T), alignof(T)));
        std::copy(begin(), end(), moved);
        items = moved;
        room = newRoom;
    }

    ErasePlay* play = nullptr;
    T* items = nullptr;
    size_t count = 0, room = 0;
};

template <class T>
inline constexpr bool std::ranges::enable_borrowed_range<PlayList<T>> = true;

// What pickers and message builders answer: lists that stay as long as the play, empty for none.
using Cells = std::span<const NCoordinate>;
using Messages = std::span<NEraseMsg>;
