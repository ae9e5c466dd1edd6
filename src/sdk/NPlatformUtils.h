#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace NNotification {
struct sNotification;
}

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
    static void RateApp(std::string_view appId);  // its page in the store
    static void SetClipboard(std::string_view content);

    static void Exit();  // tells the SDK that the game ends

    static void ClearNotifications();  // takes back those that are still to come
    static void ScheduleNotifications(const std::vector<NNotification::sNotification>& list);
    // Whether the game may show them: "authorized", or anything else. The first one asks the player.
    using OnPermission = std::function<void(const std::string& state)>;
    static void RequestNotificationAuthorization(OnPermission callback);
    static void GetNotificationAuthorization(OnPermission callback);
    static void OpenNotificationSettings();  // the page of the game in the device's settings

    // The answers are the events of GalleryEvents.h.
    static void RequestGalleryPermission();
    static void SaveImageToGallery(const std::string& album, const std::string& path);
    static void SaveVideoToGallery(const std::string& album, const std::string& path);

    // The answers are the events of ShareEvents.h.
    static void NativeShare(std::string_view title, std::string_view content, std::string_view url,
                            std::string_view image);
    static void ShareToFbMessenger(std::string_view title, std::string_view subtitle, std::string_view imageUrl,
                                   std::string_view url);
    static bool IsFbMessengerInstalled();
    static bool IsFbAppInstalled();

    struct GdprCallbacks {
        std::function<void()> onAgree, onCancel, onOpenUrl;
    };
    static void ShowSystemGdpr(std::string_view title, std::string_view message, std::string_view linkTitle,
                               std::string_view linkUrl, std::string_view agreeTitle, std::string_view cancelTitle,
                               GdprCallbacks callbacks);

    static bool HasNavBar();
    static std::string GetIpAddress();  // "?": it has none
};
