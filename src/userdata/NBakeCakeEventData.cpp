/*
 * Turns each cake into JSON and back, and lists the saved fields of the event, of which Deeds.cpp
 * compares _chestCount.
 */
#include "userdata/NBakeCakeEventData.h"

JsonNode CakeData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("Id", Id);
    json.Add("Count", Count);
    json.Add("OldCount", OldCount);
    return json;
}

bool CakeData::FromJson(const JsonNode& json) {
    // The keys must stay those that ToJson writes, without an underscore.
    Id = json["Id"].Integer();
    Count = json["Count"].Integer();
    OldCount = json["OldCount"].Integer();
    return json.IsObject();
}

DESCRIBE(NBakeCakeEventData) {
    SAVED(_cakes);
    SAVED(_lastCakeId);
    SAVED(_haveBrandNew);
    SAVED(_lastEndId);
    SAVED(_chestCount);
    SAVED(_cakePool);
    SAVED(_levelPassNum);
    SAVED(_isShowStartDialog);
}
