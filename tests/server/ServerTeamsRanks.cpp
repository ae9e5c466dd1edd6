// What teams play for: a tour of all teams, a match of two, and a chest that one fills together. Members report their
// own points; those of a team are the sum, also of who has left it.
#include <algorithm>

#include "core/records/JsonObject.h"
#include "engine/base/Text.h"
#include "server/ServerCalendar.h"
#include "server/ServerRanks.h"
#include "server/ServerTeams.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"

// Scores stand under the list and its period, which begins with it. The list of a chest is the ID of its event.
static std::string Key(const std::string& list, const std::string& period) { return list + "-" + period; }

// No sum is stored, so a member's score can be replaced without correcting a total.
static long long TotalOf(const KeptJson& team, const std::string& key) {
    long long total = 0;
    for (const JsonNode& score : team["scores"][key]) total += score.Integer();
    return total;
}

// Lists that are always open are no contests.
static std::optional<ServerRanks::Period> ContestOf(const GameServer& server, const std::string& list) {
    // A close of 0 marks such a list. It gives nullopt, just as a list without a period does.
    const auto period = server.Get<ServerRanks>().PeriodOf(list);
    return period && period->close ? period : std::nullopt;
}

// The start of the contest, in seconds, names its period: list "7" opened at 1000 has its scores
// under "7-1000". Empty means that none is running.
std::string ServerTeams::RunningPeriod(const std::string& list) const {
    const auto period = ContestOf(server, list);
    return period ? std::to_string(period->open) : "";
}

// Replaces the player's score in the running period: 5 and then 8 leaves 8, not 13. Who wants to
// add reads the old one first, as ScoreAll does. False means that nothing was stored.
bool ServerTeams::Score(Team& team, const ServerPlayer& player, const std::string& list, long long score) {
    const std::string period = RunningPeriod(list);
    if (period.empty()) return false;
    JsonNode& scores = team.kept.Change("scores", JsonNode::Object());
    const std::string key = Key(list, period);
    if (!scores.Has(key)) scores.Add(key, JsonNode::Object());
    scores.Find(key)->Set(player.id, score);
    return true;
}

void ServerTeams::ScoreAll(Team& team, const ServerPlayer& player, int levels) {
    for (const auto& contest : server.Get<ServerRanks>().Contests()) {
        // A contest that isn't for teams gets the empty period too, so one check skips it and the
        // closed ones.
        const std::string period = contest.isOfTeams ? RunningPeriod(contest.list) : "";
        if (period.empty()) continue;
        // Refers into what Score changes, so the sum is taken before the call: 12 known and 3
        // levels store 15.
        const JsonNode& known = team.kept["scores"][Key(contest.list, period)][player.id];
        Score(team, player, contest.list, known.Integer() + levels);
    }
}

static bool IsOfType(const std::string& list, std::string_view type) {
    for (const auto& row : NTableManager::GetBrandTournament().entries())
        if (row.RankId == list) return row.Type == type;
    return false;  // a chest
}

// The teams on one list. In a match that is an opponent of about the same size, who stays.
std::vector<const ServerTeams::Team*> ServerTeams::Rivals(const Team& team, const std::string& list,
                                                          const std::string& period) {
    std::vector<const Team*> rivals;
    // Outside a match all teams are rivals, the asking one included. SettleTours counts on that.
    if (!IsOfType(list, "brand_pk")) {
        for (const auto& each : teams) rivals.push_back(each.get());
        return rivals;
    }
    // Pairs are kept by list and period, then by team: the ID of a team leads to that of its
    // opponent.
    JsonNode& matches = kept.Change("matches", JsonNode::Object());
    const std::string key = Key(list, period);
    if (!matches.Has(key)) matches.Add(key, JsonNode::Object());
    JsonNode& opponents = *matches.Find(key);
    const Team* opponent = Find(opponents[team.id]);
    const auto distance = [&](const Team& other) {
        return std::abs(other.kept["members"].Count() - team.kept["members"].Count());
    };
    // An opponent is drawn when ranks are first asked for, and just for the running period. In a
    // past one without a pair the team stands alone.
    if (!opponent && period == RunningPeriod(list)) {
        // Teams that have a pair in this period are passed over. The nearest in number of members
        // wins, at equal distance the earlier: for 10 members, teams of 7 and 13 are equally near.
        // If none is free, the next request tries again.
        for (const auto& each : teams)
            if (each.get() != &team && !opponents.Has(each->id) && (!opponent || distance(*each) < distance(*opponent)))
                opponent = each.get();
        if (opponent) {
            // Noted in both directions, so that the opponent finds the same pair when it asks and
            // nobody else draws either team.
            opponents.Set(team.id, opponent->id);
            opponents.Set(opponent->id, team.id);
        }
    }
    rivals.push_back(&team);
    if (opponent) rivals.push_back(opponent);
    return rivals;
}

