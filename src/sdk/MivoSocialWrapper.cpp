/*
 * Connects logins, friends and sharing to the SDK's native social class. Answers return in two
 * ways: each login or info request carries a callback object of its own, while all shares report
 * to the single listener that Init registers, which looks up the waiting function in onShareEnd.
 * Both ways end on the main thread. Simple queries return their answer at once.
 */
#include "sdk/MivoSocialWrapper.h"

#include <utility>

#include "core/bus/NMainThreadRunner.h"
#include "engine/device/NativeSdk.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.social.wrapper.SocialWrapper");
    return sdk;
}

// The SDK answers each request once, on a thread of its own.
class SocialCallback : public NativeListener {
public:
    explicit SocialCallback(MivoSocialWrapper::Callback callback)
        : NativeListener("com.mivo.social.login.SocialCallback"), callback(std::move(callback)) {
        Method("onOperationFinished", &SocialCallback::onOperationFinished);
    }

private:
    void onOperationFinished(bool isSuccess, NativeText answer) {
        // The text is turned into a plain string before the hop, with an empty one for a missing
        // answer, and is parsed on the main thread. The callback is copied, so the listener
        // needn't live until then. It is called untested, so requests need a real function.
        NMainThreadRunner::CallInMainThread([callback = callback, isSuccess, text = answer.value_or("")] {
            callback(isSuccess, JsonNode::Parse(text));
        });
    }
    const MivoSocialWrapper::Callback callback;
};

// Tells how each share has ended.
class SocialShareListener : public NativeListener {
public:
    explicit SocialShareListener(std::function<void(bool)> onEnd)
        : NativeListener("com.mivo.social.share.ShareListener"), onEnd(std::move(onEnd)) {
        Method("shareSuccessCallback", &SocialShareListener::shareSuccessCallback);
        Method("shareFailedCallback", &SocialShareListener::shareFailedCallback);
    }

private:
    void shareSuccessCallback() { End(true); }
    void shareFailedCallback() { End(false); }
    // Success and failure differ only in this flag. The hop also means that onShareEnd is read on
    // the main thread; it has no lock, so shares should be started there too.
    void End(bool isShared) {
        NMainThreadRunner::CallInMainThread([onEnd = onEnd, isShared] { onEnd(isShared); });
    }
    const std::function<void(bool)> onEnd;
};

void MivoSocialWrapper::Init() {
    const auto end = [](bool isShared) {
        // Empties onShareEnd before calling, so the function may start another share without
        // having its successor wiped out. A further report finds nothing and is ignored, as is one
        // for a share without a function.
        if (const auto callback = std::exchange(onShareEnd, {})) callback(isShared);
    };
    Sdk().Call("init", NativeSdk::Instance().CurrentActivity(), std::make_shared<SocialShareListener>(end));
}

void MivoSocialWrapper::ShareToAll(const std::string& title, const std::string& content, const std::string& url,
                                   const std::string& imagePath, std::function<void(bool)> onEnd) {
    // Stored before the SDK is called, so that even an immediate answer finds it. An earlier
    // function that is still waiting is replaced and won't be called.
    onShareEnd = std::move(onEnd);
    Sdk().Call("shareToAll", title, content, url, imagePath);
}

void MivoSocialWrapper::ShareToPlatform(SharePlatformType platform, const std::string& content,
                                        const std::string& imagePath, std::function<void(bool)> onEnd) {
    onShareEnd = std::move(onEnd);
    // Uses the same onShareEnd as ShareToAll, so the two replace each other's waiting function as
    // well.
    Sdk().Call("shareToPlatform", platform, content, imagePath);
}
bool MivoSocialWrapper::IsInstall(SharePlatformType platform) { return Sdk().Call<bool>("isInstall", platform); }
bool MivoSocialWrapper::IsSupport(SharePlatformType platform) { return Sdk().Call<bool>("isSupport", platform); }

// Login platforms are plain numbers, such as LoginPlatformType_MIVO_Facebook with 1003, and don't
// belong to SharePlatformType, where Facebook is 2001.
bool MivoSocialWrapper::IsSupportLogin(int platform) { return Sdk().Call<bool>("isSupportLogin", platform); }
bool MivoSocialWrapper::IsLoggedIn(int platform) { return Sdk().Call<bool>("isLoggedIn", platform); }
void MivoSocialWrapper::LogOut(int platform) { Sdk().Call("logout", platform); }

std::string MivoSocialWrapper::GetUserID(int platform) {
    return Sdk().Call<NativeText>("getUserId", platform).value_or("");
}
JsonNode MivoSocialWrapper::GetLoginData(int platform) {
    // The parser gets an empty text, not a null, when the SDK has no data.
    return JsonNode::Parse(Sdk().Call<NativeText>("getLoginData", platform).value_or(""));
}

// Each request makes its own SocialCallback, so several can be under way without mixing up their
// answers. The two requests below work alike.
void MivoSocialWrapper::Login(int platform, Callback callback) {
    Sdk().Call("login", platform, std::make_shared<SocialCallback>(std::move(callback)));
}
void MivoSocialWrapper::GetUserInfo(int platform, Callback callback) {
    Sdk().Call("getUserInfo", platform, std::make_shared<SocialCallback>(std::move(callback)));
}
void MivoSocialWrapper::GetFriendsInfo(int platform, Callback callback) {
    Sdk().Call("getFriendsInfo", platform, std::make_shared<SocialCallback>(std::move(callback)));
}

void MivoSocialWrapper::ShowDebugView() { Sdk().Call("showDebugView"); }
