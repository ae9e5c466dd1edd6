/*
 * Stores finished objects by type for reuse and destroys those that a full shelf cannot take.
 */
#include "match3/model/NErasePool.h"

#include <list>

namespace {

auto& Shelves() {
    // A list never moves its shelves, whose addresses Get and the items keep.
    static std::list<std::vector<std::unique_ptr<IEraseReusableItem>>> shelves;  // one for each type
    return shelves;
}

}  // namespace

NErasePool::Shelf& NErasePool::NewShelf() {
    auto& shelf = Shelves().emplace_back();
    shelf.reserve(MAX_CATCH);
    return shelf;
}

void NErasePool::Put(std::unique_ptr<IEraseReusableItem> item) {
    if (item && item->shelf && item->shelf->size() < MAX_CATCH) item->shelf->push_back(std::move(item));
}

void NErasePool::Clear() {
    for (auto& shelf : Shelves()) shelf.clear();
}