// Not const, since Rivals may draw and keep an opponent: asking for the ranks can start a match.
JsonNode ServerTeams::RanksOfTeams(const Team& team, const std::string& list, const std::string& period) {
    const std::string key = Key(list, period);
    auto rivals = Rivals(team, list, period);
    std::ranges::stable_sort(rivals, std::greater(), [&](const Team* each) { return TotalOf(each->kept, key); });
    JsonNode rows = JsonNode::Array();
    // The rank is the number of rows before this one, so the best team has 0. The last_rank from
    // SettleTours counts from 1.
    for (const Team* each : rivals)
        rows.Add(JsonObject({{"guild_id", each->id},
                             {"name", each->kept["name"]},
                             {"badge_id", each->kept["badge_id"]},
                             {"rank", rows.Count()},
                             {"score", TotalOf(each->kept, key)},
                             {"extra", JsonObject({{"last_period_tour_rank", each->kept["last_rank"]}})}}));
    return rows;
}

JsonNode ServerTeams::RanksOfMembers(const Team& team, const std::string& key) const {
    const JsonNode& scores = team.kept["scores"][key];
    // A copy of the rows, which outlives the description they come from and can be changed and
    // moved out below.
    auto members = Describe(team)["member_info"].Nodes();
    std::ranges::stable_sort(members, std::greater(),
                             [&](const JsonNode& member) { return scores[member["user_id"].Text()].Integer(); });
    JsonNode rows = JsonNode::Array();
    for (JsonNode& member : members) {
        member.Set("can_join", true);
        member.Set("rank", rows.Count());
        member.Set("score", scores[member["user_id"].Text()].Integer());
        rows.Add(std::move(member));
    }
    return rows;
}

// --- Tour and match -------------------------------------------------------------------------------------------------

JsonNode ServerTeams::RankStatus(Team&, ServerPlayer&, const JsonNode& body) {
    const std::string& list = body["rank_id"].Text();
    const auto period = ContestOf(server, list);
    JsonNode status = JsonObject({{"rank_id", list}, {"open", period.has_value()}, {"is_active", period.has_value()}});
    if (period) {
        // In seconds, as this text is part of the key of the scores. The times below are in
        // milliseconds.
        status.Set("period", std::to_string(period->open));
        status.Set("open_time", period->open * 1000);
        status.Set("stop_time", period->close * 1000);
        status.Set("rank_remain_time", (period->close - server.Now()) * 1000);
        status.Set("rank_sub_id", Key(list, std::to_string(period->open)));
    }
    return Good({{"rank_status", status}});
}

JsonNode ServerTeams::TeamRanks(Team& team, ServerPlayer&, const JsonNode& body) {
    const std::string& list = body["rank_id"].Text();
    const std::string period = body["period"] ? body["period"].Text() : RunningPeriod(list);
    if (period.empty()) return Refusal("GeneralError");
    return Good(
        {{"rank_id", list}, {"rank_data", RanksOfTeams(team, list, period)}, {"rank_sub_id", Key(list, period)}});
}

// The period is used as given and need not be running, so past scores can be read until
// SettleTours forgets them.
JsonNode ServerTeams::MemberRanks(Team& team, ServerPlayer&, const JsonNode& body) {
    const std::string& list = body["rank_id"].Text();
    return Good({{"rank_id", list}, {"rank_data", RanksOfMembers(team, Key(list, body["period"].Text()))}});
}

JsonNode ServerTeams::UpdateScore(Team& team, ServerPlayer& player, const JsonNode& body) {
    const bool isOpen = Score(team, player, body["rank_id"].Text(), body["score"].Integer());
    return isOpen ? Good() : Refusal("GeneralError");
}

// --- The chest ------------------------------------------------------------------------------------------------------

static int TargetOf(int event) {
    // The event names its chest in EventParam, and the chest has the target. A step that fails
    // gives 0, which ActivityPrize takes as no prize.
    const auto row = NTableManager::GetEventByID(event);
    int chest = 0;
    if (!row || !ParseNumber(row->EventParam, chest)) return 0;
    const auto target = NTableManager::GetBrandTreasureChestByID(chest);
    return target ? target->BrandTreasureChestTargetScore : 0;
}

JsonNode ServerTeams::Activities(ServerPlayer&, const JsonNode& body) {
    JsonNode infos = JsonNode::Array();
    for (const JsonNode& id : body["activity_ids"]) {
        const auto period = ContestOf(server, id.RawText());
        JsonNode info = JsonObject({{"id", id}, {"open", period.has_value()}});
        if (period) {
            info.Set("period", std::to_string(period->open));
            // Seconds here, but milliseconds in RankStatus.
            info.Set("start_time", period->open);
            info.Set("stop_time", period->close);
        }
        infos.Add(std::move(info));
    }
    return Good({{"info", infos}});
}

