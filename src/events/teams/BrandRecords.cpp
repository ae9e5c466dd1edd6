/*
 * Lists, record by record, which fields travel between the game and its servers. The text of each
 * field's C++ name is its key, so renaming a field in the header changes what is sent and
 * understood. Most fields are plain server fields; names that players have chosen go through
 * givenName, which changes them on reading but not on writing. Fields that the header has and the
 * list lacks stay on this device and keep their defaults when a record is read.
 */
#include "events/teams/BrandRecords.h"

#include "core/text/GivenNames.h"

// A name that another player has chosen is read as it is shown.
static constexpr SavedType givenName{
    [](const void* value) -> JsonNode { return *static_cast<const std::string*>(value); },
    [](void* value, const JsonNode& json) {
        // Only text is taken over. With a number, say, the string keeps what it had and the next
        // line returns false.
        if (json.IsText()) *static_cast<std::string*>(value) = ShownName(json.Text());
        // A node that tests false counts as read, so a missing name is no error and the field
        // keeps its default.
        return json.IsText() || !json;
    },
    nullptr};
// For use inside DESCRIBE only, as it needs describer and Self from there. The key is the field's
// name, just as with SERVER_FIELD.
#define GIVEN_NAME(name) describer.Add(#name, FieldMark::Server, &Self::name, &givenName)

DESCRIBE(NExtraMemberInfo) { SERVER_FIELD(is_bought_credit); }

DESCRIBE(NBrandMemberInfo) {
    SERVER_FIELD(user_id);
    // This record is also sent, within requests to create or join a team; the name then goes out
    // unchanged, because only reading calls ShownName.
    GIVEN_NAME(nick_name);
    SERVER_FIELD(avatar);
    SERVER_FIELD(role);
    SERVER_FIELD(level);
    SERVER_FIELD(total_level);
    SERVER_FIELD(weekly_help_count);
    SERVER_FIELD(join_time);
    SERVER_FIELD(avatar_frame);
    SERVER_FIELD(info);
}

// isGold is left out on purpose of the exchange: after reading it is false until code here sets
// it.
DESCRIBE(NBrandMemberInfoSimple) {
    SERVER_FIELD(user_id);
    GIVEN_NAME(nick_name);
    SERVER_FIELD(avatar);
    SERVER_FIELD(avatar_frame);
}

DESCRIBE(NCommonExtra) { SERVER_FIELD(last_period_tour_rank); }

DESCRIBE(NBrandInfo) {
    SERVER_FIELD(badge_id);
    SERVER_FIELD(guild_id);
    GIVEN_NAME(name);
    SERVER_FIELD(desp);
    SERVER_FIELD(min_join_level);
    SERVER_FIELD(current_member_count);
    SERVER_FIELD(max_member_count);
    SERVER_FIELD(allow_join);
    SERVER_FIELD(member_info);
    SERVER_FIELD(weekly_help_count);
    // HasWonTour needs this: only a last_period_tour_rank of 1 counts as won, while a missing
    // extra or the default 0 does not.
    SERVER_FIELD(extra);
}

DESCRIBE(NBrandCheckData) {
    SERVER_FIELD(role);
    // Here the keys are written joinTime and guildName, and the time is text; NBrandMemberInfo has
    // join_time as a number. Making them alike would break reading.
    SERVER_FIELD(joinTime);
    SERVER_FIELD(guildName);
}

DESCRIBE(NBrandCheckResult) {
    // err_code belongs to the base BrandReply, which has no list of its own, so every answer has
    // to name it. Left out, it would stay empty and Success() would be false even for a good
    // answer. Case does not matter there: "OK" and "ok" both succeed.
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_id);
    SERVER_FIELD(data);
}

DESCRIBE(NBrandCheckNameResult) { SERVER_FIELD(err_code); }

DESCRIBE(NBrandCreateInfo) {
    SERVER_FIELD(badge_id);
    // A plain field, unlike the name in NBrandInfo: reading this record would not pass it through
    // ShownName.
    SERVER_FIELD(name);
    SERVER_FIELD(desp);
    SERVER_FIELD(min_join_level);
    SERVER_FIELD(allow_join);
    SERVER_FIELD(user_info);
}

DESCRIBE(NBrandCreatResult) {
    SERVER_FIELD(err_code);
    // Optional, so an answer may succeed and still bring no team; look before using it.
    SERVER_FIELD(guild_info);
}

