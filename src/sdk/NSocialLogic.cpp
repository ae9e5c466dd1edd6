/*
 * Keeps the profiles of the player's social accounts and takes them through log-in, confirmation
 * and log-out. Restoring an account at the start and logging in by hand both run through
 * StartLogin and FetchUserInfo; a restored profile is applied at once, while one from a log-in by
 * hand waits in socialInfosToConfirm for SocialConfirmLogIn. A flag in the settings marks a log-in
 * by hand as unsettled from before its request, so that the next start can log out an account
 * whose outcome was never reached. Friend loading hangs on the same path: a Facebook log-in or
 * restore starts it, and a Facebook log-out stops it.
 */
#include "sdk/NSocialLogic.h"

#include "ads/NAdLogic.h"
#include "core/time/BehaviourExt.h"
#include "engine/device/Settings.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/AccountDialogs.h"
#include "sdk/MivoSocialWrapper.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"

DESCRIBE(NSocialLogic) {}

using NSocial::ActionResult;

// If the platform's text is "Facebook", its id is kept under "Facebook.social.id". These keys
// outlive the run, so a change to the text or the suffixes loses the profiles already stored.
static std::string KeyOf(NSocialPlatformType platform, const char* what) {
    return ToText(platform) + ".social." + what;
}

void NSocialLogic::registerEvents() {
    // The stored profiles are read before anything else, since the properties below and IsOldUser
    // answer from them. The platform's number is the index, so it must stay below the size of the
    // array.
    for (const Platform platform : {Platform::Facebook, Platform::Apple})
        socialInfos[static_cast<int>(platform)] = {.id = Settings::GetText(KeyOf(platform, "id")),
                                                   .name = Settings::GetText(KeyOf(platform, "name")),
                                                   .picture = Settings::GetText(KeyOf(platform, "pic"))};
    // The pointer is there only to let the compiler deduce Network; it is null and never followed.
    // The properties differ by type, so a platform known at run time could not select them.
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
        // The callback is copied into the delayed call, because the event may be gone when the
        // delay is over.
        BehaviourExt::Delay(*this, 0.1f, [this, callback = event.callback] {
            // The friends are started before the callback runs, and only for Facebook. The
            // callback gets None if nothing was restored.
            TryRetriveAnySocial([this, callback](Platform platform) {
                if (platform == Platform::Facebook) SetSocialState(SocialGameState::START, 0);
                callback(platform);
            });
        });
    });
    Listen(&NSocialLogic::OnManualLogin);
    Listen(&NSocialLogic::OnConfirmLogIn);
    Listen(&NSocialLogic::OnTryPopDialog);
    ListenForFriends();
    MivoSocialWrapper::Init();

    // The last run ended before it was settled whether he uses that account here.
    for (const Platform platform : {Platform::Facebook, Platform::Apple})
        if (IsUnsettled(platform)) OnLogout(SocialLogout::Create(platform));
}

// Profiles -----------------------------------------------------------------------------------------------------------

void NSocialLogic::SetInfo(Platform platform, const NSocial::UserInfo& info) {
    // Memory and settings change first and the notice comes last, so whoever reads the property on
    // being told gets the new profile. An empty info wipes the stored one, after which IsOldUser
    // is false.
    socialInfos.at(static_cast<int>(platform)) = info;
    Settings::Set(KeyOf(platform, "id"), info.id);
    Settings::Set(KeyOf(platform, "name"), info.name);
    Settings::Set(KeyOf(platform, "pic"), info.picture);
    if (platform == Platform::Facebook) NotifyProperty<SocialProps::UserInfo<NSocialFB>>();
    if (platform == Platform::Apple) NotifyProperty<SocialProps::UserInfo<NSocialApple>>();
}

void NSocialLogic::ApplyUserInfo(Platform platform) {
    // The waiting profile is copied as it stands. If it was emptied before, this erases the stored
    // one, which StartLogin relies on when restoring fails.
    SetInfo(platform, socialInfosToConfirm.at(static_cast<int>(platform)));
}

void NSocialLogic::NotifyLogin(Platform platform) {
    if (platform == Platform::Facebook) NotifyProperty<SocialProps::IsLoggedIn<NSocialFB>>();
    if (platform == Platform::Apple) NotifyProperty<SocialProps::IsLoggedIn<NSocialApple>>();
}

// Logging in ---------------------------------------------------------------------------------------------------------

