#pragma once

#include <functional>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "events/teams/BrandRecords.h"
#include "network/UserBrief.h"
#include "sdk/NSocialPlatformType.h"

class NNetworkHttpRequest;
class URLList;
struct GetUserStatisticsReply;
struct GetUserStatisticsRequest;
struct VersionUpdateContent;
namespace NJson {
struct Mail;
struct MailContent;
struct RankData;
struct RankInfo;
}  // namespace NJson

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
    // The same with what was read of it; all at its default where it told nothing.
    template <class Result>
    using OnResult = std::function<void(bool ok, const Result& result)>;

    // Whether the servers know the player. HasToken: he may ask, but not save.
    NESTED_ENUM(LoginState, None, Ok, Fail, HasToken)
    LoginState loginState() const { return _loginState; }
    std::string uid;  // the player's id at the servers; "" before the log-in

    // --- Log-in, account and save (NGameNetworkAccount.cpp) ---------------------------------------------------
    // Is answered by the events in runtime/LoginEvents.h. Until it has succeeded nothing is saved.
    void Login(NSocialPlatformType platform, const std::string& deviceId);
    void EnsureToken(NSocialPlatformType platform, const std::string& deviceId, std::function<void(bool)> callback);
    void BindSocialUser(const std::string& dataId, NSocialPlatformType platform, Callback callback);
    void RequestVersionUpdate(OnResult<VersionUpdateContent> callback);
    virtual void Save(const JsonNode& data, const JsonNode& versionMap, Callback callback);
    // `fields`: paths in the save, "_profileData._iconId".
    using UserBriefs = OrderedMap<std::string, NJson::UserBrief>;
    void GetUserBriefs(IdType type, const std::vector<std::string>& ids, const std::vector<std::string>& fields,
                       OnResult<UserBriefs> callback);
    virtual void BackupUserData(const std::string& userId, const JsonNode& data, const JsonNode& versionMap);
    void RequestDyncTables(int group, int version);

    // --- Teams (NGameNetworkTeams.cpp) ------------------------------------------------------------------------
    void CheckBrand(OnResult<NBrandCheckResult> onResult);
    void CheckBrandNameRepeat(const std::string& brandName, OnResult<NBrandCheckNameResult> onResult);
    void CreateBrand(const NBrandCreateInfo& createInfo, OnResult<NBrandCreatResult> onResult);
    void UpdateBrand(const NBrandUpdateInfo& brandInfo, Callback onResult);
    void GetBrandInfo(const std::string& guildId, bool isOwner, OnResult<NGetBrandResult> onResult);
    void UpdateMemberInfo(const NBrandMemberUpdateInfo& memberInfo, Callback onResult);
    void UpdateMemberRecord(int level, Callback onResult);
    void GetRecommendBrandList(const NBrandRecommandInfo& info, OnResult<NGetRecommandBrandListResult> onResult);
    void SearBrand(const std::string& keyword, OnResult<NBrandSearchResult> onResult);
    void JoinBrand(const NBrandJoinInfo& brandInfo, OnResult<NBrandJoinResult> onResult);
    void QuickJoin(const NBrandQuickJoinInfo& joinInfo, OnResult<NBrandQuickJoinResult> onResult);
    void LeaveBrand(const NBrandLeaveInfo& leaveInfo, Callback onResult);

    void BrandChatNewMsg(const NBrandChatNewMsgInfo& reqInfo, OnResult<NBrandChatNewMsgResult> onResult);
    void BrandSendChatMsg(const NBrandSendChatMsg& chatInfo, OnResult<NBrandSendChatMsgResult> onResult);
    void BrandGetChatList(const NBrandGetChatListInfo& reqInfo, OnResult<NBrandGetChatListResult> onResult);
    void GuildActivityBrandChatBattlePassGift(const NBrandChatBattlePassGiftRequest& info,
                                              OnResult<NBrandChatBattlePassGiftResult> onResult);
    void CreateSupport(const NBrandCreateSupport& reqInfo, OnResult<NBrandCreateSupportResult> onResult);
    void GetSupportInfo(const NBrandGetSupportInfo& reqInfo, OnResult<NBrandGetSupportInfoResult> onResult);
    void HelpSupportInfo(const NBrandHelpSupportInfo& reqInfo, OnResult<NBrandHelpSupportInfoResult> onResult);

    // Ranks of the player's own team. Here `ok` also means that the servers agree; when they say that he is in no team,
    // BrandKickedOut follows.
    void RequestBrandRankStatus(const std::string& rankId, OnResult<NBrandRankStatus> callback);
    void RequestBrandUserRankList(const std::string& rankId, const std::string& period,
                                  OnResult<NBrandUserRankData> callback);
    void RequestBrandRankList(const std::string& rankId, OnResult<NBrandRankListData> callback);
    void RequestHistoryBrandRankList(const std::string& rankId, const std::string& rankPeriod,
                                     OnResult<NBrandRankListData> callback);
    void BrandUpdateUserRankScore(const std::string& rankId, long long score, std::function<void(bool ok)> callback);

    void GetGuildActivityInfo(const std::vector<int>& eventIds, OnResult<NBrandActivityListInfo> onResult);
    void GetGuildActivityGetRankInfo(const NBrandActivityRequestInfo& info, OnResult<NBrandActivityRankInfo> onResult);
    void GuildActivityUpdateRankScore(const NBrandActivityRequestInfo& info,
                                      OnResult<NBrandActivityUpdateRankScore> onResult);
    void GuildActivityGetUserInfo(const NBrandActivityRequestInfo& info, OnResult<NBrandActivityGetUserInfo> onResult);

    // --- Ranks, mails, tags, statistics (NGameNetworkPlayers.cpp) ---------------------------------------------
    void GetRankInfo(const std::string& rankId, OnResult<NJson::RankInfo> callback);
    // The rows from `start` to `end`, where -1 is the last one, and as many as `nearCount` around the player.
    void RequestRank(const std::string& rankId, long long start, long long end, int nearCount,
                     OnResult<NJson::RankData> callback, const std::string& rankSubId = {});
    // `mode`: 0 takes the score, 1 only a higher one, 2 only a lower one.
    void UpdateRank(const std::string& rankId, const std::string& uid, long long score, int mode,
                    const std::vector<int>& extraParams = {}, std::function<void(bool ok)> callback = {});
    void LoadMail(OnResult<std::vector<NJson::Mail>> callback);
    void ReadMail(const std::vector<std::string>& mails, std::function<void(bool ok)> callback);
    void SendMail(const NJson::MailContent& mail, const std::string& to, int expired_seconds);  // 0: never expires
    void SendMails(const NJson::MailContent& mail, const std::vector<std::string>& toIds, int expired_seconds,
                   std::function<void(bool isSent)> callback);
    void SendFCMToken(const std::string& token, Callback callback);
    void TestFirebasePushMessage(const std::string& userid);
    void GetUserTag(const std::string& queryTagType, Callback callback);
    void RequestReviewData(const GetUserStatisticsRequest& reqInfo, OnResult<GetUserStatisticsReply> onResult);

    // --- Pictures, records of levels, analytics (NGameNetworkUploads.cpp) -------------------------------------
    // Shared pictures lie under a name. One counts as there when nobody can tell.
    void IsPictureExist(const std::string& picName, std::function<void(bool exists)> onResult);
    void UploadPicture(std::string picData, const std::string& picName, std::function<void()> callback);  // when it has
    void UploadM3Record(const std::string& filePath, Callback callback);
    // `maxSeqId` comes back with the answer.
    void SendInHouseBi(const JsonNode& biInfo, long long maxSeqId,
                       std::function<void(bool ok, long long maxSeqId, const std::string& reply)> onResult);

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

    // --- Messages of a socket; the game opens none ------------------------------------------------------------
    void SendMessage(const google::protobuf::Message& message);
    // Several handlers of one kind of message are called in the order in which they came.
    template <class Message>
    void AddHandler(std::function<void(const Message&)> handler) {
        handlerDic[typeid(Message)].push_back(
            [handler](const void* message) { handler(*static_cast<const Message*>(message)); });
    }
    template <class Message>
    void HandleMessage(const Message& message) {
        for (const auto& handler : handlerDic[typeid(Message)]) handler(&message);
    }

