#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

// Memory in which one picture after the other is decoded before the graphics device gets it. It is kept between them:
// to take it fresh from the system lasts longer than to decode. From any thread.
class SpareBytes {
public:
    static std::vector<uint8_t> Take(size_t size);  // they hold anything
    static void GiveBack(std::vector<uint8_t> bytes);
    static void Free();
};
