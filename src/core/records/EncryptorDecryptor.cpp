/*
 * Flips the same bits in each character, so a second pass undoes the first. The loop alternates
 * between stretches of ASCII, changed in place byte by byte, and other stretches, which go through
 * UTF-16 and back because flipping bits in the lead byte of a UTF-8 sequence could break it.
 */
#include "core/records/EncryptorDecryptor.h"

#include "engine/base/Text.h"

static bool IsAscii(std::string_view text) {
    char all = 0;
    for (const char c : text) all |= c;
    return !(all & 0x80);
}

std::string EncryptorDecryptor::EncryptDecrypt(std::string text) {
    constexpr auto mask = static_cast<char16_t>(key);
    static_assert(mask < 128);
    const auto isAscii = [&](size_t from, size_t length) {
        // A piece that would reach past the end counts as not ASCII, so the large steps stop in
        // time and single ones finish.
        return from + length <= text.size() && IsAscii(std::string_view(text).substr(from, length));
    };
    for (size_t at = 0; at < text.size();) {
        char* c = text.data() + at;
        while (isAscii(at, 64)) at += 64;  // nearly all of a save, so in large steps
        while (isAscii(at, 1)) ++at;
        for (const char* const end = text.data() + at; c != end; ++c) *c ^= mask;

        const size_t from = at;
        while (at < text.size() && !isAscii(at, 1)) ++at;
        std::u16string units = ToUtf16(std::string_view(text).substr(from, at - from));
        for (char16_t& unit : units) unit ^= mask;
        const std::string scrambled = ToUtf8(units);
        text.replace(from, at - from, scrambled);
        at = from + scrambled.size();
    }
    return text;
}