JsonNode ServerTeams::ActivityScore(Team& team, ServerPlayer& player, const JsonNode& body) {
    if (&team != Find(body["guild_id"])) return Refusal("NotHaveGuildYet");
    const std::string list = body["activity_id"].RawText(), key = Key(list, body["period"].Text());
    // With 40 kept and 25 reported it stays 40, while UpdateScore would take the 25.
    const long long score =
        std::max(body["self_score"].Integer(), team.kept["scores"][key][player.id].Integer());  // another device's
    // Score writes to the running period whatever the request says. The periods are compared
    // first, so that a late report for a past chest doesn't count for the present one.
    if (body["period"].Text() != RunningPeriod(list) || !Score(team, player, list, score))
        return Refusal("GeneralError");
    return Good({{"guild_score", TotalOf(team.kept, key)}, {"self_score", score}});
}

JsonNode ServerTeams::ActivityRanks(Team& team, ServerPlayer&, const JsonNode& body) {
    if (&team != Find(body["guild_id"])) return Refusal("NotHaveGuildYet");
    const std::string key = Key(body["activity_id"].RawText(), body["period"].Text());
    return Good({{"guild_info", Describe(team)},
                 {"rank_data", RanksOfMembers(team, key)},
                 {"guild_score", TotalOf(team.kept, key)}});
}

// Who has helped to fill a chest gets his share, wherever he is now.
JsonNode ServerTeams::ActivityPrize(ServerPlayer& player, const JsonNode& body) {
    const int event = static_cast<int>(body["activity_id"].Integer()), target = TargetOf(event);
    const std::string key = Key(std::to_string(event), body["period"].Text());
    // Scores stay with the team for which they were made, so all teams are searched, not just the
    // player's present one.
    for (const auto& team : teams) {
        const JsonNode& scores = team->kept["scores"][key];
        const long long own = scores[player.id].Integer(), total = TotalOf(team->kept, key);
        // The player needs a point of his own and the team the target: with a target of 100,
        // scores of 60 and 40 earn both a prize.
        if (own < 1 || target < 1 || total < target) continue;
        // Strictly higher scores count, so equal ones share a rank: 60, 40 and 40 get 0, 1 and 1.
        const auto isBetter = [own](const JsonNode& score) { return score.Integer() > own; };
        return Good({{"reward_guild", team->id},
                     {"reward_score", own},
                     {"reward_rank", std::ranges::count_if(scores, isBetter)},
                     {"guild_score", total}});
    }
    const Team* team = TeamOf(player);
    return Good({{"reward_guild", ""}, {"reward_rank", -1}, {"guild_score", team ? TotalOf(team->kept, key) : 0}});
}

// --- As time passes -------------------------------------------------------------------------------------------------

// The winner of a tour wears its frame until the next one is over. Scores are forgotten after three weeks.
void ServerTeams::SettleTours() {
    for (const auto& contest : server.Get<ServerRanks>().Contests()) {
        if (!IsOfType(contest.list, "brand_tournament")) continue;
        // Looks for runs that end in this very second. A call that comes after the end passes the
        // tour over.
        for (const ServerRun& run : ServerCalendar::Runs(server.Now() - 1, server.Now())) {
            if (run.event != contest.event || run.end != server.Now() || teams.empty()) continue;
            // The tour ends now, so its period comes from the run and not from RunningPeriod. Any
            // team will do as the first argument, as Rivals gives all of them for a tour. The IDs
            // are thus of existing teams, and Find needs no check.
            for (const JsonNode& row : RanksOfTeams(*teams[0], contest.list, std::to_string(run.start)))
                Find(row["guild_id"])->kept.Set("last_rank", row["rank"].Integer() + 1);
        }
    }
    const auto forget = [this](JsonNode& byKey) {
        // A copy of the keys, as Remove changes the object during the loop.
        for (const std::string& key : std::vector(byKey.Keys())) {
            long long period = 0;
            // The period follows the last dash, so dashes in the name of a list do no harm. The 21
            // days, 1,814,400 seconds, count from its start, not its end. Keys without a number
            // there stay.
            if (ParseNumber(std::string_view(key).substr(key.rfind('-') + 1), period) &&
                period + 21 * 86'400 < server.Now())
                byKey.Remove(key);
        }
    };
    // Pairs go by the same rule as scores, so neither outlives the other.
    forget(kept.Change("matches", JsonNode::Object()));
    for (const auto& team : teams) forget(team->kept.Change("scores", JsonNode::Object()));
}
