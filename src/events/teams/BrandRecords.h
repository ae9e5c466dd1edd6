#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/records/Serializer.h"
#include "engine/base/Found.h"
#include "network/ServerErrCode.h"

// What the game and its servers tell each other about teams, which they call guilds. Each field travels under its name,
// and what is absent does not travel. Times are seconds since 1970 of the servers' clock.

// All answers begin so. What could not be read leaves every field at its default.
struct BrandReply {
    std::string err_code;
    bool Success() const { return ToLower(err_code) == "ok"; }
    ServerErrCode ErrorCode() const { return ParseErrCode(err_code); }
};

// --- Members and teams ----------------------------------------------------------------------------------------------

struct NExtraMemberInfo {
    RECORD(NExtraMemberInfo)
    bool is_bought_credit = false;  // the battle pass: his name is golden
};

std::string WithoutEscapes(std::string_view avatar);  // some addresses come with "\\u0026" for "&"

// Who has written in the chat, also when he has left.
struct NBrandMemberInfoSimple {
    RECORD(NBrandMemberInfoSimple)
    std::string user_id;
    std::string nick_name;
    std::string avatar;
    std::string avatar_frame;
    bool isGold = false;  // known here alone

    std::string Avatar() const { return WithoutEscapes(avatar); }
};

struct NBrandMemberInfo {
    RECORD(NBrandMemberInfo)
    std::string user_id;
    std::string nick_name;
    std::string avatar;  // an id, or the address of a picture
    std::string role;    // "leader" or "member"
    int level = 0;
    int total_level = 0;  // the same
    int weekly_help_count = 0;
    long long join_time = 0;
    std::string avatar_frame;  // an id
    std::optional<NExtraMemberInfo> info;

    int Level() const;  // there may be higher ones than this game knows
    std::string Avatar() const { return WithoutEscapes(avatar); }
    bool IsBoughtCredit() const { return info && info->is_bought_credit; }
    NBrandMemberInfoSimple ToSimple() const;
};

struct NCommonExtra {
    RECORD(NCommonExtra)
    long long last_period_tour_rank = 0;  // in the last team contest
};

struct NBrandInfo {
    RECORD(NBrandInfo)
    int badge_id = 0;  // its logo
    std::string guild_id;
    std::string name;
    std::string desp;  // its description
    int min_join_level = 0;
    int current_member_count = 0;
    int max_member_count = 0;
    int allow_join = 0;  // AllowJoin
    std::vector<NBrandMemberInfo> member_info;
    int weekly_help_count = 0;
    std::optional<NCommonExtra> extra;

    enum AllowJoin { Closed = 1, Open };
    std::string GetSelfRole() const;  // the player's
    int BrandLevel() const;           // of all members together
    bool HasWonTour() const { return extra && extra->last_period_tour_rank == 1; }
    const char* BransState() const;  // whether it is open: a text's id
};
using NBrandInfoSimple = NBrandInfo;  // in lists

struct NBrandCheckData {
    RECORD(NBrandCheckData)
    std::string role;
    std::string joinTime;
    std::string guildName;
};
struct NBrandCheckResult : BrandReply {
    RECORD(NBrandCheckResult)
    std::string guild_id;  // the player's team; "": none
    std::optional<NBrandCheckData> data;
};

struct NBrandCheckNameResult : BrandReply {
    RECORD(NBrandCheckNameResult)
};

struct NBrandCreateInfo {
    RECORD(NBrandCreateInfo)
    int badge_id = 0;
    std::string name;
    std::string desp;
    int min_join_level = 0;
    int allow_join = 0;
    NBrandMemberInfo user_info;
};
struct NBrandCreatResult : BrandReply {
    RECORD(NBrandCreatResult)
    std::optional<NBrandInfo> guild_info;
};

struct NBrandUpdateInfo {
    RECORD(NBrandUpdateInfo)
    std::string guild_id;
    int badge_id = 0;
    std::string name;
    std::string desp;
    int min_join_level = 0;
    int allow_join = 0;
};

struct NGetBrandResult : BrandReply {
    RECORD(NGetBrandResult)
    std::optional<NBrandInfo> guild_info;
};

struct NBrandMemberUpdateInfo {
    RECORD(NBrandMemberUpdateInfo)
    std::string nick_name;
    std::string avatar;
    std::string avatar_frame;
    NExtraMemberInfo info;
};

struct NBrandRecommandInfo {
    RECORD(NBrandRecommandInfo)
    int max_guild_count = 0;
};
struct NGetRecommandBrandListResult : BrandReply {
    RECORD(NGetRecommandBrandListResult)
    std::vector<NBrandInfoSimple> guild_info;
};
struct NBrandSearchResult : BrandReply {
    RECORD(NBrandSearchResult)
    std::vector<NBrandInfoSimple> guild_info;
};

