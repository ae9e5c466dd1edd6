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
    if (size + alignment > chunkSize) throw std::bad_alloc();  // nothing in a play comes near it
    auto& free = Spare().free;
    void* chunk = free.empty() ? ::operator new(chunkSize) : free.back();
    if (!free.empty()) free.pop_back();
    chunks.push_back(chunk);
    used = reinterpret_cast<size_t>(chunk);
    end = used + chunkSize;
    return Allocate(size, alignment);
}

void ErasePlay::KeepChunks(size_t count) {
    auto& free = Spare().free;
    free.insert(free.end(), chunks.rbegin(), chunks.rend() - static_cast<ptrdiff_t>(count));
    chunks.resize(count);
}

ErasePlay::~ErasePlay() { KeepChunks(0); }

ErasePlay::Trial::~Trial() {
    play.KeepChunks(chunks);
    play.used = used;
    play.end = end;
}
