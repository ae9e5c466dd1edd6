/*
 * Sends the game's requests and gathers the facts about player and device that go with its
 * records. Ask and PostInternal both end in MakeHTTPRequest, which signs requests that need a
 * token and compares the checksum of answers before the caller gets them. PostInternal also moves
 * along a list of addresses until one answers. The common fields are built in layers: the player
 * first, then the device, then the phone's ids if wanted.
 */
#include "network/NGameNetwork.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "analytics/PlayerRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/NativeSdk.h"
#include "network/NHttpManager.h"
#include "network/ServerChecksum.h"
#include "protocol/ProtoDic.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "sdk/MivoTrackingWrapper.h"
#include "sdk/NPlatformUtils.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NGameNetwork) {}

// --- Requests -------------------------------------------------------------------------------------------------------

std::string NGameNetwork::CalcSum(std::string data) { return ServerChecksum(std::move(data)); }

// Some services don't sign their answers. A build without one of them has no address for it.
static bool IsUnsigned(const std::string& url) {
    // An empty text is found at the start of any url, so without the first test a service that has
    // no address would exempt every answer from the checksum.
    const auto isAt = [&url](const std::string& service) {
        return !service.empty() && url.find(service) != std::string::npos;
    };
    return isAt(NGameConfig::BIServer) || isAt(NGameConfig::MainServer() + "/v2/account") ||
           isAt(NGameConfig::WharflyServer);
}

void NGameNetwork::MakeHTTPRequest(std::string url, std::string param, bool needToken, Callback onRequestResult,
                                   int timeout) {
    // IsUnsigned has to look at the url here, before it is moved into the request below. An answer
    // with a wrong checksum reaches the callback as a failure, though still with its text.
    const auto check = [callback = std::move(onRequestResult), isUnsigned = IsUnsigned(url)](
                           bool ok, const std::string& text, WebRequest& answer) {
        const std::string checksum = answer.Header(CHECK_SUM_HEAD);
        const bool isGood = ok && (isUnsigned || CheckSum(text, checksum));
        if (ok && !isGood)
            LogError("Request failed, checksum not match! url = {0}, checkSum = {1}", answer.address, checksum);
        if (callback) callback(isGood, text);
    };
    // Without a token the hook isn't passed on, so OnSendRequest adds neither of its headers.
    if (!needToken) return NHttpManager::MakeHTTPRequest(std::move(url), std::move(param), check, timeout);
    NHttpManager::MakeHTTPRequest(
        std::move(url), std::move(param), [this](NNetworkHttpRequest& request) { OnSendRequest(request); }, check,
        timeout);
}

// While there is no session token, the authorization is left out. The checksum is taken over
// param, which must have its final form by now.
void NGameNetwork::OnSendRequest(NNetworkHttpRequest& request) const {
    if (request.needToken && !sessionToken.empty()) request.SetHeader("authorization", "bearer " + sessionToken);
    request.SetHeader(CHECK_SUM_HEAD, CalcSum(request.param));
}

void NGameNetwork::Ask(const std::string& path, const JsonNode& body, Callback callback) {
    MakeHTTPRequest(NGameConfig::MainServer() + path, body ? body.Print() : "", true, std::move(callback));
}

// Tries each address of the list once, from the one that answered last.
void NGameNetwork::PostMainServer(const std::string& query, const std::string& param, Callback callback) {
    URLList& addresses = NGameConfig::MainServerList;
    PostInternal(addresses, query, param, std::move(callback), addresses.RetryCount());
}

// With three tries, a failure at the first address moves the list on and calls this again with 2,
// then with 1; a failure there ends it and tells the callback. When Next returns false, it ends
// sooner.
void NGameNetwork::PostInternal(URLList& addresses, const std::string& query, const std::string& param,
                                Callback callback, int retry) {
    const std::string url = addresses.Url() + query;
    LogInfo("post try,{0}", url);
    const auto onAnswer = [=, this, &addresses, login = logins](bool ok, const std::string& text) {
        // The callback isn't called for such an answer, and neither the list nor the retry counter
        // is touched.
        if (login != logins) return;  // a newer log-in has begun
        const auto end = [&](const std::string& answered) {
            // Measured from the beginning of the log-in, not of this request, so failed tries
            // before it count as well.
            const double seconds = static_cast<double>(Clock::UpTimeMs() - _beginLoginTime) / 1000;
            Send(NGB_SendLoginNetwork{
                .url = answered, .result = ok, .elpased_secs = seconds, .retryTimes = _retryTimes});
            if (ok) addresses.Save();
            callback(ok, text);
        };
        if (ok) {
            LogInfo("post ok");
            return end(addresses.Url());
        }
        if (!addresses.Next()) {
            LogInfo("bad url:{0}", url);
            return end("");
        }
        ++_retryTimes;
        if (retry > 1) return PostInternal(addresses, query, param, callback, retry - 1);
        LogInfo("post fail!");
        end("");
    };
    MakeHTTPRequest(url, param, true, Bind(this, onAnswer));
}

