// What players compare and send each other, and what the data service knows about them.
#include "core/records/JsonObject.h"
#include "core/text/Localization.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Device.h"
#include "events/mini/review/UserStatistics.h"
#include "events/rewards/mail/MailRecords.h"
#include "events/tournaments/RankRecords.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "sdk/MivoTrackingWrapper.h"
#include "userdata/NUserData.h"

// Several operations count every answer with a code as good.
static JsonNode WithCode(bool ok, const std::string& text) {
    // A failed request gives an empty node, so callers can read fields from the result without
    // asking about ok again.
    JsonNode reply = ok ? JsonNode::Parse(text) : JsonNode();
    // Only the presence of the code counts, not its value: an answer with an error code passes,
    // one without any code becomes an empty node.
    return reply.Has("err_code") ? reply : JsonNode();
}

// --- Ranks ----------------------------------------------------------------------------------------------------------

void NGameNetwork::GetRankInfo(const std::string& rankId, OnResult<NJson::RankInfo> callback) {
    Ask("/v2/rank/get_rank_info", JsonObject({{"rank_id", rankId}}),
        [rankId, callback](bool ok, const std::string& text) {
            LogInfo("GetRankInfo rsp rankId:{0} rst:{1} msg:{2}", rankId, ok, text);
            // Held by value on purpose: the node that WithCode returns is gone at the end of this
            // statement, and a reference into it would dangle.
            const JsonNode info = WithCode(ok, text)["rank_info"];
            NJson::RankInfo result;
            result.ReadJson(info);
            // Success means that the answer held a rank_info. The result is handed over in either
            // case, so the caller has to look at the flag first.
            callback(bool(info), result);
        });
}

void NGameNetwork::RequestRank(const std::string& rankId, long long start, long long end, int nearCount,
                               OnResult<NJson::RankData> callback, const std::string& rankSubId) {
    // Start, end and the number of neighbours go out as given, without a check of their order or
    // range. An empty sub id is sent as an empty node, not as an empty string.
    const JsonNode body = JsonObject({
        {"rank_id", rankId},
        {"rank_start", start},
        {"rank_end", end},
        {"self_near", nearCount},
        {"rank_sub_id", rankSubId.empty() ? JsonNode() : rankSubId},
    });
    Ask("/v2/rank/list", body, [callback](bool ok, const std::string& text) {
        LogInfo("RequestRank rsp {0}{1}", ok, text);
        NJson::RankData result;
        result.ReadJson(WithCode(ok, text));
        // The flag is that of the request itself, unlike in GetRankInfo, where it depends on the
        // content.
        callback(ok, result);
    });
}

void NGameNetwork::UpdateRank(const std::string& rankId, const std::string& uid, long long score, int mode,
                              const std::vector<int>& extraParams, std::function<void(bool)> callback) {
    // Without extra parameters the node stays empty and the loop does nothing. With 3 and 5 it
    // becomes the array [3,5].
    JsonNode params = extraParams.empty() ? JsonNode() : JsonNode::Array();
    for (const int param : extraParams) params.Add(param);
    const JsonNode body = JsonObject({
        {"rank_id", rankId},
        {"uid", uid},
        {"score", score},
        {"mode", mode},
        {"params", params},
    });
    Ask("/v2/rank/update", body, [callback](bool ok, const std::string& text) {
        if (callback) callback(ok);
        LogInfo("UpdateRank rsp {0}{1}", ok, text);
    });
}

// --- Mails ----------------------------------------------------------------------------------------------------------

void NGameNetwork::LoadMail(OnResult<std::vector<NJson::Mail>> callback) {
    // Before the log-in no request is made. The callback then runs before this method returns, so
    // a caller must be ready for it at that point.
    if (!NGameRuntime::Instance()->HasLoggedIn()) return callback(false, {});
    Ask("/v2/mail/get_new_mail",
        JsonObject({
            {"api_version", "1"},
            {"official", true},
            {"channel", ""},
            {"country", Device::Facts().country},
            {"language", Localization::language},
            {"version", NGameConfig::NativeVersion},
        }),
        [callback](bool ok, const std::string& text) {
            const JsonNode reply = WithCode(ok, text);
            std::vector<NJson::Mail> mails;
            // Each mail is read on its own: one that cannot be read is logged and left out, and
            // the others still arrive.
            for (const JsonNode& json : reply["mails"].Nodes()) {
                NJson::Mail mail;
                if (mail.ReadJson(json))
                    mails.push_back(std::move(mail));
                else
                    LogError("a mail without content: {0}", mail.id);
            }
            // True says that the servers answered with a code, not that there are mails. An empty
            // list with true means no new mail, with false that nothing is known.
            callback(bool(reply), mails);
        });
}

