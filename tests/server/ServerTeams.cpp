/*
 * Runs the teams: who is in them, what their members ask of them, and the life of those that
 * neighbours fill. Each team has its own kept file, while the feature's own file lists only their
 * ids. The constructor loads them, and OnStart founds the first ones or mends the loaded ones.
 * Joining and leaving go through Enter and Leave, which keep the list of members and teamOf in
 * step; nothing else should add a member. Requests are answered by methods from two tables, of
 * which the second is for members only.
 */
#include "server/ServerTeams.h"

#include <algorithm>

#include "core/records/JsonObject.h"
#include "engine/base/Text.h"
#include "server/ServerNeighbours.h"
#include "tables/ConfigTables.h"
#include "tables/PlayerTables.h"

static const ServerFeature::Listed<ServerTeams> listed;

static constexpr int closed = 1, open = 2;  // "allow_join"
static constexpr int day = 86'400;

static int MostMembers() {
    const auto config = NTableManager::GetGameConfig().entries();
    return config.empty() ? 30 : config[0].BrandMemberMax;
}

ServerTeams::ServerTeams(GameServer& server) : ServerFeature(server, "teams") {
    using T = ServerTeams;
    const std::string guild = "/game/v2/guild/";
    // These answer anybody, with or without a team, and look for the team themselves if they need
    // one.
    const std::pair<const char*, JsonNode (T::*)(ServerPlayer&, const JsonNode&)> answers[] = {
        {"check", &T::Check},
        {"check_guild_name_repeat", &T::CheckName},
        {"create", &T::Create},
        {"get_guild_info", &T::Info},
        {"update_member_info", &T::UpdateMember},
        {"update_member_record", &T::UpdateMember},
        {"list", &T::Recommend},
        {"search", &T::Search},
        {"join", &T::Join},
        {"random_join", &T::JoinAny},
        {"activity/get_infos", &T::Activities},
        {"activity/get_user_info", &T::ActivityPrize},
    };
    for (const auto& [path, method] : answers) Answer(guild + path, method);
    const std::pair<const char*, JsonNode (T::*)(Team&, ServerPlayer&, const JsonNode&)> answersToMembers[] = {
        {"update", &T::Change},
        {"leave", &T::LeaveOrSendAway},
        {"chat_new_message", &T::HasNews},
        {"get_chat_list", &T::Chat},
        {"send_chat_message", &T::Send},
        {"create_support", &T::AskForHelp},
        {"get_support_info", &T::Requests},
        {"help_support_info", &T::HelpSomebody},
        {"receive_chat_gift", &T::TakeGift},
        {"get_guild_rank_status", &T::RankStatus},
        {"get_user_rank_list", &T::MemberRanks},
        {"get_guild_rank_list", &T::TeamRanks},
        {"get_guild_history_rank_list", &T::TeamRanks},
        {"update_user_rank_score", &T::UpdateScore},
        {"activity/update_rank_score", &T::ActivityScore},
        {"activity/get_rank_info", &T::ActivityRanks},
    };
    // Looks up the team once for all of these methods, so they can rely on a team to which the
    // caller belongs.
    for (const auto& [path, method] : answersToMembers)
        Answer(guild + path, [this, method = method](ServerPlayer& player, const JsonNode& body) {
            Team* team = TeamOf(player);
            return team ? (this->*method)(*team, player, body) : Refusal("NotHaveGuildYet");
        });

    // What any member can be told to do: NAME, and more behind it.
    const auto order = [this](const char* usage, const char* meaning, auto carryOut) {
        // Takes the name off the front of the text, so that carryOut sees only what stands behind
        // it. If carryOut gives false, the order is answered with a refusal.
        Order(usage, meaning, [this, carryOut](std::string_view text) -> std::optional<std::string> {
            ServerPlayer* player = TakeName(this->server, text);
            if (!player) return "nobody has that name\n";
            Team* team = TeamOf(*player);
            return carryOut(*player, team, text) ? "" : "that cannot be\n";
        });
    };
    order("enter NAME TEAM", "somebody joins a team", [this](ServerPlayer& player, Team* team, std::string_view name) {
        const auto wanted = std::ranges::find(teams, name, [](const auto& each) { return each->kept["name"].Text(); });
        // Only two things hinder an ordered entry: that he has a team already, or that no team has
        // exactly this name. WhyNotJoin is not asked, so he also gets into closed or full teams.
        if (team || wanted == teams.end()) return false;
        return Enter(**wanted, player, "member"), true;
    });
    order("leave NAME", "somebody leaves his team", [this](ServerPlayer& player, Team* team, std::string_view) {
        if (team) Leave(player, false);
        return team != nullptr;
    });
    order("write NAME TEXT", "somebody writes to his team",
          [this](ServerPlayer& player, Team* team, std::string_view text) {
              if (team) Write(*team, player, text);
              return team != nullptr;
          });
    order("ask NAME", "somebody asks his team for hearts",
          [this](ServerPlayer& player, Team* team, std::string_view) { return team && Ask(*team, player); });
    order("help NAME", "somebody helps all who ask in his team",
          [this](ServerPlayer& player, Team* team, std::string_view) {
              bool hasHelped = false;
              // Goes through all requests without stopping at the first success; one that worked
              // is enough for the order to count.
              if (team)
                  for (JsonNode& support : team->kept.Change("supports").Nodes())
                      hasHelped |= !Help(*team, player, support);
              return hasHelped;
          });

    for (const JsonNode& id : kept["teams"]) {
        // The map and other code point to teams directly. As each is held by its own pointer, it
        // stays where it is when the list grows.
        auto team = std::make_unique<Team>(id.Text(), Keep("teams/" + id.Text()));
        if (!team->kept["members"]) continue;  // its file was damaged
        for (const JsonNode& member : team->kept["members"]) teamOf[member["user_id"].Text()] = team.get();
        teams.push_back(std::move(team));
    }
}

