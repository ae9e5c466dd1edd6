/*
 * Hands out runs of 64 KiB blocks from one mapping, with a bit for each of its 4096 blocks. Open
 * must have finished before other threads call Take, as it does not lock.
 */
#include "engine/draw/StandInMemory.h"

#include <algorithm>
#include <bitset>
#include <cstring>
#include <mutex>
#include <sys/mman.h>

static constexpr size_t blockSize = 64 << 10, count = StandInMemory::size / blockSize;
static std::mutex mutex;
static std::bitset<count> taken;
static uint8_t* memory = nullptr;  // for as long as the process lives

void StandInMemory::Open() {
    if (memory) return;
    void* made = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (made == MAP_FAILED) return;
    memory = static_cast<uint8_t*>(made);
#ifdef MADV_HUGEPAGE
    madvise(memory, size, MADV_HUGEPAGE);
#endif
    // Touching every page now makes the system supply it here, not during a measurement.
    std::memset(memory, 0, size);
}

std::shared_ptr<uint8_t[]> StandInMemory::Take(size_t bytes) {
    // Rounded up, and at least one block: 100000 bytes take two.
    const size_t needed = std::max<size_t>((bytes + blockSize - 1) / blockSize, 1);
    const std::lock_guard lock(mutex);
    for (size_t first = 0, free = 0; memory && first + free < count;) {  // the first gap that is large enough
        // A taken block ends the gap, so the search goes on right behind it.
        if (taken[first + free]) {
            first += free + 1, free = 0;
        } else if (++free == needed) {
            for (size_t i = 0; i < needed; ++i) taken[first + i] = true;
            return {memory + first * blockSize, [first, needed](uint8_t*) {
                        const std::lock_guard lock(mutex);
                        for (size_t i = 0; i < needed; ++i) taken[first + i] = false;
                    }};
        }
    }
    // Reached without a mapping or a large enough gap.
    return std::shared_ptr<uint8_t[]>(new uint8_t[bytes]);
}
