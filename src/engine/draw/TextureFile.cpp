#include "engine/draw/TextureFile.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <zstd.h>

#include "engine/draw/SpareBytes.h"

namespace {

constexpr size_t headSize = TextureFile::format.size() + 4;
constexpr int tileSide = 8;  // less at the right and lower side of a texture

struct Tile {
    int x, y, width, height;
};

template <class Work>
void ForEachTile(int width, int height, Work work) {
    for (int y = 0; y < height; y += tileSide)
        for (int x = 0; x < width; x += tileSide)
            work(Tile{x, y, std::min(tileSide, width - x), std::min(tileSide, height - y)});
}

// How the texels of a tile are reckoned.
struct Rule {
    uint8_t way;
    int8_t red, blue;  // how far they follow a difference of green, in eighths: shades of one colour differ alike
};
int Follow(int8_t share, uint8_t green) { return (share * static_cast<int8_t>(green) + 4) >> 3; }

// The four channels of a texel, with room for sums.
using Texel = int16_t __attribute__((vector_size(8)));
using Bytes = uint8_t __attribute__((vector_size(4)));

Texel Read(const uint8_t* from) {
    Bytes bytes;
    std::memcpy(&bytes, from, sizeof bytes);
    return __builtin_convertvector(bytes, Texel);
}
void Write(uint8_t* to, Texel texel) {
    const auto bytes = __builtin_convertvector(texel, Bytes);  // without what lies above a byte
    std::memcpy(to, &bytes, sizeof bytes);
}
Texel Least(Texel a, Texel b) { return a < b ? a : b; }
Texel Most(Texel a, Texel b) { return a > b ? a : b; }

// What a texel is expected to be: the one above it, the one to its left, their mean, or that of the two on whose side
// of an edge it seems to lie, as the corner between them tells.
enum Way : uint8_t { Above, Left, Mean, Edge };

template <int way>
Texel Expected(Texel left, Texel above, Texel corner) {
    if (way == Above) return above;
    if (way == Left) return left;
    if (way == Mean) return (left + above) >> 1;
    return Most(Least(left, above), Least(Most(left, above), left + above - corner));
}

// Calls `work` for each texel of the tile with its number, its place, and what is expected there; it answers what is
// there. Above the texture all is clear, and to its left everything goes on as above.
template <int way, class Work>
void Walk(const Tile& tile, const uint8_t* texels, int width, Work work) {
    const size_t row = static_cast<size_t>(width) * 4;
    for (int y = 0; y < tile.height; ++y) {
        size_t at = (tile.y + y) * row + tile.x * size_t(4);
        const bool isTop = tile.y + y == 0;
        Texel corner = isTop ? Texel{} : Read(texels + at - row - (tile.x > 0 ? 4 : 0));
        Texel left = tile.x > 0 ? Read(texels + at - 4) : corner;
        for (int x = 0; x < tile.width; ++x, at += 4) {
            const Texel above = isTop ? Texel{} : Read(texels + at - row);
            left = work(y * tile.width + x, at, Expected<way>(left, above, corner));
            corner = above;
        }
    }
}

template <class Work>
void Walk(uint8_t way, const Tile& tile, const uint8_t* texels, int width, Work work) {
    if (way == Above) return Walk<Above>(tile, texels, width, work);
    if (way == Left) return Walk<Left>(tile, texels, width, work);
    if (way == Mean) return Walk<Mean>(tile, texels, width, work);
    Walk<Edge>(tile, texels, width, work);
}

// Packing ----------------------------------------------------------------------------------------------------------

using Channel = std::array<uint8_t, tileSide * tileSide>;
struct Differences {
    std::array<Channel, 4> channels;  // red, green, blue, opacity
    Rule rule{};
    float size = 0;  // that they need when packed, more or less
};

// About as many bits as a difference takes.
float SizeOf(uint8_t difference) {
    static const auto sizes = [] {
        std::array<float, 256> made;
        for (int i = 0; i < 256; ++i) made[i] = std::log2(1.0f + std::abs(static_cast<int8_t>(i)));
        return made;
    }();
    return sizes[difference];
}

// Takes from a channel what follows green.
int8_t TakeGreen(Channel& channel, const Channel& green, int count, float& size) {
    int together = 0, alone = 0;
    for (int i = 0; i < count; ++i) {
        const int8_t g = static_cast<int8_t>(green[i]);
        together += static_cast<int8_t>(channel[i]) * g, alone += g * g;
    }
    const int fitting = alone ? std::clamp(static_cast<int>(std::lround(8.0f * together / alone)), -8, 24) : 8;
    int8_t best = 0;
    float least = 1e9f;
    for (const int share : {fitting, 0, 8}) {
        float sum = 0;
        for (int i = 0; i < count; ++i) sum += SizeOf(channel[i] - Follow(share, green[i]));
        if (sum <= least) least = sum, best = share;
    }
    for (int i = 0; i < count; ++i) channel[i] -= Follow(best, green[i]);
    size += least;
    return best;
}

Differences Measure(uint8_t way, const Tile& tile, const uint8_t* texels, int width) {
    Differences made;
    auto& [red, green, blue, opacity] = made.channels;
    Walk(way, tile, texels, width, [&](int i, size_t at, Texel expected) {
        const Texel texel = Read(texels + at), difference = texel - expected;
        for (int part = 0; part < 4; ++part) made.channels[part][i] = static_cast<uint8_t>(difference[part]);
        return texel;
    });
    const int count = tile.width * tile.height;
    for (int i = 0; i < count; ++i) made.size += SizeOf(green[i]) + SizeOf(opacity[i]);
    made.rule.way = way;
    made.rule.red = TakeGreen(red, green, count, made.size);
    made.rule.blue = TakeGreen(blue, green, count, made.size);
    return made;
}

}  // namespace

