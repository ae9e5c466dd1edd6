/*
 * Turns the festival's daily gifts into JSON and back, with one pair of helpers for both today's
 * gifts and the history. The two lists share the layout of an entry except for refreshTime, which
 * only the history writes. The keys in WriteGifts and ReadGifts must stay the same, or a saved
 * gift loses that value on the next load.
 */
#include "userdata/NFestivalGiftData.h"

std::string NFestivalGiftData::GiftInfo::ToString() const {
    return Format("roomId={0},furnitureGroupId={1},isFurniture={2},selectshowIndex={3},got={4}", roomId,
                  furnitureGroupId, isFurniture, selectshowIndex, got);
}

static JsonNode WriteGifts(const std::vector<NFestivalGiftData::GiftInfo>& gifts, bool isHistory) {
    JsonNode json = JsonNode::Array();
    for (const auto& gift : gifts) {
        JsonNode entry = JsonNode::Object();
        entry.Add("roomId", gift.roomId);
        entry.Add("isFurniture", gift.isFurniture);
        entry.Add("furnitureGroupId", gift.furnitureGroupId);
        entry.Add("selectshowIndex", gift.selectshowIndex);
        entry.Add("got", gift.got);
        // ReadGifts asks for this key in both lists, though today's gifts never carry it.
        if (isHistory) entry.Add("refreshTime", gift.refreshTime);
        json.Add(std::move(entry));
    }
    return json;
}

static std::vector<NFestivalGiftData::GiftInfo> ReadGifts(const JsonNode& json) {
    std::vector<NFestivalGiftData::GiftInfo> gifts;
    for (const JsonNode& entry : json)
        gifts.push_back({static_cast<int>(entry["roomId"].Integer()), entry["isFurniture"].Bool(),
                         static_cast<int>(entry["furnitureGroupId"].Integer()),
                         static_cast<int>(entry["selectshowIndex"].Integer()), entry["got"].Bool(),
                         static_cast<int>(entry["refreshTime"].Integer())});
    return gifts;
}

JsonNode NFestivalGiftData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("_id", _id);
    json.Add("_opend", _opend);
    json.Add("_giftList", WriteGifts(_giftList, false));
    json.Add("_history", WriteGifts(_history, true));
    return json;
}

bool NFestivalGiftData::FromJson(const JsonNode& json) {
    // A missing node leaves the record as it is and still counts as complete.
    if (!json) return true;
    _id = static_cast<int>(json["_id"].Integer(_id));
    // Both lists are replaced, not extended, so a second read does not double the gifts.
    _giftList = ReadGifts(json["_giftList"]);
    _history = ReadGifts(json["_history"]);
    return json.IsObject();
}
