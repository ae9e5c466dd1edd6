/*
 * Turns the bytes of a picture file into RGBA pixels and back. Decode tells the kind by the first
 * bytes, reads the size from the header and refuses a bad one before a decoder takes memory, then
 * gives the file to the decoder of that kind and measures the result once more. Colours are
 * multiplied by the opacity on the way in, unless the caller says that they already are; Encode
 * undoes it on a copy before the library writes. What can't be decoded comes out as an empty
 * optional, what can't be encoded as an empty string.
 */
#include "engine/draw/Pixels.h"

#include <SDL_image.h>
#include <memory>
#include <webp/decode.h>
#include <zlib.h>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/TextureFile.h"

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Color Pixels::ColorAt(int x, int y) const {
    const uint8_t* at = At(x, y);
    // A clear pixel has no colour left to recover, and the division below would be by zero.
    if (at[3] == 0) return {0, 0, 0, 0};
    const float opacity = at[3];
    // A stored part is colour times opacity / 255, so the 255 cancels out: 64 at opacity 128 gives
    // 0.5.
    return {at[0] / opacity, at[1] / opacity, at[2] / opacity, opacity / 255};
}

// Only the kinds that the game uses: the library's other decoders never see what comes from outside.
static std::string_view KindOf(std::string_view file) {
    if (file.starts_with(TextureFile::format)) return "texture";
    if (file.starts_with("\x89PNG")) return "PNG";
    if (file.starts_with("\xFF\xD8\xFF")) return "JPG";
    // Bytes 4 to 7 hold a length that differs from file to file, so the second name is looked for
    // at 8.
    if (file.starts_with("RIFF") && file.find("WEBP", 8) == 8) return "WEBP";
    return {};
}

PictureSize PictureSize::Of(std::string_view file) {
    // Bytes behind the end count as 0, so a cut file gives a wrong or zero size instead of a read
    // outside. Four bytes with the top bit set come out negative, which IsWithin refuses.
    const auto bigEndian = [&](size_t at, int bytes) {
        int value = 0;
        while (bytes-- > 0) value = value << 8 | (at < file.size() ? static_cast<uint8_t>(file[at]) : 0), ++at;
        return value;
    };
    // Goes from the last byte to the first: 10 02 in hexadecimal gives 02, then 0210, which is
    // 528.
    const auto littleEndian = [&](size_t at, int bytes) {
        int value = 0;
        while (bytes-- > 0) value = value << 8 | bigEndian(at + bytes, 1);
        return value;
    };
    const std::string_view kind = KindOf(file);
    if (kind == "texture") return TextureFile::SizeOf(file);
    // Eight bytes of signature, four of length and four of name come before the width.
    if (kind == "PNG") return {bigEndian(16, 4), bigEndian(20, 4)};
    if (kind == "WEBP") {
        const std::string_view part = file.substr(12, 4);
        // Both lossless and extended files store each side less one, hence the + 1.
        if (part == "VP8X") return {littleEndian(24, 3) + 1, littleEndian(27, 3) + 1};
        // Two numbers of 14 bits lie side by side from byte 21. The height starts at bit 14, which
        // is bit 6 of byte 22.
        if (part == "VP8L") return {(littleEndian(21, 2) & 0x3FFF) + 1, (littleEndian(22, 3) >> 6 & 0x3FFF) + 1};
        // The upper two bits of each number are a scale and don't belong to the size.
        return {littleEndian(26, 2) & 0x3FFF, littleEndian(28, 2) & 0x3FFF};
    }
    // The parts of a JPG up to the one that begins the picture: FF, as often as it likes, kind, length.
    for (size_t at = 2; at + 9 < file.size() && bigEndian(at, 1) == 0xFF;) {
        const int part = bigEndian(at + 1, 1);
        // C0 to CF begin a picture, but for C4, C8 and CC, which mean other things. Behind the two
        // bytes of the mark come length (2), precision (1), height (2) and width (2), so the
        // height is at + 5 and the width at + 7.
        if (part >= 0xC0 && part <= 0xCF && part != 0xC4 && part != 0xC8 && part != 0xCC)
            return {bigEndian(at + 7, 2), bigEndian(at + 5, 2)};
        // A second FF is filling and takes one step. The length counts its own two bytes but not
        // the mark; even a length of 0 moves on by 2, so the loop ends.
        at += part == 0xFF ? 1 : 2 + bigEndian(at + 2, 2);
    }
    return {};
}

