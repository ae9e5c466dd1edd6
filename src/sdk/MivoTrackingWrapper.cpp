/*
 * Passes tracking calls straight to the SDK's native tracking class, with texts wrapped as
 * NativeText and numbers as they are. Nothing is queued, checked or remembered here, and the
 * tracking calls return no result.
 */
#include "sdk/MivoTrackingWrapper.h"

#include "engine/device/NativeSdk.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.tracking.wrapper.TKWrapper");
    return sdk;
}

void MivoTrackingWrapper::SetUserId(const std::string& userId) { Sdk().Call("setUserId", NativeText(userId)); }

// This id and the next one are empty strings while the SDK has none to give, so callers should
// test for that before using them.
std::string MivoTrackingWrapper::GetAdjustId() { return Sdk().Call<NativeText>("getAdjustId").value_or(""); }

std::string MivoTrackingWrapper::GetGpsAdid() { return Sdk().Call<NativeText>("getGpsAdid").value_or(""); }

// `param` is a single text that goes through unread; its format is a matter between the caller and
// the SDK.
void MivoTrackingWrapper::TrackEvent(const std::string& name, const std::string& param) {
    Sdk().Call("trackEvent", NativeText(name), NativeText(param));
}

void MivoTrackingWrapper::TrackStandardLevelAchieved(int level, const std::string& param) {
    Sdk().Call("trackStandardLevelAchieved", level, NativeText(param));
}

void MivoTrackingWrapper::TrackStandardTutorialComplete(const std::string& contentId, const std::string& param) {
    Sdk().Call("trackStandardTutorialComplete", NativeText(contentId), NativeText(param));
}

// That it happens once is left to the SDK: each call is forwarded, repeated ones too.
void MivoTrackingWrapper::TrackEventOnlyOnce(const std::string& name, const std::string& param) {
    Sdk().Call("trackOnlyOnceEvent", NativeText(name), NativeText(param));
}

// The amount carries no unit of its own, so revenue and currency must belong together.
void MivoTrackingWrapper::TrackStandardPurchase(float revenue, const std::string& currency, const std::string& param) {
    Sdk().Call("trackStandardPurchase", revenue, NativeText(currency), NativeText(param));
}

void MivoTrackingWrapper::TrackStandardTutorialBegin(const std::string& contentId, const std::string& param) {
    Sdk().Call("trackStandardTutorialBegin", NativeText(contentId), NativeText(param));
}

void MivoTrackingWrapper::TrackStandardUnlockAchievement(const std::string& achievementId, const std::string& param) {
    Sdk().Call("trackStandardUnlockAchievement", NativeText(achievementId), NativeText(param));
}