void ServerTeams::OnStart() {
    // Only a server without teams founds them, so teams loaded from files are never doubled.
    if (teams.empty()) return FoundTeams();
    for (const auto& team : teams) {  // accounts may have been damaged
        // A member whose account is not found is dropped. That may have been the leader, so a new
        // one is chosen afterwards.
        std::erase_if(team->kept.Change("members").Nodes(),
                      [this](const JsonNode& member) { return !server.Find(member["user_id"].Text()); });
        EnsureLeader(*team);
    }
}

void ServerTeams::Write() {
    // Writes the list of ids; the teams' own files follow one by one.
    ServerFeature::Write();
    for (const auto& team : teams) team->kept.Write();
}

// --- The neighbours' teams ------------------------------------------------------------------------------------------

void ServerTeams::FoundTeams() {
    static constexpr const char* names[] = {
        "The Early Birds",  "Tea at Five",   "Muddy Boots",    "Hedgehog Lane",   "The Sofa Club",
        "Paint and Polish", "Garden Gnomes", "Seven Teapots",  "Lazy Sundays",    "The Fence Painters",
        "Cats on Roofs",    "Odd Socks",     "Sunflower Hill", "The Cosy Corner", "Second Breakfast",
        "Lamp Lighters",    "The Bookworms", "Kite Weather",   "Cinnamon Buns",   "The Old Mill",
    };
    const auto& neighbours = server.Get<ServerNeighbours>().All();
    const auto logos = NTableManager::GetBrandLogoAvatar().entries();
    size_t next = 0;
    for (int i = 0; i < static_cast<int>(std::size(names)); ++i) {
        // Sizes grow from 5 to 30 over the 20 names: the first team has 5 members, the second 6,
        // the eleventh 18 and the last 30.
        const size_t size = 5 + i * 25 / (std::size(names) - 1);
        // Teams take neighbours in turn, and nobody is used twice. With 12 neighbours there are
        // two teams, of 5 and 6, as the third would need 7 more.
        if (next + size > neighbours.size()) return;
        // The lowest levels go round through 0, 10, 20 and 30, and every seventh team is closed.
        Team& team = AddTeam(JsonObject({{"name", names[i]},
                                         {"badge_id", logos.empty() ? 1 : logos[i % logos.size()].Id},
                                         {"desp", "We help each other."},
                                         {"min_join_level", i % 4 * 10},
                                         {"allow_join", i % 7 == 6 ? closed : open}}),
                             *neighbours[next]);
        // Starts at 1 because AddTeam has already entered the first neighbour as leader.
        for (size_t member = 1; member < size; ++member) Enter(team, *neighbours[next + member], "member");
        next += size;
    }
}

void ServerTeams::OnLevelsWon(ServerPlayer& neighbour, int count) {
    // A neighbour with a team scores and chats there. Only those without one go on to look for a
    // team.
    if (Team* team = TeamOf(neighbour)) {
        ScoreAll(*team, neighbour, count);
        return Chatter(*team, neighbour);
    }
    // Some ten a day join a team with a player in it.
    for (const auto& team : teams) {
        const bool hasPlayer = std::ranges::any_of(team->kept["members"], [this](const JsonNode& member) {
            const ServerPlayer* player = server.Find(member["user_id"].Text());
            return player && player->IsHuman();
        });
        // The return matters: he may belong to one team only, so the search ends with the first
        // that takes him.
        if (hasPlayer && Chance(20) && !WhyNotJoin(*team, neighbour, LevelOf(neighbour)))
            return Enter(*team, neighbour, "member");
    }
}

