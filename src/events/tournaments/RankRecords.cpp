/*
 * Fills the rank records from the servers' JSON. RankData hands each node of "lists" on to
 * RankItemData, and every number goes through one helper that reads a node's raw text.
 */
#include "events/tournaments/RankRecords.h"

#include "engine/base/Text.h"

// The servers write most numbers as texts.
static long long Number(const JsonNode& json) {
    long long number = 0;
    ParseNumber(json.RawText(), number);
    return number;
}

void NJson::RankItemData::ReadJson(const JsonNode& json) {
    uid = json["uid"].Text();
    score = Number(json["score"]);
    rank = Number(json["rank"]);
    join_order = Number(json["join_order"]);
}

void NJson::RankData::ReadJson(const JsonNode& json) {
    rankId = json["rank_id"].Text();
    selfRank = Number(json["self_rank"]);
    rankSubId = json["rank_sub_id"].Text();
    rankOpenTime = Number(json["room_open_time"]);
    rankCloseTime = Number(json["activity_close_time"]);
    // Without this, a record that is read twice would keep its old rows before the new ones.
    rankList.clear();
    for (const JsonNode& row : json["lists"].Nodes()) rankList.emplace_back().ReadJson(row);
}

void NJson::RankInfo::ReadJson(const JsonNode& json) {
    rankId = json["rank_id"].Text();
    open = json["open"].Bool();
    period = json["period"].Text();
    // These two come in milliseconds and are kept in seconds: 5999 becomes 5. The times of
    // RankData are taken as they come.
    openTime = Number(json["open_time"]) / 1000;
    stopTime = Number(json["stop_time"]) / 1000;
}
