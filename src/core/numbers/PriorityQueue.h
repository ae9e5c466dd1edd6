#pragma once

#include <algorithm>
#include <functional>
#include <mutex>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/Text.h"

// Negative when x comes before y, 0 when they rank alike.
template <class T>
using Comparer = std::function<int(const T& x, const T& y)>;

// By value; for types without an order of their own it throws.
template <class T>
int CompareNaturally(const T& x, const T& y) {
    if constexpr (requires { x < y; })
        return x < y ? -1 : y < x ? 1 : 0;
    else
        throw std::logic_error(std::string(TypeName<T>()) + " has no order of its own");
}

// The heap for new code. Smallest first, and safe to share between threads: each call holds the queue's lock, also
// while it calls back. The children of i are 2i and 2i + 1; items that rank alike leave in the order that follows from
// that.
template <class T>
class NPriorityQueue {
    using Lock = std::lock_guard<std::recursive_mutex>;

public:
    explicit NPriorityQueue(Comparer<T> comparer) : comparer(std::move(comparer)) {}

    void push(T item) {  // a missing object is ignored
        const Lock lock(mutex);
        if constexpr (std::is_constructible_v<bool, T> && !std::is_arithmetic_v<T> && !std::is_enum_v<T>)
            if (!static_cast<bool>(item)) return;
        data.push_back(std::move(item));
        for (int at = size() - 1; at >= 1 && comparer(data[at / 2], data[at]) > 0; at /= 2)
            std::swap(data[at / 2], data[at]);
    }

    T pop() {  // the empty value when there is none
        const Lock lock(mutex);
        if (data.empty()) return T();
        T smallest = std::exchange(data.front(), data.back());
        data.pop_back();
        const int last = size() - 1;
        for (int at = 0, child = 0; child <= last; child = 2 * at) {
            if (child + 1 <= last && comparer(data[child + 1], data[child]) < 0) ++child;
            if (comparer(data[at], data[child]) <= 0) break;
            std::swap(data[at], data[child]);
            at = child;
        }
        return smallest;
    }

    T top() const {
        const Lock lock(mutex);
        return data.empty() ? T() : data.front();
    }

    std::vector<T> toArray() {  // smallest first
        std::vector<T> items;
        forEach([&items](const T& item) { items.push_back(item); });
        return items;
    }

    // Smallest first. While the action runs, its item and those before it are out of the queue; they come back
    // also when it throws.
    template <class Action>
    void forEach(Action action) {
        const Lock lock(mutex);
        struct Visited {
            NPriorityQueue& queue;
            std::vector<T> items;
            ~Visited() {
                for (T& item : items) queue.push(std::move(item));
            }
        } visited{*this, {}};
        while (!data.empty()) {
            visited.items.push_back(pop());
            action(std::as_const(visited.items.back()));
        }
    }

    bool isExist(const T& item) const {
        const Lock lock(mutex);
        return std::find(data.begin(), data.end(), item) != data.end();
    }
    void remove(const T& item) {  // the first that equals it; the rest is put in order again
        const Lock lock(mutex);
        const auto found = std::find(data.begin(), data.end(), item);
        if (found != data.end()) data.erase(found);
        remake();
    }
    void remake() {  // after the ranking of items has changed
        const Lock lock(mutex);
        for (T& item : std::exchange(data, {})) push(std::move(item));
    }
    void clear() {
        const Lock lock(mutex);
        data.clear();
    }
    bool empty() const { return size() == 0; }
    int size() const {
        const Lock lock(mutex);
        return static_cast<int>(data.size());
    }

private:
    std::vector<T> data;
    Comparer<T> comparer;
    mutable std::recursive_mutex mutex;
};

// Largest first, for one thread.
template <class T>
class PriorityQueue {
public:
    explicit PriorityQueue(int capacity = 16, Comparer<T> comparer = {})
        : comparer(comparer ? std::move(comparer) : Comparer<T>(CompareNaturally<T>)), heap(capacity) {}
    explicit PriorityQueue(Comparer<T> comparer) : PriorityQueue(16, std::move(comparer)) {}

    void Push(T item) {
        if (count >= static_cast<int>(heap.size())) heap.resize(std::max(2 * count, 1));
        int at = count++;
        for (; at > 0 && comparer(item, heap[at / 2]) > 0; at /= 2) heap[at] = std::move(heap[at / 2]);
        heap[at] = std::move(item);
    }

    T Pop() {
        T largest = Top();
        T moved = std::exchange(heap[--count], T());
        if (count == 0) return largest;
        int at = 0;
        heap[0] = moved;
        for (int child = 0; child < count; child = 2 * at) {
            if (child + 1 < count && comparer(heap[child + 1], heap[child]) > 0) ++child;
            if (comparer(moved, heap[child]) >= 0) break;
            heap[at] = std::move(heap[child]);
            at = child;
        }
        heap[at] = std::move(moved);
        return largest;
    }

    const T& Top() const {
        if (count < 1) throw std::logic_error("优先队列为空");
        return heap.front();
    }

    void Clear() {
        std::fill(heap.begin(), heap.end(), T());
        count = 0;
    }
    int Count() const { return count; }

private:
    Comparer<T> comparer;
    std::vector<T> heap;  // the children of i are 2i and 2i + 1; from `count` on there is only room
    int count = 0;
};

template <class TKey, class TValue>
struct KVPair {
    TKey Key;
    TValue Value;

    std::string ToString() const { return FormatArgument(Key).text + ": " + FormatArgument(Value).text; }
};