// Whether no more is packed there than such a picture can need: a megabyte can hold a gigabyte.
static bool FitsPacked(std::string packed, PictureSize size) {
    // Eight bytes a pixel is the widest form, four channels of 16 bits. The extra 8 in each
    // direction leave room for the filter byte of each row and for interlacing: 100 x 50 allows
    // 808 * 58 = 46864 bytes.
    const size_t most = (size.width * 8ull + 8) * (size.height + 8ull);
    z_stream stream{};
    inflateInit(&stream);
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    // Each round overwrites the same buffer, as only the total counts. The end, an error or a lack
    // of input stops it too; broken data that stays short passes here and is left to the decoder.
    for (int state = Z_OK; state == Z_OK && stream.total_out <= most;) {
        Bytef unpacked[16384];
        stream.next_out = unpacked;
        stream.avail_out = sizeof unpacked;
        state = inflate(&stream, Z_NO_FLUSH);
    }
    inflateEnd(&stream);
    return stream.total_out <= most;
}

// Only the parts that make the picture: the library unpacks and keeps all others, and goes on for ever behind the end
// of a cut file. That gives nothing here.
static std::string PlainPng(std::string_view file) {
    std::string plain(file.substr(0, 8)), packed;
    for (size_t at = 8; at + 12 <= file.size();) {  // each part: the length of its content, a name, that, a checksum
        size_t length = 12;
        for (int i = 0; i < 4; ++i) length += static_cast<size_t>(static_cast<uint8_t>(file[at + i])) << (24 - 8 * i);
        // At the end of the file substr gives less than `length`. The loop's condition leaves at
        // least 12 bytes, so the name can be read.
        const std::string_view part = file.substr(at, length), name = part.substr(4, 4);
        if (name == "IHDR" || name == "PLTE" || name == "tRNS" || name == "IDAT" || name == "IEND") plain += part;
        // A cut part has no known checksum at its end, so its content isn't added to what is
        // measured.
        if (name == "IDAT" && part.size() == length) packed += part.substr(8, length - 12);
        // Only this part leads to a result: a file that ends before it falls through to the empty
        // return.
        if (name == "IEND") return FitsPacked(std::move(packed), PictureSize::Of(file)) ? plain : "";
        at += length;
    }
    return {};
}

// Each takes as long as a picture of its own. Usual are ten.
static bool HasManyScans(std::string_view jpg) {
    int scans = 0;
    // Within packed data an FF is followed by 00 or a restart mark, so this pair doesn't turn up
    // there by chance.
    for (size_t at = 0; (at = jpg.find("\xFF\xDA", at)) != jpg.npos; ++at) ++scans;
    return scans > 100;
}

static std::optional<Pixels> DecodeSurface(std::string_view file, std::string_view kind) {
    // Has to live until the decoder is done, because `file` becomes a view of it.
    const std::string plain = kind == "PNG" ? PlainPng(file) : "";
    if (kind == "PNG" ? plain.empty() : HasManyScans(file)) return {};
    if (kind == "PNG") file = plain;
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    // The 1 makes the library close the stream, on failure too. `kind` can serve as a C string
    // because KindOf returns whole literals.
    Surface surface(stream ? IMG_LoadTyped_RW(stream, 1, kind.data()) : nullptr, SDL_FreeSurface);
    // RGBA32 means this order of bytes in memory on every processor. If the conversion fails, the
    // surface becomes null and the next check catches it.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) return {};
    Pixels pixels;
    pixels.width = surface->w;
    pixels.height = surface->h;
    pixels.bytes.reserve(static_cast<size_t>(surface->w) * surface->h * 4);  // large ones take long to clear
    // Row by row, since a surface may pad its rows: `pitch` can be more than width * 4.
    for (int y = 0; y < surface->h; ++y) {
        const auto* row = static_cast<const uint8_t*>(surface->pixels) + static_cast<size_t>(y) * surface->pitch;
        pixels.bytes.insert(pixels.bytes.end(), row, row + static_cast<size_t>(surface->w) * 4);
    }
    return pixels;
}

