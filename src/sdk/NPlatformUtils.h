#pragma once

#include <string>
#include <string_view>

// What the game asks of the device through the phone maker's SDK.
class NPlatformUtils {
public:
    static constexpr const char* DefaultLanguage = "EN";
    static std::string GetSystemLanguage();                                 // one of the game's: "CHS"
    static std::string SystemLangToLanguageCode(std::string_view sysLang);  // of the device's: "zhs"
};
