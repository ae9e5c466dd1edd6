#pragma once

#include <string>

// Makes a text unreadable at a glance, and readable again when applied twice. It keeps curious players out of
// the local files; it protects nothing.
class EncryptorDecryptor {
public:
    static std::string EncryptDecrypt(std::string text);

private:
    // Files written with one key are only read back with the same. Its low 16 bits count: below 128 they leave
    // one byte a byte, and every character in its own kind.
    static constexpr int key = 0x5D1E0013;
};
