#include "sdk/NSocialManager.h"

#include "sdk/MivoSocialWrapper.h"

using NSocial::ActionResult;

static constexpr int facebook = MivoSocialWrapper::LoginPlatformType_MIVO_Facebook;

std::string NSocial::UserInfo::GetLimitedLengthName(int length) const {
    if (LengthUtf16(name) < length) return name;
    return ToUtf8(ToUtf16(name).substr(0, length - 3)) + "...";
}

// Facebook ------------------------------------------------------------------------------------------------------------

bool NSocialFB::IsSupport() const { return MivoSocialWrapper::IsSupportLogin(facebook); }
bool NSocialFB::IsLoggedIn() const { return IsSupport() && MivoSocialWrapper::IsLoggedIn(facebook); }
void NSocialFB::LogOut() { MivoSocialWrapper::LogOut(facebook); }
std::string NSocialFB::GetAuthToken() const { return MivoSocialWrapper::GetLoginData(facebook)["token"].Text(); }

void NSocialFB::LogIn(std::function<void(ActionResult)> callback) {
    MivoSocialWrapper::Login(facebook, [callback](bool isSuccess, const JsonNode&) {
        callback(isSuccess ? ActionResult::Success : ActionResult::Cancel);
    });
}

void NSocialFB::FetchUserInfo(std::function<void(ActionResult, const NSocial::UserInfo&)> callback) {
    if (!IsLoggedIn()) return callback(ActionResult::Fail, {});
    MivoSocialWrapper::GetUserInfo(facebook, [callback](bool isSuccess, const JsonNode& answer) {
        const JsonNode& data = answer["data"];
        if (const std::string& error = answer["error"].Text(); !error.empty()) LogWarning("[Social]: {0}", error);
        if (!isSuccess || !data || !answer["error"].Text().empty()) return callback(ActionResult::Fail, {});
        const JsonNode& picture = data["picture"];
        callback(ActionResult::Success, {.id = data["id"].Text(),
                                         .name = data["name"].Text(),
                                         .picture = picture.IsText() ? picture.Text() : picture["data"]["url"].Text()});
    });
}

// All of them --------------------------------------------------------------------------------------------------------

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

NSocialPlatformType NSocialManager::GetSoicalLoggedIn() const {
    for (const auto& platform : platforms)
        if (platform->IsLoggedIn()) return platform->type();
    return NSocialPlatformType::None;
}
