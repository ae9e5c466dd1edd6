/*
 * Carries a log-in from the first request to the finished state. TrySocialLogin finds the
 * platform, StartLogin sends the request, and the answer runs through OnAnswer and OnServerDataGot
 * to the comparison of the two saves. Once UserProfileChosen arrives, the log-in counts as
 * successful. Answers that would change the save during a level wait in `postponed` until the
 * player is home.
 */
#include "runtime/login/NLoginLogic.h"

#include "core/bus/Ask.h"
#include "core/bus/DebugSetValue.h"
#include "engine/device/Device.h"
#include "match3/levels/RecordEvents.h"
#include "network/NGameNetwork.h"
#include "resources/OtaEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/version/NMainVersionUpdateDialog.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NLoginLogic) {}

void NLoginLogic::registerEvents() {
    Listen<::StartLogin>([this](const auto&) {
        NAccountManager::Instance().BeforeLogin();
        // The device's id stands in until OnUserProfileChosen puts the servers' uid in its place.
        NGameRuntime::UserData()->SetUserId(Device::Id());
        TrySocialLogin();
    });
    Listen<LoginEnsureToken>([this](const auto& event) {
        Send(SocialRetriveLogin::Create([callback = event.callback](NSocialPlatformType platform) {
            NGameNetwork::Instance()->EnsureToken(platform, Device::Id(), callback);
        }));
    });
    Listen<GetLoginStatus>([this](const auto& event) { event.callback(_loginState); });
    Listen(&NLoginLogic::OnUserProfileChosen);
    Listen(&NLoginLogic::OnAnswer);
    Listen<GameToHome>([this](const auto&) {
        // The list is emptied before its entries run: one of them may start a log-in, which clears
        // `postponed`, or may put something new into it.
        for (const auto& goOn : std::exchange(postponed, {})) goOn();
    });
    Listen<FacebookVerifiedFailed>([this](const auto&) { LogInWithout(NSocialPlatformType::Facebook); });
    Listen<AppleVerifiedFailed>([this](const auto&) { LogInWithout(NSocialPlatformType::Apple); });
    Listen(&NLoginLogic::OnServerConfigUpdated);
    Listen(&NLoginLogic::OnSocialLoggedIn);
    Listen<AuditInfoReceived>([](const auto& event) {
        NGameRuntime::Instance()->SetAudit(event.enable);
        NGameRuntime::Instance()->SetAuditVersion(NGameConfig::NativeVersion);
    });
}

void NLoginLogic::SetState(LoginState state, const char* shown) {
    _loginState = state;
    Send(DebugSetValue::Create("login", shown));
}

// The log-in ---------------------------------------------------------------------------------------------------------

// A level goes on with the save with which it has begun.
bool NLoginLogic::IsInLevel() { return IsTrue<IsInGame>(); }

void NLoginLogic::TrySocialLogin() {
    Send(SocialRetriveLogin::Create(Bind(this, [this](NSocialPlatformType platform) { StartLogin(platform); })));
}

// Drops the refused account and logs in again with what is left. In a level only the new log-in
// waits; the sign-out happens at once.
void NLoginLogic::LogInWithout(NSocialPlatformType platform) {
    // There was no token: asked again, the servers would refuse him for ever.
    if (_platform == NSocialPlatformType::None) return OnAnswer(ServerUserDataGot::Create(platform, false));
    Send(SocialLogout::Create(platform));
    if (IsInLevel())
        postponed.push_back([this] { TrySocialLogin(); });
    else
        TrySocialLogin();
}

void NLoginLogic::StartLogin(NSocialPlatformType platform) {
    LogInfo("LoginProcedure >> Login: start login clientId: {0}, platform: {1}", Device::Id(), ToText(platform));
    SetState(LoginState::CONNECTING, "connecting");
    Send(DebugSetValue::Create("server", NGameConfig::MainServer()));
    // What waited belonged to an earlier log-in. Run later, it would mix an old answer with the
    // new one.
    postponed.clear();
    _platform = platform;
    NGameNetwork::Instance()->Login(platform, Device::Id());
    NGameNetwork::Instance()->RequestDyncTables(0, 0);
    // NAccountLogic hears this too and forgets a choice that was still open.
    Send<LoadLocalUserData>();
}