// --- Members --------------------------------------------------------------------------------------------------------

ServerTeams::Team* ServerTeams::Find(const JsonNode& id) const {
    const auto team = std::ranges::find(teams, id.Text(), [](const auto& each) { return each->id; });
    // Null for an unknown id, which the callers turn into a refusal.
    return team == teams.end() ? nullptr : team->get();
}

ServerTeams::Team* ServerTeams::TeamOf(const ServerPlayer& player) const {
    const auto team = teamOf.find(player.id);
    return team == teamOf.end() ? nullptr : team->second;
}

JsonNode ServerTeams::PortraitOf(const ServerPlayer& player) {
    const JsonNode& profile = player.kept["file"]["data"]["_profileData"];
    // Begins with what the save says; what the game has told under "member" is then put over it.
    // The level can therefore differ from that of LevelOf.
    JsonNode portrait = JsonObject({{"user_id", player.id},
                                    {"nick_name", NameOf(player)},
                                    {"avatar", profile["_iconId"].Text()},
                                    {"avatar_frame", profile["_frameId"].Text()},
                                    {"level", LevelOf(player)},
                                    {"total_level", LevelOf(player)}});
    // Who has just joined has not told all yet.
    for (const char* key : {"nick_name", "avatar", "avatar_frame", "level", "total_level", "info"})
        if (const JsonNode& told = player.kept["member"][key]; told != JsonNode("")) portrait.Set(key, told);
    return portrait;
}

JsonNode ServerTeams::Describe(const Team& team) const {
    JsonNode members = JsonNode::Array();
    int help = 0;
    for (const JsonNode& member : team.kept["members"]) {
        const ServerPlayer* player = server.Find(member["user_id"].Text());
        // A member whose account is not found still appears, with only what the team itself knows
        // of him: id, role, time of joining and help.
        JsonNode portrait = player ? PortraitOf(*player) : JsonNode::Object();
        portrait.Merge(member);
        members.Add(std::move(portrait));
        // The team's help is not kept anywhere but added up here from its members.
        help += static_cast<int>(member["weekly_help_count"].Integer());
    }
    return JsonObject({{"badge_id", team.kept["badge_id"]},
                       {"guild_id", team.id},
                       {"name", team.kept["name"]},
                       {"desp", team.kept["desp"]},
                       {"min_join_level", team.kept["min_join_level"]},
                       {"current_member_count", members.Count()},
                       {"max_member_count", MostMembers()},
                       {"allow_join", team.kept["allow_join"]},
                       {"member_info", members},
                       {"weekly_help_count", help},
                       {"extra", JsonObject({{"last_period_tour_rank", team.kept["last_rank"]}})}});
}

ServerTeams::Team& ServerTeams::AddTeam(const JsonNode& settings, ServerPlayer& leader) {
    const std::string id = server.NewId("");
    // Without this entry the constructor would not load the team's file at the next start.
    kept.Change("teams").Add(id);
    teams.push_back(std::make_unique<Team>(id, Keep("teams/" + id)));
    Team& team = *teams.back();
    // Only these five are taken, as the settings can be a whole request with other things in it.
    for (const char* key : {"badge_id", "name", "desp", "min_join_level", "allow_join"})
        team.kept.Set(key, settings[key]);
    // Comes last, when the team has its name and settings, and makes the leader its first member.
    Enter(team, leader, "leader");
    return team;
}

void ServerTeams::Enter(Team& team, ServerPlayer& player, const char* role) {
    // New members go to the end, so the list stays in order of joining, on which EnsureLeader
    // relies.
    team.kept.Change("members").Add(
        JsonObject({{"user_id", player.id}, {"role", role}, {"join_time", server.Now()}, {"weekly_help_count", 0}}));
    teamOf[player.id] = &team;
    // Counted after he was added: 1 means that he is the founder.
    Tell(team, player, team.kept["members"].Count() == 1 ? founded : joined);
}

