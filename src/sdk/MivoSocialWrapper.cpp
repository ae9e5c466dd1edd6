#include "sdk/MivoSocialWrapper.h"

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
        NMainThreadRunner::CallInMainThread([callback = callback, isSuccess, text = answer.value_or("")] {
            callback(isSuccess, JsonNode::Parse(text));
        });
    }
    const MivoSocialWrapper::Callback callback;
};

bool MivoSocialWrapper::IsSupportLogin(int platform) { return Sdk().Call<bool>("isSupportLogin", platform); }
bool MivoSocialWrapper::IsLoggedIn(int platform) { return Sdk().Call<bool>("isLoggedIn", platform); }
void MivoSocialWrapper::LogOut(int platform) { Sdk().Call("logout", platform); }

JsonNode MivoSocialWrapper::GetLoginData(int platform) {
    return JsonNode::Parse(Sdk().Call<NativeText>("getLoginData", platform).value_or(""));
}

void MivoSocialWrapper::Login(int platform, Callback callback) {
    Sdk().Call("login", platform, std::make_shared<SocialCallback>(std::move(callback)));
}
void MivoSocialWrapper::GetUserInfo(int platform, Callback callback) {
    Sdk().Call("getUserInfo", platform, std::make_shared<SocialCallback>(std::move(callback)));
}