private:
    static constexpr const char* DataID = "1";  // of the save among the player's files

    // Asks a server. The answer counts only when its checksum is right.
    void MakeHTTPRequest(std::string url, std::string param, bool needToken, Callback onRequestResult,
                         int timeout = 60);
    void OnSendRequest(NNetworkHttpRequest& request) const;
    void PostMainServer(const std::string& query, const std::string& param, Callback callback);
    void PostInternal(URLList& addresses, const std::string& query, const std::string& param, Callback callback,
                      int retry);
    void Ask(const std::string& path, const JsonNode& body, Callback callback);  // the main server
    template <class Result>
    void AskTeams(const std::string& operation, const JsonNode& body, OnResult<Result> onResult);
    void AskTeamRanks(const char* name, const std::string& operation, const JsonNode& more, OnResult<JsonNode> onReply);
    void PostFile(const std::string& url, const std::string& filePath, Callback callback);

    // `repeats`: how often the servers have not known the project yet.
    void TryLogin(NSocialPlatformType platform, const std::string& deviceId, int repeats);
    void OnLoginAnswered(NSocialPlatformType platform, const std::string& deviceId, int repeats, bool ok,
                         const std::string& reply);
    void Enter(NSocialPlatformType platform, JsonNode reply);
    void FailLogin(NSocialPlatformType platform);
    void OnSaveConflict();

    std::unordered_map<std::type_index, std::vector<std::function<void(const void*)>>> handlerDic;
    std::string sessionToken;  // "" before the first log-in
    LoginState _loginState = LoginState::None;
    long long _beginLoginTime = 0;  // on the device's up-time, in milliseconds
    int _retryTimes = 0;            // addresses that the log-in has tried in vain
    int logins = 0;                 // begun: answers to older ones come too late
    int saves = 0;                  // sent, likewise
};
