#pragma once

#include <memory>
#include <vector>

// A short-lived object of the rules or the animations that is used again and again.
class IEraseReusableItem {
public:
    virtual ~IEraseReusableItem() = default;
    virtual void Reuse() = 0;  // back to the state of a new one

private:
    friend class NErasePool;
    std::vector<std::unique_ptr<IEraseReusableItem>>* shelf = nullptr;  // where its type is kept
};

// Keeps finished timeline segments and animation units, so that a long cascade allocates nothing.
class NErasePool {
public:
    static constexpr size_t MAX_CATCH = 1000;  // objects kept of each type: twice what a long cascade has in use

    // The one put back last, reset, or a new one.
    template <class T>
    static std::unique_ptr<T> Get() {
        static Shelf& shelf = NewShelf();
        if (shelf.empty()) {
            auto item = std::make_unique<T>();
            static_cast<IEraseReusableItem&>(*item).shelf = &shelf;
            return item;
        }
        std::unique_ptr<T> item(static_cast<T*>(shelf.back().release()));
        shelf.pop_back();
        item->Reuse();
        return item;
    }
    static void Put(std::unique_ptr<IEraseReusableItem> item);
    static void Clear();

private:
    using Shelf = std::vector<std::unique_ptr<IEraseReusableItem>>;
    static Shelf& NewShelf();
};
