#pragma once

#include <functional>

#include "engine/base/Json.h"

// The social part of the phone maker's SDK.
class MivoSocialWrapper {
public:
    static constexpr int LoginPlatformType_MIVO_Facebook = 1003;

    static void Init();  // once, before anything is shared
    // Offers the player all ways to share that his phone has. `onEnd` comes on the main thread; for who shares again
    // before it has come, only the last one does.
    static void ShareToAll(const std::string& title, const std::string& content, const std::string& url,
                           const std::string& imagePath, std::function<void(bool isShared)> onEnd);

    static bool IsSupportLogin(int platform);
    static bool IsLoggedIn(int platform);
    static JsonNode GetLoginData(int platform);  // none while nobody is logged in
    static void LogOut(int platform);

    // The callbacks come on the main thread. What the SDK answers stands under "data".
    using Callback = std::function<void(bool isSuccess, const JsonNode& answer)>;
    static void Login(int platform, Callback callback);
    static void GetUserInfo(int platform, Callback callback);
    static void GetFriendsInfo(int platform, Callback callback);

private:
    static inline std::function<void(bool)> onShareEnd;
};
