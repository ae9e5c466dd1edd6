// Teams, which the servers call guilds.
#include "core/records/JsonObject.h"
#include "events/teams/BrandEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

// Write and Read fix the field mark for this file, so that requests and answers use the same set
// of fields. Another mark in one of them would make the two sides disagree.
template <class Record>
static JsonNode Write(const Record& record) {
    return saved::Write<FieldMark::Server>(record);
}
// The record type appears only in the result and has to be named by the caller, as in
// Read<Result>(reply). It must be constructible without arguments, as reading starts from such a
// record.
template <class Record>
static Record Read(const JsonNode& json) {
    Record record;
    saved::Read<FieldMark::Server>(record, json);
    return record;
}

// The common way of most team requests: it puts the operation behind /v2/guild/, sends the body
// and turns the answer into the record that the callback takes. Result follows from the type of
// the callback. The template is defined in this source file, so other source files cannot
// instantiate it.
template <class Result>
void NGameNetwork::AskTeams(const std::string& operation, const JsonNode& body, OnResult<Result> onResult) {
    Ask("/v2/guild/" + operation, body, [onResult](bool ok, const std::string& reply) {
        // An empty callback is allowed and saves the parsing. The flag is that of the request: the
        // answer's err_code is not looked at here, so a refusal by the servers can arrive with
        // true.
        if (onResult) onResult(ok, Read<Result>(JsonNode::Parse(reply)));
    });
}

// --- Members and teams ----------------------------------------------------------------------------------------------

void NGameNetwork::CheckBrand(OnResult<NBrandCheckResult> onResult) { AskTeams("check", {}, std::move(onResult)); }

// The operation becomes the path /v2/guild/check_guild_name_repeat. The name is sent as typed,
// without trimming or a check for emptiness.
void NGameNetwork::CheckBrandNameRepeat(const std::string& brandName, OnResult<NBrandCheckNameResult> onResult) {
    AskTeams("check_guild_name_repeat", JsonObject({{"name", brandName}}), std::move(onResult));
}

void NGameNetwork::CreateBrand(const NBrandCreateInfo& createInfo, OnResult<NBrandCreatResult> onResult) {
    AskTeams("create", Write(createInfo), std::move(onResult));
}

// A plain Callback takes text and not a record, so this goes to Ask directly, with the whole path
// written out. The caller has to parse the answer if he needs more than the flag.
void NGameNetwork::UpdateBrand(const NBrandUpdateInfo& brandInfo, Callback onResult) {
    Ask("/v2/guild/update", Write(brandInfo), std::move(onResult));
}

// The servers know the flag as is_self; it is passed on as the caller gives it and not compared
// with the player's own team.
void NGameNetwork::GetBrandInfo(const std::string& guildId, bool isOwner, OnResult<NGetBrandResult> onResult) {
    AskTeams("get_guild_info", JsonObject({{"guild_id", guildId}, {"is_self", isOwner}}), std::move(onResult));
}

void NGameNetwork::UpdateMemberInfo(const NBrandMemberUpdateInfo& memberInfo, Callback onResult) {
    Ask("/v2/guild/update_member_info", Write(memberInfo), std::move(onResult));
}

// One number fills both fields: level 120 is sent as level 120 and total_level 120.
void NGameNetwork::UpdateMemberRecord(int level, Callback onResult) {
    Ask("/v2/guild/update_member_record", JsonObject({{"level", level}, {"total_level", level}}), std::move(onResult));
}

void NGameNetwork::GetRecommendBrandList(const NBrandRecommandInfo& info,
                                         OnResult<NGetRecommandBrandListResult> onResult) {
    AskTeams("list", Write(info), std::move(onResult));
}

void NGameNetwork::SearBrand(const std::string& keyword, OnResult<NBrandSearchResult> onResult) {
    AskTeams("search", JsonObject({{"query", keyword}}), std::move(onResult));
}

void NGameNetwork::JoinBrand(const NBrandJoinInfo& brandInfo, OnResult<NBrandJoinResult> onResult) {
    AskTeams("join", Write(brandInfo), std::move(onResult));
}