void NSocialLogic::StartLogin(Platform platform, bool manually, Done callback) {
    NMainWaitingDialog::ShowWaiting();
    // Set for whichever platform is logged in to, and cleared with the same value in end, so each
    // way out of the log-in has to pass through end.
    NAdLogic::ms_PauseReason = NAdLogic::LEAVING_APPLICATION_REASON::PAUSE_FOR_FBLOGIN;
    // The timer and the answer hold copies of this closure, so the flag is shared through a
    // pointer; a plain bool would be copied with each. Whichever comes first hides the waiting
    // dialog and calls back, and the other does nothing.
    const auto end = [callback, hasEnded = std::make_shared<bool>(false)](bool ok) {
        if (std::exchange(*hasEnded, true)) return;
        NMainWaitingDialog::HideWaiting();
        NAdLogic::ClearLeavingApplicationReason(NAdLogic::LEAVING_APPLICATION_REASON::PAUSE_FOR_FBLOGIN);
        callback(ok);
    };
    // The start of the game waits for this one. An answer that comes later holds from the next start on.
    constexpr float patience = 15;
    // A log-in by hand gets no such limit, since the player may need long to type a password.
    if (!manually) BehaviourExt::Delay(*this, patience, [end] { end(false); });
    NSocialManager::Instance().Get(platform)->LogIn(Bind(this, [=, this](ActionResult result) {
        if (result == ActionResult::Success) {
            // Success does not end the log-in yet: end is handed on, so the waiting dialog stays
            // until the profile has been answered too.
            FetchUserInfo(platform, manually, end);
            return NotifyLogin(platform);
        }
        socialInfosToConfirm.at(static_cast<int>(platform)) = {};
        // A failed restore wipes the stored profile as well, even if its answer comes after the
        // time limit. IsOldUser is then false, and the next start does not try this log-in again.
        if (!manually) ApplyUserInfo(platform);
        end(false);
    }));
}

void NSocialLogic::FetchUserInfo(Platform platform, bool manually, Done callback) {
    const auto onAnswer = [=, this](ActionResult result, const NSocial::UserInfo& info) {
        // Whoever was logged out meanwhile would be logged in again.
        const bool ok = result == ActionResult::Success && NSocialManager::Instance().Get(platform)->IsLoggedIn();
        if (ok) {
            socialInfosToConfirm.at(static_cast<int>(platform)) = info;
            // Restored accounts have been agreed to before, so their profile counts at once. After
            // a log-in by hand it stays in socialInfosToConfirm.
            if (!manually) ApplyUserInfo(platform);
        }
        // TryRetriveAnySocial passes an empty callback when it only wants the profile refreshed.
        if (callback) callback(ok);
    };
    NSocialManager::Instance().Get(platform)->FetchUserInfo(Bind(this, onAnswer));
}

// It may hold another game, which a log-in would mix with the one on this device.
bool NSocialLogic::IsUnsettled(Platform platform) { return Settings::GetInt(KeyOf(platform, "unsettled")) != 0; }

void NSocialLogic::SetUnsettled(Platform platform, bool is) {
    // Unchanged values return early, which spares a write to the device. A changed one is flushed
    // at once, because it must still be there if the run ends abruptly.
    if (is == IsUnsettled(platform)) return;
    Settings::Set(KeyOf(platform, "unsettled"), is ? 1 : 0);
    Settings::Flush();
}

// Facebook is the only one that is restored.
void NSocialLogic::TryRetriveAnySocial(std::function<void(Platform)> callback) {
    constexpr Platform platform = Platform::Facebook;
    const auto& manager = NSocialManager::Instance();
    // An unsettled account counts as none, so it is not restored before the question is decided.
    if (!manager.IsPlatformSupport(platform) || IsUnsettled(platform)) return callback(Platform::None);
    // The network still has its session, so the caller need not wait: the profile is refreshed in
    // the background and the platform reported right away.
    if (manager.Get(platform)->IsLoggedIn()) {
        FetchUserInfo(platform, false, {});
        return callback(platform);
    }
    DEBUG_INFO("social_" + ToText(platform), IsOldUser(platform) ? "old user. relogin!" : "not a social user");
    // Without a stored id nobody has used an account here, and no log-in should pop up at the
    // start unasked.
    if (!IsOldUser(platform)) return callback(Platform::None);
    StartLogin(platform, false, [callback](bool ok) { callback(ok ? platform : Platform::None); });
}

