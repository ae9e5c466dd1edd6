#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

struct PictureSize {
    int width = 0, height = 0;
    bool IsWithin(int longestSide) const {
        return std::min(width, height) > 0 && std::max(width, height) <= longestSide;
    }
    // What the first bytes of a PNG, JPG, WebP or texture file tell; nothing for others. A small file may promise more
    // pixels than there is memory.
    static PictureSize Of(std::string_view file);
};

// A picture in memory: red, green, blue and opacity, one byte each, from the top left. The colours are
// multiplied by the opacity, so that the colour of a clear pixel never shows.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> bytes;

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), bytes(static_cast<size_t>(width) * height * 4) {}

    const uint8_t* At(int x, int y) const { return &bytes[(static_cast<size_t>(y) * width + x) * 4]; }
    uint8_t* At(int x, int y) { return &bytes[(static_cast<size_t>(y) * width + x) * 4]; }
    Color ColorAt(int x, int y) const;  // as it looks, not multiplied

    // PNG, JPG, WebP or a texture (TextureFile.h); anything else, and what is broken, gives nothing and a line in the
    // log that names it.
    // isMultiplied: the file holds the colours in the form above, as the game's atlases do. A side longer than
    // `longestSide` counts as broken, before memory is taken for it.
    static constexpr int longestSide = 8192;  // more cannot be drawn by every phone
    static std::optional<Pixels> Decode(std::string_view file, std::string_view name, bool isMultiplied = false,
                                        int longestSide = Pixels::longestSide);

    static std::optional<Pixels> Load(const std::string& path);  // of a file; a missing one gives nothing, quietly

    Pixels Part(int x, int y, int partWidth, int partHeight) const;  // from the top left; it lies within the picture

    // Empty when there is nothing to write. It takes longer than a frame may: call it beside the main thread.
    std::string ToPng() const;
    std::string ToJpg(int quality = 90) const;
    bool Save(const std::string& path) const;  // by its extension, ".png" or ".jpg"
};
