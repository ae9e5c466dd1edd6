#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"

// What the game asks of the device through the phone maker's SDK.
class NPlatformUtils {
public:
    static constexpr const char* DefaultLanguage = "EN";
    static std::string GetSystemLanguage();                                 // one of the game's: "CHS"
    static std::string SystemLangToLanguageCode(std::string_view sysLang);  // of the device's: "zhs"

    // What nothing of the device covers, in pixels from the lower left corner. A notch on one end counts on both, so
    // that the middle stays in the middle.
    static Rect GetSafeArea();
    static bool IsIPhoneX() { return false; }

    static std::string GetTimeZone();  // "UTC+2": whole hours
    static void SendEmail(std::string_view title, std::string_view body, std::string_view address);
    static void SetClipboard(std::string_view content);

    static void Exit();                // tells the SDK that the game ends
    static void ClearNotifications();  // takes back those that are still to come
};
