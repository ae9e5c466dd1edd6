#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"

// Rank lists as the servers tell them. Ranks begin at 0 there; times are seconds since 1970.
namespace NJson {

struct RankItemData {
    std::string uid;
    long long score = 0;
    long long rank = 0;
    long long join_order = 0;  // in which players have entered the list

    void ReadJson(const JsonNode& json);
};

struct RankData {
    std::string rankId;
    long long selfRank = 0;  // below 0: the player is not ranked
    std::string rankSubId;   // the group in which he plays
    long long rankOpenTime = 0;
    long long rankCloseTime = 0;
    std::vector<RankItemData> rankList;

    void ReadJson(const JsonNode& json);
};

// Whether a list is open, and since when and until when.
struct RankInfo {
    std::string rankId;
    bool open = false;
    std::string period;
    long long openTime = 0;
    long long stopTime = 0;

    void ReadJson(const JsonNode& json);
};

}  // namespace NJson
