#include "sdk/NSocialManager.h"

#include "sdk/MivoSocialWrapper.h"

bool NSocialFB::IsSupport() const {
    return MivoSocialWrapper::IsSupportLogin(MivoSocialWrapper::LoginPlatformType_MIVO_Facebook);
}

std::string NSocialFB::GetAuthToken() const {
    return MivoSocialWrapper::GetLoginData(MivoSocialWrapper::LoginPlatformType_MIVO_Facebook)["token"].Text();
}

void NSocialManager::Init() {
    platforms.push_back(std::make_unique<NSocialFB>());
    platforms.push_back(std::make_unique<NSocialApple>());
}

Found<INSocialPlatform> NSocialManager::Get(NSocialPlatformType type) const {
    for (const auto& platform : platforms)
        if (platform->type() == type) return platform.get();
    return {};
}

bool NSocialManager::IsPlatformSupport(NSocialPlatformType type) const {
    const auto platform = Get(type);
    return platform && platform->IsSupport();
}