DESCRIBE(NBrandUpdateInfo) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(badge_id);
    SERVER_FIELD(name);
    SERVER_FIELD(desp);
    SERVER_FIELD(min_join_level);
    SERVER_FIELD(allow_join);
}

DESCRIBE(NGetBrandResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_info);
}

DESCRIBE(NBrandMemberUpdateInfo) {
    GIVEN_NAME(nick_name);
    SERVER_FIELD(avatar);
    SERVER_FIELD(avatar_frame);
    SERVER_FIELD(info);
}

DESCRIBE(NBrandRecommandInfo) { SERVER_FIELD(max_guild_count); }

DESCRIBE(NGetRecommandBrandListResult) {
    SERVER_FIELD(err_code);
    // Under this same key NGetBrandResult has a single optional team; here it is a list, empty
    // when nothing came.
    SERVER_FIELD(guild_info);
}

DESCRIBE(NBrandSearchResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_info);
}

DESCRIBE(NBrandJoinInfo) {
    // The team's key is join_guild_id in this request, but guild_id in the answer.
    SERVER_FIELD(join_guild_id);
    SERVER_FIELD(info);
}

DESCRIBE(NBrandJoinResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_id);
    SERVER_FIELD(kick_out_cd);
}

// No team is named here; which one it became is told by guild_id in the answer.
DESCRIBE(NBrandQuickJoinInfo) { SERVER_FIELD(info); }

DESCRIBE(NBrandQuickJoinResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_id);
    SERVER_FIELD(guild_info);
    SERVER_FIELD(origin_user_id);
}

DESCRIBE(NBrandLeaveInfo) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(forced);
    SERVER_FIELD(member_id);
}

DESCRIBE(NBrandChatBattlePassInfo) {
    SERVER_FIELD(battle_pass_id);
    SERVER_FIELD(iap_trans_id);
    SERVER_FIELD(expire_time);
    SERVER_FIELD(max_award_times);
    SERVER_FIELD(cur_award_times);
    SERVER_FIELD(can_get_award);
}

DESCRIBE(NBrandChatInfo) {
    SERVER_FIELD(global_seq_id);
    SERVER_FIELD(user_id);
    SERVER_FIELD(msg_type);
    SERVER_FIELD(content);
    SERVER_FIELD(create_time);
    SERVER_FIELD(battle_pass_gift);
    // Kept as a raw node, since its form depends on msg_type. A name inside it meets givenName
    // only when the node is read as an NBrandChatSysInfo.
    SERVER_FIELD(extra);
}

DESCRIBE(NBrandChatSysInfo) {
    SERVER_FIELD(sysType);
    GIVEN_NAME(nick_name);
    SERVER_FIELD(user_id);
    SERVER_FIELD(old_user_id);
    SERVER_FIELD(buff_id);
}

// IsExpire has no line here, so a freshly read request for help is not expired, whatever an
// earlier copy said.
DESCRIBE(NBrandChatSupportInfo) {
    SERVER_FIELD(cur_progress);
    SERVER_FIELD(max_progress);
    SERVER_FIELD(is_supported);
    SERVER_FIELD(support_id);
    SERVER_FIELD(helper_list);
    SERVER_FIELD(creator);
}

// This list is kept on the device, yet its key matters as well: after renaming seqIds, a list
// saved before would no longer be found.
DESCRIBE(NBrandInvisibleMsgs) { SERVER_FIELD(seqIds); }

DESCRIBE(NBrandChatNewMsgInfo) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(global_seq_id);
}

DESCRIBE(NBrandChatNewMsgResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(has_new_message);
    SERVER_FIELD(latest_seq_id);
    SERVER_FIELD(new_chat_msg_num);
    SERVER_FIELD(support_refresh_time);
}

DESCRIBE(NBrandGetChatListInfo) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(global_seq_id);
    SERVER_FIELD(native_version);
}

DESCRIBE(NBrandGetChatListResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(new_chat_infos);
    SERVER_FIELD(active_member_count);
    SERVER_FIELD(left_user_data);
}

DESCRIBE(NBrandSendChatMsg) {
    SERVER_FIELD(guild_id);
    // A list by its form, though a request carries one message.
    SERVER_FIELD(chat_info);
    SERVER_FIELD(cur_seq_id);
}

