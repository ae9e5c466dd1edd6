#include "match3/model/ErasePlay.h"

#include <algorithm>
#include <memory>

namespace {

constexpr size_t chunkSize = 256 * 1024;

struct Chunks {
    std::vector<void*> free;
    ~Chunks() {
        for (void* chunk : free) ::operator delete(chunk);
    }
};

// Of all plays: those that are gone leave their memory to the next.
Chunks& Spare() {
    static Chunks chunks;
    return chunks;
}

}  // namespace

void* ErasePlay::AllocateInNewChunk(size_t size, size_t alignment) {
    const size_t room = std::max(chunkSize, size + alignment);  // only lists of very large pages need more
    auto& free = Spare().free;
    const bool isSpare = room == chunkSize && !free.empty();
    void* memory = isSpare ? free.back() : ::operator new(room);
    if (isSpare) free.pop_back();
    ASAN_POISON_MEMORY_REGION(memory, room);  // so that sanitized builds notice who uses what is gone
    chunks.push_back({memory, room});
    used = reinterpret_cast<size_t>(memory);
    end = used + room;
    return Allocate(size, alignment);
}

void ErasePlay::KeepChunks(size_t count) {
    for (; chunks.size() > count; chunks.pop_back()) {
        const auto [memory, size] = chunks.back();
        ASAN_POISON_MEMORY_REGION(memory, size);
        if (size == chunkSize)
            Spare().free.push_back(memory);
        else
            ::operator delete(memory);
    }
}

ErasePlay::~ErasePlay() { KeepChunks(0); }

ErasePlay::Trial::~Trial() {
    play.KeepChunks(chunks);
    play.used = used;
    play.end = end;
    if (end) ASAN_POISON_MEMORY_REGION(reinterpret_cast<void*>(used), end - used);
}
