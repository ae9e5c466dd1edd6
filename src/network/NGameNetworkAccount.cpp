// The log-in, the player's account and his save at the servers.
#include <cmath>

#include "analytics/NBiDef.h"
#include "core/bus/Ask.h"
#include "core/bus/DebugSetValue.h"
#include "core/records/JsonObject.h"
#include "core/text/GivenNames.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "events/framework/CalenderEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "match3/levels/LevelEvents.h"
#include "network/NGameNetwork.h"
#include "network/ServerErrCode.h"
#include "resources/OtaEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "runtime/VersionUpdate.h"
#include "sdk/MivoTrackingWrapper.h"
#include "sdk/NSocialManager.h"
#include "ui/SoundEvents.h"
#include "userdata/UserDataEvents.h"

// --- Who the player is ----------------------------------------------------------------------------------------------

CredentialType NGameNetwork::GetSocialPlatformCredentialType(NSocialPlatformType platform) {
    // None and every platform but Facebook and Apple end up as Device, so a log-in without a
    // social account identifies the player by the device alone.
    if (platform == NSocialPlatformType::Facebook) return CredentialType::Facebook;
    return platform == NSocialPlatformType::Apple ? CredentialType::AppleSignIn : CredentialType::Device;
}

// Builds the proof of identity for the log-in, the token request and the binding of a social
// account. The platform comes in by value and may be changed below; the callers keep their own, so
// ServerUserDataGot still names the platform that was asked for, even when the credential has
// become one of the device.
JsonNode NGameNetwork::CreateCredential(NSocialPlatformType platform) {
    std::string token;
    if (platform != NSocialPlatformType::None) {
        const auto& social = NSocialManager::Instance();
        // An unsupported platform is not asked for a token. It leaves the token empty and so takes
        // the same way back to the device as a supported one that has no token yet.
        if (social.IsPlatformSupport(platform)) token = social.Get(platform)->GetAuthToken();
        if (token.empty()) {
            LogInfo("platform {0} token string: {1}", ToText(platform), token);
            // From here on the player counts as one without a social account: the type becomes
            // Device and both token fields stay empty. Without this step the servers would get the
            // type Facebook or AppleSignIn with no token to verify.
            platform = NSocialPlatformType::None;
        }
    }
    const JsonNode device = JsonObject({
        {"userId", ""},
        {"idfa", ""},
        {"gpsAdid", MivoTrackingWrapper::GetGpsAdid()},
        {"androidId", GetAndroidId()},
        {"adjustId", MivoTrackingWrapper::GetAdjustId()},
    });

    // At most one of the two social tokens is filled, chosen by the platform as it stands after
    // the fallback. For Apple with a token, type is AppleSignIn, apple_identity_token holds the
    // token and facebook_token is empty.
    return JsonObject({
        {"device_id", NGameRuntime::UserData()->GetClientId()},
        {"transferBundle", device},
        {"type", ToText(GetSocialPlatformCredentialType(platform))},
        {"facebook_token", platform == NSocialPlatformType::Facebook ? token : ""},
        {"apple_identity_token", platform == NSocialPlatformType::Apple ? token : ""},
        {"firebase_id_token", ""},
        {"wx_code", ""},
    });
}

// The part that both requests to the log-in path share. TryLogin adds the id of the save and the
// audit data to it, while EnsureToken sends it as it is because it wants nothing but a token.
static JsonNode LoginBody(JsonNode credential) {
    return JsonObject({{"projectId", NGameConfig::GameNameForIAP}, {"credential", credential}});
}

// --- The log-in -----------------------------------------------------------------------------------------------------

static constexpr const char* loginPath = "/v2/login/login";

// Repeats start at 0 here and are counted up only by OnLoginAnswered, so each call from outside
// gets the full number of attempts.
void NGameNetwork::Login(NSocialPlatformType platform, const std::string& deviceId) { TryLogin(platform, deviceId, 0); }