struct NBrandJoinInfo {
    RECORD(NBrandJoinInfo)
    std::string join_guild_id;
    NBrandMemberInfo info;
};
struct NBrandJoinResult : BrandReply {
    RECORD(NBrandJoinResult)
    std::string guild_id;
    int kick_out_cd = 0;  // seconds until he may join again
    std::string KickOutCd() const;
};

struct NBrandQuickJoinInfo {
    RECORD(NBrandQuickJoinInfo)
    NBrandMemberInfo info;
};
struct NBrandQuickJoinResult : BrandReply {
    RECORD(NBrandQuickJoinResult)
    std::string guild_id;
    std::optional<NBrandInfo> guild_info;
    std::string origin_user_id;
};

struct NBrandLeaveInfo {
    RECORD(NBrandLeaveInfo)
    std::string guild_id;
    bool forced = false;  // the leader sends him away
    std::string member_id;
};

// --- Chat and gifts in it -------------------------------------------------------------------------------------------

struct NBrandChatBattlePassInfo {
    RECORD(NBrandChatBattlePassInfo)
    int battle_pass_id = 0;  // of the event
    std::string iap_trans_id;
    long long expire_time = 0;  // -1: no event was running
    int max_award_times = 0;    // how many members may take it
    int cur_award_times = 0;
    bool can_get_award = false;
};

struct NBrandChatSysInfo {
    RECORD(NBrandChatSysInfo)
    int sysType = 0;
    std::string nick_name;
    std::string user_id;
    std::string old_user_id;
    int buff_id = 0;

    enum Type { Joined = 1, Left, SentAway, NewLeader, Founded = 6 };
};

struct NBrandChatSupportInfo {
    RECORD(NBrandChatSupportInfo)
    int cur_progress = 0;
    int max_progress = 0;
    bool is_supported = false;
    long long support_id = 0;
    std::vector<std::string> helper_list;
    std::string creator;
    bool IsExpire = false;  // known here alone

    void Refresh();  // as far as the servers have told since
};

struct NBrandChatInfo {
    RECORD(NBrandChatInfo)
    long long global_seq_id = 0;  // grows with each message of the team; 0 while it is being sent
    std::string user_id;          // who has written it, or whom it is about
    int msg_type = 0;             // Type
    std::string content;          // as forms are sent: "a+b%26c"
    long long create_time = 0;
    std::optional<NBrandChatBattlePassInfo> battle_pass_gift;
    JsonNode extra;  // an NBrandChatSysInfo or an NBrandChatSupportInfo, by the type; only read

    enum Type { Text = 1, System, Help, Gift };
    bool ShouldDisplay() const;
    std::string Content() const;  // what it says
    // What it carries; none in a message of another type.
    std::optional<NBrandChatSysInfo> GetSysInfo() const;
    std::optional<NBrandChatSupportInfo> GetSupportInfo() const;
    Found<const NBrandChatBattlePassInfo> BattlePassInfo() const;
};

// The messages that the player has hidden, on this device.
struct NBrandInvisibleMsgs {
    RECORD(NBrandInvisibleMsgs)
    std::vector<long long> seqIds;
};

struct NBrandChatNewMsgInfo {
    RECORD(NBrandChatNewMsgInfo)
    std::string guild_id;
    long long global_seq_id = 0;  // the newest one here
};
struct NBrandChatNewMsgResult : BrandReply {
    RECORD(NBrandChatNewMsgResult)
    bool has_new_message = false;
    long long latest_seq_id = 0;
    long long new_chat_msg_num = 0;
    long long support_refresh_time = 0;  // another one than before: requests for help have changed
};

struct NBrandGetChatListInfo {
    RECORD(NBrandGetChatListInfo)
    std::string guild_id;
    long long global_seq_id = 0;  // the newest one here; 0: all
    long long native_version = 0;
};
struct NBrandGetChatListResult : BrandReply {
    RECORD(NBrandGetChatListResult)
    std::vector<NBrandChatInfo> new_chat_infos;  // the oldest first
    int active_member_count = 0;
    std::vector<NBrandMemberInfoSimple> left_user_data;  // who has left, but can still be read
};

struct NBrandSendChatMsg {
    RECORD(NBrandSendChatMsg)
    std::string guild_id;
    std::vector<NBrandChatInfo> chat_info;  // one
    long long cur_seq_id = 0;               // the newest one here
};
struct NBrandSendChatMsgResult : BrandReply {
    RECORD(NBrandSendChatMsgResult)
    std::vector<NBrandChatInfo> new_chat_infos;
    int active_member_count = 0;
    long long self_seq_id = 0;
    std::vector<NBrandMemberInfoSimple> left_user_data;
};

struct NBrandChatBattlePassGiftRequest {
    RECORD(NBrandChatBattlePassGiftRequest)
    std::string guild_id;
    long long chat_seq_id = 0;  // of the gift's message
};
struct NBrandChatBattlePassGiftResult : BrandReply {
    RECORD(NBrandChatBattlePassGiftResult)
    std::string create_user_id;  // who gave it
    int battle_pass_id = 0;
};

