/*
 * Forwards each ad call to a static native class by method name and brings the SDK's answers back
 * as Report values. Init hands over one listener for interstitials, one for rewarded videos and
 * one for banners; the first two share the same callback. Answers hop to the main thread before
 * the game sees them. Slots, switches and loaded ads are not remembered here, so each query asks
 * the SDK again.
 */
#include "sdk/MivoAdWrapper.h"

#include "core/bus/NMainThreadRunner.h"
#include "engine/base/Log.h"
#include "engine/device/NativeSdk.h"

// The class is looked up at the first call and kept; C++ initialises such a local static once,
// even if several threads come first together.
static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.ad.wrapper.AdWrapper");
    return sdk;
}

namespace {

using Report = MivoAdWrapper::Report;

// The native callbacks don't say which kind of ad they mean, so there is one instance for each
// kind and isVideo tells them apart.
class AdListener : public NativeListener {
public:
    AdListener(bool isVideo, std::function<void(const Report&)> onReport)
        : NativeListener("com.mivo.ad.AdListener"), isVideo(isVideo), onReport(std::move(onReport)) {
        // The strings are the names under which the native side calls. Renaming a member must
        // leave them as they are.
        Method("onAdOpened", &AdListener::onAdOpened);
        Method("onAdOpenFailed", &AdListener::onAdOpenFailed);
        Method("onAdClosed", &AdListener::onAdClosed);
    }

private:
    const bool isVideo;
    const std::function<void(const Report&)> onReport;

    void onAdOpened(NativeText slot, NativeText customParams) { Tell({.what = Report::Opened}, slot, customParams); }
    void onAdOpenFailed(NativeText slot, NativeText customParams) {
        Tell({.what = Report::OpenFailed}, slot, customParams);
    }
    // The rewarded flag is passed on as the SDK gives it, for interstitials too; readers should
    // look at isVideo as well.
    void onAdClosed(NativeText slot, NativeText customParams, bool isRewarded) {
        Tell({.what = Report::Closed, .isRewarded = isRewarded}, slot, customParams);
    }
    // Takes the report by value, since the callers set only what differs, and completes it here. A
    // missing slot or parameter becomes an empty string.
    void Tell(Report report, const NativeText& slot, const NativeText& customParams) const {
        report.isVideo = isVideo;
        report.slot = slot.value_or("");
        report.customParams = customParams.value_or("");
        // The function and the report are copied into the task, so it needs nothing of the
        // listener when it runs later. The function is called without a test, so Init must be
        // given one.
        NMainThreadRunner::CallInMainThread([call = onReport, report] { call(report); });
    }
};

class AdBannerListener : public NativeListener {
public:
    AdBannerListener() : NativeListener("com.mivo.ad.AdBannerListener") {
        Method("onAdHeightChanged", &AdBannerListener::onAdHeightChanged);
    }

private:
    // Bound all the same, so that the SDK's call finds a method.
    void onAdHeightChanged(int /*height*/) {}  // the game has none
};

}  // namespace

// `onReport` is copied into both listeners, so it may be called for either kind and must tell them
// apart by Report::isVideo.
void MivoAdWrapper::Init(std::function<void(const Report&)> onReport) {
    Sdk().Call("setupAdListeners", std::make_shared<AdListener>(false, onReport),
               std::make_shared<AdListener>(true, onReport), std::make_shared<AdBannerListener>());
}

void MivoAdWrapper::SetUserId(const std::string& userId) { Sdk().Call("setUserId", NativeText(userId)); }
void MivoAdWrapper::SetAdjustId(const std::string& adjustId) { Sdk().Call("setAdjustId", NativeText(adjustId)); }

void MivoAdWrapper::ShowInterstitial(const std::string& slot, const std::string& customParams) {
    Sdk().Call("showInterstitial", slot, customParams);
}
void MivoAdWrapper::ShowRewardedVideo(const std::string& slot, const std::string& customParams) {
    Sdk().Call("showRewardedVideo", slot, customParams);
}

void MivoAdWrapper::SetInterstitialEnabled(const std::string& slot, bool enabled) {
    Sdk().Call("setInterstitialEnabled", slot, enabled);
}
bool MivoAdWrapper::IsInterstitialEnabled(const std::string& slot) {
    return Sdk().Call<bool>("isInterstitialEnabled", slot);
}
void MivoAdWrapper::SetRewardedVideoEnabled(const std::string& slot, bool enabled) {
    Sdk().Call("setRewardedVideoEnabled", slot, enabled);
}
bool MivoAdWrapper::IsRewardedVideoEnabled(const std::string& slot) {
    return Sdk().Call<bool>("isRewardedVideoEnabled", slot);
}
bool MivoAdWrapper::HasRewardedVideo(const std::string& slot) { return Sdk().Call<bool>("hasRewardedVideo", slot); }
void MivoAdWrapper::SetAdTypeEnabled(const std::string& adType, bool enabled) {
    Sdk().Call("setAdTypeEnabled", adType, enabled);
}
bool MivoAdWrapper::IsAdTypeEnabled(const std::string& adType) { return Sdk().Call<bool>("isAdTypeEnabled", adType); }
// Without an answer from the SDK this is an empty string.
std::string MivoAdWrapper::GetAdInfo() { return Sdk().Call<NativeText>("getAdInfo").value_or(""); }
bool MivoAdWrapper::HasInterstitial(const std::string& slot) { return Sdk().Call<bool>("hasInterstitial", slot); }
void MivoAdWrapper::ShowDebugView() { Sdk().Call("showDebugView", NativeSdk::Instance().CurrentActivity()); }

void MivoAdWrapper::ShowBanner() { Sdk().Call("showBanner"); }
// Calls the same native name as the version above; the extra argument makes the difference.
void MivoAdWrapper::ShowBanner(int offset) { Sdk().Call("showBanner", offset); }
void MivoAdWrapper::HideBanner() { Sdk().Call("hideBanner"); }
float MivoAdWrapper::GetBannerHeightInPixels() { return Sdk().Call<float>("getBannerHeightInPixels"); }
float MivoAdWrapper::GetPredefinedBannerHeightInPixels() {
    return Sdk().Call<float>("getPredefinedBannerHeightInPixels");
}