void NSocialLogic::OnManualLogin(const SocialManualLogin& event) {
    if (IsBindingSocial()) return;
    LoginState state{};
    // The lambda writes to a local by reference, so GetLoginStatus has to be answered during Send.
    // Without an answer the state keeps its zero value.
    Send(GetLoginStatus::Create([&](LoginState is) { state = is; }));
    if (state != LoginState::LOGIN_SUCCESS) return GameUtils::Prompt("TID_CODE_FB_NET_ERROR");
    loginning = event.platform;
    // Stored before the request goes out: if the run ends in the middle of the log-in,
    // registerEvents finds the flag at the next start and logs the account out.
    SetUnsettled(event.platform, true);
    StartLogin(event.platform, true, [this, platform = event.platform, from = event.fromWhere](bool ok) {
        const std::string& id = socialInfosToConfirm.at(static_cast<int>(platform)).id;
        // Remembered only for a log-in that worked; OfferReward later passes it to the reward
        // dialog.
        if (ok) fromWhere = from;
        if (ok) {
            // The flag stays set after this. SocialConfirmLogIn or a log-out clears it.
            Send(SocialLoggedIn{.platform = platform, .platformToken = id, .slot = ToText(from), .fbId = id});
            // The friends of the former account go before the new ones are asked for, so they are
            // not shown in the meantime.
            ForgetFriends();
            SetSocialState(SocialGameState::START, 0);
        } else if (NSocialManager::Instance().Get(platform)->IsLoggedIn()) {
            Send(SocialLogout::Create(platform));  // nobody knows who he is: the next start would not ask, either
        } else {
            SetUnsettled(platform, false);
        }
        // Cleared last, so IsBindingSocial still holds during the sends above and another log-in
        // cannot start from within them.
        loginning = Platform::None;
    });
}

void NSocialLogic::OnConfirmLogIn(const SocialConfirmLogIn& event) {
    if (event.confirmUse) {
        SetUnsettled(event.platform, false);
        // The profile has to be applied here, as the manual path left it waiting.
        ApplyUserInfo(event.platform);
        OfferReward(event.platform);
        return;
    }
    NSocialManager::Instance().Get(event.platform)->LogOut();
    socialInfosToConfirm.at(static_cast<int>(event.platform)) = {};
}

void NSocialLogic::OnLogout(const SocialLogout& event) {
    // The network is logged out before NotifyLogin, because the IsLoggedIn property asks the
    // network itself when it is read.
    NSocialManager::Instance().Get(event.platform)->LogOut();
    SetUnsettled(event.platform, false);
    // INIT raises friendsAsked, so answers still on their way are dropped, and -1 stops the
    // countdown.
    if (event.platform == Platform::Facebook) SetSocialState(SocialGameState::INIT, -1);
    SetInfo(event.platform, {});
    NotifyLogin(event.platform);
}

void NSocialLogic::OnLogoutOthers(const SocialLogoutOthers& event) {
    // The platform named in the event is the one that stays, so it is settled here; the others go
    // through SocialLogout, which other listeners can hear too.
    SetUnsettled(event.platform, false);
    for (const Platform platform : {Platform::Facebook, Platform::Apple})
        if (platform != event.platform && NSocialManager::Instance().Get(platform)->IsLoggedIn())
            Send(SocialLogout::Create(platform));
}

// What players get for it --------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NSocialLogic::OfferReward(Platform platform) const {
    if (NGameRuntime::UserData()->IsSocialRewardCollected()) return {};
    const auto dialog =
        NUIManager::Instance()->PushDialogIfNotExist("Main_Get_Reward_Dialog").As<NFacebookRewardDialog>();
    if (dialog) dialog->Init(platform, fromWhere);
    return dialog;
}

// Once on a device.
static Ref<NGameDialogBase> InviteToLogIn() {
    constexpr const char* wasInvited = "HAS_POPUP_FB_GUIDE";
    const NUserData& user = *NGameRuntime::UserData();
    const auto network = NSocialManager::Instance().Get(NSocialPlatformType::Facebook);
    const bool isNews = network->IsSupport() && !network->IsLoggedIn() && !user.HasBoundFb();
    // With FbLoginGuide at 10, level 9 is not invited and level 10 is. A player turned away here
    // is not marked as invited, so the question comes up again later.
    if (!isNews || Settings::GetInt(wasInvited) > 0 || user.GetLevel() < NGameRuntime::GameConfig()->FbLoginGuide)
        return {};
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_FB_Guide_Dialog").As<NFacebookGuideDialog>();
    if (dialog) dialog->SetDesc("TID_UI_FB_GUIDE_DESC");
    Settings::Set(wasInvited, 1);
    return dialog;
}

void NSocialLogic::OnTryPopDialog(const TryPopDialog& event) {
    const Platform platform = NSocialManager::Instance().GetSoicalLoggedIn();
    // InviteToLogIn may return an empty Ref, which is passed on to trigger as it is.
    if (event.eventType == PopEvent::fb_guide) event.trigger(InviteToLogIn());
    if (event.eventType == PopEvent::fb_bind_reward && platform != Platform::None) event.trigger(OfferReward(platform));
}