// Makes one attempt, the first or a repeated one. The answer goes to OnLoginAnswered, which ends
// in Enter, in a failure or in a later call of this method with repeats + 1.
void NGameNetwork::TryLogin(NSocialPlatformType platform, const std::string& deviceId, int repeats) {
    // Every attempt gets a new number. A delayed repeat and the answer to EnsureToken compare the
    // number they remember with this one, and give way when another log-in has begun since.
    ++logins;
    // The record may hold another account's save already, which the present session must not save.
    _loginState = LoginState::None;
    _beginLoginTime = Clock::UpTimeMs();
    _retryTimes = 0;

    JsonNode audit = JsonObject({
        {"enable", true},
        {"channel", ToLower(NChannelInfo::GetChannelName())},
        {"version", NumberText(NGameConfig::NativeVersion)},
    });
    JsonNode body = LoginBody(CreateCredential(platform));
    // The same id under which Save and BackupUserData write.
    body.Add("file_data_id", DataID);
    body.Add("audit", std::move(audit));
    LogInfo("LoginProcedure >> Login");
    // The lambda holds copies of platform, deviceId and repeats. The answer comes after this
    // method has returned, when a reference to the caller's deviceId could be dangling.
    PostMainServer(loginPath, body.Print(), [=, this](bool ok, const std::string& reply) {
        OnLoginAnswered(platform, deviceId, repeats, ok, reply);
    });
}

// Fail is not the same as None: only in Fail does EnsureToken ask the servers for a token. The
// event goes out with false and without a save, so that whoever waits for the save learns that
// none is coming.
void NGameNetwork::FailLogin(NSocialPlatformType platform) {
    _loginState = LoginState::Fail;
    Send(ServerUserDataGot::Create(platform, false));
}

// The time is taken only if it can be read as a number above 0. With a missing, zero or negative
// value the time stays as it was and the log-in goes on.
static void SyncServerTime(const JsonNode& reply) {
    int seconds = 0;
    const std::string& text = reply["server_time"].RawText();
    if (ParseNumber(text, seconds) && seconds > 0)
        NTimeUtils::SyncServerTime(seconds);
    else
        LogError("server time format error {0}", text);
}

// Sorts the answer in three steps: was there one, can it be read as an object, and what does its
// code say. The test group and the server time are taken before the code is looked at, so a
// refused log-in updates them too.
void NGameNetwork::OnLoginAnswered(NSocialPlatformType platform, const std::string& deviceId, int repeats, bool ok,
                                   const std::string& text) {
    LogInfo("LoginProcedure >> Login rsp: {0}", ok);
    NBiDef::lastLoginTimeStamp = NTimeUtils::TotalSeconds(NTimeUtils::GetLocalNow());
    // An empty answer counts as a failure even when the request itself went well.
    if (!ok || text.empty()) return FailLogin(platform);

    std::string error;
    JsonNode reply = JsonNode::Parse(text, &error);
    if (!reply.IsObject()) {
        LogError("the answer to the log-in cannot be read: {0}", error);
        return FailLogin(platform);
    }
    auto& account = NAccountManager::Instance();
    account.LastTimeLoginABTestGroupId = static_cast<int>(reply["abtest_group_id"].Integer(-1));
    account.LastTimeLoginABTestOverride = reply["is_override_abtest_group"].Bool();
    SyncServerTime(reply);

    switch (ParseErrCode(reply["err_code"].RawText())) {
        case ServerErrCode::OK:
            return Enter(platform, std::move(reply));
        // The two failed verifications send their own event instead of going through FailLogin. No
        // ServerUserDataGot follows and the state stays at the None that TryLogin set, so
        // EnsureToken answers false at once until there is a new log-in.
        case ServerErrCode::FacebookVerifyFailed:
            return Send<FacebookVerifiedFailed>();
        case ServerErrCode::AppleSignInVerifyFailed:
            return Send<AppleVerifiedFailed>();
        case ServerErrCode::UnknownProject: {  // the servers are only starting: once more after 0.1 s, 0.4 s, 1.6 s ...
            // Repeats 0 to 4 each wait once more, the last two for 6.4 s and 25.6 s, which makes
            // about 34 s of waiting in all. The sixth attempt arrives with repeats at 5 and fails
            // for good.
            if (repeats == 5) return FailLogin(platform);
            // The state is set without FailLogin, because ServerUserDataGot would report the end
            // of a log-in that is still going on. During the wait EnsureToken can already ask for
            // a token; the next attempt sets the state back to None.
            _loginState = LoginState::Fail;
            const float wait = 0.1f * std::pow(4.0f, static_cast<float>(repeats));
            // The number is copied when the wait begins. If it was 3 and the player starts another
            // log-in meanwhile, logins is 4 when the wait ends and the old repeat is dropped, so
            // that it does not run beside the new one.
            BehaviourExt::Delay(*this, wait, [=, this, login = logins] {
                if (login == logins) TryLogin(platform, deviceId, repeats + 1);
            });
            return;
        }
        default:
            return FailLogin(platform);
    }
}