// A team without members is gone.
void ServerTeams::Leave(ServerPlayer& player, bool isSentAway) {
    static constexpr int remembered = 50;
    // He must be in a team, or this reads through null. Callers check it first.
    Team& team = *TeamOf(player);
    auto& members = team.kept.Change("members").Nodes();
    std::erase_if(members, [&](const JsonNode& member) { return member["user_id"].Text() == player.id; });
    teamOf.erase(player.id);
    if (members.empty()) {
        std::erase(kept.Change("teams").Nodes(), JsonNode(team.id));
        // This destroys the team, so neither this method nor a caller may touch it after the last
        // member has left.
        std::erase_if(teams, [&](const auto& each) { return each.get() == &team; });
        return;
    }
    auto& gone = team.kept.Change("left").Nodes();
    // Keeps the last 50 who left; the one who went first makes room.
    if (gone.size() >= remembered) gone.erase(gone.begin());
    gone.push_back(PortraitOf(player));
    // Told before a new leader is named, so that the two pieces of news come in the order in which
    // they happened.
    Tell(team, player, isSentAway ? sentAway : left);
    EnsureLeader(team);
}

// Who has been there longest follows a leader who is gone.
void ServerTeams::EnsureLeader(Team& team) {
    auto& members = team.kept.Change("members").Nodes();
    const auto leads = [](const JsonNode& member) { return member["role"].Text() == "leader"; };
    if (members.empty() || std::ranges::any_of(members, leads)) return;
    // The first in the list has been there longest.
    members[0].Set("role", "leader");
    // His account must exist, as the result of Find is used unchecked. OnStart therefore drops
    // members without one before it comes here.
    Tell(team, *server.Find(members[0]["user_id"].Text()), newLeader);
}

static bool IsLeader(const KeptJson& team, const std::string& id) {
    return std::ranges::any_of(team["members"], [&](const JsonNode& member) {
        return member["user_id"].Text() == id && member["role"].Text() == "leader";
    });
}

// --- Answers --------------------------------------------------------------------------------------------------------

JsonNode ServerTeams::Check(ServerPlayer& player, const JsonNode&) {
    const Team* team = TeamOf(player);
    // No team is a good answer with an empty id, not a refusal.
    if (!team) return Good({{"guild_id", ""}});
    const char* role = IsLeader(team->kept, player.id) ? "leader" : "member";
    return Good({{"guild_id", team->id}, {"data", JsonObject({{"role", role}, {"guildName", team->kept["name"]}})}});
}

bool ServerTeams::IsNameTaken(const JsonNode& name, const Team* except) const {
    return std::ranges::any_of(teams, [&](const auto& team) {
        // Upper and lower case do not make a different name. The exception lets a team keep its
        // own name when its leader changes other settings.
        return team.get() != except && SameIgnoringCase(team->kept["name"].Text(), name.Text());
    });
}

JsonNode ServerTeams::CheckName(ServerPlayer&, const JsonNode& body) {
    return IsNameTaken(body["name"], nullptr) ? Refusal("GuildNameExist") : Good();
}

JsonNode ServerTeams::Create(ServerPlayer& player, const JsonNode& body) {
    if (TeamOf(player)) return Refusal("HasJoinGuild");
    if (body["name"].Text().empty()) return Refusal("ParamsError");
    if (IsNameTaken(body["name"], nullptr)) return Refusal("GuildNameExist");
    // Stored before the team is described, because the description reads it through PortraitOf.
    player.kept.Set("member", body["user_info"]);
    return Good({{"guild_info", Describe(AddTeam(body, player))}});
}

JsonNode ServerTeams::Change(Team& team, ServerPlayer& player, const JsonNode& body) {
    if (!IsLeader(team.kept, player.id)) return Refusal("PermissionsInsufficient");
    if (body["name"].Text().empty()) return Refusal("ParamsError");
    if (IsNameTaken(body["name"], &team)) return Refusal("GuildNameExist");
    // All five are overwritten each time, so a request has to carry them all and not only what is
    // new.
    for (const char* key : {"badge_id", "name", "desp", "min_join_level", "allow_join"}) team.kept.Set(key, body[key]);
    return Good();
}

JsonNode ServerTeams::Info(ServerPlayer& player, const JsonNode& body) {
    const Team* team = Find(body["guild_id"]);
    // A game that asks for its own team may still hold the id of one that he has left. It is then
    // told so, even if that team exists; without "is_self" anybody can look at any team.
    if (body["is_self"].Bool() && (!team || team != TeamOf(player))) return Refusal("NotHaveGuildYet");
    return team ? Good({{"guild_info", Describe(*team)}}) : Refusal("NoSuchGuild");
}

JsonNode ServerTeams::UpdateMember(ServerPlayer& player, const JsonNode& body) {
    // Merged, so that a request with a few values leaves the others standing. Creating and joining
    // replace the whole record instead.
    player.kept.Change("member", JsonNode::Object()).Merge(body);
    return Good();
}

