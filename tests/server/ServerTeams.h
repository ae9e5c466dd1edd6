#pragma once

#include <map>
#include <memory>
#include <random>
#include <vector>

#include "server/ServerFeature.h"

// Teams: who is in them, what they write and ask for, and what they play for. A player who is alone finds some twenty
// teams of neighbours, and neighbours who join his own.
class ServerTeams : public ServerFeature {
public:
    explicit ServerTeams(GameServer& server);
    void OnStart() override;
    void OnLevelsWon(ServerPlayer& neighbour, int count) override;
    void OnDayBegan() override { SettleTours(); }
    void OnWeekBegan() override;
    void Write() override;

private:
    // "badge_id", "name", "desp", "min_join_level", "allow_join", and what the sections below say.
    struct Team {
        std::string id;
        KeptJson kept;
    };

    // --- Members (ServerTeams.cpp): "members" [{"user_id", "role", "join_time", "weekly_help_count"}], "left" -------
    void FoundTeams();  // those of the neighbours
    Team& AddTeam(const JsonNode& settings, ServerPlayer& leader);
    void Enter(Team& team, ServerPlayer& player, const char* role);
    void Leave(ServerPlayer& player, bool isSentAway);
    void EnsureLeader(Team& team);
    Team* Find(const JsonNode& id) const;
    Team* TeamOf(const ServerPlayer& player) const;
    const char* WhyNotJoin(const Team& team, const ServerPlayer& player, int level) const;  // null: he may
    bool IsNameTaken(const JsonNode& name, const Team* except) const;
    static JsonNode PortraitOf(const ServerPlayer& player);  // what his game has sent, or else his save
    JsonNode Describe(const Team& team) const;

    JsonNode Check(ServerPlayer& player, const JsonNode&);
    JsonNode CheckName(ServerPlayer&, const JsonNode& body);
    JsonNode Create(ServerPlayer& player, const JsonNode& body);
    JsonNode Change(Team& team, ServerPlayer& player, const JsonNode& body);
    JsonNode Info(ServerPlayer& player, const JsonNode& body);
    JsonNode UpdateMember(ServerPlayer& player, const JsonNode& body);
    JsonNode Recommend(ServerPlayer& player, const JsonNode& body);
    JsonNode Search(ServerPlayer&, const JsonNode& body);
    JsonNode Join(ServerPlayer& player, const JsonNode& body);
    JsonNode JoinAny(ServerPlayer& player, const JsonNode& body);
    JsonNode LeaveOrSendAway(Team& team, ServerPlayer& player, const JsonNode& body);

    // --- Chat and help (ServerTeamsChat.cpp): "chat", "seq", "supports", "support_refresh_time" ---------------------
    JsonNode& Say(Team& team, const ServerPlayer& player, int type);  // a new message
    enum News { joined = 1, left, sentAway, newLeader, founded = 6 };
    void Tell(Team& team, const ServerPlayer& about, News news);
    void Write(Team& team, const ServerPlayer& player, std::string_view words);
    long long CountOfThoseWhoAreHere(const Team& team) const;
    JsonNode ChatSince(const Team& team, const ServerPlayer& reader, long long seq) const;
    static JsonNode ForMember(const JsonNode& request, const ServerPlayer& reader);
    bool Ask(Team& team, ServerPlayer& player);
    const char* Help(Team& team, ServerPlayer& helper, JsonNode& request);  // null: done, else why not
    void Chatter(Team& team, ServerPlayer& neighbour);

    JsonNode HasNews(Team& team, ServerPlayer&, const JsonNode& body);
    JsonNode Chat(Team& team, ServerPlayer& player, const JsonNode& body);
    JsonNode Send(Team& team, ServerPlayer& player, const JsonNode& body);
    JsonNode AskForHelp(Team& team, ServerPlayer& player, const JsonNode&);
    JsonNode Requests(Team& team, ServerPlayer& player, const JsonNode&);
    JsonNode HelpSomebody(Team& team, ServerPlayer& player, const JsonNode& body);
    JsonNode TakeGift(Team& team, ServerPlayer& player, const JsonNode& body);

    // --- Contests (ServerTeamsRanks.cpp): "scores" {"team_tour-PERIOD": {USER: score}} ------------------------------
    std::string RunningPeriod(const std::string& list) const;           // "": it is closed
    void ScoreAll(Team& team, const ServerPlayer& player, int levels);  // in all that runs
    bool Score(Team& team, const ServerPlayer& player, const std::string& list, long long score);
    std::vector<const Team*> Rivals(const Team& team, const std::string& list, const std::string& period);
    JsonNode RanksOfTeams(const Team& team, const std::string& list, const std::string& period);
    JsonNode RanksOfMembers(const Team& team, const std::string& key) const;
    void SettleTours();

    JsonNode RankStatus(Team&, ServerPlayer&, const JsonNode& body);
    JsonNode TeamRanks(Team& team, ServerPlayer&, const JsonNode& body);
    JsonNode MemberRanks(Team& team, ServerPlayer&, const JsonNode& body);
    JsonNode UpdateScore(Team& team, ServerPlayer& player, const JsonNode& body);
    JsonNode Activities(ServerPlayer&, const JsonNode& body);
    JsonNode ActivityScore(Team& team, ServerPlayer& player, const JsonNode& body);
    JsonNode ActivityRanks(Team& team, ServerPlayer&, const JsonNode& body);
    JsonNode ActivityPrize(ServerPlayer& player, const JsonNode& body);

    bool Chance(int oneOf) { return random() % oneOf == 0; }

    std::vector<std::unique_ptr<Team>> teams;
    std::map<std::string, Team*> teamOf;  // by member
    std::minstd_rand random;
};
