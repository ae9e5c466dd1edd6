#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

// What the stand-in for the graphics device has for textures. As with a device, all of it is there from the start, and
// what one texture leaves the next one gets: fresh memory from the system takes longer than to decode a picture.
class StandInMemory {
public:
    static constexpr size_t size = 256 << 20;
    static void Open();
    static std::shared_ptr<uint8_t[]> Take(size_t size);  // it holds anything
};