std::string TextureFile::Pack(const std::vector<uint8_t>& texels, int width, int height) {
    const size_t count = static_cast<size_t>(width) * height;
    std::vector<uint8_t> plain(count * 4);
    size_t done = 0;
    ForEachTile(width, height, [&](const Tile& tile) {
        Differences best = Measure(Above, tile, texels.data(), width);
        for (const uint8_t way : {Left, Mean, Edge}) {
            const Differences other = Measure(way, tile, texels.data(), width);
            if (other.size < best.size * 0.98f) best = other;  // the first ones are read sooner
        }
        const size_t size = static_cast<size_t>(tile.width) * tile.height;
        size_t to = done;
        for (const int part : {3, 1, 0, 2}) std::copy_n(best.channels[part].begin(), size, &plain[to]), to += count;
        done += size;
        const auto* rule = reinterpret_cast<const uint8_t*>(&best.rule);
        plain.insert(plain.end(), rule, rule + sizeof(Rule));
    });

    ZSTD_CCtx* packer = ZSTD_createCCtx();
    // Found by trying: nearly as small as with the highest level, in half the time. Short matches only cost it.
    const std::pair<ZSTD_cParameter, int> settings[] = {{ZSTD_c_compressionLevel, 17}, {ZSTD_c_chainLog, 20},
                                                        {ZSTD_c_searchLog, 6},         {ZSTD_c_minMatch, 6},
                                                        {ZSTD_c_targetLength, 128},    {ZSTD_c_checksumFlag, 1}};
    for (const auto& [setting, value] : settings) ZSTD_CCtx_setParameter(packer, setting, value);
    std::string file(format);
    for (const int side : {width, height}) file += {static_cast<char>(side & 255), static_cast<char>(side >> 8)};
    file.resize(headSize + ZSTD_compressBound(plain.size()));
    const size_t size = ZSTD_compress2(packer, &file[headSize], file.size() - headSize, plain.data(), plain.size());
    ZSTD_freeCCtx(packer);
    file.resize(ZSTD_isError(size) ? 0 : headSize + size);
    return file;
}

// Unpacking --------------------------------------------------------------------------------------------------------

static size_t PlainSize(size_t width, size_t height) {
    const size_t tiles = ((width + tileSide - 1) / tileSide) * ((height + tileSide - 1) / tileSide);
    return width * height * 4 + tiles * sizeof(Rule);
}

// A damaged head may tell of any size. The frame behind it has to hold as much.
PictureSize TextureFile::SizeOf(std::string_view file) {
    if (!file.starts_with(format) || file.size() < headSize) return {};
    const auto side = [&](size_t at) {
        return static_cast<uint8_t>(file[at]) | static_cast<uint8_t>(file[at + 1]) << 8;
    };
    const PictureSize size{side(format.size()), side(format.size() + 2)};
    const std::string_view packed = file.substr(headSize);
    const bool isTrue = ZSTD_getFrameContentSize(packed.data(), packed.size()) == PlainSize(size.width, size.height);
    return isTrue ? size : PictureSize();
}

std::optional<Pixels> TextureFile::Unpack(std::string_view file) {
    const auto [width, height] = SizeOf(file);
    const size_t count = static_cast<size_t>(width) * height, size = PlainSize(width, height);
    if (count == 0) return {};
    const std::string_view packed = file.substr(headSize);
    std::vector<uint8_t> plain = SpareBytes::Take(size);
    if (ZSTD_decompress(plain.data(), size, packed.data(), packed.size()) != size) return {};

    Pixels pixels;
    pixels.width = width, pixels.height = height;
    pixels.bytes = SpareBytes::Take(count * 4);
    uint8_t* texels = pixels.bytes.data();
    const uint8_t *opacity = plain.data(), *rules = opacity + count * 4;
    ForEachTile(width, height, [&](const Tile& tile) {
        Rule rule;
        std::memcpy(&rule, rules, sizeof rule);
        rules += sizeof rule;
        const uint8_t *green = opacity + count, *red = green + count, *blue = red + count;
        const int area = tile.width * tile.height;
        uint8_t differences[tileSide * tileSide * 4];
        for (int i = 0; i < area; ++i) {
            differences[i * 4] = red[i] + Follow(rule.red, green[i]);
            differences[i * 4 + 1] = green[i];
            differences[i * 4 + 2] = blue[i] + Follow(rule.blue, green[i]);
            differences[i * 4 + 3] = opacity[i];
        }
        Walk(rule.way, tile, texels, width, [&](int i, size_t at, Texel expected) {
            const Texel texel = (Read(&differences[i * 4]) + expected) & 255;
            Write(texels + at, texel);
            return texel;
        });
        opacity += area;
    });
    SpareBytes::GiveBack(std::move(plain));
    return pixels;
}
