/*
 * Turns the pack history into JSON and back, with one pair of methods for a single product and one
 * for the whole record. Both methods of a pair must use the same keys, or a field is written under
 * one and looked for under another. The readers answer whether the data was usable.
 */
#include "userdata/NUserIAPData.h"

// Some keys differ from their fields: "time" holds activeTime, "count" purchaseCount and
// "todayCount" todayPurchaseCount.
JsonNode NUserIAPData::ProductData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("id", id);
    json.Add("time", activeTime);
    json.Add("count", purchaseCount);
    json.Add("boughtTime", boughtTime);
    json.Add("triggered", triggered);
    json.Add("todayCount", todayPurchaseCount);
    json.Add("running", running);
    json.Add("packLineState", packLineState);
    return json;
}

bool NUserIAPData::ProductData::FromJson(const JsonNode& json) {
    id = static_cast<int>(json["id"].Integer());
    activeTime = static_cast<int>(json["time"].Integer());
    purchaseCount = static_cast<int>(json["count"].Integer());
    boughtTime = static_cast<int>(json["boughtTime"].Integer());
    triggered = json["triggered"].Bool();
    todayPurchaseCount = static_cast<int>(json["todayCount"].Integer());
    running = json["running"].Bool();
    packLineState = static_cast<int>(json["packLineState"].Integer());
    // The id alone decides the result; by now the other fields have been assigned either way.
    return json["id"].IsNumber();
}

JsonNode NUserIAPData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("product", saved::Write<FieldMark::Saved>(_products));
    json.Add("limitPackCdTime", _limitPackCdTime);
    json.Add("isFirstPush", _isFirstPush);
    json.Add("firstPushActiveTime", _firstPushActiveTime);
    json.Add("firstPushEndTime", _firstPushEndTime);
    json.Add("historyMaxPayForFirstPush", _historyMaxPayForFirstPush);
    json.Add("historyNotLimitRepaypackPayStr", _historyNotLimitRepaypackPayStr);
    json.Add("curPackLine", _curPackLine);
    json.Add("prePackLine", _prePackLine);
    json.Add("lastUserType", _lastUserType);
    json.Add("packLineCdTime", _packLineCdTime);
    return json;
}

bool NUserIAPData::FromJson(const JsonNode& json) {
    // An empty node counts as success and changes nothing.
    if (!json) return true;
    // Fails before the first assignment, so the record keeps the values it had.
    if (!json["product"].IsArray()) return false;
    // Held back until the end, so that the remaining fields are read even when this is false.
    const bool isComplete = saved::Read<FieldMark::Saved>(_products, json["product"]);
    _limitPackCdTime = static_cast<int>(json["limitPackCdTime"].Integer());
    // Without a saved value this is true, as in a new record.
    _isFirstPush = json["isFirstPush"].Bool(true);
    _firstPushActiveTime = static_cast<int>(json["firstPushActiveTime"].Integer());
    _firstPushEndTime = static_cast<int>(json["firstPushEndTime"].Integer());
    _historyMaxPayForFirstPush = static_cast<float>(json["historyMaxPayForFirstPush"].Number());
    _historyNotLimitRepaypackPayStr = json["historyNotLimitRepaypackPayStr"].Text();
    _curPackLine = static_cast<int>(json["curPackLine"].Integer());
    _prePackLine = static_cast<int>(json["prePackLine"].Integer());
    _lastUserType = json["lastUserType"].Text();
    _packLineCdTime = static_cast<int>(json["packLineCdTime"].Integer());
    return isComplete;
}
