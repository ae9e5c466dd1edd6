#pragma once

#include <functional>
#include <string>

// The ad part of the phone maker's SDK. Each place in the game where an ad may come has a slot, which must be switched
// on before.
class MivoAdWrapper {
public:
    static constexpr const char *ADTYPE_INTER = "interstitial", *ADTYPE_RV = "rewardedVideo", *ADTYPE_BANNER = "banner",
                                *ADTYPE_APPOPEN = "appOpen";

    // What became of an ad. It has covered the game, could not, or is over.
    struct Report {
        enum { Opened, OpenFailed, Closed } what = Opened;
        bool isVideo = false;  // else an interstitial
        std::string slot, customParams;
        bool isRewarded = false;  // a video was watched to its end
    };
    static void Init(std::function<void(const Report&)> onReport);  // on the main thread, in the SDK's order

    static void SetUserId(const std::string& userId);
    static void SetAdjustId(const std::string& adjustId);
    static void ShowInterstitial(const std::string& slot, const std::string& customParams);
    static void ShowRewardedVideo(const std::string& slot, const std::string& customParams);
    static void SetInterstitialEnabled(const std::string& slot, bool enabled);
    static bool IsInterstitialEnabled(const std::string& slot);
    static void SetRewardedVideoEnabled(const std::string& slot, bool enabled);
    static bool IsRewardedVideoEnabled(const std::string& slot);
    static bool HasRewardedVideo(const std::string& slot);
    static void SetAdTypeEnabled(const std::string& adType, bool enabled);
    static bool IsAdTypeEnabled(const std::string& adType);
    static bool HasInterstitial(const std::string& slot);
    static std::string GetAdInfo();
    static void ShowDebugView();

    // Banners, which the game has no room for. The offset is in pixels.
    static void ShowBanner();
    static void ShowBanner(int offset);
    static void HideBanner();
    static float GetBannerHeightInPixels();
    static float GetPredefinedBannerHeightInPixels();
};
