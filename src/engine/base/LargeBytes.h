#pragma once

#include <cstdint>
#include <malloc.h>
#include <sys/mman.h>
#include <vector>

// Cleared memory for a picture. Where the system has large pages it comes in few of them: thousands of small ones take
// longer than decoding it.
inline std::vector<uint8_t> LargeBytes(size_t size) {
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