void NGameNetwork::ReadMail(const std::vector<std::string>& mails, std::function<void(bool)> callback) {
    // Nothing to mark counts as done, without a request and with the callback run at once.
    if (mails.empty()) return callback(true);
    Ask("/v2/mail/read_mail", JsonObject({{"mail_ids", saved::Write<FieldMark::Server>(mails)}}),
        [callback](bool ok, const std::string& text) {
            // Stricter than WithCode: the code must be exactly OK, in capitals. Any other code
            // gives false, as does a failed request, whose text is not parsed.
            callback(ok && JsonNode::Parse(text)["err_code"].Text() == "OK");
        });
}

// One receiver and no callback, so the sender never learns whether the mail went out. Use
// SendMails where that matters.
void NGameNetwork::SendMail(const NJson::MailContent& mail, const std::string& to, int expired_seconds) {
    SendMails(mail, {to}, expired_seconds, {});
}

void NGameNetwork::SendMails(const NJson::MailContent& mail, const std::vector<std::string>& toIds, int expired_seconds,
                             std::function<void(bool)> callback) {
    // Only a positive time is sent as a number, for example 3600. Zero and negative values become
    // an empty node, so they do not reach the servers as a time that has already run out.
    const JsonNode body = JsonObject({
        {"mail", mail.WriteJson()},
        {"to", saved::Write<FieldMark::Server>(toIds)},
        {"expired_seconds", expired_seconds > 0 ? JsonNode(expired_seconds) : JsonNode()},
    });
    Ask("/v2/mail/send_new_mail", body, [callback](bool ok, const std::string&) {
        if (callback) callback(ok);
    });
}

// --- Messages to the phone ------------------------------------------------------------------------------------------

void NGameNetwork::SendFCMToken(const std::string& token, Callback callback) {
    // The callback gets the plain answer; its code is not looked at here.
    Ask("/v2/push/update_fcmtoken", JsonObject({{"token", token}}), std::move(callback));
}

// The text with the local time lets several test messages be told apart on the phone. The outcome
// goes to the log only.
void NGameNetwork::TestFirebasePushMessage(const std::string& userid) {
    const NJson::PushMessage message{userid, "Test" + NTimeUtils::GetLocalNow().ToText(), "TestMessage"};
    Ask("/v2/push/send", JsonObject({{"message", message.WriteJson()}}),
        [](bool ok, const std::string& text) { LogInfo("{0} {1}", ok, text); });
}

// --- The data service -----------------------------------------------------------------------------------------------

void NGameNetwork::GetUserTag(const std::string& queryTagType, Callback callback) {
    const JsonNode body = JsonObject({
        {"project", NGameConfig::GameNameForIAP},
        {"user_id", NGameRuntime::UserData()->GetUserId()},
        {"adjust_id", MivoTrackingWrapper::GetAdjustId()},
    });
    // Holds only copies and not this object, so the answer can be handled even if the object is
    // gone by then.
    const auto onAnswer = [queryTagType, callback](bool ok, const std::string& text) {
        const JsonNode reply = ok ? JsonNode::Parse(text) : JsonNode();
        const JsonNode& tags = reply["tags"];
        // Needs the code OK and an object of tags. A tag that the object lacks still counts as a
        // good answer, so a caller cannot tell from the flag alone whether the player has it.
        const bool isGood = reply["err_code"].Text() == "OK" && tags.IsObject();
        callback(isGood, isGood ? tags[queryTagType].RawText() : "");
    };
    // Goes to the data service's own address, so the full address is put together here instead of
    // leaving the path to Ask.
    MakeHTTPRequest(NGameConfig::WharflyServer + "/v1/get_user_tags", body.Print(), true, onAnswer);
}

void NGameNetwork::RequestReviewData(const GetUserStatisticsRequest& reqInfo,
                                     OnResult<GetUserStatisticsReply> onResult) {
    MakeHTTPRequest(NGameConfig::WharflyServer + "/get_user_statistics",
                    saved::Write<FieldMark::Server>(reqInfo).Print(), true,
                    [onResult](bool ok, const std::string& text) {
                        GetUserStatisticsReply reply;
                        // The answer is read whether or not the request went well, and onResult
                        // gets the flag of the request unchanged. The record means something only
                        // if that flag is true.
                        saved::Read<FieldMark::Server>(reply, JsonNode::Parse(text));
                        onResult(ok, reply);
                    });
}
