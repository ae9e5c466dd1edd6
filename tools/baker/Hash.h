#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Names contents, so that what was baked once is found again. Two 64-bit FNV sums: not meant against attackers.
class Hash {
public:
    Hash& Add(std::string_view text) {
        for (const char c : text) {
            first = (first ^ static_cast<unsigned char>(c)) * 0x100000001b3u;
            second = (second ^ static_cast<unsigned char>(c)) * 0x100000001b3u + (first >> 32);
        }
        first = (first ^ text.size()) * 0x100000001b3u;  // "ab", "c" differs from "a", "bc"
        return *this;
    }
    std::string Text() const {
        std::string text;
        for (const uint64_t value : {first, second}) {
            for (int shift = 60; shift >= 0; shift -= 4) text += "0123456789abcdef"[value >> shift & 15];
        }
        return text;
    }

private:
    uint64_t first = 0xcbf29ce484222325u, second = 0x9e3779b97f4a7c15u;
};