// Takes over what the servers know of the account. The uid is always replaced; the other fields
// change only if the answer has them, so a short answer does not wipe what is known already.
static void ReadAccount(const JsonNode& json, Account& account) {
    account.uid = json["id"].RawText();
    // The list is replaced as a whole, not added to, or devices would pile up with each log-in. An
    // empty array clears it, whereas an answer without an array leaves it alone.
    if (const JsonNode& devices = json["devices"]; devices.IsArray()) {
        account.devices.clear();
        for (const JsonNode& device : devices) {
            account.devices.push_back(device.RawText());
            LogInfo("HTTP >> rsp, device: {0}", device.RawText());
        }
    }
    const auto read = [&json](const char* key, std::string& field) {
        if (const JsonNode& value = json[key]) field = value.Text();
    };
    read(NGameConfig::kFacebookId, account.facebookId);
    read(NGameConfig::kFirebaseId, account.firebaseId);
    read(NGameConfig::kWxOpenId, account.wxOpenId);
    read(NGameConfig::kWxSessionKey, account.wxSessionKey);
    read(NGameConfig::kWxUnionId, account.wxUnionId);
}

// Takes the answer by value so that the save can be moved out of it. State, account and uid are
// set before the first event is sent, and the session token before the configuration and the save
// go out.
void NGameNetwork::Enter(NSocialPlatformType platform, JsonNode reply) {
    const JsonNode& account = reply["account"];
    // The code OK is not enough: without an account there is no uid to play under, so the state
    // must not become Ok and Save stays shut.
    if (!account.IsObject()) return FailLogin(platform);
    _loginState = LoginState::Ok;
    ReadAccount(account, NGameRuntime::UserData()->account);
    uid = account["id"].RawText();
    LogInfo("LoginProcedure >> rsp, uid: {0}", uid);
    Send(AuditInfoReceived::Create(reply["auto_audit_flag"].Bool()));
    sessionToken = reply["session_token"].Text();
    if (const JsonNode& config = reply["config_vals"]) Send(ServerConfigUpdated::Create(config));
    // The save may be large, so it is looked up by pointer and moved, not copied. If there is no
    // file, the event still reports success and carries an empty node. Nothing below may read the
    // file entry again.
    JsonNode* file = reply.Find("file");
    Send(ServerUserDataGot::Create(platform, true, file ? std::move(*file) : JsonNode()));

    const JsonNode& config = reply["game_config"];
    // The game's configuration is optional. Without it the log-in is complete all the same, and
    // only the versions, the levels and the privileges are left as they are.
    if (!config) return;
    for (const char* key :
         {"ota_version_ios", "min_native_version_ios", "ota_version_android", "min_native_version_android"})
        LogInfo("LoginProcedure >> {0}: {1}", key, config[key].RawText());
    Send(ResourceOtaConfigGot::Create(config));
    Send(LevelInfosGot::Create(config));
    NPrivilegeManager::LoadServerConfig(config["privilege_account"].RawText());
}

// Gets a session token after a failed log-in without loading the save. In None it answers false,
// in Ok and HasToken true, both before it returns; only Fail leads to a request.
void NGameNetwork::EnsureToken(NSocialPlatformType platform, const std::string&, std::function<void(bool)> callback) {
    if (_loginState != LoginState::Fail) return callback(_loginState != LoginState::None);
    LogInfo("LoginProcedure >> Login for Token");
    const auto onAnswer = [this, callback, login = logins](bool ok, const std::string& text) {
        const JsonNode reply = ok ? JsonNode::Parse(text) : JsonNode();
        if (reply) SyncServerTime(reply);
        // A log-in that began in the meantime has set its own state, and writing HasToken would
        // overwrite it. The token is then dropped and the caller gets false, even if the servers
        // said OK.
        if (login != logins || ParseErrCode(reply["err_code"].RawText()) != ServerErrCode::OK) return callback(false);
        sessionToken = reply["session_token"].Text();
        // HasToken is less than Ok: requests can carry the token, but Save still refuses, as this
        // answer brought no save to go on from.
        _loginState = LoginState::HasToken;
        callback(true);
    };
    Ask(loginPath, LoginBody(CreateCredential(platform)), Bind(this, onAnswer));
}

