#include "server/ServerFeature.h"

// There are no teams yet.
class ServerTeams : public ServerFeature {
public:
    explicit ServerTeams(GameServer& server) : ServerFeature(server, "teams") {
        for (const char* path : {"create",
                                 "update",
                                 "get_guild_info",
                                 "update_member_info",
                                 "update_member_record",
                                 "join",
                                 "random_join",
                                 "leave",
                                 "chat_new_message",
                                 "send_chat_message",
                                 "get_chat_list",
                                 "create_support",
                                 "get_support_info",
                                 "help_support_info",
                                 "receive_chat_gift",
                                 "get_guild_rank_status",
                                 "get_user_rank_list",
                                 "get_guild_rank_list",
                                 "get_guild_history_rank_list",
                                 "update_user_rank_score",
                                 "activity/get_rank_info",
                                 "activity/update_rank_score",
                                 "activity/get_user_info"})
            Answer(std::string("/game/v2/guild/") + path, &ServerTeams::NoTeam);
        for (const char* path : {"list", "search"})
            Answer(std::string("/game/v2/guild/") + path, &ServerTeams::NoTeams);
        for (const char* path : {"check", "check_guild_name_repeat", "activity/get_infos"})
            Answer(std::string("/game/v2/guild/") + path, &ServerTeams::Ok);
    }

private:
    JsonNode NoTeam(ServerPlayer&, const JsonNode&) { return Refusal("NotHaveGuildYet"); }
    JsonNode NoTeams(ServerPlayer&, const JsonNode&) { return Good({{"guild_info", JsonNode::Array()}}); }
    JsonNode Ok(ServerPlayer&, const JsonNode&) { return Good(); }
};
static const ServerFeature::Listed<ServerTeams> listed;
