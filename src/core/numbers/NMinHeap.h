#pragma once

#include <concepts>
#include <utility>
#include <vector>

// The board's heap; new code takes NPriorityQueue. Items that rank themselves: Compare is negative when the item comes
// before the other.
template <class T>
concept IMinHeapElement = requires(const T& item, const T& other) {
    { item.Compare(other) } -> std::convertible_to<int>;
};

// A smallest-first heap of items that others own. Its order is part of the rules of the board: of A, B and C
// that rank alike and came in this order, A leaves first, then C, then B.
template <IMinHeapElement T>
class NMinHeap {
public:
    void Push(T* item) {
        int at = Count();
        list.push_back(item);
        while (at > 0) {
            const int parent = (at - 1) / 2;
            if (list[at]->Compare(*list[parent]) >= 0) return;
            std::swap(list[at], list[parent]);
            at = parent;
        }
    }

    T* GetMin() const { return list.empty() ? nullptr : list.front(); }

    T* Pop() {  // null when empty
        if (list.empty()) return nullptr;
        T* smallest = std::exchange(list.front(), list.back());
        list.pop_back();
        for (int at = 0;;) {
            int best = at;
            for (const int child : {2 * at + 1, 2 * at + 2})
                if (child < Count() && list[child]->Compare(*list[best]) < 0) best = child;
            if (best == at) return smallest;
            std::swap(list[at], list[best]);
            at = best;
        }
    }

    // In the order of storage. The action may change what the items rank by, but not their order among each
    // other, and adds or removes none.
    template <class Action>
    void Traverse(Action action) const {
        for (T* item : list) action(*item);
    }

    int Count() const { return static_cast<int>(list.size()); }

private:
    std::vector<T*> list;  // the children of i are 2i + 1 and 2i + 2, and none ranks before its parent
};
