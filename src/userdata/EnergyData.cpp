#include "userdata/EnergyData.h"

JsonNode EnergyData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("curValue", _curValue);
    json.Add("cdStart", _cdStart);
    json.Add("unlimitedTimeStamp", _unlimitedTimeStamp);
    return json;
}

bool EnergyData::FromJson(const JsonNode& json) {
    if (!json) return true;
    _curValue = static_cast<int>(json["curValue"].Integer());
    _cdStart = json["cdStart"].Integer(_cdStart);
    _unlimitedTimeStamp = json["unlimitedTimeStamp"].Integer(_unlimitedTimeStamp);
    return json.IsObject();
}
