#include "engine/draw/Pixels.h"

#include <SDL_image.h>
#include <memory>
#include <webp/decode.h>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Color Pixels::ColorAt(int x, int y) const {
    const uint8_t* at = At(x, y);
    if (at[3] == 0) return {0, 0, 0, 0};
    const float opacity = at[3];
    return {at[0] / opacity, at[1] / opacity, at[2] / opacity, opacity / 255};
}

// Only the kinds that the game uses: the library's other decoders never see what comes from outside.
static std::string_view KindOf(std::string_view file) {
    if (file.starts_with("\x89PNG")) return "PNG";
    if (file.starts_with("\xFF\xD8\xFF")) return "JPG";
    if (file.starts_with("RIFF") && file.substr(0, 12).ends_with("WEBP")) return "WEBP";
    return {};
}

PictureSize PictureSize::Of(std::string_view file) {
    const auto bigEndian = [&](size_t at, int bytes) {
        int value = 0;
        while (bytes-- > 0) value = value << 8 | (at < file.size() ? static_cast<uint8_t>(file[at]) : 0), ++at;
        return value;
    };
    const auto littleEndian = [&](size_t at, int bytes) {
        int value = 0;
        while (bytes-- > 0) value = value << 8 | bigEndian(at + bytes, 1);
        return value;
    };
    const std::string_view kind = KindOf(file);
    if (kind == "PNG") return {bigEndian(16, 4), bigEndian(20, 4)};
    if (kind == "WEBP") {
        const std::string_view part = file.substr(12, 4);
        if (part == "VP8X") return {littleEndian(24, 3) + 1, littleEndian(27, 3) + 1};
        if (part == "VP8L") return {(littleEndian(21, 2) & 0x3FFF) + 1, (littleEndian(22, 3) >> 6 & 0x3FFF) + 1};
        return {littleEndian(26, 2) & 0x3FFF, littleEndian(28, 2) & 0x3FFF};
    }
    // The parts of a JPG up to the one that begins the picture: FF, as often as it likes, kind, length.
    for (size_t at = 2; at + 9 < file.size() && bigEndian(at, 1) == 0xFF;) {
        const int part = bigEndian(at + 1, 1);
        if (part >= 0xC0 && part <= 0xCF && part != 0xC4 && part != 0xC8 && part != 0xCC)
            return {bigEndian(at + 7, 2), bigEndian(at + 5, 2)};
        at += part == 0xFF ? 1 : 2 + bigEndian(at + 2, 2);
    }
    return {};
}

static std::optional<Pixels> DecodeSurface(std::string_view file, std::string_view kind) {
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    Surface surface(stream ? IMG_LoadTyped_RW(stream, 1, kind.data()) : nullptr, SDL_FreeSurface);
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) return {};
    Pixels pixels;
    pixels.width = surface->w;
    pixels.height = surface->h;
    pixels.bytes.reserve(static_cast<size_t>(surface->w) * surface->h * 4);  // large ones take long to clear
    for (int y = 0; y < surface->h; ++y) {
        const auto* row = static_cast<const uint8_t*>(surface->pixels) + static_cast<size_t>(y) * surface->pitch;
        pixels.bytes.insert(pixels.bytes.end(), row, row + static_cast<size_t>(surface->w) * 4);
    }
    return pixels;
}

// Almost all of the game's pictures: a surface between would take as much memory again.
static std::optional<Pixels> DecodeWebP(std::string_view file, PictureSize size) {
    Pixels pixels(size.width, size.height);
    const auto* start = reinterpret_cast<const uint8_t*>(file.data());
    if (!WebPDecodeRGBAInto(start, file.size(), pixels.bytes.data(), pixels.bytes.size(), size.width * 4)) return {};
    return pixels;
}

std::optional<Pixels> Pixels::Decode(std::string_view file, std::string_view name, bool isMultiplied, int longestSide) {
    const std::string_view kind = KindOf(file);
    if (kind.empty()) {
        LogError("The picture {0} is neither PNG, JPG nor WebP", name);
        return {};
    }
    const PictureSize size = PictureSize::Of(file);
    if (!size.IsWithin(longestSide)) {
        LogError("The picture {0} is broken: its size", name);
        return {};
    }
    auto pixels = kind == "WEBP" ? DecodeWebP(file, size) : DecodeSurface(file, kind);
    if (!pixels || !PictureSize{pixels->width, pixels->height}.IsWithin(longestSide)) {
        LogError("The picture {0} is broken: {1}", name, pixels ? "its size" : "its content");
        return {};
    }
    if (isMultiplied) return pixels;
    for (size_t i = 0; i < pixels->bytes.size(); i += 4) {
        uint8_t* at = &pixels->bytes[i];
        if (at[3] == 255) continue;
        for (int part = 0; part < 3; ++part) at[part] = static_cast<uint8_t>((at[part] * at[3] + 127) / 255);
    }
    return pixels;
}

template <class Write>
static std::string Encode(const Pixels& pixels, Write write) {
    if (pixels.width < 1 || pixels.height < 1) return {};
    std::vector<uint8_t> plain = pixels.bytes;  // colours as they look
    for (size_t i = 0; i < plain.size(); i += 4) {
        const int opacity = plain[i + 3];
        if (opacity == 0 || opacity == 255) continue;
        for (int part = 0; part < 3; ++part)
            plain[i + part] = static_cast<uint8_t>(std::min(255, (plain[i + part] * 255 + opacity / 2) / opacity));
    }
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), pixels.width, pixels.height, 32,
                                                             pixels.width * 4, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    // The library writes into memory only where it knows the room beforehand. Its formats never need more.
    std::string file(plain.size() * 2 + 65536, '\0');
    SDL_RWops* stream = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    const bool isWritten = surface && stream && write(surface.get(), stream) == 0;
    file.resize(isWritten ? SDL_RWtell(stream) : 0);
    if (stream) SDL_RWclose(stream);
    if (!isWritten) LogError("A picture cannot be encoded: {0}", SDL_GetError());
    return file;
}

std::string Pixels::ToPng() const {
    return Encode(*this, [](SDL_Surface* surface, SDL_RWops* to) { return IMG_SavePNG_RW(surface, to, 0); });
}

std::string Pixels::ToJpg(int quality) const {
    return Encode(*this, [=](SDL_Surface* surface, SDL_RWops* to) { return IMG_SaveJPG_RW(surface, to, 0, quality); });
}

bool Pixels::Save(const std::string& path) const {
    const bool isJpg = ToLower(path).ends_with(".jpg") || ToLower(path).ends_with(".jpeg");
    const std::string file = isJpg ? ToJpg() : ToPng();
    return !file.empty() && files::Write(path, file);
}
