#pragma once

#include "engine/draw/Pixels.h"

// How the game's textures are stored: without loss, hardly larger than WebP, and read five times as quickly, so that
// nobody waits for a picture that he sees for the first time.
//
// The file: "DWT1", width and height in two bytes each, and a Zstandard frame. That holds for each channel (opacity,
// green, red, blue) by how much the texels of each tile differ from what their neighbours let expect, and then for each
// tile how that is reckoned.
class TextureFile {
public:
    static constexpr std::string_view format = "DWT1";

    static std::string Pack(const std::vector<uint8_t>& texels, int width, int height);  // as Pixels have them
    static PictureSize SizeOf(std::string_view file);                                    // as its head tells
    static std::optional<Pixels> Unpack(std::string_view file);                          // none when it is damaged
};