// A surface between would take as much memory again.
static std::optional<Pixels> DecodeWebP(std::string_view file, PictureSize size) {
    Pixels pixels(size.width, size.height);
    const auto* start = reinterpret_cast<const uint8_t*>(file.data());
    // The library gets the room and the row length, and fails if its picture needs more than the
    // header told.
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
    auto pixels = kind == "texture" ? TextureFile::Unpack(file)
                  : kind == "WEBP"  ? DecodeWebP(file, size)
                                    : DecodeSurface(file, kind);
    // The decoder reads the size on its own, and it may differ from the one found in the header.
    if (!pixels || !PictureSize{pixels->width, pixels->height}.IsWithin(longestSide)) {
        LogError("The picture {0} is broken: {1}", name, pixels ? "its size" : "its content");
        return {};
    }
    if (isMultiplied) return pixels;
    for (size_t i = 0; i < pixels->bytes.size(); i += 4) {
        uint8_t* at = &pixels->bytes[i];
        if (at[3] == 255) continue;
        // The 127 rounds to the nearest: 200 at opacity 128 gives (25600 + 127) / 255 = 100. No
        // part ends above its opacity.
        for (int part = 0; part < 3; ++part) at[part] = static_cast<uint8_t>((at[part] * at[3] + 127) / 255);
    }
    return pixels;
}

std::optional<Pixels> Pixels::Load(const std::string& path) {
    const auto file = files::Read(path);
    // The path names the picture in the log. With the default arguments the colours count as not
    // yet multiplied.
    return file ? Decode(*file, path) : std::nullopt;
}

Pixels Pixels::Part(int x, int y, int partWidth, int partHeight) const {
    Pixels part(partWidth, partHeight);
    // At checks no bounds, so a part that reaches beyond the picture would read outside of it.
    for (int row = 0; row < partHeight; ++row)
        std::copy_n(At(x, y + row), static_cast<size_t>(partWidth) * 4, part.At(0, row));
    return part;
}

template <class Write>
static std::string Encode(const Pixels& pixels, Write write) {
    if (pixels.width < 1 || pixels.height < 1) return {};
    std::vector<uint8_t> plain = pixels.bytes;  // colours as they look
    for (size_t i = 0; i < plain.size(); i += 4) {
        const int opacity = plain[i + 3];
        // Zero can't be divided by, and full opacity changes nothing. Between them 100 at opacity
        // 128 gives (25500 + 64) / 128 = 199, so the 200 that Decode had is off by one. Colours
        // brighter than their opacity stop at 255.
        if (opacity == 0 || opacity == 255) continue;
        for (int part = 0; part < 3; ++part)
            plain[i + part] = static_cast<uint8_t>(std::min(255, (plain[i + part] * 255 + opacity / 2) / opacity));
    }
    // The surface borrows `plain` without a copy; declared later, it is freed first.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), pixels.width, pixels.height, 32,
                                                             pixels.width * 4, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    // The library writes into memory only where it knows the room beforehand. Its formats never need more.
    std::string file(plain.size() * 2 + 65536, '\0');
    SDL_RWops* stream = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    const bool isWritten = surface && stream && write(surface.get(), stream) == 0;
    // The place in the stream is the length of the file, so it is asked before the stream is
    // closed.
    file.resize(isWritten ? SDL_RWtell(stream) : 0);
    if (stream) SDL_RWclose(stream);
    if (!isWritten) LogError("A picture cannot be encoded: {0}", SDL_GetError());
    return file;
}

std::string Pixels::ToPng() const {
    // The 0 leaves the stream open, as Encode still needs its place and closes it itself.
    return Encode(*this, [](SDL_Surface* surface, SDL_RWops* to) { return IMG_SavePNG_RW(surface, to, 0); });
}

std::string Pixels::ToJpg(int quality) const {
    return Encode(*this, [=](SDL_Surface* surface, SDL_RWops* to) { return IMG_SaveJPG_RW(surface, to, 0, quality); });
}

bool Pixels::Save(const std::string& path) const {
    // Case doesn't matter, and any other extension gets a PNG.
    const bool isJpg = ToLower(path).ends_with(".jpg") || ToLower(path).ends_with(".jpeg");
    const std::string file = isJpg ? ToJpg() : ToPng();
    // When encoding fails nothing is written, so a file already at that path stays.
    return !file.empty() && files::Write(path, file);
}