// Joins through the operation random_join, so the result and not the request tells the caller how
// it ended.
void NGameNetwork::QuickJoin(const NBrandQuickJoinInfo& joinInfo, OnResult<NBrandQuickJoinResult> onResult) {
    AskTeams("random_join", Write(joinInfo), std::move(onResult));
}

// The answer comes back as plain text. Nothing in the player's local team data is changed here;
// that is left to the caller.
void NGameNetwork::LeaveBrand(const NBrandLeaveInfo& leaveInfo, Callback onResult) {
    Ask("/v2/guild/leave", Write(leaveInfo), std::move(onResult));
}

// --- Chat and help --------------------------------------------------------------------------------------------------

void NGameNetwork::BrandChatNewMsg(const NBrandChatNewMsgInfo& reqInfo, OnResult<NBrandChatNewMsgResult> onResult) {
    AskTeams("chat_new_message", Write(reqInfo), std::move(onResult));
}

void NGameNetwork::BrandSendChatMsg(const NBrandSendChatMsg& chatInfo, OnResult<NBrandSendChatMsgResult> onResult) {
    AskTeams("send_chat_message", Write(chatInfo), std::move(onResult));
}

void NGameNetwork::BrandGetChatList(const NBrandGetChatListInfo& reqInfo, OnResult<NBrandGetChatListResult> onResult) {
    AskTeams("get_chat_list", Write(reqInfo), std::move(onResult));
}

// Uses the chat operation receive_chat_gift and not one of the activity/ paths, whatever the
// method's name suggests.
void NGameNetwork::GuildActivityBrandChatBattlePassGift(const NBrandChatBattlePassGiftRequest& info,
                                                        OnResult<NBrandChatBattlePassGiftResult> onResult) {
    AskTeams("receive_chat_gift", Write(info), std::move(onResult));
}

void NGameNetwork::CreateSupport(const NBrandCreateSupport& reqInfo, OnResult<NBrandCreateSupportResult> onResult) {
    AskTeams("create_support", Write(reqInfo), std::move(onResult));
}

void NGameNetwork::GetSupportInfo(const NBrandGetSupportInfo& reqInfo, OnResult<NBrandGetSupportInfoResult> onResult) {
    AskTeams("get_support_info", Write(reqInfo), std::move(onResult));
}

void NGameNetwork::HelpSupportInfo(const NBrandHelpSupportInfo& reqInfo,
                                   OnResult<NBrandHelpSupportInfoResult> onResult) {
    AskTeams("help_support_info", Write(reqInfo), std::move(onResult));
}

// --- The team contest -----------------------------------------------------------------------------------------------

void NGameNetwork::AskTeamRanks(const char* name, const std::string& operation, const JsonNode& more,
                                OnResult<JsonNode> onReply) {
    // The player's own team is read at the moment of the call and goes into each contest request.
    // The callers add only what is special to theirs, such as rank_id and period, and must not
    // bring a guild_id.
    JsonNode body = JsonObject({{"guild_id", NGameRuntime::UserData()->BrandData().GuildId()}});
    body.Merge(more);
    // Only the pointer to the name is kept until the answer comes, so it must point to text that
    // lasts. The callers pass string literals, which do.
    const auto onAnswer = [this, name, onReply](bool ok, const std::string& text) {
        LogInfo("{0} rsp {1}{2}", name, ok, text);
        if (!ok) return onReply(false, {});
        const JsonNode reply = JsonNode::Parse(text);
        // A reference into reply, which is why the parsed answer has a name and lives until the
        // end of the lambda.
        const std::string& code = reply["err_code"].RawText();
        // Upper and lower case are the same here, so OK and ok both pass. True therefore means
        // that the servers agreed, which is more than the flag of AskTeams says.
        if (ToLower(code) == "ok") return onReply(true, reply);
        // The caller hears of his failure before the event about the lost team goes out. Each path
        // through this lambda calls onReply exactly once.
        onReply(false, {});
        // Only this one code means that the player is no longer in a team. Other errors and failed
        // requests must not send the event, or a bad connection would look like a dismissal.
        if (ParseErrCode(code) == ServerErrCode::NotHaveGuildYet) Send<BrandKickedOut>();
    };
    Ask("/v2/guild/" + operation, body, Bind(this, onAnswer));
}