DESCRIBE(NBrandSendChatMsgResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(new_chat_infos);
    SERVER_FIELD(active_member_count);
    SERVER_FIELD(self_seq_id);
    SERVER_FIELD(left_user_data);
}

DESCRIBE(NBrandChatBattlePassGiftRequest) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(chat_seq_id);
}

DESCRIBE(NBrandChatBattlePassGiftResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(create_user_id);
    SERVER_FIELD(battle_pass_id);
}

DESCRIBE(NBrandCreateSupportStatus) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(user_id);
    SERVER_FIELD(support_id);
    SERVER_FIELD(cur_progress);
    SERVER_FIELD(max_progress);
    SERVER_FIELD(create_time);
    SERVER_FIELD(is_supported);
    SERVER_FIELD(helper_list);
}

DESCRIBE(NBrandCreateSupport) { SERVER_FIELD(guild_id); }

DESCRIBE(NBrandCreateSupportResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(support_status);
}

DESCRIBE(NBrandGetSupportInfo) { SERVER_FIELD(guild_id); }

DESCRIBE(NBrandGetSupportInfoResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(daily_get_award_count);
    SERVER_FIELD(support_statuses);
}

DESCRIBE(NBrandHelpSupportInfo) {
    SERVER_FIELD(guild_id);
    SERVER_FIELD(support_id);
}

DESCRIBE(NBrandHelpSupportInfoResult) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(support_status);
}

DESCRIBE(NBrandRankStatus) {
    SERVER_FIELD(rank_id);
    SERVER_FIELD(open);
    SERVER_FIELD(period);
    SERVER_FIELD(open_time);
    SERVER_FIELD(stop_time);
    SERVER_FIELD(rank_remain_time);
    SERVER_FIELD(is_active);
    SERVER_FIELD(reason);
    SERVER_FIELD(rank_sub_id);
}

// isDebug is not listed, so rows from the servers have it false. The same holds for
// NBrandRankData.
DESCRIBE(NBrandUserRankItemData) {
    SERVER_FIELD(user_id);
    GIVEN_NAME(nick_name);
    SERVER_FIELD(avatar);
    SERVER_FIELD(role);
    SERVER_FIELD(can_join);
    // BrandRanks does not read this for members but orders them by score; for teams it does use
    // rank.
    SERVER_FIELD(rank);
    SERVER_FIELD(score);
    SERVER_FIELD(avatar_frame);
    SERVER_FIELD(info);
}

DESCRIBE(NBrandUserRankData) {
    SERVER_FIELD(rank_id);
    SERVER_FIELD(rank_data);
}

DESCRIBE(NBrandRankData) {
    SERVER_FIELD(guild_id);
    GIVEN_NAME(name);
    SERVER_FIELD(badge_id);
    SERVER_FIELD(rank);
    SERVER_FIELD(score);
    SERVER_FIELD(extra);
}

DESCRIBE(NBrandRankListData) {
    SERVER_FIELD(rank_id);
    SERVER_FIELD(rank_data);
    SERVER_FIELD(rank_sub_id);
}

DESCRIBE(NBrandActivityInfo) {
    SERVER_FIELD(id);
    SERVER_FIELD(type);
    SERVER_FIELD(period_type);
    SERVER_FIELD(period);
    SERVER_FIELD(start_time);
    SERVER_FIELD(stop_time);
    SERVER_FIELD(open);
}

DESCRIBE(NBrandActivityListInfo) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(info);
}

DESCRIBE(NBrandActivityRequestInfo) {
    SERVER_FIELD(activity_id);
    // guild_id and time_line are optional texts: unset, they do not travel at all, which differs
    // from sending an empty text.
    SERVER_FIELD(guild_id);
    SERVER_FIELD(period);
    SERVER_FIELD(self_score);
    SERVER_FIELD(time_line);
}

DESCRIBE(NBrandActivityRankInfo) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_info);
    // The same kind of rows as in NBrandUserRankData, so BrandRanks can take either list.
    SERVER_FIELD(rank_data);
    SERVER_FIELD(guild_score);
}

DESCRIBE(NBrandActivityUpdateRankScore) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(guild_score);
    SERVER_FIELD(self_score);
}

DESCRIBE(NBrandActivityGetUserInfo) {
    SERVER_FIELD(err_code);
    SERVER_FIELD(reward_guild);
    SERVER_FIELD(reward_score);
    SERVER_FIELD(reward_rank);
    SERVER_FIELD(guild_score);
}
