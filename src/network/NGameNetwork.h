#pragma once

#include <functional>
#include <string>

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "core/time/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Found.h"
#include "engine/base/Json.h"
#include "network/UserBrief.h"
#include "sdk/NSocialPlatformType.h"

class NNetworkHttpRequest;
class URLList;
struct VersionUpdateContent;

namespace google::protobuf {
class Message;
}

// With what a player proves who he is, and by which ids others are asked for.
ENUM(CredentialType, Device, Facebook, Firebase, WeChat, Line, Twitter, AppleSignIn, SessionToken)
ENUM(IdType, USERID, NUMUSERID, FACEBOOKID, WXOPENID)

// The game's one door to its servers. Every operation asks at once, beside all others, and calls back on the main
// thread in a later frame; without a network it does so, too. Only the log-in is repeated.
class NGameNetwork : public Singleton<NGameNetwork> {
    DESCRIBED(NGameNetwork, Singleton<NGameNetwork>)

public:
    // Whether an answer came, and its text, or what went wrong.
    using Callback = std::function<void(bool ok, const std::string& reply)>;

    // Whether the servers know the player. HasToken: he may ask, but not save.
    NESTED_ENUM(LoginState, None, Ok, Fail, HasToken)
    LoginState loginState() const { return _loginState; }
    std::string uid;  // the player's id at the servers; "" before the log-in

    // --- Log-in, account and save (NGameNetworkAccount.cpp) ---------------------------------------------------
    // Is answered by the events in runtime/LoginEvents.h. Until it has succeeded nothing is saved.
    void Login(NSocialPlatformType platform, const std::string& deviceId);
    void EnsureToken(NSocialPlatformType platform, const std::string& deviceId, std::function<void(bool)> callback);
    void BindSocialUser(const std::string& dataId, NSocialPlatformType platform, Callback callback);
    void RequestVersionUpdate(std::function<void(bool ok, Found<VersionUpdateContent> content)> callback);
    virtual void Save(const JsonNode& data, const JsonNode& versionMap, Callback callback);
    // `fields`: paths in the save, "_profileData._iconId".
    using UserBriefs = OrderedMap<std::string, NJson::UserBrief>;
    void GetUserBriefs(IdType type, const std::vector<std::string>& ids, const std::vector<std::string>& fields,
                       std::function<void(bool ok, Found<UserBriefs> briefs)> callback);
    virtual void BackupUserData(const std::string& userId, const JsonNode& data, const JsonNode& versionMap);
    void RequestDyncTables(int group, int version);

    // --- What all operations share ----------------------------------------------------------------------------
    static std::string CalcSum(std::string data);
    static bool CheckSum(std::string data, std::string_view signingKey) {
        return CalcSum(std::move(data)) == signingKey;
    }
    static std::string GetAndroidId();
    static JsonNode CreateCredential(NSocialPlatformType platform);
    static CredentialType GetSocialPlatformCredentialType(NSocialPlatformType platform);

    // About the player and his device, for records of analytics. `withIdfa`: also the ids of his phone.
    static JsonNode GetSimpleCommonInfo();
    static JsonNode GetCommonInfo(bool withIdfa);
    static void AddCommonFieldsToObj(JsonNode& content);  // as texts

    void SendMessage(const google::protobuf::Message& message);

private:
    static constexpr const char* DataID = "1";  // of the save among the player's files

    // Asks a server. The answer counts only when its checksum is right.
    void MakeHTTPRequest(std::string url, std::string param, bool needToken, Callback onRequestResult,
                         int timeout = 60);
    void OnSendRequest(NNetworkHttpRequest& request) const;
    void PostMainServer(const std::string& query, const std::string& param, Callback callback);
    void PostInternal(URLList& lists, const std::string& query, const std::string& param, Callback callback, int retry);
    void Ask(const char* path, const JsonNode& body, Callback callback);  // the main server

    // `repeats`: how often the servers have not known the project yet.
    void TryLogin(NSocialPlatformType platform, const std::string& deviceId, int repeats);
    void OnLoginAnswered(NSocialPlatformType platform, const std::string& deviceId, int repeats, bool ok,
                         const std::string& reply);
    void Enter(NSocialPlatformType platform, JsonNode reply);
    void FailLogin(NSocialPlatformType platform);
    void OnSaveConflict();

    std::string sessionToken;  // "" before the first log-in
    LoginState _loginState = LoginState::None;
    DateTime _beginLoginTime;
    int _retryTimes = 0;  // addresses that the log-in has tried in vain
    std::string _url;     // that answered it
    int logins = 0;       // begun: answers to older ones come too late
};
