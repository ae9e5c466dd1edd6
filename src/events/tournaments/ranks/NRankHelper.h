#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "events/rewards/chests/NChestUtils.h"
#include "events/tournaments/ranks/RankEvents.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "tables/TournamentTables.h"

class JsonNode;

namespace NJson {
struct RankData;
struct RankItemData;
struct UserBrief;
}  // namespace NJson

class NRankHelper {
public:
    // --- What all rank lists share: from the servers' answers to rows ------------------------------------------------
    static std::shared_ptr<UIRankData> CreateList(const NJson::RankData& reply);
    static std::vector<UIRankRow> CreateRows(const std::vector<NJson::RankItemData>& list);  // each player once
    // Asks the servers for names and looks; they stand in the rows when it calls back with true.
    static void GetUserBriefs(std::vector<UIRankRow> rows, bool withSteps, std::function<void(bool ok)> callback);
    static void ReadBrief(UIRankItemData& row, const NJson::UserBrief& brief);
    static int JsonParseInt(const JsonNode& node, const char* key);  // -1: it is not there, or no number
    static bool JsonParseBool(const JsonNode& node, const char* key);

    // --- The lists of the world ------------------------------------------------------------------------------------
    static const char* GetRankIdByType(RankType type);
    static int GetMaxRankRegion();                // so many places are shown
    static int GetLastRankRegion();               // so many places are counted: behind it all read "100+"
    static std::string RankText(long long rank);  // of a rank from 0 on
    // Puts the player behind a list in which he has no place; his rank there. A closed challenge has only its first.
    static long long AppendSelf(RankType type, std::vector<UIRankRow>& rows);

    // The weekend challenge in one number: who has passed more stages is ahead, then who has used fewer moves.
    static long long GetChallengeRankScore(int stage, int usedStep);
    static std::pair<int, int> ParseChallengeRankScore(long long score);  // stage, used moves

    static NChestUtils::Rewards GetRewardsByRankType(RankType type, const NTableRankings::Entry& region);
    static int GetRewardCountdown();  // seconds until the next prizes: each Monday at 05:00 UTC
};
