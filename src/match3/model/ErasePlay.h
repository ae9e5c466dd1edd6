#pragma once

#include <bitset>
#include <cstring>
#include <memory_resource>
#include <new>
#include <sanitizer/asan_interface.h>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

#include "match3/model/Vocabulary.h"

class NEraseMapExtraData;

// What everything in one play shares: its memory, and the few facts that elements and generators ask about.
//
// Whatever a play creates (elements, messages, patterns) is made here and lives until the play is gone. Nothing
// is freed or destroyed one by one, so it may hold raw pointers to its like, and containers only with Memory().
// The next play gets the same memory again.
class ErasePlay : private std::pmr::memory_resource {
public:
    explicit ErasePlay(const NEraseMapExtraData* extraData = nullptr) : extraData(extraData) {}
    ~ErasePlay() override;
    ErasePlay(const ErasePlay&) = delete;

    const NEraseMapExtraData* extraData;  // null in some developer runs
    int operationRound = 0;               // counted moves
    bool isBonusRunOut = false;           // bonus time has had all its matches: generators drop plain colours
    // Kinds that were ever made here. Most plays know few of them, and need not search their board for the rest.
    std::bitset<static_cast<size_t>(NElementGroup::COUNT)> groups;
    bool HasMade(NElementGroup group) const { return groups[static_cast<size_t>(group)]; }

    template <class T, class... Values>
    T* Make(Values&&... values) {
        return new (Allocate(sizeof(T), alignof(T))) T(std::forward<Values>(values)...);
    }
    template <class T>
    std::span<const T> Keep(const T* values, size_t count) {
        static_assert(std::is_trivially_copyable_v<T>);
        if (!count) return {};
        auto* copy = static_cast<T*>(Allocate(sizeof(T) * count, alignof(T)));
        std::memcpy(copy, values, sizeof(T) * count);
        return {copy, count};
    }
    template <class T>
    std::span<const T> Keep(const std::vector<T>& values) {
        return Keep(values.data(), values.size());
    }
    std::string_view Keep(std::string_view text) {
        const auto copy = Keep(text.data(), text.size());
        return {copy.data(), copy.size()};
    }
    std::pmr::memory_resource* Memory() { return this; }

    void* Allocate(size_t size, size_t alignment) {
        const size_t begin = (used + alignment - 1) & ~(alignment - 1);
        if (begin + size > end) return AllocateInNewChunk(size, alignment);
        used = begin + size;
        ASAN_UNPOISON_MEMORY_REGION(reinterpret_cast<void*>(begin), size);
        return reinterpret_cast<void*>(begin);
    }

    // What is made while it lives is gone with it: for searches and trials that keep nothing. Elements, cells and
    // responses from before may not grow meanwhile.
    class Trial {
    public:
        explicit Trial(ErasePlay& play) : play(play), used(play.used), end(play.end), chunks(play.chunks.size()) {}
        ~Trial();
        Trial(const Trial&) = delete;

    private:
        ErasePlay& play;
        size_t used, end, chunks;
    };

private:
    void* AllocateInNewChunk(size_t size, size_t alignment);
    void KeepChunks(size_t count);
    void* do_allocate(size_t size, size_t alignment) override { return Allocate(size, alignment); }
    void do_deallocate(void*, size_t, size_t) override {}
    bool do_is_equal(const std::pmr::memory_resource& other) const noexcept override { return this == &other; }

    size_t used = 0, end = 0;  // addresses in the last chunk
    struct Chunk {
        void* memory;
        size_t size;
    };
    std::vector<Chunk> chunks;
};
