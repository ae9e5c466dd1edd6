#include "core/EncryptorDecryptor.h"

#include "engine/base/Text.h"

std::string EncryptorDecryptor::EncryptDecrypt(std::string_view textToEncrypt) {
    constexpr auto mask = static_cast<char16_t>(key);
    static_assert(mask < 128);
    std::string result;
    result.reserve(textToEncrypt.size());
    for (size_t at = 0; at < textToEncrypt.size();) {
        const size_t from = at;
        while (at < textToEncrypt.size() && textToEncrypt[at] >= 0) ++at;  // ASCII, nearly all of a save
        result.append(textToEncrypt, from, at - from);
        for (size_t i = result.size() - (at - from); i < result.size(); ++i) result[i] ^= static_cast<char>(mask);

        const size_t other = at;
        while (at < textToEncrypt.size() && textToEncrypt[at] < 0) ++at;
        std::u16string units = ToUtf16(textToEncrypt.substr(other, at - other));
        for (char16_t& unit : units) unit ^= mask;
        result += ToUtf8(units);
    }
    return result;
}