// --- The account ----------------------------------------------------------------------------------------------------

void NGameNetwork::BindSocialUser(const std::string& dataId, NSocialPlatformType platform, Callback callback) {
    const JsonNode body = JsonObject({{"file_data_id", dataId}, {"credential", CreateCredential(platform)}});
    LogInfo("LoginProcedure >> BindSocialUser, dataId: {0}", dataId);
    // The answer is handed on unread. A caller who needs to know what the servers decided must
    // look into its err_code himself.
    Ask("/v2/account/bind_credential", body, [callback](bool ok, const std::string& reply) {
        LogInfo("LoginProcedure >> BindSocialUser rsp: {0}", ok);
        if (callback) callback(ok, reply);
    });
}

void NGameNetwork::RequestVersionUpdate(OnResult<VersionUpdateContent> callback) {
    Ask("/v2/account/check_version_update", VersionUpdateRequest::WriteJson(),
        [callback](bool ok, const std::string& text) {
            const JsonNode reply = ok ? JsonNode::Parse(text) : JsonNode();
            VersionUpdateContent content;
            // Both must hold: a code in the answer and a content that can be read. Otherwise the
            // callback gets false, and if the code is missing the content is still as it was
            // constructed.
            const bool isRead = reply.Has("err_code") && content.ReadJson(reply);
            callback(isRead, content);
        });
}

// --- The save -------------------------------------------------------------------------------------------------------

