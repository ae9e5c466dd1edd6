#include <algorithm>

#include "core/records/JsonObject.h"
#include "server/ServerFeature.h"

// Rank lists: the best first.
class ServerRanks : public ServerFeature {
public:
    explicit ServerRanks(GameServer& server) : ServerFeature(server, "ranks") {
        Answer("/game/v2/rank/get_rank_info", &ServerRanks::Info);
        Answer("/game/v2/rank/list", &ServerRanks::List);
        Answer("/game/v2/rank/update", &ServerRanks::Update);
    }

private:
    JsonNode Info(ServerPlayer&, const JsonNode& body);
    JsonNode List(ServerPlayer& player, const JsonNode& body);
    JsonNode Update(ServerPlayer&, const JsonNode& body);
};
static const ServerFeature::Listed<ServerRanks> listed;

JsonNode ServerRanks::Info(ServerPlayer&, const JsonNode& body) {
    const auto day = [this](int days) { return std::to_string((server.Now() / 86400 + days) * 86'400'000LL); };
    return Good({{"rank_info", JsonObject({{"rank_id", body["rank_id"]},
                                           {"open", true},
                                           {"period", "1"},
                                           {"open_time", day(0)},
                                           {"stop_time", day(7)}})}});
}

static long long ScoreOf(const JsonNode& row) { return row["score"].Integer(); }

JsonNode ServerRanks::Update(ServerPlayer&, const JsonNode& body) {
    auto& rows = kept.Change(body["rank_id"].Text()).Nodes();
    const JsonNode& uid = body["uid"];
    const long long score = body["score"].Integer();
    const auto known = std::ranges::find_if(rows, [&](const JsonNode& row) { return row["uid"] == uid; });
    const int mode = static_cast<int>(body["mode"].Integer());  // 0: any score, 1: only better ones, 2: lower ones
    if (known == rows.end())
        rows.push_back(JsonObject({{"uid", uid}, {"score", score}, {"join_order", rows.size()}}));
    else if (mode == 0 || (mode == 1) == (score > ScoreOf(*known)))
        known->Set("score", score);
    std::ranges::stable_sort(rows, std::greater(), ScoreOf);
    return Good();
}

// The ranks from "rank_start" to "rank_end", where -1 is the last one, and those around the player.
JsonNode ServerRanks::List(ServerPlayer& player, const JsonNode& body) {
    const JsonNode& rows = kept[body["rank_id"].Text()];
    long long self = -1;
    for (int rank = 0; rank < rows.Count(); ++rank)
        if (rows[rank]["uid"].Text() == player.id) self = rank;
    const long long near = body["self_near"].Integer(), first = body["rank_start"].Integer(),
                    end = body["rank_end"].Integer();
    JsonNode list = JsonNode::Array();
    for (int rank = 0; rank < rows.Count(); ++rank) {
        const bool isWanted = rank >= first && (end < 0 || rank <= end);
        if (!isWanted && (self < 0 || std::abs(rank - self) > near)) continue;
        const JsonNode& row = rows[rank];
        list.Add(JsonObject({{"uid", row["uid"]},
                             {"score", std::to_string(ScoreOf(row))},
                             {"rank", std::to_string(rank)},
                             {"join_order", row["join_order"]}}));
    }
    return Good({{"rank_id", body["rank_id"]},
                 {"self_rank", std::to_string(self)},
                 {"rank_sub_id", body["rank_sub_id"]},
                 {"lists", list}});
}
