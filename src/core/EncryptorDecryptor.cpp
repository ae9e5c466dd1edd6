/*
 * XORs a UTF-8 text with one mask, UTF-16 unit by unit; a second pass restores valid text. ASCII
 * runs skip the conversion.
 */
#include "core/EncryptorDecryptor.h"

#include "engine/base/Text.h"

std::string EncryptorDecryptor::EncryptDecrypt(std::string_view textToEncrypt) {
    constexpr auto mask = static_cast<char16_t>(key);
    // Such a mask changes only the low seven bits, so ASCII stays ASCII and a surrogate stays a
    // surrogate of its half.
    static_assert(mask < 128);
    std::string result;
    result.reserve(textToEncrypt.size());
    const char *at = textToEncrypt.data(), *const end = at + textToEncrypt.size();
    while (at != end) {
        const char* from = at;
        while (at != end && *at >= 0) ++at;  // ASCII, nearly all of a save
        result.append(from, at);
        for (char *c = result.data() + result.size() - (at - from), *last = c + (at - from); c != last; ++c) *c ^= mask;

        from = at;
        while (at != end && *at < 0) ++at;
        std::u16string units = ToUtf16({from, static_cast<size_t>(at - from)});
        for (char16_t& unit : units) unit ^= mask;
        result += ToUtf8(units);
    }
    return result;
}
