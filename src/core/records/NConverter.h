/*
 * Copies numbers to strings of raw bytes and reads them back from a given position, and converts
 * between pixels and physical lengths. The numeric getters all go through Get, which checks the
 * bounds before it copies. The length conversions all depend on the shared ScreenDpi, which must
 * be set first, or Dpi throws.
 */
#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Text.h"

// Values to bytes and back, the least significant byte first on every device; and pixels to lengths.
class NConverter {
public:
    static constexpr bool IsLittleEndian = true;
    static_assert(std::endian::native == std::endian::little, "values are copied as they lie in memory");

    // Yields sizeof(T) bytes, so the argument's type decides the length: an int 1 becomes 01 00 00
    // 00 and must be read back with GetInt32.
    template <class T>
    requires std::is_arithmetic_v<T>
    static std::string GetBytes(T value) { return {reinterpret_cast<const char*>(&value), sizeof value}; }
    static std::string GetBytes(std::string_view value) { return std::string(value); }

    // Each throws when the bytes from `startIndex` on are too few.
    static bool GetBoolean(std::string_view value, int startIndex = 0) { return Get<char>(value, startIndex) != 0; }
    static char16_t GetChar(std::string_view value, int startIndex = 0) { return Get<char16_t>(value, startIndex); }
    static std::int16_t GetInt16(std::string_view value, int startIndex = 0) {
        return Get<std::int16_t>(value, startIndex);
    }
    static std::uint16_t GetUInt16(std::string_view value, int startIndex = 0) {
        return Get<std::uint16_t>(value, startIndex);
    }
    static std::int32_t GetInt32(std::string_view value, int startIndex = 0) {
        return Get<std::int32_t>(value, startIndex);
    }
    static std::uint32_t GetUInt32(std::string_view value, int startIndex = 0) {
        return Get<std::uint32_t>(value, startIndex);
    }
    static std::int64_t GetInt64(std::string_view value, int startIndex = 0) {
        return Get<std::int64_t>(value, startIndex);
    }
    static std::uint64_t GetUInt64(std::string_view value, int startIndex = 0) {
        return Get<std::uint64_t>(value, startIndex);
    }
    static float GetSingle(std::string_view value, int startIndex = 0) { return Get<float>(value, startIndex); }
    static double GetDouble(std::string_view value, int startIndex = 0) { return Get<double>(value, startIndex); }
    // Takes the whole view, without a start index, so cut the text out of a larger record first.
    static std::string GetString(std::string_view value) { return ValidUtf8(std::string(value)); }

    // At 160, for example, 320 pixels are 2 inches or 5.08 centimeters.
    static inline float ScreenDpi = 0;  // set it before the conversions below
    static float GetCentimetersFromPixels(float pixels) { return pixels * InchesToCentimeters / Dpi(); }
    static float GetPixelsFromCentimeters(float centimeters) { return centimeters * CentimetersToInches * Dpi(); }
    static float GetInchesFromPixels(float pixels) { return pixels / Dpi(); }
    static float GetPixelsFromInches(float inches) { return Dpi() * inches; }

private:
    static constexpr float InchesToCentimeters = 2.54f, CentimetersToInches = 0.39370078f;

    template <class T>
    static T Get(std::string_view bytes, int startIndex) {
        // The sign is tested first because the sum is unsigned: a startIndex of -4 plus 4 bytes
        // would wrap to 0 and pass.
        if (startIndex < 0 || bytes.size() < startIndex + sizeof(T)) throw std::out_of_range("too few bytes");
        T value;
        // Copied rather than read through a cast pointer, since startIndex need not be aligned for
        // T.
        std::memcpy(&value, bytes.data() + startIndex, sizeof value);
        return value;
    }
    static float Dpi() {
        // Written as a negation so that NaN is refused along with 0 and negative values.
        if (!(ScreenDpi > 0)) throw std::logic_error("You must set screen DPI first.");
        return ScreenDpi;
    }
};
