#include "sdk/MivoSocialWrapper.h"

#include "engine/device/NativeSdk.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.social.wrapper.SocialWrapper");
    return sdk;
}

bool MivoSocialWrapper::IsSupportLogin(int platform) { return Sdk().Call<bool>("isSupportLogin", platform); }

JsonNode MivoSocialWrapper::GetLoginData(int platform) {
    return JsonNode::Parse(Sdk().Call<NativeText>("getLoginData", platform).value_or(""));
}