// Takes the answer of the servers, or a failure that LogInWithout makes up itself. If no save can
// be used, the game is told that the data will not come from the servers and that the default
// resource configuration applies.
void NLoginLogic::OnAnswer(const ServerUserDataGot& event) {
    // Only a success has to wait, since it brings a save. A failure is dealt with even in the
    // middle of a level.
    if (event.isSuccess && IsInLevel()) {
        postponed.push_back([this, event] { OnAnswer(event); });
        return;
    }
    if (OnServerDataGot(event)) return;
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    Send(UserDataStableFromServer::Create(false));
    Send<ResourceUseDefaultOtaConfig>();
}

bool NLoginLogic::OnServerDataGot(const ServerUserDataGot& event) {
    if (!event.isSuccess) {
        SetState(LoginState::NOT_LOGIN, "failed");
        return false;
    }
    LogInfo("LoginProcedure >> server data got, state = {0}", ToText(_loginState));
    auto& account = NAccountManager::Instance();
    if (!account.ParseServerFile(event.jsonFile)) {
        Send(DebugSetValue::Create("login", "invalid file"));
        // A file that cannot be read may come from a newer client. If version 120 has used it and
        // this one is 110, the player gets the dialog about his edition; with 110 or less in the
        // file he does not.
        int version = 0;  // of the newest client that has used it
        ParseNumber(event.jsonFile["data"]["_maxPlayerLoginVersion"].RawText(), version);
        if (version > NGameConfig::NativeVersion) NMainEditionErrorDialog::Open();
        return false;
    }
    // Read and cleared in one step, so that the flag counts for one usable answer and later
    // log-ins are compared in the ordinary way. An answer that fails above leaves it set.
    const bool isSwitching = std::exchange(_switchAccountWhenAlreadyBind, false);
    account.DiffLocalRemoteData(isSwitching);
    if (isSwitching) Send(SocialConfirmLogIn::Create(event.platform, true, "from_replacing"));
    return true;
}

// Takes over settings that the servers send. Anything but an object is ignored and leaves the
// earlier values in place.
void NLoginLogic::OnServerConfigUpdated(const ServerConfigUpdated& event) {
    const JsonNode& config = event.config;
    if (!config.IsObject()) return;
    NGameConfig::ShopUpdateUrl = config["googleplay_url"].Text();
    LogInfo("shop update url = {0}", NGameConfig::ShopUpdateUrl);
    // These two versions are only logged here, and only if they are numbers.
    for (const auto& [key, line] : {std::pair("min_version", "Force update version {0}"),
                                    std::pair("current_version", "Remaind update version {0}")})
        if (int version = 0; ParseNumber(config[key].RawText(), version)) LogInfo(line, version);
    const bool isRecording = config["track_m3_record"].Bool();
    LogInfo("Record m3 {0}", isRecording);
    Send(EraseRecordEnable::Create(isRecording));
    if (const JsonNode& map = config["version_compat_fix"]) Send(ReceiveServeVersionMap::Create(map.Text()));
}

// Completes the log-in once it is settled which save is used. The uid and the logged-in mark are
// set before the test group, because the callback already reads the user id and announces
// LoginFinished.
void NLoginLogic::OnUserProfileChosen(const UserProfileChosen&) {
    LogInfo("LoginProcedure >> OnUserProfileChosen");
    _loginState = LoginState::LOGIN_SUCCESS;
    NGameRuntime::UserData()->SetUserId(NGameNetwork::Instance()->uid);
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    TryToApplyAbTest([this] {
        Send(DebugSetValue::Create("login", "success"));
        Send(DebugSetValue::Create("user id", NGameRuntime::UserData()->GetUserId()));
        Send<LoginFinished>();
    });
    Send(UserDataStableFromServer::Create(true));
}

void NLoginLogic::TryToApplyAbTest(const std::function<void()>& callback) {
    const auto& account = NAccountManager::Instance();
    const int group = account.LastTimeLoginABTestGroupId;
    // Without an override, or with a negative group, the callback runs at once, so LoginFinished
    // goes out before the caller sends UserDataStableFromServer.
    if (!account.LastTimeLoginABTestOverride || group < 0) return callback();
    // The save gets the group first, then the runtime switches to it and calls back.
    NGameRuntime::UserData()->SetAbTestGroup(group);
    NGameRuntime::Instance()->SetCurrentABTestGroup(group, callback);
}
