/*
 * Packs generated texels into texture files and reads them back, expecting equal bytes from whole
 * files and a logged refusal from damaged ones. A last test follows one buffer through SpareBytes
 * by its address, to see which requests get it.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/SpareBytes.h"
#include "engine/draw/TextureFile.h"

// Clear parts, smooth ones, edges and noise, so that tiles expect their texels in different ways.
static Pixels Mixed(int width, int height) {
    Pixels pixels(width, height);
    uint32_t noise = 1;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            for (int part = 0; part < 4; ++part) {
                // Advances for every byte, used or not, and wraps around in 32 bits, so each run
                // gets the same noise.
                noise = noise * 1664525 + 1013904223;
                const int kinds[] = {0, x * 7 + part, y * 5 - part, x * 3 + y * 2, static_cast<int>(noise >> 24)};
                // The pattern changes every 20 texels: x = 25, y = 45 gives (1 + 2 * 3) % 5 = 2,
                // the upright gradient. Values beyond a byte wrap, which makes the edges.
                pixels.At(x, y)[part] = static_cast<uint8_t>(kinds[(x / 20 + y / 20 * 3) % 5]);
            }
    return pixels;
}

TEST(TextureFile, GivesBackEveryTexel) {
    for (const auto& [width, height] : {std::pair(1, 1), {16, 16}, {1, 50}, {47, 1}, {33, 100}, {130, 70}}) {
        const Pixels pixels = Mixed(width, height);
        const auto read = Pixels::Decode(TextureFile::Pack(pixels.bytes, width, height), "texture", true);
        ASSERT_TRUE(read) << width << " x " << height;
        EXPECT_EQ(read->width, width);
        EXPECT_TRUE(read->bytes == pixels.bytes) << width << " x " << height;
    }
}

TEST(TextureFile, ThatIsDamagedIsToldAndGivesNothing) {
    const std::string good = TextureFile::Pack(Mixed(130, 70).bytes, 130, 70);
    // Tries each of the first 32 bytes, then about fifty places in the rest. At each, one file has
    // a single bit flipped and another ends there; at 0 that is an empty file.
    for (size_t at = 0; at < good.size(); at += at < 32 ? 1 : good.size() / 50) {
        std::string changed = good;
        changed[at] ^= 1;
        for (const auto& file : {changed, good.substr(0, at)}) {
            LogCapture log;
            EXPECT_FALSE(Pixels::Decode(file, "sofa", true)) << at;
            EXPECT_TRUE(log.Has("The picture sofa is")) << at;
            if (at < 8) EXPECT_EQ(PictureSize::Of(file).width, 0) << "no memory is taken for it";
        }
    }
}

TEST(SpareBytes, GoToThePicturesThatNeedSoManyOfThem) {
    // The spare buffers are shared, so those left by earlier tests must go first.
    SpareBytes::Free();
    std::vector<uint8_t> large = SpareBytes::Take(8 << 20);
    const uint8_t* place = large.data();
    SpareBytes::GiveBack(std::move(large));
    // One megabyte is too small a request to be given a buffer of eight; five, below, are enough.
    // The address is only compared, never read through.
    EXPECT_NE(SpareBytes::Take(1 << 20).data(), place);
    const std::vector<uint8_t> fitting = SpareBytes::Take(5 << 20);
    EXPECT_EQ(fitting.data(), place);
    EXPECT_NE(SpareBytes::Take(5 << 20).data(), place) << "somebody has it";
}
