#include "engine/draw/SpareBytes.h"

#include <algorithm>
#include <malloc.h>
#include <mutex>
#include <sys/mman.h>

static std::mutex mutex;
static auto& spare = *new std::vector<std::vector<uint8_t>>;  // the largest last; threads may outlive statics

static size_t Capacity(const std::vector<uint8_t>& bytes) { return bytes.capacity(); }

// Where the system has large pages they come in few of them: thousands of small ones take longer than decoding a
// picture.
static std::vector<uint8_t> FreshBytes(size_t size) {
    std::vector<uint8_t> bytes;
#ifdef MADV_HUGEPAGE
    constexpr size_t largePage = 2 << 20, smallPage = 4096, head = 16;  // that the heap puts before each block
    // Else large blocks lie within the heap, which keeps the gaps that they leave: seventy megabytes after some levels.
    static const bool isApart = mallopt(M_MMAP_THRESHOLD, largePage / 2);
    static_cast<void>(isApart);
    if (size >= largePage / 2) {
        const size_t whole =
            (size + head + largePage - 1) / largePage * largePage;  // else it begins in the midst of one
        bytes.reserve(whole - head);
        const auto begin = reinterpret_cast<uintptr_t>(bytes.data()) / smallPage * smallPage;
        madvise(reinterpret_cast<void*>(begin), whole, MADV_HUGEPAGE);
    }
#endif
    bytes.resize(size);
    return bytes;
}

std::vector<uint8_t> SpareBytes::Take(size_t size) {
    std::vector<uint8_t> bytes;
    {
        const std::lock_guard lock(mutex);
        const auto fitting = std::ranges::lower_bound(spare, size, {}, Capacity);
        if (fitting != spare.end() && fitting->capacity() / 4 < size) {  // no small picture keeps the largest
            bytes = std::move(*fitting);
            spare.erase(fitting);
        } else if (fitting != spare.begin()) {
            spare.erase(std::prev(fitting));  // what is too small makes room for what is taken fresh
        }
    }
    if (bytes.capacity() < size) return FreshBytes(size);
    bytes.resize(size);
    return bytes;
}

void SpareBytes::GiveBack(std::vector<uint8_t> bytes) {
    constexpr size_t smallest = 1 << 20, most = 64 << 20;  // two for each of the threads that decode
    if (bytes.capacity() < smallest) return;
    const std::lock_guard lock(mutex);
    spare.insert(std::ranges::lower_bound(spare, bytes.capacity(), {}, Capacity), std::move(bytes));
    size_t all = 0;
    for (const auto& one : spare) all += one.capacity();
    for (; all > most; spare.erase(spare.begin())) all -= spare.front().capacity();
}

void SpareBytes::Free() {
    const std::lock_guard lock(mutex);
    spare.clear();
}