// --- Help -----------------------------------------------------------------------------------------------------------

struct NBrandCreateSupportStatus {
    RECORD(NBrandCreateSupportStatus)
    std::string guild_id;
    std::string user_id;  // who asks
    long long support_id = 0;
    int cur_progress = 0;
    int max_progress = 0;
    long long create_time = 0;
    bool is_supported = false;  // by the player
    std::vector<std::string> helper_list;
    bool IsExpire = false;  // known here alone: helping has failed
};

struct NBrandCreateSupport {
    RECORD(NBrandCreateSupport)
    std::string guild_id;
};
struct NBrandCreateSupportResult : BrandReply {
    RECORD(NBrandCreateSupportResult)
    std::optional<NBrandCreateSupportStatus> support_status;
};

struct NBrandGetSupportInfo {
    RECORD(NBrandGetSupportInfo)
    std::string guild_id;
};
struct NBrandGetSupportInfoResult : BrandReply {
    RECORD(NBrandGetSupportInfoResult)
    int daily_get_award_count = 0;  // help that the player has accepted today
    std::vector<NBrandCreateSupportStatus> support_statuses;
};

struct NBrandHelpSupportInfo {
    RECORD(NBrandHelpSupportInfo)
    std::string guild_id;
    long long support_id = 0;
};
struct NBrandHelpSupportInfoResult : BrandReply {
    RECORD(NBrandHelpSupportInfoResult)
    std::optional<NBrandCreateSupportStatus> support_status;
};

// --- The team contest -----------------------------------------------------------------------------------------------

struct NBrandRankStatus {
    RECORD(NBrandRankStatus)
    std::string rank_id;
    bool open = false;
    std::string period;
    long long open_time = 0;
    long long stop_time = 0;
    long long rank_remain_time = 0;
    bool is_active = false;
    std::string reason;
    std::string rank_sub_id;
};

struct NBrandUserRankItemData {
    RECORD(NBrandUserRankItemData)
    std::string user_id;
    std::string nick_name;
    std::string avatar;
    std::string role;
    bool can_join = false;
    long long rank = 0;
    long long score = 0;
    std::string avatar_frame;
    std::optional<NExtraMemberInfo> info;
    bool isDebug = false;  // developers have added it here

    std::string Avatar() const { return WithoutEscapes(avatar); }
    static NBrandUserRankItemData CreateSelf(std::string_view type);  // "brand_treasure" or "tour_brand"
};
struct NBrandUserRankData {
    RECORD(NBrandUserRankData)
    std::string rank_id;
    std::vector<NBrandUserRankItemData> rank_data;
};

struct NBrandRankData {
    RECORD(NBrandRankData)
    std::string guild_id;
    std::string name;
    int badge_id = 0;
    long long rank = 0;
    long long score = 0;
    std::optional<NCommonExtra> extra;
    bool HasWonTour() const { return extra && extra->last_period_tour_rank == 1; }
    bool isDebug = false;  // developers have added it here
};
struct NBrandRankListData {
    RECORD(NBrandRankListData)
    std::string rank_id;
    std::vector<NBrandRankData> rank_data;
    std::string rank_sub_id;
};

// --- Timed events of teams ------------------------------------------------------------------------------------------

struct NBrandActivityInfo {
    RECORD(NBrandActivityInfo)
    int id = 0;
    std::string type;
    std::string period_type;
    std::string period;
    long long start_time = 0;
    long long stop_time = 0;
    bool open = false;
};
struct NBrandActivityListInfo : BrandReply {
    RECORD(NBrandActivityListInfo)
    std::vector<NBrandActivityInfo> info;
};

struct NBrandActivityRequestInfo {
    RECORD(NBrandActivityRequestInfo)
    int activity_id = 0;
    std::optional<std::string> guild_id;
    std::string period;
    long long self_score = 0;
    std::optional<std::string> time_line;
};
struct NBrandActivityRankInfo : BrandReply {
    RECORD(NBrandActivityRankInfo)
    std::optional<NBrandInfo> guild_info;
    std::vector<NBrandUserRankItemData> rank_data;
    long long guild_score = 0;

    Found<const NBrandUserRankItemData> SelfBrandUserRankItemData() const;
    long long SelfRank() const;  // -1: the player is not among them
};
struct NBrandActivityUpdateRankScore : BrandReply {
    RECORD(NBrandActivityUpdateRankScore)
    long long guild_score = 0;
    long long self_score = 0;
};
struct NBrandActivityGetUserInfo : BrandReply {
    RECORD(NBrandActivityGetUserInfo)
    std::string reward_guild;  // the team whose result is rewarded
    long long reward_score = 0;
    long long reward_rank = 0;
    long long guild_score = 0;
};
