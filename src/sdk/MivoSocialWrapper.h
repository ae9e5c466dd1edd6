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
    enum SharePlatformType {
        SharePlatformType_Sina = 0,
        SharePlatformType_WechatSession = 1,
        SharePlatformType_WechatTimeLine = 2,
        SharePlatformType_WechatFavorite = 3,
        SharePlatformType_QQ = 4,
        SharePlatform_Facebook = 2001,
        SharePlatform_FacebookMessenger = 2002,
        SharePlatform_Twitter = 2003,
        SharePlatform_Instagram = 2004,
        SharePlatform_Whatsapp = 2005,
        SharePlatform_All = 2099
    };
    static void ShareToPlatform(SharePlatformType platform, const std::string& content, const std::string& imagePath,
                                std::function<void(bool isShared)> onEnd);
    static bool IsInstall(SharePlatformType platform);  // its app
    static bool IsSupport(SharePlatformType platform);

    static bool IsSupportLogin(int platform);
    static bool IsLoggedIn(int platform);
    static std::string GetUserID(int platform);
    static JsonNode GetLoginData(int platform);  // none while nobody is logged in
    static void LogOut(int platform);

    // The callbacks come on the main thread. What the SDK answers stands under "data".
    using Callback = std::function<void(bool isSuccess, const JsonNode& answer)>;
    static void Login(int platform, Callback callback);
    static void GetUserInfo(int platform, Callback callback);
    static void GetFriendsInfo(int platform, Callback callback);

    static void ShowDebugView();

private:
    static inline std::function<void(bool)> onShareEnd;
};
