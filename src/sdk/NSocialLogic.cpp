#include "sdk/NSocialLogic.h"

#include "core/time/BehaviourExt.h"
#include "engine/device/Settings.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"

DESCRIBE(NSocialLogic) {}

using NSocial::ActionResult;

static std::string KeyOf(NSocialPlatformType platform, const char* what) {
    return ToText(platform) + ".social." + what;
}

void NSocialLogic::registerEvents() {
    for (const Platform platform : {Platform::Facebook, Platform::Apple})
        socialInfos[static_cast<int>(platform)] = {.id = Settings::GetText(KeyOf(platform, "id")),
                                                   .name = Settings::GetText(KeyOf(platform, "name")),
                                                   .picture = Settings::GetText(KeyOf(platform, "pic"))};
    const auto define = [this]<class Network>(Network*, Platform platform) {
        DefineProperty<SocialProps::UserInfo<Network>>([this, platform] {
            const auto& info = Info(platform);
            return SocialProps::UserInfo<Network>::Create(info.id, info.name, info.picture);
        });
        DefineProperty<SocialProps::IsLoggedIn<Network>>([platform] {
            return SocialProps::IsLoggedIn<Network>::Create(NSocialManager::Instance().Get(platform)->IsLoggedIn());
        });
    };
    define(static_cast<NSocialFB*>(nullptr), Platform::Facebook);
    define(static_cast<NSocialApple*>(nullptr), Platform::Apple);
    DefineProperty<SocialProps::HasSocialConnectRewarded>([] {
        return SocialProps::HasSocialConnectRewarded::Create(!NGameRuntime::UserData()->IsSocialRewardCollected());
    });

    Listen(&NSocialLogic::OnLogout);
    Listen(&NSocialLogic::OnLogoutOthers);
    Listen<SocialRetriveLogin>([this](const auto& event) {
        BehaviourExt::Delay(*this, 0.1f, [this, callback = event.callback] { TryRetriveAnySocial(callback); });
    });
    Listen(&NSocialLogic::OnManualLogin);
    Listen(&NSocialLogic::OnConfirmLogIn);
}

// Profiles -----------------------------------------------------------------------------------------------------------

void NSocialLogic::SetInfo(Platform platform, const NSocial::UserInfo& info) {
    socialInfos.at(static_cast<int>(platform)) = info;
    Settings::Set(KeyOf(platform, "id"), info.id);
    Settings::Set(KeyOf(platform, "name"), info.GetLimitedLengthName(15));
    Settings::Set(KeyOf(platform, "pic"), info.picture);
    if (platform == Platform::Facebook) NotifyProperty<SocialProps::UserInfo<NSocialFB>>();
    if (platform == Platform::Apple) NotifyProperty<SocialProps::UserInfo<NSocialApple>>();
}

void NSocialLogic::ApplyUserInfo(Platform platform) {
    SetInfo(platform, socialInfosToConfirm.at(static_cast<int>(platform)));
}

void NSocialLogic::NotifyLogin(Platform platform) {
    if (platform == Platform::Facebook) NotifyProperty<SocialProps::IsLoggedIn<NSocialFB>>();
    if (platform == Platform::Apple) NotifyProperty<SocialProps::IsLoggedIn<NSocialApple>>();
}

// Logging in ---------------------------------------------------------------------------------------------------------

void NSocialLogic::StartLogin(Platform platform, bool manually, Done callback) {
    NMainWaitingDialog::ShowWaiting();
    const auto end = [callback](bool ok) {
        NMainWaitingDialog::HideWaiting();
        callback(ok);
    };
    NSocialManager::Instance().Get(platform)->LogIn(Bind(this, [=, this](ActionResult result) {
        if (result == ActionResult::Success) {
            FetchUserInfo(platform, manually, end);
            return NotifyLogin(platform);
        }
        socialInfosToConfirm.at(static_cast<int>(platform)) = {};
        if (!manually) ApplyUserInfo(platform);
        end(false);
    }));
}

void NSocialLogic::FetchUserInfo(Platform platform, bool manually, Done callback) {
    const auto onAnswer = [=, this](ActionResult result, const NSocial::UserInfo& info) {
        if (result == ActionResult::Success) {
            socialInfosToConfirm.at(static_cast<int>(platform)) = info;
            if (!manually) ApplyUserInfo(platform);
        }
        if (callback) callback(result == ActionResult::Success);
    };
    NSocialManager::Instance().Get(platform)->FetchUserInfo(Bind(this, onAnswer));
}

// Facebook is the only one that is restored.
void NSocialLogic::TryRetriveAnySocial(std::function<void(Platform)> callback) {
    constexpr Platform platform = Platform::Facebook;
    const auto& manager = NSocialManager::Instance();
    if (!manager.IsPlatformSupport(platform)) return callback(Platform::None);
    if (manager.Get(platform)->IsLoggedIn()) {
        FetchUserInfo(platform, false, {});
        return callback(platform);
    }
    if (!IsOldUser(platform)) return callback(Platform::None);
    StartLogin(platform, false, [callback](bool ok) { callback(ok ? platform : Platform::None); });
}

void NSocialLogic::OnManualLogin(const SocialManualLogin& event) {
    if (IsBindingSocial()) return;
    LoginState state{};
    Send(GetLoginStatus::Create([&](LoginState is) { state = is; }));
    if (state != LoginState::LOGIN_SUCCESS) return GameUtils::Prompt("TID_CODE_FB_NET_ERROR");
    loginning = event.platform;
    StartLogin(event.platform, true, [this, platform = event.platform, from = event.fromWhere](bool ok) {
        const std::string& id = socialInfosToConfirm.at(static_cast<int>(platform)).id;
        if (ok) Send(SocialLoggedIn{.platform = platform, .platformToken = id, .slot = ToText(from), .fbId = id});
        loginning = Platform::None;
    });
}

void NSocialLogic::OnConfirmLogIn(const SocialConfirmLogIn& event) {
    if (event.confirmUse) return ApplyUserInfo(event.platform);
    NSocialManager::Instance().Get(event.platform)->LogOut();
    socialInfosToConfirm.at(static_cast<int>(event.platform)) = {};
}

void NSocialLogic::OnLogout(const SocialLogout& event) {
    NSocialManager::Instance().Get(event.platform)->LogOut();
    SetInfo(event.platform, {});
    NotifyLogin(event.platform);
}

void NSocialLogic::OnLogoutOthers(const SocialLogoutOthers& event) {
    for (const Platform platform : {Platform::Facebook, Platform::Apple})
        if (platform != event.platform && NSocialManager::Instance().Get(platform)->IsLoggedIn())
            Send(SocialLogout::Create(platform));
}
