#pragma once

#include <string>
#include <string_view>

// Small values that the game keeps on the device, by key: numbers and texts. They live in one file of the
// persistent folder, and only in memory while no such folder is set.
class Settings {
public:
    static bool Has(std::string_view key);
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static std::string GetText(std::string_view key, std::string_view otherwise = {});

    static void Set(std::string_view key, int value);
    static void Set(std::string_view key, float value);
    static void Set(std::string_view key, std::string_view value);
    static void Set(std::string_view key, const char* value) { Set(key, std::string_view(value)); }
    static void Delete(std::string_view key);

    // Writes the file if anything has changed. The game does it on pause, on quit, and after what must not be lost.
    static void Flush();
};
