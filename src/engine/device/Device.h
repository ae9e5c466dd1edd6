#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Listeners.h"

// What the device says about itself. Tests write what they need.
struct DeviceFacts {
    std::string platform = "Android";  // on a desktop too: the game is the phone's
    std::string name, productName;
    std::string systemVersion = "13";  // as phones count
    std::string language, country;     // "de", "DE"
    long long memoryMegabytes = 0;
    std::optional<long long> freeKilobytes;  // storage; none: as much as there is
};

// The phone around the game, or the desktop that stands in for it. Its clocks are in Clock.h, its screen in
// window/Screen.h.
class Device {
public:
    static DeviceFacts& Facts();
    // The same in every run. A device that has none yet takes the candidate.
    static std::string Id(std::string_view candidate = {});
    static std::string StorageFolder();  // where it lets the game keep its files
    static long long FreeKilobytes();    // of the storage where the game keeps its files
    static std::string IpAddress();      // the last one of four numbers; "" without any

    // What leaves the game. Off, as in tests and runs without a window, it is only written to the log.
    static inline bool reachesOut = false;
    static bool OpenLink(const std::string& address);  // http, https and mailto; false for any other
    static bool OpenFile(const std::string& path);     // or a folder, with the desktop's own program for it
    static void SendMail(std::string_view to, std::string_view subject, std::string_view body);
    static void OpenStorePage(std::string_view appId);

    static inline Listeners<> onLowMemory;  // free what can be had again

    // Something covers the game, and it comes back: pauses it in the next frame, and resumes it one later.
    static void Cover();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);
};