// The save is the largest thing that is sent: it is printed where it stands, not copied before.
static std::string FileText(const char* dataId, const JsonNode& data, const JsonNode& versionMap) {
    // The braces are put together by hand, giving {"data_id":"...","data":...,"ver_map":...}. The
    // id goes between its quotes as it is, so it must hold no quotes or backslashes; the two nodes
    // print themselves.
    return std::string(R"({"data_id":")") + dataId + R"(","data":)" + data.Print() + R"(,"ver_map":)" +
           versionMap.Print() + "}";
}

// Needs a full log-in. After EnsureToken alone the state is HasToken, and the callback gets false
// at once without a request.
void NGameNetwork::Save(const JsonNode& data, const JsonNode& versionMap, Callback callback) {
    if (_loginState != LoginState::Ok) return callback(false, "bad login state");
    // Numbers the save before it is sent. If save 8 leaves before the answer to save 7 is there,
    // that answer finds saves at 8: its callback still runs, but a conflict in it is ignored.
    const auto onAnswer = [this, callback, save = ++saves](bool ok, const std::string& reply) {
        callback(ok, reply);
        LogInfo("save err:{0}, msg:{1}", ok, reply);
        if (save != saves) return;  // a newer one may have overtaken it, which is no other device
        // A conflict comes as a code within a successful answer, so the text is parsed only when
        // ok is true.
        if (ok && ParseErrCode(JsonNode::Parse(reply)["err_code"].RawText()) == ServerErrCode::SaveVerionConflict)
            OnSaveConflict();
    };
    // The body is finished text, so it goes to MakeHTTPRequest directly and not through Ask, which
    // takes a node. The servers expect a list of files, here with one entry.
    MakeHTTPRequest(NGameConfig::MainServer() + "/v2/file/save_file",
                    R"({"files":[)" + FileText(DataID, data, versionMap) + "]}", true, Bind(this, onAnswer));
}

// The player has gone on with his save on another device.
void NGameNetwork::OnSaveConflict() {
    LogInfo("LoginProcedure >> Save Response, need process conflict");
    // Several saves in a row can each report the conflict. While the first is being handled, the
    // later ones must not open the question again.
    if (IsTrue<IsProcessingConflict>())
        return LogInfo("LoginProcedure >> Save Response, is processing conflict, ignore action");
    // A running level is closed first, so that the player decides about his save from home and not
    // in the middle of a game. GameMayEnd has to go before the cancelling, or a win would be lost.
    if (IsTrue<IsInGame>()) {
        Send<GameMayEnd>();  // a won level still counts
        Send(EraseEndGame::Create(NEraseEndReason::CANCEL));
        Send(PauseMusic::Create(false, WhereSwitchMusic::game));
        Send(GameToHome::Create());
    }
    Send<ShowUserConflict>();
}

// Of a player: his data, with his names as others see them.
static JsonNode ReadBrief(JsonNode data) {
    // Works on its own copy of the data and replaces only the names that are there; a missing name
    // is not added.
    for (const char* key : {"_userName", "_facebookName"})
        if (JsonNode* name = data.Find(key)) *name = ShownName(name->Text());
    return data;
}

void NGameNetwork::GetUserBriefs(IdType type, const std::vector<std::string>& ids,
                                 const std::vector<std::string>& fields, OnResult<UserBriefs> callback) {
    Ask("/v2/file/batch_load_user_files",
        JsonObject({
            {"id_type", static_cast<int>(type)},
            {"file_data_id", DataID},
            {"ids", saved::Write<FieldMark::Server>(ids)},
            {"fields", saved::Write<FieldMark::Server>(fields)},
        }),
        [callback](bool ok, const std::string& text) {
            if (!callback) return;
            const JsonNode reply = ok ? JsonNode::Parse(text) : JsonNode();
            const JsonNode& entries = reply["briefs"];
            UserBriefs briefs;
            // The map is built from the keys of the answer, not from the ids that were asked for.
            // An id that the servers leave out has no entry, so callers must look it up before
            // using it.
            for (const std::string& id : entries.Keys()) briefs[id] = {id, ReadBrief(entries[id]["data"])};
            // Success means that briefs is an object, whatever the code says. An empty object is a
            // success without players.
            callback(entries.IsObject(), briefs);
        });
}

// Sends the save to the backup server under the given user id. It does not look at the login
// state, and the empty callback means that nobody learns how it went.
void NGameNetwork::BackupUserData(const std::string& userId, const JsonNode& data, const JsonNode& versionMap) {
    const JsonNode device = JsonObject({
        {"project_id", NGameConfig::GameNameForIAP},
        {"device_id", Device::Id()},
        {"idfa", ""},
        {"android_id", GetAndroidId()},
        {"gps_adid", MivoTrackingWrapper::GetGpsAdid()},
    });
    // Joins two objects into one. The printed device loses its opening brace, so {"a":1} would
    // become "a":1} and its closing brace ends the whole body. The device must therefore have at
    // least one member. The user id is printed as a node to get its quotes and escapes.
    const std::string body = R"({"user_id":)" + JsonNode(userId).Print() + R"(,"file":)" +
                             FileText(DataID, data, versionMap) + "," + device.Print().substr(1);
    MakeHTTPRequest(NGameConfig::DataBackupServer, body, true, {});
}

// --- Tables that the servers make ------------------------------------------------------------------------------------

void NGameNetwork::RequestDyncTables(int group, int version) {
    const JsonNode body = JsonObject({
        {"project_id", NGameConfig::GameNameForIAP},
        {"group", group},
        {"version", version},
    });
    const auto onAnswer = [this, version](bool ok, const std::string& text) {
        // Shows each stage under the same debug name, so the last report tells where the handling
        // ended.
        const auto report = [this](const std::string& value) { Send(DebugSetValue::Create("dync", value)); };
        report(Format("{0}:{1}", ok, text));
        if (!ok) return report("error = " + text);
        std::string error;
        const JsonNode reply = JsonNode::Parse(text, &error);
        if (!reply) return report("exception: " + error);
        // The tables are JSON text within a JSON string, which is why the answer is parsed twice.
        const std::string& json = reply["dyn_table_json"].Text();
        if (json.empty()) return report("no tables");
        // Tried unchanged first, because taking out every backslash would also spoil proper
        // escapes. Only if this fails is {\"a\":1} turned into {"a":1} and parsed again; a
        // reported error is then that of the second try.
        JsonNode tables = JsonNode::Parse(json);
        // Some servers escape the quotes twice.
        if (!tables) tables = JsonNode::Parse(Replaced(json, "\\", ""), &error);
        if (!tables) return report("exception: " + error);
        Send(DyncTableGot::Create(std::move(tables)));
        report(Format("ok version = {0}", version));
    };
    Ask("/v2/misc/get_dyn_tables", body, Bind(this, onAnswer));
}