// Turns a callback for a record into one for a node, as AskTeamRanks needs it. A failure arrives
// with an empty node and is read as well, so the callback gets a record every time. Unlike in
// AskTeams the callback is not tested and must be set.
template <class Result>
static NGameNetwork::OnResult<JsonNode> Reads(NGameNetwork::OnResult<Result> callback) {
    return [callback = std::move(callback)](bool ok, const JsonNode& reply) { callback(ok, Read<Result>(reply)); };
}

void NGameNetwork::RequestBrandRankStatus(const std::string& rankId, OnResult<NBrandRankStatus> callback) {
    // The status lies one level deeper, under rank_status, so a lambda picks that node before it
    // is read. The other lists are read from the whole answer.
    AskTeamRanks(
        "RequestBrandRankStatus", "get_guild_rank_status", JsonObject({{"rank_id", rankId}}),
        [read = Reads(std::move(callback))](bool ok, const JsonNode& reply) { read(ok, reply["rank_status"]); });
}

void NGameNetwork::RequestBrandUserRankList(const std::string& rankId, const std::string& period,
                                            OnResult<NBrandUserRankData> callback) {
    AskTeamRanks("RequestBrandUserRankList", "get_user_rank_list",
                 JsonObject({{"rank_id", rankId}, {"period", period}}), Reads(std::move(callback)));
}

void NGameNetwork::RequestBrandRankList(const std::string& rankId, OnResult<NBrandRankListData> callback) {
    AskTeamRanks("RequestBrandRankList", "get_guild_rank_list", JsonObject({{"rank_id", rankId}}),
                 Reads(std::move(callback)));
}

// Gives the same kind of record as RequestBrandRankList, so both lists can be shown alike. The
// period selects which past contest is meant.
void NGameNetwork::RequestHistoryBrandRankList(const std::string& rankId, const std::string& rankPeriod,
                                               OnResult<NBrandRankListData> callback) {
    AskTeamRanks("RequestHistoryBrandRankList", "get_guild_history_rank_list",
                 JsonObject({{"rank_id", rankId}, {"period", rankPeriod}}), Reads(std::move(callback)));
}

void NGameNetwork::BrandUpdateUserRankScore(const std::string& rankId, long long score,
                                            std::function<void(bool)> callback) {
    // Nothing in the answer is needed beyond the flag, and that already includes the code. The
    // callback is called untested and must be set.
    AskTeamRanks("BrandUpdateUserRankScore", "update_user_rank_score",
                 JsonObject({{"rank_id", rankId}, {"score", score}}),
                 [callback](bool ok, const JsonNode&) { callback(ok); });
}

// --- Timed events of teams ------------------------------------------------------------------------------------------

void NGameNetwork::GetGuildActivityInfo(const std::vector<int>& eventIds, OnResult<NBrandActivityListInfo> onResult) {
    // Made an array from the start, so that no ids are sent as [] and not as an empty node. Ids 4
    // and 9 give [4,9].
    JsonNode ids = JsonNode::Array();
    for (const int id : eventIds) ids.Add(id);
    AskTeams("activity/get_infos", JsonObject({{"activity_ids", ids}}), std::move(onResult));
}

// The slash in the operation is part of the path, which becomes /v2/guild/activity/get_rank_info.
void NGameNetwork::GetGuildActivityGetRankInfo(const NBrandActivityRequestInfo& info,
                                               OnResult<NBrandActivityRankInfo> onResult) {
    AskTeams("activity/get_rank_info", Write(info), std::move(onResult));
}

// Goes through AskTeams, not AskTeamRanks: the team's id is not added here, so the request must
// carry whatever the servers need, and no BrandKickedOut follows an error.
void NGameNetwork::GuildActivityUpdateRankScore(const NBrandActivityRequestInfo& info,
                                                OnResult<NBrandActivityUpdateRankScore> onResult) {
    AskTeams("activity/update_rank_score", Write(info), std::move(onResult));
}

void NGameNetwork::GuildActivityGetUserInfo(const NBrandActivityRequestInfo& info,
                                            OnResult<NBrandActivityGetUserInfo> onResult) {
    AskTeams("activity/get_user_info", Write(info), std::move(onResult));
}
