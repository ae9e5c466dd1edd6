/*
 * Computes MD5 digests with OpenSSL, of bytes in memory in one call or of a file piece by piece,
 * and writes both as text through the same helper.
 */
#include "engine/assets/Md5.h"

#include <fstream>
#include <memory>
#include <openssl/evp.h>
#include <vector>

static std::string Digits(const unsigned char* digest, unsigned size) {
    std::string text;
    for (unsigned i = 0; i < size; ++i)
        text += {"0123456789abcdef"[digest[i] >> 4], "0123456789abcdef"[digest[i] & 15]};
    return text;
}

std::string Md5(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
    return Digits(digest, size);
}

std::string Md5OfFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr);
    std::vector<char> part(1 << 18);
    if (!file) return "";
    while (file) {
        file.read(part.data(), static_cast<std::streamsize>(part.size()));
        // The last read falls short, which ends the loop, but gcount() still tells how many bytes
        // came, so the rest is hashed too.
        EVP_DigestUpdate(context.get(), part.data(), static_cast<size_t>(file.gcount()));
    }
    // The digest of a part would pass for that of the whole file.
    if (file.bad()) return "";
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_DigestFinal_ex(context.get(), digest, &size);
    return Digits(digest, size);
}
