#pragma once

#include <string>

// What the player has chosen for this device. It is not part of the save.
class NGameSettings {
public:
    static std::string GetSavedLanguage();  // the device's, until he chooses one
    static void SetCurrentLanguage(const std::string& lang);

private:
    static constexpr const char* KEY_LANGUAGE = "settings.lang";
};