const char* ServerTeams::WhyNotJoin(const Team& team, const ServerPlayer& player, int level) const {
    // The first reason that applies is given, and null means that he may join. The level is handed
    // in because callers take it from different places: the request, the portrait or the save.
    if (team.kept["allow_join"].Integer() == closed) return "CannotJoinGuild";
    if (team.kept["members"].Count() >= MostMembers()) return "GuildMemberMax";
    if (level < team.kept["min_join_level"].Integer()) return "GuildJoinNeedLevelNotEnough";
    // Holds the time until which he is kept out. It runs out by itself: sent away at 1,000,000, he
    // may return from 1,086,400 on.
    return player.kept["sent_away"][team.id].Integer() > server.Now() ? "HasBeenKickoutRecent" : nullptr;
}

JsonNode ServerTeams::Recommend(ServerPlayer& player, const JsonNode& body) {
    const int level = static_cast<int>(PortraitOf(player)["level"].Integer());
    JsonNode list = JsonNode::Array();
    // Goes through the teams in the order of the list and takes the first that would have him, up
    // to the number asked for.
    for (const auto& team : teams)
        if (list.Count() < body["max_guild_count"].Integer() && !WhyNotJoin(*team, player, level))
            list.Add(Describe(*team));
    return Good({{"guild_info", list}});
}

JsonNode ServerTeams::Search(ServerPlayer&, const JsonNode& body) {
    static constexpr int most = 20;
    // Both sides are put into lower case, and the query may stand anywhere in a name. An empty
    // query fits every name and so lists the first 20 teams.
    const std::string query = ToLower(Trimmed(body["query"].Text()));
    JsonNode list = JsonNode::Array();
    for (const auto& team : teams)
        if (list.Count() < most && ToLower(team->kept["name"].Text()).find(query) != query.npos)
            list.Add(Describe(*team));
    return Good({{"guild_info", list}});
}

JsonNode ServerTeams::Join(ServerPlayer& player, const JsonNode& body) {
    Team* team = Find(body["join_guild_id"]);
    if (TeamOf(player)) return Refusal("HasJoinGuild");
    if (!team) return Refusal("NoSuchGuild");
    if (const char* reason = WhyNotJoin(*team, player, static_cast<int>(body["info"]["level"].Integer()))) {
        JsonNode reply = Refusal(reason);
        // Seconds until he may come back, sent with whatever reason was found. It is 0 if he was
        // never sent away or the time is over.
        reply.Add("kick_out_cd", std::max(player.kept["sent_away"][team->id].Integer() - server.Now(), 0LL));
        return reply;
    }
    player.kept.Set("member", body["info"]);
    Enter(*team, player, "member");
    return Good({{"guild_id", team->id}});
}

// The fullest team that takes him.
JsonNode ServerTeams::JoinAny(ServerPlayer& player, const JsonNode& body) {
    if (TeamOf(player)) return Refusal("HasJoinGuild");
    const int level = static_cast<int>(body["info"]["level"].Integer());
    // Of teams that are equally full the earliest in the list wins, as a later one must have more
    // members to replace it.
    Team* best = nullptr;
    for (const auto& team : teams)
        if (!WhyNotJoin(*team, player, level) &&
            (!best || team->kept["members"].Count() > best->kept["members"].Count()))
            best = team.get();
    if (!best) return Refusal("NoSuchGuild");
    player.kept.Set("member", body["info"]);
    Enter(*best, player, "member");
    return Good({{"guild_id", best->id}, {"guild_info", Describe(*best)}});
}

JsonNode ServerTeams::LeaveOrSendAway(Team& team, ServerPlayer& player, const JsonNode& body) {
    // One request serves both: with his own id he leaves, with another's he sends that member
    // away, which only the leader can do.
    const bool isSentAway = body["member_id"].Text() != player.id;
    ServerPlayer* member = server.Find(body["member_id"].Text());
    if (!member || TeamOf(*member) != &team) return Refusal("MemberNotInGuild");
    if (isSentAway && !IsLeader(team.kept, player.id)) return Refusal("PermissionsInsufficient");
    // Noted before Leave, which may destroy the team and with it the id.
    if (isSentAway) member->kept.Change("sent_away", JsonNode::Object()).Set(team.id, server.Now() + day);
    Leave(*member, isSentAway);
    return Good();
}

void ServerTeams::OnWeekBegan() {
    // Only the count of help begins anew each week; as Describe adds it up, the team's sum falls
    // to 0 with it.
    for (const auto& team : teams)
        for (JsonNode& member : team->kept.Change("members").Nodes()) member.Set("weekly_help_count", 0);
}