// --- About the player and his device --------------------------------------------------------------------------------

std::string NGameNetwork::GetAndroidId() {
    static const NativeClass settings("android.provider.Settings$Secure");
    return settings.Call<NativeText>("getString", NativeSdk::Instance().ContentResolver(), "android_id").value_or("");
}

// How the player came into his A/B group, when it is no longer the one that was drawn for him.
static JsonNode ChangeOfGroup(const NUserData& user) {
    // The order decides: a switch by payment wins over the server tag, and a switch for neither
    // reason is reported as plain true. The field can thus hold a truth value or a text.
    if (!user.UserTagGroupSwitched()) return false;
    if (user.UserTagGroupSwitchedByPaidUser()) return "iap";
    return user.UserServerTag() == "iaa" ? JsonNode("iaa") : JsonNode(true);
}

static JsonNode AboutPlayer() {
    JsonNode info = JsonNode::Object();
    if (const auto user = NGameRuntime::UserData()) {
        info.Add("user_id", user->GetUserId());
        info.Add("changeGroup", ChangeOfGroup(*user));
    }
    return info;
}

// "2024-02-29T05:07:09.1230000+01:00"
static std::string TimeWithZone() {
    // Read once, so that the seconds and the milliseconds belong to the same moment.
    const long long utc = Clock::UtcMs();
    const int offset = Clock::ZoneOffset(utc / 1000);
    const DateTime local = NTimeUtils::TimeStampToUtcDateTime(static_cast<int>(utc / 1000)).AddSeconds(offset);
    // The sign is written separately, so hours and minutes must not be negative: an offset of
    // -12600 gives 210 minutes and "-03:30".
    const int minutes = std::abs(offset) / 60;
    return Format("{0}.{1:D3}0000{2}{3:D2}:{4:D2}", Replaced(local.ToText(), " ", "T"), utc % 1000,
                  offset < 0 ? "-" : "+", minutes / 60, minutes % 60);
}

static void AddDevice(JsonNode& info) {
    info.Add("device_id", Device::Id());
    info.Add("game_version", NGameConfig::AppVersion());
    info.Add("language", NPlatformUtils::GetSystemLanguage());
    info.Add("nation", Device::Facts().country);
    info.Add("client_time", TimeWithZone());
    info.Add("adjust_id", MivoTrackingWrapper::GetAdjustId());
    info.Add("levelId", NGameRuntime::Instance()->CurrentBILevel());
}

JsonNode NGameNetwork::GetSimpleCommonInfo() {
    JsonNode info = AboutPlayer();
    AddDevice(info);
    return info;
}

JsonNode NGameNetwork::GetCommonInfo(bool withIdfa) {
    JsonNode info = AboutPlayer();
    info.Add("group_id", NumberText(NGameRuntime::CurrentABTestGroup()));
    if (const auto config = NGameRuntime::GameConfig()) info.Add("group_version", NumberText(config->AbtestVersion));
    AddDevice(info);
    if (withIdfa) {
        info.Add("gps_adid", MivoTrackingWrapper::GetGpsAdid());
        info.Add("android_id", GetAndroidId());
    }
    return info;
}

void NGameNetwork::AddCommonFieldsToObj(JsonNode& content) {
    const JsonNode info = GetCommonInfo(true);
    for (int i = 0; i < info.Count(); ++i) {
        const JsonNode& value = info[i];
        // Each value becomes a text, and truth values get a capital letter: a changeGroup of false
        // turns into "False".
        content.Set(info.Keys()[i], value.IsBool() ? (value.Bool() ? "True" : "False") : value.RawText());
    }
    content.Set("buildEnv", NGameConfig::BuildEnv);
    content.Set("buildNo", NumberText(NGameConfig::BuildNumber));
}

// --- The socket -----------------------------------------------------------------------------------------------------

// No socket carries the frame.
void NGameNetwork::SendMessage(const google::protobuf::Message& message) {
    // Only kinds that ProtoDic contains are framed; others are logged by name and dropped.
    if (ProtoDic::ContainProtoType(message.GetDescriptor()))
        ProtoDic::Frame(message);
    else
        LogError("Wrong proto type! Msg.{0}", message.GetDescriptor()->name());
}
